import type { Account } from '../accounts'
import { approvalCalls } from '../approvals'
import { documentOf } from '../files'
import { total } from '../money'
import type { Project } from '../projects/projects'
import { body, data, now, ok, refuse, same, type StandIn } from '../standIn'

export interface Deduction {
  projectId?: number
  projectName: string
  position: string
  speciality: string
  subtractionContent: string
  subtractionAmount: number
}

/** How finished work is settled; it stands in the order or the monthly statement itself. */
export interface Settlement {
  /** Empty while the work is under way; the states differ between customers and parties. */
  subtractionStatus: string
  subtractionList: Deduction[]
  attachFileUrl: string
  informationFileUrl: string
  xmzUploadFileUrl: string
  khUploadFileUrl: string
  remark: string
  /** From a refusal until it is handed in again. */
  isRefused?: boolean
  settledTime?: string
}

export const unsettled = (subtractionStatus = ''): Settlement => ({
  subtractionStatus,
  subtractionList: [],
  attachFileUrl: '',
  informationFileUrl: '',
  xmzUploadFileUrl: '',
  khUploadFileUrl: '',
  remark: '',
})

export const isSettling = ({ subtractionStatus }: Settlement) => subtractionStatus !== ''

export const deductedFrom = (deductions: Deduction[]) =>
  total(deductions.map(({ subtractionAmount }) => Number(subtractionAmount)))

/** "1" acts for the platform, "2" is the customer or the party; who only watches is neither. */
type Side = '1' | '2' | ''

export const settlementRecord = <Row extends Settlement>(row: Row, userType: Side) => ({
  ...row,
  // A party reads the refusal while its settlement waits for the group again: at "5" the group would have no step.
  subtractionStatus:
    row.isRefused && row.subtractionStatus === '0' && userType === '2' ? '5' : row.subtractionStatus,
  userType,
  jxjeMoneyApply: deductedFrom(row.subtractionList),
})

type Sheet = 'xmzUploadFileUrl' | 'khUploadFileUrl'

/** By state: who hands in the signed sheet, and what follows. */
type Sheets = Record<string, { side: Side; sheet: Sheet; next: string }>

const forCustomers = {
  /** Where a refused one stands, to be handed in again. */
  refused: '5',
  /** Where the group hands the settlement in for approval. */
  toHandIn: ['0', '5'],
  /** Who decides in which state, and what agreeing leads to. */
  review: { state: '4', side: '2' as Side, agreed: '6' },
  sheets: {
    6: { side: '1', sheet: 'xmzUploadFileUrl', next: '7' },
    7: { side: '2', sheet: 'khUploadFileUrl', next: '8' },
  } as Sheets,
}

const forParties = {
  refused: '0',
  toHandIn: ['0'],
  review: { state: '0', side: '1' as Side, agreed: '0' },
  sheets: {
    4: { side: '2', sheet: 'khUploadFileUrl', next: '7' },
    7: { side: '1', sheet: 'xmzUploadFileUrl', next: '8' },
  } as Sheets,
}

interface Family<Row extends Settlement & { id: number }> {
  /** The record that is settled, and its settlement. */
  resources: [record: string, settlement: string]
  type: 15 | 16 | 17
  rows: Row[]
  owns: (row: Row, account: Account) => boolean
  record: (row: Row, account?: Account) => { userType: Side; subtractionList: Deduction[] }
  name: (row: Row) => string
  /** After the last sheet. */
  onSettled: (row: Row) => void
}

