/*
 * Builds the college's articles and the knowledge base from short tables and serves them. The list
 * of articles and the study route share one set of studied articles: studying adds to it and gives
 * credit, and the list marks what it contains. The finished articles are exported as well, with
 * their full content.
 */
import { readCalls } from '../records'
import { changeScore } from '../rewards/scores'
import { data, paged, refuse, type StandIn } from '../standIn'

const picture = (name: string) => `/files/sample/${name}.svg`

const lessons: [category: string, title: string, img: string, points: string[]][] = [
  ['0', '第一次接单：从签到到验收', 'case-corridor', ['到场签到', '按节点拍照上传', '请客户现场验收']],
  ['3', '云启科技：两周焕新开放办公区', 'case-open-office', ['分区施工', '夜间降噪', '每日清场']],
  ['2', '现场标准化管理手册', 'case-plant-room', ['材料分区堆放', '工具定位摆放', '每日班前会']],
  ['11', '一分钟学会：更换 LED 平板灯', 'product-led-panel', ['断电并验电', '拆下旧灯', '接线、固定、试灯']],
  [
    '12',
    '与客户沟通的五个好习惯',
    'case-reception',
    ['先听完', '复述需求', '给出时间', '主动反馈', '当面确认'],
  ],
]
const more: typeof lessons = [
  ['0', '如何看懂一份报价清单', 'case-pantry', ['先看工程量', '再看单价', '最后核对损耗']],
  ['3', '智能会议室：一键开会', 'case-meeting-room', ['灯光联动', '投屏即连', '预约同步']],
  ['3', '老旧泵房改造，能耗下降 23%', 'case-plant-room', ['更换变频泵', '管路保温', '远程监测']],
  ['3', '连锁门店夜间施工', 'case-storefront', ['闭店后进场', '分段完工', '清晨交付']],
  ['11', '一分钟学会：清洗空调滤网', 'product-hvac-filter', ['关机断电', '取出滤网', '冲洗晾干后装回']],
]
/**
 * The first call fixes the starting number, and the function it returns fits `map`, which supplies
 * row and index. Starting at 11, the third lesson gets 13.
 */
const article =
  (first: number) =>
  ([category, title, img, points]: (typeof lessons)[number], index: number) => ({
    articleId: first + index,
    type: 0,
    category,
    title,
    img: picture(img),
    integral: 2,
    content: `<p>${title}，记住这几步：</p><ol>${points.map((point) => `<li>${point}</li>`).join('')}</ol>
<p>学完后试着讲给同事听，记得更牢。</p>`,
  })

/**
 * The two batches take 11 to 15 and 31 to 35. The first can grow to twenty lessons before its
 * numbers run into the second.
 */
export const collegeArticles = [...lessons.map(article(11)), ...more.map(article(31))]

const knowledge = [
  [
    '消防泵不启动怎么办',
    '先看控制柜是否处于自动档，再检查电源指示与浮球液位。仍不启动时，请手动盘车并联系值班电工。',
  ],
  ['吊顶漏水的常见原因', '多为空调冷凝水管堵塞或保温层破损。先接水、断电，再沿水迹向上找源头。'],
  ['门禁刷卡无反应', '检查读卡器指示灯；不亮时测量 12V 供电，常亮时重启控制器。'],
].map(([title, text], index) => ({
  articleId: index + 1,
  type: 0,
  category: '1',
  title,
  content: `<h2>${title}</h2><p>${text}</p>`,
}))

/** What people learn from: the articles of the college, which give credit once, and the knowledge base. */
export function collegeCalls(standIn: StandIn) {
  const { app, openPaths } = standIn
  // Keys join user and article with a space; without it, user 1 with article 11 and user 11 with
  // article 1 would be the same key.
  const studied = new Set<string>()

  openPaths.add('/business/article/articleList')
  app.get('/business/article/articleList', (c) => {
    const { type, category } = c.req.query()
    // The path is open, so there may be no account. The user is then undefined, and no article is
    // marked as studied.
    const userId = c.get('account')?.user.userId
    // The type must be sent, since a missing one matches no row, while a missing category lets all
    // through. The content is left out of the list.
    return paged(
      c,
      collegeArticles
        .filter((row) => String(row.type) === type && (!category || row.category === category))
        .map(({ content: _, ...row }) =>
          studied.has(`${userId} ${row.articleId}`) ? { ...row, articleUser: { userId } } : row,
        ),
    )
  })

  app.get('/business/college/study/:id', (c) => {
    const found = collegeArticles.find(({ articleId }) => String(articleId) === c.req.param('id'))
    if (!found) return refuse(c, '文章不存在')
    const { user } = c.get('account')
    const study = `${user.userId} ${found.articleId}`
    // A repeat answers 100 and gives no credit; only the first time returns the article's points.
    if (studied.has(study)) return data(c, 100)
    studied.add(study)
    changeScore(standIn, user.userId, found.integral, '学院学习', 'creditScore')
    return data(c, found.integral)
  })

  readCalls(standIn, '/business/qelKnow', knowledge, { id: 'articleId' })
}
