import type { Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'

export interface PageActivity {
  id: Id
  pic?: string
  /** The buttons; `appPc` is the page that one opens. */
  pageActivityJumpList?: { id: Id; name?: string; appPc?: string }[]
}

/** Those of the activities `ids` (joined with ",", or "") that are valid. */
export const getValidPageActivity = (query: { ids: string }) =>
  request<Reply<PageActivity[]>>({ url: '/activity/PageActivity/getValidInfo', method: 'post', data: query })
