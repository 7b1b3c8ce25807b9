/*
 * Takes a contract through random sequences of changes, returns, bills and payments and compares
 * the accounts with a count kept here. `roadOf` sets up a server and a contract and returns the
 * possible steps, a check and an ending, which share the count through their closure. A step does
 * nothing when the contract is in no state for it, so they can follow in any order. After each
 * step `check` compares the books with the count; `end` then completes what is open and expects
 * nothing outstanding.
 */
import fc from 'fast-check'
import { expect, test } from 'vitest'
import { deductionsFrom } from '~sandbox/contracts/changes'
import { billsFor } from '~sandbox/contracts/customerBills'
import { allPartyBills } from '~sandbox/contracts/downstreamBills'
import { customerAccount, customerOrderNamed, mainOrderOf, partyAccount } from '~sandbox/contracts/orders'
import { cents, total } from '~sandbox/money'
import { changesOf, projectNamed, type Project } from '~sandbox/projects/projects'
import { finishWork } from '~sandbox/site/spotOrders'
import { startServer, type Row } from '../server'
import { stepsOf } from '../steps'

/**
 * Drawn in whole cents and then divided, from 0.01 to 9000, so no amount has a fraction of a cent.
 */
const money = fc.integer({ min: 1, max: 900_000 }).map((amount) => amount / 100)
const starts = ['renovation', 'billed', 'prepaid'] as const

