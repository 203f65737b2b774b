// Orders of products and from links, and their returns.
import { askRefund } from '../domains/afterSales';
import { cancelPurchase } from '../domains/purchasing';
import { cancel, refund } from '../domains/retailOrders';
import { both } from '../languages';
import { moveOn } from '../lifeCycle';
import { daysAgo } from '../calendar';
import {
  moveItems,
  buy,
  buyFromLink,
  orderFromLink,
  moveShipment,
  returnItems,
  order,
  orderWithoutTotal,
  payPart,
  parcelsIn,
  ship,
} from '../shopping';
import { shipmentsOf } from '../shipments';
import { scene } from './scene';

/** An order in each state, newest first. */
scene('orders', (customerId) => {
  // Buying, storing and shipping all happen on the same day, and the shipment then goes straight
  // to `state`. A later step needs its own `daysAgo`, as `completed` and `delivered` show.
  const shipped = (days: number, state: string, ...slugs: string[]) =>
    daysAgo(days, () => {
      const placed = buy(customerId, ...slugs);
      // The goods become ready before `ship` takes their parcels.
      moveItems(placed, 'READY_FOR_CONSOLIDATION');
      moveShipment(customerId, ship(customerId, parcelsIn(placed)), state);
      return placed;
    });
  const bought = (days: number, state: string, ...slugs: string[]) =>
    daysAgo(days, () => {
      const placed = buy(customerId, ...slugs);
      // An empty state leaves the order as `buy` made it, which `paid` relies on.
      if (state) moveItems(placed, state);
      return placed;
    });

  daysAgo(61, () => orderWithoutTotal(customerId));
  // The parcel arrives on day 60, and the order is completed 20 days later through the object kept
  // here.
  const completed = shipped(60, 'DELIVERED', 'velmora-pocket-camera');
  daysAgo(40, () => moveItems(completed, 'COMPLETED'));
  // A return takes three dates: the goods wait for a decision on day 35, are sent back on day 30
  // and are refunded to the wallet on day 28.
  const refunded = bought(35, 'AWAITING_USER_DECISION', 'relaxed-tapered-trousers');
  daysAgo(30, () => returnItems(refunded, both('Too long for me', '太长了')));
  daysAgo(28, () => moveItems(refunded, 'WALLET_REFUNDED'));
  const delivered = shipped(24, 'IN_TRANSIT', 'insulated-trail-bottle', 'insulated-trail-bottle');
  // Relies on a list with the newest shipment first: index 0 has to be the box of `delivered`, not
  // the one of `completed`. It also has to be read before the shipment of day 18 is created below.
  const { id: newestShipment } = shipmentsOf(customerId)[0]!.order;
  daysAgo(1, () => moveShipment(customerId, newestShipment, 'DELIVERED'));
  // Properties are evaluated from top to bottom, so the remaining orders are created from day 18
  // down to day 1. The keys become the names of the returned ids.
  const placed = {
    completed,
    refunded,
    delivered,
    shipped: shipped(18, 'IN_TRANSIT', 'smart-desk-light', 'minimal-wall-clock'),
    returning: bought(14, 'AWAITING_USER_DECISION', 'everyday-overshirt'),
    stored: bought(6, 'AWAITING_USER_DECISION', 'utility-crossbody-bag', 'recycled-knit-cap', 'heavyweight-boxy-tee'),
    dented: bought(5, 'AWAITING_USER_DECISION', 'ceramic-pour-over-set'),
    travelling: bought(4, 'TO_WAREHOUSE', 'linen-cushion-cover-pair'),
    refunding: bought(3, 'PROCURED', 'compact-picnic-blanket'),
    paid: bought(2, '', 'classic-canvas-sneakers'),
    cancelled: daysAgo(2, () => order(customerId, 'solar-camp-lantern')),
    partlyPaid: daysAgo(1.5, () => payPart(order(customerId, 'packable-rain-shell'), 6000)),
    unpaid: daysAgo(1, () => order(customerId, 'compact-mechanical-keyboard', 'portable-gan-charger')),
  };
  // These three steps need the orders from `placed`, so they run after it although their dates lie
  // further back. Each is later than its own order: bought on day 14, for example, and returned on
  // day 10.
  daysAgo(10, () => returnItems(placed.returning, both('Changed my mind', '不想要了')));
  daysAgo(2, () => refund(placed.refunding, both('Ordered twice', '重复下单')));
  daysAgo(1, () => cancel(placed.cancelled, both('I don’t need it any more', '不需要了')));
  // Reduces every entry to the id of its order, so whatever is added to `placed` must have an
  // `order`, including what `payPart` returns.
  return Object.fromEntries(Object.entries(placed).map(([name, { order: made }]) => [name, made.id]));
});

