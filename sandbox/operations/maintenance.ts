import type { Account } from '../accounts'
import { isOfGroup } from '../departments'
import { orderNamed, orderRecord } from '../mall/orders'
import { isOfCustomer, projectNamed, projectRecord } from '../projects/projects'
import { same, type StandIn } from '../standIn'

/** What a customer asks to have maintained: goods of an order, or a finished project. */
export interface Maintenance {
  id: number
  code: string
  /** "1" with `orderId`, "2" for a project alone. */
  projectType: string
  orderId?: number
  /** Which lines of the order are meant; all unless given. */
  lineIds?: number[]
  projectId: number
  /** "1" to dispatch, "2" under way, "3" done; empty once it is deleted: a cancelled bid order still tells of it. */
  status: string
  doorTime: string
  bxReason: string
  files: string
}

const reasons: [id: number, status: string, day: number, bxReason: string][] = [
  [461, '1', 28, '季度保养：检查读头、电源与网络'],
  [462, '1', 29, '会客区灯具与空调滤网保养'],
  [463, '2', 28, '识别变慢，请清洁镜头并升级固件'],
  [464, '2', 29, '会客区地毯清洗与踢脚线修整'],
  [465, '2', 25, '开门延迟，请检查电控锁'],
  [466, '1', 29, '会客区门锁润滑与调整'],
  [467, '2', 24, '更换备用电池并校准识别距离'],
  [469, '3', 24, '年度全面保养'],
]

export const createMaintenances = (): Maintenance[] =>
  reasons.map(([id, status, day, bxReason]) => ({
    id,
    code: `WB202612${id}`,
    status,
    bxReason,
    // The goods of an order have been mounted with a repair project.
    ...(id % 2 ? { projectType: '1', orderId: 2007, projectId: 449 } : { projectType: '2', projectId: 428 }),
    doorTime: `2026-12-${day} 09:30:00`,
    files: '/files/sample/case-pantry.svg',
  }))

export const maintenanceNamed = ({ maintenances }: StandIn, id: unknown) =>
  maintenances.find((one) => same(one.id, id))

export function seesMaintenance(standIn: StandIn, { projectId, status }: Maintenance, account: Account) {
  const project = projectNamed(standIn, projectId)!
  return status !== '' && (isOfGroup(project, account) || isOfCustomer(standIn, project, account))
}

/** The request as the server answers it, with its project, and its order as that was ordered. */
export function maintenanceRecord(standIn: StandIn, maintenance: Maintenance) {
  const project = projectNamed(standIn, maintenance.projectId)!
  const about = projectRecord(standIn, project)
  const order = maintenance.orderId && orderRecord(standIn, orderNamed(standIn, maintenance.orderId)!)
  const { riskSelectList, qualitySelectList, ehsSelectList, constructionSelectList } = project.selections
  const projectSysUser = { nickName: about.projectDirectorName, phonenumber: about.projectDirectorPhone }
  const opOrderSubList = order
    ? order.orderSubList
        .map((sub) => ({
          ...sub,
          projectSysUser,
          orderSubDetailList: sub.orderSubDetailList.filter(
            ({ id }) => maintenance.lineIds?.includes(id) ?? true,
          ),
        }))
        .filter(({ orderSubDetailList }) => orderSubDetailList.length)
    : undefined
  return {
    ...maintenance,
    projectName: about.projectName,
    projectCode: about.projectCode,
    orderAddress: about.address,
    orderCode: order ? order.code : about.orderCode,
    orderName: (order && order.serviceForm?.productNames) || about.projectName,
    directorId: about.directorId,
    directorName: about.projectDirectorName,
    directorPhone: about.projectDirectorPhone,
    projectDirectorName: about.projectDirectorName,
    customerContactsName: opOrderSubList?.[0]?.customerContactsName ?? about.contactsName,
    customerContactsPhone: opOrderSubList?.[0]?.customerContactsPhone ?? about.contactsPhone,
    opOrderSubList,
    zbData2: order
      ? JSON.stringify({ ...order, orderSubList: opOrderSubList })
      : `<p>${about.projectName}：按竣工资料逐项检查，易损件更换后拍照留存。</p>`,
    draftData: JSON.stringify({ riskSelectList, qualitySelectList, ehsSelectList, constructionSelectList }),
  }
}
