/*
 * Registers the approval of two sample projects, with region and new_media in the chain, and seeds
 * one sample approval for each of them.
 */
import { approvalCalls } from '../approvals'
import type { StandIn } from '../standIn'

const projects = ['三楼会议室改造', '泵房改造'].map((projectName, index) => ({
  ...{ projectId: 401 + index, project: { projectName, contractAmount: 186500 } },
}))

/** New projects, which are handed in elsewhere: here they only wait for their approvers. */
export function customerApprovalCalls(standIn: StandIn) {
  const setUps = approvalCalls(standIn, '/business/project-gz', {
    type: 1,
    rows: projects,
    id: 'projectId',
    name: ({ project }) => `${project.projectName}立项`,
    chain: ['region', 'new_media'],
    // An outcome triggers nothing further here, because both callbacks are empty.
    onApproved: () => {},
    onRefused: () => {},
  })
  setUps.sample(projects[0]!, '2026-12-23 09:00:00', { region: '0' })
  setUps.sample(projects[1]!, '2026-12-21 13:45:00', { region: '1', new_media: '0' })
}
