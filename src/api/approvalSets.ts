import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'

export interface Approver {
  userId: Id
  nickName: string
}

/** A record handed in for approval: its id (`projectId` on projects) and the chosen approver. */
export interface Submission {
  id?: Id
  projectId?: Id
  userId?: Id | null
  /** Some resources ask for more. */
  [field: string]: unknown
}

/** An approver's answer; agreeing may choose the next approver, refusing needs a remark. */
export interface Decision {
  itemId: Id
  userId?: Id | null
  remark?: string | null
  /** What was wrong with the set-up of a project that is refused. */
  xyftype?: string
}

/** No `data` means that no approver is configured, an empty list that none needs to be chosen. */
export type Candidates = Partial<Reply<Approver[]>>

const candidates = (url: string) => request<Candidates>({ url })
const submit = (url: string) => (record: Submission) => request({ url, method: 'put', data: record })
const decide = (url: string) => (decision: Decision) => request({ url, method: 'post', data: decision })

/** The calls by which a record of the resource is handed in, agreed to or refused. */
export const approvalSet = (resource: string) => ({
  getApproveUserList: (id: Id) => candidates(resource + path`/getApproveUserList/${id}`),
  offerApproval: submit(`${resource}/offerApproval`),
  approvalItemAgree: decide(`${resource}/approvalItemAgree`),
  approvalItemDisagree: decide(`${resource}/approvalItemDisagree`),
})

/** The same for a change of a project's progress nodes; `change` is the kind of change. */
export const nodeApprovalSet = (resource: string) => ({
  getNodeApproveUserList: (id: Id, change: Id) =>
    candidates(resource + path`/getNodeApproveUserList/${id}/${change}`),
  offerNodeApproval: submit(`${resource}/offerNodeApproval`),
  approvalNodeItemAgree: decide(`${resource}/approvalNodeItemAgree`),
  approvalNodeItemDisagree: decide(`${resource}/approvalNodeItemDisagree`),
})

/** A second chain of approval on the same resource. */
export const secondApprovalSet = (resource: string) => ({
  getApproveUserList2: (id: Id) => candidates(resource + path`/getApproveUserList2/${id}`),
  offerApproval2: submit(`${resource}/offerApproval2`),
  approvalItemAgree2: decide(`${resource}/approvalItemAgree2`),
  approvalItemDisagree2: decide(`${resource}/approvalItemDisagree2`),
})
