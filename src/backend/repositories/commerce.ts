/*
 * Creates retail purchase orders from chosen product options and lists the customer's orders. For
 * a new order, each line is first completed from the catalog, then all the items go out in one
 * POST. For the list, the newest rows pass through commerceOrder, which turns amounts into minor
 * units and maps the status. Wishlist calls go to the object passed in, or else to a default that
 * rejects.
 */
import { segment } from '@/backend/client/durableId';
import { createAppError } from '@/backend/client/errors';
import type { HttpClient } from '@/backend/client/http';
import { newestRows } from '@/backend/client/pages';
import {
  idText,
  list,
  majorToMinor,
  optionalText,
  readable,
  record,
  text,
  toCurrency,
  toNumber,
  toWhole,
  type Wire,
} from '@/backend/client/wire';
import { skuCode } from '@/backend/repositories/catalogWire';
import { mapPurchaseOrderStatus, orderItems, pickOrder } from '@/backend/repositories/purchaseOrderWire';
import type { CommerceOrder, CommerceOrderLine, CommerceOrderRequest, CommerceRepository } from '@/core/contracts/commerce';

const ORDERS = '/client/purchase-orders';

type Line = CommerceOrderRequest['lines'][number];

/** The older way to order. The backend has no wishlist, so pass one in if you need it. */
export function createCommerceRepository(
  client: HttpClient,
  wishlist: Pick<CommerceRepository, 'toggleWishlist'> = { toggleWishlist: notOffered },
): CommerceRepository {
  // Builds an item from the catalog's current data, so title, price and image don't come from the
  // caller. The price is the product's minPrice, whichever option is chosen.
  async function purchaseItem({ productId, sku, quantity }: Line) {
    const path = `/client/catalog/items/${segment(productId, 'product.id')}`;
    const { snapshot, skus } = record(await client.requestDetail(path));
    const product = record(snapshot);
    // Compares derived codes, because an option may lack an externalSkuId; skuCode therefore also
    // gets the position in the list. No match leaves chosen undefined, and the item goes out
    // without option fields.
    const chosen = list(skus, record).find((offered, index) => skuCode(offered, index) === sku);
    return {
      sourceUrl: text(product.sourceUrl),
      title: text(product.title),
      quantity,
      unitPrice: toNumber(product.minPrice),
      imageUrl: text(product.primaryImageUrl),
      externalSku: optionalText(chosen?.externalSkuId),
      specificationJson: optionalText(chosen?.specificationJson),
    };
  }

  return {
    toggleWishlist: (productId) => wishlist.toggleWishlist(productId),

    async createOrder({ lines, idempotencyKey }) {
      if (lines.length === 0) throw new Error('EMPTY_ORDER');
      // Lines are read one after another, which keeps their order. If one read fails, the POST is
      // never reached and no order is created.
      const items: Awaited<ReturnType<typeof purchaseItem>>[] = [];
      for (const line of lines) items.push(await purchaseItem(line));
      const body = { currency: 'CNY', remark: '', items };
      const order = pickOrder(await client.requestDetail(`${ORDERS}/retail`, { method: 'POST', idempotencyKey, body }));
      // The status is fixed here and not read from the answer; only the id is.
      return { orderId: idText(order.id), status: 'awaiting_payment' };
    },

    listOrders: async () => readable(await newestRows(client, ORDERS), commerceOrder),
  };
}

/**
 * Uses the same pickOrder as createOrder, so a listed order and a newly created one are unpacked
 * alike.
 */
const commerceOrder = (value: unknown): CommerceOrder => {
  const order = pickOrder(value);
  return {
    id: idText(order.id),
    orderNo: text(order.orderNo),
    status: mapPurchaseOrderStatus(order.status),
    totalMinor: majorToMinor(order.payableTotal),
    currency: toCurrency(order.currency),
    lines: orderItems(order).map(orderLine),
  };
};

const orderLine = (item: Wire): CommerceOrderLine => ({
  productId: idText(item.id),
  sku: text(item.externalSku),
  title: text(item.title),
  unitPriceMinor: majorToMinor(item.unitPrice),
  quantity: toWhole(item.quantity),
});

/**
 * Being async, it rejects instead of throwing at the call. As a function declaration it is
 * hoisted, so the default parameter above can refer to it.
 */
async function notOffered(): Promise<never> {
  const details = { domain: 'commerce', method: 'toggleWishlist' };
  throw createAppError('NETWORK_TIMEOUT', 'errors.http.notImplemented', false, '', details);
}
