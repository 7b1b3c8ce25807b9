import { request, type Reply } from '@/utils/request'

export {
  addCstomer,
  addProvider,
  addSupplier,
  addWorker,
  customerAudit,
  editCstomer,
  listCstomer,
  listProvider,
  listSupplier,
  listWorker,
  providerAudit,
  sendPhoneMakeOver,
  submitMakeOver,
  supplierAudit,
  userObj,
  workerAudit,
} from './registerApi'

export const exportpdf = () => request<ArrayBuffer>({ url: '/web/register/exportpdf', responseType: 'blob' })
export const getQRCode = () => request<ArrayBuffer>({ url: '/web/register/QRCode', responseType: 'blob' })
/** The partner's invitation code; `msg` says where the profile is not certified or still in audit. */
export const recommendCode = () => request<Reply<string>>({ url: '/web/register/recommendCode' })
