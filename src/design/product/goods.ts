import type { CartLine } from '@/api/mallApi'
import { exact } from '@/utils/format'

/** A variant that is bought, or put into the cart, in one of its colours. */
export type ChosenGoods = Pick<
  CartLine,
  'productId' | 'productBrandId' | 'productBrandDetailId' | 'num' | 'color'
>

/** Opens the checkout for one variant; it reads the record as JSON text from its query `data`. */
export const buyNow = (goods: ChosenGoods & Pick<CartLine, 'unit' | 'timeInterval'>) =>
  $tab.navigateTo('/design/product/buy', { data: JSON.stringify(goods) })

/** Opens the checkout for lines of the cart; it reads their ids from its query `id`. */
export const buyLines = (lines: CartLine[]) =>
  $tab.navigateTo('/design/product/buy', { id: lines.map(({ id }) => id).join() })

export const isCustomised = ({ serviceType }: { serviceType?: string }) => sameCode(serviceType, 2)

/** What a line of the cart costs: a customised one has its price as a whole. */
export const amountOf = (line: CartLine) =>
  isCustomised(line) ? Number(line.totlaSaleCost ?? 0) : exact((line.saleCost ?? 0) * (line.num ?? 0))

export const totalOf = (lines: CartLine[]) => exact(lines.reduce((sum, line) => sum + amountOf(line), 0))
