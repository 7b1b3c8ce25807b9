/*
 * Checks purchase orders from the choice of a quote to the receipt and its confirmation. The first
 * tests work the screens, reading what was sent from the requests that a screen records, and often
 * replace single answers to bring about failures or delays. The later ones mostly call the server
 * directly, to show that it keeps the rules on its own. Several screen tests press a button before
 * the form is complete, since a message without a request is what they look for.
 */
import { beforeEach, expect, test } from 'vitest'
import { taxed } from '@/design/caigoudan/buyOrders'
import { openScreen, type Screen, type SentRequest } from '../openScreen'
import { startServer } from '../server'

type Body = Record<string, unknown>

const management = '/design/caigoudan/caigoudan'
const wonBids = '/design/caigoudan/caigoudan2'

/**
 * Gives the bodies in the order they were sent. The url has to match in full, so requests for
 * quotes, which go to a longer path, do not count as orders unless that path is passed.
 */
const sent = (screen: Screen, method: string, url = '/bid/buyorder') =>
  screen.requests.filter((one) => one.method === method && one.url === url).map(({ body }) => body as Body)

async function upload(screen: Screen, label: string) {
  screen.field(label).querySelector('button')!.click()
  await screen.pick('a.png')
}

// The rate is rounded to two digits before it is used: '0.126' counts as 0.13, so 200 becomes
// 226.00 and not 225.20. A missing price or rate gives an empty text, but a price of 0 gives '0'.
// The last case ends on half a cent, 8350.5 * 1.03 = 8601.015, and goes up to 8601.02.
test.each([
  [200, 0.13, '226.00'],
  [200, '0.126', '226.00'],
  [200, '', ''],
  [undefined, 0.13, ''],
  [0, 0.13, '0'],
  [8350.5, 0.03, '8601.02'],
])('%s with a tax of %s is %s', (price, rate, total) => expect(taxed(price, rate)).toBe(total))

test.each([
  ['project', '提交审核 取消 确认'],
  ['supplier_max', '接单 发货 确认'],
  ['service', '收货'],
])('%s can do with the orders of a project: %s', async (as, texts) => {
  const screen = await openScreen(management, { as })
  const buttons = screen.all('.row-buttons button').map((button) => button.textContent!.trim())
  // Joining the texts checks the number and the order of the buttons as well. 详情 is left out
  // because it says nothing about whose turn it is.
  expect(buttons.filter((text) => text !== '详情').join(' ')).toBe(texts)
})

async function chooseLines(screen: Screen) {
  await screen.tap('清单')
  screen.all('.lines-popup li')[0]!.click()
  // The click only starts the request for quotes, so its answer has to be awaited before a quote
  // can be read.
  await screen.settled()
}

/** Opens a new order for some goods of a project. */
async function newOrder() {
  const screen = await openScreen(wonBids, { as: 'project' })
  await screen.tap('新增')
  await screen.choose('项目', '总部三层改造')
  await chooseLines(screen)
  return screen
}

