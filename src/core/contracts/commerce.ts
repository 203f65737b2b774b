import type { PurchaseOrderStatus } from './purchasing';

export type CommerceOrderLine = {
  productId: string;
  sku: string;
  title: string;
  unitPriceMinor: number;
  quantity: number;
};

export type CommerceOrder = {
  id: string;
  orderNo: string;
  status: PurchaseOrderStatus;
  totalMinor: number;
  currency: string;
  lines: CommerceOrderLine[];
};

export type CommerceOrderRequest = {
  lines: Pick<CommerceOrderLine, 'productId' | 'sku' | 'quantity'>[];
  couponCode?: string;
  idempotencyKey: string;
};

type CommerceOrderResult = { orderId: string; status: 'awaiting_payment' };

/** The older way to order. Retail orders are the newer one. */
export type CommerceRepository = {
  /** Returns the ids of all products on the wishlist. */
  toggleWishlist(productId: string): Promise<string[]>;
  createOrder(request: CommerceOrderRequest): Promise<CommerceOrderResult>;
  listOrders(): Promise<CommerceOrder[]>;
};
