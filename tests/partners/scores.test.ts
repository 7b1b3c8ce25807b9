/*
 * These tests follow credit points from the screen that gives them to the request it sends and the
 * ranking that results. Most open a screen under a role, tap through it and then read the recorded
 * requests through bodies, so what is sent is checked as well as what is shown. The last test
 * calls the server directly, because its subject is permissions and stored results. Within a test
 * the steps build on each other: a later submit or ranking counts on the ticks or scores left by
 * an earlier step.
 */
import { expect, test } from 'vitest'
import { openScreen, type Screen } from '../openScreen'
import { startServer } from '../server'

/**
 * Requests come back in the order they were sent, so index 0 is the first submit and at(-1) the
 * latest. The slash makes the whole last segment of the path match, and a URL with a query string
 * after the name would not be found.
 */
const bodies = ({ requests }: Screen, name: string) =>
  requests.filter(({ url }) => url.endsWith(`/${name}`)).map(({ body }) => body as Record<string, unknown>)

test('points and money are given by the rules, and show in the list', async () => {
  const screen = await openScreen('/design/credit/scoresystem/serviceprovider', { as: 'region' })
  const adjust = () => screen.tapIn('苏州宏泰机电', '分值增减')
  await adjust()
  expect(screen.text()).toContain('调整对象 宏泰机电')
  await screen.attach('添加文件', 'site.png')
  await screen.tap('500')
  await screen.tap('优秀+5')
  await screen.tap('局部返工-3')
  // The second tap on 500 takes back the first. Together with the taps on the award this ends in
  // punishMoney 0 below, while the points are those ticked last, 3 and 8, not 5 and 3.
  await screen.tap('500')
  // Without the award the money goes too, until it is ticked again.
  await screen.tap('优秀+5')
  await screen.tap('良好+3')
  await screen.tap('整体返工-8')
  await screen.tap('提交')
  // The list is split off so that toEqual can hold the remaining fields to an exact set, where an
  // extra one would fail.
  const [{ userScoreList, ...sent }] = bodies(screen, 'batchAddUserScore') as [{ userScoreList: object[] }]
  expect(sent).toEqual({ roleType: '1', userId: expect.any(Number), pageNum: 1, pageSize: 10 })
  expect(userScoreList).toHaveLength(3)
  expect(userScoreList[0]).toMatchObject({
    awardScore: 3,
    punishScore: 8,
    punishMoney: 0,
    imgs: expect.stringContaining('site.png'),
  })
  // A rule with nothing ticked is still sent, with nulls for points and details but 0 for money.
  // Because toEqual is used, an imgs value here would fail.
  expect(userScoreList[1]).toEqual({
    ruleId: 2,
    ruleDetailId1: null,
    ruleDetailId2: null,
    awardScore: null,
    punishScore: null,
    punishMoney: 0,
  })
  await screen.pass(1000)
  expect(screen.text()).toContain('信用分分值: 86.00')

  // What is ticked stays so, and counts once.
  await adjust()
  await screen.tap('提交')
  // Index 1 is the second submit. An empty object matches whatever entry stands there, but the
  // array must still have three.
  expect(bodies(screen, 'batchAddUserScore')[1]).toMatchObject({
    userScoreList: [{ awardScore: 3, punishScore: 8, imgs: expect.stringContaining('site.png') }, {}, {}],
  })
  await screen.pass(1000)
  expect(screen.text()).toContain('信用分分值: 86.00')
})

test('points that the server refuses stay ticked for another try', async () => {
  let refused = true
  const screen = await openScreen('/design/credit/scoresystem/serviceprovider', {
    as: 'region',
    // The flag is read at each request, so setting it to false after the first submit lets the
    // second one through on the same open screen.
    answer: ({ url }) =>
      refused && url.endsWith('batchAddUserScore') ? Response.json({ code: 500 }) : undefined,
  })
  await screen.tapIn('苏州宏泰机电', '分值增减')
  await screen.tap('优秀+5')
  await screen.tap('提交')
  refused = false
  await screen.tap('提交')
  // The first entry only counts the refused request. The second proves that the 5 points were sent
  // again without another tap.
  expect(bodies(screen, 'batchAddUserScore')).toMatchObject([
    {},
    { userScoreList: [{ awardScore: 5 }, {}, {}] },
  ])
})

