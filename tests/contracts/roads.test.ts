/*
 * Drives the server directly, without screens, through the states of bills, settlements, monthly
 * statements and purchase contracts. Each step is a request made in a role, and a test usually
 * tries a forbidden step beside the permitted one to fix who may act and when. Approvals run
 * through offerApproval and then agree or approvalItemDisagree, and the outcome is read back from
 * the record or list as the side concerned sees it. The tables at refusals, settlements and costs
 * run one procedure over several kinds of record.
 */
import { beforeEach, expect, test } from 'vitest'
import { startServer } from '../server'

let call: ReturnType<typeof startServer>
// Several tests push the same records, such as 4201 and 476, into different states, so each begins
// with its own server rather than with what an earlier test left.
beforeEach(() => {
  call = startServer()
})

const sheet = '/files/sample/quotation.pdf'

test('a customer bill goes from its confirmation over invoice and payment to the voucher', async () => {
  const step = (as: string, status: string, more: object = {}) =>
    call(as, 'PUT /contract/ctorderaccount', { id: 40801, status, ...more })
  const bill = async () => (await call('customer', 'GET /contract/ctorderaccount/40801')).data

  // The same change is refused to the customer and accepted from the project group, so the refusal
  // is about the role and not the data.
  await expect(step('customer', '2', { projectTeamLatestPayTime: '2027-01-20' })).rejects.toThrow('没有权限')
  await step('project', '2', { projectTeamLatestPayTime: '2027-01-20', payType: '1' })
  await expect(step('project', '3')).rejects.toThrow('没有权限')
  await step('customer', '3')
  await step('project', '4')
  await step('finance_affairs', '5', { financeInvoiceUrl: sheet })

  const pay = 'GET /aliPay/ct/app/payPageByCtOrderAccount?id=40801'
  // The payment data is read as a query string that contains the address to pay at. Its /prod-api
  // prefix is removed because call expects paths without it.
  const order = new URLSearchParams((await call('customer', pay)).data)
  const paid = `POST ${order.get('simulatedPayUrl')!.replace('/prod-api', '')}`
  await call('customer', paid)
  // Repeating the very same payment must fail, or a bill could be paid twice.
  await expect(call('customer', paid)).rejects.toThrow('订单已支付')

  const { scontractPaymentMoney } = await bill()
  // Takes the amount as a parameter to probe the limit: one cent above the unpaid amount is
  // refused, exactly the unpaid amount is accepted. The refused attempt must leave the bill as it
  // was, or the second would fail.
  const receive = (financeConfirmMoney: number) =>
    step('finance_affairs', '7', { financeConfirmMoney, financeConfirmMoneyCertificateUrl: sheet })
  await expect(receive(scontractPaymentMoney + 0.01)).rejects.toThrow('不超过未付金额')
  await receive(scontractPaymentMoney)
  // The voucher was sent as financeConfirmMoneyCertificateUrl but is found again as
  // financePayMoneyCertificateUrl in the list of payments.
  expect(await bill()).toMatchObject({
    status: '7',
    paidAmount: scontractPaymentMoney,
    unpaidAmount: 0,
    ctOrderAccountFinances: [{ financePayMoneyCertificateUrl: sheet }],
  })
})

test('a finished project is settled with its customer, and its work on site with it', async () => {
  const settlement = '/contract/ctordersubtraction'
  // This chain starts one level lower than that of a contract: 107 brings it to area, 106 to
  // region and 109 to deputy_manager.
  await call('project', `PUT ${settlement}/offerApproval`, { id: 420, userId: 107 })
  await call.agree('area', '卫生间改造结算', settlement, 106)
  await call.agree('region', '卫生间改造结算', settlement, 109)
  await call.agree('deputy_manager', '卫生间改造结算', settlement)
  // After the approval the customer has to agree. The project group sends the same status 6 and is
  // refused, so it cannot agree on the customer's behalf.
  await expect(call('project', 'PUT /contract/ctOrder', { id: 420, subtractionStatus: '6' })).rejects.toThrow(
    '当前状态不能操作',
  )
  await call('customer', 'PUT /contract/ctOrder', { id: 420, subtractionStatus: '6', remark: '' })
  // The sheets are handed in by the project group first and the customer second; the second one
  // brings the settlement to status 8.
  await call('project', `POST ${settlement}/uploadPdf`, { id: 420, uploadFileUrl: sheet })
  await call('customer', `POST ${settlement}/uploadPdf`, { id: 420, uploadFileUrl: sheet })
  expect((await call('customer', 'GET /contract/ctOrder/subtraction/420')).data.subtractionStatus).toBe('8')
  // The work order of the same project is changed by the settlement itself; no request in this
  // test addresses it.
  const [upstream] = await call.rows('customer', '/spot/spotorder/list3?projectId=420')
  expect(upstream).toMatchObject({ settleStatus: '2', constructionStatus: '4' })
})

