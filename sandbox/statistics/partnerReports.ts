import { bidOrderNamed, priceOf } from '../bidding/orders'
import { mainOrderOf, partyAccount } from '../contracts/orders'
import { paidOf } from '../contracts/payments'
import { dueOf } from '../contracts/statements'
import { departmentOf } from '../departments'
import { cents, total } from '../money'
import { categoryNameOf, workTypes, type AnyPartner } from '../partners/contractors'
import { isAvailable, parties, partyNamed } from '../partners/partners'
import { projectNamed } from '../projects/projects'
import { matches } from '../records'
import { shareOf, spotOrderNamed } from '../site/spotOrders'
import { body, data, paged, personOf, refuse, today, type Call, type StandIn } from '../standIn'
import { customerFigures } from './customerFigures'
import { countBy, ranked, type Figures } from './figures'
import { spreadsheet } from './spreadsheet'

/**
 * The routes below tie these to providers (1), suppliers (2) and workers (3); the same codes stand
 * in the type field of parties and of shares in orders.
 */
type Kind = '1' | '2' | '3'

const companies: Record<string, string> = { 1: 'Velmora', 2: 'Ostrel' }
const readers = ['customer_service', 'project', 'area', 'region', 'deputy_manager']

const partiesOf = (standIn: StandIn, kind: Kind) => parties(standIn).filter(({ type }) => type === kind)

/** Companies carry their city in their name. */
const cityOf = (partner: AnyPartner) => ('companyName' in partner ? partner.companyName.slice(0, 2) : '上海')

/** How often a report or control of the party's was found wanting, or a customer's complaint was put down to it. */
function complaintsAbout(standIn: StandIn, type: string, typeId: number) {
  const { evaluations, records } = standIn.reports
  const { name } = partyNamed(standIn, { type, typeId })!
  // A complaint names its parties in a JSON text, matched here by name and not by id; an absent
  // text is read as an empty list so that parsing does not fail.
  const messages = standIn.service.messages.filter(({ complaintObject }) =>
    (JSON.parse(String(complaintObject || '[]')) as { zbdx: string }[]).some(({ zbdx }) => zbdx === name),
  )
  // An evaluation leads to a party by way of its record, the record's spot order and that order's
  // share. A break anywhere in this chain, or evaluateType 1, leaves it uncounted.
  const evaluated = evaluations.filter((one) => {
    const record = records[one.type]?.flat().find(({ id }) => id === one.typeId)
    const order = record && spotOrderNamed(standIn, record.spotOrderId)
    const share = order && shareOf(standIn, order)
    return one.evaluateType !== '1' && share?.type === type && share.typeId === typeId
  })
  return messages.length + evaluated.length
}

