import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

export const { addCustomerManage, delCustomerManage } = recordSet<unknown>()(
  '/business/registermanage/customer',
  'CustomerManage',
)

export const addProviderManage = (record: object) =>
  request({ url: '/business/registermanage/provider', method: 'post', data: record })
export const addSupplierManage = (record: object) =>
  request({ url: '/business/registermanage/supplier', method: 'post', data: record })
export const addWorkerManage = (record: object) =>
  request({ url: '/business/registermanage/worker', method: 'post', data: record })
/** Whether the signed-in user wants push messages: 1 on, 2 off. */
export const changeMessage = (setting: { message: number }) =>
  request({ url: '/system/user/changeMessage', method: 'put', data: setting })
/** Asks to cancel the account; `data` "2" means that an administrator has to agree first. */
export const logoffreason = (query: { reason?: string }) =>
  request<Reply<number | string>>({
    url: '/business/registermanage/logoffreason',
    method: 'post',
    params: query,
  })
