/*
 * Builds the work centre's menu for the roles that an account holds. The table of areas is fixed,
 * and each entry names its roles in one text separated by spaces, put together from the shared
 * groups below. On a request menuOf splits these texts, keeps the entries that share a role with
 * the account, and then drops the areas left without entries. Nothing is stored between requests,
 * so a changed role shows with the next one. The order of the table is the order of the menu, for
 * areas as well as for entries.
 */
import { data, type StandIn } from './standIn'

/** Area managers lead a project group of their own. */
const projectGroup = 'project area'
/**
 * Spelled out rather than built on projectGroup, so a role added there does not arrive here by
 * itself. A role added here does reach staff, allStaff and everybody, and with them every entry
 * that uses one of those, from messages to the point services.
 */
const managers = 'project area region deputy_manager'
/**
 * Five roles once filled in: customer_service, project, area, region and deputy_manager. Groups
 * are joined with exactly one space, because the text is later split at single spaces; a missing
 * space would melt two names into one that no account holds, and both roles would lose the entry.
 */
const staff = `customer_service ${managers}`
/**
 * Kept out of the staff groups, so an entry meant for both has to name both. Where only some of
 * the three may enter, the entry lists them singly, as the first site orders entry does with
 * service and supplier_max but without common_worker.
 */
const partners = 'service supplier_max common_worker'
/**
 * Eight roles, the five of staff and three more. Together with partners it stands for everybody
 * but customers, which is how the learning area and the records of credit and service scores are
 * given out.
 */
const allStaff = `${staff} finance_affairs new_media design`
/**
 * Twelve roles: customer, the eight of allStaff and the three of partners. Because the avatar and
 * the point entries use it, an account with any of these roles gets at least the areas 个人资料 and
 * 积分服务, while one with none of the twelve gets an empty menu.
 */
const everybody = `customer ${allStaff} ${partners}`

/**
 * The filter reads the roles by position, so the three places must keep their order. Roles are
 * compared as whole words: service does not match an entry for customer_service, as a search
 * within the text would. Titles may repeat, since different roles reach different pages under one
 * name. An account with both region and project therefore sees 询价单 twice, once for each path. An
 * entry that matches by several roles still appears once.
 */
type Entry = [title: string, appPath: string, roles: string]

