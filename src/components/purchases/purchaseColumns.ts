import type { PurchaseLine } from '@/api/buyOrderApi'

type Columns = Record<string, keyof PurchaseLine>

export const priceColumns: Columns = {
  不含税单价: 'unitPrice',
  税率: 'taxRate',
  含税单价: 'taxUnitPrice',
  不含税总价: 'totalPrice',
  含税总价: 'taxTotalPrice',
}

/** Of materials, and of those of the base layer. */
export const materialColumns: Columns = {
  物料名称: 'materialName',
  品牌: 'brand',
  规格型号: 'specification',
  单位: 'unit',
  备注: 'remark',
  数量: 'num',
}

/** Of the surface layer. */
export const productColumns: Columns = {
  产品名称: 'productName',
  协议: 'protocol',
  软件: 'software',
  厂商: 'manufacturer',
  品牌: 'brand',
  型号: 'model',
  单位: 'unit',
  备注: 'remark',
  数量: 'num',
}
