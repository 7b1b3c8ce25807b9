/*
 * Records one sign-in per user and day, rewards it with points through `changeScore`, and reports
 * how many days in a row a user has signed in.
 */
import { userIdOf } from '../accounts'
import { data, ok, refuse, today, type StandIn } from '../standIn'
import { changeScore } from './scores'

const reward = 5

/** The days on which users have signed in, the youngest first. */
export const createSignIns = () =>
  [-1, -2, -3, -6].map((days) => ({ userId: userIdOf('customer'), gmtCreate: today(days) }))

export function signInCalls(standIn: StandIn) {
  const { app, rewards } = standIn
  const daysOf = (userId: number) =>
    rewards.signIns.filter((one) => one.userId === userId).map(({ gmtCreate }) => gmtCreate)

  app.get('/app/userreport', (c) => {
    const days = daysOf(c.get('account').user.userId)
    const isSigned = days.includes(today())
    let run = 0
    // Counts back from today, or from yesterday if today is still missing, so a run is not lost
    // before the day's sign-in. The samples at -1, -2, -3 and -6 give 3; after signing in today
    // they give 4, and the gap at -4 ends the count.
    while (days.includes(today(isSigned ? -run : -run - 1))) run++
    return data(c, {
      SignInDay: run,
      integral: isSigned ? reward : 0,
      userReportList: days.map((gmtCreate) => ({ gmtCreate })),
    })
  })

  app.post('/app/userreport', (c) => {
    const { userId } = c.get('account').user
    if (daysOf(userId).includes(today())) return refuse(c, '今日已签到')
    rewards.signIns.unshift({ userId, gmtCreate: today() })
    changeScore(standIn, userId, reward, '每日签到')
    return ok(c)
  })
}
