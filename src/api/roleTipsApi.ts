/*
 * Keeps tips as pairs of key and value, with the five record calls.
 */
import { recordSet } from './recordSet'

export interface RoleTips {
  tipsKey?: string
  tipsValue?: string
}

export const { listRoletips, getRoletips, addRoletips, updateRoletips, delRoletips } = recordSet<RoleTips>()(
  '/business/roletips',
  'Roletips',
)
