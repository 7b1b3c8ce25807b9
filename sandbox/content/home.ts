/*
 * Serves the home screen, with its banners, notices, cases, adverts and activities, and the
 * articles it links to. The content is built once from short tables, while the details of a case
 * also draw on the favourites and the products on sale for the account. Paths in `openPaths` can
 * be called without an account. `articleCalls` puts articles from three sources into one list and
 * finds them by number.
 */
import { seenBy } from '../mall/favourites'
import { productsOnSale } from '../mall/products'
import { collegeArticles } from './college'
import { serviceArticles } from './serviceArticles'
import { body, data, ok, paged, refuse, type StandIn } from '../standIn'

const picture = (name: string) => `/files/sample/${name}`
/**
 * Numbers rows from 1. The number comes before the spread, so a row that brings its own `id` keeps
 * it.
 */
const numbered = <Row extends object>(rows: Row[]) => rows.map((row, index) => ({ id: index + 1, ...row }))

const banners = [
  ['banner-maintenance', '/pages/about/ssyw'],
  ['banner-framework', '/design/product/ywProduct?type=5'],
  ['banner-smart-office', '/design/pageActivity/pageActivity?ids=1'],
  ['banner-renewal', '/design/commonActivty/activity?id=4'],
].map(([name, appJumpUrl]) => ({ fileType: '1', fileUrl: picture(`${name}.svg`), appJumpUrl }))

const notices = [
  '元旦假期值班安排：报修热线 24 小时在线，紧急报修两小时内响应',
  '《现场作业安全管理规定》已更新，请各项目组组织学习',
  '12 月优秀服务团队评选结果已公布',
].map((message) => ({ message }))

/**
 * The numbers 1 to 4 given here are what `caseId` refers to in the cases below.
 */
const caseCategories = numbered(['办公空间', '商业门店', '机电设施', '节能改造'].map((name) => ({ name })))

/**
 * `caseId` is the category, while `id`, from 1 to 8, is the case itself. The tuples mix numbers
 * and texts, hence the conversions with `String`. A '.webm' file makes the type '0', other files
 * '1'.
 */
const cases = numbered(
  [
    [1, '云启科技：800 平开放办公区两周焕新', 'open-office.svg'],
    [2, '一分钟看完：城市服务中心前台改造全程', 'reception.webm'],
    [1, '智能会议室：一键开会，灯光投屏联动', 'meeting-room.svg'],
    [2, '连锁门店夜间施工，次日正常营业', 'storefront.svg'],
    [3, '老旧泵房改造，能耗下降 23%', 'plant-room.svg'],
    [1, '员工茶水间翻新，成了最受欢迎的角落', 'pantry.svg'],
    [4, '屋顶光伏与空调机组协同节能', 'rooftop.svg'],
    [3, '医院走廊照明与应急疏散系统升级', 'corridor.svg'],
  ].map(([caseId, title, file]) => ({
    caseId,
    title: String(title),
    excerpt: String(title),
    type: String(file).endsWith('.webm') ? '0' : '1',
    img: picture(`case-${file}`),
  })),
)

