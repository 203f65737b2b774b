/*
 * Checks what the customer chose for checkout and works out the price of the selected cart lines.
 * The lines are first reduced to one currency and a subtotal, then a coupon is looked up, and then
 * the backend is asked for a preview if it can give one. Its amounts win over those calculated on
 * the phone. Each question to the backend runs through `whileCurrent`, so a late answer can stop
 * the quote with an error instead of being used.
 */
import type { AgreementAcceptance, CheckoutAddress, CheckoutSnapshot } from '@/core/contracts/checkout';
import type { RetailCheckoutLine, RetailOrderRepository } from '@/core/contracts/retail';
import { calculateCart } from '@/core/rules/cartTotals';
import { checkoutLines, type LineChoices } from '@/core/rules/checkoutLines';
import { pricedLine } from '@/core/rules/checkoutOrder';
import { localPrices, previewedPrices, type Prices } from '@/core/rules/checkoutPrices';
import { isAddress } from '@/core/rules/checkoutRecords';
import { isSameCoupon } from '@/core/rules/couponCodes';
import { minorToDecimal } from '@/core/rules/money';
import { isAmount, isCurrency, isOptional } from '@/core/rules/values';
import type { CartState } from '@/core/state/cart';

export type CheckoutStartOptions = LineChoices & {
  address: CheckoutAddress;
  /** If it is missing, the currency comes from the session or the address. */
  currency?: string;
  agreementAcceptance?: AgreementAcceptance;
  /** Used only when the backend has no price preview. */
  inspectionFeeMinor?: number;
  /** The total that the customer saw. */
  expectedPayableMinor?: number;
};

export function requireValidOptions({ address, currency, inspectionFeeMinor }: CheckoutStartOptions): void {
  if (!isAddress(address)) throw new Error('INVALID_ADDRESS');
  if (!isOptional(currency, isCurrency)) throw new Error('INVALID_CHECKOUT_CURRENCY');
  if (!isOptional(inspectionFeeMinor, isAmount)) throw new Error('INVALID_INSPECTION_FEE');
}

/** Not every backend has all of these operations. */
export type CheckoutPricing = Pick<RetailOrderRepository, 'previewCheckout' | 'previewCheckoutCoupons' | 'listCheckoutCoupons'>;

type Question = {
  retail: CheckoutPricing;
  cart: Pick<CartState, 'lines' | 'couponCode'>;
  currency: string;
  options: CheckoutStartOptions;
  /** Waits for an answer, and throws when it is no longer needed. */
  whileCurrent<T>(answer: Promise<T>): Promise<T>;
};

type Quote = Prices & Pick<CheckoutSnapshot, 'couponCode'> & { isPreviewed: boolean };

/** Calculates the price of the selected lines. Uses the backend's prices where it has them. */
export async function quoteCheckout({ retail, cart, currency, options, whileCurrent }: Question): Promise<Quote> {
  // Lines that aren't selected stay out of the price and the currency check, so a cart full of
  // unselected goods counts as an empty order.
  const selected = cart.lines.filter((line) => line.selected);
  const [first] = selected;
  if (!first) throw new Error('EMPTY_ORDER');
  const isOther = (other?: string) => first.currency && other && other !== first.currency;
  if (selected.some((line) => isOther(line.currency))) throw new Error('MIXED_CART_CURRENCY');
  const { subtotalMinor } = calculateCart({ lines: selected, currency });

  const lines = checkoutLines(selected, currency, options);
  const asked = { currency, lines: lines.map(pricedLine) };
  // An empty code is treated like no coupon, so it causes no question to the backend.
  const couponCode = cart.couponCode || null;
  // The coupon is looked up even when a preview follows, because a code that isn't offered must
  // stop the checkout. The amount itself counts only without a preview.
  const discountMinor = couponCode ? await whileCurrent(couponDiscount(retail, couponCode, asked, subtotalMinor)) : 0;
  const preview =
    retail.previewCheckout &&
    (await whileCurrent(
      retail.previewCheckout({
        ...asked,
        couponCode: couponCode ?? undefined,
        shippingAddressJson: JSON.stringify(options.address),
        idempotencyKey: 'preview',
      }),
    ));

  // One check covers both sources: with a subtotal of 1000, a discount of 1000 passes and 1001 is
  // refused. It runs before `previewedPrices` compares the goods, so the coupon is reported first.
  const granted = preview ?? { subtotalMinor, discountMinor };
  const isDiscount = isAmount(granted.discountMinor) && granted.discountMinor <= granted.subtotalMinor;
  if (!isDiscount) throw new Error('CHECKOUT_COUPON_UNAVAILABLE');

  const { inspectionFeeMinor = 0 } = options;
  const prices = preview
    ? previewedPrices(lines, preview, currency)
    : localPrices(lines, { subtotalMinor, discountMinor, inspectionFeeMinor });
  return { ...prices, couponCode, isPreviewed: preview !== undefined };
}

type Asked = { currency: string; lines: RetailCheckoutLine[] };

/** The cart accepts any code. It counts only if the backend offers that coupon for this order. */
async function couponDiscount(retail: CheckoutPricing, code: string, asked: Asked, subtotalMinor: number) {
  const { currency } = asked;
  // The preview also lists coupons that don't fit this order, so those are filtered out. A backend
  // with neither operation leaves `offered` undefined, which ends in the same error as an unknown
  // code. The plain list takes a decimal amount: 1000 becomes "10.00".
  const offered = retail.previewCheckoutCoupons
    ? (await retail.previewCheckoutCoupons(asked)).filter(({ eligible }) => eligible)
    : await retail.listCheckoutCoupons?.({ currency, amount: minorToDecimal(BigInt(subtotalMinor)) });
  const coupon = offered?.find((offer) => isSameCoupon(offer.code, code) && offer.currency === currency);
  if (!coupon) throw new Error('CHECKOUT_COUPON_UNAVAILABLE');
  return coupon.discountMinor;
}
