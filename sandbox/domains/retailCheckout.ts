// The current price of an order.
import { calculateRetailServiceFeeMinor } from '@/core/rules/cartTotals';
import { quoteIn, retailPrice } from '@/core/rules/retailPricing';

import { couponDiscount, couponsFor } from '../coupons';
import { findOption, goods, pricing } from '../goods';
import { records, refuseOrder } from '../retail';
import { routes } from '../router';
import { requireCustomer, requireWhole } from '../rules';
import { lineServices } from '../services';
import { nextId } from '../state';
import { decimal, refuse } from '../wire';

/**
 * Prices an order of catalogue products for the previews, and exports the same calculation for the
 * order itself. Each requested line is matched with a product and its stock, converted to the
 * customer's currency and joined with its services. The lines are then added up, and the service
 * fee and the coupon are applied to the sum of the goods. Sums are done in whole minor units, and
 * the text for the app is made from them at the end.
 */
type Body = Record<string, unknown>;

export const retailCheckoutRoutes = routes({
  'GET /client/catalog/items/:id/effective': (request) => {
    // Called for its check alone; the product is the same for every customer.
    requireCustomer(request);
    const product = goods().find(({ id }) => id === request.params.id) ?? refuse(404, 404, 'No such product');
    const { id, title, imageUrl, variants } = product;
    return {
      sourceSnapshot: { id, title, primaryImageUrl: imageUrl, currency: 'USD' },
      skus: variants.map((option) => ({
        id: option.catalogSkuId,
        externalSkuId: option.sku,
        specificationJson: option.specificationJson,
      })),
    };
  },

  'POST /client/retail-orders/checkout-preview': (request) => {
    const { lines, totals, currency } = priceOrder(requireCustomer(request).id, request.body);
    const items = lines.map(({ item: { catalogSnapshotId, catalogSkuId, quantity, unitPrice } }) => {
      return { snapshotId: catalogSnapshotId, skuId: catalogSkuId, quantity, unitPrice };
    });
    return { ...totals, currency, items };
  },

  'POST /client/retail-orders/coupon-preview': (request) => {
    const { id } = requireCustomer(request);
    const { currency, merchandiseMinor } = priceOrder(id, request.body);
    return { options: couponsFor(id, currency, merchandiseMinor) };
  },

  'GET /client/coupons/checkout': (request) => {
    const { id } = requireCustomer(request);
    // A missing amount counts as 0, because `Number(null)` is 0.
    const merchandiseMinor = Math.round(Number(request.query.get('amount')) * 100);
    const coupons = couponsFor(id, request.query.get('currency') ?? 'USD', merchandiseMinor);
    // Coupons that take nothing off are left out here, while the coupon preview above returns the
    // full list.
    return coupons.filter(({ discount }) => discount !== '0.00');
  },
});

/** Used for a preview and for the order itself, so that both have the same price. */
export function priceOrder(customerId: string, body: Body) {
  const currency = String(body.currency);
  // Without a rate no line can be priced, so this comes first. A missing currency has become the
  // text "undefined" and is refused as well.
  if (!pricing().unitsPerEur.has(currency)) refuseOrder('CURRENCY_UNAVAILABLE');
  const lines = records(body.items).map((line) => priceLine(line, currency));
  if (lines.length === 0) refuseOrder('EMPTY_ORDER');

  const merchandiseMinor = sum(lines);
  const servicesMinor = sum(lines.flatMap(({ services }) => services));
  // The fee and the coupon both work from the goods before the discount, so a coupon doesn't lower
  // the fee.
  const feeMinor = calculateRetailServiceFeeMinor(merchandiseMinor);
  const discountMinor =
    couponDiscount(customerId, body.couponCode, currency, merchandiseMinor) ?? refuseOrder('COUPON_UNAVAILABLE');
  // The discount is taken off once and the rest is added: goods of 4000, a discount of 500,
  // services of 300 and a fee of 200 give 4000.
  const payableMinor = merchandiseMinor - discountMinor + servicesMinor + feeMinor;
  const totals = {
    merchandiseTotal: decimal(merchandiseMinor),
    discountTotal: decimal(discountMinor),
    inspectionFeeTotal: decimal(servicesMinor),
    serviceFeeTotal: decimal(feeMinor),
    payableTotal: decimal(payableMinor),
  };
  return { currency, lines, totals, merchandiseMinor, payableMinor };
}

const sum = (parts: { totalMinor: number }[]) => parts.reduce((total, { totalMinor }) => total + totalMinor, 0);

function priceLine(line: Body, currency: string) {
  const { product, option } = findOption(line.skuId) ?? refuseOrder('ITEM_UNAVAILABLE');
  const quantity = requireWhole(line, 'quantity');
  // The option must belong to the product that the customer saw, and the quantity must lie between
  // 1 and the stock.
  const isThere = product.id === line.snapshotId && quantity >= 1 && quantity <= option.stockQuantity;
  if (!isThere) refuseOrder('ITEM_UNAVAILABLE');
  // The catalogue price is in minor units of USD, so it is divided by 100 first: 1250 becomes
  // 12.5. The result is one piece in the customer's currency, already in minor units, so
  // multiplying it by the quantity adds no rounding.
  const { priceMinor, referenceCnyMinor } = retailPrice(option.priceMinor / 100, 'USD', quoteIn(currency, pricing()));
  const item = {
    id: nextId(),
    catalogSnapshotId: product.id,
    catalogSkuId: option.catalogSkuId,
    title: product.title,
    specJson: option.specificationJson,
    unitPrice: decimal(priceMinor),
    quantity,
    totalPrice: decimal(priceMinor * quantity),
    imageUrl: option.imageUrl,
    currency,
  };
  // The note and the source carry the item's id, so that they can be matched with it outside the
  // item.
  const note = { itemId: item.id, note: String(line.note ?? ''), mediaIds: line.mediaIds ?? [] };
  const { shopName, sourcePlatform } = product;
  return {
    item,
    note,
    source: { itemId: item.id, shopName, sourcePlatform, referencePriceCnyMinor: referenceCnyMinor },
    services: lineServices(line, item.id, quantity, currency),
    totalMinor: priceMinor * quantity,
  };
}
