import type {
  CONSOLIDATION_STATES,
  COUPON_STATES,
  ITEM_ACTIONS,
  ITEM_STATES,
  ORDER_ACTIONS,
  ORDER_STATES,
} from '@/core/rules/retailStates';
import type { AgreementAcceptance, OrderAmounts, ServiceSelection } from './checkout';
import type { PageResult } from './page';
import type { PaymentStart, PaymentStartOptions } from './payments';
import type { ShipmentCouponPreview } from './shipping';

export type RetailOrderStatus = keyof typeof ORDER_STATES;
export type RetailOrderAction = (typeof ORDER_ACTIONS)[number];
export type RetailPaymentStatus = 'pending' | 'succeeded' | 'failed';
export type RetailServiceType = 'inspection' | 'packaging';
export type RetailPricingMode = 'per_unit' | 'per_package' | 'fixed' | 'per_line';

export type RetailServiceDefinition = {
  id: string;
  code: string;
  type: RetailServiceType;
  name: string;
  description: string;
  pricingMode: RetailPricingMode;
  unitPriceMinor: number;
  currency: string;
  requiresQuote: boolean;
  refundable: boolean;
  /** The service's display and quantity rules, as JSON. */
  metadataJson: string | null;
};

export type RetailOrderItem = {
  id: string;
  catalogSnapshotId: string;
  catalogSkuId: string;
  title: string;
  spec: string;
  unitPriceMinor: number;
  quantity: number;
  totalPriceMinor: number;
  imageUrl: string;
  currency: string;
  /** The sku of the checkout line it came from; only on an order that was just placed. */
  requestedSku?: string;
};

export type RetailItemService = {
  id: string;
  orderItemId: string;
  serviceDefinitionId: string;
  serviceCode: string;
  serviceType: RetailServiceType;
  serviceName: string;
  pricingMode: RetailPricingMode;
  unitPriceMinor: number;
  chargedQuantity: number;
  totalPriceMinor: number;
  currency: string;
  refundable: boolean;
  /** The service's rules as JSON. `instructions` has what the customer wrote. */
  metadataJson: string | null;
};

export type RetailOrder = {
  id: string;
  orderNo: string;
  status: RetailOrderStatus;
  /** The backend has named a state that the app doesn't know. Then `status` is "unpaid". */
  isStatusUnknown?: boolean;
  /** The payment was received, but the backend still calls the order and its items unpaid. */
  isBeingBooked?: boolean;
  currency: string;
  merchandiseTotalMinor: number;
  serviceFeeTotalMinor: number;
  discountTotalMinor: number;
  inspectionFeeTotalMinor: number;
  shippingFeeTotalMinor: number;
  payableTotalMinor: number;
  paidTotalMinor: number;
  refundedTotalMinor: number;
  shippingAddressJson: string;
  couponCode: string | null;
  items: RetailOrderItem[];
  itemServices: RetailItemService[];
  createdAt: string;
  updatedAt: string;
  version: number;
};

export type RetailOrderPayment = {
  id: string;
  paymentReference: string;
  financePaymentId: string;
  status: RetailPaymentStatus;
  allocatedAmountMinor: number;
  currency: string;
  createdAt: string;
};

export type RetailOrderOperation = {
  id: string;
  /** The command, as the backend names it. */
  action: string;
  priorStatus: RetailOrderStatus;
  nextStatus: RetailOrderStatus;
  reason: string;
  createdAt: string;
};

export type RetailOrderDetail = {
  order: RetailOrder;
  allowedActions: RetailOrderAction[];
  /** The last entry is the latest payment. */
  payments: RetailOrderPayment[];
  operations: RetailOrderOperation[];
};

export type RetailCheckoutLine = {
  productId: string;
  sku: string;
  quantity: number;
  catalogSkuId?: string;
  inspectionServiceId?: string;
  services?: ServiceSelection[];
  note?: string;
  mediaIds?: string[];
};

export type CheckoutPreviewRequest = {
  currency: string;
  couponCode?: string;
  lines: RetailCheckoutLine[];
  /** Not sent with a preview: its prices depend neither on the address nor on a key. */
  shippingAddressJson?: string;
  idempotencyKey?: string;
};

