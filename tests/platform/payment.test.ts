/*
 * Payment has two ways here: through the shell's pay function, or through a simulated address on
 * the own server that the user must confirm. The tests replace the shell, fetch and the
 * confirmation, then check what was passed on and which message a failure carries.
 */
import { expect, test, vi } from 'vitest'
import { showConfirm } from '@/platform/feedback'
import { payByAlipay, payByWeChat } from '@/platform/payment'

// Vitest lifts this call above the imports, so the payment module already receives the replaced
// showConfirm.
vi.mock('@/platform/feedback', () => ({ showConfirm: vi.fn() }))

const server = 'https://velmora.example/prod-api'
const order = {
  appId: 'wx1',
  nonceStr: 'n',
  packageValue: 'Sign=WXPay',
  partnerId: 'p',
  prepayId: 'pre',
  timeStamp: '1',
  sign: 's',
}

test('the payment app gets the order data under its own names', async () => {
  const pay = vi.fn(async () => {})
  vi.stubGlobal('velmoraShell', { pay })
  await payByWeChat(order, server)
  // The order string must arrive untouched. Decoding %2B on the way would alter the signed text.
  await payByAlipay('app_id=1&sign=a%2Bb', server)
  expect(pay.mock.calls).toEqual([
    [
      'wxpay',
      {
        appid: 'wx1',
        noncestr: 'n',
        package: 'Sign=WXPay',
        partnerid: 'p',
        prepayid: 'pre',
        timestamp: '1',
        sign: 's',
      },
    ],
    ['alipay', 'app_id=1&sign=a%2Bb'],
  ])
})

test('without a payment app nothing is paid, and no foreign address takes its place', async () => {
  const fetch = vi.fn()
  vi.stubGlobal('fetch', fetch)
  const foreign = 'https://elsewhere.example/pay'
  await expect(payByAlipay('app_id=1', server)).rejects.toThrow('当前环境无法支付')
  // The address is on another host than server, so it is treated as if there were none: the same
  // message, and no request.
  await expect(payByWeChat({ ...order, simulatedPayUrl: foreign }, server)).rejects.toThrow(
    '当前环境无法支付',
  )
  expect(fetch).not.toHaveBeenCalled()
})

// Columns are the user's answer, the reply, the number of requests and the message, empty on
// success. Declining sends nothing but still rejects. An unreadable reply leaves the outcome open,
// so its message asks the user to check before paying again, unlike the plain failure for code
// 500.
test.each([
  [true, { code: 200 }, 1, ''],
  [true, { code: 500, msg: '订单已支付' }, 1, '支付失败'],
  [false, { code: 200 }, 0, '支付失败'],
  [true, undefined, 1, '尚未收到支付结果，请核对后再支付'],
])('a simulated payment: confirmed %s, answered %o', async (confirm, reply, sent, failure) => {
  const fetch = vi.fn(async () => (reply ? Response.json(reply) : Response.error()))
  vi.stubGlobal('fetch', fetch)
  vi.mocked(showConfirm).mockResolvedValue({ confirm })
  // The address is a path without a host and is encoded, since it travels as one parameter of the
  // order string.
  const order = `app_id=1&simulatedPayUrl=${encodeURIComponent('/prod-api/pay/7')}`
  const shown = await payByAlipay(order, server).then(
    () => '',
    (problem: Error) => problem.message,
  )
  expect(shown).toBe(failure)
  expect(fetch).toHaveBeenCalledTimes(sent)
})
