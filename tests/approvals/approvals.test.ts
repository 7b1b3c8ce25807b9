/*
 * Plays approvals through in two ways. The screen tests open a page as an approver, tap through
 * the sheet and then look at the text shown and the requests sent; where a failure, an empty
 * approver list or a mismatching record is needed, an answer function replaces single replies and
 * returns undefined for the rest. The last test leaves the screen out and calls the server
 * directly, which shows that the order of approvers is kept there as well.
 */
import { expect, test, vi } from 'vitest'
import { openScreen } from '../openScreen'
import { startServer } from '../server'

type Options = Parameters<typeof openScreen>[1]

/** Opens an approval from the list, as its approver does. */
async function openApproval(name: string, options: Options = {}) {
  const screen = await openScreen('/design/zxd/shenpi?role=region', { as: 'region', ...options })
  await screen.tap(name)
  await vi.waitFor(() => expect(screen.title()).toBe('审批详情'))
  const sent = (part: string) => screen.requests.filter(({ url }) => url.includes(part))
  // Any POST of the screen counts as a decision, so the empty checks hold only while reads use
  // another method. Both helpers filter when they are called and therefore see requests sent after
  // the opening.
  const decisions = () => screen.requests.filter(({ method }) => method === 'POST')
  return { ...screen, sent, decisions }
}

// Type and mainId together ask for the history, mainId alone for the candidates. In the second row
// the margin is a share of the selling price: (5364 - 4291.2) / 5364 = 20.00%.
test.each([
  {
    name: '苏州启明科技账期申请',
    shown: '账期(天)： 45',
    history: 'type=19&mainId=602',
    candidates: 'customer/getApproveUserList/602',
    agree: 'customer/approvalItemAgree',
  },
  {
    name: '门店照明补货报价',
    shown: '成本价： 4291.2 销售价： 5364 利润率： 20.00%',
    history: 'type=25&mainId=801',
    candidates: 'service/getApproveUserList/801',
    agree: 'service/customerShopApprovalAgree',
  },
  {
    name: '前台改造报价',
    shown: '成本价： 14780 利润率： 20.00%',
    history: 'type=0&mainId=6',
    candidates: 'service/getApproveUserList/6',
    agree: 'service/serviceApprovalItemAgree',
  },
])('$name: its record, its calls, one decision and the way back', async (kind) => {
  const screen = await openApproval(kind.name)
  await vi.waitFor(() => expect(screen.text()).toContain(kind.shown))
  expect(screen.sent('/approval/list').map(({ url }) => url.split('?')[1])).toEqual([kind.history])

  await screen.tap('同意')
  await screen.tap('审批人')
  await screen.tap('确认')
  await screen.fill('请输入原因', '可以')
  await screen.tap('提交')
  await screen.tap('取消')
  // Cancelling the confirmation must leave nothing sent, and the sheet stays usable for the second
  // submit.
  expect(screen.decisions()).toEqual([])
  await screen.tap('提交')
  // The next tap confirms again right after this click; the two together may send one decision
  // only, which the comparison of the whole array below checks by its length.
  screen.find('确定').click()
  await screen.tap('确定')

  expect(screen.sent('getApproveUserList').map(({ url }) => url)).toEqual([`/business/${kind.candidates}`])
  expect(screen.decisions()).toMatchObject([
    { url: `/business/${kind.agree}`, body: { userId: 109, remark: '可以' } },
  ])
  expect(screen.text()).not.toContain('拒绝')
  // After agreeing, the first record keeps its page and shows the new state, while the two quotes
  // return to the list.
  if (kind.name.includes('账期')) {
    expect(screen.title()).toBe('审批详情')
    expect(screen.text()).toContain('已同意')
  } else {
    await vi.waitFor(() => expect(screen.url()).toBe('/design/zxd/shenpi?role=region'))
  }
})

test('an approval of a kind without a screen says so and offers no decision', async () => {
  const screen = await openApproval('开放办公区焕新立项', {
    answer: ({ url }) =>
      url.includes('getApprovalDetail') ? Response.json({ code: 200, data: { type: 2 } }) : undefined,
  })
  expect(screen.text()).toBe('审批详情 此类审批暂不支持查看')
  // The detail is the last business request, so no other one follows once the type turns out to
  // have no screen.
  expect(screen.sent('/business/').at(-1)!.url).toContain('getApprovalDetail')
})

