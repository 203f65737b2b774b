/*
 * Exercises the checkout part of the retail order repository against a scripted client that
 * answers by method and path. The fixtures form one consistent purchase: a catalog product, a cart
 * line for it, the price preview and the placed order. Single tests then change one value to
 * trigger one refusal. Reading the product is the first request in every flow that has lines, so
 * the checkout request itself is found at index 1 of the recorded ones.
 */
import { envelope, refusal, type Script, scriptedClient } from '@/backend/client/scripted';
import { createRetailOrderRepository } from '@/backend/repositories/retail';
import type { RetailCheckoutLine } from '@/core/contracts/retail';
import { isUnsent } from '@/core/rules/failure';

/**
 * The padded currency and SKU check that both are trimmed. RED-L is the id of one SKU and the
 * external id of another, so a line that asks for it can't be resolved to a single option.
 */
const product = {
  sourceSnapshot: { id: '11', title: 'Cup', primaryImageUrl: 'cup.jpg', currency: ' usd ' },
  skus: [null, { id: '21', externalSkuId: ' RED ', imageUrl: '' }, { id: 'RED-L' }, { id: '23', externalSkuId: 'RED-L' }],
};
/**
 * The catalogSkuId matches no SKU of the product, so the line has to be resolved through its sku
 * text, which leads to SKU 21.
 */
const cup: RetailCheckoutLine = { productId: '1', sku: 'RED', catalogSkuId: 'old', quantity: 2 };
const path = (name: string) => `POST /client/retail-orders${name}`;
/**
 * The amounts add up: 25.00 - 5.00 + 1.00 + 1.25 = 22.25. The snapshotId is a number here although
 * the request sends it as text, and the preview must still be accepted.
 */
const preview = {
  currency: 'USD',
  merchandiseTotal: '25.00',
  discountTotal: '5.00',
  inspectionFeeTotal: '1.00',
  serviceFeeTotal: '1.25',
  payableTotal: '22.25',
  items: [{ snapshotId: 11, skuId: '21', quantity: 2, unitPrice: '12.50' }],
};
/**
 * The given answers are spread last, so a test can replace the product answer with a failure. The
 * base URL ends with a slash to check that joined media paths don't get two.
 */
const shop = (answers: Script) => {
  const { client, sent } = scriptedClient({ 'GET /client/catalog/items/1/effective': envelope(product), ...answers });
  return { retail: createRetailOrderRepository(client, 'https://api.example.com/'), sent };
};
/**
 * The currency is in lower case with a trailing space, and the order must go out with USD.
 */
const placing = { currency: 'usd ', shippingAddressJson: '{}', lines: [cup], idempotencyKey: 'key' };

test('requests prices with the shop’s own ids', async () => {
  const { retail, sent } = shop({ [path('/checkout-preview')]: envelope(preview) });
  const services = [{ serviceId: '31', quantity: 1 }];
  expect(await retail.previewCheckout({ currency: 'USD', lines: [{ ...cup, services }] })).toEqual({
    currency: 'USD',
    subtotalMinor: 2500,
    discountMinor: 500,
    inspectionFeeMinor: 100,
    serviceFeeMinor: 125,
    payableMinor: 2225,
    lines: [{ productId: '1', sku: 'RED', catalogSkuId: '21', quantity: 2, unitPriceMinor: 1250 }],
  });
  // The title and picture come from the product, because the cart line has neither and the SKU's
  // own picture is empty.
  expect(sent[1]?.body).toEqual({
    currency: 'USD',
    items: [{ snapshotId: '11', skuId: '21', title: 'Cup', quantity: 2, imageUrl: 'cup.jpg', services }],
  });
});

// Each change breaks one check of the preview: another currency, a total one cent too high, a
// missing line, a quantity sent as text, and a SKU that was not requested.
test.each([
  [{ currency: 'CNY' }],
  [{ payableTotal: '22.26' }],
  [{ items: [] }],
  [{ items: [{ ...preview.items[0], quantity: '2' }] }],
  [{ items: [{ ...preview.items[0], skuId: '22' }] }],
])('refuses a preview with %j', async (change) => {
  const { retail } = shop({ [path('/checkout-preview')]: envelope({ ...preview, ...change }) });
  await expect(retail.previewCheckout({ currency: 'USD', lines: [cup] })).rejects.toThrow('INVALID_CHECKOUT_PREVIEW');
});

// The only recorded request is the product read for the ambiguous line. The empty order is refused
// before anything is sent.
test('refuses an option that could be two options', async () => {
  const { retail, sent } = shop({});
  const lines = [{ ...cup, sku: 'RED-L' }];
  await expect(retail.previewCheckoutCoupons({ currency: 'USD', lines })).rejects.toThrow('CHECKOUT_VARIANT_UNAVAILABLE');
  await expect(retail.createOrder({ ...placing, lines: [] })).rejects.toThrow('EMPTY_ORDER');
  expect(sent).toHaveLength(1);
});

