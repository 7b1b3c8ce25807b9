import type { Approval } from '@/api/approvalApi'
import type { ServiceOrder } from '@/api/serviceShopCartApi'
import { exact } from '@/utils/format'

/** Counts the steps done here: the lists that lie below the screen of one show the state before it. */
export const stepsDone = ref(0)

/** New, or in progress with one of these handling nodes. */
const waitsAt = ({ status, handleNode }: ServiceOrder, ...nodes: string[]) =>
  sameCode(status, 0) || (sameCode(status, 1) && nodes.includes(String(handleNode)))

export const canCancel = (order: ServiceOrder, role: string) => role !== 'region' && waitsAt(order, '0')

export const canDistribute = (order: ServiceOrder, role: string) =>
  ['customer_service', 'region', 'area'].includes(role) && waitsAt(order, '0', '6')

/** What is quoted, without the tax that the contract adds. */
export function quotedPrice({ status, price }: ServiceOrder) {
  if (!['2', '3'].includes(String(status))) return '暂无报价'
  return price ? `${exact(price)}（不含税）` : price
}

export const isWithProjectGroup = ({ handleNode }: ServiceOrder, role: string) =>
  role === 'project' || (role === 'area' && !sameCode(handleNode, 6))

/** The customer sees the quote once it has been released. */
export const showsQuote = (order: ServiceOrder, role: string) =>
  isWithProjectGroup(order, role) || (role === 'customer' && sameCode(order.handleNode, 5))

const isInApproval = ({ status, handleNode }: ServiceOrder) => sameCode(status, 1) && sameCode(handleNode, 2)

export const canQuote = (order: ServiceOrder, role: string) =>
  isWithProjectGroup(order, role) && sameCode(order.status, 1) && !isInApproval(order)

/** Until the first approver has passed it on, a submission can be taken back. */
export const canRevoke = (order: ServiceOrder, { status, approvalItems }: Approval) =>
  isInApproval(order) && !sameCode(status, 3) && approvalItems?.length === 1
