/*
 * Plays through customer bills and their settlements on the screens, as the project group, the
 * customer and finance. Each test opens a page in a role, acts on it, and checks both the buttons
 * or messages shown and the requests recorded. Where a state is hard to reach or a refusal is
 * wanted, an answer hook supplies the response. Many checks are about what must not be sent:
 * nothing on a cancelled dialog, an incomplete form or a broken-off payment.
 */
import { expect, test } from 'vitest'
import { today } from '~sandbox/standIn'
import { openScreen, type Screen } from '../openScreen'

/**
 * The form pages lie beside this list, so tests replace the last path segment, giving for example
 * /design/contract/ctorderaccount/ctform2.
 */
const bills = '/design/contract/ctorderaccount/ctorderaccount'
/**
 * Limited to buttons inside an article, that is to the rows, so that tabs and dialogs do not
 * count.
 */
const buttonsOf = (screen: Screen) =>
  screen.all('article button').map(({ textContent }) => textContent!.trim())

test('each side sees the bills that wait for it, and finds its first tab again on its return', async () => {
  const screen = await openScreen(`${bills}?roleType=1&ctOrderId=408`, { as: 'project' })
  // The project's last instalment, and both of its change.
  const toSend = Array(3).fill('确认并发送')
  expect(buttonsOf(screen)).toEqual(toSend)
  await screen.tap('已支付')
  await screen.tap('凭证')
  expect(screen.text()).toContain('财务付款金额: 48600')
  await screen.back()
  // The voucher was opened from the tab 已支付, but coming back shows the rows of the first tab
  // again.
  expect(buttonsOf(screen)).toEqual(toSend)
  const lists = screen.requests.filter(({ url }) => url.includes('ctorderaccount/list'))
  expect(lists.every(({ url }) => url.includes('ctOrderId=408'))).toBe(true)
})

test.each([
  ['', '2'],
  ['合同金额', '1'],
])(
  'the group sends a bill with its dates, by the settlement amount unless it says "%s"',
  async (by, payType) => {
    const screen = await openScreen(`${bills.replace(/\w+$/, 'ctform2')}?id=40801`, { as: 'project' })
    // An empty name means that nothing is tapped, which checks the preselected payType 2. The date
    // is not entered either, so the form has to supply it.
    if (by) await screen.tap(by)
    await screen.tap('确 定')
    const [change] = screen.changes()
    expect(change!.body).toEqual({
      id: 40801,
      status: '2',
      payType,
      payTypeBoolean: true,
      projectTeamLatestPayTime: today(30),
    })
  },
)

test.each([
  ['project', 1, '待项目组申请开票', '申请开票', '4'],
  ['customer', 2, '待确认', '确认', '3'],
])('%s moves a bill on only on a yes', async (as, roleType, tab, step, status) => {
  const screen = await openScreen(`${bills}?roleType=${roleType}&ctOrderId=408`, { as })
  await screen.tap(tab)
  await screen.tap(step)
  await screen.tap('取消')
  expect(screen.changes()).toEqual([])
  await screen.tap(step)
  await screen.tap('确定')
  // Any of the bills on the tab may be the one tapped, so the id is left open. The single entry
  // shows that the cancelled attempt sent nothing.
  expect(screen.sentTo('/contract/ctorderaccount')).toEqual([{ id: expect.any(Number), status }])
})

test('to pick the picture of an invoice is to send it; a refused one does not stay', async () => {
  let refuses = true
  const screen = await openScreen(`${bills}?roleType=3`, {
    as: 'finance_affairs',
    answer: ({ method }) =>
      method === 'PUT' && refuses ? Response.json({ code: 500, msg: '请稍后再试' }) : undefined,
  })
  await screen.tap('上传发票')
  await screen.attach('添加文件', 'invoice.png')
  expect(screen.text()).toContain('请稍后再试')
  // The refused picture has to leave the popup, or the second one would be added beside it.
  expect(screen.all('.van-popup .remove')).toEqual([])
  refuses = false
  await screen.attach('添加文件', 'invoice2.png')
  expect(screen.changes().at(-1)!.body).toEqual({
    id: 40804,
    status: '5',
    financeInvoiceUrl: expect.stringContaining('invoice2.png'),
  })
  expect(buttonsOf(screen)).toEqual([])
})

