import type { Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import { page, rowsOrText } from './pageWrapper'

interface Message {
  createTime: string
  messageContent: string
  messageId: Id
  messageTitle: string
  busMessageUser?: { isRead?: string }
}

export async function getMsgList(pageNum = 0, pageSize = 20, isRead?: string) {
  const { rows } = await request<Paged<Message>>({
    url: '/personalcenter/message/myList',
    data: { ...page(pageNum, pageSize), isRead },
  })
  return rowsOrText(
    rows?.map(({ createTime, messageContent, messageId, messageTitle, busMessageUser }) => ({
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
