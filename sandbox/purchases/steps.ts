/*
 * Serves the life of a purchase order, which is raised, approved, and then taken step by step to
 * completion or cancelled. The POST call stores it with status '0', the approval at the end moves
 * it to '1', and the PUT call follows the steps table from there. Seeing an order and holding the
 * digit for a step are separate checks, and PUT makes both.
 */
import { approvalCalls } from '../approvals'
import { settlePurchase } from '../contracts/handOvers'
import { isOfGroup } from '../departments'
import { cents, total } from '../money'
import { canBeGivenTo } from '../partners/partners'
import { projectNamed } from '../projects/projects'
import { readCalls } from '../records'
import { body, data, nextId, now, ok, personOf, refuse, type StandIn } from '../standIn'
import { authorityOf, buyOrderRecord, seesBuyOrder, type BuyOrder } from './orders'
import { parse } from './quotes'

interface Step {
  /** The state before it, and the digit of who may take it. */
  from: string
  digit: string
  /** What the step brings; the order has nothing else changed. */
  brings?: string[]
  /**
   * Must be filled in the request, and are stored like those of brings.
   */
  needs?: string[]
  time?: string
}

/** By the state that the step leads to. */
const steps: Record<string, Step> = {
  2: {
    from: '1',
    digit: '1',
    time: 'jdTime',
    brings: ['supplierTotalPrice', 'supplierRate', 'supplierTaxTotalPrice'],
  },
  3: {
    from: '2',
    digit: '2',
    time: 'fhTime',
    brings: ['deliveryFee', 'deliveryFeeFiles'],
    needs: ['fhShdFile', 'fhClzmFiles'],
  },
  4: { from: '3', digit: '3', time: 'shTime', needs: ['shImgFlies', 'qualityFlag'] },
  5: { from: '4', digit: '4', time: 'qrTime', needs: ['qrShdFiles'] },
  6: { from: '5', digit: '5', time: 'xmzQrTime', brings: ['deliveryFee'], needs: ['qrShdFiles'] },
  7: { from: '1', digit: '7' },
}

const terms = ['receiveWay', 'deliverTime', 'receiveType', 'payWay']

type Line = { totalPrice?: number; taxTotalPrice?: number }
type Lists = Record<'qelmaterialdeptList' | 'qvbasisdeptList' | 'qvsurfacedeptList', Line[]>

/** What an order costs, as its lines say. */
export function pricesOf(cgData: unknown) {
  const { qelmaterialdeptList = [], qvbasisdeptList = [], qvsurfacedeptList = [] } = parse<Lists>(cgData)
  const lines = [...qelmaterialdeptList, ...qvbasisdeptList, ...qvsurfacedeptList]
  const before = total(lines.map(({ totalPrice }) => totalPrice))
  const taxed = total(lines.map(({ taxTotalPrice }) => taxTotalPrice))
  // Rounded to whole percents: 1000 before and 1126 with tax give 0.126, so 0.13, and
  // supplierTaxTotalPrice becomes 1130 while projectTaxTotalPrice stays 1126. A sum of 0 gives
  // rate 0 instead of a division by zero.
  const rate = before ? Math.round((taxed / before - 1) * 100) / 100 : 0
  return {
    projectTotalPrice: before,
    projectRate: rate,
    projectTaxTotalPrice: taxed,
    supplierTotalPrice: before,
    supplierRate: rate,
    supplierTaxTotalPrice: cents(before * (1 + rate)),
  }
}

/** Purchase orders on their way from the project group to the supplier, the receiver and back. */
export function buyOrderCalls(standIn: StandIn) {
  const { app, buyOrders } = standIn
  const resource = '/bid/buyorder'
  // The returned find passes over orders that the account may not see, so PUT answers for them as
  // if they didn't exist.
  const { find } = readCalls(standIn, resource, buyOrders, {
    owns: (order, account) => seesBuyOrder(standIn, order, account),
    join: (order, account) => buyOrderRecord(standIn, order, account),
  })

  app.post(resource, async (c) => {
    const sent = await body<BuyOrder>(c)
    const account = c.get('account')
    const project = projectNamed(standIn, sent.projectId)
    if (!project || !isOfGroup(project, account) || !['0', '1'].includes(project.status))
      return refuse(c, '请选择项目')
    if (!canBeGivenTo(standIn, { type: '2', typeId: sent.supplierId })) return refuse(c, '请选择供应商')
    // A code can serve for one order only, so the same quote isn't ordered twice.
    if (!sent.code || buyOrders.some(({ code }) => code === sent.code)) return refuse(c, '请重新选择供应商')
    if (terms.some((field) => !sent[field])) return refuse(c, '请填写送货与结算方式')
    const id = nextId(buyOrders)
    // A colleague who receives the goods comes under the account's name.
    const colleague = sent.receiveType === '3' && personOf(standIn, sent.receiveTypeId)
    // What was sent goes in first, so the id, status, flag, director and totals below replace any
    // values sent for them; the totals are counted again from cgData.
    buyOrders.unshift({
      ...(sent as BuyOrder),
      id,
      // They are raised among those of won bids.
      source: sent.source ?? '2',
      status: '0',
      auditFlag: '1',
      directorId: account.user.userId,
      ...(colleague && { receiveTypeName: colleague.user.nickName }),
      ...pricesOf(sent.cgData),
    })
    return data(c, id)
  })

  app.put(resource, async (c) => {
    const sent = await body<BuyOrder>(c)
    const order = find(c, sent.id)
    if (!order) return refuse(c, '采购单不存在')
    // The sent status is the wanted state. An order in '1' can go to '2' by its supplier or to '7'
    // by its buyer; '0' and '1' have no entry, so asking for them is refused next.
    const step = steps[sent.status ?? '']
    if (step?.from !== order.status) return refuse(c, '当前状态不能操作')
    const { digit, brings = [], needs = [], time } = step
    if (!authorityOf(standIn, order, c.get('account')).includes(digit))
      return refuse(c, '没有权限操作该采购单')
    if (needs.some((field) => !sent[field])) return refuse(c, '请将信息填写完整')
    // Nothing outside the step's own fields is copied. A field left empty keeps its stored value,
    // while 0 counts as filled, so a deliveryFee of 0 is stored.
    const brought = [...brings, ...needs].filter(
      (field) => ![undefined, null, ''].includes(sent[field] as null),
    )
    Object.assign(order, Object.fromEntries(brought.map((field) => [field, sent[field]])))
    order.status = sent.status!
    if (time) order[time] = now()
    // Comes last, so that the settlement gets the order with its final delivery fee, state and
    // time.
    if (order.status === '6') settlePurchase(standIn, order)
    return ok(c)
  })

  return approvalCalls(standIn, resource, {
    type: 10,
    rows: buyOrders,
    id: 'id',
    name: ({ projectName }) => `${projectName}采购单`,
    chain: ['region', 'deputy_manager'],
    mayOffer: (order, account) =>
      order.status === '0' && order.auditFlag === '1' && authorityOf(standIn, order, account).includes('5'),
    // The flag goes from '1' to '2' and on to '3', or back to '1' when refused. The status is
    // still '0' then, so mayOffer lets the buyer hand the order in again.
    onTurn: (order) => void (order.auditFlag = '2'),
    onApproved: (order) => void Object.assign(order, { status: '1', auditFlag: '3' }),
    onRefused: (order) => void (order.auditFlag = '1'),
  })
}
