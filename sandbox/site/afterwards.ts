/*
 * Answers evaluations of finished work and the after-sales plans for it. Evaluations live in a
 * list in memory, filled once from orders already marked as evaluated, so the orders have to exist
 * before these calls are registered. A new evaluation joins that list and sets the flag on the
 * shared order, which bars a second one. Plans are handed to the common plan calls together with
 * the rule of who sees an order.
 */
import type { AfterSalesPlan } from '@/api/spotAfterSalesPlanApi'
import type { SpotOrderEvaluate } from '@/api/spotOrderEvaluateApi'
import { afterSalesPlanCalls } from '../afterSalesPlans'
import { projectNamed, projectRecord } from '../projects/projects'
import { body, data, ok, refuse, same, type Call, type StandIn } from '../standIn'
import { seesSpotOrder, spotOrderNamed } from './spotOrders'

const createPlans = (): AfterSalesPlan[] => [
  { id: 1, spotOrderId: 4080, plan: '空调滤网季度清洗', planTime: '2027-03-15 10:00:00' },
  {
    id: 2,
    spotOrderId: 4080,
    plan: '照明回路巡检',
    planTime: '2026-12-22 14:00:00',
    startTime: '2026-12-22 14:10:00',
  },
  {
    id: 3,
    spotOrderId: 4080,
    plan: '吊顶检修口复查',
    planTime: '2026-12-10 09:00:00',
    startTime: '2026-12-10 09:05:00',
    endTime: '2026-12-10 11:30:00',
    file: '/files/sample/material-form.pdf',
  },
]

/** What follows finished work: how the parties did, and the plans for looking after it. */
export function afterwardsCalls(standIn: StandIn) {
  const { app } = standIn
  // An unknown order and one the user may not see both give undefined, so callers answer the two
  // alike.
  const orderFor = (c: Call, id: unknown) => {
    const order = spotOrderNamed(standIn, id)
    return order && seesSpotOrder(standIn, order, c.get('account')) ? order : undefined
  }

  const evaluations: Omit<SpotOrderEvaluate, 'id'>[] = standIn.spotOrders
    .filter(({ isEvaluate, type }) => isEvaluate === '2' && type !== '1')
    .map(({ id, projectId }) => ({
      spotOrderId: id,
      projectId,
      content: '施工规范，收尾干净。',
      syntheticScore: 4.5,
      qualityScore: 5,
      attitudeScore: 4.5,
      effectScore: 4,
      img01: '/files/sample/case-corridor.svg',
      img02: '',
      img03: '',
      img04: '',
      img05: '',
    }))

  app.get('/spot/spotorderevaluate/spotOrderId/:id', (c) => {
    const order = orderFor(c, c.req.param('id'))
    return data(c, order && evaluations.find(({ spotOrderId }) => same(spotOrderId, order.id)))
  })
  app.post('/spot/spotorderevaluate', async (c) => {
    const evaluation = await body<SpotOrderEvaluate>(c)
    const order = orderFor(c, evaluation.spotOrderId)
    // Work that was given back has an empty status, which counts as 0 here and is refused like "1"
    // and "2"; "3" and "4" pass.
    if (!order || order.type === '1' || Number(order.constructionStatus) < 3) return refuse(c, '工单尚未完工')
    if (order.isEvaluate === '2') return refuse(c, '该工单已评价')
    evaluations.push(evaluation)
    order.isEvaluate = '2'
    return ok(c)
  })

  afterSalesPlanCalls<AfterSalesPlan>(standIn, '/spot/aftersalesplan', {
    plans: createPlans(),
    of: 'spotOrderId',
    sees: (spotOrderId, account) => {
      const order = spotOrderNamed(standIn, spotOrderId)
      return order !== undefined && seesSpotOrder(standIn, order, account)
    },
    path: 'spotorder',
    // The assertions need an order that exists, and `sees` is false for an unknown one.
    answer: (spotOrderId, spotOrderAfterSalesPlans) => {
      const { projectId } = spotOrderNamed(standIn, spotOrderId)!
      const { projectCode, projectName, address, contactsName, contactsPhone } = projectRecord(
        standIn,
        projectNamed(standIn, projectId)!,
      )
      const busProject = { projectId, projectCode, projectName, address, contactsName, contactsPhone }
      return { spotOrderAfterSalesPlans, busProject }
    },
  })
}
