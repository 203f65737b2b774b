// What can be shipped, and what has been.
import { addAddresses } from '../domains/account';
import { change, findParcel } from '../parcels';
import { daysAgo } from '../retail';
import { setStatus } from '../shipments';
import { moveItems, buy, moveShipment, sendParcel, quoteShipment, ship, shipmentOf } from '../shopping';
import { runScenario } from '../state';
import { scene } from './scene';

/** What can be shipped, and what can't: `/consolidations/new?source=parcel&items=:parcels`, or `retail` and `:bought`. */
scene('shipment', (customerId) => {
  const sent = (days: number, title: string) => daysAgo(days, () => sendParcel(customerId, title, 'IN_STOCK'));
  const ready = (days: number, ...slugs: string[]) =>
    daysAgo(days, () => {
      const placed = buy(customerId, ...slugs);
      moveItems(placed, 'READY_FOR_CONSOLIDATION');
      return placed.order.items.map(({ id }) => id);
    });
  const list = (ids: string[]) => encodeURIComponent(JSON.stringify(ids));
  addAddresses(customerId);
  const [shell = '', cap = '', bank = ''] = [sent(3, 'Rain shell'), sent(45, 'Knit cap'), sent(2, 'Wireless power bank')];
  const unknown = sent(1, 'Scented candles');
  change(findParcel(customerId, unknown), { attributeCodesResolved: false });
  return {
    parcels: list([shell, cap]),
    sensitive: list([shell, bank]),
    unknown: list([shell, unknown]),
    bought: list([...ready(5, 'heavyweight-boxy-tee', 'classic-canvas-sneakers'), ...ready(48, 'minimal-wall-clock')]),
  };
});

/** A shipment in each state, on several routes. */
scene('shipments', (customerId) => {
  const parcel = (title: string) => [sendParcel(customerId, title, 'IN_STOCK')];
  const sent = (days: number, title: string, state?: string, route?: string) =>
    daysAgo(days, () => {
      const id = ship(customerId, parcel(title), route);
      if (state) moveShipment(customerId, id, state);
      return id;
    });
  /** Packed, and the final freight differs from the paid one. */
  const settled = (days: number, title: string, change: string, amount: object) => {
    const orderId = sent(days, title, 'PACKING');
    runScenario(change, { customerId, orderId, ...amount });
    return orderId;
  };
  const unpaid = (days: number, title: string, status: string) =>
    daysAgo(days, () => {
      const id = quoteShipment(customerId, parcel(title), 'ems');
      setStatus(shipmentOf(customerId, id), status);
      return id;
    });
  return {
    delivered: sent(40, 'Rain shell', 'DELIVERED', 'ems'),
    exception: sent(33, 'Wall clock', 'EXCEPTION', 'economy'),
    arriving: sent(20, 'Headphones', 'DELIVERING', 'express'),
    travelling: sent(12, 'Kayak bag', 'IN_TRANSIT', 'economy'),
    cancelled: unpaid(9, 'Desk light', 'CANCELLED'),
    heavier: settled(6, 'Picnic mat', 'freight-supplement', { amountDue: '3.80' }),
    lighter: settled(5, 'Bath mat', 'freight-refund', { refundDue: '4.20' }),
    paid: sent(3, 'Pen trays'),
    unpaid: unpaid(2, 'Knit cap', 'UNPAID'),
    quoted: daysAgo(1, () => quoteShipment(customerId, parcel('Camp stool'))),
  };
});
