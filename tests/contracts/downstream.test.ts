/*
 * Follows contracts with suppliers and service parties from drawing up to payment, first against
 * the server alone and then through the screens. With startServer, a call names the role and the
 * request, and a refusal arrives as a rejected promise, so the order of steps is checked by trying
 * a step too early or as the wrong side. With openScreen, the tests tap and fill as a user would,
 * then compare the recorded requests with what the server should have been sent. Some of them pass
 * an answer or loses hook to delay, replace or drop a response, which is how races and retries are
 * reproduced.
 */
import { expect, test, vi } from 'vitest'
import { openScreen } from '../openScreen'
import { startServer } from '../server'

const sheet = '/files/sample/quotation.pdf'

test('a contract is drawn up, agreed to and signed by both sides, and its instalments are paid', async () => {
  const call = startServer()
  const party = 'supplier_max'
  // Fixes the order id, so each step names the role and the fields that change. Passing the role
  // in lets the same change be tried by different sides.
  const order = (as: string, change: object) => call(as, 'PUT /contract/ctxyorder', { id: 4072, ...change })

  const drawUp = async (contract: object) =>
    (await call('project', 'POST /contract/ctxysigncontract', { type: '1', ...contract })).data
  // Each of these contracts is stored without complaint; the refusal comes when the order is
  // pointed at it. The third case fails because proportions are percentages: 0.3 and 0.7 are read
  // as less than one percent each, while 30 and 70 would be meant.
  for (const [contract, reason] of [
    [{ totalContractPriceNum: '1000' }, '合同总价与订单金额'],
    [{ paymentMethod: '[{"money":"99999999"}]' }, '应等于合同总价'],
    [{ paymentMethod: '[{"proportion":"0.3"},{"proportion":"0.7"}]' }, '如30%填30'],
  ] as const)
    await expect(order('project', { signContractId: (await drawUp(contract)).id })).rejects.toThrow(reason)
  // The field travels as JSON text, not as an array. The second stage has neither money nor
  // proportion, and the contract is accepted all the same.
  const paymentMethod = JSON.stringify([
    { stages: '预付', money: '300', proportion: '30' },
    { stages: '尾款' },
  ])
  const contract = await drawUp({ paymentMethod })
  // The party may not choose the contract itself. The same change succeeds on the next line when
  // the project group sends it together with the url of the drawn-up document.
  await expect(order(party, { signContractId: contract.id })).rejects.toThrow('没有权限')
  await order('project', { signContractId: contract.id, signContractUrl: contract.url })
  await call('project', 'PUT /contract/ctxyorder/offerApproval', { id: 4072, userId: 106 })
  const { projectName } = (await call('project', 'GET /contract/ctxyorder/4072')).data
  // The user id handed over at each step decides whose turn is next: 106 brings it to region, 109
  // to deputy_manager. The last agreement passes no id, which ends the chain.
  await call.agree('region', projectName, '/contract/ctxyorder', 109)
  await call.agree('deputy_manager', projectName, '/contract/ctxyorder')

  // The party signs first with status 3, the platform second with status 4. Status 4 from the
  // party is turned down even though its own signature is already in place.
  await order(party, { status: '3', xySignContractUrl: sheet })
  await expect(order(party, { status: '4', gsSignContractUrl: sheet })).rejects.toThrow('请等待平台签约')
  await order('finance_affairs', { status: '4', gsSignContractUrl: sheet })

  const bills = '/contract/ctxyorderaccounthetong'
  // The instalments come from the stages of paymentMethod, in the same order. Money sent as the
  // text '300' is read back as the number 300.
  const [first, second] = await call.rows(party, `${bills}/list?ctXyOrderId=4072`)
  expect([first, second]).toMatchObject([
    { contractPaymentNo: '预付', scontractPaymentMoney: 300 },
    { contractPaymentNo: '尾款' },
  ])
  const step = (as: string, status: string, more = {}) =>
    call(as, `PUT ${bills}`, { id: first!.id, status, ...more })
  await step(party, '1')
  await call('project', `PUT ${bills}/offerApproval`, { id: first!.id, userId: 106 })
  await call.agree('region', '合同账单预付', bills, 109)
  await call.agree('deputy_manager', '合同账单预付', bills)
  // The null for contractPaymentNo is sent on purpose: the final read still expects 预付, so a null
  // must not wipe a stored value.
  await step(party, '7', { heyueInvoiceUrl: sheet, contractPaymentNo: null })
  // Status 4 belongs to the project group, and finance follows with 5. Paying 300 on an instalment
  // of 300 brings unpaidAmount to 0.
  await expect(step(party, '4')).rejects.toThrow('没有权限')
  await step('project', '4')
  await step('finance_affairs', '5', { financePayMoney: '300', financePayMoneyCertificateUrl: sheet })
  expect((await call(party, `GET ${bills}/${first!.id}`)).data).toMatchObject({
    status: '5',
    contractPaymentNo: '预付',
    unpaidAmount: 0,
    ctOrderAccountFinances: [{ financePayMoney: 300 }],
  })
})

