import { isStaff, type Account } from './accounts'
import type { StoredRecord } from './records'
import { body, data, now, ok, paged, refuse, same, type Call, type StandIn } from './standIn'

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
  /** The record itself, as it stands now. */
  row: object
  name: string
  status: Status
  createTime: string
  submitter: Account
  /** The record as it was handed in. */
  snapshot: StoredRecord
  turns: Turn[]
  chain: string[]
  calls: Calls
  onTurn: () => void
  onEnd: (status: Status) => void
}

/** The addresses by which records are handed in and decided. */
interface Calls {
  /** Asked with the record's id; what may follow it (a department, a kind of change) makes no difference. */
  candidates: string
  offer: string
  agree: string
  disagree: string
  /** Decides by `approvalId`, without a choice of the next approver. */
  decide?: string
}

/** The addresses of a second chain of approval on a resource. */
export const secondCalls = (resource: string): Calls => ({
  candidates: `${resource}/getApproveUserList2`,
  offer: `${resource}/offerApproval2`,
  agree: `${resource}/approvalItemAgree2`,
  disagree: `${resource}/approvalItemDisagree2`,
})

/** The addresses by which changes of a project's progress nodes are approved. */
export const nodeCalls = (resource: string): Calls => ({
  candidates: `${resource}/getNodeApproveUserList`,
  offer: `${resource}/offerNodeApproval`,
  agree: `${resource}/approvalNodeItemAgree`,
  disagree: `${resource}/approvalNodeItemDisagree`,
})

/** How the records of one type are approved. */
interface Process<Row extends object> {
  /** The code in the dictionary `bus_approval_type`, which may depend on what was handed in. */
  type: number | ((snapshot: StoredRecord) => number)
  rows: Row[]
  /** The field that identifies a record. */
  id: keyof Row & string
  /** Another field by which approvers are asked for, where that is not done with the record's own id. */
  askedBy?: keyof Row & string
  /** What the approver's list calls the submission. */
  name: (row: Row) => string
  /** What the approvers read; the record itself unless given. */
  shown?: (row: Row) => object
  /** The steps in their order, each with the roles that may take it: `['region area', 'deputy_manager']`. */
  chain: string[]
  /** Who may hand the record in, and in which state; nobody where it is handed in by another step. */
  mayOffer?: (row: Row, account: Account, sent: StoredRecord) => boolean
  /** When it becomes the turn of the first, the second … approver: `(row, turn) => (row.state = String(turn))`. */
  onTurn?: (row: Row, turn: number, snapshot: StoredRecord) => void
  /** After the last agreement. The snapshot is the record with all that was sent to hand it in. */
  onApproved: (row: Row, snapshot: StoredRecord) => void
  /** With the approver's reason. */
  onRefused: (row: Row, reason: string) => void
  /** After the submission was taken back; the same as after a refusal unless given. */
  onRevoked?: (row: Row) => void
  /** The addresses that differ from the usual ones below the resource. */
  calls?: Partial<Calls>
}

/** The turn that an approval waits for; none once it has ended. */
const openTurn = ({ status, turns }: Approval) => (status === '0' ? turns.at(-1) : undefined)

function takeBack(approval: Approval) {
  approval.status = '3'
  approval.onEnd('3')
}

/** Nobody has to decide about the record any more. */
export function withdraw({ approvals }: StandIn, row: object) {
  for (const approval of approvals) if (approval.row === row && openTurn(approval)) takeBack(approval)
}

/**
 * Lets the records of a resource be handed in, agreed to and refused. What is handed in stands in its approver's
 * list. A resource may have several types of approval.
 */
