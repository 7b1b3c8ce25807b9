/*
 * Plays whole courses of business against the simulated server, from the quote to the last
 * payment, and compares the sums that it reports on the way. Each `call` names the role that makes
 * it, and `steps` bundles longer sequences over that same `call`. The helpers below take an
 * approval, the work on site or a settlement from start to end, because later steps build on what
 * earlier ones have stored. Amounts are compared to the cent, so a change in rounding or in the
 * order of the steps shows up here.
 */
import { beforeEach, expect, test } from 'vitest'
import { settleProject } from '~sandbox/contracts/handOvers'
import { startServer, type Row } from '../server'
import { stepsOf } from '../steps'

let call: ReturnType<typeof startServer>
let steps: ReturnType<typeof stepsOf>
// Both are made anew together, as `steps` has to work on the server that `call` reaches. Bills and
// payments of one test would otherwise count in the sums of the next.
beforeEach(() => {
  call = startServer()
  steps = stepsOf(call)
})

const sheet = '/files/sample/quotation.pdf'
const customerBills = '/contract/ctorderaccount'
const partyBills = '/contract/ctxyorderaccounthetong'

/** Has the quote of inquiry 8 agreed to, which sets its project up. */
async function quoteAgreed(name: string, price: number) {
  await call('project', 'PUT /business/service/offerPriceApproval', { orderId: 8, userId: 106, price })
  // The order matters: an approver finds the item only once the one before has passed it on. The
  // last entry has no second element, so `next` is undefined and nobody follows.
  for (const [as, next] of [['region', 109], ['deputy_manager']] as const) {
    const { itemId } = await waitingFor(as, `${name}报价`)
    await call(as, 'POST /business/service/serviceApprovalItemAgree', { itemId, userId: next })
  }
}

/** What lies before an approver under this name. */
async function waitingFor(as: string, name: string) {
  const waiting = await call.rows(as, '/business/approval/getApprovalList')
  // Items already dealt with can bear the same name, so the state must be 0 too. If nothing is
  // waiting, the destructuring throws and the test stops here.
  const { itemId } = waiting.find((one) => one.name === name && one.itemStatus === '0')!
  const { data } = await call(as, `GET /business/approval/getApprovalDetail?itemId=${String(itemId)}`)
  // The details arrive as JSON within a string and have to be parsed on their own.
  return { itemId, shown: JSON.parse(data.attach) }
}

/** Passes the nodes of an order on site, which finishes its work. */
async function finish(spotOrderId: number, worker: string, accepter: string, pass: string) {
  const nodes = '/spot/spotordernodecontrol'
  for (const { name: nodeName } of (await call(worker, `GET ${nodes}/spotOrder/${spotOrderId}`)).data) {
    await call(worker, `POST ${nodes}`, { spotOrderId, nodeName })
    // The first row is taken for the record just posted, which relies on the list putting the
    // newest one first.
    const [{ id }] = (await call.rows(worker, `${nodes}/list?spotOrderId=${spotOrderId}`)) as [Row]
    // This call and the next carry the same body and differ only in who makes them. The last call
    // alone names the check to be passed: `ysStatus2` between a party and the project, `ysStatus`
    // between the project and the customer.
    await call(accepter, `PUT ${nodes}`, { id })
    await call(worker, `PUT ${nodes}`, { id })
    await call(accepter, `PUT ${nodes}/${pass}`, { id })
  }
}

/** Settles an order with nothing more to be taken off. */
async function settle(id: number, name: string, resource: string, sides: string[]) {
  // The settlement's address is all in lower case, '/contract/ctordersubtraction' for
  // '/contract/ctOrder', while the order itself is addressed by `resource` as given.
  const settlement = `${resource.toLowerCase()}subtraction`
  await call('project', `PUT ${settlement}/offerApproval`, { id, userId: 107 })
  await call.agree('area', `${name}结算`, settlement, 106)
  await steps.managersAgree(`${name}结算`, settlement)
  // A first side of 'project' marks the customer's order, where the customer has to move the
  // settlement to state 6 before the documents are uploaded.
  if (sides[0] === 'project') await call('customer', `PUT ${resource}`, { id, subtractionStatus: '6' })
  // The sides upload one after the other, in the order given.
  for (const side of sides) await call(side, `POST ${settlement}/uploadPdf`, { id, uploadFileUrl: sheet })
}

