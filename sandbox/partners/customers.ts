/*
 * Answers reads of customers with records put together from the customer row and the user behind
 * it. `recordFor` is bound to the reader first: their own row comes with changes still undecided,
 * anybody else's as it was admitted. `sees` sets who may read a row, and the routes built on
 * `visible` start from that selection, while the team list and the unscoped list choose their rows
 * themselves.
 */
import { isStaff, type Account } from '../accounts'
import { cityIdOf } from '../mall/products'
import { readCalls } from '../records'
import { data, ok, paged, personOf, refuse, type StandIn } from '../standIn'
import { asRegistered, customerOf, isInTeamOf, type Customer } from './partners'

/** The customer as the server answers it, with the user behind it. */
export function customerRecord(standIn: StandIn, customer: Customer) {
  const { user, userExtend } = personOf(standIn, customer.userId)!
  // With an empty `companyCode`, the fields joined to it by `&&` come out as '' too. Fields below
  // the spread of `customer` can't be overridden by the row.
  return {
    contactsName: user.nickName,
    contactsPhone: user.phonenumber,
    contactsEmail: user.email,
    customerPhone: user.phonenumber,
    companyPhone: customer.companyCode && '021-58001234',
    companyEmail: customer.companyCode && user.email,
    jobName: '行政经理',
    baileeName: user.nickName,
    baileeJob: '行政经理',
    baileePhone: user.phonenumber,
    baileeEmail: user.email,
    customerAddress: userExtend.address,
    serviceRegion: String(cityIdOf(customer.companyName)),
    registerAddress: customer.companyCode && userExtend.address,
    registerPhone: customer.companyCode && '021-58001234',
    depositBank: customer.companyCode && '工商银行上海分行',
    bankAccount: customer.companyCode && '1001184709300012345',
    // What somebody has registered with goes before the sample's.
    ...customer,
    dept: { deptName: '行政部' },
    user: { admin: false },
    busUserExtend: userExtend,
  }
}

export function customerCalls(standIn: StandIn) {
  const { app, partners, mall } = standIn
  const recordFor = (account: Account) => (customer: Customer) =>
    customerRecord(
      standIn,
      customer.userId === account.user.userId ? asRegistered(standIn, customer) : customer,
    )
  // Staff, the customer in person, or the administrator of the same certified company.
  const sees = (customer: Customer, account: Account) =>
    isStaff(account) ||
    customer.userId === account.user.userId ||
    isInTeamOf(customerOf(standIn, account), customer)

  app.get('/app/getCustomer', (c) => {
    const account = c.get('account')
    const customer = customerOf(standIn, account)
    // A user without a customer row gets a plain success without data, not a refusal.
    return customer ? data(c, recordFor(account)(customer)) : ok(c)
  })

  app.get('/app/getExtendAndOrder', (c) => {
    const { user, userExtend } = c.get('account')
    // Only the score and this count are computed; both rankings are fixed numbers.
    const orders = mall.orders.filter(({ sysUserId }) => sysUserId === user.userId)
    return data(c, {
      score: userExtend.integralScore,
      scoreRanking: 12,
      order: orders.length,
      orderRanking: 8,
    })
  })

  const { visible } = readCalls(standIn, '/business/customer', partners.customers, {
    id: 'customerId',
    owns: sees,
    join: (customer, account) => recordFor(account)(customer),
  })
  for (const list of ['listCommon', 'listCommonAll']) {
    app.get(`/business/customer/${list}`, (c) => paged(c, visible(c).map(recordFor(c.get('account')))))
  }
  app.get('/business/customer/listBySuper', (c) => {
    const account = c.get('account')
    // Administrators find themselves in their team, as their own code matches. For everybody else
    // the list is empty.
    const team = partners.customers.filter((customer) => isInTeamOf(customerOf(standIn, account), customer))
    return data(c, team.map(recordFor(account)))
  })
  app.get('/business/customer/userId/:userId', (c) => {
    // The parameter is text, hence `String`. Searching `visible` gives the same refusal for a
    // hidden customer as for an absent one.
    const customer = visible(c).find(({ userId }) => String(userId) === c.req.param('userId'))
    return customer ? data(c, recordFor(c.get('account'))(customer)) : refuse(c, '客户不存在')
  })
  // Whoever writes an inquiry down for a customer chooses among all of them.
  app.get('/business/customer/listNoCheckScope', (c) => {
    // Asks for this one role, not for staff in general, because the rows below bypass `sees`.
    if (!c.get('account').roles.includes('customer_service')) return refuse(c, '您没有查看客户的权限')
    const rows = partners.customers.map(recordFor(c.get('account')))
    return ok(c, { rows, total: rows.length })
  })
}
