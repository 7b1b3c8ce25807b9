import { reactive } from 'vue'
import type { Approver, Candidates } from '@/api/approvalSets'
import type { Id } from '@/utils/path'
import { toast } from '@/platform/feedback'
import { useLatest } from './useLatest'

/**
 * The candidate approvers of a record, the first one chosen. `load` tells the three answers apart: "none" is
 * configured (the user has been told), an "empty" list needs no choice, and "some" are there to choose from.
 */
export function useApprovers<Ids extends Id[]>(getCandidates: (...ids: Ids) => Promise<Candidates>) {
  const latest = useLatest()
  const approvers = reactive({
    list: [] as Approver[],
    userId: undefined as Id | undefined,
    async load(...ids: Ids): Promise<'none' | 'empty' | 'some'> {
      approvers.list = []
      approvers.userId = undefined
      const { data } = await latest(getCandidates(...ids))
      if (!data) {
        toast('审批人不存在，请联系管理员添加！！！')
        return 'none'
      }
      approvers.list = data
      approvers.userId = data[0]?.userId
      return data.length ? 'some' : 'empty'
    },
  })
  return approvers
}
