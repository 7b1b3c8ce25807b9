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
  punishMoney: number
}

/** A rule that was applied to somebody. */
interface ScoreRecord {
  userId: number
  ruleId: number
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

function optionsOf(text: string, firstId: number): Option[] {
  return text.split(',').map((option, index) => {
    const [name = '', score] = option.trim().split(' ')
    return { id: firstId + index, name, score: Number(score) }
  })
}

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

/** What has made the scores of those who work here, the youngest first. */
const createRecords = ({ partners: { providers, suppliers, workers }, accounts }: StandIn): ScoreRecord[] => {
  const userNamed = (name: string) => accounts.find(({ user }) => user.userName === name)!.user.userId
  const record = (
    userId: number,
    ruleId: number,
    scope: string,
    day: string,
    change: Partial<ScoreRecord>,
  ) => ({
    userId,
    ruleId,
    scope,
    createTime: `2026-${day} 16:30:00`,
    awardScore: 0,
    punishScore: 0,
    punishMoney: 0,
    ...change,
  })
  return [
    record(providers[0]!.userId, 1, '施工质量', '12-11', { awardScore: 5 }),
    record(providers[0]!.userId, 2, '施工工期', '11-20', { punishScore: 2, punishMoney: 300 }),
    record(suppliers[0]!.userId, 4, '供货及时', '12-03', { awardScore: 2 }),
    record(workers[0]!.userId, 6, '上门服务', '12-15', { awardScore: 2 }),
    record(userNamed('project'), 8, '客户满意', '12-08', { awardScore: 3 }),
  ]
}

/** One page inside the answer's data, as the calls of the credit system have it; null where there is nothing. */
const innerPage = (rows: object[], page: Paging) => ({ dataInfo: rows.length ? pageOf(rows, page) : null })

interface Line {
  ruleId: number
  ruleDetailId1: number | null
  ruleDetailId2: number | null
  punishMoney: number
  projectId?: number
  imgs?: string
}

/** The rules by which staff change credit scores, and what they have done to each score. */
export function scoreCalls(standIn: StandIn) {
  const { app } = standIn
  const all = createRules()
  const records = createRecords(standIn)
  const forbidden = '您没有调整信用分的权限'

  app.post('/credit/system/getScoreDetail', async (c) => {
    const { userId, ...page } = await body<Paging & { userId: number }>(c)
    const account = c.get('account')
    if (!isStaff(account) && !same(account.user.userId, userId)) return refuse(c, '您没有查看的权限', 403)
    return data(
      c,
      innerPage(
        records.filter((record) => same(record.userId, userId)),
        page,
      ),
    )
  })

  app.post('/credit/system/getScoreAddSub', async (c) => {
    const { roleType, ...page } = await body<Paging & { roleType: string }>(c)
    if (!mayAdjust(c.get('account'))) return refuse(c, forbidden, 403)
    return data(
      c,
      innerPage(
        all.filter((rule) => !roleType || same(rule.roleType, roleType)),
        page,
      ),
    )
  })

  /** The points come from the rule, whatever the sender has counted. */
  function scoreRecord(userId: number, line: Line): ScoreRecord | undefined {
    const rule = all.find(({ id }) => same(id, line.ruleId))
    const award = rule?.detailAward.find(({ id }) => same(id, line.ruleDetailId1))
    const punishment = rule?.detailPunish.find(({ id }) => same(id, line.ruleDetailId2))
    if (!rule || (!award && !punishment)) return
    return {
      userId,
      ruleId: rule.id,
      scope: rule.scope,
      createTime: now(),
      awardScore: award?.score ?? 0,
      punishScore: punishment?.score ?? 0,
      punishMoney: punishment && line.punishMoney ? rule.punishMoney : 0,
      projectId: line.projectId,
      imgs: line.imgs,
    }
  }

  app.post('/credit/system/batchAddUserScore', async (c) => {
    if (!mayAdjust(c.get('account'))) return refuse(c, forbidden, 403)
    const { userId, userScoreList = [] } = await body<{ userId: number; userScoreList: Line[] }>(c)
    const extend = personOf(standIn, userId)?.userExtend
    if (!extend) return refuse(c, '用户不存在')
    const added = userScoreList.flatMap((line) => scoreRecord(extend.userId, line) ?? [])
    for (const { awardScore, punishScore } of added)
      changeScore(standIn, extend.userId, awardScore - punishScore, '信用评价', 'creditScore')
    records.unshift(...added)
    return ok(c)
  })
}

const managers = ['customer_service', 'project', 'area', 'region', 'deputy_manager']
export const mayAdjust = ({ roles }: Account) => roles.some((role) => managers.includes(role))
