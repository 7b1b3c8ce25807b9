import type { BuyOrder, PurchaseLine } from '@/api/buyOrderApi'
import type { Lines } from '../FieldLines.vue'

const options = (...labels: string[]) => labels.map((label, index) => ({ label, value: String(index + 1) }))

export const receiveWays = options('送货上门', '上门提货', '闪送', '货拉拉')
export const receiveTypes = options('服务商', '师傅', '项目组')
export const payWays = options('月结', '合同支付')

/** Which order it is, and where the goods go. */
export const orderLines: Lines<BuyOrder> = {
  '采购单编号：': { value: 'code', heading: true },
  '下单时间：': 'createdTime',
  '项目编号：': 'projectCode',
  '项目名称：': 'projectName',
  '项目地址：': 'projectAddress',
}

/** What is bought, by kind: materials, and those of the base and the surface layer. */
export interface PurchaseLists {
  qelmaterialdeptList?: PurchaseLine[]
  qvbasisdeptList?: PurchaseLine[]
  qvsurfacedeptList?: PurchaseLine[]
}

export const purchaseListsOf = ({ cgData }: Pick<BuyOrder, 'cgData'>) => parseJson<PurchaseLists>(cgData, {})
