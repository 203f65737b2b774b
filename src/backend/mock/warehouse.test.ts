/*
 * Checks the announcement of parcels and the handling of warehouse items in the in-memory shop.
 * Both groups open a new shop for each test, so the ids and counts start from the seeds. The tests
 * cover repeated keys, the versions that a caller must pass, the errors of a refused call and what
 * a reset brings back.
 */
import { createMockRepositories } from '@/backend/mock/repositories';

/**
 * The scenario chooses a prepared failure. Without one, the shop behaves normally.
 */
const open = (scenario?: string) => createMockRepositories({ seed: 'test', latencyMs: 0, scenario });

describe('forwarding', () => {
  const parcel = {
    trackingNo: ' SF123456 ',
    parcelName: 'Shoes',
    declaredValueCnyMinor: 100,
    category: 'fashion',
    note: '',
  } as const;

  test('a parcel is announced once, with its trimmed number', async () => {
    const { forwarding } = open();
    const announce = (idempotencyKey: string, trackingNo: string = parcel.trackingNo) =>
      forwarding.createPreAlert({ ...parcel, trackingNo, idempotencyKey });
    // Two simultaneous calls with one key give one announcement. Its number is stored without the
    // surrounding spaces, so the trimmed form with another key counts as already declared.
    const [first, again] = await Promise.all([announce('key'), announce('key')]);
    expect(again).toEqual(first);
    expect(first).toMatchObject({ id: 'incoming_001', preAlertNo: 'FW-000001', trackingNo: 'SF123456' });
    expect(first.warehouseAddress).toEqual(await forwarding.getWarehouseAddress());
    await expect(announce('other', 'SF123456')).rejects.toThrow('TRACKING_ALREADY_DECLARED');
    await expect(announce('other', 'SF')).rejects.toThrow('INVALID_PRE_ALERT');
    await announce('b', 'SF-second');
    await announce('c', 'SF-third');
    // The second of three pages of one item holds incoming_002, which also shows that the two
    // refused announcements took no number.
    const page = await forwarding.listPage({ page: 2, size: 1 });
    expect(page).toMatchObject({ items: [{ id: 'incoming_002' }], total: 3 });
  });

  test('an unknown tracking number fails first, and the same key then succeeds', async () => {
    const { forwarding, reset } = open('unknown_tracking');
    const announce = (idempotencyKey: string) => forwarding.createPreAlert({ ...parcel, idempotencyKey });
    await expect(announce('key')).rejects.toThrow('UNKNOWN_TRACKING');
    // The failed call has still stored the parcel. The retry with the same key returns it as
    // FW-000001, while another key finds its tracking number taken.
    expect(await forwarding.list()).toHaveLength(1);
    expect(await announce('key')).toMatchObject({ preAlertNo: 'FW-000001' });
    await expect(announce('other')).rejects.toThrow('TRACKING_ALREADY_DECLARED');
    reset();
    // The reset brings the scenario back to its start, so the first attempt fails again.
    await expect(announce('key')).rejects.toThrow('UNKNOWN_TRACKING');
  });

  // The page numbers start at 1, and a size must be whole and not too large.
  test.each([
    [0, 10],
    [1, 101],
    [1, 1.5],
  ])('page %d of %d does not exist', async (page, size) => {
    await expect(open().forwarding.listPage({ page, size })).rejects.toThrow('INVALID_FORWARDING_PAGE');
  });
});

describe('the warehouse', () => {
  test('counts items, hides removed ones, and restores them', async () => {
    const { warehouse, reset } = open();
    // The first number counts the items that are ready to pack, the second those that are listed.
    const seen = async () => [await warehouse.getReadyToPackCount(), (await warehouse.list()).length];
    expect(await seen()).toEqual([4, 8]);
    // The refused call leaves the item at version 1, so the next call can remove it. The item was
    // ready to pack, so both numbers fall by one.
    await expect(warehouse.remove('warehouse_001', 2)).rejects.toThrow('WAREHOUSE_VERSION_CONFLICT');
    await warehouse.remove('warehouse_001', 1);
    expect(await seen()).toEqual([3, 7]);
    expect(await warehouse.list({ status: 'removed' })).toMatchObject([{ id: 'warehouse_001', version: 2 }]);
    reset();
    expect(await seen()).toEqual([4, 8]);
  });

  test('a damaged item can be shipped after the customer has accepted it', async () => {
    const { warehouse } = open();
    // Accepting the issue changes one field of the inspection and keeps the rest, such as the
    // received quantity.
    expect(await warehouse.acceptQcIssue('warehouse_004', 1)).toMatchObject({
      status: 'ready_to_pack',
      qc: { issueAccepted: true, receivedQuantity: 1 },
      version: 2,
    });
    // Version 2 is current, so this refusal comes from the status: the item no longer has an open
    // issue.
    await expect(warehouse.acceptQcIssue('warehouse_004', 2)).rejects.toThrow('WAREHOUSE_QC_ISSUE_NOT_ACTIONABLE');
  });

  // In the last row both versions are right and warehouse_001 is ready, so warehouse_003 alone
  // makes the selection fail.
  test.each([
    ['EMPTY_WAREHOUSE_SELECTION', []],
    ['WAREHOUSE_ITEM_NOT_FOUND', [{ id: 'x', expectedVersion: 1 }]],
    ['WAREHOUSE_SELECTION_CONFLICT', [{ id: 'warehouse_001', expectedVersion: 2 }]],
    ['WAREHOUSE_ITEM_NOT_READY', ['warehouse_001', 'warehouse_003'].map((id) => ({ id, expectedVersion: 1 }))],
  ])('refuses a selection with %s', async (code, selection) => {
    await expect(open().warehouse.prepareSelection(selection)).rejects.toThrow(code);
  });

  test('returns the items in the order of the selection', async () => {
    // The ids are in descending order, so a result sorted by id would fail.
    const selection = ['warehouse_007', 'warehouse_001'].map((id) => ({ id, expectedVersion: 1 }));
    const items = await open().warehouse.prepareSelection(selection);
    expect(items.map(({ id }) => id)).toEqual(['warehouse_007', 'warehouse_001']);
  });
});
