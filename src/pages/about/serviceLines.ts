/*
 * Holds the written content of several service lines as one table and turns it into cards of the
 * type `OrvikServiceCard`. `serviceLines` gives the key and title of each line, and such a key
 * handed to `sectionsOf` gives the cards of that line. On the way `cardOf` unpacks each section,
 * turns picture names into addresses and splits the packed feature text into icons and names. The
 * table is only read, so a change of content needs no change of code as long as the packed format
 * is kept.
 */
import type { OrvikServiceCard } from '@/api/orvikServiceApi'
import { remoteAsset } from '@/settings'

/**
 * The name goes into the path unchanged, with its ending and any spaces or brackets, as in `Image
 * (4).png`. Section pictures and feature icons share this one folder; the icons are told apart by
 * the `icon-` that `cardOf` puts in front.
 */
export const aboutPicture = (name: string) => remoteAsset(`/appDownload/about/${name}`)

/** A heading, its picture, its paragraphs, and what belongs to it: the icon and the name of each feature. */
type Section = [title: string, picture: string, text: string, features: string]

/**
 * Shared by all the sections of `ssyw`, so an edit here changes every one of them. It also shows
 * the packed format: a comma and a space between features, and in each feature the icon, a space,
 * then the name.
 */
const upkeep = 'wrench 快速响应, person 持证上岗, receipt 明码标价, shield 质保无忧'

/**
 * The order written here counts twice: the keys give `serviceLines` its order, and a section's
 * position becomes the `id` of its card. Keys have to stay words, since JavaScript lists keys that
 * look like whole numbers before all others. `satisfies` checks the shape of each entry and still
 * keeps the exact keys for `ServiceLine`. A `\n` in a text reaches the card as a line break.
 */
