import { getProviderList, getSupplierlist, getWorkerlist, type OfferedPartner } from '@/api/bidOrderApi'
import type { BidParty } from '@/api/bidOrderSubApi'
import { selectServicecategory } from '@/api/serviceCategoryApi'
import { listAllBusworkmanage } from '@/api/workManageApi'
import type { Lines } from '@/components/FieldLines.vue'
import { companies } from '@/design/registaudit/registration'
import { partyNames } from '@/utils/partyNames'
import type { Id } from '@/utils/path'

/** "1" a service provider, "2" a supplier, "3" a worker. */
export type PartyType = '1' | '2' | '3'

/** A partner with the name of its service category or work type. */
type NamedPartner = OfferedPartner & { trade?: string }

interface PartyKind {
  find: typeof getProviderList
  id: 'serviceId' | 'supplierId' | 'workerId'
  name: 'companyName' | 'workerName'
  nameLabel: string
  /** The field that holds the id of a trade, and the names of all trades. */
  trade: 'type1' | 'workType'
  trades: () => Promise<{ id: Id; name?: string }[]>
  lines: Lines<NamedPartner>
}

const categoriesOf = (roleType: PartyType) => async () => {
  const { data: categories } = await selectServicecategory({ roleType })
  return (categories ?? []).map(({ categoryId, categoryName }) => ({ id: categoryId, name: categoryName }))
}

const yearBox: Record<string, string> = { 0: '否', 1: '是' }

const company: Lines<NamedPartner> = {
  '服务类型:': 'trade',
  '公司:': ({ belongCompany }) =>
    Object.entries(companies)
      .filter(([code]) => belongCompany?.split(',').includes(code))
      .map(([, name]) => name)
      .join(' '),
  '是否年框:': (partner) => yearBox[partner.yearBox ?? ''],
}
const scores: Lines<NamedPartner> = {
  '积分:': ({ integralScore }) => rounding(integralScore),
  '信用分:': ({ creditScore }) => rounding(creditScore),
  '综合服务分:': ({ integratedServiceScore }) => rounding(integratedServiceScore),
}

/** What tells the kinds of partners apart where work is handed to them. */
export const partyKinds: Record<PartyType, PartyKind> = {
  1: {
    find: getProviderList,
    id: 'serviceId',
    name: 'companyName',
    nameLabel: '企业名称',
    trade: 'type1',
    trades: categoriesOf('1'),
    lines: { ...company, '联系人:': 'baileeName', '联系方式:': 'baileePhone', ...scores },
  },
  2: {
    find: getSupplierlist,
    id: 'supplierId',
    name: 'companyName',
    nameLabel: '企业名称',
    trade: 'type1',
    trades: categoriesOf('2'),
    lines: { ...company, ...scores },
  },
  3: {
    find: getWorkerlist,
    id: 'workerId',
    name: 'workerName',
    nameLabel: '师傅姓名',
    trade: 'workType',
    trades: async () => (await listAllBusworkmanage()).rows,
    lines: { '工种:': 'trade', '手机号:': 'phone', ...scores },
  },
}

/** The choice between them. */
export const partyTypes = Object.entries(partyNames).map(([value, text]) => ({
  value: value as PartyType,
  text,
}))

/** A partner as an order lists it among its parties. */
export function toPartyRow(type: PartyType, partner: NamedPartner): BidParty {
  const { id, name } = partyKinds[type]
  const isWorker = type === '3'
  return {
    type,
    typeId: partner[id],
    zbdx: partner[name],
    lb: isWorker ? partner.trade : partyNames[type],
    lxr: isWorker ? partner.workerName : partner.baileeName,
    lxdh: isWorker ? partner.phone : partner.baileePhone,
    xyf: partner.busUserExtend?.creditScore,
    zhf: partner.busUserExtend?.integratedServiceScore,
    zq: partner.zhangqi,
  }
}

/** How an order for a project's work shows its party. */
export const partyLines: Lines<BidParty> = {
  '下游名称:': { value: 'zbdx', heading: true },
  '类别/工种:': 'lb',
  '联系人:': 'lxr',
  '联系电话:': 'lxdh',
  '信用分:': 'xyf',
  '综合分:': 'zhf',
  '账期:': 'zq',
}