test('money is received with its amount and its voucher', async () => {
  const screen = await openScreen(`${bills.replace(/\w+$/, 'ctform3')}?id=40806`, { as: 'finance_affairs' })
  await screen.tap('确 定')
  expect(screen.text()).toContain('收款金额不能为空')
  expect(screen.text()).toContain('收款凭证不能为空')
  await screen.attach('添加文件', 'receipt.png')
  // Validation rejects a negative amount in the browser: the check below finds no change sent for
  // either failed attempt.
  await screen.fill('收款金额', '-5')
  await screen.tap('确 定')
  expect(screen.text()).toContain('金额必须大于0')
  expect(screen.sentTo('/contract/ctorderaccount')).toEqual([])
  await screen.fill('收款金额', '97200')
  await screen.tap('确 定')
  expect(screen.changes().at(-1)!.body).toEqual({
    id: 40806,
    status: '7',
    financeConfirmMoney: '97200',
    financeConfirmMoneyCertificateUrl: expect.stringContaining('receipt.png'),
  })
})

test('a paid bill starts the customer anew, a payment that is broken off changes nothing', async () => {
  const screen = await openScreen(`${bills}?roleType=2`, { as: 'customer' })
  await screen.tap('待支付')
  await screen.tap('支付')
  await screen.tap('确定')
  // The first 确定 agrees to pay, 取消 then breaks off the payment itself. The bill has to remain
  // payable, since the same button is tapped again right after.
  await screen.tap('取消')
  expect(screen.text()).toContain('支付失败')
  await screen.tap('支付')
  await screen.tap('确定')
  await screen.tap('确认')
  expect(screen.url()).toBe(`${bills}?roleType=2`)
  // After the payment the list starts at its first tab, so 待支付 is opened again to see that the
  // bill has left it.
  await screen.tap('待支付')
  expect(buttonsOf(screen)).toEqual([])
})

const settlements = '/design/contract/ctordersubtraction'

// The place in each list is the state, counted from 0. The project group can submit in 0 and again
// in 5, after a refusal, and upload in 6; the customer confirms in 4 and uploads in 7.
test.each([
  [
    'project',
    ['详情 提交审核', '详情', '详情', '详情', '详情', '详情 提交审核', '详情 上传 下载', '详情', '详情'],
  ],
  ['customer', ['详情', '详情', '详情', '详情', '详情 确认', '详情', '详情', '详情 上传', '详情']],
])('what a settlement offers to the %s side in each of its states', async (as, offers) => {
  const screen = await openScreen(`${settlements}/index`, {
    as,
    // Replaces the list with one row for every state, so a single page shows them all. Ids start
    // at 1, one above the state.
    answer: ({ url }) =>
      url.includes('/subtraction/list')
        ? Response.json({
            code: 200,
            total: 9,
            rows: offers.map((_, state) => ({
              id: state + 1,
              subtractionStatus: String(state),
              userType: as === 'project' ? '1' : '2',
            })),
          })
        : undefined,
  })
  // Joins the buttons by row, so a button shown in the wrong state changes exactly that entry.
  const shown = screen
    .all('article')
    .map((row) => [...row.querySelectorAll('button')].map(({ textContent }) => textContent!.trim()).join(' '))
  expect(shown).toEqual(offers)
})

test('a settlement is refused with a reason only, and a sheet handed in with a file only', async () => {
  const review = await openScreen(`${settlements}/ctform3?id=424`, { as: 'customer' })
  await review.tap('不通过')
  expect(review.text()).toContain('不通过原因不能为空')
  expect(review.changes()).toEqual([])
  await review.fill('请输入内容', '走廊吊顶未减')
  await review.tap('不通过')
  expect(review.changes()[0]!.body).toEqual({ id: 424, subtractionStatus: '5', remark: '走廊吊顶未减' })

  // Opened anew because the settlement on the first screen has already been refused.
  const agreed = await openScreen(`${settlements}/ctform3?id=424`, { as: 'customer' })
  await agreed.tap('通 过')
  expect(agreed.changes()[0]!.body).toMatchObject({ id: 424, subtractionStatus: '6' })

  const list = await openScreen(`${settlements}/index`, { as: 'project' })
  // The search narrows the list so that the 上传 tapped next belongs to the intended project.
  await list.fill('项目名称', '健身房')
  await list.tap('搜索')
  await list.tap('上传')
  await list.tap('确 定')
  expect(list.text()).toContain('结算单不能为空')
  await list.attach('添加文件', 'wrong.png')
  await list.tap('关闭')
  // Closing the popup must discard wrong.png: confirming after reopening is expected to send
  // nothing. If the file survived, it would be handed in here unnoticed.
  await list.tap('上传')
  await list.tap('确 定')
  expect(list.sentTo('/contract/ctordersubtraction/uploadPdf')).toEqual([])
  await list.attach('添加文件', 'sheet.png')
  await list.tap('确 定')
  expect(list.changes().at(-1)!.body).toMatchObject({
    id: 426,
    uploadFileUrl: expect.stringContaining('sheet.png'),
  })
  expect(list.text()).toContain('待客户上传结算单')
})
