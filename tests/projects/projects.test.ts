/*
 * Checks the way of a project from the quote of an inquiry to the care after its end, by calling
 * the test server in different roles. Each test starts a server of its own, so the records that
 * one test changes do not reach the next. A call names a role, a method with its path, and a body.
 * A refused call rejects, so a step without an expectation still fails its test when it is turned
 * down. Approvals go through decide, and quote joins two of them into the starting point of
 * several tests.
 */
import { expect, test } from 'vitest'
import type { Fee } from '@/api/feeApi'
import { startServer } from '../server'

type Call = ReturnType<typeof startServer>

/** Answers what waits for the approver under a name. */
async function decide(call: Call, as: string, resource: string, name: string, answer: object) {
  // Up to 100 rows are asked for, so that the item is not missed because it stands on a later
  // page.
  const { rows } = await call(as, 'GET /business/approval/getApprovalList?pageSize=100')
  // Only an item with itemStatus '0' counts, as one that is answered already may bear the same
  // name. When there is none, find gives undefined and the destructuring throws, which ends the
  // test here.
  const { itemId } = rows.find(
    (row: { name: string; itemStatus: string }) => row.name === name && row.itemStatus === '0',
  )
  // The key decides, not its value: { remark: '工期不足' } goes to the path ending in Disagree, while
  // {} and { userId: 109 } go to the one ending in Agree.
  const verb = 'remark' in answer ? 'Disagree' : 'Agree'
  await call(as, `POST ${resource}${verb}`, { itemId, ...answer })
}

/**
 * Offers 5600 for inquiry 8 and has the offer agreed to twice. The order counts: the deputy
 * manager's item is looked up under the same name once the region has agreed and named user 109.
 */
async function quote(call: Call) {
  await call('project', 'PUT /business/service/offerPriceApproval', { orderId: 8, userId: 106, price: 5600 })
  await decide(call, 'region', '/business/service/serviceApprovalItem', '茶水间翻新报价', { userId: 109 })
  await decide(call, 'deputy_manager', '/business/service/serviceApprovalItem', '茶水间翻新报价', {})
}
const inquiry = async (call: Call) => (await call('project', 'GET /business/service/8')).data
const offered = async (call: Call, as = 'project') =>
  (await call(as, 'GET /bid/bidorder/project')).data.map((one: { projectName: string }) => one.projectName)

test('an agreed quote is set up as a project, which can be dispatched once that is agreed to', async () => {
  const call = startServer()
  await quote(call)
  expect(await inquiry(call)).toMatchObject({ status: '2' })
  expect(await offered(call)).not.toContain('茶水间翻新')

  // No request of the test opens this item: it waits for the region as soon as the quote is agreed
  // to.
  await decide(call, 'region', '/business/project-gz/approvalItem', '茶水间翻新立项', { userId: 111 })
  await decide(call, 'new_media', '/business/project-gz/approvalItem', '茶水间翻新立项', {})
  expect(await inquiry(call)).toMatchObject({ status: '3' })
  const { data } = await call('project', 'GET /bid/bidorder/project')
  // The new project is expected in the first place of the list.
  expect(data[0]).toMatchObject({ projectName: '茶水间翻新', contractAmount: 6789.34, status: '0' })
  expect(JSON.parse(data[0].draftData).nkFeeListVoList[0].nkFeeList[0].itemName).toBe('茶水间翻新')
})

test('a project is planned with the profit of its quote', async () => {
  const call = startServer()
  await quote(call)
  const { rows } = await call('region', 'GET /business/approval/getApprovalList')
  const { itemId } = rows.find(({ name }: { name: string }) => name === '茶水间翻新立项')
  const { data } = await call('region', `GET /business/approval/getApprovalDetail?itemId=${itemId}`)
  // The approval carries its project and costs as a JSON string, so the plan can be read before
  // anyone agrees to it.
  const { project, nkFeeList } = JSON.parse(data.attach)
  expect(project).toMatchObject({ nkRate: 20, nkTotalPrice: nkFeeList[0].price })
})

test('an agreed change of the costs lowers the margin by what it adds', async () => {
  const call = startServer()
  const read = async () =>
    (await call('region', 'GET /business/project-cost/getProjectCostFromDraftData/408')).data
  // Works out the margin in percent from the plan, to hold it against the stored nkRate. Of each
  // list only the first fee, its root, is added up. With 1000 to settle and 800 planned it gives
  // 20.
  const marginOf = async ({ nkFeeListVoList }: { nkFeeListVoList: { nkFeeList: Fee[] }[] }) => {
    const [order] = (await call('project', 'GET /contract/ctorderaccount/listXmz?ctOrderId=408')).rows
    const planned = nkFeeListVoList.reduce((sum, { nkFeeList: [root] }) => sum + root!.priceChange!, 0)
    return (100 * (order.settleAmount - planned)) / order.settleAmount
  }
  // Has to be read before the approval, which changes the same project.
  const before = await read()
  const name = '总部三层改造内控成本变更'
  await decide(call, 'region', '/business/project-cost/approvalItem', name, { userId: 109 })
  await decide(call, 'deputy_manager', '/business/project-cost/approvalItem', name, {})
  const after = await read()
  expect(after.project.nkTotalPrice - before.project.nkTotalPrice).toBeCloseTo(10495)
  // The second argument is a number of digits: 1 allows a difference below 0.05, while the default
  // of 2 above allows one below 0.005.
  expect(after.project.nkRate).toBeCloseTo(await marginOf(after), 1)
  expect(before.project.nkRate - after.project.nkRate).toBeCloseTo(2, 1)
})

