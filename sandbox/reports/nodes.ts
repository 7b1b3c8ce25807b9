/*
 * Follows the progress nodes of spot orders from booking to acceptance. The planned nodes come
 * from a party's bid order or else from the project, and a node can be booked as long as no row
 * with its name exists for the order. `status` goes from "1" over "2" to "3", with the accepting
 * and the filing side taking turns; then `ysStatus` goes from "1" to "2". Once that holds for the
 * whole plan, the order's work is finished. The sample rows are built at registration, from the
 * projects and spot orders present by then.
 */
import type { SpotOrderNodeControl } from '@/api/spotOrderNodeControlApi'
import type { Account } from '../accounts'
import { bidOrderNamed } from '../bidding/orders'
import { partyNamed } from '../partners/partners'
import type { PlannedNode } from '../projects/controls'
import { isOfCustomer, projectNamed, projectRecord } from '../projects/projects'
import { isOfGroup } from '../departments'
import { matches, readCalls } from '../records'
import {
  finishWork,
  isVisit,
  seesSpotOrder,
  shareOf,
  spotOrderNamed,
  type SpotOrder,
} from '../site/spotOrders'
import { body, data, ok, paged, refuse, type Call, type StandIn } from '../standIn'
import { mayFile, seesRecordsOf } from './siteRecords'

interface Acceptance extends SpotOrderNodeControl {
  id: number
  spotOrderId: number
  type: string
  nodeName: string
  status: string
  ysStatus: string
}

const resource = '/spot/spotordernodecontrol'

const bidOrderOf = (standIn: StandIn, order: SpotOrder) =>
  bidOrderNamed(standIn, shareOf(standIn, order)?.bidOrderId)

/** The nodes by which an order is accepted: a party's as they were put out with its work. */
function planOf(standIn: StandIn, order: SpotOrder): PlannedNode[] {
  // The bid order keeps its nodes as JSON text. Without a bid order, or with nothing in that
  // field, the project's list applies.
  const own = bidOrderOf(standIn, order)?.nodeSelect
  return own
    ? (JSON.parse(own) as PlannedNode[])
    : projectNamed(standIn, order.projectId)!.selections.nodeSelectList
}

const chainOf = ({ type }: SpotOrder) => (type === '1' ? '1' : '2')

/** The parties that work on a project, each once. */
function partiesOn(standIn: StandIn, orders: SpotOrder[]) {
  const shares = orders.map((order) => shareOf(standIn, order)).filter((share) => share !== undefined)
  // Type and id form the key together, as an id alone does not tell parties of different types
  // apart. Orders without a share have dropped out before.
  return [...new Map(shares.map((share) => [`${share.type}-${share.typeId}`, share])).values()].map(
    ({ type, typeId }) => {
      const { name, user } = partyNamed(standIn, { type, typeId })!
      return { type, typeId, companyName: name, baileeName: user.nickName, baileePhone: user.phonenumber }
    },
  )
}

/**
 * The documents of a node are stored as JSON text. `stillEmpty` keeps the same names, so that the
 * list of what is needed shows before there are files.
 */
const handedIn = ({ busControlDataList }: PlannedNode) =>
  JSON.stringify(busControlDataList.map(({ name }) => ({ name, fileUrl: '/files/sample/material-form.pdf' })))
const stillEmpty = ({ busControlDataList }: PlannedNode) =>
  JSON.stringify(busControlDataList.map(({ name }) => ({ name, fileUrl: '' })))

/** How far the first nodes of running work are: passed, handed in, confirmed, booked. The last one is still open. */
const running = ['32', '31', '21', '11']

/**
 * In an order with `constructionStatus` "2" the position of a node decides its state: the third
 * gets "21", so `status` "2" and `ysStatus` "1", while a fifth finds no state and is filtered out.
 * In the other selected orders every node gets "32". Only nodes whose `status` is "3" have files
 * in `controlData`.
 */
function createAcceptances(standIn: StandIn): Acceptance[] {
  const samples = standIn.spotOrders
    .filter(
      ({ projectType, projectId, constructionStatus }) =>
        projectType === '1' && (projectId === 408 || Number(constructionStatus) > 2),
    )
    .flatMap((order) => {
      const parties = partiesOn(standIn, [order])
      return planOf(standIn, order)
        .map((node, index) => ({ node, state: order.constructionStatus === '2' ? running[index] : '32' }))
        .filter(({ state }) => state)
        .map(({ node, state }, index) => ({
          spotOrderId: order.id,
          type: chainOf(order),
          nodeName: node.name,
          planTime: node.acceptanceTime,
          xmzYuyueTime: node.acceptanceTime,
          xmzType: index % 2 ? '1' : '2',
          meetingNo: index % 2 ? '823 554 107' : '',
          status: state![0]!,
          ysStatus: state![1]!,
          recordFile: '',
          controlData: state!.startsWith('3') ? handedIn(node) : stillEmpty(node),
          nodecontrolAddress: parties,
          spotOrderNodecontrolUserList: [],
        }))
    })
  // Ids are given after reversing, so the first row has id 1. Rows are not removed here, which
  // keeps `rows.length + 1` free for the next one.
  return samples.reverse().map((sample, index) => ({ ...sample, id: index + 1 }))
}

