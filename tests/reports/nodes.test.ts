/*
 * Checks how the nodes of a building site are accepted: booked by one side, confirmed by the
 * other, handed in by the first, and passed by the second. The first tests call the server
 * directly and show whose turn each step is. The others open the screens of the project group, the
 * customer and the service provider, and compare the buttons and the requests. Answers are held
 * back or refused in places, to see that a late one does not disturb what is open by then.
 */
import { expect, test, vi } from 'vitest'
import { openScreen, type Screen } from '../openScreen'
import { startServer } from '../server'

const resource = '/spot/spotordernodecontrol'
const group = '/design/xianchang/spotordernodecontrol?spotOrderId=4080&projectId=408&projectType=1'
const customer = '/design/xianchang/spotordernodecontrol2?spotOrderId=4080&projectId=408'
const party = '/design/xianchang/spotordernodecontrol3?spotOrderId=4081&projectId=408'

/**
 * Compares the start of the address only, so a PUT that marks a node as passed counts here, too.
 */
const sent = ({ requests }: Screen, method: string) =>
  requests.filter((one) => one.method === method && one.url.startsWith(resource)).map(({ body }) => body)
const buttonsOf = ({ all }: Screen) => all('.row-buttons button').map((button) => button.textContent?.trim())

test('a node goes from its booking to the pass, each step by the side whose turn it is', async () => {
  const call = startServer()
  // Takes the single open node of a site through all its steps. At each one the wrong side or a
  // step out of turn is tried first, since the right call moves the node on. The last argument is
  // the end of the path for the pass, which differs between the two levels.
  async function walk(spotOrderId: number, booker: string, accepter: string, pass: string) {
    const { data: open } = await call(booker, `GET ${resource}/spotOrder/${spotOrderId}`)
    expect(open).toHaveLength(1)
    const nodeName = open[0].name
    await call(booker, `POST ${resource}`, { spotOrderId, nodeName, meetingNo: '823' })
    // The node is booked by now and can not be booked a second time.
    await expect(call(booker, `POST ${resource}`, { spotOrderId, nodeName })).rejects.toThrow('不可预约')
    const read = async () =>
      (await call(booker, `GET ${resource}/list?spotOrderId=${spotOrderId}&nodeName=${nodeName}`)).rows[0]
    const { id } = await read()
    await expect(call(booker, `PUT ${resource}`, { id })).rejects.toThrow('没有权限')
    // Confirms the booking. The status '1' that is sent is the present one; the server sets '2'
    // itself. The empty meetingNo replaces the 823 of the booking.
    await call(accepter, `PUT ${resource}`, { id, meetingNo: '', status: '1' })
    expect(await read()).toMatchObject({ status: '2', meetingNo: '' })
    await expect(call(accepter, `PUT ${resource}`, { id })).rejects.toThrow('没有权限')
    // The right side, but too early: the booker has to hand in the papers before the node can be
    // passed.
    await expect(call(accepter, `PUT ${resource}/${pass}`, { id })).rejects.toThrow('当前状态')
    await call(booker, `PUT ${resource}`, { id, status: '2' })
    await expect(call(booker, `PUT ${resource}/${pass}`, { id })).rejects.toThrow('没有权限')
    await call(accepter, `PUT ${resource}/${pass}`, { id })
    expect(await read()).toMatchObject({ status: '3', ysStatus: '2' })
  }
  await walk(4081, 'service', 'project', 'ysStatus2')
  await walk(4080, 'project', 'customer', 'ysStatus')
})

test('work whose nodes are all passed is finished', async () => {
  const call = startServer()
  const { data: open } = await call('project', `GET ${resource}/spotOrder/4080`)
  // Books the node that is still open, as the work can not be finished while one has no record.
  await call('project', `POST ${resource}`, { spotOrderId: 4080, nodeName: open[0].name })
  const { rows } = await call('project', `GET ${resource}/list?spotOrderId=4080`)
  const stateOf = async () =>
    (await call('project', 'GET /spot/spotorder/list?id=4080')).rows[0].constructionStatus
  // The rows were read before the loop, so each status is the one at its start. A node with '1' is
  // confirmed, handed in and passed, one with '2' is handed in and passed, and one with '3' is
  // just passed.
  for (const { id, status } of rows.filter(({ ysStatus }: { ysStatus: string }) => ysStatus === '1')) {
    // Asked before each pass: with even one node left, the work must not count as finished.
    expect(await stateOf()).toBe('2')
    if (status === '1') await call('customer', `PUT ${resource}`, { id })
    if (status < '3') await call('project', `PUT ${resource}`, { id })
    await call('customer', `PUT ${resource}/ysStatus`, { id })
  }
  expect(await stateOf()).toBe('3')
})

