import type { Id } from '@/utils/path'
import { parseJson } from '@/utils/json'
import type { Fee } from './feeApi'

/** A risk, a quality or a safety rule that work is done under. All texts but the name are rich text. */
export interface ControlItem {
  name?: string
  /** Addresses joined with ",", as in the other two. */
  videoUrl?: string
  fileUrl?: string
  uploadFile?: string
  /** The work type that the item is for; it is for all without one. */
  busWorkManageId?: Id

  riskValue?: string
  possibleRisks?: string
  controlMeasures?: string
  riskParty?: string
  riskFrequency?: string
  nocontrolResult?: string
  technologicalProcess?: string
  constructionEquipment?: string
  constructionPoint?: string
  require?: string
  check?: string
  standard?: string
}

/** A document that comes with the material. */
export interface MaterialItem {
  name?: string
  fileUrl?: string
  /** What stands in its place since the work was put out to tender. */
  bidFileUrl?: string
  sort?: number
}

export interface MaterialBrand {
  professionType?: string
  categoryName?: string
  materialCode?: string
  materialName?: string
  brand?: string
  specification?: string
  unit?: string
  remark?: string
}

/** What is selected for a piece of work and travels with its project, its orders and the answers of the parties. */
export interface Selections {
  riskSelectList: ControlItem[]
  qualitySelectList: ControlItem[]
  materialSelectList: MaterialItem[]
  nkFeeList: Fee[]
  qelmaterialbrandList: MaterialBrand[]
  ehsSelectList: ControlItem[]
  constructionSelectList: { name?: string }[]
}

/** The selections of a record's JSON text; a list that is missing there is empty. */
export function readSelections(text?: string | null): Selections {
  const stored = parseJson<Partial<Selections>>(text, {})
  return {
    riskSelectList: stored.riskSelectList ?? [],
    qualitySelectList: stored.qualitySelectList ?? [],
    materialSelectList: stored.materialSelectList ?? [],
    nkFeeList: stored.nkFeeList ?? [],
    qelmaterialbrandList: stored.qelmaterialbrandList ?? [],
    ehsSelectList: stored.ehsSelectList ?? [],
    constructionSelectList: stored.constructionSelectList ?? [],
  }
}

/** What is selected for a project, from its draft. Where the cost tree has versions, its first one counts. */
export function readDraftSelections(text?: string | null): Selections {
  const own = readSelections(text)
  const { nkFeeListVoList } = parseJson<{ nkFeeListVoList?: Partial<Selections>[] }>(text, {})
  return { ...own, nkFeeList: nkFeeListVoList?.[0]?.nkFeeList ?? own.nkFeeList }
}
