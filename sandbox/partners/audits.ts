/*
 * Serves a list route and an audit route for each kind of registrant, both closed to accounts
 * without an auditor's role. A row waits while its user's `isRegister` is '2' and the
 * `registerRoleId` fits the kind; certified customers who may not order yet are listed after
 * those. Until the decision, what was sent stays in `partners.changes` and is only laid over a
 * copy for reading. Admission merges it into the row itself, a refusal leaves it there, and either
 * way the user is notified.
 */
import { notify } from '../account/messages'
import type { Account } from '../accounts'
import { cities } from '../mall/products'
import type { StoredRecord } from '../records'
import { body, ok, pageOf, personOf, refuse, same, type Call, type StandIn } from '../standIn'
import { partnerRecord, type AnyPartner } from './contractors'
import { customerRecord } from './customers'
import { asRegistered, isAdministrator, isClosed, type Customer } from './partners'

/**
 * The comparisons are strict, so a `status` sent as the number 1 is refused like a missing one.
 */
type Decision = Partial<Record<string, string | number>>

interface Kind {
  list: string
  audit: string
  rows: 'customers' | 'providers' | 'suppliers' | 'workers'
  /**
   * Has to equal the `registerRoleId` of the user, or the row never counts as waiting for this
   * kind.
   */
  registerRoleId: number
  /**
   * The property of a row that `audiId` is compared with.
   */
  id: string
  name: string
  role: string
  title: string
}

const kinds: Kind[] = [
  {
    list: 'cstomer',
    audit: 'customer',
    rows: 'customers',
    registerRoleId: 7,
    id: 'customerId',
    name: 'companyName',
    role: 'customer',
    title: '客户',
  },
  {
    list: 'provider',
    audit: 'provider',
    rows: 'providers',
    registerRoleId: 8,
    id: 'serviceId',
    name: 'companyName',
    role: 'service',
    title: '服务商',
  },
  {
    list: 'supplier',
    audit: 'supplier',
    rows: 'suppliers',
    registerRoleId: 9,
    id: 'supplierId',
    name: 'companyName',
    role: 'supplier_max',
    title: '供应商',
  },
  {
    list: 'worker',
    audit: 'worker',
    rows: 'workers',
    registerRoleId: 12,
    id: 'workerId',
    name: 'workerName',
    role: 'common_worker',
    title: '师傅',
  },
]

const auditors = ['customer_service', 'region', 'deputy_manager']
const isAuditor = ({ roles }: Account) => roles.some((role) => auditors.includes(role))

/**
 * Takes ids joined with ",". Those without a name drop out, and the region 300 gets its name here
 * if `cities` has none for it.
 */
export const cityNames = (ids: unknown) =>
  String(ids ?? '')
    .split(',')
    .map((id) => cities[Number(id)] ?? (id === '300' ? '华东大区' : undefined))
    .filter(Boolean)
    .join()

/** The terms on which a partner works with the platform, as the audit has set them. */
function termsOf(kind: Kind['rows'], decision: Decision) {
  const { zhangqi, belongCompany, yearBox, supplierCategory, type } = decision
  if (kind === 'customers') {
    const { isPlaceOrder, isOrderAmount, orderAmount, isInternal } = decision
    // All six keys are returned even when the decision lacks them, so `Object.assign` overwrites
    // the old values with undefined, or with '' for `zhangqi`.
    return { isPlaceOrder, isOrderAmount, orderAmount, isInternal, yearBox, zhangqi: String(zhangqi ?? '') }
  }
  // Here `belongCompany` and `zhangqi` are left out if not sent, and the row keeps its own. A
  // supplier's `yearBox` is derived: `type` '0' gives '1', anything else '0'.
  return {
    ...(belongCompany !== undefined && { belongCompany }),
    ...(zhangqi !== undefined && { zhangqi: Number(zhangqi) }),
    ...(kind === 'providers' && yearBox !== undefined && { yearBox }),
    ...(kind === 'suppliers' && { yearBox: type === '0' ? '1' : '0', supplierCategory }),
  }
}

