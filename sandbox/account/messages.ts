/*
 * Keeps messages for single users or for everybody, and serves each user their own view of them.
 * All calls go through one filter, which also turns the stored set of readers into a flag for the
 * asking user. Reading a message adds the user to that set, which lowers the unread count.
 */
import { userIdOf } from '../accounts'
import { data, now, paged, refuse, type Call, type StandIn } from '../standIn'

export interface Notice {
  messageId: number
  messageTitle: string
  messageContent: string
  createTime: string
  /** Whom it is for; everybody, unless given. */
  userId?: number
  /**
   * Holds user ids, because one notice to everybody is read by each person separately.
   */
  readBy: Set<number>
}

const everybody = undefined

export const createNotices = (): Notice[] =>
  (
    [
      ['系统维护通知', '平台将于本周日 02:00—04:00 进行系统维护，期间部分功能暂停使用。', everybody],
      [
        '您的询价单有新进展',
        '询价单 XJ202612001 已由客服分派至华东大区，请留意后续报价。',
        userIdOf('customer'),
      ],
      ['节日服务安排', '元旦期间值班热线 24 小时开通，紧急报修两小时内响应。', everybody],
    ] as const
  ).map(([messageTitle, messageContent, userId], index) => ({
    messageId: index + 1,
    messageTitle,
    messageContent,
    userId,
    createTime: `2026-12-${23 - index} 09:30:00`,
    readBy: new Set(),
  }))

export function notify({ notices }: StandIn, userId: number, messageTitle: string, messageContent: string) {
  // Added at the front to keep the newest first. The id follows from the length, so removing
  // notices would lead to duplicates.
  notices.unshift({
    messageId: notices.length + 1,
    messageTitle,
    messageContent,
    userId,
    createTime: now(),
    readBy: new Set(),
  })
}

export function messageCalls({ app, notices }: StandIn) {
  const own = (c: Call) => {
    const { userId } = c.get('account').user
    // A notice without a user matches whoever asks. The result holds copies without the set of
    // readers.
    return notices
      .filter((notice) => (notice.userId ?? userId) === userId)
      .map(({ readBy, ...notice }) => ({
        ...notice,
        busMessageUser: { isRead: readBy.has(userId) ? '1' : '0' },
      }))
  }

  app.get('/personalcenter/message/getIsNotReadCount', (c) =>
    data(c, own(c).filter(({ busMessageUser }) => busMessageUser.isRead === '0').length),
  )

  app.get('/personalcenter/message/myList', (c) => {
    // Without this parameter, or with an empty one, read and unread messages both appear.
    const wanted = c.req.query('isRead')
    return paged(
      c,
      own(c).filter(({ busMessageUser }) => !wanted || busMessageUser.isRead === wanted),
    )
  })

  app.get('/personalcenter/message/read', (c) => {
    const message = own(c).find(({ messageId }) => String(messageId) === c.req.query('messageId'))
    if (!message) return refuse(c, '消息不存在')
    // The mark must go on the stored notice, not on the copy, so the answer still shows the state
    // before this reading.
    notices.find(({ messageId }) => messageId === message.messageId)!.readBy.add(c.get('account').user.userId)
    return data(c, message)
  })
}
