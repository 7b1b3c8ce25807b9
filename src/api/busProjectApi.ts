import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'

export interface BusProject {
  projectId: Id
  /** 0 repair, 1 renovation. */
  projectType?: number | string
  projectName?: string
  projectCode?: string
  orderCode?: string
  address?: string
  status?: number | string
  /** The city of the service address. */
  deptId?: Id
  startTime?: string
  endTime?: string
  projectDirectorName?: string
  projectDirectorPhone?: string
  contactsName?: string
  contactsPhone?: string
  contactsAddress?: string
}

export interface EngineeringProject {
  projectName?: string
  address?: string
  orderCode?: string
  endTime?: string
  status?: number | string
  contactsName?: string
  contactsPhone?: string
  projectDirectorName?: string
  projectDirectorPhone?: string
}

export interface ProjectNode {
  nodeName?: string
  /** Empty while no time is booked. */
  yuyueTime?: string
  /** "0" not confirmed, as in `customerConfirm`. */
  xmzConfirm?: string
  customerConfirm?: string
  projectControlNodeData?: { dataName?: string }[]
}

interface ProjectProgress {
  nodes?: ProjectNode[]
  /** The place of the current node in `nodes`, from 0. */
  currentNode?: number | string
  project?: EngineeringProject
}

export interface DailyPaper {
  dailypaperId: Id
  date?: string
  content?: string
  signinUrl?: string
  signoutUrl?: string
  protectUrl?: string
  construction?: string
  tomorrowSchedule?: string
  labour?: string
  fieldissues?: string
  fieldissuesUrl?: string
  solveproblem?: string
  solveproblemUrl?: string
}

export interface WeeklyPaper {
  weeklypaperId: Id
  projectName?: string
  date?: string
  content?: string
}

export interface ProjectRisk {
  riskId: Id
  name?: string
  riskValue?: string
  possibleRisks?: string
  controlMeasures?: string
  riskParty?: string
  riskFrequency?: string
  nocontrolResult?: string
}

export interface MaterialAcceptance {
  materialName?: string
  createTime?: string
  certificateUrl?: string
  qualityUrl?: string
  pileupUrl?: string
  billUrl?: string
}

/** A step of a repair project that the user reports, with the time booked or the pictures taken. */
interface StepReport {
  projectId: Id
  nodeTime?: string
  nodeImgs?: string
}

/** Reads what the id at the end of the path names, without its envelope. */
const read =
  <Data = unknown>(resource: string) =>
  async (id: Id) =>
    (await request<Reply<Data>>({ url: resource + path`/${id}` })).data

/** The same for a list. */
const readList =
  <Row>(resource: string) =>
  async (id: Id) =>
    (await read<Row[] | null>(resource)(id)) ?? []

const confirm = (step: string) => (projectId: Id) =>
  request({ url: path`/bus/project_wx/${step}/${projectId}` })

const report = (step: string) => (record: StepReport) =>
  request({ url: `/bus/project_wx/${step}`, method: 'post', data: record })

/** Callers give the page: without one the server is asked for the tenth page of one row. */
export const getProjectList = async (projectType?: Id, pageNum = 10, pageSize = 1, status?: Id) =>
  (
    await request<Paged<BusProject>>({
      url: '/bus/project/getList',
      data: { pageNum, pageSize, projectType, status },
    })
  ).rows
export const getProjectDetail = read<BusProject>('/bus/project')
export const getProjectGZ = read<EngineeringProject>('/bus/project_gz/getProjectGZ')
export const getProjectGZNodeRisk = read<ProjectProgress>('/bus/project_gz/getProjectGZ_node_risk')
/** Callers give the page, as with `getProjectList`. */
export const selectProjectDailypaperList = async (projectId: Id, pageNum = 10, pageSize = 1) =>
  (
    await request<Reply<DailyPaper[]>>({
      url: path`/bus/project_gz/selectProjectDailypaperList/${projectId}`,
      data: { pageNum, pageSize, projectId },
    })
  ).data
export const selectProjectDailypaper = read<DailyPaper>('/bus/project_gz/selectProjectDailypaper')
export const selectBusProjectWeeklypaperList = readList<WeeklyPaper>(
  '/bus/project_gz/selectBusProjectWeeklypaperList',
)
export const selectBusProjectWeeklypaper = read<WeeklyPaper>('/bus/project_gz/selectBusProjectWeeklypaper')
export const selectProjectRisktrolList = readList<ProjectRisk>('/bus/project_gz/selectProjectRiskcontrolList')
export const selectProjectRisktrol = read<ProjectRisk>('/bus/project_gz/selectProjectRiskcontrol')
export const selectBusProjectMaterialAcceptanceList = readList<MaterialAcceptance>(
  '/bus/project_gz/selectBusProjectMaterialAcceptanceList',
)
export const selectProjectControlNodeList = read('/bus/project_gz/selectProjectControlNodeList')
export const selectProjectControlNode = read('/bus/project_gz/selectProjectControlNode')
export const yuyueService = report('yuyue')
export const shangmenConfirm = confirm('shangmenConfirm')
export const shangmenService = report('shangmen')
export const yanshouConfirm = confirm('yanshouConfirm')
export const yanshouService = report('yanshou')
export const chargebackConfirm = confirm('chargeback')
export const distributionSPWorker = (projectId: Id, userId: Id) =>
  request({ url: '/bus/project_wx/distributionSPWorker', method: 'post', data: { projectId, userId } })
/** The worker whom the repair project is assigned to; the empty text where the reply states no success. */
export async function getProjectMasterId(projectId: Id) {
  const { code, data } = await request({ url: path`/bus/project_wx/getDistributionSPWorker/${projectId}` })
  return code === 200 ? data : ''
}
