import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

export interface WorkSignin {
  id: Id
  spotOrderId?: Id
  /** "1" sign-in, "2" sign-out. */
  type?: string
  clockImg?: string
  latitude?: number
  longitude?: number
  address?: string
}

export const { listWorksignin, getWorksignin, addWorksignin, updateWorksignin, delWorksignin } =
  recordSet<WorkSignin>()('/spot/worksignin', 'Worksignin')

/** The videos and documents that a worker studies before signing in. */
export const videoOrfile = (spotOrderId: Id) =>
  request<Partial<Reply<{ url: string }[]>>>({
    url: path`/spot/worksignin/videoOrfile?spotOrderId=${spotOrderId}`,
  })
