import type { SentOrder } from '@/core/rules/sentOrders';
import type { PaymentStart, PaymentStartOptions } from './payments';

export type CheckoutAddress = {
  recipient: string;
  line1: string;
  city: string;
  region: string;
  postalCode: string;
  country: string;
  phone: string;
  email?: string;
};

export type ServiceSelection = { serviceId: string; quantity: number; instructions?: string };

/** The exact version of the purchasing terms that the customer accepted. */
export type AgreementAcceptance = { id: string; versionNo: number; contentHash: string };

export type CheckoutLine = {
  productId: string;
  catalogSkuId?: string;
  sku: string;
  title: string;
  unitPriceMinor: number;
  quantity: number;
  currency?: string;
  inspectionServiceId?: string;
  services?: ServiceSelection[];
  note?: string;
  mediaIds?: string[];
};

export type OrderAmounts = {
  subtotalMinor: number;
  discountMinor: number;
  /** For all chosen services. */
  inspectionFeeMinor: number;
  serviceFeeMinor: number;
  payableMinor: number;
};

/** Stored on the phone, so that payment screens can find the backend's order by the local order id. */
export type PaidOrder = {
  id: string;
  idempotencyKey: string;
  repositoryOrderId: string;
  customerId: string;
  orderNo: string;
  status: 'paid';
  paymentId: string;
  paymentStatus?: PaymentStart['status'];
  createdAt: string;
  /** Deleted when the customer has signed out. */
  address?: CheckoutAddress;
  lines: CheckoutLine[];
  couponCode: string | null;
  subtotalMinor: number;
  discountMinor: number;
  inspectionFeeMinor?: number;
  serviceFeeMinor?: number;
  payableMinor: number;
  currency: string;
};

export type CheckoutStep = 'address' | 'review' | 'confirmed' | 'paying' | 'succeeded';

/**
 * The current checkout of this phone, and the paid orders of every customer who used it.
 *
 * The checkout page calls `confirm`, and the customer pays on the page of the order. No page calls `submit`, which pays at once.
 * Only `submit` needs `orderId`, `paymentId`, `orders` and the steps "paying" and "succeeded".
 */
export type CheckoutSnapshot = OrderAmounts & {
  version: 1;
  step: CheckoutStep;
  ownerCustomerId: string | null;
  address: CheckoutAddress | null;
  idempotencyKey: string | null;
  /** The local order id. `repositoryOrderId` is the backend's id, known as soon as the order exists. */
  orderId: string | null;
  repositoryOrderId: string | null;
  /** The backend order whose lines were already removed from the cart. */
  cartConsumedOrderId?: string;
  /** Its key was used, so a new wish needs a new one. */
  isSent?: true;
  paymentId: string | null;
  error: string | null;
  lines: CheckoutLine[];
  couponCode: string | null;
  agreementAcceptance?: AgreementAcceptance;
  /** Set only when the caller asked for a currency. Null when it comes from the session or the address. */
  settlementCurrency: string | null;
  orders: PaidOrder[];
  /** What the customers of this phone have sent. An order leaves the list with its goods in the cart, or when there is none. */
  sent?: SentCheckout[];
};

/** The draft as it was sent. With a `repositoryOrderId`, the order exists, and its goods must leave the cart. */
export type SentCheckout = SentOrder<Omit<CheckoutSnapshot, 'version' | 'orders' | 'sent'>>;

export type PurchasePaymentRequest = PaymentStartOptions & {
  orderId: string;
  /** Names the debt, so that it has only one payment, whatever method the customer chooses. */
  idempotencyKey: string;
  /** What the customer has seen. An order that costs more by now isn't paid. */
  shownMinor?: number;
  addressId?: string;
};

/** Pays buy-for-me purchase orders; retail orders are paid through the retail repository. */
export type CheckoutRepository = { pay(request: PurchasePaymentRequest): Promise<PaymentStart> };
