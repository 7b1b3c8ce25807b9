/*
 * Opens the settlement, signing and cost screens in one role or another and checks what they show
 * and which changes they send. A test names the role in `as` and may pass an `answer` that steps
 * in for single requests; where it returns undefined, the request gets its usual answer. The
 * screen records its requests, and `sent` reduces them to the calls that change something, so an
 * empty result there means that the step was stopped on the screen itself. Flags such as `fails`
 * are read at each request, which lets a test turn failure into success while the screen stays
 * open.
 */
import { expect, test, vi } from 'vitest'
import { openScreen, type Screen, type SentRequest } from '../openScreen'

const contract = '/design/contract'
const sent = (screen: Screen) =>
  screen.requests
    .filter(({ method, url }) => method !== 'GET' && !url.includes('/file/'))
    .map(({ method, url, body }) => [`${method} ${url}`, body])
/**
 * The refusal stands in the body: the HTTP status stays 200 and only `code` says 500. The call is
 * matched by its beginning, so 'PUT /contract/ctxyordersubtraction' covers '/offerApproval' below
 * it, but not the shorter '/contract/ctxyorder'.
 */
const refused = (call: string) => (request: SentRequest) =>
  `${request.method} ${request.url}`.startsWith(call)
    ? Response.json({ code: 500, msg: '请稍后再试' })
    : undefined

/** What a list says and offers for each state, of which the last digit of the statement's number tells. */
const states = (screen: Screen) =>
  screen.all('article').map((row) => {
    // The first button is left out of the result further down, so only the steps beyond it count.
    const buttons = [...row.querySelectorAll('.row-buttons button')].map((one) => one.textContent!.trim())
    // The texts of a row run together without a break, so the status is read lazily up to the word
    // 类型 that follows it. A row whose number does not fit makes the match null and the test fail
    // here.
    const [, code, status] = /YJ20261247(\d).*?审核状态:\s*(\S*?)类型/.exec(row.textContent!)!
    return [code, status, ...buttons.slice(1)].join(' ')
  })

test('staff and partners read the state of a settlement in their own words, each with its own steps', async () => {
  const list = `${contract}/yuejiesubtraction/index`
  const ofGroup = states(await openScreen(list, { as: 'project' }))
  expect(ofGroup).toContain('0 待项目组审核 确认')
  // The one row in state 7 must end with the upload step; a second row in that state would fail as
  // well.
  expect(ofGroup.filter((state) => state.startsWith('7'))).toEqual([expect.stringMatching(/ 上传$/)])
  const party = await openScreen(list, { as: 'service' })
  // 1528.18 less 60.50 is 1467.68.
  expect(party.text()).toMatch(/订单金额: 1528\.18 减项金额: 60\.50 结算金额: 1467\.68/)
  const ofParty = states(party)
  // These are whole strings, so a partner's row with any button after the first would no longer
  // match.
  expect(ofParty).toEqual(expect.arrayContaining(['0 审核中', '6 待申请', '7 审核中', '8 完成']))
})

test('a settlement is refused with a reason, or handed in for approval; a failed step can be taken again', async () => {
  let fails = true
  const screen = await openScreen(`${contract}/ctxyordersubtraction/ctform3?id=4201`, {
    as: 'project',
    // Only the second of the two calls behind 通 过 is refused, as the first goes to
    // '/contract/ctxyorder'.
    answer: (request) => (fails ? refused('PUT /contract/ctxyordersubtraction')(request) : undefined),
  })
  await screen.tap('不通过')
  expect(screen.text()).toContain('不通过原因不能为空')
  expect(sent(screen)).toEqual([])
  await screen.tap('通 过')
  fails = false
  await screen.tap('通 过')
  const steps = [
    ['PUT /contract/ctxyorder', { id: 4201, subtractionStatus: '0', remark: '' }],
    ['PUT /contract/ctxyordersubtraction/offerApproval', { id: 4201, userId: 107 }],
  ]
  // A refused call is recorded too. The first tap stores the state and fails at the approval; the
  // second starts over with both calls, hence the same two steps twice.
  expect(sent(screen)).toEqual([...steps, ...steps])
})