test('what the server has marked is ticked from the start, once for each kind', async () => {
  const option = (id: number, marks = {}) => ({ id, name: `选项${id}`, score: 1, ...marks })
  // Two awards are marked, but only one may be sent: the first, id 1. On the punishment side the
  // mark is the string '1' instead of a number and must count as well, which gives id 4, and
  // checkedMoney brings in the 80.
  const rule = {
    id: 1,
    scope: '现场',
    punishMoney: 80,
    detailAward: [option(1, { checked: 1 }), option(2, { checked: 1 })],
    detailPunish: [option(3), option(4, { checked: '1', checkedMoney: 1 })],
  }
  const user = encodeURIComponent(JSON.stringify({ roleType: '3', userId: 115 }))
  const screen = await openScreen(`/design/credit/scoresystem/AddSubScore?addUserScoreInfo=${user}`, {
    as: 'region',
    answer: ({ url }) =>
      url.endsWith('getScoreAddSub')
        ? Response.json({ code: 200, data: { dataInfo: { rows: [rule], total: 1 } } })
        : undefined,
  })
  // Nothing is tapped before this, so whatever is sent comes from the server's marks alone.
  await screen.tap('提交')
  expect(bodies(screen, 'batchAddUserScore')).toMatchObject([
    { userScoreList: [{ ruleDetailId1: 1, ruleDetailId2: 4, punishMoney: 80 }] },
  ])
})

test('a ranking keeps its order through a search and its end', async () => {
  const screen = await openScreen('/design/credit/scoresystem/workerRank', { as: 'common_worker' })
  await screen.fill('请输入姓名', '周')
  await screen.tap('综合服务分排名')
  await screen.tap('重置')
  // Three requests are expected: on opening, on changing the tab and on the reset. Typing the name
  // sends none, or the array would be longer. The name survives the change of tab, and the reset
  // clears it but keeps type '2'.
  expect(bodies(screen, 'getWorkerScoreRank')).toMatchObject([
    { type: '1', workerName: '', pageNum1: 1, pageSize1: 10 },
    { type: '2', workerName: '周' },
    { type: '2', workerName: '' },
  ])
})

test('staff are ranked by region, area and role', async () => {
  const screen = await openScreen('/design/credit/scoresystem/inside', { as: 'region' })
  const pick = async (label: string, option: string) => {
    await screen.tap(label)
    await screen.tap(option)
    await screen.tap('确认')
  }
  await screen.tap('角色排名')
  // The count is taken after the tab has loaded its first ranking, so that the next check sees
  // only what choosing a region adds, which is nothing.
  const before = bodies(screen, 'getScoreRoleSort').length
  await pick('大区', '华东大区')
  expect(bodies(screen, 'getScoreRoleSort')).toHaveLength(before)
  await pick('区域', '上海区域')
  await pick('角色', '区域经理')
  // Only the latest request is checked, so it does not matter here whether the area alone already
  // asked for a ranking.
  expect(bodies(screen, 'getScoreRoleSort').at(-1)).toMatchObject({
    deptId: 200,
    areaDeptId: 230,
    subDeptIds: '201,202',
    roleId: 5,
    type: '1',
  })
  expect(screen.all('.row')).toHaveLength(1)
  expect(screen.text()).toContain('郑海涛，角色：区域经理')
})

test('a changed score counts in the ranking, and the partner reads why', async () => {
  const call = startServer()
  // Each entry names its detail by kind: ruleDetailId2 is a punishment, ruleDetailId1 an award.
  // Detail 152 comes back below as 8 points off with 500 in money, and detail 301 as 2 points
  // given.
  const change = {
    userId: 113,
    userScoreList: [
      { ruleId: 1, ruleDetailId2: 152, punishMoney: 500 },
      { ruleId: 3, ruleDetailId1: 301, punishMoney: 0 },
    ],
  }
  // The refused call comes first and sends the same change, so the scores below come from the
  // region's call.
  await expect(call('service', 'POST /credit/system/batchAddUserScore', change)).rejects.toThrow('权限')
  await call('region', 'POST /credit/system/batchAddUserScore', change)
  const { rows, one } = await call('service', 'POST /credit/system/getServiceProviderScoreRank', {
    type: '1',
  })
  expect(rows[0].name).toBe('苏州宏泰机电设备有限公司')
  expect(one).toMatchObject({ creditScore: 85.5, rankCreditNo: 2 })
  // The punishment has taken the place of an earlier award.
  const { data } = await call('service', 'POST /credit/system/getScoreDetail', { userId: 113 })
  // The order matters, and the array must have exactly three rows. The third, 2 points off with
  // 300, is not part of the change and has to survive it.
  expect(data.dataInfo.rows).toMatchObject([
    { punishScore: 8, punishMoney: 500 },
    { awardScore: 2, punishMoney: 0 },
    { punishScore: 2, punishMoney: 300 },
  ])
  await expect(call('common_worker', 'POST /credit/system/getScoreDetail', { userId: 113 })).rejects.toThrow()
})
