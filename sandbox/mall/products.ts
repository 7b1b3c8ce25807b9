/*
 * Builds the sample catalogue and turns it into what customers and staff read. Two text tables
 * become products with nested brands and variants, and promotions are derived from the finished
 * products, so those have to exist first. Flags, price ranges and city names are not stored but
 * worked out on reading, which lets a change of status take effect at once. The lookups by variant
 * id search the same stored products, so orders and carts need to keep no more than that id to
 * find the goods.
 */
import { isStaff, type Account } from '../accounts'
import { isCertified } from '../partners/partners'
import { readCalls } from '../records'
import { data, ok, paged, refuse, without, type Call, type StandIn } from '../standIn'
import { table } from '../table'
import { seenBy } from './favourites'
import { rememberSearch } from './searches'

const picture = (name: string) => `/files/sample/${name}.svg`

export interface Variant {
  id: number
  productId: number
  productBrandId: number
  model: string
  /**
   * May hold several numbers with commas between them, as in "1,4", and is therefore text even for
   * a single one.
   */
  color: string
  /**
   * Has to be an id from the materials list, because goodsOf reads the material without checking
   * that it was found.
   */
  materialProductId: number
  /**
   * In the sample this is 80% of saleCost: 128.5 gives 102.8.
   */
  normCost: number
  saleCost: number
  rateProfit: number
  imgUrl: string
}

/**
 * Belongs to a single product. The same name under two products makes two brands with different
 * ids, as 朗明 does with 11 and 91.
 */
interface Brand {
  id: number
  name: string
  introduce: string
  imgUrl: string
  brandDetailList: Variant[]
}

export interface Product {
  id: number
  code: string
  name: string
  productClassifyId: number
  /** "2" for what is made to measure. */
  type: string
  /** "1" to hand in, "2" with the first approver, "7" with the second one, "3" on sale, "4" refused. */
  status: string
  /** "1" for goods of the annual framework agreements. */
  yearBox: string
  unit: string
  startQuantity: number
  timeInterval: number
  /** In days. */
  qualityPeriod: number
  promotionWord: string
  label: string
  payRuleMoney: number
  mainImgUrl: string
  mainImgUrls: string
  introduce: string
  syntheticScore: number
  salesVolumes: number
  starNum: number
  /** The ids of the regions where it is sold. */
  saleRangeList: number[]
  /** What the first approver wrote, and what the last one. */
  approvalOpinion: string
  approvalOpinion2: string
  submitTime: string
  brandList: Brand[]
}

/**
 * Goes through the same states as a product and counts for prices in state "3". It lists prices
 * per variant, so it need not cover the whole product.
 */
export interface Promotion {
  id: number
  productId: number
  startTime: string
  endTime: string
  status: string
  submitTime: string
  promotionSaleRange: number[]
  promotionBrandDetailList: {
    id: number
    productId: number
    productBrandId: number
    productBrandDetailId: number
    promotionPrice: number
    promotionProfit: number
    seq: number
  }[]
}

/**
 * Ids come from the position, and createProducts finds a class by its id minus one. A new class
 * belongs at the end, since one in between would move the products after it to other classes.
 */
export const classes = [
  ['照明灯具', 'led-panel'],
  ['消防器材', 'extinguisher'],
  ['暖通空调', 'hvac-filter'],
  ['安防监控', 'camera'],
  ['门禁考勤', 'access-controller'],
  ['配电设备', 'switchboard'],
  ['给排水泵', 'pump'],
  ['清洁设备', 'scrubber'],
].map(([name, logo], index) => ({ id: index + 1, name: name!, logoImg: picture(`product-${logo}`) }))

/** What the variants are made of. */
export const materials = ['铝合金边框', '防爆外壳', '钢化玻璃'].map((materialName, index) => ({
  id: index + 1,
  material: { materialName },
}))

/**
 * Sale ranges of products and promotions refer to these keys. Object.keys returns them as text, so
 * cityIdOf turns them back into numbers; a company name that starts with none of the cities gets
 * 301.
 */
export const cities: Record<number, string> = { 301: '上海', 302: '苏州', 303: '杭州' }
/** The sample's companies are called after their city. */
export const cityIdOf = (companyName: string) =>
  Number(Object.keys(cities).find((id) => companyName.startsWith(cities[Number(id)]!)) ?? 301)

/**
 * The class column points into the classes, and id is what the product column of the variants
 * refers to. The rows cover goods on sale as well as states "1", "2" and "4", so the approval
 * steps have something to show.
 */
