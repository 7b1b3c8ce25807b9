import { serviceOrderList, type ProductQuota } from '@/api/productQuotaApi'
import type { QuoteLine } from '@/api/serviceOrderItemApi'
import {
  listBuscompany,
  listBuscompanyAndDept,
  serviceOrderList2,
  serviceOrderList3,
  type Quota,
} from '@/api/serviceWorkflowApi'
import type { DictData } from '@/composables/useDict'
import type { Paged } from '@/utils/request'
import { priced } from './quoteLines'

/** A library of priced subjects, whose rows become lines of a quote. */
export interface QuotaLibrary<Row> {
  title: string
  rows: (query: object) => Promise<Paged<Row>>
  companies: typeof listBuscompanyAndDept
  /** The dictionaries of the rows' `type`, which makes the tabs, and of their `professionType`. */
  types?: string
  professions?: string
  /** Whether the rows can be searched by profession. */
  byProfession?: boolean
  /** The text filters and the shown fields of a row, by their labels. */
  search: Record<string, keyof Row & string>
  columns: Record<string, keyof Row & string>
  /** The labels by which a row is chosen: what it is, and what it costs. The others unfold. */
  brief: { heading: string; facts: string[]; price: string[] }
  /** The quote line that a row makes. */
  line: (row: Row, professions: DictData[]) => Partial<QuoteLine>
}

export const productLibrary: QuotaLibrary<ProductQuota> = {
  title: '产品定额库',
  rows: serviceOrderList,
  companies: listBuscompany,
  types: 'bus_product_quota_type',
  search: { 产品货号: 'no', 产品名称: 'name' },
  columns: {
    公司: 'companyId',
    类型: 'type',
    产品货号: 'no',
    产品名称: 'name',
    产吕材料: 'material',
    起订量要求: 'startOrderNum',
    '品牌/型号': 'brand',
    单位: 'unit',
    工程量: 'num',
    主材价格: 'mainMaterialPrice',
    辅材价格: 'assistMaterialPrice',
    安装费: 'installPrice',
    综合单价: 'comprehensiveUnitPrice',
    合价: 'totalPrice',
    对外主材价格: 'mainMaterialPrice2',
    对外辅材价格: 'assistMaterialPrice2',
    对外安装费: 'installPrice2',
    对外综合单价: 'comprehensiveUnitPrice2',
    对外合价: 'totalPrice2',
    备注: 'remark',
    状态: 'status',
  },
  brief: {
    heading: '产品名称',
    facts: ['公司', '产品货号', '品牌/型号'],
    price: ['综合单价', '对外综合单价'],
  },
  line: (row) => ({
    sourceType: 1,
    mmaterialId: row.id,
    professionType: 'cp',
    professionLabel: '产品',
    materialNo: row.no,
    materialName: row.name,
    productName: row.material,
    // The library holds brand and model in one text.
    materialBrand: row.brand,
    materialModel: row.brand,
    computeRule: row.startOrderNum,
    unit: row.unit,
    ...priced({
      materialCount: 1,
      price: row.mainMaterialPrice,
      auxiliaryPrice: row.assistMaterialPrice,
      artificialPrice: row.installPrice,
      salePrice: row.mainMaterialPrice2,
      saleAuxiliaryPrice: row.assistMaterialPrice2,
      saleArtificialPrice: row.installPrice2,
    }),
  }),
}

/** A subject of the region's or the customers' library is sold at its cost. */
const subjectLine = (row: Quota, professions: DictData[]) => ({
  mmaterialId: row.id,
  professionType: row.professionType,
  professionLabel: selectDictLabel(professions, row.professionType) || (row.professionType ?? ''),
  materialNo: row.subjectNo,
  materialName: row.subjectName,
  productName: row.productName,
  materialBrand: row.brand,
  materialModel: row.specification,
  computeRule: row.computeRule,
  unit: row.unit,
  ...priced({
    materialCount: 1,
    price: row.mainMaterialPrice,
    auxiliaryPrice: row.assistMaterialPrice,
    artificialPrice: row.laborUnitPrice,
    salePrice: row.mainMaterialPrice,
    saleAuxiliaryPrice: row.assistMaterialPrice,
    saleArtificialPrice: row.laborUnitPrice,
  }),
})

const subject = { 科目编号: 'subjectNo', 科目名称: 'subjectName', 产品名称: 'productName' } as const
const work = {
  计算规则: 'computeRule',
  品牌系列: 'brand',
  '规格/型号': 'specification',
  工作内容: 'jobContent',
  单位: 'unit',
} as const
const prices = {
  主材单价: 'mainMaterialPrice',
  辅材单价: 'assistMaterialPrice',
  人工单价: 'laborUnitPrice',
  综合单价: 'comprehensiveUnitPrice',
  数量: 'num',
  合价: 'totalPrice',
} as const

const brief = { heading: '产品名称', facts: ['公司', '科目名称', '规格/型号'], price: ['综合单价', '单位'] }

export const regionLibrary: QuotaLibrary<Quota> = {
  title: '大区定额库',
  rows: serviceOrderList2,
  companies: listBuscompanyAndDept,
  types: 'bus_provider_quota_type',
  professions: 'bus_provider_quota_profession_type',
  search: subject,
  columns: { 专业: 'professionType', ...subject, 公司: 'companyId', ...work, 状态: 'status', ...prices },
  brief,
  line: (row, professions) => ({ sourceType: 2, ...subjectLine(row, professions) }),
}

export const customerLibrary: QuotaLibrary<Quota> = {
  title: '客户年框定额库',
  rows: serviceOrderList3,
  companies: listBuscompany,
  professions: 'bus_customer_quota_profession_type',
  byProfession: true,
  search: subject,
  columns: {
    公司: 'companyId',
    专业: 'professionType',
    ...subject,
    ...work,
    备注: 'remark',
    客户: 'customerNameList',
    ...prices,
  },
  brief,
  line: (row, professions) => ({ sourceType: 3, ...subjectLine(row, professions) }),
}
