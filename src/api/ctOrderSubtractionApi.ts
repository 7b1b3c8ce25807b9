import type { Id } from '@/utils/path'
import { approvalSet } from './approvalSets'
import { pdfSet } from './pdfSet'
import { recordSet } from './recordSet'

/** What is taken off an order or a monthly statement; it stands in that record itself. */
export interface DeductionSheet {
  id: Id
  subtractionStatus?: string
  /** The total taken off. */
  jxjeMoneyApply?: number
  attachFileUrl?: string
  informationFileUrl?: string
  uploadFileUrl?: string
  remark?: string
}

export const {
  listCtordersubtraction,
  getCtordersubtraction,
  addCtordersubtraction,
  updateCtordersubtraction,
  delCtordersubtraction,
} = recordSet<DeductionSheet>()('/contract/ctordersubtraction', 'Ctordersubtraction')
export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } = approvalSet(
  '/contract/ctordersubtraction',
)
export const { getPdf, uploadPdf } = pdfSet('/contract/ctordersubtraction')
