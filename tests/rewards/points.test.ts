/*
 * Covers the points from the balance to the delivery: what can be exchanged, when the request is
 * sent, and what happens if its answer fails or gets lost. The screen tests walk from the centre
 * through the order page to the lists and count the requests on the way. Two kinds of failure are
 * kept apart: a lost answer may hide an exchange that was booked, while a 502 answer stands for
 * one that never arrived. The rules on balance, stock and delivery are also checked at the server.
 */
import { expect, test } from 'vitest'
import { openScreen } from '../openScreen'
import { startServer } from '../server'

const centre = '/pages/bonus/index/index'

test('points are exchanged for what the balance and the stock allow, and go to the address as edited', async () => {
  const screen = await openScreen(centre, { as: 'customer' })
  // With 1280 points the lamp at 300 can be had, the product at 8800 costs too much, and the one
  // at 200 is out of stock.
  expect(screen.text()).toMatch(/1280.*LED 护眼台灯 积分 300 去兑换.*8800 积分不足.*200 无库存/)
  await screen.tap('去兑换')
  await screen.fill('填写收货地址', '')
  await screen.tap('提交订单')
  expect(screen.message()).toBe('请填写收货地址')
  await screen.pass(1000)
  await screen.fill('填写收货地址', '上海市静安区新址1号')
  // Submits twice without waiting in between; the edited address may be saved once, and no
  // exchange may be sent before the question is confirmed.
  screen.find('提交订单').click()
  await screen.tap('提交订单')
  const saved = screen.requests.filter(({ url }) => url === '/common/public/updateAddress')
  expect(saved).toMatchObject([{ body: { address: '上海市静安区新址1号' } }])
  expect(screen.requests.some(({ url }) => url.includes('integral/exchange?'))).toBe(false)
  await screen.tap('确定')
  const sent = screen.requests.map(({ url }) => url)
  const exchanges = sent.filter((url) => url.startsWith('/personalcenter/integral/exchange?'))
  // The list holds every exchange request so far, so this also proves that confirming sent a
  // single one.
  expect(exchanges).toEqual(['/personalcenter/integral/exchange?productId=1'])

  expect(screen.url()).toBe('/pages/bonus/bonusList/bonusList?key=exchange')
  screen.all('[role=link]')[0]!.click()
  await screen.settled()
  expect(screen.text()).toMatch(/待发货 上海市静安区新址1号 林晓岚/)
  await screen.back()
  await screen.tap('收支明细')
  expect(screen.text()).toMatch(/兑换LED 护眼台灯 .* -300/)
  await screen.back()
  // The balance of 1280 less the 300 of the lamp; the page must show it after coming back without
  // being opened anew.
  expect(screen.text()).toContain('当前积分 980')
})

test('no exchange is sent while the new address is not saved', async () => {
  const screen = await openScreen(centre, {
    as: 'customer',
    answer: ({ url }) =>
      url === '/common/public/updateAddress' ? Response.json({ code: 500, msg: '保存失败' }) : undefined,
  })
  await screen.tap('去兑换')
  await screen.fill('填写收货地址', '新址')
  await screen.tap('提交订单')
  // Confirms although the address cannot be saved; the exchange depends on that save, or the goods
  // would go to the old address.
  await screen.tap('确定')
  expect(screen.text()).toContain('保存失败')
  expect(screen.requests.some(({ url }) => url.includes('integral/exchange?'))).toBe(false)
})

test('an exchange whose answer was lost is not made again unasked, also from a new screen', async () => {
  // Refers to the screen declared below it, which works because it is first called after that
  // screen is open.
  const exchanges = () => screen.requests.filter(({ url }) => url.includes('integral/exchange?')).length
  const screen = await openScreen(centre, {
    as: 'customer',
    loses: ({ url }) => url.includes('integral/exchange?'),
  })
  const order = async () => {
    for (const button of ['去兑换', '提交订单', '确定']) await screen.tap(button)
  }
  await order()
  // The button stays disabled after the lost answer, so the same screen cannot send the exchange a
  // second time.
  expect((screen.find('提交订单') as HTMLButtonElement).disabled).toBe(true)
  await screen.back()
  // On the new screen the same steps end in a question that names the exchange already booked.
  // Cancelling it must leave the count at one.
  await order()
  expect(screen.text()).toMatch(/系统中已有2026\S+ \S+兑换的LED 护眼台灯/)
  await screen.tap('取消')
  expect(exchanges()).toBe(1)
})