test('the project group draws up a contract from what is known of the order', async () => {
  const screen = await openScreen('/design/contract/ctxyxmzSign/index', { as: 'project' })
  expect(screen.text()).not.toContain('提交审核')
  await screen.tap('新增合同')
  // The spy has to be in place before the tap, because the failed validation scrolls at once. The
  // contexts of the mock hold the element each call was made on, which is how the first invalid
  // field is recognised.
  const scroll = vi.spyOn(Element.prototype, 'scrollIntoView')
  await screen.tap('确 定')
  expect(screen.text()).toContain('交货时间不能为空')
  expect((scroll.mock.contexts[0] as Element).textContent).toContain('交货时间')
  expect(screen.requests.some(({ method }) => method === 'POST')).toBe(false)

  await screen.tap('新增付款方式')
  await screen.fill('付款分期', '预付')
  // A preview is possible while required dates are still empty; they go out as null. It posts to
  // getPdf, so nothing is stored as a contract.
  await screen.tap('预 览')
  const { body, url } = screen.requests.find(({ method }) => method === 'POST')!
  expect(url).toBe('/contract/ctxysigncontract/getPdf')
  // paymentMethod is compared as text, so the order of its keys and the explicit nulls count. A
  // stage of which only the name was filled in still carries its other four keys.
  expect(body).toMatchObject({
    type: '1',
    partyA: '上海Velmora场所服务有限公司',
    installTime: null,
    bBankAccount: null,
    totalContractPriceNum: 142579.42,
    paymentMethod:
      '[{"stages":"预付","condition":null,"money":null,"proportion":null,"accumulateProportion":null}]',
  })
  expect(body).toHaveProperty('partyB', expect.stringContaining('有限公司'))

  expect(screen.text()).not.toContain('开工日期')
  // The field is clicked directly rather than through tap, so the test waits for the screen to
  // settle itself. Choosing the other template swaps 安装时间 for 开工日期.
  screen
    .all('.van-field')
    .find((field) => field.textContent!.includes('合同类型'))!
    .click()
  await screen.settled()
  await screen.tap('分包合同模板&分包商施工合同')
  await screen.tap('确认')
  expect(screen.text()).toContain('开工日期')
  expect(screen.text()).not.toContain('安装时间')
})

