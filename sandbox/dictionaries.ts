/*
 * Keeps the dictionaries, the value and label pairs behind statuses and types, as compact text and
 * serves them as rows. The text is read in two ways: `dictionaryCalls` splits it once into rows
 * when the calls are registered, while `codeOf` and `labelOf` split it anew on each call. All of
 * them rely on one notation: entries are parted by a comma and white space, value and label by a
 * single space. So a label must not contain a space, and a long list may run over several lines as
 * long as each broken line ends in a comma.
 */
import { data, type StandIn } from './standIn'

/**
 * Shared by the four profession dictionaries, so a change here reaches customer, provider and
 * material lists alike.
 */
const professions = '1 装饰装修, 2 强电, 3 弱电, 4 暖通空调, 5 给排水, 6 消防'
/**
 * Shared by `op_pay_type` and `op_pay_way`, which therefore cannot drift apart.
 */
const payWays = '1 线上支付, 2 对公转账, 3 月结'

/** The entries of each dictionary as "value label", in the server's order. */
const dictionaries: Record<string, string> = {
  // Approvals
  bus_approval_status: '0 待审批, 1 已同意, 2 已拒绝, 3 已撤销',
  bus_approval_type: `0 询价单报价, 1 工程项目立项, 3 产品与服务确认单, 4 工程项目节点变更, 5 招标单, 6 投标单,
    7 派单定标, 8 维修项目立项, 9 维修项目节点变更, 10 采购单, 11 下游月结账单, 12 下游合同账单, 13 内控成本变更,
    14 运维订单, 15 客户订单结算, 16 下游订单结算, 17 下游月结结算, 18 项目请款, 19 客户账期, 20 产品采购订单,
    21 产品采购合同, 22 售后项目, 23 下游签约合同, 24 设计师账单, 25 购物车询价单报价, 26 违约账单变更,
    27 违约账单取消, 28 维保报价`,

  // Inquiries, consults and quotas
  bus_consult_status: '0 待处理, 1 已回复, 2 已关闭',
  bus_service_order_category: '1 服务与产品咨询单, 2 维修咨询单, 3 Orvik服务咨询单, 4 Orvik产品咨询单',
  bus_service_order_status: '0 待接待, 1 进行中, 2 已报价, 3 已成单, 9 已取消',
  bus_product_quota_type: '1 运维产品, 2 装修产品, 3 机电产品, 4 智能产品',
  bus_provider_quota_type: '1 工程定额, 2 维修定额, 3 维保定额',
  bus_customer_quota_profession_type: professions,
  bus_provider_quota_profession_type: professions,
  bus_else_profession_type: professions,

  // Projects and repairs
  bus_gz_project_state: '0 待提交, 1 新媒体部审核, 4 待移交, 6 移交中, 7 已移交, 21 已退回',
  bus_gz_project_status: '0 待开工, 1 施工中, 2 已完工, 3 待结算, 4 已结算, 5 保修中, 6 保修外, 7 立项审核中',
  bus_project_list: '1 新增立项, 2 变更立项',
  bus_project_order_type: '1 新增订单, 2 变更订单',
  bus_repair_order_category:
    '1 电气维修, 2 给排水维修, 3 空调维修, 4 门窗家具维修, 5 网络弱电维修, 6 其他维修',
  bus_repair_order_status: '0 待报价, 1 待确认, 2 已确认, 3 已取消, 4 已完成',
  bus_repair_project_status: '0 待派单, 1 待预约, 2 待上门, 3 待验收, 4 已完成, 5 已退单',

  // Bids and purchases
  bid_order_audit_flag: '1 待提交, 2 审核中, 3 审核通过, 4 审核驳回',
  bid_order_notice_status: '1 待通知, 2 已通知',
  bid_order_status:
    '1 待审核, 2 审核中, 3 审核驳回, 4 待发布, 5 报名中, 6 投标中, 7 评标中, 8 已定标, 9 已取消',
  bid_order_sub_status: '2 未报名, 3 已报名, 4 已投标, 5 已中标, 6 未中标, 7 未投标',
  buy_order_status: `0 待审核, 1 待接单, 2 备货中, 3 待服务商收货, 4 待供应商确认, 5 待项目组确认, 6 完成,
    7 已取消`,
  qel_material_material_type: '基层材料 基层材料, 面层材料 面层材料, 辅助材料 辅助材料',
  qel_material_profession_type: professions,
  qel_material_type: '1 主材库, 2 辅材库, 3 设备库',
  qv_surface_material_type: '1 基层材料, 2 面层材料, 3 智能设备',

  // Work on site
  construction_status: '1 待开工, 2 施工中, 3 已完工, 4 保修中, 5 保修外',
  spot_evaluate_evaluate_type: '1 合格, 2 不合格, 3 没有按时提交',
  spot_order_change_reason: '1 客户时间调整, 2 材料未到场, 3 天气原因, 4 人员安排冲突, 5 其他原因',
  spot_order_work_work: '1 班组长, 2 施工员, 3 安全员, 4 质检员, 5 技工, 6 普工',
  spot_order_wx_status: `7 待上门, 2 预约上门时间, 3 变更上门时间, 5 已挂起, 6 预约异常, 8 已上门, 4 待验收,
    9 已完成, 10 已退单`,

  // Bills and settlement
  ct_xy_order_account_approve_status: '0 未提交, 1 审批中, 2 审批通过, 3 审批驳回',
  ct_xy_order_account_status: `0 待申请, 1 待项目组确认, 2 审核中, 3 待上传发票, 7 待确认发票, 4 待上传付款凭证,
    5 财务已确认付款, 6 审核不通过`,
  subtraction_subtraction_status: `0 待提交审核, 1 区域经理审核, 2 大区经理审核, 3 副总审核, 4 待客户确认,
    5 审核不通过, 6 待平台上传结算单, 7 待客户上传结算单, 8 完成`,
  subtraction_subtraction_status2: `6 待申请, 0 待项目组审核, 1 区域经理审核, 2 大区经理审核, 3 副总审核,
    4 待下游上传结算单, 7 待项目组上传结算单, 5 不通过, 8 完成`,

  // Mall and operations orders
  op_order_penalty_bill_state: '1 未提交, 2 区域经理审核, 3 大区经理审核, 4 审核通过, 5 审核驳回',
  op_order_penalty_bill_status: `1 待项目组确认, 2 变更审核中, 3 待财务确认, 4 已取消, 5 已付款, 6 取消审核中`,
  op_order_sale_status: '1 待平台审核, 2 待客户确认, 3 待平台确认, 4 待到账, 5 已到账',
  op_order_source: '1 商城下单, 2 咨询单转入',
  op_order_status: '1 待确认, 2 待支付, 3 待审核, 4 待分配, 5 待服务, 6 服务中, 7 已完工, 8 已取消',
  op_order_type: '1 立即支付, 2 产品采购单, 3 产品采购合同, 4 年框客户, 5 内部客户',
  op_pay_type: payWays,
  op_pay_way: payWays,
  op_product_color: '1 白色, 2 黑色, 3 灰色, 4 银色, 5 原木色, 6 蓝色, 7 红色, 8 绿色',
  op_product_status: '1 待提交, 2 待大区审核, 7 待副总审核, 3 审核通过, 4 审核驳回',
  op_product_type: '1 标准产品, 2 定制产品',
  op_sale_status: '1 无售后, 2 有售后',
  reason_type: '1 不想要了, 2 与描述不符, 3 质量问题, 4 未按约定时间服务, 5 其他原因',

  // Design orders
  chargeback_status: '1 未退单, 2 退单审核中, 3 退单被拒, 4 已退单',
  is_complaint: '0 无投诉, 1 有投诉',
  is_evaluate: '0 未评价, 1 已评价',
  order_status: '0 待下单, 1 已下单, 2 退单待审核, 3 设计中, 4 图纸审核中, 5 已完成, 6 待确认工期',
  order_type: '1 普通订单, 2 加急订单',

  // Partners, leads and customer service
  bus_customer_industry:
    '1 金融业, 2 互联网和信息技术, 3 制造业, 4 零售业, 5 房地产和物业, 6 教育, 7 医疗健康, 8 其他行业',
  bus_potential_resource_category: '1 普通客户, 2 企业客户, 3 服务商, 4 供应商, 5 师傅',
  bus_potential_resource_source: '0 资源库, 1 自行录入',
  bus_service_category: '1 设施运维, 2 空间改造, 3 机电改造, 4 弱电改造, 5 场所智能改造, 6 地网建设',
  bus_work_type: '1 电工, 2 水暖工, 3 木工, 4 瓦工, 5 油漆工, 6 焊工, 7 弱电工, 8 空调工',
  credit_role: '1 服务商, 2 供应商, 3 师傅, 4 内部员工',
  demand_role: '1 企业客户, 2 服务商, 3 供应商, 4 师傅, 5 设计师, 6 其他',
  kf_message_management_kf_status: `1 待处理, 2 客服跟进中, 3 待项目组回复, 4 项目组已回复, 5 待区域经理回复,
    6 区域经理已回复, 7 待大区经理回复, 8 大区经理已回复, 9 待副总回复, 10 副总已回复, 11 服务已关闭`,
  task_status: '1 暂存, 2 已提交',

  // Points
  bus_exchange_state: '0 待发货, 1 已发货, 2 已收货',
  bus_express_type: '1 顺丰速运, 2 京东物流, 3 中通快递, 4 圆通速递, 5 邮政EMS',
}

