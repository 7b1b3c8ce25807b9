/*
 * Checks how maintenance is asked for, for goods of an order or for a project as a whole, and how
 * a request is dispatched or deleted. The screen tests replace what the server says about an order
 * and then look at screen.changes(), so a refusal counts only if nothing was sent. The last test
 * leaves the client out and calls the server's addresses one after another; its later steps need
 * the records made by the earlier ones.
 */
import { expect, test } from 'vitest'
import { openScreen } from '../openScreen'
import { startServer } from '../server'

/** The real order, with a second line at its first address and a second address. */
async function widerOrder() {
  const { data } = await startServer()('project', 'GET /opproduct/oporder/2007')
  const [first] = data.orderSubList
  // Copies the first line under a new id, so the four lines differ only in the number by which the
  // test recognises them.
  const line = (id: number) => ({ ...first.orderSubDetailList[0], id })
  return {
    ...data,
    orderSubList: [
      { ...first, orderSubDetailList: [line(1), line(2), line(3)] },
      { ...first, id: 2, customerAddress: '南京西路1266号', directorId: 109, orderSubDetailList: [line(4)] },
    ],
  }
}

// Ticks are positions over both addresses, so 0 to 2 stand for the goods 1 to 3 and position 3 for
// good 4. In the last row 3 is ticked before 1, yet the goods come in the order's own sequence,
// and street and director are those of the first address that has a ticked good.
test.each([
  ['first', [0, 2], [[1, 3]], '世纪大道100号', 108],
  ['second', [3], [[4]], '南京西路1266号', 109],
  ['first and second', [3, 1], [[2], [4]], '世纪大道100号', 108],
])('goods at the %s address are asked to be maintained', async (_, ticked, goods, street, directorId) => {
  const order = await widerOrder()
  const screen = await openScreen('/design/oporder/detailsWb?id=2007', {
    as: 'customer',
    answer: ({ method, url }) =>
      method === 'GET' && url === '/opproduct/oporder/2007'
        ? Response.json({ code: 200, data: order })
        : undefined,
  })
  const tick = async (index: number) => {
    screen.all('[role=checkbox]')[index]!.click()
    await screen.settled()
  }
  // With nothing ticked the tap must end in a message and send nothing, so the request read
  // further down is the first change of all.
  await screen.tap('维保')
  expect(screen.text()).toContain('请选择产品信息')
  expect(screen.changes()).toEqual([])

  for (const index of ticked) await tick(index)
  await screen.fill('请输入内容', '响声很大')
  await screen.tap('维保')
  const [request] = screen.changes()
  expect(request).toMatchObject({
    url: '/opproduct/ordermaintenance',
    body: {
      orderId: 2007,
      orderCode: order.code,
      bxReason: '响声很大',
      orderAddress: expect.stringContaining(street),
      directorId,
    },
  })
  // The order travels as JSON text inside the body and needs parsing of its own. It keeps only the
  // ticked goods, and an address without any is left out: position 3 alone gives [[4]], not [[],
  // [4]].
  const snapshot = JSON.parse((request!.body as { zbData2: string }).zbData2) as typeof order
  expect(
    snapshot.orderSubList.map(({ orderSubDetailList }: { orderSubDetailList: { id: number }[] }) =>
      orderSubDetailList.map(({ id }) => id),
    ),
  ).toEqual(goods)
})

test('goods whose warranty has ended are not asked to be maintained', async () => {
  const order = { ...(await widerOrder()), maintenance: false }
  const screen = await openScreen('/design/oporder/detailsWb?id=2007', {
    as: 'customer',
    answer: ({ url }) =>
      url === '/opproduct/oporder/2007' ? Response.json({ code: 200, data: order }) : undefined,
  })
  // A good is ticked first, so that the missing selection cannot be the reason why nothing is
  // sent.
  screen.all('[role=checkbox]')[0]!.click()
  await screen.tap('已过维保期')
  expect(screen.changes()).toEqual([])
})

