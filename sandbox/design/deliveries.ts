/*
 * Keeps the drawings and messages of design orders in memory and moves an order through its states
 * as drawings arrive. The first delivery turns status "1" into "6"; the project group's consent to
 * the dates, handled elsewhere, leads to "3"; the next delivery makes it "4", and passing it makes
 * it "5". Deliveries can be replaced, while messages are only added. Calls first look the order up
 * with `orderSeen`, and those that write also check which side the user is on.
 */
import { body, bodyRows, data, now, ok, refuse, same, today, type StandIn } from '../standIn'
import { isDrawnBy, isOrderedBy } from './orders'
import { orderSeen } from './reads'

interface Delivery {
  orderId: number
  /** The option that was drawn. */
  categoryId: number
  /** "1" drawings, "2" renderings. */
  type: string
  url: string
}

interface Message {
  orderId: number
  /** "1" an opinion, "2" a complaint. */
  type: string
  /** "1" from the project group, "2" from the designer. */
  source: string
  content: string
  createTime: string
}

const createDeliveries = (): Delivery[] => [
  { orderId: 3004, categoryId: 311, type: '1', url: '/files/sample/case-meeting-room.svg' },
  { orderId: 3004, categoryId: 311, type: '2', url: '/files/sample/service-smart-office.svg' },
  { orderId: 3005, categoryId: 121, type: '2', url: '/files/sample/case-reception.svg' },
]

const createMessages = (): Message[] => [
  {
    orderId: 3004,
    type: '1',
    source: '1',
    createTime: '2026-12-22 10:12:00',
    content: '投影幕位置请避开空调出风口。',
  },
  {
    orderId: 3004,
    type: '1',
    source: '2',
    createTime: '2026-12-22 15:40:00',
    content: '已移到北墙，图纸已更新。',
  },
  {
    orderId: 3013,
    type: '2',
    source: '1',
    createTime: '2026-10-27 09:05:00',
    content: '效果图比约定时间晚了一天。',
  },
]

export function deliveryCalls(standIn: StandIn) {
  const { app } = standIn
  let deliveries = createDeliveries()
  const messages = createMessages()

  app.get('/design/app/orderReply/getReplyList/:id', (c) => {
    const order = orderSeen(standIn, c, c.req.param('id'))
    return order
      ? data(
          c,
          deliveries.filter(({ orderId }) => orderId === order.id),
        )
      : refuse(c, '设计订单不存在')
  })

  /** The first delivery proposes the dates, the next one hands in the design; later ones replace it. */
  app.post('/design/app/orderReply/addReplyList', async (c) => {
    const sent = await bodyRows<Delivery>(c)
    // The first row alone decides the order. The rows are stored under that order's id below,
    // whatever `orderId` the others carry.
    const order = orderSeen(standIn, c, sent[0]?.orderId)
    if (!order || !isDrawnBy(order, c.get('account'))) return refuse(c, '设计订单不存在')
    if (!['1', '3', '4', '6'].includes(order.status)) return refuse(c, '当前状态不能提交图纸')
    // A row takes the place of an earlier one with the same order, option and type. New renderings
    // of option 311 thus leave its drawings untouched.
    const isReplaced = (one: Delivery) =>
      one.orderId === order.id &&
      sent.some(({ categoryId, type }) => same(categoryId, one.categoryId) && String(type) === one.type)
    deliveries = [
      ...deliveries.filter((one) => !isReplaced(one)),
      ...sent.map(({ categoryId, type, url = '' }) => ({
        orderId: order.id,
        categoryId: Number(categoryId),
        type: String(type),
        url,
      })),
    ]
    // In status "4" or "6" the files are replaced and the status stays, so a correction neither
    // moves the order on nor changes the proposed dates.
    if (order.status === '1') {
      Object.assign(order, {
        status: '6',
        receiveTime: now(),
        designStartDesignTime: today(1),
        designPredictCompleteTime: today(8),
      })
    } else if (order.status === '3') order.status = '4'
    return ok(c)
  })

  app.get('/design/app/order/pass/:id', (c) => {
    const order = orderSeen(standIn, c, c.req.param('id'))
    if (!order || !isOrderedBy(order, c.get('account'))) return refuse(c, '设计订单不存在')
    if (order.status !== '4') return refuse(c, '设计师尚未提交图纸审核')
    // Status "5" is what the rating and the bills look for.
    Object.assign(order, { status: '5', actualCompleteTime: now() })
    return ok(c)
  })

  for (const [name, type] of Object.entries({ opinionList: '1', complaintList: '2' })) {
    app.get(`/design/app/orderMessage/${name}/:id`, (c) => {
      const order = orderSeen(standIn, c, c.req.param('id'))
      if (!order) return refuse(c, '设计订单不存在')
      return data(
        c,
        messages.filter((one) => one.orderId === order.id && one.type === type),
      )
    })
  }

  app.post('/design/app/orderMessage/replyMessage', async (c) => {
    const { orderId, type, source, content } = await body<Message>(c)
    const order = orderSeen(standIn, c, orderId)
    // The message itself says which side it comes from, and the user has to be on that side of the
    // order: its designer for "2", its project group for any other value.
    const isAuthor = String(source) === '2' ? isDrawnBy : isOrderedBy
    if (!order || !isAuthor(order, c.get('account'))) return refuse(c, '设计订单不存在')
    if (!content) return refuse(c, '内容不能为空')
    // Type and source are stored as strings, because the lists above compare `type` strictly with
    // "1" and "2"; a number would never show up.
    messages.push({
      orderId: order.id,
      type: String(type),
      source: String(source),
      content,
      createTime: now(),
    })
    // A complaint from either side marks the order, and nothing here takes the mark away again.
    if (String(type) === '2') order.isComplaint = '1'
    return ok(c)
  })
}
