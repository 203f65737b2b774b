/**
 * What the backend says about purchases in the shop. Add a new state here: the compiler then asks for the answers that pages
 * need, and names the tables with its texts. An order, item or shipment in a state that is missing here counts as unpaid.
 */
export const ORDER_STATES = {
  created: { isRefundable: false, isFulfilled: false, isInProgress: false, changesByItself: false },
  unpaid: { isRefundable: false, isFulfilled: false, isInProgress: false, changesByItself: true },
  paid: { isRefundable: true, isFulfilled: true, isInProgress: true, changesByItself: true },
  fulfilling: { isRefundable: true, isFulfilled: true, isInProgress: true, changesByItself: true },
  shipped: { isRefundable: true, isFulfilled: true, isInProgress: false, changesByItself: true },
  completed: { isRefundable: true, isFulfilled: false, isInProgress: false, changesByItself: false },
  cancelled: { isRefundable: false, isFulfilled: false, isInProgress: false, changesByItself: false },
  refunding: { isRefundable: false, isFulfilled: false, isInProgress: false, changesByItself: true },
  closed: { isRefundable: false, isFulfilled: false, isInProgress: false, changesByItself: false },
} satisfies Record<string, OrderFacts>;

type OrderFacts = {
  /** Its items can be returned. */
  isRefundable: boolean;
  /** Its items are on their way to the warehouse, or there. */
  isFulfilled: boolean;
  /** Its page shows how far the items are. */
  isInProgress: boolean;
  /** Without the customer, so pages read it again and again. */
  changesByItself: boolean;
};

export const ORDER_ACTIONS = ['pay', 'start_fulfill', 'ship', 'complete', 'cancel', 'refund', 'close'] as const;

/** A purchased item, until the customer has it. */
export const ITEM_STATES = {
  payment_pending: { place: 'seller', changesByItself: true },
  procurement_pending: { place: 'on the way', changesByItself: true },
  procured: { place: 'on the way', changesByItself: true },
  to_warehouse: { place: 'on the way', changesByItself: true },
  warehouse_received: { place: 'inspection', changesByItself: true },
  inspecting: { place: 'inspection', changesByItself: true },
  awaiting_user_decision: { place: 'warehouse', changesByItself: false },
  ready_for_consolidation: { place: 'warehouse', changesByItself: false },
  storage_active: { place: 'warehouse', changesByItself: false },
  returning: { place: 'gone', changesByItself: true },
  returned: { place: 'gone', changesByItself: false },
  wallet_refunded: { place: 'gone', changesByItself: false },
  international_shipping: { place: 'gone', changesByItself: true },
  delivered: { place: 'home', changesByItself: true },
  completed: { place: 'home', changesByItself: false },
} satisfies Record<string, ItemFacts>;

type ItemFacts = { place: Place; changesByItself: boolean };

/** An item that is "gone" has left the warehouse. At "home", the customer has it. */
type Place = 'seller' | 'on the way' | 'inspection' | 'warehouse' | 'gone' | 'home';

export const itemStatesAt = (place: Place) =>
  (Object.keys(ITEM_STATES) as (keyof typeof ITEM_STATES)[]).filter((state) => ITEM_STATES[state].place === place);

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
export const CONSOLIDATION_STATES = {
  awaiting_freight_payment: { changesByItself: false },
  packing: { changesByItself: true },
  in_transit: { changesByItself: true },
  delivered: { changesByItself: true },
  completed: { changesByItself: false },
  cancelled: { changesByItself: false },
};

/** In the order of the tabs. */
export const COUPON_STATES = ['AVAILABLE', 'UNAVAILABLE', 'USED', 'EXPIRED'] as const;
