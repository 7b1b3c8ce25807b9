/** Runs the handler at once and ignores further calls until the time has passed since that run. */
export function throttle<Arguments extends unknown[]>(
  handler: (...values: Arguments) => unknown,
  ms: number,
) {
  let last = -Infinity
  return (...values: Arguments): void => {
    const now = performance.now()
    if (now - last < ms) return
    last = now
    handler(...values)
  }
}
