import { $showModal } from '@/store/modal'
import { handOver } from '@/utils/handOver'
import { isUnanswered } from '@/utils/request'
import { parseTime } from '@/utils/time'
import { usePage } from './usePage'

interface Sending {
  /** By what it is found on the server. */
  mark: unknown
  since: number
}

/** The times of those whose end this client has seen. What another start has sent may still be on its way. */
const ended = new Set<number>()
/** Longer than a request lasts: what has not arrived by then never will. */
const longest = 20 * 60_000

const key = 'sendings'
const all = () => handOver.get<Record<string, Sending | undefined>>(key, {})
const remember = (name: string, sending?: Sending) => handOver.put(key, { ...all(), [name]: sending })

/**
 * For what must not go out twice, such as a payment or an order:
 *
 *     const sendOnce = useSendOnce(`payment of ${id}`, findPayment)
 *     await sendOnce(paymentsBefore, () => addPayment(payment))
 *
 * Until its answer has come to the screen that sent it, nobody knows whether a sending has arrived, also when the user
 * has left that screen or started the client anew. The next one of the same name then looks for it on the server by its
 * mark, and asks where it finds it. It fails when the user declines, so that what follows an `await` runs only after a
 * sending. `findSent` names what it finds for the user: "订单DD001".
 */
export function useSendOnce<Mark>(name: string, findSent: (mark: Mark) => Promise<string | undefined>) {
  const { isShown } = usePage()

  /** One that the user has read of and not repeated: this screen asks about it again, the next one no more. */
  let arrived: Sending | undefined

  async function askAbout(last: Sending) {
    const { mark, since } = last
    const found = await findSent(mark as Mark)
    if (!found && (ended.has(since) || Date.now() - since > longest)) return
    const time = parseTime(since, '{m}-{d} {h}:{i}')
    const doubt = found
      ? `系统中已有${found}，可能就是${time}提交的。`
      : `${time}的提交尚无结果，可能仍在处理中。`
    const { confirm } = await $showModal({ content: `${doubt}是否再次提交？`, confirmText: '再次提交' })
    if (confirm) return
    if (found) {
      arrived = last
      remember(name)
    }
    throw 'cancel'
  }

  return async <Answer>(mark: Mark, send: () => Promise<Answer>): Promise<Answer> => {
    const last = all()[name] ?? arrived
    if (last) await askAbout(last)
    arrived = undefined

    const since = Date.now()
    remember(name, { mark, since })
    let isKnown = false
    try {
      const answer = await send()
      isKnown = isShown()
      return answer
    } catch (failure) {
      isKnown = !isUnanswered(failure)
      throw failure
    } finally {
      ended.add(since)
      // By now the user may have sent another.
      if (isKnown && all()[name]?.since === since) remember(name)
    }
  }
}