export function approvalCalls<Row extends object>(
  { app, accounts, approvals }: StandIn,
  resource: string,
  {
    type,
    rows,
    id,
    askedBy = id,
    name,
    shown = (row) => row,
    chain,
    mayOffer = () => false,
    ...process
  }: Process<Row>,
) {
  const calls: Calls = {
    candidates: `${resource}/getApproveUserList`,
    offer: `${resource}/offerApproval`,
    agree: `${resource}/approvalItemAgree`,
    disagree: `${resource}/approvalItemDisagree`,
    ...process.calls,
  }
  const find = (wanted: unknown) => rows.find((row) => same(row[id], wanted))
  // A monthly statement is billed and settled at the same time.
  const isInApproval = (row: Row) =>
    approvals.some(
      (approval) => approval.row === row && approval.calls.offer === calls.offer && openTurn(approval),
    )
  const withRole = (roles = '') =>
    accounts.filter((account) => roles.split(' ').some((role) => account.roles.includes(role)))

  function create(row: Row, submitter: Account, sent: object, createTime = now()): Approval {
    // Some approvers read a list; what came with it then stands beside its entries.
    const snapshot = Object.assign(structuredClone(shown(row)), structuredClone(sent)) as StoredRecord
    const turns: Turn[] = []
    return {
      approvalId: 1001 + approvals.length,
      type: typeof type === 'number' ? type : type(snapshot),
      mainId: row[id],
      row,
      name: name(row),
      status: '0',
      createTime,
      submitter,
      snapshot,
      turns,
      chain,
      calls,
      onTurn: () => process.onTurn?.(row, turns.length, snapshot),
      onEnd(status) {
        if (status === '1') process.onApproved(row, snapshot)
        else if (status === '3' && process.onRevoked) process.onRevoked(row)
        else process.onRefused(row, turns.at(-1)!.remark)
      },
    }
  }

  /** Gives the next turn to the chosen approver; false for somebody who may not take it. */
  function passOn({ approvalId, turns, chain }: Approval, userId: unknown) {
    const approver = withRole(chain[turns.length]).find(({ user }) => same(user.userId, userId))
    const itemId = 10 * approvalId + turns.length
    if (approver) turns.push({ itemId, approver, status: '0', remark: '', approvalTime: '' })
    return Boolean(approver)
  }
  /** The one who gets the turn where nobody chooses. */
  const firstFor = (step?: string) => withRole(step)[0]?.user.userId

  function handIn(
    row: Row,
    submitter: Account,
    { userId = firstFor(chain[0]), ...sent }: StoredRecord = {},
  ): boolean {
    const approval = create(row, submitter, sent)
    if (isInApproval(row) || !passOn(approval, userId)) return false
    approvals.unshift(approval)
    approval.onTurn()
    return true
  }

  const choices = (step?: string) =>
    withRole(step).map(({ user }) => ({ userId: user.userId, nickName: user.nickName }))

  // Whoever has the record in hand asks for the next step, everybody else for the first one.
  app.get(`${calls.candidates}/:id/:more?`, (c, next) => {
    const wanted = c.req.param('id')
    const inHand = approvals.find(
      (approval) =>
        approval.calls.candidates === calls.candidates &&
        [approval.mainId, approval.snapshot[askedBy]].some((one) => same(one, wanted)) &&
        openTurn(approval)?.approver === c.get('account'),
    )
    if (!inHand && !rows.some((row) => same(row[askedBy], wanted))) return next()
    const step = inHand ? inHand.chain[inHand.turns.length] : chain[0]
    const approvers = choices(step)
    // Nobody to choose is one answer, nobody with the needed role another.
    return step && !approvers.length ? ok(c) : data(c, approvers)
  })

  // Another type of approval may share the address.
  app.put(calls.offer, async (c, next) => {
    const sent = await body(c)
    const row = find(sent[id] ?? sent.projectId)
    if (!row) return next()
    if (isInApproval(row) || !mayOffer(row, c.get('account'), sent)) return refuse(c, '当前状态不能提交审批')
    return handIn(row, c.get('account'), { ...sent, userId: sent.userId ?? '' })
      ? ok(c)
      : refuse(c, '请选择审批人')
  })

  function answer(c: Call, approval: Approval, call: 'agree' | 'disagree', remark = '', userId?: unknown) {
    const turn = openTurn(approval)!
    if (call === 'disagree' && !remark) return refuse(c, '请填写拒绝原因')
    const isLast = approval.turns.length >= approval.chain.length
    if (call === 'agree' && !isLast && !passOn(approval, userId)) return refuse(c, '请选择下一审批人')
    const status = call === 'agree' ? '1' : '2'
    Object.assign(turn, { status, remark, approvalTime: now() })
    if (call === 'disagree' || isLast) {
      approval.status = status
      approval.onEnd(status)
    } else {
      approval.onTurn()
    }
    return ok(c)
  }

  const decide = (call: 'agree' | 'disagree') => async (c: Call) => {
    const { itemId, userId, remark } = await body<{ itemId: unknown; userId: unknown; remark: string }>(c)
    const approval = approvals.find(({ turns }) => turns.some((turn) => same(turn.itemId, itemId)))
    const turn = approval?.turns.find((one) => same(one.itemId, itemId))
    if (!approval || !turn || turn.approver !== c.get('account')) return refuse(c, '没有待您审批的记录')
    if (approval.calls[call] !== calls[call]) return refuse(c, '审批记录不属于该业务')
    if (turn !== openTurn(approval)) return refuse(c, '该记录已审批')
    return answer(c, approval, call, remark ?? '', userId)
  }
  app.post(calls.agree, decide('agree'))
  app.post(calls.disagree, decide('disagree'))

  if (calls.decide) {
    app.put(calls.decide, async (c) => {
      const { approvalId, status, remark } = await body<{ [field: string]: string }>(c)
      const approval = approvals.find(
        (one) => same(one.approvalId, approvalId) && one.calls.decide === calls.decide,
      )
      if (!approval || openTurn(approval)?.approver !== c.get('account'))
        return refuse(c, '没有待您审批的记录')
      if (!['1', '2'].includes(String(status))) return refuse(c, '参数错误')
      const next = firstFor(approval.chain[approval.turns.length])
      return answer(c, approval, same(status, '1') ? 'agree' : 'disagree', remark ?? '', next)
    })
  }

  return {
    /** Hands a record in as part of another step; `sent` names the approver in `userId`, else it is the first. */
    handIn,
    /** Who may have the first turn, for lists that are asked without a record. */
    firstApprovers: () => choices(chain[0]),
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
      if (openTurn(approval)) approval.onTurn()
    },
    /** Whether the record has been laid before the user, who may then read it and what belongs to it. */
    isApprover: (row: Row, account: Account) =>
      approvals.some(
        (approval) => approval.row === row && approval.turns.some(({ approver }) => approver === account),
      ),
  }
}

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
      ...entry(found),
      approvalId,
      mainId,
      remark: found.turn.remark,
      attach: JSON.stringify(snapshot),
      orderCategory: snapshot.orderCategory,
      content: snapshot.content,
    })
  })

  app.get('/business/approval/list', (c) => {
    const { type, mainId } = c.req.query()
    // What it costs and who decided is nothing for customers and partners.
    const found = approvals.filter(
      (one) => isStaff(c.get('account')) && same(one.type, type) && same(one.mainId, mainId),
    )
    return paged(
      c,
      found.map(({ approvalId, mainId, type, name, status, createTime, snapshot, turns }) => ({
        approvalId,
        mainId,
        type,
        name,
        status,
        createTime,
        attach: JSON.stringify(snapshot),
        approvalItems: turns.map(({ itemId, approver, status, remark, approvalTime }) => ({
          itemId,
          userName: approver.user.nickName,
          status,
          remark,
          approvalTime,
        })),
      })),
    )
  })

  app.get('/business/roletips/list', (c) =>
    paged(c, [{ tipsKey: '', tipsValue: '请核对金额与合同约定是否一致' }]),
  )

  // Whoever handed a record in may take it back until the first approver has answered.
  app.get('/business/approval/cannlServiceOrder/:approvalId', (c) => {
    const approval = approvals.find(({ approvalId }) => same(approvalId, c.req.param('approvalId')))
    if (!approval || approval.submitter !== c.get('account')) return refuse(c, '审批记录不存在')
    if (!openTurn(approval) || approval.turns.length > 1) return refuse(c, '审批已开始，不能撤销')
    takeBack(approval)
    return ok(c)
  })
}
