/*
 * Describes the weekly report on an order, extending `SiteRecord`, and builds its record calls
 * through `recordSet`.
 */
import { recordSet } from './recordSet'
import type { SiteRecord } from './siteRecord'

export interface SpotOrderWeekly extends SiteRecord {
  /** The address of a document. */
  customizedWeekly?: string
  projectName?: string
  projectAddress?: string
  projectDirectorName?: string
  constructionPersonnelArrangement?: string
  problemSolved?: string
  completionMatters?: string
  plannedCompletionMatters?: string
  confirmationProgress?: string
  /**
   * One text without a companion for captions, unlike the photo pairs of `SpotOrderDaily`.
   */
  sitePhotos?: string
}

export const {
  listSpotorderweekly,
  getSpotorderweekly,
  addSpotorderweekly,
  updateSpotorderweekly,
  delSpotorderweekly,
} = recordSet<SpotOrderWeekly>()('/spot/spotorderweekly', 'Spotorderweekly')
