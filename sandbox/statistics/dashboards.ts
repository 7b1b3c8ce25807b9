/*
 * Condenses orders, bills, visits and debts into the single objects that two dashboard calls
 * answer with. One call is for customers and their teams; the other picks a board by whether the
 * account belongs to a customer, to staff or to another party. Money to come in is taken from the
 * ledgers' bill rows, and money to go out from party bills and statements, which are first brought
 * into one shape. Everything is worked out anew on each request, and the months follow the
 * server's clock in now.
 */
import { isStaff, type Account } from '../accounts'
import { allPartyBills, type OwedBill } from '../contracts/downstreamBills'
import { customerOrderRecord, partyOrderNamed } from '../contracts/orders'
import { paymentRecord } from '../contracts/payments'
import { isSettling } from '../contracts/settlement'
import { dueOf, itemsOf } from '../contracts/statements'
import { isOfGroup } from '../departments'
import { total } from '../money'
import { customerOf, isOfParty, type Party } from '../partners/partners'
import { isAgreed, type Project } from '../projects/projects'
import { shareOf } from '../site/spotOrders'
import { data, now, today, type StandIn } from '../standIn'
import { billRows, customersOf, orderRows, paymentRows, stateOf, visitRows } from './customerLedgers'
import { countBy } from './figures'
import { paidOrderRows } from './paidOrders'

/** This month, or the next one. */
const month = (later = 0) => {
  // Starting from the first of the month keeps the step exact, as 31 January plus one month would
  // roll over into March. The year carries along: December 2026 with later = 1 gives 2027-01.
  const day = new Date(`${now().slice(0, 7)}-01`)
  day.setUTCMonth(day.getUTCMonth() + later)
  return day.toISOString().slice(0, 7)
}
/**
 * Compares the leading text, so it takes plain days and full times alike; a missing value is in no
 * month.
 */
const isThisMonth = (time: unknown) => String(time ?? '').startsWith(month())
/** What is overdue has to be paid this month, too. */
const isDue = (day: unknown) => String(day ?? '').slice(0, 7) <= month()
/**
 * Negative for a day still to come, so projects that end in the future fall into none of the
 * waiting spans.
 */
const daysSince = (day: string) => (Date.parse(today()) - Date.parse(day)) / 86_400_000
const amountOf = (projects: Project[]) => total(projects.map(({ contractAmount }) => contractAmount))

/** What the projects' customers settle, in the steps of the settlement. */
const settlementsOf = (standIn: StandIn, projects: Project[]) =>
  standIn.contracts.customerOrders
    .filter((order) => isSettling(order) && projects.some(({ projectId }) => projectId === order.projectId))
    .map((order) => customerOrderRecord(standIn, order))

/** The same rows as in the customer's ledgers. */
const billsOf = (standIn: StandIn, projects: Project[]) =>
  projects.flatMap((project) => billRows(standIn, project))

const unpaidOf = (bills: ReturnType<typeof billsOf>) =>
  total(bills.map(({ billAmountsUnpaid }) => billAmountsUnpaid))

