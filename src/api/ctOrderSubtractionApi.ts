import type { Id } from '@/utils/path'
import { approvalSet } from './approvalSets'
import { pdfSet } from './pdfSet'
import { recordSet } from './recordSet'

export interface Deduction {
  /** The monthly statement, where it is taken off one. */
  ctXyOrderAccountYuejieId?: Id
  projectId?: Id
  projectName?: string
  position?: string
  speciality?: string
  subtractionContent?: string
  subtractionAmount?: number | string
}

/** What is taken off an order or a monthly statement; it stands in that record itself. */
export interface DeductionSheet {
  id: Id
  subtractionStatus?: string
  /** The signed-in user's side: "1" acts for the platform, "2" is the customer or the party. */
  userType?: string
  subtractionList?: Deduction[]
  /** The total taken off. */
  jxjeMoneyApply?: number
  attachFileUrl?: string
  informationFileUrl?: string
  /** The signed sheets of the platform and of the other side. */
  xmzUploadFileUrl?: string
  khUploadFileUrl?: string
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
