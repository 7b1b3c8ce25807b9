/*
 * Takes approvals from the list to a decision through the rendered screens and checks which
 * requests each kind of approval sends. openApproval covers the common part of the way and returns
 * the screen with two readers of its recorded requests; the tests then agree or refuse. Where a
 * test needs a failure, a delay or an empty list of approvers, it passes an answer function that
 * replaces the response for some addresses and returns undefined for the rest.
 */
import { expect, test, vi } from 'vitest'
import { openScreen } from '../openScreen'

type Options = Parameters<typeof openScreen>[1]

/** Opens a waiting approval from the list, as its approver does. */
async function openApproval(name: string, role = 'region', options: Options = {}) {
  const screen = await openScreen(`/design/zxd/shenpi?role=${role}`, { as: role, ...options })
  await screen.fill('请输入审批名称', name)
  await screen.tap('搜索')
  // The first waiting match is opened, so the name must find at least one approval that still
  // waits for this role.
  screen.all('.approval--waiting')[0]!.click()
  await vi.waitFor(() => expect(screen.title()).toBe('审批详情'))
  // The fragment also occurs in getNodeApproveUserList, so both kinds of candidate lookup are
  // counted. Both readers look at the requests when they are called, not when the screen opens.
  const asked = () =>
    screen.requests.filter(({ url }) => url.includes('ApproveUserList')).map(({ url }) => url)
  const sent = () => screen.requests.find(({ method }) => method === 'POST')
  return { ...screen, asked, sent }
}

const project = '/business/project-gz'
const bid = '/bid/bidorder'

// A row holds the type, the name to search for, the lookup of the next approvers, the decision
// address without its ending, and text the detail must show. The ending is added in the check:
// approvalItem becomes approvalItemAgree.
test.each([
  [
    1,
    '开放办公区焕新立项',
    `${project}/getApproveUserList/401`,
    `${project}/approvalItem`,
    /立项人： 孙立群.* 内控成本合计： 144241\.65 元 合同金额： 179585 元 合同税金： 14828\.12 元/,
  ],
  [
    4,
    '总部三层改造节点变更',
    `${project}/getNodeApproveUserList/408/1`,
    `${project}/approvalNodeItem`,
    '竣工验收 2027-02-05 5 进度表： schedule.pdf 进度管控(旧)',
  ],
  [5, '电梯机房降温招标', `${bid}/getApproveUserList/491`, `${bid}/approvalItem`, '招标对象： 服务商'],
  [6, '屋顶绿化养护投标', `${bid}/getApproveUserList/4941`, `${bid}/approvalItem`, '含税投标价： 60495 元'],
  [7, '员工食堂改造定标', `${bid}/getApproveUserList/405`, `${bid}/approvalItem`, '税率： 9 % 含税投标价：'],
  [
    8,
    '消防泵检修立项',
    '/business/project-wx/getApproveUserList/431',
    '/business/project-wx/approvalItem',
    '进度管控 上门检测 维修完成 客户验收 材料管控',
  ],
  [
    9,
    '闸机维修节点变更',
    '/business/project-wx/getNodeApproveUserList/444/1',
    '/business/project-wx/approvalNodeItem',
    '进度管控(新)',
  ],
  [
    13,
    '总部三层改造内控成本变更',
    '/business/project-cost/getApproveUserList/408',
    '/business/project-cost/approvalItem',
    '内控信息变更-1 内控成本合计： 387367.63元',
  ],
  [
    18,
    '总部三层改造请款',
    '/business/project-payment/getApproveUserList/1',
    '/business/project-payment/approvalItem',
    /本次申请支付金额： 38582\.25 .* 现场管理 52946\.67 52946\.67 26473\.34 .* 工商银行上海分行 1001184709300067890 38582\.25/,
  ],
  [
    28,
    '洗手台维修维保报价：上海恒信建材有限公司',
    '/bid/bidordersub/getApproveUserList/4672',
    '/bid/bidordersub/approvalItem',
    '颜色： 灰色 数量： 2 报修 报修原因： 更换备用电池并校准识别距离',
  ],
])('type %i: %s is read and agreed to by its own calls', async (_, name, candidates, decision, shown) => {
  const screen = await openApproval(name)
  expect(screen.text()).toMatch(shown)
  await screen.tap('同意')
  await screen.tap('审批人')
  await screen.tap('确认')
  await screen.tap('提交')
  await screen.tap('确定')
  // Exact equality allows one lookup, at the address of this type, and no second one on the way.
  expect(screen.asked()).toEqual([candidates])
  expect(screen.sent()).toMatchObject({ url: `${decision}Agree`, body: { remark: null } })
  await vi.waitFor(() => expect(screen.title()).toBe('我的审批'))
  expect(screen.text()).toContain('已同意')
})

