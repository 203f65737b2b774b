/*
 * A small fake backend never books a payment by itself, so a paid status in these tests comes from
 * `withReceivedPayments` or from a fixture that the test changed. Each test starts the app on one
 * shared storage, tries to pay, and changes the finance status or the fixtures. It then compares
 * what the pages and lists show, and what may still be cancelled.
 */
import { withReceivedPayments } from '@/backend/repositories/receivedPayments';
import type { RepositorySet } from '@/backend/repositories/httpRepositories';
import type { PaymentStartOptions } from '@/core/contracts/payments';
import { createReceivedPayments } from '@/core/state/receivedPayments';
import { createMemoryStorage } from '@/core/state/storage';

/** A backend that books no payments. Every answer to a payment is lost. */
function connect(status = 'SUCCEEDED') {
  // Tests change `status` to move the payments on, and replace `answer` to make the finance
  // service slow.
  const finance = { status, answer: Promise.resolve() };
  // The four fixtures are changed during a test, as if the backend had booked something. Shipment
  // 1 waits for its freight, and the settlement belongs to shipment 4, which has additional
  // freight to pay.
  const shipment = { id: '1', status: 'awaiting_payment' };
  const settlement = { status: 'SUPPLEMENT_REQUIRED', netCollected: '17.28', amountDue: '3.89' };
  const purchase = { id: '2', status: 'awaiting_payment', allowedActions: ['pay', 'cancel'] };
  const order = { id: '3', status: 'unpaid', paidTotalMinor: 0, payableTotalMinor: 14900 };
  const ofOrder = [{ financePaymentId: 'p3', status: 'pending', allocatedAmountMinor: 14900 }];
  const cancelled: string[] = [];
  const cancel = async (id: string) => void cancelled.push(id);
  const page = async <T>(...items: T[]) => ({ items });
  // The id of the payment is reported first, and then the call fails. This is the case where money
  // may have moved although the app got no answer.
  const pay = async (paymentId: string, options?: Partial<PaymentStartOptions>) => {
    await options?.onPayment?.(paymentId);
    throw new Error('offline');
  };
  // Just the operations that the tests use exist here, hence the cast in `start`. Most fixtures
  // are handed out as copies, so the app can't change the backend's state through them.
  const backend = {
    payments: {
      get: async (id: string) => {
        await finance.answer;
        return { id, status: finance.status };
      },
    },
    shipping: {
      getConsolidation: async (id: string) =>
        id === '1' ? { ...shipment } : { id, status: 'packing', freightSettlement: { ...settlement } },
      listConsolidations: () => page(shipment),
      cancelUnpaid: cancel,
      payFreight: (_id: string, _version: number, options?: PaymentStartOptions) => pay('p1', options),
      paySupplement: (_id: string, _version: number, options?: PaymentStartOptions) => pay('p4', options),
    },
    purchasing: {
      get: async () => ({ ...purchase }),
      list: () => page(purchase),
      applyAction: (id: string, action: string, _version: number, options?: PaymentStartOptions) =>
        action === 'cancel' ? cancel(id) : pay('p2', options),
    },
    retail: {
      get: async () => ({ order: { ...order }, allowedActions: ['pay', 'cancel'], payments: ofOrder }),
      orderPage: () => page(order),
      cancel: ({ orderId }: { orderId: string }) => cancel(orderId),
      pay: (request: PaymentStartOptions) => pay('p3', request),
    },
  };
  // The storage outlives a start, while the repositories and the received payments are created
  // anew. What a second start knows was therefore stored by the first.
  const storage = createMemoryStorage();
  /** The app, as often as it is started on this phone. */
  const start = () => withReceivedPayments(backend as unknown as RepositorySet, createReceivedPayments(storage));
  return { start, finance, shipment, settlement, purchase, order, cancelled };
}

type App = ReturnType<ReturnType<typeof connect>['start']>;

/**
 * The order of this list is that of DUE and PAID: four opened pages, then three lists.
 */
const states = async ({ shipping, purchasing, retail }: App) => [
  (await shipping.getConsolidation('1')).status,
  (await shipping.getConsolidation('4')).freightSettlement?.status,
  (await purchasing.get('2')).status,
  (await retail.get('3')).order.status,
  (await shipping.listConsolidations()).items[0]?.status,
  (await purchasing.list()).items[0]?.status,
  (await retail.orderPage(1)).items[0]?.status,
];
const DUE = [
  'awaiting_payment',
  'SUPPLEMENT_REQUIRED',
  'awaiting_payment',
  'unpaid',
  'awaiting_payment',
  'awaiting_payment',
  'unpaid',
];
const PAID = ['packing', 'PAYMENT_PROCESSING', 'purchasing', 'paid', 'packing', 'purchasing', 'paid'];

/**
 * Every payment rejects with "offline", so the outcomes are collected instead of thrown.
 */
const payAll = ({ shipping, purchasing, retail }: App) =>
  Promise.allSettled([
    shipping.payFreight('1', 1),
    shipping.paySupplement!('4', 1),
    purchasing.applyAction('2', 'pay', 1),
    retail.pay({ orderId: '3', idempotencyKey: 'k' }),
  ]);
/**
 * A refused cancellation rejects as well. What counts is which ids the backend has recorded.
 */
