/*
 * Turns a checkout draft into its stored form and decides whether a stored one can be used again.
 * restoreSnapshot first checks each field, then copies the draft through toSnapshot, and last
 * checks that the parts agree with each other and with the step. A draft that fails any of these
 * is dropped as a whole. The list of sent checkouts is the exception: there, a bad entry is
 * removed alone. Each sent request is itself checked as a draft, by the same function.
 */
import type { CheckoutSnapshot, SentCheckout } from '@/core/contracts/checkout';
import { sameAddress, sameLines } from '@/core/rules/checkoutLines';
import {
  hasAmounts,
  hasValidTotals,
  isAddress,
  isAgreementAcceptance,
  isCheckoutLine,
  isPaidOrder,
} from '@/core/rules/checkoutRecords';
import { isDateTime } from '@/core/rules/dates';
import { fieldsOf, isCurrency, isFilled, isListOf, isNullable, isOptional } from '@/core/rules/values';

type Optional = 'inspectionFeeMinor' | 'serviceFeeMinor' | 'settlementCurrency';

/** A stored draft can lack these fields. */
type StoredSnapshot = Omit<CheckoutSnapshot, Optional> & Partial<Pick<CheckoutSnapshot, Optional>>;

/**
 * Each call builds new arrays, so no two drafts share their lines or orders. The null and 0 values
 * are the ones that isUntouched expects in the address step.
 */
export const defaultSnapshot = (): CheckoutSnapshot => ({
  version: 1,
  step: 'address',
  ownerCustomerId: null,
  address: null,
  idempotencyKey: null,
  orderId: null,
  repositoryOrderId: null,
  paymentId: null,
  error: null,
  lines: [],
  couponCode: null,
  subtotalMinor: 0,
  discountMinor: 0,
  inspectionFeeMinor: 0,
  serviceFeeMinor: 0,
  settlementCurrency: null,
  payableMinor: 0,
  orders: [],
});

/** Returns a copy of the stored draft, or nothing when its parts contradict each other. */
export function restoreSnapshot(value: unknown): CheckoutSnapshot | undefined {
  if (!isWellFormed(value)) return undefined;
  const snapshot = toSnapshot(value);
  // These checks need the copy, not the stored value: toSnapshot has replaced missing fees with 0,
  // and isUntouched and isPaidFor compare the fees strictly.
  if (!hasDistinctOrders(snapshot) || !fitsItsStep(snapshot)) return undefined;
  const { sent } = snapshot;
  // a damaged order of another customer must not block this one
  return Array.isArray(sent) ? { ...snapshot, sent: sent.filter(isSentCheckout) } : snapshot;
}

function isSentCheckout(value: unknown): value is SentCheckout {
  const { key, request, sentAt } = fieldsOf(value);
  // Clearing sent ends the recursion after one level. Without orders, a request in the step
  // 'succeeded' can't pass, and one in the step 'address' has no idempotencyKey to equal the key.
  // So a sent request must be in review, confirmed or paying.
  const draft = restoreSnapshot({ ...fieldsOf(request), version: 1, orders: [], sent: undefined });
  return isFilled(key) && draft?.idempotencyKey === key && isDateTime(sentAt);
}

/** Copies the fields that are stored. Their order must not change: it decides how the stored text looks. */
export const toSnapshot = (state: StoredSnapshot): CheckoutSnapshot =>
  JSON.parse(
    JSON.stringify({
      version: 1,
      step: state.step,
      ownerCustomerId: state.ownerCustomerId,
      address: state.address,
      idempotencyKey: state.idempotencyKey,
      orderId: state.orderId,
      repositoryOrderId: state.repositoryOrderId,
      cartConsumedOrderId: state.cartConsumedOrderId || undefined,
      isSent: state.isSent,
      paymentId: state.paymentId,
      error: state.error,
      lines: state.lines,
      couponCode: state.couponCode,
      agreementAcceptance: state.agreementAcceptance,
      subtotalMinor: state.subtotalMinor,
      discountMinor: state.discountMinor,
      inspectionFeeMinor: state.inspectionFeeMinor ?? 0,
      serviceFeeMinor: state.serviceFeeMinor ?? 0,
      settlementCurrency: state.settlementCurrency ?? null,
      payableMinor: state.payableMinor,
      orders: state.orders,
      sent: state.sent?.length ? state.sent : undefined,
    } satisfies CheckoutSnapshot),
  );

