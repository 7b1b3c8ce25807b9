import type { Id } from '@/utils/path'
import { secondApprovalSet } from './approvalSets'
import { recordSet } from './recordSet'

export interface PenaltyBill {
  id: Id
  orderId?: Id
  orderCode?: string
  customerAddressId?: Id
  customerProvinceName?: string
  customerCityName?: string
  customerAreaName?: string
  customerAddress?: string
  customerUserName?: string
  customerContactsName?: string
  customerContactsPhone?: string
  orderPrice?: number
  createdTime?: string
  platformName?: string
  platformPhone?: string
  breakContractPrice?: number
  projectTeamLatestPayTime?: string
  /** The amount and the time that an application for a change asks for. */
  breakContractPriceApply?: number
  projectTeamLatestPayTimeApply?: string
  payMoneyCertificateUrl?: string
  status?: string
  state?: string
  remark?: string
}

export const {
  listOporderpenaltybill,
  getOporderpenaltybill,
  addOporderpenaltybill,
  updateOporderpenaltybill,
  delOporderpenaltybill,
} = recordSet<PenaltyBill>()('/opproduct/oporderpenaltybill', 'Oporderpenaltybill')
export const { getApproveUserList2, offerApproval2, approvalItemAgree2, approvalItemDisagree2 } =
  secondApprovalSet('/opproduct/oporderpenaltybill')
