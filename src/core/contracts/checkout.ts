import type { PaymentStart } from './payments';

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

/** Remembered on the phone, so that payment screens find the backend's order for a local order id. */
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
  address: CheckoutAddress;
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

/** The one checkout in progress on this phone, and the orders of every customer who paid on it. */
export type CheckoutSnapshot = {
  version: 1;
  step: CheckoutStep;
  ownerCustomerId: string | null;
  address: CheckoutAddress | null;
  idempotencyKey: string | null;
  /** The local order id; the backend's own is `repositoryOrderId`, known as soon as the order exists. */
  orderId: string | null;
  repositoryOrderId: string | null;
  /** The backend order whose lines already left the cart. */
  cartConsumedOrderId?: string;
  paymentId: string | null;
  error: string | null;
  lines: CheckoutLine[];
  couponCode: string | null;
  agreementAcceptance?: AgreementAcceptance;
  subtotalMinor: number;
  discountMinor: number;
  inspectionFeeMinor: number;
  serviceFeeMinor: number;
  /** Only a currency that was asked for; null when it followed from the session or the address. */
  settlementCurrency: string | null;
  payableMinor: number;
  orders: PaidOrder[];
};

export type PurchasePaymentRequest = {
  orderId: string;
  idempotencyKey: string;
  addressId?: string;
  paymentMethod?: string;
};

/** Pays buy-for-me purchase orders; retail orders are paid through the retail repository. */
export type CheckoutRepository = { pay(request: PurchasePaymentRequest): Promise<PaymentStart> };
