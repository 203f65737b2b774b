/*
 * Drives createRecharge without a screen, with a mocked wallet and a memory storage that plays the
 * phone. A page is filled in by open(), then confirm() or visit() runs, and the tests look at the
 * store, the calls to recharge and the payment ids given to leave. What carries over from one page
 * to the next is the note on the phone, so opening a second page acts like coming back after the
 * first is gone. The backend object is read at the moment of a call, so a test changes an answer
 * by assigning to it between two steps.
 */
import { mapHttpFailure } from '@/backend/client/errors';
import type { PaymentCheckout, PaymentMethodOption } from '@/core/contracts/payments';
import type { WalletRechargeRequest, WalletRechargeResult } from '@/core/contracts/wallet';
import { createMemoryStorage } from '@/core/state/storage';
import { createRecharge, isReady, rechargeQuote } from '@/features/account/wallet/recharge';
import { createUnsettled } from '@/features/payments/unsettled';
import { createPaymentGuard } from '@/features/payments/paymentGuard';

/**
 * The defaults fit a top-up of 100.00, since 100.00 + 3.00 = 103.00. A test that changes the fee
 * or the amount must change the total with it, or no quote comes out.
 */
const card = (serviceFee = '3.00', totalAmount = '103.00'): PaymentMethodOption => ({
  code: 'CARD',
  name: 'Card',
  currency: 'CNY',
  serviceFee,
  totalAmount,
});

/**
 * A failure that says nothing about the payment. As the answer to readPayment it makes settle
 * throw, so the note stays on the phone and the page keeps the message "unclear".
 */
const offline = (): Promise<never> => Promise.reject(new Error('offline'));
/**
 * Returns a function, so that it can be assigned to backend.readPayment. The id is fixed at p1,
 * the payment that lostAnswer reports.
 */
const answering = (status: PaymentCheckout['status']) => async () => ({ id: 'p1', status }) as PaymentCheckout;

/**
 * The payment exists but its result never arrives: onPayment has stored p1 and tied it to the
 * current wish before the error is thrown.
 */
const lostAnswer = async ({ onPayment }: WalletRechargeRequest): Promise<never> => {
  await onPayment?.('p1');
  throw new Error('offline');
};

/**
 * Pages opened from one setUp share the phone, the backend and the mocks, but have their own store
 * and, by default, their own guard. Unless a test says otherwise, a top-up succeeds as p2 and
 * reading a payment fails.
 */
function setUp() {
  const phone = createMemoryStorage();
  const recharge = jest.fn<Promise<WalletRechargeResult>, [WalletRechargeRequest]>();
  recharge.mockResolvedValue({ payment: { paymentId: 'p2' } } as WalletRechargeResult);
  const backend = { methods: [card()], readPayment: offline as () => Promise<PaymentCheckout> };
  const leave = jest.fn();

  /** Opens the page and the question about a top-up of 100.00. */
  function open(guard = createPaymentGuard().guard) {
    const page = createRecharge({
      wallet: { recharge },
      payments: { methods: async () => backend.methods, get: () => backend.readPayment() },
      guard,
      unsettled: createUnsettled('recharge', '1', phone),
      openCheckout: async () => {},
      leave,
    });
    page.edit('100');
    page.agree(true);
    page.choose('CARD');
    page.offer({ status: 'ready', methods: backend.methods });
    // Must come last: the quote is worked out from the amount, method and offer that are in the
    // store by now. Without a quote, confirm returns at once.
    page.review('CNY');
    return page;
  }
  const keys = () => recharge.mock.calls.map(([{ idempotencyKey }]) => idempotencyKey);
  return { phone, open, recharge, backend, leave, keys };
}

test('a changed fee sends nothing, and is shown for a new confirmation', async () => {
  const { open, recharge, backend, leave } = setUp();
  const page = open();
  // The page still holds the quote with 103.00, while confirm asks for the methods again and gets
  // 104.00. The two quotes differ, so send stops before the wallet is called.
  backend.methods = [card('4.00', '104.00')];
  await page.confirm();
  expect(page.store.getState()).toMatchObject({ message: 'changed', quote: undefined });
  expect(recharge).not.toHaveBeenCalled();
  page.review('CNY');
  // Two presses at the same moment must end in one call and one departure.
  await Promise.all([page.confirm(), page.confirm()]);
  expect(recharge.mock.calls).toMatchObject([[{ amountMinor: 10_000, confirmedQuote: { totalAmount: '104.00' } }]]);
  expect(leave.mock.calls).toEqual([['p2']]);
});

test('a refused top-up gets a new key, because the backend repeats its answer for the old one', async () => {
  const { open, recharge, leave, keys } = setUp();
  recharge.mockRejectedValueOnce({ details: { status: 409 } });
  const page = open();
  await page.confirm();
  await page.confirm();
  // One departure in two presses: the first ends with the refusal, the second succeeds under
  // another key.
  expect([leave.mock.calls.length, new Set(keys()).size]).toEqual([1, 2]);
});

