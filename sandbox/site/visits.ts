import { giveBack } from '../bidding/orders'
import { body, now, ok, refuse, type Call, type StandIn } from '../standIn'
import {
  authorityOf,
  beginWork,
  endWork,
  finishUpstream,
  finishWork,
  spotOrderNamed,
  type SpotOrder,
} from './spotOrders'

interface Step {
  /** The states in which it can be taken. */
  from: string[]
  /** Who does the work takes every step; in maintenance also who sends the workers, where that is enough. */
  isPlanning?: boolean
  /** What it brings. */
  fields: string[]
  needs?: string
}

/** The steps of those who do the work, by the state that they lead to. */
const steps: Record<string, Step> = {
  2: { from: ['7', '2', '8'], isPlanning: true, fields: ['kfqryyTime'], needs: '预约时间不能为空' },
  3: {
    from: ['7', '3'],
    isPlanning: true,
    fields: ['kfqrbgTime', 'changeReason', 'changeReasonRemark'],
    needs: '变更时间不能为空',
  },
  4: { from: ['8'], fields: ['ysImgs'], needs: '验收照片不能为空' },
  5: { from: ['7', '2', '3'], isPlanning: true, fields: ['sfgqReason'], needs: '挂起原因不能为空' },
  6: { from: ['7', '2', '3'], isPlanning: true, fields: ['sfyyycReason'], needs: '异常原因不能为空' },
  7: { from: ['5', '6'], isPlanning: true, fields: [] },
  8: { from: ['7', '8'], fields: ['latitude', 'longitude', 'address'] },
  10: { from: ['2', '3', '4', '5', '6', '7', '8'], fields: ['sftdReason'], needs: '退单原因不能为空' },
}

/** Repairs and maintenance: appointment, work on site and acceptance, each agreed with the customer. */
export function visitCalls(standIn: StandIn) {
  const { app } = standIn

  /** Runs a step of a visit in which the user has a part. */
  const step =
    (run: (order: SpotOrder, sent: Partial<SpotOrder>, authority: string) => string | void) =>
    async (c: Call) => {
      const sent = await body<SpotOrder>(c)
      const order = spotOrderNamed(standIn, sent.id)
      const authority = order?.wxStatus && authorityOf(standIn, order, c.get('account'))
      if (!order || !authority) return refuse(c, '现场订单不存在')
      const refusal = run(order, sent, authority)
      return refusal ? refuse(c, refusal) : ok(c)
    }

  app.put(
    '/spot/spotorder/worker',
    step((order, sent, authority) => {
      const next = String(sent.wxStatus)
      const found = steps[next]
      const isReturn = next === '10'
      const may =
        authority === '1' ||
        (authority === '3' && (isReturn || (found?.isPlanning && order.projectType === '2'))) ||
        (authority === '2' && isReturn && order.projectType === '0')
      if (!found?.from.includes(order.wxStatus!) || !may) return '当前状态不能操作'
      const brought = Object.fromEntries(found.fields.map((field) => [field, sent[field]]))
      if (found.needs && !sent[found.fields[0]!]) return found.needs
      Object.assign(order, brought, { wxStatus: next })
      if (next === '8') beginWork(standIn, order)
      if (isReturn) {
        endWork(standIn, order)
        giveBack(standIn, order.bidOrderSubId!)
        finishUpstream(standIn, order)
      }
    }),
  )

  // The customer agrees to what is proposed.
  app.put(
    '/spot/spotorder/cus',
    step((order, _, authority) => {
      const { wxStatus, kfqryyTime, kfqrbgTime, yuyueNumber = 0 } = order
      if (authority !== '2' || !['2', '3', '4'].includes(wxStatus!)) return '当前状态不能操作'
      if (wxStatus === '4') {
        Object.assign(order, { wxStatus: '9', acceptedTime: now() })
        return finishWork(standIn, order)
      }
      const yuyueTime = String(wxStatus === '2' ? kfqryyTime : kfqrbgTime)
      Object.assign(order, { wxStatus: '7', yuyueTime, yuyueNumber: yuyueNumber + 1 })
    }),
  )

  // Photos of the work, at any time on site.
  app.put(
    '/spot/spotorder',
    step((order, { startphoto = '', problemphoto = '' }, authority) => {
      if (authority !== '1' || !['7', '8'].includes(order.wxStatus!)) return '当前状态不能操作'
      Object.assign(order, { startphoto, problemphoto })
    }),
  )
}
