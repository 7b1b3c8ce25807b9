/*
 * Collects what parties have earned without a contract into monthly statements, which are billed
 * and settled as one. A statement holds just the ids of its items; amounts, projects and rights
 * are worked out from the items on each read, with deductions taken off then. Items arrive through
 * addMonthlyItem, which extends the party's open statement or starts one, or are gathered by the
 * project group through a call. The steps of payment are left to owedSteps, with the amount due
 * from dueOf.
 */
import type { Account } from '../accounts'
import { actsForGroup, departmentOf, isOfGroup } from '../departments'
import { cents, total } from '../money'
import { isOfParty, partyNamed } from '../partners/partners'
import { projectNamed, projectRecord } from '../projects/projects'
import { readCalls, search } from '../records'
import { body, nextId, now, ok, refuse, same, type StandIn } from '../standIn'
import { owed, owedRecord, owedSteps, type OwedBill } from './downstreamBills'
import { enteredOf } from './payments'
import { deductedFrom, settlementRecord, unsettled, type Deduction, type Settlement } from './settlement'

/** What a party has earned without a contract: by work on site or with goods. */
export interface MonthlyItem {
  id: number
  code: string
  projectId: number
  /** "1" by `spotorder`, "2" by `buyorder`. */
  source: string
  sourceId: number
  /** The party. */
  type: string
  typeId: number
  /**
   * The full amount: deductions stay in the statement and never change it.
   */
  money: number
}

/** A party's items, billed and settled together. */
export interface Statement extends OwedBill, Settlement {
  code: string
  type: string
  typeId: number
  applyTime: string
  /**
   * Item ids joined by commas, such as '12,15'. This is the only link, as an item does not say
   * which statement it is in.
   */
  ctXyOrderYuejieIds: string
}

/**
 * Compares whole ids, so 12 is not found in '112'. The answer holds the stored items themselves,
 * in the order of monthlyItems.
 */
export const itemsOf = ({ contracts: { monthlyItems } }: StandIn, { ctXyOrderYuejieIds }: Statement) =>
  monthlyItems.filter(({ id }) => ctXyOrderYuejieIds.split(',').includes(String(id)))

/** The items with what is left of each: a deduction comes off those of its project, and what is more off the others. */
export function itemsLeft(standIn: StandIn, statement: Statement) {
  // Copies, because the amounts are lowered below and the stored items have to keep theirs.
  const items = itemsOf(standIn, statement).map((item) => ({ ...item }))
  for (const { projectId, subtractionAmount } of statement.subtractionList) {
    let rest = Number(subtractionAmount)
    const isOwn = (item: MonthlyItem) => same(item.projectId, projectId)
    // With 100 in project 1 and 200 in project 2, a deduction of 150 for project 1 leaves 0 and
    // 150. What exceeds all items is dropped.
    for (const item of [...items.filter(isOwn), ...items.filter((one) => !isOwn(one))]) {
      const less = Math.min(item.money, rest)
      item.money = cents(item.money - less)
      rest = cents(rest - less)
    }
  }
  return items
}

/** What is paid for a statement: its items, without what the settlement takes off. */
export const dueOf = (standIn: StandIn, statement: Statement) =>
  cents(
    total(itemsOf(standIn, statement).map(({ money }) => money)) - deductedFrom(statement.subtractionList),
  )

const projectOf = (standIn: StandIn, { projectId }: MonthlyItem) => projectNamed(standIn, projectId)!

const isOwnItem = (standIn: StandIn, item: MonthlyItem, account: Account) =>
  isOfParty(standIn, item, account) || isOfGroup(projectOf(standIn, item), account)

/**
 * For the project group one item of theirs is enough to see the whole statement.
 */
export const seesStatement = (standIn: StandIn, statement: Statement, account: Account) =>
  isOfParty(standIn, statement, account) ||
  itemsOf(standIn, statement).some((item) => isOfGroup(projectOf(standIn, item), account))

export function itemRecord(standIn: StandIn, item: MonthlyItem) {
  const about = projectRecord(standIn, projectOf(standIn, item))
  const { projectName, projectAddress, projectDirectorName, projectDirectorPhone, directorId } = about
  return {
    ...item,
    projectName,
    projectAddress,
    projectDirectorName,
    projectDirectorPhone,
    projectDirectorId: directorId,
    region: departmentOf(about.regionDeptId)?.deptName,
    constructionEndTime: about.endTime,
  }
}

