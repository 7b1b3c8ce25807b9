import { addCart, type CartLine, type ProductRow } from '@/api/mallApi'
import type { BrandDetail, OpProduct } from '@/api/opProductApi'
import { useAppStore } from '@/store/app'
import { exact } from '@/utils/format'
import { handOver } from '@/utils/handOver'
import { fileAddresses } from '@/utils/openFile'
import type { Id } from '@/utils/path'
import { successful } from '@/utils/successful'

/** A variant that is bought, or put into the cart, in one of its colours. */
export type ChosenGoods = Pick<
  CartLine,
  'productId' | 'productBrandId' | 'productBrandDetailId' | 'num' | 'color'
>

/** Opens the checkout for one variant; it reads the record as JSON text from its query `data`. */
export const buyNow = (goods: ChosenGoods & Pick<CartLine, 'unit' | 'timeInterval'>) =>
  $tab.navigateTo('/design/product/buy', { data: JSON.stringify(goods) })

/** What one of each variant costs, by its id. */
export const pricesOf = (lines: CartLine[]): Partial<Record<Id, number>> =>
  Object.fromEntries(lines.map(({ productBrandDetailId, saleCost }) => [productBrandDetailId, saleCost]))

/** Opens the checkout for lines of the cart; it reads their ids from its query `id`, and gets to know their prices. */
export function buyLines(lines: CartLine[]) {
  handOver.put('cartPrices', pricesOf(lines))
  return $tab.navigateTo('/design/product/buy', { id: lines.map(({ id }) => id).join() })
}

export const isCustomised = ({ serviceType }: { serviceType?: string }) => sameCode(serviceType, 2)

/** What a line of the cart costs: a customised one has its price as a whole. */
export const amountOf = (line: CartLine) =>
  isCustomised(line) ? Number(line.totlaSaleCost ?? 0) : exact((line.saleCost ?? 0) * (line.num ?? 0))

export const totalOf = (lines: CartLine[]) => exact(lines.reduce((sum, line) => sum + amountOf(line), 0))

/** Where the user stands in a product's brands, their variants and colours, and how many are wanted. */
export interface Choice {
  brand: number
  variant: number
  color: number
  num: number
}

export const firstChoice = (product?: OpProduct): Choice => ({
  brand: 0,
  variant: 0,
  color: 0,
  num: product?.startQuantity ?? 1,
})

export const brandOf = (product: OpProduct, { brand }: Choice) => product.brandList?.[brand]

export const variantOf = (product: OpProduct, choice: Choice) =>
  brandOf(product, choice)?.brandDetailList?.[choice.variant]

export const colorsOf = (variant?: BrandDetail) => variant?.color?.split(',').filter(Boolean) ?? []

/** What the cart and the checkout get to know of a choice; nothing where the product has no such variant. */
export function chosenGoods(product: OpProduct, choice: Choice): ChosenGoods | undefined {
  const variant = variantOf(product, choice)
  return (
    variant && {
      productId: variant.productId,
      productBrandId: variant.productBrandId,
      productBrandDetailId: variant.id,
      num: choice.num,
      color: colorsOf(variant)[choice.color],
    }
  )
}

/** What the running promotion, the first of the product, has for a variant. */
export const promotionOf = ({ opProductPromotionList }: OpProduct, variant?: BrandDetail) =>
  opProductPromotionList?.[0]?.promotionBrandDetailList?.find(
    ({ productBrandId, productBrandDetailId }) =>
      sameCode(productBrandId, variant?.productBrandId) && sameCode(productBrandDetailId, variant?.id),
  )

const isVideo = (address: string) => /\.mp4$/i.test(address)

/** The pictures and videos of a product, in their order. */
export const mediaOf = ({ mainImgUrls }: OpProduct) =>
  fileAddresses(mainImgUrls).map((url) => ({ url, isVideo: isVideo(url) }))

/** Leaves a product for the inquiry form, which asks for its price and service; none for a free inquiry. */
export async function consult(product?: ProductRow | OpProduct) {
  handOver.put('serviceCreateFour', product ?? '')
  const role = (await useAppStore().getUserInfo())?.roles[0]
  await $tab.navigateTo('/design/zxd/addform', { type: 2, role, cptype: 'serviceCreateFour' })
}

export const openProduct = (id: Id) => $tab.navigateTo('/design/product/productDetail', { id })

export async function putIntoCart(goods: ChosenGoods) {
  await successful(addCart(goods))
  toast('加入购物车成功')
}

/** What one costs: the price of the promotion, where it has one for the variant. */
export const priceOf = (product: OpProduct, variant?: BrandDetail) =>
  promotionOf(product, variant)?.promotionPrice || variant?.saleCost || 0