/** The value that a dictionary has for a label. */
export const codeOf = (dictType: string, label = '') =>
  dictionaries[dictType]
    ?.split(/,\s+/)
    .find((entry) => entry.endsWith(` ${label}`))
    ?.split(' ')[0]

/** The label that a dictionary has for a value. */
export const labelOf = (dictType: string, value: string) =>
  dictionaries[dictType]
    ?.split(/,\s+/)
    .find((entry) => entry.startsWith(`${value} `))
    ?.split(' ')[1]

/** The same rows under the three addresses that have grown over time. Visitors have one of their own. */
export function dictionaryCalls({ app, openPaths }: StandIn) {
  // Each dictionary gets addresses of its own with its name written out, so a new key above is
  // served without further code, and a name that is not a key matches none of these calls.
  for (const [dictType, entries] of Object.entries(dictionaries)) {
    // Split once and then shared by the three addresses and by every request, so a handler must
    // not change the rows. The split needs white space after the comma: "1 a,2 b" would stay one
    // entry.
    const rows = entries.split(/,\s+/).map((entry, index) => {
      // Only the first two parts count, so whatever follows a second space in an entry would be
      // lost. An entry without a space would get an empty label.
      const [dictValue = '', dictLabel = ''] = entry.split(' ')
      // `dictCode` is the place in the list, not the value, and starts again at 1 in each
      // dictionary. In `op_product_status` the value "7" stands third and so has the code 3.
      // Values stay text, as the records keep theirs: a design order's status is "1", not 1.
      return { dictCode: index + 1, dictType, dictValue, dictLabel, listClass: 'default', cssClass: '' }
    })
    // Only the address below `/app/dict/type` is entered among the open paths; the other two
    // answer the same rows but are not added.
    openPaths.add(`/app/dict/type/${dictType}`)
    for (const resource of ['/system/dict/data/type', '/common/public/dictData', '/app/dict/type']) {
      app.get(`${resource}/${dictType}`, (c) => data(c, rows))
    }
  }
}
