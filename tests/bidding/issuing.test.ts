/*
 * Follows the issuer of work through dispatching a project, awarding it to an offer and sending
 * messages about it. The helpers at the top work on one titled block of the form at a time,
 * because the same kinds of button occur in several blocks. The tests fill the forms step by step,
 * read the complaint that comes up at each gap, and finally compare the body that was sent. The
 * last test checks the day count that belongs to the award by itself.
 */
import { expect, test, vi } from 'vitest'
import { openScreen, type Screen, type SentRequest } from '../openScreen'

const block = (screen: Screen, title: string) =>
  screen.all('.record-block').find((one) => one.querySelector('h2')?.textContent === title)!

/**
 * The upload counts as done when the block shows a .pdf name, so the helper suits a block that
 * does not show one yet.
 */
async function attach(screen: Screen, title: string, name: string) {
  const buttons = [...block(screen, title).querySelectorAll<HTMLElement>('.upload-file button')]
  buttons[0]!.click()
  await screen.pick(name)
  await vi.waitFor(() => expect(block(screen, title).textContent).toContain('.pdf'))
}

/**
 * Takes the first line of the price list and returns to the form, which gets its price from that
 * selection.
 */
async function selectLine(screen: Screen) {
  await screen.tap('清单')
  screen.all('.lines-popup li')[0]!.click()
  await screen.settled()
  await screen.back()
}

async function addParty(screen: Screen) {
  // The direct child is the block's own add button; buttons nested deeper in the block must not be
  // hit.
  block(screen, '下游').querySelector<HTMLElement>(':scope > .van-button')!.click()
  await screen.settled()
}

test('a project goes out to one party, with all that was selected for it', async () => {
  const screen = await openScreen('/design/bid/bidorder/indexDispatch', { as: 'project' })
  await screen.tap('新增')

  // Submits the form as it stands and expects this one complaint. The form reports the first gap
  // it finds, so the calls below depend on the order in which the gaps are filled.
  const refused = async (expected: string) => {
    await screen.tap('确 定')
    expect(screen.message()).toBe(expected)
  }
  await refused('价格不能为空')
  await screen.choose('项目:', '总部三层改造')
  await selectLine(screen)
  // What was selected for one project is no price for another.
  await screen.choose('项目:', '泵房改造')
  await refused('价格不能为空')
  await selectLine(screen)
  await attach(screen, '文件', 'tender.pdf')
  await refused('进度表不能为空')
  await attach(screen, '进度管控', 'schedule.pdf')
  await refused('下游名称不能为空')

  // A party can be added only after its kind is known, so this first attempt yields a message
  // instead of a list.
  await addParty(screen)
  expect(screen.message()).toBe('请选择下游类型')
  await screen.choose('下游类型:', '师傅')
  await addParty(screen)
  await screen.tap('选择')
  await refused('进度管控不能为空')
  await screen.tap('机电安装')
  await screen.tap('隐蔽工程验收')
  // A fixed node stays.
  screen.all('.nodes button')[0]!.click()
  await screen.settled()
  await refused('验收时间不能为空')
  // The test itself added the last two nodes; the first two belong to the plan without being
  // tapped. The body below must list all four in this order.
  const planned = ['进场交底', '竣工验收', '机电安装', '隐蔽工程验收']
  for (const node of planned) await screen.choose(node)
  // A node that is taken out and comes back has kept its day.
  for (let tap = 0; tap < 2; tap++) await screen.tap('隐蔽工程验收')

  await screen.tap('确 定')
  await screen.tap('取消')
  // Cancelling the question must send nothing. It also makes sure that the first request read
  // below comes from the confirmed attempt.
  expect(screen.sentTo('/bid/bidorder/dispatch')).toEqual([])
  await screen.tap('确 定')
  await screen.tap('确定')
  const body = screen.sentTo('/bid/bidorder/dispatch')[0] as Record<string, string>
  expect(body).toMatchObject({ projectId: 402, type: '3', status: '1', noticeStatus: '1', orderCode: '' })
  // The body carries its lists as JSON strings, so they are parsed before they are compared. Exact
  // equality of the array allows one party and no more.
  expect(JSON.parse(body.zbdxData!)).toEqual([
    expect.objectContaining({ type: '3', typeId: 721, zbdx: '马师傅', lb: '电工', lxdh: '13800000115' }),
  ])
  expect(JSON.parse(body.nodeSelect!)).toMatchObject(
    planned.map((name) => ({ name, acceptanceTime: expect.stringMatching(/^\d{4}-\d\d-\d\d$/) })),
  )
  const selections = JSON.parse(body.zbData!)
  expect(selections.riskSelectList).toHaveLength(3)
  // The sum inside the selections and the price of the order must agree. The check after it rules
  // out that both are simply zero.
  expect(selections.nkFeeList[0].price).toBeCloseTo(Number(body.zbzdjPrice), 5)
  expect(Number(body.zbzdjPrice)).toBeGreaterThan(0)

  // Success leads back to the list, where the new order stands first.
  await vi.waitFor(() => expect(screen.title()).toBe('派单'))
  expect(screen.all('.row')[0]!.textContent).toContain('泵房改造')
})

