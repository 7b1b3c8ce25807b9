import type { Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'
import type { SiteRecord } from './siteRecord'

/** Workers of one type on site. */
export interface DayLabor {
  workType: Id
  num: number
}

export interface SpotOrderDaily extends SiteRecord {
  todayConstructionContent?: string
  tomorrowSchedule?: string
  /** The labour of the day as a JSON text, see `DayLabor`. */
  dayLabor?: string
  dayLaborNum?: number
  dayLaborNumDay?: number
  dayLaborText?: string
  dayClockInNum?: number
  /** Photos with their captions, as `joinPhotoPair` writes them. */
  qualityOfKeyPartsImg?: string
  qualityOfKeyPartsText?: string
  itemsResolvedSiteImg?: string
  itemsResolvedSiteText?: string
  solveProblemImg?: string
  solveProblemText?: string
  exhaustAirMeasureImg?: string
  exhaustAirMeasureText?: string
  protectMeasureImg?: string
  protectMeasureText?: string
  /** Single photos. */
  signImg?: string
  signoutImg?: string
  ppeMeasureImg?: string
  trainMeasureImg?: string
  safetyEducationMeasureImg?: string
}

export const {
  listSpotorderdaily,
  getSpotorderdaily,
  addSpotorderdaily,
  updateSpotorderdaily,
  delSpotorderdaily,
} = recordSet<SpotOrderDaily>()('/spot/spotorderdaily', 'Spotorderdaily')

/** The number of day labourers that a new report starts from. */
export const getDayLaborNum = (query: { spotOrderId: Id }) =>
  request<Reply<number>>({ url: '/spot/spotorderdaily/getDayLaborNum', params: query })
