/*
 * Turns cart lines into backend requests for prices, coupons, services and orders, and maps the
 * answers back. Each line is first matched with the current catalog product, so the requests carry
 * the catalog's ids and not those stored in the cart. Request items keep the order of the cart
 * lines, and the preview check and the placed order both rely on this shared index. Placing an
 * order reads the products in a stricter way than the previews do: it also checks the session and
 * the currency.
 */
import { isAppError } from '@/backend/client/errors';
import { guarded } from '@/backend/client/guarded';
import type { HttpClient } from '@/backend/client/http';
import { list, minorToMajor, readable, record, records, requiredRows, text, textOrNull, type Wire } from '@/backend/client/wire';
import { checkoutCoupon, checkoutPreview, couponOption, withMediaOf } from '@/backend/repositories/retailCheckoutWire';
import { currentProduct, toRetailItemRequest, type RetailItemRequest } from '@/backend/repositories/retailLines';
import { mapOrder, mapServiceDefinition } from '@/backend/repositories/retailWire';
import { isIncluded } from '@/core/rules/retailServices';
import type { Complete } from '@/core/contracts/complete';
import type {
  CheckoutPreviewRequest,
  RetailCheckoutLine,
  RetailOrderItem,
  RetailOrderRepository,
  RetailOrderRequest,
} from '@/core/contracts/retail';
import { asUnsent } from '@/core/rules/failure';
import { isCurrency } from '@/core/rules/values';

/** The price of an order, its available services and coupons, and placing it. */
export function createRetailCheckout(client: HttpClient, baseUrl: string) {
  const post = (path: string, body: unknown, idempotencyKey?: string) =>
    client.requestDetail(path, { method: 'POST', idempotencyKey, body });

  // Promise.all keeps the order of the lines, whichever product arrives first, so item i belongs
  // to line i. The first read to fail decides the error, unlike in orderedItems.
  const itemRequests = (lines: RetailCheckoutLine[]) =>
    Promise.all(lines.map(async (line) => toRetailItemRequest(line, await currentProduct(client, line))));

  return {
    async previewCheckout({ currency, couponCode, lines }: CheckoutPreviewRequest) {
      if (lines.length === 0) throw new Error('EMPTY_ORDER');
      const items = await itemRequests(lines);
      const answer = await post('/client/retail-orders/checkout-preview', { currency, couponCode, items });
      return checkoutPreview(answer, currency, lines, items);
    },

    // An empty cart simply has no coupons, while the preview and the order treat it as an error.
    async previewCheckoutCoupons({ currency, lines }) {
      if (lines.length === 0) return [];
      const goods = await itemRequests(lines);
      // Titles, pictures and services are dropped here; the coupon request carries just the ids
      // and quantities.
      const items = goods.map(({ snapshotId, skuId, quantity }) => ({ snapshotId, skuId, quantity }));
      const answer = record(await post('/client/retail-orders/coupon-preview', { currency, items }));
      return readable(requiredRows(answer.options, 'INVALID_COUPON_RESPONSE'), couponOption);
    },

    async listCheckoutServices(query) {
      const answer = await client.requestDetail('/client/retail-services/checkout', { query });
      const service = (value: unknown) => withMediaOf(baseUrl, mapServiceDefinition(value));
      // The rows are mapped twice. The result of the first pass is discarded: it is there to fail
      // when a service that belongs to every order can't be read. The second pass may leave out
      // damaged optional services.
      const rows = requiredRows(answer, 'INVALID_SERVICE_RESPONSE');
      // those that belong to every order must not be missing
      list(records(rows).filter(belongsToAll), service);
      return readable(rows, service);
    },

    async listCheckoutCoupons(query) {
      const answer = await client.requestDetail('/client/coupons/checkout', { query });
      return readable(requiredRows(answer, 'INVALID_COUPON_RESPONSE'), checkoutCoupon);
    },

    async listServices({ type, currency }) {
      const query = { type: type.toUpperCase(), currency: currency?.toUpperCase() };
      return readable(await client.requestDetail('/client/retail-services', { query }), mapServiceDefinition);
    },

    async createOrder({ lines, idempotencyKey, expectedPayableMinor, ...request }) {
      if (lines.length === 0) throw new Error('EMPTY_ORDER');
      const items = await orderedItems(client, lines);
      // Compares with undefined because zero is a real expected total: 0 is sent as 0.00, and only
      // an absent value leaves the field out.
      const body: OrderBody = {
        currency: request.currency.trim().toUpperCase(),
        shippingAddressJson: request.shippingAddressJson,
        expectedPayableTotal: expectedPayableMinor === undefined ? undefined : minorToMajor(expectedPayableMinor),
        agreementAcceptance: request.agreementAcceptance,
        couponCode: request.couponCode,
        items,
      };
      // Product errors have already been thrown by now, so this handler sees only failures of the
      // order request itself.
      const placed = post('/client/retail-orders', body, idempotencyKey).catch(asAmountChanged);
      const order = mapOrder(await placed);
      // Finds the cart line through the item at the same index. An order item without a match
      // gives index -1, and so an undefined requestedSku. If two lines share a snapshot and SKU,
      // the first one supplies the text.
      const lineOf = ({ catalogSnapshotId, catalogSkuId }: RetailOrderItem) =>
        lines[items.findIndex((sent) => sent.snapshotId === catalogSnapshotId && sent.skuId === catalogSkuId)];
      return { ...order, items: order.items.map((item) => ({ ...item, requestedSku: lineOf(item)?.sku })) };
    },
  } satisfies Partial<RetailOrderRepository>;
}

