/*
 * Follows a customer's or visitor's request for a service from the form to the body that is sent.
 * Each test opens a screen, fills it in and then reads the recorded requests through `sentTo`, so
 * that a request too many is noticed as well as a wrong one. Failing or delayed replies come from
 * `answer` and show what the screen does between a choice and its answer. The consultation tests
 * also call the server directly, to see that it refuses by itself what the screen does not offer.
 */
import { expect, test, vi } from 'vitest'
import { openScreen, type Screen } from '../openScreen'
import { startServer } from '../server'

const reply = (more: object = {}) => Response.json({ code: 200, ...more })
const failure = () => Response.json({ code: 500, msg: '服务繁忙' })
/**
 * Compares the whole address, so a request with a query would not be found by its path alone.
 */
const sentTo = (screen: Screen, url: string) => screen.requests.filter((request) => request.url === url)

async function fillInquiry(screen: Screen) {
  await screen.choose('期望探勘时间')
  await screen.choose('期望服务开始时间')
  await screen.fill('需求', '更换走廊灯具')
}

async function pick(screen: Screen, button: HTMLElement, name: string) {
  // The click has to come first: it asks for a file, and `screen.pick` then supplies the one
  // named.
  button.click()
  await screen.pick(name)
}

test('a customer asks for a service line; its tabs take the place of the screen', async () => {
  const screen = await openScreen('/pages/about/ssyw', { as: 'customer' })
  await screen.tap('地网建设')
  expect(screen.url()).toBe('/pages/about/dwjs')
  expect(screen.text()).toContain('商业办公空间室内设计')
  await fillInquiry(screen)
  await screen.tap('立即创建')
  // `toMatchObject` on an array also compares the length, so this means exactly one request;
  // fields of the body that are not named here are left open.
  expect(sentTo(screen, '/business/service/addKhCommon')).toMatchObject([
    { body: { orderCategory: 3, type: 1, demand: '更换走廊灯具', productList: null } },
  ])
})

test.each(['region', ''])('"%s" reads about the services and is offered no inquiry', async (as) => {
  const screen = await openScreen('/pages/about/orvikservice?id=3', { as })
  expect(screen.find('机电改造').getAttribute('aria-selected')).toBe('true')
  expect(screen.text()).toContain('空调与给排水')
  expect(screen.text()).not.toContain('立即创建')
})

test('an inquiry never carries the card of a service that was left', async () => {
  let isDown = false
  const screen = await openScreen('/pages/about/orvikservice', {
    as: 'customer',
    // Only the details of service 2 fail, and only while the flag is up, so the first service
    // loads as usual.
    answer: ({ url }) => (isDown && url === '/business/orvikservice/2' ? failure() : undefined),
  })
  await fillInquiry(screen)
  isDown = true
  await screen.tap('空间改造')
  await screen.tap('立即创建')
  // The form is complete, but the chosen service did not load. Sending now could only carry the
  // card of the previous one, so nothing may go out.
  expect(sentTo(screen, '/business/service/addKhCommon')).toEqual([])

  isDown = false
  await screen.tap('加载失败，点击重试')
  await screen.choose('服务类目', '公共区焕新')
  // The dates and the demand are not filled in again, so they have to survive both the change of
  // service and the failed load.
  await screen.tap('立即创建')
  expect(sentTo(screen, '/business/service/addKhCommon')).toMatchObject([{ body: { type: 104 } }])
})

test('a visitor leaves a demand and is invited to register', async () => {
  const screen = await openScreen('/pages/about/about')
  await screen.fill('请输入', '想改造前台')
  await screen.tap('提交')
  expect(screen.text()).toContain('您还没有注册，是否注册？')
  // It would lie over the question.
  expect(screen.message()).not.toBe('请选择角色')
  // Declining the question is what brings up the message about the missing role. The demand is
  // then sent without registering, hence the empty token below.
  await screen.tap('取消')
  expect(screen.message()).toBe('请选择角色')
  await screen.choose('描述您的角色')
  await screen.tap('提交')
  expect(sentTo(screen, '/business/demand')).toMatchObject([
    { token: '', body: { demandRole: '1', demand: '想改造前台' } },
  ])
  // The field is emptied once the demand is stored, so a second tap would not send it again.
  expect((screen.field('描述您的需求').querySelector('textarea') as HTMLTextAreaElement).value).toBe('')
})