const samples = () =>
  table<{
    id: number
    name: string
    class: number
    type: number
    status: number
    unit: string
    sold: number
    slogan: string
  }>(`
  id | name                | class | type | status | unit | sold | slogan
  1  | LED平板灯 600×600   | 1     | 1    | 3      | 盏   | 1860 | 无频闪，两年质保
  2  | 手提式干粉灭火器    | 2     | 1    | 3      | 具   | 940  | 免费上门年检
  3  | 空调初效滤网        | 3     | 1    | 3      | 片   | 2310 | 年框客户专供
  4  | 半球网络摄像机      | 4     | 1    | 3      | 台   | 415  | 夜间也清晰
  5  | 人脸识别门禁一体机  | 5     | 2    | 3      | 台   | 326  | 含上门安装与调试
  6  | 照明配电箱          | 6     | 2    | 3      | 台   | 178  | 按图定制
  7  | 变频增压泵组        | 7     | 2    | 3      | 组   | 36   | 省电三成
  8  | 手推式洗地机        | 8     | 1    | 3      | 台   | 87   | 一小时洗两千平方
  9  | 应急照明灯          | 1     | 1    | 1      | 盏   | 0    | 断电自动点亮
  10 | 独立式烟感探测器    | 2     | 1    | 2      | 只   | 0    | 电池可用十年
  11 | 车牌识别道闸        | 5     | 2    | 4      | 套   | 0    | 不停车通行`)

/**
 * The order of rows matters, since brand and variant ids are counted from it. A row put between
 * two of the same brand changes the ids of those below it, and with them what orders or promotions
 * point to.
 */
const variants = () =>
  table<{ product: number; brand: string; model: string; color: string; material: number; price: number }>(`
  product | brand | model    | color | material | price
  1       | 朗明  | LM-P36   | 1,4   | 1        | 128.5
  1       | 朗明  | LM-P48   | 1     | 1        | 156
  1       | 欧光  | OG-600   | 1     | 1        | 139
  2       | 安消  | MFZ-4    | 7     | 2        | 86
  3       | 清风  | G4-595   | 1     | 1        | 42
  4       | 安视  | AS-400D  | 2,1   | 2        | 329
  4       | 安视  | AS-800D  | 1     | 2        | 468
  5       | 迅通  | XT-F7    | 3     | 3        | 1280
  5       | 迅通  | XT-F10   | 3     | 3        | 2460
  6       | 正源  | PZ30-20  | 3     | 2        | 960
  7       | 南泉  | NQ-2X    | 6     | 2        | 38600
  8       | 洁驰  | JC-530   | 8     | 2        | 12250
  9       | 朗明  | LM-E3    | 1     | 2        | 74
  10      | 安消  | AX-Y1    | 1     | 2        | 58
  11      | 迅通  | XT-D3    | 4     | 3        | 8900`)

/**
 * Joins the two tables by product id and makes new objects on each call, so changes to one set of
 * products don't reach another.
 */
export const createProducts = (): Product[] =>
  samples().map(({ id, name, class: productClassifyId, type, status, unit, sold, slogan }) => {
    const image = classes[productClassifyId - 1]!.logoImg
    const own = variants().filter(({ product }) => product === id)
    // A Set keeps the order of first appearance, so the brand in a product's first row becomes its
    // first brand, which is the one a promotion takes.
    const brands = [...new Set(own.map(({ brand }) => brand))]
    return {
      id,
      name,
      productClassifyId,
      unit,
      promotionWord: slogan,
      salesVolumes: sold,
      type: String(type),
      status: String(status),
      yearBox: id === 3 ? '1' : '0',
      code: `YW${String(id).padStart(5, '0')}`,
      label: '上门安装,正品保障',
      payRuleMoney: 500,
      startQuantity: productClassifyId < 4 ? 5 : 1,
      timeInterval: 3,
      qualityPeriod: 730,
      mainImgUrl: image,
      mainImgUrls: image,
      introduce: image,
      syntheticScore: sold > 300 ? 4.5 : 4,
      starNum: Math.round(sold / 6),
      saleRangeList: [301, 302, 303],
      approvalOpinion: '',
      approvalOpinion2: status === 4 ? '请补充检测报告' : '',
      submitTime: '2026-12-21 15:30:00',
      brandList: brands.map((brand, index) => {
        // The second brand of product 1 gets 10 * 1 + 1 + 1 = 12, and its first variant 10 * 12 +
        // 0 + 1 = 121. Ids stay distinct up to ten brands per product and ten variants per brand;
        // an eleventh brand of product 1 would get 21, which is the first brand of product 2.
        const productBrandId = 10 * id + index + 1
        return {
          id: productBrandId,
          name: brand,
          introduce: '原厂正品\n上门安装\n两年质保',
          imgUrl: image,
          brandDetailList: own
            .filter((one) => one.brand === brand)
            .map(({ model, color, material, price }, place) => ({
              id: 10 * productBrandId + place + 1,
              productId: id,
              productBrandId,
              model,
              color: String(color),
              materialProductId: material,
              saleCost: price,
              imgUrl: image,
              normCost: Math.round(price * 80) / 100,
              rateProfit: 20,
            })),
        }
      }),
    }
  })

