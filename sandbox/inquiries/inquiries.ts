/*
 * Keeps the sandbox's inquiries and answers the requests that list, open, create, cancel and hand
 * them down. An inquiry's place is the pair of status and handleNode: customer service ('0')
 * passes it to a region ('6'), the region to a project group ('1'), and from there the quote calls
 * take over. Audiences decide both who sees an inquiry and in which tab it appears, and handlers
 * that change one first look it up among those visible to the account. They change the rows in
 * place, because approvals are matched to the same objects.
 */
import type { ServiceOrder } from '@/api/serviceShopCartApi'
import { isStaff, type Account } from '../accounts'
import { addressNamed } from '../mall/addresses'
import { customerRecord } from '../partners/customers'
import { customerNamed, customerOf } from '../partners/partners'
import { departmentOf, projectGroupOf, regionOf, staffOf } from '../departments'
import { steps } from './progress'
import { quoteCalls, type SetUp } from './quotes'
import { body, data, nextId, now, ok, paged, refuse, same, type Call, type StandIn } from '../standIn'

const file = (name: string) => `/files/sample/${name}`

const cartLines = [
  {
    productBrandImgUrl: file('product-led-panel.svg'),
    productName: 'LED平板灯 600×600',
    productBrandName: '朗明',
    model: 'LM-P36',
    color: '1',
    materialProductId: 1,
    saleCost: 128.5,
    num: 40,
  },
  {
    productBrandImgUrl: file('product-camera.svg'),
    productName: '半球网络摄像机',
    productBrandName: '安视',
    model: 'AS-400D',
    color: '2',
    materialProductId: 2,
    saleCost: 329,
    num: 6,
  },
]

/**
 * Stored as one JSON object, whereas cartLines is stored as a JSON array in the same productList
 * field, so a reader has to tell the two forms apart.
 */
const product = {
  id: 5,
  mainImgUrl: file('product-access-controller.svg'),
  name: '人脸识别门禁一体机',
  rangePrice: '¥1,280—2,460',
  syntheticScore: 4.5,
  promotionWord: '含上门安装与调试',
  salesVolumes: 326,
  starNum: 58,
}

export interface Inquiry extends ServiceOrder {
  orderId: number
  status: string
  handleNode: string
}

const given = { regionDeptId: 200, remark1: '客户希望尽快上门' }
/**
 * The director has to be among the staff of the group, because directorOf looks for 108 only
 * within department 201; otherwise the inquiry has no director's name and its quote no offerBy.
 */
const assigned = { ...given, areaDeptId: 201, directorId: 108, remark2: '请先电话联系客户' }

/** What an inquiry has from a step on. */
const gained: Partial<Record<keyof typeof steps, object>> = {
  inRegion: given,
  inProjectGroup: assigned,
  quoteInApproval: assigned,
  quoted: assigned,
  ordered: assigned,
}

interface Sample extends Omit<ServiceOrder, 'orderId'> {
  step: keyof typeof steps
}

/**
 * The position sets the number: with 13 samples the first becomes order 13 and the last order 1. A
 * sample added at the top leaves the other numbers alone but shifts their addresses, dates and
 * durations, which go by the index.
 */
const samples: Sample[] = [
  {
    step: 'created',
    orderCategory: 1,
    demand: '办公区照明老化，更换40盏平板灯并加装6台摄像机',
    productList: JSON.stringify(cartLines),
  },
  {
    step: 'created',
    orderCategory: 4,
    demand: '咨询门禁一体机的批量价格与安装周期',
    productList: JSON.stringify(product),
  },
  {
    step: 'created',
    orderCategory: 2,
    type: '3',
    demand: '空调机房漏水，地面已有积水',
    imageUrl: file('case-plant-room.svg'),
  },
  {
    step: 'received',
    orderCategory: 3,
    type: 3,
    demand: '消防系统年检与整改建议',
    videoUrl: file('case-reception.webm'),
  },
  {
    step: 'inRegion',
    orderCategory: 3,
    type: 2,
    demand: '全年机电维保，每月巡检一次',
    orderName: '年度机电维保',
  },
  {
    step: 'inProjectGroup',
    orderCategory: 1,
    demand: '员工茶水间翻新，含上下水改造',
    orderName: '茶水间翻新',
    fileUrl: file('case-pantry.svg'),
  },
  {
    step: 'inProjectGroup',
    orderCategory: 2,
    type: '1',
    demand: '二楼走廊灯具频繁跳闸',
    orderName: '走廊电路检修',
  },
  {
    step: 'quoteInApproval',
    orderCategory: 1,
    demand: '前台接待区整体改造，需夜间施工',
    orderName: '前台改造',
    imageUrl: file('case-reception.svg'),
  },
  {
    step: 'quoted',
    orderCategory: 1,
    demand: '开放办公区两周内焕新，不影响日常办公',
    orderName: '开放办公区焕新',
    quotation: file('case-open-office.svg'),
    imageUrl: [file('case-open-office.svg'), file('case-corridor.svg')].join(),
  },
  {
    step: 'quoted',
    orderCategory: 4,
    demand: '为两处门店各配一台洗地机',
    orderName: '洗地机采购',
  },
  {
    step: 'ordered',
    orderCategory: 1,
    demand: '泵房设备更新与管道保温',
    orderName: '泵房改造',
  },
  {
    step: 'cancelled',
    orderCategory: 2,
    type: '4',
    demand: '玻璃门地弹簧损坏',
    cancelReason: '物业已自行修复',
    cancelTime: '2026-12-18 16:20:00',
  },
  {
    step: 'inRegion',
    orderCategory: 1,
    demand: '三楼会议室隔断拆除，重做弱电与地面',
    orderName: '三楼会议室改造',
  },
]

