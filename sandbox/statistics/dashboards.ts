import { isStaff, type Account } from '../accounts'
import { customerOrderRecord, partyOrderNamed } from '../contracts/orders'
import { isOfGroup } from '../departments'
import { total } from '../money'
import { customerOf, isOfParty } from '../partners/partners'
import type { Project } from '../projects/projects'
import { shareOf } from '../site/spotOrders'
import { data, now, today, type StandIn } from '../standIn'
import { customersOf, stateOf, visitsOf } from './customerLedgers'
import { countBy } from './figures'

const month = () => now().slice(0, 7)
const daysSince = (day: string) => (Date.now() - Date.parse(day)) / 86_400_000
const amountOf = (projects: Project[]) => total(projects.map(({ contractAmount }) => contractAmount))

const ordersOf = (standIn: StandIn, projects: Project[]) =>
  standIn.contracts.customerOrders.filter((order) =>
    projects.some(({ projectId }) => projectId === order.projectId),
  )

const billsOf = (standIn: StandIn, projects: Project[]) =>
  standIn.contracts.customerBills.filter((bill) =>
    projects.some(({ projectId }) => projectId === bill.ctOrderId),
  )

const sumOf = (bills: ReturnType<typeof billsOf>) =>
  total(bills.map(({ scontractPaymentMoney }) => scontractPaymentMoney))

function customerDashboard(standIn: StandIn, projects: Project[]) {
  const inState = (...states: string[]) =>
    projects.filter((project) => states.includes(stateOf(standIn, project)))
  const count = (...states: string[]) => inState(...states).length
  const bills = billsOf(standIn, projects)
  const open = bills.filter(({ status }) => status === '5')
  const isThisMonth = (time: unknown) => String(time ?? '').startsWith(month())
  const visits = projects.flatMap((project) => visitsOf(standIn, project))
  const openVisits = visits.filter(({ wxStatus }) => !['9', '10'].includes(wxStatus!))
  const unsettled = inState('3')
  const waiting = (from: number, until = Infinity) =>
    unsettled.filter(({ endTime }) => daysSince(endTime) >= from && daysSince(endTime) < until).length
  const settling = ordersOf(standIn, projects).filter(({ subtractionStatus }) => subtractionStatus === '4')
  const names = countBy(inState('0', '1', '3'), ({ projectName }) => projectName)
  return {
    inServiceOrder: count('1'),
    toStartOrder: count('0'),
    finishOrder: count('3', '5', '6'),
    planFinishOrder: inState('0', '1').filter(({ endTime }) => isThisMonth(endTime)).length,
    warrantyOrder: count('5'),
    warrantyOutOrder: count('6'),
    monthBillAmount: sumOf(bills.filter(({ status }) => Number(status) > 1)),
    monthPayAmount: sumOf(bills.filter(({ customerPayTime }) => isThisMonth(customerPayTime))),
    nextMonthUnPayAmount: sumOf(open),
    overdueUnPayAmount: sumOf(
      open.filter(({ projectTeamLatestPayTime }) => String(projectTeamLatestPayTime) < today()),
    ),
    settledProject: count('5', '6'),
    notSettledProject: unsettled.length - settling.length,
    unConfirmedSettledProject: settling.length,
    currentWarrantyOrder: openVisits.length,
    monthWarrantyFinishOrder: visits.filter(({ wxStatus }) => wxStatus === '9').length,
    monthWarrantyUnFinishOrder: openVisits.length,
    overTimeWarrantyOrder: openVisits.filter(({ wxStatus }) => wxStatus === '6').length,
    keFuTongJiDingDanFenBus: Object.entries(names).map(([projectName, number]) => ({
      projectName,
      count: number,
    })),
    inServiceOrderCount: count('1'),
    finishOrderCount: count('3', '5', '6'),
    warrantyCount: count('5'),
    warrantyOutCount: count('6'),
    settledOrder: count('5', '6'),
    notSettledOrder: unsettled.length,
    overTimeWarranty30Count: waiting(30, 60),
    overTimeWarranty60Count: waiting(60, 90),
    overTimeWarranty90Count: waiting(90),
    settledOrderAmount: amountOf(inState('5', '6')),
    notSettledOrderAmount: amountOf(unsettled),
  }
}