/** The statement as the server answers it; without a user as its approvers read it. */
export function statementRecord(standIn: StandIn, statement: Statement, account?: Account) {
  const items = itemsOf(standIn, statement)
  const records = items.map((item) => itemRecord(standIn, item))
  // Region and director are those of the first item, even if the statement spans several projects.
  // It needs at least one item, or this fails.
  const { region, projectDirectorId, projectDirectorName, projectDirectorPhone } = records[0]!
  const party = partyNamed(standIn, statement)!
  const isCreditor = account !== undefined && isOfParty(standIn, statement, account)
  // One project of theirs makes someone act for the group, and this goes before being the party
  // when the side is chosen below.
  const isGroup = account && items.some((item) => actsForGroup(projectOf(standIn, item), account))
  // Without deductions; statementBill replaces it with what is due.
  const settleMoney = total(items.map(({ money }) => money))
  // The map keeps one entry per project, however many items it has.
  const projects = new Map(records.map(({ projectId, projectName }) => [projectId, projectName]))
  // Once it is agreed to, one with nothing left to pay needs neither invoice nor payment.
  const isPaid =
    ['3', '7', '4'].includes(statement.status) && dueOf(standIn, statement) <= enteredOf(statement)
  // Worked out for the answer and not stored. With items of 500 and deductions of 500, 0 is due
  // and 0 entered, so '3' is shown as '5'.
  return {
    ...settlementRecord(statement, isGroup ? '1' : isCreditor ? '2' : ''),
    status: isPaid ? '5' : statement.status,
    region,
    projectDirectorId,
    projectDirectorName,
    projectDirectorPhone,
    settleMoney,
    companyName: party.name,
    baileeName: party.user.nickName,
    baileePhone: party.user.phonenumber,
    ...(account && owedRecord(statement, dueOf(standIn, statement), account, isCreditor)),
    ctXyOrderYuejies: records,
    busProjects: [...projects].map(([projectId, projectName]) => ({ projectId, projectName })),
  }
}

/** The statement as a bill: over what is paid for it. */
export const statementBill = (standIn: StandIn, statement: Statement, account?: Account) => ({
  ...statementRecord(standIn, statement, account),
  settleMoney: dueOf(standIn, statement),
})

/** Opens a statement over these items of one party. */
function openStatement({ contracts }: StandIn, items: MonthlyItem[]) {
  // Takes the party from the first item, so callers pass at least one and only those of one party.
  const { type, typeId } = items[0]!
  const id = nextId(contracts.statements)
  const statement: Statement = {
    ...unsettled('0'),
    ...owed('1'),
    id,
    code: `YJ202612${id}`,
    type,
    typeId,
    applyTime: now(),
    ctXyOrderYuejieIds: items.map((item) => item.id).join(','),
  }
  contracts.statements.unshift(statement)
  return statement
}

/** Adds what a party has earned to its open statement, with what is taken off. */
export function addMonthlyItem(
  standIn: StandIn,
  item: Omit<MonthlyItem, 'id' | 'code'>,
  deductions: Deduction[] = [],
) {
  const { monthlyItems, statements } = standIn.contracts
  const id = nextId(monthlyItems)
  const added = { ...item, id, code: `DD202612${id}` }
  monthlyItems.unshift(added)
  // Open means that billing stands at '1' and settlement at '0'. Once either has moved on, new
  // work starts another statement, so a sum already in progress does not grow.
  const open = statements.find(
    ({ type, typeId, status, subtractionStatus }) =>
      type === item.type && typeId === item.typeId && status === '1' && subtractionStatus === '0',
  )
  if (open) open.ctXyOrderYuejieIds += `,${id}`
  const statement = open ?? openStatement(standIn, [added])
  // The deductions join those already there, and dueOf counts them from now on.
  statement.subtractionList.push(...deductions)
}

