import { waitFor } from '@/platform/navigation'
import { heardWhile, stillHere } from '@/utils/heard'
import { useSubmit } from './useSubmit'

/**
 * A tap that asks the server before it leads on: `const open = useAskFirst(getFee, ({ data }) => $tab.navigateTo(…))`.
 * A wait that can be felt shows, further taps are ignored until it ends, and nothing opens once the user has gone back
 * or elsewhere. `goOn` gets the answer and what was asked with.
 */
export function useAskFirst<Arguments extends unknown[], Answer>(
  ask: (...values: Arguments) => Promise<Answer>,
  goOn: (answer: Answer, ...values: Arguments) => unknown,
) {
  const isHere = stillHere()
  return useSubmit(async (...values: Arguments) => {
    const reply = await waitFor(heardWhile(isHere, () => ask(...values)))
    if (reply) await goOn(reply.answer, ...values)
  })
}
