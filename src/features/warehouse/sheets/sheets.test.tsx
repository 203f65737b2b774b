/*
 * Renders the confirmation, note and storage sheets with small fake repositories and callbacks,
 * and checks what the customer sees and what is sent. Promises that the test resolves itself hold
 * a request open, which makes double taps and early closing testable. Each `open` helper fills in
 * the usual props, so that a test names only what differs.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { mobileSessionStore } from '@/backend/app/session';
import type { RetailDailyStorage, ServiceDelivery } from '@/core/contracts/retail';
import { boughtItem } from '@/features/warehouse/samples';
import { WarehouseInboundConfirmationSheet } from '@/features/warehouse/sheets/WarehouseInboundConfirmationSheet';
import { WarehouseNoteSheet } from '@/features/warehouse/sheets/WarehouseNoteSheet';
import { WarehouseStorageSheet } from '@/features/warehouse/sheets/WarehouseStorageSheet';

// The tests search for English texts, so the language must not depend on an earlier test.
beforeEach(() => mobileSessionStore.setState({ locale: 'en-US' }));

const ignore = () => {};
/**
 * Returns the result of the press, so that a test can await the updates it causes.
 */
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));

describe('the confirmation of an item', () => {
  // One day ahead in milliseconds, so the deadline has not passed whenever the tests run.
  const tomorrow = new Date(Date.now() + 86_400_000).toISOString();
  const reviewed = 'I have reviewed the item and inspection results';
  const photo = { id: 'm', mime: 'image/jpeg', url: 'https://cdn.example.com/1.jpg' } as const;
  // Only the first delivery should appear: the second is unfinished, and the third belongs to
  // another item. The first lists the same photo twice to check that it is shown once. The cast
  // allows the other fields to be left out.
  const results = [
    { orderItemId: '1', status: 'COMPLETED', resultNote: 'Two stitches are loose.', media: [photo, photo] },
    { orderItemId: '1', status: 'PROCESSING', resultNote: 'Not yet', media: [] },
    { orderItemId: '2', status: 'COMPLETED', resultNote: 'Of another item', media: [] },
  ] as unknown as ServiceDelivery[];

  // `choose` stands for the answer of the backend. `wasDone` decides what the item looks like when
  // the sheet asks for it after a failure.
  async function open(choose: jest.Mock, { decisionDeadlineAt = tomorrow, wasDone = false } = {}) {
    const detail = boughtItem({ status: 'awaiting_user_decision', version: 4, decisionDeadlineAt });
    const onConfirmed = jest.fn();
    const repository = {
      listServiceDeliveries: async () => results,
      chooseItemConsolidation: choose,
      getFulfillmentItem: async () => boughtItem({ status: wasDone ? 'ready_for_consolidation' : 'awaiting_user_decision' }),
    };
    await render(
      <WarehouseInboundConfirmationSheet detail={detail} repository={repository} onClose={ignore} onConfirmed={onConfirmed} />,
    );
    return onConfirmed;
  }

  test('needs a review of the results, and is sent only once after a double tap', async () => {
    // Keeps the resolver of the request, so that it stays open until the test answers.
    let answer: (confirmed: string) => void = () => {};
    const choose = jest.fn(() => new Promise((resolve) => (answer = resolve)));
    const onConfirmed = await open(choose);
    expect(await screen.findAllByLabelText('Inspection photo')).toHaveLength(1);
    expect(screen.getByText('Two stitches are loose.')).toBeOnTheScreen();
    expect(screen.queryByText(/Not yet|another/)).toBeNull();
    // The results are loaded but the box is not ticked, so this press must send nothing.
    await press(/^Confirm and prepare/);
    expect(choose).not.toHaveBeenCalled();

    await fireEvent.press(screen.getByRole('checkbox', { name: reviewed }));
    const confirm = screen.getByRole('button', { name: /^Confirm and prepare/ });
    // Both presses happen before the answer, so the second meets a running command.
    await fireEvent.press(confirm);
    await fireEvent.press(confirm);
    await act(async () => answer('taken in'));
    // Comparing the complete list of calls proves that there was one request, and that it carried
    // version 4 of the shown detail.
    expect(choose.mock.calls).toEqual([[{ orderItemId: '1', expectedVersion: 4 }]]);
    expect(onConfirmed).toHaveBeenCalledWith('taken in');
  });

  test('after a refusal, the customer must load and review the results again', async () => {
    // The lookup after this error still finds the item waiting for a decision, so the refusal
    // stands.
    await open(jest.fn(async () => Promise.reject(new Error('conflict'))));
    await screen.findByText('Two stitches are loose.');
    await fireEvent.press(screen.getByRole('checkbox', { name: reviewed }));
    await press(/^Confirm and prepare/);
    expect(screen.getByText(/^Confirmation failed/)).toBeOnTheScreen();
    // The results are still there, but the box is locked until they are loaded again.
    expect(screen.getByRole('checkbox', { name: reviewed })).toBeDisabled();
    await press('Retry loading');
    await screen.findByText('Two stitches are loose.');
    // The earlier tick must not survive the reload, although the box can be used again.
    expect(screen.getByRole('checkbox', { name: reviewed })).not.toBeChecked();
    expect(screen.getByRole('checkbox', { name: reviewed })).toBeEnabled();
  });

  test('is done if only its answer was lost', async () => {
    // The request fails, but the lookup finds the item ready for consolidation. The sheet must
    // treat that as success.
    const onConfirmed = await open(
      jest.fn(async () => Promise.reject(new Error('offline'))),
      { wasDone: true },
    );
    await screen.findByText('Two stitches are loose.');
    await fireEvent.press(screen.getByRole('checkbox', { name: reviewed }));
    await press(/^Confirm and prepare/);
    expect(onConfirmed).toHaveBeenCalled();
  });

  test('is impossible after the deadline', async () => {
    await open(jest.fn(), { decisionDeadlineAt: '2026-01-01T00:00:00Z' });
    await screen.findByText('Two stitches are loose.');
    // Ticking the box first leaves the deadline as the only reason for the disabled button.
    await fireEvent.press(screen.getByRole('checkbox', { name: reviewed }));
    expect(screen.getByRole('button', { name: /^Confirm and prepare/ })).toBeDisabled();
    expect(screen.getByText(/^The decision period has ended/)).toBeOnTheScreen();
  });
});