/**
 * For example, order 7 in '202612' becomes XJ202612007; numbers from 1000 on simply grow longer.
 */
const codeOf = (orderId: number, month: string) => `XJ${month}${String(orderId).padStart(3, '0')}`

/** The youngest inquiry stands on top. */
export const createInquiries = (): Inquiry[] =>
  samples.map(({ step, ...sample }, index) => {
    const orderId = samples.length - index
    // The sample is spread last, so its own fields win over those of the step. For created,
    // received and cancelled, gained has no entry, and spreading undefined adds nothing.
    return {
      orderId,
      orderCode: codeOf(orderId, '202612'),
      customerId: 601,
      addressId: (index % 3) + 1,
      startTime: `2026-12-${28 + (index % 3)}`,
      serviceTime: `2027-01-0${4 + (index % 3)}`,
      duration: 5 + index,
      ...steps[step],
      ...gained[step],
      ...sample,
    }
  })

export function inquiryCalls(standIn: StandIn, setUp: SetUp) {
  const { app, accounts, approvals, inquiries } = standIn
  // Read once when the calls are added, so the accounts must already hold a customer_service user
  // by then; without one, reading user throws here.
  const customerService = accounts.find(({ roles }) => roles.includes('customer_service'))!.user

  /** Who sees which inquiries, and the handling node at which these wait for them. */
  const audiences = {
    customer: {
      node: '0',
      sees: (inquiry: Inquiry, account: Account) =>
        inquiry.customerId === customerOf(standIn, account)?.customerId,
    },
    customer_service: {
      node: '0',
      sees: (_: Inquiry, { roles }: Account) => roles.includes('customer_service'),
    },
    region: {
      node: '6',
      sees: ({ regionDeptId }: Inquiry, account: Account) =>
        ['region', 'area'].some((role) => account.roles.includes(role)) && regionDeptId === regionOf(account),
    },
    project: {
      node: '1',
      // An inquiry without a group has no areaDeptId, and without the first test it would match an
      // account whose projectGroupOf is undefined as well.
      sees: ({ areaDeptId }: Inquiry, account: Account) =>
        areaDeptId !== undefined && areaDeptId === projectGroupOf(account),
    },
  }
  type Audience = keyof typeof audiences

  // quotes is declared further down, which works because this runs only when a request comes in.
  // Approvers are added since the chain of a quote can include people outside the four audiences,
  // such as a deputy_manager.
  const visibleTo = (account: Account) =>
    inquiries.filter(
      (inquiry) =>
        Object.values(audiences).some(({ sees }) => sees(inquiry, account)) ||
        quotes.isApprover(inquiry, account),
    )
  const find = (c: Call, orderId: unknown) =>
    visibleTo(c.get('account')).find((inquiry) => same(inquiry.orderId, orderId))

  const contact = ({ nickName, phonenumber }: Account['user']) => ({ userName: nickName, phonenumber })
  const directorOf = ({ areaDeptId, directorId }: Inquiry) =>
    staffOf(accounts, areaDeptId).find(({ userId }) => userId === directorId)
  const quotes = quoteCalls(standIn, {
    find,
    setUp,
    isWith: audiences.project.sees,
    partiesOf: (inquiry) => ({
      name: customerNamed(standIn, inquiry.customerId)?.customerName,
      offerBy: directorOf(inquiry)?.nickName,
      offerPhone: accounts.find(({ user }) => user.userId === inquiry.directorId)?.user.phonenumber,
    }),
  })

  // Builds a new object and leaves the stored inquiry alone. The customer must exist, which create
  // checks before storing; the customer service contact appears only once a region is set.
  const withRecords = (inquiry: Inquiry) => ({
    ...inquiry,
    opCustomerAddress: addressNamed(standIn, inquiry.addressId),
    busCustomer: customerRecord(standIn, customerNamed(standIn, inquiry.customerId)!),
    regionDept: departmentOf(inquiry.regionDeptId),
    areaDept: departmentOf(inquiry.areaDeptId),
    directorName: directorOf(inquiry)?.nickName,
    service: inquiry.regionDeptId ? contact(customerService) : undefined,
  })

  // Tab 2 holds what is quoted, ordered or cancelled, tab 0 what waits for this audience and tab 1
  // the rest. With status '1' and node '6' an inquiry is in tab 0 for the region but in tab 1 for
  // the customer; at node '2' it is in tab 1 for all four.
  const stateTab = ({ status, handleNode }: Inquiry, { node }: (typeof audiences)[Audience]) =>
    ['2', '3', '9'].includes(status) ? 2 : handleNode === node ? 0 : 1

  const lists: Record<string, Audience> = {
    listServiceOneCustomer: 'customer',
    listone: 'customer_service',
    listonekf: 'customer_service',
    listServiceOneRegion: 'region',
    listServiceOneDirector: 'project',
    listCustomerCommon: 'customer',
    listcommon: 'customer_service',
    listRegionCommon: 'region',
    listDirectorCommon: 'project',
  }
  for (const [list, name] of Object.entries(lists)) {
    const audience = audiences[name]
    app.get(`/business/service/${list}`, (c) => {
      // Without orderCategory the list shows category 1; without status it is empty, as no tab
      // equals undefined.
      const { status, orderCategory = '1' } = c.req.query()
      return paged(
        c,
        inquiries
          .filter((inquiry) => audience.sees(inquiry, c.get('account')))
          .filter((inquiry) => String(inquiry.orderCategory) === orderCategory)
          .filter((inquiry) => String(stateTab(inquiry, audience)) === status),
      )
    })
  }

  app.get('/business/service/listAll', (c) => {
    const { baileeName = '', baileePhone = '', companyName = '' } = c.req.query()
    return paged(
      c,
      visibleTo(c.get('account'))
        .map(withRecords)
        .filter(
          ({ busCustomer }) =>
            busCustomer.baileeName.includes(baileeName) &&
            busCustomer.baileePhone.includes(baileePhone) &&
            busCustomer.companyName.includes(companyName),
        ),
    )
  })

  app.get('/business/service/:orderId{[0-9]+}', (c) => {
    const inquiry = find(c, c.req.param('orderId'))
    if (!inquiry) return refuse(c, '订单不存在')
    // The customer hears of a price only once it is agreed.
    const offer = approvals.find(({ row, status }) => row === inquiry && status === '0')
    // Staff see the price of the pending offer from its snapshot, others inquiry.price, which
    // onApproved sets. The offer is found by object identity, so replacing an inquiry by a copy
    // would lose it.
    const price = isStaff(c.get('account')) && offer ? offer.snapshot.price : inquiry.price
    return data(c, { ...withRecords(inquiry), price })
  })

  const create = (role: string, categories: number[]) => async (c: Call) => {
    const account = c.get('account')
    if (!account.roles.includes(role)) return refuse(c, '您没有创建咨询单的权限')
    const form = await body<ServiceOrder>(c)
    const orderCategory = Number(form.orderCategory) || 1
    // A customer's number comes from the account, and a customerId in the form is ignored; only
    // customer service names the customer in the form.
    const customerId = role === 'customer' ? customerOf(standIn, account)?.customerId : form.customerId
    if (!categories.includes(orderCategory)) return refuse(c, '咨询单类型错误')
    if (!customerNamed(standIn, customerId)) return refuse(c, '请选择客户')
    if (!form.startTime || !form.serviceTime || !form.demand) return refuse(c, '请填写完整的咨询单')
    const orderId = nextId(inquiries, 'orderId')
    // The form is spread first so that the fields set below win over posted ones of the same name.
    // The newest goes to the front, in line with the order of createInquiries.
    inquiries.unshift({
      ...form,
      orderId,
      orderCode: codeOf(orderId, now().slice(0, 7).replace('-', '')),
      orderCategory,
      customerId: Number(customerId),
      // What customer service writes down itself has been received.
      status: role === 'customer' ? '0' : '1',
      handleNode: '0',
    })
    return ok(c)
  }
  app.post('/business/service/addone', create('customer', [1]))
  app.post('/business/service/addKhCommon', create('customer', [2, 3, 4]))
  app.post('/business/service/addCommon', create('customer_service', [1, 2, 3, 4]))

  // With status '0' the node does not matter; with '1' it has to be among the given ones; any
  // other status fails.
  const waitsAt = ({ status, handleNode }: Inquiry, ...nodes: string[]) =>
    status === '0' || (status === '1' && nodes.includes(handleNode))

  app.put('/business/service/cancel', async (c) => {
    const { orderId, cancelReason } = await body<ServiceOrder>(c)
    const inquiry = find(c, orderId)
    if (!inquiry || !waitsAt(inquiry, '0')) return refuse(c, '订单已在处理中，不能取消')
    if (!cancelReason) return refuse(c, '请填写取消原因')
    Object.assign(inquiry, { status: '9', cancelReason, cancelTime: now() })
    return ok(c)
  })

  app.post('/business/service/distribution', async (c) => {
    const { orderId, orderName, regionDeptId, remark } = await body<ServiceOrder>(c)
    const inquiry = find(c, orderId)
    if (!c.get('account').roles.includes('customer_service')) return refuse(c, '只有客服可以分配到大区')
    // Node '6' is allowed too, so customer service can still choose another region until the first
    // has passed the inquiry on.
    if (!inquiry || !waitsAt(inquiry, '0', '6')) return refuse(c, '当前状态不能分配')
    const region = departmentOf(regionDeptId)
    // A region is a department without a parent; a project group has one and is refused here.
    if (!region || region.parentId) return refuse(c, '请选择大区')
    const handedDown = { orderName, regionDeptId: region.deptId, remark, remark1: remark }
    Object.assign(inquiry, handedDown, { status: '1', handleNode: '6' })
    return ok(c)
  })

  app.post('/business/service/distributionRegion', async (c) => {
    const { orderId, orderName, areaDeptId, directorId, remark } = await body<ServiceOrder>(c)
    const inquiry = find(c, orderId)
    const account = c.get('account')
    if (!inquiry || !audiences.region.sees(inquiry, account)) return refuse(c, '只有所属大区可以分配到项目组')
    if (!waitsAt(inquiry, '6')) return refuse(c, '当前状态不能分配')
    const group = departmentOf(areaDeptId)
    const director = staffOf(accounts, areaDeptId).find(({ userId }) => same(userId, directorId))
    if (!group?.parentId || !director) return refuse(c, '请选择项目组和项目主管')
    // An account with the region role writes remark2, an area account remark3, while remark holds
    // the latest note. The region is taken from the group's parent, so the two departments agree
    // with each other.
    Object.assign(inquiry, {
      orderName,
      remark,
      [account.roles.includes('region') ? 'remark2' : 'remark3']: remark,
      regionDeptId: group.parentId,
      areaDeptId: group.deptId,
      directorId: director.userId,
      status: '1',
      handleNode: '1',
    })
    return ok(c)
  })
}