test('what is known of the order comes late into a contract, but over nothing that has been typed', async () => {
  // A promise runs its executor immediately, so answer already holds the real resolve before the
  // screen opens. The empty function is there to give the variable a callable type until then.
  let answer = () => {}
  const answering = new Promise<void>((resolve) => (answer = resolve))
  const screen = await openScreen('/design/contract/ctxyxmzSign/index', {
    as: 'project',
    // The void makes the hook return undefined, which leaves the normal response in place. The
    // request for the order is merely held back until answer is called; others pass without
    // waiting.
    answer: async ({ url }) => void (url.includes('/bidorder/project/') && (await answering)),
  })
  await screen.tap('新增合同')
  await screen.fill('甲方代表', '周敏')
  answer()
  await screen.settled()
  const valueOf = (label: string) => screen.field(label).querySelector('input')!.value
  // 甲方代表 was typed before the response came and stays; 甲方电话 was untouched and takes the value of
  // the order.
  expect([valueOf('甲方代表'), valueOf('甲方电话')]).toEqual(['周敏', '13800000108'])
})

test.each([
  ['project', 'ctxyxmzSign', undefined],
  // What the contracts department draws up goes to the party at once.
  ['finance_affairs', 'ctxyhySign', '2'],
])(
  '%s stores a contract once, even when its order cannot be pointed at it at first',
  async (as, list, status) => {
    // The hook reads this flag on every request, so setting it to false later lets the next PUT
    // through on the same screen.
    let isBusy = true
    const screen = await openScreen(`/design/contract/${list}/index`, {
      as,
      answer({ method }) {
        // The refusal sits in the code of the body while the HTTP status remains 200, so a screen
        // that looked at the status alone would take it for a success.
        if (method === 'PUT' && isBusy) return Response.json({ code: 500, msg: '服务器繁忙' })
      },
    })
    if (status) await screen.tap('重置')
    await screen.tap('新增合同')
    for (const date of ['交货时间', '安装时间', '合同订立时间']) {
      await screen.tap(date)
      await screen.tap('确认')
    }
    await screen.fill('合同总价', '142579.42')
    // Fills what is still empty with any text so that validation passes; the price typed before is
    // kept by the ||=. Setting value from a script fires no event, so an input event is dispatched
    // for the form to notice. Readonly inputs are left out because they are filled through
    // pickers.
    for (const field of screen.all('input:not([readonly]), textarea') as HTMLInputElement[]) {
      field.value ||= '上海'
      field.dispatchEvent(new Event('input'))
    }
    await screen.tap('确 定')
    isBusy = false
    await screen.tap('确 定')
    expect(screen.text()).toContain('新增合同成功')
    // One POST and two PUTs: the second tap reuses the contract stored by the first and repeats
    // just the refused change to the order. A second POST would leave a duplicate contract.
    expect(screen.requests.filter(({ method }) => method !== 'GET').map(({ method }) => method)).toEqual([
      'POST',
      'PUT',
      'PUT',
    ])
    // With no status the spread adds nothing. For finance_affairs the '2' travels in the same PUT
    // as the contract, so no further request is needed.
    const signed = {
      id: 4072,
      signContractId: 6001,
      signContractUrl: expect.any(String),
      ...(status && { status }),
    }
    expect(screen.changes().at(-1)!.body).toEqual(signed)
  },
)

test('a picked copy is handed in at once, and 重置 lists what has no contract yet', async () => {
  const screen = await openScreen('/design/contract/ctxyhySign/index', { as: 'finance_affairs' })
  await screen.tap('公司合同')
  await screen.attach('浏览文件', 'signed.pdf')
  // Picking the file is enough: the test taps no confirmation between attaching and this PUT.
  expect(screen.requests.find(({ method }) => method === 'PUT')?.body).toEqual({
    id: 4101,
    status: '4',
    gsSignContractUrl: expect.stringContaining('signed.pdf'),
  })
  // The popup may close some time after the request, so the text is polled until it is gone.
  await vi.waitFor(() => expect(screen.text()).not.toContain('上传文件'))
  expect(screen.text()).not.toContain('公司合同')
  await screen.tap('重置')
  await screen.tap('新增合同')
  expect(screen.url()).toBe('/design/contract/ctxyhySign/add')
})

