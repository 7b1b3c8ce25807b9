/*
 * Registers the approval of new projects and lets a caller create one and hand it in. Two flows
 * share the same rows and outcome handlers and differ in address and type number; projectType '0'
 * picks repairs, and every other value picks renovations. A new project starts with status '7'.
 * Approval sets '0', opens the customer order and moves the inquiry on, while refusal takes the
 * project out again.
 */
import { approvalCalls } from '../approvals'
import { openCustomerOrder } from '../contracts/handOvers'
import { moveInquiry } from '../inquiries/progress'
import type { StandIn } from '../standIn'
import { createProject, projectSubmission, type NewProject, type Project } from './projects'

/** The new projects that wait for their approval: renovations go one way, repairs the other. */
export function setUpCalls(standIn: StandIn) {
  const { accounts, projects } = standIn
  const setUp = {
    rows: projects,
    id: 'projectId' as const,
    name: ({ projectName }: Project) => `${projectName}立项`,
    shown: (project: Project) => projectSubmission(standIn, project),
    chain: ['region', 'new_media'],
    onApproved(project: Project) {
      project.status = '0'
      openCustomerOrder(standIn, project)
      moveInquiry(standIn, project.inquiryId, 'ordered')
    },
    onRefused(project: Project) {
      // Cut out in place, because both flows were given this same array.
      projects.splice(projects.indexOf(project), 1)
      moveInquiry(standIn, project.inquiryId, 'inProjectGroup')
    },
  }
  const renovations = approvalCalls(standIn, '/business/project-gz', {
    ...setUp,
    type: 1,
    // The usual address takes finished projects for after-sales service.
    calls: { offer: '/business/project-gz/offerSetUp' },
  })
  const repairs = approvalCalls(standIn, '/business/project-wx', { ...setUp, type: 8 })
  const approvalOf = ({ projectType }: Project) => (projectType === '0' ? repairs : renovations)

  // Status '7' gets a region entry of '0' alone, the others with an inquiry get an entry for both
  // members of the chain; a project with neither gets no sample.
  for (const project of projects) {
    if (project.status === '7') approvalOf(project).sample(project, '2026-12-23 09:00:00', { region: '0' })
    else if (project.inquiryId)
      approvalOf(project).sample(project, '2026-12-17 13:45:00', { region: '1', new_media: '1 资料齐全' })
  }

  return {
    /** Creates the project of an agreed quote and hands it in. */
    setUp(newProject: NewProject) {
      // The status comes after the spread, so it holds whatever newProject carries.
      const project = createProject(standIn, { ...newProject, status: '7' })
      const submitter =
        accounts.find(({ user }) => user.userId === project.directorId) ??
        accounts.find(({ roles }) => roles.includes('project'))!
      approvalOf(project).handIn(project, submitter)
    },
  }
}