test('without approvers a settlement cannot pass', async () => {
  const screen = await openScreen(`${contract}/yuejiesubtraction/ctform3?id=470`, {
    as: 'project',
    // A success without `data` means that there are no approvers, which the screen must tell apart
    // from a lookup that failed.
    answer: ({ url }) => (url.includes('getApproveUserList') ? Response.json({ code: 200 }) : undefined),
  })
  expect(screen.text()).toContain('审批人不存在，请联系管理员添加！！！')
  await screen.tap('通 过')
  expect(screen.text()).toContain('审核人不能为空')
  expect(sent(screen)).toEqual([])
})

test('approvers who could not be looked up are asked for again', async () => {
  let fails = true
  const screen = await openScreen(`${contract}/ctxyordersubtraction/ctform3?id=4201`, {
    as: 'project',
    answer: (request) => (fails ? refused('GET /contract/ctxyordersubtraction')(request) : undefined),
  })
  // The failure is shown as the value of the field itself, and choosing that field is what starts
  // the lookup again.
  expect(screen.field('审批人').querySelector('textarea')!.value).toBe('加载失败，点击重试')
  await screen.tap('通 过')
  expect(screen.message()).toBe('审核人不能为空')
  fails = false
  await screen.choose('审批人')
  await screen.tap('通 过')
  // Only the last call is compared, since the approval is not the first thing that 通 过 sends.
  expect(sent(screen).at(-1)).toEqual([
    'PUT /contract/ctxyordersubtraction/offerApproval',
    { id: 4201, userId: 107 },
  ])
})

