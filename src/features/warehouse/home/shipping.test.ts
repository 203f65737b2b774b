/*
 * Tests the way from loaded lists to the shipment page: which rows can be selected, how the
 * selection is checked and estimated, and what the page store does with the outcome. One fake
 * backend stands in for the repositories, and each test overrides just the methods it cares about.
 * The last group drives the store directly, with mocks for opening the shipment page and loading
 * again.
 */
import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { estimateRows } from '@/features/warehouse/estimate/estimateRows';
import { checkSelection } from '@/features/warehouse/home/checkSelection';
import { createWarehouseLoader, warehouseRows } from '@/features/warehouse/home/loadWarehouse';
import { createWarehousePage } from '@/features/warehouse/home/warehousePage';
import { type WarehouseRecord, warehouseRecords } from '@/features/warehouse/records';
import { boughtItem, parcelWith } from '@/features/warehouse/samples';

/**
 * The error is created on each call and not up front, so no rejected promise exists before a test
 * asks for it.
 */
const fail = async () => Promise.reject(new Error('offline'));
/**
 * `changes` is spread last and so replaces the defaults. The cast is needed because only a few
 * methods exist; calling another one fails.
 */
const sources = (changes: object = {}) =>
  ({
    list: async () => [parcelWith()],
    listFulfillmentItems: async () => [boughtItem()],
    listRetailConsolidations: async () => [],
    ...changes,
  }) as unknown as WarehouseRepository & RetailOrderRepository;

// Without the shipments nobody knows whether an item is already in one, so the bought item is
// shown but can't be selected. The parcel doesn't depend on that list.
test.each([
  [
    'nothing fails',
    {},
    [
      ['retail:1', true],
      ['parcel:9', true],
    ],
  ],
  ['the parcels fail', { list: fail }, [['retail:1', true]]],
  [
    'the shipments fail',
    { listRetailConsolidations: fail },
    [
      ['retail:1', false],
      ['parcel:9', true],
    ],
  ],
])('what can be selected when %s', async (_, changes, rows) => {
  const lists = await createWarehouseLoader(sources(changes), sources(changes))();
  expect(warehouseRows(lists).map(({ key, selectable }) => [key, selectable])).toEqual(rows);
});

test("keeps the rows while the backend can't be reached", async () => {
  // Read on each call and not when the backend is built, so one loader can succeed first and fail
  // later. A second loader would have no earlier lists to keep.
  let isReachable = true;
  const whileReachable = (answer: unknown) => async () => (isReachable ? answer : fail());
  const backend = sources({
    list: whileReachable([parcelWith()]),
    listFulfillmentItems: whileReachable([boughtItem()]),
    listRetailConsolidations: whileReachable([]),
  });
  const load = createWarehouseLoader(backend, backend);
  const before = warehouseRows(await load());
  isReachable = false;
  const lists = await load();
  expect([lists.isIncomplete, warehouseRows(lists)]).toEqual([true, before]);
  // Guards the comparison above: equal rows would prove little if they had not been selectable
  // from the start.
  expect(before.every(({ selectable }) => selectable)).toBe(true);
});

test('shows a confirmed item as confirmed until the backend has newer data', async () => {
  const waiting = boughtItem({ status: 'awaiting_user_decision', version: 1 });
  const backend = sources({ listFulfillmentItems: async () => [waiting] });
  const lists = await createWarehouseLoader(backend, backend)();
  // The loaded item has version 1. A confirmed version 2 is newer and replaces it, while version 0
  // is older and leaves the loaded status.
  const statusAfter = (version: number) => warehouseRows(lists, boughtItem({ version }))[0]?.status;
  expect([statusAfter(2), statusAfter(0)]).toEqual(['ready_for_consolidation', 'awaiting_user_decision']);
});

/**
 * A selectable row of one bought item, shared by the tests below. They copy it with changes and
 * must not alter it.
 */
const [cap] = warehouseRecords([], [boughtItem()], []) as [WarehouseRecord];

// The second case fails on the version. The third loads the same item as the first, and fails
// because a shipment that is being packed already contains order item 1.
test.each([
  ['unchanged', {}, undefined],
  ['changed', { getFulfillmentItem: async () => boughtItem({ version: 2 }) }, 'STALE_WAREHOUSE_SELECTION'],
  [
    'in another shipment',
    { listRetailConsolidations: async () => [{ status: 'packing', items: [{ orderItemId: '1' }] }] },
    'STALE_WAREHOUSE_SELECTION',
  ],
])('an item that is %s before shipping', async (_, changes, error) => {
  const backend = sources({ getFulfillmentItem: async () => boughtItem(), ...changes });
  // Turns success into `undefined` and failure into its message, so one column of the table covers
  // both.
  const checked = checkSelection([cap], backend, backend).then(
    () => undefined,
    ({ message }: Error) => message,
  );
  expect(await checked).toBe(error);
});

