import { withReceivedPayments } from '@/backend/repositories/receivedPayments';
import type { RepositorySet } from '@/backend/repositories/httpRepositories';
import { createReceivedPayments } from '@/core/state/receivedPayments';
import { createMemoryStorage } from '@/core/state/storage';

/** A backend that has received payments and has booked none of them. */
function connect() {
  const payments = [
    { id: 'p1', businessType: 'SHIPPING_ORDER', businessReference: 'shipping:1' },
    { id: 'p2', businessType: 'PURCHASE_ORDER', businessReference: 'purchase:2:payment:1' },
    { id: 'p3', businessType: 'RETAIL_ORDER', businessReference: 'RO3' },
  ].map((payment) => ({ ...payment, status: 'SUCCEEDED' }));
  const shipment = { id: '1', status: 'awaiting_payment' };
  const purchase = { id: '2', status: 'awaiting_payment', allowedActions: ['pay', 'cancel'] };
  const order = { id: '3', status: 'unpaid', paidTotalMinor: 0, payableTotalMinor: 14900 };
  const ofOrder = [{ financePaymentId: 'p3', status: 'pending', allocatedAmountMinor: 14900 }];
  const cancelled: string[] = [];
  const cancel = async (id: string) => void cancelled.push(id);
  const page = async <T>(...items: T[]) => ({ items });
  const backend = {
    payments: { get: async (asked: string) => payments.find(({ id }) => id === asked) },
    shipping: {
      getConsolidation: async () => ({ ...shipment }),
      listConsolidations: () => page(shipment),
      cancelUnpaid: cancel,
    },
    purchasing: { get: async () => ({ ...purchase }), list: () => page(purchase), applyAction: cancel },
    retail: {
      get: async () => ({ order: { ...order }, allowedActions: ['pay', 'cancel'], payments: ofOrder }),
      orderPage: () => page(order),
      cancel: ({ orderId }: { orderId: string }) => cancel(orderId),
    },
  };
  const storage = createMemoryStorage();
  /** The app, as often as it is started on this phone. */
  const start = () => withReceivedPayments(backend as unknown as RepositorySet, createReceivedPayments(storage));
  return { start, payments, shipment, purchase, order, cancelled };
}

type App = ReturnType<ReturnType<typeof connect>['start']>;

const states = async ({ shipping, purchasing, retail }: App) => [
  (await shipping.getConsolidation('1')).status,
  (await purchasing.get('2')).status,
  (await retail.get('3')).order.status,
  (await shipping.listConsolidations()).items[0]?.status,
  (await purchasing.list()).items[0]?.status,
  (await retail.orderPage(1)).items[0]?.status,
];
const UNPAID = ['awaiting_payment', 'awaiting_payment', 'unpaid', 'awaiting_payment', 'awaiting_payment', 'unpaid'];
const PAID = ['packing', 'purchasing', 'paid', 'packing', 'purchasing', 'paid'];

const seePayments = (app: App) => Promise.all(['p1', 'p2', 'p3'].map((id) => app.payments.get(id)));
const cancelAll = ({ shipping, purchasing, retail }: App) =>
  Promise.allSettled([
    shipping.cancelUnpaid!('1', 1),
    purchasing.applyAction('2', 'cancel', 1),
    retail.cancel({ orderId: '3', expectedVersion: 1 }),
  ]);

test('everything is paid from the moment when its payment was received, also after a new start of the app', async () => {
  const { start, cancelled } = connect();
  const app = start();
  expect(await states(app)).toEqual(UNPAID);
  await seePayments(app);
  expect(await states(app)).toEqual(PAID);
  expect(await states(start())).toEqual(PAID);
  await cancelAll(start());
  expect(cancelled).toEqual([]);
});

test('a payment that was not received changes nothing', async () => {
  const { start, payments, cancelled } = connect();
  for (const payment of payments) payment.status = 'PENDING';
  const app = start();
  await seePayments(app);
  expect(await states(app)).toEqual(UNPAID);
  await cancelAll(app);
  expect(cancelled.sort()).toEqual(['1', '2', '3']);
});

test('a rest that is due after the first payment can be paid', async () => {
  const { start, order, purchase } = connect();
  const app = start();
  await seePayments(app);
  await states(app);
  Object.assign(order, { paidTotalMinor: 14900, payableTotalMinor: 16900 });
  Object.assign(purchase, { paidTotalMinor: 14900 });
  expect(await states(app)).toEqual(['packing', 'awaiting_payment', 'unpaid', 'packing', 'awaiting_payment', 'unpaid']);
  expect((await app.retail.get('3')).allowedActions).toContain('pay');
});
