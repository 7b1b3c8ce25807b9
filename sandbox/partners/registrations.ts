/*
 * Takes the registrations of providers, suppliers, workers and customers and hands users their own
 * back. A call first checks the account and the required fields, then finds or creates the row
 * that belongs to the user, stores the form and marks the account as awaiting the audit. Customers
 * register in two steps, a post with their contact details and a put with the company's papers.
 * Forms for rows that are already admitted are kept apart in partners.changes, so the admitted
 * data stays in force.
 */
import { readFile } from 'node:fs/promises'
import type { Account } from '../accounts'
import { body, data, nextId, ok, personOf, refuse, same, type StandIn } from '../standIn'
import { customerRecord } from './customers'
import { partnerRecord, type AnyPartner } from './contractors'
import { asRegistered, customerOf, isAdministrator, type Customer } from './partners'

type Form = Record<string, unknown>

/**
 * Ties a route to its list: path ends the address, id is the key field of the rows, and
 * registerRoleId is what the account remembers of the kind. Customers, with 7, are handled
 * separately.
 */
interface Kind {
  path: string
  rows: 'providers' | 'suppliers' | 'workers'
  id: string
  registerRoleId: number
  name: string
  /** What a registration cannot do without. */
  needs: string[]
}

const company = ['companyName', 'companyCode', 'serviceCategory', 'serviceRegion']
const kinds: Kind[] = [
  {
    path: 'provider',
    rows: 'providers',
    id: 'serviceId',
    registerRoleId: 8,
    name: '服务商',
    needs: [...company, 'businessLicenseUrl'],
  },
  {
    path: 'supplier',
    rows: 'suppliers',
    id: 'supplierId',
    registerRoleId: 9,
    name: '供应商',
    needs: [...company, 'marketType'],
  },
  {
    path: 'worker',
    rows: 'workers',
    id: 'workerId',
    registerRoleId: 12,
    name: '师傅',
    needs: ['workerName', 'phone', 'serviceCategory', 'emphasisDeptId'],
  },
]
/** Whatever a form holds: who it is from, and what the platform has agreed to, are not its to change. */
const settled = new Set(
  `userId customerId serviceId supplierId workerId isAdmitted registermark belongCompany zhangqi yearBox
  supplierCategory isInternal isPlaceOrder isOrderAmount orderAmount hasSupper`.split(/\s+/),
)

/**
 * Goes by truthiness, so an empty text, null or the number 0 counts as not filled in, while the
 * text "0" passes.
 */
const isFilledIn = (form: Form, fields: string[]) => fields.every((field) => form[field])
const incomplete = '请填写完整的注册资料'

