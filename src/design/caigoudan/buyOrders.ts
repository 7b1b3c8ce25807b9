import type { BuyOrder } from '@/api/buyOrderApi'
import type { Lines } from '@/components/FieldLines.vue'
import { toCents } from '@/utils/format'

/** The filters of every list of purchase orders. */
export const orderFilters = { code: '', projectCode: '', projectName: '' }

/** The others serve a won bid, and run by slightly other rules. */
export const isFromProject = ({ source }: BuyOrder) => sameCode(source, 1)

/** The papers that came with the goods. */
export const paperLines: Lines<BuyOrder> = {
  '送货单：': { value: 'fhShdFile', as: 'files' },
  '材料证明文件：': { value: 'fhClzmFiles', as: 'files' },
  '配送费文件：': { value: 'deliveryFeeFiles', as: 'files' },
}
export const shipmentLines: Lines<BuyOrder> = {
  ...paperLines,
  '配送费：': ({ deliveryFee }) => rounding(deliveryFee),
}

/** A tax rate as it counts: in whole percent. */
export const countedRate = (rate: unknown) => toCents(Number.parseFloat(String(rate)))

/** A price with its tax; nothing while one of them is no number. */
export function taxed(price: unknown, rate: unknown): string {
  const total = toCents(Number.parseFloat(String(price)) * (1 + countedRate(rate)))
  if (Number.isNaN(total)) return ''
  return total ? total.toFixed(2) : '0'
}
