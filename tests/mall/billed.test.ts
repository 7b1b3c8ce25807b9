/*
 * Follows the money of a mall order: the bills it gets, how refunds change them, and when it
 * counts as settled. Each test starts on a new server, held in `call`, with `steps` bound to it;
 * the helpers read both variables when they run. `placeSigned` brings an order to the point where
 * both sides have signed, then allocation gives it the project under which its bills are looked
 * up. `award` and `serve` play the side of those who do the work.
 */
import { beforeEach, expect, test } from 'vitest'
import { startServer, type Row } from '../server'
import { stepsOf } from '../steps'

let call: ReturnType<typeof startServer>
let steps: ReturnType<typeof stepsOf>
beforeEach(() => {
  call = startServer()
  steps = stepsOf(call)
})

const file = '/files/sample/quotation.pdf'
const orders = '/opproduct/oporder'
const bills = '/contract/ctorderaccount'

/**
 * The goods are spread last, so a caller can replace the address or the date.
 */
const lineOf = (goods: object) => ({ customerAddressId: 1, expectedTime: '2027-01-05', ...goods })
const ordered = async (id: number) =>
  (await call.rows('customer', '/app/getOrderSubList')).find((one) => one.id === id)! as Row & {
    busProject: { projectId: number }
  }

/** An order whose document the managers have agreed to and both sides have signed. */
async function placeSigned(goods: object, type: 20 | 21) {
  const { data: sheet } = await call('customer', 'POST /app/addOrder', [lineOf(goods)])
  await call('customer', 'POST /app/addOrderServiceForm', { ...sheet, payDeadline: '验收后7日内' })
  // The region agrees and names user 109 for the next turn. The entry of the deputy manager has no
  // second element, so `next` is undefined and the chain ends there.
  for (const [as, next] of [['region', 109], ['deputy_manager']] as const) {
    // Other approvals may be waiting as well, so the right one is found by the order code in its
    // name.
    const waiting = await call.rows(as, `/business/approval/getApprovalList?type=${type}`)
    const { itemId } = waiting.find((one) => String(one.name).includes(sheet.orderCode))!
    await call(as, `POST ${orders}/approvalItemAgree2`, { itemId, userId: next })
  }
  await call('finance_affairs', `POST ${orders}/gsSign`, { id: sheet.orderId, gsUploadSignUrl: file })
  await call('customer', `POST ${orders}/kfSign`, { id: sheet.orderId, kfUploadSignUrl: file })
  return sheet
}

/**
 * Sorted by id, so that the sums compared below do not depend on the order in which the server
 * lists the bills.
 */
const billsOf = async (projectId: number) =>
  (await call.rows('project', `${bills}/list?ctOrderId=${projectId}`)).sort((one, other) => one.id - other.id)
const sumsOf = (rows: Row[]) => rows.map((one) => one.scontractPaymentMoney)
const accountOf = async (projectId: number) =>
  (await call.rows('project', `${bills}/listXmz`)).find((one) => one.ctOrderId === projectId)