test('estimates a parcel only once for all its items, and in its current version', async () => {
  const estimatePackage = jest.fn();
  const backend = sources({
    estimatePackage,
    // Version 7 comes only from this answer, so the expected call shows that the version is read
    // again and not taken from the row.
    get: async (id: string) => parcelWith({ id, version: 7 }),
    resolveShippingParcels: async () => ['9', '9'],
  });
  await estimateRows([cap, { ...cap, id: '2' }], backend, backend);
  // Two items resolve to parcel 9 twice, yet the list that is sent has one entry.
  expect(estimatePackage).toHaveBeenCalledWith([{ id: '9', expectedVersion: 7 }]);
  await expect(estimateRows([cap], backend, {})).rejects.toThrow('PACKAGE_MEASUREMENTS_UNAVAILABLE');
  const gone = { ...backend, get: async () => parcelWith({ status: 'removed' }) };
  await expect(estimateRows([cap], gone, backend)).rejects.toThrow('PACKAGE_SELECTION_CHANGED');
});

describe('the selection of the page', () => {
  function open() {
    // No row has the key "gone", so `setRows` drops it and each test starts with one selected row.
    const page = createWarehousePage([cap.key, 'gone']);
    page.setRows([cap]);
    return { page, go: jest.fn(), reload: jest.fn(), state: () => page.store.getState() };
  }

  test('loses a row that cannot be shipped any more, even if it can be shipped again later', () => {
    const { page, state } = open();
    page.setRows([{ ...cap, selectable: false }]);
    page.setRows([cap]);
    expect(state().selectedKeys.size).toBe(0);
  });

  test('opens the shipment page only once after a double tap', async () => {
    const { page, go, reload } = open();
    const check = async () => {};
    // The first call sets `isShipping` before it waits for anything, so the second one finds it
    // set and returns at once.
    await Promise.all([page.ship(check, go, reload), page.ship(check, go, reload)]);
    expect(go.mock.calls).toEqual([[[cap]]]);
  });

  // The last column is the number of reloads. After "offline" nothing is known to have changed, so
  // the rows are not loaded again.
  test.each([
    ['offline', 'unchecked', 0],
    ['STALE_WAREHOUSE_SELECTION', 'changed', 1],
    ['WAREHOUSE_LOGISTICS_REVIEW_REQUIRED', 'underReview', 1],
  ])('stays on the page and shows a reason after "%s"', async (message, notice, reloads) => {
    const { page, go, reload, state } = open();
    await page.ship(() => Promise.reject(new Error(message)), go, reload);
    expect(state()).toMatchObject({ notice, isShipping: false });
    expect([go.mock.calls.length, reload.mock.calls.length]).toEqual([0, reloads]);
    expect(state().selectedKeys.size).toBe(1);
  });

  test('a message about one item goes with the next step, and the reason why nothing can be shipped stays', () => {
    const { page, state } = open();
    page.showNotice('confirmed');
    page.leave();
    expect(state().notice).toBeUndefined();
    page.showNotice('underReview');
    page.forgetConfirmed();
    page.leave();
    expect(state().notice).toBe('underReview');
  });

  test('does not open a shipment that is too large for its page', async () => {
    // Rows without a parcel id count by their key, so 101 different keys make 101 parcels.
    const rows = Array.from({ length: 101 }, (_, index) => ({ ...cap, key: `retail:${index}` }));
    const page = createWarehousePage(rows.map(({ key }) => key));
    page.setRows(rows);
    const check = jest.fn();
    await page.ship(check, jest.fn(), jest.fn());
    expect([page.store.getState().notice, check.mock.calls.length]).toEqual(['tooMany', 0]);
  });

  test('opens nothing after the customer has left the page', async () => {
    const { page, go, reload, state } = open();
    // Not awaited yet, so `leave` runs while the check is pending. The ticket is then out of date
    // and `go` is skipped; `leave` itself resets `isShipping`.
    const shipping = page.ship(async () => {}, go, reload);
    page.leave();
    await shipping;
    expect([go.mock.calls.length, state().isShipping]).toEqual([0, false]);
  });
});
