/*
 * Builds the button lists for orders on site, one set for each audience. The lists are put
 * together from shared buttons and conditions: only narrows a group to certain orders, and opens
 * makes the action that takes the order's id to a screen. Two things decide what shows: the kind
 * of work of the whole list, fixed when the list is built, and the fields of the single order,
 * tested each time a button is shown.
 */
import type { SpotOrder } from '@/api/spotOrderApi'
import type { RowButton } from '@/components/RowButtons.vue'
import { checkPermi, checkRole } from '@/store/user'
import type { ScreenOf } from '@/utils/tab'

/** What can be done with an order on site. Staff, the upstream party and the customer each have rules of their own. */
type Button = RowButton<SpotOrder>

const isUpstream = ({ type }: SpotOrder) => sameCode(type, 1)
/**
 * Shares no type with isUpstream, so groups for the two can carry the same labels, such as 日报, and
 * an order still shows just one of them.
 */
const isExecuting = ({ type }: SpotOrder) => sameCode(type, 2) || sameCode(type, 3)
const isRenovation = ({ projectType }: SpotOrder) => sameCode(projectType, 1)
const isMaintenance = ({ projectType }: SpotOrder) => sameCode(projectType, 2)
const isEvaluated = ({ isEvaluate }: SpotOrder) => sameCode(isEvaluate, 2)
const awaitsEvaluation = ({ isEvaluate }: SpotOrder) => sameCode(isEvaluate, 1)
/**
 * "3" is finished and "2" is not; a missing status becomes NaN, which is not greater than 2, so
 * such an order counts as unfinished.
 */
const isFinished = ({ constructionStatus }: SpotOrder) => Number(constructionStatus) > 2

/** The same buttons for some orders only. */
const only = (of: (order: SpotOrder) => boolean, buttons: Button[]): Button[] =>
  buttons.map(({ show, ...button }) => ({
    ...button,
    // The group's condition comes first, then the button's own, and a button without one passes.
    // In a group for isExecuting, a button with isEvaluated needs both: type 2 with isEvaluate 1
    // stays hidden.
    show: (order) => of(order) && (show?.(order) ?? true),
  }))

/** Opens a screen about the order; `more` is what that screen wants to know of it besides. */
const opens = (screen: ScreenOf<'design/xianchang'>, more?: (order: SpotOrder) => object) =>
  $tab.opener(`/design/xianchang/${screen}`, (order: SpotOrder) => ({
    spotOrderId: order.id,
    ...more?.(order),
  }))

const project = ({ projectId }: SpotOrder) => ({ projectId })
const weeklyHead = ({ projectName, projectAddress, headName }: SpotOrder) => ({
  projectName,
  projectAddress,
  headName,
})

/**
 * This screen gets the order's id as id, not as spotOrderId, so it can't be made with opens.
 */
const workers: Button = {
  text: '施工人员名单',
  run: $tab.opener('/design/xianchang/sgrymd', ({ id }) => ({ id })),
}
/**
 * Here project is the whole query: the screen learns the project, but not which order was tapped.
 */
const visits = (screen: ScreenOf<'design/xianchang'>): Button => ({
  text: '预约管理',
  run: $tab.opener(`/design/xianchang/${screen}`, project),
})
/**
 * Has no condition of its own, so each list adds one to a copy: staff see it where isEvaluate is
 * 2, the downstream list on finished orders where it is anything but 1.
 */
const evaluation: Button = { text: '查看评价', run: opens('spotorderorderTalkDetails') }

