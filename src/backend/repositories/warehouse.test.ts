/*
 * Runs the warehouse repository against scripted answers and checks both what it returns and which
 * requests it sends. Most tests go through `over`, which builds a repository on a script keyed by
 * method and path; the `sent` array then shows the requests in the order they were made. The rules
 * for quantities, order references and package estimates are checked directly on the mapping
 * functions, with no client. Each test builds its own client, so no requests or answers carry over
 * between them.
 */
import { envelope, pageOf, type Script, scriptedClient, type Sent } from '@/backend/client/scripted';
import { createWarehouseRepository } from '@/backend/repositories/warehouse';
import { mapParcel, packageEstimate } from '@/backend/repositories/warehouseWire';
import type { WarehouseSelection } from '@/core/contracts/warehouse';

const parcels = '/client/warehouse/parcels';
const over = (script: Script) => {
  const { client, sent } = scriptedClient(script);
  return { warehouse: createWarehouseRepository(client), sent };
};

test('counts ready items without loading them', async () => {
  // The answer holds one row but states a total of 42. A result of 42 therefore proves that the
  // number comes from the stated total and not from the rows.
  const { warehouse, sent } = over({ [`GET ${parcels}`]: pageOf([{ id: 1 }], 42) });
  expect(await warehouse.getReadyToPackCount()).toBe(42);
  expect(sent[0]?.query).toEqual({ status: 'IN_STOCK', page: '1', size: '1' });
});

describe('the list', () => {
  // A complete record of a destruction. The spaces around the reason are there to show that it is
  // trimmed, and a later case blanks the reason to have the list refused.
  const destroyed = {
    id: 3,
    status: 'ABANDONED',
    disposition: { kind: 'DESTROYED', occurredAt: '2026-07-01T00:00:00Z', reason: ' Mould ' },
  };

  test('hides items that have left, but not destroyed ones', async () => {
    // FROZEN and ABANDONED both map to `removed`. The third row survives the filter because it has
    // a disposition, the second does not.
    const rows = [{ id: 1, status: 'IN_STOCK' }, { id: 2, status: 'FROZEN' }, destroyed];
    const { warehouse } = over({ [`GET ${parcels}`]: pageOf(rows) });
    const items = await warehouse.list();
    expect(items.map(({ id, disposition }) => [id, disposition?.reason])).toEqual([
      ['1', undefined],
      ['3', 'Mould'],
    ]);
  });

  describe('when it is long', () => {
    // 100 parcels in stock and 400 that have left make 500 rows, or five pages of 100. That is one
    // page over the limit of four, so the list is read by state.
    const inStock = Array.from({ length: 100 }, (_, index) => ({ id: index + 1, status: 'IN_STOCK' }));
    const left = Array.from({ length: 400 }, (_, index) => ({ id: index + 1001, status: 'OUTBOUND' }));
    /** `moved` is what the parcels of a state are by the time when this state is asked for. */
    const long = (rows: { id: number; status?: string }[], moved: Record<string, { id: number; status: string }[]> = {}) =>
      over({
        [`GET ${parcels}`]: ({ query: { status, page, size } }: Sent) => {
          // A state named in `moved` is answered from there, even when its list is empty. The
          // request without a state still sees `rows`, and this is how the two views of the same
          // warehouse can disagree.
          const found = moved[String(status)] ?? rows.filter((row) => !status || row.status === status);
          const start = (Number(page) - 1) * Number(size);
          return pageOf(found.slice(start, start + Number(size)), found.length);
        },
      });

    test('is read without the parcels that have left, in two rounds of answers', async () => {
      const { warehouse, sent } = long([...left, ...inStock]);
      expect(await warehouse.list()).toHaveLength(100);
      // The first two requests are the count of stored parcels and page 1 of the whole list. The
      // nine that follow are one page for each of the six present states and one count for each of
      // the three gone states. A second page for any state would break the expectation.
      const pagesAfterFirst = sent.slice(2).map(({ query }) => query.page);
      expect(pagesAfterFirst).toEqual(Array(9).fill('1'));
    });

    test('needs no third round when there is much in stock', async () => {
      // 1150 parcels in stock fill twelve pages. The expectation on the last request holds only if
      // none of these pages is asked for after the count of RETURNED, so the pages can't wait for
      // the answer to page 1.
      const much = Array.from({ length: 1150 }, (_, index) => ({ id: index + 1, status: 'IN_STOCK' }));
      const { warehouse, sent } = long([...left, ...much]);
      expect(await warehouse.list()).toHaveLength(1150);
      // the last question of the second round
      expect(sent.at(-1)?.query.status).toBe('RETURNED');
    });

    test('shows a parcel that moved on between two answers once', async () => {
      const [first] = inStock;
      // Parcel 1 is answered under RECEIVED and again under IN_STOCK, which gives 101 rows.
      // Removing the double by id leaves 100, and 100 + 400 matches the total of 500, so no full
      // read follows.
      const { warehouse } = long([...left, ...inStock], { RECEIVED: [{ ...first!, status: 'RECEIVED' }] });
      expect(await warehouse.list()).toHaveLength(100);
    });

    // In each case the total is 401, while the answers by state account for just the 400 that have
    // left. The missing one forces a read of the whole list, where parcel 7000 turns up. An
    // unknown or absent state is shown as `qc_pending`, so the parcel is not lost from view.
    test.each([
      ['in a state that the app doesn’t know', [{ id: 7000, status: 'IN_REPAIR' }], {}],
      ['without a state', [{ id: 7000 }], {}],
      ['that was in no answer because it moved on', [{ id: 7000, status: 'RECEIVED' }], { RECEIVED: [] }],
    ])('contains a parcel %s', async (_, rows, moved) => {
      const { warehouse } = long([...left, ...rows], moved);
      expect(await warehouse.list()).toMatchObject([{ id: '7000', status: 'qc_pending' }]);
    });
  });

  // One bad answer refuses the whole list, so a customer doesn't get a list that silently lacks a
  // parcel. The reason in the details tells the cases apart. In the second case the total says 2
  // but one row came; in the third the number of rows is right but an id repeats.
  test.each([
    [
      'a destruction without its reason',
      [{ ...destroyed, disposition: { ...destroyed.disposition, reason: ' ' } }],
      1,
      'invalid-confirmed-destruction',
    ],
    ['a page that lacks a row', [{ id: 1 }], 2, 'incomplete-or-changing-parcel-pages'],
    ['the same parcel twice', [{ id: 1 }, { id: 1 }], 2, 'duplicate-parcel-pages'],
  ])('is refused with %s', async (_, rows, total, reason) => {
    const { warehouse } = over({ [`GET ${parcels}`]: pageOf(rows, total) });
    await expect(warehouse.list()).rejects.toMatchObject({ details: { reason } });
  });

  // Zero, a negative number and a number above the largest safe integer, 2^53 - 1. Beyond that
  // limit neighbouring ids can collapse into the same number.
  test.each([0, -5, 2 ** 60])('is refused with a parcel numbered %d', async (id) => {
    const { warehouse } = over({ [`GET ${parcels}`]: pageOf([{ id }]) });
    await expect(warehouse.list()).rejects.toThrow('INVALID_DURABLE_ID');
  });
});

