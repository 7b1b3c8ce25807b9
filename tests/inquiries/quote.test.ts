/*
 * Checks how a quote is put together, priced, handed in for approval and taken back, at three
 * depths. The first tests call the functions behind the quote with small literal objects. The
 * middle ones drive the screen of order 8 and judge it both by its text and by the bodies it sent,
 * which `sentBy` picks out of the recorded requests. The last one leaves the screen out and calls
 * the server in the name of several roles, where the order of the calls is itself under test.
 */
import { expect, test, vi } from 'vitest'
import {
  canCancel,
  canDistribute,
  canQuote,
  canRevoke,
  quotedPrice,
  showsQuote,
} from '@/design/zxd/inquirySteps'
import { customerLibrary, productLibrary, regionLibrary } from '@/design/zxd/quotaLibraries'
import { changeDecimalToPercentage, priced } from '@/design/zxd/quoteLines'
import { openScreen, type Screen } from '../openScreen'
import { startServer } from '../server'

/**
 * A product carries two sets of prices: the plain names feed the cost side of the line, those
 * ending in 2 the sale side. It has no plain `assistMaterialPrice`, so the line must come out with
 * an `auxiliaryPrice` of 0.
 */
const productRow = {
  id: 7,
  no: 'AD-1',
  name: '平板灯',
  material: '铝型材',
  brand: '朗明 P36',
  startOrderNum: '20盏',
  unit: '盏',
  mainMaterialPrice: 100.1,
  installPrice: 300.1,
  mainMaterialPrice2: 120,
  assistMaterialPrice2: 5,
  installPrice2: 310,
}
/**
 * A quota row has one set of prices, which serves both sides: 48 + 12 + 65 = 125 for cost and for
 * sale alike.
 */
const quotaRow = {
  id: 8,
  professionType: '2',
  subjectNo: '0203',
  subjectName: '照明工程',
  productName: '布线',
  brand: '恒泰',
  specification: 'BV2.5',
  computeRule: '按位',
  unit: '位',
  mainMaterialPrice: 48,
  assistMaterialPrice: 12,
  laborUnitPrice: 65,
}
/**
 * `sourceType` is left out on purpose of comparison: both quota libraries give this same line and
 * differ only in that field, 2 for the region and 3 for the customer.
 */
const quotaLine = {
  mmaterialId: 8,
  professionType: '2',
  professionLabel: '强电',
  materialNo: '0203',
  materialName: '照明工程',
  productName: '布线',
  materialBrand: '恒泰',
  materialModel: 'BV2.5',
  computeRule: '按位',
  unit: '位',
  materialCount: 1,
  price: 48,
  auxiliaryPrice: 12,
  artificialPrice: 65,
  totalPrice: 125,
  allPrice: 125,
  salePrice: 48,
  saleAuxiliaryPrice: 12,
  saleArtificialPrice: 65,
  saleTotalPrice: 125,
  saleAllPrice: 125,
}
const professions = [{ label: '强电', value: '2', raw: { dictLabel: '强电', dictValue: '2' } }]

test('the rows of each library become lines of the quote', () => {
  // `toEqual` on the whole line also pins the less obvious sources: `productName` comes from the
  // material, `computeRule` from the starting quantity, and the brand fills both brand and model.
  // The sums are 100.1 + 300.1 = 400.2 and 120 + 5 + 310 = 435.
  expect(productLibrary.line(productRow, [])).toEqual({
    sourceType: 1,
    mmaterialId: 7,
    professionType: 'cp',
    professionLabel: '产品',
    materialNo: 'AD-1',
    materialName: '平板灯',
    productName: '铝型材',
    materialBrand: '朗明 P36',
    materialModel: '朗明 P36',
    computeRule: '20盏',
    unit: '盏',
    materialCount: 1,
    price: 100.1,
    auxiliaryPrice: 0,
    artificialPrice: 300.1,
    totalPrice: 400.2,
    allPrice: 400.2,
    salePrice: 120,
    saleAuxiliaryPrice: 5,
    saleArtificialPrice: 310,
    saleTotalPrice: 435,
    saleAllPrice: 435,
  })
  expect(regionLibrary.line(quotaRow, professions)).toEqual({ ...quotaLine, sourceType: 2 })
  expect(customerLibrary.line(quotaRow, professions)).toEqual({ ...quotaLine, sourceType: 3 })
  // A profession that the list lacks is labelled with its bare code, and a row without any gets an
  // empty label rather than "undefined".
  expect(regionLibrary.line({ ...quotaRow, professionType: '9' }, professions).professionLabel).toBe('9')
  expect(customerLibrary.line({ id: 1 }, professions).professionLabel).toBe('')
})

