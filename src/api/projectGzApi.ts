/*
 * Holds the project types that sibling modules share, and the calls for a project's drafts, daily
 * and weekly papers, risks, materials and approvals. Four small factories, `read`,
 * `readOfProject`, `projects` and `post`, each take the last part of an address and return the
 * finished call, so many exports are a single line. The factories are constants that run while the
 * module loads, so they have to stand above the exports built with them. Calls that fit none of
 * the four are written out in full.
 */
import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import { approvalSet, nodeApprovalSet, type Candidates } from './approvalSets'
import type { BidParty } from './bidOrderSubApi'
import type { Fee } from './feeApi'
import type { PlannedNode } from './nodeApi'
import type { ControlItem, MaterialItem } from './selections'

/**
 * Only `projectId` is required, so code that reads another field has to cope with its absence.
 * `status` and `state` are separate fields, and the second one covers just the after-sales steps.
 */
export interface Project {
  projectId: Id
  projectCode?: string
  projectName?: string
  projectList?: string
  orderCode?: string
  orderType?: string
  status?: string
  /** The way of a finished project to after-sales service, from "0" to "7". */
  state?: string
  customerId?: Id
  contractAmount?: number
  startTime?: string
  endTime?: string
  /** In months. */
  warrantyPeriod?: number
  /** "1" within the maintenance period, "0" past it. */
  maintenance?: string
  companyName?: string
  contactsName?: string
  contactsPhone?: string
  email?: string
  address?: string
  /** The same in lists. */
  projectAddress?: string
  materialRemarks?: string
  projectGroupName?: string
  projectDirectorName?: string
  projectDirectorPhone?: string
  projectDirectorEmail?: string
  projectDirectorPost?: string
  directorId?: Id
  /** "0" repair, "1" renovation. */
  projectType?: string
  /** Files, their addresses joined with ",". */
  quotationFiles?: string
  acceptanceDocuments?: string
  acceptanceDocumentsModify?: string
  /** The purchase order. */
  xmzNoticeUrl?: string
  /** The cost as planned, the tax in the contract and the profit rate in percent. */
  nkTotalPrice?: number
  sjPrice?: number
  nkRate?: number
  directorUser?: { userName?: string; phonenumber?: string }
}

/** A project with the selections saved with it. */
export interface ProjectDraft {
  /**
   * Each part may be absent, `project` included, so a draft with nothing saved in it still fits
   * the type.
   */
  project?: Project
  riskSelectList?: ControlItem[]
  nodeSelectList?: PlannedNode[]
  qualitySelectList?: ControlItem[]
  materialSelectList?: MaterialItem[]
  nkFeeList?: Fee[]
}

/** With the documents and the companies that a finished project leaves behind. */
export interface ProjectGzDraft extends ProjectDraft {
  completionSelectList?: MaterialItem[]
  zbdxDataList?: BidParty[]
}

/**
 * The reply's data is `unknown` unless the export names a type, which makes callers narrow it
 * before use. `read('getProjectGZ')` called with 12 asks for
 * `/business/project-gz/getProjectGZ/12`.
 */
const read =
  <Data = unknown>(name: string) =>
  (id: Id) =>
    request<Reply<Data>>({ url: `/business/project-gz/${name}` + path`/${id}` })
/** The server wants the project both in the path and among the parameters. */
const readOfProject = (name: string) => (query: { projectId: Id; [filter: string]: unknown }) =>
  request({ url: `/business/project-gz/${name}` + path`/${query.projectId}`, params: query })
/**
 * The answer is typed as a page of projects, so this suits only lists that reply in that form.
 */
const projects = (name: string) => (query: object) =>
  request<Paged<Project>>({ url: `/business/project-gz/${name}`, params: query })
/**
 * Appends a slash and the name to the base, so it cannot express `addProject`, which posts to the
 * base address itself.
 */
const post = (name: string) => (record: object) =>
  request({ url: `/business/project-gz/${name}`, method: 'post', data: record })

export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } =
  approvalSet('/business/project-gz')
export const { getNodeApproveUserList, offerNodeApproval, approvalNodeItemAgree, approvalNodeItemDisagree } =
  nodeApprovalSet('/business/project-gz')

export const addProject = (record: object) =>
  request({ url: '/business/project-gz', method: 'post', data: record })
export const aftersalesprojects = () =>
  request<Reply<Project[]>>({ url: '/business/project-gz/aftersalesprojects' })
export const confirmbution = post('confirmbution')
export const distribution = post('distribution')
export const endprojects = () => request<Reply<Project[]>>({ url: '/business/project-gz/endprojects' })
export const getAllFaBuList = () => request<Reply<Project[]>>({ url: '/business/project/getAllFaBuList' })
export const getApproveUserListXmt = () =>
  request<Candidates>({ url: '/business/project-gz/getApproveUserListXmt' })
/**
 * Goes to `/business/project`, without the `-gz`, as `getAllFaBuList` does; a change of base in
 * the factories would not reach these two.
 */
export const getProject = (projectId: Id) =>
  request<Reply<Project>>({ url: path`/business/project/detail/${projectId}` })
export const getProjectControlNode = read('getProjectControlNode')
export const getProjectControlNodeList = read('getProjectControlNodeList')
export const getProjectDailypaper = read('getProjectDailypaper')
/**
 * The same function under a second name: the argument becomes the last part of the
 * `getProjectDailypaper` address, and no separate date parameter is sent.
 */
export const getProjectDailypaperByDate = getProjectDailypaper
export const getProjectDailypaperList = readOfProject('getProjectDailypaperList')
export const getProjectGZ = read('getProjectGZ')
/**
 * Names its reply type, so the draft can be used without narrowing, unlike the neighbours that
 * leave their data `unknown`.
 */
export const getProjectGZFromDraftData = read<ProjectGzDraft>('getProjectGZFromDraftData')
export const getProjectGZ_node_risk = read('getProjectGZ_node_risk')
/**
 * `projectCostApi` and `projectWxApi` export this very function again, so a change of its address
 * reaches their callers too.
 */
export const getProjectGroup = () => request({ url: '/business/project-gz/add/getProjectGroup' })
/**
 * What `read` calls an id is an order code here. It is merely the last part of the path, so one
 * factory serves both.
 */
export const getProjectGzDraftDataByOrderCode = read('getProjectGzDraftDataByOrderCode')
export const getProjectMaterialAcceptance = read('getProjectMaterialAcceptance')
export const getProjectMaterialAcceptanceList = readOfProject('getProjectMaterialAcceptanceList')
export const getProjectRiskcontrol = read('getProjectRiskcontrol')
export const getProjectRiskcontrolList = read('getProjectRiskcontrolList')
export const getProjectWeeklypaper = read('getProjectWeeklypaper')
export const getProjectWeeklypaperList = readOfProject('getProjectWeeklypaperList')
export const listSHProject = projects('shlist')
export const listSSWProject = projects('sswlist')
export const listXMZProject = projects('xmzlist')
export const returnbution = post('returnbution')
export const selectBusProjectControlNodeListByProjectId = (query: object) =>
  request({ url: '/business/project-gz/selectBusProjectControlNodeListByProjectId', params: query })
/**
 * Built with `read`, so the id travels in the path and the call sends no body.
 */
export const submitApprove = read('submitApprove')
/**
 * Updates are posted to `/update`, whereas the update call of a `recordSet` is a put to the base
 * address.
 */
export const updateProject = post('update')