/** The acceptance of progress nodes: a project group's by the customer, a party's by the project group. */
export function nodeAcceptanceCalls(standIn: StandIn) {
  const { app } = standIn
  const rows = createAcceptances(standIn)
  const orderOf = ({ spotOrderId }: { spotOrderId?: unknown }) => spotOrderNamed(standIn, spotOrderId)

  /** Whom the work is done for. */
  const accepts = (order: SpotOrder, account: Account) => {
    const project = projectNamed(standIn, order.projectId)!
    return order.type === '1' ? isOfCustomer(standIn, project, account) : isOfGroup(project, account)
  }
  /** Visits are accepted as such, without any node of theirs. */
  const openNodes = (order: SpotOrder) =>
    isVisit(order)
      ? []
      : planOf(standIn, order).filter(
          ({ name }) => !rows.some((row) => row.spotOrderId === order.id && row.nodeName === name),
        )

  const { visible, find } = readCalls(standIn, resource, rows, {
    owns: (row, account) => seesRecordsOf(standIn, orderOf(row)!, account),
  })
  // For the comparison alone, a row carries the id of the order above its own. If order 7 has
  // `pid` 3, asking for `spotOrderId` 3 finds the rows of order 7, and they are returned with
  // their own `spotOrderId` 7.
  app.get(`${resource}/list2`, (c) =>
    paged(
      c,
      visible(c).filter((row) => matches({ ...row, spotOrderId: orderOf(row)!.pid }, c.req.query())),
    ),
  )

  // An unknown order and one that the account may not see both give undefined, so callers answer
  // the two alike.
  const seenOrder = (c: Call) => {
    const order = orderOf({ spotOrderId: c.req.param('spotOrderId') })
    return order && seesRecordsOf(standIn, order, c.get('account')) ? order : undefined
  }
  const aboutOrder = (url: string, answer: (order: SpotOrder) => unknown) =>
    app.get(`${resource}/${url}/:spotOrderId{[0-9]+}`, (c) => {
      const order = seenOrder(c)
      return order ? data(c, answer(order)) : refuse(c, '记录不存在')
    })
  aboutOrder('spotOrder', openNodes)
  aboutOrder('spotOrderAll', (order) => planOf(standIn, order))
  aboutOrder('spotOrder/jdFile', ({ projectId }) => {
    const project = projectRecord(standIn, projectNamed(standIn, projectId)!)
    return project.acceptanceDocumentsModify || project.acceptanceDocuments
  })
  aboutOrder('ctXyOrder', (order) => {
    // Like changes, visits have no acceptance to book.
    if (isVisit(order)) return { addType: '2' }
    const contract = standIn.contracts.partyOrders.find(({ spotOrderId }) => spotOrderId === order.id)
    return contract && { addType: contract.addType }
  })
  app.get(`${resource}/projectId`, (c) => {
    const orders = standIn.spotOrders.filter(
      ({ projectId }) => String(projectId) === c.req.query('projectId'),
    )
    // Seeing one order of the project is enough to get the parties of all its orders.
    const isSeen = orders.some((order) => seesSpotOrder(standIn, order, c.get('account')))
    return data(c, isSeen ? partiesOn(standIn, orders) : [])
  })

  app.post(resource, async (c) => {
    const record = await body<Acceptance>(c)
    const order = orderOf(record)
    if (!order || !mayFile(standIn, order, c.get('account'))) return refuse(c, '没有权限，请联系管理员授权')
    // This also stops a second booking of the same node, since its first row closes it, and any
    // booking for a visit, which has no open nodes.
    if (!openNodes(order).some(({ name }) => name === record.nodeName)) return refuse(c, '该节点不可预约')
    // The body is spread first, so that id, order, type and both states come from the server
    // whatever was sent.
    rows.unshift({
      ...(record as Acceptance),
      id: rows.length + 1,
      spotOrderId: order.id,
      type: chainOf(order),
      status: '1',
      ysStatus: '1',
    })
    return ok(c)
  })

  app.put(resource, async (c) => {
    const change = await body<Acceptance>(c)
    const row = find(c, change.id)
    if (!row) return refuse(c, '记录不存在')
    const { id, spotOrderId, type, status, ysStatus } = row
    if (status === '3') return refuse(c, '当前状态不能操作')
    const [order, account] = [orderOf(row)!, c.get('account')]
    // At "1" it is the accepting side's turn to confirm the booking, at "2" the filing side's to
    // hand in. Each call moves `status` on by one, and "3" was refused above.
    const isTurn = status === '1' ? accepts(order, account) : mayFile(standIn, order, account)
    if (!isTurn) return refuse(c, '没有权限，请联系管理员授权')
    // The fields after `change` win over it, so a body cannot move the row to another order or set
    // its states.
    Object.assign(row, change, { id, spotOrderId, type, ysStatus, status: String(Number(status) + 1) })
    return ok(c)
  })

  // Each chain has a path of its own: rows of type "1" are accepted under `ysStatus`, those of
  // type "2" under `ysStatus2`. A row asked for under the other path counts as not found.
  for (const [url, chain] of [
    ['ysStatus', '1'],
    ['ysStatus2', '2'],
  ]) {
    app.put(`${resource}/${url}`, async (c) => {
      const row = find(c, (await body<Acceptance>(c)).id)
      if (!row || row.type !== chain) return refuse(c, '记录不存在')
      const order = orderOf(row)!
      if (!accepts(order, c.get('account'))) return refuse(c, '没有权限，请联系管理员授权')
      if (row.status !== '3' || row.ysStatus !== '1') return refuse(c, '当前状态不能操作')
      row.ysStatus = '2'
      // The plan is checked rather than the rows, because nodes not booked yet have no row. The
      // row must be marked before this. In a sample with the states "32", "31", "21" and "11",
      // accepting the second node leaves the third at `ysStatus` "1", so the work goes on.
      const isAllPassed = planOf(standIn, order).every(({ name }) =>
        rows.some((one) => one.spotOrderId === order.id && one.nodeName === name && one.ysStatus === '2'),
      )
      if (isAllPassed) finishWork(standIn, order)
      return ok(c)
    })
  }
}
