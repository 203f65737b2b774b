/*
 * Checks and converts the checkout answers: price previews, coupons and the media in service
 * metadata. Decimal amounts become whole minor units before they are compared, so sums are exact.
 * A preview is accepted or refused as a whole, while each coupon is mapped by itself, which lets
 * the caller drop one unreadable coupon and keep the others.
 */
import { requireDurableId } from '@/backend/client/durableId';
import { isRecord, parseJsonBody } from '@/backend/client/json';
import { majorToMinor, oneOf, readNumber, record, requiredText, text, textOrNull } from '@/backend/client/wire';
import type { RetailItemRequest } from '@/backend/repositories/retailLines';
import type { OrderAmounts } from '@/core/contracts/checkout';
import type {
  CheckoutCoupon,
  CheckoutCouponOption,
  CheckoutPreview,
  RetailCheckoutLine,
  RetailServiceDefinition,
} from '@/core/contracts/retail';
import { payable } from '@/core/rules/orderAmounts';
import { COUPON_STATES } from '@/core/rules/retailStates';

/** Accepts a preview only if it has the requested lines and its amounts add up. */
export function checkoutPreview(
  answer: unknown,
  currency: string,
  lines: RetailCheckoutLine[],
  asked: RetailItemRequest[],
): CheckoutPreview {
  const r = record(answer);
  const { items } = r;
  // The currency must match exactly, without trimming or a change of case. Equal item counts are
  // needed because the lines are paired by index below.
  if (r.currency !== currency || !Array.isArray(items) || items.length !== asked.length) throw invalidPreview();
  const amounts: OrderAmounts = {
    subtotalMinor: majorToMinor(r.merchandiseTotal),
    discountMinor: majorToMinor(r.discountTotal),
    inspectionFeeMinor: majorToMinor(r.inspectionFeeTotal),
    serviceFeeMinor: majorToMinor(r.serviceFeeTotal),
    payableMinor: majorToMinor(r.payableTotal),
  };
  // The smallest amount tells whether any is negative. The total is then calculated again: 2500 -
  // 500 + 100 + 125 gives 2225, and an answer of 2226 is refused.
  if (Math.min(...Object.values(amounts)) < 0 || amounts.payableMinor !== payable(amounts)) throw invalidPreview();
  // The product and sku text come from the cart line; the price comes from the answer, once its
  // item is known to be the one requested.
  return {
    currency,
    ...amounts,
    lines: lines.map(({ productId, sku }, index) => ({ productId, sku, ...pricedItem(items[index], asked[index]) })),
  };
}

function pricedItem(value: unknown, asked?: RetailItemRequest) {
  const { snapshotId, skuId, quantity, unitPrice } = record(value);
  // Ids are compared as text, so the number 11 matches "11", but a quantity of "2" doesn't match
  // 2. A missing request item fails the first comparison, which keeps the later ones from reading
  // it.
  const isAsked = String(snapshotId) === asked?.snapshotId && String(skuId) === asked.skuId && quantity === asked.quantity;
  if (!isAsked) throw invalidPreview();
  const unitPriceMinor = majorToMinor(unitPrice);
  if (unitPriceMinor < 0) throw invalidPreview();
  return { catalogSkuId: asked.skuId, quantity: asked.quantity, unitPriceMinor };
}

const invalidPreview = () => new Error('INVALID_CHECKOUT_PREVIEW');

const INVALID_COUPON = 'INVALID_COUPON_RESPONSE';

/** A coupon for this checkout. One that can't be used has a reason. */
export function couponOption(value: unknown): CheckoutCouponOption {
  const r = record(value);
  const code = requiredText(r.code, INVALID_COUPON);
  const currency = requiredText(r.currency, INVALID_COUPON);
  const { eligible } = r;
  // A missing flag is an error and doesn't count as "not eligible".
  if (typeof eligible !== 'boolean') throw invalidCoupon();
  const state = oneOf(r.state, COUPON_STATES, INVALID_COUPON);
  const discountMinor = majorToMinor(r.discount);
  const minSpendMinor = majorToMinor(r.minSpend);
  // A missing value becomes -1, so the check below refuses it together with negative amounts. Zero
  // is allowed for all three.
  const discountValue = readNumber(r.discountValue) ?? -1;
  if (Math.min(discountMinor, minSpendMinor, discountValue) < 0) throw invalidCoupon();
  const appearance = couponAppearance(text(r.targetingJson));
  // The face value is the coupon's own amount only for FIXED. For other types discountValue isn't
  // an amount, so the calculated discount stands in: a PERCENT coupon of 10 with a discount of
  // 2.50 shows 250.
  return {
    id: requireDurableId(r.id, 'coupon.id'),
    code,
    name: textOrNull(r.name) ?? code,
    currency,
    discountMinor,
    minSpendMinor,
    faceValueMinor: r.discountType === 'FIXED' ? majorToMinor(r.discountValue) : discountMinor,
    discountType: text(r.discountType),
    discountValue,
    expiresAt: textOrNull(r.expiresAt),
    startsAt: textOrNull(r.startsAt),
    eligible,
    reason: textOrNull(r.reason),
    state,
    appearance,
  };
}

/**
 * Blank text skips the parser, which would throw on it. Other text that isn't JSON does throw, and
 * the whole coupon is then unreadable.
 */
const couponAppearance = (targetingJson: string): CheckoutCouponOption['appearance'] =>
  targetingJson.trim() && record(JSON.parse(targetingJson)).appearance === 'GOLD' ? 'GOLD' : 'NORMAL';

export function checkoutCoupon(value: unknown): CheckoutCoupon {
  const r = record(value);
  const code = requiredText(r.code, INVALID_COUPON);
  const currency = requiredText(r.currency, INVALID_COUPON);
  const discountMinor = majorToMinor(r.discount);
  // Stricter than couponOption: a coupon listed here must take something off, so zero is refused
  // too.
  if (discountMinor <= 0) throw invalidCoupon();
  return { id: requireDurableId(r.id, 'coupon.id'), code, currency, discountMinor, expiresAt: textOrNull(r.expiresAt) };
}

const invalidCoupon = () => new Error(INVALID_COUPON);

const MEDIA_PATH = '/public/retail-service-media/';
const MEDIA_KEYS = ['effectImageUrl', 'effectThumbnailUrl', 'exampleImageUrl', 'exampleVideoUrl'];

/** The backend sends paths for its own pictures. This adds the host. */
export function withMediaOf(baseUrl: string, service: RetailServiceDefinition): RetailServiceDefinition {
  const metadata = parseJsonBody(service.metadataJson ?? '');
  // Missing, damaged or non-object metadata leaves the service as it was. Arrays need their own
  // test because rebuilding one from its entries would turn it into an object.
  if (!isRecord(metadata) || Array.isArray(metadata)) return service;
  // The media path starts with a slash, so one at the end of the base is removed first.
  const base = baseUrl.replace(/\/$/, '');
  const entries = Object.entries(metadata).map(([key, url]) => {
    // Both the key and the prefix must match. Absolute URLs and other fields that happen to hold
    // such a path stay unchanged.
    const isPath = MEDIA_KEYS.includes(key) && text(url).startsWith(MEDIA_PATH);
    return [key, isPath ? `${base}${url}` : url];
  });
  return { ...service, metadataJson: JSON.stringify(Object.fromEntries(entries)) };
}