test('a copy whose popup is closed during the upload is not handed in', async () => {
  let arrive = () => {}
  const arriving = new Promise<void>((resolve) => (arrive = resolve))
  const screen = await openScreen('/design/contract/ctxyhySign/index', {
    as: 'finance_affairs',
    // Holds back the upload alone. The popup is closed before arrive is called, so the file's
    // address reaches a screen that no longer wants it.
    answer: async ({ method }) => void (method === 'POST' && (await arriving)),
  })
  await screen.tap('公司合同')
  await screen.attach('浏览文件', 'signed.pdf')
  await screen.back()
  arrive()
  await screen.settled()
  expect(screen.sentTo('/contract/ctxyorder')).toEqual([])
})

test.each([
  ['project', '/design/contract/yuejie/index', '待项目组确认'],
  ['finance_affairs', '/design/contract/yuejie/index', '上传付款凭证'],
  ['service', '/design/contract/ctxyorderaccounthetong/indexList?ctXyOrderId=4081', '上传发票'],
  ['design', '/design/designorderaccount/index', '上传发票'],
])('%s is offered no step on %s but its own', async (as, url, own) => {
  const screen = await openScreen(url, { as })
  const steps = screen.all('.row-buttons button').map((button) => button.textContent!.trim())
  // Without this check a screen that showed no buttons at all would pass the comparison below.
  expect(steps).toContain(own)
  const others = ['待项目组确认', '上传付款凭证', '上传发票'].filter((step) => step !== own)
  expect(steps.filter((step) => others.includes(step))).toEqual([])
})

test.each([
  ['service', '申请', 408100, '1'],
  ['project', '确定', 408107, '4'],
])('%s moves an instalment on by %s only on a yes', async (as, step, id, status) => {
  const screen = await openScreen('/design/contract/ctxyorderaccounthetong/indexList?ctXyOrderId=4081', {
    as,
  })
  await screen.tap(step)
  await screen.tap('取消')
  expect(screen.changes()).toEqual([])
  await screen.tap(step)
  // In the project case the step on the row is itself called 确定, so the name matches twice. The
  // button of the dialog comes later in the document, hence the last match.
  const yes = screen.all('button').filter(({ textContent }) => textContent!.trim() === '确定')
  yes.at(-1)!.click()
  await screen.settled()
  expect(screen.sentTo('/contract/ctxyorderaccounthetong')).toEqual([{ id, status }])
})

test('an invoice goes out with the whole record and the state that follows', async () => {
  const screen = await openScreen('/design/designorderaccount/index', { as: 'design' })
  await screen.tap('上传发票')
  await screen.tap('确 定')
  expect(screen.text()).toContain('发票不能为空')
  expect(screen.requests.some(({ method }) => method === 'PUT')).toBe(false)

  await screen.attach('添加文件', 'invoice.pdf')
  await screen.tap('确 定')
  // Fields the user did not touch go along too, as the null code shows, while status moves to '4'
  // and approveStatus to '0'.
  expect(screen.requests.find(({ method }) => method === 'PUT')?.body).toMatchObject({
    id: 633,
    status: '4',
    approveStatus: '0',
    code: null,
    heyueInvoiceUrl: expect.stringContaining('invoice.pdf'),
  })
  expect(screen.text()).not.toContain('待设计师上传发票')
})

test('finance pays a bill with its amount and its voucher', async () => {
  const screen = await openScreen('/design/contract/ctxyorderaccounthetong/ctform2?id=408104', {
    as: 'finance_affairs',
  })
  await screen.tap('确 定')
  expect(screen.text()).toContain('财务付款金额不能为空')
  expect(screen.text()).toContain('财务付款凭证不能为空')
  await screen.fill('付款金额', '300')
  await screen.attach('添加文件', 'voucher.pdf')
  await screen.tap('确 定')
  // An exact comparison: the amount stays the text that was typed, and the two confirmation fields
  // are sent as null.
  expect(screen.changes().at(-1)!.body).toEqual({
    id: 408104,
    status: '5',
    financePayMoney: '300',
    financePayMoneyCertificateUrl: expect.stringContaining('voucher.pdf'),
    financeConfirmMoney: null,
    financeConfirmMoneyCertificateUrl: null,
  })
})

