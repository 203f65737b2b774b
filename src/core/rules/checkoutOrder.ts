import type { Complete } from '@/core/contracts/complete';
import type { CheckoutAddress, CheckoutLine, CheckoutSnapshot, SentCheckout } from '@/core/contracts/checkout';
import type { RetailCheckoutLine, RetailOrder, RetailOrderRequest } from '@/core/contracts/retail';
import { sameLines } from '@/core/rules/checkoutLines';
import { itemOf } from '@/core/rules/checkoutPrices';
import { readDate } from '@/core/rules/dates';
import { isToPay } from '@/core/rules/orderPayments';
import { isNewEnough } from '@/core/rules/sentOrders';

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

type Intent = Wish & Pick<CheckoutSnapshot, 'ownerCustomerId' | 'settlementCurrency'>;

/** Whether the draft is for the same purchase. Then it keeps its key, unless that was used. */
export const isSameIntent = (draft: CheckoutSnapshot, reviewed: Intent): boolean =>
  draft.step === 'review' &&
  !draft.isSent &&
  draft.ownerCustomerId === reviewed.ownerCustomerId &&
  draft.couponCode === reviewed.couponCode &&
  draft.settlementCurrency === reviewed.settlementCurrency &&
  sameText(draft.agreementAcceptance, reviewed.agreementAcceptance) &&
  sameText(draft.address, reviewed.address) &&
  sameLines(draft.lines, reviewed.lines);

export const sentBy = (customerId: string | null, { sent = [] }: CheckoutSnapshot): SentCheckout[] =>
  sent.filter(({ request }) => request.ownerCustomerId === customerId);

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
 * What has become of an order without an answer, according to the customer's orders: they may have paid or cancelled it
 * there. Returns its id, null when there is no order, or nothing while it can still be paid, or arrive.
 */
export function outcomeOf(sent: SentCheckout, orders: readonly RetailOrder[], now: number): string | null | undefined {
  const found = orders.filter((order) => isOrderOf(sent, order));
  // with another note, there can be several
  const paid = found.find((order) => !isToPay(order) && !isOver(order));
  if (paid) return paid.id;
  const mayArrive = now - readDate(sent.sentAt) < LATEST_ARRIVAL_MS;
  const isGone = found.length > 0 ? found.every(isOver) : !mayArrive;
  return isGone ? null : undefined;
}

function isOrderOf(sent: SentCheckout, order: RetailOrder): boolean {
  const { lines, couponCode } = sent.request;
  return (
    isNewEnough(sent, order) &&
    order.currency === lines[0]?.currency &&
    (couponCode ?? '').toUpperCase() === (order.couponCode ?? '').toUpperCase() &&
    order.items.length === lines.length &&
    lines.every((line) => itemOf(line, order)?.quantity === line.quantity)
  );
}

/** Whether the order came to nothing. Then the same wish makes a new one. */
export const isOver = ({ status }: RetailOrder): boolean => ['cancelled', 'closed', 'refunding'].includes(status);

const sameText = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);