// The fixed coupon keeps its own face value of 5.00 next to a discount of 2.50. The percentage
// coupon has no amount as its value, so its face value is the discount, 250 minor units. Blank
// targeting gives the normal appearance.
test('reads every coupon with its discount, except one in an unknown state', async () => {
  const coupon = {
    id: '51',
    code: 'TEN',
    currency: 'USD',
    discount: '2.50',
    minSpend: '0',
    discountType: 'FIXED',
    discountValue: '5.00',
    eligible: true,
    state: 'AVAILABLE',
    targetingJson: ' ',
  };
  const options = [
    { ...coupon, state: 'LOST' },
    coupon,
    { ...coupon, discountType: 'PERCENT', discountValue: 10, targetingJson: '{"appearance":"GOLD"}' },
  ];
  const { retail } = shop({ [path('/coupon-preview')]: () => envelope({ options }) });
  expect(await retail.previewCheckoutCoupons({ currency: 'USD', lines: [cup] })).toMatchObject([
    { name: 'TEN', faceValueMinor: 500, discountMinor: 250, appearance: 'NORMAL' },
    { faceValueMinor: 250, discountValue: 10, appearance: 'GOLD' },
  ]);
});

// Only a known media key with a path gets the host. The absolute URL and the note stay as they
// are, although the note starts with the same path. Metadata that isn't valid JSON passes through
// unchanged.
test("adds the host to the shop's own pictures", async () => {
  const definition = { id: '31', unitPrice: '1', currency: 'USD' };
  const metadata = {
    exampleImageUrl: '/public/retail-service-media/a.jpg',
    effectImageUrl: 'https://b',
    note: '/public/retail-service-media/c',
  };
  const { retail } = shop({
    'GET /client/retail-services/checkout': envelope([
      { ...definition, metadataJson: JSON.stringify(metadata) },
      { ...definition, metadataJson: '{' },
    ]),
  });
  const [service, damaged] = await retail.listCheckoutServices({ currency: 'USD' });
  const exampleImageUrl = 'https://api.example.com/public/retail-service-media/a.jpg';
  expect(JSON.parse(service?.metadataJson ?? '')).toEqual({ ...metadata, exampleImageUrl });
  expect(damaged?.metadataJson).toBe('{');
});

const order = {
  id: 'o1',
  currency: 'USD',
  merchandiseTotal: '25.00',
  discountTotal: '0.00',
  shippingFeeTotal: '0.00',
  payableTotal: '25.00',
  paidTotal: '0.00',
  refundedTotal: '0.00',
  items: [{ id: 'i1', catalogSnapshotId: '11', catalogSkuId: '21', unitPrice: '12.50', totalPrice: '25.00', currency: 'USD' }],
};

// An expected total of zero must be sent as 0.00 and not be left out as if it were missing. The
// returned item has no SKU text of its own, so RED is recovered from the cart line by snapshot and
// SKU id.
test('places an order, and finds its lines in the answer', async () => {
  const { retail, sent } = shop({ [path('')]: envelope(order) });
  const placed = await retail.createOrder({ ...placing, expectedPayableMinor: 0 });
  expect(placed.items).toMatchObject([{ id: 'i1', requestedSku: 'RED' }]);
  expect(sent[1]).toMatchObject({
    headers: { 'Idempotency-Key': 'key' },
    body: { currency: 'USD', expectedPayableTotal: '0.00' },
  });
});

// Both refusals have the same status and code. Only the message tells a changed amount from
// another conflict, which must reach the caller with its original message key.
test.each([
  ['CHECKOUT_AMOUNT_CHANGED', { message: 'CHECKOUT_AMOUNT_CHANGED' }],
  ['OUT_OF_STOCK', { messageKey: 'errors.http.conflict' }],
])('reports a refusal with %s', async (message, error) => {
  const { retail } = shop({ [path('')]: refusal(409, { code: 'RETAIL_ORDER_INVALID', message }) });
  await expect(retail.createOrder(placing)).rejects.toMatchObject(error);
});

test('says that an order was not sent when its products could not be read', async () => {
  const { retail } = shop({ 'GET /client/catalog/items/1/effective': refusal(503, {}) });
  expect(isUnsent(await retail.createOrder(placing).catch((error: unknown) => error))).toBe(true);
});

// Product 2 is priced in another currency. Reading product 3 changes the token, as if another
// customer signed in between the read and the order. In both cases nothing but reads may have been
// sent.
test('an order has one currency and one customer', async () => {
  let token = 'a';
  const other = { ...product, sourceSnapshot: { ...product.sourceSnapshot, currency: 'CNY' } };
  const signInAgain = () => {
    token = 'b';
    return envelope(product);
  };
  const { client, sent } = scriptedClient(
    {
      'GET /client/catalog/items/1/effective': envelope(product),
      'GET /client/catalog/items/2/effective': envelope(other),
      'GET /client/catalog/items/3/effective': signInAgain,
    },
    { getToken: () => token },
  );
  const place = (productId: string) =>
    createRetailOrderRepository(client).createOrder({ ...placing, lines: [cup, { ...cup, productId }] });
  await expect(place('2')).rejects.toThrow('MIXED_ORDER_CURRENCY');
  await expect(place('3')).rejects.toThrow('PAYMENT_SESSION_CHANGED');
  expect(sent.every(({ method }) => method === 'GET')).toBe(true);
});
