/*
 * Renders the detail page of one parcel against hand-made repositories and checks which texts and
 * buttons appear. Each test goes through open, which merges the given operations into a repository
 * whose get returns the parcel, and then waits until the loading label is gone. Bought items also
 * need a retail repository that finds the item and lists the shipments. Tests of an action keep
 * their state in a variable or a jest mock, so that a later call gets another answer than the
 * first.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { mobileSessionStore } from '@/backend/app/session';
import type { RetailItemStatus, RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseItem, WarehouseRepository } from '@/core/contracts/warehouse';
import { qcFixtureReview } from '@/features/previews/qcFixture';
import { WarehouseItemDetailScreen } from '@/features/warehouse/parcel/WarehouseItemDetailScreen';
import { boughtItem, parcelWith } from '@/features/warehouse/samples';

beforeEach(() => mobileSessionStore.setState({ locale: 'en-US' }));
// A closed page drops its data in the next timer. Without this, the next test could start with it.
afterEach(() => new Promise((resolve) => setTimeout(resolve)));

/**
 * A parcel with one of two expected pieces and an issue that isn't accepted yet. The changes are
 * spread last, so a test can replace the status and keep the inspection data.
 */
const problematic = (changes: Partial<WarehouseItem> = {}) => {
  const qc = {
    photoPaths: ['/1.jpg'],
    expectedQuantity: 2,
    receivedQuantity: 1,
    exteriorResult: 'passed',
    issueAccepted: false,
  } as const;
  // The new array replaces the photoPaths above, which as const has turned into a readonly tuple.
  return parcelWith({ status: 'qc_issue', qc: { ...qc, photoPaths: ['/1.jpg'], issueNote: 'One is missing.' }, ...changes });
};

async function open(item: WarehouseItem, operations: Partial<WarehouseRepository> = {}, retail?: RetailOrderRepository) {
  // Only get exists by default. The cast hides the other methods from the type check, while
  // readParcel skips getQcPhotos and getQcReview if they are missing.
  const repository = { get: async () => item, ...operations } as WarehouseRepository;
  await render(
    <WarehouseItemDetailScreen itemId="9" nowIso="2026-10-11T12:00:00Z" repository={repository} retailRepository={retail} />,
  );
  // The tests look for texts with getByText, which doesn't wait, so the load must have ended here,
  // with or without success.
  await waitFor(() => expect(screen.queryByLabelText('Loading warehouse item')).toBeNull());
}

/**
 * It is async so that the error arrives as a rejected promise. If it threw directly, the catch
 * that readParcel attaches to getQcPhotos would never be reached.
 */
const fail = async () => {
  throw new Error('offline');
};
const review = qcFixtureReview();
const unreported = { ...review, workflow: { ...review.workflow, reports: [] } };

// The last two rows fail differently. readParcel turns failed photos into an empty list, so the
// status still appears, but it lets a failed inspection reject, so the page shows an error
// instead.
test.each([
  ['is ready', 'ready_to_pack', {}, 'READY TO PACK'],
  ['has an inspection without a report', 'qc_pending', { getQcReview: async () => unreported }, 'Pending QC'],
  ['has a problem', 'qc_issue', {}, 'Accept QC issue'],
  ['contains restricted goods', 'restricted_item', {}, 'RESTRICTED ITEM'],
  ['was removed', 'removed', {}, 'The item has been removed from active warehouse inventory.'],
  ['was removed after an inspection', 'removed', { getQcReview: async () => review }, 'Inspection & confirmation'],
  ['has no photos because of an error', 'ready_to_pack', { getQcPhotos: fail }, 'READY TO PACK'],
  ['has no inspection because of an error', 'ready_to_pack', { getQcReview: fail }, /^This warehouse item could not be loaded/],
] as const)('the page of a parcel that %s', async (_, status, operations, shown) => {
  await open(problematic({ status }), operations as Partial<WarehouseRepository>);
  expect(screen.getByText(shown)).toBeOnTheScreen();
});

