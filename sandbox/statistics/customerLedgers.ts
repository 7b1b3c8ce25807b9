/*
 * Answers a customer's ledger calls by turning projects into flat rows, one builder for each kind
 * of ledger. A request first settles whose records may be read, then runs the builder over those
 * customers' projects, filters the rows by the query and sends one page. Points and rankings have
 * calls of their own with the same choice between own view and team view. Money comes from the
 * contract order of a project through moneyOf, and payment rows are added up from bill rows, so
 * those ledgers agree with each other. The exported builders also feed the dashboards.
 */
import type { Account } from '../accounts'
import { billsFor } from '../contracts/customerBills'
import { customerOrderRecord } from '../contracts/orders'
import { labelOf } from '../dictionaries'
import { total } from '../money'
import { customerNamed, customerOf, isInTeamOf } from '../partners/partners'
import { isInWarranty, projectNamed, projectRecord, warrantyDays, type Project } from '../projects/projects'
import { matches, search } from '../records'
import { isVisit } from '../site/spotOrders'
import { paged, personOf, refuse, today, type StandIn } from '../standIn'
import { customerFigures } from './customerFigures'
import type { Figures } from './figures'
import { paidOrderRows } from './paidOrders'

/** Whose records a user reads: the customer's own, or those of everybody in the team of its administrator. */
export function customersOf(standIn: StandIn, account: Account, isTeam: boolean) {
  // The own view compares by identity, so an account for which customerOf finds no customer reads
  // an empty list there.
  const own = customerOf(standIn, account)
  return standIn.partners.customers.filter((one) => (isTeam ? isInTeamOf(own, one) : one === own))
}

/**
 * A change carries mainProjectId and is judged by the order of its main project; a project without
 * that field is judged by its own. Since every holds for an empty list, a project with no order at
 * all counts as settled.
 */
const isSettled = (standIn: StandIn, { projectId, mainProjectId = projectId }: Project) =>
  standIn.contracts.customerOrders.every(
    (order) => order.projectId !== mainProjectId || order.subtractionStatus === '8',
  )

/** The state of a project as its customer reads it. */
export function stateOf(standIn: StandIn, project: Project) {
  // Only status '2' is split further. With its order still in state '7' such a project reads '3';
  // once the order reaches '8' it reads '5' while in warranty and '6' after that.
  if (project.status !== '2') return project.status
  return !isSettled(standIn, project) ? '3' : isInWarranty(project) ? '5' : '6'
}

const visitsOf = ({ spotOrders }: StandIn, { projectId }: Project) =>
  spotOrders.filter((order) => order.projectId === projectId && order.type !== '1' && isVisit(order))

/** What every ledger says of a project, and is searched by. */
function aboutProject(standIn: StandIn, project: Project) {
  // The end date is filled for status '2' alone. A search by completion date therefore leaves out
  // projects that are still running, because isWithin turns down an empty day.
  const about = projectRecord(standIn, project)
  return {
    orderCode: about.orderCode,
    projectCode: about.projectCode,
    projectName: about.projectName,
    address: about.address,
    projectStatus: stateOf(standIn, project),
    projectLeaderName: about.contactsName,
    projectLeaderPhone: about.contactsPhone,
    projectDirectorName: about.projectDirectorName,
    projectDirectorPhone: about.projectDirectorPhone,
    constructionEndTimeCh: project.status === '2' ? project.endTime : '',
    maintenanceTimes: visitsOf(standIn, project).length,
  }
}

/** The money of a project; that of a change stands with its main one. */
function moneyOf(standIn: StandIn, project: Project) {
  // Gives undefined for a project without an order of its own. The settlement, payment and bill
  // ledgers then have no row for it, while orderRows keeps the row and leaves the money fields
  // undefined. closeAmount stays an empty text until the order is in state '8', even though
  // settlementAmount may already have a value.
  const order = standIn.contracts.customerOrders.find(({ projectId }) => projectId === project.projectId)
  if (!order) return
  const record = customerOrderRecord(standIn, order)
  return { order, ...record, closeAmount: order.subtractionStatus === '8' ? record.settlementAmount : '' }
}

