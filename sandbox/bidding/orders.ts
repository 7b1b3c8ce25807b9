import type { Account } from '../accounts'
import { withdraw } from '../approvals'
import { isOfGroup } from '../departments'
import { cents } from '../money'
import { maintenanceNamed, maintenanceRecord } from '../operations/maintenance'
import { workTypes } from '../partners/contractors'
import { isOfParty, partyNamed, type Party } from '../partners/partners'
import type { Selections } from '../projects/controls'
import { nextId, now, personOf, same, type StandIn } from '../standIn'

/** Work that is handed to partners: a project's, or what a maintenance request asks for. */
export interface BidOrder {
  id: number
  projectId?: number
  orderMaintenanceId?: number
  regionDeptId?: number
  areaDeptId?: number
  /** "1" open bidding, "2" sent straight to the chosen parties. */
  typeDispatch: string
  /** "0" repair, "1" renovation, "2" maintenance. */
  projectType: string
  /** "5" open for applications, "6" to take, "7" to award, "8" awarded, "9" refused or cancelled. */
  status: string
  /** "1" while the issuer may act, "0" while the award is in approval. */
  auditFlag: string
  projectName: string
  /** The control items, materials and cost tree; the parties; the node plan: JSON texts. */
  zbData: string
  zbdxData: string
  nodeSelect: string
  zbzdjPrice?: number
  zbjgPrice?: number | ''
  /** The awarded sub-order. */
  bidOrderSub?: number | ''
  /** "1" with the monthly statement, "2" by contract. */
  payWay?: string
  /** The visit that was agreed on with the customer. */
  yuyueTime?: string
  startTime?: string
  endTime?: string
  /** The forms send much more, which is only read back. */
  [field: string]: unknown
}

/** One party's share of the work. */
export interface BidOrderSub extends Party {
  id: number
  bidOrderId: number
  /** "2" may apply, "3" to take, "4" taken, "5" won, "6" refused, lost or cancelled; "7" missed an open bid. */
  status: string
  zbdx: string
  lb: string
  lxr: string
  lxdh: string
  /** Its copy of the order's selections, with what it has added to the cost tree. */
  hbData: string
  hbTime: string
  hzjPrice?: number
  qdPrice?: number
  taxRate?: number
  hbPrice?: number
  qianming?: string
  signatureFile?: string
  /** The quotation for maintenance: "0" to write, "1" written, "2" to "4" in approval, "5" agreed, "6" refused. */
  wbAuditFlag?: string
  wbPrice?: number | ''
  wbFile?: string
  wbAcceptanceType?: string
}

export const bidOrderNamed = ({ bidOrders }: StandIn, id: unknown) =>
  bidOrders.find((order) => same(order.id, id))
export const bidOrderSubNamed = ({ bidOrderSubs }: StandIn, id: unknown) =>
  bidOrderSubs.find((sub) => same(sub.id, id))
export const subsOf = ({ bidOrderSubs }: StandIn, { id }: BidOrder) =>
  bidOrderSubs.filter(({ bidOrderId }) => bidOrderId === id)

/** What a party is paid for its share: the total of the award, else what it has asked for. */
export function priceOf(standIn: StandIn, { id, bidOrderId, hbPrice, wbPrice }: BidOrderSub) {
  const { bidOrderSub, zbjgPrice } = bidOrderNamed(standIn, bidOrderId)!
  return Number((bidOrderSub === id && zbjgPrice) || (hbPrice ?? wbPrice ?? 0))
}

export const seesBidOrder = (standIn: StandIn, order: BidOrder, account: Account) =>
  isOfGroup(order, account) || subsOf(standIn, order).some((sub) => isOfParty(standIn, sub, account))

/** The selections that travel with an order for work, and the four that maintenance needs. */
export function selectionsText(selections: Selections) {
  const { riskSelectList, qualitySelectList, ehsSelectList, constructionSelectList } = selections
  const { materialSelectList, nkFeeList, qelmaterialbrandList } = selections
  return JSON.stringify({
    riskSelectList,
    qualitySelectList,
    materialSelectList,
    nkFeeList,
    qelmaterialbrandList,
    ehsSelectList,
    constructionSelectList,
  })
}

const categories: Record<string, string> = { 1: '服务商', 2: '供应商' }

