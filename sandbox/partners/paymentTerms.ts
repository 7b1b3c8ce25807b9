/*
 * Sets up the approval of days of credit for customers. The calls themselves come from
 * approvalCalls, which is told here whom a request passes, what is shown of it and what an
 * approval writes to the customer. Some sample requests are then filed through what it returns.
 */
import { approvalCalls } from '../approvals'
import { departmentOf } from '../departments'
import type { StandIn } from '../standIn'
import { customerRecord } from './customers'
import { customerNamed, type Customer } from './partners'

/** The days of credit that customers ask for. */
export function paymentTermCalls(standIn: StandIn) {
  const terms = approvalCalls(standIn, '/business/customer', {
    type: 19,
    rows: standIn.partners.customers,
    id: 'customerId',
    // A closing 有限公司 is cut off, along with 管理 right before it: 甲管理有限公司 becomes 甲账期申请.
    name: ({ companyName }) => `${companyName.replace(/(管理)?有限公司$/, '')}账期申请`,
    shown(customer: Customer) {
      const { customerId, companyName, contactsName, contactsPhone, jobName } = customerRecord(
        standIn,
        customer,
      )
      return {
        customerId,
        customer: companyName,
        sqr: contactsName,
        zw: jobName,
        lxfs: contactsPhone,
        dq: departmentOf(200)?.deptName,
        qy: departmentOf(201)?.deptName,
      }
    },
    chain: ['region', 'deputy_manager'],
    // The days are stored as text, so a zq of 45 becomes "45"; a refusal leaves the earlier
    // zhangqi in place.
    onApproved: (customer, { zq }) => void (customer.zhangqi = String(zq)),
    onRefused: () => {},
  })

  const [first, waiting, young] = [601, 602, 603].map((id) => customerNamed(standIn, id)!)
  terms.sample(waiting!, '2026-12-23 11:15:00', { region: '0' }, { zq: 45 })
  terms.sample(
    young!,
    '2026-12-19 09:20:00',
    { region: '1 首次合作，建议缩短', deputy_manager: '0' },
    { zq: 60 },
  )
  terms.sample(
    first!,
    '2026-12-16 15:30:00',
    { region: '1 合作三年，回款准时', deputy_manager: '1' },
    { zq: 30 },
  )
  terms.sample(
    first!,
    '2026-12-09 10:05:00',
    { region: '1', deputy_manager: '2 账期超过60天，请重新商定' },
    { zq: 90 },
  )
}