test('a line adds up on both sides, without traces of binary fractions', () => {
  // One price is missing on each side and counts as 0. Cost is 0.1 + 0.2 = 0.3, times 3 is 0.9;
  // sale is 10 + 5.5 = 15.5, times 3 is 46.5. Plain addition would give 0.30000000000000004, which
  // `toMatchObject` would not accept as 0.3.
  const line = { materialCount: 3, price: 0.1, auxiliaryPrice: 0.2, salePrice: 10, saleArtificialPrice: 5.5 }
  expect(priced(line)).toMatchObject({
    totalPrice: 0.3,
    allPrice: 0.9,
    saleTotalPrice: 15.5,
    saleAllPrice: 46.5,
  })
  expect(quotedPrice({ orderId: 1, status: '2', price: 100.1 + 300.1 })).toBe('400.2（不含税）')
  expect([0.125, 0.3, null].map(changeDecimalToPercentage)).toEqual(['12.50%', '30.00%', '0.00%'])
})

test.each([
  ['project', '1', '1', 'showsQuote canQuote'],
  ['project', '1', '2', 'showsQuote canRevoke'],
  ['project', '2', '5', 'showsQuote'],
  ['area', '1', '1', 'showsQuote canQuote'],
  ['area', '1', '6', 'canDistribute'],
  ['region', '1', '6', 'canDistribute'],
  ['region', '1', '1', ''],
  ['customer_service', '1', '0', 'canCancel canDistribute'],
  ['customer', '0', '0', 'canCancel'],
  ['customer', '1', '1', ''],
  ['customer', '1', '2', 'canRevoke'],
  ['customer', '2', '5', 'showsQuote'],
])('%s at status %s, node %s: %s', (role, status, handleNode, expected) => {
  const order = { orderId: 1, status, handleNode }
  const steps = { showsQuote, canQuote, canCancel, canDistribute }
  // The names come out in the order of the keys in `steps`, with `canRevoke` last, so the expected
  // strings in the table must keep that order. A step that is refused yields an empty array, which
  // `flatMap` drops.
  const allowed = Object.entries(steps).flatMap(([step, may]) => (may(order, role) ? step : []))
  // `canRevoke` gets no role; it goes by the order and its approval. With a pending approval of
  // one item, only the rows at node 2 allow it. Another approval status or a second item rules it
  // out in every row.
  const isRevocable = canRevoke(order, { approvalId: 1, status: '0', approvalItems: [{}] })
  expect([...allowed, ...(isRevocable ? ['canRevoke'] : [])].join(' ')).toBe(expected)
  expect(canRevoke(order, { approvalId: 1, status: '3', approvalItems: [{}] })).toBe(false)
  expect(canRevoke(order, { approvalId: 1, status: '0', approvalItems: [{}, {}] })).toBe(false)
})

const quote = '/design/zxd/zxdDetail?type=1&orderId=8&role=project'
/**
 * Gives the bodies in the order they were sent and keeps those of earlier steps, so a later check
 * has to count them or take the last.
 */
const sentBy = (screen: Screen, call: string) =>
  screen.requests.filter(({ url }) => url.endsWith(call)).map(({ body }) => body)

test('a line is edited as a copy and keeps the profession that the list does not know', async () => {
  const screen = await openScreen(quote, { as: 'project' })
  const table = () => screen.all('.quote-item td').map((cell) => cell.textContent)
  const before = table()
  const setPrice = async (price: string) => {
    const input = screen.find('主材单价').querySelector('input')!
    input.value = price
    // Assigning `value` from a script fires no event, so the form would not notice the new price
    // without this one.
    input.dispatchEvent(new Event('input'))
    await screen.settled()
  }
  await screen.tap('编辑')
  await setPrice('100.1')
  await screen.fill('科目名称', '改到一半')
  await screen.tap('返回')
  await vi.waitFor(() => expect(screen.text()).not.toContain('编辑清单'))
  // The price and the name were both changed before going back. If the form worked on the line
  // itself, the table would show the abandoned values here.
  expect(table()).toEqual(before)

  await screen.tap('编辑')
  await setPrice('100.1')
  await screen.tap('提交')
  // The other two cost prices of this line make 235, so 100.1 gives 335.1. The profession label
  // has to go out unchanged although nobody picked it in the form.
  expect(sentBy(screen, '/update')).toMatchObject([
    { materialName: '水槽改造', professionLabel: '给排水', price: 100.1, totalPrice: 335.1, allPrice: 335.1 },
  ])
  expect(table()).not.toEqual(before)

  await screen.tap('编辑')
  screen.all('.quote-line-form .van-stepper__plus')[0]!.click()
  await screen.settled()
  await screen.tap('提交')
  // The second edit starts from the stored result of the first: 2 × 335.1 = 670.2. The earlier
  // update is still among the requests, hence `at(-1)`.
  expect(sentBy(screen, '/update').at(-1)).toMatchObject({ materialCount: 2, allPrice: 670.2 })
})

