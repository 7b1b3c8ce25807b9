/*
 * Builds the sample weekly reports for two orders of project 408 and hands them to the shared site
 * record calls, which list them, show one and add new ones. The project is read at registration,
 * so it must exist by then.
 */
import type { SpotOrderWeekly } from '@/api/spotOrderWeeklyApi'
import { projectNamed, projectRecord } from '../projects/projects'
import type { StandIn } from '../standIn'
import { table } from '../table'
import { siteRecordCalls, type SiteRecord } from './siteRecords'

type Weekly = SpotOrderWeekly & SiteRecord

function createWeeklies(standIn: StandIn): Weekly[] {
  const { projectName, address, projectDirectorName } = projectRecord(standIn, projectNamed(standIn, 408)!)
  // The youngest report comes first, as the shared records expect. An empty `open` stays empty
  // instead of becoming an empty paragraph, as in report 3.
  return table<Record<'id' | 'spotOrderId', number> & Record<'date' | 'done' | 'next' | 'open', string>>(`
    id | spotOrderId | date       | done                         | next                 | open
    4  | 4081        | 2026-12-18 | 旧吊顶拆除，围挡完成         | 桥架与隔墙龙骨       | 物业要求噪音作业改到晚上七点后
    3  | 4080        | 2026-12-18 | 拆除阶段验收                 | 隐蔽工程检查         |
    2  | 4081        | 2026-12-11 | 现场放线，材料进场           | 旧吊顶拆除           |
    1  | 4080        | 2026-12-11 | 施工图会审，开工手续办理     | 拆除阶段检查         | 消防报备待物业盖章`).map(
    ({ done, next, open, ...row }) => ({
      ...row,
      projectName,
      projectAddress: address,
      projectDirectorName,
      customizedWeekly: '/files/sample/schedule.pdf',
      constructionPersonnelArrangement: '<p>电工3人，木工4人，安全员1人</p>',
      completionMatters: `<p>${done}</p>`,
      plannedCompletionMatters: `<p>${next}</p>`,
      problemSolved: open && `<p>${open}</p>`,
      confirmationProgress: '<ul><li>轻钢龙骨：已到场</li><li>矿棉板：样品已确认，待下单</li></ul>',
      sitePhotos: '/files/sample/case-open-office.svg',
    }),
  )
}

/**
 * Evaluations find these reports under "6": the sample evaluation with type 6 and `typeId` 4
 * belongs to report 4.
 */
export const weeklyCalls = (standIn: StandIn) =>
  siteRecordCalls(standIn, '/spot/spotorderweekly', '6', createWeeklies(standIn))