test('a project is maintained as a whole, or by the goods of the order behind it', async () => {
  const screen = await openScreen('/design/ordermaintenance/index', { as: 'project' })
  await screen.tap('新增')
  await screen.tap('已过维保期')
  expect(screen.text()).toContain('项目不能为空')

  const pick = async (name: string) => {
    await screen.tap('项目')
    await screen.tap(name)
    await screen.tap('确认')
  }
  // This project has an order behind it, so its addresses appear and goods must be chosen before
  // anything is sent.
  await pick('洗手台维修')
  expect(screen.text()).toContain('地址信息')
  await screen.tap('维保')
  expect(screen.text()).toContain('请选择产品信息')

  await pick('旧办公区拆改')
  await screen.tap('已过维保期')
  expect(screen.changes()).toEqual([])

  // No order stands behind this one: the addresses of the earlier choice are gone, and the request
  // goes to add2 without goods. As the list of changes must have exactly one entry, it also covers
  // the refused attempts before.
  await pick('会客区改造')
  expect(screen.text()).not.toContain('地址信息')
  await screen.fill('报修原因：', '灯不亮')
  await screen.tap('维保')
  expect(screen.changes()).toMatchObject([
    {
      url: '/opproduct/ordermaintenance/add2',
      body: { projectId: 428, projectName: '会客区改造', bxReason: '灯不亮' },
    },
  ])
  expect(screen.text()).not.toContain('添加维保订单')
  // Looks the first row up at each call, since the list may have been drawn anew in between.
  const newest = () => screen.all('.row')[0]!.textContent
  for (const text of ['会客区改造', '待维保']) expect(newest()).toContain(text)

  await screen.tap('删除')
  await screen.tap('取消')
  expect(newest()).toContain('待维保')
  await screen.tap('删除')
  await screen.tap('确定')
  expect(screen.changes().at(-1)!.url).toBe('/opproduct/ordermaintenance/470')
})

test.each([
  ['is refused', { code: 500, msg: '服务繁忙' }],
  ['has no rows', { code: 200 }],
])(
  'a project whose order could not be read, as the answer %s, is not maintained as a whole',
  async (_, reply) => {
    // As long as the order is unknown, the project must not pass for one without an order, or it
    // would be sent as a whole. Both a refusal and an answer without rows count as unknown.
    let isDown = true
    const screen = await openScreen('/design/ordermaintenance/index', {
      as: 'project',
      answer: ({ url }) =>
        isDown && url.startsWith('/opproduct/oporder/') ? Response.json(reply) : undefined,
    })
    await screen.tap('新增')
    await screen.tap('项目')
    await screen.tap('洗手台维修')
    await screen.tap('确认')
    await screen.tap('维保')
    expect(screen.changes()).toEqual([])

    isDown = false
    // The same button reads the order again; now that it is there, the client asks for goods
    // instead of sending.
    await screen.tap('维保')
    expect(screen.text()).toContain('请选择产品信息')
    expect(screen.changes()).toEqual([])
  },
)

test('a request is dispatched, or taken back until then', async () => {
  const call = startServer()
  const resource = '/opproduct/ordermaintenance'
  const { data: order } = await call('customer', 'GET /opproduct/oporder/2007')
  await call('customer', `POST ${resource}`, {
    orderId: 2007,
    zbData2: JSON.stringify(order),
    bxReason: '漏水',
  })
  await call('project', `POST ${resource}/add2`, { projectId: 428 })
  // The same call that works for project 428 as project staff is refused to the customer for these
  // two.
  for (const projectId of [410, 408])
    await expect(call('customer', `POST ${resource}/add2`, { projectId })).rejects.toThrow('项目不存在')
  await expect(call('customer', `POST ${resource}`, { orderId: 2004 })).rejects.toThrow('已过维保期')
  // Another customer's order and request are reported as not existing, while the customer's own
  // request, once dispatched, is refused with that reason.
  await expect(call('customer_check', `POST ${resource}`, { orderId: 2007 })).rejects.toThrow('订单不存在')
  await expect(call('customer_check', `DELETE ${resource}/461`)).rejects.toThrow('记录不存在')
  await expect(call('customer', `DELETE ${resource}/463`)).rejects.toThrow('已派单')

  // The newest comes first, so the request for the project, made last, leads; type 2 marks a whole
  // project and type 1 the goods of an order.
  const [ofProject, ofOrder] = (await call('project', `GET ${resource}/listAll`)).rows
  expect([ofProject.projectType, ofOrder.projectType]).toEqual(['2', '1'])
  await call('project', 'POST /bid/bidorder/dispatch', {
    orderMaintenanceId: ofOrder.id,
    projectType: '2',
    type: '1',
    zbdxData: JSON.stringify([{ type: '1', typeId: 701 }]),
  })
  // Dispatching locks only the request it names: this one can no longer be deleted, the one for
  // the project still can.
  await expect(call('customer', `DELETE ${resource}/${ofOrder.id}`)).rejects.toThrow('已派单')
  await call('customer', `DELETE ${resource}/${ofProject.id}`)
  // 466 was dispatched, and that cancelled.
  await call('customer', `DELETE ${resource}/466`)
  const { rows } = await call('customer', `GET ${resource}/list`)
  // The request sent no project name, so the one in the list was added by the server.
  expect(rows[0]).toMatchObject({ id: ofOrder.id, status: '2', bxReason: '漏水', projectName: '洗手台维修' })
  expect(rows.map(({ id }: { id: number }) => id)).not.toContain(466)
})
