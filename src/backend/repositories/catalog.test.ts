/*
 * Tests the catalogue through its public methods, on a client that answers from a script and
 * records its requests in `sent`. `catalogOver` builds both for a fixed currency. The tests vary
 * the shared `cup` and `detail` by spreading them, and compare the products as well as the
 * requests that led to them. The tables at the end call the parsers in `catalogWire` directly.
 */
import { envelope, pageOf, refusal, type Script, scriptedClient } from '@/backend/client/scripted';
import { createCatalogRepository } from '@/backend/repositories/catalog';
import { RETAIL_PRICING_TTL_MS } from '@/backend/repositories/pricing';
import { parseSnapshotId, parseSpecification } from '@/backend/repositories/catalogWire';

/**
 * The blank picture address is intended: it has to lead to the generic picture.
 */
const cup = { id: 42, title: 'Blue Cup, 300 ml', titleEn: null, minPrice: '100', currency: 'CNY', primaryImageUrl: ' ' };
const catalogOver = (script: Script, currency = 'USD') => {
  // The client does have a token, so a request without the `Authorization` header shows that the
  // catalogue chose to leave it out.
  const { client, sent } = scriptedClient(script, { getToken: () => 'token' });
  return { catalog: createCatalogRepository(client, () => currency), sent };
};

test('reads a top category with any form of "no parent"', async () => {
  const answer = [undefined, null, '', 0, '0'].map((parentId) => ({ id: 7, code: 'PET', nameEn: 'Pets', parentId }));
  const { catalog, sent } = catalogOver({ 'GET /public/catalog/categories': envelope(answer) });
  const top = { id: '7', code: 'PET', nameZh: '', parentId: null };
  expect(await catalog.getCategories()).toMatchObject([top, top, top, top, top]);
  // An array must match in length too, so this also proves that there was a single request.
  expect(sent).toMatchObject([{ query: { tenantId: '000000' } }]);
});

test('lists products in the customer’s currency, without a token', async () => {
  const { catalog, sent } = catalogOver({
    'GET /public/catalog/search': pageOf([cup], 90),
    'GET /public/retail-pricing': envelope({ markupRate: 0, unitsPerEur: { USD: '1.1', CNY: 8 } }),
  });
  // Two lists start at the same time, so that both need the exchange rates before any have
  // arrived. The result of the second one isn't looked at.
  const [{ items, ...page }] = await Promise.all([catalog.list({ page: 2, size: 20, channels: ['A', 'B'] }), catalog.list({})]);
  expect(page).toEqual({ page: 2, size: 20, total: 90 });
  // 100 CNY at 8 per euro are 12.50 EUR, and at 1.1 that makes 13.75 USD, or 1375 in minor units.
  // The markup is zero.
  expect(items).toMatchObject([
    { slug: 'blue-cup-300-ml-42', priceMinor: 1375, referencePriceCnyMinor: 10000, imageUrl: '/images/products/generic.svg' },
  ]);
  // The numbers and flags have become text in the recorded query, and filters that weren't set are
  // absent.
  expect(sent[0]?.query).toEqual({
    tenantId: '000000',
    keyword: '',
    channels: 'A,B',
    includeDescendants: 'true',
    sort: 'relevance',
    page: '2',
    size: '20',
  });
  expect(sent.every(({ headers }) => !headers.Authorization)).toBe(true);
  await catalog.list({});
  // Two simultaneous lists and a later one have shared one request for the rates.
  expect(pricingsIn(sent)).toBe(1);
});

test('loads the exchange rates again after the phone’s clock was set back', async () => {
  // With `advanceTimers`, the fake clock still moves along with real time, so code that waits for
  // a timer doesn't hang.
  jest.useFakeTimers({ advanceTimers: true });
  const { catalog, sent } = catalogOver({
    'GET /public/catalog/search': pageOf([cup]),
    'GET /public/retail-pricing': envelope({ markupRate: 0, unitsPerEur: { USD: '1.1', CNY: 8 } }),
  });
  await catalog.list({});
  // After this step the rates seem to come from the future. Their age is negative, so a plain
  // comparison with the lifetime would take them for fresh.
  jest.setSystemTime(Date.now() - 2 * RETAIL_PRICING_TTL_MS);
  await catalog.list({});
  // Restored before the assertion, so that a failed count doesn't leave the fake clock to later
  // tests.
  jest.useRealTimers();
  expect(pricingsIn(sent)).toBe(2);
});

const pricingsIn = (sent: { path: string }[]) => sent.filter(({ path }) => path === '/public/retail-pricing').length;

