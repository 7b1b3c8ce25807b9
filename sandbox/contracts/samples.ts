import { bidOrderSubNamed } from '../bidding/orders'
import { cents, total } from '../money'
import { partyNamed } from '../partners/partners'
import { isAgreed, projectNamed, projectRecord, type Project } from '../projects/projects'
import { dueFor } from '../purchases/orders'
import type { StandIn } from '../standIn'
import { sendBill, type CustomerBill } from './customerBills'
import type { DesignerBill } from './designerBills'
import { applyFor, owed, type OwedBill } from './downstreamBills'
import { billsOf, settlePaid } from './handOvers'
import type { PartyOrder } from './orders'
import { instalmentsOf, samplePayment } from './payments'
import { deductedFrom, sampleSettlement, unsettled } from './settlement'
import type { MonthlyItem, Statement } from './statements'

/** How far the settlement of a project has come: the last digit of the running ones. */
function settlementState({ projectId, status }: Project) {
  // In any other status there is no settlement: the empty string makes sampleSettlement answer
  // unsettled(). '0' is a non-empty string and so does get deductions and files.
  if (status !== '2') return ''
  // Project 425 gives '5'. The range ends at 428, as 429 would give '9', a state that no step
  // knows; it is listed below as '8' instead.
  if (projectId >= 420 && projectId <= 428) return String(projectId % 10)
  // The goods of 449, 455 and 456 were paid in the mall.
  return [429, 438, 439, 449, 455, 456].includes(projectId) ? '8' : '0'
}

const invoice = '/files/sample/quotation.pdf'
/** When the bills of running work were invoiced and paid, and until when the others have to be. */
const thisMonth = { day: '2026-12-18', due: '2026-12-31' }
/** Those of settled work: as soon as it was finished. */
const whenFinished = ({ endTime }: Project) => ({ day: endTime, due: endTime })

/** What a customer's bill holds once it has come to a state. */
function moveCustomerBill(
  standIn: StandIn,
  bill: CustomerBill,
  state: number,
  { day, due }: typeof thisMonth,
) {
  // Sending comes first, because the next line reads billedMoney and takes it as set.
  sendBill(standIn, bill, '2')
  const money = bill.billedMoney!
  const payment = samplePayment(money, day)
  // Each threshold adds to what the earlier states hold. State 6 has the invoice of 09:20 and the
  // customer's payment of 11:05; state 7 adds the confirmation by finance at 15:40 with its
  // payment entry. State 4 and below have none of these.
  Object.assign(bill, {
    status: String(state),
    projectTeamLatestPayTime: state > 4 ? due : '2027-01-20',
    payType: '1',
    ...(state > 4 && { financeInvoiceUrl: invoice, financeInvoiceUploadTime: `${day} 09:20:00` }),
    ...(state > 5 && { customerPayTime: `${day} 11:05:00`, customerPayMoney: money }),
    ...(state > 6 && {
      financeConfirmTime: payment.financePayTime,
      financeConfirmMoney: money,
      financeConfirmMoneyCertificateUrl: payment.financePayMoneyCertificateUrl,
      ctOrderAccountFinances: [payment],
    }),
  })
}

