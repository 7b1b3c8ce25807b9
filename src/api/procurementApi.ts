import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'

/** The name that contracts state as party A. */
export const getParamConfig = () => request<Reply<string>>({ url: '/opproduct/procurement/getParamConfig' })
export const getProductProcurementByOrderId = (orderId: Id) =>
  request({ url: path`/opproduct/procurement/getInfoByOrderId/${orderId}` })
