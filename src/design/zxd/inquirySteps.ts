import type { ServiceOrder } from '@/api/serviceShopCartApi'

/** Counts the steps done here: the lists that lie below the screen of one show the state before it. */
export const stepsDone = ref(0)

/** New, or in progress with one of these handling nodes. */
const waitsAt = ({ status, handleNode }: ServiceOrder, ...nodes: string[]) =>
  sameCode(status, 0) || (sameCode(status, 1) && nodes.includes(String(handleNode)))

export const canCancel = (order: ServiceOrder, role: string) => role !== 'region' && waitsAt(order, '0')

export const canDistribute = (order: ServiceOrder, role: string) =>
  ['customer_service', 'region', 'area'].includes(role) && waitsAt(order, '0', '6')

export const quotedPrice = ({ status, price }: ServiceOrder) =>
  ['2', '3'].includes(String(status)) ? price : '暂无报价'
