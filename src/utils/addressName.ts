import { sameCode } from './json'

interface Address {
  provinceName?: string
  cityName?: string
  areaName?: string
  address?: string
}

/** An address in one line, from the province to the door; of a record without an address, nothing. */
export const addressName = (place?: Address | null) =>
  [place?.provinceName, place?.cityName, place?.areaName, place?.address].join('')

/** The address that an order goes to unless its customer chooses another. */
export const defaultAddress = <Choice extends { isDefault?: string }>(addresses: Choice[]) =>
  addresses.find(({ isDefault }) => sameCode(isDefault, 1)) ?? addresses[0]

/** Where an order is done, as its record holds it. */
interface OrderedPlace {
  customerProvinceName?: string
  customerCityName?: string
  customerAreaName?: string
  customerAddress?: string
}

/** Its province, city and district: "上海市/上海市/浦东新区". */
export const regionOf = ({ customerProvinceName, customerCityName, customerAreaName }: OrderedPlace) =>
  [customerProvinceName, customerCityName, customerAreaName].filter(Boolean).join('/')

/** All of it in one line. */
export const placeOf = (order: OrderedPlace) =>
  addressName({
    provinceName: order.customerProvinceName,
    cityName: order.customerCityName,
    areaName: order.customerAreaName,
    address: order.customerAddress,
  })