test('an order under a contract is billed as that says, and less once goods were given back', async () => {
  // Five sweepers at 12250.
  const { orderId, orderCode } = await placeSigned({ productBrandDetailId: 811, num: 5 }, 21)
  // The order has a single part, whose id is 100 times the order's id plus 1: order 3000 would
  // have part 300001.
  const id = 100 * orderId + 1
  await steps.allocate(id)
  await steps.agreeAllocation(orderCode)
  const { projectId } = (await ordered(id)).busProject
  // Five at 12250 make 61250, billed as 30%, 65% and 5%: 18375, 39812.5 and 3062.5.
  expect(sumsOf(await billsOf(projectId))).toEqual([18375, 39812.5, 3062.5])

  const [first] = await billsOf(projectId)
  expect(await steps.payInFull(first!)).toBe(18375)
  // One goes back: nothing was paid too much yet, so the penalty has a bill of its own.
  expect(await steps.agreeBack(await steps.askBack(id, 1))).toMatchObject({
    breakContractPrice: 612.5,
    actualRefundPrice: 0,
  })
  // The penalty is 5% of the one sweeper given back: 0.05 × 12250 = 612.5.
  expect((await call.rows('customer', '/opproduct/oporderpenaltybill/list'))[0]).toMatchObject({
    orderId,
    breakContractPrice: 612.5,
  })
  // Four sweepers cost 49000. The paid bill stays at 18375, the last one is again 5%, or 2450, and
  // the middle one takes the rest: 49000 − 18375 − 2450 = 28175.
  expect(sumsOf(await billsOf(projectId))).toEqual([18375, 28175, 2450])
  expect(await accountOf(projectId)).toMatchObject({
    contractAmount: 61250,
    changeAmount: -12250,
    settleAmount: 49000,
  })

  // Three more: of the 18375 paid, 12250 are for the last one; the rest comes back without the penalty.
  expect(await steps.agreeBack(await steps.askBack(id, 3))).toMatchObject({
    breakContractPrice: 1837.5,
    actualRefundPrice: 4287.5,
  })
  // Three sweepers cost 36750, with a penalty of 1837.5. Of the 18375 paid, 4287.5 went back and
  // 1837.5 was kept as the penalty, which leaves 12250, the price of the last sweeper. The two
  // open bills are therefore gone.
  expect(sumsOf(await billsOf(projectId))).toEqual([12250])
  const ledger = `/excel/customer/getKeFuFuKuanTongJiExcelList?orderCode=${orderCode}`
  expect(await call.rows('customer', ledger)).toMatchObject([
    { progressivePayment: 12250, progressivePaymentScale: '100%' },
  ])
  expect(await ordered(id)).toMatchObject({ status: '5', settleStatus: '2' })
})

test('a purchase order is billed once, for what was not given back before', async () => {
  const { orderId, orderCode } = await placeSigned({ productBrandDetailId: 411, num: 20 }, 20)
  const id = 100 * orderId + 1
  // The customer asked before anybody was to come, however late the group looks at it.
  const late = await steps.askBack(id, 2)
  // One refund was asked for before this step and one comes after it, but before the allocation is
  // agreed to. Neither costs a penalty.
  await steps.allocate(id)
  expect(await steps.agreeBack(await steps.askBack(id, 3))).toMatchObject({
    breakContractPrice: 0,
    actualRefundPrice: 0,
  })
  await steps.agreeAllocation(orderCode)
  const { projectId } = (await ordered(id)).busProject
  // 20 less 3 leaves 17 to bill, and the note names the 3 × 329 = 987 taken off. The two of `late`
  // are not agreed to yet, so they are still in this bill.
  expect(await billsOf(projectId)).toMatchObject([
    { contractPaymentExplain: '验收后7日内（已扣除987元）', scontractPaymentMoney: 17 * 329 },
  ])
  expect(await steps.agreeBack(late)).toMatchObject({ breakContractPrice: 0, actualRefundPrice: 0 })
  expect((await ordered(id)).settleStatus).toBe('1')
  const [bill] = await billsOf(projectId)
  // With the late refund agreed to, the open bill has shrunk once more, to 15 × 329 = 4935.
  expect(await steps.payInFull(bill!)).toBe(15 * 329)
  expect((await ordered(id)).settleStatus).toBe('2')
})

/** Sends out the work for what was ordered, and awards it. */
async function award(projectId: number, as: string, party: object, payWay: string) {
  const { data } = await call('project', 'GET /bid/bidorder/project')
  const { projectName, draftData: zbData } = data.find((one: Row) => one.projectId === projectId)
  const order = { projectId, projectName, zbData, zbdxData: JSON.stringify([party]) }
  await call('project', 'POST /bid/bidorder/dispatch', order)
  // The invited party sees the invitation in its own list, and its id there is what the answer and
  // the evaluation refer to.
  const [sub] = await call.rows(as, `/bid/bidordersub/list?projectName=${projectName}`)
  await call(as, 'PUT /bid/bidordersub/callback', { id: sub!.id, hbPrice: 545, qianming: 'data:,' })
  const chosen = { id: sub!.bidOrderId, bidOrderSub: sub!.id, totalPrice: '545', payWay, userId: 106 }
  await call('project', 'PUT /bid/bidorder/evaluation', chosen)
  await call.agree('region', `${projectName}定标`, '/bid/bidorder', 109)
  await call.agree('deputy_manager', `${projectName}定标`, '/bid/bidorder')
}

