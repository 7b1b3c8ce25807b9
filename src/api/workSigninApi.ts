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

export const { listWorksignin, getWorksignin, updateWorksignin, delWorksignin } = recordSet<WorkSignin>()(
  '/spot/worksignin',
  'Worksignin',
)
/** A second try comes from a metre further on. */
export const addWorksignin = ({ spotOrderId, type, ...found }: Partial<WorkSignin>) =>
  request({
    url: '/spot/worksignin',
    method: 'post',
    data: { spotOrderId, type, ...found },
    adds: { spotOrderId, type },
  })

/** The videos and documents that a worker studies before signing in. */
export const videoOrfile = (spotOrderId: Id) =>
  request<Partial<Reply<{ url: string }[]>>>({
    url: path`/spot/worksignin/videoOrfile?spotOrderId=${spotOrderId}`,
  })