test('a refused set-up gives the inquiry back to its project group', async () => {
  const call = startServer()
  await quote(call)
  await decide(call, 'region', '/business/project-gz/approvalItem', '茶水间翻新立项', { remark: '工期不足' })
  expect(await inquiry(call)).toMatchObject({ status: '1', handleNode: '1' })
  // Has no expectation of its own: if the inquiry could not be quoted a second time, a call in
  // here would reject.
  await quote(call)
})

test('staff see the projects of their group, partners where they work, a customer their own without the costs', async () => {
  const call = startServer()
  expect(await offered(call)).not.toContain('启明机房整改')
  expect(await offered(call, 'region')).toContain('启明机房整改')
  // A project that a role may not see is answered as if it did not exist, not as a lack of
  // permission.
  await expect(call('customer', 'GET /business/project/detail/410')).rejects.toThrow('项目不存在')
  expect(
    (await call('common_worker', 'GET /business/project/detail/408')).data.contractAmount,
  ).toBeUndefined()
  // Here the project can be read, and just its amount is left out.
  const { data: booked } = await call('service', 'GET /spot/spotordermaterialcontrol/project/408')
  expect(booked).toMatchObject({ projectName: '总部三层改造' })
  expect(booked.contractAmount).toBeUndefined()
  await expect(call('supplier_max', 'GET /business/project/detail/402')).rejects.toThrow('项目不存在')
  const { data } = await call('customer', 'GET /business/project-gz/getProjectGZFromDraftData/408')
  expect(data.project.projectName).toBe('总部三层改造')
  expect(data.nkFeeList).toBeUndefined()
  const { data: followed } = await call('customer', 'GET /spot/spotordermaterialcontrol/project/408')
  // Comparing the whole list of keys lets no other part of the draft through, so costs that slip
  // in under a new name are noticed too.
  expect(Object.keys(JSON.parse(followed.draftData))).toEqual(['nodeSelectList'])
})

test('only the customer says how a plan for looking after a project went', async () => {
  const call = startServer()
  const answer = (as: string) =>
    call(as, 'PUT /business/busprojectaftersalesplan/edit2', { id: 3, feedback: '处理及时' })
  // The refused roles come first, while the plan still waits for its feedback. Once the customer
  // has answered, a second answer is turned down for another reason.
  for (const as of ['project', 'customer_service', 'service', 'customer_new'])
    await expect(answer(as)).rejects.toThrow('没有权限')
  await answer('customer')
  await expect(answer('customer')).rejects.toThrow('您已反馈')
})

test('whoever looks after a project plans it, and starts and ends each plan once', async () => {
  const call = startServer()
  const plans = '/business/busprojectaftersalesplan'
  const add = (as: string, projectId: number) =>
    call(as, `POST ${plans}`, { projectId, plan: '滤网清洗', planTime: '2027-01-20 10:00:00' })
  // Moves plan 1 on: typeTime '1' starts it and '2' ends it.
  const change = (as: string, typeTime: string) =>
    call(as, `PUT ${plans}`, { id: 1, typeTime, file: 'a.pdf' })

  await expect(add('customer', 428)).rejects.toThrow('没有权限')
  // This one has not been handed over yet.
  await expect(add('project', 424)).rejects.toThrow('没有权限')
  await add('project', 428)

  await expect(change('customer', '1')).rejects.toThrow('没有权限')
  // An end without a start is refused, which has to be tried before the loop starts the plan.
  await expect(change('project', '2')).rejects.toThrow('当前状态')
  for (const typeTime of ['1', '2']) {
    await change('project', typeTime)
    // Repeats the step that has just succeeded, so '1' is refused while the plan runs and '2'
    // after it has ended.
    await expect(change('project', typeTime)).rejects.toThrow('当前状态')
  }
})

test('a finished project is agreed to, handed over, and given back or taken by its new group', async () => {
  const call = startServer()
  const resource = '/business/project-gz'
  const waiting = async (as: string, tab: number) =>
    (await call(as, `GET ${resource}/shlist?shTypeQuery=${tab}&pageSize=50`)).rows.map(
      (row: { projectId: number }) => row.projectId,
    )
  const handOver = { projectId: 420, regionDeptId: 200, areaDeptId: 201, directorId: 108 }

  const submission = { projectId: 420, userId: 111 }
  // The wrong role is told about the state here, not about a missing permission. Only the call by
  // customer_service after it goes through.
  await expect(call('region', `PUT ${resource}/offerApproval`, submission)).rejects.toThrow('当前状态')
  await call('customer_service', `PUT ${resource}/offerApproval`, submission)
  // Handing over has to wait until the submission is agreed to, though the role is the right one.
  await expect(call('customer_service', `POST ${resource}/distribution`, handOver)).rejects.toThrow(
    '当前状态',
  )
  await decide(call, 'new_media', `${resource}/approvalItem`, '卫生间改造售后立项', {})
  await expect(call('region', `POST ${resource}/distribution`, handOver)).rejects.toThrow('当前状态')
  await call('customer_service', `POST ${resource}/distribution`, handOver)
  expect(await waiting('project', 2)).toContain(420)
  // Whoever hands a project over can neither take it nor give it back in place of the new group.
  for (const step of ['confirmbution', 'returnbution'])
    await expect(call('customer_service', `POST ${resource}/${step}`, { projectId: 420 })).rejects.toThrow(
      '当前状态',
    )
  await call('project', `POST ${resource}/returnbution`, { projectId: 420 })
  // The same hand-over is accepted again, because the project was given back in between.
  await call('customer_service', `POST ${resource}/distribution`, handOver)
  await call('project', `POST ${resource}/confirmbution`, { projectId: 420 })
  expect(await waiting('customer', 3)).toContain(420)
  // An exact list: project 420 must not turn up under this tab, too.
  expect(await waiting('customer', 4)).toEqual([429])
})
