/*
 * Works out one row of figures for each customer from agreed projects, their contract orders and
 * the goods that were paid for. The full list then passes through ranked three times, and each
 * pass adds one place to the rows of the pass before. Places depend on the whole list, so a caller
 * that shows only some customers has to filter afterwards.
 */
import { customerOrderRecord } from '../contracts/orders'
import { total } from '../money'
import { customerRecord } from '../partners/customers'
import { isAgreed } from '../projects/projects'
import type { StandIn } from '../standIn'
import { ranked } from './figures'
import { paidOrderRows } from './paidOrders'

const industries: Record<number, string> = { 601: '物业管理', 602: '科技', 603: '餐饮', 613: '科技' }

/** What every customer has ordered, settled and paid, with their places among all. */
export function customerFigures(standIn: StandIn) {
  const { contracts, partners, projects } = standIn
  const rows = partners.customers.map((customer) => {
    const { busUserExtend, ...about } = customerRecord(standIn, customer)
    const own = projects.filter((one) => one.customerId === customer.customerId && isAgreed(one))
    // Holds every order of the agreed projects, settled or not; isSettled marks those in state
    // '8', which alone count towards settlementAmount.
    const settled = contracts.customerOrders
      .filter(({ projectId }) => own.some((project) => project.projectId === projectId))
      .map((order) => ({
        ...customerOrderRecord(standIn, order),
        isSettled: order.subtractionStatus === '8',
      }))
    const settlementAmount = total(
      settled.filter(({ isSettled }) => isSettled).map((order) => order.settlementAmount),
    )
    // Money received on unsettled orders counts here too, and so do paid goods orders, so this can
    // exceed settlementAmount.
    const paidAmount = total([
      ...settled.map(({ receivedAmount }) => receivedAmount),
      ...paidOrderRows(standIn, [customer.customerId]).map(({ realPayAmount }) => realPayAmount),
    ])
    return {
      customerId: customer.customerId,
      companyName: about.companyName,
      industry: industries[customer.customerId] ?? '物业管理',
      baileeName: about.baileeName,
      baileeJob: about.baileeJob,
      baileePhone: about.baileePhone,
      baileeEmail: about.baileeEmail,
      fixedPhone: about.registerPhone,
      officeAddress: busUserExtend.address,
      customerType: customer.yearBox === '1' ? '年框' : '非年框',
      recommender: '',
      registerDate: '2026-03-16',
      orderCount: own.length,
      orderAmount: total(own.map(({ contractAmount }) => contractAmount)),
      settlementAmount,
      paidAmount,
      integral: busUserExtend.integralScore,
      unpaidAmount: total(settled.map(({ outstandingAmount }) => outstandingAmount)),
    }
  })
  // Equal figures share a place and the next one is skipped: counts of 5, 3, 3 and 1 get places 1,
  // 2, 2 and 4.
  const byCount = ranked(rows, 'orderCount', 'orderCountRanking')
  const byAmount = ranked(byCount, 'orderAmount', 'orderAmountRanking')
  return ranked(byAmount, 'integral', 'integralRanking')
}
