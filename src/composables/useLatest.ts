/** What an overtaken look-up ends with. Nobody needs to hear of it, as of other failures that are texts. */
export const overtaken = 'overtaken'

/**
 * Against race conditions of look-ups (another tab, filter or record): `const row = await latest(getFee(id))`
 * goes on only if no newer look-up has begun since. An outdated one ends with `overtaken`, its failure included.
 * `undo` takes back the choice that led to a look-up which has failed: made once more, it is looked up again.
 */
export function useLatest() {
  let last = 0
  return async <Answer>(lookUp: Promise<Answer>, undo?: () => unknown): Promise<Answer> => {
    const mine = ++last
    try {
      const answer = await lookUp
      if (mine === last) return answer
    } catch (failure) {
      if (mine === last) {
        undo?.()
        throw failure
      }
    }
    throw overtaken
  }
}