/**
 * The list is typed as unknown[] so that includes accepts any stored value. The satisfies part
 * rejects a misspelled step, but doesn't notice a missing one.
 */
const STEPS: unknown[] = ['address', 'review', 'confirmed', 'paying', 'succeeded'] satisfies CheckoutSnapshot['step'][];

function isWellFormed(value: unknown): value is StoredSnapshot {
  const draft = fieldsOf(value);
  const texts = [
    draft.ownerCustomerId,
    draft.idempotencyKey,
    draft.orderId,
    draft.repositoryOrderId,
    draft.paymentId,
    draft.error,
    draft.couponCode,
  ];
  // The flag isSent is either absent or true; a stored false makes the draft invalid. The content
  // of sent isn't checked here, so that a bad entry doesn't cost the customer the draft.
  return (
    draft.version === 1 &&
    STEPS.includes(draft.step) &&
    texts.every((text) => isNullable(text, isFilled)) &&
    isNullable(draft.address, isAddress) &&
    isOptional(draft.cartConsumedOrderId, isFilled) &&
    isOptional(draft.isSent, (flag) => flag === true) &&
    isOptional(draft.agreementAcceptance, isAgreementAcceptance) &&
    isOptional(draft.settlementCurrency, (currency) => isNullable(currency, isCurrency)) &&
    hasAmounts(draft) &&
    isListOf(draft.lines, isCheckoutLine) &&
    isListOf(draft.orders, isPaidOrder)
  );
}

function hasDistinctOrders({ orders }: CheckoutSnapshot): boolean {
  const ids = new Set(orders.map(({ id }) => id));
  // The key needs to be unique per customer, not overall. Writing the pair as JSON keeps its parts
  // apart: joined directly, "a" + "bc" and "ab" + "c" would be the same text.
  const intents = new Set(orders.map(({ customerId, idempotencyKey }) => JSON.stringify([customerId, idempotencyKey])));
  return ids.size === orders.length && intents.size === orders.length;
}

function fitsItsStep(draft: CheckoutSnapshot): boolean {
  if (draft.step === 'address') return isUntouched(draft);
  // From the review on, a draft needs an owner, an address, a key and lines whose amounts add up.
  if (!draft.ownerCustomerId || !draft.address || !draft.idempotencyKey || !hasValidTotals(draft)) return false;
  if (draft.step === 'succeeded') return isPaidFor(draft);
  // An orderId or a paymentId belongs to a finished payment, so review, confirmed and paying must
  // not have one. The repositoryOrderId is required in confirmed and optional in the other two.
  return !draft.orderId && !draft.paymentId && (draft.step !== 'confirmed' || draft.repositoryOrderId !== null);
}

/**
 * The error, the settlement currency and the earlier orders aren't tested, so a draft in the
 * address step may still carry them.
 */
const isUntouched = (draft: CheckoutSnapshot): boolean =>
  [
    draft.ownerCustomerId,
    draft.address,
    draft.idempotencyKey,
    draft.orderId,
    draft.repositoryOrderId,
    draft.paymentId,
    draft.couponCode,
  ].every((field) => field === null) &&
  [
    draft.lines.length,
    draft.subtotalMinor,
    draft.discountMinor,
    draft.inspectionFeeMinor,
    draft.serviceFeeMinor,
    draft.payableMinor,
  ].every((amount) => amount === 0);

/** Whether the paid order is stored and matches the draft. */
function isPaidFor(draft: CheckoutSnapshot): boolean {
  const order = draft.orders.find(({ id }) => id === draft.orderId);
  // Orders inside the draft are copied as they are and can lack fees, while the draft's own fees
  // are already filled in. Hence the ?? 0 on one side.
  return (
    order !== undefined &&
    draft.address !== null &&
    order.address !== undefined &&
    order.customerId === draft.ownerCustomerId &&
    order.idempotencyKey === draft.idempotencyKey &&
    order.repositoryOrderId === draft.repositoryOrderId &&
    order.paymentId === draft.paymentId &&
    sameAddress(order.address, draft.address) &&
    sameLines(order.lines, draft.lines) &&
    order.couponCode === draft.couponCode &&
    order.subtotalMinor === draft.subtotalMinor &&
    order.discountMinor === draft.discountMinor &&
    (order.inspectionFeeMinor ?? 0) === draft.inspectionFeeMinor &&
    (order.serviceFeeMinor ?? 0) === draft.serviceFeeMinor &&
    order.payableMinor === draft.payableMinor
  );
}
