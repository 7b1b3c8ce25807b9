/*
 * These tests follow feedback messages between customers and staff, partly against the started
 * server alone and partly through the rendered pages. The server tests send requests under
 * changing roles, so one message passes from hand to hand and each step depends on the status the
 * previous one left. The page tests go through openMessage, which opens one message at a chosen
 * status; they then read the offered buttons and compare the bodies of the requests that were
 * sent.
 */
import { expect, test } from 'vitest'
import { openScreen, type Screen, type SentRequest } from '../openScreen'
import { startServer } from '../server'

const url = '/kf/kfmessagemanagement'
const staffScreen = '/design/kf/kfmessagemanagement/index'

/**
 * Editors come in page order: the tests write feedback into the first one, and the remark or reply
 * that is due into the last.
 */
const editors = (screen: Screen) => screen.all('.ql-editor')

/** Opens the message at this status: the samples stand in the order of their statuses. */
async function openMessage(
  as: string,
  kfStatus: number,
  answer?: (sent: SentRequest) => Response | undefined,
) {
  const screen = await openScreen(staffScreen, {
    as,
    // The test's own answer goes first. If it returns undefined, the list is cut down to one row
    // whose id carries the status (status 7 gives 4007), so there is a single 回访 button to tap.
    answer: (sent) =>
      answer?.(sent) ??
      // The one message of the list.
      (sent.url.includes('/list?')
        ? Response.json({ code: 200, rows: [{ id: 4000 + kfStatus, type: '2' }], total: 1 })
        : undefined),
  })
  await screen.tap('回访')
  return screen
}

test('feedback goes up level by level, each answers in turn, and customer service closes it', async () => {
  const call = startServer()
  const read = async (as: string, id: number) => (await call(as, `GET ${url}/${id}`)).data
  const { data: id } = await call('customer', `POST ${url}`, {
    orderId: 428,
    feedback: '门锁松动',
    type: '2',
  })

  // Handlers are looked up by the status of a stored message, so an empty kfStatus is refused.
  await expect(
    call('customer_service', `GET ${url}/getApproveUserList?projectId=428&kfStatus=`),
  ).rejects.toThrow('请先保存消息')

  // Status runs 1, 4, 6, 8, 10 over the rounds. The first round asks with max(2, 1) + 1 = 3 and is
  // answered with 4; the second asks with max(2, 4) + 1 = 5 and is answered with 6. Asking gives
  // an odd status, replying an even one.
  let status = 1
  for (const [as, level] of [
    ['project', 'xmz'],
    ['area', 'qyjl'],
    ['region', 'dqjl'],
    ['deputy_manager', 'fz'],
  ] as const) {
    // A level cannot even read the message until it has been asked, which is why this check must
    // come before the escalation below.
    await expect(read(as, id)).rejects.toThrow('消息不存在')
    const message = await read('customer_service', id)
    expect(message).toMatchObject({ kfStatus: String(status), baileeName: '林晓岚' })
    // The people are requested with the status before the escalation, not with the one about to be
    // stored.
    const query = `projectId=${message.projectId}&kfStatus=${status}`
    const { data: people } = await call('customer_service', `GET ${url}/getApproveUserList?${query}`)
    const kfStatus = String(Math.max(2, status) + 1)
    const asked = { ...message, kfStatus, [`${level}ServiceRemark`]: '请尽快处理' }
    // The remark alone is not enough. The same body passes on the next line once it names a user
    // of that level, so the refusal is about the handler.
    await expect(call('customer_service', `PUT ${url}`, asked)).rejects.toThrow('请选择处理人')
    await call('customer_service', `PUT ${url}`, { ...asked, [`${level}UserId`]: people[0].userId })

    const received = await read(as, id)
    const reply = { ...received, kfStatus: Number(kfStatus) + 1, [`${level}ServiceReply`]: '已安排' }
    // Customer service may ask but may not answer in the place of the level. The same reply goes
    // through when the asked role sends it.
    await expect(call('customer_service', `PUT ${url}`, reply)).rejects.toThrow('当前状态不能进行该操作')
    await call(as, `PUT ${url}`, reply)
    status = Number(kfStatus) + 1
  }

  expect(await read('customer_service', id)).toMatchObject({
    kfStatus: '10',
    khStatus: '1',
    fzServiceReply: '已安排',
  })
  // Each side has its own way to close: close2 belongs to customer service and close to the
  // customer. A role that uses the wrong one is told that the message does not exist.
  await expect(call('project', `PUT ${url}/close2`, { id })).rejects.toThrow('消息不存在')
  await expect(call('customer_service', `PUT ${url}/close`, { id })).rejects.toThrow('消息不存在')
  await call('customer_service', `PUT ${url}/close2`, { id })
  await call('customer', `PUT ${url}/close`, { id })
  // Both closings leave their mark: kfStatus has gone from 10 to 11, and khStatus from 1 to 2.
  expect(await read('customer', id)).toMatchObject({ kfStatus: '11', khStatus: '2' })
})

