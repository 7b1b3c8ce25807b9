import type { Account } from './accounts'
import type { StoredRecord } from './records'
import { body, data, now, ok, paged, refuse, type Call, type StandIn } from './standIn'

/** "0" waits for an answer, "1" agreed, "2" refused, "3" taken back by whoever handed the record in. */
type Status = '0' | '1' | '2' | '3'

interface Turn {
  itemId: number
  approver: Account
  status: Status
  remark: string
  approvalTime: string
}

/** One submission of a record, with the turns that its approvers have had so far. */
export interface Approval {
  approvalId: number
  type: number
  mainId: unknown
  name: string
  status: Status
  createTime: string
  submitter: Account
  /** The record as it was handed in. */
  snapshot: StoredRecord
  turns: Turn[]
  chain: string[]
  calls: Calls
  onEnd: (status: Status) => void
}

/** The addresses by which records are handed in and decided. */
interface Calls {
  candidates: string
  offer: string
  agree: string
  disagree: string
}

/** How the records of one type are approved. */
interface Process<Row extends object> {
  /** The code in the dictionary `bus_approval_type`. */
  type: number
  rows: Row[]
  /** The field that identifies a record. */
  id: keyof Row & string
  /** What the approver's list calls the submission. */
  name: (row: Row) => string
  /** The steps in their order, each with the roles that may take it: `['region area', 'deputy_manager']`. */
  chain: string[]
  /** Who may hand the record in, and in which state. */
  mayOffer: (row: Row, account: Account) => boolean
  onOffered?: (row: Row) => void
  /** After the last agreement. The snapshot is the record with all that was sent to hand it in. */
  onApproved: (row: Row, snapshot: StoredRecord) => void
  onRefused: (row: Row) => void
  /** After the submission was taken back; the same as after a refusal unless given. */
  onRevoked?: (row: Row) => void
  /** The addresses that differ from the usual ones below the resource. */
  calls?: Partial<Calls>
}

const same = (a: unknown, b: unknown) => String(a) === String(b)

/** The turn that an approval waits for; none once it has ended. */
const openTurn = ({ status, turns }: Approval) => (status === '0' ? turns.at(-1) : undefined)

let lastId = 1000

/**
 * Lets the records of a resource be handed in, agreed to and refused. What is handed in stands in its approver's
 * list. A resource may have several types of approval.
 */
export function approvalCalls<Row extends object>(
  { app, accounts, approvals }: StandIn,
  resource: string,
  { type, rows, id, name, chain, mayOffer, ...process }: Process<Row>,
) {
  const calls: Calls = {
    candidates: `${resource}/getApproveUserList`,
    offer: `${resource}/offerApproval`,
    agree: `${resource}/approvalItemAgree`,
    disagree: `${resource}/approvalItemDisagree`,
    ...process.calls,
  }
  const find = (wanted: unknown) => rows.find((row) => same(row[id], wanted))
  const withRole = (roles = '') =>
    accounts.filter((account) => roles.split(' ').some((role) => account.roles.includes(role)))

  function create(row: Row, submitter: Account, sent: object, createTime = now()): Approval {
    const snapshot = structuredClone({ ...row, ...sent }) as StoredRecord
    return {
      ...{ approvalId: ++lastId, type, mainId: row[id], name: name(row), status: '0', createTime },
      ...{ submitter, snapshot, turns: [], chain, calls },
      onEnd(status) {
        if (status === '1') process.onApproved(row, snapshot)
        else if (status === '3' && process.onRevoked) process.onRevoked(row)
        else process.onRefused(row)
      },
    }
  }

  /** Gives the next turn to the chosen approver; false for somebody who may not take it. */
  function passOn({ turns, chain }: Approval, userId: unknown) {
    const approver = withRole(chain[turns.length]).find(({ user }) => same(user.userId, userId))
    if (approver) turns.push({ itemId: ++lastId, approver, status: '0', remark: '', approvalTime: '' })
    return Boolean(approver)
  }

  // Whoever has the record in hand asks for the next step, everybody else for the first one.
  app.get(`${calls.candidates}/:id`, (c, next) => {
    const mainId = c.req.param('id')
    const inHand = approvals.find(
      (approval) =>
        approval.calls.candidates === calls.candidates &&
        same(approval.mainId, mainId) &&
        openTurn(approval)?.approver === c.get('account'),
    )
    if (!inHand && !find(mainId)) return next()
    const step = inHand ? inHand.chain[inHand.turns.length] : chain[0]
    const approvers = withRole(step).map(({ user }) => ({ userId: user.userId, nickName: user.nickName }))
    // Nobody to choose is one answer, nobody with the needed role another.
    return step && !approvers.length ? ok(c) : data(c, approvers)
  })

  app.put(calls.offer, async (c) => {
    const sent = await body(c)
    const row = find(sent[id] ?? sent.projectId)
    const account = c.get('account')
    const isInApproval = approvals.some(
      (approval) => approval.type === type && row && approval.mainId === row[id] && openTurn(approval),
    )
    if (!row || isInApproval || !mayOffer(row, account)) return refuse(c, '当前状态不能提交审批')
    const approval = create(row, account, sent)
    if (!passOn(approval, sent.userId)) return refuse(c, '请选择审批人')
    approvals.unshift(approval)
    process.onOffered?.(row)
    return ok(c)
  })

  const decide = (call: 'agree' | 'disagree') => async (c: Call) => {
    const { itemId, userId, remark } = await body(c)
    const approval = approvals.find(({ turns }) => turns.some((turn) => same(turn.itemId, itemId)))
    const turn = approval?.turns.find((one) => same(one.itemId, itemId))
    if (!approval || !turn || turn.approver !== c.get('account')) return refuse(c, '没有待您审批的记录')
    if (approval.calls[call] !== calls[call]) return refuse(c, '审批记录不属于该业务')
    if (turn !== openTurn(approval)) return refuse(c, '该记录已审批')
    if (call === 'disagree' && !remark) return refuse(c, '请填写拒绝原因')

    const isLast = approval.turns.length >= approval.chain.length
    if (call === 'agree' && !isLast && !passOn(approval, userId)) return refuse(c, '请选择下一审批人')
    const status = call === 'agree' ? '1' : '2'
    Object.assign(turn, { status, remark: remark ?? '', approvalTime: now() })
    if (call === 'disagree' || isLast) {
      approval.status = status
      approval.onEnd(status)
    }
    return ok(c)
  }
  app.post(calls.agree, decide('agree'))
  app.post(calls.disagree, decide('disagree'))

  return {
    /**
     * A submission of the sample data, with the answers that its approvers gave, by account:
     * `sample(row, '2026-12-20 09:30:00', { region: '1 价格合理', deputy_manager: '0' })`. `sent` is what came with it.
     */
    sample(row: Row, createTime: string, answers: Record<string, string>, sent: object = {}) {
      const submitter = accounts.find(({ roles }) => roles.includes('project'))!
      const approval = create(row, submitter, sent, createTime)
      for (const [userName, answer] of Object.entries(answers)) {
        const [status = '0', remark = ''] = answer.split(' ')
        passOn(approval, accounts.find(({ user }) => user.userName === userName)?.user.userId)
        Object.assign(approval.turns.at(-1)!, {
          status,
          remark,
          approvalTime: status === '0' ? '' : createTime,
        })
        if (status === '2' || approval.turns.length === chain.length) approval.status = status as Status
      }
      approvals.push(approval)
    },
    /** Whether the record has been laid before the user, who may then read it and what belongs to it. */
    isApprover: (row: Row, account: Account) =>
      approvals.some(
        ({ type: itsType, mainId, turns }) =>
          itsType === type && mainId === row[id] && turns.some(({ approver }) => approver === account),
      ),
  }
}

