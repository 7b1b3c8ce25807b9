import type { Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import { page, rowsOrText } from './pageWrapper'

export interface Message {
  createTime: string
  messageContent: string
  messageId: Id
  messageTitle: string
  /** "0" until the signed-in user has read it, then "1". */
  isRead?: string
}

type StoredMessage = Omit<Message, 'isRead'> & { busMessageUser?: Pick<Message, 'isRead'> }

export async function getMsgList(pageNum = 0, pageSize = 20, isRead?: string) {
  const { rows } = await request<Paged<StoredMessage>>({
    url: '/personalcenter/message/myList',
    data: { ...page(pageNum, pageSize), isRead },
  })
  return rowsOrText(
    rows?.map<Message>(({ createTime, messageContent, messageId, messageTitle, busMessageUser }) => ({
      createTime,
      messageContent,
      messageId,
      messageTitle,
      isRead: busMessageUser?.isRead,
    })),
  )
}

/** For the badge, which the app keeps up to date by itself. */
export async function getUnviewMsgCount() {
  const url = '/personalcenter/message/getIsNotReadCount'
  return (await request<Reply<number | undefined>>({ url, background: true })).data
}

export const readMsg = (messageId: Id) =>
  request({ url: '/personalcenter/message/read', data: { messageId } })
