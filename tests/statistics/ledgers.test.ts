/*
 * Checks the customer's ledgers and the figures derived from them. Some cases drive a screen by
 * its labels and then inspect the requests it sent or the text it shows; an answer function
 * replaces chosen responses where exact figures are needed. Others call the server directly and
 * rebuild its totals from ledger rows, so home page, board and ledgers must agree with each other
 * without fixed amounts being written down here.
 */
import { expect, it } from 'vitest'
import { today } from '~sandbox/standIn'
import { openScreen } from '../openScreen'
import { startServer } from '../server'

it('reads a ledger by view and kind, and keeps the filters', async () => {
  const screen = await openScreen('/design/excel/customer/keFuFuKuanWeiBaoExcelList', { as: 'customer' })
  // Evaluated afresh at each call and limited to addresses under /excel/, so requests of other
  // kinds made in between do not count.
  const last = () => screen.requests.filter(({ url }) => url.startsWith('/excel/')).at(-1)!.url
  expect(last()).toMatch(/getKeFuWeiBaoTongJiExcelList\?pageNum=\d&pageSize=10$/)
  await screen.fill('请输入项目名称', '空调')
  await screen.tap('维保明细')
  // The name typed before the switch goes along with the request for the other view, without a tap
  // on 搜索.
  expect(last()).toContain('getKeFuWeiBaoXiangXiExcelList?projectName=空调')
  expect(screen.text()).toContain('空调异响')
  await screen.tap('维保数据—团队')
  expect(last()).toContain('getKeFuWeiBaoXiangXiExcelSuperList?projectName=空调')
  expect(screen.all('article')[0]!.textContent).toContain('项目负责人：林晓岚')
  await screen.fill('请输入项目负责人', '林')
  await screen.tap('维保数据')
  expect(last()).toContain('projectLeaderName=林')
  // Resetting drops both filters but stays with the kind last chosen, so the address is still that
  // of the detailed list.
  await screen.tap('重置')
  expect(last()).toMatch(/getKeFuWeiBaoXiangXiExcelList\?pageNum=\d&pageSize=10$/)
})

it('names the second appointment of a visit', async () => {
  // Without a second argument yuyueNumber is undefined and disappears from the JSON, which makes
  // row('2') the case of a missing field.
  const row = (orderStatus: string, yuyueNumber?: number) => ({ orderStatus, yuyueNumber })
  const screen = await openScreen('/design/excel/customer/keFuFuKuanWeiBaoExcelList', {
    as: 'customer',
    answer: ({ url }) =>
      url.includes('XiangXi')
        ? Response.json({ code: 200, total: 4, rows: [row('2', 2), row('2', 1), row('2'), row('9', 3)] })
        : undefined,
  })
  await screen.tap('维保明细')
  const states = screen.all('.state-tag').map((state) => state.textContent)
  // Only status '2' together with number 2 gives the wording for a second appointment. Number 1
  // and a missing number read alike, and status '9' ignores its number 3.
  expect(states).toEqual(['二次预约上门时间', '预约上门时间', '预约上门时间', '已完成'])
})

it('asks for one person’s figures after 搜索, and for all after 重置', async () => {
  const screen = await openScreen('/design/excel/customer/tongji', { as: 'customer' })
  const asked = () => screen.requests.filter(({ url }) => url.includes('getTongji')).map(({ url }) => url)
  await screen.tap('姓名')
  await screen.tap('确认')
  // Choosing a person sends nothing yet; the one request is that of opening the screen. 搜索 adds
  // the second with a userId, 重置 the third without it.
  expect(asked()).toHaveLength(1)
  await screen.tap('搜索')
  await screen.tap('重置')
  expect(asked()).toEqual([
    '/excel/customer/getTongji',
    expect.stringMatching(/\?userId=\d+$/),
    '/excel/customer/getTongji',
  ])
})

