/*
 * Checks how payments are read and how a payment is started, with scripted answers in place of the
 * backend. The first tests vary one valid payment by a field or two and look at the mapped result
 * or the error code. The tests of starting a payment look mainly at the idempotency keys that were
 * sent: the same key repeats an attempt, and a new key asks for another one. The count of lost
 * attempts is kept per client, so it carries over between calls on one client and starts at zero
 * with a new one.
 */
import { envelope, scriptedClient } from '@/backend/client/scripted';
import { createPaymentsRepository, paymentAction } from '@/backend/repositories/payments';
import { startFinancePayment } from '@/backend/repositories/paymentStart';
import { payWithNewAttempt } from '@/core/rules/paymentFailure';

/**
 * A valid, open payment. Answers that don't replace its version keep 3, which startPaymentOrder
 * takes as a sign that a lost attempt was an old one repeated.
 */
const payment = { id: 'p1', paymentNo: 'N1', amount: '10.5', currency: 'USD', status: 'CREATED', version: 3 };
const path = '/client/payments/p1';

// Amounts are added as digits, never as floating-point numbers. 12.3456 and 0.5 are both brought
// to four decimals, so 123456 + 5000 = 128456 gives 12.8456. A null fee counts as zero, and the
// leading zeros of 007.5 disappear in the sum.
test.each([
  [{ amount: '12' }, { totalAmount: '12.00', serviceFeeAmount: '0.00' }],
  [{ amount: '12.3456', serviceFeeAmount: '0.5' }, { totalAmount: '12.8456' }],
  [{ amount: '007.5', serviceFeeAmount: null }, { totalAmount: '7.50' }],
])('adds the fee to %j', async (change, result) => {
  const { client } = scriptedClient({ [`GET ${path}`]: envelope({ ...payment, ...change }) });
  expect(await createPaymentsRepository(client).get('p1')).toMatchObject(result);
});

test.each([
  [{ amount: 10.5 }, 'INVALID_PAYMENT_PAYLOAD'],
  [{ currency: 'usd' }, 'INVALID_PAYMENT_PAYLOAD'],
  [{ status: 'LOST' }, 'INVALID_PAYMENT_STATUS'],
  [{ version: '3' }, 'INVALID_PAYMENT_VERSION'],
  [{ refundedAmount: '-1' }, 'INVALID_PAYMENT_AMOUNT'],
  [{ id: 'p2' }, 'PAYMENT_ID_MISMATCH'],
])('refuses a payment with %j', async (change, code) => {
  const { client } = scriptedClient({ [`GET ${path}`]: envelope({ ...payment, ...change }) });
  await expect(createPaymentsRepository(client).get('p1')).rejects.toThrow(code);
});

// The backend still sends a page address here, but the status decides: an action is returned only
// while the payment is open.
test('a paid checkout opens nothing', async () => {
  const nextAction = { kind: 'REDIRECT', url: 'https://pay.example.com/1' };
  const order = { ...payment, status: 'SUCCEEDED' };
  const { client } = scriptedClient({ [`GET ${path}/checkout`]: envelope({ order, nextAction }) });
  const checkout = await createPaymentsRepository(client).getCheckout?.('p1');
  expect(checkout?.nextAction).toBeUndefined();
});

test.each(['http://pay.example.com', 'https://user@pay.example.com'])('never opens %s', (url) =>
  expect(() => paymentAction({ kind: 'REDIRECT', url })).toThrow('PAYMENT_CHECKOUT_UNSAFE_URL'),
);

// The text entry and the method without a code are left out without failing the whole list. The
// numeric price 12.5 becomes text. The empty currency isn't sent, and a missing amount is sent as
// '0'.
test('offers only methods with a valid price', async () => {
  const answer = [{ paymentMethod: 'CARD', displayName: 'Card', totalAmount: 12.5 }, 'noise', { name: 'No code' }];
  const { client, sent } = scriptedClient({ 'GET /client/payments/methods': envelope({ methods: answer }) });
  const methods = await createPaymentsRepository(client).methods({ currency: '' });
  expect(methods).toEqual([{ code: 'CARD', name: 'Card', totalAmount: '12.5' }]);
  expect(sent[0]?.query).toEqual({ amount: '0' });
});

