/*
 * Describes orders for goods that are bought on a marketplace for the customer, from the request
 * through the quote to payment and delivery. `create` returns a `PurchaseOrder`, whose `id` and
 * `version` are needed for `acceptQuote` and `applyAction`. Both return the order again, and its
 * new version has to replace the old one before the next change.
 */
import type { Money } from '@/core/rules/money';
import type { PurchasePaymentRequest } from './checkout';
import type { PageResult } from './page';
import type { PaymentStart } from './payments';

export type PurchasePlatform = '1688' | 'taobao';

export type PurchaseOrderStatus =
  | 'draft'
  | 'awaiting_payment'
  | 'purchasing'
  | 'domestic_shipping'
  | 'out_of_stock'
  | 'arrived'
  | 'cancelled';

export type PurchaseOrderAction = 'submit' | 'cancel' | 'pay' | 'ship_domestic' | 'arrive' | 'mark_out_of_stock';

export type PurchaseProduct = {
  platform: PurchasePlatform;
  productUrl: string;
  title: string;
  imageUrl: string;
  specification: string;
  quantity: number;
  /**
   * In hundredths of a yuan: 1999 means 19.99 yuan for one piece.
   */
  unitPriceCnyMinor: number;
};

export type PurchaseOrderItem = PurchaseProduct & { id: string };

/** The product is that of the first item. */
export type PurchaseOrder = PurchaseProduct & {
  id: string;
  orderNo: string;
  orderItemId?: string;
  note: string;
  status: PurchaseOrderStatus;
  /** The payment was received, but the backend still calls the items unpaid. */
  isBeingBooked?: boolean;
  paidTotalMinor?: number;
  /** If it is missing, the whole total is unpaid. */
  remainingMinor?: number;
  total: Money;
  version: number;
  createdAt: string;
  /**
   * The actions open to this order at this `version`. Offer buttons from this list and not from
   * `status` alone.
   */
  allowedActions: PurchaseOrderAction[];
  /**
   * When there are several items, the product fields of the order describe only the first, so
   * count quantities from this list. It can be missing, and then those fields are all there is.
   */
  items?: PurchaseOrderItem[];
  /** Only in the answer to a payment. */
  payment?: PaymentStart;
};

export type PurchaseQuoteStatus = 'draft' | 'waiting_customer' | 'accepted' | 'superseded';

export type PurchaseQuoteLine = {
  id: string;
  orderItemId: string;
  quantity: number;
  unitPriceMinor: number;
  totalPriceMinor: number;
};

export type PurchaseQuote = {
  id: string;
  orderId: string;
  quoteVersion: number;
  status: PurchaseQuoteStatus;
  currency: string;
  merchandiseTotalMinor: number;
  domesticFreightTotalMinor: number;
  serviceFeeTotalMinor: number;
  discountTotalMinor: number;
  payableTotalMinor: number;
  expiresAt: string;
  acceptedAt: string | null;
  lines: PurchaseQuoteLine[];
  createdAt: string;
};

export type PurchaseOrderRequest = {
  idempotencyKey: string;
  productUrl: string;
  title: string;
  quantity: number;
  unitPriceCnyMinor: number;
  imageUrl: string;
  specification: string;
  note: string;
};

export type PurchaseQuoteAcceptance = {
  orderId: string;
  quoteId: string;
  /**
   * Two versions are sent because the order and the quote change separately. With them, the
   * backend can refuse an acceptance based on outdated data.
   */
  expectedOrderVersion: number;
  expectedQuoteVersion: number;
};

/**
 * The payment fields, all optional, since an action such as "cancel" needs none of them. `orderId`
 * is left out because `applyAction` takes it as its first argument.
 */
type PurchaseActionOptions = Partial<Omit<PurchasePaymentRequest, 'orderId'>>;

export type PurchasingRepository = {
  create(request: PurchaseOrderRequest): Promise<PurchaseOrder>;
  /** One page, newest first. */
  list(page?: number): Promise<PageResult<PurchaseOrder>>;
  get(orderId: string): Promise<PurchaseOrder>;
  getLatestQuote(orderId: string): Promise<PurchaseQuote | null>;
  acceptQuote(acceptance: PurchaseQuoteAcceptance): Promise<{ order: PurchaseOrder; quote: PurchaseQuote }>;
  applyAction(
    orderId: string,
    action: PurchaseOrderAction,
    expectedVersion: number,
    options?: PurchaseActionOptions,
  ): Promise<PurchaseOrder>;
};
