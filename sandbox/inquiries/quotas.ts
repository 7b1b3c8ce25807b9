/*
 * Builds the price libraries from small text tables when the module loads and serves them,
 * filtered and paged, to the roles that price quotes. Products carry cost and sale prices,
 * subjects carry costs for material and labour, and frameworks are derived from the first six
 * subjects at nine tenths of the cost. The rows are shared by all requests and only read here. One
 * handler serves all the lists: it checks the role, filters by the query and leaves the paging to
 * paged.
 */
import type { ProductQuota } from '@/api/productQuotaApi'
import type { Quota } from '@/api/serviceWorkflowApi'
import { cents } from '../money'
import { paged, refuse, type StandIn } from '../standIn'
import { table } from '../table'

/**
 * Department numbers run apart from company ids: deptId 3 belongs to company 2. A company without
 * departments has null for children, and the plain company list drops that field altogether.
 */
const companies = [
  {
    id: 1,
    name: '安达机电工程有限公司',
    children: [
      { deptId: 1, parentId: 1, name: '强电事业部' },
      { deptId: 2, parentId: 1, name: '暖通事业部' },
    ],
  },
  { id: 2, name: '上海明筑装饰有限公司', children: [{ deptId: 3, parentId: 2, name: '办公装修部' }] },
  { id: 3, name: '联智科技有限公司', children: null },
]

interface ProductSample {
  companyId: number
  type: number
  no: string
  name: string
  material: string
  startOrderNum: string
  brand: string
  unit: string
  main: number
  /**
   * Blank in some rows: Number('') makes it 0 in the totals, and assistMaterialPrice is left
   * undefined.
   */
  assist: number | ''
  install: number
  /**
   * A factor on each of the three costs, not a percentage; it is used up in the calculation and
   * does not reach the answer.
   */
  margin: number
}

/**
 * The id is the position in the table, so a row inserted in the middle renumbers those after it.
 * The status goes by position as well: the seventh row, now AD-LX20, has '1' and the rest '0'.
 */
const products = table<ProductSample>(`
  companyId | type | no       | name              | material          | startOrderNum | brand       | unit | main  | assist | install | margin
  3         | 4    | LZ-R10   | 会议室预约屏      | 铝合金外壳        | 1台起订       | 联智 R10    | 台   | 1380  | 45     | 120     | 1.3
  3         | 4    | LZ-P2    | 人体存在传感器    | ABS外壳           | 10个起订      | 联智 P2     | 个   | 96.5  | 3.2    | 18      | 1.3
  2         | 2    | MZ-DT50  | 方块地毯 500×500  | 尼龙面层 PVC底背  | 50平方起订    | 织锦 C118   | 平方 | 62.8  | 6.4    | 14      | 1.25
  2         | 2    | MZ-GD84  | 双层玻璃隔断      | 10+10钢化玻璃     | 10平方起订    | 明朗 M84    | 平方 | 395   | 28     | 85      | 1.25
  1         | 3    | AD-LED36 | LED平板灯 600×600 | 铝型材 PMMA导光板 | 20盏起订      | 朗明 P36    | 盏   | 100.1 |        | 300.1   | 1.2
  1         | 3    | AD-PX36  | 楼层配电箱        | 冷轧钢板          | 1台起订       | 恒泰 36回路 | 台   | 2150  | 160    | 520     | 1.2
  1         | 1    | AD-LX20  | 中央空调滤网      | 无纺布 G4         | 20片起订      | 净风 G4     | 片   | 38    |        | 12      | 1.35
  1         | 1    | AD-SB15  | 管道增压泵        | 不锈钢304         | 1台起订       | 泉升 1.5kW  | 台   | 1860  | 130    | 350     | 1.25`).map(
  ({ type, main, assist, install, margin, ...product }, index) => {
    // Rounds to a tenth: an assist cost of 3.2 with margin 1.3 gives 4.16 and so 4.2.
    const sale = (price: number) => Math.round(price * margin * 10) / 10
    const total = cents(main + Number(assist) + install)
    // Adds up the rounded parts, so that the total matches the prices beside it. AD-LED36 has
    // 100.1, a blank and 300.1 at 1.2: 120.1 + 0 + 360.1 = 480.2, where the unrounded parts would
    // make 480.24.
    const saleTotal = cents(sale(main) + sale(Number(assist)) + sale(install))
    return {
      ...product,
      id: index + 1,
      type: String(type),
      num: 1,
      mainMaterialPrice: main,
      assistMaterialPrice: assist || undefined,
      installPrice: install,
      comprehensiveUnitPrice: total,
      totalPrice: total,
      mainMaterialPrice2: sale(main),
      assistMaterialPrice2: sale(Number(assist)),
      installPrice2: sale(install),
      comprehensiveUnitPrice2: saleTotal,
      totalPrice2: saleTotal,
      remark: '价格含运费，不含夜间施工',
      status: index === 6 ? '1' : '0',
    }
  },
) satisfies ProductQuota[]

