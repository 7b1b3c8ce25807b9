import type { Id } from '@/utils/path'
import { recordSet } from './recordSet'

export interface OrvikServiceCard {
  id: Id
  pic?: string
  title?: string
  contentOne?: string
  busServiceIconList?: { pic?: string; title?: string }[]
}

export interface OrvikService {
  id: Id
  icon?: string
  title?: string
  /** The picture above the inquiry form. */
  picNeed?: string
  /** The hint in the inquiry form. */
  placeholder?: string
  busServiceCardList?: OrvikServiceCard[]
}

export const { listOrvikservice, getOrvikservice, addOrvikservice, updateOrvikservice, delOrvikservice } =
  recordSet<OrvikService>()('/business/orvikservice', 'Orvikservice')
