/*
 * Runs the commerce repository against a scripted client, which answers by method and path and
 * logs what was sent. The tests check both directions: the request body built from catalog data,
 * and the orders mapped back from backend rows. Input that must be refused is checked through an
 * empty log as well as the error.
 */
import { envelope, pageOf, type Script, scriptedClient } from '@/backend/client/scripted';
import { createCommerceRepository } from '@/backend/repositories/commerce';

const over = (script: Script) => {
  const { client, sent } = scriptedClient(script);
  return { commerce: createCommerceRepository(client), sent };
};

test('orders the chosen options, whatever they are called', async () => {
  const snapshot = { title: 'Cup', minPrice: '9.9', sourceUrl: 'https://a.example', primaryImageUrl: null };
  // The second option has no externalSkuId, so it can only be found by its derived code, SKU-2.
  const skus = [{ externalSkuId: 'X', specificationJson: '{"text":"Red"}' }, { id: 2 }];
  const { commerce, sent } = over({
    'GET /client/catalog/items/7': envelope({ snapshot, skus }),
    'POST /client/purchase-orders/retail': envelope({ order: { id: 12 } }),
  });
  // The line named gone matches no option. It is still ordered, but without externalSku and
  // specificationJson.
  const lines = ['X', 'SKU-2', 'gone'].map((sku) => ({ productId: '7', sku, quantity: 2 }));
  expect(await commerce.createOrder({ lines, idempotencyKey: 'k' })).toEqual({ orderId: '12', status: 'awaiting_payment' });
  const item = { sourceUrl: 'https://a.example', title: 'Cup', quantity: 2, unitPrice: 9.9, imageUrl: '' };
  expect(sent.at(-1)).toMatchObject({ headers: { 'Idempotency-Key': 'k' } });
  // toEqual ignores keys that are undefined, so the bare item also matches lines whose option
  // fields are undefined. The null image becomes an empty string and the price text 9.9 a number.
  expect(sent.at(-1)?.body).toEqual({
    currency: 'CNY',
    remark: '',
    items: [{ ...item, externalSku: 'X', specificationJson: '{"text":"Red"}' }, item, item],
  });
});

test('sends nothing for an empty order or an unsafe product id', async () => {
  const { commerce, sent } = over({});
  await expect(commerce.createOrder({ lines: [], idempotencyKey: 'k' })).rejects.toThrow('EMPTY_ORDER');
  // Two dots would change the request path if they were put in as they are, so the id must fail
  // before the catalog is read.
  const lines = [{ productId: '..', sku: 'X', quantity: 1 }];
  await expect(commerce.createOrder({ lines, idempotencyKey: 'k' })).rejects.toThrow('INVALID_DURABLE_ID');
  expect(sent).toEqual([]);
});

test('lists orders with their items', async () => {
  // Amounts arrive as text in major units: 10.5 becomes 1050 and 5.25 becomes 525. The missing
  // orderNo, sku and title are expected as empty strings.
  const order = {
    id: 'o1',
    status: 'UNPAID',
    payableTotal: '10.5',
    currency: 'CNY',
    items: [{ id: 3, unitPrice: '5.25', quantity: '2' }],
  };
  const { commerce } = over({ 'GET /client/purchase-orders': pageOf([order]) });
  expect(await commerce.listOrders()).toEqual([
    {
      id: 'o1',
      orderNo: '',
      status: 'awaiting_payment',
      totalMinor: 1050,
      currency: 'CNY',
      lines: [{ productId: '3', sku: '', title: '', unitPriceMinor: 525, quantity: 2 }],
    },
  ]);
});

test('has no wishlist', async () => {
  await expect(over({}).commerce.toggleWishlist('7')).rejects.toMatchObject({ messageKey: 'errors.http.notImplemented' });
});