test('what is quoted is contracted, billed, settled and paid, with more and less work and to the last cent', async () => {
  const name = '茶水间翻新'
  const [quote] = (await call('project', 'GET /business/serviceorderitem/getServiceOrderItemList/8')).data
  // 9% of 6228.75 is 560.5875, rounded to 560.59, and both together make 6789.34. The approval
  // gets the price without tax, the contract the one with it.
  expect(quote).toMatchObject({ saleAllPrice: 6228.75, taxes: 560.59, priceIncludingTax: 6789.34 })
  const price = quote.saleAllPrice
  await quoteAgreed(name, price)

  const project = await steps.setUpAgreed(name)
  const { projectId } = project
  expect(project.contractAmount).toBe(6789.34)
  const setUpChange = (projectName: string, contractAmount: number) => {
    // Spread after `project`, these overwrite what was copied: the change gets no project number
    // of its own yet and points to the main project instead.
    const kind = { projectId: undefined, projectList: '2', mainProjectId: projectId }
    call.setUp({ ...project, ...kind, projectName, contractAmount })
    return steps.setUpAgreed(projectName)
  }
  const change = await setUpChange('加装滤水器', 1000.01)

  await steps.award(project, '5000.55')
  await steps.award(change, '800.1')
  const byMonth = { as: 'supplier_max', party: { type: '2', typeId: 711 }, payWay: '1' }
  await steps.award(project, '1000.11', byMonth)
  const [work] = await call.rows('service', `/spot/spotorder/list?projectId=${projectId}`)
  expect(work!.contractAmount).toBe(5000.55)
  const order = await steps.sign(project, [{ proportion: '30' }, { proportion: '70' }])
  await steps.sign(change, [])
  const shares = await call.rows('service', `${partyBills}/list?ctXyOrderId=${order.id}`)
  // 30% of 5000.55 is 1500.165, rounded to 1500.17. The last share is what remains, 3500.38;
  // rounding 70% by itself would give 3500.39 and one cent too much. The change was signed without
  // shares and adds a single bill to the same order.
  expect(shares.map((one) => one.scontractPaymentMoney)).toEqual([1500.17, 3500.38, 800.1])
  // There is nothing to send out of what shall not be done.
  expect(await setUpChange('取消吊柜', -500)).toBeUndefined()
  const orders = await call.rows('project', `${customerBills}/listXmz?projectName=${name}`)
  // The changes are 1000.01 − 500 = 500.01, and 6789.34 + 500.01 = 7289.35.
  expect(orders).toMatchObject([{ contractAmount: 6789.34, changeAmount: 500.01, settleAmount: 7289.35 }])

  await finish(work!.id, 'service', 'project', 'ysStatus2')
  const [delivery] = await call.rows('supplier_max', `/spot/spotorder/list?projectId=${projectId}`)
  await finish(delivery!.id, 'supplier_max', 'project', 'ysStatus2')
  // `pid` leads from the party's order to the one that the project hands over to the customer.
  await finish(work!.pid as number, 'project', 'customer', 'ysStatus')
  const ofCustomer = async () =>
    (await call('customer', `GET /contract/ctOrder/subtraction/${projectId}`)).data
  const ofParty = async () => (await call('service', `GET /contract/ctxyorder/subtraction/${order.id}`)).data
  expect(await ofCustomer()).toMatchObject({ settlementAmount: 7289.35, outstandingAmount: 7289.35 })
  // The party loses 5000.55 × 500 ÷ 6789.34.
  expect(await ofParty()).toMatchObject({ jxjeMoneyApply: 368.26, outstandingAmount: 5432.39 })
  // So does the one that is paid by the month.
  const [month] = await call.rows('supplier_max', '/contract/yuejie/list')
  // 1000.11 × 500 ÷ 6789.34 is 73.65, which leaves 926.46.
  expect(month).toMatchObject({ settleMoney: 926.46, unpaidAmount: 926.46 })
  const costs = await call.rows('project', '/contract/completioncost/list')
  // The costs are what both parties are still due, 5432.39 + 926.46.
  expect(costs.find((one) => one.projectId === projectId)).toMatchObject({ costAmount: 6358.85 })
  await settle(projectId, name, '/contract/ctOrder', ['project', 'customer'])
  await settle(order.id, name, '/contract/ctxyorder', ['service', 'project'])

  const bills = await call.rows('project', `${customerBills}/list?ctOrderId=${projectId}`)
  // The four bills add up to 7289.35, the settled sum, without a cent lost to rounding.
  expect(bills.map((bill) => bill.scontractPaymentMoney)).toEqual([2541.42, 3812.11, 374.32, 561.5])
  for (const [index, { id }] of bills.entries()) {
    await steps.invoice(id)
    const due = await steps.pay(id)
    const state = async () => (await call('customer', `GET ${customerBills}/${id}`)).data
    expect(await state()).toMatchObject({ status: '6', paidAmount: due, unpaidAmount: 0 })
    // It stands with the paid ones, too, though finance has yet to confirm it.
    const paid = await call.rows('customer', `${customerBills}/list?status=7`)
    expect(paid.map((one) => one.id)).toContain(id)
    if (index === 0) {
      // What finance has yet to enter is paid all the same.
      await steps.receive(id, 2000)
      expect(await state()).toMatchObject({ status: '6', paidAmount: due, unpaidAmount: 0 })
      // 541.42 is still to be entered at this point, yet a second payment must be refused.
      await expect(steps.pay(id)).rejects.toThrow('不能支付')
      await steps.receive(id, 541.42)
    } else await steps.receive(id, due)
    expect(await state()).toMatchObject({ status: '7', paidAmount: due, unpaidAmount: 0 })
  }
  expect(await ofCustomer()).toMatchObject({ receivedAmount: 7289.35, outstandingAmount: 0 })

  // These rows were read before the settlement and still hold the old amounts. The 368.26 is
  // spread over them: 1500.17 falls by 95.24 to 1404.93, 3500.38 by 222.22 to 3278.16 and 800.1 by
  // 50.8 to 749.3.
  const [first, second, third] = shares as [Row, Row, Row]
  // What is taken off comes off all of them.
  await steps.payParty(first, name, [1000, 404.93])
  await steps.payParty(second, name, [3278.16])
  expect((await ofParty()).outstandingAmount).toBe(749.3)
  await steps.payParty(third, '加装滤水器', [749.3])
  expect(await ofParty()).toMatchObject({ receivedAmount: 5432.39, outstandingAmount: 0 })
})