it('leaves a figure empty that is null or missing, but not 0', async () => {
  const data = { inServiceOrder: 0, monthBillAmount: null, monthPayAmount: 12.5 }
  const screen = await openScreen('/design/excel/customer/tongji', {
    as: 'customer',
    answer: ({ url }) => (url.includes('getTongji') ? Response.json({ code: 200, data }) : undefined),
  })
  // An empty string is replaced by an empty array, which flatMap dissolves, so only filled figures
  // remain. '0个' is a non-empty string and stays; the null amount and all missing ones vanish.
  expect(screen.all('.figures .value').flatMap(({ textContent }) => textContent || [])).toEqual([
    '0个',
    '12.5元',
  ])
})

it('draws every project, in the order of the server', async () => {
  // Eleven counts, unsorted and with a 0 among them, so that sorting, dropping zeros or stopping
  // after ten would each break the comparison.
  const counts = [1, 3, 0, 9, 2, 1, 1, 1, 4, 1, 1]
  const keFuTongJiDingDanFenBus = counts.map((count, index) => ({ projectName: `项目${index}：`, count }))
  const screen = await openScreen('/design/excel/customer/tongji', {
    as: 'customer',
    answer: ({ url }) =>
      url.includes('getTongji') ? Response.json({ code: 200, data: { keFuTongJiDingDanFenBus } }) : undefined,
  })
  const bars = screen.all('.bar-list')[0]!.querySelectorAll('li')
  expect([...bars].map((bar) => bar.textContent)).toEqual(
    counts.map((count, index) => `项目${index}：${count}`),
  )
})

it('shows the board’s sections by permission', async () => {
  // Opens the board anew for each role, since the headings depend on who is signed in. A role
  // without any section gets an empty list, not an error.
  const titles = async (as: string) =>
    (await openScreen('/design/contract/databoard/index', { as })).all('h2').map((one) => one.textContent)
  expect(await titles('area')).toEqual(['区域经理', '区域经理团队'])
  expect(await titles('deputy_manager')).toEqual(['副总团队'])
  expect(await titles('customer')).toEqual(['客户'])
  expect(await titles('finance_affairs')).toEqual([])
})

it('tells a manager’s own figures from those of the team', async () => {
  // Each figure exists twice, the team's with the ending Td. All four values differ, so a mix-up
  // between 3 and 17 or 120.5 and 980 cannot go unnoticed.
  const data = { shiGong: 3, yeJi: 120.5, shiGongTd: 17, yeJiTd: 980 }
  const screen = await openScreen('/design/contract/databoard/index', {
    as: 'area',
    answer: ({ url }) => (url.includes('databoard') ? Response.json({ code: 200, data }) : undefined),
  })
  expect(screen.text()).toMatch(/区域经理 3 在施订单.*业绩 120\.5.*区域经理团队 17 在施订单.*业绩 980/)
})

it.each([
  ['竣工日期', 'JunGong'],
  ['付款日期', 'Pay'],
])('searches a ledger by its %s', async (label, name) => {
  const screen = await openScreen('/design/excel/customer/keFuFuKuanTongJiExcelList', { as: 'customer' })
  await screen.tap(label)
  // The picker asks for the start and then for the end. Neither day is changed, so both ends of
  // the range are today.
  await screen.tap('下一步')
  await screen.tap('确认')
  await screen.tap('搜索')
  // The recorded address is relative and URL needs a base to parse it; the host plays no further
  // part. Keeping only fields that end in Date leaves the paging out.
  const asked = [...new URL(screen.requests.at(-1)!.url, 'http://x').searchParams]
  expect(asked.filter(([field]) => field.endsWith('Date'))).toEqual([
    [`start${name}Date`, today()],
    [`end${name}Date`, today()],
  ])
})

