import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

/** A user's participation in a reward activity. */
export interface CommonActivityOrder {
  id: Id
  activityPic?: string
  activityName?: string
  activityUseRange?: string
  activityStartTime?: string
  activityEndTime?: string
  /** HTML. */
  activityUseStrategy?: string
  /** "1" not used, "2" used, "3" expired. */
  useStatus?: string | number
  /** 2 once the report in `kefuFile` is ready. */
  kefuProcessStatus?: string | number
  kefuFile?: string
}

/** The inspection that a customer books with a reward; `id` is that of the participation. */
export interface ActivityUse {
  id: Id
  opCustomerAddressId: Id
  routingInspectionTime: string
  baileeName: string
  baileeJob: string
  baileePhone: string
  baileeEmail: string
  otherName: string
  otherJob: string
  otherPhone: string
  otherEmail: string
  remark: string
}

export const {
  listCommonActivityOrder,
  getCommonActivityOrder,
  addCommonActivityOrder,
  updateCommonActivityOrder,
  delCommonActivityOrder,
} = recordSet<CommonActivityOrder>()('/activity/CommonActivityOrder', 'CommonActivityOrder')
/** `join` is true where the user may not join (again); `msg` tells why. */
export const getIsJoinActivity = (activityId: Id) =>
  request<Reply<{ join: boolean; msg: string }>>({
    url: path`/activity/CommonActivityOrder/isJoinActivity/${activityId}`,
  })
export const joinActivity = (activityId: Id) =>
  request({ url: path`/activity/CommonActivityOrder/joinActivity/${activityId}`, changes: true })
export const myJoinActivity = (query: object) =>
  request<Paged<CommonActivityOrder>>({ url: '/activity/CommonActivityOrder/myJoinActivity', params: query })
export const myJoinActivityCnt = () =>
  request<Reply<number>>({ url: '/activity/CommonActivityOrder/myJoinActivityCnt' })
export const useActivity = (useForm: Partial<ActivityUse>) =>
  request({ url: '/activity/CommonActivityOrder/used', method: 'post', data: useForm })
export const uploadActivity = (record: object) =>
  request({ url: '/activity/CommonActivityOrder/upload', method: 'post', data: record })
