/*
 * Orders, product approvals and promotions are tested on two levels. Some tests call the server
 * from startServer directly, naming the role for each request, and follow a record from hand to
 * hand; there the order of calls matters, since a step is refused until the one before it has been
 * taken. The others open a page with openScreen, tap and fill it as a user would, and then compare
 * the requests it sent and the text it shows. An answer function replaces single server responses
 * where a test needs rows or failures of its own.
 */
import { expect, test } from 'vitest'
import { openScreen } from '../openScreen'
import { startServer } from '../server'

const resource = '/opproduct/oporder'

test('a paid order goes down the organisation, is agreed to and becomes a project to dispatch', async () => {
  const call = startServer()
  // Read anew at each use, so an assertion sees the order as the latest step has left it.
  const order = async () => (await call('customer', `GET ${resource}/2004`)).data
  // The allocation is spread last, so it supplies the department and person for a hand-over that
  // otherwise stays the same.
  const hand = (as: string, allocation: object) =>
    call(as, `POST ${resource}/addAllocationperson`, { id: 20041, remark: '尽快联系客户', ...allocation })
  // Takes the first person offered. With an empty list data[0] is undefined and the test stops
  // here with a TypeError.
  const people = async (as: string, deptId: number, type: string) =>
    (await call(as, `GET ${resource}/getSysUserByDeptAndRole?deptId=${deptId}&type=${type}`)).data[0].userId

  // Both refusals must come before the first valid hand-over: the region is not on turn yet, and
  // customer service names 201 as the region although only 200 is accepted two steps later.
  await expect(hand('region', { areaDeptId: 201, userId: 107 })).rejects.toThrow('当前状态不能分配')
  await expect(hand('customer_service', { regionDeptId: 201, userId: 106 })).rejects.toThrow('请选择部门')
  await hand('customer_service', {
    regionDeptId: 200,
    userId: await people('customer_service', 200, 'region'),
  })
  await hand('region', { areaDeptId: 201, userId: await people('region', 201, 'area') })
  const [director] = (await call('area', `GET ${resource}/allocationperson?subOrderId=20041`)).data
  await hand('area', { userId: director.userId })
  expect(await order()).toMatchObject({ status: '4', state2: '2', orderSubList: [{ state: '4' }] })

  // The approvals run upwards, area before region. The list is fetched inside the loop because
  // each role has its own waiting item. With nobody left above, next is undefined, and the
  // optional chaining then lets the last approval go out without a userId.
  for (const as of ['area', 'region']) {
    const { rows } = await call(as, 'GET /business/approval/getApprovalList?type=14')
    const { itemId } = rows[0]
    const next = (await call(as, `GET ${resource}/getApproveUserList/20041/201`)).data[0]
    await call(as, `POST ${resource}/approvalItemAgree`, { itemId, userId: next?.userId })
  }
  const { orderSubList, status } = await order()
  expect(status).toBe('5')
  const { data } = await call('project', 'GET /bid/bidorder/project')
  // The id comes from the order itself, so the entry found in the project list is the one this
  // order has turned into.
  expect(data).toContainEqual(expect.objectContaining({ projectId: orderSubList[0].busProject.projectId }))
})

test('a product goes on sale once both approvers have agreed, one after the other', async () => {
  const call = startServer()
  const decide = (as: string, status = '3') =>
    call(as, 'PUT /opproduct/opproduct/approval', { id: 10, status, approvalOpinion: '同意上架' })
  const onSale = async () => (await call('customer', 'GET /app/search?search=烟感')).total
  // Tried before the region has decided. The same call passes three steps later, so only the order
  // of the approvers stands in its way.
  await expect(decide('deputy_manager')).rejects.toThrow('没有待您审批的记录')
  await decide('region')
  expect(await onSale()).toBe(0)
  await decide('deputy_manager')
  expect(await onSale()).toBe(1)
})

test('another region brings its own people, and the list shows what has been allocated', async () => {
  const screen = await openScreen('/design/oporder/index', { as: 'customer_service' })
  await screen.fill('请输入订单编号', 'DD2026120014')
  await screen.tap('搜索')
  await screen.tap('分配')
  await screen.tap('大区')
  await screen.tap('华南大区')
  await screen.tap('确认')
  await screen.fill('请输入备注', '急')
  await screen.tap('确 定')
  // No tap has named a person, yet the body holds userId 964 beside region 210: the person came
  // along with the chosen region.
  expect(screen.changes()).toEqual([
    {
      url: `${resource}/addAllocationperson`,
      body: { id: 20041, regionDeptId: 210, userId: 964, remark: '急' },
    },
  ])
  // find throws when nothing matches, so it is wrapped in a function for toThrow. Once allocated,
  // the order no longer offers the button.
  expect(() => screen.find('分配')).toThrow()
})

