import { customerOf } from '../partners/customers'
import { paged, refuse, type StandIn } from '../standIn'

const place = (id: number, customerId: number, areaName: string, address: string, contact: string) => {
  const [contactsName, contactsPhone] = contact.split(' ')
  const city = { provinceName: '上海市', cityName: '', areaName }
  return { id, customerId, ...city, address, contactsName, contactsPhone, isDefault: id === 1 ? '1' : '0' }
}

/** Where the customers want to be served. */
export const addresses = [
  place(1, 601, '浦东新区', '世纪大道100号晨曦大厦12层', '林晓岚 13800000101'),
  place(2, 601, '静安区', '南京西路1266号裙楼3层', '唐蕾 13817254410'),
  place(3, 601, '徐汇区', '漕河泾开发区宜山路900号B座', '方志明 13916620385'),
  place(4, 602, '闵行区', '申长路688号5幢', '赵启明 13800000102'),
]

export function addressCalls({ app }: StandIn) {
  const of = (customerId: unknown) => addresses.filter((one) => String(one.customerId) === String(customerId))

  app.get('/app/customerAddresslist', (c) => paged(c, of(customerOf(c.get('account'))?.customerId)))

  app.get('/opproduct/opcustomeraddress/listByCustomerId/:id', (c) =>
    c.get('account').roles.includes('customer_service')
      ? paged(c, of(c.req.param('id')))
      : refuse(c, '没有权限，请联系管理员授权', 403),
  )
}
