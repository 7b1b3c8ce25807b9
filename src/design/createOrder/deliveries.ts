import { getReplyList } from '@/api/designAppApi'
import type { DesignOrder } from '@/api/designOrderApi'
import type { Content } from '@/composables/useContent'
import type { Id } from '@/utils/path'
import { ownChanges } from '@/utils/request'

/** The two picture sets that a designer delivers for an option. */
export const pictureSets = { '图纸:': 1, '效果图:': 2 } as const

export const deliveryKey = (optionId: Id, type: Id) => `${optionId}/${type}`

/**
 * The delivered pictures of an order by option and set, their addresses joined with ",". They are asked for once it has
 * been read, and not again with it: a designer puts new ones there.
 */
export function useDeliveries(order: Content<DesignOrder>) {
  const pictures = useContent(async () => {
    if (!order.value) return
    await ownChanges()
    const { data } = await getReplyList(order.value.id)
    const deliveries: Record<string, string> = {}
    for (const { categoryId, type, url } of data ?? []) {
      const key = deliveryKey(categoryId!, type!)
      if (url) deliveries[key] = deliveries[key] ? `${deliveries[key]},${url}` : url
    }
    return deliveries
  })
  watch(() => Boolean(order.value), pictures.load)
  return pictures
}
