/*
 * Plays the life of work on site against a simulated server, one request after another and each
 * under a named role. Two helpers carry the longer cases: one dispatches a project and lets a
 * party take it, and its result feeds the other, which awards the work and collects both
 * agreements. After that the cases move orders on by status and read them back through lists of
 * different roles. The later cases check visibility, refusals and hidden prices. Ids such as 4031
 * or 4481 belong to the data the server starts with, so changing that data changes these
 * expectations.
 */
import { beforeEach, expect, test } from 'vitest'
import { startServer, type Row } from '../server'

/**
 * Assigned anew before each test, so the helpers below have to read it when they run; a copy taken
 * while the module loads would be undefined.
 */
let call: ReturnType<typeof startServer>
beforeEach(() => {
  call = startServer()
})

/**
 * Keeps the order of the rows, so comparisons with toEqual check the order and the length of a
 * list as well as its ids.
 */
const idsIn = async (as: string, url: string) => (await call.rows(as, url)).map(({ id }) => id)
/**
 * Both addresses end in an open parameter. A caller puts its value first and further filters after
 * it: `${dispatched}1&statusType=5` asks for projectTypeType=1 and statusType=5.
 */
const dispatched = '/bid/bidorder/list?typeDispatch=2&projectTypeType='
const taken = '/bid/bidordersub/list?typeDispatch=2&projectTypeType='

/** Sends a project's work to a party, which takes it at the guide price. */
async function dispatchAndTake(projectId: number, as: string, party: object) {
  // Only a project in this list can be dispatched here. If the id is not in it, find gives
  // undefined and the destructuring on the next line throws, so the caller fails before anything
  // is sent.
  const { data } = await call('project', 'GET /bid/bidorder/project')
  const { draftData, ...project } = data.find((one: Row) => one.projectId === projectId)
  await call('project', 'POST /bid/bidorder/dispatch', {
    id: null,
    projectId,
    projectName: project.projectName,
    zbData: draftData,
    zbzdjPrice: 900,
    zbdxData: JSON.stringify([party]),
    nodeSelect: '[]',
    status: '1',
  })
  // The party looks the work up by project name and takes the first row. The name is encoded
  // because it is Chinese text inside a query string.
  const [sub] = await call.rows(
    as,
    `${taken}1&statusType=3&projectName=${encodeURIComponent(project.projectName)}`,
  )
  // The whole row goes back with the prices and the signature laid over it. The row returned
  // afterwards is the one read before this call, so it still holds the earlier prices; award needs
  // only its id and bidOrderId.
  await call(as, 'PUT /bid/bidordersub/callback', { ...sub, hbPrice: 900, hzjPrice: 900, qianming: 'data:,' })
  return sub!
}

/**
 * Takes the row from dispatchAndTake: its id names the party's offer, its bidOrderId the dispatch
 * being decided. The region has to agree before the deputy manager, and both find the matter by
 * the project name followed by 定标.
 */
async function award(projectName: string, { id, bidOrderId }: Row) {
  const sent = { id: bidOrderId, bidOrderSub: id, payWay: '1', userId: 106, totalPrice: '880.5' }
  // Written after the spread, undefined replaces the '1', so this request differs from the valid
  // one in the settlement method alone. Its refusal is awaited before the valid request is sent,
  // which keeps the two from overlapping.
  const unsettled = call('project', 'PUT /bid/bidorder/evaluation', { ...sent, payWay: undefined })
  await expect(unsettled).rejects.toThrow('请选择结算方式')
  await call('project', 'PUT /bid/bidorder/evaluation', sent)
  await call.agree('region', `${projectName}定标`, '/bid/bidorder', 109)
  await call.agree('deputy_manager', `${projectName}定标`, '/bid/bidorder')
}

