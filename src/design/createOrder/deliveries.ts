import { getReplyList } from '@/api/designAppApi'
import type { Id } from '@/utils/path'

/** The two picture sets that a designer delivers for an option. */
export const pictureSets = { '图纸:': 1, '效果图:': 2 } as const

export const deliveryKey = (optionId: Id, type: Id) => `${optionId}/${type}`

/** The delivered pictures of an order by option and set, their addresses joined with ",". */
export async function loadDeliveries(orderId: Id): Promise<Record<string, string>> {
  const { data } = await getReplyList(orderId)
  const deliveries: Record<string, string> = {}
  for (const { categoryId, type, url } of data ?? []) {
    const key = deliveryKey(categoryId!, type!)
    if (url) deliveries[key] = deliveries[key] ? `${deliveries[key]},${url}` : url
  }
  return deliveries
}
