/** A mainland mobile number. */
export const isPhone = (value: unknown) => /^1[3-9]\d{9}$/.test(String(value))

/** A resident identity card number by its form; the check digit is the server's to test. */
export const isIDNo = (value: unknown) => /^(\d{15}|\d{18}|\d{17}[Xx])$/.test(String(value))

export const isEmail = (value: unknown) => /^\w+([.-]\w+)*@\w+([.-]\w+)*\.\w{2,}$/.test(String(value))

/** Nothing has been entered; 0, false and a record count as something. */
export const isEmpty = (value: unknown) =>
  value === undefined ||
  value === null ||
  value === '' ||
  Number.isNaN(value) ||
  (Array.isArray(value) && !value.length)
