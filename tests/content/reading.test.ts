/*
 * Plays through what users read and are examined on: folders of rules, articles with credit,
 * messages and examinations. The tests drive a screen and steer its server through `answer`, often
 * with a flag such as `broken` or `fails` that is flipped midway to make a request fail and then
 * succeed. The last test needs no screen and talks to the server that `startServer` returns, where
 * the order of the calls matters because each submission changes what the next one may do.
 */
import { expect, test, vi } from 'vitest'
import { openScreen } from '../openScreen'
import { startServer } from '../server'

const reply = (more: object) => Response.json({ code: 200, ...more })
const rules = '/pages/rules/index/index'

test('rules open folder by folder, and a folder that fails to load changes nothing', async () => {
  let broken = false
  const screen = await openScreen(rules, {
    as: 'service',
    answer: () => {
      // Throwing stands for a lost connection, as opposed to a reply with an error code. While the
      // flag is up it hits each request, whatever its address.
      if (broken) throw new TypeError('Failed to fetch')
    },
  })
  await screen.tap('现场安全')
  await screen.tap('高风险作业')
  expect(screen.text()).toContain('上级目录：高风险作业 动火作业')
  await screen.tap('上级目录：高风险作业')
  expect(screen.text()).toContain('上级目录：现场安全 现场作业安全管理规定')
  broken = true
  await screen.tap('上级目录：现场安全')
  // The same text as before the failed step: the heading and the entries have to stay together,
  // not just one of them.
  expect(screen.text()).toContain('上级目录：现场安全 现场作业安全管理规定')
  broken = false
  await screen.tap('上级目录：现场安全')
  // At the top there is no parent folder left to name.
  expect(screen.text()).not.toContain('上级目录')
  await screen.tap('服务规范')
  await screen.tap('培训资料')
  expect(screen.text()).toContain('暂无数据~')
})

test.each([
  ['customer', ''],
  ['customer_new', '请进行企业认证'],
  ['customer_check', '审核中'],
  ['service', ''],
])('"%s" reads the rules and is told "%s"', async (as, told) => {
  const screen = await openScreen(rules, { as })
  expect(screen.text()).toContain('现场安全')
  // For a role that is told '' neither text equals `told`, so both have to be absent.
  for (const text of ['请进行企业认证', '审核中']) expect(screen.text().includes(text)).toBe(text === told)
})

test('an article gives its credit once, also to whoever has left it', async () => {
  const screen = await openScreen('/pages/college/list/list?category=0&title=新手专区', { as: 'service' })
  expect(screen.text()).toContain('未学习')
  for (const credited of [true, false]) {
    await screen.tap('未学习第一次接单：从签到到验收')
    await screen.back()
    // The 30 seconds pass after the article has been left, so the credit cannot depend on staying
    // in it. The second round does the same and must bring no further notice.
    await screen.pass(30_000)
    expect(screen.text().includes('学习成功，获得2信用分')).toBe(credited)
    // Gives the notice time to go; otherwise the second round would find the one from the first.
    await screen.pass(5000)
  }
})

test('messages that are read while the list is open neither hide nor repeat others', async () => {
  const messages = Array.from({ length: 23 }, (_, id) => ({ messageId: id + 1, isRead: '0' }))
  const screen = await openScreen('/pages/msg/list/list', {
    as: 'customer',
    answer({ url }) {
      // The requested address is relative and `URL` needs a base; only the query is read, so any
      // host will do.
      const { searchParams } = new URL(url, 'http://x')
      if (url.startsWith('/personalcenter/message/read?')) {
        // Changes the list that later pages are cut from, which is what shifts them.
        messages.find(({ messageId }) => String(messageId) === searchParams.get('messageId'))!.isRead = '1'
        return reply({})
      }
      if (!url.startsWith('/personalcenter/message/myList')) return
      const start = (Number(searchParams.get('pageNum')) - 1) * 10
      // Later pages fail as long as nothing has been read. The list therefore stops at 10 entries,
      // and its second page is fetched only after message 2 has left the unread ones.
      if (start && messages.every(({ isRead }) => isRead === '0')) throw new TypeError('Failed to fetch')
      // Filtering comes before slicing, as paging on a server would. With message 2 read, the
      // unread ones start 1, 3 to 11, so the second page begins at 12: a screen that simply asked
      // for it would lose message 11.
      const rows = messages
        .filter(({ isRead }) => isRead === searchParams.get('isRead'))
        .slice(start, start + 10)
        .map(({ messageId, isRead }) => ({
          messageId,
          messageTitle: `第${messageId}条`,
          messageContent: '',
          createTime: '',
          busMessageUser: { isRead },
        }))
      return reply({ rows })
    },
  })
  const titles = () => screen.all('.message strong').map((title) => title.textContent)
  expect(titles()).toHaveLength(10)
  await screen.tap('第2条')
  expect(screen.title()).toBe('第2条')
  await screen.back()
  // One of the loaded messages has been read, so nine of ten keep their mark without the list
  // being loaded anew.
  expect(screen.all('.unread')).toHaveLength(titles().length - 1)
  await screen.tap('加载失败，点击重试')
  // Comparing the whole list in order finds a gap, a repetition and a misplaced entry alike.
  expect(titles()).toEqual(messages.map(({ messageId }) => `第${messageId}条`))
})

