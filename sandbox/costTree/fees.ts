/*
 * Builds cost trees from fixed tables or from a quote, and works out their changes. Lines are
 * first scaled by `times`, then `leaf` prices them and sums the chosen ones, `group` sums its
 * children, and `numbered` gives out the ids last, once each position is known. `changedFees`
 * takes such a finished tree and `feesAfter` takes the result of `changedFees`; both return new
 * nodes and leave their input as it was. The tables at the top are shared by all calls, so the
 * steps copy lines and never write to them.
 */
import type { Fee, FeeLine } from '@/api/feeApi'
import type { QuoteItem } from '@/api/serviceOrderItemApi'
import { cents, total } from '../money'
import { data, type StandIn } from '../standIn'
import { table } from '../table'

/**
 * These lines and the reserve's have `count` and `price` but no `num`, and `times` and `priced`
 * tell them from the others by that.
 */
const management = table<FeeLine>(`
  itemName         | unit | count | price | sort | remark
  项目经理驻场     | 月   | 3     | 12000 | 1    | 含周报与业主协调会
  安全文明施工     | 项   | 1     | 8600  | 2    | 围挡、标识、消防器材
  成品保护与保洁   | 平方 | 860   | 6.5   | 3    | 电梯厅、公共走道全程保护`)

const reserve = table<FeeLine>(`
  itemName       | unit | count | price | sort | remark
  不可预见费     | 项   | 1     | 15000 | 1    | 隐蔽工程与拆改修补
  夜间施工补贴   | 班次 | 12    | 450   | 2    | 物业限噪时段`)

/**
 * Has three price parts instead of one unit price; `priced` adds them up, so the first line costs
 * 86 + 22.5 + 58 = 166.5 for each square metre.
 */
const partitions = table<FeeLine>(`
  professionLabel | part           | subjectNo | subjectName | productName        | companyName | computeRule          | brand | specification      | jobContent                         | unit | mainMaterialPrice | assistMaterialPrice | laborUnitPrice | num   | remark
  装饰装修        | 三层开放办公区 | 0201      | 隔墙工程    | 轻钢龙骨石膏板隔墙 | 安达机电    | 按垂直投影面积计算   | 拓安  | 75系列双面双层     | 放线、龙骨安装、填充岩棉、封板     | 平方 | 86                | 22.5                | 58             | 245.6 | 安达机电
  装饰装修        | 三层会议室     | 0202      | 隔墙工程    | 双层中空玻璃隔断   | 安达机电    | 按洞口面积计算       | 明朗  | 10+10钢化带百叶    | 型材安装、玻璃安装、打胶           | 平方 | 420               | 35                  | 95             | 78.2  | 安达机电
  装饰装修        | 三层机房       | 0203      | 隔墙工程    | 防火隔墙           | 安达机电    | 按垂直投影面积计算   | 拓安  | 耐火2小时          | 龙骨安装、双层防火板、防火封堵     | 平方 | 138               | 30                  | 72             | 32    | 安达机电`)

const lighting = table<FeeLine>(`
  professionLabel | part           | subjectNo | subjectName | productName      | companyName | computeRule        | brand | specification | jobContent                 | unit | mainMaterialPrice | assistMaterialPrice | laborUnitPrice | num | remark
  强电            | 三层开放办公区 | 0301      | 照明工程    | 办公区照明布线   | 安达机电    | 按灯位数量计算     | 恒泰  | BV2.5 穿管    | 开槽、布管、穿线、测试     | 位   | 48                | 12                  | 65             | 126 | 安达机电
  强电            | 三层弱电间     | 0302      | 配电工程    | 楼层配电箱改造   | 安达机电    | 按台计算           | 恒泰  | 36回路        | 拆旧、安装、接线、送电调试 | 台   | 2650              | 180                 | 620            | 2   | 安达机电`)

