/*
 * Holds the warehouse and inspection demo data to the rules of the app. Storage accounts and
 * package estimates go through the same mapping functions that read backend answers, so a fixture
 * that breaks the format fails here. The other tests fix the fees per storage state, the
 * difference between item and order ids, and the time left for a decision.
 */
import { mapDailyStorage } from '@/backend/repositories/retailStorage';
import { packageEstimate } from '@/backend/repositories/warehouseWire';
import type { RetailDailyStorage } from '@/core/contracts/retail';
import type { QcReview } from '@/core/contracts/warehouse';
import { qcFixtureItem, qcFixtureReview } from '@/features/previews/qcFixture';
import { createWarehouseFixture } from '@/features/previews/warehouseFixture';

const open = (options?: Parameters<typeof createWarehouseFixture>[1]) => createWarehouseFixture(String, options);
const select = (...ids: string[]) => ids.map((id) => ({ id, expectedVersion: 1 }));

/** The format of the backend, where amounts are decimal texts. */
const sent = (storage: RetailDailyStorage) => {
  // Four decimals are needed because fees can be fractions of a minor unit: 326.64 becomes
  // "3.2664", and two decimals would lose the rest.
  const amount = (minor: number) => (minor / 100).toFixed(4);
  return {
    ...storage,
    purchaseValue: amount(storage.purchaseValueMinor),
    dailyFee: amount(storage.dailyFeeMinor),
    accruedFee: amount(storage.accruedFeeMinor),
    payableFee: amount(storage.payableFeeMinor),
  };
};

// The overdue fee is 1 % of the price for each unpaid day: 16,332 × 0.01 × 2 = 326.64. The other
// states owe nothing.
test.each([
  [undefined, 14848, 0, 0],
  ['urgent', 13363, 0, 0],
  ['overdue', 16332, 2, 326.64],
] as const)(
  'the storage fees of the headphones in the state %s',
  async (storageState, unitPriceMinor, unpaidDays, payableFeeMinor) => {
    const { retailRepository, initialSelectedKeys } = open({ storageState });
    const { item, storage } = await retailRepository.getFulfillmentItem('sony');
    expect([item.unitPriceMinor, storage]).toEqual([unitPriceMinor, expect.objectContaining({ unpaidDays, payableFeeMinor })]);
    // Only the default state, without a storage state, starts with items selected.
    expect(initialSelectedKeys).toHaveLength(storageState ? 0 : 2);
  },
);

test('the app would accept the storage fees and estimates if they came from the backend', async () => {
  const { retailRepository, repository } = open();
  // Items without a storage account become an empty list and drop out, which leaves two accounts.
  const accounts = (await retailRepository.listFulfillmentItems()).flatMap(({ storage }) => storage ?? []);
  expect(accounts).toHaveLength(2);
  // A round trip: amounts are written as decimal texts and mapped back, and must equal the account
  // they came from.
  for (const account of accounts) expect(mapDailyStorage(sent(account))).toEqual(account);

  const two = await repository.estimatePackage(select('design-walkman', 'design-sony'));
  // The second argument matches the number of selected parcels, 2 here and 0 below. An empty
  // selection still has an estimate, of 150 g.
  expect(packageEstimate(two, 2).packedWeightGrams).toBe(1950);
  expect(packageEstimate(await repository.estimatePackage([]), 0).packedWeightGrams).toBe(150);
  // Estimates exist for certain selections only; this parcel alone is rejected, although it is
  // accepted together with the other one.
  await expect(repository.estimatePackage(select('design-sony'))).rejects.toThrow('no matching estimate');
});

test('the data of an order is found by the id of the order, not of the item', async () => {
  const { retailRepository, repository } = open({ fullCatalog: true });
  const ids = (await retailRepository.listFulfillmentItems()).map(({ item }) => item.id);
  expect(ids.join(' ')).toBe('patagonia sony nalgene sony-platinum sony-midnight-blue walkman zx707');
  // The order id is the item id with "design-" in front. Asking for a checkout by item id gives no
  // lines and no error.
  expect((await retailRepository.getCheckoutContext('design-nalgene')).lines).toMatchObject([
    { shopName: 'Nalgene Official Store' },
  ]);
  expect((await retailRepository.getCheckoutContext('nalgene')).lines).toEqual([]);
  // Arrays must match in length, so this expects exactly two deliveries, the first with two media
  // and the second with a single video.
  expect(await retailRepository.listServiceDeliveries('design-sony')).toMatchObject([
    { media: [{}, {}] },
    { media: [{ mime: 'video/mp4' }] },
  ]);
  expect((await retailRepository.getFulfillmentItem('zx707')).services).toMatchObject([{ serviceCode: 'DESIGN_ZX707_0' }]);
  expect(await repository.getQcPhotos('design-nalgene')).toHaveLength(4);
  // Unlike the checkout, the parcel lookup rejects an item id.
  await expect(repository.get('nalgene')).rejects.toThrow('Design parcel is unavailable');
});

test('the customer has six days to decide about an inspection', () => {
  // The type annotation makes the compiler check the fixture against the contract as well.
  const { items, workflow }: QcReview = qcFixtureReview();
  expect(items[0]?.title).toBe(qcFixtureItem.label);
  const daysLeft = (Date.parse(workflow.rounds[0]!.deadline) - Date.now()) / 86_400_000;
  // Three digits allow a difference of 0.0005 days, about 43 seconds, which covers the time
  // between making the fixture and reading the clock.
  expect(daysLeft).toBeCloseTo(6, 3);
});