export function orderRows(standIn: StandIn, project: Project) {
  const about = aboutProject(standIn, project)
  const money = moneyOf(standIn, project)
  const { contractAmount, startTime, endTime } = project
  // Both the first and the last day count: 1 March to 10 March is 9 days apart, which gives 10.
  const days = 1 + (Date.parse(endTime) - Date.parse(startTime)) / 86_400_000
  // The customer of a project has to exist, as reading zhangqi would throw otherwise.
  const payDeadline = Number(customerNamed(standIn, project.customerId)!.zhangqi)
  const retentionMoney = money?.retentionMoney
  const complaints = standIn.service.messages.filter(({ projectId }) => projectId === project.projectId)
  const evaluation = standIn.mall.evaluations.find(({ subOrderId }) => subOrderId === project.opOrderSubId)
  // Several values go out twice, under their plain name and again with a leading o, so a change to
  // one has to reach the other. retentionMoneyRatio is a fixed text that depends only on there
  // being an order; it is not worked out from retentionMoney.
  return [
    {
      ...about,
      days,
      contractAmount,
      payDeadline,
      retentionMoney,
      warrantyPeriod: warrantyDays(project),
      oprojectName: about.projectName,
      oaddress: about.address,
      odays: days,
      ocontractAmount: contractAmount,
      opayDeadline: payDeadline,
      oretentionMoney: retentionMoney,
      owarrantyPeriod: warrantyDays(project),
      oprojectDirectorName: about.projectDirectorName,
      retentionMoneyRatio: money && '5%',
      changeAmount: money?.changeAmount,
      closeAmount: money?.closeAmount,
      changeAmountTickets: money?.invoicedAmount,
      progressivePayment: money?.receivedAmount,
      waitPayment: money?.outstandingAmount,
      myEvaluation: evaluation?.content,
      // Customer service writes with formatting, which a ledger has none of.
      myComplaint: complaints.map(({ feedback }) => feedback.replace(/<[^>]*>/g, '')).join('；'),
    },
  ]
}

function settlementRows(standIn: StandIn, project: Project) {
  const money = moneyOf(standIn, project)
  // One test covers both a project without an order and an order whose settlement has not begun.
  // In the row below, settleCode swaps the first two characters of the project code for JS, so
  // AB1234 becomes JS1234.
  if (!money?.order.subtractionStatus) return []
  return [
    {
      ...aboutProject(standIn, project),
      settleTime: money.order.settledTime?.slice(0, 10),
      settleCode: `JS${project.projectCode.slice(2)}`,
      orderAmount: money.contractAmount,
      changeAmount: money.changeAmount,
      reduceAmount: money.jxjeMoneyApply,
      settleAmount: money.settlementAmount,
    },
  ]
}

export function paymentRows(standIn: StandIn, project: Project) {
  const money = moneyOf(standIn, project)
  if (!money) return []
  const bills = billRows(standIn, project)
  // billRows leaves billDate an empty text until an invoice is uploaded, so its truth value tells
  // the invoiced bills from the rest.
  const invoiced = bills.filter(({ billDate }) => billDate)
  // Dates are compared as texts, which works because year, month and day stand in that order. A
  // bill that is due today is not overdue yet.
  const overdue = invoiced.filter(({ payDate }) => payDate < today())
  const { receivedAmount: paid, settlementAmount } = money
  const unpaidOf = (rows: typeof bills) => total(rows.map(({ billAmountsUnpaid }) => billAmountsUnpaid))
  // The scale is a rounded percentage: 3000 paid of 8000 is 37.5 and reads 38%. A settlement
  // amount of zero gives an empty text instead of a division by zero. realPayDate is taken from
  // the last bill in the list that has one, which is the latest date only if the bills stand in
  // that order.
  return [
    {
      ...aboutProject(standIn, project),
      closeAmount: money.closeAmount,
      changeAmountTickets: total(invoiced.map(({ billAmount }) => billAmount)),
      progressivePayment: paid,
      progressivePaymentScale: settlementAmount ? `${Math.round((100 * paid) / settlementAmount)}%` : '',
      changeAmountTicketsUnpaid: unpaidOf(invoiced),
      overdueNotPayment: unpaidOf(overdue),
      realPayDate: bills.flatMap(({ realPayDate }) => realPayDate ?? []).at(-1),
    },
  ]
}

