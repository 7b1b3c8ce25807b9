import {
  getJdFile,
  getProjectAllNodeSelectList,
  type SpotOrderNodeControl,
} from '@/api/spotOrderNodeControlApi'
import type { PlannedNode } from '@/api/nodeApi'
import type { PagedList } from '@/composables/usePagedList'
import type { Id } from '@/utils/path'
import { warnUnlessReported } from '@/utils/reported'

/** The progress nodes of an order with their days, and the address of the schedule file. */
export interface Schedule {
  nodes: PlannedNode[]
  file?: string
}

export async function scheduleOf(spotOrderId: Id): Promise<Schedule> {
  const [nodes, file] = await Promise.all([
    getProjectAllNodeSelectList(spotOrderId),
    // The nodes can be read without it.
    getJdFile(spotOrderId).catch((failure) => {
      warnUnlessReported(failure)
      return undefined
    }),
  ])
  return { nodes: nodes.data ?? [], file: file?.data }
}

/** A paper to hand in for the acceptance of a node. */
export interface NodePaper {
  name: string
  fileUrl: string
}

export const papersOf = ({ controlData }: Partial<SpotOrderNodeControl>) =>
  parseJson<NodePaper[]>(controlData, [])

export const acceptanceTypes: Record<string, string> = { 1: '线上验收', 2: '现场验收' }

/** The number of a meeting goes with an acceptance online only. */
export const withPlace = <Record extends Partial<SpotOrderNodeControl>>(record: Record): Record =>
  sameCode(record.xmzType, 2) ? { ...record, meetingNo: '' } : record

/**
 * The one popup of a node screen: `opens('confirm', '预约验收')` makes the button that leads a node to a step,
 * `popup.done` shows the list anew after the step and closes the popup, unless that is about something else by then.
 * `passes` does so for a node that is passed, with the screen's `<Loading ref="busy">`.
 */
export function useNodeSteps<Step extends string>(list: Pick<PagedList<unknown>, 'reload'>) {
  const popup = reactive({ show: false, title: '', step: '' as Step | '', id: 0 as Id, done() {} })
  const busy = useTemplateRef<{ play(duration: number): Promise<void> }>('busy')

  /** A booking is about no node yet. */
  const opens = (step: Step, title: string) => (node?: { id: Id }) => {
    function done() {
      if (popup.done === done) popup.show = false
      void list.reload()
    }
    Object.assign(popup, { show: true, title, step, id: node?.id ?? 0, done })
  }

  /** The animation shows for a while before what has changed does. */
  const passes =
    (send: (node: SpotOrderNodeControl) => Promise<unknown>) => async (node: SpotOrderNodeControl) => {
      const { done } = popup
      await send(node)
      await busy.value?.play(2000)
      done()
    }

  return { popup, opens, passes }
}