test('a bill by the amounts of the contract asks for no more than is left of the settled sum', async () => {
  const order = async () => (await call('customer', 'GET /contract/ctOrder/subtraction/420')).data
  expect(await order()).toMatchObject({ contractAmount: 68200, settlementAmount: 67550 })
  await steps.invoice(42001, '1')
  await steps.receive(42001, 10000)
  // The payment runs first and returns what was still due, 17280 after the 10000 already entered.
  await steps.receive(42001, await steps.pay(42001))
  // The bill is 40% of the contract's 68200, which is 27280, and leaves 40270 of the settled
  // 67550.
  expect(await order()).toMatchObject({ receivedAmount: 27280, uninvoicedAmount: 40270 })
  // Of the contract's rest, the settlement has taken something off.
  await expect(steps.invoice(42002, '1')).rejects.toThrow('超过剩余结算金额40270元')
  await steps.invoice(42002)
  await steps.receive(42002, await steps.pay(42002))
  expect(await order()).toMatchObject({ receivedAmount: 67550, outstandingAmount: 0 })
})

test('a change is paid before its work is signed for, and too much for one party hides no debt to another', async () => {
  const like = call.records.projects.find(({ projectId }) => projectId === 402)!
  // Without these two numbers the copy counts as a new project and not as the one it was taken
  // from.
  const about = { ...like, projectId: undefined, inquiryId: undefined }
  const setUp = (projectName: string, contractAmount: number, more = {}) => {
    call.setUp({ ...about, projectName, contractAmount, ...more })
    return steps.setUpAgreed(projectName)
  }
  const project = await setUp('滤芯间改造', 1000)
  const kind = { projectList: '2', mainProjectId: project.projectId }
  const change = await setUp('加装压力表', 500, kind)
  await steps.award(project, '800')
  await steps.award(change, '400')

  await steps.sign(change, [])
  const [order] = await call.rows('service', `${partyBills}/xylist?projectName=滤芯间改造`)
  // Asked anew each time, because every signing adds a bill. The change is signed first, so its
  // bill stands at index 0 and that of the project at index 1.
  const billed = () => call.rows('service', `${partyBills}/list?ctXyOrderId=${String(order!.ctOrderId)}`)
  await steps.payParty((await billed())[0]!, '加装压力表', [400])
  await steps.sign(project, [])
  await steps.payParty((await billed())[1]!, '滤芯间改造', [800])

  const supplier = { as: 'supplier_max', party: { type: '2', typeId: 711 }, payWay: '2' }
  await steps.award(project, '100', supplier)
  await setUp('取消一半', -500, kind)
  const { projects } = call.records
  // Settles directly on the records, which skips the work on site and the approvals.
  settleProject(
    call.records,
    projects.find(({ projectId }) => projectId === project.projectId)!,
  )
  const costs = await call.rows('project', '/contract/completioncost/list')
  // Half of the 1000 is cancelled, so 800 falls to 400 and 100 to 50; with the 400 of the change
  // that makes 850. The first party has been paid 1200 for 800, the second is still owed 50.
  // Setting all payments against all costs would give −350 and hide that debt.
  expect(costs.find(({ projectId }) => projectId === project.projectId)).toMatchObject({
    costAmount: 850,
    amountPaid: 1200,
    unpaidAmount: 50,
  })
})

