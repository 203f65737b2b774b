import type { PaymentMethodOption, PaymentStart } from '@/core/contracts/payments';
import type { Consolidation, FreightPaymentResult } from '@/core/contracts/shipping';
import { createFreightPayment } from '@/features/payments/freightPayment';
import { feeShare } from '@/features/payments/freightPrice';
import { createPaymentGuard } from '@/features/payments/paymentGuard';

const quote = { currency: 'USD', payableMinor: 1000 };
const shipment = {
  id: 's1',
  status: 'awaiting_payment',
  version: 3,
  selectedRouteId: 'r1',
  routes: [{ routeId: 'r1', eligible: true, quote }],
  freightSettlement: { status: 'SUPPLEMENT_REQUIRED', currency: 'USD', amountDue: '4.20' },
} as unknown as Consolidation;
const payment: PaymentStart = { paymentId: 'p1', status: 'succeeded' };
const balance = { status: 'ready', summary: { availableMinor: 1000, frozenMinor: 0, currency: 'USD' } } as const;

/** Providers take 0.35 from 10.00. */
const offer = (fee = '0.35'): PaymentMethodOption[] => [
  { code: 'WALLET', name: 'Wallet', currency: 'USD', serviceFee: '0', totalAmount: '10.00' },
  { code: 'CARD', name: 'Card', currency: 'USD', serviceFee: fee, totalAmount: `1${fee}` },
];

function open(first = shipment, supplement = false, withSupplements = true) {
  const backend = { shipment: first, methods: offer() };
  const payFreight = jest.fn(async (): Promise<FreightPaymentResult> => ({ ...shipment, payment }));
  const paySupplement = withSupplements ? payFreight : undefined;
  const leave = jest.fn();
  const page = createFreightPayment('s1', supplement, {
    shipping: { getConsolidation: async () => backend.shipment, payFreight, paySupplement },
    payments: { methods: async () => backend.methods },
    guard: createPaymentGuard().guard,
    openCheckout: async () => {},
    leave,
  });
  const pay = (code = 'CARD') => (page.choose(code), page.pay(balance));
  return { backend, page, payFreight, leave, pay, state: page.store.getState };
}

test('a payment that failed is the same intent on the next press, with the version of that moment', async () => {
  const { backend, page, payFreight, leave, pay, state } = open();
  await page.load();
  payFreight.mockRejectedValueOnce(new Error('offline'));
  await pay();
  expect(state()).toMatchObject({ message: 'failed', chosen: 'CARD', submitting: false });
  backend.shipment = { ...shipment, version: 4 };
  await pay();
  expect(state()).toMatchObject({ message: 'shipmentChanged', chosen: '', shipment: { version: 4 } });
  await Promise.all([pay(), pay()]);
  const calls = payFreight.mock.calls as unknown as [string, number, { idempotencyKey: string }][];
  expect(calls.map(([id, version]) => [id, version])).toEqual([['s1', 3], ['s1', 4]]);
  expect(calls[0]?.[2].idempotencyKey).toBe(calls[1]?.[2].idempotencyKey);
  expect(leave.mock.calls).toEqual([[{ to: 'status', paymentId: 'p1' }]]);
});

test('another fee stops the payment and shows the new offer', async () => {
  const { backend, page, payFreight, pay, state } = open();
  await page.load();
  backend.methods = offer('0.50');
  await pay();
  expect(state()).toMatchObject({ message: 'feesChanged', chosen: '', methods: backend.methods });
  expect(payFreight).not.toHaveBeenCalled();
});

test('purchased goods are sent from the wallet alone, which starts no payment of its own', async () => {
  const { page, payFreight, leave, pay, state } = open({ ...shipment, retailParcel: { currency: 'USD' } } as Consolidation);
  await page.load();
  expect(state().methods.map(({ code }) => code)).toEqual(['WALLET']);
  payFreight.mockResolvedValueOnce(shipment);
  await pay('WALLET');
  expect(state().message).toBe('failed');
  payFreight.mockResolvedValueOnce({ ...shipment, status: 'packing' });
  await pay('WALLET');
  expect(leave.mock.calls).toEqual([[{ to: 'shipment', id: 's1' }]]);
});

test.each<[string, Partial<Consolidation>, boolean, boolean, unknown]>([
  ['the freight', {}, false, true, { isPayable: true, amount: '10.00', currency: 'USD' }],
  ['the freight of a parcel on its way', { status: 'in_transit' }, false, true, { isPayable: false }],
  ['a route that is closed', { routes: [] }, false, true, { isPayable: false, amount: undefined }],
  ['a supplement', { status: 'packing' }, true, true, { isPayable: true, amount: '4.20', currency: 'USD' }],
  ['a supplement that nobody takes', {}, true, false, { isPayable: false }],
  ['a supplement that nobody asked for', { freightSettlement: undefined }, true, true, { isPayable: false }],
])('what is due for %s', (_, changes, supplement, withSupplements, price) => {
  const { page } = open(shipment, supplement, withSupplements);
  expect(page.priceOf({ ...shipment, ...changes })).toMatchObject(price as object);
});

test('a fee as a share of the amount', () => {
  const of = (serviceFee: string) => feeShare({ amount: '10.00', currency: 'USD', serviceFee, totalAmount: '' });
  expect([of('0.35'), of('0'), of('0.3333'), feeShare(undefined)]).toEqual(['3.5%', '0%', '3.33%', '—']);
});
