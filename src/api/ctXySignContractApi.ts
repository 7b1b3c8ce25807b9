import type { Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'
import type { Bookkeeping } from './bookkeeping'
import { pdfSet } from './pdfSet'
import { recordSet } from './recordSet'

type ContractTerm =
  | 'code'
  | 'partyA'
  | 'partyB'
  | 'entryName'
  | 'deliveryTime'
  | 'deliveryLocation'
  | 'installTime'
  | 'projectName'
  | 'projectAddress'
  | 'projectStartTime'
  | 'projectEndTime'
  | 'projectTotalDay'
  | 'totalContractPriceNum'
  | 'upkeepManager'
  | 'upkeepResponsiblePerson'
  | 'qualityGuaranteePeriod'
  | 'replaceMaterials'
  | 'aProjectManager'
  | 'bProjectManager'
  | 'projectManagerPhone'
  | 'projectManagerEmail'
  | 'bParentAddress'
  | 'bLegalPerson'
  | 'bLegalPhone'
  | 'bLegalEmail'
  | 'addressForService'
  | 'detailedAddress'
  | 'postalCode'
  | 'recipientContactWay'
  | 'contractTime'
  | 'contractAddress'
  | `${'a' | 'b'}${'Represent' | 'Address' | 'PostalCode' | 'Telephone' | 'Facsimile' | 'OpenBank' | 'BankAccount'}`

/** A payment that is due at a stage of the work. */
export interface Instalment {
  stages?: string
  condition?: string
  money?: number | string
  proportion?: number | string
  accumulateProportion?: number | string
}

/** The written contract of a downstream order. */
export interface CtXySignContract extends Partial<Record<ContractTerm, string | number>>, Bookkeeping {
  id: Id
  ctXyOrderId?: Id
  /** "1" goods with installation, "2" goods, "3" subcontracted work. */
  type?: string
  /** The instalments as a JSON text. */
  paymentMethod?: string
  /** The address of its document. */
  url?: string
  totalContractPriceVar?: string
}

export const { listCtxysigncontract, getCtxysigncontract, updateCtxysigncontract, delCtxysigncontract } =
  recordSet<CtXySignContract>()('/contract/ctxysigncontract', 'Ctxysigncontract')
/** Answers the stored contract with the address of its document. */
export const addCtxysigncontract = (contract: Partial<CtXySignContract>) =>
  request<Reply<{ id: Id; url: string }>>({
    url: '/contract/ctxysigncontract',
    method: 'post',
    data: contract,
  })
export const { getPdf } = pdfSet('/contract/ctxysigncontract')
