/*
 * These tests follow the amounts of orders through ordering, confirmation, payment, refund and
 * allocation, and compare what the endpoints report at each stage. A test starts its own server
 * and passes `call` a role, a method with a path, and a body. The requests build on one another:
 * ids, sheets and payment addresses from one answer feed the next, so their order is part of what
 * is tested. Amounts are mostly derived from earlier answers, which lets the tests compare the
 * order, the payment, the refunds and the ledgers with each other.
 */
import { expect, test } from 'vitest'
import { userIdOf } from '~sandbox/accounts'
import { customerFigures } from '~sandbox/statistics/customerFigures'
import { startServer, type Row } from '../server'
import { stepsOf } from '../steps'

/**
 * Rounds to cents, because sums of fractions such as 0.1 + 0.2 miss the exact value that `toBe`
 * asks for. It is also called with a single amount just to round a product. An empty list gives 0.
 */
const sum = (amounts: number[]) => Number(amounts.reduce((one, other) => one + other, 0).toFixed(2))

/**
 * After confirmation `orderPrice` is the amount of the whole order, repeated on its parts, while
 * `payPrice` is the share of one part. Refunds below are therefore worked out from `payPrice`.
 */
interface Part extends Row {
  status: string
  payPrice: number
  orderPrice: number
  orderSubDetailList: {
    id: number
    orderNumber: number
    materialList?: { id: number; materialCount: number }[]
  }[]
}

