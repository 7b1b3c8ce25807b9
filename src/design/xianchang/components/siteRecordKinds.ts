import type { SiteRecord } from '@/api/siteRecord'
import { listSpotorderdaily } from '@/api/spotOrderDailyApi'
import { listSpotorderehscontrol } from '@/api/spotOrderEhsControlApi'
import { listSpotordermaterialcontrol } from '@/api/spotOrderMaterialControlApi'
import { listSpotorderqualitycontrol } from '@/api/spotOrderQualityControlApi'
import { listSpotorderweekly } from '@/api/spotOrderWeeklyApi'
import type { Id } from '@/utils/path'
import type { Paged } from '@/utils/request'
import type { ScreenOf } from '@/utils/tab'

interface SiteRecordKind {
  /** Those of an order, or of the orders below it. */
  list(query: { spotOrderId?: Id; spotOrderIdQuery?: Id }): Promise<Paged<SiteRecord>>
  /** The screen that shows one record. */
  details: ScreenOf<'design/xianchang'>
  pageSize?: number
  /** Shows the day without the time. */
  byDay?: boolean
}

/** What the parties of an order on site file, read and evaluate, and where it is listed. */
export const siteRecordKinds: Record<'daily' | 'weekly' | 'material' | 'ehs' | 'quality', SiteRecordKind> = {
  daily: { list: listSpotorderdaily, details: 'indexDetails', pageSize: 2 },
  weekly: { list: listSpotorderweekly, details: 'spotorderweeklyindexDetails' },
  material: {
    list: listSpotordermaterialcontrol,
    details: 'spotordermaterialcontrolindexDetails',
    byDay: true,
  },
  ehs: { list: listSpotorderehscontrol, details: 'spotorderehscontrolindexDetails' },
  quality: { list: listSpotorderqualitycontrol, details: 'spotorderqualitycontrolindexDetails' },
}
