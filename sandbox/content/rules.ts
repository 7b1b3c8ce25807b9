/*
 * Keeps the rules as a flat list in which parentId points to the folder above, with 0 for the top
 * level. A reader walks down the tree one level at a time through the list call, then fetches a
 * single entry by its rulesId. Three builders keep the entries alike: folder, text, and folder
 * with its file fields overridden for a PDF.
 */
import { data, refuse, type StandIn } from '../standIn'

const cover = (name: string) => `/files/sample/rule-${name}.svg`
const document = '/files/sample/safety-rules.pdf'

interface Rule {
  rulesId: number
  parentId: number
  rulesName: string
  img: string
  /**
   * True marks a folder. Documents and texts both have false, and differ in that a document
   * carries fileUrl and a text carries content.
   */
  isFile?: boolean
  fileUrl?: string
  content?: string
}

const folder = (rulesId: number, parentId: number, rulesName: string, img: string): Rule => ({
  rulesId,
  parentId,
  rulesName,
  img: cover(img),
  isFile: true,
})

const text = (rulesId: number, parentId: number, rulesName: string, img: string, points: string[]): Rule => ({
  rulesId,
  parentId,
  rulesName,
  img: cover(img),
  isFile: false,
  content: `<h2>${rulesName}</h2><ol>${points.map((point) => `<li>${point}</li>`).join('')}</ol>`,
})

const rules: Rule[] = [
  folder(1, 0, '现场安全', 'safety'),
  folder(2, 0, '服务规范', 'service'),
  text(3, 0, '结算与付款', 'settlement', [
    '验收通过后进入结算，结算金额以双方确认的清单为准。',
    '账单生成后 15 个工作日内完成付款。',
    '对金额有异议的，请在收到账单后 3 日内联系项目组。',
  ]),
  text(4, 0, '合作伙伴准入', 'partners', [
    '提供营业执照及与业务相符的资质证书。',
    '资料审核通过后方可参与报价和派单。',
    '证书到期前 30 日须提交新的证书。',
  ]),
  { ...folder(5, 0, '材料进场须知', 'materials'), isFile: false, fileUrl: document },
  text(6, 0, '信用分规则', 'credit', [
    '按时完工、客户好评可获得加分。',
    '无故爽约或延误扣除相应信用分。',
    '信用分低于 60 分将暂停派单。',
  ]),
  { ...folder(11, 1, '现场作业安全管理规定', 'safety'), isFile: false, fileUrl: document },
  folder(12, 1, '高风险作业', 'safety'),
  text(121, 12, '动火作业', 'safety', [
    '动火前办理动火证，并清理周边可燃物。',
    '现场配备灭火器，安排专人看护。',
    '作业结束后留守 30 分钟，确认无余火。',
  ]),
  text(122, 12, '高处作业', 'safety', ['两米以上作业必须系好安全带。', '梯子需有人扶稳，禁止站在顶层踏板。']),
  text(21, 2, '上门礼仪', 'service', [
    '提前 30 分钟电话确认到达时间。',
    '着工装、佩戴工牌，进门先说明来意。',
    '收工前清理现场，请客户确认。',
  ]),
  folder(22, 2, '培训资料', 'service'),
]

/** The platform's rules: a tree of folders, documents and texts. */
export function ruleCalls({ app }: StandIn) {
  app.get('/personalcenter/rules/list/:parentId', (c) => {
    // The path parameter is a string, so the number is converted before comparing. "0" finds the
    // six top-level entries, "1" finds 11 and 12, and "12" finds 121 and 122.
    const entries = rules.filter(({ parentId }) => String(parentId) === c.req.param('parentId'))
    // A folder without entries, such as 22, is answered with undefined in place of an empty array.
    return data(c, entries.length ? entries : undefined)
  })
  app.get('/app/rules/byId', (c) => {
    // Without a rulesId in the query nothing can match, so the call is refused just as for an
    // unknown id.
    const rule = rules.find(({ rulesId }) => String(rulesId) === c.req.query('rulesId'))
    return rule ? data(c, rule) : refuse(c, '规则不存在')
  })
}
