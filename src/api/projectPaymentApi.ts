/*
 * Gives payment requests the five record calls and the four approval calls under one address, so
 * payment 5 is read from `/business/project-payment/5`.
 */
import { approvalSet } from './approvalSets'
import { recordSet } from './recordSet'

export interface ProjectPayment {
  projectName?: string
  orderCode?: string
  applyPaymentPrice?: number
}

export const { listPayment, getPayment, addPayment, updatePayment, delPayment } = recordSet<ProjectPayment>()(
  '/business/project-payment',
  'Payment',
)
export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } =
  approvalSet('/business/project-payment')