export function statementCalls(standIn: StandIn) {
  const { app } = standIn
  const { monthlyItems, statements } = standIn.contracts

  // visible is declared further down. That works because the handler reads it on a request, when
  // the setup has long run.
  const list = (address: string, record: typeof statementRecord) =>
    app.get(`/contract/yuejie/${address}`, (c) =>
      search(
        c,
        visible(c).map((statement) => record(standIn, statement, c.get('account'))),
      ),
    )
  // Here settleMoney is what is due after deductions; in list2 it is the full sum of the items.
  list('list', statementBill)
  // The same with a view to their settlement.
  list('list2', statementRecord)
  const { find, visible } = readCalls(standIn, '/contract/yuejie', statements, {
    owns: (statement, account) => seesStatement(standIn, statement, account),
    join: (statement, account) => statementRecord(standIn, statement, account),
  })
  // Payment goes from '3' over '7' and '4' to '5', measured against the amount after deductions.
  owedSteps(standIn, '/contract/yuejie', {
    find,
    next: { 3: '7', 7: '4', 4: '5' },
    isCreditor: (statement, account) => isOfParty(standIn, statement, account),
    amountOf: (statement) => dueOf(standIn, statement),
  })

  // Looks through all statements, paid ones included, so an item is never billed again.
  const isBilled = ({ id }: MonthlyItem) =>
    statements.some((one) => one.ctXyOrderYuejieIds.split(',').includes(String(id)))

  app.post('/contract/yuejie', async (c) => {
    const { ctXyOrderYueJieIdList: ids = [] } = await body<{ ctXyOrderYueJieIdList: unknown[] }>(c)
    const items = monthlyItems.filter(({ id }) => ids.map(String).includes(String(id)))
    const [first] = items
    // Refuses an empty choice and unknown ids. An id sent twice is refused too, as two ids then
    // find one item.
    if (!first || items.length < ids.length) return refuse(c, '请选择')
    // Unlike for reading, the user has to act for the group in the project of each item.
    if (items.some((item) => !actsForGroup(projectOf(standIn, item), c.get('account'))))
      return refuse(c, '没有权限操作该账单')
    if (items.some(isBilled)) return refuse(c, '所选订单已在其他月结账单中')
    // openStatement takes the party from the first item, so a mixed choice would bill one party
    // for another's work.
    if (items.some(({ type, typeId }) => type !== first.type || typeId !== first.typeId))
      return refuse(c, '请选择同一下游的订单')
    openStatement(standIn, items)
    return ok(c)
  })

  app.post('/contract/yuejie/subtraction/add', async (c) => {
    const { id, subtractionList = [], attachFileUrl, informationFileUrl } = await body<Statement>(c)
    const statement = statements.find((one) => same(one.id, id))
    if (!statement || !isOfParty(standIn, statement, c.get('account'))) return refuse(c, '结算单不存在')
    // At '6' it is the party's turn. Handing in leads to '0', where the group reviews the
    // settlement.
    if (statement.subtractionStatus !== '6') return refuse(c, '当前状态不能操作')
    if (!subtractionList.length) return refuse(c, '减项不能为空')
    const amounts = subtractionList.map(({ subtractionAmount }) => Number(subtractionAmount))
    // Text that is no number becomes NaN, which fails this comparison and is refused as well; 0
    // passes.
    if (!amounts.every((amount) => amount >= 0)) return refuse(c, '减项金额不能小于0')
    // The full sum is the right limit, since the new list replaces the old one. Deductions may
    // equal it, which leaves 0 to pay.
    const { settleMoney } = statementRecord(standIn, statement)
    if (total(amounts) > settleMoney) return refuse(c, `减项金额不能超过结算金额${settleMoney}元`)
    // The project name is looked up by id and overrides what was sent; it is empty if there is no
    // such project.
    Object.assign(statement, {
      subtractionList: subtractionList.map((deduction) => ({
        ...deduction,
        projectName: projectNamed(standIn, deduction.projectId)?.projectName ?? '',
      })),
      attachFileUrl,
      informationFileUrl,
      subtractionStatus: '0',
    })
    return ok(c)
  })

  /** "1" asks for what is in no statement yet, "2" for the items of one. */
  app.get('/contract/ctxyorderyuejie/list', (c) => {
    // Both are taken out of the query, so that search does not get them as filters.
    const { statusType, ctXyOrderYuejieIds = '', ...query } = c.req.query()
    // Without ids this gives one empty text, which matches no item.
    const wanted = ctXyOrderYuejieIds.split(',')
    return search(
      c,
      monthlyItems
        .filter((item) => isOwnItem(standIn, item, c.get('account')))
        .filter((item) => (statusType === '2' ? wanted.includes(String(item.id)) : !isBilled(item)))
        .map((item) => itemRecord(standIn, item)),
      query,
    )
  })
}