/**
 * Covers the variants of the product's first brand at 85% of their price, so 128.5 becomes 109.23
 * after rounding. Other brands of the product keep their usual price. The product needs at least
 * one brand with one variant, or this throws.
 */
const promotion = (id: number, status: string, { brandList: [brand] }: Product): Promotion => ({
  id,
  status,
  startTime: '2026-12-01 00:00:00',
  endTime: '2027-01-31 23:59:59',
  productId: brand!.brandDetailList[0]!.productId,
  submitTime: '2026-12-22 09:40:00',
  promotionSaleRange: [301, 302],
  promotionBrandDetailList: brand!.brandDetailList.map(
    ({ id: productBrandDetailId, productId, productBrandId, saleCost }, index) => ({
      id: 10 * id + index,
      productId,
      productBrandId,
      productBrandDetailId,
      seq: index + 1,
      promotionPrice: Math.round(saleCost * 85) / 100,
      promotionProfit: 6,
    }),
  ),
})

/** One that runs, and one with each of the approvers. */
export const createPromotions = (products: Product[]) => [
  promotion(1, '3', products[0]!),
  promotion(2, '2', products[3]!),
  promotion(3, '7', products[4]!),
]

/**
 * Product 1 has prices of 128.5, 156 and 139 and shows "¥128.5—¥156"; a single price shows without
 * a dash. There must be at least one variant, because Math.min and Math.max of nothing give
 * infinities.
 */
const priceRange = (brands: Brand[]) => {
  const prices = brands.flatMap(({ brandDetailList }) => brandDetailList.map(({ saleCost }) => saleCost))
  const [low, high] = [Math.min(...prices), Math.max(...prices)].map((price) => `¥${price.toLocaleString()}`)
  return low === high ? low! : `${low}—${high}`
}

/** A variant with all that orders and carts show of it. */
export function goodsOf(products: Product[], variantId: number) {
  // The status of the product is not looked at, so goods in an order can still be shown after they
  // have gone off sale.
  for (const product of products) {
    for (const brand of product.brandList) {
      const variant = brand.brandDetailList.find(({ id }) => id === variantId)
      if (variant) {
        const { materialName } = materials.find(({ id }) => id === variant.materialProductId)!.material
        return { product, brand, variant, materialName }
      }
    }
  }
  // Callers take the result apart straight away, so an unknown id stops here with its number in
  // the message.
  throw new Error(`No product has the variant ${variantId}`)
}

/**
 * Ids from requests may be text, hence the conversion. Something that is no number becomes NaN,
 * which equals no id, so it counts as not on sale.
 */
export const isOnSale = ({ products }: StandIn['mall'], variantId: unknown) =>
  products.some(
    ({ status, brandList }) =>
      status === '3' &&
      brandList.some(({ brandDetailList }) => brandDetailList.some(({ id }) => id === Number(variantId))),
  )

/** Names what of it is not sold any more; nothing where all is. */
export function offSale(mall: StandIn['mall'], variantIds: unknown[]) {
  // An id that belongs to no product at all counts as gone too. The conversion is needed because
  // includes compares strictly, and "91" would not match 91.
  const gone = variantIds.filter((id) => !isOnSale(mall, id)).map(Number)
  const products = mall.products.filter(({ brandList }) =>
    brandList.some(({ brandDetailList }) => brandDetailList.some(({ id }) => gone.includes(id))),
  )
  // The general wording stands in where none of the ids leads to a product. If at least one does,
  // just the names found are given.
  const names = products.map(({ name }) => name).join('、') || '部分产品'
  // For variant 91, whose product is still in state "1", the text names 应急照明灯. With an empty list
  // nothing is gone and the result is undefined.
  return gone.length ? `${names}已下架，请重新选择` : undefined
}

const runningPromotions = ({ promotions }: StandIn['mall'], product: Product) =>
  promotions.filter(({ productId, status }) => productId === product.id && status === '3')

/** What one of a variant costs today. */
export function priceToday(mall: StandIn['mall'], variantId: number) {
  // In the sample, variant 111 costs its promotion price of 109.23, while 121 is of another brand
  // and costs its usual 139. Just the first running promotion is asked, so a second one for the
  // same product has no effect on the price.
  const { product, variant } = goodsOf(mall.products, variantId)
  const promoted = runningPromotions(mall, product)[0]?.promotionBrandDetailList.find(
    ({ productBrandDetailId }) => productBrandDetailId === variantId,
  )
  return promoted?.promotionPrice ?? variant.saleCost
}