test('an order costs the same from the cart to its last refund', async () => {
  const call = startServer()
  const points = async () =>
    (await call('customer', 'GET /app/integralRatio')).data.busUserExtend.integralScore

  // What was made to measure has its tax.
  const [quote] = (await call('deputy_manager', 'GET /business/approval/getApprovalList?type=25')).rows
  // Has to come before the cart is read, since the first cart line taken below is the quoted one.
  await call('deputy_manager', 'POST /business/service/customerShopApprovalAgree', { itemId: quote.itemId })
  const cart = (await call('customer', 'GET /app/getCart')).data
  const [cameras] = cart
  // The copy raises the number to 5 and leaves the cart line as it is. The expected price below
  // multiplies `saleCost` by the same 5.
  const lamps = { ...cart.find((line: Row) => line.productBrandDetailId === 111), num: 5 }
  const expectedTime = '2027-01-05'
  // Three different addresses split the order into three parts, one for each line sent.
  const { data: placed } = await call('customer', 'POST /app/addOrder', [
    { ...cameras, customerAddressId: 1, expectedTime },
    { ...lamps, customerAddressId: 2, expectedTime },
    { productBrandDetailId: 211, num: 5, customerAddressId: 3, expectedTime },
  ])
  // Kept apart from `price` because this part is cancelled before payment: 5 * 86 = 430 is in the
  // first total and must be gone from the confirmed one.
  const extinguishers = 5 * 86
  // `totlaSaleCost` already covers the whole camera line, whereas `saleCost` is for one lamp and
  // has to be multiplied.
  const price = sum([cameras.totlaSaleCost, 5 * lamps.saleCost])
  expect(placed).toMatchObject({ type: '1', orderPrice: sum([price, extinguishers]) })

  const parts = async () =>
    ((await call.rows('customer', '/app/getOrderSubList')) as Part[])
      .filter(({ orderId }) => orderId === placed.orderId)
      .sort((one, other) => one.id - other.id)
  // Taking the parts by position works because they are sorted by id, which is expected to follow
  // the order in which the lines were sent.
  const [camerasPart, lampsPart, cancelled] = (await parts()) as [Part, Part, Part]
  await call('customer', `POST /app/cancellationOrderSub?id=${cancelled.id}`)
  // Confirming one part returns a sheet for what is left of the whole order, so its details add up
  // to `price` and not to the share of the lamps.
  const { data: sheet } = await call('customer', `POST /app/confirmOrderSub?id=${lampsPart.id}`)
  expect(sheet).toMatchObject({ orderPrice: price })
  expect(sum(sheet.opOrderSubDetails.map((line: Part) => line.payPrice))).toBe(price)
  // `placed` still holds the total with the cancelled 430, so it is refused. The sheet fetched
  // after the cancellation is the one that matches.
  await expect(call('customer', 'POST /app/addOrderServiceForm', placed)).rejects.toThrow('金额与订单不符')
  await call('customer', 'POST /app/addOrderServiceForm', sheet)

  // Whichever address it is paid from.
  for (const part of (await parts()).slice(0, 2))
    expect(part).toMatchObject({ status: '2', orderPrice: price })
  // Read before any points are set aside. The checks after the payment and after the refunds both
  // measure against this balance.
  const before = await points()
  await call('customer', 'POST /app/updateOrderintegral', { id: placed.orderId, integral: 300 })
  const { data: payment } = await call(
    'customer',
    `GET /aliPay/app/payPageByOrderId?orderId=${placed.orderId}`,
  )
  // The payment comes as a query string, from which the test needs the amount and the address that
  // simulates paying.
  const bill = new URLSearchParams(payment as string)
  const paid = Number(bill.get('total_amount'))
  // One point takes one yuan off, so 300 points lower the payment by 300.
  expect(paid).toBe(sum([price, -300]))
  // The address carries the prefix `/prod-api`, which the paths given to `call` do not have.
  await call('customer', `POST ${bill.get('simulatedPayUrl')!.replace('/prod-api', '')}`)
  expect(await points()).toBe(before - 300)

  // The lamps are about to be fitted; the cameras have only got as far as a project group.
  const allocate = (as: string, { id }: Part, to: string, department = {}) =>
    call(as, 'POST /opproduct/oporder/addAllocationperson', { id, userId: userIdOf(to), ...department })
  // Both parts pass through region and area, but the lamps alone go on to a project manager. This
  // difference decides the penalties further down.
  for (const part of [camerasPart, lampsPart]) {
    await allocate('customer_service', part, 'region', { regionDeptId: 200 })
    await allocate('region', part, 'area', { areaDeptId: 201 })
  }
  await allocate('area', lampsPart, 'project')
  // The area agrees first and names the region's user as the next approver. The region is last and
  // names nobody.
  await call.agree('area', placed.orderCode, '/opproduct/oporder', userIdOf('region'))
  await call.agree('region', placed.orderCode, '/opproduct/oporder')
  // In order of id: the cameras wait at '4', the lamps have reached '5' and the cancelled part is
  // '8'.
  expect((await parts()).map(({ status }) => status)).toEqual(['4', '5', '8'])

  // Takes one refund through its whole course: the customer asks, the project manager answers, the
  // customer confirms, the region answers. The amounts are read after the last answer, and '0' is
  // the answer that lets the request go on.
  async function giveBack(part: Part, opSaleDetailList: object[]) {
    const asked = { subOrderId: part.id, remark: '买多了', pic01: 'a.png', opSaleDetailList }
    const { id } = (await call('customer', 'POST /app/addOpSale', asked)).data
    await call('project', 'PUT /opproduct/opsale', { id, projectIsAgree: '0' })
    await call('customer', 'PUT /app/editOpSale', { id })
    await call('region', 'PUT /opproduct/opsale', { id, managerIsAgree: '0' })
    const { actualRefundPrice, breakContractPrice } = (await call('customer', `GET /app/getOpSale?id=${id}`))
      .data
    return { back: actualRefundPrice, kept: breakContractPrice }
  }
  // Fetched before the refunds, to show at the end that they added no bill: for a paid order the
  // penalty is held back from the refund instead.
  const bills = await call.rows('customer', '/opproduct/oporderpenaltybill/list')
  const [lampsLine] = lampsPart.orderSubDetailList
  const [camerasLine] = camerasPart.orderSubDetailList
  // The awaits in the array run one after another, so the second request meets an order from which
  // 2 of the 5 lamps are already returned. The cameras are given back by their materials, whose
  // ids go into `orderSubDetailId`.
  const refunds = [
    await giveBack(lampsPart, [{ orderSubDetailId: lampsLine!.id, refundNumber: 2 }]),
    await giveBack(lampsPart, [{ orderSubDetailId: lampsLine!.id, refundNumber: 3 }]),
    await giveBack(
      camerasPart,
      camerasLine!.materialList!.map(({ id, materialCount }) => ({
        orderSubDetailId: id,
        refundNumber: materialCount,
      })),
    ),
  ]
  // What one of the five lamps cost. With a `payPrice` of 500 this is 100, and the 5% kept would
  // be 10 for two lamps and 15 for three. The cameras, not yet with a project manager, cost no
  // penalty.
  const fifth = lampsPart.payPrice / 5
  expect(refunds.map(({ kept }) => kept)).toEqual([sum([fifth * 2 * 0.05]), sum([fifth * 3 * 0.05]), 0])
  // Refunds and penalties together come to the money paid, which is 300 below the price. The part
  // covered by points is thus not returned as money, and the next check shows that the points stay
  // spent too.
  expect(sum(refunds.flatMap(({ back, kept }) => [back, kept]))).toBe(paid)
  expect(await points()).toBe(before - 300)
  expect(await call.rows('customer', '/opproduct/oporderpenaltybill/list')).toEqual(bills)
})

