/*
 * Penalty bills are followed through change, confirmation, payment and cancellation. The first
 * tests play all roles against one server and check who may move a bill in which status; a change
 * or cancellation passes through an approval list, whose itemId the decision must carry. The later
 * tests open the list or the change form and check which buttons a role gets and which body a tap
 * sends. Statuses are strings throughout, and a move at the wrong moment is expected to be
 * rejected.
 */
import { expect, test } from 'vitest'
import { openScreen } from '../openScreen'
import { startServer } from '../server'

const resource = '/opproduct/oporderpenaltybill'

test('a penalty bill is changed by agreement, confirmed and paid, each by whose turn it is', async () => {
  const call = startServer()
  const bill = async () => (await call('customer', `GET ${resource}/621`)).data
  const move = (as: string, change: object) => call(as, `PUT ${resource}`, { id: 621, ...change })
  // The answer completes the path, so 'Agree' posts to approvalItemAgree2. The destructuring fails
  // when the role has nothing waiting, which makes each call also a check that it is this role's
  // turn.
  const decide = async (as: string, answer: string, more: object) => {
    const [{ itemId }] = (await call(as, 'GET /business/approval/getApprovalList?type=26')).rows
    await call(as, `POST ${resource}/approvalItem${answer}2`, { itemId, ...more })
  }
  const approvers = async (as: string) =>
    (await call(as, `GET ${resource}/getApproveUserList2/621`)).data.map(
      ({ userId }: { userId: number }) => userId,
    )

  await expect(move('finance_affairs', { status: '3' })).rejects.toThrow('当前状态不能进行该操作')
  const [userId] = await approvers('project')
  // The whole bill is sent, not just the difference. The new fields follow the spread because they
  // have to win over the stored status.
  const application = { ...(await bill()), status: '2', breakContractPriceApply: 12, userId }
  await call('project', `PUT ${resource}/offerApproval2`, application)
  // The price asked for is 12, but the bill stays at 40 until the last manager has agreed.
  expect(await bill()).toMatchObject({ status: '2', state: '2', breakContractPrice: 40 })
  await expect(move('project', { status: '3' })).rejects.toThrow('当前状态不能进行该操作')

  const [next] = await approvers('area')
  await decide('area', 'Agree', { userId: next })
  // The region names no further approver, which ends the chain. The bill returns to status '1'
  // with the price of 12, and only then can the project confirm it.
  await decide('region', 'Agree', {})
  expect(await bill()).toMatchObject({ status: '1', state: '4', breakContractPrice: 12 })

  await move('project', { status: '3' })
  await expect(move('project', { status: '4' })).rejects.toThrow('当前状态不能进行该操作')
  await expect(call('customer_check', `GET ${resource}/621`)).rejects.toThrow('记录不存在')
  // The refusal leaves the bill as it was, so the same payment succeeds in the next step once a
  // voucher is given.
  await expect(move('finance_affairs', { status: '5' })).rejects.toThrow('付款凭证不能为空')
  await move('finance_affairs', { status: '5', payMoneyCertificateUrl: '/files/sample/quotation.pdf' })
  expect(await bill()).toMatchObject({ status: '5' })
  await expect(move('finance_affairs', { status: '4' })).rejects.toThrow('当前状态不能进行该操作')
})

test('a refused cancellation puts the bill back', async () => {
  const call = startServer()
  const [{ itemId }] = (await call('region', 'GET /business/approval/getApprovalList?type=27')).rows
  await call('region', `POST ${resource}/approvalItemDisagree2`, { itemId, remark: '货已到场' })
  // Status '1' is where an agreed change ends as well; the state tells them apart, '5' here
  // against '4' there.
  expect((await call('project', `GET ${resource}/626`)).data).toMatchObject({ status: '1', state: '5' })
})

const list = '/design/opproduct/oporderpenaltybill/index'

