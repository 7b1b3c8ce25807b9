import type { Account } from '../accounts'
import { departmentOf, isOfGroup, staffOf } from '../departments'
import type { DesignOrder } from '../design/orders'
import { total } from '../purchases/quotes'
import { matches, readCalls } from '../records'
import { paged, personOf, type StandIn } from '../standIn'
import { owedRecord, type OwedBill } from './downstreamBills'

/** Closed design orders of a project group that one designer is paid for. */
export interface DesignerBill extends OwedBill {
  code: string
  applyTime: string
  designOrderIds: string
}

const ordersOf = ({ designOrders }: StandIn, { designOrderIds }: DesignerBill) =>
  designOrders.filter(({ id }) => designOrderIds.split(',').includes(String(id)))

const groupOf = ({ projectTeamId }: DesignOrder) => ({
  areaDeptId: projectTeamId,
  regionDeptId: departmentOf(projectTeamId)?.parentId,
})

const sees = (order: DesignOrder, account: Account) =>
  order.designUserId === account.user.userId || isOfGroup(groupOf(order), account)

export const seesDesignerBill = (standIn: StandIn, bill: DesignerBill, account: Account) =>
  ordersOf(standIn, bill).some((order) => sees(order, account))

function orderRecord(standIn: StandIn, order: DesignOrder) {
  const contact = personOf(standIn, staffOf(standIn.accounts, order.projectTeamId)[0]?.userId)?.user
  return {
    ...{ ...order, projectTeamName: departmentOf(order.projectTeamId)?.deptName },
    ...{ projectContactName: contact?.nickName, projectContactTel: contact?.phonenumber },
  }
}

/** The bill as the server answers it; without a user as its approvers read it. */
export function designerBillRecord(standIn: StandIn, bill: DesignerBill, account?: Account) {
  const orders = ordersOf(standIn, bill).map((order) => orderRecord(standIn, order))
  const { projectTeamId, projectTeamName, projectContactName, projectContactTel } = orders[0]!
  const orderMoney = total(orders.map(({ totalPrice }) => totalPrice))
  const platformMoney = total([orderMoney * 0.1])
  const settleMoney = total([orderMoney, -platformMoney])
  return {
    ...{ ...bill, projectTeamId, projectTeamName, projectContactName, projectContactTel },
    ...{ orderMoney, platformMoney, settleMoney, busDesignOrders: orders },
    ...(account && owedRecord(bill, settleMoney, account, orders[0]!.designUserId === account.user.userId)),
  }
}

export function designerBillCalls(standIn: StandIn) {
  const { app, designOrders } = standIn
  const { designerBills } = standIn.contracts
  const resource = '/design/designorderaccount'

  readCalls(standIn, resource, designerBills, {
    owns: (bill, account) => seesDesignerBill(standIn, bill, account),
    join: (bill, account) => designerBillRecord(standIn, bill, account),
  })

  /** "1" asks for the closed orders that are in no bill yet, "2" for those of one. */
  app.get(`${resource}/designOrderList`, (c) => {
    const { statusType, designOrderIds = '', ...query } = c.req.query()
    const wanted = designOrderIds.split(',')
    return paged(
      c,
      designOrders
        .filter((order) => order.status === '5' && sees(order, c.get('account')))
        .filter(({ id, billType }) => (statusType === '2' ? wanted.includes(String(id)) : billType === '1'))
        .map((order) => orderRecord(standIn, order))
        .filter((record) => matches(record, query)),
    )
  })
}