/** An order from a link in each state. */
scene('purchases', (customerId) => {
  // The product type is taken from the second parameter of `orderFromLink`, so both ways of
  // ordering accept the same objects. Several products end up in one order, as in `travelling`.
  const linked = (days: number, state: string, ...products: Parameters<typeof orderFromLink>[1][]) =>
    daysAgo(days, () => {
      const id = buyFromLink(customerId, ...products);
      // Skipped for the empty state of `paid`, which stays as `buyFromLink` left it.
      if (state) moveOn(customerId, id, state);
      return id;
    });
  // Shared by `travelling`, `cancelled` and `unpaid`; the last one spreads it and replaces the
  // title and the quantity.
  const lamp = {
    title: both('Bedside light', '床头台灯'),
    slug: 'smart-desk-light',
    unitPrice: 129,
    specification: both('Warm light', '暖光'),
  };
  const cups = {
    title: both('Pour-over set', '手冲咖啡套装'),
    slug: 'ceramic-pour-over-set',
    unitPrice: 58.5,
    quantity: 2,
  };
  return {
    arrived: linked(16, 'INBOUND', {
      title: both('Retro running shoes', '复古跑鞋'),
      slug: 'classic-canvas-sneakers',
      unitPrice: 168,
    }),
    travelling: linked(6, 'PENDING_INBOUND', lamp, cups),
    soldOut: linked(5, 'ABNORMAL', { title: both('Knit cap', '针织帽'), slug: 'recycled-knit-cap', unitPrice: 45 }),
    bought: linked(3, 'PURCHASED', {
      title: both('Folding camp stool', '露营折叠凳'),
      slug: 'folding-camp-stool',
      unitPrice: 36,
      quantity: 4,
      platform: '1688',
    }),
    paid: linked(1, '', cups),
    cancelled: daysAgo(4, () => {
      // Starts with `orderFromLink`, like `unpaid`, and not with `buyFromLink`, which the other
      // states use.
      const id = orderFromLink(customerId, lamp);
      cancelPurchase(customerId, id);
      return id;
    }),
    unpaid: daysAgo(0.1, () =>
      orderFromLink(customerId, { ...lamp, title: both('Desk light for students', '学生台灯'), quantity: 2 }),
    ),
  };
});

/** A request for a refund in each state, for things from the shop and from links. */
scene('returns', (customerId) => {
  // The purchase and the request get the same date. The result is the id of the request, not of
  // the order.
  const asked = (days: number, title: string, reasonCode: string, state?: string) =>
    daysAgo(days, () => {
      // One piece at 88, so the requested 88.00 below is the whole price of the goods. Change both
      // together.
      const orderId = buyFromLink(customerId, { title, unitPrice: 88 });
      // The evidence travels as a JSON string in a single field, and repeats the title of the
      // order to name the line concerned.
      const evidenceJson = JSON.stringify({ lineTitle: title, description: both('It is not as in the photos.', '与照片不符。') });
      const { id } = askRefund(customerId, {
        orderId,
        reasonCode,
        resolutionType: 'REFUND',
        requestedAmount: '88.00',
        evidenceJson,
      });
      if (state) moveOn(customerId, id, state);
      return id;
    });
  // The reasons passed in start with a code and a colon, such as `quality:`, which stays the same
  // in both languages. The result is the id of the order, unlike that of `asked`.
  const returned = (days: number, reason: string, slug: string, state?: string) =>
    daysAgo(days, () => {
      const placed = buy(customerId, slug);
      // Puts the goods up for a decision before they are returned, as the returns in `orders` do.
      moveItems(placed, 'AWAITING_USER_DECISION');
      returnItems(placed, reason);
      if (state) moveItems(placed, state);
      return placed.order.id;
    });
  return {
    refunded: asked(25, both('Pour-over set', '手冲咖啡套装'), 'DAMAGED', 'COMPLETED'),
    rejected: asked(14, both('Desk light', '台灯'), 'OTHER', 'REJECTED'),
    approved: asked(6, both('Linen cushion cover', '亚麻抱枕套'), 'MISSING_ITEM', 'PROCESSING'),
    requested: asked(1, both('Knit cap', '针织帽'), 'WRONG_ITEM'),
    sentBack: returned(9, both('quality: The seam is open.', 'quality: 缝线开了。'), 'heavyweight-boxy-tee', 'RETURNED'),
    returning: returned(2, both('wrong_item: I ordered size L.', 'wrong_item: 我买的是 L 码。'), 'relaxed-tapered-trousers'),
  };
});