const lines = {
  ssyw: {
    title: '设施运维',
    sections: [
      [
        '日常维修',
        'u214.png',
        '灯不亮、门难关、水龙头滴水，拍张照片就能报修，就近的师傅带着工具和配件上门。',
        upkeep,
      ],
      [
        '紧急抢修',
        'u224.png',
        '跳闸、漏水、门禁失灵，耽误不起。\n值班团队全天待命，先止损、再修复，恢复情况随时可查。',
        upkeep,
      ],
      [
        '设备维修',
        'sbwx.png',
        '水泵、风机、空调机组，由懂设备的工程师诊断。\n先说明故障原因和费用，您确认后再动手。',
        upkeep,
      ],
      [
        '设施巡检',
        'Image (4).png',
        '按月走遍每一层，把小毛病留在小时候。\n每个点位拍照记录，隐患分级列出。\n巡检报告直接发到手机，整改一键下单。',
        upkeep,
      ],
      [
        '驻场服务',
        'Image (6).png',
        '为大型园区和总部配备常驻团队，熟悉您的每一处设施。\n人员、排班与考勤由我们管理，您只看结果。',
        upkeep,
      ],
    ],
  },
  kjgz: {
    title: '空间改造',
    sections: [
      [
        '场所改造',
        'kjgz1.png',
        '团队变大了，办公室也该跟着成长。\n从布局、隔断到水电点位一并设计，分区施工，不停业。',
        'home 办公区, screen 会议室, person 接待区, seat 休息区, cap 培训室, cart 门店, box 仓储区, thumb 员工餐厅',
      ],
      [
        '翻新焕新',
        'kjgz2.png',
        '不必大拆大建，旧空间也能像新的一样。\n环保材料、夜间和周末施工，周一照常上班。',
        'roller 墙面翻新, home 地面翻新, bulb 吊顶翻新, drop 卫生间, lock 门窗, seat 茶水间, sparkle 外立面, wrench 五金更换',
      ],
      [
        '软装更新',
        'kjgz3.png',
        '一盆绿植、一幅画，访客第一眼就感受到用心。\n设计师到场搭配，样品看过再下单。',
        'heart 绿植花艺, tag 装饰画, home 窗帘地毯, bulb 灯饰',
      ],
      [
        '标识升级',
        'Image (5).png',
        '从大楼外立面到每一扇门牌，让品牌统一，让人不迷路。\n设计、制作、安装和报批，由一个团队负责到底。',
        'sparkle 门头招牌, rules 导视系统, tag 门牌科室牌, shield 安全标识',
      ],
      [
        '家具升级',
        'Image (4).png',
        '好的桌椅让人坐得住，也让团队更愿意交流。\n按人数和空间定制方案，旧家具可以一并回收。',
        'seat 人体工学椅, screen 升降桌, box 收纳柜, truck 旧物回收',
      ],
    ],
  },
  jdgz: {
    title: '机电改造',
    sections: [
      [
        '配电升级',
        'jdsj1.png',
        '设备越添越多，配电也要跟得上。\n实测负荷后给出扩容方案，停电窗口提前与您约定。',
        'bolt 扩容增容, box 配电箱更换, network 线路整改, shield 漏电保护, report 用电检测',
      ],
      [
        '照明改造',
        'jdsj2.png',
        '更亮、更舒服，电费却更低。\n先做一间样板，满意了再整层更换。',
        'bulb LED 替换, screen 智能调光, person 人体感应, shield 应急照明, home 景观照明, report 照度检测',
      ],
      [
        '空调改造',
        'kjgz1.png',
        '有人冷、有人热，多半是风没有送对地方。\n重新平衡风量与水量，老机组也能恢复效率。',
        'fan 风管改造, wrench 机组更换, sparkle 深度清洗, drop 冷凝水整改, screen 分区控温',
      ],
      [
        '消防改造',
        'jdsj3.png',
        '装修改了隔断，喷淋和烟感也要一起改。\n设计、施工到验收资料一次备齐。',
        'drop 喷淋系统, flame 烟感报警, shield 应急疏散, report 验收协助',
      ],
      [
        '给排水改造',
        'jdsj4.png',
        '水压不足、管道老化、下水不畅，一次找到根源。\n管线走向留图存档，以后检修不用再凿墙。',
        'drop 管道更换, wrench 水泵改造, sparkle 管道疏通, report 漏水检测',
      ],
    ],
  },
  rdgz: {
    title: '弱电改造',
    sections: [
      [
        '音视频升级',
        'rdgz1.png',
        '开会不再从找线开始。\n投屏、扩声和远程会议一键就绪，会后有人教会您的同事。',
        'screen 会议投屏, headset 扩声系统, camera 视频会议, network 信息发布',
      ],
      [
        '安防监控升级',
        'rdgz2.png',
        '看得清、存得住、找得到。\n利旧原有线路，更换前端和平台，重点区域不留死角。',
        'camera 高清监控, lock 门禁系统, person 访客登记, shield 周界报警, truck 车辆管理, screen 监控中心',
      ],
      [
        '机房升级改造',
        'rdgz3.png',
        '机房安静运行，业务才能安心。\n供电、制冷、布线与监控同步改造，割接前完整演练。',
        'bolt UPS 供电, fan 精密空调, box 机柜整理, flame 气体灭火, screen 动环监控',
      ],
      [
        '综合布线',
        'kjgz3.png',
        '每个工位都有稳定的网络，每根线都有自己的名字。\n完工逐点测试，标签和图纸一并交付。',
        'network 网络布线, bolt 光纤熔接, tag 线缆标识, screen 无线覆盖, report 链路测试',
      ],
    ],
  },
  cszngz: {
    title: '场所智能改造',
    sections: [
      [
        '智能照明',
        'zn1.png',
        '人来灯亮，人走灯灭。\n跟随日光自动调节，整层灯光在手机上就能掌握。',
        'bulb 自动开关, person 人体感应, sparkle 日光联动, screen 场景模式, report 定时计划, bolt 能耗统计, wrench 故障提醒',
      ],
      [
        '智能环境',
        'zn2.png',
        '空气好不好，不用猜。\n传感器持续监测，新风与净化设备自动跟上。',
        'fan 新风联动, drop 温湿度, sparkle 空气质量, heart 噪声监测, screen 实时看板, shield 超标提醒',
      ],
      [
        '智能空调控制',
        'zn3.png',
        '每个区域都有合适的温度。\n加班单独开一区，不必让整层空调陪着。',
        'fan 分区控温, report 定时启停, person 人数联动, lock 温度锁定, bolt 节能策略, wrench 滤网提醒',
      ],
      [
        '能源管理',
        'zn4.png',
        '电费花在哪里，一眼看明白。\n按楼层和设备分项计量，异常用能及时提醒。',
        'bolt 分项计量, drop 用水监测, report 能耗报表, sparkle 光伏接入, shield 异常报警, thumb 节能建议',
      ],
      [
        '智能会议室',
        'zn5.png',
        '预约、签到、投屏、散会，一气呵成。\n无人到场自动释放，会议室不再“假满”。',
        'report 在线预约, screen 无线投屏, camera 远程会议, bulb 灯光联动, person 签到释放, headset 一键呼叫',
      ],
      [
        '智能访客',
        'kjgz3.png',
        '客人还没到，通行已备好。\n手机邀约、扫码通行，前台从容，访客体面。',
        'report 访客邀约, person 自助登记, lock 通行授权, truck 车位预留, headset 到访通知, shield 记录追溯',
      ],
      [
        '智能工位',
        'zn6.png',
        '今天坐哪里，自己来选。\n工位使用率真实可见，面积够不够用，由数据说话。',
        'seat 工位预约, person 扫码签到, screen 工位地图, bulb 灯光随人, bolt 插座控制, report 使用分析',
      ],
      [
        '智能柜',
        'zn7.png',
        '文件、快递和随身物品，各有各的位置。\n扫码或刷脸开柜，谁存谁取都有记录。',
        'box 储物柜, truck 快递柜, contract 文件柜, lock 刷脸开柜, person 共享分配, headset 取件通知, report 存取记录',
      ],
      [
        '智能面板',
        'zn8.png',
        '灯光、窗帘、空调，一块面板全管。\n按键含义清楚，新同事不用培训也会用。',
        'bulb 灯光控制, fan 空调控制, home 窗帘控制, screen 场景切换, headset 语音控制, lock 权限管理',
      ],
      [
        '智能中控平台',
        'zn9.png',
        '所有系统，一个屏幕。\n不同品牌的设备统一接入，告警自动转成工单。',
        'screen 统一看板, network 设备接入, shield 集中告警, wrench 工单联动, report 数据报表, lock 分级权限',
      ],
    ],
  },
  dwjs: {
    title: '地网建设',
    sections: [
      [
        '商业办公空间室内设计',
        'dwjs1.png',
        '好的空间，先懂里面的人。\n从需求访谈到施工图，设计师全程跟进，方案与预算同时交付。',
        'person 需求访谈, home 平面规划, sparkle 效果图, rules 施工图, receipt 预算清单, box 材料选样, headset 现场配合',
      ],
      [
        '商业办公空间区域标准化建设',
        'dwjs2.png',
        '在一座城市做好的样子，在每座城市都能做到。\n统一标准、集中采购、当地施工，多地进度在一处查看。',
        'rules 标准手册, cart 集中采购, truck 区域配送, person 当地团队, report 进度看板, shield 统一验收',
      ],
    ],
  },
} satisfies Record<string, { title: string; sections: Section[] }>

