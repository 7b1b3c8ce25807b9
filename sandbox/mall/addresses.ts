/*
 * Keeps the places where customers are served in one shared list, mall.addresses, and answers the
 * calls that list, show, add, change and delete them. Deleting only marks an entry, so lists and
 * the choice of a default leave marked entries out, while a lookup by id still finds them. Adding
 * and editing run through the same save step, which checks the input before it touches any
 * address.
 */
import { isStaff } from '../accounts'
import { customerOf } from '../partners/partners'
import { body, data, nextId, ok, paged, refuse, same, type Call, type StandIn } from '../standIn'

interface Address {
  id: number
  customerId: number
  provinceName: string
  cityName: string
  areaName: string
  address: string
  contactsName: string
  contactsPhone: string
  isDefault: string
  labelText?: string
  latlon?: string
  /** Orders still name the address that a customer has deleted. */
  isDeleted?: boolean
}

/**
 * The contact is name and phone parted by one space; a missing part becomes an empty string. Only
 * the sample with id 1 starts as the default.
 */
const place = (
  id: number,
  customerId: number,
  areaName: string,
  address: string,
  contact: string,
): Address => {
  const [contactsName = '', contactsPhone = ''] = contact.split(' ')
  const city = { provinceName: '上海市', cityName: '', areaName }
  return { id, customerId, ...city, address, contactsName, contactsPhone, isDefault: id === 1 ? '1' : '0' }
}

/** Where the customers want to be served. */
export const createAddresses = () => [
  place(1, 601, '浦东新区', '世纪大道100号晨曦大厦12层', '林晓岚 13800000101'),
  place(2, 601, '静安区', '南京西路1266号裙楼3层', '唐蕾 13817254410'),
  place(3, 601, '徐汇区', '漕河泾开发区宜山路900号B座', '方志明 13916620385'),
  place(4, 602, '闵行区', '申长路688号5幢', '赵启明 13800000102'),
]

/**
 * Finds deleted addresses too, unlike addressesOf, because orders may still point to them.
 */
export const addressNamed = ({ mall }: StandIn, addressId: unknown) =>
  mall.addresses.find(({ id }) => same(id, addressId))

const addressesOf = ({ mall }: StandIn, customerId: unknown) =>
  mall.addresses.filter((one) => same(one.customerId, customerId) && !one.isDeleted)

/**
 * Without a marked default the first remaining address serves. If customer 601 deletes address 1,
 * the choice falls on 2; with none left it is undefined.
 */
export function defaultAddressOf(standIn: StandIn, customerId: unknown) {
  const addresses = addressesOf(standIn, customerId)
  return addresses.find(({ isDefault }) => isDefault === '1') ?? addresses[0]
}

export const fullAddress = (place?: Address) =>
  place ? place.provinceName + place.cityName + place.areaName + place.address : ''

export function addressCalls(standIn: StandIn) {
  const { app, mall } = standIn
  // Read anew for each request, so it reflects earlier edits and deletions.
  const own = (c: Call) => addressesOf(standIn, customerOf(standIn, c.get('account'))?.customerId)

  app.get('/app/customerAddresslist', (c) => paged(c, own(c)))
  app.get('/app/customerAddress/:id', (c) => {
    const address = addressNamed(standIn, c.req.param('id'))
    // With neither an address nor a customer both sides are undefined and equal, so the answer
    // below has to test the address as well.
    const isOwn = address?.customerId === customerOf(standIn, c.get('account'))?.customerId
    return address && (isOwn || isStaff(c.get('account'))) ? data(c, address) : refuse(c, '地址不存在')
  })

  /** Takes over what the customer has filled in; at most one address is the default. */
  function save(c: Call, address: Address, sent: Partial<Address>) {
    const { contactsName, contactsPhone, address: street } = sent
    if (!contactsName || !contactsPhone || !street) return refuse(c, '请填写联系人、联系电话和详细地址')
    const { provinceName = '', cityName = '', areaName = '', labelText, latlon, isDefault = '0' } = sent
    // Must run before the assignment: an edited address is among these too, and gets its "1" back
    // there.
    if (isDefault === '1') for (const other of own(c)) other.isDefault = '0'
    // Replaces rather than merges: a label or position that was not sent is cleared. The id and
    // the owner are never taken from the request.
    Object.assign(address, {
      contactsName,
      contactsPhone,
      address: street,
      labelText,
      latlon,
      isDefault,
      provinceName,
      cityName,
      areaName,
    })
    // An edited address is already in the list and was changed in place; a new one enters only
    // here, after the checks.
    if (!mall.addresses.includes(address)) mall.addresses.push(address)
    return ok(c)
  }
  app.post('/app/addCustomerAddress', async (c) => {
    const customer = customerOf(standIn, c.get('account'))
    if (!customer) return refuse(c, '请先注册为客户')
    const id = nextId(mall.addresses)
    return save(c, { id, customerId: customer.customerId } as Address, await body<Address>(c))
  })
  app.put('/app/editCustomerAddress', async (c) => {
    const sent = await body<Address>(c)
    const address = own(c).find(({ id }) => same(id, sent.id))
    return address ? save(c, address, sent) : refuse(c, '地址不存在')
  })
  app.delete('/app/customerAddress/:ids', (c) => {
    const ids = c.req.param('ids').split(',')
    // For "2,3" the ids are compared as text. Unknown ids and those of other customers are passed
    // over, and the answer is still ok.
    for (const address of own(c)) if (ids.includes(String(address.id))) address.isDeleted = true
    return ok(c)
  })

  // Wherever the phone is: the sample world knows one place.
  app.get('/amap/getAddressInfo', (c) =>
    data(c, {
      provinceName: '上海市',
      cityName: '',
      districtName: '浦东新区',
      formattedAddress: '上海市浦东新区世纪大道100号晨曦大厦',
    }),
  )

  app.get('/opproduct/opcustomeraddress/listByCustomerId/:id', (c) =>
    c.get('account').roles.includes('customer_service')
      ? paged(c, addressesOf(standIn, c.req.param('id')))
      : refuse(c, '没有权限，请联系管理员授权', 403),
  )
}
