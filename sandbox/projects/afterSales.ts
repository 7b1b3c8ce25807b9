/*
 * Takes finished projects from approval to the group that looks after them, with the state as the
 * thread. A project in "0" can be offered, is "1" during the approval, and becomes "4" when
 * approved or "0" again when refused. Distribution names a group and sets "6"; that group then
 * confirms, giving "7", or returns it, giving "21", from where it can be distributed again. The
 * project lists and the steps share one test, sees, for who may know of a project.
 */
import type { Account } from '../accounts'
import { approvalCalls } from '../approvals'
import { contractorsOf } from '../bidding/orders'
import { actsForGroup, departmentOf, isOfGroup, staffOf } from '../departments'
import { search } from '../records'
import { body, data, ok, refuse, same, type Call, type StandIn } from '../standIn'
import { projectPlanCalls } from './afterSalesPlans'
import {
  isOfCustomer,
  isInWarranty,
  projectNamed,
  projectRecord,
  projectSubmission,
  type Project,
} from './projects'

/** Which projects each tab of the list shows. */
const tabs: Record<string, (project: Project) => boolean> = {
  // Holds whatever has not been handed over yet, including projects a group has returned.
  1: ({ state }) => ['0', '1', '4', '21'].includes(state),
  2: ({ state }) => state === '6',
  3: (project) => project.state === '7' && isInWarranty(project),
  4: (project) => project.state === '7' && !isInWarranty(project),
}

/**
 * One of these roles rules an account out, whatever other roles it has.
 */
const mayHandOver = (account: Account) =>
  !account.roles.some((role) => ['deputy_manager', 'region', 'customer'].includes(role))

/** Finished renovations on their way to whoever looks after them. */
export function afterSalesCalls(standIn: StandIn) {
  const { app, accounts, projects } = standIn
  const resource = '/business/project-gz'
  // An empty state hides a project from everybody, its own group included. A return leaves
  // handover in place, so the group that sent a project back goes on seeing it.
  const sees = (project: Project, account: Account) =>
    project.state !== '' &&
    (isOfGroup(project, account) ||
      isOfCustomer(standIn, project, account) ||
      (project.handover !== undefined && isOfGroup(project.handover, account)))
  const visibleTo = (account: Account) => projects.filter((project) => sees(project, account))

  projectPlanCalls(standIn, sees)

  const approvals = approvalCalls(standIn, resource, {
    type: 22,
    rows: projects,
    id: 'projectId',
    name: ({ projectName }) => `${projectName}售后立项`,
    shown: (project) => ({
      ...projectSubmission(standIn, project),
      zbdxDataList: contractorsOf(standIn, project.projectId),
    }),
    chain: ['new_media'],
    mayOffer: (project, account) => project.state === '0' && sees(project, account) && mayHandOver(account),
    onTurn: (project) => void (project.state = '1'),
    onApproved: (project) => void (project.state = '4'),
    // Back in "0" the project meets mayOffer again and can be offered anew.
    onRefused: (project) => void (project.state = '0'),
  })
  // Gives projects that start out in "1" a request that goes with their state.
  for (const project of projects)
    if (project.state === '1') approvals.sample(project, '2026-12-22 15:20:00', { new_media: '0' })

  app.get(`${resource}/getApproveUserListXmt`, (c) => data(c, approvals.firstApprovers()))

  app.get(`${resource}/shlist`, (c) => {
    // The tab is taken out of the query so that search does not receive it as a filter; an unknown
    // or missing tab shows all visible projects.
    const { shTypeQuery = '', ...query } = c.req.query()
    return search(
      c,
      visibleTo(c.get('account'))
        .filter(tabs[shTypeQuery] ?? (() => true))
        .map((project) => projectRecord(standIn, project)),
      query,
    )
  })

  app.get(`${resource}/aftersalesprojects`, (c) =>
    data(
      c,
      visibleTo(c.get('account'))
        .filter(({ state }) => state === '7')
        .map((project) => projectRecord(standIn, project)),
    ),
  )

  /** Runs a step of a project that stands in one of the states. */
  const step =
    (
      states: string[],
      may: (project: Project, account: Account) => boolean,
      run: (project: Project, sent: Partial<Project>) => string | void,
    ) =>
    async (c: Call) => {
      const sent = await body<Project>(c)
      const project = projectNamed(standIn, sent.projectId)
      const account = c.get('account')
      // A project the account may not see gets the same answer as one that does not exist.
      if (!project || !sees(project, account)) return refuse(c, '项目不存在')
      if (!states.includes(project.state) || !may(project, account)) return refuse(c, '当前状态不能操作')
      // A text returned by run becomes the refusal, so run has to finish its checks before it
      // changes the project.
      const refusal = run(project, sent)
      return refusal ? refuse(c, refusal) : ok(c)
    }

  app.post(
    `${resource}/distribution`,
    step(
      ['4', '21'],
      (_, account) => mayHandOver(account),
      (project, { areaDeptId, directorId }) => {
        const group = departmentOf(areaDeptId)
        const director = staffOf(accounts, areaDeptId).find(({ userId }) => same(userId, directorId))
        // The group needs a parent to serve as the region, and the director must be on the staff
        // of that very group.
        if (!group?.parentId || !director) return '请选择项目组和项目主管'
        const { deptId, parentId } = group
        // Distributing a returned project replaces the earlier handover, so the former group no
        // longer sees it through that.
        project.handover = { regionDeptId: parentId, areaDeptId: deptId, directorId: director.userId }
        project.state = '6'
      },
    ),
  )
  // The decision lies with the group named in the handover, not with the one that handed the
  // project over.
  const receives = ({ handover }: Project, account: Account) => actsForGroup(handover ?? {}, account)
  app.post(
    `${resource}/confirmbution`,
    step(['6'], receives, (project) => void (project.state = '7')),
  )
  app.post(
    `${resource}/returnbution`,
    step(['6'], receives, (project) => void (project.state = '21')),
  )
}