const finishes = table<FeeLine>(`
  materialTypeLabel | typeLabel | professionTypeLabel | categoryName | materialCode | brand | materialName       | specification  | unit | num | unitPrice | remark
  面层材料          | 主材库    | 装饰装修            | 地面         | VM-DT-0118   | 织锦  | 方块地毯           | 500×500 炭灰   | 平方 | 620 | 78.5      | 含5%损耗
  面层材料          | 主材库    | 装饰装修            | 吊顶         | VM-DD-0042   | 静空  | 矿棉吸音板         | 600×600×15     | 平方 | 580 | 42        | 降噪系数0.7
  辅助材料          | 辅材库    | 装饰装修            | 涂料         | VM-TL-0207   | 净居  | 净味乳胶漆         | 18升 哑光白    | 桶   | 36  | 465       | 两遍面漆`)

const base = table<FeeLine>(`
  typeLabel | categoryName | materialCode | brand | materialName   | specification | unit | num  | unitPrice | remark
  基层材料  | 板材         | OJ-BC-0031   | 拓安  | 纸面石膏板     | 2400×1200×12  | 张   | 420  | 28.5      | 送货上楼
  基层材料  | 龙骨         | OJ-LG-0012   | 拓安  | 轻钢竖龙骨     | 75×45×0.6     | 根   | 680  | 16.2      | 3米定尺
  基层材料  | 保温         | OJ-BW-0007   | 岩盾  | 隔音岩棉       | 50毫米 80K    | 平方 | 260  | 19.8      | 防潮包装`)

const surface = table<FeeLine>(`
  typeLabel | productName      | protocol   | software   | manufacturer | brand | model    | unit | num | unitPrice | remark
  智能设备  | 会议室预约屏     | MQTT       | 会议云 3.2 | 联智科技     | 联智  | LZ-R10   | 台   | 6   | 1850      | 含嵌墙底盒
  智能设备  | 人体存在传感器   | Zigbee 3.0 | 场所管家   | 联智科技     | 联智  | LZ-P2    | 个   | 48  | 135       | 电池供电
  面层材料  | 智能调光筒灯     | DALI-2     | 场所管家   | 光合照明     | 光合  | GH-D12   | 盏   | 126 | 168       | 4000K`)

const workers = table<FeeLine>(`
  companyName | productName | computationRule | unit | num | unitPrice | remark
  安达机电    | 拆除清运    | 按面积计算      | 平方 | 860 | 18        | 含垃圾外运
  安达机电    | 水电技工    | 按工日计算      | 工日 | 64  | 420       | 持证上岗`)

const repairWork = table<FeeLine>(`
  companyName | productName | computationRule | unit | num | unitPrice | remark
  安达机电    | 检测与拆装  | 按工日计算      | 工日 | 2   | 420       | 持证上岗
  安达机电    | 调试与复检  | 按次计算        | 次   | 1   | 180       | 与物业一同试运行`)

const repairMaterials = table<FeeLine>(`
  typeLabel | categoryName | materialCode | brand | materialName   | specification | unit | num | unitPrice | remark
  基层材料  | 五金         | OJ-WJ-0016   | 固力  | 不锈钢紧固件   | M8 套装       | 套   | 4   | 26.5      | 防松
  基层材料  | 配件         | OJ-PJ-0008   | 恒泰  | 通用维修配件包 | 密封件与接头  | 包   | 2   | 138       | 按现场选用`)

/**
 * Needs lines that went through `priced`, since it relies on `totalPrice`. For the partitions at
 * factor 1 it adds 40892.4 and 43010; the third line, 7680, is not chosen and stays out.
 */
const chosenTotal = (lines: FeeLine[]) =>
  total(lines.filter((line) => line.isSelect).map((line) => line.totalPrice!))