/** What the home screen shows, most of it to visitors too. */
export function homeCalls(standIn: StandIn) {
  const { app, openPaths } = standIn
  // These repeat the routes below; a new route meant for visitors has to be entered here too.
  for (const path of [
    '/app/homepagemanage',
    '/app/caseList',
    '/app/caseDataList',
    '/app/caseDataById',
    '/plat/ad/list',
    '/activity/PageActivity/getValidInfo',
  ]) {
    openPaths.add(path)
  }

  app.get('/app/homepagemanage', (c) => data(c, { banner: banners, message: notices }))
  app.get('/app/caseList', (c) => data(c, caseCategories))
  app.get('/app/caseDataList', (c) => {
    // A missing category becomes NaN, which is falsy like 0, and so all cases are returned.
    const wanted = Number(c.req.query('caseId'))
    const rows = cases.filter(({ caseId }) => !wanted || caseId === wanted)
    return ok(c, { rows, total: rows.length })
  })
  app.get('/app/caseDataById', (c) => {
    const found = cases.find(({ id }) => String(id) === c.req.query('id'))
    if (!found) return refuse(c, '案例不存在')
    // A video has its cover under the same name: 'case-reception.webm' leads to
    // 'case-reception.svg'. Pictures stay as they are.
    const coverImg = found.img.replace('.webm', '.svg')
    // The products are a window that moves with the case: case 3 shows the third and fourth on
    // sale. Near the end of the products there may be one or none, which is no error.
    return data(c, {
      ...seenBy(standIn, c.get('account'), '7', { ...found, coverImg, starNum: 36 }),
      createTime: '2026-12-18 10:30:00',
      content: `<p>客户希望在不影响营业的情况下完成改造。我们先勘察现场，再分区施工，每天收工前恢复使用。</p>
<p><IMG src="${coverImg}" width="1200" alt="现场"></p>
<p>从报价到验收，客户都能在手机上看到进度。</p>`,
      productSearchVos: productsOnSale(standIn, c.get('account')).slice(found.id - 1, found.id + 1),
    })
  })
  // The third advert gets a full address built from that of the request, so it points to the
  // server that was called; the first two are paths within the app.
  app.get('/plat/ad/list', (c) =>
    paged(c, [
      { id: 1, appPic: picture('advert.svg'), appUrl: '/pages/home/swiperInfo/swiperInfo?id=1' },
      { id: 2, appPic: picture('case-pantry.svg'), appUrl: '/pages/home/articleInfo/articleInfo?id=2' },
      {
        id: 3,
        appPic: picture('case-storefront.svg'),
        appUrl: new URL('/files/documents/gift-mall.html', c.req.url).href,
      },
    ]),
  )

  // The smart office banner opens this activity by its number 1, so the two must stay in step.
  const pageActivities = [
    {
      id: 1,
      pic: picture('case-meeting-room.svg'),
      pageActivityJumpList: numbered([
        { name: '查看产品', appPc: '/design/product/ywProduct' },
        { name: '服务介绍', appPc: '/pages/home/serviceInfo/serviceInfo?id=4' },
        { name: '经验分享', appPc: '/pages/home/experienceInfo/experienceInfo?id=32' },
        { name: '联系客服', appPc: '/pages/service/index/index' },
      ]),
    },
  ]
  app.post('/activity/PageActivity/getValidInfo', async (c) => {
    // Numbers arrive as one text with commas and are compared as text without trimming, so '1,3'
    // finds activity 1. An empty or missing text returns all activities.
    const { ids = '' } = await body<{ ids: string }>(c)
    return data(
      c,
      pageActivities.filter(({ id }) => !ids || ids.split(',').includes(String(id))),
    )
  })
}

/** Articles, which everybody may read. */
export function articleCalls({ app, openPaths }: StandIn) {
  // Numbers must be unique across the three sources, because the lookup takes the first match: 1
  // is used here, and the college takes 11 to 15 and 31 to 35.
  const articles = [
    {
      articleId: 1,
      title: '设施运维服务介绍',
      img: picture('banner-maintenance.svg'),
      content: `<h2>把日常小事交给专业的人</h2>
<p>从灯具更换到机电巡检，Velmora 为企业场所提供一站式维护：线上报修、就近派单、现场拍照验收，每一步都看得见。</p>
<p><img src="${picture('case-plant-room.svg')}" alt="泵房"></p>
<h3>服务包含</h3>
<ul><li>每月一次设施巡检与报告</li><li>紧急报修两小时内到场</li><li>材料明码标价，质保一年</li></ul>`,
    },
    ...collegeArticles,
    ...serviceArticles,
  ]
  // Entered as the route pattern, with its parameter, not as a single address.
  openPaths.add('/business/article/getArticle/:id')
  // An unknown number is not refused; the answer simply carries no article.
  app.get('/business/article/getArticle/:id', (c) =>
    data(
      c,
      articles.find(({ articleId }) => String(articleId) === c.req.param('id')),
    ),
  )
}
