import type { Account } from '../accounts'
import {
  bidOrderNamed,
  bidOrderSubNamed,
  cancelBids,
  priceOf,
  type BidOrder,
  type BidOrderSub,
} from '../bidding/orders'
import { contractWork, dropContract, settleProject, settleShare } from '../contracts/handOvers'
import { isOfGroup } from '../departments'
import { subOrderNamed } from '../mall/orders'
import { maintenanceNamed } from '../operations/maintenance'
import { isOfParty } from '../partners/partners'
import {
  changesOf,
  isInWarranty,
  isOfCustomer,
  projectNamed,
  projectRecord,
  type Project,
} from '../projects/projects'
import { nextId, same, type StandIn } from '../standIn'

/** Awarded work on site: one upstream order for the customer, and below it one for each party. */
export interface SpotOrder {
  id: number
  /** "1" upstream, "2" a company, "3" a worker. */
  type: string
  typeId: number
  projectId: number
  /** "0" repair, "1" renovation, "2" maintenance. */
  projectType: string
  /** The upstream order of a party's. */
  pid?: number
  /** Whose share of the work it is. */
  bidOrderSubId?: number
  orderMaintenanceId?: number
  /** "1" to start, "2" on site, "3" finished, "4" in warranty; empty once the party has given the work back. */
  constructionStatus: string
  /** "1" open, "2" settled. */
  settleStatus: string
  /** "1" not evaluated yet, "2" evaluated. */
  isEvaluate: string
  /** How far the visit has come, for repairs and maintenance. */
  wxStatus?: string
  /** When the visit is agreed, and how often one has been. */
  yuyueTime?: string
  yuyueNumber?: number
  /** When the customer has accepted the visit. */
  acceptedTime?: string
  /** What the steps of a visit bring: reasons, proposed times, photos, the position. */
  [field: string]: unknown
}

export const spotOrderNamed = ({ spotOrders }: StandIn, id: unknown) =>
  spotOrders.find((one) => same(one.id, id))

/** The order's party, as the sub-order that it has won. */
export const shareOf = (standIn: StandIn, { bidOrderSubId }: SpotOrder) =>
  bidOrderSubId === undefined ? undefined : bidOrderSubNamed(standIn, bidOrderSubId)

/** The share whose work is done under an order: upstream that of the first party below it. */
export const workOf = (standIn: StandIn, order: SpotOrder) =>
  shareOf(standIn, standIn.spotOrders.find(({ pid }) => pid === order.id) ?? order)

/** Whoever does the work: a worker who has taken it, and those who are bound to it. */
export function worksOn(standIn: StandIn, { id, type, typeId }: SpotOrder, account: Account) {
  const bound = standIn.siteWorkers.filter(({ spotOrderId }) => spotOrderId === id)
  const workerIds = [...(type === '3' ? [typeId] : []), ...bound.map(({ workerId }) => workerId)]
  return workerIds.some((workerId) => isOfParty(standIn, { type: '3', typeId: workerId }, account))
}

export const isVisit = ({ projectType }: SpotOrder) => projectType !== '1'

/** The group, the party, the workers bound to it; the customer sees the upstream order, of visits those below. */
export function seesSpotOrder(standIn: StandIn, order: SpotOrder, account: Account) {
  const project = projectNamed(standIn, order.projectId)!
  const share = shareOf(standIn, order)
  return (
    isOfGroup(project, account) ||
    (share !== undefined && isOfParty(standIn, share, account)) ||
    worksOn(standIn, order, account) ||
    ((order.type === '1' || isVisit(order)) && isOfCustomer(standIn, project, account))
  )
}

/** The user's part in a visit: "1" does the work, "2" is the customer, "3" sends the workers; staff only watch. */
export function authorityOf(standIn: StandIn, order: SpotOrder, account: Account) {
  if (isOfCustomer(standIn, projectNamed(standIn, order.projectId)!, account)) return '2'
  if (worksOn(standIn, order, account)) return '1'
  const share = shareOf(standIn, order)
  return share && isOfParty(standIn, share, account) ? '3' : ''
}

