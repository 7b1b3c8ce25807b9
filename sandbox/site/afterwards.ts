import type { AfterSalesPlan } from '@/api/spotAfterSalesPlanApi'
import type { SpotOrderEvaluate } from '@/api/spotOrderEvaluateApi'
import { permissionsOf } from '../accounts'
import { projectNamed, projectRecord } from '../projects/projects'
import { body, data, now, ok, refuse, type Call, type StandIn } from '../standIn'
import { seesSpotOrder, spotOrderNamed } from './spotOrders'

const createPlans = (): AfterSalesPlan[] => [
  { id: 1, spotOrderId: 4080, plan: '空调滤网季度清洗', planTime: '2027-03-15 10:00:00' },
  {
    ...{ id: 2, spotOrderId: 4080, plan: '照明回路巡检', planTime: '2026-12-22 14:00:00' },
    startTime: '2026-12-22 14:10:00',
  },
  {
    ...{ id: 3, spotOrderId: 4080, plan: '吊顶检修口复查', planTime: '2026-12-10 09:00:00' },
    ...{ startTime: '2026-12-10 09:05:00', endTime: '2026-12-10 11:30:00' },
    file: '/files/sample/material-form.pdf',
  },
]

/** What follows finished work: how the parties did, and the plans for looking after it. */
export function afterwardsCalls(standIn: StandIn) {
  const { app } = standIn
  const orderFor = (c: Call, id: unknown) => {
    const order = spotOrderNamed(standIn, id)
    return order && seesSpotOrder(standIn, order, c.get('account')) ? order : undefined
  }

  const evaluations: Omit<SpotOrderEvaluate, 'id'>[] = standIn.spotOrders
    .filter(({ isEvaluate, type }) => isEvaluate === '2' && type !== '1')
    .map(({ id, projectId }) => ({
      ...{ spotOrderId: id, projectId, content: '施工规范，收尾干净。' },
      ...{ syntheticScore: 4.5, qualityScore: 5, attitudeScore: 4.5, effectScore: 4 },
      ...{ img01: '/files/sample/case-corridor.svg', img02: '', img03: '', img04: '', img05: '' },
    }))

  app.get('/spot/spotorderevaluate/spotOrderId/:id', (c) => {
    const order = orderFor(c, c.req.param('id'))
    return data(c, order && evaluations.find(({ spotOrderId }) => String(spotOrderId) === String(order.id)))
  })
  app.post('/spot/spotorderevaluate', async (c) => {
    const evaluation = await body<SpotOrderEvaluate>(c)
    const order = orderFor(c, evaluation.spotOrderId)
    if (!order || order.type === '1' || Number(order.constructionStatus) < 3) return refuse(c, '工单尚未完工')
    if (order.isEvaluate === '2') return refuse(c, '该工单已评价')
    evaluations.push(evaluation)
    order.isEvaluate = '2'
    return ok(c)
  })

  const resource = '/spot/aftersalesplan'
  const plans = createPlans()
  const mayPlan = (c: Call) => permissionsOf(c.get('account')).includes('sopt:plan:add')

  app.get(`${resource}/spotorder/:id`, (c) => {
    const order = orderFor(c, c.req.param('id'))
    if (!order) return refuse(c, '现场订单不存在')
    return data(c, {
      spotOrderAfterSalesPlans: plans.filter(({ spotOrderId }) => String(spotOrderId) === String(order.id)),
      busProject: projectRecord(standIn, projectNamed(standIn, order.projectId)!),
    })
  })
  const planFor = (c: Call, id: unknown) => {
    const plan = plans.find((one) => String(one.id) === String(id))
    return plan && orderFor(c, plan.spotOrderId) ? plan : undefined
  }
  app.get(`${resource}/:id{[0-9]+}`, (c) => {
    const plan = planFor(c, c.req.param('id'))
    return plan ? data(c, plan) : refuse(c, '售后计划不存在')
  })
  app.post(resource, async (c) => {
    const { spotOrderId, plan, planTime } = await body<AfterSalesPlan>(c)
    const order = orderFor(c, spotOrderId)
    if (!order || !mayPlan(c)) return refuse(c, '没有权限，请联系管理员授权')
    if (!plan || !planTime) return refuse(c, '请填写售后计划和计划时间')
    plans.unshift({ id: plans.length + 1, spotOrderId: order.id, plan, planTime })
    return ok(c)
  })
  app.put(resource, async (c) => {
    const { id, typeTime, file } = await body<AfterSalesPlan & { typeTime: string }>(c)
    const plan = planFor(c, id)
    if (!plan || !mayPlan(c)) return refuse(c, '没有权限，请联系管理员授权')
    if (typeTime === '1' && !plan.startTime) plan.startTime = now()
    else if (typeTime === '2' && plan.startTime && !plan.endTime)
      Object.assign(plan, { endTime: now(), file })
    else return refuse(c, '当前状态不能操作')
    return ok(c)
  })
}