test('the nodes can be read without their schedule file', async () => {
  const screen = await openScreen('/design/xianchang/spotordernodecontrol4?spotOrderId=4080', {
    as: 'project',
    // Only the schedule file fails; the nodes still have to be shown, without an error.
    answer: ({ url }) =>
      url.includes('/jdFile/') ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  expect(screen.text()).toContain('计划验收时间:')
  expect(screen.text()).not.toContain('加载失败')
})

test('a booking names its node, its day and who comes', async () => {
  const screen = await openScreen(party, { as: 'service' })
  await screen.tap('预约验收')
  await screen.tap('立即提交')
  for (const label of ['验收节点名称', '预约验收时间', '会议号'])
    expect(screen.text()).toContain(`${label}不能为空`)
  await screen.fill('会议号', '823 554')
  // Changes to a visit on site. The number typed for the meeting no longer applies, and is sent as
  // an empty text below.
  await screen.tap('现场验收')
  await screen.tap('验收节点名称')
  // Confirms the picker as it stands, which takes the entry it offers first.
  await screen.tap('确认')
  await screen.tap('预约验收时间')
  await screen.tap('确认')
  await screen.tap('立即提交')
  expect(screen.text()).toContain('验收人员不能为空')
  expect(sent(screen, 'POST')).toEqual([])
  // Chooses who comes from the table; this choice is what ends up in nodecontrolAddress.
  screen.all('td')[2]!.click()
  // A second press without waiting must not book the node twice.
  screen.find('立即提交').click()
  await screen.tap('立即提交')
  expect(sent(screen, 'POST')).toMatchObject([
    {
      spotOrderId: '4081',
      type: '2',
      nodeName: '竣工验收',
      meetingNo: '',
      status: '1',
      ysStatus: '1',
      controlData: '[{"name":"竣工图纸","fileUrl":""},{"name":"竣工验收单","fileUrl":""}]',
      nodecontrolAddress: [{ type: '1', companyName: '上海安达机电工程有限公司' }],
    },
  ])
  expect(screen.text()).toMatch(/新增成功|竣工验收.*待项目组确认/)
})

test('the steps of a node are those of its state and side', async () => {
  const upstream = await openScreen(group, { as: 'project' })
  expect(buttonsOf(upstream)).toEqual(['机电安装验收', '查看', '查看'])
  expect(upstream.text()).toMatch(/预约验收$/)
  // The same page also shows the level below, where the project group confirms and passes instead
  // of booking.
  await upstream.tap('下游')
  expect(buttonsOf(upstream)).toEqual(['饰面完成验收', '隐蔽工程验收验收', '查看'])
  expect(upstream.text()).not.toMatch(/预约验收$/)
  expect(buttonsOf(await openScreen(customer, { as: 'customer' }))).toEqual([
    '预约验收',
    '隐蔽工程验收验收',
    '查看',
    '评价',
  ])
  expect(buttonsOf(await openScreen(party, { as: 'service' }))).toEqual(['机电安装验收', '查看', '查看'])
  // The longer number has to be replaced first. replace changes the first match only, and 408
  // would otherwise be found inside 4081, leaving the projectId as it was.
  const change = await openScreen(party.replace('4081', '4091').replace('408', '409'), { as: 'service' })
  expect(change.text()).not.toMatch(/预约验收$/)
})

test.each([
  ['project', group, '预约验收'],
  ['customer', customer, '评价'],
])('a %s without the permission finds on %s no button "%s"', async (as, url, button) => {
  const screen = await openScreen(url, {
    as,
    // Keeps the role but takes all permissions away, so a missing button is due to the permissions
    // alone.
    answer: (request) =>
      request.url === '/getInfo'
        ? Response.json({ code: 200, user: { userId: 1, userName: as }, roles: [as], permissions: [] })
        : undefined,
  })
  const buttons = screen.all('button').map(({ textContent }) => textContent.trim())
  // Makes sure that the list has loaded; on an empty page the check below would pass for nothing.
  expect(buttons).toContain('查看')
  expect(buttons).not.toContain(button)
})

test('repairs are accepted with their visit: no node is listed or booked', async () => {
  const repair = 'spotOrderId=4480&projectId=448&projectType=0'
  const screen = await openScreen(`/design/xianchang/spotordernodecontrol?${repair}`, { as: 'project' })
  // The list must not even be asked for, which the text alone would not show.
  expect(screen.requests.some(({ url }) => url.includes('/list'))).toBe(false)
  expect(screen.text()).toContain('计划验收时间')
  expect(screen.text()).not.toMatch(/预约验收|暂无数据/)
  const below = await openScreen(party.replace('4081', '4481').replace('408', '448'), { as: 'common_worker' })
  expect(below.text()).not.toContain('预约验收')
})

test('a confirmation keeps the people for the next one, and the order of the record', async () => {
  const screen = await openScreen(group, { as: 'project' })
  await screen.tap('下游')
  await screen.tap('饰面完成验收')
  // Adds a person without a name, which must hold the confirmation back.
  await screen.tap('添加人员')
  await screen.tap('立即提交')
  expect(screen.text()).toContain('姓名不能为空')
  expect(sent(screen, 'PUT')).toEqual([])
  await screen.fill('请输入姓名', '何静')
  await screen.fill('请输入邮箱', '无')
  await screen.tap('立即提交')
  // The record belongs to site 4081, though the page was opened for 4080: the number comes from
  // the record. The 无 typed as an e-mail is accepted as it is.
  expect(sent(screen, 'PUT')).toMatchObject([
    { spotOrderId: 4081, spotOrderNodecontrolUserList: [{ name: '何静', position: '', email: '无' }] },
  ])
  // The confirmed node has no step left on this side until its papers are handed in, so its button
  // is gone.
  expect(buttonsOf(screen)).toEqual(['隐蔽工程验收验收', '查看'])
})

test('handing in keeps the node of the record, and its files when it is chosen again', async () => {
  const screen = await openScreen(party, { as: 'service' })
  await screen.tap('机电安装验收')
  screen.field('管道试压记录').querySelector('button')!.click()
  await screen.pick('pressure.pdf')
  // Chooses the node again after the upload. This must not build the list of papers anew, or the
  // file just added would be lost.
  await screen.tap('验收节点名称')
  await screen.tap('确认')
  await screen.tap('立即提交')
  expect(sent(screen, 'PUT')).toMatchObject([{ nodeName: '机电安装', type: '2', spotOrderId: '4081' }])
  const papers = JSON.parse((sent(screen, 'PUT')[0] as { controlData: string }).controlData)
  // A paper without a file is sent along with an empty fileUrl, so the order of the list stays
  // whole.
  expect(papers).toEqual([
    { name: '绝缘测试记录', fileUrl: '' },
    { name: '管道试压记录', fileUrl: expect.stringContaining('pressure.pdf') },
  ])
  expect(buttonsOf(screen)).toEqual(['查看', '查看', '查看'])
})

test('a pass that is answered late shows in the list, and closes no other node', async () => {
  let arrive = () => {}
  const arriving = new Promise<void>((resolve) => (arrive = resolve))
  const screen = await openScreen(customer, {
    as: 'customer',
    // Holds the pass back until arrive is called; void makes the result undefined, which leaves
    // the answer to the server.
    answer: async ({ url }) => void (url.endsWith('/ysStatus') && (await arriving)),
  })
  // Passes a node, closes its view while the answer is still due, and opens a booking.
  for (const button of ['隐蔽工程验收验收', '通 过', '关闭', '预约验收']) await screen.tap(button)
  arrive()
  // The list is renewed some time after the answer, so the check is repeated until the passed node
  // offers 查看 and 评价.
  await vi.waitFor(() => expect(buttonsOf(screen)).toEqual(['预约验收', '查看', '评价', '查看', '评价']))
  // The form for the booking is still open: the late answer belongs to a view that was closed
  // before.
  expect(screen.text()).toContain('添加人员')
})

test('a passed node shows as passed after a moment; a refused pass leaves the view open', async () => {
  let refused = true
  const screen = await openScreen(customer, {
    as: 'customer',
    answer: ({ url }) => (refused && url.endsWith('/ysStatus') ? Response.json({ code: 500 }) : undefined),
  })
  await screen.tap('隐蔽工程验收验收')
  await screen.tap('通 过')
  // The sign for a passed node must not show when the server has refused it.
  expect(screen.all('.loading img')).toEqual([])
  refused = false
  await screen.tap('通 过')
  expect(screen.all('.loading img')).toHaveLength(1)
  // The sign stays for a moment before the view closes, so the list has to be waited for.
  await vi.waitFor(() => expect(buttonsOf(screen)).toEqual(['预约验收', '查看', '评价', '查看', '评价']))
  expect(screen.text()).not.toContain('收楼验收查看')
})
