/*
 * Takes goods from the purchase through storage and shipping, and checks the effects on the
 * freight, the wallet and the messages. The helpers bring goods into the needed state, and
 * `daysAgo` and `days-pass` stand in for waiting. Several tests keep a reference to a shipment,
 * payment or parcel and read it again after a step, so they rely on the sandbox changing these
 * objects in place.
 */
import { checkoutServicesIn } from '@/backend/mock/retailCheckout';

import { addService, itemsOf } from './domains/retailItems';
import { messagesOf } from './inbox';
import { moveOn } from './lifeCycle';
import { parcelsOf } from './parcels';
import { daysAgo } from './calendar';
import { buyService } from './services';
import { buy, buyFromLink, moveItems, parcelsIn, quoteShipment, ship } from './shopping';
import { findShipment, renewStorage, settleFreight, shipmentsOf } from './shipments';
import { runScenario } from './state';
import { addMonth, monthlyFeeMinor } from './storage';
import { balanceOf } from './wallet';

/** Without this, the service could never be done, because the item is gone. */
test('goods can be shipped only after a service that was bought at the last moment', () => {
  const placed = buy('2', 'heavyweight-boxy-tee');
  moveItems(placed, 'READY_FOR_CONSOLIDATION');
  const [bought] = itemsOf('2');
  const film = checkoutServicesIn('USD').find(({ code }) => code === 'CHECKOUT_VIDEO')!;
  const { wire } = buyService(film, { quantity: 1 }, bought!.item.id, 1);
  addService(bought!, wire);

  // The words come from the refusal that createShipment gives when a parcel can't leave.
  expect(() => ship('2', parcelsIn(placed))).toThrow('can’t be shipped');
  expect(moveOn('2', wire.id, 'COMPLETED')).toBe('COMPLETED');
  expect(moveOn('2', ship('2', parcelsIn(placed)), 'PACKING')).toBe('PACKING');
});

test('storage is charged in the currency of the freight, also for goods that were paid in yuan', () => {
  // Of the 39.5 days, 30 are free. At 700 yuan, ten days of 1 % would be 70 in yuan, so a result
  // of 10 shows that the fee was converted.
  const id = daysAgo(39.5, () => buyFromLink('2', { title: '台灯', slug: 'smart-desk-light', unitPrice: 700 }));
  daysAgo(39.5, () => moveOn('2', id, 'INBOUND'));
  const parcel = parcelsOf('2').find(({ contents }) => contents[0]?.purchaseOrderId === id)!;
  quoteShipment('2', [parcel.id]);
  // nine days and a half count as ten, each 1 % of about 100 dollars
  expect(Math.round(shipmentsOf('2')[0]!.storageMinor / 100)).toBe(10);
});

test('storage that was paid in the meantime is not charged again with the freight', () => {
  const placed = daysAgo(39.5, () => buy('2', 'heavyweight-boxy-tee'));
  daysAgo(39.5, () => moveItems(placed, 'READY_FOR_CONSOLIDATION'));
  quoteShipment('2', parcelsIn(placed));
  const [shipment] = shipmentsOf('2');
  // A function, because renewStorage replaces `latestQuote` and a value read earlier would be
  // stale. The storage is in minor units and the total is a decimal, hence the division by 100
  // below.
  const charged = () => [shipment!.storageMinor, shipment!.latestQuote.payableTotal].map(Number);
  const [storageMinor = 0, total = 0] = charged();
  expect(storageMinor).toBeGreaterThan(0);
  const item = itemsOf('2').find(({ parcel }) => shipment!.parcels.includes(parcel))!;
  // The paid month covers the days that were overdue, so the storage falls to 0.
  addMonth(item, item.parcel.storage!, monthlyFeeMinor(item.item));
  renewStorage(shipment!);
  expect(charged()).toEqual([0, Number((total - storageMinor / 100).toFixed(2))]);
});

// The second value is what must reach the wallet, in minor units.
test.each([
  ['WALLET', 420],
  ['CARD', 0],
])('freight that was paid by %s is refunded the same way', (paymentMethod, toWallet) => {
  const placed = buy('2', 'heavyweight-boxy-tee');
  moveItems(placed, 'READY_FOR_CONSOLIDATION');
  const id = ship('2', parcelsIn(placed));
  // `payment` is still the shipment's own object, so the changed method below counts for the
  // refund.
  const { payment, ...shipment } = findShipment('2', id);
  Object.assign(payment!, { paymentMethod });
  moveOn('2', id, 'PACKING');
  // This comes after PACKING, because weighing the box settles the freight itself and would
  // overwrite the 420.
  settleFreight(findShipment('2', id), -420);
  const before = balanceOf('2', shipment.order.currency);
  // The refund needs two changes of status, one to approve it and one to pay it, and both happen
  // on the way here.
  moveOn('2', id, 'IN_TRANSIT');
  expect(balanceOf('2', shipment.order.currency) - before).toBe(toWallet);
  expect(payment).toMatchObject({ status: 'PARTIALLY_REFUNDED', refundedMinor: 420 });
});

test('a parcel with a fault is stored as it is when nobody decides about it', () => {
  const parcel = parcelsOf('1').find(({ inspection }) => inspection.task.status === 'AWAITING_DECISION')!;
  // The deadline lies between the fourth and the sixth day, so the first step must change nothing.
  runScenario('days-pass', { days: 4 });
  expect(parcel.status).toBe('RECEIVED');
  runScenario('days-pass', { days: 2 });
  expect(parcel).toMatchObject({ status: 'IN_STOCK', storage: { paidDays: 0 }, inspection: { task: { status: 'RESOLVED' } } });
  expect(messagesOf('1').map(({ title }) => title)).toContain('Stored as it is');
});
