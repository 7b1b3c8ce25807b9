/*
 * Splits sales targets down the departments, from the company through regions and districts to
 * project groups. A task is saved with a plan in its parts; submitting it turns each part into a
 * task of its own, linked by pid, which can be split in turn. Results are summed upwards along
 * these links whenever a task is answered. What an account sees follows from its role, through
 * departmentOfStaff and isWithin, and the calls look tasks up through that view. A submitted task
 * can be neither changed nor deleted, so its parts keep their parent.
 */
import type { Account } from '../accounts'
import { departmentOf, departmentsBelow, districts, projectGroupOf, regionOf, staffOf } from '../departments'
import { body, data, nextId, ok, paged, personOf, refuse, same, type Call, type StandIn } from '../standIn'
import { table } from '../table'

const targets = ['Price', 'Cnum', 'Enum', 'Onum'] as const
/**
 * Joins a prefix to each target: "task" gives taskPrice, taskCnum, taskEnum and taskOnum, and
 * "finish" gives the matching results.
 */
type Figures<Prefix extends string> = Record<`${Prefix}${(typeof targets)[number]}`, number>

interface Part extends Figures<'task'> {
  deptId: number
}

/** What a department is to reach in a period. */
interface SalesTask extends Part {
  id: number
  /** The task it was split from; 0 at the top. */
  pid: number
  startDate: string
  endDate: string
  /** "1" saved, "2" submitted: the parts have become tasks of their own. */
  taskStatus: string
  /** How it is to be split, while it is only saved. */
  parts?: Part[]
  /** What a project group has reached. */
  reached?: Figures<'finish'>
}

/**
 * pid links the rows into chains: 5001 for department 0 leads to 5002 for 200, 5003 for 230 and
 * 5004 for 201.
 */
const samples = () =>
  table<SalesTask>(`
    id   | pid  | deptId | startDate  | endDate    | taskPrice | taskCnum | taskEnum | taskOnum | taskStatus
    5001 | 0    | 0      | 2026-10-01 | 2026-12-31 | 1200000   | 60       | 24       | 30       | 2
    5002 | 5001 | 200    | 2026-10-01 | 2026-12-31 | 1200000   | 60       | 24       | 30       | 2
    5003 | 5002 | 230    | 2026-10-01 | 2026-12-31 | 1200000   | 60       | 24       | 30       | 2
    5004 | 5003 | 201    | 2026-10-01 | 2026-12-31 | 1200000   | 60       | 24       | 30       | 1
    5005 | 0    | 0      | 2027-04-01 | 2027-06-30 | 900000    | 45       | 18       | 20       | 1
    5006 | 0    | 0      | 2027-01-01 | 2027-03-31 | 1500000   | 80       | 30       | 36       | 2
    5007 | 5006 | 200    | 2027-01-01 | 2027-03-31 | 1500000   | 80       | 30       | 36       | 1
    5008 | 0    | 0      | 2026-12-01 | 2027-02-28 | 680000    | 32       | 12       | 15       | 2
    5009 | 5008 | 200    | 2026-12-01 | 2027-02-28 | 680000    | 32       | 12       | 15       | 2
    5010 | 5009 | 230    | 2026-12-01 | 2027-02-28 | 680000    | 32       | 12       | 15       | 1`)

export const createSalesTasks = (): SalesTask[] =>
  samples().map((task) => ({
    ...task,
    taskStatus: String(task.taskStatus),
    ...(task.id === 5004 && {
      reached: { finishPrice: 864500.5, finishCnum: 47, finishEnum: 15, finishOnum: 30 },
    }),
    ...(task.id === 5005 && { parts: [{ ...task, deptId: 200 }] }),
  }))

const company = { deptId: 0, deptName: '公司总部' }

/** The departments among which a department splits its task. */
function departmentsUnder(deptId: number): { deptId: number; deptName: string }[] {
  // A department with nothing below it falls through to the last line and gets an empty list,
  // which ends the recursion in isWithin.
  if (deptId === company.deptId) return departmentsBelow()
  const district = districts.find((one) => one.deptId === deptId)
  if (district) return district.groups.map((group) => departmentOf(group)!)
  return districts.filter(({ parentId }) => parentId === deptId)
}

