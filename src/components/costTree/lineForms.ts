/*
 * Describes as plain data the form for each kind of line from 1 to 6; kind 7 has none, so a lookup
 * in lineForms can give undefined. A form joins the starting values, the fields in their order and
 * the one number that must not be 0. The number fields bear the names that priceLine in lines.ts
 * reads and writes, and those it works out carry neither a step nor a placeholder.
 */
import type { FeeLine } from '@/api/feeApi'
import type { Kind } from './lines'

/** The dictionaries that the fields below offer. */
export const lineDicts = [
  'qel_material_material_type',
  'qel_material_type',
  'qv_surface_material_type',
] as const

/** A field of the form in which a line is written; one with a label and a name alone shows a result. */
interface LineField {
  label: string
  name: keyof FeeLine
  /** Makes it a text, of so many rows. */
  placeholder?: string
  rows?: number
  /** Makes it a number. */
  step?: 1 | 0.01
  /** Makes it a choice. */
  dict?: (typeof lineDicts)[number]
  /**
   * Set for the remark of the item form alone; the remarks of the other kinds do not have it.
   */
  optional?: true
}

interface LineForm {
  /** What a new line begins with. */
  start: FeeLine
  fields: LineField[]
  /** The number that must not be 0. */
  needs: { name: 'price' | 'totalPrice'; refusal: string }
}

/**
 * Always sets a placeholder, which is what marks a field as text, so numbers and results are
 * written as plain objects instead. text('品牌', 'brand') gives one row with the placeholder 请输入品牌.
 */
const text = (label: string, name: keyof FeeLine, rows = 1, placeholder = `请输入${label}`): LineField => ({
  label,
  name,
  rows,
  placeholder,
})
const content = (label: string, name: keyof FeeLine) => text(label, name, 1, '请输入内容')

/**
 * A total is price times quantity, so refusing 0 here catches a missing price and a missing
 * quantity alike. Without "as const" the name would widen to string and no longer fit LineForm.
 */
const priced = { name: 'totalPrice', refusal: '合价不能为0' } as const

/**
 * Spread into the forms of kinds 4, 5 and 6, which thus share these very objects. The total has no
 * step because it follows from the two above: 3 at 12.5 makes 37.5.
 */
const quantityAndPrice: LineField[] = [
  { label: '数量', name: 'num', step: 1 },
  { label: '不含税单价', name: 'unitPrice', step: 0.01 },
  { label: '不含税总价', name: 'totalPrice' },
]

/**
 * Kinds 1 and 3 share this one object, so a new line must be a copy of start, or the next one
 * would begin with its values. Items keep their numbers in count and price, where the other kinds
 * use num and a unit price of another name.
 */
const itemForm: LineForm = {
  start: { count: 1, price: 0, totalPrice: 0 },
  needs: { name: 'price', refusal: '单价不能为0' },
  fields: [
    content('项名称', 'itemName'),
    content('单位', 'unit'),
    { label: '数量', name: 'count', step: 1 },
    { label: '单价', name: 'price', step: 0.01 },
    { label: '总价', name: 'totalPrice' },
    { ...text('备注', 'remark', 5), optional: true },
    { label: '排序', name: 'sort', step: 1 },
  ],
}

/** How a partner writes a line of each kind. */
export const lineForms: Partial<Record<Kind, LineForm>> = {
  1: itemForm,
  2: {
    start: {
      mainMaterialPrice: 0,
      assistMaterialPrice: 0,
      laborUnitPrice: 0,
      comprehensiveUnitPrice: 0,
      num: 1,
      totalPrice: 0,
    },
    needs: priced,
    fields: [
      content('专业', 'professionLabel'),
      content('科目编号', 'subjectNo'),
      content('科目名称', 'subjectName'),
      content('产品名称', 'productName'),
      content('公司', 'companyName'),
      text('计算规则', 'computeRule', 2),
      text('品牌系列', 'brand'),
      text('规格/型号', 'specification'),
      text('工作内容', 'jobContent', 2),
      text('单位', 'unit'),
      { label: '主材单价', name: 'mainMaterialPrice', step: 0.01 },
      { label: '辅材单价', name: 'assistMaterialPrice', step: 0.01 },
      { label: '人工单价', name: 'laborUnitPrice', step: 0.01 },
      { label: '综合单价', name: 'comprehensiveUnitPrice' },
      { label: '数量', name: 'num', step: 1 },
      { label: '合价', name: 'totalPrice' },
      text('服务商', 'remark'),
    ],
  },
  3: itemForm,
  4: {
    start: {
      materialTypeLabel: '',
      type: '',
      typeLabel: '',
      professionType: '',
      professionLabel: '',
      num: 1,
      unitPrice: 0,
      totalPrice: 0,
    },
    needs: priced,
    fields: [
      { label: '材料(层)类型', name: 'materialTypeLabel', dict: 'qel_material_material_type' },
      { label: '材料库类型', name: 'type', dict: 'qel_material_type' },
      text('专业', 'professionTypeLabel'),
      text('品类', 'categoryName'),
      text('物料编码', 'materialCode'),
      text('物料名称', 'materialName'),
      text('品牌', 'brand'),
      text('规格型号', 'specification'),
      text('单位', 'unit'),
      text('备注', 'remark'),
      ...quantityAndPrice,
    ],
  },
  5: {
    start: { dataId: '', type: '', typeLabel: '' },
    needs: priced,
    fields: [
      { label: '材料类型', name: 'type', dict: 'qv_surface_material_type' },
      text('品类', 'categoryName'),
      text('物料编码', 'materialCode'),
      text('物料名称', 'materialName'),
      text('品牌', 'brand'),
      text('规格型号', 'specification'),
      text('单位', 'unit'),
      text('备注', 'remark', 5),
      ...quantityAndPrice,
    ],
  },
  6: {
    start: { dataId: '', type: '', typeLabel: '' },
    needs: priced,
    fields: [
      { label: '材料类型', name: 'type', dict: 'qv_surface_material_type' },
      text('产品名称', 'productName'),
      text('协议', 'protocol', 5),
      text('软件', 'software'),
      text('厂商', 'manufacturer'),
      text('品牌', 'brand'),
      text('型号', 'model'),
      text('单位', 'unit'),
      text('备注', 'remark', 5),
      ...quantityAndPrice,
    ],
  },
}