// One string for each bill in the order of the list, its buttons joined by spaces; an empty string
// is a bill that offers this role nothing.
test.each([
  ['project', ['更改 取消账单 确认', '', '', '', '', '']],
  ['finance_affairs', ['', '', '确认 取消', '', '', '']],
  ['customer', ['', '', '', '', '', '']],
])('what the bills offer to %s in each of their states', async (as, steps) => {
  const screen = await openScreen(list, { as })
  const buttonsOf = (row: Element) =>
    [...row.querySelectorAll('.row-buttons button')].map((one) => one.textContent!.trim())
  expect(screen.all('.row').map((row) => buttonsOf(row).join(' '))).toEqual(steps)
})

test('the group confirms a bill only on a yes, or asks the managers to cancel it', async () => {
  const screen = await openScreen(list, { as: 'project' })
  await screen.tap('确认')
  // This closes the question and sends nothing. 取消账单 on the next tap is another button, which asks
  // for the cancellation.
  await screen.tap('取消')
  expect(screen.changes()).toEqual([])
  await screen.tap('取消账单')
  await screen.tap('确 定')
  // A cancellation uses the same address as a change of price and differs by status '6'. The
  // approver 107 is filled in without a choice by the user.
  expect(screen.changes()).toMatchObject([
    { url: `${resource}/offerApproval2`, body: { id: 621, status: '6', userId: 107 } },
  ])
})

test('finance books a payment only with its voucher, or cancels the bill', async () => {
  const screen = await openScreen(list, { as: 'finance_affairs' })
  await screen.tap('确认')
  await screen.tap('确 定')
  expect(screen.text()).toContain('付款凭证不能为空')
  expect(screen.changes()).toEqual([])
  // A voucher that was left behind may belong to another bill.
  await screen.attach('添加文件', 'left.pdf')
  // Leaving and opening the sheet again must drop left.pdf, so the confirmation that follows has
  // no voucher and sends nothing.
  await screen.back()
  await screen.tap('确认')
  await screen.tap('确 定')
  expect(screen.sentTo(resource)).toEqual([])
  await screen.attach('添加文件', 'voucher.pdf')
  await screen.tap('确 定')
  expect(screen.sentTo(resource)).toEqual([
    { id: 623, status: '5', payMoneyCertificateUrl: expect.stringContaining('voucher.pdf') },
  ])

  // Bill 623 was paid on the first screen and is cancelled on this one, so a newly opened screen
  // starts from fresh data.
  const other = await openScreen(list, { as: 'finance_affairs' })
  await other.tap('取消')
  await other.tap('确定')
  expect(other.sentTo(resource)).toEqual([{ id: 623, status: '4' }])
})

test('a change goes to the managers as the whole bill with what is asked for', async () => {
  const screen = await openScreen('/design/opproduct/oporderpenaltybill/ctform1?id=621', { as: 'project' })
  // A negative amount and zero are both stopped in the form, before a request is made.
  for (const refused of ['-12', '0']) {
    await screen.fill('请输入内容', refused)
    await screen.tap('确 认')
  }
  expect(screen.changes()).toEqual([])
  await screen.fill('请输入内容', '12')
  await screen.tap('确 认')
  // The amount asked for goes out as the text typed, '12', beside the unchanged price of 40.
  expect(screen.requests.find(({ method }) => method === 'PUT')).toMatchObject({
    url: `${resource}/offerApproval2`,
    body: { id: 621, status: '2', breakContractPrice: 40, breakContractPriceApply: '12', userId: 107 },
  })
  expect(screen.text()).toContain('提交审核成功')
})

test('customers read that a bill is with the platform, whoever has it there', async () => {
  const screen = await openScreen(list, { as: 'customer' })
  const states = screen.all('.row .state-tag').map((state) => state.textContent)
  // The first and the third bill read the same here, though the project acts on one and finance on
  // the other.
  expect(states).toEqual(['待平台确认', '变更审核中', '待平台确认', '已取消', '已付款', '取消审核中'])
})