/** Every state stands once with the first renovation: the later the instalment, the earlier its state. */
function addCustomerOrders(standIn: StandIn) {
  const { customerOrders, customerBills } = standIn.contracts
  const projects = standIn.projects.filter(isAgreed)
  // This pass only creates orders and bills; the next one moves bills on, once those of all
  // projects are in the list.
  for (const project of projects) {
    const { projectId, mainProjectId, opOrderId } = project
    const settlement = sampleSettlement(settlementState(project), project, 'customer')
    // With an opOrderId the sample deductions are dropped, while state and files stay.
    if (opOrderId) settlement.subtractionList = []
    // A project with a mainProjectId gets bills but no customer order of its own.
    if (!mainProjectId) customerOrders.push({ ...settlement, id: projectId, projectId })
    const isModel = projectId === 408
    const bills = billsOf(standIn, project, isModel ? 7 : undefined)
    // Counts backwards, since the last digit becomes the state below: the first of the seven bills
    // gets 40807 and goes to 7, the last gets 40801 and stays at 1.
    if (isModel) for (const [index, bill] of bills.entries()) bill.id = projectId * 100 + 7 - index
    customerBills.push(...bills)
  }
  for (const project of projects) {
    const isSettled = settlementState(project) === '8'
    for (const bill of customerBills) {
      if (bill.projectId !== project.projectId || bill.status !== '1') continue
      // In settled work the bills go to 7, confirmed by finance. Otherwise those of 408 follow
      // their digit, and 1 means untouched.
      const state = isSettled ? 7 : bill.projectId === 408 ? bill.id % 10 : 1
      if (state > 1) moveCustomerBill(standIn, bill, state, isSettled ? whenFinished(project) : thisMonth)
    }
    // Comes after the project's bills have moved, as it is given just the project and can only
    // find them as they then stand.
    settlePaid(standIn, project)
  }
}

/** What a bill to the platform holds in its state. */
const owedBill = (status: string, money: number, { day, due } = thisMonth): Omit<OwedBill, 'id'> => ({
  // What was refused is to be handed in again.
  ...owed(status === '6' ? '1' : status),
  ...(['4', '5', '7'].includes(status) && { heyueInvoiceUrl: invoice, projectTeamLatestPayTime: due }),
  ...(status === '5' && { ctOrderAccountFinances: [samplePayment(money, day)] }),
})

/** How far the contracts have come that are not signed yet. */
const signing: Record<number, Partial<PartyOrder>> = {
  4072: { status: '1' },
  4091: { status: '1', state: '2' },
  5062: { status: '2', state: '3' },
  4101: { status: '3', state: '3' },
  5162: { status: '1' },
}

/** The contract over a party's work, or over goods, as the project group has drawn it up. */
function drawnUp(
  standIn: StandIn,
  order: Pick<PartyOrder, 'id' | 'xyType' | 'xyId' | 'contractAmount'>,
  project: Project,
) {
  const { name, user } = partyNamed(standIn, { type: order.xyType, typeId: order.xyId })!
  const { projectName, projectAddress, projectDirectorName, projectDirectorPhone, ...about } = projectRecord(
    standIn,
    project,
  )
  // Running sum of the percentages: with the plan of two instalments it goes 40, then 100.
  let share = 0
  const instalments = instalmentsOf(order.contractAmount, 2).map((one) => {
    // Drops the percent sign, '40%' becoming 40, so that the shares add up as numbers.
    const proportion = Number.parseInt(one.scontractPaymentCale)
    share += proportion
    return {
      stages: one.contractPaymentNo,
      condition: one.contractPaymentExplain,
      money: one.agreedMoney,
      proportion,
      accumulateProportion: share,
    }
  })
  // The instalments go in as JSON text, because signing parses paymentMethod to bill the order
  // after the last signature.
  return {
    id: order.id,
    type: order.xyType === '2' ? '2' : '3',
    code: `HT2026${order.id}`,
    partyA: 'Velmora',
    partyB: name,
    totalContractPriceNum: order.contractAmount,
    entryName: projectName,
    deliveryTime: about.startTime,
    deliveryLocation: projectAddress,
    projectName,
    projectAddress,
    projectStartTime: about.startTime,
    projectEndTime: about.endTime,
    upkeepManager: projectDirectorName,
    upkeepResponsiblePerson: user.nickName,
    qualityGuaranteePeriod: 12,
    replaceMaterials: 7,
    aProjectManager: projectDirectorName,
    bProjectManager: user.nickName,
    projectManagerPhone: projectDirectorPhone,
    bLegalPerson: user.nickName,
    bLegalPhone: user.phonenumber,
    bLegalEmail: user.email,
    contractTime: '2026-12-20',
    contractAddress: '上海市',
    aRepresent: projectDirectorName,
    aTelephone: projectDirectorPhone,
    bRepresent: user.nickName,
    bTelephone: user.phonenumber,
    projectTotalDay: 60,
    projectManagerEmail: 'project@example.com',
    postalCode: '200120',
    bParentAddress: '上海市闵行区申长路988号',
    addressForService: '上海市闵行区申长路988号',
    detailedAddress: '3号楼502室',
    recipientContactWay: `${user.nickName} ${user.phonenumber}`,
    aAddress: '上海市长宁区虹桥路1号',
    aPostalCode: '200030',
    aFacsimile: '021-58001235',
    aOpenBank: '工商银行上海分行',
    aBankAccount: '1001184709300054321',
    bAddress: '上海市闵行区申长路988号',
    bPostalCode: '201106',
    bFacsimile: '021-62003456',
    bOpenBank: '建设银行上海分行',
    bBankAccount: '3105016136000012345',
    paymentMethod: JSON.stringify(instalments),
  }
}

