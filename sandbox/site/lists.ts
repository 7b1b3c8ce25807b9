import { isOfGroup } from '../departments'
import { isOfCustomer, projectNamed } from '../projects/projects'
import { search } from '../records'
import type { Call, StandIn } from '../standIn'
import { authorityOf, isVisit, seesSpotOrder, spotOrderRecord, worksOn, type SpotOrder } from './spotOrders'

/** The lists of work on site: each shows its readers' part of the orders. */
export function spotOrderListCalls(standIn: StandIn) {
  const { app, spotOrders } = standIn

  // `belongs` narrows what the user sees by the stored order, before the record is built, so it
  // never meets the derived status "5".
  const list = (name: string, belongs: (order: SpotOrder, c: Call) => boolean) =>
    app.get(`/spot/spotorder/${name}`, (c) => {
      const account = c.get('account')
      return search(
        c,
        spotOrders
          .filter((order) => seesSpotOrder(standIn, order, account) && belongs(order, c))
          .map((order) => spotOrderRecord(standIn, order, account)),
      )
    })

  list('list', () => true)
  // An upstream order has no pid and becomes the text "undefined", so a request without idQuery
  // still matches nothing.
  list('listxy', ({ pid }, c) => String(pid) === c.req.query('idQuery'))
  list('list3', (order, c) => {
    const project = projectNamed(standIn, order.projectId)!
    const account = c.get('account')
    return order.type === '1' && (isOfCustomer(standIn, project, account) || isOfGroup(project, account))
  })
  // Staff have no part in a visit and get an empty authority, hence their own check.
  list('listWorker', (order, c) => {
    const isStaff = isOfGroup(projectNamed(standIn, order.projectId)!, c.get('account'))
    return (
      order.type !== '1' &&
      isVisit(order) &&
      (isStaff || authorityOf(standIn, order, c.get('account')) !== '')
    )
  })
  // Signing in is offered to those who do the work, while it is still to start or under way.
  list(
    'listWorkerSginIn',
    (order, c) => ['1', '2'].includes(order.constructionStatus) && worksOn(standIn, order, c.get('account')),
  )
}
