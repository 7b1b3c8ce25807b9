/*
 * Builds the calls that take a piece of feedback through its handling. Three small factories fix
 * the form of each request: `list` sends a query as parameters, `act` puts an id into the address,
 * and `save` puts a whole record as the body.
 */
import { path, type Id } from '@/utils/path'
import { request } from '@/utils/request'
import { recordSet } from './recordSet'

export const { getFeedback, addFeedback, updateFeedback, delFeedback } = recordSet<unknown>()(
  '/business/feedback',
  'Feedback',
)

const list = (name: string) => (query: object) =>
  request({ url: `/business/feedback/${name}`, params: query })
/**
 * `act('close')(7)` requests `/business/feedback/close/7`, with no body.
 */
const act = (step: string) => (id: Id) => request({ url: path`/business/feedback/${step}/${id}` })
const save = (step: string) => (record: object) =>
  request({ url: `/business/feedback/${step}`, method: 'put', data: record })

export const close = act('close')
export const customerList = list('customerList')
export const distributionRegion = act('distributionRegion')
export const distributionXMZ = save('distributionXMZ')
export const endVisit = save('endVisit')
export const feedbackListToBeReceived = list('feedbackListToBeReceived')
export const feedbackXMZ = save('feedbackXMZ')
export const kfList = list('kfList')
export const receive = act('receive')
export const regionList = list('regionList')
export const xmzList = list('xmzList')