test('accepted work and received goods are owed to the party that did or sent them', async () => {
  // Looks for a statement in status 1 with no settlement begun, as the given party sees it. It
  // yields undefined when there is none, which the tests below would notice.
  const statement = async (as: string) =>
    (await call.rows(as, '/contract/yuejie/list')).find(
      (one) => one.status === '1' && one.subtractionStatus === '0',
    )
  // Acceptance by the customer creates the debt to the service party, with type 1. Receipt of
  // goods by the project group does so for the supplier, with type 2.
  await call('customer', 'PUT /spot/spotorder/cus', { id: 4441 })
  const first = (await statement('service'))!
  expect(first).toMatchObject({ type: '1', typeId: 701 })
  await call('project', 'PUT /bid/buyorder', { id: 505, status: '6', qrShdFiles: sheet })
  expect(await statement('supplier_max')).toMatchObject({ type: '2', typeId: 711 })
})

test('who sees which order', async () => {
  const downstream = '/contract/ctxyorder/list?status='
  const ids = async (as: string, status: string) =>
    (await call.rows(as, downstream + status)).map(({ id }) => id)
  // The same status filter gives different rows by role: order 4101 is listed for service, while
  // the project group gets an empty list.
  expect(await ids('service', '3')).toEqual([4101])
  expect(await ids('project', '3')).toEqual([])
  expect(await ids('supplier_max', '2')).toEqual([5062])
  const bills = await call.rows('finance_affairs', '/contract/ctxyorderaccounthetong/list?ctXyOrderId=4081')
  // The default sort compares as text, which is fine here because the ids have equal length. The
  // expected ids run from 408100 to 408107.
  expect(bills.map(({ id }) => id).sort()).toEqual([0, 1, 2, 3, 4, 5, 6, 7].map((n) => 408100 + n))
})

/**
 * A valid deduction to start from; tests spread it and override the amount where they need another
 * one.
 */
const deduction = {
  position: '走廊',
  speciality: '强电',
  subtractionContent: '少一路',
  subtractionAmount: '12.5',
}

test.each([
  ['a contract', 4201, '/contract/ctxyorder', '卫生间改造结算'],
  ['a month', 476, '/contract/yuejie', '月结单YJ202612476结算'],
])('%s is settled with its party', async (_, id, record, name) => {
  // Appending to the record path gives the approval resource, for example /contract/yuejie becomes
  // /contract/yuejiesubtraction.
  const settlement = `${record}subtraction`
  // The month needs an application by its party before it can be settled; the contract in the
  // other row goes straight to the approval.
  if (id === 476) {
    const papers = { attachFileUrl: sheet, informationFileUrl: sheet }
    const application = { id, subtractionList: [deduction], ...papers }
    await expect(call('project', `POST ${record}/subtraction/add`, application)).rejects.toThrow()
    // The limit applies to the sum of the list or to a single line; either way 99999 is too much,
    // and nothing of the refused application may remain, since a correct one follows.
    const tooMuch = {
      ...application,
      subtractionList: [deduction, { ...deduction, subtractionAmount: 99999 }],
    }
    await expect(call('service', `POST ${record}/subtraction/add`, tooMuch)).rejects.toThrow('不能超过')
    await call('service', `POST ${record}/subtraction/add`, application)
  }
  await call('project', `PUT ${record}`, { id, subtractionStatus: '0', remark: '' })
  await call('project', `PUT ${settlement}/offerApproval`, { id, userId: 107 })
  await call.agree('area', name, settlement, 106)
  await call.agree('region', name, settlement, 109)
  await call.agree('deputy_manager', name, settlement)
  const handIn = (as: string) => call(as, `POST ${settlement}/uploadPdf`, { id, uploadFileUrl: sheet })
  // The order is the reverse of a customer settlement: here the party hands in its sheet first,
  // and the project group is refused until it has.
  await expect(handIn('project')).rejects.toThrow('当前状态不能操作')
  await handIn('service')
  await handIn('project')
  // Settled months are read from list2, settled contracts from subtraction/list.
  const settled = (await call.rows('service', `${record}/${id === 476 ? 'list2' : 'subtraction/list'}`)).find(
    (one) => one.id === id,
  )
  expect(settled).toMatchObject({ subtractionStatus: '8', khUploadFileUrl: sheet, xmzUploadFileUrl: sheet })
})