/** How long it is until the agreed visit, or until the work has to be finished. */
function timeLeft({ yuyueTime, wxStatus }: SpotOrder, endTime: string) {
  if (['9', '10'].includes(wxStatus!)) return ''
  const events = { 上门: yuyueTime, 竣工: `${endTime} 23:59:59` }
  for (const [event, time] of Object.entries(events)) {
    const hours = time ? (Date.parse(`${time.replace(' ', 'T')}+08:00`) - Date.now()) / 3_600_000 : 0
    const days = Math.floor(hours / 24)
    if (hours > 0) return `距${event}还有${days ? `${days}天` : ''}${Math.floor(hours % 24)}小时`
  }
  return ''
}

/** The order as the server answers it to the user, with its project. */
export function spotOrderRecord(standIn: StandIn, order: SpotOrder, account: Account) {
  const project = projectNamed(standIn, order.projectId)!
  const about = projectRecord(standIn, project)
  const share = shareOf(standIn, order)
  const maintenance = maintenanceNamed(standIn, order.orderMaintenanceId)
  // Maintenance comes to a finished project, on a day of its own.
  const day = maintenance?.doorTime.slice(0, 10)
  const { startTime, endTime } = day ? { startTime: day, endTime: day } : about
  const isOver = order.constructionStatus === '4' && !isInWarranty(project)
  // What a party is paid is nothing for the customer, nor for the workers it sends.
  const readsPrice = share && (isOfGroup(project, account) || isOfParty(standIn, share, account))
  return {
    ...order,
    constructionStatus: isOver ? '5' : order.constructionStatus,
    projectCode: about.projectCode,
    projectAddress: about.address,
    projectName: about.projectName,
    // Maintenance is priced by each party's quotation alone.
    contractAmount: share
      ? (readsPrice && priceOf(standIn, share)) || ''
      : maintenance
        ? ''
        : about.contractAmount,
    headName: about.projectDirectorName,
    headPhone: about.projectDirectorPhone,
    busProject: { startTime, endTime },
    authorityType: authorityOf(standIn, order, account),
    ...(isVisit(order) && { distanceDateTime: timeLeft(order, endTime) }),
  }
}

/** Brings awarded work to the site: an order for each party, below the one of the project or the request. */
export function startWork(standIn: StandIn, bidOrder: BidOrder, subs: BidOrderSub[]) {
  const { spotOrders } = standIn
  const { orderMaintenanceId, projectType, yuyueTime } = bidOrder
  const projectId = maintenanceNamed(standIn, orderMaintenanceId)?.projectId ?? bidOrder.projectId!
  const start = {
    projectId,
    projectType,
    orderMaintenanceId,
    constructionStatus: '1',
    settleStatus: '1',
    isEvaluate: '1',
  }
  let upstream = spotOrders.find(
    (one) => one.type === '1' && one.projectId === projectId && one.orderMaintenanceId === orderMaintenanceId,
  )
  if (!upstream) {
    const { customerId } = projectNamed(standIn, projectId)!
    upstream = { ...start, id: nextId(standIn.spotOrders), type: '1', typeId: customerId }
    spotOrders.unshift(upstream)
  }
  // A repair that was given back begins anew; whoever joins running or accepted work changes nothing for the customer.
  const isGivenBack = spotOrders.every(({ pid, wxStatus }) => pid !== upstream.id || wxStatus === '10')
  if (isGivenBack) upstream.constructionStatus = '1'
  for (const sub of subs) {
    const order = {
      ...start,
      id: nextId(standIn.spotOrders),
      type: sub.type === '3' ? '3' : '2',
      typeId: sub.typeId,
      pid: upstream.id,
      bidOrderSubId: sub.id,
      ...(projectType !== '1' && { wxStatus: '7', yuyueTime }),
    }
    spotOrders.unshift(order)
    if (bidOrder.payWay === '2' && sub.type !== '3') contractWork(standIn, order, sub)
  }
}

