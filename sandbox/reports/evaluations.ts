/*
 * Keeps the evaluations given on filed reports and controls, and answers the calls that list and
 * add them. An evaluation points to its subject by `type`, the code under which a kind of record
 * is registered, and `typeId`, the id of the record. From that record the spot order is found, and
 * the order decides who may read or write. Records are looked up on each request, so their kinds
 * may be registered after these calls.
 */
import { permissionsOf, type Account } from '../accounts'
import { matches } from '../records'
import { spotOrderNamed } from '../site/spotOrders'
import { body, ok, paged, refuse, same, today, type Call, type StandIn } from '../standIn'
import { table } from '../table'
import { mayFile, seesRecordsOf, type Evaluation } from './siteRecords'

const resource = '/spot/spotevaluate'

const roleNames: Record<string, string> = {
  customer: '客户',
  project: '项目组',
  area: '区域经理',
  region: '大区经理',
  deputy_manager: '副总',
  customer_service: '客服',
  finance_affairs: '财务',
  new_media: '新媒体部',
  design: '设计师',
  service: '服务商',
  supplier_max: '供应商',
  common_worker: '师傅',
}
/**
 * Roles without an entry above are skipped, and the first one that has a name counts. With no such
 * role the result is undefined.
 */
export const roleNameOf = ({ roles }: Account) => roles.map((role) => roleNames[role]).find(Boolean)

const samples = `
  type | typeId | date       | evaluateType | roleName | feedback
  6    | 4      | 2026-12-19 | 1            | 项目组   | 进度与计划一致，请继续保持。
  1    | 7      | 2026-12-24 | 1            | 客户     | 照片清楚，内容完整。
  1    | 7      | 2026-12-23 | 2            | 项目组   | 隔音棉接缝处请补拍照片。
  1    | 5      | 2026-12-24 | 1            | 客户     | 已了解。
  1    | 3      | 2026-12-23 | 3            | 项目组   | 请在当天下班前提交日报。
  2    | 1      | 2026-12-16 | 1            | 项目组   | 资料齐全，可以使用。
  3    | 2      | 2026-12-17 | 1            | 客户     | 围挡整洁，谢谢。
  4    | 2      | 2026-12-17 | 2            | 项目组   | 靠尺读数看不清，请重拍。`

/** What those above a party say about its reports and controls. */
export function evaluationCalls(standIn: StandIn) {
  const { app, reports } = standIn
  // The samples get the ids 1 to 8. `type` becomes a string because the reports compare it with
  // their code by `===`.
  reports.evaluations.push(
    ...table<Evaluation>(samples).map((one, index) => ({
      ...one,
      id: index + 1,
      type: String(one.type),
      evaluateType: String(one.evaluateType),
    })),
  )

  const orderFor = (c: Call, { type, typeId }: Partial<Evaluation>) => {
    // One code can hold several lists of records, so they are flattened before the search. An
    // unknown code gives no order.
    const record = reports.records[String(type)]?.flat().find(({ id }) => same(id, typeId))
    const order = record && spotOrderNamed(standIn, record.spotOrderId)
    return order && seesRecordsOf(standIn, order, c.get('account')) ? order : undefined
  }

  app.get(`${resource}/list`, (c) => {
    const query = c.req.query()
    const { type, typeId } = query
    return paged(
      c,
      orderFor(c, { type, typeId: Number(typeId) })
        ? reports.evaluations.filter((one) => matches(one, query))
        : [],
    )
  })

  app.post(resource, async (c) => {
    const { type, typeId, evaluateType, feedback } = await body<Evaluation>(c)
    const account = c.get('account')
    const order = orderFor(c, { type, typeId })
    if (!order) return refuse(c, '记录不存在')
    const isAbove = permissionsOf(account).includes('spot:spotorder:superior:evaluate')
    // Whoever may file for the order cannot evaluate it, even with the permission.
    if (!isAbove || mayFile(standIn, order, account)) return refuse(c, '没有权限，请联系管理员授权')
    if (!evaluateType || !feedback) return refuse(c, '请填写评价和反馈意见')
    // New ones go to the front, since a report shows the first match as its latest evaluation.
    reports.evaluations.unshift({
      id: reports.evaluations.length + 1,
      type: type!,
      typeId: Number(typeId),
      evaluateType,
      feedback,
      date: today(),
      roleName: roleNameOf(account),
    })
    return ok(c)
  })
}