/**
 * Follows the table: a new entry there widens this union, and a misspelt key is refused when
 * compiling.
 */
export type ServiceLine = keyof typeof lines

/**
 * The `id` is the index that `map` hands over, so it starts at 0 and is unique only within one
 * service line. Features are split at a comma followed by a space; with the space left out, two
 * features would merge into one whose name contains the comma.
 */
const cardOf = ([title, picture, contentOne, features]: Section, id: number): OrvikServiceCard => ({
  id,
  title,
  pic: aboutPicture(picture),
  contentOne,
  busServiceIconList: features.split(', ').map((feature) => {
    // Only the first word is the icon; the rest is joined again because a name may itself contain
    // spaces. `bulb LED 替换` gives `icon-bulb.png` and the title `LED 替换`.
    const [icon, ...name] = feature.split(' ')
    return { pic: aboutPicture(`icon-${icon}.png`), title: name.join(' ') }
  }),
})

/** In the order of their tabs. */
export const serviceLines = (Object.keys(lines) as ServiceLine[]).map((line) => ({
  line,
  text: lines[line].title,
}))

/**
 * Builds new cards on every call, so changing a card leaves the table as it is.
 * `sectionsOf('dwjs')` gives two cards with the ids 0 and 1, the first of them with seven
 * features.
 */
export const sectionsOf = (line: ServiceLine) => (lines[line].sections as Section[]).map(cardOf)