test('an exchange that has not arrived is made again, whatever was exchanged before', async () => {
  let isDown = true
  const screen = await openScreen(centre, {
    as: 'customer',
    // Answers with HTML and status 502 while isDown is true, so the request gets no JSON reply.
    // Once it is false the callback returns undefined.
    answer({ url }) {
      if (isDown && url.includes('integral/exchange?')) return new Response('<html>', { status: 502 })
    },
  })
  const order = async () => {
    for (const button of ['去兑换', '提交订单', '确定']) await screen.tap(button)
  }
  await order()
  isDown = false
  await screen.back()
  // Nothing was booked the first time, so this order must reach the list of exchanges without a
  // further question.
  await order()
  expect(screen.url()).toBe('/pages/bonus/bonusList/bonusList?key=exchange')
})

test('the entries of a user add up to the balance, whatever has changed it', async () => {
  const call = startServer()
  await call('customer', 'GET /personalcenter/integral/exchange?productId=1')
  // The refused exchanges are part of the check: neither may leave an entry or change the balance.
  await expect(call('customer', 'GET /personalcenter/integral/exchange?productId=2')).rejects.toThrow(
    '积分不足',
  )
  await expect(call('customer', 'GET /personalcenter/integral/exchange?productId=3')).rejects.toThrow(
    '库存不足',
  )
  // The sum holds only if all entries are on one page, hence the large page size.
  const { rows } = await call('customer', 'GET /business/integralRecord/integralScorelist?pageSize=100')
  const { data } = await call('customer', 'GET /common/auth/getUserExtend')
  expect(rows.reduce((sum: number, { integral }: { integral: number }) => sum + integral, 0)).toBe(
    data.integralScore,
  )
})

test('nobody confirms the delivery of somebody else', async () => {
  const receipt = { exchangeId: 2, state: '2' }
  await expect(startServer()('service', 'PUT /business/integralExchange', receipt)).rejects.toThrow(
    '不能确认收货',
  )
})

test('a delivery on its way is confirmed once, and the search finds exchanges by their days', async () => {
  const screen = await openScreen('/design/jifen/integralExchange', { as: 'customer' })
  const rows = () => screen.all('.row').map((row) => row.textContent!)
  // Of the three exchanges the second alone can be confirmed, so the tap below has one possible
  // target.
  expect(rows().map((row) => row.includes('确认收货'))).toEqual([false, true, false])
  await screen.tap('确认收货')
  // Cancelling must send nothing; only the second round, which is confirmed, may lead to the PUT.
  await screen.tap('取消')
  expect(screen.changes()).toEqual([])
  await screen.tap('确认收货')
  await screen.tap('确定')
  expect(screen.requests.filter(({ method }) => method === 'PUT').map(({ body }) => body)).toEqual([
    { exchangeId: 2, state: '2' },
  ])
  expect(rows().filter((row) => row.includes('已收货'))).toHaveLength(2)

  await screen.fill('请输入商品名称', '灭火器')
  await screen.tap('搜索')
  expect(rows()).toHaveLength(1)
  // No days were chosen, so the search must not send a date as its start or end.
  expect(screen.requests.at(-1)!.url).not.toContain('CreateTime=2')
  await screen.tap('重置')
  expect(rows()).toHaveLength(3)
})

test('any product can be ordered from the list of the points exchange', async () => {
  const screen = await openScreen('/design/jifen/integralProduct', { as: 'service' })
  screen.all('.row-buttons button')[1]!.click()
  await screen.settled()
  expect(screen.url()).toBe('/pages/bonus/orderConfirm/orderConfirm')
  expect(screen.text()).toMatch(/智能监控套装.*8800积分/)
})
