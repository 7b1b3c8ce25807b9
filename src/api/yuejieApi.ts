/*
 * Binds the server's paths under /contract/yuejie to typed functions: recordSet and approvalSet
 * build the usual ones from the path, and two requests are written out here. Yuejie types what is
 * sent as well as what comes back, so its own fields are all optional.
 */
import type { Id } from '@/utils/path'
import { request, type Paged } from '@/utils/request'
import { approvalSet } from './approvalSets'
import type { DeductionSheet } from './ctOrderSubtractionApi'
import type { CtXyOrderYuejie } from './ctXyOrderYuejieApi'
import type { OwedBill } from './ctXyOrderAccountHeTongApi'
import { recordSet } from './recordSet'

/** A downstream party's monthly statement. */
export interface Yuejie extends DeductionSheet, OwedBill {
  code?: string
  /** "1" service provider, "2" supplier, "3" worker. */
  type?: string
  typeId?: Id
  applyTime?: string
  settleMoney?: number
  companyName?: string
  baileeName?: string
  baileePhone?: string
  projectDirectorId?: Id
  projectDirectorName?: string
  projectDirectorPhone?: string
  region?: string
  payType?: string
  contractPaymentOrderids?: string
  ctXyOrderYuejieIds?: Id
  ctXyOrderYuejies?: CtXyOrderYuejie[]
  /** The projects of the items. */
  busProjects?: { projectId: Id; projectName: string }[]
  /** The items to bill, where a statement is created. */
  ctXyOrderYueJieIdList?: string[]
}

/**
 * The empty first call is there to name the record type by hand, while TypeScript infers the path
 * and the name from the second.
 */
export const { listYuejie, getYuejie, addYuejie, updateYuejie, delYuejie } = recordSet<Yuejie>()(
  '/contract/yuejie',
  'Yuejie',
)
/**
 * yuejieSubtractionApi exports the same four names, so a caller of both must rename one set on
 * import.
 */
export const { getApproveUserList, offerApproval, approvalItemAgree, approvalItemDisagree } =
  approvalSet('/contract/yuejie')

export const addSubtraction = (statement: Partial<Yuejie>) =>
  request({ url: '/contract/yuejie/subtraction/add', method: 'post', data: statement })
/** The statements with their deduction sheets. */
export const listYuejie2 = (query: object) =>
  request<Paged<Yuejie>>({ url: '/contract/yuejie/list2', params: query })