export type CheckoutPreview = OrderAmounts & {
  currency: string;
  lines: { productId: string; sku: string; catalogSkuId: string; quantity: number; unitPriceMinor: number }[];
};

export type CheckoutCouponOption = {
  id: string;
  code: string;
  name: string;
  currency: string;
  discountMinor: number;
  minSpendMinor: number;
  faceValueMinor: number;
  /** "FIXED", "PERCENT" or another code. */
  discountType: string;
  discountValue: number;
  expiresAt: string | null;
  startsAt: string | null;
  eligible: boolean;
  /** A code that says why the coupon can't be used. */
  reason: string | null;
  state: (typeof COUPON_STATES)[number];
  appearance: 'NORMAL' | 'GOLD';
};

export type CheckoutCoupon = {
  id: string;
  code: string;
  currency: string;
  discountMinor: number;
  expiresAt: string | null;
};

export type RetailOrderRequest = {
  currency: string;
  shippingAddressJson: string;
  /** The backend refuses the order when its amount is different. */
  expectedPayableMinor?: number;
  agreementAcceptance?: AgreementAcceptance;
  couponCode?: string;
  lines: RetailCheckoutLine[];
  idempotencyKey: string;
};

export type RetailExecutionShipment = { shipmentId: string; carrierCode: string; trackingNo: string; status: string };

export type RetailItemExecution = {
  orderItemId: string;
  lineNo: string;
  shopName: string | null;
  status: string;
  procurementStatus: string;
  /** The order number at the source marketplace. */
  externalOrderNo: string | null;
  shipments: RetailExecutionShipment[];
};

export type ServiceDeliveryStatus =
  | 'WAITING_PAYMENT'
  | 'PENDING'
  | 'PROCESSING'
  | 'COMPLETED'
  | 'ABNORMAL'
  | 'CANCELLED'
  | 'PAUSED';

export type ServiceDeliveryMedia = {
  id: string;
  mime: 'image/jpeg' | 'image/png' | 'video/mp4';
  url: string | null;
};

export type ServiceDelivery = {
  serviceId: string;
  orderItemId: string;
  serviceName?: string;
  status: ServiceDeliveryStatus;
  resultNote: string;
  version: number;
  updatedAt: string | null;
  media: ServiceDeliveryMedia[];
};

/** The note and photos that the customer added to a line at checkout. */
export type RetailItemNote = { itemId: string; note: string; mediaIds: string[] };

export type RetailCheckoutContext = {
  lines: { itemId: string; shopName: string; sourcePlatform: string; referencePriceCnyMinor?: number }[];
  /** The purchasing terms that the customer accepted. Empty lines separate the paragraphs of `body`. */
  agreement?: { versionNo: number; body: string } | null;
};

export type ServicePurchaseOffer = {
  id: string;
  version: number;
  name: string;
  description: string;
  unitPriceMinor: number;
  maximumQuantity: number;
  instructionsEnabled: boolean;
  instructionsRequired: boolean;
  instructionsMaxLength: number;
};

export type ServicePurchase = {
  id: string;
  serviceName: string;
  quantity: number;
  totalMinor: number;
  /** "PENDING", "PROCESSING", "COMPLETED", "ABNORMAL" or another text, which is shown unchanged. */
  status: string;
};

export type ServicePurchaseOptions = {
  eligible: boolean;
  currency: string;
  version: number;
  offers: ServicePurchaseOffer[];
  purchases: ServicePurchase[];
};

export type ServicePurchaseRequest = {
  /** The idempotency key, sent in the body. Every retry of one choice sends the same key. */
  requestKey: string;
  expectedVersion: number;
  serviceId: string;
  serviceVersion: number;
  expectedUnitPriceMinor: number;
  quantity: number;
  instructions: string;
};

export type RetailItemStatus = keyof typeof ITEM_STATES;
export type RetailItemAction = (typeof ITEM_ACTIONS)[number];

export type RetailItemFulfillment = {
  orderItemId: string;
  orderId: string;
  status: RetailItemStatus;
  decisionDeadlineAt: string | null;
  storageExpiresAt: string | null;
  deliveryConfirmDeadlineAt: string | null;
  createdAt: string;
  updatedAt: string;
  version: number;
};

