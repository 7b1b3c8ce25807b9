/*
 * Holds back or loses the answer to one request while the user goes on, and checks that what comes
 * late spoils nothing newer. A test takes a pair from held(), lets the chosen request wait for
 * arriving, taps on, and calls arrive() when the answer is to land. The last test loses an answer
 * instead and reads the outcome from the list.
 */
import { expect, test } from 'vitest'
import { openScreen, type Screen } from '../openScreen'

const contacts = '/design/potential/kfCustomerInfo'

/** Answers that come when the test says so. */
function held() {
  let arrive = () => {}
  const arriving = new Promise<void>((resolve) => (arrive = resolve))
  return { arrive, arriving }
}

/** The fields of the open popup: the list behind it has filters of the same names. */
const inputs = (screen: Screen) => screen.all('.van-popup input') as HTMLInputElement[]
function write(input: HTMLInputElement, value: string) {
  // Setting a value from code fires no event, so the form would not hear of it without the
  // dispatch below.
  input.value = value
  input.dispatchEvent(new Event('input'))
}

test('a record asked for earlier does not replace the form that is being filled in', async () => {
  const { arrive, arriving } = held()
  const screen = await openScreen(contacts, {
    as: 'customer_service',
    // The void turns the result into undefined: the request is merely delayed, and the test puts
    // no answer of its own in place of the usual one.
    answer: async ({ url }) => void (/kf\/\d+$/.test(url) && (await arriving)),
  })
  await screen.tap('修改')
  await screen.tap('新增')
  write(inputs(screen)[0]!, '新公司')
  arrive()
  await screen.settled()
  expect(screen.text()).toContain('添加客服客户记录')
  expect(inputs(screen)[0]!.value).toBe('新公司')
})

test('the answer to a step closes no popup that was opened since, and what is tapped there meanwhile is told to wait', async () => {
  const { arrive, arriving } = held()
  const screen = await openScreen(contacts, {
    as: 'customer_service',
    answer: async ({ method }) => void (method === 'PUT' && (await arriving)),
  })
  await screen.tap('修改')
  await screen.tap('提交')
  await screen.tap('关闭')
  await screen.tap('新增')
  for (const input of inputs(screen)) write(input, '新')
  await screen.tap('提交')
  expect(screen.message()).toBe('上一项尚未完成，请稍后再试')
  arrive()
  await screen.settled()
  expect(screen.text()).toContain('添加客服客户记录')
  await screen.tap('提交')
  // Two changes in all: the PUT that was held and this last sending. The tap that was told to wait
  // sent nothing.
  expect([screen.message(), screen.changes().length]).toEqual(['新增成功', 2])
})

test('a list shows what has come of a step whose answer was lost, and the message stays', async () => {
  const screen = await openScreen('/design/bid/bidordersub/index', {
    as: 'service',
    loses: ({ method }) => method !== 'GET',
  })
  const row = () => screen.all('article').find(({ textContent }) => /报名/.test(textContent))!.textContent
  for (const button of ['报名', '确定']) await screen.tap(button)
  expect([screen.message(), row()]).toEqual([
    expect.stringContaining('无法连接网络'),
    expect.stringContaining('已报名'),
  ])
})
