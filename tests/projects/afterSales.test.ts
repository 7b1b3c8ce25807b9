/*
 * The after-sales list is tested here as a chain of roles: customer service hands a project over,
 * the project group accepts or returns it, and the customer asks for maintenance and comments on
 * plans. Each test opens a screen as one role, works through the buttons of a named row and then
 * compares the recorded changes. Some replace single server answers to force a state, a delay or a
 * failure. Checks on changes also prove what was not sent, since a refused form or a cancelled
 * question would add an entry.
 */
import { expect, test } from 'vitest'
import { openScreen, type Screen } from '../openScreen'

/**
 * The result can be undefined in spite of its type, and tests below use that to show that a
 * project has left the list.
 */
const rowOf = (screen: Screen, name: string) =>
  screen.all('.row').find(({ textContent }) => textContent!.includes(name))!
const buttonsOf = (row: Element) => [...row.querySelectorAll('button')].map((one) => one.textContent!.trim())

const inService = '售后计划 新增维保 详情'
/**
 * The order is shared with the steps of each role below. The fifth entry, '6', gives the project
 * group 确认 and 退回 but the others only 详情.
 */
const states = ['0', '1', '4', '21', '6', '7']

test.each([
  [
    'customer_service',
    ['待移交', '保修中', '保修外'],
    ['提交审核 详情', '详情', '移交 详情', '移交 详情', '详情', inService],
  ],
  ['customer', ['保修中', '保修外'], ['详情', '详情', '详情', '详情', '详情', inService]],
  [
    'project',
    ['待接收', '保修中', '保修外'],
    ['提交审核 详情', '详情', '移交 详情', '移交 详情', '确认 退回 详情', inService],
  ],
  ['region', ['待接收', '保修中', '保修外'], ['详情', '详情', '详情', '详情', '详情', '详情']],
])('%s has their own tabs, and in each state their own steps', async (as, tabs, steps) => {
  // One row for each state is served to every role, so differences in the buttons come from the
  // role alone.
  const rows = states.map((state) => ({ projectId: state, customerId: 601, state }))
  const screen = await openScreen('/design/project/index_sh', {
    as,
    answer: ({ url }) => (url.includes('/shlist') ? Response.json({ code: 200, rows }) : undefined),
  })
  expect(screen.all('[role=tab]').map(({ textContent }) => textContent!.trim())).toEqual(tabs)
  expect(screen.all('.row').map((row) => buttonsOf(row).join(' '))).toEqual(steps)
  await screen.tap('保修外')
  await screen.tap('重置')
  // The reset must keep the chosen tab. The value is 4 for roles with two tabs and with three, so
  // it is not the tab's position.
  expect(screen.requests.at(-1)!.url).toContain('shTypeQuery=4')
})

test('customer service hands a project in, and another over to a group and its director', async () => {
  const screen = await openScreen('/design/project/index_sh', { as: 'customer_service' })
  await screen.tapIn('卫生间改造', '提交审核')
  await screen.tap('提 交')
  expect(rowOf(screen, '卫生间改造').textContent).toContain('新媒体部审核')

  await screen.tapIn('展厅改造', '移交')
  // This submit comes before any field is chosen. It must stop at the first one, and the list of
  // changes below has no entry for it.
  await screen.tap('提 交')
  expect(screen.text()).toContain('请选择大区')
  // The fields depend on each other, so they are filled from region to group to director.
  // Confirming without picking takes the option that is already offered.
  for (const field of ['大区', '项目组', '项目主管']) {
    await screen.tap(field)
    await screen.tap('确认')
  }
  await screen.fill('备注', '周一前联系客户')
  await screen.tap('提 交')
  expect(screen.changes()).toMatchObject([
    { url: '/business/project-gz/offerApproval', body: { projectId: 420, userId: 111 } },
    {
      url: '/business/project-gz/distribution',
      body: { projectId: 424, regionDeptId: 200, areaDeptId: 201, directorId: 108, remark: '周一前联系客户' },
    },
  ])
  // Once handed over, the project is no longer in this list.
  expect(rowOf(screen, '展厅改造')).toBeUndefined()
})

test('a project whose approvers come late does not take the place of the one that is handed over', async () => {
  let answer = () => {}
  const answering = new Promise<void>((resolve) => (answer = resolve))
  const screen = await openScreen('/design/project/index_sh', {
    as: 'customer_service',
    // The void makes the result undefined for each request, so no answer is replaced. Only the one
    // for the approvers is held back until answer() is called.
    answer: async ({ url }) => void (url.includes('getApproveUserListXmt') && (await answering)),
  })
  await screen.tapIn('卫生间改造', '提交审核')
  // The second form is opened while the first still waits for its approvers.
  await screen.tapIn('展厅改造', '移交')
  answer()
  // The late answer must be fully handled first, or the check that 提交审批 is absent would pass too
  // early.
  await screen.settled()
  expect(screen.text()).toContain('订单分配')
  expect(screen.text()).not.toContain('提交审批')
})