it('offers another try in place of figures that have not come', async () => {
  // Read at every request, not once at opening, so setting it to false lets the retry through.
  let isDown = true
  const screen = await openScreen('/design/contract/databoard/index', {
    as: 'customer',
    answer: ({ url }) =>
      isDown && url.includes('databoard') ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  expect(screen.text()).not.toContain('在施工订单')
  isDown = false
  await screen.tap('加载失败，点击重试')
  // The first digit must not be 0, so the figure has to be a real count and not a placeholder
  // zero.
  expect(screen.text()).toMatch(/[1-9]\d* 在施工订单/)
})

it('shows a team’s ledgers to its administrator alone', async () => {
  const call = startServer()
  const address = 'GET /excel/customer/getKeFuMyRankSuperList'
  expect((await call('customer', address)).total).toBe(3)
  // A colleague without the administrator's role is let in but finds nothing, whereas another kind
  // of account is refused outright.
  expect((await call('customer_check', address)).total).toBe(0)
  await expect(call('service', address)).rejects.toThrow('没有权限')
})

it('adds up on the report’s home page what the ledgers list', async () => {
  const call = startServer()
  // Invoiced before any ledger is read, so that the bill counts in all of them. The check for more
  // than 0 further down keeps the comparison from passing as 0 equals 0.
  const invoice = { id: 40804, status: '5', financeInvoiceUrl: '/files/sample/quotation.pdf' }
  await call('finance_affairs', 'PUT /contract/ctorderaccount', invoice)
  const ledger = (name: string) => call.rows('customer', `/excel/customer/getKeFu${name}ExcelList`)
  // Adds in whole cents, because sums of decimal fractions drift: 0.1 and 0.2 become 10 and 20,
  // then 0.3. Null, missing and empty fields count as 0.
  const sum = (rows: Record<string, unknown>[], field: string) =>
    rows.reduce((all, row) => all + Math.round(100 * Number(row[field] || 0)), 0) / 100
  const bills = await ledger('FuKuanMingXi')
  // Compares the first seven characters, year and month, with those of today. A bill without the
  // date becomes an empty string and drops out.
  const inMonth = (field: string) =>
    bills.filter((bill) => String(bill[field] ?? '').startsWith(today().slice(0, 7)))
  const settlements = await ledger('JieSuanTaiZhang')
  const settled = settlements.filter(({ settleTime }) => settleTime)

  const { data } = await call('customer', 'GET /excel/customer/getTongji')
  expect(data.monthBillAmount).toBeGreaterThan(0)
  expect(data).toMatchObject({
    monthBillAmount: sum(inMonth('billDate'), 'billAmounts'),
    monthPayAmount: sum(inMonth('realPayDate'), 'realPayAmount'),
    overdueUnPayAmount: sum(await ledger('FuKuanTongJi'), 'overdueNotPayment'),
    settledProject: settled.length,
    settledOrderAmount: sum(settled, 'settleAmount'),
    notSettledOrder: settlements.length - settled.length,
  })
  const orders = await ledger('YeWuTaiZhang')
  // Orders that have reached the settlement ledger. For those not in it, closeAmount has to be
  // empty in the payment ledger even if something was paid.
  const started = settlements.map(({ orderCode }) => orderCode)
  for (const { orderCode, closeAmount } of await ledger('FuKuanTongJi')) {
    // What was paid in the mall stands here before it is a project.
    expect(closeAmount).toBe(orders.find((order) => order.orderCode === orderCode)?.closeAmount ?? '')
    if (!started.includes(orderCode)) expect(closeAmount).toBe('')
  }
  const { data: order } = await call('customer', 'GET /contract/ctOrder/subtraction/420')
  const [ordered] = orders.filter(({ orderCode }) => orderCode === order.orderCode)
  expect(ordered!.retentionMoney).toBe(order.retentionMoney)
  const board = await call('customer', 'GET /contract/databoard/getdataboard')
  // The board's remaining amount is compared with the sum over the business ledger, which ties a
  // third place to the same rows.
  expect(board.data.shengYuDaiZhiFu).toBe(sum(orders, 'waitPayment'))
})