test.each(['苏州启明科技账期申请', '前台改造报价'])(
  '%s: agreeing waits for the next approvers and asks again after a failure',
  async (name) => {
    // Used up one per request for approvers: a failure, a success without data, then one
    // candidate. The third shift empties the array, which makes that reply wait for the late
    // promise.
    const answers: object[] = [
      { code: 500, msg: '系统繁忙' },
      { code: 200 },
      { code: 200, data: [{ userId: 7, nickName: '甲' }] },
    ]
    let answerLate = () => {}
    const late = new Promise<void>((resolve) => (answerLate = resolve))
    const screen = await openApproval(name, {
      answer({ url }) {
        if (!url.includes('getApproveUserList')) return
        const answer = answers.shift() ?? { code: 200, data: [] }
        return answers.length ? Response.json(answer) : late.then(() => Response.json(answer))
      },
    })
    // The quote has asked with its opening.
    if (answers.length === 3) await screen.tap('同意')
    expect(screen.text()).toContain('系统繁忙')
    await screen.tap('同意')
    expect(screen.text()).toContain('审批人不存在，请联系管理员添加！！！')
    expect(screen.text()).not.toContain('同意审批')

    await screen.tap('同意')
    // The reply is still held back here; the sheet may open only after it has arrived.
    expect(screen.text()).not.toContain('同意审批')
    answerLate()
    await screen.settled()
    expect(screen.text()).toContain('同意审批 审批人')
  },
)

test('an approver who is no candidate any more is not sent', async () => {
  // The first request offers user 7, the second nobody. The choice from the first must be
  // forgotten, hence userId null instead of 7 in the body.
  const answers = [[{ userId: 7, nickName: '甲' }], []]
  const screen = await openApproval('苏州启明科技账期申请', {
    answer({ url }) {
      if (url.includes('getApproveUserList')) return Response.json({ code: 200, data: answers.shift() })
    },
  })
  await screen.tap('同意')
  await screen.tap('审批人')
  await screen.tap('确认')
  await screen.back()
  await screen.tap('同意')
  expect(screen.text()).not.toContain('请选择审批人')
  await screen.tap('提交')
  await screen.tap('确定')
  expect(screen.decisions()).toMatchObject([{ body: { userId: null } }])
  // The server wants one, and another try is possible.
  expect(screen.text()).toContain('请选择下一审批人')
  expect(screen.text()).toContain('同意审批')
})

// An empty candidate list marks the last approver. Null and '' are not interchangeable here:
// toMatchObject tells them apart, and the two kinds differ.
test.each([
  ['苏州启明科技账期申请', null],
  ['前台改造报价', ''],
])('%s: whoever is the last to agree sends %j as the next approver', async (name, userId) => {
  const screen = await openApproval(name, {
    answer: ({ url }) =>
      url.includes('getApproveUserList') ? Response.json({ code: 200, data: [] }) : undefined,
  })
  await screen.tap('同意')
  await screen.tap('提交')
  await screen.tap('确定')
  expect(screen.decisions()).toMatchObject([{ body: { userId } }])
})

test.each(['前台改造报价', '门店照明补货报价'])(
  '%s: nobody decides before the price lines are there',
  async (name) => {
    // The handler reads this on each request, so setting it to false lets the retry get through
    // without opening the screen again.
    let broken = true
    const screen = await openApproval(name, {
      answer: ({ url }) =>
        broken && url.includes('getServiceOrderItemList')
          ? Response.json({ code: 500, msg: '系统繁忙' })
          : undefined,
    })
    expect(screen.text()).toContain('加载失败')
    expect(screen.all('footer .van-button')).toEqual([])
    broken = false
    await screen.tap('加载失败，点击重试')
    expect(screen.all('footer .van-button')).toHaveLength(2)
  },
)

