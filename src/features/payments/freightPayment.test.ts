/*
 * Tests the freight payment and its price rules against a small backend in memory, without drawing
 * a screen. open creates a payment whose repositories read from a changeable object, so a test can
 * alter the shipment or the methods between two attempts, as a server would. Most of the tests
 * load the page, choose and pay in one step, and then check the store, the requests sent and the
 * exits taken. The last two only check calculated amounts and need no loading.
 */
import type { PaymentMethodOption, PaymentStart } from '@/core/contracts/payments';
import type { Consolidation, FreightPaymentResult } from '@/core/contracts/shipping';
import { createFreightPayment } from '@/features/payments/freightPayment';
import { feeShare } from '@/features/payments/freightPrice';
import { createPaymentGuard } from '@/features/payments/paymentGuard';

/**
 * 1000 minor units are the 10.00 that offer builds its totals on, so the two must be changed
 * together.
 */
const quote = { currency: 'USD', payableMinor: 1000 };
/**
 * Both kinds of freight are due here, 10.00 for the route and 4.20 as a supplement, so the flag
 * given to open decides which one is meant. The cast is needed because only some of the fields are
 * filled in.
 */
const shipment = {
  id: 's1',
  status: 'awaiting_payment',
  version: 3,
  selectedRouteId: 'r1',
  routes: [{ routeId: 'r1', eligible: true, quote }],
  freightSettlement: { status: 'SUPPLEMENT_REQUIRED', currency: 'USD', amountDue: '4.20' },
} as unknown as Consolidation;
const payment: PaymentStart = { paymentId: 'p1', status: 'succeeded' };
/**
 * Exactly enough for the freight of 10.00 from the wallet, which has no fee.
 */
const state = { status: 'ready', summary: { availableMinor: 1000, frozenMinor: 0, currency: 'USD' } } as const;

/** The card costs a fee of 0.35 for 10.00. */
const offer = (fee = '0.35'): PaymentMethodOption[] => [
  { code: 'WALLET', name: 'Wallet', currency: 'USD', serviceFee: '0', totalAmount: '10.00' },
  { code: 'CARD', name: 'Card', currency: 'USD', serviceFee: fee, totalAmount: `1${fee}` },
];

function open(first = shipment, supplement = false, withSupplements = true) {
  // offer makes the card total by putting a 1 before the fee: '0.35' gives '10.35'. That works for
  // fees below 1.00 written with a leading zero.
  const backend = { shipment: first, methods: offer() };
  // The answer carries a payment, and its id is what the exit to 'status' is checked for. Tests
  // that need another answer replace it for one call.
  const payFreight = jest.fn(async (): Promise<FreightPaymentResult> => ({ ...shipment, payment }));
  const paySupplement = jest.fn(async (): Promise<FreightPaymentResult> => ({ ...shipment, payment }));
  const leave = jest.fn();
  const page = createFreightPayment('s1', supplement, {
    shipping: {
      // Reads the object at the time of the call, so a shipment put there later is found by the
      // next read.
      getConsolidation: async () => backend.shipment,
      payFreight,
      paySupplement: withSupplements ? paySupplement : undefined,
    },
    payments: { methods: async () => backend.methods },
    guard: createPaymentGuard().guard,
    // Resolves at once, so no hosted payment page takes part in these tests.
    openCheckout: async () => {},
    leave,
  });
  const refresh = jest.fn(async () => {});
  // The comma runs choose first and returns the promise of pay. Choosing again each time matters,
  // because a changed shipment or fee clears the choice.
  const pay = (code = 'CARD') => (page.choose(code), page.pay({ state, refresh }));
  return { backend, page, payFreight, paySupplement, leave, refresh, pay, state: page.store.getState };
}

test('a refused payment keeps the reason, because trying again may never help', async () => {
  const { page, payFreight, pay, state } = open();
  await page.load();
  // The status in the details marks this as an answer from the backend, so the result is 'failed'
  // with its reason. The plain 'offline' errors in other tests leave the outcome open and give
  // 'unconfirmed'.
  const refusal = Object.assign(new Error('Some items are gone.'), { details: { status: 409 } });
  payFreight.mockRejectedValueOnce(refusal);
  await pay();
  expect(state()).toMatchObject({ message: 'failed', refusal, busy: false });
});

