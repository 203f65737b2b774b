/*
 * Checks that scenario names lead to the right demo data and that changes to it stick. The table
 * compares a short text form of product and cart, and the later tests follow a failed cart change
 * and a published review through the repositories.
 */
import { createCommerceFixture } from '@/features/previews/commerceFixture';

/**
 * Squeezes a fixture into three texts. A line such as "–2/99 sku-1-0" is unselected, with quantity
 * 2 of 99 available.
 */
const facts = ({ product, cart, session }: ReturnType<typeof createCommerceFixture>) => {
  const { lines } = cart.getState();
  return {
    price: `${session.getState().currency} ${product.priceMinor} of ${product.originalPriceMinor}`,
    options: product.variants.map(({ catalogSkuId }) => catalogSkuId).join(' '),
    lines: lines.map((line) => `${line.selected ? '✓' : '–'}${line.quantity}/${line.available} ${line.sku}`).join(', '),
  };
};

// Won prices have an original price of 1.25 times the price, so 20,725,000 gives 25,906,250; cart
// scenarios have none, hence "undefined".
test.each([
  ['pdp', 'KRW 20725000 of 25906250', '800 801 802 803 804 805 806 807', ''],
  [
    'cart-partial',
    'USD 12999 of undefined',
    '800 801 802 803 804 805 806 807',
    '✓1/99 sku-0-0, –2/99 sku-1-0, –1/99 sku-2-0, –1/99 sku-3-0',
  ],
  ['cart-last-item-out-stock-low-stock', 'USD 12999 of undefined', '800 801 802 803 804 805 806 807', '✓1/0 sku-0-0'],
  // every line has an option that its product knows
  [
    'cart-compact-quantity-max',
    'USD 12999 of undefined',
    '800 801 802 803',
    '✓2/2 sku-0-0, ✓2/2 sku-1-0, ✓2/2 sku-0-0, ✓2/2 sku-1-0',
  ],
  ['cart-no-sku-last-item', 'USD 12999 of undefined', '800', '✓1/99 sku-default'],
])('the scenario "%s" has the right product and cart', (scenario, price, options, lines) => {
  expect(facts(createCommerceFixture(scenario))).toEqual({ price, options, lines });
});

test('only the first change of the cart fails, and the product then shows why', async () => {
  const { cart, catalog } = createCommerceFixture('cart-price-changed-quantity-error');
  const [line] = cart.getState().lines;
  await expect(cart.getState().add(line!)).rejects.toMatchObject({ code: 'price_changed' });
  // The empty objects matter, because arrays must match in length: all eight variants are still
  // there.
  expect(await catalog.getBySlug('700')).toMatchObject({
    priceMinor: 22_797_500,
    variants: [{ priceMinor: 22_797_500 }, {}, {}, {}, {}, {}, {}, {}],
  });
  // The name also asks for a quantity error, but the rejected add has used up the one failure. The
  // quantity becomes 3, and adding the line with its quantity of 1 makes 4.
  await cart.getState().setQuantity('700', 'sku-0-0', 3);
  await cart.getState().add(line!);
  expect(cart.getState().lines[0]?.quantity).toBe(4);
});

test('a new review comes first and is counted', async () => {
  const { commerce } = createCommerceFixture('pdp');
  await commerce.publish('700', { rating: 4, content: 'Good', mediaIds: ['photo-1'], mutationId: 'm' });
  const { items, summary } = await commerce.reviews('700');
  // The total is the summary's own figure, 15 before and 16 after, and not the number of reviews
  // in the list.
  expect([items.map(({ id }) => id), summary.total]).toEqual([['new-review', 'review-1', 'review-2'], 16]);
  expect((await commerce.reviews('700', 'recent')).items.map(({ id }) => id)).toEqual(['new-review', 'review-2', 'review-1']);
});
