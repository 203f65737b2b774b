import type { Complete } from '@/core/contracts/complete';
import type { CheckoutAddress, CheckoutLine, CheckoutSnapshot, PaidOrder } from '@/core/contracts/checkout';
import type { PaymentStart } from '@/core/contracts/payments';
import type { RetailCheckoutLine, RetailOrder, RetailOrderRequest } from '@/core/contracts/retail';
import { sameLines } from '@/core/rules/checkoutLines';
import { localOrderIdentity } from '@/core/rules/localOrders';

export type ReadyDraft = CheckoutSnapshot & {
  ownerCustomerId: string;
  address: CheckoutAddress;
  idempotencyKey: string;
};

export const isReady = (draft: CheckoutSnapshot): draft is ReadyDraft =>
  draft.ownerCustomerId !== null && draft.address !== null && draft.idempotencyKey !== null && draft.lines.length > 0;

/** The backend returns the same order for the same key, however often it is sent. */
export const orderRequest = (draft: ReadyDraft, currency: string): Complete<RetailOrderRequest> => ({
  currency,
  shippingAddressJson: JSON.stringify(draft.address),
  expectedPayableMinor: draft.payableMinor,
  agreementAcceptance: draft.agreementAcceptance,
  couponCode: draft.couponCode ?? undefined,
  lines: draft.lines.map((line): Complete<RetailCheckoutLine> => ({
    ...pricedLine(line),
    note: line.note,
    mediaIds: line.mediaIds,
  })),
  idempotencyKey: draft.idempotencyKey,
});

/** The fields of a line that its price depends on. */
export const pricedLine = (line: CheckoutLine): Complete<Omit<RetailCheckoutLine, 'note' | 'mediaIds'>> => ({
  productId: line.productId,
  sku: line.sku,
  catalogSkuId: line.catalogSkuId,
  quantity: line.quantity,
  services: line.services,
  inspectionServiceId: line.inspectionServiceId,
});

type Intent = Pick<
  CheckoutSnapshot,
  'ownerCustomerId' | 'address' | 'lines' | 'couponCode' | 'agreementAcceptance' | 'settlementCurrency'
>;

/** Whether the draft is for the same purchase. Then it keeps its key, and its order if it has one. */
export const isSameIntent = (draft: CheckoutSnapshot, reviewed: Intent): boolean =>
  isUnfinished(draft) &&
  draft.ownerCustomerId === reviewed.ownerCustomerId &&
  draft.couponCode === reviewed.couponCode &&
  draft.settlementCurrency === reviewed.settlementCurrency &&
  sameText(draft.agreementAcceptance, reviewed.agreementAcceptance) &&
  sameText(draft.address, reviewed.address) &&
  sameLines(draft.lines, reviewed.lines);

/** When the goods of an order have left the cart, buying the same goods again is a new order. */
const isUnfinished = (draft: CheckoutSnapshot) =>
  draft.step === 'confirmed' ? hasGoodsInCart(draft) : draft.step !== 'succeeded';

/** Whether the order exists and its goods can still be in the cart. */
export const hasGoodsInCart = ({ step, repositoryOrderId, cartConsumedOrderId }: CheckoutSnapshot): boolean =>
  (step === 'confirmed' || step === 'succeeded') && cartConsumedOrderId !== repositoryOrderId;

/** The order may exist, but the customer has never seen its page: the answer was lost, or the app ended. */
export const isUnseen = ({ step, isUnconfirmed, repositoryOrderId }: CheckoutSnapshot): boolean =>
  (step === 'review' || step === 'paying') && (isUnconfirmed === true || repositoryOrderId !== null);

/** Whether the order can never be paid any more. A paid order doesn't count: the customer has what they wanted. */
export const hasEnded = ({ status }: RetailOrder): boolean =>
  status === 'cancelled' || status === 'closed' || status === 'refunding';

/**
 * Whether the draft's order may exist already and is the same as `wanted`, apart from prices. Such an order must not be
 * priced again: it may have used its own coupon, or bought the last item. Sending it with the same key shows whether it
 * exists.
 */
export const mayExist = (draft: CheckoutSnapshot, wanted: Pick<CheckoutSnapshot, 'address' | 'lines' | 'couponCode'>): boolean =>
  (draft.step === 'review' || hasGoodsInCart(draft)) &&
  (draft.isUnconfirmed === true || draft.repositoryOrderId !== null) &&
  // the cart forgets its coupon when the app is closed
  (wanted.couponCode === null || draft.couponCode === wanted.couponCode) &&
  sameText(draft.address, wanted.address) &&
  sameLines(
    draft.lines,
    wanted.lines.map((line, index) => ({ ...line, ...pricesOf(draft.lines[index]) })),
  );

const pricesOf = (line: CheckoutLine | undefined) =>
  line && { unitPriceMinor: line.unitPriceMinor, catalogSkuId: line.catalogSkuId };

const sameText = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);

/** The draft after the payment has started, with its order added to the orders on the phone. */
export function paidDraft(draft: ReadyDraft, order: RetailOrder, payment: PaymentStart, createdAt: string) {
  const { ownerCustomerId: customerId, idempotencyKey, orders } = draft;
  const { id, orderNo, replaced } = localOrderIdentity(orders, {
    customerId,
    idempotencyKey,
    repositoryOrderId: order.id,
    // not every order has a number, and the payment must be stored anyway
    repositoryOrderNo: order.orderNo || order.id,
  });
  const { paymentId, status: paymentStatus } = payment;
  const paid: PaidOrder = {
    id,
    idempotencyKey,
    repositoryOrderId: order.id,
    customerId,
    orderNo,
    status: 'paid',
    paymentId,
    paymentStatus,
    createdAt,
    address: draft.address,
    lines: draft.lines,
    couponCode: draft.couponCode,
    subtotalMinor: draft.subtotalMinor,
    discountMinor: draft.discountMinor,
    inspectionFeeMinor: draft.inspectionFeeMinor,
    serviceFeeMinor: draft.serviceFeeMinor,
    payableMinor: draft.payableMinor,
    currency: order.currency,
  };
  const others = orders.filter((other) => other !== replaced);
  return { step: 'succeeded' as const, orderId: id, paymentId, error: null, orders: [paid, ...others] };
}