/** What a party has been offered, has taken and has been paid for; of one year, or of all. */
function workOf(standIn: StandIn, type: Kind, typeId: number, year = '') {
  const { bidOrderSubs, spotOrders, contracts } = standIn
  const isIts = (one: { type: string; typeId: number }) => one.type === type && one.typeId === typeId
  const isOfYear = (projectId: number) => projectNamed(standIn, projectId)!.startTime.startsWith(year)

  // The year does not narrow bids and dispatched orders, just spot orders, contract orders and
  // statements. yearlyFigures therefore takes nothing from the counts of offers.
  const subs = bidOrderSubs.filter(isIts)
  const bids = subs.filter((sub) => bidOrderNamed(standIn, sub.bidOrderId)!.typeDispatch === '1')
  const dispatched = subs.filter((sub) => !bids.includes(sub))
  const orders = spotOrders.filter((order) => {
    const share = shareOf(standIn, order)
    return share && isIts(share) && isOfYear(order.projectId)
  })
  const won = bids.filter(({ status }) => status === '5')

  // Orders for which a main order is found are left out. The amounts of the account are spread
  // last and so win over fields of the same name.
  const accounts = contracts.partyOrders
    .filter((order) => order.xyType === type && order.xyId === typeId && isOfYear(order.projectId))
    .filter((order) => !mainOrderOf(standIn, order))
    .map((order) => ({ ...order, ...partyAccount(standIn, order).amounts }))
  // Statements get the same two fields as the accounts, settlementAmount and receivedAmount, so
  // that both can be added up as one list of bills.
  const statements = contracts.statements
    .filter((one) => isIts(one) && one.applyTime.startsWith(year))
    .map((one) => ({ ...one, settlementAmount: dueOf(standIn, one), receivedAmount: paidOf(one) }))
  const bills = [...accounts, ...statements]
  const settled = bills.filter((one) => one.subtractionStatus === '8')
  // A statement counts as receivable only once it has an invoice, and then in full; a contract
  // order counts with its invoiced amount.
  const receiveAmount = total([
    ...accounts.map(({ invoicedAmount }) => invoicedAmount),
    ...statements.filter((one) => one.heyueInvoiceUrl).map((one) => one.settlementAmount),
  ])
  const receiveHasPayAmount = total(bills.map(({ receivedAmount }) => receivedAmount))
  // The share is certain to exist here, because the filter above kept only orders that have one.
  const amountOf = (some: typeof orders) =>
    total(some.map((order) => priceOf(standIn, shareOf(standIn, order)!)))
  const isReturned = ({ wxStatus }: (typeof orders)[number]) => wxStatus === '10'
  // Receivable less received stops at zero: 500 invoiced and 620 received gives 0, not -120.
  // Returned orders still count in receiveOrderCount and its amount, but not in unsettledAmount.
  // The region is that of the first order's project, or department 200 where there are no orders.
  return {
    invitationCount: bids.length,
    giveUpCount: bids.filter(({ status }) => status === '7').length,
    bidCount: bids.filter(({ hbTime }) => hbTime).length,
    winCount: won.length,
    winAmount: total(won.map((sub) => priceOf(standIn, sub))),
    reservationOrderCount: dispatched.length,
    giveUpOrderCount: dispatched.filter(({ status }) => status === '6').length,
    regretOrderCount: orders.filter(isReturned).length,
    receiveOrderCount: orders.length,
    projectCount: new Set(orders.map(({ projectId }) => projectId)).size,
    receiveOrderAmount: amountOf(orders),
    hasSettledAmount: total(settled.map(({ settlementAmount }) => settlementAmount)),
    unsettledAmount: amountOf(orders.filter((order) => order.settleStatus === '1' && !isReturned(order))),
    receiveAmount,
    receiveHasPayAmount,
    receiveNoPayAmount: Math.max(0, cents(receiveAmount - receiveHasPayAmount)),
    regionDeptId: orders.length ? projectNamed(standIn, orders[0]!.projectId)!.regionDeptId : 200,
  }
}

function partnerFigures(standIn: StandIn, kind: Kind) {
  const rows = partiesOf(standIn, kind).map(({ typeId, name, partner }) => {
    const { user, userExtend } = personOf(standIn, partner.userId)!
    // The department's id is taken out of the figures here, so that the row carries the
    // department's name and not its number.
    const { regionDeptId, ...work } = workOf(standIn, kind, typeId)
    const trade = 'workType' in partner && workTypes().find(({ id }) => id === partner.workType)?.name
    const isCompany = 'companyName' in partner
    const complaintNumber = complaintsAbout(standIn, kind, typeId)
    return {
      companyName: isCompany ? partner.companyName : '',
      name,
      company: partner.belongCompany
        .split(',')
        .map((code) => companies[code])
        .filter(Boolean)
        .join('、'),
      region: departmentOf(regionDeptId)?.deptName,
      area: cityOf(partner),
      type: categoryNameOf(partner),
      serviceType: categoryNameOf(partner),
      workType: trade || '',
      saleType: 'marketType' in partner ? { 1: '厂家', 2: '经销商' }[partner.marketType] : '',
      address: userExtend.address,
      companyAddress: userExtend.address,
      keyServiceArea: cityOf(partner),
      unionCreditCode: isCompany ? partner.companyCode : '',
      legalPersonName: isCompany ? partner.businessEntity : '',
      legalPersonPhone: user.phonenumber,
      baileeName: user.nickName,
      baileePhone: user.phonenumber,
      position: '项目经理',
      personalEmail: user.email,
      phone: user.phonenumber,
      idCard: 'idNo' in partner ? partner.idNo : '',
      property: isCompany && partner.yearBox === '1' ? '年框' : '非年框',
      accountPeriod: partner.zhangqi,
      ...work,
      hasPayAmount: work.receiveHasPayAmount,
      noPayAmount: work.receiveNoPayAmount,
      creditScore: userExtend.creditScore,
      integralScore: userExtend.integralScore,
      integratedServiceScore: userExtend.integratedServiceScore,
      complaintNumber,
      recommendNumber: 0,
      level: userExtend.integratedServiceScore > 90 ? 'A' : 'B',
      penaltyMoney: 0,
      penaltyAmount: 0,
      isDisable: isAvailable(standIn, partner) ? '否' : '是',
    }
  })
  // Each call hands on the rows with one more rank, so the three are chained; the last rank is
  // then repeated under two further names.
  const byCredit = ranked(rows, 'creditScore', 'creditScoreRank')
  const byPoints = ranked(byCredit, 'integralScore', 'integralScoreRank')
  return ranked(byPoints, 'integratedServiceScore', 'integratedServiceRank').map((row) => ({
    ...row,
    integralRanking: row.integratedServiceRank,
    integratedServiceScoreRank: row.integratedServiceRank,
  }))
}

