import type { CustomerAddress } from '@/api/mallApi'

/** An address in one line, from the province to the door. */
export const addressName = ({
  provinceName,
  cityName,
  areaName,
  address,
}: Omit<CustomerAddress, 'id'> = {}) => [provinceName, cityName, areaName, address].join('')