test('a bad review of an order reaches customer service', async () => {
  const call = startServer()
  const reviews = async () => (await call('customer_service', `GET ${url}/list?type=1`)).rows
  const before = (await reviews()).length
  const review = { subOrderId: 20071, syntheticScore: 2, content: '安装晚了两天' }
  await call('customer', 'POST /app/addOrderEvaluate', review)
  const [message, ...others] = await reviews()
  // The new message must stand first, and the rest must be as many as before, so one review
  // creates exactly one message.
  expect(others).toHaveLength(before)
  expect(message).toMatchObject({ kfStatus: '1', feedback: review.content, baileeName: '林晓岚' })
  const { data } = await call('customer_service', `GET ${url}/${message.id}`)
  expect(data.opOrderEvaluate).toMatchObject({ syntheticScore: 2 })
})

// Labels are joined with spaces, and 保 存 has a space of its own, so the first row means three
// buttons. At 3 and 9 a level has been asked and has not replied, which leaves only closing. At 10
// the last level has answered and there is nobody further up, and at 11 nothing remains to be
// done.
test.each([
  [1, '升级片区 服务关闭 保 存'],
  [2, '升级片区 服务关闭 保 存'],
  [3, '服务关闭'],
  [8, '升级片区 服务关闭 保 存'],
  [9, '服务关闭'],
  [10, '服务关闭 保 存'],
  [11, ''],
])('customer service is offered the steps of status %i', async (kfStatus, steps) => {
  const screen = await openMessage('customer_service', kfStatus)
  expect(
    screen
      .all('.steps button')
      .map(({ textContent }) => textContent)
      .join(' '),
  ).toBe(steps)
})

test('an escalation that failed can be sent again as it was', async () => {
  let fails = true
  // Only the first PUT is refused. Later ones, and requests of other methods, return undefined
  // here and take their usual course.
  const screen = await openMessage('customer_service', 4, ({ method }) => {
    if (method !== 'PUT' || !fails) return
    fails = false
    return Response.json({ code: 500, msg: '服务器忙' })
  })
  await screen.tap('升级片区')
  // Confirming the empty form only shows what is missing. It sends nothing, as the count of two
  // requests further down confirms.
  await screen.tap('确 定')
  expect(screen.text()).toContain('区域经理id不能为空 区域经理客服备注 区域经理客服备注不能为空')

  await screen.tap('选择区域经理')
  await screen.tap('确认')
  editors(screen).at(-1)!.innerHTML = '<p>请本周答复</p>'
  await screen.settled()
  // The first tap meets the refusal, the second repeats it. This works only if the popup stays
  // open with its fields after an error.
  await screen.tap('确 定')
  await screen.tap('确 定')
  const sent = screen.changes().map(({ body }) => body)
  expect(sent).toHaveLength(2)
  // Equal bodies show that the failed attempt left the message alone. Had the page already moved
  // its own status from 4 to 5, the second request would carry a different one.
  expect(sent[1]).toEqual(sent[0])
  expect(sent[0]).toMatchObject({
    id: 4004,
    kfStatus: '5',
    qyjlUserName: '郑海涛',
    qyjlServiceRemark: '<p>请本周答复</p>',
    busProjectList: null,
  })
  expect(screen.all('.tall-popup')).toHaveLength(0)
})

