import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'
import type { MaterialItem } from './selections'
import type { SiteRecord } from './siteRecord'

export interface SpotOrderMaterialControl extends SiteRecord {
  materialInspectionListUrl?: string
  materialQualityCertificateUrl?: string
  stackPhotoImgUrl?: string
  billImgUrl?: string
  /** The plan that the material was ordered by. */
  spotOrderMaterialControlSubList?: MaterialItem[]
}

export const {
  listSpotordermaterialcontrol,
  getSpotordermaterialcontrol,
  addSpotordermaterialcontrol,
  updateSpotordermaterialcontrol,
  delSpotordermaterialcontrol,
} = recordSet<SpotOrderMaterialControl>()('/spot/spotordermaterialcontrol', 'Spotordermaterialcontrol')

/** `draftData` is a JSON text and holds the project's node plan. */
export const getProject = (projectId: Id) =>
  request<Reply<{ draftData?: string }>>({ url: path`/spot/spotordermaterialcontrol/project/${projectId}` })