test('another kind of party drops the chosen one', async () => {
  const screen = await openScreen('/design/bid/bidorder/bidformAdd', { as: 'project' })
  await screen.choose('下游类型:', '供应商')
  await addParty(screen)
  await screen.tap('选择')
  expect(block(screen, '下游').textContent).toContain('上海恒信建材有限公司')
  await screen.choose('下游类型:', '服务商')
  expect(block(screen, '下游').textContent).not.toContain('上海恒信建材有限公司')
})

test('an order waits for its award only once it is taken', async () => {
  const screen = await openScreen('/design/bid/bidorder/indexDispatch', { as: 'project' })
  // Reads the row anew on each call, so the same helper shows the buttons before and after an
  // action.
  const buttons = (name: string) => {
    const row = screen.all('.row').find((one) => one.textContent.includes(name))!
    return [...row.querySelectorAll('.row-buttons button')].map((button) => button.textContent.trim())
  }
  expect(buttons('货梯厅翻新')).toEqual(['详情', '消息'])
  expect(buttons('培训教室改造')).toEqual(['详情', '消息', '提交审核', '重新派单'])
  expect(buttons('员工食堂改造')).toEqual(['详情', '消息'])

  // The same question is answered twice, first with no and then with yes; the single request below
  // shows that the no sent nothing.
  for (const answer of ['取消', '确定']) {
    await screen.tap('重新派单')
    await screen.tap(answer)
  }
  expect(screen.sentTo('/bid/bidorder/failSoldAuction')).toEqual([{ id: 404 }])
  expect(buttons('培训教室改造')).toEqual(['详情', '消息'])

  // Others of the staff read what the project group sends out.
  const reader = await openScreen('/design/bid/bidorder/indexDispatch', { as: 'region' })
  expect(reader.text()).toContain('培训教室改造')
  expect(reader.text()).not.toContain('新增')
})

/**
 * Opens the award of order 404. A test may pass its own responses; for a request where it gives
 * undefined, the usual answer stands.
 */
const award = (answer?: (request: SentRequest) => Promise<Response> | undefined) =>
  openScreen('/design/bid/bidorder/bidform2?id=404', { as: 'project', answer })

test('the best offer is handed in with its contract and the first approver', async () => {
  const screen = await award()
  await screen.tap('确 定')
  expect(screen.message()).toBe('请选择')

  screen.all('.offer')[0]!.click()
  await screen.settled()
  // How it is paid decides whether a contract follows.
  await screen.tap('确 定')
  expect(screen.text()).toContain('结算方式不能为空')
  expect(screen.sentTo('/bid/bidorder/evaluation')).toEqual([])
  await screen.choose('结算方式', '合同支付')
  // The choice starts the contract anew: without an approver the server takes no award.
  await screen.tap('确 定')
  expect(screen.message()).toBe('请选择审批人')
  await screen.choose('审批人', '吴建国')
  // Another tap on the chosen offer leaves the contract as it is.
  screen.all('.offer')[0]!.click()
  await screen.tap('确 定')
  expect(screen.message()).toBe('评标成功')
  // The attempt without an approver may be recorded as well, so the last request is the one to
  // compare.
  expect(screen.sentTo('/bid/bidorder/evaluation').at(-1)).toMatchObject({
    id: 404,
    bidOrderSub: 4041,
    payWay: '2',
    rate: 0.09,
    totalPrice: 110961.6,
    period: 45,
    orderCode: expect.stringMatching(/^ZB-\d{6}-404$/),
    cgfConcatName: '孙立群',
    gyfCompanyName: '上海安达机电工程有限公司',
    projectName: '培训教室改造',
  })
})

