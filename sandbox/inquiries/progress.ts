import { same, type StandIn } from '../standIn'

/** Where an inquiry stands: with customer service, a region, a project group, and on to the order. */
export const steps = {
  created: { status: '0', handleNode: '0' },
  received: { status: '1', handleNode: '0' },
  inRegion: { status: '1', handleNode: '6' },
  inProjectGroup: { status: '1', handleNode: '1' },
  quoteInApproval: { status: '1', handleNode: '2' },
  quoted: { status: '2', handleNode: '5' },
  ordered: { status: '3', handleNode: '5' },
  cancelled: { status: '9', handleNode: '0' },
}

/** Moves the inquiry that a project, an order or a cart line came from. */
export function moveInquiry({ inquiries }: StandIn, orderId: unknown, step: keyof typeof steps) {
  const inquiry = inquiries.find((one) => same(one.orderId, orderId))
  if (inquiry) Object.assign(inquiry, steps[step])
}
