import type { StandIn } from '../standIn'
import { addressCalls, createAddresses } from './addresses'
import { createEvaluations, createInvoices, createSales } from './afterPurchase'
import { afterPurchaseCalls } from './afterPurchaseCalls'
import { allocationCalls } from './allocation'
import { cartCalls, createCart } from './cart'
import { cartQuoteCalls, createCartOrders } from './cartQuotes'
import { confirmationCalls } from './confirmation'
import { favouriteCalls } from './favourites'
import { orderApprovalCalls } from './orderApprovals'
import { orderCalls } from './orderCalls'
import { orderSigningCalls } from './orderSigning'
import { orderingCalls } from './ordering'
import { createOrders, createSubOrders } from './orders'
import { paymentCalls } from './payments'
import { productApprovalCalls } from './productApprovals'
import { createProducts, createPromotions, productCalls } from './products'
import { refundCalls } from './refunds'
import { createRecommendations, recommendationCalls } from './recommendations'
import { searchCalls, type Search } from './searches'
import { sheetCalls } from './sheets'
import { shoppingCalls } from './shopping'

/**
 * Derived from createMall, so a store added there is part of the type at once.
 */
export type Mall = ReturnType<typeof createMall>

export function createMall() {
  // Made first because promotions, cart orders and sub-orders are built from this same list.
  const products = createProducts()
  // Change these lists in place rather than assign new ones: the approvals are given the order
  // lists once, at registration, and recognise an order by identity.
  return {
    products,
    promotions: createPromotions(products),
    favourites: new Set<string>(),
    searches: [] as Search[],
    addresses: createAddresses(),
    cart: createCart(),
    /** What customers have asked to be priced in their cart. */
    cartOrders: createCartOrders(products),
    orders: createOrders(),
    subOrders: createSubOrders(products),
    sales: createSales(),
    invoices: createInvoices(),
    evaluations: createEvaluations(),
    recommendations: createRecommendations(),
  }
}

export function addMall(standIn: StandIn) {
  productCalls(standIn)
  addressCalls(standIn)
  cartCalls(standIn)
  shoppingCalls(standIn)
  favouriteCalls(standIn)
  searchCalls(standIn)
  cartQuoteCalls(standIn)
  orderCalls(standIn)
  // Has to run before allocationCalls and confirmationCalls, which are given the functions it
  // returns to hand in their approvals.
  const { handInAllocation, handInPurchase } = orderApprovalCalls(standIn)
  allocationCalls(standIn, handInAllocation)
  sheetCalls(standIn)
  orderingCalls(standIn)
  confirmationCalls(standIn, handInPurchase)
  paymentCalls(standIn)
  productApprovalCalls(standIn)
  refundCalls(standIn)
  // Writes contracts for the signed sample orders while it registers, so customers, addresses and
  // projects must exist by now.
  orderSigningCalls(standIn)
  afterPurchaseCalls(standIn)
  recommendationCalls(standIn)
}
