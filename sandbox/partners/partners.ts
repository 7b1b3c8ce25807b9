import { userIdOf, type Account } from '../accounts'
import { personOf, same, type StandIn } from '../standIn'
import { table } from '../table'
import { handInPapers } from './papers'

/** Whoever registers. What they tell counts for nobody else before they are admitted. */
interface Registered {
  userId: number
  isAdmitted: boolean
}

export interface Customer extends Registered {
  customerId: number
  customerName: string
  companyName: string
  /** The same for all who order for a company; empty before its certification. */
  companyCode: string
  /** "1" for the person who administers the company's account. */
  isSuper: string
  /** Whether the company has such a person, or the registration is on its way. */
  hasSupper: boolean
  /** "1" with an annual framework agreement. */
  yearBox: string
  /** "1" for a company of the platform's own. */
  isInternal: string
  /** Days of credit. */
  zhangqi: string
  /** A value of the dictionary `bus_customer_industry`. */
  industry?: string
  /** The legal person. */
  businessEntity?: string
  /** What the audit has allowed: "0" for who may not order, "1" with a limit for each order. */
  isPlaceOrder?: string
  isOrderAmount?: string
  orderAmount?: number | string
}

interface Partner extends Registered {
  /** The category of the services. */
  type1: number
  /** "1" and "2" joined with ",", for the companies that the partner works for. */
  belongCompany: string
  zhangqi: number
}

interface PartnerCompany extends Partner {
  companyName: string
  companyCode: string
  businessEntity: string
  yearBox: string
}

export interface Provider extends PartnerCompany {
  serviceId: number
}

export interface Supplier extends PartnerCompany {
  supplierId: number
  marketType: string
}

export interface Worker extends Partner {
  workerId: number
  workerName: string
  workType: number
  /** Empty until the worker has completed the profile. */
  idNo: string
  registermark: string
}

export interface Partners {
  customers: Customer[]
  providers: Provider[]
  suppliers: Supplier[]
  workers: Worker[]
  /** What those who are admitted already want to change; they go on as they are until it is decided. */
  changes: Map<Registered, object>
}

const customers = () =>
  table<Customer>(`
    customerId | userId                        | customerName | companyName              | companyCode        | isSuper | yearBox | zhangqi | industry | businessEntity
    601        | ${userIdOf('customer')}       | 林晓岚       | 上海晨曦物业管理有限公司 | 91310115MA1K4C7X2P | 1       | 1       | 30      | 5        | 林国栋
    602        | ${userIdOf('customer_check')} | 赵启明       | 苏州启明科技有限公司     | 91320594MA1W8R3D5N | 2       | 0       |         | 2        | 赵启明
    603        | ${userIdOf('customer_new')}   | 周蔓         | 杭州云栖餐饮管理有限公司 |                    | 2       | 0       |         |          |
    611        | ${userIdOf('唐蕾')}           | 唐蕾         | 上海晨曦物业管理有限公司 | 91310115MA1K4C7X2P | 2       | 1       | 30      | 5        | 林国栋
    612        | ${userIdOf('方志明')}         | 方志明       | 上海晨曦物业管理有限公司 | 91310115MA1K4C7X2P | 2       | 1       | 30      | 5        | 林国栋
    613        | ${userIdOf('韩松')}           | 韩松         | 苏州启明科技有限公司     | 91320594MA1W8R3D5N | 1       | 0       | 30      | 2        | 赵启明`).map(
    (customer) => ({
      ...customer,
      isSuper: String(customer.isSuper),
      yearBox: String(customer.yearBox),
      zhangqi: String(customer.zhangqi),
      industry: String(customer.industry),
      hasSupper: Boolean(customer.companyCode),
      isInternal: '0',
      isAdmitted: Boolean(customer.zhangqi),
    }),
  )

const company = (row: PartnerCompany) => ({
  ...row,
  belongCompany: String(row.belongCompany),
  yearBox: String(row.yearBox),
  isAdmitted: Boolean(row.belongCompany),
})

const providers = () =>
  table<Provider>(`
    serviceId | userId                  | companyName              | companyCode        | businessEntity | type1 | belongCompany | yearBox | zhangqi
    701       | ${userIdOf('service')}  | 上海安达机电工程有限公司 | 91310112MA1GB2C36X | 高建平         | 11    | 1,2           | 1       | 30
    702       | ${userIdOf('宏泰机电')} | 苏州宏泰机电设备有限公司 | 91320505MA1X7KQ92T | 徐宏           | 12    | 1             | 0       | 45
    703       | ${userIdOf('申达工程')} | 上海申达建筑工程有限公司 | 91310117MA1J3RT05F | 陶申           | 12    |               | 0       | 0`).map(
    (row) => ({ ...row, ...company(row) }),
  )

const suppliers = () =>
  table<Supplier>(`
    supplierId | userId                      | companyName          | companyCode        | businessEntity | type1 | belongCompany | yearBox | zhangqi | marketType
    711        | ${userIdOf('supplier_max')} | 上海恒信建材有限公司 | 91310113MA1GN8D47L | 魏恒信         | 21    | 1             | 1       | 30      | 2
    712        | ${userIdOf('明朗照明')}     | 杭州明朗照明有限公司 | 91330106MA2B0XE83K | 朱明           | 22    | 1,2           | 0       | 60      | 1
    713        | ${userIdOf('顺成五金')}     | 上海顺成五金有限公司 | 91310118MA1JLP216W | 黎顺成         | 21    |               | 0       | 0       | 2`).map(
    (row) => ({ ...row, ...company(row), marketType: String(row.marketType) }),
  )