/** The orders and the money of some projects, as those who run them count them. */
function runningFigures(standIn: StandIn, projects: Project[]) {
  const inState = (status: string) => projects.filter((project) => project.status === status)
  const isNew = ({ startTime }: Project) => startTime.startsWith(month())
  const bills = billsOf(standIn, projects)
  const { partyBills } = standIn.contracts
  const owed = partyBills.filter(({ ctXyOrderId, status }) => {
    const order = partyOrderNamed(standIn, ctXyOrderId)!
    return status === '4' && projects.some(({ projectId }) => projectId === order.projectId)
  })
  return {
    shiGong: inState('1').length,
    wanGong: inState('2').length,
    weiKaiGong: inState('0').length,
    xinJie: projects.filter(isNew).length,
    yeJi: amountOf(projects.filter(isNew)),
    nianLieJi: amountOf(projects.filter(({ startTime }) => startTime.startsWith(month().slice(0, 4)))),
    benYueYingShou: sumOf(bills.filter(({ status }) => status === '5')),
    benYueZhiChu: total(owed.map(({ scontractPaymentMoney }) => scontractPaymentMoney)),
  }
}

function staffBoard(standIn: StandIn, account: Account) {
  const team = standIn.projects.filter((project) => isOfGroup(project, account))
  const own = team.filter(({ directorId }) => directorId === account.user.userId)
  const ofTeam = Object.entries(runningFigures(standIn, team)).map(([name, value]) => [`${name}Td`, value])
  const { partyBills } = standIn.contracts
  const paidOut = partyBills.filter(({ ctXyOrderId }) =>
    own.some(({ projectId }) => projectId === partyOrderNamed(standIn, ctXyOrderId)!.projectId),
  )
  const paid = (bills: { ctOrderAccountFinances: { financePayTime: string; financePayMoney: number }[] }[]) =>
    total(
      bills
        .flatMap(({ ctOrderAccountFinances }) => ctOrderAccountFinances)
        .filter(({ financePayTime }) => financePayTime.startsWith(month()))
        .map(({ financePayMoney }) => financePayMoney),
    )
  return {
    ...runningFigures(standIn, own),
    ...Object.fromEntries(ofTeam),
    yueLieJi: paid(billsOf(standIn, own)),
    benYueLieJiZhiChu: paid(paidOut),
  }
}

function customerBoard(standIn: StandIn, customerId: number) {
  const own = standIn.projects.filter((project) => project.customerId === customerId)
  const { shiGong, wanGong, weiKaiGong, benYueYingShou } = runningFigures(standIn, own)
  const owing = ordersOf(standIn, own).map((order) => customerOrderRecord(standIn, order).outstandingAmount)
  return {
    daiKaiGong: weiKaiGong,
    shiGong,
    wanGong,
    daiZhiFu: benYueYingShou,
    shengYuDaiZhiFu: total(owing),
  }
}

function partyBoard(standIn: StandIn, account: Account) {
  const { partyBills } = standIn.contracts
  const orders = standIn.spotOrders.filter((order) => {
    const share = shareOf(standIn, order)
    return share && isOfParty(standIn, share, account)
  })
  const bills = partyBills.filter(({ ctXyOrderId, status }) => {
    const { xyType, xyId } = partyOrderNamed(standIn, ctXyOrderId)!
    return status === '4' && isOfParty(standIn, { type: xyType, typeId: xyId }, account)
  })
  return {
    shiGong: orders.filter(({ constructionStatus }) => constructionStatus === '2').length,
    wanGong: orders.filter(({ constructionStatus }) => Number(constructionStatus) > 2).length,
    yingShouJinGe: total(bills.map(({ scontractPaymentMoney }) => scontractPaymentMoney)),
  }
}

export function dashboardCalls(standIn: StandIn) {
  const { app, projects } = standIn

  /** Of one person of the team, or of the whole account. */
  app.get('/excel/customer/getTongji', (c) => {
    const account = c.get('account')
    const { userId } = c.req.query()
    const all = new Set([...customersOf(standIn, account, false), ...customersOf(standIn, account, true)])
    const read = [...all].filter((one) => !userId || String(one.userId) === userId)
    return data(
      c,
      customerDashboard(
        standIn,
        projects.filter((project) => read.some(({ customerId }) => customerId === project.customerId)),
      ),
    )
  })

  app.get('/contract/databoard/getdataboard', (c) => {
    const account = c.get('account')
    const customer = customerOf(standIn, account)
    if (customer) return data(c, customerBoard(standIn, customer.customerId))
    return data(c, isStaff(account) ? staffBoard(standIn, account) : partyBoard(standIn, account))
  })
}
