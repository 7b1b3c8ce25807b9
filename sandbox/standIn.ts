import type { Context, Hono } from 'hono'
import type { Notice } from './account/messages'
import { isStaff, type Account, type Person } from './accounts'
import type { Approval } from './approvals'
import type { BidOrder, BidOrderSub } from './bidding/orders'
import type { Contracts } from './contracts'
import type { DesignOrder } from './design/orders'
import type { Inquiry } from './inquiries/inquiries'
import type { Mall } from './mall'
import type { RepairInquiry } from './olderProjects/inquiries'
import type { OlderProject } from './olderProjects/projects'
import type { Maintenance } from './operations/maintenance'
import type { PenaltyBill } from './operations/penaltyBills'
import type { Partners } from './partners/partners'
import type { Project } from './projects/projects'
import type { BuyOrder } from './purchases/orders'
import type { Reports } from './reports/siteRecords'
import type { Service } from './service'
import type { Rewards } from './rewards'
import type { SpotOrder } from './site/spotOrders'
import type { SignIn, SiteWorker } from './site/workers'

export type Env = { Variables: { account: Account } }
export type Call = Context<Env>

/** What the families of the stand-in server are built on. */
export interface StandIn {
  app: Hono<Env>
  accounts: Account[]
  /** Whom records name but who cannot sign in. */
  others: Person[]
  /** What the platform has told its users. */
  notices: Notice[]
  /** The calls that answer visitors too, who have no token. `:id` at the end stands for any record. */
  openPaths: Set<string>
  /** Everything that was handed in for approval, the youngest first. */
  approvals: Approval[]
  inquiries: Inquiry[]
  projects: Project[]
  maintenances: Maintenance[]
  penaltyBills: PenaltyBill[]
  bidOrders: BidOrder[]
  bidOrderSubs: BidOrderSub[]
  buyOrders: BuyOrder[]
  spotOrders: SpotOrder[]
  siteWorkers: SiteWorker[]
  signIns: SignIn[]
  reports: Reports
  partners: Partners
  mall: Mall
  designOrders: DesignOrder[]
  contracts: Contracts
  service: Service
  repairInquiries: RepairInquiry[]
  olderProjects: OlderProject[]
  rewards: Rewards
}

/** A record without some fields, wherever they stand, also in the texts that it holds. */
export function without<Value>(fields: string[], record: Value): Value {
  function leaveOut(field: string, value: unknown): unknown {
    if (fields.includes(field)) return undefined
    if (typeof value !== 'string' || !fields.some((name) => value.includes(name))) return value
    try {
      return JSON.stringify(JSON.parse(value, leaveOut))
    } catch {
      return value
    }
  }
  return JSON.parse(JSON.stringify(record), leaveOut) as Value
}

/** The fields that tell what goods cost the platform, and what it earns with them. */
const margins = [
  'normCost',
  'rateProfit',
  'promotionProfit',
  'productBrandDetailNormCost',
  'productBrandDetailRateProfit',
]

/** Customers, partners and visitors get the same records as the staff, but for the margins. */
export function ok(c: Call, more: object = {}) {
  const reply = { code: 200, msg: '操作成功', ...more }
  const account = c.get('account') as Account | undefined
  return c.json(account && isStaff(account) ? reply : without(margins, reply))
}
export const data = (c: Call, value: unknown) => ok(c, { data: value })
export const refuse = (c: Call, msg: string, code = 500) => c.json({ code, msg })

export const body = async <Body = Record<string, unknown>>(c: Call): Promise<Partial<Body>> =>
  (await c.req.json().catch(() => ({}))) as Partial<Body>

/** What was sent as a list; nothing where it is none. */
export async function bodyRows<Row>(c: Call): Promise<Row[]> {
  const sent: unknown = await c.req.json().catch(() => undefined)
  return Array.isArray(sent) ? (sent as Row[]) : []
}

export type Paging = Partial<Record<'pageNum' | 'pageSize', string | number>>

/** One page of the rows; the older calls name the first one 0. */
export function pageOf<Row>(rows: Row[], { pageNum, pageSize }: Paging) {
  const size = Number(pageSize) || 10
  const start = (Math.max(1, Number(pageNum) || 1) - 1) * size
  return { rows: rows.slice(start, start + size), total: rows.length }
}

/** The page that the query asks for. */
export const paged = (c: Call, rows: object[]) => ok(c, pageOf(rows, c.req.query()))

/** This moment as the server writes it, or the same one some days later. */
export const now = (daysLater = 0) =>
  new Date(Date.now() + (8 + 24 * daysLater) * 3_600_000).toISOString().slice(0, 19).replace('T', ' ')

/** The day of that moment. */
export const today = (daysLater = 0) => now(daysLater).slice(0, 10)

/** What no screen does happens by itself, a minute after the step before it. */
export const happensLater = (step: () => void) => void setTimeout(step, 60_000).unref()

/** Ids and codes are numbers in some records and calls, and texts in others. */
export const same = (one: unknown, other: unknown) => String(one) === String(other)

/** The id of a new record. */
export const nextId = <Field extends string = 'id'>(
  rows: Record<NoInfer<Field>, number>[],
  field = 'id' as Field,
) => Math.max(0, ...rows.map((row) => row[field])) + 1

/** Anybody whom a record names by user id. */
export const personOf = ({ accounts, others }: StandIn, userId: unknown): Person | undefined =>
  [...accounts, ...others].find(({ user }) => same(user.userId, userId))