describe('what a parcel holds', () => {
  // The items add up to 3 and have no good or damaged counts. They count as received only if the
  // parcel is IN_STOCK and its own quantity is also 3. Without items, the parcel's quantity is
  // taken as it is.
  const items = [{ quantity: 2 }, { quantity: 1 }];
  test.each([
    [{ status: 'IN_STOCK', itemQuantity: 3, items }, 3],
    [{ status: 'RECEIVED', itemQuantity: 3, items }, 0],
    [{ status: 'IN_STOCK', itemQuantity: 4, items }, 0],
    [{ status: 'RECEIVED', itemQuantity: 4 }, 4],
  ])('%j has received %d', (parcel, received) => expect(mapParcel(parcel).qc.receivedQuantity).toBe(received));

  test('has the ids of all its orders, or of none', () => {
    const named = { sourceItemReference: 'i1', attributesJson: '{"purchaseOrderId":7,"packagingDescription":" Box "}' };
    const parcel = { sourceType: 'PURCHASE', items: [named] };
    expect(mapParcel(parcel)).toMatchObject({
      retailItemReferences: [{ orderId: '7', orderItemId: 'i1', packagingDescription: 'Box' }],
      packagingDescription: 'Box',
    });
    // The second item names no order, so one reference stands against two items and the whole list
    // is dropped. A partial list would look complete to its reader.
    expect(mapParcel({ ...parcel, items: [named, {}] }).retailItemReferences).toBeUndefined();
  });
});

describe('a selection to ship', () => {
  const ready = { id: 'a', status: 'IN_STOCK', version: 1, customerId: 7, warehouseId: 1 };
  // The first argument changes parcel a on the server, the second changes what the customer asks
  // for. Parcel b differs from a in its id and warehouse, which is enough to make a mixed
  // selection fail.
  const select = (change: object, selection: WarehouseSelection = [{ id: 'a', expectedVersion: 1 }]) =>
    over({
      [`GET ${parcels}/a`]: envelope({ parcel: { ...ready, ...change } }),
      [`GET ${parcels}/b`]: envelope({ parcel: { ...ready, id: 'b', warehouseId: 2 } }),
    }).warehouse.prepareSelection(selection);

  test('is loaded again', async () => expect(await select({})).toMatchObject([{ id: 'a', status: 'ready_to_pack' }]));
  test.each([
    [{ version: 2 }, undefined, 'WAREHOUSE_SELECTION_CONFLICT'],
    [{ attributeCodesResolved: false }, undefined, 'WAREHOUSE_LOGISTICS_REVIEW_REQUIRED'],
    [{}, [], 'EMPTY_WAREHOUSE_SELECTION'],
    [{}, ['a', 'a'], 'WAREHOUSE_SELECTION_CONFLICT'],
    [{}, ['a', 'b'], 'WAREHOUSE_SELECTION_CONFLICT'],
  ])('with %j and %j is refused', async (change, ids, message) => {
    // For undefined ids the result stays undefined, so `select` falls back to its default
    // selection of parcel a with version 1. An empty array stays empty.
    const selection = ids?.map((id) => ({ id, expectedVersion: 1 }));
    await expect(select(change, selection)).rejects.toThrow(message);
  });
});