type PartnerFigures = ReturnType<typeof partnerFigures>[number]

const complaints = (rows: PartnerFigures[]) =>
  countBy(rows, ({ complaintNumber }) => (complaintNumber ? '有投诉' : '无投诉'))

/** Orders and complaints by region or city. */
function shares(rows: PartnerFigures[], place: 'region' | 'area') {
  const sums: Record<string, { jieDan: number; touSu: number }> = {}
  for (const row of rows) {
    // The first row of a place creates its sum and later ones add to it: two partners of one
    // region with 3 and 4 orders give a jieDan of 7.
    const sum = (sums[row[place] ?? ''] ??= { jieDan: 0, touSu: 0 })
    sum.jieDan += row.receiveOrderCount
    sum.touSu += row.complaintNumber
  }
  return sums
}

function partnerAnalysis(rows: PartnerFigures[], kind: Kind) {
  // Workers are sorted by trade, the other two kinds by category; the choice runs through the
  // second, fourth and fifth count.
  const sort = kind === '3' ? 'workType' : 'type'
  const first = {
    pieVoList01: countBy(rows, ({ region }) => region),
    pieVoList02: countBy(rows, (row) => `${row.region}${row[sort] || '其他'}`),
    pieVoList03: countBy(rows, ({ area }) => area),
    pieVoList04: countBy(rows, (row) => `${row.area}${row[sort] || '其他'}`),
    pieVoList05: countBy(rows, (row) => row[sort]),
    pieVoList06: complaints(rows),
  }
  // The same number means different things by kind: list 07 holds sums by region for workers but
  // counts by level for the others, whose sums by region and area are 08 and 10.
  return kind === '3'
    ? { ...first, pieVoList07: shares(rows, 'region'), pieVoList08: shares(rows, 'area') }
    : {
        ...first,
        pieVoList07: countBy(rows, ({ level }) => `${level}级`),
        pieVoList08: shares(rows, 'region'),
        pieVoList10: shares(rows, 'area'),
        pieVoList09: countBy(rows, ({ accountPeriod }) => `${accountPeriod}天`),
      }
}

/**
 * Customer charts get a list of name and value pairs, where the partner charts get the bare record
 * of counts.
 */
const entries = (counts: Record<string, number>) =>
  Object.entries(counts).map(([name, value]) => ({ name, value }))

/**
 * A limit belongs to the class above it: 10,000 falls in the middle one and 1,000,000 in the last.
 */
const amountClass = (amount: number) =>
  amount < 10_000 ? '1万以下' : amount < 1_000_000 ? '1万至100万' : '100万以上'

const customerAnalysis = (rows: ReturnType<typeof customerFigures>) => ({
  pieVoList01: entries(countBy(rows, ({ orderCount }) => (orderCount ? '下单客户' : '未下单客户'))),
  pieVoList02: entries(countBy(rows, ({ customerType }) => customerType)),
  pieVoList03: entries(countBy(rows, ({ industry }) => industry)),
  pieVoList04: entries(countBy(rows, ({ orderAmount }) => amountClass(orderAmount))),
})

