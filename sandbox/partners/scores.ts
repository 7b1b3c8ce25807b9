/*
 * Holds the rules by which credit scores are changed and the records of where they were applied.
 * Both are created once when scoreCalls runs and are shared by its calls in memory. Staff fetch
 * the rules with the ticks a user has, then send ticks back in a batch; each line goes through
 * apply, which replaces the user's earlier record for that rule and passes just the difference in
 * points to changeScore.
 */
import { isStaff, type Account } from '../accounts'
import { table } from '../table'
import { changeScore } from '../rewards/scores'
import { body, data, now, ok, pageOf, personOf, refuse, same, type Paging, type StandIn } from '../standIn'

interface Option {
  id: number
  name: string
  score: number
}

interface Rule {
  id: number
  /** "1" service providers, "2" suppliers, "3" workers, "4" the platform's own staff. */
  roleType: string
  scope: string
  awardContent: string
  outlineContent: string
  detailAward: Option[]
  detailPunish: Option[]
  /**
   * The fixed fine of the rule; a record takes either this amount or 0.
   */
  punishMoney: number
}

/** A rule as it is applied to somebody, by the options that are ticked. */
interface ScoreRecord {
  userId: number
  ruleId: number
  /**
   * The chosen award, with ruleDetailId2 for the punishment; each is undefined where nothing is
   * ticked on that side.
   */
  ruleDetailId1?: number
  ruleDetailId2?: number
  scope: string
  awardScore: number
  punishScore: number
  punishMoney: number
  projectId?: number
  imgs?: string
  createTime: string
}

/** Options as "name score". */
const rules = table<Record<'id' | 'roleType' | 'punishMoney', number> & Record<string, string>>(`
  id | roleType | scope    | awardContent       | awards                  | outlineContent     | punishments            | punishMoney
  1  | 1        | 施工质量 | 一次验收合格       | 优秀 5, 良好 3          | 验收不合格需返工   | 局部返工 3, 整体返工 8 | 500
  2  | 1        | 施工工期 | 提前完成节点       | 提前三天以上 3          | 延误节点           | 延误三天内 2, 超过三天 5 | 300
  3  | 1        | 现场安全 | 整月无安全隐患     | 合格 2                  | 违反安全规定       | 一般违规 5, 严重违规 10 | 1000
  4  | 2        | 供货及时 | 全部按时到货       | 按时 2, 提前 3          | 到货延误           | 三天内 2, 超过三天 5   | 300
  5  | 2        | 产品质量 | 全年无退换货       | 合格 5                  | 质量问题退换货     | 部分退换 3, 整批退换 8 | 800
  6  | 3        | 上门服务 | 客户五星好评       | 好评 2                  | 客户投诉           | 一般投诉 2, 重大投诉 5 | 100
  7  | 3        | 出勤签到 | 整月全勤           | 全勤 3                  | 无故缺勤           | 一次 1, 两次以上 3     | 50
  8  | 4        | 客户满意 | 项目满意度达到九成 | 达标 3, 客户书面表扬 5  | 客户投诉属实       | 一般投诉 3, 重大投诉 8 | 200
  9  | 4        | 资料归档 | 竣工资料按时归档   | 按时 2                  | 资料缺失           | 逾期归档 2             | 100`)

/**
 * Numbers the options upwards from firstId: "优秀 5, 良好 3" with 101 gives 101 with score 5 and 102
 * with score 3. A name must not contain a space, since the score is read from the second word.
 */
function optionsOf(text: string, firstId: number): Option[] {
  return text.split(',').map((option, index) => {
    const [name = '', score] = option.trim().split(' ')
    return { id: firstId + index, name, score: Number(score) }
  })
}

/**
 * Option ids are derived from the rule id, with awards of rule 2 from 201 and its punishments from
 * 251. That leaves room for 50 awards before the two ranges would meet.
 */
