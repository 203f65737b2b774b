/*
 * Plays lost answers, late requests and restarts of the app against a fake bank that is just a
 * list of withdrawals. Each test opens one or more pages over the same phone storage, lets some
 * requests fail, and then checks which withdrawals exist and what the customer is told. A
 * withdrawal is found by its key, which the fake stores as the reference. The results therefore
 * depend on which key and which requests the phone still remembers.
 */
import { mapHttpFailure } from '@/backend/client/errors';
import { createLatest } from '@/core/async/latest';
import type { WalletSummary, WalletWithdrawal, WalletWithdrawalRequest } from '@/core/contracts/wallet';
import { createMemoryStorage } from '@/core/state/storage';
import { createUnsettled } from '@/features/payments/unsettled';
import { createWithdrawal } from '@/features/account/wallet/withdrawal';

/**
 * The storage and the list live outside open, so a second open() behaves like the app after a
 * restart: the page is new, but the notes and the bank's withdrawals are still there.
 */
function setUp() {
  const phone = createMemoryStorage();
  const made: WalletWithdrawal[] = [];
  // The key becomes the reference, by which listWithdrawals finds the withdrawal again. The answer
  // is empty because the tests look at the list instead.
  const send = async ({ idempotencyKey, amountMinor, expectedCurrency }: WalletWithdrawalRequest) => {
    const withdrawal = { reference: idempotencyKey, amountMinor, currency: expectedCurrency, status: 'processing' };
    made.push(withdrawal as WalletWithdrawal);
    return {} as WalletSummary;
  };
  const withdraw = jest.fn(send);
  const open = () => {
    const unsettled = createUnsettled('withdrawal', '1', phone);
    const listWithdrawals = async (wanted?: string) => made.filter(({ reference }) => reference === wanted);
    const page = createWithdrawal({ wallet: { withdraw, listWithdrawals }, unsettled });
    const visit = createLatest();
    // The default account has spaces around and inside it, to show that only the outer ones are
    // removed.
    const submit = (amountMinor: number, account = ' 12 34 ', currency = 'USD') =>
      page.submit({ amountMinor, account, currency }, visit.begin());
    return { submit, settle: () => page.settle(visit.begin()), leave: visit.close };
  };
  /** The last request arrives after its answer was given up. */
  const arriveLate = () => void send(withdraw.mock.calls.at(-1)![0]);
  return { phone, open, made, withdraw, send, arriveLate };
}

/**
 * A function, so that the rejection arises only when it is called. It can stand in for a request
 * as well as for a write to the storage.
 */
const offline = () => Promise.reject(new Error('offline'));

test('a request that arrives late counts, and no second withdrawal is made, also after a restart of the app', async () => {
  const { open, made, withdraw, arriveLate } = setUp();
  withdraw.mockImplementationOnce(offline);
  await expect(open().submit(5000)).rejects.toThrow('offline');
  expect(withdraw.mock.calls.at(-1)![0].destination).toBe('bank-account:12 34');
  arriveLate();
  const { submit } = open();
  // The late 5000 is found before the 3000 is sent, so this call only reports it. That also clears
  // the notes, and the same submit goes through the next time.
  await expect(submit(3000)).rejects.toMatchObject({ made: { amountMinor: 5000, account: '12 34' }, isPerhapsWanted: false });
  expect(withdraw).toHaveBeenCalledTimes(1);
  await submit(3000);
  expect(made.map(({ amountMinor }) => amountMinor)).toEqual([5000, 3000]);
});