// The first row needs both changes: hasArrived is false only for qc_pending with an empty
// receivedAt.
test.each([
  ['has not arrived', { status: 'qc_pending', receivedAt: '', weightGrams: 0 }, 'Domestic delivery'],
  ['waits for its routes', { attributeCodesResolved: false }, 'Contact support'],
] as const)('a parcel that %s cannot be shipped', async (_, changes, shown) => {
  await open(parcelWith(changes));
  expect(screen.getByText(shown)).toBeOnTheScreen();
  expect(screen.queryByText('Ship this item')).toBeNull();
  // The next table expects this text when the contents are unknown. Here the page has a more exact
  // reason to show.
  expect(screen.queryByText(/^Reserved/)).toBeNull();
});

// Without a status the lookup fails, loadContents returns no contents and parcelState reports
// isUnknown. That is why the third row offers a refresh instead of an action.
test.each([
  ['awaiting_user_decision', 'Confirm intake', 'Confirm warehouse intake'],
  ['ready_for_consolidation', 'READY TO PACK', 'Ship this item'],
  [undefined, 'Reserved or awaiting verification', 'Refresh status'],
] as const)('a parcel with an item in state %s shows "%s" and "%s"', async (status, label, next) => {
  const retail = {
    getFulfillmentItem: async () => (status ? boughtItem({ status }) : fail()),
    listRetailConsolidations: async () => [],
  } as unknown as RetailOrderRepository;
  const item = parcelWith({ sourceType: 'purchase', retailItemReferences: [{ orderId: '7', orderItemId: '1' }] });
  await open(item, {}, retail);
  expect(screen.getByText(label)).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: next })).toBeOnTheScreen();
});

test.each([
  ['goes back', boughtItem({ status: 'returning' }), {}, 'Returning'],
  ['was stored too long', boughtItem({}, { limitReached: true }), {}, 'Storage limit reached'],
  [
    'was destroyed',
    boughtItem({ status: 'completed' }),
    { status: 'removed', disposition: { kind: 'destroyed', occurredAt: '', reason: 'After 180 days.' } },
    'After 180 days. This item cannot be consolidated or shipped.',
  ],
] as const)('after its inspection, the page of an item that %s says so', async (_, detail, changes, shown) => {
  const retail = {
    // Each row gets an allowed action, so parcelState has an item to manage even for the destroyed
    // one. Its missing management button can't come from a lack of actions.
    getFulfillmentItem: async () => ({ ...detail, allowedActions: ['request_return'] }),
    listRetailConsolidations: async () => [],
  } as unknown as RetailOrderRepository;
  const getQcReview = async () => ({ ...review, task: { ...review.task, status: 'RESOLVED' as const } });
  const references = [{ orderId: '7', orderItemId: '1' }];
  await open(parcelWith({ sourceType: 'purchase', retailItemReferences: references, ...changes }), { getQcReview }, retail);
  expect(screen.getByText(shown)).toBeOnTheScreen();
  // queryAllByRole returns an empty list instead of throwing, so one assertion covers both none
  // and exactly one.
  expect(screen.queryAllByRole('button', { name: 'Warehouse management' })).toHaveLength('disposition' in changes ? 0 : 1);
});

