import { addBonusExchangeOrder, getBonusExchangeList } from '@/api/integralCenterApi'
import { useSendOnce } from '@/composables/useSendOnce'
import { findAlike } from '@/utils/findAlike'
import { handOver } from '@/utils/handOver'
import type { Id } from '@/utils/path'
import { $tab } from '@/utils/tab'

const key = 'getProductInfo'
interface OrderedProduct {
  productId: Id
  name?: string
  cover?: string
  /** Its price in points. */
  bonus?: number
}

/** Leads to the order in which one product is exchanged for points. */
export function openOrder({ productId, name, cover, bonus }: OrderedProduct) {
  handOver.put(key, { productId, name, cover, bonus })
  return $tab.navigateTo('/pages/bonus/orderConfirm/orderConfirm')
}

export const orderedProduct = () => handOver.get<OrderedProduct | undefined>(key, undefined)

/** Exchanges points for a product and answers whether that was done. */
export function useExchange() {
  const sendOnce = useSendOnce('exchange', async (productId: Id) => {
    const found = findAlike((await getBonusExchangeList(1)) || [], { productId }, 'productId')
    return found && `${found.createTime}兑换的${found.productName}`
  })
  return (productId: Id) => sendOnce(productId, () => addBonusExchangeOrder(productId))
}
