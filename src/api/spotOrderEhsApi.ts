/*
 * Builds the record calls under `/spot/spotorderehs`, with `SiteControlItem` as their row type.
 */
import { recordSet } from './recordSet'
import type { SiteControlItem } from './siteControlItem'

export const { listSpotorderehs, getSpotorderehs, addSpotorderehs, updateSpotorderehs, delSpotorderehs } =
  recordSet<SiteControlItem>()('/spot/spotorderehs', 'Spotorderehs')