test('the level that is asked replies, and nobody else', async () => {
  // The message is handed to the area role directly, so that the test reaches the page itself:
  // status 7 waits for the region, and the area must get no save button.
  const others = await openMessage('area', 7, ({ url: called }) =>
    called.endsWith('/4007') ? Response.json({ code: 200, data: { id: 4007, kfStatus: '7' } }) : undefined,
  )
  expect(others.text()).not.toContain('保 存')

  const screen = await openMessage('region', 7)
  // The reply of the level below is shown to the region before it writes its own.
  expect(screen.text()).toContain('区域经理回复 已与客户沟通，安排复查。')
  editors(screen).at(-1)!.innerHTML = '<p>下周一更换</p>'
  await screen.settled()
  await screen.tap('保 存')
  // Replying moves the status from 7 to 8. It goes out as a number here, while an escalation sends
  // a string, and toMatchObject tells the two apart.
  expect(screen.changes().map(({ body }) => body)).toMatchObject([
    { id: 4007, kfStatus: 8, dqjlServiceReply: '<p>下周一更换</p>' },
  ])
})

test('plain feedback shows as it was typed, and the parties ticked are stored with the message', async () => {
  const feedback = '门缝 <b>3</b> 毫米\n请处理'
  const screen = await openMessage('customer_service', 1, ({ method, url: called }) =>
    method === 'GET' && called.endsWith('/4001')
      ? Response.json({
          code: 200,
          data: {
            id: 4001,
            kfStatus: '1',
            feedback,
            projectId: 428,
            busProjectList: [
              {
                projectId: 428,
                projectName: '会客区改造',
                status: '2',
                settleStatus: '2',
                warrantyStatus: '3',
              },
            ],
          },
        })
      : undefined,
  )
  // The typed tags appear as text instead of turning into bold type. The line break is missing
  // only because textContent does not show where one block ends and the next begins.
  expect(editors(screen)[0]!.textContent).toBe('门缝 <b>3</b> 毫米请处理')
  await screen.tap('项目组')
  await screen.tap('保 存')
  const body = screen.changes()[0]!.body as Record<string, string>
  // Showing the feedback in the editor must not rewrite it: what is saved is the original string,
  // line break included.
  expect(body).toMatchObject({ feedback, kfStatus: '1', projectStatus: '6' })
  // The ticked parties travel as a JSON string inside the body, hence the parsing.
  expect(JSON.parse(body.complaintObject!)).toMatchObject([{ zbdx: '上海浦东项目组', lxr: '孙立群' }])
})

test('what was written is kept with a message that is closed', async () => {
  const screen = await openMessage('customer_service', 1)
  editors(screen)[0]!.innerHTML = '<p>门锁松动，已电话说明</p>'
  await screen.settled()
  await screen.tap('服务关闭')
  // Closing sends the edited feedback along, so text that was never saved separately is not lost.
  expect(screen.sentTo(`${url}/close2`)).toMatchObject([
    { id: 4001, feedback: '<p>门锁松动，已电话说明</p>' },
  ])
})

test('a customer writes feedback about a finished project, once, and ends it', async () => {
  const screen = await openScreen('/design/kf/feedback/index', { as: 'customer' })
  await screen.tap('我要反馈')
  // Submitted first without a project, then without a text: neither attempt may send anything.
  await screen.tap('提交')
  await screen.tap('项目：')
  await screen.tap('确认')
  await screen.tap('提交')
  expect(screen.changes()).toHaveLength(0)

  await screen.fill('请输入反馈信息', '墙角 <i>开裂</i>')
  // A plain click does not wait, so the tap that follows comes while the first submission may
  // still be running. Only one request may result.
  screen.find('提交').click()
  await screen.tap('提交')
  expect(screen.changes().map(({ body }) => body)).toEqual([
    { orderId: 420, feedback: '墙角 <i>开裂</i>', type: '2' },
  ])
  // This is a function because the list changes between the checks; a stored element could be out
  // of date.
  const newest = () => screen.all('article')[0]!.textContent
  expect(newest()).toContain('墙角 <i>开裂</i>')

  await screen.tap('关闭')
  await screen.tap('确定')
  // A closed message leaves the current tab and turns up under 已结束, where it cannot be closed
  // again.
  expect(newest()).not.toContain('墙角')
  await screen.tap('已结束')
  expect(newest()).toContain('墙角')
  expect(newest()).not.toContain('关闭')
})
