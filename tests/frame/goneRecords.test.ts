/*
 * Answers requests for a record with a success that holds null, or with a refusal, and checks what
 * the user gets to read. A record that the user asked for must be reported as gone while the
 * screen behind it stays; a look-up that may well find nothing must let its form open without that
 * message. The last test holds the answer back until the user has moved to another screen, where
 * neither message may turn up.
 */
import { expect, test } from 'vitest'
import { openScreen, settled } from '../openScreen'

/**
 * With this approval as the answer to getApprovalDetail the client goes on to ask for the order
 * itself, so that the order and not the approval is what is missing.
 */
const order = {
  type: 14,
  itemId: 5,
  mainId: 9,
  itemStatus: '0',
  attach: '{"orderId":3,"regionDeptId":1,"areaDeptId":1}',
}

/** A record that somebody has deleted meanwhile: the server answers a success with nothing in it. */
test.each<[what: string, url: string, as: string, tap: string, gone: RegExp, stays: string, found?: object]>([
  [
    'an approval in the list',
    '/design/zxd/shenpi?role=region',
    'region',
    '前台改造报价',
    /getApprovalDetail/,
    '提交时间：',
  ],
  [
    'an inquiry whose quote is approved',
    '/design/zxd/shenpi?role=region',
    'region',
    '前台改造报价',
    /^\/business\/service\/\d+$/,
    '审批详情 暂无数据，点击刷新',
  ],
  [
    'an operations order that is approved',
    '/design/zxd/shenpi?role=region',
    'region',
    '前台改造报价',
    /\/oporder\/\d+$/,
    '审批详情 暂无数据，点击刷新',
    order,
  ],
  [
    'a message',
    '/design/kf/kfmessagemanagement/index',
    'customer_service',
    '回访',
    /kfmessagemanagement\/\d+$/,
    '信息分类：',
  ],
  ['a lead', '/design/potential/kf', 'customer_service', '详情', /potentialResourceKf\/\d+$/, '联系人姓名：'],
])(
  '%s that is gone: the user reads so, and the screen stays',
  async (_, url, as, tap, gone, stays, found) => {
    const screen = await openScreen(url, {
      as,
      // The query is cut off before the match because patterns such as /\/oporder\/\d+$/ are tied
      // to the end of the path.
      answer(sent) {
        if (gone.test(sent.url.split('?')[0]!)) return Response.json({ code: 200, data: null })
        if (found && sent.url.includes('getApprovalDetail')) return Response.json({ code: 200, data: found })
      },
    })
    await screen.tap(tap)
    expect(screen.message()).toBe('记录已不存在')
    expect(screen.text()).toContain(stays)
    // A toast is a van-popup too and is left out here; what must not stay open is a popup without
    // its record.
    expect(screen.all('.van-popup:not(.van-toast)')).toEqual([])
  },
)

/** Where nothing is known yet, there is nothing to tell of. */
test.each([
  [
    '/design/xianchang/aftersalesplan?spotOrderId=4080',
    'project',
    /aftersalesplan\/spotorder/,
    '新增',
    '立即提交',
  ],
  ['/design/orderList/orderList', 'project', /orderEstimate\/order/, '评价', '项目名称：'],
  ['/design/product/orderDetail?id=20071', 'customer', /customer\/userId/, '申请开票', '银行账号'],
])('%s goes on where a look-up finds nothing', async (url, as, lookUp, tap, shown) => {
  const screen = await openScreen(url, {
    as,
    answer: (sent) => (lookUp.test(sent.url) ? Response.json({ code: 200, data: null }) : undefined),
  })
  await screen.tap(tap)
  expect(screen.all('.van-popup:not(.van-toast)').at(-1)?.textContent).toContain(shown)
  expect(screen.text()).not.toContain('记录已不存在')
})

test.each([
  ['is gone', { code: 200, data: null }],
  ['is refused', { code: 500, msg: '审批不存在' }],
])('a record that %s once the user has left says nothing on the next screen', async (_, reply) => {
  let answer!: () => void
  const waits = new Promise<void>((resolve) => (answer = resolve))
  const screen = await openScreen('/design/zxd/shenpi?role=region', {
    as: 'region',
    // Only the request for the approval waits, so the row can be tapped and the screen left before
    // answer() lets the reply through.
    answer: async ({ url }) => {
      if (!url.includes('getApprovalDetail')) return
      await waits
      return Response.json(reply)
    },
  })
  await screen.tap('前台改造报价')
  await (await import('@/platform/navigation')).switchTab('/pages/mine/index')
  answer()
  await settled()
  expect(screen.text()).toContain('退出登录')
  // These characters are common to 记录已不存在 and 审批不存在, so one check covers both replies.
  expect(screen.text()).not.toContain('不存在')
})
