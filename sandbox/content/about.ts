/*
 * Serves the fixed texts of the about page and takes in what visitors say they need. Both paths
 * are entered in `openPaths`, and neither handler reads an account. A demand is checked and
 * acknowledged, but not stored.
 */
import { body, data, ok, refuse, type StandIn } from '../standIn'
import { aboutPicture, icons } from './orvikServices'

/**
 * `picThree` is one text joined with commas, not a list; 'pantry' becomes
 * '/files/sample/case-pantry.svg' in it. Only the third card has a picture and the last has no
 * icons, so a reader must cope with both missing.
 */
const about = {
  titleOne: '让每一处场所，都好用',
  titleOne1: '企业场所的维护、改造与采购，一个平台全部办好',
  contentOne1: 'Velmora 把客户、项目团队、师傅和供应商连在一起。您说出需求，我们负责到验收。',
  titleOne2: '看得见的服务',
  contentOne2: '谁来做、做到哪一步、花了多少钱，随时打开手机就知道。',
  titleTwo: '身边就有我们的团队',
  contentTwo: '各大城市均有项目团队驻点，紧急报修两小时内到场。',
  titleThree: '他们的场所，焕然一新',
  picThree: ['open-office', 'meeting-room', 'pantry', 'reception', 'storefront', 'plant-room', 'corridor']
    .map((name) => `/files/sample/case-${name}.svg`)
    .join(),
  khtjList: [
    {
      title: '两周换新，一天都没停工',
      contentOne: '施工队每天收工前都把现场收拾干净。\n同事们周一回来，还以为搬了新办公室。',
      contentThree: '云启科技 行政负责人',
    },
    {
      title: '报修终于不用追着问了',
      contentOne: '师傅到哪儿了、换了什么配件，手机上都有。\n月底对账也省了半天。',
      contentThree: '连锁门店 运营经理',
    },
  ],
  busServiceCardList: [
    {
      title: 'Orvik服务',
      contentOne: '从一盏灯到一整层楼，八类服务随时响应。',
      busServiceIconList: icons('wrench 设施运维, roller 空间改造, bolt 机电改造, network 弱电改造'),
    },
    {
      title: 'Orvik产品',
      contentOne: '常用耗材与设备，约定价格，送货上门。',
      busServiceIconList: icons('bulb 照明电工, fan 暖通配件, shield 消防安全, sparkle 清洁用品'),
    },
    {
      title: '平台标准化',
      contentOne: '同一套标准，让每一次交付都让人放心。',
      pic: aboutPicture('dwjs2.png'),
      busServiceIconList: icons('rules 服务标准, receipt 透明报价, person 认证团队, thumb 统一验收'),
    },
    { title: '一部手机，管好所有场所', contentOne: '咨询、报价、施工、验收，每一步都有记录。' },
  ],
}

/** How the firm presents itself, and what visitors tell it that they need. */
export function aboutCalls({ app, openPaths }: StandIn) {
  // These texts repeat the routes below and must change along with them.
  openPaths.add('/app/getAbout/1')
  openPaths.add('/business/demand')
  app.get('/app/getAbout/1', (c) => data(c, about))
  app.post('/business/demand', async (c) => {
    // Both fields are needed; a missing or empty one is refused.
    const { demandRole, demand } = await body(c)
    return demandRole && demand ? ok(c) : refuse(c, '请填写角色和需求')
  })
}
