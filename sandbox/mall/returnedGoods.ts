import type { OpSaleDetail } from '@/api/opSaleApi'
import { cents, total } from '../money'
import type { Project } from '../projects/projects'
import type { StandIn } from '../standIn'
import type { Sale } from './afterPurchase'
import { partsOf, subOrderNamed, subOrderRecord, type SubOrder } from './orders'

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
  const agreed = subOrder ? refundsOf(standIn, subOrder).filter(({ status }) => Number(status) > 3) : []
  return agreed.map(({ code, customerApplyTime, goodsPrice = 0 }) => ({
    code,
    customerApplyTime,
    goodsPrice,
  }))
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
 * What of a price of the whole order falls to the goods of a refund, by what they cost with their tax. The refunds of
 * an order are rounded together, and so come to no more than the price.
 */
export function refundShare(standIn: StandIn, sale: Sale, price: number) {
  const parts = partsOf(standIn, subOrderNamed(standIn, sale.subOrderId)!.orderId)
  const goods = parts.flatMap((part) => returnableGoods(standIn, part))
  const worth = (numberOf: (id: number) => number) =>
    goods.reduce(
      (sum, { id, saleCost = 0, taxRate = 0 }) => sum + saleCost * (1 + taxRate / 100) * numberOf(id),
      0,
    )
  const all = worth((id) => goods.find((one) => one.id === id)!.orderNumber ?? 0)
  const priceOf = (sales: Sale[]) => cents((price * worth((id) => returnedBy(sales, id))) / all)

  const settled = parts
    .flatMap((part) => refundsOf(standIn, part))
    .filter((one) => one !== sale && one.actualRefundPrice !== undefined)
  return cents(priceOf([...settled, sale]) - priceOf(settled))
}
