/*
 * Registers the routes by which a party handles its share of a bid order: listing, applying,
 * taking or turning down work, signing and quoting for maintenance. Three of the four PUT routes
 * go through `step`, which finds the sub-order and checks that it is the caller's own before the
 * handler looks at statuses. A sub-order and its order carry separate statuses, so the handlers
 * for applying, taking and turning down test both. A quotation then passes to the approval calls,
 * which share `wbAuditFlag` with the quoting route as their common state.
 */
import type { Account } from '../accounts'
import { approvalCalls } from '../approvals'
import { isOfGroup } from '../departments'
import { cents } from '../money'
import { isOfParty } from '../partners/partners'
import { matches, search } from '../records'
import { billShare } from '../site/spotOrders'
import { body, data, ok, paged, refuse, type Call, type StandIn } from '../standIn'
import {
  bidOrderNamed,
  bidOrderRecord,
  bidOrderSubNamed,
  subRecord,
  subsOf,
  take,
  type BidOrderSub,
} from './orders'

/** The parties' side: they apply, take, refuse, sign, and quote for maintenance. */
export function partyCalls(standIn: StandIn) {
  const { app, bidOrderSubs } = standIn
  const resource = '/bid/bidordersub'
  const isOwn = (sub: BidOrderSub, account: Account) => isOfParty(standIn, sub, account)
  // The assertion relies on the order of a sub-order being present; handlers read its fields
  // without a further check.
  const orderOf = ({ bidOrderId }: BidOrderSub) => bidOrderNamed(standIn, bidOrderId)!
  const sees = (sub: BidOrderSub, account: Account) => isOwn(sub, account) || isOfGroup(orderOf(sub), account)

  app.get(`${resource}/list`, (c) => {
    // The three named parameters are taken out because `matches` compares the rest with the order.
    // '1' is the default status and lets all statuses through. A `projectTypeType` of '2' keeps
    // projects of type '2', while another non-empty value keeps all the rest, so '1' also finds
    // type '0'.
    const { statusType = '1', typeDispatch, projectTypeType, ...query } = c.req.query()
    return paged(
      c,
      bidOrderSubs
        .filter((sub) => isOwn(sub, c.get('account')))
        .filter(({ status }) => statusType === '1' || status === statusType)
        .map((sub) => subRecord(standIn, sub))
        .filter(({ bidOrder }) => !typeDispatch || bidOrder.typeDispatch === typeDispatch)
        .filter(
          ({ bidOrder }) => !projectTypeType || (bidOrder.projectType === '2') === (projectTypeType === '2'),
        )
        .filter(({ bidOrder }) => matches(bidOrder, query)),
    )
  })

  const ofOrder = (c: Call) => {
    // An unknown order or an account outside its group yields an empty list, not a refusal.
    const order = bidOrderNamed(standIn, c.req.query('bidOrderId'))
    return order && isOfGroup(order, c.get('account')) ? subsOf(standIn, order) : []
  }
  app.get(`${resource}/list2`, (c) => {
    // Here a missing status means all of them, and '1' is compared literally, unlike in the
    // party's own list.
    const { statusType } = c.req.query()
    return paged(
      c,
      ofOrder(c)
        .filter(({ status }) => !statusType || status === statusType)
        .map((sub) => subRecord(standIn, sub)),
    )
  })
  app.get(`${resource}/list4`, (c) => {
    const rows = ofOrder(c).filter(({ status }) => status === '5')
    return ok(c, { rows, total: rows.length })
  })
  // Whoever works on a project can receive goods for it.
  app.get(`${resource}/list3`, (c) => {
    // Project number and name belong to the order, not to the sub-order, so they are tested here
    // and kept out of the query for `search`. An empty name matches every project.
    const { projectId, projectName = '', ...query } = c.req.query()
    return search(
      c,
      bidOrderSubs
        .filter((sub) => sub.status === '5' && isOfGroup(orderOf(sub), c.get('account')))
        .filter((sub) => !projectId || String(orderOf(sub).projectId) === projectId)
        .filter((sub) => orderOf(sub).projectName.includes(projectName))
        .map((sub) => ({ ...sub, typeid: sub.typeId })),
      query,
    )
  })

  // The digits-only pattern keeps this route from catching paths such as `list3`.
  app.get(`${resource}/:id{[0-9]+}`, (c) => {
    const sub = bidOrderSubNamed(standIn, c.req.param('id'))
    return sub && sees(sub, c.get('account')) ? data(c, subRecord(standIn, sub)) : refuse(c, '工单不存在')
  })

  /** Runs a step of the party's own sub-order, with what it may change of it. */
  const step = (run: (sub: BidOrderSub, sent: Partial<BidOrderSub>) => string | void) => async (c: Call) => {
    // A text returned by `run` becomes the refusal, and nothing returned means success. Changes
    // are not rolled back, so a handler must finish its checks before it changes the sub-order.
    const sent = await body<BidOrderSub>(c)
    const sub = bidOrderSubNamed(standIn, sent.id)
    if (!sub || !isOwn(sub, c.get('account'))) return refuse(c, '工单不存在')
    const refusal = run(sub, sent)
    return refusal ? refuse(c, refusal) : ok(c)
  }

  app.put(
    `${resource}/application`,
    step((sub) => {
      // Only the share moves on, from '2' to '3'; the order stays at '5'.
      if (sub.status !== '2' || orderOf(sub).status !== '5') return '当前状态不能报名'
      sub.status = '3'
    }),
  )

  app.put(
    `${resource}/callback`,
    step((sub, sent) => {
      const { status, projectType, typeDispatch } = orderOf(sub)
      // Work of type '2' can still be taken when its order has reached '7'; other work only at
      // '6'.
      const isOpen = status === '6' || (projectType === '2' && status === '7')
      if (sub.status !== '3' || typeDispatch !== '2' || !isOpen) return '当前状态不能接单'
      // What is not sent falls back on what is stored, so a signature saved beforehand is enough
      // here.
      const { hbData = sub.hbData, qianming = sub.qianming } = sent
      if (projectType === '2') {
        const { wbAcceptanceType = orderOf(sub).wbAcceptanceType as string } = sent
        return take(standIn, sub, { hbData, wbAcceptanceType })
      }
      const { hzjPrice, qdPrice, taxRate } = sent
      // The check below turns down both 0 and NaN, so a missing or unreadable price does not get
      // through as an offer.
      const hbPrice = cents(Number(sent.hbPrice))
      if (!hbPrice || !qianming) return '请签名并填写报价后提交'
      // The file comes from the order and not from the request, so the party cannot substitute its
      // own.
      const { signatureFile } = orderOf(sub) as { signatureFile?: string }
      take(standIn, sub, { hbData, qianming, hzjPrice, qdPrice, taxRate, hbPrice, signatureFile })
    }),
  )

  // The signature before the offer, and the quotation for maintenance.
  app.put(
    resource,
    step((sub, { qianming, wbPrice, wbFile, wbAuditFlag }) => {
      // Without the flag '1' this only saves the signature, whatever the status. `void` makes the
      // result undefined, which `step` takes as success.
      if (wbAuditFlag !== '1') return void (sub.qianming = qianming ?? sub.qianming)
      // A quotation can be sent first at '0' and again at '6', after a refusal. A missing flag
      // becomes an empty text and is turned down.
      if (sub.status !== '5' || !['0', '6'].includes(sub.wbAuditFlag ?? '')) return '当前状态不能报价'
      Object.assign(sub, { wbPrice: cents(Number(wbPrice)), wbFile, wbAuditFlag })
    }),
  )

  app.put('/bid/bidorder/failSoldAuctionByUser', async (c) => {
    const order = bidOrderNamed(standIn, (await body(c)).id)
    // The request names the order, not the share, so the share is looked up here instead of
    // through `step`.
    const sub = order && subsOf(standIn, order).find((one) => isOwn(one, c.get('account')))
    if (!order || !sub) return refuse(c, '派单不存在')
    if (sub.status !== '3' || order.status !== '6' || order.projectType === '2')
      return refuse(c, '当前状态不能拒单')
    sub.status = '6'
    order.status = '9'
    return ok(c)
  })

  const quotations = approvalCalls(standIn, resource, {
    type: 28,
    rows: bidOrderSubs,
    id: 'id',
    name: (sub) => `${orderOf(sub).projectName}维保报价：${sub.zbdx}`,
    shown: (sub) => ({ ...bidOrderRecord(standIn, orderOf(sub)), bidOrderSubObj: sub }),
    chain: ['area', 'region', 'deputy_manager'],
    // Only a quotation the party has sent, at '1', can enter approval, and only by the order's
    // group.
    mayOffer: (sub, account) => sub.wbAuditFlag === '1' && isOfGroup(orderOf(sub), account),
    // Turn 1 gives '2', which the sample answers below pair with the area's open answer; the next
    // turns give '3' and '4'.
    onTurn: (sub, turn) => void (sub.wbAuditFlag = String(turn + 1)),
    onApproved(sub) {
      sub.wbAuditFlag = '5'
      // Without a spot order for this share, approval changes the flag alone.
      const work = standIn.spotOrders.find(({ bidOrderSubId }) => bidOrderSubId === sub.id)
      if (work) billShare(standIn, work)
    },
    onRefused: (sub) => void (sub.wbAuditFlag = '6'),
    // Revoking leads back to '1', from where it can be offered again without a new quotation; a
    // refusal at '6' needs one.
    onRevoked: (sub) => void (sub.wbAuditFlag = '1'),
  })
  const answers: Record<string, Record<string, string>> = {
    2: { area: '0' },
    3: { area: '1', region: '0' },
    4: { area: '1', region: '1', deputy_manager: '0' },
    5: { area: '1', region: '1', deputy_manager: '1' },
    6: { area: '2 单价高于年度协议' },
  }
  // This runs once, while the routes are registered, so the sub-orders must be filled in before.
  // Flags without an entry, such as '0' and '1', get no sample approval.
  for (const sub of bidOrderSubs) {
    const given = answers[sub.wbAuditFlag ?? '']
    if (given) quotations.sample(sub, '2026-12-22 17:30:00', given)
  }
}
