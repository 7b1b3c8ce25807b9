/*
 * Offers the record calls for activities, which `recordSet` supplies under names ending in
 * "CommonActivity", and a separate lookup that answers an activity only while it is valid.
 */
import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import { recordSet } from './recordSet'

export interface CommonActivity {
  id: Id
  pic?: string
}

export const {
  listCommonActivity,
  getCommonActivity,
  addCommonActivity,
  updateCommonActivity,
  delCommonActivity,
} = recordSet<CommonActivity>()('/activity/CommonActivity', 'CommonActivity')
/** Without `data` once the activity is no longer valid. */
export const getValidActivity = (activityId: Id) =>
  request<Partial<Reply<CommonActivity>>>({ url: path`/activity/CommonActivity/validActivity/${activityId}` })
