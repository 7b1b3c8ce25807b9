/*
 * Keeps the bills for returned goods and moves them along two paths. The project group either
 * sends a bill on to be paid, which finance then marks paid or cancelled through PUT, or applies
 * for a change or a cancellation, which `approvalCalls` handles and reports back through the
 * callbacks given to it. `isWithGroup` reads `status` and `state` together to tell whether the
 * group may act on a bill.
 */
import { isOfProjectGroups, type Account } from '../accounts'
import { approvalCalls, secondCalls } from '../approvals'
import { orderNamed, orderRecord, seesOrder } from '../mall/orders'
import { readCalls } from '../records'
import { body, nextId, now, ok, refuse, today, type StandIn } from '../standIn'

/** What a customer owes for goods that were given back, where the refund does not cover it. */
export interface PenaltyBill {
  id: number
  orderId: number
  /** "1" with the project group, "2" a change in approval, "3" to pay, "4" cancelled, "5" paid, "6" a cancellation in approval. */
  status: string
  /** The approval of what was last applied for: "1" nothing yet, "2", "3" its turns, "4" agreed, "5" refused. */
  state: string
  breakContractPrice: number
  projectTeamLatestPayTime: string
  /**
   * What an application proposes; it reaches the two fields above only in `onApproved`.
   */
  breakContractPriceApply?: number | string
  projectTeamLatestPayTimeApply?: string
  payMoneyCertificateUrl?: string
  xmzConfirmTime?: string
  kfConfirmTime?: string
  kfCancelTime?: string
}

/**
 * One bill for each status: 621 with status 1 and price 40, up to 626 with status 6 and price 200.
 * Only 625, the paid one, has a certificate.
 */
export const createPenaltyBills = (): PenaltyBill[] =>
  [2014, 2005, 2006, 2007, 2015, 2016].map((orderId, index) => ({
    id: 621 + index,
    orderId,
    status: String(index + 1),
    state: '1',
    breakContractPrice: 40 + 32 * index,
    projectTeamLatestPayTime: '2027-01-15 18:00:00',
    ...(index === 4 && { payMoneyCertificateUrl: '/files/sample/quotation.pdf' }),
  }))

/** The bill for a refund that costs the customer something; to be paid within a fortnight. */
export function addPenaltyBill(
  { penaltyBills }: StandIn,
  bill: Pick<PenaltyBill, 'orderId' | 'breakContractPrice'>,
) {
  penaltyBills.unshift({
    ...bill,
    id: nextId(penaltyBills),
    status: '1',
    state: '1',
    projectTeamLatestPayTime: `${today(14)} 18:00:00`,
  })
}

/** The bill as the server answers it, with its order and who answers for it on the platform. */
function penaltyRecord(standIn: StandIn, bill: PenaltyBill) {
  const order = orderRecord(standIn, orderNamed(standIn, bill.orderId)!)
  // Address, contacts and director come from the first sub-order, so the order must have at least
  // one.
  const [first] = order.orderSubList
  const { addressId, customerProvinceName, customerCityName, customerAreaName, customerAddress } = first!
  const { customerUserName, customerContactsName, customerContactsPhone, directorName, directorPhone } =
    first!
  return {
    ...bill,
    orderCode: order.code,
    orderPrice: order.orderPrice,
    createdTime: order.createdTime,
    customerAddressId: addressId,
    customerProvinceName,
    customerCityName,
    customerAreaName,
    customerAddress,
    customerUserName,
    customerContactsName,
    customerContactsPhone,
    platformName: directorName,
    platformPhone: directorPhone,
  }
}

/**
 * States 2 and 3 mean that an application is in its turns; leaving them out keeps the group from
 * applying again or sending the bill to be paid meanwhile.
 */
const isWithGroup = ({ status, state }: PenaltyBill, account: Account) =>
  status === '1' && ['1', '4', '5'].includes(state) && isOfProjectGroups(account)