test('nobody is sent, or paid, for goods that have all been given back', async () => {
  await award(432, 'service', { type: '1', typeId: 701 }, '2')
  // A function, because the same list is read twice: it holds one entry after the award and none
  // after the refund.
  const toSign = async () =>
    (await call.rows('project', '/contract/ctxyorder/list?status=1')).filter((one) => one.projectId === 432)
  expect(await toSign()).toHaveLength(1)
  await steps.agreeBack(await steps.askBack(20051, 60))
  expect(await ordered(20051)).toMatchObject({ status: '8' })
  const offered = (await call('project', 'GET /bid/bidorder/project')).data
  expect(offered.map((one: Row) => one.projectId)).not.toContain(432)
  const visits = await call.rows('service', '/spot/spotorder/listWorker?projectId=432')
  // The visit is not deleted. It stays in the worker's list with `wxStatus` '10' and no
  // construction status.
  expect(visits).toMatchObject([{ wxStatus: '10', constructionStatus: '' }])
  expect([...(await toSign()), ...(await billsOf(432))]).toEqual([])
})

/** A worker does what was ordered, and the customer accepts it. */
async function serve(projectId: number) {
  await award(projectId, 'common_worker', { type: '3', typeId: 721 }, '1')
  const [visit] = await call.rows('common_worker', `/spot/spotorder/listWorker?projectId=${projectId}`)
  for (const step of [{ wxStatus: '8' }, { wxStatus: '4', ysImgs: file }])
    await call('common_worker', 'PUT /spot/spotorder/worker', { id: visit!.id, ...step })
  await call('customer', 'PUT /spot/spotorder/cus', { id: visit!.id })
}
const workFor = async (projectId: number) =>
  (await call.rows('customer', '/spot/spotorder/list3')).find((one) => one.projectId === projectId)

test('what is ordered in the mall is settled once it is accepted and paid', async () => {
  await steps.agreeAllocation('DD2026120026')
  const { projectId } = (await ordered(20161)).busProject
  await serve(projectId)
  expect(await ordered(20161)).toMatchObject({ status: '7' })
  // This order is settled as soon as the work is accepted. The next one, project 432, stops at '3'
  // and '1' because its bill is still open, and reaches '4' and '2' once that is paid.
  expect(await workFor(projectId)).toMatchObject({ constructionStatus: '4', settleStatus: '2' })

  await serve(432)
  expect(await workFor(432)).toMatchObject({ constructionStatus: '3', settleStatus: '1' })
  const [bill] = await billsOf(432)
  // Sixty pieces at 42 make 2520.
  expect(await steps.payInFull(bill!)).toBe(60 * 42)
  // Nobody has to sign for it any more.
  expect((await call('customer', 'GET /contract/ctOrder/subtraction/432')).data).toMatchObject({
    subtractionStatus: '8',
    outstandingAmount: 0,
  })
  expect(await workFor(432)).toMatchObject({ constructionStatus: '4', settleStatus: '2' })
})

test('a company orders once it is certified, and within its terms', async () => {
  // With an `orderId` the goods join that order and go to `addOrderthereare`; without one they
  // make a new order through `addOrder`.
  const place = (num: number, more = {}) =>
    call('customer_check', `POST /app/addOrder${'orderId' in more ? 'thereare' : ''}`, [
      lineOf({ productBrandDetailId: 411, num, customerAddressId: 4, ...more }),
    ])
  const certify = (terms: object) =>
    call('region', 'POST /web/register/customer/audit', { audiId: 602, status: '1', ...terms })
  await expect(place(1)).rejects.toThrow('请先完成企业认证')
  await certify({ isPlaceOrder: '1', isOrderAmount: '1', orderAmount: '600' })
  // Two at 329 make 658, above the limit of 600.
  await expect(place(2)).rejects.toThrow('订单金额不能超过600元')
  await expect(place(1, { customerAddressId: 1 })).rejects.toThrow('请选择服务地址')
  const { orderId } = (await place(1)).data
  // One piece costs 329 and was let through just above. A second one joining the same order would
  // bring it to 658, so the limit counts for the whole order and not for what is added.
  await expect(place(1, { orderId })).rejects.toThrow('订单金额不能超过600元')

  // The company is certified on the first server already, so the other terms need a new one.
  // `steps` stays bound to the old server and must not be used after this.
  call = startServer()
  await certify({ isPlaceOrder: '0' })
  await expect(place(1)).rejects.toThrow('尚未开通下单')
})
