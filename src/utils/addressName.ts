interface Address {
  provinceName?: string
  cityName?: string
  areaName?: string
  address?: string
}

/** An address in one line, from the province to the door. */
export const addressName = ({ provinceName, cityName, areaName, address }: Address = {}) =>
  [provinceName, cityName, areaName, address].join('')