/**
 * Partners without a project in the year are dropped before the ranking, so they take up no rank.
 * The field receiveOrderCount holds the number of distinct projects here, as its heading in the
 * yearly columns says.
 */
const yearlyFigures = (standIn: StandIn, kind: Kind, year: string) =>
  ranked(
    partiesOf(standIn, kind)
      .map(({ typeId, name, partner }) => {
        const { regionDeptId, projectCount, hasSettledAmount } = workOf(standIn, kind, typeId, year)
        return {
          companyName: name,
          region: departmentOf(regionDeptId)?.deptName,
          area: cityOf(partner),
          year,
          receiveOrderCount: projectCount,
          hasSettledAmount,
          remark: '',
        }
      })
      .filter(({ receiveOrderCount }) => receiveOrderCount),
    'hasSettledAmount',
    'rank',
  )

const orders = {
  接单数量: 'receiveOrderCount',
  接单总金额: 'receiveOrderAmount',
  已结算总金额: 'hasSettledAmount',
}
const places = { '大区/片区': 'region', 区域: 'area' }
const company = { 公司名称: 'companyName', ...places, 服务类型: 'serviceType', 受托人姓名: 'baileeName' }
/**
 * Headings map to the fields of a row, and the order of the keys is the order of the columns in
 * the workbook.
 */
const columns = {
  customer: {
    公司名称: 'companyName',
    所属行业: 'industry',
    联系人姓名: 'baileeName',
    联系电话: 'baileePhone',
    下单次数: 'orderCount',
    下单总金额: 'orderAmount',
    结算总金额: 'settlementAmount',
    已支付总金额: 'paidAmount',
    未支付总金额: 'unpaidAmount',
    积分: 'integral',
  },
  company: { ...company, 受托人联系方式: 'baileePhone', ...orders, 信用分: 'creditScore', 等级: 'level' },
  worker: { 姓名: 'name', ...places, 工种: 'workType', 联系电话: 'phone', ...orders, 信用分: 'creditScore' },
  yearly: {
    名称: 'companyName',
    ...places,
    年度: 'year',
    参与项目数量: 'receiveOrderCount',
    结算总金额: 'hasSettledAmount',
    排名: 'rank',
    备注: 'remark',
  },
}

export function partnerReportCalls(standIn: StandIn) {
  const { app } = standIn
  // Registered before the routes, since Hono runs handlers in the order they were added. Any one
  // of the listed roles is enough.
  app.use('/excel/:report{get(Customer|Provider|Supplier|Worker)Excel}/*', async (c, next) =>
    readers.some((role) => c.get('account').roles.includes(role))
      ? next()
      : refuse(c, '没有权限，请联系管理员授权', 403),
  )

  /** A list and the same rows as a workbook. */
  function report(resource: string, rows: (year: string) => Figures[], heads: Record<string, string>) {
    // List and export share this search: the list takes its conditions from the query, the export
    // from the body. Without a year the current one is passed on, which matters to the yearly
    // reports alone.
    const found = (query: Record<string, string>) =>
      rows(query.year || today().slice(0, 4)).filter((row) => matches(row, query))
    app.get(`${resource}/list`, (c: Call) => paged(c, found(c.req.query())))
    app.post(`${resource}/export`, async (c: Call) =>
      spreadsheet(c, found((await body(c)) as Record<string, string>), heads),
    )
  }

  report('/excel/getCustomerExcel', () => customerFigures(standIn), columns.customer)
  app.get('/excel/getCustomerExcel/analyse', (c) => data(c, customerAnalysis(customerFigures(standIn))))

  // Each kind gets five routes from its round: list and export, the same two by year, and the
  // analysis.
  for (const [name, kind] of Object.entries({ Provider: '1', Supplier: '2', Worker: '3' } as const)) {
    const resource = `/excel/get${name}Excel`
    report(resource, () => partnerFigures(standIn, kind), kind === '3' ? columns.worker : columns.company)
    report(`${resource}/year`, (year) => yearlyFigures(standIn, kind, year), columns.yearly)
    app.get(`${resource}/analyse`, (c) => data(c, partnerAnalysis(partnerFigures(standIn, kind), kind)))
  }
}
