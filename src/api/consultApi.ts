import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'

export interface Feedback {
  feedbackId: Id
  demand?: string
  /** Customer service's answer. */
  serviceFeedback?: string
  /** 0 while it can still be closed. */
  status?: number | string
  createTime?: string
}

export interface Consult extends Omit<Feedback, 'feedbackId'> {
  consultId: Id
  /** Addresses joined with ",", as in `videoUrl`. */
  imageUrl?: string
  videoUrl?: string
  /** The service article that the consultation came from. */
  serviceType?: Id
}

/** Each try stores the pictures and videos anew. */
export const consult = ({ imageUrl, videoUrl, ...asked }: Partial<Consult>) =>
  request({ url: '/bus/consult/add', method: 'post', data: { ...asked, imageUrl, videoUrl }, adds: asked })
export const consultList = (pageNum: number, pageSize: number) =>
  request<Paged<Consult>>({ url: '/bus/consult/getlist', data: { pageNum, pageSize } })
export const consultDetails = (id: Id) =>
  request<Reply<Consult>>({ url: path`/bus/consult/getDetails/${id}` })
export const closeConsult = (id: Id) => request({ url: path`/bus/consult/close/${id}` })
export const feedback = (demand: string) =>
  request({ url: '/bus/feedback', method: 'post', data: { demand }, adds: { demand } })
export const feedbackList = (pageNum: number, pageSize: number) =>
  request<Paged<Feedback>>({ url: '/bus/feedback/getlist', data: { pageNum, pageSize } })
export const feedbackDetails = (id: Id) =>
  request<Reply<Feedback>>({ url: path`/bus/feedback/getDetails/${id}` })
export const closeFeedback = (id: Id) => request({ url: path`/bus/feedback/close/${id}` })