/** Staff read what somebody has registered with, and admit or refuse them. */
export function auditCalls(standIn: StandIn) {
  const { app, accounts, partners } = standIn
  const forbidden = (c: Call) => refuse(c, '您没有审核注册资料的权限', 403)
  // `admit` and `turnDown` write to the object returned here. Each row needs an existing user, or
  // this throws.
  const extendOf = ({ userId }: { userId: number }) => personOf(standIn, userId)!.userExtend

  function registration(kind: Kind['rows'], row: Customer | AnyPartner) {
    // Shows the auditor the same values that `admit` would merge.
    const registered = asRegistered(standIn, row)
    if (kind === 'customers') return customerRecord(standIn, registered as Customer)
    const record = partnerRecord(standIn, registered as AnyPartner)
    const served = cityNames(kind === 'workers' ? record.emphasisDeptId : record.serviceRegion)
    return {
      ...record,
      // Who already works on agreed terms keeps them.
      auditType: record.belongCompany ? '1' : '2',
      ...(kind === 'workers' ? { emphasisCategoryName: served } : { scnames: served }),
    }
  }

  /** A colleague of a certified company orders for it from now on. */
  function joinCompany(customer: Customer) {
    // Runs after the merge in `admit`, so it compares the company name registered last, and only
    // by exact match.
    const leader = partners.customers.find(
      (one) => isAdministrator(one) && one.companyName === customer.companyName,
    )
    // A code that the customer already has stays. With the leader's code, `isInTeamOf` holds for
    // the two from now on.
    if (leader) customer.companyCode ||= leader.companyCode
  }

  function admit({ rows, role }: Kind, row: Customer | AnyPartner, decision: Decision) {
    // Later sources win: the terms of the audit override what the registrant sent. The row is
    // changed in place because `changes` has the row object itself as its key.
    Object.assign(row, partners.changes.get(row), termsOf(rows, decision), { isAdmitted: true })
    // Left in the map, the old entry would go on covering later values of the row in
    // `asRegistered`.
    partners.changes.delete(row)
    const account = accounts.find(({ user }) => user.userId === row.userId)
    if (account && !account.roles.includes(role)) account.roles.push(role)
    // Checked after the merge, so an `idNo` that was just sent in counts.
    const isIncomplete = rows === 'workers' && !('idNo' in row && row.idNo)
    // A worker completes the profile after the first audit, and is audited again.
    if (isIncomplete) Object.assign(row, { registermark: '1' })
    // An incomplete worker is admitted and has the role, but `isAvailable` asks for '3' and keeps
    // work away until the second audit.
    extendOf(row).isRegister = isIncomplete ? '0' : '3'
    if (rows === 'customers') joinCompany(row as Customer)
  }

  // Either value takes the row off the waiting list. `changes` and `isAdmitted` stay as they are,
  // so a partner admitted earlier remains so.
  function turnDown({ rows }: Kind, row: Customer | AnyPartner) {
    extendOf(row).isRegister = rows === 'customers' ? '1' : '0'
    if (rows === 'customers') (row as Customer).hasSupper = false
  }

  /** All that is left to decide on a certified company is whether, and up to what amount, it may order. */
  function openOrders(c: Call, customer: Customer, decision: Decision) {
    if (decision.status !== '1') return refuse(c, '该客户已通过审核，只能开通下单')
    if (decision.isPlaceOrder !== '1') return refuse(c, '请勾选下单')
    // Read before the next line overwrites both.
    const { yearBox, isInternal } = customer
    // Sets `isPlaceOrder` to '1', so `isClosed` no longer holds and the company leaves the list.
    Object.assign(customer, termsOf('customers', decision))
    // The form opens without the ticks that the company was admitted with.
    if (decision.yearBox !== '1' && decision.isInternal !== '1')
      Object.assign(customer, { yearBox, isInternal })
    notify(standIn, customer.userId, '下单已开通', '贵公司已开通下单，现在可以在商城下单。')
    return ok(c)
  }

  for (const kind of kinds) {
    const all: (Customer | AnyPartner)[] = partners[kind.rows]
    const isWaiting = (row: Customer | AnyPartner) => {
      const { isRegister, registerRoleId } = extendOf(row)
      // Whoever was refused may have registered as something else since.
      return isRegister === '2' && registerRoleId === kind.registerRoleId
    }
    // Filtered anew for each request, since every decision changes who is waiting.
    const waiting = () => all.filter(isWaiting)
    // Asking for '3' keeps this apart from `waiting`, which asks for '2': no customer is listed
    // twice.
    const closed = () =>
      kind.rows === 'customers'
        ? partners.customers.filter((one) => isClosed(one) && extendOf(one).isRegister === '3')
        : []

    app.post(`/web/register/${kind.list}/list`, async (c) => {
      if (!isAuditor(c.get('account'))) return forbidden(c)
      const { name, ...page } = await body<Decision>(c)
      const found = [...waiting(), ...closed()]
        .map((row) => registration(kind.rows, row) as StoredRecord)
        .filter((row) => !name || String(row[kind.name]).includes(String(name)))
      return ok(c, pageOf(found, page))
    })

    app.post(`/web/register/${kind.audit}/audit`, async (c) => {
      if (!isAuditor(c.get('account'))) return forbidden(c)
      const decision = await body<Decision>(c)
      const isMeant = (one: Customer | AnyPartner) => same((one as never)[kind.id], decision.audiId)
      // A closed company goes to `openOrders`, which can't turn it down.
      const customer = closed().find(isMeant)
      if (customer) return openOrders(c, customer, decision)
      const row = waiting().find(isMeant)
      // A second decision on the same row ends here, because the first has moved `isRegister` away
      // from '2'.
      if (!row) return refuse(c, '该注册资料不在审核中')
      // An unknown status returns before anything is changed or sent.
      if (decision.status === '1') admit(kind, row, decision)
      else if (decision.status === '2') turnDown(kind, row)
      else return refuse(c, '请选择审核结果')
      const what = `您的${kind.title}注册`
      if (decision.status === '1') notify(standIn, row.userId, '注册审核通过', `${what}已通过审核。`)
      else {
        const reason = decision.reason ? `\n原因：${decision.reason}` : ''
        notify(standIn, row.userId, '注册审核未通过', `${what}未通过审核，请修改后重新提交。${reason}`)
      }
      return ok(c)
    })
  }
}