test('a second attempt sends the same key, so that the customer pays once, and the newest version', async () => {
  const { backend, page, payFreight, leave, pay, state } = open();
  await page.load();
  payFreight.mockRejectedValueOnce(new Error('offline'));
  await pay();
  expect(state()).toMatchObject({ message: 'unconfirmed', chosen: 'CARD', busy: false });
  // Only the version differs. The next attempt must stop, show version 4 and clear the choice
  // instead of sending the outdated version 3.
  backend.shipment = { ...shipment, version: 4 };
  await pay();
  expect(state()).toMatchObject({ message: 'shipmentChanged', chosen: '', shipment: { version: 4 } });
  // Two presses at the same moment may lead to only one request, which together with the lost
  // first one makes the two calls expected below.
  await Promise.all([pay(), pay()]);
  // The mock is declared without parameters, so its calls need a cast before their arguments can
  // be read.
  const calls = payFreight.mock.calls as unknown as [string, number, { idempotencyKey: string }][];
  expect(calls.map(([id, version]) => [id, version])).toEqual([
    ['s1', 3],
    ['s1', 4],
  ]);
  // The key stays the same although the version went from 3 to 4.
  expect(calls[0]?.[2].idempotencyKey).toBe(calls[1]?.[2].idempotencyKey);
  expect(leave.mock.calls).toEqual([[{ to: 'status', paymentId: 'p1' }]]);
});

// The shipment is already 'packing' here. For normal freight that status shows that it was paid,
// but for a supplement it proves nothing, so after the lost request the page must stay.
test('additional freight is paid as that, and still due after a lost request', async () => {
  const { backend, page, payFreight, paySupplement, leave, pay, state } = open({ ...shipment, status: 'packing' }, true);
  backend.methods = [{ code: 'CARD', name: 'Card', currency: 'USD', serviceFee: '0', totalAmount: '4.20' }];
  await page.load();
  paySupplement.mockRejectedValueOnce(new Error('offline'));
  await pay();
  expect([state().message, leave.mock.calls.length]).toEqual(['unconfirmed', 0]);
  await pay();
  expect(leave).toHaveBeenCalledWith({ to: 'status', paymentId: 'p1' });
  expect(paySupplement).toHaveBeenCalledWith('s1', 3, expect.objectContaining({ paymentMethod: 'CARD' }));
  expect(payFreight).not.toHaveBeenCalled();
});

// The two changes are tried in turn: first the fee goes from 0.35 to 0.50, then the freight from
// 10.00 to 20.00. The version stays 3, so the second change has to be noticed by the amount.
test('if the fee or the freight has changed, nothing is paid and the new one is shown', async () => {
  const { backend, page, payFreight, pay, state } = open();
  await page.load();
  backend.methods = offer('0.50');
  await pay();
  expect(state()).toMatchObject({ message: 'feesChanged', chosen: '', methods: backend.methods });
  backend.shipment = { ...shipment, ...routeFor(2000) };
  await pay();
  expect(state()).toMatchObject({ message: 'shipmentChanged', chosen: '', shipment: backend.shipment });
  expect(payFreight).not.toHaveBeenCalled();
});

test('if the amount changes while the payment is sent, the customer can choose a method for the new one', async () => {
  const { backend, page, payFreight, pay, state } = open();
  await page.load();
  // The backend changes during the request itself, after any check made before sending.
  payFreight.mockImplementationOnce(async () => {
    backend.shipment = { ...shipment, ...routeFor(2000), version: 4 };
    backend.methods = [{ code: 'CARD', name: 'Card', currency: 'USD', serviceFee: '0', totalAmount: '20.00' }];
    throw new Error('refused');
  });
  await pay();
  // Lets the promise work that is still waiting finish, so that the choice below is made on the
  // new shipment and methods.
  await new Promise(setImmediate);
  page.choose('CARD');
  // The balance is still loading, which must not hold up a payment by card.
  expect(page.payableQuote({ status: 'loading' })).toMatchObject({ totalAmount: '20.00' });
  expect(state().busy).toBe(false);
});

