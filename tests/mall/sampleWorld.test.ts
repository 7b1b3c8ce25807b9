/*
 * These tests check the sample data and the rights of the roles directly at the server's
 * endpoints: which records a role finds, how approvals move an order or a sheet on, and who is
 * told prices or costs. All of them go through the shared `call`, which is replaced by a new
 * server before each test, so changes made by one test do not reach the next. The helpers read
 * `call` when they run and therefore use whichever server is current.
 */
import { beforeEach, expect, test } from 'vitest'
import { startServer } from '../server'

let call: ReturnType<typeof startServer>
beforeEach(() => {
  call = startServer()
})

/**
 * Lists name their ids differently, so the field to read is given. The values keep the order of
 * the rows, which makes the comparison below one of order as well as content.
 */
const idsIn = async (as: string, request: string, id = 'id') =>
  (await call(as, request)).rows.map((row: Record<string, unknown>) => row[id])

// A row gives the role, the request, the field to collect and the values expected.
// `serviceIds=701` leaves provider 701 out instead of selecting it, and `customerPhone` matches on
// a part of the number. An empty list means that the role finds nothing, not that it is refused.
test.each([
  ['project', 'GET /bid/bidorder/serviceProviderlist', 'serviceId', [701, 702]],
  ['project', 'GET /bid/bidorder/serviceProviderlist?serviceIds=701', 'serviceId', [702]],
  ['project', 'GET /bid/bidorder/supplierlist?companyName=明朗', 'supplierId', [712]],
  ['project', 'GET /bid/bidorder/workerlist', 'workerId', [721, 723]],
  ['customer', 'GET /business/customer/list', 'customerId', [601, 611, 612]],
  ['customer_check', 'GET /business/customer/list', 'customerId', [602]],
  ['region', 'GET /business/customer/list?customerPhone=0103', 'customerId', [603]],
  ['service', 'GET /business/provider/list', 'serviceId', [701]],
  ['customer_check', 'GET /app/getOrderSubList', 'id', []],
  ['customer', 'GET /app/getOrderSubList?status=8', 'id', [20081]],
  ['region', 'GET /opproduct/oporder/list?status=4', 'id', [20121, 20131, 20161]],
  ['project', 'GET /opproduct/oporder/list?status=6', 'id', [20061]],
  ['service', 'GET /opproduct/oporder/list', 'id', []],
  ['region', 'GET /opproduct/opapprove/list', 'name', ['独立式烟感探测器', '半球网络摄像机']],
])('%s %s finds %s %j', async (as, request, id, found) => {
  expect(await idsIn(as, request, id)).toEqual(found)
})

test('the cart holds goods and the priced inquiry, but no line that was not asked for', async () => {
  const lines = (await call('customer', 'GET /app/getCart')).data
  expect(lines.map((line: { productName: string }) => line.productName)).toEqual([
    '洗地机采购',
    'LED平板灯 600×600',
    '半球网络摄像机',
    '人脸识别门禁一体机',
    '照明配电箱',
    '变频增压泵组',
  ])
  // An empty `ids` selects no lines. It must not be taken for a missing filter, which would return
  // the whole cart.
  expect((await call('customer', 'GET /app/getCart?ids=')).data).toEqual([])
  expect((await call('project', 'GET /app/getCart')).data).toEqual([])

  // It goes where the customer wanted it, whatever the other goods get.
  const { id, serviceType, customerAddressId } = lines[0]
  // The address is taken from the cart line itself, and the order names no product: the id of the
  // line is enough to find it.
  const order = [{ id, serviceType, customerAddressId, expectedTime: '2027-01-04' }]
  expect((await call('customer', 'POST /app/addOrder', order)).data.productNames).toBe('洗地机采购')
})