// The lookup of the first party is held back until the second offer has been chosen. If its answer
// were still applied, the award would carry the name 另一家 beside the price of the second offer.
test('of two offers chosen in a row the last one is awarded, to its own party at its own price', async () => {
  const bidOrder = {
    projectId: 404,
    projectName: '培训教室改造',
    projectAddress: '世纪大道100号',
    startTime: '2027-01-04',
    endTime: '2027-01-08',
    payWay: '1',
  }
  // The offers differ in kind of party, party, price and rate, so a mixture of the two would show
  // in the body.
  const rows = [
    { id: 1, type: '1', typeid: 701, hbPrice: 110, taxRate: 0.06, bidOrder },
    { id: 2, type: '2', typeid: 711, hbPrice: 90.5, taxRate: 0.13, bidOrder },
  ]
  let answerLate = (_: Response) => {}
  const screen = await award(({ url }) => {
    if (url.startsWith('/bid/bidordersub/list2')) return Promise.resolve(Response.json({ code: 200, rows }))
    if (url === '/business/provider/701') return new Promise((resolve) => (answerLate = resolve))
  })
  // Both offers are clicked without a pause, so the second choice is made while the first is still
  // loading.
  for (const offer of screen.all('.offer')) offer.click()
  await screen.settled()
  answerLate(Response.json({ code: 200, data: { companyName: '另一家' } }))
  await screen.settled()
  await screen.choose('审批人', '吴建国')
  await screen.tap('确 定')
  expect(screen.sentTo('/bid/bidorder/evaluation')).toMatchObject([
    { id: 404, bidOrderSub: 2, totalPrice: 90.5, rate: 0.13, gyfCompanyName: '上海恒信建材有限公司' },
  ])
})

test('a message to one party can become one to all', async () => {
  const screen = await openScreen('/design/bid/bidorder/indexDispatch', { as: 'project' })
  await screen.tap('消息')
  expect(screen.text()).toContain('电梯厅只能夜间施工')
  await screen.fill('请输入内容', '周五前报价')
  await screen.tap('提 交')
  expect(screen.message()).toBe('请选择发送对象')
  await screen.tap('单发')
  await screen.choose('发送对象', '上海安达机电工程有限公司')
  // Going back to a message for all must also drop the party chosen before, which the empty
  // recipientId below confirms.
  screen.all('.message-form [role=radio]')[0]!.click()
  await screen.settled()
  await screen.tap('提 交')
  expect(screen.sentTo('/bid/bidmessage').at(-1)).toMatchObject({
    bidOrderId: 403,
    type: '1',
    recipientId: '',
    content: '周五前报价',
  })
  expect(screen.message()).toBe('新增成功')
})

// The count is the difference of the dates, so the 6th to the 16th gives 10, but work that starts
// and ends on one day counts as 1. An end before the start gives 0, and a date that cannot be read
// gives undefined.
test.each([
  ['2027-01-06', '2027-01-05', 0],
  ['2027-01-06', '2027-01-06', 1],
  ['2027-01-06', '2027-01-07', 1],
  ['2027-01-06', '2027-01-16', 10],
  ['2027-01-06', '待定', undefined],
])('work from %s to %s takes %s days', async (start, end, days) => {
  const { daysBetween } = await import('@/design/bid/award')
  expect(daysBetween(start, end)).toBe(days)
})