/** A product as the mall shows it. */
function productRecord({ mall }: StandIn, product: Product) {
  // Works on copies, so the names and flags added here never end up in the stored promotions.
  const promotions = runningPromotions(mall, product).map((one) => {
    const promotionCityList = one.promotionSaleRange.map((id) => cities[id]!)
    return { ...one, isPromotion: 1, promotionCityList, deptNames: promotionCityList.join() }
  })
  // The flag, the cities and the price shown all come from the same promotion that priceToday
  // uses, which keeps display and price in step.
  const [first] = promotions
  return {
    ...product,
    brandList: product.brandList.map((brand) => ({ ...brand, rangePrice: priceRange([brand]) })),
    rangePrice: priceRange(product.brandList),
    isPromotion: first ? 1 : 0,
    promotionCityList: first?.promotionCityList ?? [],
    promotionPrice: first && `¥${first.promotionBrandDetailList[0]!.promotionPrice}`,
    opProductPromotionList: promotions,
  }
}

/** A product with the likes and follows of whoever asks; its prices are for staff and certified companies. */
export function shownProduct(standIn: StandIn, product: Product, account?: Account) {
  const record = seenBy(standIn, account, '1', productRecord(standIn, product))
  // The account is tested first because visitors have none and both checks need one. They get the
  // record without the price fields.
  const seesPrices = account && (isStaff(account) || isCertified(standIn, account))
  return seesPrices ? record : without(['saleCost', 'rangePrice', 'promotionPrice'], record)
}

export const productsOnSale = (standIn: StandIn, account?: Account) =>
  standIn.mall.products
    .filter(({ status }) => status === '3')
    .map((product) => shownProduct(standIn, product, account))

export function productCalls(standIn: StandIn) {
  const { app, openPaths, mall } = standIn
  // Reads the account per call, because likes and prices differ from one caller to the next.
  const onSale = (c: Call) => productsOnSale(standIn, c.get('account'))

  for (const path of ['classify', 'hometoprodList', 'search', 'productById']) openPaths.add(`/app/${path}`)
  // Those of the framework agreements have a page of their own.
  app.get('/app/classify', (c) => {
    // Collects the classes with at least one product of the agreements, so type "1" lists no class
    // that would lead to an empty page. In the sample that is class 3 alone.
    const framework = new Set(
      mall.products.filter(({ yearBox }) => yearBox === '1').map((one) => one.productClassifyId),
    )
    return data(c, c.req.query('type') === '1' ? classes.filter(({ id }) => framework.has(id)) : classes)
  })
  app.get('/app/hometoprodList', (c) => {
    // Types "1", "4" and "5" narrow the list, while "2" keeps its length and changes the order. An
    // unknown type has no effect.
    const { type, productClassifyId } = c.req.query()
    const found = onSale(c).filter(
      (product) =>
        (!productClassifyId || String(product.productClassifyId) === productClassifyId) &&
        (type !== '1' || product.isPromotion) &&
        (type !== '4' || product.attention) &&
        (type !== '5' || product.yearBox === '1'),
    )
    // Sorting in place is fine here, since filter has made a new array and the stored order stays
    // as it was.
    return paged(c, type === '2' ? found.sort((one, other) => other.salesVolumes - one.salesVolumes) : found)
  })
  app.get('/app/search', (c) => {
    const { search = '' } = c.req.query()
    // Stored before the search runs, so words that find nothing are remembered as well.
    rememberSearch(standIn, c.get('account'), search)
    return paged(
      c,
      onSale(c).filter(({ name }) => name.includes(search)),
    )
  })
  app.get('/app/productById', (c) => {
    // Searches what is on sale, so a product that waits for approval gets the same answer as an
    // unknown id.
    const product = onSale(c).find(({ id }) => String(id) === c.req.query('id'))
    return product ? data(c, product) : refuse(c, '产品不存在或已下架')
  })

  app.get('/business/busproduct/listAll', (c) => ok(c, { rows: materials, total: materials.length }))
  app.get('/opproduct/opclassify/listAll', (c) => ok(c, { rows: classes, total: classes.length }))
  // Staff read products in whatever state here, and with prices, since productRecord is used
  // directly rather than shownProduct.
  readCalls(standIn, '/opproduct/opproduct', mall.products, {
    owns: (_, account) => isStaff(account),
    join: (product) => productRecord(standIn, product),
  })
  readCalls(standIn, '/opproduct/oppromotion', mall.promotions, { owns: (_, account) => isStaff(account) })
}