/** One contract on its way, with what its customer has agreed to and paid by our own count. */
async function roadOf(kind: (typeof starts)[number], amount: number) {
  const call = startServer()
  const steps = stepsOf(call)
  // These are the server's own records and not a copy: what a call changes is seen here at once,
  // and `finish` writes to them directly.
  const { records } = call
  const { contracts, projects, spotOrders } = records
  // Finds what a call has just created, relying on ids that grow.
  const newest = () => projects.reduce((one, other) => (other.projectId > one.projectId ? other : one))

  let named = 0
  /** Has a project set up, under a name of its own. */
  function setUp(like: Project, more: Partial<Project>) {
    // The number keeps names apart, which matters because approvals are later looked up by project
    // name. The id is cleared so that the copy does not pass for its model.
    const projectName = `第${++named}项`
    call.setUp({ ...like, projectId: undefined, projectName, ...more })
    return newest()
  }

  async function startRenovation() {
    const { projectName } = setUp(projectNamed(records, 402)!, {
      contractAmount: amount,
      inquiryId: undefined,
    })
    await steps.setUpAgreed(projectName)
    return { price: amount, num: 1, paid: 0 }
  }

  /** Orders in the mall what is billed later, or paid at once. */
  async function startOrder(productBrandDetailId: number, most: number) {
    // The drawn amount decides the quantity, from 1 to `most`: 0.29 gives 29 % 40 + 1 = 30 pieces.
    // Rounding is needed since 0.29 * 100 comes out just below 29.
    const num = 1 + (Math.round(amount * 100) % most)
    const line = { productBrandDetailId, num, customerAddressId: 1, expectedTime: '2027-01-05' }
    const { data: sheet } = await call('customer', 'POST /app/addOrder', [line])
    await call('customer', 'POST /app/addOrderServiceForm', sheet)
    if (kind === 'prepaid') {
      const { data } = await call('customer', `GET /wxPay/appPay?orderId=${sheet.orderId}`)
      // `call` takes paths without the prefix that the address for the app carries.
      await call('customer', `POST ${data.simulatedPayUrl.replace('/prod-api', '')}`)
    }
    await steps.allocate(100 * sheet.orderId + 1)
    await steps.agreeAllocation(sheet.orderCode)
    return { price: sheet.orderPrice, num, paid: kind === 'prepaid' ? sheet.orderPrice : 0 }
  }

  const { price, num, paid } = await (kind === 'renovation'
    ? startRenovation()
    : startOrder(...((kind === 'prepaid' ? [411, 15] : [311, 40]) as [number, number])))
  const project = newest()
  const { projectId } = project
  // Changes that are set up but not decided yet, oldest first. They count in `agreed` only after
  // approval.
  const waiting: Project[] = []
  let agreed = price
  let cash = paid
  let left = num
  /** What is left of the work that was ordered first, and the awards, each for what was left by then. */
  let scope = price
  const awards: { id: number; money: number; scope?: number }[] = []
  /** By finished work: what was left of the order by then, and what was taken off its price. */
  const finished = new Map<number, { scope: number; deductions: unknown }>()

  const bills = (...states: string[]) =>
    billsFor(records, project).filter(({ status }) => states.includes(status))
  // Covers the project itself and the changes that hang on it, as both belong to the same
  // contract.
  const isOwn = (one: { projectId: number }) =>
    one.projectId === projectId || projectNamed(records, one.projectId)!.mainProjectId === projectId
  const partyBills = (...states: string[]) =>
    allPartyBills(records).filter((bill) => isOwn(bill) && states.includes(bill.status))
  // An order without `constructionStatus` does not count as work, so such a project can be awarded
  // again.
  const workFor = (one: Project) =>
    spotOrders.find((order) => order.projectId === one.projectId && order.pid && order.constructionStatus)
  const unsigned = () => contracts.partyOrders.filter((order) => isOwn(order) && order.status === '1')
  const takenOff = (id: number) =>
    deductionsFrom(
      records,
      contracts.partyOrders.filter(({ spotOrderId }) => spotOrderId === id),
    )

  async function decide(isAgreed: boolean) {
    const change = waiting.shift()
    if (!change) return
    if (isAgreed) {
      await steps.setUpAgreed(change.projectName)
      // The two sums part ways on additions: from 500, a change of +200 makes 700 agreed but
      // leaves the scope at 500, while one of -100 lowers both.
      agreed = cents(agreed + change.contractAmount)
      scope = cents(scope + Math.min(0, change.contractAmount))
    } else {
      const list = await call.rows('region', '/business/approval/getApprovalList')
      // Approvals are found by the project's name alone, hence the unique names. A refusal leaves
      // the count as it is.
      const { itemId } = list.find(({ name }) => name === `${change.projectName}立项`)!
      await call('region', 'POST /business/project-gz/approvalItemDisagree', { itemId, remark: '暂缓' })
    }
  }

  const take = {
    async change(money: number, at: number) {
      if (kind !== 'renovation') return
      // Cuts still waiting are taken off first, so that all of them together cannot exceed the
      // work. With a scope of 500 and -300 waiting, a drawn 400 becomes a cut of 200.
      const open = total([scope, ...waiting.map((one) => Math.min(0, one.contractAmount))])
      const contractAmount = at % 2 ? money : -Math.min(money, open)
      waiting.push(setUp(project, { projectList: '2', mainProjectId: projectId, contractAmount }))
    },
    decide: (_: number, at: number) => decide(at % 3 > 0),
    async giveGoodsBack(_: number, at: number) {
      const { opOrderSubId } = project
      if (!opOrderSubId || !left) return
      // Always between 1 and what is left: with 30 pieces and `at` 5, six go back.
      const back = 1 + (at % left)
      const sale = await steps.agreeBack(await steps.askBack(opOrderSubId, back))
      left -= back
      // Worked out from the full price each time, so cents lost to rounding do not add up over
      // several returns. Both sums may be set alike because only renovations take changes.
      scope = agreed = cents((price * left) / num)
      const { actualRefundPrice, breakContractPrice, servicePrice, owedPrice } = sale
      cash = cents(cash - actualRefundPrice - breakContractPrice - servicePrice + owedPrice)
    },
    async bill(_: number, at: number) {
      const [bill] = bills('1')
      if (bill) await steps.invoice(bill.id, at % 2 ? '2' : '1')
    },
    async pay() {
      const [bill] = bills('5')
      if (bill) cash = cents(cash + (await steps.pay(bill.id)))
    },
    async receive(money: number, at = 0) {
      const [bill] = bills('5', '6')
      if (!bill) return
      // A bill may be received in several parts, so what was entered earlier has to be taken off.
      const entered = total(bill.ctOrderAccountFinances.map(({ financePayMoney }) => financePayMoney))
      // Of what was paid in the app: all that came in, or what the bill asks for by now.
      const whole = at % 2 ? bill.billedMoney! : bill.scontractPaymentMoney
      const open = bill.status === '6' ? cents(whole - entered) : bill.unpaidAmount
      await steps.receive(bill.id, Math.min(money, open))
      // A bill in status 6 was paid in the app and `pay` has counted that money; receiving it
      // merely records it. Counting it again would double the cash.
      if (bill.status === '5') cash = cents(cash + Math.min(money, open))
    },
    async award(money: number) {
      // The first project that is not a cut, still has status 0 and has no work yet: the contract
      // itself, then its additions.
      const next = [project, ...changesOf(records, project)].find(
        (one) => one.contractAmount >= 0 && one.status === '0' && !workFor(one),
      )
      if (!next) return
      await steps.award({ ...next, id: next.projectId, draftData: '{}' }, String(money))
      // Comes after the award, since the order it looks up exists only then. The scope is kept for
      // the main project alone; an addition is owed in full whatever happens to the rest.
      awards.push({ id: workFor(next)!.id, money, scope: next === project ? scope : undefined })
    },
    async sign(_: number, at: number) {
      const [order] = unsigned()
      if (!order) return
      const about = projectNamed(records, order.projectId)!
      await steps.sign({ ...about, id: about.projectId }, at % 2 ? [{ proportion: '30' }, {}] : [])
    },
    async claim() {
      const [bill] = partyBills('0')
      if (!bill) return
      const { projectName } = projectNamed(records, bill.projectId)!
      await steps.payParty(bill as unknown as Row, projectName, [])
    },
    async payParty(money: number) {
      const [bill] = partyBills('4')
      if (!bill) return
      await call('finance_affairs', 'PUT /contract/ctxyorderaccounthetong', {
        id: bill.id,
        status: '5',
        financePayMoney: Math.min(money, bill.unpaidAmount),
        financePayMoneyCertificateUrl: 'voucher.pdf',
      })
    },
    async giveWorkBack() {
      const order = workFor(project)
      if (order?.wxStatus !== '7') return
      const reason = { wxStatus: '10', sftdReason: '人手不足' }
      await call('service', 'PUT /spot/spotorder/worker', { id: order.id, ...reason })
    },
    async finish() {
      const order = workFor(project)
      if (!order || finished.has(order.id)) return
      // `&&=` leaves an empty status empty and moves on only one that is set.
      order.wxStatus &&= '9'
      // Noted before the work is finished, so that `check` can tell if finishing, or a later
      // return, alters what was taken off.
      finished.set(order.id, { scope, deductions: takenOff(order.id) })
      finishWork(records, order)
    },
  }

  function check() {
    const order = customerOrderNamed(records, projectId)!
    const customer = customerAccount(records, order)
    // Cuts cannot push the settlement below zero.
    expect(customer.amounts).toMatchObject({
      settlementAmount: Math.max(0, agreed),
      receivedAmount: cash,
    })
    const parties = contracts.partyOrders.filter((one) => isOwn(one) && !mainOrderOf(records, one))
    // An award shrinks with the work until that is finished. Of 1500.75 for 30 pieces, six
    // returned before the end leave 24/30, or 1200.60; a return after the end changes nothing.
    const earned = awards
      .filter(({ id }) => spotOrders.find((one) => one.id === id)!.constructionStatus)
      .map((one) =>
        one.scope ? (one.money * (finished.get(one.id)?.scope ?? scope)) / one.scope : one.money,
      )
    const owed = total(parties.map((one) => partyAccount(records, one).amounts.settlementAmount))
    // The shares above are not rounded one by one, so a difference of about a cent is allowed.
    expect(Math.abs(owed - total(earned))).toBeLessThan(0.015)
    for (const [id, { deductions }] of finished) expect(takenOff(id)).toEqual(deductions)
    for (const { lines, amounts } of [customer, ...parties.map((one) => partyAccount(records, one))]) {
      const { settlementAmount, receivedAmount, outstandingAmount } = amounts
      // After a return more may have been received than is due. What is billed is then bounded by
      // the money received, and nothing is outstanding: 100 due and 130 received give 130 + 0.
      const most = Math.max(settlementAmount, receivedAmount)
      const out = lines.filter(({ bill }) => bill.billedMoney !== undefined)
      expect(total(out.map(({ amount }) => amount))).toBeLessThanOrEqual(most)
      expect(cents(receivedAmount + outstandingAmount)).toBe(most)
      for (const { amount, paid } of lines)
        expect(Math.min(paid, cents(amount - paid))).toBeGreaterThanOrEqual(0)
    }
  }

  /** All that is still to do is done. */
  async function end() {
    // The order counts: approved changes bring contracts to sign, and bills paid in the app move
    // on to be received, so each pair comes after those that feed it.
    const rest: [() => unknown[], () => Promise<unknown>][] = [
      [() => waiting, () => decide(true)],
      [unsigned, () => take.sign(0, 1)],
      [() => bills('1'), () => take.bill(0, 1)],
      [() => bills('5'), take.pay],
      [() => bills('6'), () => take.receive(Infinity)],
      [() => partyBills('0'), take.claim],
      [() => partyBills('4'), () => take.payParty(Infinity)],
    ]
    // The number of rounds is fixed before the first step, so a step that gets nowhere cannot loop
    // for ever; the next line then reports what is still open.
    for (const [left, step] of rest) for (let open = left().length; open; open--) await step()
    expect([...bills('1', '5', '6'), ...partyBills('0', '4')]).toEqual([])
    check()
    const accounts = [
      customerAccount(records, customerOrderNamed(records, projectId)!),
      ...contracts.partyOrders.filter(isOwn).map((one) => partyAccount(records, one)),
    ]
    for (const { amounts } of accounts) expect(amounts.outstandingAmount).toBe(0)
  }

  return { take, check, end }
}