test('a line leaves the quote once that is confirmed', async () => {
  const screen = await openScreen(quote, { as: 'project' })
  const deleted = () => screen.requests.filter(({ method }) => method === 'DELETE')
  await screen.tap('删除')
  await screen.tap('取消')
  expect(deleted()).toEqual([])
  await screen.tap('删除')
  await screen.tap('确定')
  expect(deleted()).toHaveLength(1)
  expect(screen.text()).not.toContain('水槽改造')
})

test('a tap on a line shows its values; what is marked as required is', async () => {
  const screen = await openScreen(quote, { as: 'project' })
  await screen.tap('水槽改造')
  expect(screen.text()).toMatch(/编辑清单 材料数量 总价 915\.00 销售总价 1143\.75 选择专业/)
  await screen.fill('科目名称', '')
  await screen.tap('提交')
  expect(screen.text()).toContain('请输入科目名称')
  expect(sentBy(screen, '/update')).toEqual([])

  // Only the first match is replaced, which turns `orderId=8` into `orderId=6` and leaves the rest
  // of the address alone. That order opens its line as a plain detail view, without the form.
  const approved = await openScreen(quote.replace('=8', '=6'), { as: 'project' })
  await approved.tap('前台定制')
  expect(approved.text()).toMatch(/清单明细 材料数量： 1 总价： 12200 不含税总价： 15250 专业：/)
})

test('a quote waits for the totals of its present lines', async () => {
  let answerLate = () => {}
  // The executor runs at once, so `answerLate` already holds the real `resolve` when the next line
  // runs. The empty function before it only gives the variable a value to start with.
  const late = new Promise<void>((resolve) => (answerLate = resolve))
  const sums = { allPrice: 7323, saleAllPrice: 9153.75, profitRate: 0.2 }
  const items = [{ itemId: 3008, ...sums, materialList: [{ materialId: 1 }] }]
  // A queue of answers for the item list, used up one per request. While it is empty the override
  // gives undefined, as for any other address, so the first load of the screen is not affected.
  const answers: (() => Response | Promise<Response>)[] = []
  const screen = await openScreen(quote, {
    as: 'project',
    answer: ({ url }) => (url.includes('getServiceOrderItemList') ? answers.shift()?.() : undefined),
  })
  // These must be queued after the screen has opened, or its first load would consume them. The
  // reload after the added line then fails, and the retry hangs until `answerLate` is called.
  answers.push(
    () => Response.json({ code: 500, msg: '系统繁忙' }),
    () => late.then(() => Response.json({ code: 200, data: items })),
  )
  await screen.tap('客户年框定额库')
  const choose = screen.all('.quota-picker article button')[0]!
  choose.click()
  await screen.settled()
  // The second click on the same row, made after the failed reload, must not send the line again.
  choose.click()
  await screen.settled()
  expect(sentBy(screen, '/addOrderItemMaterial')).toHaveLength(1)

  // Without current totals there is no button to hand in, only the one to retry. While the retry
  // is still under way, a tap on 提交审批 must not open the form with the approver.
  expect(() => screen.find('提交审批')).toThrow()
  await screen.tap('报价加载失败，点击重试')
  await screen.tap('提交审批')
  expect(screen.text()).not.toContain('审批人')
  answers.push(() => Response.json({ code: 200, data: items }))
  answerLate()
  await screen.settled()
  await screen.tap('提交审批')
  await screen.tap('提交')
  // The customer's price is the sale total and `allPrice` the cost total. The rate of 0.2 fits
  // them, (9153.75 − 7323) / 9153.75, and goes out as a percentage text.
  expect(sentBy(screen, '/offerPriceApproval')).toMatchObject([
    { price: 9153.75, allPrice: 7323, profitRate: '20.00%' },
  ])
})

test('every row tapped in a library becomes a line, and what is handed in is the sum of what the server holds', async () => {
  const screen = await openScreen(quote, {
    as: 'project',
    // `lines` is declared further down. That works because it is read only for an added line, and
    // the first of those is sent after the declaration has run.
    loses: ({ url }) => url.endsWith('/addOrderItemMaterial') && lines().length === 2,
  })
  const lines = () => sentBy(screen, '/addOrderItemMaterial') as { saleAllPrice: number }[]
  await screen.tap('客户年框定额库')
  // The clicks follow each other without waiting, so the requests overlap; none of the three may
  // be swallowed by the one before it.
  for (const button of screen.all('.quota-picker article button').slice(0, 3)) button.click()
  await screen.settled()
  expect(lines()).toHaveLength(3)
  await screen.back()
  await screen.tap('提交审批')
  await screen.tap('提交')
  // 6228.75 is the sale total that the quote starts with. All three added lines count, including
  // the one whose request met `loses`, so the screen cannot rely on the replies it received.
  const sum = lines().reduce((all, { saleAllPrice }) => all + saleAllPrice, 6228.75)
  const [offer] = sentBy(screen, '/offerPriceApproval') as { price: number }[]
  expect(offer!.price).toBeCloseTo(sum)
})

