import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import type { BidParty } from './bidOrderSubApi'
import type { Bookkeeping } from './bookkeeping'
import { recordSet } from './recordSet'

export interface BidMessage extends Bookkeeping {
  id: Id
  bidOrderId?: Id
  /** "1" to all parties of the order, "2" to one of them. */
  type?: string
  /** The `typeId` of that party. */
  recipientId?: Id
  /** Where the message comes from, and when: filled by the server. */
  bidOrderSubId?: Id
  source?: string
  sourceId?: Id
  sendTime?: string
  senderName?: string
  recipientName?: string
  content?: string
  contentUrl?: string
}

export const { listBidmessage, getBidmessage, addBidmessage, updateBidmessage, delBidmessage } =
  recordSet<BidMessage>()('/bid/bidmessage', 'Bidmessage')

/** The parties that a message about the order can go to. */
export const getzbdxdata = (bidOrderId: Id) =>
  request<Reply<BidParty[]>>({ url: path`/bid/bidmessage/getzbdxdata/${bidOrderId}` })