test('a repair goes out, is awarded, done in agreed steps and accepted', async () => {
  const sub = await dispatchAndTake(432, 'service', { type: '1', typeId: 701 })
  await award('玻璃门维修', sub)
  const [order] = await call.rows('service', '/spot/spotorder/listWorker?projectId=432')
  expect(order).toMatchObject({ wxStatus: '7', authorityType: '3', constructionStatus: '1' })
  // The party offered the work for 900.
  expect(order!.contractAmount).toBe(880.5)
  const { id } = order!

  await call('common_worker', 'POST /spot/spotorderwork', { spotOrderId: id, position: '技工', work: '木工' })
  // The worker's side of the order. The customer's confirmations go through another address and
  // carry no status, only the id.
  const step = (wxStatus: string, more: object = {}) =>
    call('common_worker', 'PUT /spot/spotorder/worker', { id, wxStatus, ...more })
  await step('2', { kfqryyTime: '2026-12-28 09:00:00' })
  // After the appointment the worker cannot go on alone: '8' is refused until the customer has
  // confirmed, and the party cannot confirm in the customer's place. The same step succeeds three
  // lines later.
  await expect(step('8')).rejects.toThrow('当前状态不能操作')
  await expect(call('service', 'PUT /spot/spotorder/cus', { id })).rejects.toThrow('当前状态不能操作')
  await call('customer', 'PUT /spot/spotorder/cus', { id })
  await step('8')
  expect((await call('project', 'GET /business/project/detail/432')).data.status).toBe('1')
  // Handing in the work with a photo does not finish the project. Its status was '1' before this
  // and becomes '2' once the customer has confirmed a second time.
  await step('4', { ysImgs: '/a.jpg' })
  await call('customer', 'PUT /spot/spotorder/cus', { id })

  const upstream = await call.rows('customer', '/spot/spotorder/list3?projectType=0&constructionStatus=3')
  expect(upstream.map(({ projectId }) => projectId)).toContain(432)
  expect((await call('project', 'GET /business/project/detail/432')).data.status).toBe('2')
})

test('a repair that was given back can be dispatched anew, under the same upstream order', async () => {
  // Giving the order back with a reason is what returns project 447 to the dispatch list; the
  // second dispatch below starts from there.
  await call('common_worker', 'PUT /spot/spotorder/worker', {
    id: 4471,
    wxStatus: '10',
    sftdReason: '缺配件',
  })
  expect(await idsIn('project', `${dispatched}1&statusType=5`)).toContain(447)
  const sub = await dispatchAndTake(447, 'common_worker', { type: '3', typeId: 721 })
  await award('插座无电', sub)
  // Both orders hang under upstream order 4470. The new one, of type '3', comes first, and the one
  // given back stays below it with status '10', so nothing is overwritten.
  const below = await call.rows('project', '/spot/spotorder/listxy?idQuery=4470')
  expect(below.map(({ type, wxStatus }) => [type, wxStatus])).toEqual([
    ['3', '7'],
    ['2', '10'],
  ])
  // Nobody has to bind the worker who has taken it.
  const spotOrderId = below[0]!.id
  expect(await idsIn('common_worker', '/spot/spotorder/listWorkerSginIn')).toContain(spotOrderId)
  await call('common_worker', 'POST /spot/worksignin', { spotOrderId, type: '1', clockImg: '/a.jpg' })
})

test('an award that comes later leaves running and accepted work as it is', async () => {
  const service = { type: '1', typeId: 701 }
  // Reads the first order of type 1 for a project and throws if there is none, so a missing order
  // cannot pass for an unchanged one.
  const stateOf = async (id: number) =>
    (await call.rows('project', `/spot/spotorder/list?type=1&projectId=${id}`))[0]!.constructionStatus
  await award('总部三层改造', await dispatchAndTake(408, 'service', service))
  expect(await stateOf(408)).toBe('2')

  const late = await dispatchAndTake(448, 'service', service)
  // Here the work is handed in and accepted between the taking and the award. The state is
  // therefore '3' before the award, and the last line proves that the award does not set it back.
  await call('common_worker', 'PUT /spot/spotorder/worker', { id: 4481, wxStatus: '4', ysImgs: '/a.jpg' })
  await call('customer', 'PUT /spot/spotorder/cus', { id: 4481 })
  expect(await stateOf(448)).toBe('3')
  await award('风机漏水', late)
  expect(await stateOf(448)).toBe('3')
})

