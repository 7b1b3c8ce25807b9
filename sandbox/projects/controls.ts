/*
 * Holds the catalogue that projects are set up from and turns it into the selections of one
 * project. Tables become control items with texts, files and required photos; selectionsFor adds
 * dated nodes and a cost tree scaled to the contract amount. The catalogue lists are handed to
 * every project by reference, so changing an item in place would change it for all of them,
 * whereas nodes are built anew on each call. The node catalogue call answers the same nodes
 * without dates.
 */
import type { Fee } from '@/api/feeApi'
import type { ProgressNode } from '@/api/nodeApi'
import { renovationFees, repairFees } from '../costTree/fees'
import { data, type StandIn } from '../standIn'
import { table } from '../table'

const file = (name: string) => `/files/sample/${name}`

type Item = Record<string, string | number>

/** Texts that the control items share: rich text, and what workers study before they start. */
const studied = (items: Item[], texts: string[]) =>
  items.map((item, index) => ({
    ...item,
    ...Object.fromEntries(texts.map((text) => [text, `<p>${item[text]}</p>`])),
    id: index + 1,
    fileUrl: file('safety-rules.pdf'),
    videoUrl: index ? '' : file('case-reception.mp4'),
    fileSecond: 5,
    videoSecond: 5,
  }))

/** The photos that reports on the items have to show: "0" is taken once, "1" for each report. */
const photosOf: Record<string, [isCycle: string, description: string][]> = {
  个人防护用品: [
    ['1', '班前佩戴检查'],
    ['0', '防护用品发放记录'],
  ],
  噪声与扬尘: [['0', '围挡安装完成']],
  隔墙垂直度: [
    ['1', '靠尺检测读数'],
    ['0', '龙骨间距'],
  ],
  电气接线: [['0', '绝缘测试记录']],
}
/**
 * Turns the photo pairs of an item into JSON text, found by the item's name. A name without an
 * entry, such as 管道严密性, gets undefined, which JSON leaves out of the answer.
 */
const reported = (item: Item) => ({
  ...item,
  picNumListJson: JSON.stringify(
    photosOf[String(item.name)]?.map(([isCycle, description]) => ({ description, isCycle })),
  ),
})

/**
 * The names listed after the table must match its column heads, or the text would read
 * "undefined"; columns not listed stay unwrapped. Ids count from 1 within each table, so they are
 * unique only there.
 */
const risks = studied(
  table(`
  name     | typeName | busWorkManageId | riskValue | possibleRisks            | controlMeasures                    | riskParty        | riskFrequency  | nocontrolResult
  高处作业 | 人身安全 | 3               | 高        | 吊顶拆装时人员坠落       | 系安全带，使用带护栏的移动平台     | 施工人员         | 吊顶施工期每天 | 人员重伤，项目停工
  临时用电 | 设施安全 | 1               | 中        | 线路过载、漏电           | 三级配电、每日检查漏电保护         | 施工人员、物业   | 每周           | 触电，楼层断电
  动火作业 | 人身安全 | 6               | 高        | 焊渣引燃保温材料         | 办理动火证，专人看火并配灭火器     | 客户、施工人员   | 机电改造期     | 火灾，财产损失`),
  ['riskValue', 'possibleRisks', 'controlMeasures', 'riskParty', 'riskFrequency', 'nocontrolResult'],
)

const qualities = studied(
  table(`
  name         | typeName | busWorkManageId | technologicalProcess               | constructionEquipment | constructionPoint            | controlMeasures
  隔墙垂直度   | 土建     | 4               | 放线、立龙骨、封板、接缝处理       | 激光水平仪、自攻枪    | 龙骨间距不大于400毫米        | 2米靠尺偏差不超过3毫米
  电气接线     | 机电     | 1               | 布管、穿线、接线、绝缘测试         | 兆欧表、剥线钳        | 相线颜色一致，接头压接       | 绝缘电阻不低于0.5兆欧
  管道严密性   | 机电     | 2               | 安装、试压、保温                   | 试压泵                | 接口清洁，支架牢固           | 1.5倍工作压力保压30分钟`),
  ['technologicalProcess', 'constructionEquipment', 'constructionPoint', 'controlMeasures'],
).map(reported)

/**
 * Besides the photos, each of these items carries a file of its own in uploadFile.
 */
const ehs = studied(
  table(`
  name         | typeName | busWorkManageId | require                          | check                      | standard
  个人防护用品 | 职业健康 | 1               | 进场佩戴安全帽、反光背心、劳保鞋 | 每日开工前由班组长检查     | 现场人员佩戴率100%
  噪声与扬尘   | 环境保护 | 4               | 切割作业安排在18点以后           | 每日两次检查围挡与洒水     | 办公区噪声低于55分贝
  垃圾清运     | 环境保护 | 3               | 建筑垃圾当日装袋清运             | 收工时拍照留存             | 公共通道无堆放`),
  ['require', 'check', 'standard'],
).map((item) => ({ ...reported(item), uploadFile: file('safety-rules.pdf') }))

const materials = [
  { name: '进场材料合格证', fileUrl: file('material-form.pdf'), sort: 1 },
  { name: '防火材料检测报告', fileUrl: file('material-form.pdf'), sort: 2 },
]

const brands = table<Item>(`
  professionType | categoryName | materialCode | materialName | brand | specification  | unit | remark
  1              | 地面         | VM-DT-0118   | 方块地毯     | 织锦  | 500×500 炭灰   | 平方 | 同批次色号
  1              | 吊顶         | VM-DD-0042   | 矿棉吸音板   | 静空  | 600×600×15     | 平方 | 降噪系数0.7
  2              | 照明         | VM-ZM-0031   | LED平板灯    | 光合  | 600×600 4000K  | 盏   | 无频闪`)

