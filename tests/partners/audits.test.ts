/*
 * Staff decisions on registrations are tested, first through the audit pages and then against the
 * server. The page tests tap through the decision form and compare the body sent to an address
 * ending in /audit. The server tests register, decide and then look from other roles at what has
 * changed: who can be chosen for work, who sees a company, who may order. Each of them works on
 * one server from startServer, so later calls build on earlier ones, and ids such as 725 depend on
 * the data it starts with.
 */
import { expect, test } from 'vitest'
import { openScreen, type Screen } from '../openScreen'
import { startServer } from '../server'

/**
 * Bodies of the decisions in the order they were sent, whichever kind of partner they concern. An
 * empty list means that the form has held the decision back.
 */
const decisionOf = ({ requests }: Screen) =>
  requests.filter(({ url }) => url.endsWith('/audit')).map(({ body }) => body as Record<string, unknown>)

const open = async (kind: string, ...steps: string[]) => {
  const screen = await openScreen(`/design/registaudit/${kind}`, { as: 'region' })
  // One tap is awaited before the next, because 审核 has to open the form before the steps can find
  // their buttons in it.
  for (const step of ['审核', ...steps]) await screen.tap(step)
  return screen
}

/**
 * Options that are not ticked are sent as '0' and not left out.
 */
const noFlags = { isPlaceOrder: '0', isOrderAmount: '0', isOrderManageAllocation: '0' }

// A tap on 是否年框客户 leads to '0' and one on 是否内部客户 to '1', so the first starts switched on and the
// second off. A refusal clears what was ticked: the second case taps 下单 and still sends
// isPlaceOrder '0'. The supplier taps companies and categories in reverse, yet both lists go out
// as '1,2'.
test.each([
  {
    kind: 'customer',
    steps: ['下单', '是否年框客户', '是否内部客户'],
    sent: { audiId: 602, ...noFlags, isPlaceOrder: '1', yearBox: '0', isInternal: '1' },
  },
  {
    kind: 'customer',
    steps: ['下单', '是否年框客户', '拒绝'],
    sent: { status: '2', ...noFlags, yearBox: '0', isInternal: '0' },
  },
  {
    kind: 'serviceProvider',
    steps: ['Velmora', '拒绝'],
    sent: { audiId: 703, status: '2', auditType: '2', belongCompany: '1', yearBox: '0' },
  },
  {
    kind: 'supplier',
    steps: ['Ostrel', 'Velmora', 'B类供应商', 'A类供应商'],
    sent: { audiId: 713, type: '1', belongCompany: '1,2', supplierCategory: '1,2' },
  },
  { kind: 'worker', steps: ['Ostrel', '拒绝'], sent: { audiId: 724, status: '2', belongCompany: '2' } },
])('the decision on a $kind after $steps', async ({ kind, steps, sent }) => {
  const screen = await open(kind, ...steps, '确定')
  // Status '1' stands before the spread, so a case that refuses can replace it with '2'. The
  // department 200 is expected in all cases.
  expect(decisionOf(screen)).toEqual([expect.objectContaining({ status: '1', ...sent, userId: 200 })])
  expect(screen.url()).toBe(`/design/registaudit/${kind}`)
  expect(screen.all('.row')).toEqual([])
})

