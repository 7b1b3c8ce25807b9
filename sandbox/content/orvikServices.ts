/*
 * Turns a compact table of services into nested records and hands them to readCalls, which is
 * given the path they are served under. Each service holds cards, and each card holds a list of
 * icons parsed from a single string. The records are built once per call of the function, and
 * their ids come from the order of the table, so moving an entry changes ids.
 */
import { readCalls } from '../records'
import type { StandIn } from '../standIn'

export const aboutPicture = (name: string) => `/appDownload/about/${name}`

/** "wrench 日常维修, …": the picture and the name of each feature. */
export const icons = (features: string) =>
  features.split(', ').map((feature) => {
    // The part before the space names the picture and the part after it is the title: "wrench
    // 日常维修" gives icon-wrench.png and 日常维修. A title must not contain a space itself, since
    // everything after a second space would be dropped.
    const [icon, title] = feature.split(' ')
    return { pic: aboutPicture(`icon-${icon}.png`), title }
  })

/**
 * The features string is parsed by icons, so its entries must be separated by exactly a comma and
 * a space.
 */
type Card = [title: string, picture: string, contentOne: string, features: string]

/**
 * The first two entries of a row are its title and icon; whatever follows is a card, so a service
 * can have one card or several without a nested array.
 */
const services: [title: string, icon: string, ...cards: Card[]][] = [
  [
    '设施运维',
    'on-site-team',
    [
      '日常维护',
      'u214.png',
      '小到一盏灯，大到一层楼，报修后就近派单。\n进度、照片和费用都在手机上。',
      'wrench 日常维修, bolt 紧急抢修, report 定期巡检, shield 一年质保',
    ],
    [
      '驻场团队',
      'Image (6).png',
      '为园区和总部配备熟悉现场的常驻师傅。',
      'person 持证上岗, report 排班考勤, headset 专人对接, thumb 每月回访',
    ],
  ],
  [
    '空间改造',
    'renovation',
    [
      '办公空间改造',
      'kjgz1.png',
      '分区施工、不停业，两周看见新办公室。',
      'home 平面规划, roller 墙地面翻新, seat 家具配置, sparkle 环保检测',
    ],
    [
      '公共区焕新',
      'kjgz2.png',
      '茶水间、前台和走廊，花小钱也能有大变化。',
      'heart 软装搭配, bulb 灯光设计, tag 标识更新, truck 旧物回收',
    ],
  ],
  [
    '机电改造',
    'electrical',
    [
      '配电与照明',
      'jdsj1.png',
      '先实测负荷，再给方案，停电窗口提前约定。',
      'bolt 扩容增容, bulb 照明节能, shield 漏电保护, report 用电检测',
    ],
    [
      '空调与给排水',
      'jdsj4.png',
      '找到根源再动手，恢复机组与管道应有的效率。',
      'fan 风量平衡, drop 管道更换, wrench 水泵改造, sparkle 深度清洗',
    ],
  ],
  [
    '弱电改造',
    'low-voltage',
    [
      '网络与机房',
      'rdgz3.png',
      '每根线都有名字，每次割接都先演练。',
      'network 综合布线, screen 无线覆盖, bolt 不间断供电, box 机柜整理',
    ],
    [
      '安防监控',
      'rdgz2.png',
      '看得清、存得住、找得到。',
      'camera 高清监控, lock 门禁系统, person 访客登记, truck 车辆管理',
    ],
  ],
  [
    '智能场所',
    'smart-office',
    [
      '智能会议室',
      'zn5.png',
      '预约、投屏、灯光联动，一键开会。',
      'report 在线预约, screen 无线投屏, camera 远程会议, bulb 灯光联动',
    ],
    [
      '智能中控',
      'zn9.png',
      '不同品牌的设备，在一个屏幕里管理。',
      'network 统一接入, shield 集中告警, bolt 能耗分析, lock 分级权限',
    ],
  ],
  [
    '消防维保',
    'fire-safety',
    [
      '消防检测与整改',
      'jdsj3.png',
      '年检前先自查，整改资料一次备齐。',
      'flame 烟感测试, drop 喷淋检修, shield 应急疏散, report 陪同年检',
    ],
  ],
  [
    '维修服务',
    'repair',
    [
      '设备维修',
      'sbwx.png',
      '先说明原因和费用，您确认后再动手。',
      'wrench 故障诊断, box 原厂配件, receipt 明码标价, shield 质保无忧',
    ],
    [
      '紧急抢修',
      'u224.png',
      '全天值班，两小时内到场。',
      'bolt 跳闸断电, drop 漏水爆管, lock 门禁失灵, fan 空调停机',
    ],
  ],
  [
    '深度保洁',
    'cleaning',
    [
      '办公区深度保洁',
      'zn2.png',
      '下班后开工，上班前交还一个干净的办公室。',
      'sparkle 地毯清洗, home 外窗清洁, fan 风口除尘, heart 除醛杀菌',
    ],
  ],
]

/** The services that the firm offers under its own name, read by visitors too. */
export function orvikServiceCalls(standIn: StandIn) {
  // The counter runs on across services, so no two cards share an id. It is raised before use: the
  // first service's two cards get 101 and 102, and the second service starts at 103.
  let cardId = 100
  const rows = services.map(([title, icon, ...cards], index) => ({
    id: index + 1,
    title,
    icon: `/files/sample/service-${icon}.svg`,
    status: '0',
    placeholder: `请描述您的${title}需求`,
    picNeed: aboutPicture('lxwm.png'),
    busServiceCardList: cards.map(([name, picture, contentOne, features]) => ({
      id: ++cardId,
      title: name,
      pic: aboutPicture(picture),
      contentOne,
      busServiceIconList: icons(features),
    })),
  }))
  // The open paths below repeat this resource name, so a change to it has to be made in all three
  // strings.
  readCalls(standIn, '/business/orvikservice', rows)
  standIn.openPaths.add('/business/orvikservice/list').add('/business/orvikservice/:id')
}
