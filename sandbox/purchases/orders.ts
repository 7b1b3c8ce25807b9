import type { Account } from '../accounts'
import { actsForGroup, isOfGroup } from '../departments'
import { total } from '../money'
import { isOfParty } from '../partners/partners'
import { projectNamed } from '../projects/projects'
import { personOf, same, type StandIn } from '../standIn'
import { parse } from './quotes'

/** Goods that are bought for a project from one supplier. */
export interface BuyOrder {
  id: number
  code: string
  createdTime: string
  /** "1" raised from a project, "2" from the won bid `bidId`. */
  source: string
  bidId?: number
  projectId: number
  projectCode: string
  projectName: string
  projectAddress: string
  directorId: number
  supplierId: number
  /** "1" a service provider, "2" a worker, "3" the project group. */
  receiveType?: string
  receiveTypeId?: number
  /** "1" with the monthly statement, "2" by contract. */
  payWay?: string
  /** "0" to be approved, "1" to accept, "2" accepted, "3" shipped, "4" received, "5" confirmed, "6" complete, "7" cancelled. */
  status: string
  /** "1" to be handed in, "2" in approval, "3" agreed. */
  auditFlag: string
  /** What was chosen, and what the suppliers offered for it: JSON texts. */
  zbData: string
  cgData: string
  /** The terms of delivery and what the steps bring: files, photos, the fee, times. */
  [field: string]: unknown
}

export const buyOrderNamed = ({ buyOrders }: StandIn, id: unknown) =>
  buyOrders.find((order) => same(order.id, id))

/** What the supplier is paid: for the goods with their tax, and for bringing them. */
export const dueFor = ({ supplierTaxTotalPrice, deliveryFee }: BuyOrder) =>
  total([Number(supplierTaxTotalPrice ?? 0), Number(deliveryFee ?? 0)])

const isBuyer = (standIn: StandIn, order: BuyOrder, account: Account) =>
  actsForGroup(projectNamed(standIn, order.projectId)!, account)

const isSupplier = (standIn: StandIn, { supplierId }: BuyOrder, account: Account) =>
  isOfParty(standIn, { type: '2', typeId: supplierId }, account)

/** Goods without a named receiver go to the project group. */
function isReceiver(standIn: StandIn, order: BuyOrder, account: Account) {
  const { receiveType, receiveTypeId } = order
  if (!receiveTypeId) return isBuyer(standIn, order, account)
  if (receiveType === '3') return same(receiveTypeId, account.user.userId)
  return isOfParty(standIn, { type: receiveType === '1' ? '1' : '3', typeId: receiveTypeId }, account)
}

export const seesBuyOrder = (standIn: StandIn, order: BuyOrder, account: Account) =>
  isOfGroup(projectNamed(standIn, order.projectId)!, account) ||
  isSupplier(standIn, order, account) ||
  isReceiver(standIn, order, account)

/** The steps that are the user's to take, each when its time has come. */
export const authorityOf = (standIn: StandIn, order: BuyOrder, account: Account) => [
  ...(isSupplier(standIn, order, account) ? ['1', '2', '4'] : []),
  ...(isReceiver(standIn, order, account) ? ['3'] : []),
  ...(isBuyer(standIn, order, account) ? ['5', '7'] : []),
]

/** What the other suppliers have offered and what the project plans to spend is for those who buy. */
function withoutOffers({ cgData, zbData: _zbData, ...order }: BuyOrder) {
  return { ...order, cgData: JSON.stringify({ ...parse(cgData), buyOrderSupplierListAll: undefined }) }
}

/** The order as the server answers it to the user. */
export function buyOrderRecord(standIn: StandIn, order: BuyOrder, account: Account) {
  const director = personOf(standIn, order.directorId)?.user
  return {
    ...(isOfGroup(projectNamed(standIn, order.projectId)!, account) ? order : withoutOffers(order)),
    directorName: director?.nickName,
    directorPhone: director?.phonenumber,
    authorityList: authorityOf(standIn, order, account),
    auditFlag: isBuyer(standIn, order, account) ? order.auditFlag : undefined,
    status3Boo: order.status === '3',
  }
}