test('another region has groups of its own, and each group its directors', async () => {
  const screen = await openScreen('/design/project/index_sh', { as: 'customer_service' })
  await screen.tapIn('展厅改造', '移交')
  for (const field of ['大区', '项目组', '项目主管']) await screen.choose(field)
  // A new region must drop the group and the director chosen under the old one. The two refused
  // submits show this one field at a time.
  await screen.choose('大区', '华南大区')
  await screen.tap('提 交')
  expect(screen.text()).toContain('请选择项目组')
  await screen.choose('项目组', '深圳项目组')
  await screen.tap('提 交')
  expect(screen.text()).toContain('请选择项目主管')
  expect(screen.changes()).toEqual([])
})

test('a group and a director who could not be looked up are asked for again', async () => {
  const failing = new Set(['/system/dept/listArea', '/listUserByXmz'])
  const screen = await openScreen('/design/project/index_sh', {
    as: 'customer_service',
    answer({ url }) {
      const part = [...failing].find((one) => url.includes(one))
      // Deleting returns true only the first time, so each of the two addresses fails once and
      // then answers normally.
      if (part && failing.delete(part)) return Response.json({ code: 500, msg: '服务器忙' })
    },
  })
  await screen.tapIn('展厅改造', '移交')
  // The region and the group are confirmed twice: the first lookup of what depends on them fails,
  // and confirming the same choice again must repeat it.
  for (const field of ['大区', '大区', '项目组', '项目组', '项目主管']) {
    await screen.tap(field)
    await screen.tap('确认')
  }
  await screen.tap('提 交')
  // Both failures must really have happened, otherwise the test would prove nothing about asking
  // again.
  expect(failing.size).toBe(0)
  expect(screen.changes()).toMatchObject([
    { body: { projectId: 424, regionDeptId: 200, areaDeptId: 201, directorId: 108 } },
  ])
})

test.each([
  ['确认', 'confirmbution'],
  ['退回', 'returnbution'],
])('a project that was handed over gets its %s only on a yes', async (step, call) => {
  const screen = await openScreen('/design/project/index_sh', { as: 'project' })
  await screen.tapIn('健身房改造', step)
  // Cancelling comes first, so the single change at the end can only stem from the confirmed
  // question.
  await screen.tap('取消')
  expect(screen.changes()).toEqual([])
  await screen.tapIn('健身房改造', step)
  await screen.tap('确定')
  expect(screen.changes()).toEqual([{ url: `/business/project-gz/${call}`, body: { projectId: 426 } }])
  expect(rowOf(screen, '健身房改造')).toBeUndefined()
})

test('a customer asks for maintenance, and says once how a plan went', async () => {
  const screen = await openScreen('/design/project/index_sh', { as: 'customer' })
  await screen.tapIn('会客区改造', '新增维保')
  expect(screen.text()).not.toContain('客户信息')
  await screen.fill('报修原因', '灯不亮')
  await screen.tap('提 交')
  await screen.tapIn('会客区改造', '售后计划')
  // The space after 开始 keeps longer words that begin with it from matching.
  expect(screen.text()).not.toContain('开始 ')
  await screen.tapIn('墙面开裂复查', '详情')
  await screen.fill('备注', '处理及时')
  await screen.tap('提 交')
  expect(screen.changes()).toMatchObject([
    {
      url: '/opproduct/ordermaintenance/add2',
      body: { projectId: 428, bxReason: '灯不亮', status: '0' },
    },
    {
      url: '/business/busprojectaftersalesplan/edit2',
      body: { id: 3, projectId: '428', plan: '墙面开裂复查', feedback: '处理及时' },
    },
  ])
  // Opened again, the plan shows the feedback but no submit button, so it can be given only once.
  await screen.tapIn('墙面开裂复查', '详情')
  expect(screen.text()).toContain('处理及时')
  expect(screen.text()).not.toContain('提 交')
})

test('the project group starts a plan and ends it with a file', async () => {
  const screen = await openScreen('/design/project/aftersalesplan/index?projectId=428', { as: 'project' })
  await screen.tapIn('滤网清洗', '开始')
  await screen.tap('确定')
  await screen.tapIn('滤网清洗', '结束')
  // Ending without a file is refused before anything is sent, which is why exactly two requests
  // are listed below: typeTime '1' for the start and '2' for the end.
  await screen.tap('提 交')
  expect(screen.text()).toContain('文件不能为空')
  await screen.attach('浏览文件', 'report.pdf')
  await screen.tap('提 交')
  expect(screen.sentTo('/business/busprojectaftersalesplan')).toEqual([
    { id: 1, typeTime: '1' },
    { id: 1, projectId: '428', typeTime: '2', file: expect.stringContaining('report.pdf') },
  ])
  // A finished plan offers neither 开始 nor 结束 any more.
  expect(buttonsOf(rowOf(screen, '滤网清洗'))).toEqual(['详情'])
})