test('an order is raised from a cost tree, with the quote and the receiver that are chosen', async () => {
  const screen = await newOrder()
  // Remembers the amount shown with the first quote, to compare it with the cgPrice that is sent.
  const quoted = Number(/金额：\s*([\d.]+)/.exec(screen.all('.quote')[0]!.textContent)![1])
  await screen.tap('选择')
  await screen.choose('送货方式', '闪送')
  await screen.choose('送货时间')
  await screen.choose('收货人类型', '服务商')
  await screen.tap('提交')
  expect(screen.text()).toContain('结算方式不能为空')
  // The missing way of payment must stop the form before anything is sent.
  expect(sent(screen, 'POST')).toEqual([])

  await screen.choose('结算方式', '合同支付')
  const chooseReceiver = async () => {
    screen.all('.receiver button')[0]!.click()
    await screen.settled()
    screen.all('.row-buttons button').at(-1)!.click()
    await screen.settled()
  }
  await chooseReceiver()
  // Service providers and workers are numbered apart.
  await screen.choose('收货人类型', '师傅')
  // A receiver's number means someone else under the other type, so a change of type has to drop
  // the choice. It does not come back with the former type either, which is why a receiver is
  // chosen again below.
  expect(screen.all('.receiver')[0]!.textContent).not.toContain('联系方式')
  await screen.choose('收货人类型', '服务商')
  await chooseReceiver()
  // Presses the button twice without waiting in between. Just one order may be sent, which the
  // empty rest below confirms.
  screen.find('提交').click()
  await screen.tap('提交')

  const [order, ...more] = sent(screen, 'POST')
  expect(more).toEqual([])
  expect(order).toMatchObject({
    projectId: 408,
    supplierId: 711,
    cgPrice: quoted,
    receiveWay: '3',
    payWay: '2',
    receiveType: '1',
    receiveTypeId: 701,
    receiveTypeName: '上海安达机电工程有限公司',
  })
  // The best quote needs no approval, so the form sends no status. The next test shows the '0'
  // that goes with any other quote.
  expect(order).not.toHaveProperty('status')
  // The goods and all the offers travel as a JSON string inside the order: one material, no entry
  // in the second list, and two offers.
  const { qelmaterialdeptList, qvbasisdeptList, buyOrderSupplierListAll } = JSON.parse(
    order!.cgData as string,
  )
  expect([qelmaterialdeptList.length, qvbasisdeptList, buyOrderSupplierListAll.length]).toEqual([1, [], 2])
  expect(screen.message()).toBe('新增成功')
  expect(screen.all('.row')[0]!.textContent).toContain(order!.code)
})

test('an order at any other quote than the best waits for its approval', async () => {
  const screen = await newOrder()
  await screen.tap('全部供应商')
  // Takes the last of all the suppliers, whose offer is not the best one.
  screen.all('.all td button').at(-1)!.click()
  await screen.settled()
  for (const field of ['送货方式', '送货时间', '收货人类型', '结算方式']) await screen.choose(field)
  await screen.tap('提交')
  expect(sent(screen, 'POST')).toMatchObject([{ status: '0' }])
})

test('another project leaves nothing of the quotes for the last one, not even one on its way', async () => {
  let late = false
  let answer = () => {}
  const screen = await openScreen(wonBids, {
    as: 'project',
    answer: ({ url }) => {
      if (url.endsWith('buyOrderSupplier') && late)
        return new Promise<Response>((resolve) => {
          const data = { list: [{ code: 'late', companyName: '迟到的报价' }], listAll: [] }
          answer = () => resolve(Response.json({ code: 200, data }))
        })
    },
  })
  await screen.tap('新增')
  await screen.choose('项目', '总部三层改造')
  await chooseLines(screen)
  await screen.tap('选择')
  expect(screen.text()).toContain('采购单编号：')

  // From here on quotes are held back. The click on the second line asks for them, and the project
  // changes while they are still on their way.
  late = true
  screen.all('.lines-popup li')[1]!.click()
  await screen.choose('项目', '泵房改造')
  // One request for each line that was clicked: the change of project asks for no quotes by
  // itself.
  expect(sent(screen, 'POST', '/bid/buyorder/buyOrderSupplier')).toHaveLength(2)
  // Lets the quote for the former project arrive late; it must not appear under the new one.
  answer()
  await screen.settled()
  expect(screen.all('.quote')).toEqual([])
  expect(screen.text()).not.toContain('采购单编号：')
})

