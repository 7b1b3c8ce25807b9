/*
 * Keeps the messages about bid orders in one list in memory, newest first, and lets issuer and
 * parties read and add to it. Each call first looks up the order through orderFor, which yields
 * nothing for accounts that may not see it.
 */
import type { BidMessage } from '@/api/bidMessageApi'
import { isOfGroup } from '../departments'
import { partyOf } from '../partners/partners'
import { body, data, now, ok, paged, refuse, same, type Call, type StandIn } from '../standIn'
import { bidOrderNamed, seesBidOrder, subsOf } from './orders'

interface Message extends BidMessage {
  bidOrderId: number
  senderId: number
  sendTime: string
}

/** What issuer and parties write to each other about a bid order. */
export function messageCalls(standIn: StandIn) {
  const { app } = standIn
  const messages: Message[] = [
    {
      id: 1,
      bidOrderId: 403,
      type: '1',
      senderName: '孙立群',
      recipientName: '',
      senderId: 108,
      content: '电梯厅只能夜间施工，请按此报价。',
      contentUrl: '',
      sendTime: '2026-12-23 10:15:00',
    },
  ]
  const orderFor = (c: Call, id: unknown) => {
    const order = bidOrderNamed(standIn, id)
    return order && seesBidOrder(standIn, order, c.get('account')) ? order : undefined
  }

  app.get('/bid/bidmessage/getzbdxdata/:id', (c) => {
    const order = orderFor(c, c.req.param('id'))
    if (!order) return refuse(c, '派单不存在')
    // Parties write to the issuer, not to each other.
    return data(c, isOfGroup(order, c.get('account')) ? subsOf(standIn, order) : [])
  })

  app.get('/bid/bidmessage/list', (c) => {
    // An order that is unknown or hidden is not refused here: no message matches an undefined id,
    // so the page is empty.
    const order = orderFor(c, c.req.query('bidOrderId'))
    const account = c.get('account')
    const party = partyOf(standIn, account)
    // Accounts without a party read everything on the order. A party reads what is meant for all,
    // what it wrote itself and what is addressed to it.
    return paged(
      c,
      messages
        .filter(({ bidOrderId }) => bidOrderId === order?.id)
        .filter(
          ({ type, senderId, recipientId }) =>
            !party || type === '1' || senderId === account.user.userId || same(recipientId, party.typeId),
        ),
    )
  })

  app.post('/bid/bidmessage', async (c) => {
    const { bidOrderId, type = '', recipientId, content = '', contentUrl = '' } = await body<Message>(c)
    const order = orderFor(c, bidOrderId)
    if (!order) return refuse(c, '派单不存在')
    if (!content && !contentUrl) return refuse(c, '请输入内容')
    const recipient = subsOf(standIn, order).find(({ typeId }) => same(typeId, recipientId))
    const account = c.get('account')
    // What a party writes goes to the issuer, who has to say for whom a message is.
    const isForAll = type === '1' && subsOf(standIn, order).length > 0
    // A message of type "1" needs no recipient as long as the order has parties. A party that
    // names nobody is let through, and recipientName stays empty.
    if ((type === '2' || isOfGroup(order, account)) && !recipient && !isForAll)
      return refuse(c, '请选择发送对象')
    const { userId: senderId, nickName: senderName } = account.user
    // Nothing is ever removed from the list, so its length plus one is an unused id.
    messages.unshift({
      id: messages.length + 1,
      bidOrderId: order.id,
      type,
      content,
      contentUrl,
      senderId,
      senderName,
      recipientId: recipient?.typeId,
      recipientName: recipient?.zbdx ?? '',
      sendTime: now(),
    })
    return ok(c)
  })
}