/**
 * Adds one party order with the files its status calls for, and bills it if both sides have
 * signed. Callers give amount, party and settlement; status and state come from the table by id.
 */
function addPartyOrder(
  standIn: StandIn,
  order: Omit<PartyOrder, 'status' | 'state' | 'addType' | 'createdTime'>,
) {
  const { partyOrders, partyBills } = standIn.contracts
  const contract = '/files/documents/signed-contract.pdf'
  const project = projectNamed(standIn, order.projectId)!
  // An id without an entry is fully signed. An entry overrides just what it names: 4072 gets
  // status '1' and keeps state '1', so it holds no contract, while 4091 with state '2' does.
  const { status, state } = { status: '4', state: '1', ...signing[order.id] }
  partyOrders.push({
    ...order,
    status,
    state: status === '4' ? '3' : state,
    createdTime: '2026-12-18 10:20:00',
    addType: project.projectList,
    ...((state !== '1' || status !== '1') && {
      signContractUrl: contract,
      ctXySignContract: drawnUp(standIn, order, project),
    }),
    ...(Number(status) > 2 && { xySignContractUrl: contract }),
    ...(status === '4' && { gsSignContractUrl: contract }),
  })
  if (status !== '4') return
  const isModel = order.id === 4081
  const isSettled = order.subtractionStatus === '8'
  // The model 4081 counts down, as its last digit becomes the state: 408107 for the first of eight
  // instalments, 408100 for the last. For other orders the digit only keeps the numbers apart.
  const bills = instalmentsOf(order.contractAmount, isModel ? 8 : 2).map((instalment, index) => ({
    ...instalment,
    ...owed('0'),
    ctXyOrderId: order.id,
    id: order.id * 100 + (isModel ? 7 - index : index),
  }))
  // The list holds the same objects that the loop below changes.
  partyBills.push(...bills)
  for (const bill of bills) {
    const state = isModel ? String(bill.id % 10) : isSettled ? '5' : '0'
    if (state === '0') continue
    // Has to run before owedBill is called, since billedMoney is read for it.
    applyFor(standIn, bill)
    Object.assign(bill, owedBill(state, bill.billedMoney!, isSettled ? whenFinished(project) : thisMonth))
  }
}