/** The line as the server keeps it, worked out to its total; of three alternatives two are chosen. */
function priced(line: FeeLine, id: number, taxRate: number): FeeLine {
  // Lines without the three parts get a combined price of 0, which is falsy, so no
  // `comprehensiveUnitPrice` is spread into them below.
  const { mainMaterialPrice = 0, assistMaterialPrice = 0, laborUnitPrice = 0 } = line
  const combined = cents(mainMaterialPrice + assistMaterialPrice + laborUnitPrice)
  // The first price that is defined wins: `price`, then `unitPrice`, then the combined one. A
  // price of 0 counts as defined, and `count` goes before `num`.
  const totalPrice = cents((line.price ?? line.unitPrice ?? combined) * (line.count ?? line.num!))
  // The spread of the old line comes first so that the new values replace its earlier ones when
  // `grown` prices a line again. A choice already made is kept; without one, ids 0 and 1 are
  // chosen. With a rate of 13, a total of 48670 gets a `taxTotalPrice` of 54997.1; with a rate of
  // 0 both tax fields are left out.
  return {
    ...line,
    ...(combined && { comprehensiveUnitPrice: combined }),
    ...(taxRate && { taxRate, taxTotalPrice: cents(totalPrice * (1 + taxRate / 100)) }),
    id,
    isSelect: line.isSelect ?? id < 2,
    totalPrice,
  }
}

/**
 * Percentages looked up by `subtable`: 2 has 9, while 4, 5 and 6 have 13. A new subtable number
 * needs an entry here, or its rate is undefined.
 */
const taxRates = [0, 0, 9, 0, 13, 13, 13, 0]

function leaf(itemName: string, subtable: number, lines: FeeLine[], remark = ''): Fee {
  // The index becomes the line's id and so also decides the default choice: the order of the lines
  // in a table matters.
  const list = lines.map((line, id) => priced(line, id, taxRates[subtable]!))
  const price = chosenTotal(list)
  // The price is the sum before tax. A fresh leaf has the same array as `list` and `listChange`,
  // which holds as long as changes put a new array in place instead of editing this one. The
  // `feeId` of 0 lasts until `numbered` replaces it.
  return { feeId: 0, itemName, subtable, remark, price, priceChange: price, list, listChange: list }
}

/**
 * An empty `children` array is still truthy, so a group without children, such as 质保维护, is treated
 * as a group further down and not as a leaf that lacks its `list`.
 */
const group = (itemName: string, children: Fee[], remark = ''): Fee => ({
  feeId: 0,
  itemName,
  remark,
  price: total(children.map((child) => child.price!)),
  priceChange: total(children.map((child) => child.priceChange!)),
  children,
})

/** The children of node 12 are 1201, 1202 and so on. */
const numbered = (nodes: Fee[], parentId = 0): Fee[] =>
  nodes.map((node, i) => {
    // The root has parent 0 and gets 1, its children 101 and 102, and theirs 10101 and so on. Ids
    // stay unique up to 100 children for a node: the 101st of node 12 would get 1301, which is the
    // first child of node 13.
    const feeId = parentId * 100 + i + 1
    return { ...node, feeId, parentId, children: node.children && numbered(node.children, feeId) }
  })

/**
 * The line of a project of another extent: more or less of it, and below one piece a smaller one. Below zero it is work
 * that is left out.
 */
const times = (factor: number) => (line: FeeLine) => {
  const { num, price, unitPrice } = line
  // Without `num` the price carries the extent and `count` stays: at factor 0.5 a price of 12000
  // becomes 6000.
  if (num === undefined) return { ...line, price: cents(price! * factor) }
  const much = num * factor
  // A fractional number is a measure that can be divided freely, so 245.6 at 0.5 becomes 122.8 at
  // an unchanged price.
  if (!Number.isInteger(num)) return { ...line, num: cents(much) }
  // Whole numbers count as pieces, even areas such as 860. The size goes without its sign so that
  // work left out is scaled like added work.
  const size = Math.abs(much)
  // Lowers the price just when less than one piece is left. An undefined amount stays undefined,
  // which lets `priced` move on to the next kind of price.
  const smaller = (amount?: number) => amount && cents(amount * Math.min(1, size))
  // Two distribution boxes at factor 0.25 make 0.5, so the line keeps one box and its 2650 becomes
  // 1325. At factor -0.5, six pieces become -3 at full price. A factor of 0 gives 0 pieces,
  // because the sign is then 0.
  return {
    ...line,
    num: Math.sign(much) * Math.max(1, Math.round(size)),
    unitPrice: smaller(unitPrice),
    mainMaterialPrice: smaller(line.mainMaterialPrice),
    assistMaterialPrice: smaller(line.assistMaterialPrice),
    laborUnitPrice: smaller(line.laborUnitPrice),
  }
}