interface SubjectSample {
  companyId: number
  /**
   * Blank for work that belongs to no department; it becomes undefined, and a filter on a certain
   * deptId then leaves the row out.
   */
  deptId: number | ''
  type: number
  professionType: number
  subjectNo: string
  subjectName: string
  productName: string
  brand: string
  specification: string
  unit: string
  main: number
  assist: number
  labour: number
}

const subjects = table<SubjectSample>(`
  companyId | deptId | type | professionType | subjectNo | subjectName | productName        | brand | specification  | unit | main | assist | labour
  2         | 3      | 1    | 1              | 0102      | 隔墙工程    | 轻钢龙骨石膏板隔墙 | 拓安  | 75系列双面双层 | 平方 | 86   | 22.5   | 58
  2         | 3      | 1    | 1              | 0105      | 墙面工程    | 净味乳胶漆两遍     | 净居  | 哑光白         | 平方 | 12.6 | 4.8    | 16
  2         | 3      | 1    | 1              | 0108      | 吊顶工程    | 矿棉吸音板吊顶     | 静空  | 600×600×15     | 平方 | 42   | 18.4   | 36
  1         | 1      | 1    | 2              | 0203      | 照明工程    | 办公区照明布线     | 恒泰  | BV2.5 穿管     | 位   | 48   | 12     | 65
  1         | 1      | 2    | 2              | 0207      | 配电检修    | 回路绝缘检测与更换 | 恒泰  | 单回路         | 路   | 35   | 8      | 120
  1         | 2      | 2    | 4              | 0402      | 空调检修    | 冷凝水管疏通与保温 | 华暖  | DN32           | 米   | 18   | 6.5    | 45
  1         | 2      | 3    | 4              | 0410      | 空调维保    | 风机盘管季度保养   | 华暖  | 通用           | 台   | 15   | 5      | 60
  1         |        | 3    | 6              | 0601      | 消防维保    | 烟感探测器清洗测试 | 安盾  | 点型           | 个   | 6    | 2      | 22`).map(
  ({ deptId, type, professionType, main, assist, labour, ...subject }, index) => {
    const total = cents(main + assist + labour)
    return {
      ...subject,
      id: index + 1,
      deptId: deptId || undefined,
      type: String(type),
      professionType: String(professionType),
      computeRule: `按${subject.unit}计算`,
      jobContent: '材料运输、安装、调试与清理',
      status: '0',
      mainMaterialPrice: main,
      assistMaterialPrice: assist,
      laborUnitPrice: labour,
      comprehensiveUnitPrice: total,
      num: 1,
      totalPrice: total,
    }
  },
) satisfies Quota[]

/**
 * Rows at even positions, counted from 0, name the first customer only, the others both.
 */
const frameworkCustomers = ['上海晨曦物业管理有限公司', '苏州启明科技有限公司']
/** Framework customers pay less than the region's prices, and the rows have no type. */
const frameworks = subjects.slice(0, 6).map(({ type: _, deptId: __, ...subject }, index) => {
  // Each part is reduced before adding. The first subject goes from 86, 22.5 and 58 to 77.4, 20.25
  // and 52.2, which makes 149.85 instead of 166.5.
  const main = cents(subject.mainMaterialPrice * 0.9)
  const assist = cents(subject.assistMaterialPrice * 0.9)
  const labour = cents(subject.laborUnitPrice * 0.9)
  const total = cents(main + assist + labour)
  return {
    ...subject,
    mainMaterialPrice: main,
    assistMaterialPrice: assist,
    laborUnitPrice: labour,
    comprehensiveUnitPrice: total,
    totalPrice: total,
    remark: '2026年度框架价',
    customerNameList: frameworkCustomers.slice(0, 1 + (index % 2)),
  }
}) satisfies Quota[]

/**
 * These are compared in full, since a search for 1 would otherwise also find 10.
 */
const codes = ['companyId', 'deptId', 'type', 'professionType']
const pricing = ['project', 'area', 'region', 'deputy_manager']

/** The libraries from which quotes are priced; their costs are for the staff alone. */
export function quotaCalls({ app }: StandIn) {
  const lists: Record<string, object[]> = {
    '/quota/buscompany/list': companies.map(({ id, name }) => ({ id, name })),
    '/quota/buscompany/listAndDept': companies,
    '/quota/busproductquota/serviceOrderList': products,
    '/quota/busproviderquotadept/serviceOrderList': subjects,
    '/quota/buscustomerquotacustomer/serviceOrderList': frameworks,
  }
  for (const [address, rows] of Object.entries(lists)) {
    app.get(address, (c) => {
      if (!c.get('account').roles.some((role) => pricing.includes(role)))
        return refuse(c, '您没有查看定额库的权限')
      const filters = Object.entries(c.req.query())
      const found = rows.filter((row) =>
        filters.every(([field, wanted]) => {
          const value = String((row as Record<string, unknown>)[field] ?? '')
          // A query field that the row lacks excludes nothing, so parameters that are not about a
          // field do no harm and frameworks stay in the result when type or deptId is asked for.
          // Text matches on a part of it.
          return !(field in row) || (codes.includes(field) ? value === wanted : value.includes(wanted))
        }),
      )
      return paged(c, found)
    })
  }
}
