import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'

const list = (name: string) => (query: object) => request({ url: `/business/college/${name}`, params: query })

export const getDetail = (id: Id) => request({ url: path`/business/college/${id}` })
export const listActivity = list('listActivity')
export const listCase = list('listCase')
export const listLiveSquare = list('listLiveSquare')
export const listNoviceZone = list('listNoviceZone')
export const listOneMinuteSchool = list('listOneMinuteSchool')
export const listPromote = list('listPromote')
export const listStandardization = list('listStandardization')
/** Credits the signed-in user for having studied the article. It is sent by itself, from wherever the user is by then. */
export const study = (articleId: Id) =>
  request<Reply<number>>({ url: path`/business/college/study/${articleId}`, background: true })
