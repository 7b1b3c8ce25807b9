import type { Account } from '../accounts'
import { departmentOf, departmentsBelow, isOfGroup, regionOf, staffOf } from '../departments'
import { body, data, ok, refuse, type Call, type StandIn } from '../standIn'
import { subOrderNamed, type SubOrder } from './orders'

interface Allocation {
  id: number
  regionDeptId?: number
  areaDeptId?: number
  userId: number
  remark: string
}

/** Who allocates an order in which of its states, to whom, and the state after it. */
const steps: Record<string, { role: string; takes: string; next: string }> = {
  '0': { role: 'customer_service', takes: 'region', next: '1' },
  '1': { role: 'region', takes: 'area', next: '3' },
  '3': { role: 'area', takes: 'project', next: '4' },
}

/** Hands paid orders down the organisation, until somebody of a project group has them and they go to approval. */
export function allocationCalls(
  standIn: StandIn,
  handIn: (subOrder: SubOrder, submitter: Account) => boolean,
) {
  const { app, accounts } = standIn
  const resource = '/opproduct/oporder'

  /** The colleagues of a department with a role; of those without an account it is not known. */
  const peopleOf = (deptId: unknown, role: string) =>
    staffOf(accounts, deptId)
      .filter(
        ({ userId }) => accounts.find(({ user }) => user.userId === userId)?.roles.includes(role) ?? true,
      )
      .map(({ userId, nickName }) => ({ userId, userName: nickName }))

  /** The order, if it is the user's turn to allocate it. */
  function waiting(c: Call, wanted: unknown) {
    const account = c.get('account')
    const found = subOrderNamed(standIn, wanted)
    const isTurn = found && found.status === '4' && account.roles.includes(steps[found.state]?.role ?? '')
    return isTurn && isOfGroup(found, account) ? found : undefined
  }
  const notWaiting = (c: Call) => refuse(c, '当前状态不能分配')

  app.get(`${resource}/getBussinessDeptByRole`, (c) => {
    const subOrder = waiting(c, c.req.query('subOrderId'))
    if (!subOrder) return notWaiting(c)
    return data(c, departmentsBelow(subOrder.state === '0' ? undefined : regionOf(c.get('account'))))
  })
  app.get(`${resource}/getSysUserByDeptAndRole`, (c) =>
    data(c, peopleOf(c.req.query('deptId'), c.req.query('type') ?? '')),
  )
  app.get(`${resource}/allocationperson`, (c) => {
    const subOrder = waiting(c, c.req.query('subOrderId'))
    return subOrder ? data(c, peopleOf(subOrder.areaDeptId, 'project')) : notWaiting(c)
  })

  app.post(`${resource}/addAllocationperson`, async (c) => {
    const { id, userId, remark, regionDeptId, areaDeptId } = await body<Allocation>(c)
    const subOrder = waiting(c, id)
    if (!subOrder) return notWaiting(c)
    const { takes, next } = steps[subOrder.state]!
    const deptId = { '0': regionDeptId, '1': areaDeptId }[subOrder.state] ?? subOrder.areaDeptId
    const parentId = subOrder.state === '0' ? undefined : subOrder.regionDeptId
    if (!departmentOf(deptId) || departmentOf(deptId)!.parentId !== parentId) return refuse(c, '请选择部门')
    if (!peopleOf(deptId, takes).some((one) => one.userId === Number(userId)))
      return refuse(c, '请选择分配人')

    Object.assign(subOrder, { state: next, remark: remark ?? subOrder.remark })
    if (next === '1') subOrder.regionDeptId = Number(deptId)
    if (next === '3') subOrder.areaDeptId = Number(deptId)
    if (next === '4') {
      subOrder.directorId = Number(userId)
      handIn(subOrder, c.get('account'))
    }
    return ok(c)
  })
}
