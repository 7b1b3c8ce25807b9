/*
 * Adds the inquiry, subject and quota calls to the sandbox and passes setUp through to the
 * inquiries.
 */
import type { StandIn } from '../standIn'
import { inquiryCalls, inquirySubjectCalls } from './inquiries'
import { quotaCalls } from './quotas'
import type { SetUp } from './quotes'

export function addInquiries(standIn: StandIn, setUp: SetUp) {
  inquiryCalls(standIn, setUp)
  inquirySubjectCalls(standIn)
  quotaCalls(standIn)
}