export type RetailStorageCycle = {
  id: string;
  orderId: string;
  orderItemId: string;
  cycleNo: number;
  itemValueMinor: number;
  monthlyRate: string;
  /** Can contain fractions of a minor unit. */
  feeAmountMinor: number;
  currency: string;
  status: 'active' | 'consumed' | 'paid';
  paymentReference: string;
  paymentTransactionId: string | null;
  startsAt: string;
  expiresAt: string;
  createdAt: string;
  updatedAt: string;
  version: number;
};

export type RetailStorageReminder = {
  id: string;
  orderItemId: string;
  cycleNo: number;
  reminderDays: 7 | 3 | 1;
  storageExpiresAt: string;
  createdAt: string;
};

export type RetailItemReturn = {
  id: string;
  returnNo: string;
  orderId: string;
  orderItemId: string;
  source: 'user' | 'decision_timeout' | 'storage_expired' | 'admin';
  status: 'requested' | 'returned' | 'wallet_refunded';
  reason: string;
  goodsRefundAmountMinor: number;
  nonrefundableInspectionFeeMinor: number;
  currency: string;
  walletReference: string;
  walletTransactionId: string | null;
  createdAt: string;
  updatedAt: string;
  version: number;
};

/**
 * Storage is free for some days after the arrival. Then it costs a daily fee on the purchase value, up to a limit. The
 * amounts can contain fractions of a minor unit.
 */
export type RetailDailyStorage = {
  policyCode: string;
  valueBasis: 'NET_PURCHASE_VALUE';
  freeDays: number;
  limitDays: number;
  quantity: number;
  receivedAt: string;
  freeUntil: string;
  limitAt: string;
  /** The time for which the fees were calculated. */
  asOf: string;
  purchaseValueMinor: number;
  currency: string;
  dailyRate: string;
  dailyFeeMinor: number;
  billableDays: number;
  paidThroughDay: number;
  unpaidDays: number;
  accruedFeeMinor: number;
  payableFeeMinor: number;
  limitReached: boolean;
};

export type RetailFulfillmentDetail = {
  storage?: RetailDailyStorage;
  /** If it is missing, `inspectionService` is the only known service. */
  services?: RetailItemService[];
  fulfillment: RetailItemFulfillment;
  item: RetailOrderItem;
  inspectionService: RetailItemService | null;
  allowedActions: RetailItemAction[];
  storageCycles: RetailStorageCycle[];
  storageReminders?: RetailStorageReminder[];
  itemReturn: RetailItemReturn | null;
};

export type RetailItemCommand = { orderItemId: string; expectedVersion: number; reason?: string };

export type RetailConsolidationStatus = keyof typeof CONSOLIDATION_STATES;

export type RetailConsolidationItem = { orderId: string; orderItemId: string };
export type RetailConsolidationService = Omit<RetailItemService, 'orderItemId' | 'serviceType'>;

/** An international shipment of purchased items. */
export type RetailConsolidation = {
  couponId?: string | null;
  couponCode?: string | null;
  couponDiscountTotalMinor?: number;
  id: string;
  consolidationNo: string;
  status: RetailConsolidationStatus;
  shippingAddressJson: string;
  packagingFeeTotalMinor: number;
  freightFeeTotalMinor: number;
  payableTotalMinor: number;
  paidTotalMinor: number;
  currency: string;
  paymentReference: string | null;
  paymentTransactionId: string | null;
  trackingNo: string | null;
  paymentDeadlineAt: string;
  deliveredAt: string | null;
  confirmDeadlineAt: string | null;
  items: RetailConsolidationItem[];
  services: RetailConsolidationService[];
  createdAt: string;
  updatedAt: string;
  version: number;
};

export type RetailConsolidationRequest = {
  orderItemIds: string[];
  packagingServiceIds: string[];
  shippingAddressJson: string;
};

type OrderCommand = { orderId: string; expectedVersion: number; reason?: string };

export type BoughtItems = {
  items: RetailFulfillmentDetail[];
  /** The ids of the items that can't be read. */
  unreadable: string[];
  /** One of them is in the warehouse or on its way there, so it may have a deadline. */
  isItemMissing: boolean;
};

