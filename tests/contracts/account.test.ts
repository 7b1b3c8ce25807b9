import fc from 'fast-check'
import { expect, test } from 'vitest'
import { billsFor } from '~sandbox/contracts/customerBills'
import { allPartyBills } from '~sandbox/contracts/downstreamBills'
import { customerAccount, customerOrderNamed, mainOrderOf, partyAccount } from '~sandbox/contracts/orders'
import { cents, total } from '~sandbox/money'
import { projectNamed, type Project } from '~sandbox/projects/projects'
import { startServer, type Row } from '../server'
import { stepsOf } from '../steps'

const call = startServer()
const { records } = call
const steps = stepsOf(call)
const { contracts, projects, spotOrders } = records

let count = 0
const named = (project: Project) => Object.assign(project, { projectName: `第${++count}项` })
const newest = () => projects.reduce((one, other) => (other.projectId > one.projectId ? other : one))

/** A renovation, or what was ordered in the mall: billed later, or paid at once. */
const starts = {
  async renovation(amount: number) {
    const projectName = `第${++count}项`
    call.setUp({ ...projectNamed(records, 402)!, projectId: undefined, projectName, contractAmount: amount })
    await steps.setUpAgreed(projectName)
    return { project: newest(), price: amount, num: 1, paid: 0 }
  },
  billed: (amount: number) => ordered(311, 1 + (cents(amount * 100) % 40), false),
  prepaid: (amount: number) => ordered(411, 1 + (cents(amount * 100) % 15), true),
}

async function ordered(productBrandDetailId: number, num: number, isPaid: boolean) {
  const line = { productBrandDetailId, num, customerAddressId: 1, expectedTime: '2027-01-05' }
  const { data: sheet } = await call('customer', 'POST /app/addOrder', [line])
  await call('customer', 'POST /app/addOrderServiceForm', sheet)
  if (isPaid) {
    const { data } = await call('customer', `GET /wxPay/appPay?orderId=${sheet.orderId}`)
    await call('customer', `POST ${data.simulatedPayUrl.replace('/prod-api', '')}`)
  }
  await steps.allocate(100 * sheet.orderId + 1)
  await steps.agreeAllocation(sheet.orderCode)
  const price = sheet.orderPrice
  return { project: named(newest()), price, num, paid: isPaid ? price : 0 }
}

/** One contract on its way, with what its customer has agreed to and paid by our own count. */
async function roadOf(kind: keyof typeof starts, amount: number) {
  const { project, price, num, paid } = await starts[kind](amount)
  const { projectId } = project
  const waiting: Project[] = []
  let agreed = price
  let cash = paid
  let left = num

  const bills = (...states: string[]) =>
    billsFor(records, project).filter(({ status }) => states.includes(status))
  const isOwn = (one: { projectId: number }) =>
    one.projectId === projectId || projectNamed(records, one.projectId)!.mainProjectId === projectId
  const partyBills = (...states: string[]) =>
    allPartyBills(records).filter((bill) => isOwn(bill) && states.includes(bill.status))
  const work = () =>
    spotOrders.find((one) => one.projectId === projectId && one.pid && one.constructionStatus)
  const unsigned = () => contracts.partyOrders.find((order) => isOwn(order) && order.status === '1')

  async function decide(isAgreed: boolean) {
    const change = waiting.shift()
    if (!change) return
    if (isAgreed) {
      await steps.setUpAgreed(change.projectName)
      agreed = cents(agreed + change.contractAmount)
    } else {
      const list = await call.rows('region', '/business/approval/getApprovalList')
      const { itemId } = list.find(({ name }) => name === `${change.projectName}立项`)!
      await call('region', 'POST /business/project-gz/approvalItemDisagree', { itemId, remark: '暂缓' })
    }
  }

  const take = {
    async change(money: number, at: number) {
      if (kind !== 'renovation') return
      const contractAmount = at % 2 ? money : -Math.min(money, price)
      const about = { projectId: undefined, projectList: '2' as const, mainProjectId: projectId }
      call.setUp({ ...project, ...about, projectName: `第${++count}项`, contractAmount })
      waiting.push(newest())
    },
    decide: (_: number, at: number) => decide(at % 3 > 0),
    async giveGoodsBack(_: number, at: number) {
      const { opOrderSubId } = project
      if (!opOrderSubId || !left) return
      const back = 1 + (at % left)
      const sale = await steps.agreeBack(await steps.askBack(opOrderSubId, back))
      left -= back
      agreed = cents((price * left) / num)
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
    async receive(money: number) {
      const [bill] = bills('5', '6')
      if (!bill) return
      const entered = total(bill.ctOrderAccountFinances.map(({ financePayMoney }) => financePayMoney))
      const open = bill.status === '6' ? cents(bill.billedMoney! - entered) : bill.unpaidAmount
      await steps.receive(bill.id, Math.min(money, open))
      if (bill.status === '5') cash = cents(cash + Math.min(money, open))
    },
    async award(money: number) {
      if (!['0', '1'].includes(project.status) || work()) return
      await steps.award({ ...project, id: projectId, draftData: '{}' }, String(money))
    },
    async sign(_: number, at: number) {
      const order = unsigned()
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
      const order = work()
      if (order?.wxStatus !== '7') return
      const reason = { wxStatus: '10', sftdReason: '人手不足' }
      await call('service', 'PUT /spot/spotorder/worker', { id: order.id, ...reason })
    },
  }

  function check() {
    const order = customerOrderNamed(records, projectId)!
    const customer = customerAccount(records, order)
    expect(customer.amounts).toMatchObject({
      settlementAmount: Math.max(0, agreed),
      receivedAmount: cash,
    })
    const parties = contracts.partyOrders.filter((one) => isOwn(one) && !mainOrderOf(records, one))
    for (const { lines, amounts } of [customer, ...parties.map((one) => partyAccount(records, one))]) {
      const { settlementAmount, receivedAmount, outstandingAmount } = amounts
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
    while (waiting.length) await decide(true)
    while (unsigned()) await take.sign(0, 1)
    while (bills('1').length) await take.bill(0, 1)
    while (bills('5').length) await take.pay()
    while (bills('6').length) await take.receive(Infinity)
    while (partyBills('0').length) await take.claim()
    while (partyBills('4').length) await take.payParty(Infinity)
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
]
const money = fc.integer({ min: 1, max: 900_000 }).map((amount) => amount / 100)

test('in whatever order a contract is changed, billed and paid, its account comes out even', async () => {
  const step = fc.tuple(fc.constantFrom(...kinds), money, fc.nat(99))
  const road = fc.tuple(fc.constantFrom('renovation', 'billed', 'prepaid'), money)
  await fc.assert(
    fc.asyncProperty(road, fc.array(step, { maxLength: 25, size: 'max' }), async ([kind, amount], taken) => {
      const { take, check, end } = await roadOf(kind, amount)
      check()
      for (const [name, money, at] of taken) {
        // What is told to the group changes nothing.
        await take[name](money, at).catch((error: Error) => expect(error.message).toContain('请选择结算金额'))
        check()
      }
      await end()
    }),
    { numRuns: 30, seed: 2027 },
  )
})
