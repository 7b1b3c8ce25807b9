/*
 * Reads the points centre's products, exchanges and score changes, and places exchanges. The three
 * lists share one path: `page` builds the body from page number and size, `request` fetches the
 * rows, a mapping renames their fields for the screens, and `rowsOrText` makes the answer. The
 * server's `integral` becomes `bonus` throughout.
 */
import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import type { IntegralExchange } from './integralExchangeApi'
import type { IntegralProduct } from './integralProductApi'
import type { IntegralRecord } from './integralRecordApi'
import { page, rowsOrText } from './pageWrapper'

/** A product as the points centre offers it; `bonus` is its price in points. */
export interface BonusProduct {
  productId: Id
  name?: string
  content?: string
  cover?: string
  stock?: number
  bonus?: number
}

/** A product that the signed-in user has exchanged points for. */
export interface BonusExchange {
  exchangeId: Id
  productId?: Id
  productName?: string
  productImg?: string
  bonus?: number
  createTime?: string
  userName?: string
  addr?: string
  expressName?: string
  expressNum?: string
}

export async function getBonusProduct(pageNum = 1, pageSize = 20) {
  const { rows } = await request<Paged<IntegralProduct>>({
    url: '/personalcenter/integral/productList',
    data: page(pageNum, pageSize),
  })
  // Where the reply has no `rows`, `?.` skips the mapping and `rowsOrText` receives undefined
  // instead of an array.
  return rowsOrText(
    rows?.map<BonusProduct>(({ content, img, name, productId, stock, integral }) => ({
      content,
      cover: img,
      name,
      productId,
      stock,
      bonus: integral,
    })),
  )
}

/** Answers whether the exchange was made. */
export async function addBonusExchangeOrder(productId: Id) {
  const { code } = await request({ url: '/personalcenter/integral/exchange', data: { productId } })
  // Another code gives false. A request that rejects is not caught here, so callers must handle a
  // rejection besides false.
  return code === 200
}

export async function getBonusExchangeList(pageNum = 0, pageSize = 20) {
  const { rows } = await request<Paged<IntegralExchange>>({
    url: '/personalcenter/integral/exchangeRecordList',
    data: page(pageNum, pageSize),
  })
  // Only the fields named here get through; `phone` and `state`, for instance, stay behind. A new
  // field must be added both here and in `BonusExchange`.
  return rowsOrText(
    rows?.map<BonusExchange>((row) => ({
      addr: row.address,
      createTime: row.createTime,
      exchangeId: row.exchangeId,
      expressName: row.expressName,
      expressNum: row.expressNum,
      bonus: row.integral,
      productId: row.productId,
      productImg: row.productImg,
      productName: row.productName,
      userName: row.userName,
    })),
  )
}

export async function getBonusList(pageNum = 0, pageSize = 20) {
  const { rows } = await request<Paged<IntegralRecord>>({
    url: '/personalcenter/integral/integralScoreRecordList',
    data: page(pageNum, pageSize),
  })
  return rowsOrText(
    rows?.map(({ changeReason, createTime, integral, recordId }) => ({
      desc: changeReason,
      createTime,
      bonus: integral,
      recordId,
    })),
  )
}
