import type { SpotOrderDaily } from '@/api/spotOrderDailyApi'
import { same, today, type StandIn } from '../standIn'
import { table } from '../table'
import { siteRecordCalls, type SiteRecord } from './siteRecords'

type Daily = SpotOrderDaily & SiteRecord

const photo = (name: string) => `/files/sample/${name}.svg`

/**
 * dayLaborNumDay matches the sum over dayLabor, 3 + 4 = 7, so the two have to change together.
 */
const common = {
  dayLabor: '[{"workType":1,"num":3},{"workType":3,"num":4}]',
  dayLaborNumDay: 7,
  dayLaborText: '电工3人，木工4人',
  dayClockInNum: 7,
  qualityOfKeyPartsImg: ['case-open-office', 'case-corridor', 'case-meeting-room'].map(photo).join(','),
  qualityOfKeyPartsText: '办公区吊顶龙骨,走廊桥架,会议室隔墙',
  signImg: photo('case-reception'),
  exhaustAirMeasureImg: photo('case-rooftop'),
  exhaustAirMeasureText: '',
  protectMeasureImg: photo('case-pantry'),
  protectMeasureText: '茶水间地面已铺保护膜',
}

/**
 * The cells done, next and open are taken out of the row and come back as HTML paragraphs under
 * the report's field names. The && keeps an empty open cell from becoming an empty paragraph.
 */
const createDailies = (): Daily[] =>
  table<Record<'id' | 'spotOrderId', number> & Record<'date' | 'done' | 'next' | 'open', string>>(`
    id | spotOrderId | date       | done                         | next               | open
    9  | 4080        | 2026-12-24 | 三层东区吊顶龙骨验收完成     | 西区隔墙封板       |
    8  | 4081        | 2026-12-24 | 东区吊顶龙骨安装，桥架敷设   | 东区灯具开孔       | 西侧货梯下午停用，材料需改走消防梯
    7  | 4081        | 2026-12-23 | 会议室隔墙龙骨及隔音棉       | 东区吊顶龙骨       |
    6  | 4081        | 2026-12-22 | 强弱电桥架定位放线           | 会议室隔墙龙骨     |
    5  | 4080        | 2026-12-23 | 会议室隔墙隐蔽工程检查       | 东区吊顶龙骨验收   |
    4  | 4080        | 2026-12-22 | 与物业确认夜间施工时段       | 隔墙隐蔽工程检查   |
    3  | 4081        | 2026-12-21 | 旧吊顶拆除清运               | 桥架定位放线       | 拆除后发现一处风管漏风
    2  | 4081        | 2026-12-20 | 施工区围挡与成品保护         | 旧吊顶拆除         |
    1  | 4091        | 2026-12-22 | 增项区域地面找平             | 地面养护           |`).map(
    ({ done, next, open, ...row }) => ({
      ...row,
      ...common,
      todayConstructionContent: `<p>${done}</p>`,
      tomorrowSchedule: `<p>${next}</p>`,
      itemsResolvedSiteText: open && `<p>${open}</p>`,
    }),
  )

/**
 * The Set holds worker ids, so someone who signs in twice counts once. The day is today, whatever
 * the date of the report.
 */
const signedInToday = ({ signIns }: StandIn, spotOrderId: unknown) =>
  new Set(
    signIns
      .filter((one) => same(one.spotOrderId, spotOrderId) && one.createTime.startsWith(today()))
      .map(({ workerId }) => workerId),
  ).size

/** The labour of a day as the server counts it: by the report, and by who has signed in. */
export function dailyCalls(standIn: StandIn) {
  siteRecordCalls(standIn, '/spot/spotorderdaily', '1', createDailies(), ({ dayLabor, spotOrderId }) => {
    // An empty dayLabor counts as no workers. Number matters in the sum below: nums sent as the
    // texts '3' and '4' would otherwise join to '034' instead of adding up to 7.
    const labour = JSON.parse(dayLabor || '[]') as { num: number }[]
    return {
      dayLaborNumDay: labour.reduce((sum, { num }) => sum + Number(num), 0),
      dayClockInNum: signedInToday(standIn, spotOrderId),
    }
  })
}
