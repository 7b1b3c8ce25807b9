/*
 * Turns a mall order into the data and the readable papers it is sold under. The confirmation
 * sheet from sheetOf is the base; procurementOf and contractOf lay the order's own code and both
 * sides' details over it, and paperText picks the labelled lines that purchasePaper makes a
 * document of. The same instalments feed contractOf and paymentPlanOf, so a contract and its bills
 * name the same shares. placedOrder merges contract, procurement order and sheet for the answer to
 * a placed order. Nothing built here is stored, so a later call reflects the order as it then is.
 */
import type { PaymentPlan } from '../contracts/payments'
import { documentOf, labelled } from '../files'
import { divide } from '../money'
import { customerRecord } from '../partners/customers'
import { today, type StandIn } from '../standIn'
import { addressNamed, fullAddress } from './addresses'
import {
  customerOfOrder,
  generalTerms,
  orderNamed,
  orderRecord,
  partsOf,
  sheetOf,
  type Order,
} from './orders'

const seller = {
  name: 'Velmora',
  address: '上海市长宁区虹桥路1号',
  contactsName: '陈思',
  contactsPhone: '13800000105',
  contactsEmail: 'customer_service@example.com',
  businessEntity: '何文静',
}

/** The procurement order that a customer signs for an order of type "2". */
export function procurementOf(standIn: StandIn, order: Order) {
  const sheet = sheetOf(standIn, order)
  // The sheet already holds the customer's corrections, so the copies ending in 3 show the
  // corrected address and contact. The order's code and the seller's fields stand after the
  // spread, where corrections can't replace them.
  return {
    ...sheet,
    code: order.code,
    customerAddress3: sheet.customerAddress,
    customerContactsName3: sheet.customerContactsName,
    customerContactsPhone3: sheet.customerContactsPhone,
    supplyName: seller.name,
    supplyAddress: seller.address,
    supplyContactsName: seller.contactsName,
    supplyContactsPhone: seller.contactsPhone,
  }
}

/**
 * Keyed by approval type. Each field maps a printed label to a property of what procurementOf (20)
 * or contractOf (21) returns. paperText takes the document as a plain object, so the compiler does
 * not notice a property that is renamed there but not here.
 */
const papers = {
  20: {
    title: '产品采购订单',
    fields: {
      订单编号: 'code',
      订单产品: 'productNames',
      订单金额: 'orderPrice',
      支付期限: 'payDeadline',
      采购方: 'customerName',
      供应方: 'supplyName',
      服务方地址: 'customerAddress3',
    },
  },
  21: {
    title: '产品采购合同',
    fields: {
      合同编号: 'code',
      签订日期: 'signingTime',
      签订城市: 'signingCity',
      甲方: 'partyA',
      乙方: 'partyB',
      工程名称: 'projectName',
      工程地址: 'projectAddress',
      服务费: 'serviceCharge',
      计划进场时间: 'plannedEntryTime',
      计划完工时间: 'plannedCompletionTime',
      首付款: 'downPayment',
      完工款: 'completionPayment',
      保修款: 'warrantyPayment',
    },
  },
}

/** What stands in a purchase document; its type is that of its approval. */
export function paperText(type: keyof typeof papers, document: object) {
  const { title, fields } = papers[type]
  return { title, lines: labelled(document, fields) }
}

/** The address of a purchase document, to be read and signed. */
export function purchasePaper(type: keyof typeof papers, document: object) {
  const { title, lines } = paperText(type, document)
  return documentOf(title, lines)
}

/**
 * Shares in percent, which add up to 100. contractOf reads the amounts by position as down,
 * completion and warranty payment, so the order of the rows matters as much as their numbers.
 */
const instalments: PaymentPlan = [
  ['合同签订后7日内支付', 30],
  ['验收后7日内支付', 65],
  ['质保期满后7日内支付', 5],
]

