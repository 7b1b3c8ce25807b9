/** Hands a number to the phone's dialler. */
export function dial(number: string) {
  location.href = `tel:${number}`
}

/** The keyboard would cover what comes of the text typed with it. */
export function hideKeyboard() {
  if (document.activeElement instanceof HTMLInputElement) document.activeElement.blur()
}