test('each approver moves an allocated order on, and the next server knows nothing of it', async () => {
  // Undefined when nothing waits for the role.
  const approval = async (as: string) =>
    (await call(as, 'GET /business/approval/getApprovalList?type=14')).rows[0]?.itemId
  const order = async () => (await call('customer', 'GET /opproduct/oporder/2016')).data
  // Looks up the role's own waiting entry first, so calling it for two roles in turn follows the
  // approval from one to the next. `userId` names the next approver and is left out by the last
  // one.
  const agree = async (as: string, userId?: number) =>
    call(as, 'POST /opproduct/oporder/approvalItemAgree', { itemId: await approval(as), userId })

  expect(await order()).toMatchObject({ status: '4', state2: '2' })
  const next = (await call('area', 'GET /opproduct/oporder/getApproveUserList/20161/201')).data
  await agree('area', next[0].userId)
  // The first agreement moves `state2` alone. The second also raises `status` to '5' and gives the
  // part its project.
  expect(await order()).toMatchObject({ status: '4', state2: '3' })
  await agree('region')
  expect(await order()).toMatchObject({
    status: '5',
    state2: '4',
    orderSubList: [{ busProject: { projectName: '照明配电箱安装' } }],
  })

  // `order` now asks the new server. The old values there prove that the changes belonged to the
  // previous server and not to data shared between them.
  call = startServer()
  expect(await order()).toMatchObject({ status: '4', state2: '2' })
})

test('a confirmation sheet is decided by its approval alone', async () => {
  // Gives the detail of the first entry in the role's list, or undefined where there is none.
  const pending = async (as: string) => {
    const [entry] = (await call(as, 'GET /business/approval/getApprovalList?type=3')).rows
    return entry && (await call(as, `GET /business/approval/getApprovalDetail?itemId=${entry.itemId}`)).data
  }
  const { approvalId } = await pending('region')
  // Both approvers decide on the same `approvalId`, so the server has to tell from the role whose
  // turn it is. The deputy manager is refused before the region has decided, and again after
  // deciding once.
  const decide = (as: string) =>
    call(as, 'PUT /opproduct/opform/approval', { approvalId, status: '1', remark: null })
  await expect(decide('deputy_manager')).rejects.toThrow('没有待您审批的记录')
  await decide('region')
  await decide('deputy_manager')
  expect(await pending('deputy_manager')).toMatchObject({ itemStatus: '1' })
  await expect(decide('deputy_manager')).rejects.toThrow('没有待您审批的记录')
})

test.each([
  ['customer', true],
  ['region', true],
  ['customer_check', false],
  ['service', false],
])('%s is told prices: %s', async (as, isTold) => {
  // Searches the whole answer as text, so a price is found at whatever depth it stands. A role
  // with rights must find one in all three answers, the others in none.
  for (const url of ['/app/productById?id=1', '/app/hometoprodList', '/app/getRecommendListPage'])
    expect(/saleCost|rangePrice|promotionPrice/.test(JSON.stringify(await call(as, `GET ${url}`)))).toBe(
      isTold,
    )
})

test('nobody but staff is told what goods cost, not even in the texts that records hold', async () => {
  // Records can hold JSON as a text inside the JSON. Field names survive that nesting, so a search
  // in the text finds them where a look at the properties would not.
  const tellsCosts = async (as: string, url: string) =>
    /normCost|rateProfit|promotionProfit/i.test(JSON.stringify(await call(as, `GET ${url}`)))
  for (const [as, url] of [
    ['customer', '/app/productById?id=1'],
    ['customer', '/opproduct/oporder/2002'],
    ['customer', '/opproduct/ordermaintenance/461'],
    ['service', '/bid/bidorder/463'],
  ] as const) {
    // The address stands beside the result so that a failure shows which one it was.
    expect([url, await tellsCosts(as, url)]).toEqual([url, false])
    // Proves that the record does hold costs. Without this, an answer that is empty or has other
    // fields would pass the check above.
    expect([url, await tellsCosts('region', url)]).toEqual([url, true])
  }
})