test('after a lost answer, the same wish opens the payment that was made', async () => {
  const { open, recharge, backend, leave } = setUp();
  recharge.mockImplementationOnce(lostAnswer);
  const page = open();
  await page.confirm();
  expect(page.store.getState().message).toBe('unclear');
  backend.readPayment = answering('SUCCEEDED');
  // This page began p1 itself, so tell finds the id in wanted and leaves for it. As tell returned
  // true, send doesn't run and no second payment is made.
  await page.confirm();
  expect(leave.mock.calls).toEqual([['p1']]);
  expect(recharge).toHaveBeenCalledTimes(1);
});

test.each(['SUCCEEDED', 'PENDING'] as const)('an earlier top-up that is %s never answers a new one', async (status) => {
  const { open, recharge, backend, leave } = setUp();
  recharge.mockImplementationOnce(lostAnswer);
  // Reading a payment still fails here, so the note about p1 outlives this page.
  await open().confirm();

  backend.readPayment = answering(status);
  // A new page has an empty wanted, so p1 counts as an earlier top-up: it is shown and the quote
  // is taken away. The second press goes through, because a received payment has been forgotten by
  // then, and a pending one is already on the page with the same status.
  const page = open();
  await page.confirm();
  expect(page.store.getState()).toMatchObject({ earlier: { id: 'p1' }, quote: undefined });
  page.review('CNY');
  await page.confirm();
  expect(leave.mock.calls).toEqual([['p2']]);
});

test('an earlier top-up that was received stops a press that comes while the phone forgets it', async () => {
  const { phone, open, recharge, backend } = setUp();
  recharge.mockImplementationOnce(lostAnswer);
  await open().confirm();
  backend.readPayment = answering('SUCCEEDED');
  const page = open();
  await new Promise<void>((pressed) => {
    // The press comes from inside the removal, when the note is not yet gone. settle hands over a
    // received payment without waiting for the removal. If it waited, this press would still find
    // a quote to confirm.
    phone.removeItem = async () => {
      await page.confirm();
      pressed();
      return undefined;
    };
    void page.visit();
  });
  expect(page.store.getState().earlier).toMatchObject({ id: 'p1' });
  expect(recharge).toHaveBeenCalledTimes(1);
});

test('a top-up that was unpaid, and is received before the next press, stops that press', async () => {
  const { open, recharge, backend } = setUp();
  recharge.mockImplementationOnce(lostAnswer);
  await open().confirm();
  const page = open();
  // The same payment is news twice, because isShown compares the status as well as the id. Each
  // time the quote is removed, so the customer has to review again before anything is sent.
  for (const status of ['PENDING', 'SUCCEEDED'] as const) {
    backend.readPayment = answering(status);
    page.review('CNY');
    await page.confirm();
    expect(page.store.getState()).toMatchObject({ earlier: { status }, quote: undefined });
  }
  expect(recharge).toHaveBeenCalledTimes(1);
});

test('a top-up that was received is not called unpaid by an older answer that arrives later', async () => {
  const { open, recharge, backend } = setUp();
  recharge.mockImplementationOnce(lostAnswer);
  await open().confirm();
  const page = open();
  let arrive = () => {};
  // Holds back the answer to the visit until arrive() is called.
  backend.readPayment = () => new Promise((resolve) => (arrive = () => void answering('PENDING')().then(resolve)));
  const visit = page.visit();
  // Lets the visit get as far as its read, so that it takes the slow answer and not the one
  // assigned next.
  await new Promise((resolve) => setTimeout(resolve));
  backend.readPayment = answering('SUCCEEDED');
  await page.confirm();
  // PENDING now arrives after SUCCEEDED was shown for the same id. isShown treats it as known, so
  // the store keeps the received status.
  arrive();
  await visit;
  expect(page.store.getState().earlier).toMatchObject({ status: 'SUCCEEDED' });
});

test('a payment that is received while the page is busy is still news after the end of the app', async () => {
  const { open, recharge, backend } = setUp();
  backend.readPayment = answering('SUCCEEDED');
  const page = open();
  const seen = new Promise<void>((resolve) => {
    recharge.mockImplementationOnce(async ({ onPayment }) => {
      await onPayment?.('p1');
      // The page is busy paying, so settle returns before it clears the note and the visit shows
      // nothing.
      await page.visit();
      resolve();
      // Never ends, as when the app is closed in the middle. The code after the call, which would
      // clear the note, doesn't run.
      return new Promise(() => {});
    });
  });
  void page.confirm();
  await seen;
  const next = open();
  await next.visit();
  expect(next.store.getState().earlier).toMatchObject({ id: 'p1' });
});

