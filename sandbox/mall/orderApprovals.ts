/*
 * Ties the approvals of the mall to what they change in an order. Each approvalCalls block names
 * its rows, its chain of approvers and what an approval or refusal does. An approved allocation
 * starts a project, an approved purchase document opens the signing, and a decision on a
 * confirmation sheet leaves the order as it is. The functions for handing in are returned, so that
 * allocation and confirmation can start these approvals themselves.
 */
import { approvalCalls, secondCalls } from '../approvals'
import { openCustomerOrder } from '../contracts/handOvers'
import { staffOf } from '../departments'
import type { Account } from '../accounts'
import type { StandIn } from '../standIn'
import { createProject, type NewProject } from '../projects/projects'
import { addressNamed, fullAddress } from './addresses'
import { contractOf, procurementOf, purchasePaper } from './documents'
import {
  lineRecord,
  moveOrder,
  orderNamed,
  orderRecord,
  subOrderRecord,
  type Order,
  type SubOrder,
} from './orders'
import { moneyPriceOf } from './returnedGoods'

const resource = '/opproduct/oporder'

/** The work for an order is named after its first goods. */
export const workNameOf = (standIn: StandIn, { lines }: SubOrder) =>
  `${lineRecord(standIn, lines[0]!).productName}安装`

/** The work that an allocated order asks for. */
function projectFor(standIn: StandIn, subOrder: SubOrder): NewProject {
  const { expectedTime, sysUserId } = subOrderRecord(standIn, subOrder)
  // These fields stay unset until the order is allocated, so this may run only after that. The
  // cast merely quiets the compiler and checks nothing.
  const { regionDeptId, areaDeptId, directorId } = subOrder as Required<SubOrder>
  // The work is planned for a single day: "2026-12-26 09:00:00" gives "2026-12-26" as both start
  // and end.
  const day = expectedTime.slice(0, 10)
  return {
    projectType: '0',
    opOrderId: subOrder.orderId,
    opOrderSubId: subOrder.id,
    regionDeptId,
    areaDeptId,
    directorId,
    projectName: workNameOf(standIn, subOrder),
    customerId: standIn.partners.customers.find(({ userId }) => userId === sysUserId)!.customerId,
    address: fullAddress(addressNamed(standIn, subOrder.addressId)),
    contractAmount: moneyPriceOf(standIn, subOrder),
    startTime: day,
    endTime: day,
  }
}

/** What the managers decide about orders: the allocation, the purchase documents and the confirmation sheet. */
export function orderApprovalCalls(standIn: StandIn) {
  const { mall } = standIn
  const subOrderOf = (wanted: number) => mall.subOrders.find(({ orderId }) => orderId === wanted)!

  standIn.app.get(`${resource}/listUserByXmz/:deptId`, (c) =>
    c.json(staffOf(standIn.accounts, c.req.param('deptId'))),
  )
  const allocations = approvalCalls(standIn, resource, {
    type: 14,
    rows: mall.subOrders,
    id: 'id',
    name: ({ orderId }: SubOrder) => `运维订单${orderNamed(standIn, orderId)!.code}`,
    chain: ['area', 'region'],
    // Stores the turn plus one as text, so turn 1 gives "2". The outcomes "4" and "5" are set by
    // the two handlers below.
    onTurn: (subOrder, turn) => void (subOrder.approvalState = String(turn + 1)),
    onApproved(subOrder) {
      // Status "5" lets the service begin. The project is created next, because openCustomerOrder
      // needs it.
      Object.assign(subOrder, { status: '5', approvalState: '4' })
      openCustomerOrder(standIn, createProject(standIn, projectFor(standIn, subOrder)))
    },
    // The status stays "4" and the state returns to "3", so the area can allocate the order again.
    onRefused: (subOrder) => void Object.assign(subOrder, { state: '3', approvalState: '5' }),
  })
  // Order 2016 has status "4" and state "4", so its sample already has the region, area and
  // director that projectFor needs.
  allocations.sample(subOrderOf(2016), '2026-12-22 11:30:00', { area: '0' })

  // Procurement orders and contracts share this flow and differ in type, title, path and the
  // function that builds the document.
  const purchases = (
    type: 20 | 21,
    title: string,
    offer: string,
    documentFor: (standIn: StandIn, order: Order) => object,
  ) =>
    approvalCalls(standIn, resource, {
      type,
      rows: mall.orders,
      id: 'id' as const,
      chain: ['region', 'deputy_manager'],
      name: ({ code }: Order) => `${title}${code}`,
      shown(order) {
        // The address of the paper is made from the very document that is shown, so the two agree.
        const document = documentFor(standIn, order)
        return { ...document, pdfUrl: purchasePaper(type, document) }
      },
      calls: { ...secondCalls(resource), offer: `${resource}/${offer}` },
      // Signing can begin: gsSign accepts an order only at signType "1". The parts keep their
      // status until the customer has signed too.
      onApproved: (order, { pdfUrl }) => void Object.assign(order, { signType: '1', xdOrderSignUrl: pdfUrl }),
      // Back at "1", the order waits for its customer's confirmation again and can also grow
      // again.
      onRefused: (order) => moveOrder(standIn, order.id, '1'),
    })
  const procurements = purchases(20, '产品采购订单', 'offerApproval2', procurementOf)
  procurements.sample(orderNamed(standIn, 2003)!, '2026-12-21 16:10:00', { region: '0' })
  const contracts = purchases(21, '产品采购合同', 'offerApproval3', contractOf)
  contracts.sample(orderNamed(standIn, 2017)!, '2026-12-20 09:25:00', { region: '0' })

  // Works on the same rows as the purchase documents; the type keeps their approvals apart.
  const sheets = approvalCalls(standIn, '/opproduct/opform', {
    type: 3,
    rows: mall.orders,
    id: 'id',
    name: ({ code }) => `产品与服务确认单${code}`,
    shown(order: Order) {
      const { serviceForm, busCustomer } = orderRecord(standIn, order)
      return { serviceForm, customer: busCustomer }
    },
    chain: ['region', 'deputy_manager'],
    calls: { decide: '/opproduct/opform/approval' },
    onApproved: () => {},
    onRefused: () => {},
  })
  // An order at status "1" has no serviceForm yet, so the sample is one at "2".
  sheets.sample(orderNamed(standIn, 2002)!, '2026-12-22 08:50:00', { region: '0' })

  // handInPurchase sends whatever is not of type "2" to the contracts, so callers must pass only
  // orders that need a purchase document.
  return {
    handInAllocation: allocations.handIn,
    /** Hands in the purchase document that an order of type "2" or "3" needs, as it stands without corrections. */
    handInPurchase: (order: Order, submitter: Account) =>
      (order.type === '2' ? procurements : contracts).handIn(order, submitter),
  }
}
