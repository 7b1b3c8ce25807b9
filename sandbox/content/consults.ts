/*
 * Keeps two lists of customer messages, consultations and feedback, behind the same four kinds of
 * route. `questions` is called once for each list and holds its records in a closure, so the two
 * never mix. The lookups for details and closing go through `seenBy`, which decides what an
 * account can see. Records live in memory and change in place.
 */
import { isStaff, type Account } from '../accounts'
import { body, data, now, ok, paged, refuse, type StandIn } from '../standIn'

interface Question {
  userId: number
  demand: string
  /**
   * New questions start at 0, the only state that can be closed, and closing sets 2. Of the rows
   * here, 1 occurs only in samples that already have an answer.
   */
  status: number
  createTime: string
  serviceFeedback?: string
  imageUrl?: string
  videoUrl?: string
  serviceType?: number
}

const picture = (name: string) => `/files/sample/${name}`

/** What customers ask about the services, and what they think of the platform. Customer service answers both. */
export function consultCalls({ app, accounts }: StandIn) {
  // The samples belong to this account, which must exist when the routes are registered.
  const { userId } = accounts.find(({ user }) => user.userName === 'customer')!.user

  function questions(
    resource: string,
    id: string,
    rows: Question[],
    mayClose: (account: Account) => boolean,
  ) {
    // The rows are copied and numbered from 1 under the list's own key, `consultId` or
    // `feedbackId`.
    const records = rows.map((row, index) => ({ ...row, [id]: index + 1 }))
    const seenBy = (account: Account) =>
      records.filter((row) => isStaff(account) || row.userId === account.user.userId)
    // Searching only what the account can see gives someone else's record the same answer as one
    // that does not exist.
    const find = (account: Account, wanted: string) =>
      seenBy(account).find((row) => String(row[id as keyof Question]) === wanted)

    app.get(`${resource}/getlist`, (c) => paged(c, seenBy(c.get('account'))))
    app.get(`${resource}/getDetails/:id`, (c) => {
      const found = find(c.get('account'), c.req.param('id'))
      return found ? data(c, found) : refuse(c, '记录不存在')
    })
    app.get(`${resource}/close/:id`, (c) => {
      const found = find(c.get('account'), c.req.param('id'))
      if (!found) return refuse(c, '记录不存在')
      // For consultations this needs the customer service role, so the customer who asked cannot
      // close one; feedback can be closed by whoever sees it.
      if (!mayClose(c.get('account'))) return refuse(c, '只有客服可以关闭咨询')
      if (found.status !== 0) return refuse(c, '当前状态不能关闭')
      found.status = 2
      return ok(c, { msg: '已关闭' })
    })
    // Consultations are added under '/add', feedback on the resource itself.
    app.post(resource === '/bus/consult' ? `${resource}/add` : resource, async (c) => {
      const asked = await body<Question>(c)
      if (!asked.demand) return refuse(c, '请填写内容')
      // The newest goes first. The keys after the spread replace whatever the request sent for
      // owner, status, time and number. The number is worked out before the row goes in, so three
      // records give 4, and it stays unique because no route removes a record.
      records.unshift({
        ...(asked as Question),
        userId: c.get('account').user.userId,
        status: 0,
        createTime: now(),
        [id]: records.length + 1,
      })
      return ok(c)
    })
  }

  questions(
    '/bus/consult',
    'consultId',
    [
      {
        userId,
        status: 0,
        createTime: '2026-12-23 09:20:00',
        serviceType: 1,
        demand: '三楼会议室空调漏水，天花板已经有水渍，希望尽快上门看看。',
        imageUrl: [picture('case-meeting-room.svg'), picture('case-corridor.svg')].join(),
        videoUrl: picture('case-reception.webm'),
      },
      {
        userId,
        status: 1,
        createTime: '2026-12-18 14:05:00',
        serviceType: 2,
        demand: '接待区想换一种风格，大约 60 平方米，需要多长时间？',
        imageUrl: picture('case-reception.svg'),
        serviceFeedback: '您好，60 平方米的接待区通常需要 10 天左右，设计师明天与您联系。',
      },
      {
        userId,
        status: 2,
        createTime: '2026-12-02 10:40:00',
        serviceType: 4,
        demand: '机房可以在周末割接吗？',
        serviceFeedback: '可以，已安排周六晚上。',
      },
    ],
    ({ roles }) => roles.includes('customer_service'),
  )
  questions(
    '/bus/feedback',
    'feedbackId',
    [
      { userId, status: 0, createTime: '2026-12-22 16:30:00', demand: '希望账单可以按楼层导出。' },
      {
        userId,
        status: 1,
        createTime: '2026-12-10 11:15:00',
        demand: '师傅很准时，现场也收拾得干净。',
        serviceFeedback: '谢谢您的认可，我们已转告项目团队。',
      },
    ],
    () => true,
  )
}
