/** An amount to the cent. */
export const cents = (amount: number) => Math.round(amount * 100) / 100

/** What the amounts come to; a missing one counts nothing. */
export const total = (amounts: (number | undefined)[]) =>
  cents(amounts.reduce<number>((sum, amount) => sum + (amount ?? 0), 0))