const outsiders = ['customer', 'service', 'supplier_max', 'common_worker']

/** The approver's list, and the submissions of a record for the staff who work on it. */
export function approvalListCalls({ app, approvals }: StandIn) {
  const turnsOf = (account: Account) =>
    approvals.flatMap((approval) =>
      approval.turns.filter(({ approver }) => approver === account).map((turn) => ({ approval, turn })),
    )
  const entry = ({ approval, turn }: { approval: Approval; turn: Turn }) => ({
    itemId: turn.itemId,
    type: approval.type,
    name: approval.name,
    createTime: approval.createTime,
    approvalTime: turn.approvalTime,
    // A submission that was taken back waits for nobody.
    itemStatus: approval.status === '3' && turn.status === '0' ? '3' : turn.status,
  })

  app.get('/business/approval/getApprovalList', (c) => {
    const { type, name = '' } = c.req.query()
    return paged(
      c,
      turnsOf(c.get('account'))
        .map(entry)
        .sort((one, other) => other.createTime.localeCompare(one.createTime))
        .filter((one) => (!type || same(one.type, type)) && one.name.includes(name)),
    )
  })

  app.get('/business/approval/getApprovalDetail', (c) => {
    const found = turnsOf(c.get('account')).find(({ turn }) => same(turn.itemId, c.req.query('itemId')))
    if (!found) return refuse(c, '审批记录不存在')
    const { approvalId, mainId, snapshot } = found.approval
    return data(c, {
      ...{ ...entry(found), approvalId, mainId, remark: found.turn.remark },
      ...{ attach: JSON.stringify(snapshot), orderCategory: snapshot.orderCategory },
    })
  })

  app.get('/business/approval/list', (c) => {
    const { type, mainId } = c.req.query()
    const isOutsider = c.get('account').roles.some((role) => outsiders.includes(role))
    // What it costs and who decided is nothing for customers and partners.
    const found = approvals.filter((one) => !isOutsider && same(one.type, type) && same(one.mainId, mainId))
    return paged(
      c,
      found.map(({ approvalId, mainId, type, name, status, createTime, snapshot, turns }) => ({
        ...{ approvalId, mainId, type, name, status, createTime, attach: JSON.stringify(snapshot) },
        approvalItems: turns.map(({ itemId, approver, status, remark, approvalTime }) => ({
          ...{ itemId, userName: approver.user.nickName, status, remark, approvalTime },
        })),
      })),
    )
  })

  // Whoever handed a record in may take it back until the first approver has answered.
  app.get('/business/approval/cannlServiceOrder/:approvalId', (c) => {
    const approval = approvals.find(({ approvalId }) => same(approvalId, c.req.param('approvalId')))
    if (!approval || approval.submitter !== c.get('account')) return refuse(c, '审批记录不存在')
    if (!openTurn(approval) || approval.turns.length > 1) return refuse(c, '审批已开始，不能撤销')
    approval.status = '3'
    approval.onEnd('3')
    return ok(c)
  })
}
