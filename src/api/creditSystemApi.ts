import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'

interface Scores {
  creditScore?: number
  integratedServiceScore?: number
}

/** Companies carry `companyName` and `baileeName`, workers `workerName` and `idNo`. */
export interface PartnerScore extends Scores {
  userId: Id
  companyName?: string
  baileeName?: string
  workerName?: string
  idNo?: string
  creditScoreRank?: number
  integratedServiceScoreRank?: number
}

export interface PartnerRank extends Scores {
  id: Id
  name?: string
  rankCreditNo?: number
  rankIntegratedNo?: number
}

/** A region, an area or a member of staff. */
export interface StaffRank extends Scores {
  legion?: string
  area?: string
  userId?: Id
  userName?: string
  roleName?: string
  rankRreditNo?: number
  rankIntegratedNo?: number
}

export interface ScoreRecord {
  scope?: string
  awardScore?: number
  punishScore?: number
  punishMoney?: number
  createTime?: string
}

interface ScoreOption {
  id: Id
  name?: string
  score?: number
  /** 1 where the user holds it. */
  checked?: number
}

export interface ScoreRule {
  id: Id
  scope?: string
  awardContent?: string
  outlineContent?: string
  detailAward?: ScoreOption[]
  detailPunish?: (ScoreOption & { checkedMoney?: number })[]
  punishMoney?: number
  projectId?: Id
  imgs?: string
}

export interface ScoreArea {
  deptId: Id
  deptName?: string
  ancestors?: string
  subDeptIds?: string | null
}

/** `dataInfo` is missing where there are no rows. */
type InnerPage<Row> = Reply<{ dataInfo?: Paged<Row> | null }>

/** Paged by `pageNum1` and `pageSize1`; `one` is the signed-in partner's own row. */
type RankPage = Paged<PartnerRank> & { one?: PartnerRank | null }

const search =
  <Answer = Reply>(name: string) =>
  (query: object | number) =>
    request<Answer>({ url: `/credit/system/${name}`, method: 'post', data: query })
const scores = (name: string) => (query: object) =>
  request<Paged<PartnerScore>>({ url: `/credit/system/${name}`, params: query })

/** What is ticked of a rule takes the place of what was before. */
export const batchAddUserScore = (scores: object) =>
  request({ url: '/credit/system/batchAddUserScore', method: 'post', data: scores, replaces: true })
/** The server takes the bare digit of the partner kind as the whole body. */
export const getMyServiceCategory = (kind: '1' | '2' | '3') => search('getMyServiceCategory')(+kind)
export const getScoreAddSub = search<InnerPage<ScoreRule>>('getScoreAddSub')
export const getScoreAreaSort = search<Paged<StaffRank>>('getScoreAreaSort')
export const getScoreDetail = search<InnerPage<ScoreRecord>>('getScoreDetail')
export const getScoreLegionSort = search<Paged<StaffRank>>('getScoreLegionSort')
export const getScoreRecord = (id: Id) => request({ url: path`/credit/system/getScoreRecord/${id}` })
export const getScoreRoleSort = search<Paged<StaffRank>>('getScoreRoleSort')
export const getServiceProviderScore = scores('getServiceProviderScore')
export const getServiceProviderScoreRank = search<RankPage>('getServiceProviderScoreRank')
export const getSupplierScore = scores('getSupplierScore')
export const getSupplierScoreRank = search<RankPage>('getSupplierScoreRank')
export const getWorkerScore = scores('getWorkerScore')
export const getWorkerScoreRank = search<RankPage>('getWorkerScoreRank')
export const selectArea = (query: object) =>
  request<Reply<ScoreArea[]>>({ url: '/credit/system/selectArea', params: query })
export const selectLegion = () => request<Reply<ScoreArea[]>>({ url: '/credit/system/selectLegion' })