/** The parties' orders of a project at the moment when its customer leaves something out. */
export interface Works {
  /** Those that have less to do from then on. */
  unfinished: number[]
  /** Those that have done all they were awarded. */
  finished: number[]
}

export function worksFor({ spotOrders }: StandIn, { projectId }: Project): Works {
  const works = spotOrders
    .filter((order) => order.projectId === projectId && order.type !== '1' && !order.orderMaintenanceId)
    .filter(({ constructionStatus }) => constructionStatus)
  return {
    unfinished: works.filter((order) => !isDone(order)).map(({ id }) => id),
    finished: works.filter(isDone).map(({ id }) => id),
  }
}

const upstreamOf = (standIn: StandIn, { pid }: SpotOrder) =>
  pid === undefined ? undefined : spotOrderNamed(standIn, pid)

/** What the customer has ordered in the mall follows the work for it; other addresses of the order have their own. */
function moveOrdered(standIn: StandIn, { opOrderSubId }: Project, status: string) {
  const ordered = subOrderNamed(standIn, opOrderSubId)
  if (ordered) ordered.status = status
}

/** The first worker is on site. */
export function beginWork(standIn: StandIn, order: SpotOrder) {
  for (const one of [order, upstreamOf(standIn, order)])
    if (one?.constructionStatus === '1') one.constructionStatus = '2'
  if (order.projectType === '2') return
  const project = projectNamed(standIn, order.projectId)!
  if (project.status !== '0') return
  project.status = '1'
  moveOrdered(standIn, project, '6')
}

function finishProject(standIn: StandIn, project: Project) {
  project.status = '2'
  if (project.projectType === '1') project.state = '0'
  moveOrdered(standIn, project, '7')
  settleProject(standIn, project)
}

const isDone = ({ constructionStatus }: SpotOrder) => Number(constructionStatus) > 2

/** After visits the upstream order is finished with the last one below it; returned ones don't count. */
export function finishUpstream(standIn: StandIn, order: SpotOrder) {
  const upstream = upstreamOf(standIn, order)
  const below = standIn.spotOrders.filter(({ pid, wxStatus }) => pid === order.pid && wxStatus !== '10')
  const isAllDone = below.length > 0 && below.every(isDone)
  if (upstream && !isDone(upstream) && isVisit(order) && isAllDone) finishWork(standIn, upstream)
}

/** Lets a party be paid for what it has finished; for maintenance once its quotation is agreed, too. */
export function billShare(standIn: StandIn, order: SpotOrder) {
  const share = shareOf(standIn, order)
  const isAgreed = order.projectType !== '2' || share?.wbAuditFlag === '5'
  if (share && isAgreed && order.constructionStatus === '3') settleShare(standIn, order, share)
}

/** The work of an order is done and accepted. */
export function finishWork(standIn: StandIn, order: SpotOrder) {
  const { spotOrders } = standIn
  order.constructionStatus = '3'
  if (order.type !== '1') {
    billShare(standIn, order)
    return finishUpstream(standIn, order)
  }
  const maintenance = maintenanceNamed(standIn, order.orderMaintenanceId)
  if (maintenance) {
    maintenance.status = '3'
    return
  }
  const project = projectNamed(standIn, order.projectId)!
  finishProject(standIn, project)
  // A change ends with its main project.
  for (const change of changesOf(standIn, project)) {
    finishProject(standIn, change)
    for (const one of spotOrders)
      if (one.projectId === change.projectId && one.projectType === '1') {
        one.constructionStatus = '3'
        billShare(standIn, one)
      }
  }
}

/** Work that nobody does. */
export function endWork(standIn: StandIn, order: SpotOrder) {
  order.constructionStatus = ''
  dropContract(standIn, order)
}

