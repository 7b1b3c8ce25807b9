import type { QuoteLine } from '@/api/serviceOrderItemApi'
import { amount, exact } from '@/utils/format'

export type LinePrices = Pick<
  Partial<QuoteLine>,
  | 'materialCount'
  | 'price'
  | 'auxiliaryPrice'
  | 'artificialPrice'
  | 'salePrice'
  | 'saleAuxiliaryPrice'
  | 'saleArtificialPrice'
>

/** The prices and the quantity of a line as numbers, with what they add up to on the side of the costs and of the sale. */
export function priced(line: LinePrices) {
  const prices = {
    materialCount: amount(line.materialCount),
    price: amount(line.price),
    auxiliaryPrice: amount(line.auxiliaryPrice),
    artificialPrice: amount(line.artificialPrice),
    salePrice: amount(line.salePrice),
    saleAuxiliaryPrice: amount(line.saleAuxiliaryPrice),
    saleArtificialPrice: amount(line.saleArtificialPrice),
  }
  const totalPrice = exact(prices.price + prices.auxiliaryPrice + prices.artificialPrice)
  const saleTotalPrice = exact(prices.salePrice + prices.saleAuxiliaryPrice + prices.saleArtificialPrice)
  return {
    ...prices,
    totalPrice,
    allPrice: exact(totalPrice * prices.materialCount),
    saleTotalPrice,
    saleAllPrice: exact(saleTotalPrice * prices.materialCount),
  }
}

/** A fraction as the server takes a profit rate: 0.125 is "12.50%". */
export const changeDecimalToPercentage = (value?: number | null) =>
  `${exact(100 * amount(value)).toFixed(2)}%`
