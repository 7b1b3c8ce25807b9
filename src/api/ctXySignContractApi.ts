import type { Id } from '@/utils/path'
import { pdfSet } from './pdfSet'
import { recordSet } from './recordSet'

/** The written contract of a downstream order. */
export interface CtXySignContract {
  id: Id
  ctXyOrderId?: Id
  /** The instalments as a JSON text. */
  paymentMethod?: string
}

export const {
  listCtxysigncontract,
  getCtxysigncontract,
  addCtxysigncontract,
  updateCtxysigncontract,
  delCtxysigncontract,
} = recordSet<CtXySignContract>()('/contract/ctxysigncontract', 'Ctxysigncontract')
export const { getPdf } = pdfSet('/contract/ctxysigncontract')
