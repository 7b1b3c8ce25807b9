import { $showModal } from '@/store/modal'
import { isUnanswered } from '@/utils/request'

/** Looks on the server for what a sending has left there, and names it for the user: "订单DD001". */
type FindSent = () => Promise<string | undefined>

/**
 * For what must not go out twice, such as a payment or an order: `await sendOnce(() => addFee(fee), findFee)`. While no
 * answer has come, nobody knows whether the first sending has arrived: the next try looks for it, and asks where it
 * finds it. It fails when the user declines, so that what follows an `await` runs only after a sending.
 */
export function useSendOnce() {
  let findLast: FindSent | undefined

  return async <Answer>(send: () => Promise<Answer>, findSent: FindSent): Promise<Answer> => {
    const found = await findLast?.()
    if (found) {
      const content = `系统中已有${found}，可能就是刚才提交的。是否再次提交？`
      const { confirm } = await $showModal({ content, confirmText: '再次提交' })
      if (!confirm) throw 'cancel'
    }
    try {
      const answer = await send()
      findLast = undefined
      return answer
    } catch (failure) {
      if (isUnanswered(failure)) findLast = findSent
      throw failure
    }
  }
}