test('a new designer bill holds what was picked, whatever was searched for since', async () => {
  const screen = await openScreen('/design/designorderaccount/index', { as: 'design' })
  await screen.tap('新增')
  // The first tap opens the list of orders, the second tries to bill with nothing picked and is
  // told to choose.
  await screen.tap('新增')
  expect(screen.text()).toContain('请选择')
  screen.all('.van-checkbox')[0]!.click()
  // The search replaces the list after the pick was made, yet 3005 must still be sent: the
  // selection may not depend on the rows now shown.
  await screen.fill('设计项目名称', '没有')
  await screen.tap('搜索')
  await screen.tap('新增')
  expect(screen.requests.find(({ method }) => method === 'POST')?.body).toEqual({
    designOrderIdList: ['3005'],
  })
  expect(screen.url()).toBe('/design/designorderaccount/index')
})

test('what may have gone into a bill without an answer is not billed again with the next tap', async () => {
  const screen = await openScreen('/design/designorderaccount/index', {
    as: 'design',
    // The request goes out but its answer does not come back, so the screen cannot know whether
    // the bill exists. It has to drop the selection, and the second tap then ends in 请选择 with one
    // change recorded.
    loses: ({ method }) => method === 'POST',
  })
  await screen.tap('新增')
  screen.all('.van-checkbox')[0]!.click()
  for (const button of ['新增', '新增']) await screen.tap(button)
  expect([screen.message(), screen.changes().length]).toEqual(['请选择', 1])
})

test('what others have billed meanwhile is refused once, and the rest can be billed with the next tap', async () => {
  let offered = [11, 12, 13]
  const screen = await openScreen('/design/designorderaccount/indexList?type=新增', {
    as: 'design',
    answer({ method, url, body }) {
      const rows = offered.map((id) => ({ id }))
      if (url.includes('designOrderList')) return Response.json({ code: 200, rows, total: rows.length })
      if (method !== 'POST') return
      // The list shrinks before the refusal is returned, so a reload that follows it finds order
      // 12 gone.
      offered = [11, 13]
      const { designOrderIdList } = body as { designOrderIdList: string[] }
      return Response.json({ code: designOrderIdList.includes('12') ? 500 : 200, msg: '所选订单不能出账' })
    },
  })
  for (const place of [0, 1]) {
    screen.all('.van-checkbox')[place]!.click()
    await screen.settled()
  }
  for (const button of ['新增', '新增']) await screen.tap(button)
  // The picks at places 0 and 1 are 11 and 12. After the refusal 12 is no longer offered and
  // leaves the selection, while 11 stays picked and goes out alone.
  expect(screen.changes().map(({ body }) => body)).toEqual([
    { designOrderIdList: ['11', '12'] },
    { designOrderIdList: ['11'] },
  ])
})

test('the chosen approver gets a statement; without one nothing is handed in', async () => {
  const address = '/design/contract/yuejie/ctform1?id=471'
  const none = await openScreen(address, {
    as: 'project',
    // A successful response without data stands for an empty list of approvers; confirming then
    // must not send a PUT.
    answer: ({ url }) => (url.includes('getApproveUserList') ? Response.json({ code: 200 }) : undefined),
  })
  await none.tap('确 定')
  expect(none.requests.some(({ method }) => method === 'PUT')).toBe(false)

  const screen = await openScreen(address, { as: 'project' })
  // No approver is tapped here, yet 106 is sent, so the form has to preselect one from the list it
  // loads.
  await screen.tap('确 定')
  expect(screen.requests.find(({ method }) => method === 'PUT')?.body).toEqual({ id: 471, userId: 106 })
})
