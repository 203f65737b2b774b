/*
 * Puts prices on checkout lines and adds the order totals, from one of three sources: a
 * calculation on the phone, a price preview or an order that exists already. All three give the
 * same shape, so hasOtherPrices can compare what the customer reviewed with what the order
 * contains. The totals of a preview or an order are copied, not calculated again. When a line
 * doesn't fit its source, the whole call throws CHECKOUT_ITEMS_CHANGED, so no caller gets
 * half-priced lines.
 */
import type { CheckoutLine, OrderAmounts } from '@/core/contracts/checkout';
import type { CheckoutPreview, RetailOrder, RetailOrderItem } from '@/core/contracts/retail';
import { calculateRetailServiceFeeMinor } from '@/core/rules/cartTotals';
import { payable } from '@/core/rules/orderAmounts';

/** The lines with their prices, and the totals. */
export type Prices = OrderAmounts & { lines: CheckoutLine[] };

type Given = Pick<Prices, 'subtotalMinor' | 'discountMinor' | 'inspectionFeeMinor'>;

/** Calculated on the phone, for backends without a price preview. */
export function localPrices(lines: CheckoutLine[], given: Given): Prices {
  const { subtotalMinor, discountMinor, inspectionFeeMinor } = given;
  const serviceFeeMinor = calculateRetailServiceFeeMinor(subtotalMinor);
  const amounts = { subtotalMinor, discountMinor, inspectionFeeMinor, serviceFeeMinor };
  return { lines, ...amounts, payableMinor: payable(amounts) };
}

/** The prices that the backend would charge now. */
export const previewedPrices = (lines: CheckoutLine[], preview: CheckoutPreview, currency: string): Prices => ({
  lines: lines.map((line, index) => {
    // Lines are matched by position, so the preview must keep their order. A preview that is too
    // short gives undefined here, which fails the comparison and throws.
    const priced = preview.lines[index];
    const isSame = priced?.productId === line.productId && priced.sku === line.sku && priced.quantity === line.quantity;
    if (!isSame) throw new Error('CHECKOUT_ITEMS_CHANGED');
    return { ...line, unitPriceMinor: priced.unitPriceMinor, catalogSkuId: priced.catalogSkuId, currency };
  }),
  subtotalMinor: preview.subtotalMinor,
  discountMinor: preview.discountMinor,
  inspectionFeeMinor: preview.inspectionFeeMinor,
  serviceFeeMinor: preview.serviceFeeMinor,
  payableMinor: preview.payableMinor,
});

/**
 * The product must match, and then one of three SKU comparisons is enough. A line without a
 * catalogSkuId is compared by its sku.
 */
export const itemOf = (line: CheckoutLine, { items }: RetailOrder): RetailOrderItem | undefined =>
  items.find(
    ({ catalogSnapshotId, catalogSkuId, requestedSku }) =>
      catalogSnapshotId === line.productId &&
      (catalogSkuId === (line.catalogSkuId ?? line.sku) || catalogSkuId === line.sku || requestedSku === line.sku),
  );

export const orderedPrices = (lines: CheckoutLine[], order: RetailOrder): Prices => ({
  lines: lines.map((line) => {
    const item = itemOf(line, order);
    // This also catches a line without an item, because undefined never equals a quantity.
    if (item?.quantity !== line.quantity) throw new Error('CHECKOUT_ITEMS_CHANGED');
    const { catalogSkuId, unitPriceMinor, currency } = item;
    return { ...line, catalogSkuId, unitPriceMinor, currency: currency || order.currency };
  }),
  subtotalMinor: order.merchandiseTotalMinor,
  discountMinor: order.discountTotalMinor,
  inspectionFeeMinor: order.inspectionFeeTotalMinor,
  serviceFeeMinor: order.serviceFeeTotalMinor,
  payableMinor: order.payableTotalMinor,
});

export const hasOtherPrices = (reviewed: Prices, ordered: Prices): boolean =>
  ordered.payableMinor !== reviewed.payableMinor ||
  ordered.subtotalMinor !== reviewed.subtotalMinor ||
  ordered.serviceFeeMinor !== reviewed.serviceFeeMinor ||
  ordered.lines.some(({ unitPriceMinor, currency }, index) => {
    // If the reviewed list is shorter, line is undefined: the price comparison is then already
    // true, so line.currency isn't read.
    const line = reviewed.lines[index];
    return unitPriceMinor !== line?.unitPriceMinor || currency !== line.currency;
  });
