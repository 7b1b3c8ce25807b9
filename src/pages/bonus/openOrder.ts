import { addBonusExchangeOrder, getBonusExchangeList } from '@/api/integralCenterApi'
import { useAddOnce } from '@/composables/useSendOnce'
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

/** Exchanges points for a product and answers whether that was done. `onSend` runs when the order goes out. */
export function useExchange(onSend: () => void) {
  const addOnce = useAddOnce(
    'exchange',
    'exchangeId',
    async () => (await getBonusExchangeList(1)) || [],
    ({ createTime, productName }) => `${createTime}兑换的${productName}`,
  )
  return (productId: Id) =>
    addOnce({ productId }, () => {
      onSend()
      return addBonusExchangeOrder(productId)
    })
}