const cancelAll = ({ shipping, purchasing, retail }: App) =>
  Promise.allSettled([
    shipping.cancelUnpaid!('1', 1),
    purchasing.applyAction('2', 'cancel', 1),
    retail.cancel({ orderId: '3', expectedVersion: 1 }),
  ]);

test('everything is paid from the moment when its payment was received, also after a lost answer and a new start', async () => {
  const { start, cancelled } = connect();
  expect(await states(start())).toEqual(DUE);
  // Each step uses a new start, so the payments must be found again in the storage.
  await payAll(start());
  expect(await states(start())).toEqual(PAID);
  await cancelAll(start());
  // An empty list proves that the cancellations were refused before they reached the backend.
  expect(cancelled).toEqual([]);
});

test('a paid shipment is known until the backend has booked its payment', async () => {
  const { start, finance, shipment } = connect('PENDING');
  const unbooked = async (app: App) => (await app.shipping.listUnbooked!()).map(({ id }) => id);
  const app = start();
  expect(await unbooked(app)).toEqual([]);
  await payAll(app);
  // A payment that was begun but not received doesn't put its shipment on the list.
  expect(await unbooked(app)).toEqual([]);
  finance.status = 'SUCCEEDED';
  // The second app is a new start and finds the shipment too.
  expect([await unbooked(app), await unbooked(start())]).toEqual([['1'], ['1']]);
  // its parcels can have left before the shipment counts as paid. They are in no other one
  Object.assign(shipment, { isShippedElsewhere: true });
  // The backend says that the parcels were shipped elsewhere, and the paid shipment has to
  // override that.
  expect(await app.shipping.getConsolidation('1')).toMatchObject({ status: 'packing', isShippedElsewhere: false });
  // Now the backend has booked the payment, so the shipment leaves the list of unbooked ones.
  shipment.status = 'packing';
  expect(await unbooked(app)).toEqual([]);
});

// Both payments have the same name. "newer" is already received, so beginning "expired" afterwards
// must not take its place, or the order would look unpaid again.
test('an earlier payment that comes back doesn’t replace the received one', async () => {
  const payments = createReceivedPayments(createMemoryStorage());
  await payments.begin('purchase:2', 'newer');
  await payments.note('newer', true);
  await payments.begin('purchase:2', 'expired');
  expect(await payments.paymentOf('purchase:2')).toBe('newer');
});

test('what was not received, or refunded, is due again', async () => {
  const { start, finance, cancelled } = connect('PENDING');
  const app = start();
  await payAll(app);
  expect(await states(app)).toEqual(DUE);
  finance.status = 'SUCCEEDED';
  expect(await states(app)).toEqual(PAID);
  // A refund has to undo the paid state. This works because the status is asked for again and not
  // kept for good after the first success.
  finance.status = 'REFUNDED';
  expect(await states(app)).toEqual(DUE);
  await cancelAll(app);
  // The cancellations run side by side, so the ids are sorted before they are compared.
  expect(cancelled.sort()).toEqual(['1', '2', '3']);
});

test('a rest that is due after the first payment can be paid', async () => {
  const { start, order, purchase, settlement } = connect();
  const app = start();
  await payAll(app);
  await states(app);
  // The first 14900 are booked now and 2000 more are due. The paid total is part of the name under
  // which a payment is remembered, so the earlier payment doesn't cover the rest.
  Object.assign(order, { paidTotalMinor: 14900, payableTotalMinor: 16900 });
  Object.assign(purchase, { paidTotalMinor: 14900 });
  // This is the first amount plus the additional freight: 17.28 + 3.89 = 21.17. The new total
  // gives the next supplement a new name.
  Object.assign(settlement, { netCollected: '21.17' });
  // The freight of shipment 1 is still paid, on its page and in the list. Everything else is due
  // again.
  expect(await states(app)).toEqual(['packing', ...DUE.slice(1, 4), 'packing', ...DUE.slice(5)]);
  expect((await app.retail.get('3')).allowedActions).toContain('pay');
});

test('while the finance service is slow, a list shows what it knows, and what the customer opens to pay waits for the answer', async () => {
  jest.useFakeTimers();
  const { start, finance } = connect();
  const app = start();
  await payAll(app);
  // The answer takes 10 seconds, which is longer than a list waits (2.5 seconds).
  finance.answer = new Promise((resolve) => setTimeout(resolve, 10_000));
  const shown: string[] = [];
  // Neither call is awaited, because both depend on the fake clock, which is moved below.
  void app.shipping.listConsolidations().then(({ items }) => shown.push(`list: ${items[0]?.status}`));
  void app.shipping.getConsolidation('1').then(({ status }) => shown.push(`shipment: ${status}`));
  // After 3 seconds the list has given up waiting and shows the backend's status, while the opened
  // shipment still shows nothing.
  await jest.advanceTimersByTimeAsync(3000);
  expect(shown).toEqual(['list: awaiting_payment']);
  await jest.advanceTimersByTimeAsync(7000);
  expect(shown).toEqual(['list: awaiting_payment', 'shipment: packing']);
  // The finance service has answered by now, so the list shows the shipment as paid too.
  expect((await app.shipping.listConsolidations()).items[0]?.status).toBe('packing');
});