const services = [
  ['设施运维', '日常巡检、报修与保养，一个电话全部安排。', '巡检多久一次？——每月至少一次，并提交报告。'],
  ['机电维保', '空调、配电与给排水系统的年度维护。', '维保是否包含配件？——常用耗材包含在内。'],
  ['消防维保', '消防设施检测、年检与整改。', '年检不合格怎么办？——提供整改方案并陪同复检。'],
  ['深度保洁', '地毯、外窗与机房的专业清洁。', '可以夜间作业吗？——可以，请在需求中注明。'],
].map(([title, appContent, appThinkContent], index) => ({
  articleId: index + 1,
  title,
  appContent: `<p>${appContent}</p>`,
  appThinkContent: `<p>${appThinkContent}</p>`,
}))

/** The brand services that an inquiry can be about. */
export function inquirySubjectCalls({ app }: StandIn) {
  app.get('/business/qelAd/serviceTypeList', (c) => ok(c, { rows: services, total: services.length }))
  // The other articles lie with the rest of what everybody may read.
  app.get('/business/article/articleList', async (c, next) => {
    // next passes other articles on to a handler registered later, so these calls have to be added
    // before that one.
    const { type, category } = c.req.query()
    return type === '1' && category === '201' ? paged(c, services) : next()
  })
}