const createRules = (): Rule[] =>
  rules.map(({ id, roleType, awards, punishments, scope, awardContent, outlineContent, punishMoney }) => ({
    id,
    roleType: String(roleType),
    punishMoney,
    scope: scope!,
    awardContent: awardContent!,
    outlineContent: outlineContent!,
    detailAward: optionsOf(awards!, 100 * id + 1),
    detailPunish: optionsOf(punishments!, 100 * id + 51),
  }))

/**
 * What a sender ticks for one rule. It carries no points, because those are looked up in the rule.
 */
interface Line {
  ruleId: number
  ruleDetailId1?: number | null
  ruleDetailId2?: number | null
  punishMoney?: number
  projectId?: number
  imgs?: string
}

/** The points come from the rule, whatever the sender has counted. */
function scoreRecord(rule: Rule, userId: number, line: Line, createTime = now()): ScoreRecord {
  // The search stays within this rule, so an option id of another rule finds nothing and counts as
  // not ticked.
  const award = rule.detailAward.find(({ id }) => same(id, line.ruleDetailId1))
  const punishment = rule.detailPunish.find(({ id }) => same(id, line.ruleDetailId2))
  // The amount sent serves only as a yes or no: for rule 2 with 251 ticked, a punishMoney of 1
  // still records 300. Without a ticked punishment the fine is 0.
  return {
    userId,
    ruleId: rule.id,
    ruleDetailId1: award?.id,
    ruleDetailId2: punishment?.id,
    scope: rule.scope,
    createTime,
    awardScore: award?.score ?? 0,
    punishScore: punishment?.score ?? 0,
    punishMoney: punishment && line.punishMoney ? rule.punishMoney : 0,
    projectId: line.projectId,
    imgs: line.imgs,
  }
}

/** What has made the scores of those who work here, the youngest first. */
function createRecords({ partners, accounts }: StandIn, rules: Rule[]): ScoreRecord[] {
  // Takes the first row of each list, so none of the three may be empty.
  const [provider, supplier, worker] = [partners.providers, partners.suppliers, partners.workers].map(
    ([first]) => first!.userId,
  )
  const project = accounts.find(({ user }) => user.userName === 'project')!.user.userId
  // The option ids follow the numbering in createRules. These records do not pass through
  // changeScore, so the users' scores stay as they are, and each user's entries must be listed
  // youngest first by hand.
  const applied: [userId: number | undefined, day: string, line: Line][] = [
    [provider, '12-11', { ruleId: 1, ruleDetailId1: 101 }],
    [provider, '11-20', { ruleId: 2, ruleDetailId2: 251, punishMoney: 300 }],
    [supplier, '12-03', { ruleId: 4, ruleDetailId1: 401 }],
    [worker, '12-15', { ruleId: 6, ruleDetailId1: 601 }],
    [project, '12-08', { ruleId: 8, ruleDetailId1: 801 }],
  ]
  return applied.map(([userId, day, line]) =>
    scoreRecord(
      rules.find(({ id }) => id === line.ruleId)!,
      userId!,
      line,
      `2026-${day} 16:30:00`,
    ),
  )
}

/** One page inside the answer's data, as the calls of the credit system have it; null where there is nothing. */
const innerPage = (rows: object[], page: Paging) => ({ dataInfo: rows.length ? pageOf(rows, page) : null })

