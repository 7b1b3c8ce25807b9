import type { PenaltyBill } from '@/api/opOrderPenaltyBillApi'
import type { Lines } from '@/components/FieldLines.vue'
import { placeOf } from '@/utils/addressName'

/** The order that a bill is for, and who answers for it on the platform. */
export const orderLines = (phone: string): Lines<PenaltyBill> => ({
  '服务地址:': placeOf,
  '联系人:': 'customerContactsName',
  [phone]: 'customerContactsPhone',
  '订单金额:': ({ orderPrice }) => rounding(orderPrice),
  '下单时间:': 'createdTime',
  '平台联系人:': 'platformName',
  '平台联系电话:': 'platformPhone',
})
