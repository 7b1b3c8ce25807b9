/*
 * The tests cover sales tasks from the arrangement of rows into a tree up to the pages that split
 * them. One test hands a task down on the server, where each role finds what the role above has
 * submitted and splits it further. The others work through the page and judge it by its texts and
 * by the requests it sent, with POST standing for a save and DELETE for a removal.
 */
import { expect, test } from 'vitest'
import { taskTree } from '@/design/sales/tasklist/taskTree'
import { openScreen, type SentRequest } from '../openScreen'
import { startServer } from '../server'

const url = '/sales/tasklist'

// Ids and parents may differ in type: pid '1' still finds the row with id 1. Row 5 names parent
// 99, which is not there, so it joins row 1 at the top instead of vanishing.
test('tasks whose parent is not among the rows stand at the top', () => {
  const rows = [
    { id: 1, pid: 0 },
    { id: 2, pid: '1' },
    { id: 3, pid: 1 },
    { id: 4, pid: 2 },
    { id: 5, pid: 99 },
  ]
  const tree = taskTree(rows)
  const ids = (id?: number) => tree.below(id).map((task) => task.id)
  expect([undefined, 1, 2, 5].map(ids)).toEqual([[1, 5], [2, 3], [4], []])
  // parentOf is passed on without its object, so it must work without this. It returns the id of
  // the parent row as that row has it, the number 1 even where the pid was '1'.
  expect([4, 2, 1].map(tree.parentOf)).toEqual([2, 1, undefined])
})

test('a task is split from the deputy manager down to the project groups', async () => {
  const call = startServer()
  const period = { startDate: '2027-07-01', endDate: '2027-09-30' }
  const { data: regions } = await call('deputy_manager', `GET ${url}/getChildrenSalesTaskListList?level=2`)
  const children = regions.map((region: object) => ({ ...region, taskPrice: 100 }))
  const sheet = { ...period, taskPrice: 300, taskStatus: 2, children }
  // A region may neither create a sheet at the top nor delete a task. The same sheet is accepted
  // from the deputy manager right after.
  await expect(call('region', `POST ${url}/saveSalesTaskList`, sheet)).rejects.toThrow('没有权限')
  await expect(call('region', `DELETE ${url}/5007`)).rejects.toThrow('没有权限')
  await call('deputy_manager', `POST ${url}/saveSalesTaskList`, sheet)

  // taskType follows the level: 1 for the region, 2 for the area, and 3 for the project groups
  // checked at the end. The order matters, as the area has a task only after the region has
  // submitted its split.
  for (const [as, taskType] of [
    ['region', 1],
    ['area', 2],
  ] as const) {
    const { rows } = await call(as, `GET ${url}/listWithType?taskType=${taskType}&startDate=2027-07-01`)
    expect(rows).toMatchObject([{ ...period, taskPrice: 100, taskStatus: '1' }])
    const { data: task } = await call(as, `GET ${url}/getSalesTaskListDetail?id=${rows[0].id}`)
    // The whole 100 goes to the first child and 0 to the rest. The amount therefore arrives
    // undivided at each level, and the project group at the end still has 100.
    const split = task.children.map((child: object, index: number) => ({
      ...child,
      taskPrice: index ? 0 : 100,
    }))
    // The period comes from above and cannot be changed lower down. This is tried before
    // submitting, so that the refusal cannot come from the task being submitted already.
    const later = { ...task, endDate: '2027-12-31' }
    await expect(call(as, `POST ${url}/saveSalesTaskList`, later)).rejects.toThrow('不能修改')
    await call(as, `POST ${url}/saveSalesTaskList`, { ...task, children: split, taskStatus: 2 })
    // Status 2 is final: the task cannot be saved any more, not even back to a draft with status
    // 1.
    await expect(call(as, `POST ${url}/saveSalesTaskList`, { ...task, taskStatus: 1 })).rejects.toThrow(
      '已提交',
    )
  }
  const { rows } = await call('project', `GET ${url}/listWithType?taskType=3&startDate=2027-07-01`)
  expect(rows).toMatchObject([{ deptName: '上海浦东项目组', nickName: '孙立群', taskPrice: 100 }])
})