const belongsToAll = ({ code, metadataJson }: Wire) => isIncluded({ code: text(code), metadataJson: textOrNull(metadataJson) });

type OrderBody = Complete<Omit<RetailOrderRequest, 'lines' | 'idempotencyKey' | 'expectedPayableMinor'>> & {
  expectedPayableTotal?: string;
  items: RetailItemRequest[];
};

/**
 * Reads all lines at the same time and then checks them in their order, so that
 * the first invalid line decides the error. Stops when the session changes.
 */
async function orderedItems(client: HttpClient, lines: RetailCheckoutLine[]): Promise<RetailItemRequest[]> {
  const step = guarded(client);
  const answers = await Promise.allSettled(lines.map((line) => step(currentProduct(client, line))));
  let orderCurrency: string | undefined;
  return lines.map((line, index) => {
    const answer = answers[index]!;
    // The order request comes after this function, so a failed read proves that no order was sent,
    // and the error is marked accordingly.
    if (answer.status === 'rejected') throw asUnsent(answer.reason);
    const currency = catalogCurrency(record(answer.value.sourceSnapshot).currency);
    // The first line sets the currency and each later line must match it.
    orderCurrency ??= currency;
    if (currency !== orderCurrency) throw new Error('MIXED_ORDER_CURRENCY');
    return toRetailItemRequest(line, answer.value);
  });
}

/**
 * Normalises before checking, so " usd " becomes USD and equals the same currency written
 * differently on another line.
 */
function catalogCurrency(value: unknown): string {
  const currency = text(value).trim().toUpperCase();
  if (!isCurrency(currency)) throw new Error('CATALOG_CURRENCY_MISSING');
  return currency;
}

/**
 * Needs both the code and the message, since the same code also comes with other refusals. Errors
 * that aren't app errors have no body to read and are thrown again unchanged.
 */
function asAmountChanged(error: unknown): never {
  const { code, message } = isAppError(error) ? record(error.details.body) : {};
  const isOtherAmount = code === 'RETAIL_ORDER_INVALID' && message === 'CHECKOUT_AMOUNT_CHANGED';
  throw isOtherAmount ? new Error('CHECKOUT_AMOUNT_CHANGED') : error;
}