// Each row holds the note, the start of the text shown and the number of loads. The empty note
// must not be loaded, and only the missing one asks `loadNote`.
test.each([
  ['', 'No purchase note was provided', 0],
  [' With a ribbon ', 'With a ribbon', 0],
  [undefined, 'Wrap it well', 1],
])('shows the note %j as "%s"', async (note, shown, asked) => {
  const loadNote = jest.fn(async () => ' Wrap it well ');
  await render(<WarehouseNoteSheet row={{ key: 'a', title: 'Cap', note }} loadNote={loadNote} onClose={ignore} />);
  expect(await screen.findByText(new RegExp(`^${shown}`))).toBeOnTheScreen();
  expect(loadNote).toHaveBeenCalledTimes(asked);
});

describe('storage', () => {
  // The free time ended one second before `asOf`, and one day is unpaid. The accrued and payable
  // fees differ, so a test can tell which one is shown, and the fraction in 1234.56 checks the
  // rounding to US$12.35.
  const storage = {
    freeDays: 30,
    limitDays: 180,
    freeUntil: '2026-05-13T12:00:00Z',
    asOf: '2026-05-13T12:00:01Z',
    quantity: 2,
    billableDays: 1,
    paidThroughDay: 0,
    unpaidDays: 1,
    dailyRate: '0.010000',
    currency: 'USD',
    purchaseValueMinor: 2400,
    accruedFeeMinor: 7200,
    payableFeeMinor: 1234.56,
  } as RetailDailyStorage;
  const row = { key: 'a', retail: boughtItem({}, storage) };
  // The given props come last and replace the defaults, including the row.
  const open = (props: Partial<React.ComponentProps<typeof WarehouseStorageSheet>>) =>
    render(<WarehouseStorageSheet row={row} nowIso="2026-05-13T12:00:01Z" onClose={ignore} {...props} />);

  test('shows the fee only after it was loaded again, and the other facts also without that', async () => {
    const loadStorage = jest.fn(async () => storage);
    // Only the first load fails; the retry gets the account.
    loadStorage.mockRejectedValueOnce(new Error('offline'));
    await open({ loadStorage });
    await screen.findByText('Storage fees could not be refreshed. Try again.');
    // This rate comes from the account in the row, which remains in use after the failure.
    expect(screen.getByText('1% of purchase value')).toBeOnTheScreen();
    expect(screen.getByText('1 day overdue')).toHaveStyle({ color: '#C52B25' });
    // The row holds this amount too, but it must stay hidden until a load succeeds.
    expect(screen.queryByText('US$12.35')).toBeNull();
    await press('Retry storage fees');
    expect(await screen.findByText('US$12.35')).toBeOnTheScreen();
  });

  test('is not overdue before the backend charges for it', async () => {
    // The loaded account replaces the one in the row, which has an unpaid day. Free time is over
    // by a second, yet without a billed day the sheet says that 0 minutes are left.
    await open({ loadStorage: async () => ({ ...storage, billableDays: 0, unpaidDays: 0, payableFeeMinor: 0 }) });
    expect(await screen.findByText('US$0.00')).toBeOnTheScreen();
    expect(screen.getByText('0 min left')).toBeOnTheScreen();
  });

  test('is overdue when the page stayed open past the free time', async () => {
    // The account was made an hour before the free time ended and knows of no unpaid days. From 13
    // May to 3 June, both at 12:00, are 21 days, which must be counted from `nowIso`.
    const before = { ...storage, billableDays: 0, unpaidDays: 0, asOf: '2026-05-13T11:00:00Z' };
    await open({ row: { key: 'b', retail: boughtItem({}, before) }, nowIso: '2026-06-03T12:00:00Z' });
    expect(screen.getByText('21 days overdue')).toBeOnTheScreen();
  });

  test('shows the final fee of a destroyed item', async () => {
    // The accrued 7200 is expected as US$72.00 instead of the payable amount. The unpaid day in
    // the account must not colour the text as overdue.
    await open({ row: { ...row, disposition: { kind: 'destroyed', occurredAt: '', reason: '' } } });
    expect(screen.getByText('Destroyed')).not.toHaveStyle({ color: '#C52B25' });
    expect(screen.getByText('US$72.00')).toBeOnTheScreen();
    expect(screen.queryByText(/^Eligible coupons/)).toBeNull();
  });

  test('says until when the days are paid that it counts', async () => {
    // Thirty paid days after the free time ends on 13 May lead to 12 June. One second of them has
    // passed, and the time left is still given as 30 days.
    const paid = { ...storage, paidThroughDay: 30, unpaidDays: 0, payableFeeMinor: 0 };
    await open({ row: { key: 'b', retail: boughtItem({}, paid) } });
    expect(screen.getByText('30 days left')).toBeOnTheScreen();
    expect(screen.getByText('Paid period ends')).toBeOnTheScreen();
    expect(screen.getByText(/^12 Jun 2026/)).toBeOnTheScreen();
  });

  test('ends after one press, and stays open until then', async () => {
    // Holds the command open until the test calls `finish`, so that the presses in between meet a
    // busy sheet.
    let finish = () => {};
    const endStorage = jest.fn(() => new Promise<void>((resolve) => (finish = resolve)));
    const onClose = jest.fn();
    await open({ endStorage, onClose });
    await press('End storage and ship');
    await press('End storage and ship');
    await press('Done');
    // The second press started nothing, and the attempt to close was refused while the command
    // ran.
    expect([endStorage.mock.calls.length, onClose.mock.calls.length]).toEqual([1, 0]);
    await act(async () => finish());
    // The same button works once the command has finished, so the lock does not outlast it.
    await press('Done');
    expect(onClose).toHaveBeenCalledTimes(1);
  });

  test('loads no fees for a parcel', async () => {
    // The row has neither `retail` nor a deadline, and no `loadStorage` is given. The sheet must
    // still render, without a spinner for a request that was never made.
    await open({ row: { key: 'b' } });
    expect(screen.getByText('Storage deadline unavailable')).toBeOnTheScreen();
    expect(screen.queryByLabelText('Refreshing storage fees')).toBeNull();
  });
});
