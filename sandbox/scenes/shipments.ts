// What can be shipped, and what has been.
import { addAddresses } from '../domains/account';
import { both } from '../languages';
import { change, findParcel } from '../parcels';
import { daysAgo } from '../calendar';
import { moveOn } from '../lifeCycle';
import { findShipment, setStatus } from '../shipments';
import { moveItems, buy, moveShipment, sendParcel, quoteShipment, ship, shipByShop } from '../shopping';
import { scene } from './scene';

/** What can be shipped, and what can't: `/consolidations/new?source=parcel&items=:parcels`, or `retail` and `:bought`. */
scene('shipment', (customerId) => {
  const sent = (days: number, title: string) => daysAgo(days, () => sendParcel(customerId, title, 'IN_STOCK'));
  // Returns the ids of the order's items, not of their parcels, because the page with the source
  // `retail` is opened with `:bought`.
  const ready = (days: number, ...slugs: string[]) =>
    daysAgo(days, () => {
      const placed = buy(customerId, ...slugs);
      moveItems(placed, 'READY_FOR_CONSOLIDATION');
      return placed.order.items.map(({ id }) => id);
    });
  // Encodes a JSON array for use in the address: `["1","2"]` becomes `%5B%221%22%2C%222%22%5D`.
  const list = (ids: string[]) => encodeURIComponent(JSON.stringify(ids));
  addAddresses(customerId);
  // The defaults only satisfy the type checker, since the array has exactly three entries.
  const [shell = '', cap = '', bank = ''] = [
    sent(3, both('Rain shell', '冲锋衣')),
    sent(45, both('Knit cap', '针织帽')),
    sent(2, both('Wireless power bank', '无线充电宝')),
  ];
  const unknown = sent(1, both('Scented candles', '香薰蜡烛'));
  // Changes this one parcel after it was stored, so the others keep their resolved attributes.
  change(findParcel(customerId, unknown), { attributeCodesResolved: false });
  // The first three lists share the rain shell, so the second parcel makes the difference between
  // them. `bought` joins items of two orders, 5 and 48 days old.
  return {
    parcels: list([shell, cap]),
    sensitive: list([shell, bank]),
    unknown: list([shell, unknown]),
    bought: list([...ready(5, 'heavyweight-boxy-tee', 'classic-canvas-sneakers'), ...ready(48, 'minimal-wall-clock')]),
  };
});

/** A shipment in each state, on several routes. */
scene('shipments', (customerId) => {
  // An array with one id, because shipments are made from lists. Called inside `daysAgo`, so the
  // parcel is as old as its shipment.
  const parcel = (title: string) => [sendParcel(customerId, title, 'IN_STOCK')];
  const sent = (days: number, title: string, state?: string, route?: string) =>
    daysAgo(days, () => {
      const id = ship(customerId, parcel(title), route);
      // Without a state, the shipment stays as `ship` left it, as for `paid`.
      if (state) moveShipment(customerId, id, state);
      return id;
    });
  /** Packed, and the final freight differs from the paid one: one parcel gets a heavier box, and two get a lighter one. */
  const packed = (days: number, ...titles: string[]) =>
    daysAgo(days, () => {
      // `flatMap` joins the single lists, so two titles give one shipment with two parcels. That
      // number decides between `heavier` and `lighter`.
      const id = ship(customerId, titles.flatMap(parcel));
      moveOn(customerId, id, 'PACKING');
      return id;
    });
  const unpaid = (days: number, title: string, status: string) =>
    daysAgo(days, () => {
      const id = quoteShipment(customerId, parcel(title), 'ems');
      // The status is set directly, because this shipment is only quoted and doesn't go through
      // `ship`.
      setStatus(findShipment(customerId, id), status);
      return id;
    });
  /** Insured, and lost since five days. */
  const lost = () => {
    const coverage = { insuranceCode: 'LOSS', insuredValue: '80.00' };
    // The id has to leave the callback, since the two later steps have dates of their own: in
    // transit on day 30, lost on day 5.
    const id = daysAgo(33, () => ship(customerId, parcel(both('Wall clock', '挂钟')), 'economy', coverage));
    daysAgo(30, () => moveShipment(customerId, id, 'IN_TRANSIT'));
    daysAgo(5, () => moveShipment(customerId, id, 'EXCEPTION'));
    return id;
  };
  // Entries are created in the order written, not by age: `byShop` of day 15 comes before
  // `delivered` of day 40.
  return {
    byShop: daysAgo(15, () => {
      const placed = buy(customerId, 'heavyweight-boxy-tee');
      moveItems(placed, 'READY_FOR_CONSOLIDATION');
      return shipByShop(customerId, placed, 'IN_TRANSIT');
    }),
    delivered: sent(40, both('Rain shell', '冲锋衣'), 'DELIVERED', 'ems'),
    exception: lost(),
    arriving: sent(20, both('Headphones', '头戴式耳机'), 'DELIVERING', 'express'),
    travelling: sent(12, both('Dry bag', '防水桶包'), 'IN_TRANSIT', 'economy'),
    cancelled: unpaid(9, both('Desk light', '台灯'), 'CANCELLED'),
    heavier: packed(6, both('Picnic blanket', '野餐垫')),
    lighter: packed(5, both('Bath mat', '浴室地垫'), both('Bath towel', '浴巾')),
    paid: sent(3, both('Desk organizer', '桌面收纳盒')),
    unpaid: unpaid(2, both('Knit cap', '针织帽'), 'UNPAID'),
    quoted: daysAgo(1, () => quoteShipment(customerId, parcel(both('Camp stool', '露营凳')))),
  };
});