export function penaltyBillCalls(standIn: StandIn) {
  const { app, penaltyBills } = standIn
  const resource = '/opproduct/oporderpenaltybill'

  const applications = approvalCalls(standIn, resource, {
    type: ({ status }) => (status === '6' ? 27 : 26),
    rows: penaltyBills,
    id: 'id',
    name: ({ orderId }) => `违约账单${orderNamed(standIn, orderId)!.code}`,
    shown: (bill) => penaltyRecord(standIn, bill),
    chain: ['area', 'region'],
    calls: secondCalls(resource),
    mayOffer: (bill, account, { status }) =>
      isWithGroup(bill, account) &&
      seesOrder(standIn, orderNamed(standIn, bill.orderId)!, account) &&
      ['2', '6'].includes(String(status)),
    // Turn 1 gives state 2 and turn 2 gives state 3, while the bill shows the status applied for.
    onTurn: (bill, turn, { status }) =>
      void Object.assign(bill, { status: String(status), state: String(turn + 1) }),
    // An agreed cancellation ends at status 4. An agreed change returns the bill to the group at
    // 1: bill 622, at 72, would come to 30 by its sample application. A missing or empty value
    // keeps the present one.
    onApproved(bill, { status, breakContractPriceApply, projectTeamLatestPayTimeApply }) {
      bill.state = '4'
      if (status === '6') return void (bill.status = '4')
      Object.assign(bill, {
        status: '1',
        breakContractPrice: Number(breakContractPriceApply) || bill.breakContractPrice,
        projectTeamLatestPayTime: projectTeamLatestPayTimeApply || bill.projectTeamLatestPayTime,
      })
    },
    // Refused or revoked, the bill returns to status 1 with its price untouched, and the group may
    // apply again.
    onRefused: (bill) => void Object.assign(bill, { status: '1', state: '5' }),
    onRevoked: (bill) => void Object.assign(bill, { status: '1', state: '1' }),
  })
  // The samples need bills 622 and 626 to be present, which `createPenaltyBills` provides at
  // statuses 2 and 6.
  const sampleNamed = (wanted: number) => penaltyBills.find(({ id }) => id === wanted)!
  applications.sample(
    sampleNamed(622),
    '2026-12-22 10:20:00',
    { area: '0' },
    { breakContractPriceApply: 30, projectTeamLatestPayTimeApply: '2027-01-31 18:00:00' },
  )
  applications.sample(sampleNamed(626), '2026-12-21 17:05:00', { area: '1 客户已重新下单', region: '0' })

  const { find } = readCalls(standIn, resource, penaltyBills, {
    owns: (bill, account) =>
      seesOrder(standIn, orderNamed(standIn, bill.orderId)!, account) ||
      applications.isApprover(bill, account),
    join: (bill) => penaltyRecord(standIn, bill),
  })

  app.put(resource, async (c) => {
    // Only these three fields are read, so a price sent along changes nothing.
    const { id, status, payMoneyCertificateUrl } = await body<PenaltyBill>(c)
    const bill = find(c, id)
    if (!bill) return refuse(c, '账单不存在')
    const account = c.get('account')
    const isToPay = bill.status === '3' && account.roles.includes('finance_affairs')
    if (status === '3' && isWithGroup(bill, account)) {
      Object.assign(bill, { status, xmzConfirmTime: now() })
    } else if (status === '4' && isToPay) {
      Object.assign(bill, { status, kfCancelTime: now() })
    } else if (status === '5' && isToPay) {
      // Checked before the assignment, so without a certificate the bill remains at 3.
      if (!payMoneyCertificateUrl) return refuse(c, '付款凭证不能为空')
      Object.assign(bill, { status, payMoneyCertificateUrl, kfConfirmTime: now() })
    } else {
      return refuse(c, '当前状态不能进行该操作')
    }
    return ok(c)
  })
}