function customerDashboard(standIn: StandIn, customerIds: number[]) {
  const projects = standIn.projects.filter(({ customerId }) => customerIds.includes(customerId))
  // These are the states as the customer reads them, which split finished projects into '3', '5'
  // and '6'; finishOrder therefore has to count all three.
  const inState = (...states: string[]) =>
    projects.filter((project) => states.includes(stateOf(standIn, project)))
  const count = (...states: string[]) => inState(...states).length
  const bills = billsOf(standIn, projects)
  const invoiced = bills.filter(({ billDate }) => billDate)
  const payments = projects.flatMap((project) => paymentRows(standIn, project))
  const visits = projects.flatMap((project) => visitRows(standIn, project))
  // States '9' and '10' close a visit; a visit without a state counts as open.
  const openVisits = visits.filter(({ orderStatus }) => !['9', '10'].includes(orderStatus))
  const settlements = settlementsOf(standIn, projects)
  const settled = settlements.filter(({ subtractionStatus }) => subtractionStatus === '8')
  // Compares by identity, which works because settled was filtered from the same array. Together
  // the two lists cover each settlement exactly once.
  const unsettled = settlements.filter((one) => !settled.includes(one))
  // It lies with the customer from the platform's approval on.
  const sent = unsettled.filter(({ subtractionStatus }) => ['4', '6', '7'].includes(subtractionStatus))
  const amountsOf = (rows: typeof settlements) => total(rows.map(({ settlementAmount }) => settlementAmount))
  // The lower bound is included and the upper one is not, so a project that ended 60 days ago
  // counts in the span from 60 to 90 and not in the one from 30 to 60.
  const waiting = (from: number, until = Infinity) =>
    unsettled.filter(
      ({ busProject: { endTime } }) => daysSince(endTime) >= from && daysSince(endTime) < until,
    ).length
  /** A project is an order, and so is each of its visits for maintenance. */
  const names = countBy(
    projects.flatMap((project) => [project, ...visitRows(standIn, project).map(() => project)]),
    ({ projectName }) => projectName,
  )
  // Several counts go out under two names, but the unsettled ones differ: with 5 unsettled
  // settlements of which 2 lie with the customer, notSettledProject is 3,
  // unConfirmedSettledProject is 2 and notSettledOrder is 5. monthPayAmount also includes paid
  // goods orders, which have no project bill.
  return {
    inServiceOrder: count('1'),
    toStartOrder: count('0'),
    finishOrder: count('3', '5', '6'),
    planFinishOrder: inState('0', '1').filter(({ endTime }) => isThisMonth(endTime)).length,
    warrantyOrder: count('5'),
    warrantyOutOrder: count('6'),
    monthBillAmount: total(
      invoiced.filter(({ billDate }) => isThisMonth(billDate)).map(({ billAmount }) => billAmount),
    ),
    monthPayAmount: total(
      [...bills, ...paidOrderRows(standIn, customerIds)]
        .filter(({ realPayDate }) => isThisMonth(realPayDate))
        .map(({ realPayAmount }) => realPayAmount),
    ),
    nextMonthUnPayAmount: unpaidOf(invoiced.filter(({ payDate }) => payDate.startsWith(month(1)))),
    overdueUnPayAmount: total(payments.map(({ overdueNotPayment }) => overdueNotPayment)),
    settledProject: settled.length,
    notSettledProject: unsettled.length - sent.length,
    unConfirmedSettledProject: sent.length,
    currentWarrantyOrder: openVisits.length,
    monthWarrantyFinishOrder: visits.filter(({ checkTime }) => isThisMonth(checkTime)).length,
    monthWarrantyUnFinishOrder: openVisits.length,
    overTimeWarrantyOrder: openVisits.filter(
      ({ appointmentTime, doorTime }) => appointmentTime && appointmentTime < now() && !doorTime,
    ).length,
    keFuTongJiDingDanFenBus: Object.entries(names).map(([projectName, number]) => ({
      projectName,
      count: number,
    })),
    inServiceOrderCount: count('1'),
    finishOrderCount: count('3', '5', '6'),
    warrantyCount: count('5'),
    warrantyOutCount: count('6'),
    settledOrder: settled.length,
    notSettledOrder: unsettled.length,
    overTimeWarranty30Count: waiting(30, 60),
    overTimeWarranty60Count: waiting(60, 90),
    overTimeWarranty90Count: waiting(90),
    settledOrderAmount: amountsOf(settled),
    notSettledOrderAmount: amountsOf(unsettled),
  }
}

/**
 * Bills and statements keep their amounts in different places; this one field lets toPay treat
 * both alike.
 */
interface Debt extends OwedBill {
  amount: number
}

/** What the platform owes: by contract, and by the month. */
const debtsFor = (standIn: StandIn, isOwed: (one: { projectId: number } & Party) => boolean): Debt[] => [
  ...allPartyBills(standIn)
    .filter(({ ctXyOrderId, projectId }) => {
      // A bill names only its order, so the party is looked up there and passed on in the shape
      // that statement items have. One test can then serve both lists. A statement is taken with
      // its full amount as soon as one of its items passes.
      const { xyType, xyId } = partyOrderNamed(standIn, ctXyOrderId)!
      return isOwed({ projectId, type: xyType, typeId: xyId })
    })
    .map((bill) => ({ ...bill, amount: bill.scontractPaymentMoney })),
  ...standIn.contracts.statements
    .filter((statement) => itemsOf(standIn, statement).some(isOwed))
    .map((statement) => ({ ...statement, amount: dueOf(standIn, statement) })),
]

/**
 * Counts only debts in state '4' that are due by the end of this month, and of those only what is
 * still unpaid.
 */
const toPay = (debts: Debt[]) =>
  total(
    debts
      .filter(({ status, projectTeamLatestPayTime }) => status === '4' && isDue(projectTeamLatestPayTime))
      .map((debt) => paymentRecord(debt, debt.amount).unpaidAmount),
  )

/**
 * The ids are collected once, and the returned test reads nothing but projectId, so debtsFor can
 * apply it to bills and statement items alike.
 */
const isOneOf = (projects: Project[]) => {
  const ids = new Set(projects.map(({ projectId }) => projectId))
  return ({ projectId }: { projectId: number }) => ids.has(projectId)
}

/**
 * A bill counts only once it is invoiced, however soon it is due.
 */
const toReceive = (standIn: StandIn, projects: Project[]) =>
  unpaidOf(billsOf(standIn, projects).filter(({ billDate, payDate }) => billDate && isDue(payDate)))

