import { returnsFor } from '../mall/returnedGoods'
import { cents, divide, total } from '../money'
import { changesOf, projectNamed, type Project } from '../projects/projects'
import { spotOrderNamed, type SpotOrder, type Works } from '../site/spotOrders'
import type { StandIn } from '../standIn'
import type { PartyOrder } from './orders'
import type { Deduction } from './settlement'

export interface Change {
  name: string
  code: string
  amount: number
  createdTime: string
  /** How far the orders on site were when it left something out. */
  takenFrom?: Works
}

export const changeBy = (
  { projectName: name, orderCode: code, startTime, takenFrom }: Project,
  amount: number,
): Change => ({ name, code, amount, createdTime: `${startTime} 09:30:00`, takenFrom })

/** What a customer has ordered in addition, left out or given back. */
export const customerChanges = (standIn: StandIn, project: Project) => [
  ...changesOf(standIn, project).map((one) => changeBy(one, one.contractAmount)),
  ...returnsFor(standIn, project).map(({ code, moneyPrice = 0, customerApplyTime, takenFrom }): Change => ({
    name: `退货${code}`,
    code,
    amount: -moneyPrice,
    createdTime: customerApplyTime,
    takenFrom,
  })),
]

export const amountOf = (changes: Change[]) => total(changes.map(({ amount }) => amount))

const deduction = ({ projectId, projectName }: Project, subtractionContent: string, amount: number) => ({
  projectId,
  projectName,
  position: '',
  speciality: '',
  subtractionContent,
  subtractionAmount: amount,
})

/**
 * What a party is not paid of the price of its work, because the customer has left something out or given goods back
 * since: the same share as the customer does not pay. What was gone before the award is not in the price, and
 * what goes after the work is finished changes nothing for the party.
 */
export function leftOut(
  standIn: StandIn,
  { id, projectId, orderMaintenanceId }: SpotOrder,
  price: number,
): Deduction[] {
  const project = projectNamed(standIn, projectId)!
  const all = customerChanges(standIn, project).filter(
    ({ amount, takenFrom }) => amount < 0 && !takenFrom?.finished.includes(id),
  )
  const own = all.filter(({ takenFrom }) => takenFrom?.unfinished.includes(id))
  const less = amountOf(own)
  if (orderMaintenanceId || !less) return []
  const awarded = Math.max(0, project.contractAmount + amountOf(all) - less)
  const amounts = divide(
    Math.min(price, cents((-less * price) / awarded)),
    own.map(({ amount }) => (100 * amount) / less),
  )
  return own.map(({ name }, index) => deduction(project, `客户取消：${name}`, amounts[index]!))
}

/** All that is taken off orders which are settled together. A party that has given its work back is paid nothing. */
export const deductionsFrom = (standIn: StandIn, orders: PartyOrder[]): Deduction[] =>
  orders.flatMap(({ projectId, spotOrderId, contractAmount, subtractionList }) => {
    const work = spotOrderNamed(standIn, spotOrderId)
    if (!work) return subtractionList
    return work.constructionStatus
      ? [...subtractionList, ...leftOut(standIn, work, contractAmount)]
      : [deduction(projectNamed(standIn, projectId)!, '未施工', contractAmount)]
  })
