/*
 * Answers the issuer's requests about bid orders, reading and changing the shared orders and
 * sub-orders in place. Dispatch issues an order at status "6", and it reaches "7" once a party
 * takes it. From there a project's order goes through evaluation, which hands the award in for
 * approval and leaves the rest to the approval's callbacks, while maintenance goes through
 * evaluation2, which awards at once. Both ways end in startWork. Cancelling, sending again and
 * awarding pass through the same check, which locks an order while its award is in approval.
 */
import { readFile } from 'node:fs/promises'
import { approvalCalls } from '../approvals'
import { actsForGroup, isOfGroup } from '../departments'
import { cents } from '../money'
import { maintenanceNamed } from '../operations/maintenance'
import { canBeGivenTo, isOfParty } from '../partners/partners'
import { projectNamed, projectRecord } from '../projects/projects'
import { search } from '../records'
import { seesRecordsOf } from '../reports/siteRecords'
import { spotOrderNamed, startWork, workOf } from '../site/spotOrders'
import { mayBind } from '../site/workers'
import { body, bodyRows, data, ok, refuse, same, type Call, type StandIn } from '../standIn'
import {
  bidOrderNamed,
  bidOrderRecord,
  bidOrderSubNamed,
  issue,
  seesBidOrder,
  offerSubmission,
  priceOf,
  subsOf,
  type BidOrder,
} from './orders'

/** The states that the tabs of the issuer's lists show. */
const tabs: Record<string, string[]> = { 3: ['5', '6', '7'], 4: ['8'], 5: ['9'] }

/**
 * Text that is missing, malformed or not a JSON array counts as an empty list, so dispatch answers
 * with its refusal for missing parties instead of failing.
 */
const parties = (text: unknown) => {
  try {
    const rows: unknown = JSON.parse(String(text))
    return Array.isArray(rows) ? (rows as { type: string; typeId: number }[]) : []
  } catch {
    return []
  }
}

/** What the award fixes of the contract. */
const contractFields =
  `orderCode datetime cgfCompanyName cgfAddress cgfConcatName cgfConcatTel cgfConcatEmail gyfCompanyName gyfAddress
  gyfConcatName gyfConcatTel gyfConcatEmail startTime endTime period rate totalPrice payWay`.split(/\s+/)

