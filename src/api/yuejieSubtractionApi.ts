/*
 * Binds the paths under /contract/yuejiesubtraction to functions for deduction sheets: records,
 * approval and PDF files, each group built from that path by its own factory.
 */
import { approvalSet } from './approvalSets'
import type { DeductionSheet } from './ctOrderSubtractionApi'
import { pdfSet } from './pdfSet'
import { recordSet } from './recordSet'

export const {
  listYuejiesubtraction,
  getYuejiesubtraction,
  addYuejiesubtraction,
  updateYuejiesubtraction,
  delYuejiesubtraction,
} = recordSet<DeductionSheet>()('/contract/yuejiesubtraction', 'Yuejiesubtraction')
export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } = approvalSet(
  '/contract/yuejiesubtraction',
)
export const { getPdf, uploadPdf } = pdfSet('/contract/yuejiesubtraction')
