/*
 * Follows maintenance work from the issuer to its partners and back: dispatching, taking,
 * confirming the parties, quoting and handing the quotation in for approval. Each test opens the
 * screen of the role whose turn it is and compares the recorded requests with what was entered.
 * Records the samples do not offer in the needed state are supplied by an answer function, which
 * leaves other requests alone.
 */
import { expect, test } from 'vitest'
import { openScreen } from '../openScreen'
import { startServer } from '../server'

type Body = Record<string, unknown>

/**
 * The failure is reported by the code in the body, while the HTTP status stays 200. It is a
 * function because the body of a Response can be read only once.
 */
const failure = () => Response.json({ code: 500, msg: '系统忙' })

test('maintenance goes out to partners of several kinds, at the address of the goods', async () => {
  const screen = await openScreen('/design/bid/bidorder/wbform2', { as: 'project' })
  await screen.tap('新增')
  expect(screen.text()).toContain('请选择下游类型')
  await screen.tap('确 定')
  expect(screen.text()).toContain('下游名称不能为空')

  await screen.tap('维保订单编号:')
  await screen.tap('确认')
  // Two kinds are added one after the other. Unlike the project form, where another kind drops the
  // chosen party, this one keeps the party of the first kind.
  for (const kind of ['服务商', '师傅']) {
    await screen.tap('下游类型:')
    await screen.tap(kind)
    await screen.tap('确认')
    await screen.tap('新增')
    await screen.tap('选择')
  }
  // Nobody gets the same work twice.
  await screen.tap('新增')
  expect(screen.all('.partner').some(({ textContent }) => textContent.includes('马师傅'))).toBe(false)
  await screen.back()
  // Cancelled first and then confirmed; the empty rest below shows that the confirmed round alone
  // was sent.
  for (const answer of ['取消', '确定']) {
    await screen.tap('确 定')
    await screen.tap(answer)
  }

  const [order, ...more] = screen.sentTo('/bid/bidorder/dispatch') as Body[]
  expect(more).toEqual([])
  // The type of the order matches the kind chosen last, while each party in zbdxData keeps its
  // own.
  expect(order).toMatchObject({
    orderMaintenanceId: 461,
    projectType: '2',
    projectType2: '1',
    type: '3',
    projectAddress: '上海市浦东新区世纪大道100号晨曦大厦12层',
  })
  // toMatchObject ignores additional properties, so the absence of a project needs a check of its
  // own.
  expect(order).not.toHaveProperty('projectId')
  expect(JSON.parse(order!.zbdxData as string)).toMatchObject([
    { type: '1', typeId: 701 },
    { type: '3', typeId: 721 },
  ])
  // The keys are sorted because their order has no meaning here. Equality also rules out a price
  // list such as the nkFeeList of a project.
  expect(Object.keys(JSON.parse(order!.zbData as string) as object).sort()).toEqual([
    'constructionSelectList',
    'ehsSelectList',
    'qualitySelectList',
    'riskSelectList',
  ])
})

test('an order that no customer has asked for can be opened', async () => {
  // The record has just these fields, so the page has to cope with everything else being
  // undefined.
  const order = { id: 9, projectName: '机房巡检', zbdxData: '[{"type":"1","zbdx":"晨曦机电"}]' }
  const screen = await openScreen('/design/bid/bidorder/wbform1?id=9', {
    as: 'project',
    answer: ({ url }) => (url === '/bid/bidorder/9' ? Response.json({ code: 200, data: order }) : undefined),
  })
  expect(screen.text()).toContain('晨曦机电')
})

// The middle column is laid over the stored record. An acceptance type that is already there wins
// over the one tapped in the test: 1 stays 1, and without it the tap gives 2.
test.each([
  ['it chooses', {}, '2'],
  ['it has', { wbAcceptanceType: '1' }, '1'],
])('a party takes maintenance with the acceptance type that %s', async (_, held, wbAcceptanceType) => {
  const { data } = await startServer()('service', 'GET /bid/bidordersub/4631')
  const screen = await openScreen('/design/bid/bidordersub/indexDispatchWb', {
    as: 'service',
    answer: ({ url }) =>
      url === '/bid/bidordersub/4631' ? Response.json({ code: 200, data: { ...data, ...held } }) : undefined,
  })
  await screen.tap('接单')
  await screen.tap('整体验收')
  await screen.tap('确 定')
  await screen.tap('取消')
  expect(screen.sentTo('/bid/bidordersub/callback')).toEqual([])
  await screen.tap('确 定')
  await screen.tap('确定')
  const [taken] = screen.sentTo('/bid/bidordersub/callback') as Body[]
  expect(taken).toMatchObject({ id: 4631, wbAcceptanceType })
  expect(JSON.parse(taken!.hbData as string)).toHaveProperty('orderSubList')
})

