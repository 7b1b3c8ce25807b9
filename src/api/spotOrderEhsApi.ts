import { recordSet } from './recordSet'
import type { SiteControlItem } from './siteControlItem'

export type SpotOrderEhs = SiteControlItem

export const { listSpotorderehs, getSpotorderehs, addSpotorderehs, updateSpotorderehs, delSpotorderehs } =
  recordSet<SpotOrderEhs>()('/spot/spotorderehs', 'Spotorderehs')
