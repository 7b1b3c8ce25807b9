import type { BidOrder } from '@/api/bidOrderApi'
import type { BidOrderSub } from '@/api/bidOrderSubApi'
import type { OpOrder } from '@/api/opOrderApi'
import type { OrderMaintenance } from '@/api/orderMaintenanceApi'
import { readSelections } from '@/api/selections'
import { placeOf } from '@/utils/addressName'

/** The goods to maintain, as they were ordered; nothing where a project is maintained. */
export const orderedGoods = (work: Pick<BidOrder, 'projectType2' | 'zbData2'>) =>
  sameCode(work.projectType2, 1) ? parseJson<Partial<OpOrder>>(work.zbData2, {}) : {}

/** What a bid order takes over from the customer's request for maintenance; without one it has no control items. */
export function workOf(request: Partial<OrderMaintenance> = {}): Partial<BidOrder> {
  const { projectType: projectType2, zbData2 } = request
  const contact = orderedGoods({ projectType2, zbData2 }).orderSubList?.[0]?.projectSysUser
  const isOfGoods = sameCode(projectType2, 1)
  const { ehsSelectList, riskSelectList, qualitySelectList, constructionSelectList } = readSelections(
    request.draftData,
  )
  return {
    orderMaintenanceId: request.id,
    orderMaintenanceCode: request.code,
    projectType2,
    zbData2,
    projectCode: request.projectCode,
    projectName: request.projectName,
    projectAddress: request.orderAddress,
    projectDirectorName: isOfGoods ? contact?.nickName : request.directorName,
    projectDirectorPhone: isOfGoods ? contact?.phonenumber : request.directorPhone,
    bxReason: request.bxReason,
    files: request.files,
    zbData: JSON.stringify({ ehsSelectList, riskSelectList, qualitySelectList, constructionSelectList }),
  }
}

/** Where the work is done: goods stand at the first address they were ordered for. */
export function addressOf(work: Partial<BidOrder>) {
  const [first] = orderedGoods(work).orderSubList ?? []
  return first ? placeOf(first) : work.projectAddress
}

/** Whether a party has yet to name its price, for the first time or after a refusal. */
export const mayQuote = (sub?: BidOrderSub) => ['0', '6'].includes(String(sub?.wbAuditFlag || 0))
