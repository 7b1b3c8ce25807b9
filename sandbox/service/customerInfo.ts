/*
 * Holds a sample company contact and hands the list to recordCalls, with rules that tie ownership
 * and refusal to the customer service role.
 */
import { userIdOf } from '../accounts'
import { recordCalls } from '../records'
import type { StandIn } from '../standIn'
import { forService, isService } from './leads'

/** Whom customer service knows at companies, apart from the leads. */
export const createCustomerInfo = () => [
  {
    recordId: 1,
    companyName: '上海澄湖酒店管理有限公司',
    cityId: '301,302',
    cityName: '上海,苏州',
    contactsName: '沈澄',
    contactsPosition: '工程经理',
    contactsPhone: '13917254410',
    contactsEmail: 'shencheng@example.com',
    contactsDepartment: '工程部',
    remark: '',
    serviceId: userIdOf('customer_service'),
    createTime: '2026-12-11 10:30:00',
  },
]

export const customerInfoCalls = (standIn: StandIn) =>
  recordCalls(standIn, '/business/kf/customerInfo', standIn.service.customerInfo, {
    id: 'recordId',
    // Ownership goes by role and not by serviceId, so the whole service team shares the records.
    owns: (_, account) => isService(account),
    refuses: forService,
    // A new record takes its serviceId from the account that creates it.
    create: ({ user }) => ({ serviceId: user.userId }),
  })
