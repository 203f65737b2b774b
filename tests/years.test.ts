/*
 * Compares the counts that the account home reports with counts made from the full lists, for a
 * customer with years of seeded records. The data is seeded first; then the lists are loaded
 * through the repositories and sorted with the same functions that the order, parcel and warehouse
 * features use. A difference means that a number on "Me" promises more or fewer things than the
 * page behind it shows.
 */
import { createAccountHomeRepository } from '@/backend/repositories/accountHome';
import { createAfterSaleRepository } from '@/backend/repositories/afterSale';
import { createCustomerAfterSaleRepository } from '@/backend/repositories/customerAfterSale';
import { createCustomerShippingRepository } from '@/backend/repositories/customerShipping';
import { createMessagingRepository } from '@/backend/repositories/messaging';
import { createRetailOrderRepository } from '@/backend/repositories/retail';
import { createShippingRepository } from '@/backend/repositories/shipping';
import { createWalletRepository } from '@/backend/repositories/wallet';
import { createWarehouseRepository } from '@/backend/repositories/warehouse';
import type { Consolidation } from '@/core/contracts/shipping';
import { listToPay } from '@/features/orders/ordersList';
import { matchesStatus, type ShipmentTab } from '@/features/parcels/list/shipmentsList';
import { createWarehouseLoader, isInStage, warehouseRows } from '@/features/warehouse/home/loadWarehouse';
import { createBackend } from './support/backend';

const signIn = createBackend();

test('after five years, each number on "Me" leads to as many things', async () => {
  // The customer signed in and the customer seeded below have to be the same, or the repositories
  // would read other records.
  const { client, steering, url } = await signIn('2');
  await steering.seed('years', { customerId: '2' });
  const home = createAccountHomeRepository(client);
  const retail = createRetailOrderRepository(client, url);
  const shipping = createCustomerShippingRepository(createShippingRepository(client), retail);
  const wallet = createWalletRepository(client, () => 'USD');

  const shipments: Consolidation[] = [];
  // The 1 in left only lets the loop begin; the first page replaces it with the total. With a
  // total of 45, a first page of 19 items and 1 left out leaves 25, a second of 20 leaves 5, and a
  // third of 5 ends the loop. Without leftOut, left would stay above zero after the last page.
  for (let [page, left] = [1, 1]; left > 0; page++) {
    const { items, total, leftOut = 0 } = await shipping.listConsolidations(page);
    left = (page === 1 ? total : left) - items.length - leftOut;
    shipments.push(...items);
  }
  const rows = warehouseRows(await createWarehouseLoader(createWarehouseRepository(client), retail)());
  const inTab = (tab: ShipmentTab) => shipments.filter((shipment) => matchesStatus(shipment, tab)).length;
  // Rows outside "domestic" and "quality" count as "warehouse" below: 30 rows with 4 and 6 in
  // those stages leave 20.
  const inStage = (stage: string) => rows.filter((row) => isInStage(row, stage)).length;
  const messages = await createMessagingRepository(client).getMessages('system');
  // Both sides are compared as whole objects, so a count that only one of them has fails the test
  // too, and the failure shows all the differences together.
  expect({
    ...(await home.domestic()),
    ...(await home.international()),
    coupons: await wallet.getAvailableCouponCount(),
    unread: await home.unread(),
  }).toEqual({
    toPay: (await listToPay(retail)).length,
    domestic: inStage('domestic'),
    quality: inStage('quality'),
    returns: (await createCustomerAfterSaleRepository(createAfterSaleRepository(client), retail).list()).length,
    warehouse: rows.length - inStage('domestic') - inStage('quality'),
    consolidation: inTab('consolidation'),
    transit: inTab('shipping'),
    delivered: inTab('completed'),
    coupons: (await wallet.listCoupons('available')).length,
    unread: messages.filter(({ read }) => !read).length,
  });
});
