/*
 * Adds the calls for plans to a resource, whose caller supplies the list, the field that links a
 * plan to its subject, and the rule for who may see that subject. Reading needs sight of the
 * subject; writing also needs a permission. A plan moves from written to started to ended, and its
 * two time stamps are the record of that state.
 */
import { permissionsOf, type Account } from './accounts'
import { body, data, now, ok, refuse, same, type Call, type StandIn } from './standIn'

interface Plan {
  id: unknown
  plan?: string
  planTime?: string
  startTime?: string
  endTime?: string
  file?: string
}

interface Rules<Row extends Plan> {
  plans: Row[]
  /** The field that names what is looked after. */
  of: keyof Row & string
  /**
   * Gets the id as it arrived, from the address or the body, or as a plan stores it.
   */
  sees: (subjectId: unknown, account: Account) => boolean
  /** Where all plans of one subject are asked for, and how they are answered. */
  path: string
  answer: (subjectId: unknown, plans: Row[]) => object
}

/** Plans for looking after finished work: written, started, and ended with a file. */
export function afterSalesPlanCalls<Row extends Plan>(
  { app }: StandIn,
  resource: string,
  { plans, of, sees, path, answer }: Rules<Row>,
) {
  const mayPlan = (c: Call) => permissionsOf(c.get('account')).includes('sopt:plan:add')
  // Finds nothing both for an unknown plan and for one whose subject the user may not see.
  const planFor = (c: Call, id: unknown) =>
    plans.find((plan) => same(plan.id, id) && sees(plan[of], c.get('account')))

  app.get(`${resource}/${path}/:id`, (c) => {
    const id = c.req.param('id')
    if (!sees(id, c.get('account'))) return refuse(c, '记录不存在')
    return data(
      c,
      answer(
        id,
        plans.filter((plan) => same(plan[of], id)),
      ),
    )
  })
  // Digits only, which leaves other words below the resource free for other calls.
  app.get(`${resource}/:id{[0-9]+}`, (c) => {
    const plan = planFor(c, c.req.param('id'))
    return plan ? data(c, plan) : refuse(c, '售后计划不存在')
  })
  app.post(resource, async (c) => {
    // Picks three fields, so a sent id or start time is ignored.
    const { [of]: subjectId, plan, planTime } = (await body<Row>(c)) as Row
    if (!sees(subjectId, c.get('account')) || !mayPlan(c)) return refuse(c, '没有权限，请联系管理员授权')
    if (!plan || !planTime) return refuse(c, '请填写售后计划和计划时间')
    plans.unshift({ id: plans.length + 1, [of]: subjectId, plan, planTime } as Plan as Row)
    return ok(c)
  })
  app.put(resource, async (c) => {
    const { id, typeTime, file } = await body<{ id: unknown; typeTime: string; file: string }>(c)
    const plan = planFor(c, id)
    if (!plan || !mayPlan(c)) return refuse(c, '没有权限，请联系管理员授权')
    // Each step works once and in order: "2" before "1", or "1" twice, is refused and changes
    // nothing.
    if (typeTime === '1' && !plan.startTime) plan.startTime = now()
    else if (typeTime === '2' && plan.startTime && !plan.endTime)
      Object.assign(plan, { endTime: now(), file })
    else return refuse(c, '当前状态不能操作')
    return ok(c)
  })

  // Lets the caller look up a plan under the same rule of sight.
  return { planFor }
}