/** A project needs nobody any more: what was sent out for it is taken back before the work begins. */
export function callOff(standIn: StandIn, project: Project) {
  project.status = '4'
  cancelBids(standIn, project.projectId)
  for (const order of standIn.spotOrders) {
    if (order.projectId !== project.projectId) continue
    endWork(standIn, order)
    if (order.wxStatus) Object.assign(order, { wxStatus: '10', sftdReason: '客户已退货' })
  }
}

/** The settlement is complete; the warranty begins, which maintenance has none of. */
export function settleWork(order: SpotOrder) {
  order.settleStatus = '2'
  if (order.projectType !== '2') order.constructionStatus = '4'
}

/** Where the orders of a project or a maintenance request stand. */
const samples: { of: number[]; constructionStatus: string; settleStatus?: string }[] = [
  { of: [407, 410, 442, 443, 445, 446, 447, 450, 465], constructionStatus: '1' },
  { of: [408, 409, 444, 448, 467], constructionStatus: '2' },
  {
    of: [420, 421, 422, 423, 424, 425, 426, 427, 449, 451, 452, 453, 454, 455, 456, 469],
    constructionStatus: '3',
  },
  { of: [428, 429, 438, 439], constructionStatus: '4', settleStatus: '2' },
]

/** What a visit holds in each of its states. */
const visits: Record<string, Partial<SpotOrder>> = {
  2: { kfqryyTime: '2026-12-28 09:30:00' },
  3: { kfqrbgTime: '2026-12-26 14:00:00', changeReason: '2', changeReasonRemark: '配件明日到货' },
  4: { ysImgs: '/files/sample/case-corridor.svg' },
  5: { sfgqReason: '等待物业开通货梯' },
  6: { sfyyycReason: '客户电话无人接听' },
  9: { ysImgs: '/files/sample/case-pantry.svg', acceptedTime: '2026-12-24 17:00:00' },
  10: { sftdReason: '需更换整张地毯，超出维修范围', constructionStatus: '' },
}
const agreed = { yuyueTime: '2026-12-24 09:30:00', yuyueNumber: 1 }

const visitOf = (id: number) => {
  const wxStatus = id > 441 && id < 451 ? String(id - 440) : ({ 465: '7', 467: '8' }[id] ?? '9')
  return { wxStatus, ...visits[wxStatus], ...(['4', '8', '9'].includes(wxStatus) && agreed) }
}

/** The upstream order has the number of its project or request and a 0, a party's that of its sub-order. */
export function createSpotOrders(standIn: StandIn) {
  const { bidOrderSubs, spotOrders } = standIn
  for (const { of, constructionStatus, settleStatus = '1' } of samples) {
    for (const id of of) {
      const { projectType, orderMaintenanceId, yuyueTime, ...bidOrder } = bidOrderNamed(standIn, id)!
      const projectId = maintenanceNamed(standIn, orderMaintenanceId)?.projectId ?? bidOrder.projectId!
      const common = {
        projectId,
        projectType,
        orderMaintenanceId,
        constructionStatus,
        settleStatus,
        isEvaluate: settleStatus,
      }
      const { customerId, endTime } = projectNamed(standIn, projectId)!
      const isRepaired = projectType === '0' && Number(constructionStatus) > 2
      spotOrders.push({ ...common, id: 10 * id, type: '1', typeId: customerId })
      for (const sub of bidOrderSubs.filter(({ bidOrderId }) => bidOrderId === id)) {
        spotOrders.push({
          ...common,
          id: sub.id,
          type: sub.type === '3' ? '3' : '2',
          typeId: sub.typeId,
          pid: 10 * id,
          bidOrderSubId: sub.id,
          ...(projectType !== '1' && { yuyueTime, ...visitOf(id) }),
          ...(isRepaired && { yuyueTime, acceptedTime: `${endTime} 17:00:00` }),
        })
      }
    }
  }
}
