/*
 * Describes an invoice with the company's tax and bank details, and gives the calls that keep
 * invoices.
 */
import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

export interface Invoice {
  id: Id
  orderId?: Id
  orderCode?: string
  subOrderId?: Id
  subOrderCode?: string
  sysUserId?: Id
  customerId?: Id
  companyName?: string
  companyCode?: string
  registerAddress?: string
  registerPhone?: string
  depositBank?: string
  bankAccount?: string
  remark?: string
  /** "1" requested, "2" invoiced. */
  status?: string
  invoiceUrl?: string
}

export const { listInvoice, getInvoice, addInvoice, updateInvoice, delInvoice } = recordSet<Invoice>()(
  '/opproduct/invoice',
  'Invoice',
)
/**
 * Takes the id of the order, not of the invoice, for callers that do not know `Invoice.id`; the
 * reply holds a single invoice.
 */
export const getInvoiceByOrderId = (orderId: Id) =>
  request<Reply<Invoice>>({ url: path`/opproduct/invoice/orderId/${orderId}` })
