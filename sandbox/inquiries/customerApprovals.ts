import { approvalCalls } from '../approvals'
import { sampleLine, summed } from './quotes'
import { data, type StandIn } from '../standIn'

const paymentTerms = [
  ['上海晨曦物业', '林晓岚', 30],
  ['苏州启明科技', '赵启明', 45],
  ['静安商务中心', '唐蕾', 60],
  ['漕河泾创意园', '方志明', 90],
].map(([customer, sqr, zq], index) => ({
  ...{ customerId: 601 + index, customer, dq: '华东大区', qy: '上海浦东项目组' },
  ...{ sqr, zw: '行政经理', lxfs: `1381725441${index}`, zq },
}))

const cartOrders = (
  [
    ['门店照明补货', 'LED平板灯 600×600', '盏', 96.4, 36],
    ['机房摄像机加装', '半球网络摄像机', '台', 246.8, 8],
    ['走廊应急灯更换', '双头应急灯', '盏', 58.3, 42],
  ] as const
).map(([orderName, productName, unit, cost, count], index) => ({
  ...{ orderId: 801 + index, orderCode: `GWC20261280${index + 1}`, orderName, orderCategory: 1 },
  schedule: '/files/sample/case-storefront.svg',
  item: {
    ...{ itemId: 7001 + index, name: orderName, remark: '含运费与安装', taxRate: 13 },
    ...{ offerBy: '孙立群', offerPhone: '13800000108', offerTime: '2026-12-22 14:05:00' },
    materialList: [sampleLine(['强电', 'GW-01', '照明与弱电', productName, unit, [cost, 4.2, 18.6], count])],
  },
}))

const projects = ['三楼会议室改造', '泵房改造'].map((projectName, index) => ({
  ...{ projectId: 401 + index, project: { projectName, contractAmount: 186500 } },
}))

/** Records that are handed in elsewhere: here they only wait for their approvers. */
const elsewhere = { mayOffer: () => false, onApproved: () => {}, onRefused: () => {} }

/** What office staff lay before the managers: payment terms, quotes for a customer's cart, and new projects. */
export function customerApprovalCalls(standIn: StandIn) {
  const terms = approvalCalls(standIn, '/business/customer', {
    ...elsewhere,
    type: 19,
    rows: paymentTerms,
    id: 'customerId',
    name: ({ customer }) => `${customer}账期申请`,
    chain: ['area region', 'deputy_manager new_media'],
  })
  const [chenxi, qiming, jingan, caohejing] = paymentTerms
  terms.sample(chenxi!, '2026-12-24 16:40:00', { area: '0' })
  terms.sample(qiming!, '2026-12-23 11:15:00', { region: '0' })
  terms.sample(jingan!, '2026-12-19 09:20:00', { area: '1 合作三年，回款准时', deputy_manager: '0' })
  terms.sample(caohejing!, '2026-12-16 15:30:00', { region: '1', new_media: '2 账期超过60天，请重新商定' })

  const quotes = approvalCalls(standIn, '/business/service', {
    ...elsewhere,
    type: 25,
    rows: cartOrders,
    id: 'orderId',
    name: ({ orderName }) => `${orderName}报价`,
    chain: ['region area', 'deputy_manager new_media'],
    calls: {
      offer: '/business/service/customerShopCartApproval',
      agree: '/business/service/customerShopApprovalAgree',
      disagree: '/business/service/customerShopApprovalDisagree',
    },
  })
  const [lights, cameras, signs] = cartOrders
  quotes.sample(lights!, '2026-12-24 10:05:00', { region: '0' })
  quotes.sample(cameras!, '2026-12-22 14:10:00', { area: '1', new_media: '0' })
  quotes.sample(signs!, '2026-12-18 17:25:00', { region: '1', deputy_manager: '1 同意' })

  // The quotes of inquiries are answered by their own call.
  standIn.app.get('/business/serviceorderitem/getServiceOrderItemList/:orderId', (c, next) => {
    const order = cartOrders.find(({ orderId }) => String(orderId) === c.req.param('orderId'))
    if (!order || !quotes.isApprover(order, c.get('account'))) return next()
    return data(c, [summed({ ...order.item, orderId: order.orderId })])
  })

  const setUps = approvalCalls(standIn, '/business/project-gz', {
    ...elsewhere,
    type: 1,
    rows: projects,
    id: 'projectId',
    name: ({ project }) => `${project.projectName}立项`,
    chain: ['region area', 'new_media'],
  })
  setUps.sample(projects[0]!, '2026-12-23 09:00:00', { region: '0' })
  setUps.sample(projects[1]!, '2026-12-21 13:45:00', { area: '1', new_media: '0' })
}