/** By which bills an order is paid, as its document names them; by none where it was paid in the mall. */
export function paymentPlanOf(standIn: StandIn, orderId: number): PaymentPlan | undefined {
  const order = orderNamed(standIn, orderId)!
  if (order.type === '1') return
  if (order.type === '3') return instalments
  // Once a procurement order has been handed in, its deadline counts before that of the order. An
  // empty deadline becomes one payment in full. Sample order 2005, of type "4", gives a single
  // row: 下单后3日内 with 100.
  const { payDeadline } = orderRecord(standIn, order).procurement ?? order
  return [[String(payDeadline || '一次付清'), 100]]
}

/** The procurement contract for an order of type "3". */
export function contractOf(standIn: StandIn, order: Order) {
  const { orderPrice, productNames, customerAddress, ...sheet } = sheetOf(standIn, order)
  const client = customerRecord(standIn, customerOfOrder(standIn, order))
  // The amounts are in the order of the proportions, which lets each batch below pair parts[index]
  // with the instalment of the same index.
  const parts = divide(
    orderPrice,
    instalments.map(([, proportion]) => proportion),
  )
  const [downPayment, completionPayment, warrantyPayment] = parts
  const batches = instalments.map(([paymentInstructions, proportion], index) => ({
    batch: index + 1,
    proportion,
    money: parts[index],
    paymentInstructions,
  }))
  // The signing day is that of the order: "2026-12-07 10:26:00" gives "2026-12-07". The planned
  // dates count from the day of the call instead, so a contract built later shows later ones.
  return {
    ...sheet,
    orderPrice,
    productNames,
    customerAddress,
    code: order.code,
    busCustomer: client,
    signingTime: order.createdTime.slice(0, 10),
    signingCity: '上海市',
    signingArea: '浦东新区',
    partyA: client.companyName,
    partyAAddress: customerAddress,
    partyABusinessEntity: client.customerName,
    partyAContactsName: client.contactsName,
    partyAContactsPhone: client.contactsPhone,
    partyAContactsEmail: client.contactsEmail,
    partyB: seller.name,
    partyBAddress: seller.address,
    partyBContactsName: seller.contactsName,
    partyBContactsPhone: seller.contactsPhone,
    partyBContactsEmail: seller.contactsEmail,
    partyBBusinessEntity: seller.businessEntity,
    projectName: productNames,
    projectAddress: customerAddress,
    serviceCharge: orderPrice,
    plannedEntryTime: today(14),
    plannedCompletionTime: today(21),
    downPayment,
    completionPayment,
    warrantyPayment,
    paymentMethod: JSON.stringify(batches),
  }
}

const purchaseTerms = `<h3>交货</h3><p>供应方按约定日期将产品送至服务地址，运费已含在价格内。</p>
<h3>付款</h3><p>采购方按支付期限付款；逾期按日加收万分之五的违约金。</p>`

/** An order just placed or confirmed, with all that its confirmation and its purchase document start with. */
export function placedOrder(standIn: StandIn, order: Order) {
  // partsOf puts the oldest part first, and sheetOf reads its address and service time from that
  // same part.
  const [first] = partsOf(standIn, order.id)
  // The customer record is taken out of the contract so that it does not go into the answer whole;
  // only its registered address is used below.
  const { busCustomer, ...contract } = contractOf(standIn, order)
  const { code, opOrderSubDetailList, serviceTime, ...sheet } = sheetOf(standIn, order)
  const customerAddress = fullAddress(addressNamed(standIn, first!.addressId))
  // Later entries win. Both purchase documents bring the order's code, so the sheet's is put back
  // after them: order DD2026120011 answers with code QR2026120011 and orderCode DD2026120011. The
  // full address likewise has to follow the spreads to replace the sheet's shorter one.
  return {
    ...contract,
    ...procurementOf(standIn, order),
    ...sheet,
    code,
    orderCode: order.code,
    type: order.type,
    msg: '下单成功，请确认订单信息',
    customerAddress,
    customerAddress3: customerAddress,
    customerAddress2: busCustomer.registerAddress,
    payDeadlineOp: JSON.stringify(['下单后3日内', '验收后7日内', '月结30天']),
    expectedTime: serviceTime,
    opOrderSubDetails: opOrderSubDetailList,
    protocol: generalTerms,
    protocol2: purchaseTerms,
  }
}