/** The rules by which staff change credit scores, and what they have done to each score. */
export function scoreCalls(standIn: StandIn) {
  const { app } = standIn
  const all = createRules()
  const records = createRecords(standIn, all)
  const forbidden = '您没有调整信用分的权限'
  const recordOf = (userId: unknown, ruleId: number) =>
    records.find((record) => same(record.userId, userId) && record.ruleId === ruleId)

  app.post('/credit/system/getScoreDetail', async (c) => {
    const { userId, ...page } = await body<Paging & { userId: number }>(c)
    const account = c.get('account')
    // Users may read the records of their own score; those of others are for staff.
    if (!isStaff(account) && !same(account.user.userId, userId)) return refuse(c, '您没有查看的权限', 403)
    return data(
      c,
      innerPage(
        records.filter((record) => same(record.userId, userId)),
        page,
      ),
    )
  })

  /** The rule with what is ticked of it for somebody. */
  function ticked(rule: Rule, userId: unknown) {
    // Without a record all of these are undefined, which matches no option id, so the rule comes
    // back with nothing ticked.
    const { ruleDetailId1, ruleDetailId2, punishMoney, projectId, imgs } = recordOf(userId, rule.id) ?? {}
    return {
      ...rule,
      projectId,
      imgs,
      detailAward: rule.detailAward.map((one) => ({ ...one, checked: Number(one.id === ruleDetailId1) })),
      detailPunish: rule.detailPunish.map((one) => {
        const checked = Number(one.id === ruleDetailId2)
        // checkedMoney is 1 only on the ticked punishment of a record with a fine: a record with
        // 251 and 300 marks 251 with 1 and 252 with 0.
        return { ...one, checked, checkedMoney: punishMoney ? checked : 0 }
      }),
    }
  }

  app.post('/credit/system/getScoreAddSub', async (c) => {
    const { roleType, userId, ...page } = await body<Paging & { roleType: string; userId: number }>(c)
    if (!mayAdjust(c.get('account'))) return refuse(c, forbidden, 403)
    return data(
      c,
      innerPage(
        all.filter((rule) => !roleType || same(rule.roleType, roleType)).map((rule) => ticked(rule, userId)),
        page,
      ),
    )
  })

  /** What is ticked of a rule takes the place of what was before; nothing changes where it is the same. */
  function apply(userId: number, line: Line): ScoreRecord | undefined {
    const rule = all.find(({ id }) => same(id, line.ruleId))
    // A line for an unknown rule is skipped without an error, and the rest of the batch goes on.
    if (!rule) return
    const before = recordOf(userId, rule.id)
    const after = scoreRecord(rule, userId, line)
    // Missing and 0 are treated alike, so an empty line for a rule without a record counts as no
    // change.
    const isSame = (['ruleDetailId1', 'ruleDetailId2', 'punishMoney'] as const).every(
      (field) => (before?.[field] ?? 0) === (after[field] ?? 0),
    )
    // Project and pictures are updated in place, and the record keeps its time and position.
    // Returning undefined keeps the caller from adding it a second time.
    if (isSame)
      return void (before && Object.assign(before, { projectId: after.projectId, imgs: after.imgs }))
    if (before) records.splice(records.indexOf(before), 1)
    const points = ({ awardScore, punishScore }: ScoreRecord) => awardScore - punishScore
    // Only the difference is booked: moving from 101 with 5 points to 102 with 3 gives -2, and
    // removing the tick from 101 gives -5.
    changeScore(standIn, userId, points(after) - (before ? points(before) : 0), '信用评价', 'creditScore')
    // With nothing ticked the old record is gone and no new one takes its place.
    return after.ruleDetailId1 || after.ruleDetailId2 ? after : undefined
  }

  app.post('/credit/system/batchAddUserScore', async (c) => {
    if (!mayAdjust(c.get('account'))) return refuse(c, forbidden, 403)
    const { userId, userScoreList = [] } = await body<{ userId: number; userScoreList: Line[] }>(c)
    const extend = personOf(standIn, userId)?.userExtend
    if (!extend) return refuse(c, '用户不存在')
    // All lines are applied before the new records go to the front, which keeps the youngest
    // first; lines that yield no record are dropped by the empty array.
    records.unshift(...userScoreList.flatMap((line) => apply(extend.userId, line) ?? []))
    return ok(c)
  })
}

const managers = ['customer_service', 'project', 'area', 'region', 'deputy_manager']
/**
 * One of these roles is enough. The ranking calls use the same check for reading scores.
 */
export const mayAdjust = ({ roles }: Account) => roles.some((role) => managers.includes(role))
