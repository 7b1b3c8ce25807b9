/*
 * Gathers in one table what differs between the kinds of bills, so that code for their steps can
 * work from a kind's name. billKind turns the name into its entry, which holds the requests to
 * read, change and submit the bill, the record to send with an invoice, and the wording. The
 * entries share blankBill and words and lay their own fields or states over them.
 */
import type { Candidates } from '@/api/approvalSets'
import * as partyBills from '@/api/ctXyOrderAccountHeTongApi'
import type { CtXyOrderAccountHeTong, OwedBill } from '@/api/ctXyOrderAccountHeTongApi'
import * as designerBills from '@/api/designOrderAccountApi'
import type { DesignOrderAccount } from '@/api/designOrderAccountApi'
import * as statements from '@/api/yuejieApi'
import type { Yuejie } from '@/api/yuejieApi'
import { partnerRoles } from '@/store/user'
import { blank } from '@/utils/blank'
import type { Id } from '@/utils/path'
import type { Reply } from '@/utils/request'

/**
 * Every entry of billKinds is checked against this shape by satisfies, while its keys stay known
 * for BillKindName.
 */
interface BillKind {
  /** Where the screens of its steps lie. */
  folder: 'design/contract/ctxyorderaccounthetong' | 'design/contract/yuejie' | 'design/designorderaccount'
  get: (id: Id) => Promise<Reply<OwedBill>>
  update: (bill: Partial<OwedBill>) => Promise<unknown>
  getApproveUserList: (id: Id) => Promise<Candidates>
  offerApproval: (submission: { id: Id; userId: Id }) => Promise<unknown>
  /** What goes out with the invoice: the whole record, empty but for what the step sets. */
  blank: Partial<OwedBill>
  /** The state that the invoice leads to. */
  invoiced: '4' | '7'
  confirmText: string
  vouchersText: string
  /** Who reads these words in place of the states; "审核中" for a state without. */
  outsiders: string[]
  /**
   * Keyed by the bill's state. An instalment bill whose invoice has led to state 7 finds no entry
   * here, so its outsiders read "审核中".
   */
  words: Record<string, string>
  /** The states that staff read by another word than the dictionary's. */
  staffWords?: Record<string, string>
}

/**
 * The fields that all kinds have in common. It is spread first, so what an entry sets afterwards
 * wins: a designer's bill ends up with status and approveStatus "0" instead of null, while the
 * other kinds keep null in both.
 */
const blankBill = blank<OwedBill>()(
  `id status approveStatus projectTeamSysUserId projectTeamConfirmTime heyueSysUserId
  heyueInvoiceUploadTime heyueInvoiceUrl financePayTime financePayMoney financePayMoneyCertificateUrl
  version delFlag createBy createTime updateBy updateTime`,
  null,
)

/**
 * States that read alike for the outsiders of every kind; a change here reaches all of them.
 * Number keys become text in an object, so a state held as "5" finds its word as well.
 */
const words = { 0: '待申请', 5: '财务已确认付款' }
/**
 * Goes into both words and staffWords of the designers' bills, so that designers and staff read
 * the same text for state 3. The other kinds have no word for that state.
 */
const toInvoice = { 3: '待设计师上传发票' }

/** The bills that the platform pays: a contract's instalments, monthly statements, designers' bills. */
const billKinds = {
  contract: {
    folder: 'design/contract/ctxyorderaccounthetong',
    get: partyBills.getCtxyorderaccounthetong,
    update: partyBills.updateCtxyorderaccounthetong,
    getApproveUserList: partyBills.getApproveUserList,
    offerApproval: partyBills.offerApproval,
    blank: {
      ...blankBill,
      ...blank<CtXyOrderAccountHeTong>()(
        `ctXyOrderId ctXyOrderPaymentId contractId contractAmount contractPaymentId contractPaymentNo
        contractPaymentExplain scontractPaymentCale scontractPaymentMoney`,
        null,
      ),
    },
    invoiced: '7',
    confirmText: '确定',
    vouchersText: '凭证',
    outsiders: partnerRoles,
    words,
  },
  month: {
    folder: 'design/contract/yuejie',
    get: statements.getYuejie,
    update: statements.updateYuejie,
    getApproveUserList: statements.getApproveUserList,
    offerApproval: statements.offerApproval,
    blank: {
      ...blankBill,
      ...blank<Yuejie>()(
        `type typeId code applyTime settleMoney ctXyOrderYuejieIds projectDirectorId
        projectDirectorName projectDirectorPhone payType contractPaymentOrderids`,
        null,
      ),
    },
    invoiced: '7',
    confirmText: '确定',
    vouchersText: '付款凭证',
    outsiders: partnerRoles,
    words: { ...words, 6: '审核不通过' },
  },
  design: {
    folder: 'design/designorderaccount',
    get: designerBills.getDesignorderaccount,
    update: designerBills.updateDesignorderaccount,
    getApproveUserList: designerBills.getApproveUserList,
    offerApproval: designerBills.offerApproval,
    blank: {
      ...blankBill,
      ...blank<DesignOrderAccount>()(
        `typeId code applyTime settleMoney designOrderIds projectTeamId projectTeamName
        projectContactId projectContactName projectContactTel projectTeamLatestPayTime`,
        null,
      ),
      status: '0',
      approveStatus: '0',
    },
    invoiced: '4',
    confirmText: '确认',
    vouchersText: '付款凭证',
    outsiders: ['design'],
    words: { ...words, ...toInvoice, 6: '审核不通过' },
    staffWords: toInvoice,
  },
} satisfies Record<string, BillKind>

/**
 * Follows the keys of the table: a new entry there extends the names by itself.
 */
export type BillKindName = keyof typeof billKinds
/**
 * The declared return type matters: staffWords stands in one entry only, and as a BillKind it can
 * be read from any, undefined where it is not set. The entry itself is returned, not a copy, so
 * its blank has to be copied before anything is filled in, or later bills would start with those
 * values.
 */
export const billKind = (name: BillKindName): BillKind => billKinds[name]