export function billRows(standIn: StandIn, project: Project) {
  const money = moneyOf(standIn, project)
  if (!money) return []
  // The bills of one project can belong to its changes as well, so each row describes the project
  // that its bill names. contractAmount is then that project's own, while closeAmount still comes
  // from the order of the project asked for.
  return billsFor(standIn, project).map((bill) => {
    const { scontractPaymentMoney: amount, paidAmount, unpaidAmount, financePayTime } = bill
    // A change is billed with its main project.
    const billed = projectNamed(standIn, bill.projectId)!
    // In state '6' the day comes from the customer's payment time, in other states from the
    // finance one. The dashboards sort payments into months by this day.
    const paidTime = bill.status === '6' ? String(bill.customerPayTime) : financePayTime
    return {
      ...aboutProject(standIn, billed),
      contractAmount: billed.contractAmount,
      closeAmount: money.closeAmount,
      billBatch: bill.contractPaymentNo,
      billRemark: bill.contractPaymentExplain,
      billScale: bill.scontractPaymentCale,
      billAmount: amount,
      billDate: String(bill.financeInvoiceUploadTime ?? '').slice(0, 10),
      billAmounts: bill.financeInvoiceUrl ? amount : '',
      payDate: String(bill.projectTeamLatestPayTime ?? ''),
      realPayDate: paidTime?.slice(0, 10),
      realPayAmount: paidAmount,
      billAmountsUnpaid: unpaidAmount,
    }
  })
}

/**
 * One row for each project with visits, however many there are; their number stands in
 * maintenanceTimes.
 */
const maintainedRows = (standIn: StandIn, project: Project): Figures[] =>
  visitsOf(standIn, project).length ? [aboutProject(standIn, project)] : []

/**
 * A visit in state '2' shows kfqryyTime as its appointment, any other state yuyueTime. doorTime
 * stays empty outside states '4', '8' and '9', and the dashboard reads that emptiness as nobody
 * having come yet. createTime is made from the start of the project, so all visits of one project
 * share it.
 */
export const visitRows = (standIn: StandIn, project: Project) =>
  visitsOf(standIn, project).map(({ kfqryyTime, yuyueTime, wxStatus = '', ...order }) => ({
    ...aboutProject(standIn, project),
    createTime: `${project.startTime} 08:30:00`,
    appointmentTime: wxStatus === '2' ? String(kfqryyTime) : yuyueTime,
    doorTime: ['4', '8', '9'].includes(wxStatus) ? yuyueTime : '',
    checkTime: order.acceptedTime,
    orderStatus: wxStatus,
    yuyueNumber: order.yuyueNumber,
  }))

/** Each ledger over projects: its rows, and the addresses of the own view and the team's. */
const ledgers = [
  [orderRows, 'getKeFuYeWuTaiZhangExcelList', 'getKeFuYeWuTaiZhangExcelSuperList'],
  [settlementRows, 'getKeFuJieSuanTaiZhangExcelList', 'getKeFuJieSuanTaiZhangExcelListSuper'],
  [paymentRows, 'getKeFuFuKuanTongJiExcelList', 'getKeFuFuKuanTongJiExcelSuperList'],
  [billRows, 'getKeFuFuKuanMingXiExcelList', 'getKeFuFuKuanMingXiExcelSuperList'],
  [maintainedRows, 'getKeFuWeiBaoTongJiExcelList', 'getKeFuWeiBaoTongJiExcelSuperList'],
  [visitRows, 'getKeFuWeiBaoXiangXiExcelList', 'getKeFuWeiBaoXiangXiExcelSuperList'],
] as const

/**
 * Without a first day the filter is off and rows without a date pass too. With one, both ends are
 * included and rows without a date drop out, so the two bounds have to be sent together.
 */
const isWithin = (day: unknown, first = '', last = '') =>
  !first || (Boolean(day) && String(day) >= first && String(day) <= last)

