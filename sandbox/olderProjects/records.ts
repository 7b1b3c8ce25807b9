/*
 * Answers the site records of one renovation: nodes, daily and weekly papers, risks and materials,
 * built once when the module loads and not changed by the calls here. `listOf` and `oneOf`
 * register most routes, and access is decided by `olderProjectNamed`, so the records are open to
 * those who may see the project. Lists take a project id, single records their own id.
 */
import { data, pageOf, refuse, type Call, type StandIn } from '../standIn'
import { table } from '../table'
import { olderProjectNamed } from './projects'

/** The renovation whose site keeps records. */
const renovation = 11

const picture = (name: string) => `/files/sample/case-${name}.svg`

const nodes = [
  { nodeName: '开工准备', yuyueTime: '2026-12-01 09:00:00', xmzConfirm: '1', customerConfirm: '1' },
  { nodeName: '隐蔽工程', yuyueTime: '2026-12-12 14:00:00', xmzConfirm: '1', customerConfirm: '0' },
  { nodeName: '竣工验收', yuyueTime: '', xmzConfirm: '0', customerConfirm: '0' },
]
/**
 * Matched to `nodes` by position: the second list belongs to 隐蔽工程. A node added without a list
 * here would make the `map` over its items fail.
 */
const controlItems = [
  ['施工围挡', '材料进场'],
  ['管线走向', '防水涂层', '吊顶龙骨'],
  ['墙地面平整度', '设备试运行'],
]

/**
 * Newest first, from paper 1 on 2026-12-24 to paper 12 on 2026-12-13; beyond 15 papers the day
 * would need padding to two digits. `index % 3` is 0 for papers 1, 4, 7 and 10, which carry the
 * request to protect finished work.
 */
const dailyPapers = Array.from({ length: 12 }, (_, index) => ({
  dailypaperId: index + 1,
  projectId: renovation,
  date: `2026-12-${24 - index}`,
  content: index % 3 ? '按计划施工，现场整洁。' : '请注意成品保护，电梯厅地面需加铺护板。',
  signinUrl: picture('pantry'),
  signoutUrl: picture('corridor'),
  protectUrl: picture('pantry'),
  construction: '二层东侧轻钢龙骨隔墙安装',
  tomorrowSchedule: '隔墙封板，强弱电穿线',
  labour: '木工 4 人，电工 2 人',
  fieldissues: '消防喷淋与风管位置冲突',
  fieldissuesUrl: picture('corridor'),
  solveproblem: '风管下移 15 厘米，已与业主确认',
  solveproblemUrl: picture('pantry'),
}))

const weeklyPapers = table<{ weeklypaperId: number; date: string; content: string }>(`
  weeklypaperId | date       | content
  1             | 2026-12-19 | 临时用电箱已上锁，灭火器齐备；两处临边护栏已补齐。
  2             | 2026-12-12 | 现场通道畅通，材料堆放整齐，未发现隐患。`).map((paper) => ({
  ...paper,
  projectId: renovation,
  projectName: '二层办公区改造',
}))

const risks = table<{ riskId: number; name: string }>(`
  riskId | name     | riskValue | possibleRisks        | controlMeasures                          | riskParty      | riskFrequency | nocontrolResult
  1      | 高处作业 | 高        | 坠落、工具掉落伤人   | 系安全带，脚手架验收合格后使用，下方设警戒区 | 施工人员       | 每日          | 人员伤亡，工程停工
  2      | 动火作业 | 高        | 火灾、烫伤           | 办理动火证，配备灭火器，专人看火         | 施工人员、业主 | 每周          | 财产损失，消防处罚
  3      | 临时用电 | 中        | 触电、短路           | 三级配电，两级漏电保护，每日巡检         | 施工人员       | 每日          | 人员触电，设备损坏`).map(
  (risk) => ({ ...risk, projectId: renovation }),
)

/**
 * The first material, at index 0, has an empty `billUrl`; the dates run from 2026-12-03 to
 * 2026-12-05.
 */
const materials = ['轻钢龙骨', '双层石膏板', '阻燃电线'].map((materialName, index) => ({
  projectId: renovation,
  materialName,
  createTime: `2026-12-0${index + 3} 10:20:00`,
  certificateUrl: picture('pantry'),
  qualityUrl: picture('corridor'),
  pileupUrl: picture('pantry'),
  billUrl: index ? picture('corridor') : '',
}))

/** What the site of a renovation has written down. */
export function olderProjectRecordCalls(standIn: StandIn) {
  const { app } = standIn
  const resource = '/bus/project_gz'

  /** The records of the project in the path, for whoever may see it. */
  const listOf = (
    name: string,
    rows: { projectId: number }[],
    answer: (c: Call, rows: object[]) => Response,
  ) =>
    app.get(`${resource}/${name}/:projectId`, (c) => {
      const project = olderProjectNamed(standIn, c, c.req.param('projectId'))
      if (!project) return refuse(c, '项目不存在')
      // A visible project without records, such as repair 3, gets an empty list and not a refusal.
      return answer(
        c,
        rows.filter(({ projectId }) => projectId === project.projectId),
      )
    })
  const oneOf = <Row extends { projectId: number }>(name: string, rows: Row[], id: keyof Row) =>
    app.get(`${resource}/${name}/:id`, (c) => {
      const row = rows.find((one) => String(one[id]) === c.req.param('id'))
      // The record leads to its project, and that decides access; a record of a hidden project is
      // answered like a missing one.
      return row && olderProjectNamed(standIn, c, row.projectId) ? data(c, row) : refuse(c, '记录不存在')
    })

  app.get(`${resource}/getProjectGZ_node_risk/:projectId`, (c) => {
    const project = olderProjectNamed(standIn, c, c.req.param('projectId'))
    if (!project) return refuse(c, '项目不存在')
    const planned = nodes.map((node, index) => ({
      ...node,
      projectControlNodeData: controlItems[index]!.map((dataName) => ({ dataName })),
    }))
    // `nodes` describes project 11 alone, so other projects get none.
    return data(c, { nodes: project.projectId === renovation ? planned : [], currentNode: 1, project })
  })

  // The daily papers alone are cut to the page asked for in the query; for the lists below, `data`
  // itself serves as the answer.
  listOf('selectProjectDailypaperList', dailyPapers, (c, rows) => data(c, pageOf(rows, c.req.query()).rows))
  listOf('selectBusProjectWeeklypaperList', weeklyPapers, data)
  listOf('selectProjectRiskcontrolList', risks, data)
  listOf('selectBusProjectMaterialAcceptanceList', materials, data)
  oneOf('selectProjectDailypaper', dailyPapers, 'dailypaperId')
  oneOf('selectBusProjectWeeklypaper', weeklyPapers, 'weeklypaperId')
  oneOf('selectProjectRiskcontrol', risks, 'riskId')
}