// With nobody to pass the approval on to, agreeing is a plain yes-or-no question. The finished
// project must not even look for candidates, hence its empty list; the payment looks and finds
// nobody.
test.each([
  ['a finished project', '大堂改造售后立项', 'new_media', [], `${project}/approvalItemAgree`],
  [
    'the last word on a payment',
    '总部三层改造请款',
    'region',
    ['/business/project-payment/getApproveUserList/1'],
    '/business/project-payment/approvalItemAgree',
  ],
])('%s takes the question alone', async (_, name, role, asked, url) => {
  const screen = await openApproval(name, role, {
    answer: (request) =>
      request.url.includes('getApproveUserList') ? Response.json({ code: 200, data: [] }) : undefined,
  })
  await screen.tap('同意')
  expect(screen.text()).not.toContain('同意审批')
  await screen.tap('取消')
  expect(screen.sent()).toBeUndefined()
  await screen.tap('同意')
  await screen.tap('确定')
  // Agreeing was tapped twice, so the same lookup may be recorded twice; the set leaves the
  // distinct addresses.
  expect([...new Set(screen.asked())]).toEqual(asked)
  expect(screen.sent()).toMatchObject({ url, body: { userId: null, remark: null } })
})

test('whoever refuses a payment is not asked to agree by the late answer to an earlier tap', async () => {
  let arrive = () => {}
  // A promise runs its executor at once, so arrive is the real resolver before the first request
  // is made.
  const arriving = new Promise<void>((resolve) => (arrive = resolve))
  const screen = await openApproval('总部三层改造请款', 'region', {
    async answer({ url }) {
      if (!url.includes('getApproveUserList')) return
      await arriving
      return Response.json({ code: 200, data: [] })
    },
  })
  await screen.tap('同意')
  await screen.tap('拒绝')
  await screen.fill('请输入拒绝原因', '金额不符')
  arrive()
  // Without this wait the next check could pass merely because the late answer had not been
  // handled yet.
  await screen.settled()
  expect(screen.text()).not.toContain('是否确认同意')
  await screen.tap('提交')
  expect(screen.sent()).toMatchObject({ url: '/business/project-payment/approvalItemDisagree' })
})

test('the refusal of a set-up can say what was wrong with it', async () => {
  const screen = await openApproval('消防泵检修立项')
  await screen.tap('拒绝')
  await screen.tap('重要节点项建立不准确')
  await screen.tap('编制不准确')
  await screen.fill('请输入拒绝原因', '缺少试运行')
  await screen.tap('提交')
  expect(screen.sent()).toMatchObject({
    url: '/business/project-wx/approvalItemDisagree',
    body: { remark: '缺少试运行', xyftype: '1' },
  })
  await vi.waitFor(() => expect(screen.text()).toContain('已拒绝'))
})

// The last column counts the decision buttons while the named part fails. Missing cost or payment
// data withholds the decision, whereas missing area names leave both buttons.
test.each([
  ['总部三层改造内控成本变更', 'region', 'getProjectCostFromDraftData', '内控信息变更-1', 0],
  ['总部三层改造请款', 'region', '/project-payment/1', '项目管理费（新增立项)', 0],
  ['运维订单', 'area', '/dept/listArea', '订单编号：', 2],
])('%s can be read without a part of it, and decided without names alone', async (...row) => {
  const [name, role, part, shown, decisions] = row
  // The answer function reads this on each request, so setting it to false lets the retry succeed.
  let broken = true
  const screen = await openApproval(name, role, {
    answer: ({ url }) =>
      broken && url.includes(part) ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  expect(screen.text()).toContain(shown)
  expect(screen.all('footer .van-button')).toHaveLength(decisions)
  broken = false
  await screen.tap('加载失败，点击重试')
  expect(screen.all('footer .van-button')).toHaveLength(2)
})

test('a snapshot that cannot be read leaves the earlier submissions and the decision', async () => {
  // The same list entry is opened each time; the replaced detail decides which type is shown.
  for (const type of [1, 4, 5, 6, 13, 18, 22, 28]) {
    const mainId = type === 13 ? 408 : 1
    // The attachment is JSON cut off in the middle, so parsing it throws.
    const detail = { itemId: 1, mainId, itemStatus: 0, type, attach: '{"half', content: null }
    const screen = await openApproval('开放办公区焕新立项', 'region', {
      answer: ({ url }) =>
        url.includes('getApprovalDetail') ? Response.json({ code: 200, data: detail }) : undefined,
    })
    expect(screen.all('footer .van-button'), `type ${type}`).toHaveLength(2)
  }
})
