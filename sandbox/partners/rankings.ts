/*
 * Ranks partners and staff by two scores, credit and integrated service. Partners are ranked
 * within their kind, from the rows that are available at the time of the request; staff are
 * gathered from the departments as members and ranked singly or by the mean of their region or
 * area. Places are counted over the whole set before a name, department or role narrows it, so a
 * filtered list still shows the overall places.
 */
import { isStaff, userIdOf, type Person } from '../accounts'
import { departmentOf, departmentsBelow, districts, staffOf } from '../departments'
import { search } from '../records'
import { body, data, ok, pageOf, personOf, refuse, type StandIn } from '../standIn'
import { partnerRecord, type AnyPartner } from './contractors'
import { isAvailable } from './partners'
import { mayAdjust } from './scores'

interface Scores {
  creditScore: number
  integratedServiceScore: number
}

type Sort = keyof Scores
/**
 * The number 2 and the text "2" both choose integrated service; anything else, a missing type
 * included, falls back to credit.
 */
const sortOf = (type: unknown): Sort => (String(type) === '2' ? 'integratedServiceScore' : 'creditScore')

/** The place of a row among all; the same score shares a place. */
const placeIn = (rows: Scores[], row: Scores, sort: Sort) =>
  rows.filter((other) => other[sort] > row[sort]).length + 1

/**
 * Sorts a copy, highest score first, because sort would otherwise reorder the caller's array.
 */
const sorted = <Row extends Scores>(rows: Row[], type: unknown) =>
  [...rows].sort((a, b) => b[sortOf(type)] - a[sortOf(type)])

/**
 * The rows field picks the list under partners, and name completes the routes, as in
 * getWorkerScore and getWorkerScoreRank.
 */
const kinds = [
  { rows: 'providers', name: 'ServiceProvider', code: '1' },
  { rows: 'suppliers', name: 'Supplier', code: '2' },
  { rows: 'workers', name: 'Worker', code: '3' },
] as const

interface RankQuery {
  pageNum1: number
  pageSize1: number
  companyName: string
  workerName: string
  type: string
}

/** How partners and staff stand against each other. */
export function rankingCalls(standIn: StandIn) {
  const { app, partners } = standIn

  for (const { rows, name } of kinds) {
    const all: AnyPartner[] = partners[rows]
    // A function rather than a list, so that each request sees the current scores and availability
    // instead of those at start-up.
    const scored = () =>
      all.filter((partner) => isAvailable(standIn, partner)).map((partner) => partnerRecord(standIn, partner))

    app.get(`/credit/system/get${name}Score`, (c) => {
      if (!mayAdjust(c.get('account'))) return refuse(c, '您没有查看信用分的权限', 403)
      const found = scored()
      // A place is one more than the number of strictly higher scores: 90, 90 and 80 give places
      // 1, 1 and 3.
      const ranked = found.map((row) => ({
        ...row,
        creditScoreRank: placeIn(found, row, 'creditScore'),
        integratedServiceScoreRank: placeIn(found, row, 'integratedServiceScore'),
      }))
      return search(c, ranked)
    })

    app.post(`/credit/system/get${name}ScoreRank`, async (c) => {
      const account = c.get('account')
      // Looks through all rows of this kind, not just the available ones, so a partner who is
      // unavailable may still read the ranking.
      const isOne = all.some(({ userId }) => userId === account.user.userId)
      if (!isOne && !isStaff(account)) return refuse(c, '您没有查看排名的权限', 403)
      const { pageNum1, pageSize1, type, companyName = '', workerName = '' } = await body<RankQuery>(c)
      const found = scored()
      const ranked = found.map((row) => ({
        id: row.userId,
        name: 'workerName' in row ? row.workerName : row.companyName,
        creditScore: row.creditScore,
        integratedServiceScore: row.integratedServiceScore,
        rankCreditNo: placeIn(found, row, 'creditScore'),
        rankIntegratedNo: placeIn(found, row, 'integratedServiceScore'),
      }))
      // The company name wins if both names are sent; if neither is, the empty text is contained
      // in every name and nothing is filtered out.
      const wanted = sorted(ranked, type).filter((row) => row.name.includes(companyName || workerName))
      // Taken from the unfiltered rows, so callers get their own place even when the name search
      // hides them. It is undefined for staff and for partners who are not available.
      const one = ranked.find(({ id }) => id === account.user.userId)
      return ok(c, { ...pageOf(wanted, { pageNum: pageNum1, pageSize: pageSize1 }), one })
    })
  }

  staffRankingCalls(standIn)
}

const jobs: Record<number, string> = { 4: '项目主管', 5: '区域经理', 6: '大区经理' }

interface Member extends Scores {
  userId: number
  userName: string
  roleId: number
  roleName: string
  legion: string
  area: string
  /** The departments above and including the member's own. */
  path: number[]
}