/** The work centre's areas and their entries in order, each with the roles that have it. */
const areas: Record<string, Entry[]> = {
  审批中心: [['我的审批', '/design/zxd/shenpi', 'area region deputy_manager new_media']],
  询价咨询: [
    ['新建咨询单', '/design/zxd/customerCreateAll', 'customer'],
    ['我的咨询单', '/design/zxd/customerIndexAll', 'customer'],
    ['询价单', '/design/zxd/kfIndexAll', 'customer_service'],
    ['询价单', '/design/zxd/regionIndexAll', 'region area'],
    ['询价单', '/design/zxd/directorIndexAll', 'project'],
    ['咨询单', '/design/zxd/serviceConsultation', 'customer_service project area region'],
    ['新增服务与产品咨询单', '/design/zxd/addform?type=1', 'customer_service'],
    ['新建Orvik产品咨询单', '/design/zxd/addform?type=2', 'customer_service'],
    ['新增运维服务咨询单', '/design/zxd/addform?type=3', 'customer_service'],
    ['新增维修咨询单', '/design/zxd/addform?type=4', 'customer_service'],
    ['产品定额库', '/design/zxd/cpdek', projectGroup],
    ['大区定额库', '/design/zxd/dqdek', projectGroup],
    ['创建清单', '/design/zxd/addqd', projectGroup],
  ],
  招标派单: [
    ['派单', '/design/bid/bidorder/indexDispatch', projectGroup],
    ['维保', '/design/bid/bidorder/indexDispatchWb', projectGroup],
    ['招标订单', '/design/bid/bidordersub/index', partners],
    ['派单', '/design/bid/bidordersub/indexDispatch', partners],
    ['维保', '/design/bid/bidordersub/indexDispatchWb', partners],
  ],
  项目现场: [
    ['现场订单', '/design/xianchang/spotorder3', 'customer'],
    ['工程项目管理', '/design/xianchang/spotorder3_gz', 'customer'],
    ['维修项目管理', '/design/xianchang/spotorder3_wx', 'customer'],
    ['维保项目管理', '/design/xianchang/spotorder3_wb', 'customer'],
    ['现场订单', '/design/xianchang/xianchang', `${managers} service supplier_max`],
    ['工程项目管理', '/design/xianchang/xianchang_gz', `${managers} ${partners}`],
    ['维修项目管理', '/design/xianchang/xianchang_wx', `${managers} ${partners}`],
    ['维保项目管理', '/design/xianchang/xianchang_wb', `${managers} ${partners}`],
    ['每日签到', '/design/xianchang/spotorderworksignin', 'common_worker'],
    ['上门服务', '/design/xianchang/spotorderworker', partners],
    ['维修预约管理', '/design/xianchang/spotorderworker_wx', partners],
    ['维保预约管理', '/design/xianchang/spotorderworker_wb', partners],
  ],
  采购管理: [
    ['采购单管理', '/design/caigoudan/caigoudan', `${projectGroup} ${partners}`],
    ['中标采购管理', '/design/caigoudan/caigoudan2', `${projectGroup} ${partners}`],
    ['中标采购', '/design/caigoudan/zhongbiao', 'project area supplier_max'],
  ],
  合同管理: [
    ['签约管理', '/design/contract/kfSign/index', 'customer'],
    ['产品采购合同', '/design/product/procurementContractOrder', 'customer'],
    ['签约管理', '/design/contract/gsSign/index', 'finance_affairs'],
    ['下游签约管理', '/design/contract/ctxyxmzSign/index', projectGroup],
    ['下游签约管理', '/design/contract/ctxyhySign/index', 'finance_affairs'],
    ['下游签约管理', '/design/contract/ctxyfgSign/index', 'service supplier_max'],
    ['合同模板', '/design/contract/ctxyxmzSign/filePreview', projectGroup],
    ['合同模板', '/design/contract/ctxyhySign/filePreview', 'finance_affairs'],
  ],
  账单管理: [
    ['普通账单管理', '/design/contract/ctorderaccount/ctorderaccountXmz', projectGroup],
    ['普通账单管理', '/design/contract/ctorderaccount/ctorderaccount?roleType=2', 'customer'],
    ['普通账单管理', '/design/contract/ctorderaccount/ctorderaccount?roleType=3', 'finance_affairs'],
    [
      '下游订单账单合同',
      '/design/contract/ctxyorderaccounthetong/index',
      `${projectGroup} finance_affairs ${partners}`,
    ],
    ['下游订单账单月结', '/design/contract/yuejie/index', `${projectGroup} finance_affairs ${partners}`],
    ['设计师账单月结', '/design/designorderaccount/index', 'project area finance_affairs design'],
    ['违约账单', '/design/opproduct/oporderpenaltybill/index', `customer ${projectGroup} finance_affairs`],
  ],
  结算管理: [
    ['结算管理', '/design/contract/ctordersubtraction/index', 'customer project area'],
    ['下游结算管理', '/design/contract/ctxyordersubtraction/index', `${projectGroup} ${partners}`],
    ['下游月结结算管理', '/design/contract/yuejiesubtraction/index', `${projectGroup} ${partners}`],
    ['竣工成本', '/design/contract/completioncost/index', `${managers} finance_affairs`],
  ],
  运维订单: [
    ['订单管理', '/design/oporder/index', `customer ${staff}`],
    ['维保订单', '/design/ordermaintenance/index', `customer ${staff}`],
    ['售后管理', '/design/opsale/index', 'project area region'],
    ['售后项目', '/design/project/index_sh', `customer ${staff}`],
    ['运维产品审核', '/design/opproduct/opapprove/index', 'region deputy_manager'],
  ],
  设计订单: [
    ['设计单', '/design/createOrder/createOrder', 'project'],
    ['设计单列表', '/design/orderList/orderList', 'project'],
    ['任务订单', '/design/taskOrder/taskOrder', 'project new_media'],
    ['项目组账单', '/design/teamBill/teamBill', 'project'],
    ['任务广场', '/design/taskSquare/taskSquare', 'new_media'],
    ['退单审核', '/design/orderReview/orderReview', 'new_media'],
    ['工作日历', '/design/studio/studio', 'new_media design'],
    ['我的任务', '/design/engineerTask/engineerTask', 'design'],
    ['设计师账单', '/design/engineerBill/engineerBill', 'design'],
  ],
  客户服务: [
    ['意见反馈', '/design/kf/feedback/index', 'customer'],
    ['评价反馈', '/design/kf/feedback/index2', 'customer'],
    ['消息管理', '/design/kf/kfmessagemanagement/index', staff],
    ['感谢信', '/design/gxx/gxx', `customer ${staff}`],
  ],
  客户挖潜: [
    ['挖潜资源库', '/design/potential/resource', 'customer_service'],
    ['客服挖潜资源', '/design/potential/kf', 'customer_service'],
    ['有效挖潜', '/design/potential/kfEffectivePotential', 'customer_service'],
    ['有效挖潜', '/design/potential/xmzEffectivePotential', 'project'],
    ['客户信息收集', '/design/potential/kfCustomerInfo', 'customer_service'],
  ],
  销售任务: [
    ['销售任务单', '/design/sales/tasklist/index', 'deputy_manager'],
    ['销售任务单', '/design/sales/tasklist/index_r', 'region'],
    ['销售任务单', '/design/sales/tasklist/index_a', 'area'],
    ['销售任务单', '/design/sales/tasklist/index_d', 'project'],
  ],
  注册审核: [
    ['客户审核', '/design/registaudit/customer', 'customer_service region deputy_manager'],
    ['服务商审核', '/design/registaudit/serviceProvider', 'customer_service region deputy_manager'],
    ['供应商审核', '/design/registaudit/supplier', 'customer_service region deputy_manager'],
    ['师傅审核', '/design/registaudit/worker', 'customer_service region deputy_manager'],
  ],
  信用服务: [
    ['内部信用服务体系', '/design/credit/scoresystem/inside', staff],
    ['服务商信用服务', '/design/credit/scoresystem/serviceprovider', staff],
    ['服务商信用服务排名', '/design/credit/scoresystem/serviceproviderRank', `${staff} service`],
    ['供应商信用服务体系', '/design/credit/scoresystem/supplier', staff],
    ['供应商信用服务体系排名', '/design/credit/scoresystem/supplierRank', `${staff} supplier_max`],
    ['师傅信用服务体系', '/design/credit/scoresystem/worker', staff],
    ['师傅信用服务体系排名', '/design/credit/scoresystem/workerRank', `${staff} common_worker`],
  ],
  数据报表: [
    ['数据看板', '/design/contract/databoard/index', `customer ${managers} ${partners}`],
    ['报表首页', '/design/excel/customer/tongji', 'customer'],
    ['订单数据', '/design/excel/customer/yewutaizhang', 'customer'],
    ['结算数据', '/design/excel/customer/jiesuantaizhan', 'customer'],
    ['付款数据', '/design/excel/customer/keFuFuKuanTongJiExcelList', 'customer'],
    ['维保数据', '/design/excel/customer/keFuFuKuanWeiBaoExcelList', 'customer'],
    ['积分数据', '/design/excel/customer/jifen', 'customer'],
    ['平台大排名数据', '/design/excel/customer/KeFuMyRank', 'customer'],
    ['客户报表', '/design/excel/customerExcel', staff],
    ['服务商报表', '/design/excel/providerExcel', staff],
    ['供应商报表', '/design/excel/supplierExcel', staff],
    ['师傅报表', '/design/excel/workerExcel', staff],
    ['服务商年产值报表', '/design/excel/providerExcelYear', staff],
    ['供应商年产值报表', '/design/excel/supplierExcelYear', staff],
    ['师傅年产值报表', '/design/excel/workerExcelYear', staff],
  ],
  学习考试: [
    ['考试中心', '/pages/examination/examinationCenter', `${allStaff} ${partners}`],
    ['知识库', '/pages/college/know/list?category=1&title=知识库', `${allStaff} ${partners}`],
  ],
  早期项目: [
    ['工程', '/pages/project/index/index', 'customer project service'],
    ['维修', '/pages/order/index/index', 'customer project service'],
  ],
  个人资料: [
    ['修改头像', '/pages/mine/avatar/index', everybody],
    ['个人信息', '/pages/mine/info/info', 'customer'],
    ['我的信息', '/pages/mine/register/register', `customer ${partners}`],
  ],
  积分服务: [
    ['个人中心', '/design/product/member', 'customer'],
    ['积分中心', '/pages/bonus/index/index', everybody],
    ['积分兑换', '/design/jifen/integralProduct', everybody],
    ['兑换记录', '/design/jifen/integralExchange', everybody],
    ['积分明细', '/design/jifen/integralRecord', everybody],
    ['信用分明细', '/design/jifen/creditSreRecord', `${allStaff} ${partners}`],
    ['服务分明细', '/design/jifen/integratedServiceScoreRecord', `${allStaff} ${partners}`],
  ],
}

/** The menu of a user: an area shows to whoever has one of its entries. */
export const menuOf = (held: string[]) =>
  Object.entries(areas)
    .map(([area, entries]) => ({
      hidden: false,
      meta: { title: area },
      children: entries
        .filter(([, , roles]) => roles.split(' ').some((role) => held.includes(role)))
        .map(([title, appPath]) => ({ hidden: false, meta: { title }, appPath })),
    }))
    .filter(({ children }) => children.length)

/**
 * Both answers depend on the account of the request alone. For the registration, just the text "0"
 * counts as not registered; any other value, a missing one included, is answered with "1".
 */
export function menuCalls({ app }: StandIn) {
  // For the single role design this gives five areas: one entry under 账单管理, three under 设计订单, two
  // under 学习考试, one under 个人资料 and six under 积分服务.
  app.get('/getRouters', (c) => data(c, menuOf(c.get('account').roles)))

  /** The text "0" until a worker has registered. */
  app.get('/getWorkIsRegister', (c) => data(c, c.get('account').userExtend.isRegister === '0' ? '0' : '1'))
}
