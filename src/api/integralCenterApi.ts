import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import type { IntegralExchange } from './integralExchangeApi'
import type { IntegralProduct } from './integralProductApi'
import type { IntegralRecord } from './integralRecordApi'
import { page, rowsOrText } from './pageWrapper'

type RowOf<Fetch extends (...page: number[]) => Promise<unknown[] | ''>> = Exclude<
  Awaited<ReturnType<Fetch>>,
  ''
>[number]
/** A product as the points centre offers it; `bonus` is its price in points. */
export type BonusProduct = RowOf<typeof getBonusProduct>
export type BonusExchange = RowOf<typeof getBonusExchangeList>

export async function getBonusProduct(pageNum = 1, pageSize = 20) {
  const { rows } = await request<Paged<IntegralProduct>>({
    url: '/personalcenter/integral/productList',
    data: page(pageNum, pageSize),
  })
  return rowsOrText(
    rows?.map(({ content, img, name, productId, stock, integral }) => ({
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
  return code === 200
}

export async function getBonusExchangeList(pageNum = 0, pageSize = 20) {
  const { rows } = await request<Paged<IntegralExchange>>({
    url: '/personalcenter/integral/exchangeRecordList',
    data: page(pageNum, pageSize),
  })
  return rowsOrText(
    rows?.map((row) => ({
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