function staffRankingCalls(standIn: StandIn) {
  const { app } = standIn
  const company = '0,100'

  // Without an areaId the area is an empty text and the path holds the region alone. The region
  // must be a known department, since its name is read without a check.
  function member({ user, userExtend }: Person, roleId: number, legionId: number, areaId?: number): Member {
    const area = districts.find(({ deptId }) => deptId === areaId)
    return {
      userId: user.userId,
      userName: user.nickName,
      roleId,
      roleName: jobs[roleId]!,
      legion: departmentOf(legionId)!.deptName,
      area: area?.deptName ?? '',
      path: areaId ? [legionId, areaId] : [legionId],
      creditScore: userExtend.creditScore,
      integratedServiceScore: userExtend.integratedServiceScore,
    }
  }

  /** The region's manager, those of its areas, and whoever leads projects in its groups. */
  function members(): Member[] {
    const person = (userId: number) => personOf(standIn, userId)!
    return departmentsBelow().flatMap(({ deptId: legionId }) => {
      const areas = districts.filter(({ parentId }) => parentId === legionId)
      // An area knows its manager by name, which is matched against the nicknames of the accounts;
      // where no account fits, the person is looked up through userIdOf.
      const managers = areas.map(({ deptId, manager }) => {
        const account = standIn.accounts.find(({ user }) => user.nickName === manager)
        return member(account ?? person(userIdOf(manager)), 5, legionId, deptId)
      })
      // Group staff who already count as managers in this region are left out, or they would
      // appear twice and weigh double in the means.
      const leaders = departmentsBelow(legionId).flatMap(({ deptId }) => {
        // A group that belongs to none of the areas leaves areaId undefined, and its leaders then
        // count for the region only.
        const areaId = areas.find(({ groups }) => groups.includes(deptId))?.deptId
        return staffOf(standIn.accounts, deptId)
          .filter(({ userId }) => !managers.some((manager) => manager.userId === userId))
          .map(({ userId }) => member(person(userId), 4, legionId, areaId))
      })
      const heads = staffOf(standIn.accounts, legionId).map(({ userId }) =>
        member(person(userId), 6, legionId),
      )
      return [...heads, ...managers, ...leaders]
    })
  }

  /** A region or an area has the mean scores of its people. */
  function together(name: 'legion' | 'area') {
    const all = members()
    // Members without an area have an empty name, which the filter drops; they form no group of
    // their own in the area ranking.
    const names = new Set(all.map((one) => one[name]).filter(Boolean))
    const groups = [...names].map((wanted) => all.filter((one) => one[name] === wanted))
    // Rounds to two decimals: scores of 80, 85 and 85 sum to 250, 25000 / 3 rounds to 8333, and
    // the mean is 83.33. A group has at least one member, because its name was taken from one.
    const mean = (group: Member[], sort: Sort) =>
      Math.round((100 * group.reduce((sum, one) => sum + one[sort], 0)) / group.length) / 100
    return groups.map((group) => ({
      legion: group[0]!.legion,
      area: name === 'area' ? group[0]!.area : undefined,
      path: group[0]!.path,
      creditScore: mean(group, 'creditScore'),
      integratedServiceScore: mean(group, 'integratedServiceScore'),
    }))
  }

  type Filters = Partial<
    Record<'pageNum' | 'pageSize', number> & Record<'type' | 'deptId' | 'areaDeptId' | 'roleId', string>
  >
  type Row = Scores & { path: number[]; roleId?: number }
  // A path of [200, 201] passes for "200" as well as "201", and a missing id lets every row
  // through.
  const isWithin = ({ path }: Row, deptId?: string) => !deptId || path.includes(Number(deptId))

  // Registers one ranking call. The rows come as a function so that they are gathered anew per
  // request, and fits is applied after the places are set.
  const ranking = (name: string, rows: () => Row[], fits: (row: Row, query: Filters) => boolean) =>
    app.post(`/credit/system/${name}`, async (c) => {
      if (!mayAdjust(c.get('account'))) return refuse(c, '您没有查看排名的权限', 403)
      const query = await body<Filters>(c)
      const all = rows()
      const ranked = all.map((row) => ({
        ...row,
        rankRreditNo: placeIn(all, row, 'creditScore'),
        rankIntegratedNo: placeIn(all, row, 'integratedServiceScore'),
      }))
      const found = sorted(ranked, query.type).filter((row) => fits(row, query))
      return ok(c, pageOf(found, query))
    })

  ranking(
    'getScoreLegionSort',
    () => together('legion'),
    () => true,
  )
  ranking(
    'getScoreAreaSort',
    () => together('area'),
    (row, { areaDeptId }) => isWithin(row, areaDeptId),
  )
  ranking(
    'getScoreRoleSort',
    members,
    (row, { deptId, areaDeptId, roleId }) =>
      isWithin(row, deptId) && isWithin(row, areaDeptId) && (!roleId || row.roleId === Number(roleId)),
  )

  app.get('/credit/system/selectLegion', (c) =>
    data(
      c,
      departmentsBelow().map(({ deptId, deptName }) => ({ deptId, deptName, ancestors: company })),
    ),
  )
  app.get('/credit/system/selectArea', (c) => {
    // The parameter is a comma-separated path whose last id is the region, so "0,100,200" asks for
    // the areas of 200. Without it the id is NaN, which equals no parentId, and the list is empty.
    const legionId = Number(c.req.query('area')?.split(',').at(-1))
    return data(
      c,
      districts
        .filter(({ parentId }) => parentId === legionId)
        .map(({ deptId, deptName, groups }) => ({ deptId, deptName, subDeptIds: groups.join() })),
    )
  })
}