test.each([
  ['合同账单第6批', '/contract/ctxyorderaccounthetong', 408102],
  ['月结账单YJ202612472', '/contract/yuejie', 472],
  ['设计账单SZ202612632', '/design/designorderaccount', 632],
  ['月结单YJ202612471结算', '/contract/yuejiesubtraction', 471],
])('%s can be handed in again once it was refused', async (name, resource, id) => {
  // Settlements wait for area first, the bills in this table for region, so the name decides who
  // refuses.
  const as = name.endsWith('结算') ? 'area' : 'region'
  // Asks the server afresh at each call. The itemStatus filter skips turns that are already
  // decided, so after the refusal a match can only be a newly opened turn.
  const waiting = async () =>
    (await call.rows(as, '/business/approval/getApprovalList')).find(
      (one) => String(one.name).includes(name) && one.itemStatus === '0',
    )
  const { itemId } = (await waiting())!
  await call(as, `POST ${resource}/approvalItemDisagree`, { itemId, remark: '资料不全' })
  // The approver is taken from the list the server offers for this record, and the first one has
  // to lead back to the same role, or the final check finds nothing.
  const { data } = await call('project', `GET ${resource}/getApproveUserList/${id}`)
  await call('project', `PUT ${resource}/offerApproval`, { id, userId: data[0].userId })
  expect(await waiting()).toBeDefined()
})

test('a purchase contract is signed by the platform, then by the customer, and can be allocated', async () => {
  const kfSign = () =>
    call('customer', 'POST /opproduct/oporder/kfSign', { id: 2009, kfUploadSignUrl: sheet })
  // The customer cannot sign before the platform. The same call succeeds further down, once
  // finance_affairs has signed.
  await expect(kfSign()).rejects.toThrow('当前状态不能签约')
  const gsSign = { id: 2009, gsUploadSignUrl: sheet }
  await expect(call('project', 'POST /opproduct/oporder/gsSign', gsSign)).rejects.toThrow()
  await call('finance_affairs', 'POST /opproduct/oporder/gsSign', gsSign)
  await kfSign()
  const signed = await call.rows('customer', '/opproduct/oporder/getOrderSignDtoList?signType=3')
  expect(signed.map(({ id }) => id)).toContain(2009)
  expect((await call('customer', 'GET /opproduct/oporder/2009')).data.status).toBe('4')
})

// Reading a record that belongs to another side is answered as if it did not exist, whereas a
// forbidden action says 没有权限. The two rows with 4491 show that the role is checked for service,
// while the project group gets as far as the check for double billing.
test.each([
  ['customer_check', 'GET /contract/ctorderaccount/40801', '记录不存在'],
  ['project', 'GET /aliPay/ct/app/payPageByCtOrderAccount?id=40805', '不能支付'],
  ['service', 'GET /contract/ctxyorder/4072', '记录不存在'],
  ['supplier_max', 'GET /contract/yuejie/470', '记录不存在'],
  ['service', 'POST /contract/yuejie', '没有权限', { ctXyOrderYueJieIdList: [4491] }],
  ['project', 'POST /contract/yuejie', '已在其他月结账单中', { ctXyOrderYueJieIdList: [4491] }],
  ['customer', 'PUT /contract/ctOrder', '不通过原因不能为空', { id: 424, subtractionStatus: '5' }],
  ['service', 'PUT /contract/yuejie/offerApproval', '不能提交审批', { id: 471, userId: 106 }],
])('%s is refused %s', async (as, request, refusal, sent?: object) => {
  await expect(call(as, request, sent)).rejects.toThrow(refusal)
})

