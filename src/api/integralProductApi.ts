/*
 * Describes the products on offer for points and gives the calls that keep them.
 */
import type { Id } from '@/utils/path'
import { request } from '@/utils/request'
import { recordSet } from './recordSet'

/** A product that users exchange points for. */
export interface IntegralProduct {
  productId: Id
  name?: string
  content?: string
  img?: string
  /** Its price in points. */
  integral?: number
  stock?: number
  status?: number
}

export const {
  listIntegralProduct,
  getIntegralProduct,
  addIntegralProduct,
  updateIntegralProduct,
  delIntegralProduct,
} = recordSet<IntegralProduct>()('/business/integralProduct', 'IntegralProduct')

/**
 * Sends just the id and the new status, so a caller can switch a product without holding or
 * resending its other fields.
 */
export const changeStatus = (productId: Id, status: Id) =>
  request({ url: '/business/integralProduct/changeStatus', method: 'put', data: { productId, status } })
