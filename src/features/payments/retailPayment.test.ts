/*
 * Runs the retail payment page's logic without a screen, against a fake backend, wallet and
 * provider page. Each test gets its own page from `open`, loads it, and often changes the backend
 * before paying, to imitate what can happen while the customer is choosing. Results are read in
 * three places: the page's store, the calls of `leave`, and the requests that reached
 * `retail.pay`.
 */
import type { PaymentCheckout, PaymentStart } from '@/core/contracts/payments';
import type { RetailOrderDetail } from '@/core/contracts/retail';
import { createPaymentGuard } from '@/features/payments/paymentGuard';
import { createRetailPayment } from '@/features/payments/retailPayment';
import type { WalletBalanceState } from '@/features/payments/walletCanPay';

/**
 * In minor units, 12,000 − 2,000 leaves 10,000 to pay, which is the "100.00" that the methods
 * below are priced for. The discount isn't subtracted again.
 */
const order = {
  id: 'o1',
  status: 'unpaid',
  currency: 'USD',
  payableTotalMinor: 12_000,
  paidTotalMinor: 2000,
  discountTotalMinor: 500,
};
/**
 * The price has to add up: 100.00 + 1.00 = 101.00. Otherwise `quoteOf` gives no quote and the
 * method is filtered out.
 */
const card = { code: 'CARD', name: 'Card', currency: 'USD', serviceFee: '1.00', totalAmount: '101.00' };
const wallet = { code: 'WALLET', name: 'Wallet', currency: 'USD', serviceFee: '0.00', totalAmount: '100.00' };
const started: PaymentStart = {
  paymentId: 'p1',
  status: 'pending',
  nextAction: { kind: 'redirect', url: 'https://pay.example.com' },
};
const holding = (availableMinor: number) =>
  ({ status: 'ready', summary: { availableMinor, frozenMinor: 0, currency: 'USD' } }) as const;

/** A test can change the answers in `backend` at any time. */
function open(orderId = 'o1') {
  // The order is copied because some tests change its fields, which would otherwise carry over to
  // the next test.
  const backend = {
    order: { ...order },
    methods: [wallet, card],
    latest: undefined as Partial<PaymentCheckout> | undefined,
    funds: 10_000,
  };
  // Builds a new answer for every read, so a change to `backend` shows up at the next request. The
  // order lists a payment only once `latest` is set.
  const detail = () => {
    const payments = backend.latest
      ? [{ financePaymentId: 'p1', currency: 'USD', allocatedAmountMinor: 10_000, status: 'pending' }]
      : [];
    return { order: backend.order, allowedActions: ['pay'], payments } as unknown as RetailOrderDetail;
  };
  // The first three fields satisfy the checks in `readRetailPayment`. `latest` is spread after
  // them and adds the status.
  const checkout = () => ({ id: 'p1', businessType: 'RETAIL_ORDER', currency: 'USD', ...backend.latest }) as PaymentCheckout;
  const retail = { get: jest.fn(async () => detail()), pay: jest.fn(async () => started) };
  const leave = jest.fn();
  const openCheckout = jest.fn(async () => {});
  const { guard, close } = createPaymentGuard();
  // `methods` answers only when it is asked for exactly "100.00", so a wrong remaining amount
  // shows up as an empty list. Without a `getCheckout`, payments are read through `get`.
  const page = createRetailPayment(orderId, {
    retail,
    payments: { get: async () => checkout(), methods: async (asked) => (asked?.amount === '100.00' ? backend.methods : []) },
    wallet: { getSummary: async () => holding(backend.funds).summary },
    guard,
    openCheckout,
    leave,
  });
  const refresh = jest.fn(async () => {});
  // Goes through the same steps as a customer. `state` is the balance that the page already shows,
  // and it can differ from `backend.funds`, which a new request returns.
  const pay = async (code = 'CARD', state: WalletBalanceState = holding(10_000)) => {
    page.choose(code);
    page.goTo('review');
    await page.confirm({ state, refresh });
  };
  // The mock is declared without parameters, so its calls need a cast before the request can be
  // read.
  const sent = () => retail.pay.mock.calls as unknown as [{ idempotencyKey: string }][];
  const keys = () => sent().map(([{ idempotencyKey }]) => idempotencyKey);
  return { backend, page, retail, leave, openCheckout, refresh, pay, sent, keys, close, state: page.store.getState };
}

const toStatus = { to: 'status', paymentId: 'p1' };

test('a double tap pays once, and the status page opens even if the browser does not', async () => {
  const { page, pay, sent, leave, openCheckout, state } = open();
  await page.load();
  expect(state().methods).toEqual([wallet, card]);
  // The payment has already started when the browser fails, so the customer must still get to its
  // status instead of an error that invites a second payment.
  openCheckout.mockRejectedValueOnce(new Error('No browser'));
  // The second call begins while the first is still waiting for an answer, so only one request may
  // go out. Its quote has the remaining 100.00, not the order's full 120.00.
  await Promise.all([pay(), pay()]);
  const confirmedQuote = { amount: '100.00', currency: 'USD', serviceFee: '1.00', totalAmount: '101.00' };
  expect(sent()).toMatchObject([[{ paymentMethod: 'CARD', confirmedQuote }]]);
  expect(leave.mock.calls).toEqual([[toStatus]]);
});