/** Settles the orders or statements of a family: approval, review by the other side, signed sheets. */
export function settlementCalls<Row extends Settlement & { id: number }>(
  standIn: StandIn,
  { resources: [resource, settlement], rows, owns, record, onSettled, type, name }: Family<Row>,
) {
  const { app } = standIn
  const { refused, toHandIn, review, sheets } = type === 15 ? forCustomers : forParties
  const find = (id: unknown, account: Account) =>
    rows.find((row) => same(row.id, id) && isSettling(row) && owns(row, account))

  // The same address takes the other steps of the record.
  app.put(resource, async (c, next) => {
    const { id, subtractionStatus, remark = '' } = await body<Row>(c)
    if (subtractionStatus === undefined) return next()
    const row = find(id, c.get('account'))
    if (!row) return refuse(c, '结算单不存在')
    if (row.subtractionStatus !== review.state || record(row, c.get('account')).userType !== review.side)
      return refuse(c, '当前状态不能操作')
    if (![review.agreed, '5'].includes(subtractionStatus)) return refuse(c, '参数错误')
    if (subtractionStatus === '5' && !remark) return refuse(c, '不通过原因不能为空')
    const isRefused = subtractionStatus === '5'
    Object.assign(row, { subtractionStatus: isRefused ? refused : subtractionStatus, isRefused, remark })
    return ok(c)
  })

  app.post(`${settlement}/getPdf`, async (c) => {
    const row = find((await body(c)).id, c.get('account'))
    if (!row) return refuse(c, '结算单不存在')
    const { subtractionList } = record(row)
    const deductions = subtractionList.map(
      ({ projectName, position, speciality, subtractionContent, subtractionAmount }) =>
        `${[projectName, position, speciality, subtractionContent].filter(Boolean).join('，')}：${subtractionAmount}`,
    )
    return data(
      c,
      documentOf('结算单', [name(row), ...deductions, `减项金额：${deductedFrom(subtractionList)}`]),
    )
  })

  app.post(`${settlement}/uploadPdf`, async (c) => {
    const { id, uploadFileUrl } = await body(c)
    const row = find(id, c.get('account'))
    const step = row && sheets[row.subtractionStatus]
    if (!step || record(row, c.get('account')).userType !== step.side) return refuse(c, '当前状态不能操作')
    if (!uploadFileUrl) return refuse(c, '结算单不能为空')
    Object.assign(row, { [step.sheet]: uploadFileUrl, subtractionStatus: step.next })
    if (step.next === '8') {
      row.settledTime = now()
      onSettled(row)
    }
    return ok(c)
  })

  const approvals = approvalCalls<Row>(standIn, settlement, {
    type,
    rows,
    name,
    id: 'id' as keyof Row & string,
    shown: (row) => record(row),
    chain: ['area', 'region', 'deputy_manager'],
    mayOffer: (row, account) =>
      toHandIn.includes(row.subtractionStatus) && owns(row, account) && record(row, account).userType === '1',
    onTurn: (row, turn) => void Object.assign(row, { subtractionStatus: String(turn), isRefused: false }),
    onApproved: (row) => void (row.subtractionStatus = '4'),
    onRefused(row, reason) {
      row.subtractionStatus = refused
      // The group reads it in its review. With a customer's settlement that form is the customer's own.
      if (review.side === '1') Object.assign(row, { isRefused: true, remark: reason })
    },
    onRevoked: (row) => void (row.subtractionStatus = '0'),
  })
  const answers: Record<string, Record<string, string>> = {
    1: { area: '0' },
    2: { area: '1', region: '0' },
    3: { area: '1', region: '1', deputy_manager: '0' },
  }
  for (const row of rows) {
    const given = answers[row.subtractionStatus]
    if (given) approvals.sample(row, '2026-12-22 11:25:00', given)
  }
}

const deductions: Omit<Deduction, 'projectId' | 'projectName'>[] = [
  {
    position: '西侧走廊',
    speciality: '装饰装修',
    subtractionContent: '踢脚线少做 12 米',
    subtractionAmount: 840,
  },
  {
    position: '配电间',
    speciality: '强电',
    subtractionContent: '照明回路少一路',
    subtractionAmount: 1260.5,
  },
  {
    position: '茶水间',
    speciality: '给排水',
    subtractionContent: '水槽沿用原有',
    subtractionAmount: 650,
  },
]

/** A settlement of the sample data, with what it holds in its state; the sheets come in the order of its kind. */
export function sampleSettlement(
  subtractionStatus: string,
  { projectId, projectName, projectType, endTime }: Project,
  kind: 'customer' | 'party',
): Settlement {
  if (!subtractionStatus) return unsettled()
  const sheets: Record<string, Sheet[]> = {
    7: [kind === 'customer' ? 'xmzUploadFileUrl' : 'khUploadFileUrl'],
    8: ['xmzUploadFileUrl', 'khUploadFileUrl'],
  }
  const handedIn = (sheets[subtractionStatus] ?? []).map((sheet) => [sheet, '/files/sample/quotation.pdf'])
  const takenOff =
    projectType === '0'
      ? [{ ...deductions[0]!, subtractionAmount: 60.5 }]
      : deductions.slice(projectName.length % deductions.length)
  const isRefused = subtractionStatus === '5'
  return {
    ...unsettled(isRefused ? (kind === 'customer' ? forCustomers : forParties).refused : subtractionStatus),
    subtractionList: takenOff.map((deduction) => ({ projectId, projectName, ...deduction })),
    attachFileUrl: '/files/sample/case-corridor.svg,/files/sample/schedule.pdf',
    informationFileUrl: '/files/sample/material-form.pdf',
    isRefused,
    remark: isRefused ? '减项金额与现场不符' : '',
    ...(Object.fromEntries(handedIn) as Partial<Settlement>),
    ...(subtractionStatus === '8' && { settledTime: `${endTime} 16:20:00` }),
  }
}