test('a success is about the bank account that the customer wants now, and an unknown account is not guessed', async () => {
  const { open, withdraw, arriveLate } = setUp();
  withdraw.mockImplementationOnce(offline);
  await expect(open().submit(5000, 'A')).rejects.toThrow('offline');
  arriveLate();
  await expect(open().submit(5000, 'B')).rejects.toMatchObject({ made: { account: 'A' }, isPerhapsWanted: false });
  expect(withdraw).toHaveBeenCalledTimes(1);

  // This time nothing has been made when B is submitted, so the notes hold 5000 to A and 5000 to B
  // under one key. The withdrawal fits both, and its account stays unknown.
  withdraw.mockImplementationOnce(offline);
  await expect(open().submit(5000, 'A')).rejects.toThrow('offline');
  // the first request can have arrived just before this one
  await expect(open().submit(5000, 'B')).rejects.toMatchObject({ made: { account: undefined }, isPerhapsWanted: true });
  await open().submit(5000, 'B');
});

test('a withdrawal in one currency is no answer to the same amount in another one', async () => {
  const { open, withdraw, arriveLate } = setUp();
  withdraw.mockImplementationOnce(offline);
  await expect(open().submit(5000, 'A', 'USD')).rejects.toThrow('offline');
  arriveLate();
  // Only the USD request matches the withdrawal that was made, so its account is known to be A,
  // but the CNY wish is not fulfilled.
  await expect(open().submit(5000, 'A', 'CNY')).rejects.toMatchObject({ made: { account: 'A' } });
});

test('a withdrawal that worked is certain, although the same amount was asked for in another currency before', async () => {
  const { open, withdraw, made } = setUp();
  withdraw.mockImplementationOnce(offline);
  await expect(open().submit(5000, 'A', 'USD')).rejects.toThrow('offline');
  // The notes hold a USD and a CNY request for 5000. The currency of the withdrawal rules out the
  // first one, so this resolves.
  await open().submit(5000, 'A', 'CNY');
  expect(made).toMatchObject([{ currency: 'CNY' }]);
});

test('a refused request is out of the question when the corrected one works', async () => {
  const { open, withdraw, made } = setUp();
  withdraw.mockRejectedValueOnce(mapHttpFailure({ kind: 'http', status: 400, body: null, requestId: '' }));
  await expect(open().submit(5000, 'A')).rejects.toBeDefined();
  // If the refused request to A were still in the notes, the 5000 would fit A and B alike and this
  // call would reject.
  await open().submit(5000, 'B');
  expect(made).toHaveLength(1);
});

test('a withdrawal that is made after the customer has left is told on the next visit', async () => {
  const { open, withdraw, send } = setUp();
  const page = open();
  withdraw.mockImplementationOnce((request) => {
    // Leaving ends the ticket before the list is read, so the withdrawal is made but the notes
    // stay for the next visit.
    page.leave();
    return send(request);
  });
  await expect(page.submit(5000)).rejects.toThrow('WITHDRAWAL_UNCONFIRMED');
  expect(await open().settle()).toMatchObject({ amountMinor: 5000, account: '12 34' });
  // The first settle has told the result and cleared the notes, so there is nothing left to tell.
  expect(await open().settle()).toBeUndefined();
});

test('nothing is sent when the phone can’t store the key', async () => {
  const { phone, open, withdraw } = setUp();
  // The notes are written before the request goes out, so a failing write stops the withdrawal.
  phone.setItem = offline;
  await expect(open().submit(5000)).rejects.toThrow('NOT_STORED');
  expect(withdraw).not.toHaveBeenCalled();
});

test('a request without an answer keeps its key, and one that the bank has sent back doesn’t', async () => {
  const { open, made, withdraw } = setUp();
  const { submit } = open();
  withdraw.mockImplementationOnce(offline);
  await expect(submit(5000)).rejects.toThrow('offline');
  withdraw.mockImplementationOnce(offline);
  await expect(submit(4000)).rejects.toThrow('offline');
  const [first, second] = withdraw.mock.calls.map(([{ idempotencyKey }]) => idempotencyKey);
  expect(second).toBe(first);
  // A failed withdrawal settles its key without being a success. The next submit clears the notes,
  // goes on, and makes a new key.
  made.push({ reference: first, amountMinor: 5000, status: 'failed' } as WalletWithdrawal);
  await submit(4000);
  expect(withdraw.mock.calls.at(-1)?.[0].idempotencyKey).not.toBe(first);
});
