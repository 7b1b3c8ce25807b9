import type { MaterialRow } from '@/api/opOrderApi'
import type { QuoteLine } from '@/api/serviceOrderItemApi'
import type { Id } from '@/utils/path'
import { userIdOf } from '../accounts'
import { customerNamed, customerOf } from '../partners/partners'
import { data, nextId, type StandIn } from '../standIn'
import { defaultAddressOf } from './addresses'
import { goodsOf, priceToday } from './products'

interface Line {
  id: number
  num: number
}

/** A variant of a product, in one of its colours. */
interface StandardLine extends Line {
  productBrandDetailId: number
  color: string
  /** What one cost when it was ordered, where that is not its usual price. */
  saleCost?: number
}

/** What has been priced for an inquiry. */
interface QuotedLine extends Line {
  serviceOrderId: number
  customerAddressId?: Id
  productName: string
  schedule: string
  quote: Quote
}

/** What somebody buys, in the cart and in an order. */
export type GoodsLine = StandardLine | QuotedLine

type CartRow = GoodsLine & { userId: number }

interface Quote {
  taxRate: number
  taxes: number
  priceIncludingTax: number
  materialList: QuoteLine[]
}

export const createCart = (): CartRow[] =>
  (
    [
      [111, '1', 40],
      [411, '2', 6],
      [511, '3', 2],
      [611, '3', 1],
      [711, '4', 1],
    ] as const
  ).map(([productBrandDetailId, color, num], index) => ({
    id: index + 1,
    userId: userIdOf('customer'),
    productBrandDetailId,
    color,
    num,
  }))

interface PricedInquiry {
  orderId: number
  customerId?: number | string
  addressId?: Id | null
  orderName?: string
  schedule?: string
}

/** Lays the goods of an agreed quote into the customer's cart. */
export function addQuotedGoods(standIn: StandIn, inquiry: PricedInquiry, quote: Quote) {
  const { cart } = standIn.mall
  cart.unshift({
    id: nextId(cart),
    userId: customerNamed(standIn, inquiry.customerId)!.userId,
    num: 1,
    serviceOrderId: inquiry.orderId,
    ...(inquiry.addressId && { customerAddressId: inquiry.addressId }),
    productName: inquiry.orderName ?? '',
    schedule: inquiry.schedule ?? '',
    quote,
  })
}

/** A line of a quote as it was sold: what it costs the platform stays with the quote. */
const soldMaterial = (line: QuoteLine): MaterialRow => ({
  id: line.materialId,
  materialName: line.materialName,
  materialBrand: line.materialBrand,
  materialModel: line.materialModel,
  salePrice: line.salePrice,
  saleAuxiliaryPrice: line.saleAuxiliaryPrice,
  saleArtificialPrice: line.saleArtificialPrice,
  saleTotalPrice: line.saleTotalPrice,
  materialCount: line.materialCount,
  saleAllPrice: line.saleAllPrice,
})

/** What has been priced for an inquiry, as the cart and orders show it. */
export function quotedRecord({ mall }: StandIn, { quote, ...line }: QuotedLine) {
  const { taxRate, taxes, priceIncludingTax, materialList } = quote
  const product = mall.products.find(({ name }) =>
    materialList.some(({ productName }) => productName === name),
  )
  return {
    ...line,
    serviceType: '2',
    unit: '项',
    minNum: 1,
    taxRate,
    taxes,
    totlaSaleCost: priceIncludingTax,
    mainImgUrl: product?.mainImgUrl ?? '/files/sample/service-on-site-team.svg',
    opCartDetails: materialList.map(soldMaterial),
  }
}

/** A line as the cart and the checkout show it. */
export function cartLineRecord(standIn: StandIn, line: GoodsLine) {
  if ('quote' in line) return quotedRecord(standIn, line)
  const { product, brand, variant } = goodsOf(standIn.mall.products, line.productBrandDetailId)
  return {
    ...line,
    serviceType: '1',
    type: product.type,
    productId: product.id,
    productBrandId: brand.id,
    productName: product.name,
    productBrandName: brand.name,
    model: variant.model,
    mainImgUrl: product.mainImgUrl,
    productBrandImgUrl: variant.imgUrl,
    unit: product.unit,
    minNum: product.startQuantity,
    timeInterval: product.timeInterval,
    saleCost: priceToday(standIn.mall, variant.id),
    materialProductId: variant.materialProductId,
  }
}

export function cartCalls(standIn: StandIn) {
  standIn.app.get('/app/getCart', (c) => {
    // Asked for no lines, it answers none: everything would be ordered else.
    const wanted = c.req.query('ids')?.split(',')
    const account = c.get('account')
    // An inquiry can be priced before its customer has an address.
    const customerAddressId = defaultAddressOf(standIn, customerOf(standIn, account)?.customerId)?.id
    const own = standIn.mall.cart.filter(({ userId }) => userId === account.user.userId)
    return data(
      c,
      own
        .filter(({ id }) => !wanted || wanted.includes(String(id)))
        .map((line) => ({ customerAddressId, ...cartLineRecord(standIn, line) })),
    )
  })
}
