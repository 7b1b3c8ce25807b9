import { returnsFor } from '../mall/returnedGoods'
import { cents, divide, total } from '../money'
import { changesOf, projectNamed } from '../projects/projects'
import { spotOrderNamed, type SpotOrder } from '../site/spotOrders'
import type { StandIn } from '../standIn'
import type { PartyOrder } from './orders'
import type { Deduction } from './settlement'

const deduction = (subtractionContent: string, subtractionAmount: number) => ({
  position: '',
  speciality: '',
  subtractionContent,
  subtractionAmount,
})

/**
 * What a party is not paid of the price of its work, because the customer has left something out or given goods back
 * since: the same share as the customer does not pay. What was gone before the award is not in the price.
 */
export function leftOut(
  standIn: StandIn,
  { id, projectId, orderMaintenanceId }: SpotOrder,
  price: number,
): Deduction[] {
  if (orderMaintenanceId) return []
  const project = projectNamed(standIn, projectId)!
  const all = [
    ...changesOf(standIn, project)
      .filter(({ contractAmount }) => contractAmount < 0)
      .map((change) => ({ ...change, what: '变更取消的施工内容', amount: -change.contractAmount })),
    ...returnsFor(standIn, project).map(({ moneyPrice: amount, takenFrom }) => {
      const { projectName } = project
      return { projectId, projectName, takenFrom, what: '客户退货', amount }
    }),
  ]
  const own = all.filter(({ takenFrom }) => takenFrom?.includes(id))
  const amountOf = (some: typeof all) => total(some.map(({ amount }) => amount))
  const less = amountOf(own)
  if (!less) return []
  const awarded = Math.max(0, project.contractAmount - amountOf(all) + less)
  const amounts = divide(
    Math.min(price, cents((less * price) / awarded)),
    own.map(({ amount }) => (100 * amount) / less),
  )
  return own.map(({ projectId: of, projectName, what }, index) => ({
    projectId: of,
    projectName,
    ...deduction(what, amounts[index]!),
  }))
}

/** All that is taken off orders which are settled together. A party that has given its work back is paid nothing. */
export const deductionsFrom = (standIn: StandIn, orders: PartyOrder[]): Deduction[] =>
  orders.flatMap((order) => {
    const { projectId, spotOrderId, contractAmount, subtractionList } = order
    const work = spotOrderNamed(standIn, spotOrderId)
    if (!work) return subtractionList
    if (work.constructionStatus) return [...subtractionList, ...leftOut(standIn, work, contractAmount)]
    const { projectName } = projectNamed(standIn, projectId)!
    return [{ projectId, projectName, ...deduction('未施工', contractAmount) }]
  })