test('approvers read the tax that was quoted, and that of the award', async () => {
  const name = '茶水间翻新'
  await call('project', 'POST /business/serviceorderitem/taxRateChange', { itemId: 3008, taxRate: 13 })
  const [quote] = (await call('project', 'GET /business/serviceorderitem/getServiceOrderItemList/8')).data
  await quoteAgreed(name, quote.saleAllPrice)
  // 13% of 6228.75 is 809.7375, rounded to 809.74.
  expect(quote.taxes).toBe(809.74)
  expect((await waitingFor('region', `${name}立项`)).shown.project).toMatchObject({ sjPrice: quote.taxes })

  // The rate goes in as a fraction, '0.06', and reaches the approver as a percentage, 6.
  const award = { id: 404, bidOrderSub: 4041, totalPrice: 90000, payWay: '2', userId: 106, rate: '0.06' }
  await call('project', 'PUT /bid/bidorder/evaluation', award)
  expect((await waitingFor('region', '培训教室改造定标')).shown).toMatchObject({
    hbPrice: 90000,
    bidOrder: { taxRate: 6 },
  })
})

test('what is paid of a month counts for its project at once', async () => {
  await steps.payOwed('/contract/yuejie', 471, '月结账单YJ202612471', [200])
  // 1467.68 − 200 = 1267.68. The project has no other costs, so its row below must show the same
  // three amounts.
  expect(await call.rows('service', '/contract/yuejie/list?code=YJ202612471')).toMatchObject([
    { settleMoney: 1467.68, paidAmount: 200, unpaidAmount: 1267.68 },
  ])
  const costs = await call.rows('project', '/contract/completioncost/list')
  expect(costs.find(({ projectId }) => projectId === 451)).toMatchObject({
    costAmount: 1467.68,
    amountPaid: 200,
    unpaidAmount: 1267.68,
  })
})