test('a refusal needs a reason', async () => {
  const screen = await openApproval('前台改造报价')
  await screen.tap('拒绝')
  await screen.tap('提交')
  expect(screen.text()).toContain('请填写拒绝原因')
  await screen.fill('请输入拒绝原因', '利润率偏低')
  await screen.tap('提交')
  // One entry, although submit was tapped twice: the attempt without a reason sent nothing.
  expect(screen.decisions()).toMatchObject([
    { url: '/business/service/serviceApprovalItemDisagree', body: { remark: '利润率偏低' } },
  ])
  await vi.waitFor(() => expect(screen.title()).toBe('我的审批'))
  expect(screen.text()).toContain('已拒绝')

  // What was handed over still says that it waits.
  history.forward()
  await vi.waitFor(() => expect(screen.text()).toContain('基本信息'))
  // The missing buttons must therefore follow from the record's present state, not from the state
  // carried along on opening.
  expect(screen.all('footer .van-button')).toEqual([])
})

test.each([
  ['the quote of another inquiry', 0, 5],
  // Ids are unique within a type of approval only.
  ['another kind of record with the same number', 19, 6],
])('an address with the approval of %s shows no quote and decides nothing', async (_, type, mainId) => {
  // The address speaks of type 0 with mainId 6. The replies deviate in one number each, mainId 5
  // or type 19, so both have to be compared before a quote is shown.
  const mainobj = JSON.stringify({ type: 0, mainId: 6, itemId: 10, itemStatus: '0' })
  const { pageUrl } = await import('@/platform/navigation')
  const screen = await openScreen(pageUrl('/design/zxd/shenpiDetail', { type: 1, mainobj }), {
    as: 'region',
    answer: ({ url }) =>
      url.includes('getApprovalDetail')
        ? Response.json({ code: 200, data: { type, mainId, itemId: 10, itemStatus: '0' } })
        : undefined,
  })
  expect(screen.text()).toBe('审批详情 审批记录不存在')
})

test('a badge keeps its own colours, whatever the dictionary has for its word', async () => {
  const entry = { dictLabel: '待审批', dictValue: '0', listClass: 'success' }
  const screen = await openScreen('/design/zxd/shenpi?role=region', {
    as: 'region',
    answer: ({ url }) =>
      url.endsWith('bus_approval_status') ? Response.json({ code: 200, data: [entry] }) : undefined,
  })
  const badge = screen.all('.badge.waiting')[0]!
  expect(badge.textContent!.trim()).toBe('待审批')
  expect(badge.querySelector('.success')).toBeNull()
})

test('the list asks for nothing in a role that approves nothing', async () => {
  const screen = await openScreen('/design/zxd/shenpi?role=project', { as: 'project' })
  expect(screen.text()).toContain('暂无数据')
  expect(screen.requests.filter(({ url }) => url.includes('getApprovalList'))).toEqual([])
})

test('a quote goes through its approvers to the customer, and every step is for its own approver', async () => {
  const call = startServer()
  const itemOf = async (as: string) =>
    (await call(as, 'GET /business/approval/getApprovalList?type=0&name=前台')).rows[0]?.itemId
  const quote = async () => (await call('customer', 'GET /business/service/6')).data
  const [agree, disagree] = [
    'POST /business/service/serviceApprovalItemAgree',
    'POST /business/service/serviceApprovalItemDisagree',
  ]
  const first = { itemId: await itemOf('region'), userId: 109 }
  expect(await itemOf('deputy_manager')).toBeUndefined()

  // The server turns down the wrong person, the endpoint of another kind, a next approver it does
  // not accept and a refusal without a reason. None of these may use up the item, since the proper
  // agreement below still has to succeed with it.
  for (const [as, request, sent] of [
    ['deputy_manager', agree, first],
    ['region', 'POST /business/customer/approvalItemAgree', first],
    ['region', agree, { ...first, userId: 101 }],
    ['region', disagree, { ...first, remark: '' }],
  ] as const)
    await expect(call(as, request, sent)).rejects.toThrow()
  await call('region', agree, first)
  await expect(call('region', agree, first)).rejects.toThrow()
  await expect(call('region', disagree, { ...first, remark: '改主意了' })).rejects.toThrow()

  // The first agreement does not finish the quote; the second, which names no successor, moves it
  // on to '2'.
  expect(await quote()).toMatchObject({ status: '1' })
  await call('deputy_manager', agree, { itemId: await itemOf('deputy_manager') })
  expect(await quote()).toMatchObject({ status: '2', price: 18475.12 })
})
