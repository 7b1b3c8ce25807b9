/** Hands a number to the phone's dialler. */
export function dial(number: string) {
  location.href = `tel:${number}`
}
