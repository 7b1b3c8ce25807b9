import type { Component } from 'vue'

/**
 * How each type of approval is shown and decided, by its code: an `ApprovalFrame` with the record's blocks. It gets the
 * `approval`, whose `attach` is the record as it was handed in.
 */
export const approvalCards: Partial<Record<string, () => Promise<{ default: Component }>>> = {
  19: () => import('./zhangqi.vue'),
  25: () => import('./busCustomerShopCart.vue'),
}
