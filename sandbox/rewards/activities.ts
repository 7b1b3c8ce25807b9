/*
 * Lets customers join promotional activities and use what they have joined. The activities are
 * fixed, while participations live in the shared rewards and are changed in place. A participation
 * starts with `useStatus` "1"; using it needs one of the customer's own addresses and sets "2",
 * and the report follows later. Both the check before joining and the joining itself go through
 * `obstacle`, so they agree on the reasons.
 */
import { userIdOf } from '../accounts'
import { customerOf } from '../partners/partners'
import { addressNamed } from '../mall/addresses'
import { search } from '../records'
import { body, data, happensLater, ok, refuse, same, type Call, type StandIn } from '../standIn'

const picture = (name: string) => `/files/sample/${name}.svg`

/**
 * The position in the list gives the id, so a new activity belongs at the end: put before the
 * third, it would shift the ids on which `isValid` and the sample participations rely.
 */
const activities = [
  ['免费设施巡检', '上海市内办公场所', '2026-12-01', '2027-03-31', 'activity-inspection'],
  ['空调深度清洗体验', '江浙沪企业客户', '2026-11-01', '2027-02-28', 'service-cleaning'],
  ['年中消防安全检查', '全部企业客户', '2026-06-01', '2026-08-31', 'service-fire-safety'],
  ['新年设施焕新礼', '全部企业客户', '2026-12-15', '2027-04-30', 'activity-renewal'],
].map(([activityName = '', activityUseRange = '', start, end, pic = ''], index) => ({
  id: index + 1,
  activityName,
  activityUseRange,
  activityPic: picture(pic),
  activityStartTime: `${start} 00:00:00`,
  activityEndTime: `${end} 23:59:59`,
  activityUseStrategy:
    '<p>1. 每家企业限使用一次。</p><p>2. 请提前三天预约，工程师会与联系人确认上门时间。</p><p>3. 巡检完成后，可在本页查看报告。</p>',
}))
/** The third one is over. */
const isValid = ({ id }: { id: number }) => id !== 3

interface Participation {
  id: number
  activityId: number
  userId: number
  /** "1" not used, "2" used, "3" expired. */
  useStatus: string
  kefuProcessStatus: string
  kefuFile: string
  useForm?: object
}

const report = { kefuProcessStatus: '2', kefuFile: '/files/sample/safety-rules.pdf' }
const noReport = { kefuProcessStatus: '1', kefuFile: '' }

/**
 * The sample customer has joined activities 1, 2 and 3, one for each `useStatus`, which leaves
 * only the fourth to join. Only the used one has a report.
 */
export const createParticipations = (): Participation[] =>
  ['1', '2', '3'].map((useStatus, index) => ({
    id: index + 1,
    activityId: index + 1,
    userId: userIdOf('customer'),
    useStatus,
    ...(useStatus === '2' ? report : noReport),
  }))

export function activityCalls(standIn: StandIn) {
  const { app, rewards } = standIn
  const { participations } = rewards
  const resource = '/activity/CommonActivityOrder'
  const own = (c: Call) => participations.filter(({ userId }) => userId === c.get('account').user.userId)
  const activityOf = (c: Call) => activities.find(({ id }) => String(id) === c.req.param('id'))

  /** Why somebody cannot join; nothing where they can. */
  function obstacle(c: Call) {
    const activity = activityOf(c)
    if (!activity || !isValid(activity)) return '活动已结束'
    if (!c.get('account').roles.includes('customer')) return '该活动仅限企业客户参与'
    // A participation of any status counts, so a used or expired one also prevents joining again.
    if (own(c).some(({ activityId }) => activityId === activity.id)) return '您已参与过该活动'
  }

  app.get('/activity/CommonActivity/validActivity/:id', (c) => {
    const activity = activityOf(c)
    return data(c, activity && isValid(activity) ? { id: activity.id, pic: activity.activityPic } : undefined)
  })
  app.get(`${resource}/isJoinActivity/:id`, (c) => {
    const msg = obstacle(c)
    return data(c, { join: Boolean(msg), msg: msg ?? '' })
  })
  app.get(`${resource}/joinActivity/:id`, (c) => {
    const msg = obstacle(c)
    if (msg) return refuse(c, msg)
    // `obstacle` has already refused unknown activities, so the lookup below finds one.
    participations.unshift({
      id: participations.length + 1,
      activityId: activityOf(c)!.id,
      useStatus: '1',
      userId: c.get('account').user.userId,
      ...noReport,
    })
    return ok(c)
  })

  app.get(`${resource}/myJoinActivityCnt`, (c) => data(c, own(c).length))
  // The participation is spread after its activity, so `id` is the participation's, the one that
  // `used` expects. The submitted form is left out.
  app.get(`${resource}/myJoinActivity`, (c) =>
    search(
      c,
      own(c).map(({ useForm: _, ...one }) => ({
        ...activities.find(({ id }) => id === one.activityId),
        ...one,
      })),
    ),
  )
  app.post(`${resource}/used`, async (c) => {
    const useForm = await body<{ id: number; opCustomerAddressId: number }>(c)
    // Searching only the caller's own participations makes somebody else's look like a missing
    // one, and both are refused.
    const participation = own(c).find(({ id }) => same(id, useForm.id))
    if (participation?.useStatus !== '1') return refuse(c, '当前状态不能使用')
    const address = addressNamed(standIn, useForm.opCustomerAddressId)
    if (!address || address.customerId !== customerOf(standIn, c.get('account'))?.customerId)
      return refuse(c, '服务地址不存在')
    // The status changes at once, so a second use is refused. The report is written later into the
    // same object, and until then `kefuProcessStatus` stays "1" with no file.
    Object.assign(participation, { useStatus: '2', useForm })
    happensLater(() => Object.assign(participation, report))
    return ok(c)
  })
}
