/*
 * Checks the first state of the shop, the pictures of its warehouse items and what a reset
 * restores.
 */
import { createDatabase, nextFixedOrderId, resetDatabase } from '@/backend/mock/database';
import { productImage } from '@/backend/mock/seeds/catalog';

test('starts with 24 products in the shop’s order', () => {
  const { products, fixedCounter } = createDatabase();
  // The counter stands at 24 because each product took its id from it.
  expect([products.length, products[0]?.id, products[23]?.id, fixedCounter]).toEqual([24, 'product_001', 'product_024', 24]);
  expect(products[0]?.variants[0]?.sku).toBe('SKU-001-1');
  expect(products[15]).toMatchObject({ slug: 'velmora-wireless-headphones', originalPriceMinor: 8900 });
  expect(products.filter((product) => 'originalPriceMinor' in product)).toHaveLength(8);
});

test('every warehouse item has a picture from the catalogue', () => {
  const { products, warehouseItems } = createDatabase();
  const known = products.map(({ slug }) => productImage(slug));
  // The known pictures must contain each picture of the item; their order and any further pictures
  // don't matter.
  for (const item of warehouseItems) expect(known).toEqual(expect.arrayContaining([item.imageUrl, ...item.qc.photoPaths]));
});

test('a reset restores everything except for the latest preview of the consult channel', () => {
  const database = createDatabase();
  const [consult] = database.messageChannels;
  // Makes changes of several kinds: in a seeded entry, in the length of a list, in a plain number
  // and in a map.
  Object.assign(consult!, { preview: 'Thanks!', updatedAt: '2026-07-18T03:04:00.000Z', unreadCount: 3 });
  database.messageChannels.push({ ...consult!, id: 'consult:1' });
  database.walletBalanceMinor = 0;
  database.walletPaymentTargets[0]!.status = 'paid';
  database.products[0]!.tags.push('sold');
  database.orderReservations.set('key', { generation: 0, order: {} as never, finalized: false });
  nextFixedOrderId(database);

  resetDatabase(database);

  const fresh = createDatabase();
  // The unread count isn't listed here: the 3 from above must go back to its first value.
  fresh.messageChannels[0] = {
    ...fresh.messageChannels[0]!,
    preview: 'Thanks!',
    updatedAt: '2026-07-18T03:04:00.000Z',
  };
  expect(database).toEqual({ ...fresh, generation: 1 });
  // Comes after the comparison because it raises the counter. The number that was used before the
  // reset is given out again.
  expect(nextFixedOrderId(database)).toBe('order_001');
});
