import { userIdOf, type Account } from '../accounts'
import { isOfGroup } from '../departments'
import { isPaid } from '../contracts/customerBills'
import { cents, total } from '../money'
import { customerRecord } from '../partners/customers'
import { customerOf, isInTeamOf, type Customer } from '../partners/partners'
import { isInWarranty } from '../projects/projects'
import { personOf, same, type StandIn } from '../standIn'
import { table } from '../table'
import { addressNamed } from './addresses'
import { quotedRecord, type GoodsLine } from './cart'
import { classes, goodsOf, type Product } from './products'

export interface Order {
  id: number
  code: string
  /** "1" paid at once, "2" by procurement order, "3" by procurement contract, "4" framework, "5" internal. */
  type: string
  sysUserId: number
  createdTime: string
  /** "1" none, "2" asked for, "3" there. */
  invoiceStatus: string
  /** Of a procurement contract: "1" waits for the platform's signature, "2" for the customer's, "3" signed. */
  signType: string
  /** The document that is signed, and the signed copies of both sides. */
  xdOrderSignUrl?: string
  gsUploadSignUrl?: string
  gsSignTime?: string
  kfUploadSignUrl?: string
  kfSignTime?: string
  payDeadline: string
  payWay: string
  /** What the confirmation sheet says beside its terms. */
  remark: string
  /** When it was paid in the mall. */
  paidTime?: string
  /** The points that are deducted from the price. */
  integral: number
  /** What the customer has corrected on the confirmation sheet. */
  corrections: object
}

export interface SubOrder {
  id: number
  orderId: number
  addressId: number
  /** "1" to confirm, "2" to pay, "3" in approval, "4" to allocate, "5" to serve, "6" on site, "7" done, "8" cancelled. */
  status: string
  /** Who allocates: "0" customer service, "1" the region, "3" the area; "4" when all is done. */
  state: string
  /** The approval of the allocation, as `state2` of the order. */
  approvalState: string
  regionDeptId?: number
  areaDeptId?: number
  directorId?: number
  /** "2" once something was asked back. */
  saleStatus: string
  isEvaluate: string
  /** "2" when it was paid in the mall; else its bills tell. */
  settleStatus: string
  expectedTime: string
  remark: string
  lines: GoodsLine[]
}

interface Sample {
  id: number
  type: number
  status: number
  state: number | ''
  sign: number
  invoice: number
  variant: number
  num: number
}

const samples = () =>
  table<Sample>(`
    id   | type | status | state | sign | invoice | variant | num
    2001 | 1    | 1      |       | 0    | 1       | 111     | 20
    2002 | 1    | 2      |       | 0    | 1       | 411     | 4
    2003 | 2    | 3      |       | 0    | 1       | 411     | 30
    2004 | 1    | 4      | 0     | 0    | 1       | 211     | 20
    2005 | 4    | 5      | 4     | 0    | 1       | 311     | 60
    2006 | 5    | 6      | 4     | 0    | 1       | 121     | 24
    2007 | 1    | 7      | 4     | 0    | 1       | 511     | 2
    2008 | 1    | 8      |       | 0    | 1       | 611     | 1
    2009 | 3    | 3      |       | 1    | 1       | 711     | 2
    2010 | 3    | 3      |       | 2    | 1       | 811     | 5
    2011 | 3    | 4      | 0     | 3    | 1       | 711     | 3
    2012 | 1    | 4      | 1     | 0    | 1       | 111     | 30
    2013 | 1    | 4      | 3     | 0    | 1       | 412     | 5
    2014 | 1    | 7      | 4     | 0    | 2       | 411     | 12
    2015 | 1    | 7      | 4     | 0    | 3       | 512     | 1
    2016 | 1    | 4      | 4     | 0    | 1       | 611     | 2
    2017 | 3    | 3      |       | 0    | 1       | 811     | 6`)

/** The group that has got an order, by how far its allocation has come. */
const allocation = (state: string) => ({
  ...(['1', '3', '4'].includes(state) && { regionDeptId: 200 }),
  ...(['3', '4'].includes(state) && { areaDeptId: 201 }),
  ...(state === '4' && { directorId: userIdOf('project') }),
})

export const createOrders = (): Order[] =>
  samples().map(({ id, type, sign, invoice }, index) => ({
    id,
    code: `DD20261200${id - 2000 + 10}`,
    type: String(type),
    sysUserId: userIdOf('customer'),
    createdTime: `2026-12-${String(23 - index).padStart(2, '0')} 10:${10 + index}:00`,
    invoiceStatus: String(invoice),
    signType: sign ? String(sign) : '',
    payDeadline: '下单后3日内',
    ...(sign > 1 && { gsSignTime: '2026-12-19 10:30:00' }),
    ...(sign > 2 && { kfSignTime: '2026-12-20 14:05:00' }),
    payWay: '1',
    remark: '',
    integral: 0,
    corrections: {},
  }))