const isWithin = (deptId: number, above: number): boolean =>
  deptId === above || departmentsUnder(above).some((one) => isWithin(deptId, one.deptId))

/**
 * The first matching role wins, from the top down. The company's deptId is 0, so callers must test
 * for undefined and not for a falsy value.
 */
function departmentOfStaff(account: Account) {
  const { roles } = account
  if (roles.includes('deputy_manager')) return company.deptId
  if (roles.includes('region')) return regionOf(account)
  if (roles.includes('area')) {
    return districts.find(({ manager }) => manager === account.user.nickName)?.deptId
  }
  return roles.includes('project') ? projectGroupOf(account) : undefined
}

export function salesTaskCalls(standIn: StandIn) {
  const { app, accounts, others, service } = standIn
  const tasks = service.salesTasks

  function managerOf(deptId: number) {
    if (deptId === company.deptId) return accounts.find(({ roles }) => roles.includes('deputy_manager'))?.user
    const district = districts.find((one) => one.deptId === deptId)
    return district
      ? [...accounts, ...others].find(({ user }) => user.nickName === district.manager)?.user
      : personOf(standIn, staffOf(accounts, deptId)[0]?.userId)?.user
  }
  // The contact fields stay empty where no manager is found, but the department itself must be
  // known.
  const withDepartment = <Row extends { deptId: number }>(row: Row) => {
    const { userId = '', nickName = '', phonenumber = '' } = managerOf(row.deptId) ?? {}
    const { deptName } = [company, ...districts, departmentOf(row.deptId)].find(
      (one) => one?.deptId === row.deptId,
    )!
    return { ...row, deptName, userId, nickName, phonenumber }
  }

  const partsOf = ({ id }: SalesTask) => tasks.filter(({ pid }) => pid === id)
  // A task's own results win; otherwise its parts are added up recursively, and a task with
  // neither gives 0. Task 5001 gets its finishPrice of 864500.5 from 5004, through 5003 and 5002.
  const reached = (task: SalesTask, target: (typeof targets)[number]): number =>
    task.reached?.[`finish${target}`] ?? partsOf(task).reduce((sum, part) => sum + reached(part, target), 0)

  function answered({ parts: _, reached: __, ...task }: SalesTask) {
    const figures = targets.flatMap((target) => {
      // The parameter list has taken reached out of task to keep it from the answer, so the sum
      // needs the stored task again.
      const done = reached(
        tasks.find(({ id }) => id === task.id)!,
        target,
      )
      const wanted = task[`task${target}`]
      // Number drops trailing zeros: 15 of 24 gives "62.50" and then 62.5%, while 47 of 60 gives
      // 78.33%. A target of 0 is answered as 0%, which avoids dividing by it.
      const rate = wanted ? `${Number(((done / wanted) * 100).toFixed(2))}%` : '0%'
      return [
        [`finish${target}`, done],
        [`finish${target}PerStr`, rate],
      ]
    })
    return { ...withDepartment(task), ...Object.fromEntries(figures) }
  }

  // Gives a row for each department directly below, with 0 where the plan has none, so that those
  // left out can still be filled in.
  const newParts = (deptId: number, planned: Part[] = []) =>
    departmentsUnder(deptId).map((department) => {
      const part = planned.find((one) => one.deptId === department.deptId)
      return withDepartment({
        deptId: department.deptId,
        ...Object.fromEntries(targets.map((target) => [`task${target}`, part?.[`task${target}`] ?? 0])),
      })
    })

  const visible = (c: Call) => {
    const own = departmentOfStaff(c.get('account'))
    return own === undefined ? [] : tasks.filter(({ deptId }) => isWithin(deptId, own))
  }
  const find = (c: Call, id: unknown) => visible(c).find((task) => same(task.id, id))
  // 0 for a task without a parent and one more for each step up, so 3 for task 5004.
  const levelOf = (task: SalesTask): number => {
    const above = tasks.find(({ id }) => id === task.pid)
    return above ? levelOf(above) + 1 : 0
  }

  app.get('/sales/tasklist/listWithType', (c) => {
    const { taskType = '0', startDate, endDate, taskStatus } = c.req.query()
    // A task must lie wholly within the dates: 5008 runs to 2027-02-28 and drops out when endDate
    // is 2026-12-31. taskType is the highest level of the tree to show; the levels below it come
    // too.
    const rows = visible(c).filter(
      (task) =>
        levelOf(task) >= Number(taskType) &&
        (!startDate || task.startDate >= startDate) &&
        (!endDate || task.endDate <= endDate) &&
        (!taskStatus || task.taskStatus === taskStatus),
    )
    return paged(c, rows.map(answered))
  })

  app.get('/sales/tasklist/getChildrenSalesTaskListList', (c) => {
    const own = departmentOfStaff(c.get('account'))
    return own === undefined ? refuse(c, '当前操作没有权限', 403) : data(c, newParts(own))
  })

  const detail = (c: Call, id: unknown) => {
    const task = find(c, id)
    if (!task) return refuse(c, '任务单不存在')
    // A submitted task shows the tasks made from it, a saved one the plan that can still be
    // edited.
    const children =
      task.taskStatus === '2' ? partsOf(task).map(withDepartment) : newParts(task.deptId, task.parts)
    return data(c, { ...answered(task), children })
  }
  app.get('/sales/tasklist/getSalesTaskListDetail', (c) => detail(c, c.req.query('id')))
  app.get('/sales/tasklist/lookSalesDetail/:id', (c) => detail(c, c.req.param('id')))

  app.post('/sales/tasklist/saveSalesTaskList', async (c) => {
    const sent = await body<Omit<SalesTask, 'taskStatus'> & { taskStatus: number; children: Part[] }>(c)
    const stored = sent.id === undefined ? undefined : find(c, sent.id)
    if (sent.id !== undefined && !stored) return refuse(c, '任务单不存在')
    if (stored?.taskStatus === '2') return refuse(c, '任务单已提交，不能修改')
    if (!stored && departmentOfStaff(c.get('account')) !== company.deptId) {
      return refuse(c, '当前操作没有权限', 403)
    }

    // Taken from the stored task and never from the request, so saving cannot move a task to
    // another department or parent.
    const { deptId, pid } = stored ?? { deptId: company.deptId, pid: 0 }
    const { startDate, endDate } = { ...stored, ...sent }
    if (!startDate || !endDate) return refuse(c, '请填写任务时间段')
    if (endDate < startDate) return refuse(c, '结束日期不能早于开始日期')
    // The parts of a task keep its period; only a top task, with pid 0, may change its dates.
    if (pid && (startDate !== stored!.startDate || endDate !== stored!.endDate))
      return refuse(c, '任务时间段由上级设定，不能修改')

    // Turns figures sent as text into numbers; missing or unreadable ones become 0.
    const figures = (row: Partial<Part>) =>
      Object.fromEntries(
        targets.map((target) => [`task${target}`, Number(row[`task${target}`]) || 0]),
      ) as Figures<'task'>
    const parts = (sent.children ?? []).map((part) => ({ deptId: part.deptId, ...figures(part) }))
    const allowed = departmentsUnder(deptId)
    // Needs at least one part, and each must be directly below the task's department, so a
    // department with none below it cannot split its task.
    if (!parts.length || parts.some((part) => !allowed.some((one) => one.deptId === part.deptId))) {
      return refuse(c, '请选择下级部门')
    }

    const task = stored ?? ({ id: nextId(tasks), pid, deptId } as SalesTask)
    Object.assign(task, { startDate, endDate, ...figures(sent), parts, taskStatus: String(sent.taskStatus) })
    // The new task must be in the list before its parts are numbered, or nextId would give the
    // first part the same id. The parts are pushed one by one for the same reason.
    if (!stored) tasks.unshift(task)
    if (task.taskStatus === '2') {
      for (const part of parts) {
        tasks.push({ ...part, id: nextId(tasks), pid: task.id, startDate, endDate, taskStatus: '1' })
      }
    }
    return ok(c)
  })

  app.delete('/sales/tasklist/:id', (c) => {
    const task = find(c, c.req.param('id'))
    if (!task) return refuse(c, '任务单不存在')
    if (task.taskStatus === '2') return refuse(c, '任务单已提交，不能删除')
    // Only the company level deletes, though a department may save changes to the tasks it sees.
    if (departmentOfStaff(c.get('account')) !== company.deptId) return refuse(c, '当前操作没有权限', 403)
    tasks.splice(tasks.indexOf(task), 1)
    return ok(c)
  })
}
