/*
 * Drives the report pages through openScreen and checks both what a user sees and what reaches the
 * server. Every test opens its own screens under a chosen account, acts on them by label or
 * selector, and then reads the text, the elements or the sent bodies. A raw click returns at once,
 * so settled or an awaited tap has to follow before anything is asserted. The tables run one set
 * of steps over several pages and roles.
 */
import { expect, test } from 'vitest'
import { openScreen, type Screen } from '../openScreen'

const screenOf = (name: string) => `/design/xianchang/${name}`
/**
 * Clicks inside the given row because the rows share one aria-label, so a search over the whole
 * screen could not tell them apart. A row without an add button throws here. The click has to
 * settle before pick hands over the file.
 */
async function takePhoto(screen: Screen, row: HTMLElement) {
  row.querySelector<HTMLElement>('[aria-label=添加文件]')!.click()
  await screen.settled()
  await screen.pick('照片.png')
}

test('a daily report needs its photos, goes out once and makes room for the next', async () => {
  const screen = await openScreen(screenOf('spotorderdaily?spotOrderId=4081'), { as: 'service' })
  // Kept as a function so that each use reads the rows as they stand then; after a successful
  // report the same call has to give an empty list.
  const photoRows = () => screen.all('.photo-rows .row')
  await screen.tap('立即提交')
  expect(screen.text()).toContain('今日施工照片图片不能为空')
  // Fills the first three rows and leaves the last one empty, so the next refusal has to name a
  // different item than the first refusal did.
  for (const row of photoRows().slice(0, 3)) await takePhoto(screen, row)
  await screen.tap('立即提交')
  expect(screen.text()).toContain('保护措施图片不能为空')
  await takePhoto(screen, photoRows().at(-1)!)
  // The comma typed here is a plain one, which also separates the texts of an item's photos. It is
  // therefore expected as a full-width comma in the report: "隔墙，东侧,," reads as three texts, the
  // first filled and two empty.
  await screen.fill('描述', '隔墙,东侧')
  await screen.tap('增加一个')

  // This click is not awaited, so the tap after it submits again before the first attempt has
  // settled. The empty rest checked below proves that one report went out.
  screen.find('立即提交').click()
  await screen.tap('立即提交')
  const [report, ...more] = screen.sentTo('/spot/spotorderdaily') as Record<string, string>[]
  expect(more).toEqual([])
  expect(report).toMatchObject({
    spotOrderId: '4081',
    dayLabor: '[{"workType":"","num":0}]',
    qualityOfKeyPartsText: '隔墙，东侧,,',
    exhaustAirMeasureImg: '',
    exhaustAirMeasureText: '',
    protectMeasureImg: expect.stringMatching(/\.png$/),
    date: '',
    dayLaborText: '',
    signoutImg: '',
  })
  // Three photo addresses match the three comma-separated texts above, so the two lists can be
  // paired by position.
  expect(report!.qualityOfKeyPartsImg!.split(',')).toHaveLength(3)
  expect(screen.text()).toContain('新增成功')
  expect(photoRows()).toEqual([])
  expect(screen.all('select')).toHaveLength(1)
  // The form is empty again, so this attempt must be refused and the count of sent reports stays
  // at one.
  await screen.tap('立即提交')
  expect([screen.message(), screen.sentTo('/spot/spotorderdaily').length]).toEqual(['日报内容不能为空', 1])
})

test('each weekly report names its project', async () => {
  const project = 'projectName=总部三层改造&projectAddress=世纪大道100号&headName=孙立群'
  const screen = await openScreen(screenOf(`spotorderweekly2?spotOrderId=4080&${project}`), { as: 'project' })
  // Submits twice on the same screen; the second report shows that the project's details survive
  // the reset after the first.
  await screen.tap('确 定')
  await screen.tap('确 定')
  const named = {
    projectName: '总部三层改造',
    projectAddress: '世纪大道100号',
    projectDirectorName: '孙立群',
  }
  // The lengths must match as well, so exactly two reports are expected. The value passed as
  // headName comes back as projectDirectorName.
  expect(screen.sentTo('/spot/spotorderweekly')).toMatchObject([named, named])
})

