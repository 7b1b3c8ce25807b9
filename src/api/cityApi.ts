import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

/** A node of the tree of regions and cities. */
export interface City {
  id: Id
  label: string
  children?: City[]
}

export const { getCity, addCity, updateCity, delCity } = recordSet<City>()('/system/city', 'City')
/** The whole tree as a flat list, in `data` where other resources answer a page. */
export const listCity = (query: object = {}) =>
  request<Reply<City[]>>({ url: '/system/city/list', params: query })

export { getAllCitys } from './deptApi'
export const getCityByAddressId = (addressId: Id) =>
  request({ url: path`/system/city/getCityByAddressId/${addressId}` })
export const listArea = (regionId: Id) => request({ url: path`/system/city/listArea/${regionId}` })
export const listCityExcludeChild = (cityId: Id) =>
  request({ url: path`/system/city/list/exclude/${cityId}` })
export const listRegion = () => request({ url: '/system/city/listRegion' })
/** The regions that belong to the cities; several ids go as one text, joined with ",". */
export const selectRelatedCity = (cityIds: Id) =>
  request<Reply<City[]>>({ url: path`/system/city/selectRelatedCity?cityIds=${cityIds}` })
export const selectTreeCity = (query: object) =>
  request({ url: '/system/city/selectTreeCity', params: query })
export const selectTreeCityAll = () => request<Reply<City[]>>({ url: '/system/city/selectTreeCityAll' })
export const selectTreeCityUserAll = () =>
  request<Reply<City[]>>({ url: '/system/city/selectTreeCityUserAll' })
