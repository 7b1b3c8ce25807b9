import type { OpSaleDetail } from '@/api/opSaleApi'
import { cents, divide, total } from '../money'
import type { Project } from '../projects/projects'
import type { StandIn } from '../standIn'
import type { Sale } from './afterPurchase'
import { orderNamed, partsOf, subOrderNamed, subOrderRecord, type SubOrder } from './orders'

export const isRefused = ({ projectIsAgree, managerIsAgree }: Sale) =>
  projectIsAgree === '1' || managerIsAgree === '1'

type Goods = OpSaleDetail['detailVo'] & { id: number; brandName?: string; taxRate?: number }

/** What of an order can be given back: its goods, and the materials of what was made to measure. */
export const returnableGoods = (standIn: StandIn, subOrder: SubOrder): Goods[] =>
  subOrderRecord(standIn, subOrder).orderSubDetailList.flatMap((line): Goods | Goods[] =>
    'materialList' in line
      ? line.materialList.map((material) => ({
          id: Number(material.id),
          brandName: material.materialBrand,
          productName: material.materialBrand,
          materialName: material.materialName,
          model: material.materialModel,
          detailColor: '',
          saleCost: material.saleTotalPrice,
          taxRate: line.taxRate,
          orderNumber: material.materialCount,
        }))
      : {
          id: line.id,
          imgUrl: line.productBrandImgUrl,
          productName: line.productName,
          brandName: line.productBrandName,
          model: line.productBrandDetailModel,
          materialName: line.productBrandDetailMaterialProductMaterialName,
          detailColor: line.productBrandDetailColor,
          saleCost: line.productBrandDetailSaleCost,
          orderNumber: line.orderNumber,
        },
  )

export const refundsOf = ({ mall }: StandIn, { id }: SubOrder) =>
  mall.sales.filter((sale) => sale.subOrderId === id && !isRefused(sale))

/** What was given back of the goods that a project is for. */
export function returnsFor(standIn: StandIn, { opOrderSubId }: Pick<Project, 'opOrderSubId'>) {
  const subOrder = subOrderNamed(standIn, opOrderSubId)
  return subOrder ? refundsOf(standIn, subOrder).filter(({ status }) => Number(status) > 3) : []
}

/** What a part of an order is to be paid in money, beside the points. */
export function moneyPriceOf(standIn: StandIn, subOrder: SubOrder) {
  const parts = partsOf(standIn, subOrder.orderId)
  const prices = parts.map((part) => subOrderRecord(standIn, part).payPrice)
  const whole = total(prices)
  const money = divide(
    cents(whole - orderNamed(standIn, subOrder.orderId)!.integral),
    prices.map((price) => (100 * price) / whole),
  )
  return money[parts.indexOf(subOrder)]!
}

const returnedBy = (sales: Sale[], wanted: number) =>
  total(
    sales
      .flatMap(({ opSaleDetailList }) => opSaleDetailList)
      .filter(({ orderSubDetailId }) => orderSubDetailId === wanted)
      .map(({ refundNumber }) => refundNumber),
  )

/** How many of something in an order have not been asked back yet. */
export function returnable(standIn: StandIn, subOrder: SubOrder, wanted: number) {
  const ordered = returnableGoods(standIn, subOrder).find(({ id }) => id === wanted)?.orderNumber
  return cents(Number(ordered ?? 0) - returnedBy(refundsOf(standIn, subOrder), wanted))
}

/**
 * What of a price of its part of the order falls to the goods of a refund, by what they cost with their tax. The
 * refunds are rounded together, and so come to no more than the price.
 */
export function refundShare(standIn: StandIn, sale: Sale, price: number) {
  const subOrder = subOrderNamed(standIn, sale.subOrderId)!
  const goods = returnableGoods(standIn, subOrder)
  const worth = (numberOf: (id: number) => number) =>
    goods.reduce(
      (sum, { id, saleCost = 0, taxRate = 0 }) => sum + saleCost * (1 + taxRate / 100) * numberOf(id),
      0,
    )
  const all = worth((id) => goods.find((one) => one.id === id)!.orderNumber ?? 0)
  const priceOf = (sales: Sale[]) => cents((price * worth((id) => returnedBy(sales, id))) / all)

  const agreed = returnsFor(standIn, { opOrderSubId: subOrder.id }).filter((one) => one !== sale)
  return cents(priceOf([...agreed, sale]) - priceOf(agreed))
}