// The counterpart to the penalties above: no money has come in that the penalty could be kept
// from, so the refund is 0 and the 21 goes onto a bill.
test('nothing is given back of an order that is paid later, and its penalty is billed', async () => {
  const call = startServer()
  const opSaleDetailList = [{ orderSubDetailId: 200511, refundNumber: 10 }]
  const asked = { subOrderId: 20051, remark: '买多了', pic01: 'a.png', opSaleDetailList }
  const { id } = (await call('customer', 'POST /app/addOpSale', asked)).data
  await call('project', 'PUT /opproduct/opsale', { id, projectIsAgree: '0' })
  await call('customer', 'PUT /app/editOpSale', { id })
  await call('region', 'PUT /opproduct/opsale', { id, managerIsAgree: '0' })
  expect((await call('customer', `GET /app/getOpSale?id=${id}`)).data).toMatchObject({
    actualRefundPrice: 0,
    breakContractPrice: 21,
  })
  // Takes the first row, so the new bill is expected at the head of the list.
  const [bill] = await call.rows('customer', '/opproduct/oporderpenaltybill/list')
  expect(bill).toMatchObject({ orderId: 2005, status: '1', breakContractPrice: 21 })
})

test('nobody has to agree to an order that was cancelled', async () => {
  const call = startServer()
  // Reads the list anew on each call, so the same entry can be compared before and after the
  // cancellation.
  const waiting = async () => (await call('region', 'GET /business/approval/getApprovalList?type=20')).rows[0]
  const { itemId, itemStatus } = await waiting()
  expect(itemStatus).toBe('0')
  await call('customer', 'POST /app/cancellationOrderSub?id=20031')
  // Cancelling closes the entry with '3' but leaves it in the list under the same `itemId`.
  // Agreeing to it afterwards is refused as already decided.
  expect(await waiting()).toMatchObject({ itemId, itemStatus: '3' })
  await expect(
    call('region', 'POST /opproduct/oporder/approvalItemAgree2', {
      itemId,
      userId: userIdOf('deputy_manager'),
    }),
  ).rejects.toThrow('该记录已审批')
})

