import type { Id } from '@/utils/path'
import { recordSet } from './recordSet'

export interface Ad {
  id: Id
  appPic?: string
  appUrl?: string
}

export const { listAd, getAd, addAd, updateAd, delAd } = recordSet<Ad>()('/plat/ad', 'Ad')