/** For the staff's list of one kind of work, or of all; `showCode` shows the code by which workers are bound. */
export function staffButtons(projectType: string | undefined, showCode: Button['run']): Button[] {
  // Passes on the kind of the list, not that of the order; in the list of all kinds it is
  // undefined.
  const kind = () => ({ projectType })
  const binding = { text: '绑定施工人员', run: showCode }
  const talk = { ...evaluation, show: isEvaluated }
  const downstream = { text: '下游列表', run: opens('xyindex2', kind) }
  // Maintenance has a short list of its own, so everything after this return deals with the other
  // kinds or with all of them mixed.
  if (projectType === '2')
    return [
      ...only(isExecuting, [binding, workers, visits('spotorderworker_wb'), talk]),
      ...only(isUpstream, [downstream]),
    ]
  // Repairs report in their own list only.
  const reports = (order: SpotOrder) => projectType === '0' || isRenovation(order)
  // The text "0" is truthy, so the list of repairs passes these too; without a kind the screen
  // gets the order's id alone.
  const party = ({ type, typeId }: SpotOrder) => (projectType ? { type, typeId, projectType } : {})
  // In the mixed list a maintenance order of type 2 gets the binding, the workers and the three
  // controls, but no reports or nodes. The upstream node screen can fall back to kind "1" because,
  // without a kind, reports lets only renovation orders through.
  return [
    ...only(isExecuting, [
      binding,
      workers,
      { text: '日报', show: reports, run: opens('spotorderdaily', party) },
      { text: '周报', show: isRenovation, run: opens('spotorderweekly1', weeklyHead) },
      { text: '材料验收计划', show: isRenovation, run: opens('spotordermaterialcontrol', project) },
      { text: '风险管控', run: opens('spotorderriskcontrol') },
      { text: 'EHS管控', run: opens('spotorderehscontrol') },
      { text: '质量管控', run: opens('spotorderqualitycontrol') },
      {
        text: '节点管控',
        show: reports,
        run: opens('spotordernodecontrol3', ({ projectId }) => ({ projectId, projectType })),
      },
      talk,
    ]),
    ...only(isUpstream, [
      downstream,
      { text: '日报', show: reports, run: opens('spotorderdaily2') },
      { text: '周报', show: isRenovation, run: opens('spotorderweekly2', weeklyHead) },
      { text: '材料验收计划', show: reports, run: opens('spotordermaterialcontrol2', project) },
      { text: '风险管控', run: opens('spotorderriskcontrol2') },
      { text: 'EHS管控', run: opens('spotorderehscontrol2') },
      { text: '质量管控', run: opens('spotorderqualitycontrol2') },
      {
        text: '节点管控',
        show: reports,
        run: opens('spotordernodecontrol', ({ projectId }) => ({
          projectId,
          projectType: projectType ?? '1',
        })),
      },
      { text: '售后计划', show: isRenovation, run: opens('aftersalesplan') },
    ]),
  ]
}

/** For the orders below an upstream one. */
export const downstreamButtons: Button[] = [
  workers,
  ...only(isMaintenance, [visits('spotorderworker_wb')]),
  ...only(isRenovation, [
    { text: '日报', run: opens('spotorderdaily') },
    { text: '周报', run: opens('spotorderweekly1', weeklyHead) },
    { text: '材料验收计划', run: opens('spotordermaterialcontrol', project) },
  ]),
  ...only(
    (order) => !isMaintenance(order),
    [
      { text: '风险管控', run: opens('spotorderriskcontrol') },
      { text: 'EHS管控', run: opens('spotorderehscontrol') },
      { text: '质量管控', run: opens('spotorderqualitycontrol') },
    ],
  ),
  ...only(isFinished, [
    { text: '评价', next: true, show: awaitsEvaluation, run: opens('spotorderorderTalk', project) },
    { ...evaluation, show: (order) => !awaitsEvaluation(order) },
  ]),
]

/** For the customer's list of one kind of work, or of all. */
export function customerButtons(projectType: string | undefined): Button[] {
  // Returned without only, so it shows on every order of this list, whatever its type.
  if (projectType === '2') return [visits('spotorderworker_wb')]
  // Taken from the list, so the conditions below that use it give the same answer for every order.
  const isRepairs = projectType === '0'
  // Permission and role are read once, when the list is built; if they change later, the function
  // has to be called again.
  const plansMaterial = isRepairs || checkPermi(['spot:spotorder:superior'])
  // Among all their orders customers find the reports, in those of one kind the controls too.
  const controls = Boolean(projectType) || !checkRole(['customer'])
  // For "0" an upstream order shows the daily report, material plan, controls, nodes and visits,
  // but no weekly report or 售后计划. Without a kind, a customer gets both reports, nodes and 售后计划,
  // and the material plan only with the permission.
  return only(isUpstream, [
    { text: '日报', run: opens('spotorderdaily3') },
    { text: '周报', show: () => !isRepairs, run: opens('spotorderweekly3', weeklyHead) },
    { text: '材料验收计划', show: () => plansMaterial, run: opens('spotordermaterialcontrol3', project) },
    { text: '风险管控', show: () => controls, run: opens('spotorderriskcontrol3') },
    { text: 'EHS管控', show: () => controls, run: opens('spotorderehscontrol3') },
    { text: '质量管控', show: () => controls, run: opens('spotorderqualitycontrol3') },
    { text: '节点管控', run: opens('spotordernodecontrol2', project) },
    { text: '售后计划', show: () => !isRepairs, run: opens('aftersalesplan') },
    { ...visits('spotorderworker_wx'), show: () => isRepairs },
  ])
}
