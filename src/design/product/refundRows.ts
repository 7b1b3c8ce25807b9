import type { OpOrderSub } from '@/api/opOrderApi'
import type { OpSaleDetail } from '@/api/opSaleApi'

/** Something of an order that can be asked back: what its line is made of, or the line itself. */
interface RefundRow extends NonNullable<OpSaleDetail['detailVo']> {
  id: OpSaleDetail['orderSubDetailId']
  /** "1" a line, "2" a material of a customised one. */
  serviceType: string
  isChosen: boolean
}

export const refundRows = ({ orderSubDetailList }: OpOrderSub): RefundRow[] =>
  (orderSubDetailList ?? []).flatMap((line): RefundRow[] => {
    const start = { imgUrl: line.productBrandImgUrl, refundNumber: 0, isChosen: false }
    if (line.materialList?.length) {
      return line.materialList.map((material) => ({
        ...start,
        id: material.id,
        serviceType: '2',
        productName: material.materialBrand,
        materialName: material.materialName,
        model: material.materialModel,
        orderNumber: material.materialCount,
        saleCost: material.saleTotalPrice,
      }))
    }
    return [
      {
        ...start,
        id: line.id,
        serviceType: '1',
        productName: line.productName,
        materialName: line.productBrandDetailMaterialProductMaterialName,
        model: line.productBrandDetailModel,
        detailColor: line.productBrandDetailColor,
        orderNumber: line.orderNumber,
        saleCost: line.productBrandDetailSaleCost,
      },
    ]
  })