const completion = [
  { name: '竣工图', fileUrl: file('schedule.pdf'), sort: 1 },
  { name: '设备说明与保修卡', fileUrl: file('material-form.pdf'), sort: 2 },
  { name: '隐蔽工程影像', fileUrl: '', sort: 3 },
]

/**
 * Keyed by projectType: "0" repair, "1" renovation. A plan needs at least two nodes, because
 * selectionsFor divides the time by their number less one.
 */
const plans = {
  '0': { works: ['故障检测', '部件更换', '试运行'], nodes: ['上门检测', '维修完成', '客户验收'] },
  '1': {
    works: ['拆除清运', '隔墙与吊顶', '强弱电改造', '地面铺装'],
    nodes: ['进场交底', '隐蔽工程验收', '机电安装', '饰面完成', '竣工验收'],
  },
}
type ProjectType = keyof typeof plans

/**
 * Found by node name, so a node renamed in plans but not here loses its papers without an error.
 * Nodes without an entry, among them those of repairs, get an empty list.
 */
const nodePapers: Record<string, string[]> = {
  进场交底: ['交底记录'],
  隐蔽工程验收: ['隐蔽工程照片', '隐蔽验收记录'],
  机电安装: ['绝缘测试记录', '管道试压记录'],
  竣工验收: ['竣工图纸', '竣工验收单'],
}

/** The progress nodes of a kind of project; every plan holds the first and the last one. */
const nodesOf = (projectType: ProjectType): Required<ProgressNode>[] =>
  plans[projectType].nodes.map((name, index, { length }) => ({
    nodeId: 10 * (Number(projectType) + 1) + index + 1,
    name,
    readonly: index === 0 || index === length - 1,
    sort: index + 1,
    busControlDataList: (nodePapers[name] ?? []).map((paper) => ({ name: paper })),
  }))

export interface PlannedNode extends Required<ProgressNode> {
  /**
   * A day as YYYY-MM-DD, which lets dates be compared as plain text.
   */
  acceptanceTime: string
}

/** What is selected for a project when it is set up, and handed on with each order for it. */
export interface Selections {
  constructionSelectList: { name: string }[]
  riskSelectList: object[]
  qualitySelectList: object[]
  ehsSelectList: object[]
  materialSelectList: object[]
  qelmaterialbrandList: object[]
  completionSelectList: object[]
  nodeSelectList: PlannedNode[]
  /** The cost tree in force, and all its versions. */
  nkFeeList: Fee[]
  /**
   * Begins with the tree from set-up; each approved cost change adds one at the end.
   */
  nkFeeListVoList: { nkFeeList: Fee[] }[]
}

const day = 86_400_000
/**
 * The root price of the unscaled renovation tree, against which costTreeOf sets its factor: for a
 * contract of 486000 that is 388800 divided by this price.
 */
const usualCost = renovationFees()[0]!.price!
/**
 * The same for repairs, but there the factor stops at 1, so a dear repair is never planned above
 * the usual cost.
 */
const usualRepair = repairFees('')[0]!.price!

/**
 * The part of a project that its selections depend on; a whole project fits as well.
 */
interface Work {
  projectName: string
  projectType: ProjectType
  contractAmount: number
  /**
   * Both times must be readable as dates, or writing the node dates throws.
   */
  startTime: string
  endTime: string
}

/** The cost tree of the work: a renovation leaves about a fifth of its price, a repair at least a tenth. */
const costTreeOf = ({ projectName, projectType, contractAmount }: Work) =>
  projectType === '0'
    ? repairFees(projectName, Math.min(1, (0.9 * contractAmount) / usualRepair))
    : renovationFees({ itemName: projectName, factor: (0.8 * contractAmount) / usualCost })

/** The selections for new work: its nodes are spread over its time. */
export function selectionsFor(work: Work, nkFeeList = costTreeOf(work)): Selections {
  const { projectType, startTime, endTime } = work
  const start = Date.parse(startTime)
  const nodes = nodesOf(projectType)
  // The first node falls on the start and the last on the end, with those between rounded to whole
  // days. From 2027-01-05 to 2027-02-03 are 29 days, so five nodes lie 7.25 days apart and fall on
  // days 0, 7, 15, 22 and 29. In a repair of one day the second of three nodes rounds up to the
  // last day.
  const step = (Date.parse(endTime) - start) / (nodes.length - 1)
  // The tree in force and the first version are the same array at this point.
  return {
    constructionSelectList: plans[projectType].works.map((name) => ({ name })),
    riskSelectList: risks,
    qualitySelectList: qualities,
    ehsSelectList: ehs,
    materialSelectList: materials,
    qelmaterialbrandList: brands,
    completionSelectList: completion,
    nodeSelectList: nodes.map((node, index) => ({
      ...node,
      acceptanceTime: new Date(start + Math.round((index * step) / day) * day).toISOString().slice(0, 10),
    })),
    nkFeeList,
    nkFeeListVoList: [{ nkFeeList }],
  }
}

/**
 * Whatever is not "0", a missing projectType included, is answered with the renovation nodes. Node
 * ids start at 11 for repairs and 21 for renovations, so the two kinds don't collide.
 */
export function nodeCatalogueCalls({ app }: StandIn) {
  app.get('/business/node/listNoPage', (c) =>
    data(c, nodesOf(c.req.query('projectType') === '0' ? '0' : '1')),
  )
}