test('says that the confirmation of an item worked', async () => {
  let status: RetailItemStatus = 'awaiting_user_decision';
  // A function, so that each read builds the item from the current status. A constant would stay
  // at awaiting_user_decision after the confirmation.
  const detail = () => boughtItem({ status, decisionDeadlineAt: '2126-01-01T00:00:00Z' });
  const retail = {
    getFulfillmentItem: async () => detail(),
    listRetailConsolidations: async () => [],
    listServiceDeliveries: async () => [],
    async chooseItemConsolidation() {
      // The status changes before the answer is built, so the answer and a later
      // getFulfillmentItem agree.
      status = 'ready_for_consolidation';
      return detail();
    },
  } as unknown as RetailOrderRepository;
  await open(parcelWith({ sourceType: 'purchase', retailItemReferences: [{ orderId: '7', orderItemId: '1' }] }), {}, retail);
  expect(screen.getByText(/^Decision deadline: Jan 1/)).toBeOnTheScreen();
  await fireEvent.press(screen.getByRole('button', { name: 'Confirm warehouse intake' }));
  await fireEvent.press(await screen.findByRole('checkbox', { name: /^I have reviewed/ }));
  await fireEvent.press(screen.getByRole('button', { name: /^Confirm and prepare/ }));
  expect(await screen.findByText('Intake confirmed.')).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: 'Ship this item' })).toBeOnTheScreen();
});

test('shows in the checklist what is wrong', async () => {
  // The page's clock stands at October 11, 12:00 UTC, so exactly two days remain. The -1 is 1
  // received minus 2 expected.
  await open(problematic({ storageFreeUntil: '2026-10-13T12:00:00Z' }));
  for (const text of ['-1', 'Expected 2 / Received 1', '2 days remaining', 'Issue found', 'Intact']) {
    expect(screen.getByText(text)).toBeOnTheScreen();
  }
});

test('accepts a problem, and changes nothing if the backend refuses', async () => {
  const accepted = problematic({ status: 'ready_to_pack' });
  // Only the first call is rejected. Later calls fall back to the function that returns the
  // accepted parcel.
  const acceptQcIssue = jest.fn(async () => accepted).mockRejectedValueOnce(new Error('conflict'));
  await open(problematic({ version: 4 }), { acceptQcIssue });
  // It looks for the button again on each call, so the second press also proves that the button is
  // still there after the refusal.
  const accept = () => fireEvent.press(screen.getByRole('button', { name: 'Accept QC issue' }));
  await accept();
  expect(screen.getByText('The action could not be completed. Refresh and try again.')).toBeOnTheScreen();
  await accept();
  expect(screen.getByText('QC issue accepted. This item can join a consolidation.')).toBeOnTheScreen();
  expect(screen.getByText('READY TO PACK')).toBeOnTheScreen();
  // Both calls carry version 4, because the refused one left the loaded parcel as it was.
  expect(acceptQcIssue.mock.calls).toEqual([
    ['9', 4],
    ['9', 4],
  ]);
});

test('an answer to one round keeps the unsent message of another', async () => {
  const [round] = review.workflow.rounds;
  const rounds = [round!, { ...round!, id: 'round-two', number: 2 }];
  const before = { ...review, workflow: { ...review.workflow, rounds } };
  const after = {
    ...before,
    workflow: { ...before.workflow, rounds: [{ ...round!, state: 'ACCEPTED', choice: 'ACCEPT' }, rounds[1]!] },
  };
  // The first load gets the open rounds, and the read after the answer gets the accepted one.
  // reviewQc returns nothing, so the new state can only come from that second read.
  const getQcReview = jest.fn(async () => after).mockResolvedValueOnce(before as never);
  const reviewQc = jest.fn(async () => {});
  await open(parcelWith(), { getQcReview, reviewQc });
  await fireEvent.changeText(screen.getAllByLabelText('Message the team')[0]!, 'Wait');
  // the newest round comes first
  await fireEvent.press(screen.getAllByRole('radio', { name: 'Accept item' })[1]!);
  await fireEvent.press(screen.getAllByRole('button', { name: 'Confirm selection' })[1]!);
  expect(screen.getByText('Your selection: Accept item')).toBeOnTheScreen();
  expect(screen.getByDisplayValue('Wait')).toBeOnTheScreen();
  // The answer goes to the id of the inspection task, not to that of the parcel, which is 9.
  expect(reviewQc).toHaveBeenCalledWith('20', { action: 'CHOOSE', expectedVersion: 6, roundId: 'round-one', choice: 'ACCEPT' });
});