export const createSubOrders = (products: Product[]): SubOrder[] =>
  samples().map(({ id: orderId, type, status, state, variant, num }, index) => {
    const id = 10 * orderId + 1
    return {
      id,
      orderId,
      addressId: 1 + (index % 3),
      status: String(status),
      state: String(state),
      ...allocation(String(state)),
      approvalState: status > 4 && status < 8 ? '4' : '1',
      saleStatus: orderId === 2014 ? '2' : '1',
      isEvaluate: [2014, 2015].includes(orderId) ? '2' : '1',
      settleStatus: type === 1 && status > 3 && status < 8 ? '2' : '1',
      expectedTime: `2026-12-${26 + (index % 5)} 09:00:00`,
      remark: '',
      lines: [
        {
          id: 10 * id + 1,
          productBrandDetailId: variant,
          color: goodsOf(products, variant).variant.color.split(',')[0]!,
          num,
        },
      ],
    }
  })

/** An order's line with its goods. */
export function lineRecord(standIn: StandIn, line: GoodsLine) {
  if ('quote' in line) {
    const { totlaSaleCost: price, mainImgUrl, opCartDetails, ...quoted } = quotedRecord(standIn, line)
    return {
      ...quoted,
      orderNumber: line.num,
      orderPrice: price,
      payPrice: price,
      materialList: opCartDetails,
      productBrandName: line.productName,
      productMainImgUrl: mainImgUrl,
      productBrandImgUrl: mainImgUrl,
      productId: undefined,
    }
  }
  const { product, brand, variant, materialName } = goodsOf(standIn.mall.products, line.productBrandDetailId)
  const { saleCost = variant.saleCost } = line
  const price = cents(saleCost * line.num)
  return {
    id: line.id,
    num: line.num,
    orderNumber: line.num,
    orderPrice: price,
    payPrice: price,
    serviceType: '1',
    productId: product.id,
    productType: product.type,
    productName: product.name,
    productCode: product.code,
    productMainImgUrl: product.mainImgUrl,
    productClassifyName: classes.find(({ id }) => id === product.productClassifyId)?.name,
    productQualityPeriod: product.qualityPeriod,
    productBrandId: brand.id,
    productBrandName: brand.name,
    productBrandIntroduce: brand.introduce,
    productBrandDetailId: variant.id,
    productBrandImgUrl: variant.imgUrl,
    productBrandDetailModel: variant.model,
    productBrandDetailColor: line.color,
    productBrandDetailMaterialProductMaterialName: materialName,
    productBrandDetailNormCost: variant.normCost,
    productBrandDetailSaleCost: saleCost,
    productBrandDetailRateProfit: variant.rateProfit,
  }
}

export const customerOfOrder = ({ partners }: StandIn, order: Order) =>
  partners.customers.find(({ userId }) => userId === order.sysUserId)!

export const orderNamed = ({ mall }: StandIn, orderId: unknown) =>
  mall.orders.find(({ id }) => same(id, orderId))
export const subOrderNamed = ({ mall }: StandIn, subOrderId: unknown) =>
  mall.subOrders.find(({ id }) => same(id, subOrderId))

/** The parts that an order comes to: those that were cancelled unpaid only where nothing else is left. */
export function partsOf({ mall }: StandIn, orderId: number) {
  const parts = mall.subOrders.filter((subOrder) => subOrder.orderId === orderId).reverse()
  const kept = parts.filter(({ status, settleStatus }) => status !== '8' || settleStatus === '2')
  return kept.length ? kept : parts
}

const priceOf = (standIn: StandIn, { lines }: SubOrder) =>
  total(lines.map((line) => lineRecord(standIn, line).orderPrice))

/** What the parts of an order have in common; it is as far as the slowest of them. */
function summary(standIn: StandIn, order: Order) {
  const parts = partsOf(standIn, order.id)
  const slowest = parts.reduce((one, other) => (Number(other.status) < Number(one.status) ? other : one))
  return {
    ...order,
    pid: 0,
    authUserId: order.sysUserId,
    status: slowest.status,
    state2: slowest.approvalState,
    orderPrice: total(parts.map((part) => priceOf(standIn, part))),
  }
}

