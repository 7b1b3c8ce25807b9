import type { Component } from 'vue'

/**
 * How each type of approval is shown and decided, by its code: an `ApprovalFrame` with the record's blocks. It gets the
 * `approval`, whose `attach` is the record as it was handed in.
 */
export const approvalCards: Partial<Record<string, () => Promise<{ default: Component }>>> = {
  1: () => import('./busProject.vue'),
  3: () => import('./opServiceFrom.vue'),
  4: () => import('./busNodeProject.vue'),
  5: () => import('./bidOrder.vue'),
  6: () => import('./bidOrderSub.vue'),
  7: () => import('./bidOrderSub.vue'),
  8: () => import('./busProject.vue'),
  9: () => import('./busNodeProject.vue'),
  10: () => import('./buyOrder.vue'),
  11: () => import('./ctXyOrderAccountYuejie.vue'),
  12: () => import('./ctXyOrderAccountHeTong.vue'),
  13: () => import('./busProjectChange.vue'),
  14: () => import('./opOrder.vue'),
  15: () => import('./ctOrderSubtraction.vue'),
  16: () => import('./ctOrderSubtraction.vue'),
  17: () => import('./ctOrderYuejieSubtraction.vue'),
  18: () => import('./busProjectCap.vue'),
  19: () => import('./zhangqi.vue'),
  20: () => import('./opOrderProductProcurement.vue'),
  21: () => import('./opOrderProcurementContract.vue'),
  22: () => import('./busProjectSh.vue'),
  23: () => import('./ctXyOrder.vue'),
  24: () => import('./busDesignOrderAccount.vue'),
  25: () => import('./busCustomerShopCart.vue'),
  26: () => import('./opOrderPenaltyBill.vue'),
  27: () => import('./opOrderPenaltyBill.vue'),
  28: () => import('./bidOrderDispatchWb.vue'),
}