test('maintenance goes to several parties, who quote once they are confirmed', async () => {
  const offers = await call.rows('project', '/bid/bidordersub/list2?bidOrderId=464&statusType=4')
  // Unlike the single award, this takes a list: the first two offers of dispatch 464, each with
  // the same id and its own bidOrderSub. Both then appear as quotations with flag '0'.
  await call(
    'project',
    'PUT /bid/bidorder/evaluation2',
    offers.slice(0, 2).map((sub) => ({ id: 464, bidOrderSub: sub.id })),
  )
  const quotations = async () => await call.rows('project', '/bid/bidordersub/list4?bidOrderId=464')
  expect((await quotations()).map(({ wbAuditFlag }) => wbAuditFlag)).toEqual(['0', '0'])

  const quote = { id: 4641, wbPrice: 480, wbAuditFlag: '1' }
  await call('service', 'PUT /bid/bidordersub', quote)
  // The identical quotation is refused the second time because the first has already moved it out
  // of the state that allows quoting. Approval and the area's agreement then take the flag to '3'.
  await expect(call('service', 'PUT /bid/bidordersub', quote)).rejects.toThrow('当前状态不能报价')
  await call('project', 'PUT /bid/bidordersub/offerApproval', { id: 4641, userId: 107 })
  await call.agree('area', '会客区改造维保报价：上海安达机电工程有限公司', '/bid/bidordersub', 106)
  expect((await quotations()).find(({ id }) => id === 4641)!.wbAuditFlag).toBe('3')
})

test('who sees which work on site', async () => {
  // Exact lists: one row too many fails as surely as one too few. The last two expect empty lists,
  // not refusals.
  expect(await idsIn('service', `${taken}1&statusType=3`)).toEqual([4031])
  expect(await idsIn('supplier_max', '/spot/spotorder/list?projectType=1')).toEqual([4072])
  expect(await idsIn('common_worker', '/spot/spotorder/listWorkerSginIn?projectType=1')).toEqual([4081])
  expect(await idsIn('customer', '/spot/spotorder/list3?constructionStatus=5')).toEqual([4290, 4390])
  expect(await idsIn('project', '/spot/spotorder/list?projectName=启明')).toEqual([])
  expect(await idsIn('project', '/spot/spotorderwork/list')).toEqual([])
})

// Outsiders are told that the record does not exist, while the service role is refused for a
// missing choice or an unsuitable state. GET rows send undefined as their body.
test.each<[as: string, request: string, sent: object | undefined, refusal: string]>([
  ['newcomer', 'GET /bid/bidorder/403', undefined, '派单不存在'],
  ['supplier_max', 'GET /bid/bidordersub/4031', undefined, '工单不存在'],
  ['supplier_max', 'PUT /bid/bidordersub/callback', { id: 4031, hbPrice: 1, qianming: 'x' }, '工单不存在'],
  ['supplier_max', 'PUT /bid/bidorder/failSoldAuctionByUser', { id: 403 }, '派单不存在'],
  ['service', 'POST /bid/bidorder/dispatch', { projectId: 432 }, '请选择项目'],
  ['service', 'PUT /bid/bidorder/failSoldAuction', { id: 404 }, '当前状态不能操作'],
  ['service', 'PUT /bid/bidorder/evaluation', { id: 404, bidOrderSub: 4041 }, '当前状态不能定标'],
])('to %s, who has no part in it, %s is refused', async (as, request, sent, refusal) => {
  await expect(call(as, request, sent)).rejects.toThrow(refusal)
})

test('only those who have to do with an order read what was selected for it, and nobody there what it costs', async () => {
  // The selection arrives as JSON text inside the answer, so it is parsed before its keys can be
  // examined.
  const selected = async (as: string, id: number) =>
    JSON.parse((await call(as, `GET /bid/bidorder/getDetailBySpotOrderId/${id}`)).data.zbData)
  for (const as of ['newcomer', 'customer_new', 'supplier_max'])
    await expect(selected(as, 4081)).rejects.toThrow('现场订单不存在')
  // A worker with the code of an order studies it before the binding.
  for (const [as, id] of [
    ['customer', 4080],
    ['service', 4081],
    ['worker_new', 4081],
  ] as const)
    expect(Object.keys(await selected(as, id))).toEqual(expect.not.arrayContaining(['nkFeeList']))
  await expect(call('newcomer', 'GET /bid/bidorder/hbData/407')).rejects.toThrow('派单不存在')
})

test('what a party is paid is read by it and the project group alone', async () => {
  // The order must be in the list for each role, or reading its amount throws. A hidden price is
  // thus an empty string on a visible order, not a missing row.
  const priceFor = async (as: string, id: number) =>
    (await call.rows(as, '/spot/spotorder/list')).find((one) => one.id === id)!.contractAmount
  for (const as of ['service', 'project']) expect(await priceFor(as, 4481)).toBe(1528.18)
  // The customer, and a worker of the party.
  for (const as of ['customer', 'common_worker']) expect(await priceFor(as, 4481)).toBe('')
  expect(await priceFor('customer', 4480)).toBe(2616)
})
