import { isOfProjectGroups, userIdOf, type Account } from './accounts'
import { data, same, type StandIn } from './standIn'

interface Department {
  deptId: number
  deptName: string
  /** The region of a project group. */
  parentId?: number
  /** Account names, and the names of colleagues who have no account here. */
  staff: string[]
}

const departments: Department[] = [
  { deptId: 200, deptName: '华东大区', staff: ['region'] },
  { deptId: 201, deptName: '上海浦东项目组', parentId: 200, staff: ['project', 'area'] },
  { deptId: 202, deptName: '上海浦西项目组', parentId: 200, staff: ['许倩', '罗成'] },
  { deptId: 203, deptName: '杭州项目组', parentId: 200, staff: ['蒋薇'] },
  { deptId: 210, deptName: '华南大区', staff: ['梁志远'] },
  { deptId: 211, deptName: '深圳项目组', parentId: 210, staff: ['叶子航', '黄嘉怡'] },
  { deptId: 212, deptName: '广州项目组', parentId: 210, staff: ['潘俊'] },
  { deptId: 220, deptName: '华北大区', staff: ['杜鹏'] },
  { deptId: 221, deptName: '北京项目组', parentId: 220, staff: ['于晓彤'] },
]

/** What stands between a region and its project groups, in rankings and sales tasks alone. */
export const districts = [
  { deptId: 230, deptName: '上海区域', parentId: 200, manager: '郑海涛', groups: [201, 202] },
  { deptId: 231, deptName: '江浙区域', parentId: 200, manager: '蒋薇', groups: [203] },
]

export const departmentOf = (deptId: unknown) => departments.find((one) => same(one.deptId, deptId))
const ownDepartment = ({ user }: Account) => departments.find(({ staff }) => staff.includes(user.userName))

/** The region that a member of staff works for, as its manager or in one of its project groups. */
export function regionOf(account: Account) {
  const own = ownDepartment(account)
  return own?.parentId ?? own?.deptId
}

export function projectGroupOf(account: Account) {
  const own = ownDepartment(account)
  return own?.parentId && own.deptId
}

const everywhere = ['deputy_manager', 'finance_affairs', 'customer_service']

/** Whether a record is one of the user's as staff: of their project group, their region, or all. */
export const isOfGroup = (
  { regionDeptId, areaDeptId }: { regionDeptId?: number; areaDeptId?: number },
  account: Account,
) =>
  account.roles.some(
    (role) =>
      everywhere.includes(role) ||
      (role === 'region' && regionDeptId === regionOf(account)) ||
      (['project', 'area'].includes(role) && areaDeptId === projectGroupOf(account)),
  )

/** The project group itself, which acts for the platform; other staff only watch. */
export const actsForGroup = (record: Parameters<typeof isOfGroup>[0], account: Account) =>
  isOfProjectGroups(account) && isOfGroup(record, account)

/** The project groups of a region, or all regions. */
export const departmentsBelow = (parentId?: number) =>
  departments
    .filter((one) => one.parentId === parentId)
    .map(({ deptId, deptName }) => ({ deptId, deptName, parentId }))

/** The users of a department, who can be its directors. */
export const staffOf = (accounts: Account[], deptId: unknown) =>
  (departmentOf(deptId)?.staff ?? []).map((name) => {
    const user = accounts.find((account) => account.user.userName === name)?.user
    return {
      userId: user?.userId ?? userIdOf(name),
      nickName: user?.nickName ?? name,
      deptId: Number(deptId),
    }
  })

export function departmentCalls({ app, accounts }: StandIn) {
  app.get('/system/dept/listRegion', (c) => data(c, departmentsBelow()))
  app.get('/system/dept/listArea/:regionId', (c) =>
    data(c, departmentsBelow(Number(c.req.param('regionId')))),
  )
  app.get('/business/service/listUserByXmz/:deptId', (c) => c.json(staffOf(accounts, c.req.param('deptId'))))
}
