/*
 * Keeps customers' repair inquiries from request to quote to decision, in the array
 * `repairInquiries`, whose objects are changed in place. A new inquiry starts at status 0, a
 * delayed callback quotes it, and the customer cancels or agrees; agreeing hands it to
 * `startRepair`, which opens a project. Reading one inquiry and deciding on it both go through
 * `find`, so an inquiry that the account may not see counts as missing.
 */
import type { RepairRequest } from '@/api/order'
import { isStaff, userIdOf } from '../accounts'
import { search } from '../records'
import { body, data, happensLater, nextId, now, ok, refuse, type Call, type StandIn } from '../standIn'
import { table } from '../table'
import { startRepair } from './projects'

export interface RepairInquiry extends RepairRequest {
  orderId: number
  /** 0 to quote, 1 quoted, 2 agreed, 3 cancelled, 4 done. */
  status: number
  customerUserId: number
}

const quote = { price: 680, offerTime: '2026-12-23 16:20:00' }

/**
 * Spreading `inquiry.status && quote` adds nothing at status 0, so inquiry 1 has no price yet.
 * Inquiry 4, at status 3, gets both the quote and the cancellation.
 */
export const createRepairInquiries = (): RepairInquiry[] =>
  table<RepairInquiry>(`
    orderId | status | orderCategory | startTime           | demand
    1       | 0      | 1             | 2026-12-28 09:30:00 | 三层会议室两个墙面插座没有电，重新合闸后仍不通电
    2       | 1      | 2             | 2026-12-27 14:00:00 | 茶水间水槽下方漏水，地面有积水
    3       | 2      | 3             | 2026-12-26 13:30:00 | 前台空调不制冷，外机有异响
    4       | 3      | 4             | 2026-12-22 10:00:00 | 文件柜门铰链松动
    5       | 4      | 4             | 2026-12-10 09:00:00 | 走廊防火门不能自动关闭`).map((inquiry) => ({
    ...inquiry,
    imageUrl: '/files/sample/case-pantry.svg,/files/sample/case-corridor.svg',
    videoUrl: '/files/sample/case-reception.mp4',
    customerUserId: userIdOf('customer'),
    ...(inquiry.status && quote),
    ...(inquiry.status === 3 && { cancelReason: '已自行修好', cancelTime: '2026-12-21 11:05:00' }),
  }))

const materials = [
  { materialName: '安装辅材', materialCount: 1 },
  { materialName: '更换配件', materialCount: 2 },
]

export function repairInquiryCalls(standIn: StandIn) {
  const { app, repairInquiries } = standIn
  const visible = (c: Call) =>
    repairInquiries.filter(
      ({ customerUserId }) => isStaff(c.get('account')) || customerUserId === c.get('account').user.userId,
    )
  // The ids are compared as text, since the path gives a string.
  const find = (c: Call) => visible(c).find(({ orderId }) => String(orderId) === c.req.param('id'))

  for (const viewer of ['kh', 'spd', 'xmz']) {
    app.get(`/bus/order/getXJList_${viewer}`, (c) => search(c, visible(c)))
  }
  app.get('/bus/order/getXJOrder/:id', (c) => {
    const inquiry = find(c)
    return inquiry ? data(c, inquiry) : refuse(c, '询价单不存在')
  })
  // The price decides whether materials are listed: an inquiry without a quote, or one not found,
  // gives empty rows and not a refusal.
  app.get('/bus/order/getXJOrderItem/:id', (c) =>
    ok(c, { rows: find(c)?.price ? [{ itemMaterials: materials }] : [] }),
  )

  app.post('/bus/order/addOrder', async (c) => {
    const account = c.get('account')
    if (!account.roles.includes('customer')) return refuse(c, '没有权限，请联系管理员授权', 403)
    const { orderCategory, startTime, demand, imageUrl, videoUrl } = await body<RepairRequest>(c)
    if (!orderCategory || !startTime) return refuse(c, '请填写维修类型和上门时间')
    const inquiry: RepairInquiry = {
      orderId: nextId(repairInquiries, 'orderId'),
      status: 0,
      orderCategory,
      startTime,
      demand,
      imageUrl,
      videoUrl,
      customerUserId: account.user.userId,
    }
    repairInquiries.unshift(inquiry)
    // The customer can cancel before this runs, so the status is looked at again; without that,
    // the quote would reopen a cancelled inquiry.
    happensLater(() => {
      if (inquiry.status === 0) Object.assign(inquiry, { status: 1, price: quote.price, offerTime: now() })
    })
    return ok(c)
  })

  /** Only the customer decides, and only while there is something to decide. */
  const decide = (name: string, from: number[], run: (inquiry: RepairInquiry) => void) =>
    app.get(`/bus/order/${name}/:id`, (c) => {
      const inquiry = find(c)
      // Staff find each inquiry through `visible`, so ownership is checked here as well; a missing
      // inquiry fails the same comparison.
      if (inquiry?.customerUserId !== c.get('account').user.userId) return refuse(c, '询价单不存在')
      if (!from.includes(inquiry.status)) return refuse(c, '当前状态不能进行此操作')
      run(inquiry)
      return ok(c)
    })
  decide('cancel', [0, 1], (inquiry) =>
    Object.assign(inquiry, { status: 3, cancelReason: '客户取消', cancelTime: now() }),
  )
  // Only status 1 passes, and it becomes 2 at once, so a repeated call is refused and starts no
  // second project.
  decide('confirmOffer', [1], (inquiry) => {
    inquiry.status = 2
    startRepair(standIn, inquiry)
  })
}
