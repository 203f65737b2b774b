/**
 * What the backend says about purchases in the shop. Add a new state here, then the compiler names the tables that need it.
 * An order, item or shipment in a state that is missing here counts as unpaid.
 */
export const ORDER_STATES = [
  'created',
  'unpaid',
  'paid',
  'fulfilling',
  'shipped',
  'completed',
  'cancelled',
  'refunding',
  'closed',
] as const;

export const ORDER_ACTIONS = ['pay', 'start_fulfill', 'ship', 'complete', 'cancel', 'refund', 'close'] as const;

/** Of a purchased item, until the customer has it. */
export const ITEM_STATES = [
  'payment_pending',
  'procurement_pending',
  'procured',
  'to_warehouse',
  'warehouse_received',
  'inspecting',
  'awaiting_user_decision',
  'ready_for_consolidation',
  'storage_active',
  'returning',
  'returned',
  'wallet_refunded',
  'international_shipping',
  'delivered',
  'completed',
] as const;

export const ITEM_ACTIONS = [
  'payment_settled',
  'procurement_succeeded',
  'dispatch_to_warehouse',
  'receive_at_warehouse',
  'start_inspection',
  'complete_inspection',
  'choose_consolidation',
  'start_storage',
  'renew_storage',
  'end_storage',
  'request_return',
  'return_succeeded',
  'credit_wallet',
  'start_international_shipping',
  'mark_delivered',
  'confirm_receipt',
] as const;

/** Of a shipment with purchased items. */
export const CONSOLIDATION_STATES = [
  'awaiting_freight_payment',
  'packing',
  'in_transit',
  'delivered',
  'completed',
  'cancelled',
] as const;

/** In the order of the tabs. */
export const COUPON_STATES = ['AVAILABLE', 'UNAVAILABLE', 'USED', 'EXPIRED'] as const;