/** A sub-order as the server answers it, with its order, goods, address and people. */
export function subOrderRecord(standIn: StandIn, subOrder: SubOrder) {
  const order = orderNamed(standIn, subOrder.orderId)!
  const address = addressNamed(standIn, subOrder.addressId)!
  const director = personOf(standIn, subOrder.directorId)?.user
  const opOrder = summary(standIn, order)
  const older = standIn.mall.subOrders.filter(({ id, orderId }) => orderId === order.id && id < subOrder.id)
  const project = standIn.projects.find(({ opOrderSubId }) => opOrderSubId === subOrder.id)
  return {
    busProject: project && { projectId: project.projectId, projectName: project.projectName },
    ...subOrder,
    settleStatus: project && isPaid(standIn, project) ? '2' : subOrder.settleStatus,
    orderCode: order.code,
    subOrderCode: `${order.code}-${older.length + 1}`,
    type: order.type,
    sysUserId: order.sysUserId,
    opOrder,
    // The whole order is paid at once, whichever part it is paid from.
    orderPrice: opOrder.orderPrice,
    payPrice: priceOf(standIn, subOrder),
    customerUserName: customerOfOrder(standIn, order).companyName,
    customerContactsName: address.contactsName,
    customerContactsPhone: address.contactsPhone,
    customerProvinceName: address.provinceName,
    customerCityName: address.cityName,
    customerAreaName: address.areaName,
    customerAddress: address.address,
    directorName: director?.nickName,
    directorPhone: director?.phonenumber,
    orderSubDetailList: subOrder.lines.map((line) => lineRecord(standIn, line)),
    opSaleList: standIn.mall.sales.filter(({ subOrderId }) => subOrderId === subOrder.id),
    opOrderEvaluateList: standIn.mall.evaluations.filter(({ subOrderId }) => subOrderId === subOrder.id),
  }
}

export const generalTerms = `<h3>服务范围</h3><p>平台按确认单所列产品与数量供货，并负责送货、安装与调试。</p>
<h3>验收与质保</h3><p>完工后三日内验收；质保期自验收之日起计算。</p>`

/** What the customer confirms about an order. */
export function sheetOf(standIn: StandIn, order: Order) {
  const { companyName } = customerOfOrder(standIn, order)
  const orderSubList = partsOf(standIn, order.id).map((one) => subOrderRecord(standIn, one))
  const lines = orderSubList.flatMap((one) => one.orderSubDetailList)
  const { customerAddress, customerContactsName, customerContactsPhone, expectedTime } = orderSubList[0]!
  return {
    id: order.id,
    orderId: order.id,
    code: `QR${order.code.slice(2)}`,
    customerAddress,
    customerName: companyName,
    customerContactsName,
    customerContactsPhone,
    orderPrice: summary(standIn, order).orderPrice,
    payDeadline: order.payDeadline,
    payWay: order.payWay,
    duration: '3天',
    serviceTime: expectedTime,
    remark: order.remark,
    opOrderSubDetailList: lines,
    productNames: lines.map(({ productName }) => productName).join('、'),
    ...order.corrections,
  }
}

/** A whole order as the server answers it; its confirmation sheet comes with the customer's confirmation. */
export function orderRecord(standIn: StandIn, order: Order) {
  const whole = summary(standIn, order)
  const busCustomer = customerRecord(standIn, customerOfOrder(standIn, order))
  /** A purchase document, as it was last handed in. */
  const documentOf = (type: number) =>
    standIn.approvals.find((approval) => approval.type === type && approval.row === order)?.snapshot
  return {
    ...whole,
    integralPrice: order.integral,
    // Orders name the customer by its company.
    busCustomer: { ...busCustomer, customerName: busCustomer.companyName },
    orderSubList: partsOf(standIn, order.id).map((one) => subOrderRecord(standIn, one)),
    serviceForm: whole.status === '1' ? undefined : sheetOf(standIn, order),
    maintenance: standIn.projects.some(
      (project) => project.opOrderId === order.id && project.status === '2' && isInWarranty(project),
    ),
    procurement: documentOf(20),
    contract: documentOf(21),
    busProtocol: generalTerms,
  }
}

/** Moves what still runs of an order; at "4" customer service begins to allocate it. */
export function moveOrder(standIn: StandIn, orderId: unknown, status: string) {
  for (const subOrder of standIn.mall.subOrders) {
    if (!same(subOrder.orderId, orderId) || subOrder.status === '8') continue
    Object.assign(subOrder, { status }, status === '4' && { state: '0' })
  }
}

export const isOrderedBy = (standIn: StandIn, subOrder: SubOrder, customer: Customer | undefined) => {
  const order = orderNamed(standIn, subOrder.orderId)!
  return customer?.userId === order.sysUserId || isInTeamOf(customer, customerOfOrder(standIn, order))
}

/** Whether the user may see a sub-order: who ordered it, their company's administrator, and its departments. */
export const seesSubOrder = (standIn: StandIn, subOrder: SubOrder, account: Account) =>
  isOfGroup(subOrder, account) || isOrderedBy(standIn, subOrder, customerOf(standIn, account))

export const seesOrder = (standIn: StandIn, order: Order, account: Account) =>
  partsOf(standIn, order.id).some((subOrder) => seesSubOrder(standIn, subOrder, account))
