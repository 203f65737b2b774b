export type AfterSaleReason = 'quality' | 'damaged' | 'wrong_item' | 'missing_item' | 'other';

export type AfterSaleStatus = 'requested' | 'approved' | 'rejected' | 'refunded' | 'closed';

export type AfterSaleRequest = {
  id: string;
  requestNo: string;
  /** For a buy-for-me order, the backend sends the order's id here. */
  orderNo: string;
  lineTitle: string;
  reason: AfterSaleReason;
  description: string;
  refundMinor: number;
  /** Missing when the backend doesn't name it: then it is yuan. */
  currency?: string;
  /** What one piece has cost. Known only for products of the shop. */
  unitPriceMinor?: number;
  /** The chosen option. Empty or missing when only the product's title is known. */
  imageUrl?: string;
  status: AfterSaleStatus;
  /** The item is on its way back already, so there is nothing left to review. */
  isReturning?: boolean;
  createdAt: string;
  updatedAt: string;
  version: number;
};

export type CreateAfterSaleRequest = {
  orderId: string;
  orderNo: string;
  items?: { orderItemId: string; quantity: number }[];
  lineTitle: string;
  reason: AfterSaleReason;
  description: string;
  refundMinor: number;
  idempotencyKey: string;
};

export type AfterSaleTransition = {
  id: string;
  action: 'approve' | 'reject' | 'close' | 'refund';
  expectedVersion: number;
  idempotencyKey: string;
};

export type AfterSaleRepository = {
  list(): Promise<AfterSaleRequest[]>;
  get(id: string): Promise<AfterSaleRequest>;
  create(request: CreateAfterSaleRequest): Promise<AfterSaleRequest>;
  /** Staff decide this. Only the in-memory backend has this operation, for tests and demos. */
  transition(transition: AfterSaleTransition): Promise<AfterSaleRequest>;
};
