import { defineComponent, h, type PropType } from 'vue'
import type { Fee } from '@/api/feeApi'
import CostTree from './CostTree.vue'
import { variants, type Variant } from './variants'

interface Props {
  /** The tree's nodes. It works on this very list, whose first node's price is the total. */
  nkFeeList?: Fee[]
}

type Events = {
  /** After every choice or change, with the list that was handed in. */
  nkOk: (list: Fee[]) => void
}

const tree = (variant: Variant) =>
  defineComponent<Props, Events>((props) => () => h(CostTree, { nkFeeList: props.nkFeeList, variant }), {
    props: { nkFeeList: Array as PropType<Fee[]> },
  })

export const NkPurchase = tree(variants.purchase)
export const NkBid = tree(variants.bid)
export const NkSubOrder = tree(variants.subOrder)
export const Nk2Bid = tree(variants.bidRead)
export const Nk2SubOrder = tree(variants.subOrderRead)
export const NkApproval = tree(variants.approval)
export const NkCost = tree(variants.costChange)
export const NkCompletionCost = tree(variants.completionCost)
