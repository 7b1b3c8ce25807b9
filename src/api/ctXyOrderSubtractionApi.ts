/*
 * Sends the record, approval and PDF requests for deduction sheets, each set built by a shared
 * factory. The three base paths are separate literals and must change together, or the sets would
 * address different resources.
 */
import { approvalSet } from './approvalSets'
import type { DeductionSheet } from './ctOrderSubtractionApi'
import { pdfSet } from './pdfSet'
import { recordSet } from './recordSet'

export const {
  listCtxyordersubtraction,
  getCtxyordersubtraction,
  addCtxyordersubtraction,
  updateCtxyordersubtraction,
  delCtxyordersubtraction,
} = recordSet<DeductionSheet>()('/contract/ctxyordersubtraction', 'Ctxyordersubtraction')
export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } = approvalSet(
  '/contract/ctxyordersubtraction',
)
export const { getPdf, uploadPdf } = pdfSet('/contract/ctxyordersubtraction')
