import type { SiteRecord as Answered } from '@/api/siteRecord'
import type { SpotEvaluate } from '@/api/spotEvaluateApi'
import { permissionsOf, type Account } from '../accounts'
import { isOfGroup } from '../departments'
import { projectNamed, projectRecord } from '../projects/projects'
import { readCalls } from '../records'
import { seesSpotOrder, shareOf, spotOrderNamed, type SpotOrder } from '../site/spotOrders'
import { body, nextId, ok, refuse, today, type StandIn } from '../standIn'

/** What a party has filed for an order on site. */
export interface SiteRecord extends Omit<Answered, 'type' | 'name'> {
  id: number
  spotOrderId: number
  date: string
}

export interface Evaluation extends SpotEvaluate {
  id: number
  type: string
  typeId: number
}

export interface Reports {
  /** By the code under which they are evaluated; the youngest record first. */
  records: Record<string, SiteRecord[][]>
  evaluations: Evaluation[]
}

export const createReports = (): Reports => ({ records: {}, evaluations: [] })

/** Who sees an order sees what is filed for it; customers with the right to it also what is filed below theirs. */
export function seesRecordsOf(standIn: StandIn, order: SpotOrder, account: Account): boolean {
  const upstream = spotOrderNamed(standIn, order.pid)
  return (
    seesSpotOrder(standIn, order, account) ||
    (upstream !== undefined &&
      permissionsOf(account).includes('spot:spotorder:superior') &&
      seesSpotOrder(standIn, upstream, account))
  )
}

/** The project group reports on the whole of the work, a party on its share. */
export const mayFile = (standIn: StandIn, order: SpotOrder, account: Account) =>
  order.type === '1'
    ? isOfGroup(projectNamed(standIn, order.projectId)!, account)
    : permissionsOf(account).includes('sopt:view:xy') && seesSpotOrder(standIn, order, account)

const partyKinds: Record<string, string> = { 1: '服务商', 2: '供应商', 3: '师傅' }

function authorOf(standIn: StandIn, order: SpotOrder) {
  const share = shareOf(standIn, order)
  if (share) return { type: partyKinds[share.type], name: share.zbdx }
  const { projectDirectorName } = projectRecord(standIn, projectNamed(standIn, order.projectId)!)
  return { type: '项目组', name: projectDirectorName }
}

/**
 * The calls over one kind of report or control: its lists, of one order or of those below it, one record, and a new
 * one, to which `complete` adds what the server knows. `code` is the one under which the kind is evaluated.
 */
export function siteRecordCalls<Row extends SiteRecord>(
  standIn: StandIn,
  resource: string,
  code: string,
  rows: Row[],
  complete: (record: Partial<Row>, order: SpotOrder) => Partial<Row> = () => ({}),
) {
  const { app, reports } = standIn
  ;(reports.records[code] ??= []).push(rows)
  const orderOf = ({ spotOrderId }: Partial<SiteRecord>) => spotOrderNamed(standIn, spotOrderId)

  readCalls(standIn, resource, rows, {
    owns: (row, account) => seesRecordsOf(standIn, orderOf(row)!, account),
    join: (row) => {
      const order = orderOf(row)!
      const last = reports.evaluations.find(({ type, typeId }) => type === code && typeId === row.id)
      return {
        ...row,
        ...authorOf(standIn, order),
        evaluateType: last?.evaluateType,
        feedback: last?.feedback,
        // Lists are asked by it for what is filed below an order.
        spotOrderIdQuery: order.pid,
      }
    },
  })

  app.post(resource, async (c) => {
    const record = await body<Row>(c)
    const order = orderOf(record)
    if (!order || !mayFile(standIn, order, c.get('account'))) return refuse(c, '没有权限，请联系管理员授权')
    const id = nextId(rows)
    rows.unshift({
      ...(record as Row),
      id,
      spotOrderId: order.id,
      date: today(),
      ...complete(record, order),
    })
    return ok(c)
  })
}