test('the tabs filter by state, and 重置 goes back to all', async () => {
  const screen = await openScreen('/design/oporder/index', { as: 'customer' })
  expect(screen.text()).not.toContain('客户名称 请输入')
  await screen.tap('已完工')
  // at(-1) is the latest request, so this holds only while reloading the list is the last thing a
  // tap on a tab sets off.
  expect(screen.requests.at(-1)!.url).toContain('status=7')
  expect(screen.all('.row-buttons')[0]!.textContent).toBe('查看详情维保')
  await screen.tap('重置')
  expect(screen.requests.at(-1)!.url).not.toContain('status=7')
  expect(screen.find('全部').getAttribute('aria-selected')).toBe('true')
})

test('the confirmation sheet is changed until the work is due, by whom the server lets', async () => {
  // Status and displayBoolean are varied against each other. Only '4' together with true offers
  // the change; '4' with false, or true with '1' or '5', does not.
  const rows = [
    ['1', true],
    ['4', true],
    ['4', false],
    ['5', true],
  ].map(([status, displayBoolean], index) => ({
    id: index + 1,
    opOrder: { id: index + 1, pid: 0, status },
    displayBoolean,
  }))
  const screen = await openScreen('/design/oporder/index', {
    as: 'project',
    // Returning undefined leaves a request to the usual server, so only the list is replaced.
    answer: ({ url }) =>
      url.startsWith(`${resource}/list?`)
        ? Response.json({ code: 200, rows, total: rows.length })
        : undefined,
  })
  expect(screen.all('.row').map(({ textContent }) => textContent!.includes('修改确认单'))).toEqual([
    false,
    true,
    false,
    false,
  ])
})

test('an order without a confirmation sheet asks for no approvals, one with papers shows theirs', async () => {
  let screen = await openScreen('/design/oporder/details?id=2001', { as: 'customer_service' })
  expect(screen.text()).toContain('支付期限: / 支付方式:')
  // The absence of the request is checked, not just of its result: without a sheet there is
  // nothing to ask approvals for.
  expect(screen.requests.some(({ url }) => url.startsWith('/business/approval/list'))).toBe(false)
  screen = await openScreen('/design/oporder/details?id=2003', { as: 'customer_service' })
  expect(screen.text()).toContain('产品采购订单DD2026120013')
})

test('a changed pay way goes out with the remark and the first manager of the region', async () => {
  const screen = await openScreen('/design/oporder/opform?id=2013', { as: 'project' })
  await screen.tap('支付方式')
  await screen.tap('月结')
  await screen.tap('确认')
  await screen.tap('确 定')
  expect(screen.changes()).toMatchObject([
    { body: { id: 2013, orderId: 2013, payWay: '3', remark: '', user: { nickName: '吴建国' } } },
  ])
})

test('a decision about a promotion needs an opinion and stays after an answer without a code', async () => {
  // Counts down only on a PUT, because the method is tested first. The first decision finds 1 > 0
  // and gets an answer without a code, the second finds 0 > 0 and reaches the server.
  let refusals = 1
  const screen = await openScreen('/design/opproduct/opapprove/details2?id=2', {
    as: 'region',
    answer: ({ method }) =>
      method === 'PUT' && refusals-- > 0 ? Response.json({ msg: '请重试' }) : undefined,
  })
  expect(screen.text()).toContain('促销价格: 279.65')
  expect(screen.text()).toContain('产品促销区域: 上海,苏州')
  await screen.tap('同意')
  expect(screen.text()).toContain('请输入审批意见')
  expect(screen.changes()).toEqual([])
  await screen.fill('请输入审批意见', '价格合适')
  await screen.tap('同意')
  expect(screen.text()).toContain('请重试')
  await screen.tap('同意')
  // Expected twice in the same form: the opinion was typed once and has outlasted the failed
  // attempt.
  const decision = { id: '2', status: '3', approvalOpinion: '价格合适' }
  expect(screen.changes().map(({ body }) => body)).toEqual([decision, decision])
  expect(screen.text()).toContain('审核成功')
})

test('a promotion is decided only by whoever sees its product', async () => {
  let isDown = true
  const screen = await openScreen('/design/opproduct/opapprove/details2?id=2', {
    as: 'region',
    answer: ({ url }) =>
      isDown && url.startsWith('/opproduct/opproduct/')
        ? Response.json({ code: 500, msg: '服务繁忙' })
        : undefined,
  })
  expect(screen.text()).not.toContain('同意')
  // Has to change before the tap, since the retry loads the product again at once.
  isDown = false
  await screen.tap('加载失败，点击重试')
  expect(screen.text()).toContain('同意')
})
