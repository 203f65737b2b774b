/*
 * Checks which payments are remembered as received and how that changes the status shown for
 * orders, shipments and purchases. The tests write through `noteReceived` and read through the
 * hooks. The marks live in stores of the module, which the tests share, so a new test should use
 * ids that no other one has noted.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import type { PaymentCheckout } from '@/core/contracts/payments';
import type { PurchaseOrder } from '@/core/contracts/purchasing';
import type { RetailOrder, RetailOrderDetail } from '@/core/contracts/retail';
import type { Consolidation } from '@/core/contracts/shipping';
import { mobileStorage } from '@/core/state/privacy';
import { asPaid, noteReceived, usePaidPurchases, usePaidShipments, useReceivedOrders } from '@/features/payments/receivedOrders';

const order = (id: string) => ({ id, createdAt: '2026-05-01T10:00:00Z' }) as RetailOrder;

/**
 * Passing a `detail` makes this a retail order, which is also written to storage. Without one, the
 * mark stays in memory.
 */
const note = (one: RetailOrder, status: string) =>
  noteReceived({ payment: { status } as PaymentCheckout, detail: { order: one } as RetailOrderDetail });

test('after an update of the app, the payments that the old one has noted still count', async () => {
  // These are bare ids without a date. Noting order 9 must merge them before it writes, or 7 and 8
  // would be lost.
  await mobileStorage.setItem('velmora.received-orders', '7 8');
  await note(order('9'), 'SUCCEEDED');
  const { result } = await renderHook(useReceivedOrders);
  await waitFor(() => expect(result.current(order('8'))).toBe(true));
});

test('an order is paid only when its payment has been received', async () => {
  await note(order('1'), 'SUCCEEDED');
  // The status also serves as the order's id, so the list below shows which status slipped
  // through.
  for (const status of ['PENDING', 'FAILED', 'REFUNDED']) await note(order(status), status);
  const { result } = await renderHook(useReceivedOrders);
  expect(['1', 'PENDING', 'FAILED', 'REFUNDED'].filter((id) => result.current(order(id)))).toEqual(['1']);
});

test('a new order isn’t paid because an earlier one had its number', async () => {
  const paid = order('1001');
  await note(paid, 'SUCCEEDED');
  const { result } = await renderHook(useReceivedOrders);
  expect(result.current(paid)).toBe(true);
  // The marks are `1001@2026-05-01T10:00:00Z` and `1001@2026-05-02T10:00:00Z`, so the same number
  // on another day doesn't match.
  expect(result.current({ ...paid, createdAt: '2026-05-02T10:00:00Z' })).toBe(false);
});

test('the newest are stored, and a date with a space is one mark', async () => {
  // 25 orders exceed the 20 marks that are kept. The one noted next is added at the end, which is
  // the part that `slice` keeps.
  for (let id = 100; id < 125; id += 1) await note(order(`${id}`), 'SUCCEEDED');
  await note({ ...order('9'), createdAt: '2026-05-01 10:00:00' }, 'SUCCEEDED');
  const stored = await mobileStorage.getItem('velmora.received-orders');
  // With the space left in, splitting would give "9@2026-05-01" and "10:00:00", and neither is a
  // mark.
  expect(stored?.split(' ')).toContain('9@2026-05-01T10:00:00');
});

test('freight and an order from a link are shown as paid before they are booked, but not what is due later', async () => {
  // Only the first two parts count, so the second reference is noted as "purchase:6".
  for (const businessReference of ['shipping:5', 'purchase:6:payment:1']) {
    await noteReceived({ payment: { status: 'SUCCEEDED', businessReference } as PaymentCheckout });
  }
  const { result } = await renderHook(() => ({ shipment: usePaidShipments(), purchase: usePaidPurchases() }));
  const statusOf = (id: string, more?: object) => [
    result.current.shipment({ id, status: 'awaiting_payment', ...more } as Consolidation).status,
    result.current.purchase({ id, status: 'awaiting_payment', ...more } as PurchaseOrder).status,
  ];
  // Number 5 was noted as freight and 6 as a purchase, so the kind must keep equal numbers apart.
  expect(statusOf('5')).toEqual(['packing', 'awaiting_payment']);
  expect(statusOf('6')).toEqual(['awaiting_payment', 'purchasing']);
  expect(statusOf('5', { retailParcel: {} })[0]).toBe('awaiting_payment');
  // An amount that is already booked means that what is due now is something else, so the earlier
  // mark must not hide it.
  expect(statusOf('6', { paidTotalMinor: 100 })[1]).toBe('awaiting_payment');
  expect(statusOf('5', { status: 'cancelled' })[0]).toBe('cancelled');
});

test('only an order that is still called unpaid becomes "paid"', () => {
  // `asPaid` is told "received" all three times, so only the order's own status decides.
  const shown = (['unpaid', 'shipped', 'cancelled'] as const).map((status) => asPaid({ ...order('1'), status }, true).status);
  expect(shown).toEqual(['paid', 'shipped', 'cancelled']);
});
