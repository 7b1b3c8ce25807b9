/*
 * Lists the orders under a purchase document and takes in their signed copies. The order's
 * signType drives it: an approval sets "1", gsSign moves it to "2" and kfSign to "3", and each
 * step refuses any other starting state. The last signature also releases the order's parts for
 * allocation. While it registers, it gives the sample orders on this path the documents that fit
 * their state.
 */
import { userIdOf, type Account } from '../accounts'
import { customerOf } from '../partners/partners'
import { search } from '../records'
import { body, now, ok, personOf, refuse, type StandIn } from '../standIn'
import { contractOf, purchasePaper } from './documents'
import { isOrderedBy, orderNamed, orderRecord, type Order } from './orders'

const signsForPlatform = ({ roles }: Account) => roles.includes('finance_affairs')

/** Orders under a purchase document: the platform hands in its signed copy, then the customer does. */
export function orderSigningCalls(standIn: StandIn) {
  const { app, mall } = standIn
  const resource = '/opproduct/oporder'

  // Ownership is checked through the parts, because isOrderedBy takes a sub-order. It also holds
  // for the team of the ordering customer.
  const isCustomers = ({ id }: Order, account: Account) =>
    mall.subOrders.some(
      (part) => part.orderId === id && isOrderedBy(standIn, part, customerOf(standIn, account)),
    )

  function signRecord(order: Order) {
    const { busCustomer, orderPrice, orderSubList } = orderRecord(standIn, order)
    const { directorId, customerProvinceName, customerCityName, customerAreaName, customerAddress } =
      orderSubList[0]!
    // Until somebody has got the order, the group answers for it that sells.
    const director = personOf(standIn, directorId ?? userIdOf('project'))!.user
    // customerName is the contact person here, unlike in orderRecord, where it is the company.
    // Address and director are those of the first part.
    return {
      ...order,
      orderPrice,
      companyName: busCustomer.companyName,
      customerName: busCustomer.contactsName,
      customerPhone: busCustomer.contactsPhone,
      projectDirectorName: director.nickName,
      projectDirectorPhone: director.phonenumber,
      address: [customerProvinceName, customerCityName, customerAreaName, customerAddress].join(''),
    }
  }

  // The sample orders that are signed, or on the way to it, are all under a contract.
  for (const order of mall.orders.filter(({ signType }) => signType)) {
    // One paper serves for all copies. Order 2009 gets only the document to sign, 2010 also the
    // platform's copy, and 2011 both signed copies.
    const url = purchasePaper(21, contractOf(standIn, order))
    order.xdOrderSignUrl = url
    if (order.gsSignTime) order.gsUploadSignUrl = url
    if (order.kfSignTime) order.kfUploadSignUrl = url
  }

  app.get(`${resource}/getOrderSignDtoList`, (c) => {
    const account = c.get('account')
    return search(
      c,
      mall.orders
        .filter(({ signType }) => signType)
        .filter((order) => signsForPlatform(account) || isCustomers(order, account))
        .map(signRecord),
    )
  })

  app.post(`${resource}/gsSign`, async (c) => {
    const { id, gsUploadSignUrl } = await body<Order>(c)
    const order = orderNamed(standIn, id)
    // A wrong role gets the same answer as an unknown order, before anything about its state is
    // told.
    if (!order || !signsForPlatform(c.get('account'))) return refuse(c, '订单不存在')
    // Only "1" passes, so a second signature can't replace the first one or its time.
    if (order.signType !== '1') return refuse(c, '当前状态不能签约')
    if (!gsUploadSignUrl) return refuse(c, '签约文件不能为空')
    // The copy, its time and the new state are set together; from here on kfSign accepts the
    // order.
    Object.assign(order, { gsUploadSignUrl, gsSignTime: now(), signType: '2' })
    return ok(c)
  })

  app.post(`${resource}/kfSign`, async (c) => {
    const { id, kfUploadSignUrl } = await body<Order>(c)
    const order = orderNamed(standIn, id)
    if (!order || !isCustomers(order, c.get('account'))) return refuse(c, '订单不存在')
    // The platform has to sign first; until then the customer is refused.
    if (order.signType !== '2') return refuse(c, '当前状态不能签约')
    if (!kfUploadSignUrl) return refuse(c, '签约文件不能为空')
    // The loop after this has the effect of moveOrder with "4": parts that are not cancelled go to
    // customer service for allocation.
    Object.assign(order, { kfUploadSignUrl, kfSignTime: now(), signType: '3' })
    // What is signed can be allocated.
    for (const part of mall.subOrders)
      if (part.orderId === order.id && part.status !== '8') Object.assign(part, { status: '4', state: '0' })
    return ok(c)
  })
}
