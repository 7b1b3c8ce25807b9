import type { Account } from '../accounts'
import { contractorsOf } from '../bidding/orders'
import { isOfGroup } from '../departments'
import { search } from '../records'
import { seesBuyOrder } from '../purchases/orders'
import { seesSpotOrder } from '../site/spotOrders'
import { data, refuse, type Call, type StandIn } from '../standIn'
import {
  isOfCustomer,
  projectNamed,
  projectRecord,
  projectSubmission,
  projectWithDraft,
  type Project,
} from './projects'

/** The calls by which projects are listed, read and taken over into forms. */
export function projectReadCalls(standIn: StandIn) {
  const { app, projects } = standIn
  const ofGroup = (c: Call) => projects.filter((project) => isOfGroup(project, c.get('account')))

  // Work goes out for a project, and goods are bought, until it is finished; where it takes work away, nothing does.
  for (const resource of ['/bid/bidorder', '/bid/buyorder']) {
    app.get(`${resource}/project`, (c) =>
      data(
        c,
        ofGroup(c)
          .filter(({ status, contractAmount }) => ['0', '1'].includes(status) && contractAmount > 0)
          .map((project) => projectWithDraft(standIn, project)),
      ),
    )
  }

  app.get('/business/project/getAllFaBuList', (c) =>
    data(
      c,
      ofGroup(c).map((project) => projectRecord(standIn, project)),
    ),
  )

  const lists: Record<string, (project: Project) => boolean> = {
    'project-gz': ({ projectType }) => projectType === '1',
    'project-wx': ({ projectType }) => projectType === '0',
    'project-cost': () => true,
  }
  for (const [resource, belongs] of Object.entries(lists)) {
    app.get(`/business/${resource}/xmzlist`, (c) =>
      search(
        c,
        ofGroup(c)
          .filter(belongs)
          .map((project) => projectRecord(standIn, project)),
      ),
    )
  }

  app.get('/business/project-gz/endprojects', (c) =>
    data(
      c,
      projects
        .filter((project) => project.status === '2' && readsPrice(project, c.get('account')))
        .map((project) => projectRecord(standIn, project)),
    ),
  )

  /** What the customer pays, and the papers that say so, are nothing for the partners who work on site. */
  const withoutPrice = { contractAmount: undefined, quotationFiles: undefined, xmzNoticeUrl: undefined }
  const readsPrice = (project: Project, account: Account) =>
    isOfGroup(project, account) || isOfCustomer(standIn, project, account)
  const buysFor = (project: Project, account: Account) =>
    standIn.buyOrders.some(
      (order) => order.projectId === project.projectId && seesBuyOrder(standIn, order, account),
    )
  const hasToDoWith = (project: Project, account: Account) =>
    readsPrice(project, account) ||
    buysFor(project, account) ||
    standIn.spotOrders.some(
      (order) => order.projectId === project.projectId && seesSpotOrder(standIn, order, account),
    )

  /** Answers one project to everybody who may read it. */
  const read = (
    url: string,
    mayRead: typeof hasToDoWith,
    answer: (project: Project, account: Account) => object,
  ) =>
    app.get(`${url}/:projectId`, (c) => {
      const project = projectNamed(standIn, c.req.param('projectId'))
      const account = c.get('account')
      if (!project || !mayRead(project, account)) return refuse(c, '项目不存在')
      return data(c, answer(project, account))
    })

  read('/business/project/detail', hasToDoWith, (project, account) => ({
    ...projectRecord(standIn, project),
    ...(!readsPrice(project, account) && withoutPrice),
    // A purchase order shows its reader the amount of the project that it is for.
    ...(buysFor(project, account) && { contractAmount: project.contractAmount }),
  }))
  // For those who follow the nodes: what it costs is nothing for customers and partners.
  read('/spot/spotordermaterialcontrol/project', hasToDoWith, (project, account) => {
    const { nodeSelectList } = project.selections
    return {
      ...projectWithDraft(standIn, project),
      ...(!isOfGroup(project, account) && { draftData: JSON.stringify({ nodeSelectList }) }),
      ...(!readsPrice(project, account) && withoutPrice),
      // Nodes are booked for new renovations; a repair is accepted with its visit.
      ...(project.projectType === '0' && { projectList: '' }),
    }
  })

  const draft = (project: Project, account: Account) =>
    isOfGroup(project, account)
      ? { ...projectSubmission(standIn, project), zbdxDataList: contractorsOf(standIn, project.projectId) }
      : {
          project: projectRecord(standIn, project),
          ...project.selections,
          nkFeeList: undefined,
          nkFeeListVoList: undefined,
        }
  read('/business/project-gz/getProjectGZFromDraftData', readsPrice, draft)
  read('/business/project-wx/getProjectWXFromDraftData', readsPrice, draft)
  read('/business/project-cost/getProjectCostFromDraftData', readsPrice, draft)
}