test('adds English titles until a request fails', async () => {
  // Thirteen products make one full batch of twelve and a second batch with one, which the script
  // refuses.
  const rows = Array.from({ length: 13 }, (_, index) => ({ ...cup, id: index + 1, title: '杯子' }));
  const { catalog } = catalogOver({
    'GET /public/catalog/search': pageOf(rows),
    'POST /client/catalog/english-titles': ({ body }: { body: unknown }) =>
      (body as { snapshotIds: string[] }).snapshotIds.length === 12 ? envelope({ 1: ' Cup ', 2: '杯子' }) : refusal(500),
  });
  const { items } = await catalog.list({ locale: 'en-US' });
  // Product 1 gets its trimmed title. The title of product 2 is still Chinese, products 3 to 12
  // are missing from the answer, and the request for product 13 failed: twelve without a title.
  expect(items.map(({ titleEn }) => titleEn)).toEqual(['Cup', ...Array<undefined>(12).fill(undefined)]);
});

describe('one product', () => {
  // The outer `primaryCategory` is `null` although the snapshot has one, and "b.jpg" is both in
  // the gallery and on an option. The expectations below depend on both.
  const detail = {
    snapshot: { ...cup, primaryCategory: { id: 1, code: 'HOME' } },
    primaryCategory: null,
    skus: [
      { id: 1, price: '1', stockQuantity: 2, specificationJson: '{"colour":"red","size":42}', imageUrl: 'b.jpg' },
      { id: 2, externalSkuId: 'X', price: '2', stockQuantity: 3 },
    ],
    content: {
      galleryImageUrls: ['a.jpg', 'b.jpg'],
      attributes: { Material: 'Clay', tb_category_id: 9 },
      descriptionText: '{"a":1}',
    },
  };

  test('has its options, stock and pictures', async () => {
    // The leading zeros of the slug stay in the path.
    const { catalog } = catalogOver({ 'GET /public/catalog/items/0042': envelope(detail) });
    const found = await catalog.getBySlug('blue-cup-0042');
    // The stock is 2 + 3, the repeated picture appears once, and the shop's internal category id
    // is gone from the attributes.
    expect(found).toMatchObject({
      category: null,
      stockQuantity: 5,
      attributes: [{ name: 'Material', value: 'Clay' }],
      imageUrls: ['/images/products/generic.svg', 'a.jpg', 'b.jpg'],
      variants: [
        { sku: 'SKU-1', name: 'Option', value: 'colour: red · size: 42' },
        { sku: 'X', name: 'Option', value: 'X' },
      ],
    });
    // The description was raw JSON, so it is left out.
    expect(found.description).toBeUndefined();
  });

  test('is not sold while its price is unknown', async () => {
    // Two pieces are in stock, but the missing price must bring both the option and the total to
    // zero.
    const skus = [{ id: 1, price: null, stockQuantity: 2 }];
    const { catalog } = catalogOver({ 'GET /public/catalog/items/42': envelope({ ...detail, skus }) });
    expect(await catalog.getBySlug('cup-42')).toMatchObject({
      stockQuantity: 0,
      variants: [{ priceMinor: 0, stockQuantity: 0 }],
    });
  });

  // The two cases take different ways: the refusal goes through `asNotFound`, the empty answer
  // through the check of the snapshot.
  test.each([
    ['a refusal', refusal(404), 'PRODUCT_NOT_FOUND'],
    ['an empty answer', envelope(null), 'PRODUCT_NOT_FOUND'],
  ])('is not found after %s', async (_, answer, message) => {
    const { catalog } = catalogOver({ 'GET /public/catalog/items/42': answer });
    await expect(catalog.getBySlug('cup-42')).rejects.toThrow(message);
  });

  test('doesn’t count as missing after a server error', async () => {
    // The original error has to come through, so that the caller can see that another try makes
    // sense.
    const { catalog } = catalogOver({ 'GET /public/catalog/items/42': refusal(503) });
    await expect(catalog.getBySlug('cup-42')).rejects.toMatchObject({ retryable: true });
  });
});

test.each([
  ['cup-000', undefined],
  ['cup', undefined],
  ['12', '12'],
])('the product of "%s" is %s', (slug, id) => expect(parseSnapshotId(slug)).toBe(id));

test.each([
  ['{"name":"Colour","value":"Red"}', { name: 'Colour', value: 'Red', attributes: { Colour: 'Red' } }],
  ['{"size":42}', { name: 'size', value: 'size: 42', attributes: { size: '42' } }],
  ['no json', { attributes: {} }],
])('reads the specification %s', (json, specification) => expect(parseSpecification(json)).toEqual(specification));
