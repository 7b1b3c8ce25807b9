import {
  listSpotorderWorker,
  updateSpotorder,
  updateSpotorderCus,
  updateSpotorderWorker,
  type SpotOrder,
} from '@/api/spotOrderApi'
import type { RowButton } from '@/components/RowButtons.vue'
import { ownChanges } from '@/utils/request'

interface VisitField {
  name: keyof SpotOrder & string
  label: string
  as: 'text' | 'time' | 'reason' | 'photos'
  optional?: boolean
}

/** What the popup of the visits holds: fields to fill in, or a proposal to read. */
export interface VisitStep {
  title: string
  record: SpotOrder
  fields: VisitField[]
  /** How many photos a field takes, unless the usual five. */
  photoLimit?: number
  isProposal?: boolean
  /** Nothing, where there is nothing to decide. */
  submit?: () => Promise<void>
}

/** What a step tells the other party, by the state that it leads to. */
const fieldsOf = {
  '2': [{ name: 'kfqryyTime', label: '预约时间', as: 'time' }],
  '3': [
    { name: 'changeReason', label: '更改原因', as: 'reason' },
    { name: 'changeReasonRemark', label: '更改原因', as: 'text' },
    { name: 'kfqrbgTime', label: '变更时间', as: 'time' },
  ],
  '4': [{ name: 'ysImgs', label: '验收照片', as: 'photos' }],
  '5': [{ name: 'sfgqReason', label: '挂起原因', as: 'text' }],
  '6': [{ name: 'sfyyycReason', label: '异常原因', as: 'text' }],
  '10': [{ name: 'sftdReason', label: '退单原因', as: 'text' }],
} satisfies Record<string, VisitField[]>

const workPhotos: VisitField[] = [
  { name: 'startphoto', label: '开始维修照片', as: 'photos', optional: true },
  { name: 'problemphoto', label: '维修遇到问题照片', as: 'photos', optional: true },
]

/**
 * What can be done with the visits of a list, of repairs ("0"), maintenance ("2") or all: `buttons` for its rows, and
 * `step` for its `VisitPopup`. `reload` runs after each step that has gone through.
 */
export function useVisitActions(projectType: string | undefined, reload: () => unknown) {
  const step = ref<VisitStep>()
  const done = (message: string) => {
    void reload()
    toast(message)
  }

  const propose = (title: string, wxStatus: keyof typeof fieldsOf) => (order: SpotOrder) => {
    const record: SpotOrder = { id: order.id, wxStatus }
    step.value = {
      title,
      record,
      fields: fieldsOf[wxStatus],
      photoLimit: projectType === '2' ? 20 : 1,
      async submit() {
        await updateSpotorderWorker(record)
        done('修改成功')
      },
    }
  }

  const resume = (action: string) => async (order: SpotOrder) => {
    const { confirm } = await $showModal({ title: '提示', content: `是否确认${action}？` })
    if (!confirm) return
    await updateSpotorderWorker({ id: order.id, wxStatus: '7' })
    done(`${action}成功`)
  }

  async function checkIn({ id }: SpotOrder) {
    const { confirm } = await $showModal({ title: '提示', content: '是否确认获取当前位置并开始维修' })
    if (!confirm) return
    const place = await (projectType ? findPosition() : currentPlace())
    if (!place) return
    await updateSpotorderWorker({ id, wxStatus: '8', ...place })
    done('确认成功')
  }

  /** All photos go out again: they start from the visit as it is now, of which only the list tells. */
  async function currentVisit({ id, projectCode }: SpotOrder) {
    await ownChanges()
    const { rows } = await listSpotorderWorker({ projectCode, pageNum: 1, pageSize: 100 })
    return { data: rows.find((order) => sameCode(order.id, id)) }
  }
  const addPhotos = useOpenRecord(currentVisit, ({ id, wxStatus, startphoto = '', problemphoto = '' }) => {
    const record: SpotOrder = { id, wxStatus, startphoto, problemphoto }
    step.value = {
      title: '开始维修',
      record,
      fields: workPhotos,
      async submit() {
        await updateSpotorder(record)
        done('上传成功')
      },
    }
  })

  function agree(order: SpotOrder) {
    const wxStatus = order.wxStatus as '2' | '3' | '4'
    step.value = {
      title: { '2': '确认预约时间', '3': '确认变更时间', '4': '确认验收' }[wxStatus],
      record: order,
      fields: fieldsOf[wxStatus],
      isProposal: true,
      async submit() {
        // The server is told the visit alone: what was proposed since would be agreed to unread.
        const { data: now } = await currentVisit(order)
        const hasChanged = (name: keyof SpotOrder) => now && now[name] !== order[name]
        if (hasChanged('wxStatus') || fieldsOf[wxStatus].some(({ name }) => hasChanged(name)))
          return done('内容已更新，请重新查看')
        await updateSpotorderCus({ id: order.id })
        done('确认成功')
      },
    }
  }

  const showPhotos = (order: SpotOrder) =>
    void (step.value = { title: '详情', record: order, fields: fieldsOf['4'], isProposal: true })

  const worker = ['1']
  const planners = projectType === '2' ? ['1', '3'] : worker
  const action = (
    text: string,
    states: string[],
    parts: string[],
    run: (order: SpotOrder) => unknown,
    next?: RowButton<SpotOrder>['next'],
  ): RowButton<SpotOrder> => ({
    text,
    run,
    next,
    show: ({ wxStatus, authorityType }) =>
      states.includes(String(wxStatus)) && parts.includes(String(authorityType)),
  })

  const buttons: RowButton<SpotOrder>[] = [
    {
      text: '退单',
      show: ({ wxStatus, authorityType }) =>
        (!projectType || !['9', '10'].includes(String(wxStatus))) &&
        (projectType === '0' || ['1', '3'].includes(String(authorityType))),
      run: propose('退单', '10'),
    },
    action('预约时间', projectType ? ['7', '2', '8'] : ['7', '2'], planners, propose('修改预约时间', '2')),
    action('更改时间', ['7', '3'], planners, propose('变更时间', '3')),
    action('挂起订单', ['7', '2', '3'], planners, propose('挂起订单', '5')),
    action('取消挂起订单', ['5'], planners, resume('取消挂起订单')),
    action('预约异常', ['7', '2', '3'], planners, propose('预约异常', '6')),
    action('取消预约异常', ['6'], planners, resume('取消预约异常')),
    action('上门打卡', ['7', '8'], worker, checkIn, ({ wxStatus }) => sameCode(wxStatus, 7)),
    action('开始维修', ['7', '8'], worker, addPhotos),
    action('验收', ['8'], worker, propose('验收', '4'), true),
    action('确认', ['2', '3', '4'], ['2'], agree, true),
    { text: '详情', show: ({ wxStatus }) => Boolean(projectType) && sameCode(wxStatus, 9), run: showPhotos },
  ]

  return { buttons, step }
}