interface Extent {
  itemName?: string
  /** How large the project is, beside the usual one. */
  factor?: number
}

/** The cost tree of an office renovation, new at each call. */
export function renovationFees({ itemName = '滨江科创园A座三层办公区改造', factor = 1 }: Extent = {}): Fee[] {
  // Copies each table line even at factor 1, so that trees do not share line objects.
  const sized = (lines: FeeLine[]) => lines.map(times(factor))
  return numbered([
    group(itemName, [
      group('管理成本', [
        leaf('现场管理', 1, sized(management), '工期90天'),
        leaf('备用金', 3, sized(reserve), '动用前需大区经理确认'),
      ]),
      group('施工成本', [
        group('装饰装修工程', [leaf('隔墙与隔断', 2, sized(partitions), '含机房防火隔墙')]),
        group('机电工程', [leaf('照明与配电', 2, sized(lighting))]),
        leaf('师傅用工', 7, sized(workers)),
      ]),
      group('材料采购', [
        leaf('Velmora采购材料', 4, sized(finishes), '由平台集中采购'),
        leaf('Ostrel基层材料', 5, sized(base)),
        leaf('Ostrel面层材料', 6, sized(surface), '智能设备随面层进场'),
      ]),
      group('质保维护', []),
    ]),
  ])
}

/** The cost tree of a repair, new at each call. */
export const repairFees = (itemName: string, factor = 1): Fee[] =>
  numbered([
    group(itemName, [
      leaf('上门检修', 7, repairWork.map(times(factor))),
      leaf('更换材料', 5, repairMaterials.map(times(factor)), '旧件交物业处理'),
    ]),
  ])

/** The cost tree of quoted work: the costs behind its quote, and the tax on them, since the customer pays it, too. */
export function quotedFees(
  itemName: string,
  { materialList = [], allPrice = 0, taxRate = 0 }: QuoteItem,
): Fee[] {
  // Everything quoted is chosen from the start; otherwise `priced` would choose the first two
  // lines alone. The quoted line travels along as `line` and is taken out again by both mappings
  // below, so it does not end up in the tree.
  const lines = materialList.map((line) => ({
    isSelect: true,
    brand: line.materialBrand,
    specification: line.materialModel,
    unit: line.unit,
    num: Number(line.materialCount),
    line,
  }))
  // A quoted line is split in two: auxiliary material and labor go here, its own price goes into
  // the materials below. With no `price` or `unitPrice` set, `priced` falls back to the sum of
  // these two parts.
  const work = lines.map(({ line, ...about }) => ({
    ...about,
    professionLabel: line.professionLabel,
    subjectNo: line.materialNo,
    subjectName: line.materialName,
    productName: line.productName,
    assistMaterialPrice: Number(line.auxiliaryPrice ?? 0),
    laborUnitPrice: Number(line.artificialPrice ?? 0),
  }))
  const materials = lines.map(({ line, ...about }) => ({
    ...about,
    materialTypeLabel: '面层材料',
    typeLabel: '主材库',
    professionTypeLabel: line.professionLabel,
    categoryName: line.materialName,
    materialCode: line.materialNo,
    materialName: line.productName,
    unitPrice: Number(line.price ?? 0),
  }))
  // An `allPrice` of 1000 at a rate of 9 gives a single line of 90. It goes into subtable 1, whose
  // own rate is 0, so no tax is worked out on the tax.
  const tax = { itemName: '税金', unit: '项', count: 1, price: cents((allPrice * taxRate) / 100), sort: 1 }
  return numbered([
    group(itemName, [
      leaf('施工成本', 2, work),
      leaf('材料采购', 4, materials),
      leaf('税金', 1, [tax], `税率${taxRate}%`),
    ]),
  ])
}

