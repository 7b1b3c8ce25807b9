/*
 * Follows an activity from its page to the rewards list and a reward from there to its use. Most
 * tests work through a screen and compare the requests it recorded, while the rule on who may use
 * a reward is put to the server directly. Double clicks are made on purpose, to show that one
 * action leads to one request.
 */
import { expect, test, vi } from 'vitest'
import { openScreen } from '../openScreen'
import { startServer } from '../server'

const activity = '/design/commonActivty/activity'
const mine = '/design/commonActivty/myActivity'

test.each([
  ['customer', 4, true, ''],
  ['customer', 1, false, '您已参与过该活动'],
  ['newcomer', 4, false, '您还没有注册，是否注册？'],
])('for "%s" activity %i is open: %s', async (as, id, open, says) => {
  const screen = await openScreen(`${activity}?id=${id}`, { as })
  expect(screen.text().includes('参与活动')).toBe(open)
  // An empty text is contained in every text, so the first row is decided by the button alone.
  expect(screen.text()).toContain(says)
})

test('an activity is joined once, and then among the rewards', async () => {
  const screen = await openScreen(mine, { as: 'customer' })
  const { $tab } = await import('@/utils/tab')
  // Goes on from the rewards page, so that there is a page to come back to once the activity is
  // joined.
  await $tab.navigateTo(activity, { id: 4 })
  await screen.settled()
  // Clicks without waiting and then taps, so the second attempt comes before the first has
  // settled; one joinActivity request may result.
  screen.find('参与活动').click()
  await screen.tap('参与活动')
  expect(screen.text()).toContain('参与成功')
  expect(screen.requests.filter(({ url }) => url.includes('/joinActivity/'))).toHaveLength(1)
  // Polls, because the return to the rewards page may come later than the success message.
  await vi.waitFor(() => expect(screen.url()).toBe(mine))
  expect(screen.text()).toContain('新年设施焕新礼')
})

test('a reward is used with an address, a day and a contact', async () => {
  const screen = await openScreen(mine, { as: 'customer' })
  await screen.tap('使用')
  expect(screen.url()).toBe('/design/commonActivty/order?id=1')
  // Returns without waiting, so that two calls in a row make a double click further down.
  const submit = () => screen.all('.use > .van-button')[0]!.click()
  // Empties the email field, so that the refusal has to name it together with the missing day.
  await screen.fill('邮箱', '')
  submit()
  await screen.settled()
  expect(screen.text()).toContain('巡检时间不能为空')
  expect(screen.text()).toContain('邮箱不能为空')
  await screen.fill('邮箱', 'lin@example.com')
  await screen.tap('巡检时间')
  await screen.tap('确认')
  submit()
  submit()
  await screen.settled()
  // Compares the whole list of POST bodies, so both a refused attempt that was sent and a second
  // order would fail here. The id stays the text from the address, while the address id is a
  // number.
  expect(screen.requests.filter(({ method }) => method === 'POST').map(({ body }) => body)).toEqual([
    {
      id: '1',
      opCustomerAddressId: 1,
      routingInspectionTime: expect.stringMatching(/^\d{4}-\d\d-\d\d$/),
      baileeName: '林晓岚',
      baileeJob: '行政经理',
      baileePhone: '13800000101',
      baileeEmail: 'lin@example.com',
      remark: '',
      otherName: '',
      otherJob: '',
      otherPhone: '',
      otherEmail: '',
    },
  ])
})

test('a reward is used once, by whoever has it and at an address of theirs', async () => {
  const call = startServer()
  const use = (as: string, opCustomerAddressId: number) =>
    call(as, 'POST /activity/CommonActivityOrder/used', { id: 1, opCustomerAddressId })
  // The refusals come first and must leave the reward unused, or the valid use after them would
  // fail. Address 4 is refused for the customer although the reward is theirs.
  await expect(use('customer_check', 4)).rejects.toThrow('不能使用')
  await expect(use('customer', 4)).rejects.toThrow('服务地址不存在')
  await use('customer', 1)
  await expect(use('customer', 1)).rejects.toThrow('不能使用')
})

test('the buttons of a reward follow its state', async () => {
  const screen = await openScreen(mine, { as: 'customer' })
  const buttons = () => screen.all('.row-buttons button').map((one) => one.textContent!.trim())
  expect(buttons()).toEqual(['使用策略', '使用'])
  await screen.tap('已过期')
  expect(buttons()).toEqual(['使用策略'])
  await screen.tap('已使用')
  expect(buttons()).toEqual(['使用策略', '报告'])
})

test.each([
  ['', '您还没有登录，是否登录？'],
  ['customer', ''],
])('a button of a page activity asks "%s" to sign in first, or leads on', async (as, says) => {
  const screen = await openScreen('/design/pageActivity/pageActivity?ids=1', { as })
  await screen.tap('查看产品')
  expect(screen.text()).toContain(says)
  // With a message the page must not lead on to the products, and without one it must.
  expect(screen.url().startsWith('/design/product/ywProduct')).toBe(!says)
})