test('a quote is priced, handed in and taken back, and its screen follows', async () => {
  const screen = await openScreen(quote, { as: 'project' })
  await screen.tap('产品定额库')
  await screen.tap('机电产品')
  screen.all('.quota-picker article button')[0]!.click()
  await screen.settled()
  expect(sentBy(screen, '/addOrderItemMaterial')).toMatchObject([
    { orderId: 8, itemId: 3008, sourceType: 1, materialName: 'LED平板灯 600×600', totalPrice: 400.2 },
  ])
  expect(screen.text()).toContain('400.2')

  await screen.tap('修改税率')
  const rate = screen.all('.van-stepper__input')[0] as HTMLInputElement
  // `sent` is the number of requests so far. 101 is refused before anything is sent, and 13 then
  // makes the first request.
  for (const [typed, sent] of [
    ['101', 0],
    ['13', 1],
  ] as const) {
    rate.value = typed
    rate.dispatchEvent(new Event('input'))
    await screen.settled()
    await screen.tap('确 定')
    expect(sentBy(screen, '/taxRateChange')).toHaveLength(sent)
  }

  await screen.tap('提交审批')
  await screen.tap('提交')
  await vi.waitFor(() => expect(screen.text()).toContain('第1次提交'))
  expect(screen.text()).not.toContain('修改税率')

  await screen.tap('撤销审批')
  await screen.tap('取消')
  expect(screen.text()).toContain('撤销审批')
  await screen.tap('撤销审批')
  await screen.tap('确定')
  await vi.waitFor(() => expect(screen.text()).toContain('修改税率'))
  expect(screen.text()).not.toContain('撤销审批')
})

test('after the last agreement the customer sees the quote, which nobody changes on its way', async () => {
  const call = startServer()
  // The list can be empty, as there may be nobody left to pass the approval on to; `userId` is
  // then undefined.
  const approver = async (as: string) =>
    (await call(as, 'GET /business/service/getApproveUserList/8')).data[0]?.userId
  const agree = async (as: string) => {
    const { rows } = await call(as, 'GET /business/approval/getApprovalList?type=0&name=茶水间')
    await call(as, 'POST /business/service/serviceApprovalItemAgree', {
      itemId: rows[0].itemId,
      userId: await approver(as),
    })
  }
  const itemsFor = async (as: string) =>
    (await call(as, 'GET /business/serviceorderitem/getServiceOrderItemList/8')).data
  const [item] = await itemsFor('project')
  const offer = { orderId: 8, userId: await approver('project'), price: item.saleAllPrice }
  const line = { itemId: item.itemId, materialName: '补一项' }

  expect(await itemsFor('customer')).toEqual([])
  // The customer's attempt comes before the real offer, so its refusal cannot stem from the quote
  // being handed in already.
  await expect(call('customer', 'PUT /business/service/offerPriceApproval', offer)).rejects.toThrow()
  await call('project', 'PUT /business/service/offerPriceApproval', offer)
  const added = call('project', 'POST /business/serviceorderitemmaterial/addOrderItemMaterial', line)
  await expect(added).rejects.toThrow()

  const submissions = async (as: string) =>
    (await call(as, 'GET /business/approval/list?type=0&mainId=8')).rows
  expect(await submissions('customer')).toEqual([])
  const [{ approvalId }] = await submissions('project')
  const takeBack = (as: string) => call(as, `GET /business/approval/cannlServiceOrder/${approvalId}`)
  // A role that did not hand the quote in is told that the record does not exist. The project role
  // can take it back only until the first approver has agreed, which is why its attempt follows
  // `agree('region')`.
  await expect(takeBack('area')).rejects.toThrow('审批记录不存在')
  await agree('region')
  await expect(takeBack('project')).rejects.toThrow('审批已开始')
  expect(await itemsFor('customer')).toEqual([])
  await agree('deputy_manager')
  // One agreement was not enough to show the customer anything. After the second, the item equals
  // the one read before the offer, so nothing on the way has altered it.
  expect(await itemsFor('customer')).toEqual([item])
  expect((await call('customer', 'GET /business/service/8')).data).toMatchObject({
    status: '2',
    handleNode: '5',
    price: item.saleAllPrice,
  })
})