test('quotes go with the goods that they were asked for', async () => {
  let fails = false
  const screen = await openScreen(wonBids, {
    as: 'project',
    answer: ({ url }) =>
      url.endsWith('buyOrderSupplier') && fails ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  await screen.tap('新增')
  await screen.choose('项目', '总部三层改造')
  await chooseLines(screen)
  await screen.tap('选择')
  // Set after the first quotes have come, so that just the request for the changed goods fails.
  fails = true
  screen.all('.lines-popup li')[1]!.click()
  await screen.settled()
  // The old quote was for one line only. If it stayed, an order for two lines could be sent at the
  // price of one.
  expect(screen.all('.quote')).toEqual([])
  expect(screen.text()).not.toMatch(/采购单编号：|提交/)
  fails = false
  await screen.tap('加载失败，点击重试')
  expect(screen.all('.quote')).toHaveLength(1)
})

// Only a rate that differs from the 0.13 of the order is sent: '0.13' and an empty field leave
// supplierRate out. '0.015' is rounded to 0.02 before it is sent. '13' is no decimal rate, so
// nothing is sent at all.
test.each([
  ['0.13', { id: 501, status: '2' }],
  ['', { id: 501, status: '2' }],
  ['0.09', { id: 501, status: '2', supplierRate: 0.09 }],
  ['0.015', { id: 501, status: '2', supplierRate: 0.02 }],
  ['13', {}],
])('a supplier accepts at the rate "%s"', async (rate, expected) => {
  const screen = await openScreen(management, { as: 'supplier_max' })
  await screen.tapIn('00501', '接单')
  await screen.fill('请输入税率(小数)', rate)
  await screen.tap('提交')
  // The default {} stands in when no request was sent, so the rest is {} and can be compared like
  // any other case.
  const [{ supplierTotalPrice, supplierTaxTotalPrice, ...change } = {}] = sent(screen, 'PUT')
  expect(change).toEqual(expected)
  // The total with tax follows from the rate that was sent, not from the one typed: at 0.02, a
  // total of 1000 becomes 1020.
  if (change.supplierRate)
    expect(supplierTaxTotalPrice).toBeCloseTo(
      (supplierTotalPrice as number) * (1 + (change.supplierRate as number)),
      1,
    )
})

/**
 * What a shipment without a fee sends: the two papers and the new status, with nothing else from
 * the order.
 */
const shipped = { id: 502, status: '3', fhShdFile: expect.any(String), fhClzmFiles: expect.any(String) }

// Without a fee the first order ships, but a fee of 30 calls for a paper that proves it. The order
// of the won bids needs both the fee and its paper. The first pattern matches only when no message
// about a missing field is shown.
test.each([
  [management, '00502', '', [shipped], /^(?!.*不能为空)/],
  [management, '00502', '30', [], /配送费文件不能为空/],
  [wonBids, '00512', '', [], /配送费不能为空.*配送费文件不能为空/],
])('in %s order %s ships with the fee "%s" as it must', async (url, code, fee, expected, told) => {
  const screen = await openScreen(url, { as: 'supplier_max' })
  await screen.tapIn(code, '发货')
  await upload(screen, '送货单')
  await upload(screen, '材料证明文件')
  if (fee) await screen.fill('配送费', fee)
  await screen.tap('提交')
  expect(sent(screen, 'PUT')).toEqual(expected)
  expect(screen.text()).toMatch(told)
})

test('goods are received with photos and their quality; a refusal keeps both for another try', async () => {
  let refuses = true
  const screen = await openScreen(management, {
    as: 'service',
    answer: ({ method }) =>
      method === 'PUT' && refuses ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  await screen.tapIn('00503', '收货')
  await upload(screen, '收货图片')
  await screen.tap('提交')
  expect(screen.text()).toContain('质量不能为空')
  await screen.tap('合格')
  await screen.tap('提交')
  expect(screen.message()).toBe('系统繁忙')
  refuses = false
  await screen.tap('提交')
  expect(screen.message()).toBe('收货成功')
  const [first, second] = sent(screen, 'PUT')
  // Equal bodies show that neither the photo nor the quality was lost when the first try was
  // refused.
  expect(second).toEqual(first)
  expect(second).toMatchObject({ id: 503, status: '4', qualityFlag: '1', code: 'CG2026121800503' })
})

// A negative fee is refused, so nothing is sent; an empty one is sent as the number 0.
test.each([
  ['-3', []],
  ['', [0]],
])('the project group confirms with the fee "%s"', async (fee, expected) => {
  const screen = await openScreen(management, { as: 'project' })
  await screen.tapIn('00505', '确认')
  await screen.fill('请输入内容', fee)
  await screen.tap('提交')
  expect(sent(screen, 'PUT').map(({ deliveryFee }) => deliveryFee)).toEqual(expected)
})

test('an order without a term of delivery cannot be confirmed', async () => {
  // Has no way of delivery, though a time is added below. The supplier cannot fill it in on this
  // screen, so confirming has to stop with a message.
  const order = {
    id: 504,
    code: 'CG1',
    status: '4',
    source: '1',
    receiveType: '1',
    payWay: '1',
    qrShdFiles: 'a',
  }
  const screen = await openScreen(management, {
    as: 'supplier_max',
    // Only the details of the order are replaced; the row that the button belongs to comes from
    // the usual list.
    answer: ({ url }) =>
      url.endsWith('/504')
        ? Response.json({ code: 200, data: { ...order, deliverTime: '2026-12-22' } })
        : undefined,
  })
  await screen.tapIn('00504', '确认')
  // The fee is the project group's to change.
  expect(screen.field('配送费')).toBeUndefined()
  await screen.tap('提交')
  expect(screen.text()).toContain('送货方式不能为空')
  expect(sent(screen, 'PUT')).toEqual([])
})

test('the orders of another won bid take the place of the former at once, on the same page', async () => {
  const bids = [1, 2].map((id) => ({ id, projectName: `中标${id}` }))
  // Names the order after its page, so CG2 can only come from the second one. The total of 12 is
  // there to give the list a next page.
  const orders = (page: string) => ({
    rows: [{ id: 7, code: `CG${page}`, status: '1', authorityList: ['7'] }],
    total: 12,
  })
  const answer = ({ method, url }: SentRequest) => {
    const query = new URLSearchParams(url.split('?')[1])
    if (url.startsWith('/bid/bidorder/list2')) return Response.json({ code: 200, rows: bids, total: 2 })
    if (method === 'PUT') return Response.json({ code: 200 })
    if (!url.startsWith('/bid/buyorder/list')) return
    // The list of the second bid fails, so nothing new arrives that could cover rows left over
    // from the first.
    if (query.get('bidId') === '2') return Response.json({ code: 500, msg: '系统繁忙' })
    return Response.json({ code: 200, ...orders(query.get('pageNum')!) })
  }
  const screen = await openScreen('/design/caigoudan/zhongbiao', { as: 'project', answer })
  await screen.tapIn('中标1', '采购单列表')
  await screen.tap('后一页')
  await screen.tapIn('CG2', '取消')
  // Going back closes the question only: no order is cancelled and the list stays on its page.
  await screen.back()
  expect(sent(screen, 'PUT')).toEqual([])
  await screen.tapIn('CG2', '取消')
  await screen.tap('确定')
  expect(screen.message()).toBe('取消成功')
  expect(screen.text()).toContain('CG2')

  await screen.back()
  await screen.tapIn('中标2', '采购单列表')
  const asked = screen.requests
    .filter(({ url }) => url.startsWith('/bid/buyorder/list'))
    .map(({ url }) => url)
  // Page 1 comes first, then page 2 by turning over, again after the order is cancelled, and once
  // more for the other bid, which keeps the page number.
  expect(asked.map((url) => /pageNum=(\d)/.exec(url)![1])).toEqual(['1', '2', '2', '2'])
  expect(screen.text()).not.toContain('CG2')
})

test('a partner who gets the goods reads the order with its project and supplier', async () => {
  const screen = await openScreen(management, { as: 'service' })
  await screen.tapIn('00503', '详情')
  expect(screen.text()).toMatch(
    /项目名称: 总部三层改造.*订单状态: 待服务商收货.*供应商名称: 上海恒信建材有限公司/,
  )
})

let call: ReturnType<typeof startServer>
// Most tests below change orders, and a fresh server keeps the status that one of them sets from
// the next.
beforeEach(() => {
  call = startServer()
})

test('each step is taken by whose turn it is, and changes no more than it brings', async () => {
  const put = (as: string, change: object) => call(as, 'PUT /bid/buyorder', { id: 501, ...change })
  await expect(put('service', { status: '2' })).rejects.toThrow('没有权限')
  await expect(put('supplier_max', { status: '3' })).rejects.toThrow('当前状态不能操作')
  const before = (await call('project', 'GET /bid/buyorder/501')).data
  // The price of 1 is sent along on purpose: the step may change the status, but cgPrice has to
  // stay as it was read before.
  await put('supplier_max', { status: '2', cgPrice: 1 })
  // Its total is the one that the supplier has accepted: the whole price with its tax.
  expect((await call('project', 'GET /bid/buyorder/501')).data).toMatchObject({
    status: '2',
    cgPrice: before.cgPrice,
    supplierTaxTotalPrice: 52003.38,
  })
  // The state is right by now, so it is the missing papers that stop the shipment.
  await expect(put('supplier_max', { status: '3' })).rejects.toThrow('请将信息填写完整')
  await expect(call('common_worker', 'GET /bid/buyorder/501')).rejects.toThrow('记录不存在')
  await expect(call('service', 'POST /bid/buyorder', { projectId: 408 })).rejects.toThrow('请选择项目')
  const handIn = (as: string) => call(as, 'PUT /bid/buyorder/offerApproval', { id: 500, userId: 106 })
  await expect(handIn('supplier_max')).rejects.toThrow('当前状态不能提交审批')
  // Shows that the refusal above was due to the role: the same order is handed in here without an
  // error.
  await handIn('project')
})

test('no partner reads what other suppliers have offered, or what the project plans to spend', async () => {
  // Gives the number of offers and whether a plan is there, so the project reads as [2, 'plan']
  // and a partner as two undefined values. The order itself must still be readable for partners,
  // as its cgData is parsed.
  const offers = async (as: string) => {
    const { cgData, zbData } = (await call(as, 'GET /bid/buyorder/501')).data
    return [JSON.parse(cgData).buyOrderSupplierListAll?.length, zbData && 'plan']
  }
  expect(await offers('project')).toEqual([2, 'plan'])
  for (const as of ['supplier_max', 'service']) expect(await offers(as)).toEqual([undefined, undefined])
  await expect(call('supplier_max', 'POST /bid/buyorder/buyOrderSupplier', {})).rejects.toThrow('没有权限')
})

test('a supplier is owed the fee for the delivery, too', async () => {
  const owedWith = async (deliveryFee: number) => {
    // Each amount needs a server of its own, since order 505 is confirmed in both runs.
    // Subtracting the two leaves just the fee: whatever else is owed is the same on both sides.
    call = startServer()
    const receipt = { id: 505, status: '6', qrShdFiles: '/files/sample/quotation.pdf', deliveryFee }
    await call('project', 'PUT /bid/buyorder', receipt)
    const statements = await call.rows('supplier_max', '/contract/yuejie/list')
    return Number(statements.find(({ status }) => status === '1')!.settleMoney)
  }
  expect((await owedWith(60)) - (await owedWith(0))).toBeCloseTo(60)
})

test('the answer to a step closes no other order that is open by then', async () => {
  let answer = () => {}
  const answering = new Promise<void>((resolve) => (answer = resolve))
  const screen = await openScreen(management, {
    as: 'supplier_max',
    // Waits with the answer to a PUT until answer is called. void turns the result into undefined,
    // so the request is then answered as usual.
    answer: async ({ method }) => void (method === 'PUT' && (await answering)),
  })
  await screen.tapIn('00501', '接单')
  await screen.tap('提交')
  await screen.tap('关闭')
  await screen.tapIn('00502', '发货')
  await screen.fill('配送费', '30')
  // The first order is accepted only now, while the form of the second is open and has a fee typed
  // in. Both the form and the 30 must still be there afterwards.
  answer()
  await screen.settled()
  expect(screen.message()).toBe('接单成功')
  expect(screen.field('配送费').querySelector('input')!.value).toBe('30')
})
