import { storage } from '@/platform/storage'
import { $showModal } from '@/store/modal'
import { useUserStore } from '@/store/user'
import { getToken } from '@/utils/auth'
import { errorCode } from '@/utils/errorCode'
import { askIfExpired, expired } from '@/utils/expiredLogin'
import { findAlike } from '@/utils/findAlike'
import { parseJson, sameCode } from '@/utils/json'
import { report, warnUnlessReported } from '@/utils/reported'
import { askedAbout, isUnanswered, unreachable } from '@/utils/request'
import { parseTime } from '@/utils/time'
import { usePage } from './usePage'

interface Sending {
  /** By what it is found on the server; `null` where nothing tells it from what was there before. */
  mark: unknown
  since: number
}

/** The times of those whose end this client has seen. What another start has sent may still be on its way. */
const ended = new Set<number>()
/** Longer than a request lasts: what has not arrived by then never will. */
const longest = 20 * 60_000

/** What could be read, if anything. Without the network or a login nothing could be sent either. */
const ifReadable = <Answer>(reading: Promise<Answer>) =>
  reading.catch((failure) => {
    if (failure === unreachable || failure === expired) throw failure
    warnUnlessReported(failure)
    return undefined
  })

/** Without its user a sending could not be found again: it does not go out then. */
async function knowUser() {
  const user = useUserStore()
  if (!user.userId) await askIfExpired(user.GetInfo)
  if (!user.userId) throw report(errorCode.default, new Error('The answer names no user'))
}

/** The signed-in user's open sending of this name. It waits for them when they sign out, and nobody else reads it. */
function openSending(name: string) {
  const key = `sending:${useUserStore().userId}:${name}`
  return {
    get: () => parseJson<Sending | undefined>(storage.get(key), undefined),
    remember: (sending: Sending) => storage.set(key, JSON.stringify(sending)),
    forget: () => storage.remove(key),
  }
}

/**
 * For what must not go out twice, such as a payment or an order:
 *
 *     const sendOnce = useSendOnce(`payment of ${id}`, findPayment)
 *     await sendOnce(paymentsBefore, () => addPayment(payment))
 *
 * Until its answer has come to the screen that sent it, nobody knows whether a sending has arrived, also when the user
 * has left that screen, signed out or started the client anew. The next one of the same name then looks for it on the
 * server by its mark, and asks where it finds it or has no mark to look by. It fails when the user declines or has
 * signed out meanwhile, so that what follows an `await` runs only after a sending, and for its sender. `findSent` names
 * what it finds for the user: "订单DD001".
 */
export function useSendOnce<Mark>(name: string, findSent: (mark: Mark) => Promise<string | undefined>) {
  const { isShown } = usePage()

  /** One that the user has read of and not repeated: this screen asks about it again, the next one no more. */
  let arrived: Sending | undefined

  async function askAbout(last: Sending) {
    const { mark, since } = last
    const search = mark === null ? undefined : findSent(mark as Mark).then((found) => ({ found }))
    const result = search && (await ifReadable(search))
    const found = result?.found
    const isOver = ended.has(since) || Date.now() - since > longest
    if (result && !found && isOver) return
    const time = parseTime(since, '{m}-{d} {h}:{i}')
    const doubt = found
      ? `系统中已有${found}，可能就是${time}提交的。`
      : result
        ? `${time}的提交尚无结果，可能仍在处理中。`
        : `无法确认${time}的提交是否成功，请先核对。`
    const { confirm } = await $showModal({ content: `${doubt}是否再次提交？`, confirmText: '再次提交' })
    if (confirm) return
    if (found || isOver) {
      arrived = last
      openSending(name).forget()
    }
    throw 'cancel'
  }

  return async <Answer>(mark: Mark | null, send: () => Promise<Answer>): Promise<Answer> => {
    const token = getToken()
    await knowUser()
    const open = openSending(name)
    const last = open.get() ?? arrived
    if (last) await askAbout(last)
    arrived = undefined

    const since = Date.now()
    open.remember({ mark, since })
    let isKnown = false
    let answer: Answer
    try {
      answer = await askedAbout(send)
      isKnown = isShown() && getToken() === token
    } catch (failure) {
      isKnown = !isUnanswered(failure)
      throw failure
    } finally {
      ended.add(since)
      // By now the user may have sent another.
      if (isKnown && open.get()?.since === since) open.forget()
    }
    if (getToken() !== token) throw '登录状态已改变'
    return answer
  }
}

/**
 * The same for a new record that a list of the server shows, which is known there by some of its fields:
 *
 *     const addOnce = useAddOnce('repair', 'id', listRepairs, ({ code }) => `维修单${code}`)
 *     await addOnce({ demand }, () => addRepair(repair))
 *
 * However alike, what the list has shown before is not what was sent.
 */
export function useAddOnce<Row extends object>(
  name: string,
  id: keyof Row,
  list: (sent: Partial<Row>) => Promise<Row[] | undefined>,
  nameOf: (row: Row) => string,
) {
  // Phones may still hold a sending from before there was a list to compare with, under the bare name.
  const sendOnce = useSendOnce(
    `new ${name}`,
    async ({ sent, known }: { sent: Partial<Row>; known: unknown[] }) => {
      const added = (await list(sent))?.filter((row) => !known.some((one) => sameCode(one, row[id])))
      const found = findAlike(added, sent, ...(Object.keys(sent) as (keyof Row)[]))
      return found && nameOf(found)
    },
  )
  return async <Answer>(sent: Partial<Row>, send: () => Promise<Answer>) => {
    const before = await ifReadable(list(sent))
    return sendOnce(before ? { sent, known: before.map((row) => row[id]) } : null, send)
  }
}