test('a decision goes out although nobody can say which department takes it', async () => {
  const screen = await openScreen('/design/registaudit/worker', {
    as: 'region',
    // Only the lookup of the user fails. The decision is then expected without any check on its
    // userId.
    answer: ({ url }) =>
      url.startsWith('/system/user/') ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  await screen.tap('审核')
  await screen.fill('原因', '资料齐全')
  await screen.tap('确定')
  expect(decisionOf(screen)).toMatchObject([{ status: '1', reason: '资料齐全' }])
})

test('a limit of orders needs its amount', async () => {
  const screen = await open('customer', '限制下单金额', '确定')
  expect(screen.text()).toContain('限制下单金额不能为空')
  // Ticking the limit makes the amount compulsory; the first confirmation sends nothing, and the
  // second sends the amount as typed.
  expect(decisionOf(screen)).toEqual([])
  await screen.fill('请输入限制下单金额', '5000')
  await screen.tap('确定')
  expect(decisionOf(screen)).toMatchObject([{ isOrderAmount: '1', orderAmount: '5000' }])
})

test('the details name the categories and the trade', async () => {
  const provider = await openScreen('/design/registaudit/serviceProvider', { as: 'customer_service' })
  // The provider's categories need the details to be opened, whereas the worker's trade can be
  // read without a tap.
  await provider.tap('详情')
  expect(provider.text()).toContain('装修工程____办公空间、商业门店')
  const worker = await openScreen('/design/registaudit/worker', { as: 'customer_service' })
  expect(worker.text()).toContain('工种: 木工')
})

test('whom staff admit can be chosen for work, and whom they refuse registers again', async () => {
  const call = startServer()
  const offered = async (picker: string) => (await call('project', `GET /bid/bidorder/${picker}`)).rows
  const audit = (kind: string, decision: object) =>
    call('region', `POST /web/register/${kind}/audit`, decision)

  // The project may neither read the waiting registrations nor decide on them, although it chooses
  // from the partners who have been admitted.
  for (const step of ['list', 'audit'])
    await expect(
      call('project', `POST /web/register/provider/${step}`, { audiId: 703, status: '1' }),
    ).rejects.toThrow('没有审核')
  await audit('provider', { audiId: 703, status: '1', yearBox: '1', belongCompany: '2', zhangqi: '45' })
  // The term went in as the text '45' and comes back as the number 45.
  expect(await offered('serviceProviderlist')).toContainEqual(
    expect.objectContaining({ serviceId: 703, yearBox: '1', belongCompany: '2', zhangqi: 45 }),
  )
  // A decision is final for this registration: once admitted, it cannot be refused with the same
  // call.
  await expect(audit('provider', { audiId: 703, status: '2' })).rejects.toThrow('不在审核中')

  // The identity number is missing on purpose. It is added only for the last registration, which
  // shows what an admission without it is worth.
  const form = { workerName: '田野', phone: '13900000000', serviceCategory: 31, emphasisDeptId: '301' }
  const extend = async () => (await call('newcomer', 'GET /system/user/profile/userExtend')).data
  await call('newcomer', 'POST /web/register/worker', form)
  await audit('worker', { audiId: 725, status: '2', reason: '证件不清晰' })
  expect(await extend()).toMatchObject({ isRegister: '0' })
  // Takes the first message of the list, so the note about the refusal has to stand at the top.
  const [told] = (await call('newcomer', 'GET /personalcenter/message/myList')).rows
  expect(told.messageContent).toContain('证件不清晰')
  // Registering again after the refusal keeps the id: the next audit names 725 once more.
  await call('newcomer', 'POST /web/register/worker', form)
  await audit('worker', { audiId: 725, status: '1', belongCompany: '1' })
  // Admitted, but still without an identity card: the profile is audited too.
  expect(await extend()).toMatchObject({ isRegister: '0' })
  // The role is granted with the first admission, although the profile still counts as not
  // registered.
  expect((await call('newcomer', 'GET /getInfo')).roles).toContain('common_worker')
  await call('newcomer', 'POST /web/register/worker', { ...form, idNo: '31011519900612401X' })
  await audit('worker', { audiId: 725, status: '1', belongCompany: '1' })
  // The worker can be picked after the second audit, the one that had the identity number before
  // it.
  expect(await offered('workerlist')).toContainEqual(expect.objectContaining({ workerId: 725 }))
})

test('a registration changes neither the terms of its sender nor what anybody else is', async () => {
  const call = startServer()
  const certificate = {
    customerId: 603,
    companyName: '杭州云栖餐饮管理有限公司',
    companyCode: '91330106MA2CE1XY7Q',
    businessLicenseUrl: 'a.png',
    industry: '1',
    baileeName: '周蔓',
  }
  const company = {
    companyName: '上海安达机电工程有限公司',
    companyCode: '91310112MA1GB2C36X',
    serviceCategory: '111',
    serviceRegion: '301',
    businessLicenseUrl: 'a.png',
  }
  const registered = { companyName: '晨曦', customerName: '林晓岚', customerPhone: '13800000101' }
  // Each row is refused for another reason: a customer id that is not the sender's, a sender who
  // is no customer, a customer who registers twice, and a supplier who wants to be a provider as
  // well. The certificate itself is complete, so the ids and roles decide.
  for (const [as, request, form, refusal] of [
    ['customer_new', 'PUT /web/register/cstomer', { ...certificate, customerId: 601 }, '客户不存在'],
    ['service', 'PUT /web/register/cstomer', certificate, '客户不存在'],
    ['customer', 'POST /web/register/cstomer', registered, '已经注册过'],
    ['supplier_max', 'POST /web/register/provider', company, '已注册为其他类型'],
  ] as const)
    await expect(call(as, request, form)).rejects.toThrow(refusal)

  // Terms that staff set in an audit. They are sent along with valid forms, and the requests
  // succeed, but the values must not reach the records.
  const terms = { isInternal: '1', yearBox: '1', zhangqi: 90, belongCompany: '1', userId: 101 }
  await call('customer_new', 'PUT /web/register/cstomer', { ...certificate, ...terms })
  // The form names serviceId 702, but the record checked below is 701, whose companies and term of
  // 30 must still be there.
  await call('service', 'POST /web/register/provider', { ...company, ...terms, serviceId: 702 })
  expect((await call('region', 'GET /business/customer/603')).data).toMatchObject({
    companyCode: certificate.companyCode,
    isInternal: '0',
    yearBox: '0',
    zhangqi: '',
  })
  expect((await call('region', 'GET /business/provider/701')).data).toMatchObject({
    belongCompany: '1,2',
    zhangqi: 30,
  })
})

test('a credit code opens a company to nobody before customer service has admitted them', async () => {
  const call = startServer()
  const { companyName, companyCode } = (await call('customer', 'GET /app/getCustomer')).data
  // The company name is that of the existing customer each time; only the credit code varies
  // between the claims.
  const claim = (code: string) =>
    call('customer_new', 'PUT /web/register/cstomer', {
      customerId: 603,
      companyName,
      companyCode: code,
      isSuper: '1',
      businessLicenseUrl: 'a.png',
      industry: '1',
      baileeName: '周蔓',
    })
  const decide = (status: string) =>
    call('customer_service', 'POST /web/register/customer/audit', { audiId: 603, status, isPlaceOrder: '1' })
  // Gives the number of colleagues and whether there are orders. [1, false] is somebody on their
  // own, [4, true] somebody who has joined the company.
  const seen = async () => {
    const team = await call.rows('customer_new', '/business/customer/list')
    const orders = await call.rows('customer_new', '/opproduct/oporder/list')
    return [team.length, orders.length > 0]
  }

  await claim(companyCode)
  expect(await seen()).toEqual([1, false])
  await decide('2')
  expect(await seen()).toEqual([1, false])
  // With a code of their own they are admitted, but not into the other company. This gives them an
  // admitted state that the next claim must leave alone.
  await claim('91330106MA2CE1XY7Q')
  await decide('1')
  // Who is admitted already goes on as before with what waits for another decision.
  await claim(companyCode)
  expect(await seen()).toEqual([1, false])
  // The sender reads back the code that is waiting, while the region still finds the one admitted
  // before. The two agree only after the last decision.
  expect((await call('customer_new', 'GET /app/getCustomer')).data).toMatchObject({ companyCode })
  expect((await call('region', 'GET /business/customer/603')).data.companyCode).toBe('91330106MA2CE1XY7Q')
  await decide('1')
  expect(await seen()).toEqual([4, true])
})

test('who was refused as a company and admitted as a worker gets the work of a worker', async () => {
  const call = startServer()
  const audit = (kind: string, audiId: unknown, status: string) =>
    call('region', `POST /web/register/${kind}/audit`, { audiId, status, belongCompany: '1' })
  const offered = async (picker: string) =>
    (await call('project', `GET /bid/bidorder/${picker}`)).rows.map((one: { userId: number }) => one.userId)
  // Fetched before anything is registered, because the pickers are compared by user and not by the
  // ids 704 and 725, which belong to the two registrations.
  const { userId } = (await call('newcomer', 'GET /system/user/profile/userExtend')).data

  await call('newcomer', 'POST /web/register/provider', {
    companyName: '沈氏机电',
    companyCode: '91310112MA1GB2C99X',
    serviceCategory: '111',
    serviceRegion: '301',
    businessLicenseUrl: 'a.png',
  })
  await audit('provider', 704, '2')
  await call('newcomer', 'POST /web/register/worker', {
    workerName: '沈师傅',
    phone: '13900000000',
    serviceCategory: 31,
    emphasisDeptId: '301',
    idNo: '31011519900612401X',
  })
  // The refused company has left the waiting list, and registering as a worker has not brought it
  // back.
  expect((await call('region', 'POST /web/register/provider/list')).rows).toMatchObject([{ serviceId: 703 }])
  await audit('worker', 725, '1')
  expect(await offered('serviceProviderlist')).not.toContain(userId)
  expect(await offered('workerlist')).toContain(userId)

  const dispatch = (type: string, typeId: number) =>
    call('project', 'POST /bid/bidorder/dispatch', {
      projectId: 432,
      zbdxData: JSON.stringify([{ type, typeid: typeId, typeId }]),
    })
  // The refused provider cannot be given the project. The failed call leaves the project free, so
  // that the same dispatch to the worker can follow.
  await expect(dispatch('1', 704)).rejects.toThrow('下游名称不能为空')
  await dispatch('3', 725)
  expect(await call.rows('newcomer', '/bid/bidordersub/list')).toMatchObject([{ type: '3', typeId: 725 }])
})

test('customer service opens orders for a company that was admitted without them', async () => {
  const call = startServer()
  // Admits unless the terms say otherwise: they are spread last and can replace the status.
  const decide = (terms: object) =>
    call('customer_service', 'POST /web/register/customer/audit', { audiId: 602, status: '1', ...terms })
  const fill = () => call('customer_check', 'POST /app/addCart', { productBrandDetailId: 211, num: 1 })
  const waiting = async () => (await call('customer_service', 'POST /web/register/cstomer/list')).rows

  await decide({ isPlaceOrder: '0', yearBox: '1', isInternal: '0' })
  await expect(fill()).rejects.toThrow('贵公司尚未开通下单')
  // Admitted without orders, the company stays in the list, where customer service can open them
  // later.
  expect(await waiting()).toMatchObject([{ customerId: 602, isPlaceOrder: '0' }])
  // Being in the list again does not reopen the admission itself; only the right to order is still
  // undecided.
  await expect(decide({ status: '2' })).rejects.toThrow('已通过审核')
  await decide({ isPlaceOrder: '1', yearBox: '0', isInternal: '0' })
  await fill()
  expect(await waiting()).toEqual([])
  // The second decision sent yearBox '0', yet the value of the first remains. It has opened orders
  // and changed nothing else.
  expect((await call('customer_check', 'GET /app/getCustomer')).data.yearBox).toBe('1')
})

test('a colleague of a certified company orders for it once admitted', async () => {
  const call = startServer()
  const { customerId } = (
    await call('newcomer', 'POST /web/register/cstomer', {
      companyName: '上海晨曦物业管理有限公司',
      customerName: '沈一',
      customerPhone: '13900000001',
      contactsEmail: 'shen@example.com',
      jobName: '行政主管',
    })
  ).data
  // Read as an existing customer of the company, so it shows whether the others see the new
  // colleague, not whether the colleague sees them.
  const team = async () =>
    (await call.rows('customer', '/business/customer/list')).map((one) => one.customerId)
  expect(await team()).not.toContain(customerId)
  await call('region', 'POST /web/register/customer/audit', { audiId: customerId, status: '1' })
  expect(await team()).toContain(customerId)
})

test('only staff change the catalogues that everybody reads', async () => {
  const call = startServer()
  const trades = async () => (await call('common_worker', 'GET /business/busworkmanage/listAll')).total
  const before = await trades()
  await expect(call('common_worker', 'DELETE /business/busworkmanage/1')).rejects.toThrow('没有权限')
  await expect(call('common_worker', 'DELETE /business/orvikservice/1')).rejects.toThrow()
  expect(await trades()).toBe(before)
  // There is no expectation here because a rejected call fails the test by itself. It shows that
  // reading stays open where deleting is refused.
  await call('common_worker', 'GET /business/orvikservice/1')
  await call('region', 'DELETE /business/busworkmanage/1')
  // The count is taken as the worker again, so the deletion by the region has to show in the
  // catalogue that everybody reads.
  expect(await trades()).toBe(before - 1)
})
