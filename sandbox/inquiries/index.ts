import type { StandIn } from '../standIn'
import { customerApprovalCalls } from './customerApprovals'
import { inquiryCalls, inquirySubjectCalls } from './inquiries'
import { quotaCalls } from './quotas'

export function addInquiries(standIn: StandIn) {
  customerApprovalCalls(standIn)
  inquiryCalls(standIn)
  inquirySubjectCalls(standIn)
  quotaCalls(standIn)
}