test.each<[string, Partial<PaymentCheckout> | undefined, string, unknown]>([
  ['has a running payment', { status: 'PENDING' }, 'unpaid', toStatus],
  ['is paid, but still has the status "unpaid"', { status: 'SUCCEEDED' }, 'unpaid', toStatus],
  ['was cancelled', undefined, 'cancelled', { to: 'order' }],
])('an order that %s cannot be paid again', async (_, latest, status, exit) => {
  const { backend, page, pay, retail, leave } = open();
  await page.load();
  // Changed after the first load, when the order could still be paid. So `confirm` has to notice
  // it by reading again, and the second `load` must lead to the same page, which makes two exits.
  Object.assign(backend, { latest, order: { ...order, status } });
  await pay();
  await page.load();
  expect(leave.mock.calls).toEqual([[exit], [exit]]);
  expect(retail.pay).not.toHaveBeenCalled();
});

test('an order that costs nothing is only confirmed, also with an empty wallet', async () => {
  const { backend, page, pay, sent, leave } = open();
  // 2,000 − 2,000 leaves "0.00", so the order counts as free and no method has to be chosen. The
  // request still needs one and names the wallet, whatever its balance.
  backend.order.payableTotalMinor = backend.order.paidTotalMinor;
  await page.load();
  await pay('', holding(0));
  expect(sent()).toMatchObject([[{ paymentMethod: 'WALLET', confirmedQuote: { totalAmount: '0.00' } }]]);
  expect(leave.mock.calls).toEqual([[toStatus]]);
});

test('an order that was only just created can be paid', async () => {
  const { backend, page, leave, state } = open();
  backend.order.status = 'created';
  await page.load();
  expect(state().methods).toHaveLength(2);
  expect(leave).not.toHaveBeenCalled();
});

test('if the fee has changed, the customer must check it again, and a method without a correct price disappears', async () => {
  const { backend, page, pay, retail, state } = open();
  await page.load();
  // 100.00 + 2.00 = 102.00 is a correct price, so the card stays chosen. But it isn't the 101.00
  // that the customer has seen, so nothing may be sent.
  backend.methods = [wallet, { ...card, serviceFee: '2.00', totalAmount: '102.00' }];
  await pay();
  expect(state()).toMatchObject({ step: 'select', message: 'changed', chosen: 'CARD', methods: backend.methods, busy: false });
  // 100.00 + 1.00 isn't 109.00, so the card drops out of the list and can't stay chosen.
  backend.methods = [wallet, { ...card, totalAmount: '109.00' }];
  await pay();
  expect(state()).toMatchObject({ message: 'changed', chosen: '', methods: [wallet] });
  expect(retail.pay).not.toHaveBeenCalled();
});

test('nothing is paid if the wallet no longer has enough money', async () => {
  const { backend, page, pay, retail, refresh, state } = open();
  await page.load();
  // One cent too little, while `pay` still passes the old balance of 10,000. Only a new request to
  // the wallet can reveal this, and the shown balance must then be refreshed.
  backend.funds = 9999;
  await pay('WALLET');
  expect(state()).toMatchObject({ step: 'select', message: 'short' });
  expect([refresh.mock.calls.length, retail.pay.mock.calls.length]).toEqual([1, 0]);
});

test('all attempts have the same key until the page is loaded again', async () => {
  const { page, pay, retail, keys, state } = open();
  await page.load();
  retail.pay.mockRejectedValue(new Error('offline'));
  await pay();
  // The order can still be read after the failure, so the customer may try again: the message
  // appears, but `unconfirmed` stays false.
  expect(state()).toMatchObject({ step: 'select', chosen: '', message: 'unconfirmed', unconfirmed: false });
  await pay();
  await page.load();
  await pay();
  // The first two attempts belong to one load and share a key, so the backend can recognise the
  // second as a repeat. The third follows a new load.
  const [first, second, third] = keys();
  expect(first).toMatch(/^retail-pay-o1-.{36}$/);
  expect([second === first, third === first]).toEqual([true, false]);
});

test('while the result of a payment is unknown, the customer cannot pay again', async () => {
  const { page, pay, retail, state } = open();
  await page.load();
  retail.pay.mockImplementationOnce(async () => {
    // Set only once the payment is being sent, so it hits the read that follows the failure. Set
    // earlier, it would break the check before the payment, and nothing would be sent.
    retail.get.mockRejectedValueOnce(new Error('offline'));
    throw new Error('offline');
  });
  await pay();
  expect(state()).toMatchObject({ unconfirmed: true, busy: false });
  await pay();
  expect(retail.pay).toHaveBeenCalledTimes(1);
});

test('a closed page ignores the answer', async () => {
  const { page, pay, leave, close, retail, state } = open();
  await page.load();
  retail.pay.mockImplementationOnce(async () => {
    // Closes the page while the request is under way, so the answer arrives too late to navigate
    // or to show a message.
    close();
    return started;
  });
  await pay();
  expect(leave).not.toHaveBeenCalled();
  expect(state().message).toBeUndefined();
});

test.each(['', '-1', 'a'.repeat(129), '../1'])('"%s" is not a valid order id, so nothing is loaded', async (id) => {
  const { page, retail, state } = open(id);
  await page.load();
  // `loading` must end here too, or the page would wait for an answer to a request that was never
  // sent.
  expect(state()).toMatchObject({ message: 'unloaded', loading: false });
  expect(retail.get).not.toHaveBeenCalled();
});
