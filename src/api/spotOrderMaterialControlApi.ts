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

interface NodeProject {
  /** "1" new work, "2" a change. */
  projectList?: string
  /** A JSON text that holds the project's node plan. */
  draftData?: string
  /** The schedule, and the one that has taken its place. */
  acceptanceDocuments?: string
  acceptanceDocumentsModify?: string
}
export const getProject = (projectId: Id) =>
  request<Reply<NodeProject>>({ url: path`/spot/spotordermaterialcontrol/project/${projectId}` })