/** The orders and the money of some projects, as those who run them count them. */
function runningFigures(standIn: StandIn, projects: Project[]) {
  // Uses the stored status and not the customer's reading, so a finished project stays in one
  // count whatever its settlement and warranty.
  const inState = (status: string) => projects.filter((project) => project.status === status)
  const taken = projects.filter(isAgreed)
  // A project counts in the month in which it starts. The yearly sum below compares the first four
  // characters in the same way.
  const isNew = ({ startTime }: Project) => startTime.startsWith(month())
  return {
    shiGong: inState('1').length,
    wanGong: inState('2').length,
    weiKaiGong: inState('0').length,
    xinJie: taken.filter(isNew).length,
    yeJi: amountOf(taken.filter(isNew)),
    nianLieJi: amountOf(taken.filter(({ startTime }) => startTime.startsWith(month().slice(0, 4)))),
    benYueYingShou: toReceive(standIn, projects),
    benYueZhiChu: toPay(debtsFor(standIn, isOneOf(projects))),
  }
}

function staffBoard(standIn: StandIn, account: Account) {
  const team = standIn.projects.filter((project) => isOfGroup(project, account))
  // Own projects are picked from the team's, so one that the user directs outside the group is
  // left out.
  const own = team.filter(({ directorId }) => directorId === account.user.userId)
  // The team's figures go beside the own ones under the same names with Td added, as in shiGong
  // and shiGongTd. A new figure in runningFigures therefore appears in both sets by itself.
  const ofTeam = Object.entries(runningFigures(standIn, team)).map(([name, value]) => [`${name}Td`, value])
  const received = billsOf(standIn, own).filter(({ realPayDate }) => isThisMonth(realPayDate))
  // Looks at single payments and not at whole debts, so of a debt paid in two months only this
  // month's part is counted.
  const paid = debtsFor(standIn, isOneOf(own)).flatMap(({ ctOrderAccountFinances }) => ctOrderAccountFinances)
  return {
    ...runningFigures(standIn, own),
    ...Object.fromEntries(ofTeam),
    yueLieJi: total(received.map(({ realPayAmount }) => realPayAmount)),
    benYueLieJiZhiChu: total(
      paid
        .filter(({ financePayTime }) => isThisMonth(financePayTime))
        .map(({ financePayMoney }) => financePayMoney),
    ),
  }
}

function customerBoard(standIn: StandIn, customerId: number) {
  const own = standIn.projects.filter((project) => project.customerId === customerId)
  const inState = (status: string) => own.filter((project) => project.status === status).length
  // This is everything outstanding on the orders, whereas daiZhiFu covers only invoiced bills that
  // are due by the end of this month.
  const owing = own.flatMap((project) => orderRows(standIn, project)).map(({ waitPayment }) => waitPayment)
  return {
    daiKaiGong: inState('0'),
    shiGong: inState('1'),
    wanGong: inState('2'),
    daiZhiFu: toReceive(standIn, own),
    shengYuDaiZhiFu: total(owing),
  }
}

function partyBoard(standIn: StandIn, account: Account) {
  // An order without a share belongs to no party and is left out.
  const orders = standIn.spotOrders.filter((order) => {
    const share = shareOf(standIn, order)
    return share && isOfParty(standIn, share, account)
  })
  // A missing constructionStatus becomes NaN as a number and so falls into neither count.
  return {
    shiGong: orders.filter(({ constructionStatus }) => constructionStatus === '2').length,
    wanGong: orders.filter(({ constructionStatus }) => Number(constructionStatus) > 2).length,
    yingShouJinGe: toPay(debtsFor(standIn, (one) => isOfParty(standIn, one, account))),
  }
}

export function dashboardCalls(standIn: StandIn) {
  const { app } = standIn

  /** Of one person of the team, or of the whole account. */
  app.get('/excel/customer/getTongji', (c) => {
    const account = c.get('account')
    const { userId } = c.req.query()
    // Both views hand back the same customer objects, so the set keeps a customer who is in both
    // just once.
    const all = new Set([...customersOf(standIn, account, false), ...customersOf(standIn, account, true)])
    // The id can only narrow what the account may read; that of a stranger leaves an empty list
    // and not the stranger's figures. It arrives as text, hence the conversion.
    const read = [...all].filter((one) => !userId || String(one.userId) === userId)
    return data(
      c,
      customerDashboard(
        standIn,
        read.map(({ customerId }) => customerId),
      ),
    )
  })

  app.get('/contract/databoard/getdataboard', (c) => {
    const account = c.get('account')
    // The customer is looked for first, so an account that has one gets the customer's board
    // whatever else it is. Whoever is neither customer nor staff gets the party's board.
    const customer = customerOf(standIn, account)
    if (customer) return data(c, customerBoard(standIn, customer.customerId))
    return data(c, isStaff(account) ? staffBoard(standIn, account) : partyBoard(standIn, account))
  })
}