/** What decides whether an item may be shipped. */
export type ShipmentContents = Pick<RetailConsolidation, 'status'> & { items: Pick<RetailConsolidationItem, 'orderItemId'>[] };

/** The in-memory backend lacks some optional operations: check that one exists before you show a button for it. */
export type RetailOrderRepository = {
  previewCheckout?(request: CheckoutPreviewRequest): Promise<CheckoutPreview>;
  previewCheckoutCoupons?(request: { currency: string; lines: RetailCheckoutLine[] }): Promise<CheckoutCouponOption[]>;
  listCheckoutServices?(query: { currency: string }): Promise<RetailServiceDefinition[]>;
  /** `amount` is the merchandise subtotal with two decimals. */
  listCheckoutCoupons?(query: { currency: string; amount: string }): Promise<CheckoutCoupon[]>;
  listServices(query: { type: RetailServiceType; currency?: string }): Promise<RetailServiceDefinition[]>;
  createOrder(request: RetailOrderRequest): Promise<RetailOrder>;

  /** All orders, newest first. */
  orderPage(page: number): Promise<PageResult<RetailOrder>>;
  listOrders(query?: { page?: number; size?: number; status?: RetailOrderStatus }): Promise<RetailOrder[]>;
  get(orderId: string): Promise<RetailOrderDetail>;
  listInstructions?(orderId: string): Promise<RetailItemNote[]>;
  getCheckoutContext?(orderId: string): Promise<RetailCheckoutContext>;
  listServiceDeliveries?(orderId: string): Promise<ServiceDelivery[]>;
  listItemExecutions?(orderId: string): Promise<RetailItemExecution[]>;
  getServicePurchaseOptions?(orderId: string, itemId: string): Promise<ServicePurchaseOptions>;
  /** The answer has no useful content: read the options again. */
  purchaseService?(orderId: string, itemId: string, request: ServicePurchaseRequest): Promise<unknown>;
  pay(request: PaymentStartOptions & { orderId: string }): Promise<PaymentStart>;
  cancel(command: OrderCommand): Promise<RetailOrder>;
  refund?(command: OrderCommand): Promise<RetailOrder>;

  listFulfillmentItems(): Promise<RetailFulfillmentDetail[]>;
  /** The same items, and what is missing among them. For pages that name deadlines or decide what is shipped. */
  readBoughtItems?(): Promise<BoughtItems>;
  getFulfillmentItem(orderItemId: string): Promise<RetailFulfillmentDetail>;
  chooseItemConsolidation(command: RetailItemCommand): Promise<RetailFulfillmentDetail>;
  startItemStorage(command: RetailItemCommand & { idempotencyKey: string }): Promise<RetailFulfillmentDetail>;
  endItemStorage(command: RetailItemCommand): Promise<RetailFulfillmentDetail>;
  requestItemReturn(command: RetailItemCommand): Promise<RetailFulfillmentDetail>;
  confirmItemReceipt(command: RetailItemCommand): Promise<RetailFulfillmentDetail>;

  /** The contents of all shipments. So one with a wrong amount keeps its own items from being shipped again, but no others. */
  listShipmentContents?(): Promise<ShipmentContents[]>;
  /** Only for showing them: one that can't be read is left out. */
  listRetailConsolidations(): Promise<RetailConsolidation[]>;
  getRetailConsolidation(id: string): Promise<RetailConsolidation>;
  getRetailConsolidationCoupons?(id: string): Promise<ShipmentCouponPreview>;
  selectRetailConsolidationCoupon?(id: string, expectedVersion: number, couponId: string | null): Promise<RetailConsolidation>;
  cancelRetailConsolidation?(id: string, expectedVersion: number): Promise<RetailConsolidation>;
  /** The ids of the warehouse parcels that hold these items. */
  resolveShippingParcels?(orderItemIds: string[]): Promise<string[]>;
  createRetailConsolidation(request: RetailConsolidationRequest): Promise<RetailConsolidation>;
  payRetailConsolidation(request: {
    consolidationId: string;
    expectedVersion: number;
    idempotencyKey: string;
  }): Promise<RetailConsolidation>;
};