describe('starting a payment', () => {
  // Builds a new client with one payment to read and a queue of answers to attempts. Each POST
  // takes the next entry; an entry without an order gets the unchanged payment. The queue is a
  // copy, so shifting it leaves the test's own array as it was.
  const start = (answers: { before?: object; attempts?: object[] }) => {
    const attempts = [...(answers.attempts ?? [])];
    const scripted = scriptedClient({
      [`GET ${path}`]: envelope({ ...payment, ...answers.before }),
      [`POST ${path}/attempts`]: () => envelope({ order: payment, ...attempts.shift() }),
    });
    // Only the POST requests have a body, so these are the keys of the attempts in the order in
    // which they were sent.
    const keys = () => scripted.sent.flatMap(({ body }) => (body ? [(body as { idempotencyKey: string }).idempotencyKey] : []));
    return { ...scripted, keys, pay: () => startFinancePayment(scripted.client, 'p1', { idempotencyKey: 'key' }) };
  };

  test('sends nothing if it is already paid', async () => {
    const { pay, keys } = start({ before: { status: 'SUCCEEDED' } });
    expect(await pay()).toMatchObject({ paymentId: 'p1', status: 'succeeded' });
    expect(keys()).toEqual([]);
  });

  test('refuses a closed payment before sending anything', async () => {
    const { pay, keys } = start({ before: { status: 'EXPIRED' } });
    await expect(pay()).rejects.toThrow('PAYMENT_STATE_CHANGED');
    expect(keys()).toEqual([]);
  });

  test('uses a new key after a failed attempt', async () => {
    const nextAction = { kind: 'POLL' };
    // Only FAILED and EXPIRED use up a key. The second answer has a failure code but no such
    // status, so the third call repeats key:retry:1. The expiry then raises the count to 2, and
    // the fourth call sends key:retry:2. Its failure code doesn't matter, because there is a next
    // action.
    const attempts = [
      { attempt: { status: 'FAILED' }, nextAction },
      { attempt: { failureCode: 'DECLINED' } },
      { attempt: { status: 'EXPIRED' } },
      { attempt: { failureCode: 'SLOW' }, nextAction },
    ];
    const { pay, keys } = start({ attempts });
    for (let attempt = 1; attempt <= 3; attempt++) await expect(pay()).rejects.toThrow('PAYMENT_CHECKOUT_UNAVAILABLE');
    expect(await pay()).toMatchObject({ status: 'pending', nextAction: { kind: 'poll' } });
    expect(keys()).toEqual(['key', 'key:retry:1', 'key:retry:1', 'key:retry:2']);
  });

  test('opens a new page after a declined card, and reports a new failure', async () => {
    const page = { attempt: { status: 'PENDING' }, nextAction: { kind: 'REDIRECT', url: 'https://pay.example.com/1' } };
    const failed = { attempt: { status: 'FAILED', failureCode: 'DECLINED' } };
    const failedAnew = { ...failed, order: { ...payment, version: payment.version + 1 } };
    // The second payment call finds that the page from the first has failed, so payWithNewAttempt
    // goes on with key:retry:1. The third finds that one failed too and sends key:retry:2. That
    // attempt is new and fails with version 4 instead of 3, so the customer hears of it.
    const { pay, keys } = start({ attempts: [page, failed, page, failed, failedAnew] });
    expect(await payWithNewAttempt(pay)).toMatchObject({ status: 'pending' });
    expect(await payWithNewAttempt(pay)).toMatchObject({ status: 'pending' });
    await expect(payWithNewAttempt(pay)).rejects.toThrow('PAYMENT_CHECKOUT_UNAVAILABLE');
    expect(keys()).toEqual(['key', 'key', 'key:retry:1', 'key:retry:1', 'key:retry:2']);
  });

  test('after a restart, skips the cards that were declined before, but doesn’t try for ever', async () => {
    const declined = { attempt: { status: 'FAILED', failureCode: 'DECLINED' } };
    const page = { attempt: { status: 'PENDING' }, nextAction: { kind: 'POLL' } };
    // A new client knows of no earlier attempts. Each decline with an unchanged version counts as
    // an old one, and the next key is tried until a page comes.
    const twice = start({ attempts: [declined, declined, page] });
    expect(await payWithNewAttempt(twice.pay)).toMatchObject({ status: 'pending' });

    const { pay, keys } = start({ attempts: Array.from({ length: 20 }, () => declined) });
    await expect(payWithNewAttempt(pay)).rejects.toThrow('PAYMENT_CHECKOUT_UNAVAILABLE');
    // Twenty declines are ready, but payWithNewAttempt gives up after ten attempts.
    expect(keys()).toHaveLength(10);
  });

  // The columns are the method before the attempt, the method after it and whether the page opens;
  // the customer chose EASYPAY. The page is held back only if the earlier method differs from the
  // choice, ignoring case, and the attempt left it unchanged.
  test.each([
    ['not the page of another provider, which another device has chosen', 'CARD', 'CARD', false],
    ['the chosen page, although the answer names it in another way', undefined, 'easy-pay', true],
    ['the chosen page after another one was closed', 'CARD', 'easy-pay', true],
    ['the chosen page again after a restart', 'easypay', 'easypay', true],
  ])('opens %s', async (_, before, after, opens) => {
    const nextAction = { kind: 'REDIRECT', url: 'https://pay.example.com/1' };
    const attempts = [{ order: { ...payment, paymentMethod: after }, attempt: { status: 'PENDING' }, nextAction }];
    const { client } = start({ before: { paymentMethod: before }, attempts });
    const started = await startFinancePayment(client, 'p1', { idempotencyKey: 'key', paymentMethod: 'EASYPAY' });
    expect(started.nextAction !== undefined).toBe(opens);
  });

  test('sends nothing for the next customer', async () => {
    let token = 'a';
    // The token changes while the payment is being read. The one request sent is that read, so no
    // attempt is made under the new token.
    const answer = () => {
      token = 'b';
      return envelope(payment);
    };
    const { client, sent } = scriptedClient({ [`GET ${path}`]: answer }, { getToken: () => token });
    await expect(startFinancePayment(client, 'p1', { idempotencyKey: 'key' })).rejects.toThrow('PAYMENT_SESSION_CHANGED');
    expect(sent).toHaveLength(1);
  });
});