const saves = (requests: SentRequest[]) => requests.filter(({ method }) => method === 'POST')

test('browses the levels, and splits a task with the sums of what was changed', async () => {
  const screen = await openScreen('/design/sales/tasklist/index_r', { as: 'region' })
  await screen.tap('华东大区展开')
  expect(screen.text()).toContain('上海区域')
  await screen.tap('返回上级')
  // A task received from above can be split here, but not deleted.
  expect(screen.text()).not.toContain('删除')
  await screen.tap('分配')
  // What has come down is not yet split.
  await screen.tap('提 交')
  expect(screen.text()).toContain('请填写任务金额！！！')
  expect(saves(screen.requests)).toHaveLength(0)

  const box = screen.all('.van-stepper__input')[0] as HTMLInputElement
  box.value = '900000'
  // Setting the value from a script fires no event, so the input event has to be sent by hand for
  // the page to notice the amount.
  box.dispatchEvent(new Event('input'))
  await screen.settled()
  await screen.tap('暂 存')
  // The total follows the children: 900000 plus nothing gives 900000. The count was not touched in
  // any child and keeps its 80. The empty object accepts whatever the second child holds, but
  // there must be exactly two children.
  expect(saves(screen.requests)).toMatchObject([
    {
      body: {
        id: 5007,
        taskStatus: 1,
        taskPrice: 900000,
        taskCnum: 80,
        children: [{ taskPrice: 900000 }, {}],
      },
    },
  ])
  expect(screen.all('.van-stepper__input')).toHaveLength(0)

  // The draft is opened again and submitted without typing anything, so the amount must have been
  // kept by the save.
  await screen.tap('分配')
  await screen.tap('提 交')
  expect(saves(screen.requests)[1]).toMatchObject({ body: { id: 5007, taskStatus: 2, taskPrice: 900000 } })
  // After submission the button is gone, which find reports by throwing.
  expect(() => screen.find('分配')).toThrow()
})

test('a draft is deleted once the user agrees', async () => {
  const screen = await openScreen('/design/sales/tasklist/index', { as: 'deputy_manager' })
  const deleted = () => screen.requests.filter(({ method }) => method === 'DELETE').map(({ url }) => url)
  await screen.tap('删除')
  await screen.tap('取消')
  // Cancelling the question must send nothing; only the second round, which is confirmed, deletes.
  expect(deleted()).toEqual([])
  await screen.tap('删除')
  await screen.tap('确定')
  expect(deleted()).toEqual([`${url}/5005`])
  expect(screen.text()).toContain('删除成功')
})

test('a new sheet needs its period and what is to be sold', async () => {
  const screen = await openScreen('/design/sales/tasklist/index', { as: 'deputy_manager' })
  await screen.tap('新增')
  await screen.tap('提 交')
  expect(screen.text()).toContain('请输入开始日期！！！')
  expect(screen.text()).toContain('结束日期不能为空')
  // The first two fields hold the start and end of the period. Confirming each picker takes the
  // date it proposes, which is enough to get past the date checks to the missing amount.
  for (const field of screen.all('.sheet .van-field').slice(0, 2)) {
    field.click()
    await screen.settled()
    await screen.tap('确认')
  }
  await screen.tap('提 交')
  expect(screen.text()).toContain('请填写任务金额！！！')
  expect(saves(screen.requests)).toHaveLength(0)
})

// 甲 has a userId and is not complained about, whereas 乙 and 丙 have none and are both named. An
// empty list gets a message of its own. In either case the submit button is missing.
test.each([
  [[], '无可分配人员'],
  [
    [{ deptName: '甲', userId: 1 }, { deptName: '乙' }, { deptName: '丙' }],
    '乙无区域经理！！！丙无区域经理！！！',
  ],
])('nothing can be saved for departments without people', async (children, message) => {
  const screen = await openScreen('/design/sales/tasklist/index', {
    as: 'deputy_manager',
    answer: (sent) =>
      sent.url.includes('getChildren') ? Response.json({ code: 200, data: children }) : undefined,
  })
  await screen.tap('新增')
  expect(screen.text()).toContain(message)
  expect(screen.text()).not.toContain('提 交')
})