test('the issuer confirms the chosen parties at once', async () => {
  const screen = await openScreen('/design/bid/bidorder/wbform3?id=464', { as: 'project' })
  await screen.tap('确 定')
  expect(screen.text()).toContain('请选择')
  const boxes = screen.all('[role=checkbox]')
  // The boxes are ticked from the bottom up, yet the request lists the parties in the order of the
  // page: 4641 before 4643.
  for (const index of [2, 0]) {
    boxes[index]!.click()
    await screen.settled()
  }
  await screen.tap('确 定')
  // The outer array holds the requests and the inner one the body, so both parties go out in a
  // single request.
  expect(screen.sentTo('/bid/bidorder/evaluation2')).toMatchObject([
    [
      { id: 464, bidOrderSub: 4641, payWay: '1', projectName: '会客区改造' },
      { id: 464, bidOrderSub: 4643, payWay: '1' },
    ],
  ])
})

// The answer function looks at fails on every PUT, so the loop below can switch the failure off
// between two attempts.
test('a refused quotation is written again, also after it could not be sent', async () => {
  let fails = true
  const screen = await openScreen('/design/bid/bidordersub/indexDispatchWb', {
    as: 'common_worker',
    answer: ({ method }) => (method === 'PUT' && fails ? failure() : undefined),
  })
  await screen.tap('已确认')
  const row = screen.all('.row').find(({ textContent }) => textContent!.includes('WB202612465'))!
  ;[...row.querySelectorAll('button')].at(-1)!.click()
  await screen.settled()
  expect(screen.text()).toContain('已拒绝')
  await screen.fill('请输入价格', '0')
  // With the old attachment removed and a price of zero, both complaints must appear together.
  screen.all('.remove')[0]!.click()
  await screen.tap('提 交')
  expect(screen.text()).toMatch(/金额必须大于0.*请上传附件/)
  await screen.fill('请输入价格', '520')
  await screen.attach('添加文件', 'offer.pdf')
  // The loop assigns the outer variable itself: the first attempt fails, the second goes through.
  for (fails of [true, false]) {
    await screen.tap('提 交')
    await screen.tap('确定')
  }
  const wbFile = expect.stringContaining('offer.pdf')
  const quotation = { id: 4653, wbPrice: 520, wbFile, wbAuditFlag: '1' }
  // Both attempts are recorded, and they must be equal: the failure may not lose the price or the
  // attachment.
  expect(screen.sentTo('/bid/bidordersub')).toMatchObject([quotation, quotation])
  expect(screen.text()).toContain('报价成功')
})

test('a quotation in approval is only read', async () => {
  const screen = await openScreen('/design/bid/bidordersub/indexDispatchWb', { as: 'service' })
  await screen.tap('已确认')
  const row = screen.all('.row').find(({ textContent }) => textContent!.includes('WB202612467'))!
  ;[...row.querySelectorAll('button')].at(-1)!.click()
  await screen.settled()
  expect(screen.text()).toContain('审核中')
  expect(screen.text()).not.toContain('提 交')
})

test('the issuer hands a written quotation in to the chosen approver', async () => {
  const screen = await openScreen('/design/bid/bidorder/indexDispatchWbBaojia?id=465', { as: 'project' })
  await screen.tap('提交审核')
  await screen.tap('确 定')
  // The page is opened for order 465, but what is handed in is the quotation, under its own number
  // 4652.
  expect(screen.sentTo('/bid/bidordersub/offerApproval')).toMatchObject([{ id: 4652 }])
  expect(screen.text()).toContain('区域经理审核')
  expect(screen.text()).not.toContain('提交审核')
})

test('what the issuer can do with maintenance follows from its state', async () => {
  const screen = await openScreen('/design/bid/bidorder/indexDispatchWb', { as: 'project' })
  // Builds a map from the end of the order number to the button labels, so WB202612463 is found
  // under 463. A row without such a number would make the test fail.
  const actions = Object.fromEntries(
    screen
      .all('.row')
      .map((row) => [
        /WB202612(\d+)/.exec(row.textContent!)![1],
        [...row.querySelectorAll('button')].map((button) => button.textContent!.trim()).join(' '),
      ]),
  )
  expect(actions).toMatchObject({
    463: '详情 消息 取消',
    464: '详情 消息 确定 取消',
    465: '详情 消息 报价',
    466: '详情 消息',
  })
})
