import type { BonusProduct } from '@/api/integralCenterApi'
import { handOver } from '@/utils/handOver'
import { $tab } from '@/utils/tab'

const key = 'getProductInfo'
type OrderedProduct = Pick<BonusProduct, 'productId' | 'name' | 'cover' | 'bonus'>

/** Leads to the order in which one product is exchanged for points. */
export function openOrder({ productId, name, cover, bonus }: OrderedProduct) {
  handOver.put(key, { productId, name, cover, bonus })
  return $tab.navigateTo('/pages/bonus/orderConfirm/orderConfirm')
}

export const orderedProduct = () => handOver.get<OrderedProduct | undefined>(key, undefined)