/**
 * The unit alone is not enough: carpet is measured in 平方 as well, but has a `unitPrice` and no
 * main material price.
 */
const isWall = ({ unit, mainMaterialPrice }: FeeLine) => unit === '平方' && mainMaterialPrice !== undefined
/**
 * Adds a tenth, rounded up to whole units: 245.6 becomes 270.6 and 32 becomes 36. The line is
 * priced again with its own id and rate, so its totals follow the new number while its choice
 * stays.
 */
const grown = (line: FeeLine) =>
  priced({ ...line, num: line.num! + Math.ceil(line.num! / 10) }, Number(line.id), line.taxRate ?? 0)

/** A change of the tree after the walls have grown on site: its `priceChange` is what comes on top of `price`. */
export const changedFees = (nodes: Fee[]): Fee[] =>
  nodes.map((node) => {
    // Groups keep their `price` and sum up the differences of their children, so the children have
    // to be worked out first.
    if (node.children) {
      const children = changedFees(node.children)
      return { ...node, children, priceChange: total(children.map((child) => child.priceChange)) }
    }
    // `list` stays as agreed and the grown lines go into `listChange`. The partitions at factor 1
    // get a `priceChange` of 25 × 166.5 + 8 × 550 = 8562.5; a leaf without walls gets 0.
    const listChange = node.list!.map((line) => (isWall(line) ? grown(line) : line))
    return { ...node, listChange, priceChange: cents(chosenTotal(listChange) - node.price!) }
  })

/** The tree in force once its change is agreed to. */
export const feesAfter = (change: Fee[]): Fee[] =>
  change.map(({ children, list: _, listChange, ...node }) => {
    // Expects a tree from `changedFees`, where `priceChange` is a difference: 83902.4 + 8562.5 =
    // 92464.9. In a fresh tree it equals the price, and the sum would double it.
    const price = cents(node.price! + node.priceChange!)
    // The changed lines become the agreed ones, and `priceChange` equals `price` again, as in a
    // fresh tree. The result can therefore go through another change.
    const below = children ? { children: feesAfter(children) } : { list: listChange, listChange }
    return { ...node, price, priceChange: price, ...below }
  })

/** The template of a cost tree: all nodes in one list, with the usual budget of each and no lines yet. */
const template = (nodes = renovationFees()): Fee[] =>
  nodes.flatMap(({ children = [], list: _, listChange: __, ...node }) => [node, ...template(children)])

export function feeCalls({ app }: StandIn) {
  app.get('/business/fee/list', (c) => data(c, template()))
}

/** A tree of so many nodes with twenty lines each, to measure with. */
export function largeFees(nodes: number): Fee[] {
  // Repeats the few finishes in turn. Sharing the objects does no harm, because `priced` copies
  // them for each leaf.
  const lines = Array.from({ length: 20 }, (_, i) => finishes[i % finishes.length]!)
  // The leaves have twenty lines, but just the first two are chosen, so each leaf costs 48670 +
  // 24360 = 73030.
  const leaves = Array.from({ length: nodes }, (_, i) => leaf(`采购明细${i + 1}`, 4, lines))
  // Groups of 50 keep the ids of the leaves apart; 120 nodes make groups of 50, 50 and 20. The
  // groups and the root come on top of the number asked for.
  const groups = Array.from({ length: Math.ceil(nodes / 50) }, (_, i) =>
    group(`分项工程${i + 1}`, leaves.slice(i * 50, i * 50 + 50)),
  )
  return numbered([group('大型项目', groups)])
}
