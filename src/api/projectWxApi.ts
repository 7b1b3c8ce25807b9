/*
 * Does for `/business/project-wx` what `projectCostApi` does for its own address: saving, drafts,
 * a paged list, and the approval of projects and nodes. Many exported names match those of the
 * sibling modules, so the import path alone decides which address a call such as `updateProject`
 * reaches.
 */
import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import { approvalSet, nodeApprovalSet } from './approvalSets'
import type { Project, ProjectDraft } from './projectGzApi'

export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } =
  approvalSet('/business/project-wx')
export const { getNodeApproveUserList, offerNodeApproval, approvalNodeItemAgree, approvalNodeItemDisagree } =
  nodeApprovalSet('/business/project-wx')

export const addProject = (record: object) =>
  request({ url: '/business/project-wx', method: 'post', data: record })
export { getProjectGroup } from './projectGzApi'
export const getProjectWX = (id: Id) => request({ url: path`/business/project-wx/getProjectWX/${id}` })
/**
 * Finds the draft by project id, while `getProjectWxDraftDataByOrderCode` needs the order code.
 * The reply type has no cost versions, just the plain `nkFeeList`.
 */
export const getProjectWXFromDraftData = (projectId: Id) =>
  request<Reply<ProjectDraft>>({ url: path`/business/project-wx/getProjectWXFromDraftData/${projectId}` })
export const getProjectWxDraftDataByOrderCode = (orderCode: string) =>
  request({ url: path`/business/project-wx/getProjectWxDraftDataByOrderCode/${orderCode}` })
export const listXMZProject = (query: object) =>
  request<Paged<Project>>({ url: '/business/project-wx/xmzlist', params: query })
export const updateProject = (record: object) =>
  request({ url: '/business/project-wx/update', method: 'post', data: record })