/** The party as orders list it. */
export function partyRow(standIn: StandIn, { type, typeId }: Party) {
  const party = partyNamed(standIn, { type, typeId })!
  const { creditScore, integratedServiceScore } = personOf(standIn, party.partner.userId)!.userExtend
  const trade = 'workType' in party.partner ? party.partner.workType : undefined
  return {
    type,
    typeId,
    zbdx: party.name,
    lb: categories[type] ?? workTypes().find(({ id }) => id === trade)?.name ?? '',
    lxr: party.user.nickName,
    lxdh: party.user.phonenumber,
    xyf: creditScore,
    zhf: integratedServiceScore,
    zq: party.partner.zhangqi,
  }
}

/** The bid order as the server answers it, with the maintenance request that it serves. */
export function bidOrderRecord(standIn: StandIn, order: BidOrder) {
  const maintenance = maintenanceNamed(standIn, order.orderMaintenanceId)
  if (!maintenance) return order
  const opOrderMaintenance = maintenanceRecord(standIn, maintenance)
  const { customerContactsName, customerContactsPhone, opOrderSubList } = opOrderMaintenance
  return { ...order, opOrderMaintenance, opOrderSubList, customerContactsName, customerContactsPhone }
}

export function subRecord(standIn: StandIn, sub: BidOrderSub) {
  const bidOrder = bidOrderRecord(standIn, bidOrderNamed(standIn, sub.bidOrderId)!)
  return { ...sub, typeid: sub.typeId, typeName: sub.zbdx, bidOrder }
}

/** The parties that do the work of a project. */
export const contractorsOf = (standIn: StandIn, projectId: number) =>
  standIn.bidOrders
    .filter((order) => order.projectId === projectId && order.status === '8')
    .flatMap((order) => subsOf(standIn, order).filter(({ status }) => status === '5'))
    .map((sub) => partyRow(standIn, sub))

/**
 * The bid order as its approvers read it: with the tax on its guide price, in percent, and what the customer has
 * ordered.
 */
export function bidOrderSubmission(standIn: StandIn, order: BidOrder, taxRate = 9) {
  const { zbzdjPrice = 0 } = order
  return {
    ...bidOrderRecord(standIn, order),
    taxRate,
    xmzNoticeUrl: '/files/sample/quotation.pdf',
    bhszbzdjPrice: zbzdjPrice,
    zbzdjPrice: cents((zbzdjPrice * (100 + taxRate)) / 100),
  }
}

/** A party's offer as its approvers read it; its tax rate is a fraction. */
export const offerSubmission = (standIn: StandIn, sub: BidOrderSub, taxRate = sub.taxRate ?? 0) => ({
  ...subRecord(standIn, sub),
  bidOrder: bidOrderSubmission(standIn, bidOrderNamed(standIn, sub.bidOrderId)!, cents(100 * taxRate)),
})

/** Gives each party a share in the order: "2" lets it apply, "3" lets it take the work. */
export function invite(standIn: StandIn, order: BidOrder, parties: Party[], status: '2' | '3') {
  const { bidOrderSubs } = standIn
  for (const party of parties) {
    bidOrderSubs.unshift({
      ...partyRow(standIn, party),
      id: nextId(bidOrderSubs),
      bidOrderId: order.id,
      status,
      hbTime: '',
      hbData: order.projectType === '2' ? '' : order.zbData,
    })
  }
}

type NewBidOrder = Partial<BidOrder> & Pick<BidOrder, 'projectType' | 'zbData'>

/** Sends work to the parties that it names. */
export function issue(standIn: StandIn, order: NewBidOrder, parties: Party[]) {
  const { bidOrders } = standIn
  const issued = { ...order, id: nextId(bidOrders), status: '6' } as BidOrder
  bidOrders.unshift(issued)
  invite(standIn, issued, parties, '3')
  return issued
}

/** The party has given awarded work back: a repair can be dispatched anew, other parties of maintenance go on. */
export function giveBack(standIn: StandIn, subId: number) {
  const sub = bidOrderSubNamed(standIn, subId)!
  const order = bidOrderNamed(standIn, sub.bidOrderId)!
  sub.status = '6'
  if (order.projectType === '0') order.status = '9'
}

/** Nobody is wanted for a project any more. */
export function cancelBids(standIn: StandIn, projectId: number) {
  for (const order of standIn.bidOrders.filter((one) => same(one.projectId, projectId))) {
    withdraw(standIn, order)
    Object.assign(order, { status: '9', auditFlag: '' })
    for (const sub of subsOf(standIn, order)) sub.status = '6'
  }
}

/** Records an offer: the party takes the work. */
export function take(standIn: StandIn, sub: BidOrderSub, offer: Partial<BidOrderSub>) {
  Object.assign(sub, offer, { status: '4', hbTime: now() })
  Object.assign(bidOrderNamed(standIn, sub.bidOrderId)!, { status: '7', auditFlag: '1' })
}