/** Bid orders from the issuer's side: sent out, awarded or confirmed, sent again or cancelled. */
export function issuerCalls(standIn: StandIn) {
  const { app, bidOrders } = standIn
  const resource = '/bid/bidorder'
  const ofGroup = (c: Call) => bidOrders.filter((order) => isOfGroup(order, c.get('account')))

  app.get(`${resource}/list`, (c) => {
    // These three have meanings of their own and are kept out of the general search. A
    // projectTypeType of "2" keeps maintenance only, another value keeps everything but
    // maintenance. A statusType without an entry in tabs leaves the status unfiltered, while "3"
    // keeps orders at "5", "6" and "7".
    const { statusType = '', typeDispatch, projectTypeType, ...query } = c.req.query()
    return search(
      c,
      ofGroup(c)
        .filter((order) => !typeDispatch || order.typeDispatch === typeDispatch)
        .filter(({ projectType }) => !projectTypeType || (projectType === '2') === (projectTypeType === '2'))
        .filter(({ status }) => tabs[statusType]?.includes(status) ?? true)
        .map((order) => bidOrderRecord(standIn, order)),
      query,
    )
  })

  // The won orders, with the party that buys for them.
  app.get(`${resource}/list2`, (c) => {
    const { type, ...query } = c.req.query()
    const account = c.get('account')
    return search(
      c,
      bidOrders
        .filter(({ status, projectId }) => status === '8' && projectId)
        .flatMap((order) => {
          // Returning an empty list drops the order, so one pass both filters and maps. The type
          // asked for is compared with the winner's, not with the order's.
          const sub = bidOrderSubNamed(standIn, order.bidOrderSub)
          if (!sub || (type && sub.type !== type)) return []
          // The issuer's group sees the row, and so does the winning party, but not the parties
          // that lost.
          if (!isOfGroup(order, account) && !isOfParty(standIn, sub, account)) return []
          const { zbdx: supplierCompanyName, lxr: supplierName, lxdh: supplierPhone } = sub
          return [
            {
              ...order,
              code: `ZB2026${order.id}`,
              hbPrice: priceOf(standIn, sub),
              supplierCompanyName,
              supplierName,
              supplierPhone,
            },
          ]
        }),
      query,
    )
  })

  // The digits-only pattern keeps this route from catching named paths such as list and list2.
  app.get(`${resource}/:id{[0-9]+}`, (c) => {
    const order = bidOrderNamed(standIn, c.req.param('id'))
    const account = c.get('account')
    if (!order || !seesBidOrder(standIn, order, account)) return refuse(c, '派单不存在')
    const record = bidOrderRecord(standIn, order)
    // A party gets the order alone; the shares and offers of the other parties are added for the
    // issuer's group only.
    if (!isOfGroup(order, account)) return data(c, record)
    // The status has to be checked too, since bidOrderSub is already filled while an award is
    // still in approval.
    const winner = order.status === '8' && bidOrderSubNamed(standIn, order.bidOrderSub)
    return data(c, {
      ...record,
      bidOrderSubList: subsOf(standIn, order),
      bidOrderSubObj: winner ? { ...winner, hbPrice: priceOf(standIn, winner) } : undefined,
    })
  })

  app.get(`${resource}/hbData/:id`, (c) => {
    const order = bidOrderNamed(standIn, c.req.param('id'))
    const account = c.get('account')
    const winner = bidOrderSubNamed(standIn, order?.bidOrderSub)
    // What a party has offered is nothing for the others.
    const isOwn = winner && isOfParty(standIn, winner, account)
    if (!order || !(isOwn || isOfGroup(order, account))) return refuse(c, '派单不存在')
    return data(c, { ...order, hbData: winner?.hbData })
  })

  // What the work on site has to keep to. What it costs is nothing for customers and workers.
  app.get(`${resource}/getDetailBySpotOrderId/:id`, (c) => {
    const spotOrder = spotOrderNamed(standIn, c.req.param('id'))
    const account = c.get('account')
    if (!spotOrder || !(seesRecordsOf(standIn, spotOrder, account) || mayBind(standIn, spotOrder, account)))
      return refuse(c, '现场订单不存在')
    const order = bidOrderNamed(standIn, workOf(standIn, spotOrder)?.bidOrderId)
    if (!order) return ok(c)
    // JSON.stringify leaves out keys that are undefined, so nkFeeList disappears from the text
    // altogether.
    const zbData = JSON.stringify({ ...JSON.parse(order.zbData), nkFeeList: undefined })
    return data(c, { id: order.id, zbData })
  })

  app.get(`${resource}/project/:projectId`, (c) => {
    const project = projectNamed(standIn, c.req.param('projectId'))
    if (!project || !isOfGroup(project, c.get('account'))) return refuse(c, '项目不存在')
    const { projectDirectorName, projectDirectorPhone, projectDirectorEmail, startTime } = projectRecord(
      standIn,
      project,
    )
    return data(c, {
      cgfCompanyName: '上海Velmora场所服务有限公司',
      cgfAddress: '上海市浦东新区世纪大道88号',
      address: '上海市浦东新区世纪大道88号',
      startTime,
      projectDirectorName,
      projectDirectorPhone,
      projectDirectorEmail,
    })
  })

  app.post(`${resource}/getPdf`, async () => {
    // The path is resolved from this module, so it does not depend on the directory the process
    // was started in.
    const document = await readFile(new URL('../assets/pictures/tender.pdf', import.meta.url))
    return new Response(new Uint8Array(document), { headers: { 'Content-Type': 'application/pdf' } })
  })

  app.post(`${resource}/dispatch`, async (c) => {
    const sent = await body<BidOrder>(c)
    const account = c.get('account')
    const chosen = parties(sent.zbdxData)
    const maintenance = maintenanceNamed(standIn, sent.orderMaintenanceId)
    // The project of a maintenance request takes precedence over the one that the form names.
    const project = projectNamed(standIn, maintenance?.projectId ?? sent.projectId)
    if (!project || !actsForGroup(project, account)) return refuse(c, '请选择项目')
    // A request can be dispatched only at "1", and dispatching moves it to "2", so it cannot go
    // out twice. Work for a project needs the project at "0" or "1".
    if (maintenance ? maintenance.status !== '1' : !['0', '1'].includes(project.status))
      return refuse(c, '当前状态不能派单')
    // The length is checked separately because every() is true for an empty list.
    if (!chosen.length || !chosen.every((party) => canBeGivenTo(standIn, party)))
      return refuse(c, '下游名称不能为空')
    const { regionDeptId, areaDeptId } = project
    // Empty fields are dropped so that they cannot overwrite the defaults below: a nodeSelect sent
    // as null ends up as ''.
    const known = Object.fromEntries(
      Object.entries(sent).filter(([, value]) => value !== null && value !== ''),
    )
    // The order of the keys matters. What stands before the sent fields is a default that the form
    // may replace; what stands after them is fixed here, whatever the form says. Maintenance
    // starts with auditFlag "1" and can therefore be cancelled straight away, while a project's
    // order gets it only when a party takes the work.
    issue(
      standIn,
      {
        nodeSelect: '',
        zbData: '{}',
        projectName: '',
        zbdxData: '',
        ...known,
        regionDeptId,
        areaDeptId,
        typeDispatch: '2',
        auditFlag: maintenance ? '1' : '',
        projectType: maintenance ? '2' : project.projectType,
        signatureFile: '/files/sample/safety-rules.pdf',
      },
      chosen,
    )
    if (maintenance) maintenance.status = '2'
    return ok(c)
  })

  /** The order that the issuer may act on now. */
  const actionable = (c: Call, id: unknown, states = ['7']) => {
    const order = bidOrderNamed(standIn, id)
    const account = c.get('account')
    const may = order && actsForGroup(order, account)
    // During approval auditFlag is "0", so the order can be neither cancelled nor awarded a second
    // time.
    return may && states.includes(order.status) && order.auditFlag === '1' ? order : undefined
  }

  // Work for a project goes out again to the same party, maintenance is cancelled.
  app.put(`${resource}/failSoldAuction`, async (c) => {
    const { id } = await body<BidOrder>(c)
    const isMaintenance = bidOrderNamed(standIn, id)?.projectType === '2'
    // Maintenance may be cancelled before anyone has taken it; a project's order has to be at "7".
    const order = actionable(c, id, isMaintenance ? ['5', '6', '7'] : ['7'])
    if (!order) return refuse(c, '当前状态不能操作')
    Object.assign(order, { status: isMaintenance ? '9' : '6', auditFlag: '' })
    // Every share goes along with the order: "6" closes it, "3" lets the party take the work
    // again.
    for (const sub of subsOf(standIn, order)) sub.status = isMaintenance ? '6' : '3'
    const maintenance = maintenanceNamed(standIn, order.orderMaintenanceId)
    // Back at "1", the maintenance request can be dispatched anew.
    if (maintenance) maintenance.status = '1'
    return ok(c)
  })

  /** The winner, and the total that it is awarded the work for. */
  const awardOf = ({ bidOrderSub, totalPrice }: BidOrder) => {
    // Needs bidOrderSub to be set, which is why evaluation and the samples below fill it before
    // the approval begins.
    const winner = bidOrderSubNamed(standIn, bidOrderSub)!
    // A total that comes out as 0 or not a number gives way to the winner's own offer.
    return { winner, hbPrice: cents(Number(totalPrice)) || winner.hbPrice }
  }
  const awards = approvalCalls(standIn, resource, {
    type: 7,
    rows: bidOrders,
    id: 'id',
    name: ({ projectName }) => `${projectName}定标`,
    shown(order) {
      const { winner, hbPrice } = awardOf(order)
      // The rate is a fraction here and becomes a percentage on the way: 0.09 is shown as 9, and a
      // guide price of 1000 as 1090. The awarded total replaces the offer's hbPrice.
      return { ...offerSubmission(standIn, winner, Number(order.rate) || winner.taxRate), hbPrice }
    },
    chain: ['region', 'deputy_manager'],
    onTurn: (order) => void (order.auditFlag = '0'),
    onApproved(order) {
      const { winner, hbPrice } = awardOf(order)
      // priceOf later reads zbjgPrice as what the winner is paid.
      Object.assign(order, { status: '8', auditFlag: '', zbjgPrice: hbPrice })
      // Comparing by identity works because both lookups return the same objects from the shared
      // array.
      for (const sub of subsOf(standIn, order)) sub.status = sub === winner ? '5' : '6'
      startWork(standIn, order, [winner])
    },
    // The status stays at "7", so with auditFlag "1" the issuer can choose again.
    onRefused: (order) => void Object.assign(order, { auditFlag: '1', bidOrderSub: '' }),
  })
  // Sample orders whose award is already in approval get their first party as winner, so each of
  // them needs at least one share.
  for (const order of bidOrders) {
    if (order.status !== '7' || order.auditFlag !== '0') continue
    order.bidOrderSub = subsOf(standIn, order)[0]!.id
    awards.sample(order, '2026-12-23 16:05:00', { region: '0' })
  }

  app.put(`${resource}/evaluation`, async (c) => {
    const sent = await body<BidOrder & { userId: unknown }>(c)
    const order = actionable(c, sent.id)
    const sub = bidOrderSubNamed(standIn, sent.bidOrderSub)
    if (!order || order.projectType === '2') return refuse(c, '当前状态不能定标')
    // This also refuses an unknown sub-order and one that belongs to another order.
    if (sub?.bidOrderId !== order.id || sub.status !== '4') return refuse(c, '请选择已接单的下游')
    if (!['1', '2'].includes(sent.payWay ?? '')) return refuse(c, '请选择结算方式')
    const before = { ...order }
    // Only the listed fields are taken from the form, and those it leaves out keep the order's
    // value.
    Object.assign(
      order,
      Object.fromEntries(contractFields.map((field) => [field, sent[field] ?? order[field]])),
    )
    order.bidOrderSub = sub.id
    // The approval reads winner, rate and total from the order itself, so they have to be written
    // before it is handed in.
    if (awards.handIn(order, c.get('account'), { userId: sent.userId ?? '' })) return ok(c)
    Object.assign(order, before)
    return refuse(c, '请选择审批人')
  })

  app.put(`${resource}/evaluation2`, async (c) => {
    const sent = await bodyRows<Partial<BidOrder>>(c)
    // Each row names one winner, and the first row decides which order is meant.
    const order = actionable(c, sent[0]?.id)
    if (order?.projectType !== '2') return refuse(c, '当前状态不能确定')
    const subs = subsOf(standIn, order).filter(
      ({ id, status }) => status === '4' && sent.some(({ bidOrderSub }) => same(bidOrderSub, id)),
    )
    // One bad row refuses the whole request. Three rows of which one names a party that has not
    // taken the work leave two shares, and so do three rows that name one share twice.
    if (subs.length < sent.length) return refuse(c, '请选择已接单的下游')
    // The order has room for one sub-order only, so the first winner stands for all.
    Object.assign(order, { status: '8', auditFlag: '', payWay: '1', bidOrderSub: subs[0]!.id })
    // All shares are closed first and the winners reopened after that; the other way round the
    // winners would be lost.
    for (const sub of subsOf(standIn, order)) sub.status = '6'
    // With "0" the winner still has its quotation to write.
    for (const sub of subs) Object.assign(sub, { status: '5', wbAuditFlag: '0' })
    startWork(standIn, order, subs)
    return ok(c)
  })
}
