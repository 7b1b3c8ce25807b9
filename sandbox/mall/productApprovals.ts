/*
 * Leads products and promotions through two approvals in a row. The table of turns ties a state to
 * the role that decides in it, and both the waiting list and the decisions use it. Decisions
 * change the stored rows in place, so a row moves from one approver's list to the next one's
 * without further work.
 */
import type { Account } from '../accounts'
import { matches, type StoredRecord } from '../records'
import { body, ok, paged, refuse, same, type StandIn } from '../standIn'
import { cities, materials, type Product, type Promotion } from './products'

/** Who decides in which state, and the state after an agreement. */
const turns: Record<string, { role: string; next: string }> = {
  '2': { role: 'region', next: '7' },
  '7': { role: 'deputy_manager', next: '3' },
}

/** Products and promotions are on sale once both approvers have agreed. */
export function productApprovalCalls(standIn: StandIn) {
  const { app, mall } = standIn
  // The optional chaining keeps a state without a turn, such as "3", from throwing.
  const isTurnOf = ({ roles }: Account, { status }: { status: string }) =>
    roles.includes(turns[status]?.role ?? '')

  // What waits for the user, of both kinds.
  app.get('/opproduct/opapprove/list', (c) => {
    // A promotion brings its own id, status and regions but borrows name, class and brand count
    // from its product. Ids of the two kinds overlap, so saleType is needed to tell the rows
    // apart.
    const entry = (row: Product | Promotion, saleType: string, range: number[], product: Product) => ({
      id: row.id,
      saleType,
      status: row.status,
      submitTime: row.submitTime,
      name: product.name,
      productClassifyId: product.productClassifyId,
      num: product.brandList.length,
      deptName: range.map((id) => cities[id]).join(),
    })
    const productOf = ({ productId }: Promotion) => mall.products.find(({ id }) => id === productId)!
    const rows: StoredRecord[] = [
      ...mall.products.map((one) => entry(one, '日常', one.saleRangeList, one)),
      ...mall.promotions.map((one) => entry(one, '促销', one.promotionSaleRange, productOf(one))),
    ]
    return paged(
      c,
      rows.filter(
        (row) => isTurnOf(c.get('account'), row as { status: string }) && matches(row, c.req.query()),
      ),
    )
  })

  const decisions = (resource: string, rows: (Product | Promotion)[]) =>
    app.put(`${resource}/approval`, async (c) => {
      const { id, status, approvalOpinion } = await body<Record<string, string>>(c)
      const row = rows.find((one) => same(one.id, id))
      // The turn is judged by the stored status, not the sent one, so an approver who has passed a
      // row on can't decide it again in state "7" without the second role.
      if (!row || !isTurnOf(c.get('account'), row)) return refuse(c, '没有待您审批的记录')
      if (!['3', '4'].includes(String(status))) return refuse(c, '参数错误')
      if (!approvalOpinion) return refuse(c, '请输入审批意见')
      // A sent "3" means agreement, not the new state: from "2" it leads to "7", and from "7" to
      // "3". This must be read before the row is changed.
      const next = status === '4' ? '4' : turns[row.status]!.next
      Object.assign(row, {
        status: next,
        [next === '7' ? 'approvalOpinion' : 'approvalOpinion2']: approvalOpinion,
      })
      return ok(c)
    })
  decisions('/opproduct/opproduct', mall.products)
  decisions('/opproduct/oppromotion', mall.promotions)

  app.get('/quota/busproductquota/listAll', (c) => {
    const rows = materials.map(({ id, material }) => ({ id, name: material.materialName }))
    return ok(c, { rows, total: rows.length })
  })
}