test('a payment counts for what the order comes to, and points are spent once', async () => {
  const call = startServer()
  const line = { productBrandDetailId: 411, num: 4, customerAddressId: 1, expectedTime: '2027-01-05' }
  const { data: sheet } = await call('customer', 'POST /app/addOrder', [line])
  await call('customer', 'POST /app/addOrderServiceForm', sheet)
  // Sets the number of points for an order and does not add to an earlier one. The last step
  // relies on this when it sets 0.
  const deduct = (id: number, integral: number) =>
    call('customer', 'POST /app/updateOrderintegral', { id, integral })
  // Opens a payment now and returns a function that completes it later, so that a test can change
  // the order or the points in between.
  async function startPayment(orderId: number) {
    const { data } = await call('customer', `GET /wxPay/appPay?orderId=${orderId}`)
    return () => call('customer', `POST ${data.simulatedPayUrl.replace('/prod-api', '')}`)
  }

  await deduct(2002, 1000)
  const payLess = await startPayment(2002)
  // The open payment was made out with 1000 points off. With 900 the order comes to 100 more, so
  // completing the old payment is refused.
  await deduct(2002, 900)
  await expect(payLess()).rejects.toThrow('订单已支付或不存在')

  await deduct(sheet.orderId, 900)
  // Both payments are opened before either is completed, each counting on 900 points. The first
  // one spends them, which leaves the second without cover.
  const [pay, payWithSamePoints] = [await startPayment(2002), await startPayment(sheet.orderId)]
  await pay()
  await expect(payWithSamePoints()).rejects.toThrow('订单已支付或不存在')
  // Without points the order is due in full, and a newly opened payment goes through.
  await deduct(sheet.orderId, 0)
  await (
    await startPayment(sheet.orderId)
  )()
})

test('money counts from its payment, and once: through a refund that nobody was allocated for, and into its project', async () => {
  const call = startServer()
  const steps = stepsOf(call)
  // Checks on each call that two exported ledgers and the customer's figures agree, then returns
  // the amount, so every later comparison covers all three.
  async function paid() {
    const ledger = async (name: string, field: string) =>
      sum(
        (await call.rows('customer', `/excel/customer/getKeFuFuKuan${name}ExcelList`)).map((row) =>
          Number(row[field]),
        ),
      )
    const { paidAmount } = customerFigures(call.records).find(({ customerId }) => customerId === 601)!
    expect(await ledger('TongJi', 'progressivePayment')).toBe(paidAmount)
    expect(await ledger('MingXi', 'realPayAmount')).toBe(paidAmount)
    return paidAmount
  }
  const before = await paid()
  const { data } = await call('customer', 'GET /wxPay/appPay?orderId=2002')
  await call('customer', `POST ${data.simulatedPayUrl.replace('/prod-api', '')}`)
  // Four pieces at 329 add 1316. After one is returned, 987 remains, and allocating the order must
  // not count it again.
  expect(await paid()).toBe(sum([before, 4 * 329]))

  const id = await steps.askBack(20021, 1)
  // Undefined means that the sale is not in the role's list, while false means it is listed but
  // not offered for a decision yet.
  const offered = async (as: string) =>
    (await call.rows(as, '/opproduct/opsale/list')).find((sale) => sale.id === id)?.displayBoolean
  expect([await offered('project'), await offered('region'), await offered('service')]).toEqual([
    true,
    false,
    undefined,
  ])
  await steps.agreeBack(id)
  expect(await paid()).toBe(sum([before, 3 * 329]))

  await steps.allocate(20021)
  await steps.agreeAllocation('DD2026120012')
  expect(await paid()).toBe(sum([before, 3 * 329]))
})

test('the paid samples stand in the payments, and the finished ones in the costs', async () => {
  const call = startServer()
  const payments = await call.rows('customer', '/excel/customer/getKeFuFuKuanTongJiExcelList')
  const costs = await call.rows('project', '/contract/completioncost/list')
  const orders = (await call.rows('customer', '/app/getOrderSubList')) as Part[]
  // `settleStatus` '2' selects the paid orders.
  for (const { id, orderCode, status, payPrice } of orders.filter(
    ({ settleStatus }) => settleStatus === '2',
  )) {
    // Two cameras of this one have gone back.
    const paid = id === 20141 ? payPrice - 2 * 329 : payPrice
    const of = (rows: Row[]) => rows.filter((row) => row.orderCode === orderCode)
    // `toMatchObject` also compares the length of arrays, so there must be exactly one payment row
    // for the order. In the costs, an order whose status is not '7' must have no row.
    expect(of(payments)).toMatchObject([{ progressivePayment: paid }])
    expect(of(costs)).toMatchObject(status === '7' ? [{ receivedAmount: paid }] : [])
  }
})
