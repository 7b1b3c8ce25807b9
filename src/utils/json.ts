/** The value of a stored or received JSON text, or the fallback where the text is missing or broken. */
export function parseJson<Value>(text: unknown, fallback: Value): Value {
  if (typeof text !== 'string' || !text) return fallback
  try {
    return (JSON.parse(text) as Value | null) ?? fallback
  } catch {
    return fallback
  }
}

/** Codes arrive as numbers from one call and as text from the next. A missing code equals nothing. */
export const sameCode = (a: unknown, b: unknown) =>
  a !== undefined && a !== null && b !== undefined && b !== null && String(a) === String(b)