test('a consultation goes out once, with its files, and only after they are stored', async () => {
  let isDown = true
  const screen = await openScreen('/pages/home/serviceInfo/serviceInfo?id=2', {
    as: 'customer',
    answer: ({ url }) => (isDown && url === '/common/file/upload' ? failure() : undefined),
  })
  expect(screen.title()).toContain('空间改造服务介绍')
  await screen.tap('立即发布')
  for (const missing of ['请填写您的需求', '请上传现场图片', '请上传现场视频'])
    expect(screen.text()).toContain(missing)

  await screen.fill('我的需求', '会议室漏水')
  await pick(screen, screen.all('.add')[0]!, 'a.jpg')
  await pick(screen, screen.all('.add')[1]!, 'b.mp4')
  await screen.tap('立即发布')
  // Both files were picked, but their upload failed. A consultation without its files must not be
  // created.
  expect(sentTo(screen, '/bus/consult/add')).toEqual([])

  isDown = false
  // Two clicks with no waiting between them, like an impatient double tap; the second one arrives
  // while the first is still under way. One request in the list below proves that it was ignored.
  screen.find('立即发布').click()
  screen.find('立即发布').click()
  await screen.settled()
  expect(sentTo(screen, '/bus/consult/add')).toMatchObject([
    {
      body: {
        demand: '会议室漏水',
        imageUrl: expect.stringMatching(/a\.jpg$/),
        videoUrl: expect.stringMatching(/b\.mp4$/),
        serviceType: '2',
      },
    },
  ])
})

test('the service chosen last is shown and consulted about, whichever answers last', async () => {
  let answerLate = () => {}
  // Hands the promise's own `resolve` out, so the test decides when the article of service 2
  // arrives.
  const late = new Promise<void>((resolve) => (answerLate = resolve))
  const screen = await openScreen('/pages/home/serviceInfo/serviceInfo?id=1', {
    as: 'customer',
    answer: ({ url }) =>
      url.endsWith('getArticle/2') ? late.then(() => reply({ data: { title: '迟到的文章' } })) : undefined,
  })
  const { emit } = await import('@/platform/events')
  const serviceArr = [1, 2, 3].map((articleId) => ({ articleId, title: `服务${articleId}` }))
  // The tabs of this screen come from an event and not from the address, so it has to be emitted
  // after the screen has been opened and is listening.
  emit('getServiceArr', { serviceArr, BrandArr: [] })
  await vi.waitFor(() => expect(screen.text()).toContain('服务3'))
  screen.find('服务2').click()
  screen.find('服务3').click()
  // Called after both clicks: the answer for service 2 thus arrives when service 3 is already
  // chosen, and its title must not replace the right one.
  answerLate()
  await screen.settled()
  expect(screen.find('服务3').getAttribute('aria-selected')).toBe('true')
  expect(screen.title()).toContain('机电改造服务介绍')
})

test('customer service closes an open consultation, nobody else does, nor reads it', async () => {
  const call = startServer()
  await expect(call('customer', 'GET /bus/consult/close/1')).rejects.toThrow('只有客服')
  // A record of somebody else is reported as not existing rather than as forbidden, so the reply
  // does not reveal that it is there.
  await expect(call('customer_check', 'GET /bus/consult/getDetails/1')).rejects.toThrow('记录不存在')

  const stored = '/pages/service/form/form?currMenu=information&currMenuTitle=业务咨询&consultId=1'
  expect((await openScreen(stored, { as: 'customer' })).text()).not.toContain('关闭')
  const screen = await openScreen(stored, { as: 'customer_service' })
  await screen.tap('关闭')
  expect(screen.message()).toBe('已关闭')
  // A closed consultation leaves no button to press, so it cannot be closed twice from the screen.
  expect(screen.all('.van-button')).toEqual([])
})

test('each menu of the customer service lists its own, and takes new ones', async () => {
  const screen = await openScreen('/pages/service/index/index', { as: 'customer' })
  expect(screen.text()).toContain('三楼会议室空调漏水')
  await screen.tap('意见反馈')
  expect(screen.text()).not.toContain('三楼会议室空调漏水')
  await screen.tap('新增意见反馈')
  await screen.tap('提交')
  expect(screen.text()).toContain('请填写您的反馈信息')
  await screen.fill('填写信息', '很好用')
  await screen.tap('提交')
  // The return to the list follows the successful submission with some delay. The new entry then
  // shows at once, so the list has been loaded again under the same menu.
  await vi.waitFor(() => expect(screen.url()).toContain('/pages/service/index'))
  expect(screen.text()).toContain('很好用')
})