test.each([
  ['service', 'spotorderdaily?spotOrderId=4081', { 查看: 2, 评价: 0, 立即提交: 1 }],
  ['project', 'spotorderdaily?spotOrderId=4081', { 查看: 2, 评价: 0, 立即提交: 0 }],
  ['project', 'spotorderdaily2?spotOrderId=4080', { 查看: 4, 评价: 2, 立即提交: 1 }],
  ['customer', 'spotorderdaily3?spotOrderId=4080', { 查看: 4, 评价: 2, 立即提交: 0 }],
  ['service', 'spotorderweekly1?spotOrderId=4081', { 查看: 2, 评价: 0, '确 定': 1 }],
  ['project', 'spotorderweekly2?spotOrderId=4080', { 查看: 4, 评价: 2, '确 定': 1 }],
  ['customer', 'spotorderweekly3?spotOrderId=4080', { 查看: 4, 评价: 4, '确 定': 0 }],
])('%s can do on %s what is theirs', async (as, screen, wanted) => {
  const { all } = await openScreen(screenOf(screen), { as })
  const texts = all('button').map((button) => button.textContent?.trim())
  // Compares whole trimmed texts, so a button that merely contains a label is not counted. A
  // wanted 0 means that the button must be absent.
  const counted = Object.keys(wanted).map((text) => [text, texts.filter((one) => one === text).length])
  expect(Object.fromEntries(counted)).toEqual(wanted)
})

test.each([
  ['indexDetails?id=8', '1', '评论成功', 1],
  ['spotordermaterialcontrolindexDetails?id=3', '2', '评论成功', 1],
  ['spotorderriskcontrolindexDetails?id=90001', '3', '评论成功', 1],
  ['spotorderehscontrolindexDetails?id=4', '3', '评论成功', 1],
  ['spotorderqualitycontrolindexDetails?id=4', '4', '评论成功', 1],
  ['spotorderweeklyindexDetails?id=2', '6', '新增成功', 0],
])('an evaluation on %s is whole, and shows below where it should', async (record, type, said, shown) => {
  const screen = await openScreen(screenOf(`${record}&typeEvaluate=true`), { as: 'project' })
  await screen.tap('立即提交')
  expect(screen.text()).toContain('评价不能为空')
  expect(screen.text()).toContain('反馈意见不能为空')
  screen.all('.van-radio')[0]!.click()
  await screen.fill('请输入', '照片清楚')
  await screen.tap('立即提交')
  // The id is read from the digits that end the record, so "indexDetails?id=8" gives 8. That is
  // why typeEvaluate is appended only when the address is built.
  expect(screen.sentTo('/spot/spotevaluate')).toMatchObject([
    { type, typeId: Number(/\d+$/.exec(record)![0]), evaluateType: '1', feedback: '照片清楚' },
  ])
  expect(screen.text()).toContain(said)
  expect(screen.all('article')).toHaveLength(shown)
})

test('coming back shows what has changed, on the page that was left', async () => {
  const screen = await openScreen(screenOf('spotorderdaily3?spotOrderId=4080'), { as: 'customer' })
  // Moves the first list to its second page, which is the state that has to outlast the
  // evaluation.
  screen.all('.van-pagination__item--next button')[0]!.click()
  await screen.settled()
  await screen.tap('评价')
  screen.all('.van-radio')[1]!.click()
  await screen.fill('请输入', '请补充照片')
  await screen.tap('立即提交')
  await screen.back()
  // The new feedback must appear with the first list still at 2/2, while the second list, which
  // was not touched, stays at 1/3.
  expect(screen.text()).toMatch(/反馈意见： 请补充照片.* 2\/2 .*下游日报.* 1\/3 /)
})

test('who signed in is for staff, and a record that fails takes no evaluation', async () => {
  const url = screenOf('indexDetails?id=8&typeEvaluate=true')
  expect((await openScreen(url, { as: 'project' })).text()).toContain('今日打卡人数： 7')
  expect((await openScreen(url, { as: 'customer' })).text()).not.toContain('今日打卡人数')
  // Fails the record's own request alone; for other addresses the callback returns undefined. The
  // form must then be missing although the address asks for an evaluation.
  const { text } = await openScreen(url, {
    as: 'customer',
    answer: ({ url }) => (url === '/spot/spotorderdaily/8' ? Response.json({ code: 500 }) : undefined),
  })
  expect(text()).toContain('加载失败')
  expect(text()).not.toContain('立即提交')
})
