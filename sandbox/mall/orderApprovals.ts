import { approvalCalls, secondCalls } from '../approvals'
import { staffOf } from '../departments'
import type { StandIn } from '../standIn'
import { createProject, type NewProject } from '../projects/projects'
import { addressNamed, fullAddress } from './addresses'
import { moveOrder, orderRecord, subOrderRecord, type Order, type SubOrder } from './orders'

const resource = '/opproduct/oporder'

/** The work that an allocated order asks for. */
function projectFor(standIn: StandIn, subOrder: SubOrder): NewProject {
  const { orderSubDetailList, orderPrice, expectedTime, sysUserId } = subOrderRecord(standIn, subOrder)
  const { regionDeptId, areaDeptId, directorId } = subOrder as Required<SubOrder>
  const day = expectedTime.slice(0, 10)
  return {
    ...{ projectType: '0', opOrderId: subOrder.orderId, regionDeptId, areaDeptId, directorId },
    projectName: `${orderSubDetailList[0]!.productName}安装`,
    customerId: standIn.partners.customers.find(({ userId }) => userId === sysUserId)!.customerId,
    address: fullAddress(addressNamed(standIn, subOrder.addressId)),
    ...{ contractAmount: orderPrice, startTime: day, endTime: day },
  }
}

/** What the managers decide about orders: the allocation, the purchase documents and the confirmation sheet. */
export function orderApprovalCalls(standIn: StandIn) {
  const { mall } = standIn
  const orderNamed = (wanted: number) => mall.orders.find(({ id }) => id === wanted)!
  const subOrderOf = (wanted: number) => mall.subOrders.find(({ orderId }) => orderId === wanted)!

  standIn.app.get(`${resource}/listUserByXmz/:deptId`, (c) =>
    c.json(staffOf(standIn.accounts, c.req.param('deptId'))),
  )
  const allocations = approvalCalls(standIn, resource, {
    type: 14,
    rows: mall.subOrders,
    id: 'id',
    name: ({ orderId }: SubOrder) => `运维订单${orderNamed(orderId).code}`,
    chain: ['area', 'region'],
    onTurn: (subOrder, turn) => void (subOrder.approvalState = String(turn + 1)),
    onApproved(subOrder) {
      Object.assign(subOrder, { status: '5', approvalState: '4' })
      createProject(standIn, projectFor(standIn, subOrder))
    },
    onRefused: (subOrder) => void Object.assign(subOrder, { state: '3', approvalState: '5' }),
  })
  allocations.sample(subOrderOf(2016), '2026-12-22 11:30:00', { area: '0' })

  const purchases = (type: number, document: string, offer: string) =>
    approvalCalls(standIn, resource, {
      ...{ type, rows: mall.orders, id: 'id' as const, chain: ['region', 'deputy_manager'] },
      name: ({ code }: Order) => `${document}${code}`,
      calls: { ...secondCalls(resource), offer: `${resource}/${offer}` },
      onApproved: (order) => void (order.signType = '1'),
      onRefused: (order) => moveOrder(standIn, order.id, '1'),
    })

  const bought = (order: Order) => {
    const { serviceForm, busCustomer } = orderRecord(standIn, order)
    return { ...serviceForm!, code: order.code, busCustomer }
  }
  const procurement = orderNamed(2003)
  const { busCustomer: buyer, ...sheet } = bought(procurement)
  purchases(20, '产品采购订单', 'offerApproval2').sample(
    procurement,
    '2026-12-21 16:10:00',
    { region: '0' },
    {
      ...sheet,
      ...{ customerAddress3: sheet.customerAddress, customerContactsName3: buyer.contactsName },
      ...{ customerContactsPhone3: buyer.contactsPhone, supplyName: 'Velmora' },
      ...{
        supplyAddress: '上海市长宁区虹桥路1号',
        supplyContactsName: '陈思',
        supplyContactsPhone: '13800000105',
        pdfUrl: '/files/sample/quotation.pdf',
      },
    },
  )

  const contract = orderNamed(2017)
  const { busCustomer: client, orderPrice, productNames, customerAddress } = bought(contract)
  purchases(21, '产品采购合同', 'offerApproval3').sample(
    contract,
    '2026-12-20 09:25:00',
    { region: '0' },
    {
      ...{ signingTime: '2026-12-20', signingCity: '上海市', signingArea: '浦东新区' },
      ...{
        partyA: client.companyName,
        partyAAddress: customerAddress,
        partyAContactsName: client.contactsName,
      },
      ...{ partyAContactsPhone: client.contactsPhone, partyAContactsEmail: client.contactsEmail },
      ...{
        partyB: 'Velmora',
        partyBContactsName: '陈思',
        partyBContactsPhone: '13800000105',
      },
      ...{ projectName: productNames, projectAddress: customerAddress, serviceCharge: orderPrice },
      ...{ plannedEntryTime: '2027-01-05', plannedCompletionTime: '2027-01-12' },
      pdfUrl: '/files/sample/quotation.pdf',
      paymentMethod: JSON.stringify([
        { batch: 1, proportion: 100, money: orderPrice, paymentInstructions: '验收后7日内支付' },
      ]),
    },
  )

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
  sheets.sample(orderNamed(2002), '2026-12-22 08:50:00', { region: '0' })

  return { handInAllocation: allocations.handIn }
}
