/** An amount to the cent: half a cent counts as one, also where binary numbers hold a bit less. Zero has no sign. */
export const cents = (amount: number) =>
  (Math.sign(amount) * Math.round(Number((Math.abs(amount) * 100).toPrecision(12)))) / 100 + 0

/** Divides an amount by shares in percent, which make up the whole; the last one brings what the others leave. */
export function divide(amount: number, percents: number[]) {
  const parts = percents.slice(0, -1).map((percent) => cents((amount * percent) / 100))
  return [...parts, cents(amount - total(parts))]
}

/** What the amounts come to; a missing one counts nothing. */
export const total = (amounts: (number | undefined)[]) =>
  cents(amounts.reduce<number>((sum, amount) => sum + (amount ?? 0), 0))
