/**
 * For look-ups that overtake each other (another tab, filter or record): `const row = await latest(getFee(id))`
 * goes on only if no newer look-up has begun since. What waits for an outdated one never runs, its failure included,
 * so a busy text does not belong around it.
 */
export function useLatest() {
  let last = 0
  return <Answer>(lookUp: Promise<Answer>): Promise<Answer> => {
    const mine = ++last
    return new Promise((resolve, reject) => {
      lookUp.then(
        (answer) => mine === last && resolve(answer),
        (failure) => mine === last && reject(failure),
      )
    })
  }
}
