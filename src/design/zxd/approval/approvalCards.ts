import type { Component } from 'vue'

/**
 * How each type of approval is shown and decided, by its code: an `ApprovalFrame` with the record's blocks. It gets the
 * `approval`, whose `attach` is the record as it was handed in.
 */
export const approvalCards: Partial<Record<string, () => Promise<{ default: Component }>>> = {
  1: () => import('./busProject.vue'),
  4: () => import('./busNodeProject.vue'),
  5: () => import('./bidOrder.vue'),
  6: () => import('./bidOrderSub.vue'),
  7: () => import('./bidOrderSub.vue'),
  8: () => import('./busProject.vue'),
  9: () => import('./busNodeProject.vue'),
  13: () => import('./busProjectChange.vue'),
  18: () => import('./busProjectCap.vue'),
  19: () => import('./zhangqi.vue'),
  22: () => import('./busProjectSh.vue'),
  25: () => import('./busCustomerShopCart.vue'),
  28: () => import('./bidOrderDispatchWb.vue'),
}
