/*
 * Keeps the three scores of a user together with the entries that explain them. The sample entries
 * are worked out backwards from the scores that the accounts have at the start. Afterwards
 * `changeScore` is the way to change a score, since it updates the account and the entries
 * together. The list calls show users their own entries for one score.
 */
import type { Account } from '../accounts'
import { cents } from '../money'
import { now, paged, personOf, type StandIn } from '../standIn'

export type Score = 'integralScore' | 'creditScore' | 'integratedServiceScore'

/** A change of one of a user's scores. */
interface ScoreEntry {
  recordId: number
  userId: number
  score: Score
  changeReason: string
  integral: number
  createTime: string
}

const changes: [score: Score, reason: string, change: number, createTime: string][] = [
  ['integralScore', '参加平台培训', 50, '2026-11-18 16:20:00'],
  ['integralScore', '订单评价奖励', 20, '2026-12-02 10:05:00'],
  ['creditScore', '资料更新不及时', -3.5, '2026-11-25 09:00:00'],
  ['integratedServiceScore', '季度服务回访', -2, '2026-12-10 14:30:00'],
]

/** The entries of every user add up to the scores they have. */
export function createScoreEntries(accounts: Account[]): ScoreEntry[] {
  // Accounts without points in `integralScore` get no entries at all, for the other scores either.
  const entries = accounts
    .filter(({ userExtend }) => userExtend.integralScore)
    .flatMap(({ user: { userId }, userExtend }) => {
      const own = changes.map(([score, changeReason, integral, createTime]) => ({
        userId,
        score,
        changeReason,
        integral,
        createTime,
      }))
      const first = (['integralScore', 'creditScore', 'integratedServiceScore'] as const).map((score) => {
        const later = own.filter((entry) => entry.score === score)
        // The opening entry is the present score less all later changes. With 500 points and
        // changes of 50 and 20 it is 430; a credit score of 96.5 with a change of -3.5 opens at
        // 100.
        const integral = later.reduce((rest, entry) => rest - entry.integral, userExtend[score])
        return { userId, score, changeReason: '期初分值', integral, createTime: '2026-10-01 00:00:00' }
      })
      return [...first, ...own]
    })
  // Ids are given before reversing, so within each score of a user the youngest entry comes first
  // and has the highest id.
  return entries.map((entry, index) => ({ recordId: index + 1, ...entry })).reverse()
}

/** Gives somebody points, credit or service score, or takes some, and notes why. */
export function changeScore(
  standIn: StandIn,
  userId: number,
  integral: number,
  changeReason: string,
  score: Score = 'integralScore',
) {
  // A change of zero leaves no entry.
  if (!integral) return
  const { scoreEntries } = standIn.rewards
  const { userExtend } = personOf(standIn, userId)!
  // The score and its entry must change together, or the entries no longer add up to it. An
  // unknown user fails above, before either is touched.
  userExtend[score] = cents(userExtend[score] + integral)
  const recordId = scoreEntries.length + 1
  scoreEntries.unshift({ recordId, userId, score, changeReason, integral, createTime: now() })
}

export function scoreCalls({ app, rewards }: StandIn) {
  const lists: Record<string, Score> = {
    '/personalcenter/integral/integralScoreRecordList': 'integralScore',
    '/business/integralRecord/integralScorelist': 'integralScore',
    '/business/integralRecord/creditScorelist': 'creditScore',
    '/business/integralRecord/integratedServiceScorelist': 'integratedServiceScore',
  }
  for (const [path, score] of Object.entries(lists)) {
    app.get(path, (c) => {
      const { userId } = c.get('account').user
      return paged(
        c,
        rewards.scoreEntries.filter((entry) => entry.userId === userId && entry.score === score),
      )
    })
  }
}