type Steps = Awaited<ReturnType<typeof roadOf>>['take']
/**
 * The type catches a misspelt name but not a missing one: a new step has to be listed here or it
 * is never drawn.
 */
const kinds: (keyof Steps)[] = [
  'change',
  'decide',
  'giveGoodsBack',
  'bill',
  'pay',
  'receive',
  'award',
  'sign',
  'claim',
  'payParty',
  'giveWorkBack',
  'finish',
]
type Step = [keyof Steps, money: number, at: number]
/** Roads that chance seldom takes: goods go back around the end of the work, and before finance has seen their money. */
const rare: Step[][] = [
  [
    ['award', 1500.75, 0],
    ['giveGoodsBack', 0, 5],
    ['finish', 0, 0],
    ['giveGoodsBack', 0, 14],
  ],
  [
    ['bill', 0, 1],
    ['pay', 0, 0],
    ['giveGoodsBack', 0, 9],
    ['receive', 9000, 0],
  ],
  [
    ['bill', 0, 1],
    ['pay', 0, 0],
    ['giveGoodsBack', 0, 29],
  ],
]
test('in whatever order a contract is changed, billed and paid, its account comes out even', async () => {
  const step = fc.tuple(fc.constantFrom(...kinds), money, fc.nat(99))
  const road = fc.tuple(fc.constantFrom(...starts), money)
  // The fixed seed repeats the same roads on each run. Examples are counted among the runs, so
  // their number is added to keep 25 drawn ones.
  await fc.assert(
    fc.asyncProperty(road, fc.array(step, { maxLength: 25, size: 'max' }), async ([kind, amount], taken) => {
      // Each road gets a server of its own, so nothing carries over when a failing road is
      // shortened and tried again.
      const { take, check, end } = await roadOf(kind, amount)
      check()
      for (const [name, money, at] of taken) {
        // What is told to the group changes nothing.
        await take[name](money, at).catch((error: Error) => expect(error.message).toContain('请选择结算金额'))
        check()
      }
      await end()
    }),
    { numRuns: 25 + rare.length, seed: 2027, examples: rare.map((taken) => [['billed', 0.29], taken]) },
  )
})
