/*
 * Carries a project's cost data to and from `/business/project-cost`: reading drafts, saving, and
 * the approval of projects and of their nodes. A draft is a `ProjectDraft` with the versions of
 * the cost tree added. `getProjectGroup` is passed on from `projectGzApi`, so that call still goes
 * to `/business/project-gz`.
 */
import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import { approvalSet, nodeApprovalSet } from './approvalSets'
import type { Fee } from './feeApi'
import type { Project, ProjectDraft } from './projectGzApi'

/** The versions of a project's cost tree stand beside the tree in force. */
export interface ProjectCostDraft extends ProjectDraft {
  /**
   * `readDraftSelections` takes the first entry's `nkFeeList` from a field of this name and falls
   * back to the plain `nkFeeList`. With `[]` the plain list is used; with `[{ nkFeeList: [] }]`
   * the empty one wins.
   */
  nkFeeListVoList?: { nkFeeList?: Fee[] }[]
}

export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } =
  approvalSet('/business/project-cost')
export const { getNodeApproveUserList, offerNodeApproval, approvalNodeItemAgree, approvalNodeItemDisagree } =
  nodeApprovalSet('/business/project-cost')

export const addProject = (record: object) =>
  request({ url: '/business/project-cost', method: 'post', data: record })
export const getProjectCost = (id: Id) => request({ url: path`/business/project-cost/getProjectCost/${id}` })
export const getProjectCostDraftDataByOrderCode = (orderCode: string) =>
  request({ url: path`/business/project-cost/getProjectCostDraftDataByOrderCode/${orderCode}` })
export const getProjectCostFromDraftData = (projectId: Id) =>
  request<Reply<ProjectCostDraft>>({
    url: path`/business/project-cost/getProjectCostFromDraftData/${projectId}`,
  })
export { getProjectGroup } from './projectGzApi'
export const listXMZProject = (query: object) =>
  request<Paged<Project>>({ url: '/business/project-cost/xmzlist', params: query })
export const updateProject = (record: object) =>
  request({ url: '/business/project-cost/update', method: 'post', data: record })
