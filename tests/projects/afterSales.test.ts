import { expect, test } from 'vitest'
import { openScreen, type Screen } from '../openScreen'

const rowOf = (screen: Screen, name: string) =>
  screen.all('.row').find(({ textContent }) => textContent!.includes(name))!
const buttonsOf = (row: Element) => [...row.querySelectorAll('button')].map((one) => one.textContent!.trim())

test.each([
  ['customer_service', ['待移交', '保修中', '保修外'], '保修中', '售后计划 新增维保 详情'],
  ['customer', ['保修中', '保修外'], '保修中', '售后计划 新增维保 详情'],
  ['project', ['待接收', '保修中', '保修外'], '待接收', '确认 退回 详情'],
  ['region', ['待接收', '保修中', '保修外'], '保修中', '详情'],
])('%s has their own tabs and steps', async (as, tabs, tab, steps) => {
  const screen = await openScreen('/design/project/index_sh', { as })
  expect(screen.all('[role=tab]').map(({ textContent }) => textContent!.trim())).toEqual(tabs)
  await screen.tap(tab)
  expect(buttonsOf(screen.all('.row')[0]!).join(' ')).toBe(steps)
  await screen.tap('重置')
  expect(screen.requests.at(-1)!.url).toContain(`shTypeQuery=${{ 待接收: 2, 保修中: 3 }[tab]}`)
})

test('customer service hands a project in, and another over to a group and its director', async () => {
  const screen = await openScreen('/design/project/index_sh', { as: 'customer_service' })
  await screen.tapIn('卫生间改造', '提交审核')
  await screen.tap('提 交')
  expect(rowOf(screen, '卫生间改造').textContent).toContain('新媒体部审核')

  await screen.tapIn('展厅改造', '移交')
  await screen.tap('提 交')
  expect(screen.text()).toContain('请选择大区')
  for (const field of ['大区', '项目组', '项目主管']) {
    await screen.tap(field)
    await screen.tap('确认')
  }
  await screen.tap('提 交')
  expect(screen.changes()).toMatchObject([
    { url: '/business/project-gz/offerApproval', body: { projectId: 420, userId: 111 } },
    {
      url: '/business/project-gz/distribution',
      body: { projectId: 424, regionDeptId: 200, areaDeptId: 201, directorId: 108 },
    },
  ])
  expect(rowOf(screen, '展厅改造')).toBeUndefined()
})

test('a group and a director who could not be looked up are asked for again', async () => {
  const failing = new Set(['/system/dept/listArea', '/listUserByXmz'])
  const screen = await openScreen('/design/project/index_sh', {
    as: 'customer_service',
    answer({ url }) {
      const part = [...failing].find((one) => url.includes(one))
      if (part && failing.delete(part)) return Response.json({ code: 500, msg: '服务器忙' })
    },
  })
  await screen.tapIn('展厅改造', '移交')
  for (const field of ['大区', '大区', '项目组', '项目组', '项目主管']) {
    await screen.tap(field)
    await screen.tap('确认')
  }
  await screen.tap('提 交')
  expect(failing.size).toBe(0)
  expect(screen.changes()).toMatchObject([
    { body: { projectId: 424, regionDeptId: 200, areaDeptId: 201, directorId: 108 } },
  ])
})

test('a customer asks for maintenance, and says once how a plan went', async () => {
  const screen = await openScreen('/design/project/index_sh', { as: 'customer' })
  await screen.tapIn('会客区改造', '新增维保')
  expect(screen.text()).not.toContain('客户信息')
  await screen.fill('报修原因', '灯不亮')
  await screen.tap('提 交')
  await screen.tapIn('会客区改造', '售后计划')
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
  await screen.tapIn('墙面开裂复查', '详情')
  expect(screen.text()).toContain('处理及时')
  expect(screen.text()).not.toContain('提 交')
})

test('the project group starts a plan and ends it with a file', async () => {
  const screen = await openScreen('/design/project/aftersalesplan/index?projectId=428', { as: 'project' })
  await screen.tapIn('滤网清洗', '开始')
  await screen.tap('确定')
  await screen.tapIn('滤网清洗', '结束')
  await screen.tap('提 交')
  expect(screen.text()).toContain('文件不能为空')
  expect(screen.changes()).toEqual([
    { url: '/business/busprojectaftersalesplan', body: { id: 1, typeTime: '1' } },
  ])
})