test('the late answer of a page that was left doesn’t replace the note about the next top-up', async () => {
  const { open, recharge, phone } = setUp();
  // This page gets a guard from outside, so that the test can close it as if the customer had
  // left.
  const { guard, close } = createPaymentGuard();
  let answer = async () => {};
  recharge.mockImplementationOnce(({ onPayment }) => {
    // Keeps the callback, to report p1 only after the next page has stored p2.
    answer = async () => onPayment?.('p1');
    return new Promise(() => {});
  });
  void open(guard).confirm();
  await new Promise((resolve) => setTimeout(resolve));
  close();
  recharge.mockImplementationOnce(async ({ onPayment }) => {
    await onPayment?.('p2');
    return new Promise(() => {});
  });
  void open().confirm();
  await new Promise((resolve) => setTimeout(resolve));
  // onPayment passes through the guard's step before it writes, which is what keeps p1 from
  // replacing p2. A rejection is ignored here, since only the note counts.
  await answer().catch(() => {});
  expect(await createUnsettled('recharge', '1', phone).read()).toEqual({ key: 'p2' });
});

test('the result of a top-up is told once', async () => {
  const { open, recharge, backend } = setUp();
  // Opens a new page each time, so the answer comes from the phone and not from what an older page
  // still shows.
  const earlier = async () => {
    const page = open();
    await page.visit();
    return page.store.getState().earlier?.id;
  };
  recharge.mockImplementationOnce(async ({ onPayment }) => {
    await onPayment?.('p1');
    return { payment: { paymentId: 'p1' } } as WalletRechargeResult;
  });
  await open().confirm();
  backend.readPayment = answering('SUCCEEDED');
  // the page that follows the payment has told it
  expect(await earlier()).toBeUndefined();

  // With a readable payment, the failed page would settle p1 itself and leave nothing for the next
  // visit.
  backend.readPayment = offline;
  recharge.mockImplementationOnce(lostAnswer);
  await open().confirm();
  backend.readPayment = answering('SUCCEEDED');
  expect([await earlier(), await earlier()]).toEqual(['p1', undefined]);
});

test('forgets a payment that the backend doesn’t know, and sends nothing that the phone can’t remember', async () => {
  const { phone, open, recharge, backend, leave } = setUp();
  recharge.mockImplementationOnce(lostAnswer);
  await open().confirm();
  // Unlike a lost connection, a 404 is an answer: settle drops the note and the key, and the new
  // top-up goes ahead.
  backend.readPayment = () => Promise.reject(mapHttpFailure({ kind: 'http', status: 404, body: null, requestId: '' }));
  await open().confirm();
  expect(leave.mock.calls).toEqual([['p2']]);

  // Now onPayment fails while storing p1, and lostAnswer passes that error on before its own.
  // explain shows it without looking up a payment.
  phone.setItem = offline;
  recharge.mockImplementationOnce(lostAnswer);
  const page = open();
  await page.confirm();
  expect(page.store.getState().message).toBe('notStored');
});

// The number counts different keys over two sends. After CREATED, settle keeps the key, so the
// second send repeats the first. After EXPIRED it clears the key, because the old one would bring
// back the expired payment.
test.each([
  ['CREATED', 1],
  ['EXPIRED', 2],
] as const)('tries again after a payment that is %s, with %d keys in total', async (status, count) => {
  const { open, recharge, backend, keys } = setUp();
  recharge.mockImplementationOnce(lostAnswer);
  backend.readPayment = answering(status);
  const page = open();
  await page.confirm();
  expect(page.store.getState().message).toBe('failed');
  await page.confirm();
  expect(keys()).toHaveLength(2);
  expect(new Set(keys()).size).toBe(count);
});

test('another amount is another top-up, also when nobody knows whether the last one was created', async () => {
  const { open, recharge, backend, keys } = setUp();
  // Fails without calling onPayment, so there is no note to settle and the key stays for the
  // second press.
  recharge.mockImplementation(offline);
  const page = open();
  await page.confirm();
  await page.confirm();
  page.edit('200');
  // The total has to follow the amount: 200.00 + 3.00 = 203.00.
  backend.methods = [card('3.00', '203.00')];
  page.offer({ status: 'ready', methods: backend.methods });
  page.review('CNY');
  await page.confirm();
  expect(recharge.mock.calls.map(([{ amountMinor }]) => amountMinor)).toEqual([10_000, 10_000, 20_000]);
  const [first, repeated, other] = keys();
  expect(repeated).toBe(first);
  expect(other).not.toBe(first);
});

test('can only be reviewed with a price that adds up, in the currency of the wallet', () => {
  const page = setUp().open();
  const ready = (currency?: string) => isReady(page.store.getState(), currency);
  expect([ready('CNY'), ready('USD'), ready()]).toEqual([true, false, false]);
  // Three decimals are no valid amount, so there is no quote.
  page.edit('100.555');
  expect(ready('CNY')).toBe(false);
  // Makes the amount valid again, so that only the missing agreement decides the next check.
  page.edit('100');
  page.agree(false);
  expect(ready('CNY')).toBe(false);
  // 100.00 + 3.00 is 103.00, not 104.00.
  expect(rechargeQuote(card('3.00', '104.00'), '100.00', 'CNY')).toBeUndefined();
});
