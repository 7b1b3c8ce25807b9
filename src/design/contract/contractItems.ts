/*
 * Describes the fields of a contract as data: how each is entered, what it is called and which
 * contract types have it. emptyContract is derived from contractItems, so a field added there
 * starts as null too, next to the record's fields that no item shows. Instalments are kept apart
 * from the items: paymentMethod turns them into one JSON text, guided by the keys of
 * instalmentItems.
 */
import type { CtXySignContract, Instalment } from '@/api/ctXySignContractApi'
import { blank } from '@/utils/blank'

/**
 * Each value must stay a single character, because an item's types string sets them side by side:
 * "13" means types 1 and 3. A further type would also have to be added to the default "123" in
 * item and to the string of each narrower item that it shares.
 */
export const contractTypes = [
  { value: '1', text: '材料(设备)采购及安装合同' },
  { value: '2', text: '材料设备采购合同' },
  { value: '3', text: '分包合同模板&分包商施工合同' },
]

export interface ContractItem {
  /**
   * Bound to the record's keys, so that a misspelt field does not compile; emptyContract relies on
   * these names as its own keys.
   */
  field: keyof CtXySignContract & string
  label: string
  /** "long" is a text that may need several lines. */
  input: 'text' | 'long' | 'number' | 'date'
  /** The contract types that have it. */
  types: string
  /** What is said to be missing. */
  subject: string
}

/**
 * Without options an item is a short text that all three types have, and its label also serves as
 * its subject: item('code', '合同编号') gets input "text", types "123" and subject "合同编号".
 * replaceMaterials passes a subject of its own, which leaves out the unit "(天)" that its label
 * carries.
 */
const item = (
  field: ContractItem['field'],
  label: string,
  { input = 'text', types = '123', subject = label }: Partial<Omit<ContractItem, 'field' | 'label'>> = {},
): ContractItem => ({ field, label, input, types, subject })

/** What a contract says, besides its type and its instalments; what belongs together stands in one group. */
export const contractItems: ContractItem[][] = [
  [
    item('code', '合同编号'),
    item('partyA', '甲方', { input: 'long' }),
    item('partyB', '乙方', { input: 'long' }),
  ],
  [
    item('entryName', '项目名称', { input: 'long', types: '12' }),
    item('deliveryTime', '交货时间', { input: 'date', types: '12' }),
    item('deliveryLocation', '交货地点', { input: 'long', types: '12' }),
    item('installTime', '安装时间', { input: 'date', types: '1' }),
    item('projectName', '工程名称', { input: 'long', types: '3' }),
    item('projectAddress', '工程地址', { input: 'long', types: '3' }),
    item('projectStartTime', '开工日期', { input: 'date', types: '3' }),
    item('projectEndTime', '竣工日期', { input: 'date', types: '3' }),
    item('projectTotalDay', '工期总天数', { types: '3' }),
  ],
  [
    item('totalContractPriceNum', '合同总价', { input: 'number' }),
    item('upkeepManager', '维修主管', { types: '13' }),
    item('upkeepResponsiblePerson', '维修负责人', { types: '13' }),
    item('qualityGuaranteePeriod', '产品质量保质期', { input: 'number', types: '2' }),
    item('replaceMaterials', '更换材料(天)', { input: 'number', types: '2', subject: '更换材料' }),
    item('aProjectManager', '甲项目经理', { types: '3' }),
    item('bProjectManager', '乙项目经理', { types: '3' }),
    item('projectManagerPhone', '项目经理电话', { types: '3' }),
    item('projectManagerEmail', '项目经理邮箱', { types: '3' }),
  ],
  [
    item('bParentAddress', '乙方总部地址', { input: 'long' }),
    item('bLegalPerson', '乙方法人姓名'),
    item('bLegalPhone', '乙方法人手机'),
    item('bLegalEmail', '乙方法人电子邮件'),
    item('addressForService', '文件送达地址', { input: 'long' }),
    item('detailedAddress', '详细地址', { input: 'long' }),
    item('postalCode', '邮政编码'),
    item('recipientContactWay', '邮递接收人及联系方式', { input: 'long' }),
  ],
  [
    item('contractTime', '合同订立时间', { input: 'date' }),
    item('contractAddress', '合同订立地点', { input: 'long' }),
  ],
  [
    item('aRepresent', '甲方代表'),
    item('aAddress', '甲方地址', { input: 'long' }),
    item('aPostalCode', '甲方邮政编码', { types: '3' }),
    item('aTelephone', '甲方电话'),
    item('aFacsimile', '甲方传真'),
    item('aOpenBank', '甲方开户银行', { input: 'long' }),
    item('aBankAccount', '甲方银行账号'),
  ],
  [
    item('bRepresent', '乙方代表'),
    item('bAddress', '乙方地址', { input: 'long' }),
    item('bPostalCode', '乙方邮政编码', { subject: '乙方方邮政编码' }),
    item('bTelephone', '乙方电话'),
    item('bFacsimile', '乙方传真'),
    item('bOpenBank', '乙方开户银行', { input: 'long' }),
    item('bBankAccount', '乙方银行账号'),
  ],
]

/** A contract that names every field of its record, each without a value. */
export const emptyContract: Partial<CtXySignContract> = {
  ...Object.fromEntries(contractItems.flat().map(({ field }) => [field, null])),
  ...blank<CtXySignContract>()(
    `id ctXyOrderId type paymentMethod url totalContractPriceVar
    version delFlag createBy createTime updateBy updateTime`,
    null,
  ),
}

/**
 * These keys settle what paymentMethod stores and in which order; whatever else an instalment
 * holds is dropped. Empty text, the number 0 and undefined are all stored as null: from stages "1"
 * and money 0 come stages "1" and null for the other four. The text "0" is kept, since it is not
 * falsy.
 */
export const instalmentItems = {
  stages: '付款分期',
  condition: '付款条件',
  money: '付款金额',
  proportion: '付款比例',
  accumulateProportion: '累计付款比例',
} as const

/** The instalments as the contract holds them. */
export const paymentMethod = (instalments: Instalment[]) =>
  JSON.stringify(
    instalments.map((instalment) =>
      Object.fromEntries(
        Object.keys(instalmentItems).map((field) => [field, instalment[field as keyof Instalment] || null]),
      ),
    ),
  )
