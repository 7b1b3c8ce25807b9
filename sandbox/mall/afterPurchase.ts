import type { Works } from '../site/spotOrders'

/** What customers write and ask about their orders. */
export interface Sale {
  id: number
  code: string
  subOrderId: number
  reasonType: string
  remark: string
  pic01: string
  /** "1" the project group, "2" the customer, "3" the region, "4" on its way, "5" paid back. */
  status: string
  customerApplyTime: string
  /** How far the order was when it was asked for. */
  orderStatus: string
  /** What the goods had cost in money, beside the points. */
  moneyPrice?: number
  /** What had been paid for them, before anything is kept of it. */
  paidBack?: number
  /** How far the orders on site were when they went back. */
  takenFrom?: Works
  actualRefundPrice?: number
  breakContractPrice?: number
  servicePrice?: number
  /** What of these two the refund does not cover. */
  owedPrice?: number
  opSaleDetailList: { orderSubDetailId: number; serviceType: string; refundNumber: number }[]
  /** What the service for each of them costs, as the project group has written it. */
  servicePrices?: number[]
  /** JSON text. */
  serviceFeeDetails?: string
  /** "1" where it was refused; the reason and the proofs are beside it. */
  projectIsAgree?: string
  managerIsAgree?: string
}

export const createSales = (): Sale[] =>
  [1, 2, 3, 4, 5].map((id) => ({
    id,
    code: `SH2026121${id}`,
    subOrderId: 20141,
    reasonType: String(id),
    status: String(id),
    remark: '画面有条纹',
    pic01: '/files/sample/product-camera.svg',
    customerApplyTime: `2026-12-1${id} 14:20:00`,
    orderStatus: '5',
    ...(id > 1 && { moneyPrice: 329, paidBack: 329, breakContractPrice: 16.45, actualRefundPrice: 312.55 }),
    opSaleDetailList: [{ orderSubDetailId: 201411, serviceType: '1', refundNumber: 1 }],
  }))

export interface Invoice {
  id: number
  orderId: number
  subOrderId: number
  remark: string
  /** "1" asked for, "2" there. */
  status: string
  invoiceUrl: string
  /** What the customer has changed of the company's record. */
  companyName?: string
  companyCode?: string
  registerAddress?: string
  registerPhone?: string
  depositBank?: string
  bankAccount?: string
}

export const createInvoices = (): Invoice[] => [
  { id: 1, orderId: 2014, subOrderId: 20141, remark: '请开专票', status: '1', invoiceUrl: '' },
  {
    id: 2,
    orderId: 2015,
    subOrderId: 20151,
    remark: '',
    status: '2',
    invoiceUrl: '/files/sample/advert.svg',
  },
]

export interface Evaluation {
  id: number
  orderId: number
  subOrderId: number
  /** None for the whole sub-order. */
  orderSubDetailId?: number
  syntheticScore: number
  qualityScore: number
  attitudeScore: number
  effectScore?: number
  bzhsgScore?: number
  xcwmsgScore?: number
  sgjdScore?: number
  fwbzhScore?: number
  content: string
  createTime: string
}

const evaluation = (id: number, orderId: number, score: number, content: string): Evaluation => ({
  id,
  orderId,
  subOrderId: 10 * orderId + 1,
  orderSubDetailId: 100 * orderId + 11,
  syntheticScore: score,
  qualityScore: score,
  attitudeScore: score,
  effectScore: score,
  content,
  bzhsgScore: score,
  xcwmsgScore: score,
  sgjdScore: score,
  fwbzhScore: score,
  createTime: `2026-12-2${id} 16:05:00`,
})

export const createEvaluations = () => [
  evaluation(1, 2014, 5, '师傅准时到场，安装规范，现场收拾得很干净。'),
  evaluation(2, 2015, 1, '识别经常失灵，联系后两天才有人上门。'),
  evaluation(3, 2015, 2, '返修之后仍然偶尔失灵。'),
]
