import type { Account } from './accounts'
import type { StoredRecord } from './records'
import { body, data, now, ok, refuse, type Call, type StandIn } from './standIn'

/** One approver's turn in the approval of a record. */
export interface ApprovalItem extends StoredRecord {
  itemId: number
  /** "0" waits for the approver, "1" agreed, "2" refused. */
  status: '0' | '1' | '2'
  userId: number
  nickName: string
  remark: string
  approvalTime: string
}

interface Process<Row extends StoredRecord> {
  rows: Row[]
  id?: keyof Row & string
  /** The roles that approve the record, one after the other. */
  chain: string[]
  /** Who may hand the record in, and in which state. */
  mayOffer: (row: Row, account: Account) => boolean
  onOffered?: (row: Row) => void
  onApproved: (row: Row) => void
  onRefused: (row: Row) => void
}

let lastItem = 1000

/** The protocol by which records are handed in, agreed to or refused, over one resource. */
export function approvalCalls<Row extends StoredRecord>(
  { app, accounts }: StandIn,
  resource: string,
  { rows, id = 'id', chain, mayOffer, onOffered, onApproved, onRefused }: Process<Row>,
) {
  const items = new Map<Row, ApprovalItem[]>()
  const withRole = (role?: string) => accounts.filter((account) => role && account.roles.includes(role))
  const find = (wanted: unknown) => rows.find((row) => String(row[id]) === String(wanted))
  const agreed = (row: Row) => (items.get(row) ?? []).filter((item) => item.status === '1').length

  const ask = (row: Row, userId: unknown) => {
    const approver = withRole(chain[agreed(row)]).find(
      (account) => String(account.user.userId) === String(userId),
    )
    if (!approver) return false
    const { userId: approverId, nickName } = approver.user
    const item = {
      itemId: ++lastItem,
      status: '0',
      userId: approverId,
      nickName,
      remark: '',
      approvalTime: '',
    }
    items.set(row, [...(items.get(row) ?? []), item as ApprovalItem])
    return true
  }

  const waiting = (row: Row) => items.get(row)?.find((item) => item.status === '0')

  app.get(`${resource}/getApproveUserList/:id`, (c) => {
    const row = find(c.req.param('id'))
    if (!row) return refuse(c, '记录不存在')
    const next = chain[agreed(row) + (waiting(row) ? 1 : 0)]
    return data(
      c,
      withRole(next).map(({ user }) => ({ userId: user.userId, nickName: user.nickName })),
    )
  })

  app.put(`${resource}/offerApproval`, async (c) => {
    const submission = await body(c)
    const row = find(submission[id] ?? submission.projectId)
    if (!row || !mayOffer(row, c.get('account')) || waiting(row)) return refuse(c, '当前状态不能提交审批')
    items.delete(row)
    if (!ask(row, submission.userId)) return refuse(c, '请选择审批人')
    onOffered?.(row)
    return ok(c)
  })

  const decide = (status: '1' | '2') => async (c: Call) => {
    const { itemId, userId, remark } = await body<{ itemId: unknown; userId: unknown; remark: string }>(c)
    const row = [...items.keys()].find((one) => String(waiting(one)?.itemId) === String(itemId))
    const item = row && waiting(row)
    if (!row || !item || item.userId !== c.get('account').user.userId) return refuse(c, '没有待您审批的记录')
    if (status === '2' && !remark) return refuse(c, '请填写驳回原因')
    const isLast = agreed(row) + 1 >= chain.length
    Object.assign(item, { status, remark: remark ?? '', approvalTime: now() })
    if (status === '2') onRefused(row)
    else if (isLast) onApproved(row)
    else if (!ask(row, userId)) {
      Object.assign(item, { status: '0', approvalTime: '' })
      return refuse(c, '请选择下一审批人')
    }
    return ok(c)
  }
  app.post(`${resource}/approvalItemAgree`, decide('1'))
  app.post(`${resource}/approvalItemDisagree`, decide('2'))

  return { items }
}