const workers = () =>
  table<Worker>(`
    workerId | userId                       | workerName | workType | type1 | belongCompany | zhangqi | idNo               | registermark
    721      | ${userIdOf('common_worker')} | 马师傅     | 1        | 31    | 1             | 7       | 31011519850612401X | 1
    722      | ${userIdOf('worker_new')}    | 田师傅     |          | 31    | 1             | 7       |                    | 1
    723      | ${userIdOf('周师傅')}        | 周师傅     | 8        | 32    | 1,2           | 7       | 32050219881103221X | 1
    724      | ${userIdOf('秦师傅')}        | 秦师傅     | 3        | 31    |               | 0       | 33010619920327451X | 1`).map(
    (row) => ({
      ...row,
      belongCompany: String(row.belongCompany),
      idNo: String(row.idNo),
      registermark: String(row.registermark),
      isAdmitted: Boolean(row.belongCompany),
    }),
  )

export function createPartners(): Partners {
  const partners = {
    customers: customers(),
    providers: providers(),
    suppliers: suppliers(),
    workers: workers(),
    changes: new Map(),
  }
  handInPapers(partners)
  return partners
}

/** What somebody has registered with last, which only they and the auditors read before it is decided. */
export const asRegistered = <Row extends Registered>({ partners }: StandIn, row: Row): Row => ({
  ...row,
  ...partners.changes.get(row),
})

/** The customer record of a user; partners, staff and newcomers have none. */
export const customerOf = ({ partners }: StandIn, { user }: Account) =>
  partners.customers.find(({ userId }) => userId === user.userId)

export const customerNamed = ({ partners }: StandIn, customerId: unknown) =>
  partners.customers.find((customer) => same(customer.customerId, customerId))

/** The name of a customer as far as strangers may read it. */
export const hiddenName = ({ customerName }: Customer) =>
  customerName.slice(0, 1) + '*'.repeat(Math.max(0, customerName.length - 1))

/** A certified company that was admitted without the right to order: customer service can still open it. */
export const isClosed = ({ isAdmitted, companyCode, isPlaceOrder }: Customer) =>
  isAdmitted && companyCode !== '' && isPlaceOrder === '0'
export const closedText = '贵公司尚未开通下单，请联系客服'

/** Whether the user orders for a company that has passed its audit. */
export function isCertified(standIn: StandIn, account: Account) {
  const customer = customerOf(standIn, account)
  return Boolean(customer?.isAdmitted && customer.companyCode) && account.userExtend.isRegister === '3'
}

export const isAdministrator = ({ isAdmitted, isSuper, companyCode }: Customer) =>
  isAdmitted && isSuper === '1' && companyCode !== ''

/** Whether two customers order for one certified company, whose administrator sees it all. */
export const isInTeamOf = (leader: Customer | undefined, { isAdmitted, companyCode }: Customer) =>
  leader !== undefined && isAdministrator(leader) && isAdmitted && companyCode === leader.companyCode

/** A company or worker that works for the platform: "1" a service provider, "2" a supplier, "3" a worker. */
export interface Party {
  type: string
  typeId: number
}

export const parties = ({ partners: { providers, suppliers, workers } }: StandIn) => [
  ...providers.map((partner) => ({
    type: '1',
    typeId: partner.serviceId,
    name: partner.companyName,
    partner,
  })),
  ...suppliers.map((partner) => ({
    type: '2',
    typeId: partner.supplierId,
    name: partner.companyName,
    partner,
  })),
  ...workers.map((partner) => ({
    type: '3',
    typeId: partner.workerId,
    name: partner.workerName,
    partner,
  })),
]

/** The admitted party that the user is; nobody among customers and staff. */
export const partyOf = (standIn: StandIn, { user }: Account) =>
  parties(standIn).find(({ partner }) => partner.isAdmitted && partner.userId === user.userId)

/** Whether a party can be given work: not while its papers are missing, or wait for another decision. */
export const isAvailable = (standIn: StandIn, partner: Partner) =>
  partner.isAdmitted && personOf(standIn, partner.userId)!.userExtend.isRegister === '3'

/** The party of a record, with its name, its `partner` row and the `user` to call. */
export function partyNamed(standIn: StandIn, { type, typeId }: { type?: unknown; typeId?: unknown }) {
  const party = parties(standIn).find((one) => same(one.type, type) && same(one.typeId, typeId))
  return party && { ...party, user: personOf(standIn, party.partner.userId)!.user }
}

/** Whether a record can be given to the party that it names. */
export function canBeGivenTo(standIn: StandIn, named: { type?: unknown; typeId?: unknown }) {
  const party = partyNamed(standIn, named)
  return party !== undefined && isAvailable(standIn, party.partner)
}

/** Whether a record with `type` and `typeId` belongs to the user as a partner. */
export function isOfParty(
  standIn: StandIn,
  { type, typeId }: { type?: unknown; typeId?: unknown },
  account: Account,
) {
  const party = partyOf(standIn, account)
  return party !== undefined && same(party.type, type) && same(party.typeId, typeId)
}
