import type { Complete } from '@/core/contracts/complete';
import type { CheckoutAddress, CheckoutLine, CheckoutSnapshot, PaidOrder, UnsettledDraft } from '@/core/contracts/checkout';
import type { PaymentStart } from '@/core/contracts/payments';
import type { RetailCheckoutLine, RetailOrder, RetailOrderRequest } from '@/core/contracts/retail';
import { sameLines } from '@/core/rules/checkoutLines';
import { itemOf } from '@/core/rules/checkoutPrices';
import { readDate } from '@/core/rules/dates';
import { localOrderIdentity } from '@/core/rules/localOrders';
import { isToPay } from '@/core/rules/orderPayments';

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
  draft.step === 'review' &&
  draft.ownerCustomerId === reviewed.ownerCustomerId &&
  draft.couponCode === reviewed.couponCode &&
  draft.settlementCurrency === reviewed.settlementCurrency &&
  sameText(draft.agreementAcceptance, reviewed.agreementAcceptance) &&
  sameText(draft.address, reviewed.address) &&
  sameLines(draft.lines, reviewed.lines);

/** Whether the order exists and its goods can still be in the cart. */
export const hasGoodsInCart = ({ step, repositoryOrderId, cartConsumedOrderId }: UnsettledDraft): boolean =>
  (step === 'confirmed' || step === 'succeeded') && cartConsumedOrderId !== repositoryOrderId;

/** Whether the order may exist although the customer has perhaps never seen it: no answer arrived, or the app ended. */
export const mayExist = (draft: UnsettledDraft): boolean =>
  hasGoodsInCart(draft) ||
  ((draft.step === 'review' || draft.step === 'paying') && (draft.isUnconfirmed === true || draft.repositoryOrderId !== null));

/** The customer's orders that may exist, the newest first. */
export const unclearOrders = (draft: CheckoutSnapshot, customerId: string): UnsettledDraft[] =>
  draftsOf(draft, customerId).filter(mayExist);

/** The last order that the customer has sent, if it may exist. Another customer may have used the phone since. */
export function lastUnclearOrder(draft: CheckoutSnapshot, customerId: string): UnsettledDraft | undefined {
  const last = draftsOf(draft, customerId).find((sent) => sent.isUnconfirmed || sent.repositoryOrderId !== null);
  return last && mayExist(last) ? last : undefined;
}

const draftsOf = ({ unsettled = [], ...draft }: CheckoutSnapshot, customerId: string): UnsettledDraft[] =>
  [draft, ...unsettled].filter(({ ownerCustomerId }) => ownerCustomerId === customerId);

type Wish = Pick<CheckoutSnapshot, 'address' | 'lines' | 'couponCode' | 'agreementAcceptance'>;

/**
 * Whether the customer wants the same order again. Then only its own key can show whether it exists. It must not be
 * priced again: it may have used its own coupon, or bought the last item.
 */
export const isSameWish = (sent: Wish, wanted: Wish): boolean => wishText(sent) === wishText(wanted);

/** All that the customer has chosen. Prices, titles and the order of the lines change by themselves. */
const wishText = ({ address, lines, couponCode, agreementAcceptance }: Wish): string => {
  const chosen = lines.map(({ title: _title, unitPriceMinor: _price, catalogSkuId: _id, ...line }) => JSON.stringify(line));
  return JSON.stringify([address, couponCode, agreementAcceptance?.versionNo, chosen.sort()]);
};

/** A request that is still on its way after this time will never arrive. */
const LATEST_ARRIVAL_MS = 3_600_000;

/**
 * What has become of an order that may exist, according to the customer's orders: after a lost answer, they may have paid or
 * cancelled it under "My orders". Undefined while it can still be paid, or arrive. The id is null when there is no order.
 */
export function outcomeOf(
  sent: UnsettledDraft,
  orders: readonly RetailOrder[],
  now: number,
): { orderId: string | null } | undefined {
  if (hasGoodsInCart(sent)) return { orderId: sent.repositoryOrderId };
  const found = orders.filter((order) => isOrderOf(sent, order));
  const hasEnded = (order: RetailOrder) => isOver(order, 'paying');
  // with another note, there can be several
  const paid = found.find((order) => !isToPay(order) && !hasEnded(order));
  if (paid) return { orderId: paid.id };
  const mayArrive = sent.sentAt !== undefined && now - readDate(sent.sentAt) < LATEST_ARRIVAL_MS;
  const isGone = found.length > 0 ? found.every(hasEnded) : !mayArrive;
  return isGone ? { orderId: null } : undefined;
}

/** Whether an order in the customer's list is the draft's. An older one can be equal in everything but its date. */
function isOrderOf({ lines, couponCode, sentAt, repositoryOrderId }: UnsettledDraft, order: RetailOrder): boolean {
  if (repositoryOrderId) return order.id === repositoryOrderId;
  const isNewer = sentAt !== undefined && readDate(order.createdAt) > readDate(sentAt) - 60_000;
  return (
    isNewer &&
    order.currency === lines[0]?.currency &&
    (couponCode ?? '').toUpperCase() === (order.couponCode ?? '').toUpperCase() &&
    order.items.length === lines.length &&
    lines.every((line) => itemOf(line, order)?.quantity === line.quantity)
  );
}

/**
 * Whether the order is over, so that the same wish makes a new one. A paid order isn't: the customer has what they wanted.
 * Who pays on the page of the order knows it, and when its goods are already bought, they want more of them.
 */
export const isOver = ({ status }: RetailOrder, step: 'confirmed' | 'paying'): boolean =>
  ['cancelled', 'closed', 'refunding'].includes(status) ||
  (step === 'confirmed' && ['fulfilling', 'shipped', 'completed'].includes(status));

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
