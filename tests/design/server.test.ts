/*
 * Leads one order through the test server, with each step depending on the state the one before
 * has left: placed, dispatched, returned, dispatched again, delivered, passed, evaluated and
 * billed. The first argument of `call` is the role that asks. Refusals are checked along the way,
 * since they keep a step from being taken twice or by the wrong role.
 */
import { expect, it } from 'vitest'
import { startServer } from '../server'

/**
 * The area of 120 belongs to the second band only. Both bands are sent so that the test can see
 * which of them the server keeps.
 */
const draft = {
  name: '休息区效果图',
  address: '世纪大道100号',
  buildContent: '换灯',
  mainData: '120 平方米',
  type: 1,
  status: 1,
  totalPrice: 1400,
  busDesignOrderServiceMoreList: [],
  designedList: [
    {
      area: '120',
      selectedOptions: [
        {
          id: 121,
          name: '空间效果图',
          busDesignCategoryCostList: [
            { startArea: 0, endArea: 100, period: 3, cost: 300 },
            { startArea: 100, endArea: 500, period: 5, cost: 280 },
          ],
        },
      ],
    },
  ],
}

it('takes an order from the project group to the designer and back', async () => {
  const call = startServer()
  await call('project', 'POST /design/app/order/addBusDesignOrder', draft)
  const [order] = (await call('new_media', 'GET /design/app/order/taskPlaza')).rows
  expect(order).toMatchObject({ name: '休息区效果图', status: '1', categoryName: '空间效果图' })
  // Of the two bands only the one with a period of 5 is left, as it covers 120. The server has
  // also added the oneLvId, which the draft lacks.
  expect(order.designedList).toMatchObject([
    { oneLvId: 1, area: '120', busDesignCategoryCostList: [{ period: 5 }] },
  ])
  const { id } = order
  const statusNow = async () => (await call('project', `GET /design/order/${id}`)).data.status

  const [{ userId }] = (await call('new_media', 'GET /system/app/user/getDesignerList')).data
  const dispatch = { orderId: id, designUserId: userId, time: '2026-12-30' }
  await call('new_media', 'POST /design/app/orderDispatch/paidan', dispatch)
  // An order has one designer at a time: a second dispatch fails until a return has been agreed
  // to.
  await expect(call('new_media', 'POST /design/app/orderDispatch/paidan', dispatch)).rejects.toThrow('已派单')
  await expect(
    call('project', 'POST /design/app/order/editOrder', { ...draft, id, status: 0 }),
  ).rejects.toThrow('不能修改')

  await call('design', 'POST /design/app/orderSale/returnOrder', { orderId: id, reason: '排期已满' })
  const drawnBy = (job: number) => call.rows('project', `/design/order/list?name=&job=${job}`)
  expect([(await drawnBy(1)).length > 0, await drawnBy(2)]).toEqual([true, []])

  const [request] = (await call('new_media', 'GET /design/orderSale/orderSaleList')).rows
  // `id` is the order and `orderSaleId` the request to return it. The decision below has to name
  // the latter.
  expect(request).toMatchObject({ id, saleStatus: '1', status: '2' })
  await call('new_media', 'PUT /design/orderSale', { id: request.orderSaleId, status: '2' })
  // Agreeing takes the order away from the designer, who no longer finds it, and only then can it
  // be dispatched again.
  await expect(call('design', `GET /design/app/order/${id}`)).rejects.toThrow('不存在')
  await call('new_media', 'POST /design/app/orderDispatch/paidan', dispatch)

  await call('design', 'POST /design/app/orderSale/returnOrder', { orderId: id, reason: '缺少图纸' })
  // The project group decides on its own orders, and nobody else's.
  const [own] = (await call('project', 'GET /design/orderSale/orderSaleList')).rows
  await expect(
    call('finance_affairs', 'PUT /design/orderSale', { id: own.orderSaleId, status: '3' }),
  ).rejects.toThrow('没有权限')
  await call('project', 'PUT /design/orderSale', { id: own.orderSaleId, status: '3' })
  // While a request is pending the status is '2'. Refusing it brings back '1' and leaves the order
  // with the designer, who goes on to deliver.
  expect(await statusNow()).toBe('1')

  const drawings = [{ orderId: id, categoryId: 121, type: 1, url: 'https://files.test/1.png' }]
  const deliver = () => call('design', 'POST /design/app/orderReply/addReplyList', drawings)
  await deliver()
  expect(await statusNow()).toBe('6')
  await call('project', 'POST /design/order/projectSubmitPredictCompleteTime', { id })
  await deliver()
  // Two deliveries leave one reply, so a delivery replaces the one before instead of adding to it.
  expect((await call('project', `GET /design/app/orderReply/getReplyList/${id}`)).data).toHaveLength(1)
  await call('project', `GET /design/app/order/pass/${id}`)
  expect(await statusNow()).toBe('5')

  await call('project', 'POST /design/orderEstimate/save', { orderId: id })
  // Both endpoints share one evaluation per order, so the second is refused although its address
  // differs.
  await expect(call('project', 'POST /design/app/estimate/save', { orderId: id })).rejects.toThrow('已评价')
  const { data } = await call('design', 'POST /design/order/getBillList', { billType: 1 })
  // 5000 is the 1400 of this order on top of 3600.
  expect(data).toMatchObject({ total: 5000, data: { total: 2 } })
})
