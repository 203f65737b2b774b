/*
 * Checks values of unknown type, such as stored checkout data, before the app treats them as
 * addresses, lines, agreements or paid orders. Each guard opens the value with fieldsOf and tests
 * its fields with the small checks from the values module. The guards build on each other: a paid
 * order needs valid lines, and a valid address if it has one. Checks of single fields come first,
 * and hasValidTotals then tests whether the amounts fit together.
 */
import type { AgreementAcceptance, CheckoutAddress, CheckoutLine, OrderAmounts, PaidOrder } from '@/core/contracts/checkout';
import { isDateTime } from '@/core/rules/dates';
import { payable } from '@/core/rules/orderAmounts';
import {
  fieldsOf,
  isAmount,
  isCount,
  isCurrency,
  isFilled,
  isListOf,
  isNullable,
  isOptional,
  isText,
  isTextUpTo,
} from '@/core/rules/values';

export function isAddress(value: unknown): value is CheckoutAddress {
  const { recipient, line1, city, region, postalCode, country, phone, email } = fieldsOf(value);
  const isComplete = [recipient, line1, city, region, country, phone].every(isFilled);
  // some countries have no postal codes
  return isComplete && isText(postalCode) && isOptional(email, isFilled);
}

/**
 * A line may lack its currency and catalogSkuId, but a value that is present must be valid. This
 * checks the line alone; whether its price fits a subtotal is decided in hasValidTotals.
 */
export function isCheckoutLine(value: unknown): value is CheckoutLine {
  const line = fieldsOf(value);
  return (
    [line.productId, line.sku, line.title].every(isFilled) &&
    isAmount(line.unitPriceMinor) &&
    isCount(line.quantity) &&
    isOptional(line.currency, isCurrency) &&
    isOptional(line.catalogSkuId, isFilled) &&
    isOptional(line.inspectionServiceId, isFilled) &&
    isOptional(line.services, (services) => isListOf(services, isServiceSelection, 30)) &&
    isOptional(line.note, isTextUpTo(1000)) &&
    isOptional(line.mediaIds, (ids) => isListOf(ids, isFilled, 6))
  );
}

function isServiceSelection(value: unknown): boolean {
  const { serviceId, quantity, instructions } = fieldsOf(value);
  return isFilled(serviceId) && isCount(quantity) && isOptional(instructions, isTextUpTo(150));
}

export function isAgreementAcceptance(value: unknown): value is AgreementAcceptance {
  const { id, versionNo, contentHash } = fieldsOf(value);
  return isFilled(id) && isCount(versionNo) && isFilled(contentHash);
}

export function isPaidOrder(value: unknown): value is PaidOrder {
  const order = fieldsOf(value);
  // The order of the checks matters: hasValidTotals loops over the lines and calculates with the
  // amounts, so the cast holds only after isListOf and hasAmounts have passed.
  return (
    [order.id, order.idempotencyKey, order.repositoryOrderId, order.customerId, order.orderNo].every(isFilled) &&
    order.status === 'paid' &&
    isFilled(order.paymentId) &&
    isOptional(order.paymentStatus, (status) => status === 'pending' || status === 'succeeded') &&
    isDateTime(order.createdAt) &&
    isOptional(order.address, isAddress) &&
    isListOf(order.lines, isCheckoutLine) &&
    isNullable(order.couponCode, isFilled) &&
    isCurrency(order.currency) &&
    hasAmounts(order) &&
    hasValidTotals(value as PaidOrder)
  );
}

/** A stored record can lack the fees. */
export const hasAmounts = (record: Record<string, unknown>): boolean =>
  [record.subtotalMinor, record.discountMinor, record.payableMinor].every(isAmount) &&
  isOptional(record.inspectionFeeMinor, isAmount) &&
  isOptional(record.serviceFeeMinor, isAmount);

/**
 * Picks just the lines and amounts, so that a checkout draft can be checked like a paid order.
 */
type Totals = Pick<PaidOrder, 'lines' | keyof OrderAmounts>;

/** Whether there is at least one line and the amounts add up. */
export function hasValidTotals({
  lines,
  subtotalMinor,
  discountMinor,
  inspectionFeeMinor = 0,
  serviceFeeMinor = 0,
  payableMinor,
}: Totals): boolean {
  // Lines of 2 × 500 and 1 × 300 need a subtotal of exactly 1300. The discount may be as large as
  // the subtotal, but not larger. An empty list fails even if all amounts are 0.
  return (
    lines.length > 0 &&
    lines.reduce((sum, { unitPriceMinor, quantity }) => sum + unitPriceMinor * quantity, 0) === subtotalMinor &&
    discountMinor <= subtotalMinor &&
    payableMinor === payable({ subtotalMinor, discountMinor, inspectionFeeMinor, serviceFeeMinor })
  );
}