test('an examination keeps its answers, asks before it is handed in incomplete, and can be sent again', async () => {
  let fails = true
  const screen = await openScreen('/pages/examination/examinationCenter', {
    as: 'service',
    answer: ({ url }) =>
      fails && url.startsWith('/examination/submit')
        ? Response.json({ code: 500, msg: '请稍后再试' })
        : undefined,
  })
  // Looks the card up afresh on each call, so a redrawn list cannot leave a stale element in hand.
  const exam = (name: string) => screen.all('.exam').find((card) => card.textContent!.includes(name))!
  exam('现场安全基础').click()
  await screen.settled()
  expect(screen.text()).toContain('您已完成该项考试,不允许重考')
  exam('年度综合考核').click()
  await screen.settled()
  expect(screen.text()).toContain('完成上方考试后即可解锁')

  exam('服务礼仪与沟通').click()
  await screen.settled()
  await screen.tap('开始考试')
  await screen.tap('30 分钟')
  await screen.tap('下一题')
  await screen.tap('请客户验收')
  await screen.tap('清理现场')
  await screen.tap('上一题')
  // Going back has to bring up the choice made for the first question alone, not those of the
  // second.
  expect(screen.all('[aria-checked=true]').map((option) => option.textContent!.trim())).toEqual(['30 分钟'])

  for (const attempt of [1, 2]) {
    await screen.tap('交卷')
    // Two of five questions are answered, which leaves three.
    expect(screen.text()).toContain('您还有3题未作答，是否确认提交？')
    await screen.tap('确定')
    if (attempt === 1) expect(screen.text()).toContain('请稍后再试')
    // Lowered after the first attempt, so the second one gets through.
    fails = false
  }
  const sent = screen.requests.filter(({ url }) => url === '/examination/submit/2')
  // Both attempts have to send the same body: a refusal must not lose answers. Several choices are
  // joined by a comma, and a question left open is sent without an answer.
  expect(sent.map(({ body }) => body)).toEqual(
    Array(2).fill([
      { questionId: 1, answer: 'A' },
      { questionId: 2, answer: 'A,B' },
      ...[3, 4, 5].map((questionId) => ({ questionId })),
    ]),
  )
  await vi.waitFor(() => expect(screen.url()).toContain('examinationResult'))
  expect(screen.text()).toContain('您本次考试正确率为：40%')
})

// The rows sit around the limits: 60 already unlocks the next examination, and 79.5 is neither
// rounded up to 80 nor cut to 79. A missing rate counts as 0.
test.each([
  ['', '0%', '本场考试不通过，您可以重新考试'],
  ['?correctAnswerRate=60', '60%', '您将解锁下一场考试'],
  ['?correctAnswerRate=79.5', '79.5%', '您将解锁下一场考试'],
  ['?correctAnswerRate=80', '80%', '您将解锁下一场考试并获得相应积分'],
])('the result "%s" is told', async (query, rate, prompt) => {
  const screen = await openScreen(`/pages/examination/examinationResult${query}`, { as: 'service' })
  expect(screen.all('.rate')[0]!.textContent).toBe(rate)
  expect(screen.all('.prompt')[0]!.textContent).toBe(prompt)
})

test('points of an examination come once, and only for a good result', async () => {
  const call = startServer()
  const answers = ['A', 'A,B,C', 'A', 'B', 'B'].map((answer, index) => ({ questionId: index + 1, answer }))
  const points = async () =>
    (await call('common_worker', 'GET /common/auth/getUserExtend')).data.integralScore
  const before = await points()
  // The second examination is locked until the first is passed, so the very same call is refused
  // here and accepted three lines on.
  await expect(call('common_worker', 'POST /examination/submit/2', answers)).rejects.toThrow('解锁')
  expect((await call('common_worker', 'POST /examination/submit/1', answers)).data).toBe(100)
  await expect(call('common_worker', 'POST /examination/submit/1', answers)).rejects.toThrow('已完成')
  expect((await call('common_worker', 'POST /examination/submit/2', answers.slice(0, 3))).data).toBe(40)
  // Two papers were accepted, with 100 and with 40, and together they add 20 points; the refused
  // attempts add none.
  expect(await points()).toBe(before + 20)
})