test('a settlement can be refused while its approvers cannot be loaded', async () => {
  const screen = await openScreen(`${contract}/yuejiesubtraction/ctform3?id=470`, {
    as: 'project',
    answer: ({ url }) =>
      url.includes('getApproveUserList') ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  await screen.fill('请输入内容', '减项不符')
  await screen.tap('不通过')
  // Refusing needs no approver, so the failed lookup must not hold it back. The reason travels as
  // `remark`, along with state 5.
  expect(sent(screen)).toEqual([
    ['PUT /contract/yuejie', { id: 470, subtractionStatus: '5', remark: '减项不符' }],
  ])
})

test('a party applies for its settlement with what is taken off, summed up exactly', async () => {
  const screen = await openScreen(`${contract}/yuejiesubtraction/ctform2?id=476`, { as: 'service' })
  const type = async (label: string, value: string) => {
    const field = screen
      .all('.van-field')
      .filter((one) => one.querySelector('.van-field__label')?.textContent === label)
      .at(-1)!
    const input = field.querySelector('input')!
    input.value = value
    // Setting the value alone goes unnoticed by the form; it is the input event that makes it take
    // the value.
    input.dispatchEvent(new Event('input', { bubbles: true }))
    await screen.settled()
  }
  await screen.tap('新增')
  await screen.tap('确 定')
  expect(screen.text()).toContain('位置不能为空')
  await type('位置:', '走廊')
  await type('专业:', '强电')
  await type('减项内容:', '少一路')
  await type('减项金额:', '-0.7')
  await screen.tap('确 定')
  expect(screen.text()).toContain('减项金额不能小于0')
  await type('减项金额:', '0.7')
  // The statement already has a line of 60.5, and 0.7 makes 61.2. The sum follows the typing,
  // before the line is confirmed.
  expect(screen.text()).toContain('减项金额: 61.2')
  await screen.tap('确 定')
  // The default keeps the destructuring from throwing when nothing was sent, so that the next line
  // reports the missing call.
  const [[call, body] = []] = sent(screen)
  expect(call).toBe('POST /contract/yuejie/subtraction/add')
  expect(body).toMatchObject({ id: 476, subtractionStatus: '0', jxjeMoneyApply: 61.2 })
  // Index 0 is the line that was there before. The amount of the new one stays the text that was
  // typed, while the total above is a number.
  expect((body as { subtractionList: object[] }).subtractionList[1]).toEqual({
    ctXyOrderAccountYuejieId: 476,
    position: '走廊',
    speciality: '强电',
    subtractionContent: '少一路',
    subtractionAmount: '0.7',
  })
})

test('a stored total stays until an amount changes', async () => {
  // The total differs from its only line on purpose, 70 against 60.5, so a sum worked out on
  // loading would show.
  const stored = { id: 476, jxjeMoneyApply: 70, subtractionList: [{ subtractionAmount: 60.5 }] }
  const screen = await openScreen(`${contract}/yuejiesubtraction/ctform2?id=476`, {
    as: 'service',
    answer: ({ url }) =>
      url.endsWith('/yuejie/476') ? Response.json({ code: 200, data: stored }) : undefined,
  })
  expect(screen.text()).toContain('减项金额: 70')
})

test('nothing taken off is nothing to apply for', async () => {
  const screen = await openScreen(`${contract}/yuejiesubtraction/ctform2?id=476`, {
    as: 'service',
    answer: ({ url }) =>
      url.endsWith('/yuejie/476')
        ? Response.json({ code: 200, data: { id: 476, subtractionList: null } })
        : undefined,
  })
  await screen.tap('确 定')
  expect(screen.text()).toContain('减项不能为空')
})

test.each([
  ['finance_affairs', 'gsSign', 2009, 'gsUploadSignUrl'],
  ['customer', 'kfSign', 2010, 'kfUploadSignUrl'],
])('%s signs by picking the signed document', async (as, name, id, field) => {
  const screen = await openScreen(`${contract}/${name}/index`, { as })
  await screen.tap('上传产品采购合同')
  await screen.attach('浏览文件', 'signed.pdf')
  expect(sent(screen)).toEqual([
    [`POST /opproduct/oporder/${name}`, { id, [field]: expect.stringContaining('signed.pdf') }],
  ])
  // The list is loaded anew after the signing, so this waits until the signed order has left it.
  await vi.waitFor(() => expect(screen.all('article')).toEqual([]))
  await screen.tap('签约完成')
  expect(screen.all('article button').some((one) => one.textContent!.includes('上传'))).toBe(false)
  await screen.tap('重置')
  expect(screen.find('待签约').getAttribute('aria-selected')).toBe('true')
})

const order = { projectId: 420, contractAmount: 1500, changeAmount: 12, completionProfitMargin: 8 }
/**
 * A version is one state of the planned costs; `priceChange` is the amount that the margin below
 * is worked out from.
 */
const version = (priceChange: number) => ({
  nkFeeList: [{ feeId: 1, itemName: '合计', price: 500, priceChange }],
})

// In the first case 400 + 476.6 = 876.6 is planned against 1000 settled, which leaves 123.4 or
// 12.34%. In the second 930 leaves 7%, and a version whose list is null adds nothing. With 0
// settled there is nothing to divide by, and the margin stays blank.
test.each([
  ['1', 1000, [version(400), version(476.6)], '12.34', true],
  ['2', 1000, [version(930), { nkFeeList: null }], '7', false],
  ['1', 0, [version(930)], '', true],
])(
  'the planned margin of a project of kind %s that is settled for %s',
  async (projectList, settled, nkFeeListVoList, margin, hasTree) => {
    const screen = await openScreen(`${contract}/completioncost/index`, {
      as: 'project',
      answer({ url }) {
        if (url.includes('getProjectCostFromDraftData'))
          return Response.json({ code: 200, data: { project: { projectList }, nkFeeListVoList } })
        if (url.includes('completioncost/list'))
          return Response.json({ code: 200, rows: [{ ...order, settlementAmount: settled }], total: 1 })
      },
    })
    screen.all('article .row-buttons button')[0]!.click()
    await screen.settled()
    // Without a margin the next label follows directly, so no stray 0 or NaN can slip in between.
    expect(screen.text()).toContain(`内控利润率: ${margin ? `${margin} ` : ''}竣工利润率: 8.00`)
    expect(screen.text()).toContain('合同签约价: 1500 变更价格: 12.00')
    expect(screen.text().includes('内控信息')).toBe(hasTree)
    // The first version is the plan itself; only a second one brings a change, numbered from 1.
    expect(screen.text().includes('内控信息变更-1')).toBe(hasTree && nkFeeListVoList.length > 1)
  },
)

test('the bills of an order come from three sources', async () => {
  const screen = await openScreen(`${contract}/completioncost/index`, { as: 'project' })
  screen.all('article .row-buttons button')[1]!.click()
  await screen.settled()
  await screen.tap('下游合同账单')
  await screen.tap('下游月结账单')
  const asked = screen.requests.map(({ url }) => url).filter((url) => url.includes('projectId='))
  // Strips the path and the query, so that only the last part of each address remains. The first
  // list is asked for on opening, the other two when their tabs are tapped.
  expect(asked.map((url) => url.replace(/^.*\/|\?.*projectId=.*/g, ''))).toEqual([
    'ctorderaccountlist',
    'ctXyOrderAccountHetongList',
    'ctXyOrderYuejieList',
  ])
})