/** New users register as what they are; staff read it and decide. */
export function registrationCalls(standIn: StandIn) {
  const { app, partners } = standIn
  const ownedBy =
    ({ user }: Account) =>
    ({ userId }: { userId: number }) =>
      userId === user.userId

  /** Until the audit has refused it, a registration settles what the user is. */
  const isOther = ({ userExtend, roles }: Account, registerRoleId: number) =>
    (roles.length > 0 || userExtend.isRegister !== '0') && userExtend.registerRoleId !== registerRoleId

  /** Whoever works on what was admitted goes on with it until the next decision. */
  function register(row: Customer | AnyPartner, form: object) {
    // Fields in settled are dropped silently: a form that sends isAdmitted: true is accepted, but
    // the flag never reaches the row.
    const told = Object.fromEntries(Object.entries(form).filter(([field]) => !settled.has(field)))
    if (row.isAdmitted) partners.changes.set(row, told)
    else Object.assign(row, told)
  }

  // The registerRoleId written here is what isOther compares with next time, so this runs after
  // the form has been accepted.
  function awaitAudit({ userExtend }: Account, registerRoleId: number) {
    Object.assign(userExtend, { isRegister: '2', registerRoleId })
  }

  app.post('/web/register/obj', (c) => {
    const account = c.get('account')
    // The default 0 belongs to no kind, so somebody who has not registered gets a plain ok without
    // data.
    const { registerRoleId = 0 } = account.userExtend
    if (registerRoleId === 7) {
      const customer = customerOf(standIn, account)
      return ok(c, {
        msg: '客户',
        data: customer && customerRecord(standIn, asRegistered(standIn, customer)),
      })
    }
    const kind = kinds.find((one) => one.registerRoleId === registerRoleId)
    if (!kind) return ok(c)
    const rows: AnyPartner[] = partners[kind.rows]
    const partner = rows.find(ownedBy(account))
    return ok(c, { msg: kind.name, data: partner && partnerRecord(standIn, asRegistered(standIn, partner)) })
  })

  for (const { path, rows, id, registerRoleId, needs } of kinds) {
    app.post(`/web/register/${path}`, async (c) => {
      const account = c.get('account')
      const form = await body(c)
      // With no roles and isRegister "0" a user may still pick any kind; otherwise the form must
      // be for the kind already on the account.
      if (isOther(account, registerRoleId)) return refuse(c, '您已注册为其他类型的用户')
      if (!isFilledIn(form, needs)) return refuse(c, incomplete)
      const all: AnyPartner[] = partners[rows]
      // A repeated form from the same user finds the earlier row and updates it instead of adding
      // a second one.
      let partner = all.find(ownedBy(account))
      if (!partner) {
        // Fields that a form may not set get their starting values here. As isAdmitted is false,
        // register then writes the form straight into the new row.
        partner = {
          userId: account.user.userId,
          [id]: nextId(all as never, id),
          isAdmitted: false,
          belongCompany: '',
          zhangqi: 0,
          yearBox: '0',
          registermark: '',
        } as unknown as AnyPartner
        all.push(partner)
      }
      // Stored as a number, so "3" becomes 3; for workers the value is taken from serviceCategory.
      const type1 = Number(rows === 'workers' ? form.serviceCategory : form.type1)
      register(partner, { ...form, type1 })
      awaitAudit(account, registerRoleId)
      return ok(c)
    })
  }

  // Looks for the administrator of the same company by its exact name. The customer's own row is
  // excluded, so nobody is reported as their own administrator.
  const administratorOf = ({ companyName, customerId }: Partial<Customer>) =>
    partners.customers.find(
      (one) => isAdministrator(one) && one.companyName === companyName && one.customerId !== customerId,
    )

  app.post('/web/register/cstomer', async (c) => {
    const account = c.get('account')
    const form = await body(c)
    if (isOther(account, 7)) return refuse(c, '您已注册为其他类型的用户')
    // This step is open only while isRegister is "0"; a customer who is waiting for the audit
    // changes the data through the put call below.
    if (account.userExtend.isRegister !== '0') return refuse(c, '您已经注册过')
    // Picks single fields instead of taking the whole form. serviceRegion stays out of told
    // because it may be missing, whereas each field in told is required.
    const { companyName, customerName, customerPhone, contactsEmail, jobName, serviceRegion } = form
    const told = { companyName, customerName, customerPhone, contactsEmail, jobName }
    if (!isFilledIn(told, Object.keys(told))) return refuse(c, incomplete)

    let customer = customerOf(standIn, account)
    if (!customer) {
      const customerId = nextId(partners.customers, 'customerId')
      // The two empty names last only until told is assigned below.
      customer = {
        customerId,
        userId: account.user.userId,
        isAdmitted: false,
        companyCode: '',
        isSuper: '2',
        yearBox: '0',
        isInternal: '0',
        zhangqi: '',
        hasSupper: false,
        customerName: '',
        companyName: '',
      }
      partners.customers.push(customer)
    }
    // The row does not hold the new company name yet, so it is passed over the old one for the
    // search.
    const administrator = administratorOf({ ...customer, companyName: String(companyName) })
    Object.assign(customer, told, { serviceRegion, hasSupper: Boolean(administrator) })
    // Whoever registers is the company's contact until the certification names another.
    Object.assign(customer, {
      contactsName: customerName,
      contactsPhone: customerPhone,
      baileeName: customerName,
      baileePhone: customerPhone,
      baileeEmail: contactsEmail,
      baileeJob: jobName,
    })
    awaitAudit(account, 7)
    // The role is added once, even if the account registers again later.
    if (!account.roles.includes('customer')) account.roles.push('customer')
    const phone = administrator && personOf(standIn, administrator.userId)!.user.phonenumber
    // The administrator's name and phone are present only if the company already has one.
    return data(c, {
      customerId: customer.customerId,
      hasSupper: customer.hasSupper,
      ...(administrator && { superName: administrator.customerName, superPhone: phone }),
    })
  })

  app.put('/web/register/cstomer', async (c) => {
    const account = c.get('account')
    const form = await body<Customer>(c)
    const customer = customerOf(standIn, account)
    // The row is found through the account, and the customerId in the form merely has to agree
    // with it; a mismatch gets the same answer as a missing customer.
    if (!customer || !same(form.customerId, customer.customerId)) return refuse(c, '客户不存在')
    if (!isFilledIn(form, ['companyName', 'companyCode', 'businessLicenseUrl', 'industry', 'baileeName'])) {
      return refuse(c, incomplete)
    }
    register(customer, form)
    // hasSupper is among the settled fields that register drops, so it is set on the row directly,
    // even when the rest waits in partners.changes.
    customer.hasSupper = true
    awaitAudit(account, 7)
    return ok(c)
  })

  app.get('/web/register/exportpdf', async () => {
    // Resolved against this module, so the working directory does not matter.
    const template = await readFile(new URL('../assets/documents/power-of-attorney.docx', import.meta.url))
    return new Response(new Uint8Array(template))
  })
}