describe('the estimate of a package', () => {
  const read = (selected: number, change: object) => {
    // The base case is an empty selection: no item weight, 10 g of packing and 10 g in total. It
    // has no measures, which is valid only when nothing is selected.
    const empty = { selectedItems: selected, itemWeightGrams: 0, packingMaterialWeightGrams: 10, packedWeightGrams: 10 };
    return packageEstimate({ ...empty, ruleVersion: '1', asOf: '2026-07-01', ...change }, selected);
  };
  // The weights add up as 50 + 10 = 60. The sides give 10 × 5 × 2.5 = 125 cm³, or 0.000125 m³,
  // which is 0.00013 in five decimals.
  const one = {
    itemWeightGrams: 50,
    packedWeightGrams: 60,
    lengthCm: '10',
    widthCm: 5,
    heightCm: '2.5',
    volumeCubicMeters: '0.00013',
  };

  test('has its measures, or none for an empty selection', () => {
    expect(read(1, one)).toMatchObject({ lengthCm: 10, heightCm: 2.5, volumeCubicMeters: '0.00013' });
    expect(read(0, {})).toMatchObject({ lengthCm: null, volumeCubicMeters: null });
  });

  // In order: a side of zero, a side with five decimals where four are allowed, a volume with
  // three decimals instead of five, a total that is not 50 + 10, and a missing time.
  test.each([
    { heightCm: '0' },
    { heightCm: '1.00001' },
    { volumeCubicMeters: '0.015' },
    { packedWeightGrams: 61 },
    { asOf: '' },
  ])('does not add up with %j', (change) =>
    expect(() => read(1, { ...one, ...change })).toThrow('Invalid package estimate response'),
  );
});

test('accepts a damaged item with the version of its inspection', async () => {
  const { warehouse, sent } = over({
    [`GET ${parcels}/a`]: envelope({ parcel: { id: 'a' }, qcTask: { id: 9, version: 3 } }),
    'POST /client/warehouse/qc-tasks/9/decision': envelope({
      parcel: { id: 'a', version: 5 },
      task: { id: 9, status: 'RESOLVED' },
    }),
  });
  expect(await warehouse.acceptQcIssue('a', 1)).toMatchObject({
    version: 5,
    qc: { issueAccepted: true, taskStatus: 'RESOLVED' },
  });
  // The caller passed version 1, but the inspection read beforehand has version 3, and that is the
  // one sent. The caller's version belongs to the parcel and would not match the inspection.
  expect(sent[1]?.body).toEqual({ expectedVersion: 3, decision: 'ACCEPT_DEFECT', reason: 'Accepted by customer' });
});

test('an inspection has text ids and all fields that a screen needs', async () => {
  const report = {
    inspection: { items: [{ parcelItemId: 1, actualQuantity: '2', outcome: 'NORMAL' }], measurement: { weightKg: '0.500' } },
  };
  const workflow = {
    reports: [report],
    rounds: [{ id: 4, number: 1, state: 'WAITING', choices: ['ACCEPT', null] }],
    messages: [],
  };
  // The answers are given out one after the other. The second one names task 8 although task 9 was
  // asked for, so the second call must be refused even though its lists are all there.
  const answers = [
    { task: { id: 9, version: 3 }, items: [{ id: 1, title: 'Cup' }], workflow },
    { task: { id: 8, version: 3 }, items: [], workflow },
  ];
  const { warehouse } = over({
    [`GET ${parcels}/a`]: envelope({ parcel: { id: 'a' }, qcTask: { id: 9 } }),
    'GET /client/warehouse/qc-tasks/9': () => envelope(answers.shift()),
  });
  expect(await warehouse.getQcReview?.('a')).toMatchObject({
    items: [{ id: '1', title: 'Cup' }],
    workflow: {
      reports: [
        { inspection: { items: [{ parcelItemId: '1', actualQuantity: '2' }], measurement: { weightKg: '0.500', lengthCm: 0 } } },
      ],
      rounds: [{ id: '4', choices: ['ACCEPT'], photos: [] }],
    },
  });
  await expect(warehouse.getQcReview?.('a')).rejects.toMatchObject({ details: { method: 'warehouse.getQcReview' } });
});