/** The parties of renovations are paid by contract, under the number of their share, and two purchases. */
function addPartyOrders(standIn: StandIn) {
  for (const { id, type, projectId, projectType, bidOrderSubId } of standIn.spotOrders) {
    if (type !== '2' || projectType !== '1') continue
    const sub = bidOrderSubNamed(standIn, bidOrderSubId)!
    const project = projectNamed(standIn, projectId)!
    // The contract takes the number of its spot order, so the table above can name it directly.
    // Without an hbPrice it is over 0.
    addPartyOrder(standIn, {
      ...sampleSettlement(settlementState(project), project, 'party'),
      id,
      projectId,
      spotOrderId: id,
      xyType: sub.type,
      xyId: sub.typeId,
      contractAmount: sub.hbPrice ?? 0,
    })
  }
  for (const order of standIn.buyOrders) {
    const { id, projectId, supplierId } = order
    if (order.status !== '6' || order.payWay !== '2') continue
    // Purchase 506 becomes contract 5062, the form in which the table above names it. Its
    // settlement is open and has no deductions.
    addPartyOrder(standIn, {
      ...unsettled('0'),
      id: 10 * id + 2,
      projectId,
      buyOrderId: id,
      xyType: '2',
      xyId: supplierId,
      contractAmount: dueFor(order),
    })
  }
}

/** The work that each statement bills; its last digit is the state of its settlement. */
const statements: Record<number, number[]> = {
  470: [4491, 4551, 4561],
  471: [4511],
  472: [4521],
  473: [4692],
  474: [4693],
  475: [4531],
  476: [4541],
  477: [4691],
  478: [4381, 4391],
}

function addStatements({ contracts, spotOrders, bidOrderSubs, projects }: StandIn) {
  for (const [key, works] of Object.entries(statements)) {
    const id = Number(key)
    const state = String(id % 10)
    const items = works.map((sourceId): MonthlyItem => {
      const { projectId, bidOrderSubId } = spotOrders.find((one) => one.id === sourceId)!
      const sub = bidOrderSubs.find((one) => one.id === bidOrderSubId)!
      // The item takes the number of its spot order, so the joined works can serve as item ids
      // below. wbPrice steps in where hbPrice is null or undefined, but not where it is 0.
      return {
        id: sourceId,
        code: `DD2026${sourceId}`,
        projectId,
        source: '1',
        sourceId,
        type: sub.type,
        typeId: sub.typeId,
        money: Number(sub.hbPrice ?? sub.wbPrice),
      }
    })
    // Party and project are read from the first item alone, so works listed together have to
    // belong to one party.
    const { type, typeId, projectId } = items[0]!
    const project = projects.find((one) => one.projectId === projectId)!
    // State '5' is stored as '0' with isRefused set, as forParties keeps refused settlements
    // there; 475 is such a one.
    const settlement = sampleSettlement(state, project, 'party')
    const money = total(items.map((item) => item.money))
    contracts.monthlyItems.push(...items)
    // The digit drives the bill as well, with 8 counted as '5'. Statements 475 and 478 therefore
    // carry a payment, over the items less the deductions.
    contracts.statements.push({
      ...settlement,
      ...owedBill(state === '8' ? '5' : state, cents(money - deductedFrom(settlement.subtractionList))),
      id,
      code: `YJ202612${id}`,
      type,
      typeId,
      applyTime: '2026-12-21 09:00:00',
      ctXyOrderYuejieIds: works.join(','),
    } satisfies Statement)
  }
}

/** One closed order each; the last digit is the state. */
function addDesignerBills({ contracts: { designerBills }, designOrders }: StandIn) {
  for (let state = 0; state < 7; state++) {
    const order = designOrders.find(({ id }) => id === 3010 + state)!
    // The amount is nine tenths of the order's total. owedBill uses it in state '5' alone, so just
    // bill 635 carries a payment.
    designerBills.push({
      id: 630 + state,
      code: `SZ202612${630 + state}`,
      applyTime: '2026-12-17 14:30:00',
      ...owedBill(String(state), order.totalPrice * 0.9),
      designOrderIds: String(order.id),
    } satisfies DesignerBill)
  }
}

/**
 * Appends without clearing, so a second call would enter the same numbers twice.
 */
export function createContractSamples(standIn: StandIn) {
  addCustomerOrders(standIn)
  addPartyOrders(standIn)
  addStatements(standIn)
  addDesignerBills(standIn)
}
