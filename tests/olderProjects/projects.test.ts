import { expect, test, vi } from 'vitest'
import { isOverdue, timeLeft } from '@/pages/project/timeLeft'
import { openScreen } from '../openScreen'

test('tells the time until the handover, and when a project is late', () => {
  // The 400 ms put the rounding to the test: 12:03:04 on the next day is 3.6 seconds past the full
  // minute and must read 4 秒, and 12:00:00 must read 2小时, not 1小时 59 分钟.
  vi.setSystemTime('2026-12-25T10:00:00.400+08:00')
  expect(timeLeft('2026-12-26 12:03:04')).toBe('1天 2小时 3 分钟4 秒')
  expect(timeLeft('2026-12-25 12:00:00')).toBe('0天 2小时 0 分钟0 秒')
  expect(timeLeft('2026-12-25 09:59:00')).toBe('已逾期')
  // An end 30.4 seconds ago is not late yet, one 60.4 seconds ago is; an empty or missing end does
  // not count as late.
  const ends = ['2026-12-25 09:59:30', '2026-12-25 09:59:00', '', undefined]
  expect(ends.map(isOverdue)).toEqual([false, true, false, false])
})

test('from the list a project leads to its nodes, its daily reports and its materials', async () => {
  const list = await openScreen('/pages/project/index/index', { as: 'project' })
  await list.tap('施工中')
  await list.tap('订单详情')
  expect(list.url()).toBe('/pages/project/projectInfo/projectInfo?projectId=11')
  expect(list.text()).toContain('隐蔽工程')

  const details = list.all('.node button')
  ;(details[1] as HTMLElement).click()
  await list.settled()
  expect(list.text()).toContain('防水涂层')
  expect(list.text()).toMatch(/项目组\s*已确认\s*客户\s*未确认/)
  await list.back()

  await list.tap('材料计划')
  expect(list.text()).toContain('轻钢龙骨')
  await list.back()
  await list.tap('工程日报')
  expect(list.url()).toBe('/pages/report/index/index')
  expect(list.text()).toContain('二层办公区改造')
  // The address of the reports names no project, so the 11 must come from what the client
  // remembers.
  expect(list.requests.at(-1)!.url).toContain('/11?')

  // Whoever uses the phone next has opened none yet.
  const { useUserStore } = await import('@/store/user')
  // The store is imported after openScreen, which resets the modules: an import at the top of the
  // file would give a store that the running client does not use.
  useUserStore().userId = 'somebody else'
  await list.settled()
  expect(list.text()).toContain('请先打开一个工程')
})

test('a node that the plan does not have is not confirmed and has nothing to control', async () => {
  const screen = await openScreen('/pages/project/nodeInfo/nodeInfo?projectId=11&currentNode=9', {
    as: 'project',
  })
  expect(screen.text().match(/未确认/g)).toHaveLength(3)
})

test('a risk of the project opens', async () => {
  const screen = await openScreen('/pages/riskControl/index/index?projectId=11', { as: 'project' })
  await screen.tap('动火作业')
  expect(screen.url()).toBe('/pages/riskControl/info/info?riskId=2')
  expect(screen.text()).toContain('办理动火证')
})

test.each([
  ['/pages/project/nodeInfo/nodeInfo?projectId=11&currentNode=1', '确 认', '确认'],
  ['/pages/materialPlan/index/index', '文件下载', '下载'],
  ['/pages/riskControl/index/index?projectId=11', '新增周报', '新增周报'],
])('%s tells that no server takes 「%s」 yet', async (url, button, step) => {
  const screen = await openScreen(url, { as: 'project' })
  await screen.tap(button)
  expect(screen.text()).toContain(`暂不支持在线${step}`)
})