export function customerLedgerCalls(standIn: StandIn) {
  const { app, projects, rewards } = standIn
  const resource = '/excel/customer'
  // This has to be registered before the routes, since Hono runs matching handlers in the order of
  // registration. It reads the account, which must be set on the call by then. The path also
  // covers the dashboard call under the same resource, which is added after this one.
  app.use(`${resource}/*`, async (c, next) =>
    c.get('account').roles.includes('customer') ? next() : refuse(c, '没有权限，请联系管理员授权', 403),
  )

  for (const [rowsOf, ...addresses] of ledgers) {
    // The position in the table decides the view: index 0 is the own one, index 1 the team's.
    for (const [index, address] of addresses.entries()) {
      app.get(`${resource}/${address}`, (c) => {
        const read = customersOf(standIn, c.get('account'), index === 1).map(({ customerId }) => customerId)
        // The four bounds are taken out of the query so that matches gets only the remaining
        // fields; isWithin deals with them further down.
        const { startJunGongDate, endJunGongDate, startPayDate, endPayDate, ...query } = c.req.query()
        // Goods orders belong to no project here, so their paid rows join only these two ledgers.
        // They are added before the filters and are searched like the others.
        const isOfPayments = rowsOf === paymentRows || rowsOf === billRows
        const rows = projects
          .filter(({ customerId }) => read.includes(customerId))
          .flatMap((project): Figures[] => rowsOf(standIn, project))
          .concat(isOfPayments ? paidOrderRows(standIn, read) : [])
          .filter((row) => matches(row, query))
          .filter((row) => isWithin(row.constructionEndTimeCh, startJunGongDate, endJunGongDate))
          .filter((row) => isWithin(row.realPayDate, startPayDate, endPayDate))
        // Labels replace the state codes only after filtering, so matches compares the query with
        // the codes and not with the words.
        const status = (row: Figures) => labelOf('bus_gz_project_status', String(row.projectStatus))
        return paged(
          c,
          rows.map((row) => ({ ...row, projectStatus: status(row) })),
        )
      })
    }
  }

  for (const [index, address] of ['getKeFuJieJiFenList', 'getKeFuJieJiSuperFenList'].entries()) {
    app.get(`${resource}/${address}`, (c) => {
      // Score entries name users, so this list holds user ids where the other calls hold customer
      // ids.
      const people = customersOf(standIn, c.get('account'), index === 1).map(({ userId }) => userId)
      const rows = rewards.scoreEntries
        .filter(({ score, userId }) => score === 'integralScore' && people.includes(userId))
        .map(({ userId, integral, changeReason, createTime }) => {
          // The user of an entry has to be among the accounts or the others, or this throws. An
          // entry of -50 is shown as 支出 with 50, as the sign moves into the type; zero counts as
          // 收入.
          const { nickName, phonenumber } = personOf(standIn, userId)!.user
          const [date, time] = createTime.split(' ')
          return {
            date,
            time,
            type: integral < 0 ? '支出' : '收入',
            num: Math.abs(integral),
            introduce: changeReason,
            remark: '',
            name: nickName,
            phone: phonenumber,
          }
        })
      return search(c, rows)
    })
  }

  for (const [index, address] of ['getKeFuMyRankList', 'getKeFuMyRankSuperList'].entries()) {
    app.get(`${resource}/${address}`, (c) => {
      const read = customersOf(standIn, c.get('account'), index === 1).map(({ customerId }) => customerId)
      // Figures are worked out for all customers and filtered afterwards, so the third of ten
      // still reads 3 when alone on the page.
      const rows = customerFigures(standIn)
        .filter(({ customerId }) => read.includes(customerId))
        .map((row) => ({
          companyName: row.companyName,
          name: row.baileeName,
          phone: row.baileePhone,
          orderCount: row.orderCount,
          orderCountRank: row.orderCountRanking,
          orderTotal: row.orderAmount,
          orderTotalRank: row.orderAmountRanking,
          points: row.integral,
          pointsRank: row.integralRanking,
        }))
      return search(c, rows)
    })
  }
}
