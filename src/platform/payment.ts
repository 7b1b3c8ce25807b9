import { showConfirm } from './feedback'
import { http } from './http'
import { nativeShell } from './native'

/** What the server builds and signs for a payment in the WeChat app. */
export interface WeChatOrder {
  appId: string
  nonceStr: string
  packageValue: string
  partnerId: string
  prepayId: string
  timeStamp: string
  sign: string
  /** Only a stand-in server has it: a POST to this address of its own pays the order. */
  simulatedPayUrl?: string
}

/** Nobody knows yet whether a payment went through. */
export class PaymentInDoubt extends Error {}

/** Pays in the WeChat app. Rejects with the text to show when the payment did not go through. */
export const payByWeChat = (order: WeChatOrder, server: string): Promise<void> =>
  pay(
    'wxpay',
    {
      appid: order.appId,
      noncestr: order.nonceStr,
      package: order.packageValue,
      partnerid: order.partnerId,
      prepayid: order.prepayId,
      timestamp: order.timeStamp,
      sign: order.sign,
    },
    order.simulatedPayUrl,
    server,
  )

/** The same in the Alipay app, with the order text as the server signed it. */
export const payByAlipay = (order: string, server: string): Promise<void> =>
  pay('alipay', order, new URLSearchParams(order).get('simulatedPayUrl'), server)

async function pay(
  provider: 'wxpay' | 'alipay',
  orderInfo: unknown,
  simulatedPayUrl: string | null | undefined,
  server: string,
) {
  const shell = nativeShell()
  try {
    if (shell.pay) return await shell.pay(provider, orderInfo)
    if (simulatedPayUrl && new URL(simulatedPayUrl, server).origin === new URL(server).origin) {
      return await simulate(new URL(simulatedPayUrl, server).href)
    }
  } catch (cause) {
    throw cause instanceof PaymentInDoubt ? cause : new Error('支付失败', { cause })
  }
  throw new Error('当前环境无法支付，请在手机应用中付款')
}

async function simulate(url: string) {
  const { confirm } = await showConfirm({
    title: '模拟支付',
    content: '这是测试环境，不会真实扣款。确认支付？',
  })
  if (!confirm) throw new Error('The user has cancelled')
  const reply = await http({ url, method: 'post', timeout: 15_000 })
    .then(({ bytes }) => JSON.parse(new TextDecoder().decode(bytes)))
    .catch((cause) => {
      throw new PaymentInDoubt('尚未收到支付结果，请核对后再支付', { cause })
    })
  if (reply.code !== 200) throw new Error(reply.msg)
}