test('the freight of purchased goods is paid from the wallet, without a payment page', async () => {
  const { page, payFreight, leave, pay, state } = open({ ...shipment, retailParcel: { currency: 'USD' } } as Consolidation);
  await page.load();
  // The backend also offers the card, so the page itself has to drop it for purchased goods.
  expect(state().methods.map(({ code }) => code)).toEqual(['WALLET']);
  // This answer has no payment, and its status is still 'awaiting_payment', so nothing shows that
  // the freight was paid. The later answer with 'packing' does, and the shipment opens.
  payFreight.mockResolvedValueOnce(shipment);
  await pay('WALLET');
  expect(state().message).toBe('unconfirmed');
  payFreight.mockResolvedValueOnce({ ...shipment, status: 'packing' });
  await pay('WALLET');
  expect(leave.mock.calls).toEqual([[{ to: 'shipment', id: 's1' }]]);
});

test('if only the answer to the payment was lost, the paid shipment opens, and the balance is read again', async () => {
  const { backend, page, payFreight, leave, refresh, pay } = open();
  await page.load();
  // The backend takes the payment and then the answer is lost. Only reading the shipment again can
  // reveal the new status.
  payFreight.mockImplementationOnce(async () => {
    backend.shipment = { ...shipment, status: 'packing' };
    throw new Error('offline');
  });
  await pay('WALLET');
  expect(leave.mock.calls).toEqual([[{ to: 'shipment', id: 's1' }]]);
  expect(refresh).toHaveBeenCalled();
});

/**
 * Changes the amount and keeps the route and the currency. It must stand above the table of
 * test.each, which calls it while the module loads; the tests further up call it later, when they
 * run.
 */
const routeFor = (payableMinor: number) =>
  ({ routes: [{ routeId: 'r1', eligible: true, quote: { ...quote, payableMinor } }] }) as unknown as Partial<Consolidation>;

test('if a coupon covers the whole freight, the customer only confirms the shipment', async () => {
  const { page, payFreight, leave, pay, state } = open({ ...shipment, ...routeFor(0) });
  await page.load();
  expect(state().methods).toEqual([]);
  payFreight.mockResolvedValueOnce({ ...shipment, status: 'packing' });
  // No method is chosen, and the request still names the wallet, with nothing to take from it.
  await pay('');
  expect(payFreight).toHaveBeenCalledWith('s1', 3, expect.objectContaining({ paymentMethod: 'WALLET' }));
  expect(leave.mock.calls).toEqual([[{ to: 'shipment', id: 's1' }]]);
});

// The columns are the name, the changes to the shipment, whether a supplement is paid, whether the
// backend can take supplements, and the expected part of the price. In the second row 100.5 minor
// units round up to 1.01.
test.each<[string, Partial<Consolidation>, boolean, boolean, unknown]>([
  ['the freight', {}, false, true, { isPayable: true, amount: '10.00', currency: 'USD' }],
  ['freight with half a cent', routeFor(100.5), false, true, { amount: '1.01' }],
  ['the freight of a shipped parcel', { status: 'in_transit' }, false, true, { isPayable: false }],
  ['a route that is not available', { routes: [] }, false, true, { isPayable: false, amount: undefined }],
  ['additional freight', { status: 'packing' }, true, true, { isPayable: true, amount: '4.20', currency: 'USD' }],
  ['additional freight that the backend can’t take', {}, true, false, { isPayable: false }],
  ['additional freight that is not due', { freightSettlement: undefined }, true, true, { isPayable: false }],
])('the amount to pay for %s', (_, changes, supplement, withSupplements, price) => {
  // priceOf works on the shipment it is given, so the page isn't loaded first.
  const { page } = open(shipment, supplement, withSupplements);
  expect(page.priceOf({ ...shipment, ...changes })).toMatchObject(price as object);
});

test('the fee is shown as a percentage of the amount', () => {
  const of = (serviceFee: string) => feeShare({ amount: '10.00', currency: 'USD', serviceFee, totalAmount: '' });
  // 0.35 of 10.00 is 3.5%, without a trailing zero. 0.3333 would be 3.333% and is cut to two
  // decimals, and a missing quote gives a dash.
  expect([of('0.35'), of('0'), of('0.3333'), feeShare(undefined)]).toEqual(['3.5%', '0%', '3.33%', '—']);
});