test.each([
  [420, 'ctXyOrderAccountHetongList', 'scontractPaymentMoney'],
  // Something was taken off this one's month.
  [438, 'ctXyOrderYuejieList', 'money'],
])('order %i costs what its parties get, for its project group alone', async (projectId, bills, field) => {
  const resource = '/contract/completioncost'
  const costOf = async (as: string) =>
    (await call.rows(as, `${resource}/list`)).find((one) => one.projectId === projectId) as
      Record<string, number> | undefined
  const owed = await call.rows('project', `${resource}/${bills}?projectId=${projectId}`)
  // The expected cost is summed from the individual bills, with the amount in a different field
  // for each kind. Number covers amounts that arrive as text.
  const costAmount = owed.reduce((sum, one) => sum + Number(one[field]), 0)
  const cost = (await costOf('project'))!
  // Guards the comparison below: an empty list would sum to 0 and could agree with a cost of 0
  // without proving anything.
  expect(costAmount).toBeGreaterThan(0)
  expect(cost.costAmount).toBeCloseTo(costAmount)
  // The server gives the margin in percent: a cost of 80 on a settlement of 100 is 1 - 0.8, so 20.
  // One decimal place of closeness allows for its rounding.
  const margin = 1 - costAmount / cost.settlementAmount!
  expect(cost.completionProfitMargin).toBeCloseTo(100 * margin, 1)
  expect(await costOf('customer')).toBeUndefined()
})

test('a designer is paid for closed orders once, less the share of the platform', async () => {
  const resource = '/design/designorderaccount'
  const bill = () => call('design', `POST ${resource}`, { designOrderIdList: ['3005'] })
  await bill()
  // Order 3005 is already part of a bill, so it may not be billed a second time.
  await expect(bill()).rejects.toThrow('不能出账')
  const [newest] = (await call.rows('design', `${resource}/list`)) as Record<string, number>[]
  const { orderMoney, platformMoney, settleMoney } = newest!
  // The platform keeps a tenth: of 1000, 100 goes to the platform and 900 to the designer.
  expect(platformMoney).toBeCloseTo(orderMoney! / 10)
  expect(settleMoney).toBeCloseTo(orderMoney! * 0.9)
})

test.each([
  [4201, '/contract/ctxyorder', 'subtraction/4201', '卫生间改造结算'],
  [470, '/contract/yuejie', '470', '月结单YJ202612470结算'],
])(
  'a party learns that settlement %i was refused, and the group reads why',
  async (id, record, one, name) => {
    const settlement = `${record}subtraction`
    const read = async (as: string) => (await call(as, `GET ${record}/${one}`)).data
    // Both sides read the same record but are shown different states: the party sees 5, refused,
    // while the group sees 0, ready to be handed in again, together with the reason.
    async function expectRefusal(remark: string) {
      expect(await read('service')).toMatchObject({ subtractionStatus: '5' })
      expect(await read('project')).toMatchObject({ subtractionStatus: '0', remark })
    }
    await call('project', `PUT ${record}`, { id, subtractionStatus: '5', remark: '减项不全' })
    await expectRefusal('减项不全')

    await call('project', `PUT ${settlement}/offerApproval`, { id, userId: 107 })
    // Handing in again replaces the refusal in the party's view, so the next 5 must come from the
    // approver's own refusal and not be left over.
    expect(await read('service')).toMatchObject({ subtractionStatus: '1' })
    const waiting = await call.rows('area', '/business/approval/getApprovalList')
    const { itemId } = waiting.find((turn) => turn.name === name)!
    await call('area', `POST ${settlement}/approvalItemDisagree`, { itemId, remark: '资料不全' })
    await expectRefusal('资料不全')
  },
)

test('a month of which nothing is left to pay is closed once it is agreed to', async () => {
  const read = async () => (await call('service', 'GET /contract/yuejie/476')).data
  // The deduction equals the whole settleMoney, so nothing remains to be paid.
  const subtractionList = [{ ...deduction, subtractionAmount: (await read()).settleMoney }]
  await call('service', 'POST /contract/yuejie/subtraction/add', { id: 476, subtractionList })
  await call('project', 'PUT /contract/yuejie/offerApproval', { id: 476, userId: 106 })
  await call.agree('region', '月结账单YJ202612476', '/contract/yuejie', 109)
  // The first agreement leaves the month in status 2. The last one takes it to 5 with no payment
  // step in between.
  expect((await read()).status).toBe('2')
  await call.agree('deputy_manager', '月结账单YJ202612476', '/contract/yuejie')
  expect(await read()).toMatchObject({ status: '5', unpaidAmount: 0 })
})
