// Scenarios that fill a screen in one call. Each returns the ids of what it created.
import { accountOf } from './customers';
import { addAddresses } from './domains/account';
import { askRefund } from './domains/afterSales';
import { becomeMember } from './domains/member';
import { membershipOf } from './domains/membership';
import { notify, readAll, talk } from './domains/messages';
import { cancelPurchase } from './domains/purchasing';
import { cancel, type PlacedOrder, refund } from './domains/retailOrders';
import { writeReview } from './domains/reviews';
import { follow } from './domains/stores';
import { withdraw } from './domains/wallet';
import { goods } from './goods';
import { both } from './languages';
import { moveOn } from './lifeCycle';
import { change, destroy, findParcel } from './parcels';
import { daysAgo } from './retail';
import {
  moveItems,
  buy,
  buyFromLink,
  orderFromLink,
  buyWithServices,
  moveShipment,
  sendParcel,
  returnItems,
  order,
  quoteShipment,
  parcelsIn,
  ship,
} from './shopping';
import { runScenario, scenario } from './state';
import { book } from './wallet';

/**
 * Gets the customer apart from the other input. The names in the result tell the caller which id
 * belongs to which state.
 */
type Scene = (customerId: string, input: Record<string, unknown>) => Record<string, string>;

/**
 * The fields that the recharges in `me` and `past` share. Each adds its own reference and an
 * amount in cents, so 30_000 is 300.00 USD.
 */
const RECHARGE = { businessType: 'WALLET_RECHARGE', currency: 'USD' };

/**
 * Registers the scene under its name. Without a `customerId` it fills the account of customer 1,
 * and `String` makes the number 1 and the text '1' the same customer.
 */
const scene = (name: string, fill: Scene) => scenario(name, ({ customerId = '1', ...input }) => fill(String(customerId), input));

/** An order in each state, newest first. */
scene('orders', (customerId) => {
  // Goes all the way from purchase to shipment within one `daysAgo` call. It returns the order and
  // not the shipment, because later steps and the result need the order.
  const shipped = (days: number, state: string, ...slugs: string[]) =>
    daysAgo(days, () => {
      const placed = buy(customerId, ...slugs);
      moveItems(placed, 'READY_FOR_CONSOLIDATION');
      // The items were moved first, so that `parcelsIn` finds them in the warehouse state; the
      // shipment has to exist before its own state can change.
      moveShipment(customerId, ship(customerId, parcelsIn(placed)), state);
      return placed;
    });
  // Stops before shipping. An empty `state` leaves the order as `buy` made it, which is how `paid`
  // is created.
  const bought = (days: number, state: string, ...slugs: string[]) =>
    daysAgo(days, () => {
      const placed = buy(customerId, ...slugs);
      if (state) moveItems(placed, state);
      return placed;
    });

  // These two orders are made ahead of the others because they go through more steps on later
  // days: this one is delivered 60 days ago and completed 40 days ago.
  const completed = shipped(60, 'DELIVERED', 'velmora-pocket-camera');
  daysAgo(40, () => moveItems(completed, 'COMPLETED'));
  const refunded = bought(35, 'AWAITING_USER_DECISION', 'relaxed-tapered-trousers');
  // The return is opened between arrival (35 days ago) and refund (28 days ago), so keep the three
  // calls in this order.
  daysAgo(30, () => returnItems(refunded, 'Too long for me'));
  daysAgo(28, () => moveItems(refunded, 'WALLET_REFUNDED'));
  // Properties are evaluated from top to bottom, so the orders are created from the oldest to the
  // newest. `cancelled` and `unpaid` use `order` instead of `buy`, and so stay without a payment.
  // The property names become the names in the result.
  const placed = {
    completed,
    refunded,
    delivered: shipped(24, 'DELIVERED', 'insulated-trail-bottle', 'insulated-trail-bottle'),
    shipped: shipped(18, 'IN_TRANSIT', 'smart-desk-light', 'minimal-wall-clock'),
    returning: bought(14, 'AWAITING_USER_DECISION', 'everyday-overshirt'),
    stored: bought(6, 'AWAITING_USER_DECISION', 'utility-crossbody-bag', 'recycled-knit-cap', 'heavyweight-boxy-tee'),
    dented: bought(5, 'AWAITING_USER_DECISION', 'ceramic-pour-over-set'),
    travelling: bought(4, 'TO_WAREHOUSE', 'linen-cushion-cover-pair'),
    refunding: bought(3, 'PROCURED', 'compact-picnic-blanket'),
    paid: bought(2, '', 'classic-canvas-sneakers'),
    cancelled: daysAgo(2, () => order(customerId, 'solar-camp-lantern')),
    unpaid: daysAgo(1, () => order(customerId, 'compact-mechanical-keyboard', 'portable-gan-charger')),
  };
  // Each follow-up needs fewer days than the order it changes, or it would happen before the
  // purchase: 10 after 14, 2 after 3, and 1 after 2.
  daysAgo(10, () => returnItems(placed.returning, 'Changed my mind'));
  daysAgo(2, () => refund(placed.refunding, 'Ordered twice'));
  daysAgo(1, () => cancel(placed.cancelled, 'Found it at home'));
  // Keeps the name of each entry and replaces the order with its id. `order` is renamed to `made`
  // here, because `order` is also the imported function.
  return Object.fromEntries(Object.entries(placed).map(([name, { order: made }]) => [name, made.id]));
});

/** What can be shipped, and what can't: `/consolidations/new?source=parcel&items=:parcels`, or `retail` and `:bought`. */
scene('shipment', (customerId) => {
  const sent = (days: number, title: string) => daysAgo(days, () => sendParcel(customerId, title, 'IN_STOCK'));
  // Returns the ids of the ordered items, not of parcels, because `bought` is meant for the
  // `retail` source.
  const ready = (days: number, ...slugs: string[]) =>
    daysAgo(days, () => {
      const placed = buy(customerId, ...slugs);
      moveItems(placed, 'READY_FOR_CONSOLIDATION');
      return placed.order.items.map(({ id }) => id);
    });
  // The list becomes part of a query string, so its JSON is escaped: the ids 7 and 8 give
  // `%5B%227%22%2C%228%22%5D`.
  const list = (ids: string[]) => encodeURIComponent(JSON.stringify(ids));
  addAddresses(customerId);
  const [shell = '', cap = '', bank = ''] = [sent(3, 'Rain shell'), sent(45, 'Knit cap'), sent(2, 'Wireless power bank')];
  const unknown = sent(1, 'Scented candles');
  // Set after the parcel is in stock, so this one differs from the others in nothing but its
  // unresolved attributes.
  change(findParcel(customerId, unknown), { attributeCodesResolved: false });
  // The rain shell is in all three parcel lists, so a different result on the page comes from the
  // second parcel.
  return {
    parcels: list([shell, cap]),
    sensitive: list([shell, bank]),
    unknown: list([shell, unknown]),
    bought: list([...ready(5, 'heavyweight-boxy-tee', 'classic-canvas-sneakers'), ...ready(48, 'minimal-wall-clock')]),
  };
});

/** Goods that cost a storage fee, have reached the limit, or were destroyed. */
scene('storage', (customerId) => ({
  free: buyInto(12, 'READY_FOR_CONSOLIDATION', () => buy(customerId, 'utility-crossbody-bag')),
  ending: buyInto(28, 'READY_FOR_CONSOLIDATION', () => buy(customerId, 'smart-desk-light')),
  overdue: buyInto(44, 'READY_FOR_CONSOLIDATION', () => buy(customerId, 'minimal-wall-clock')),
  atLimit: buyInto(182, 'READY_FOR_CONSOLIDATION', () => buy(customerId, 'soft-loop-bath-mat')),
  destroyed: destroyed(
    customerId,
    buyInto(200, 'READY_FOR_CONSOLIDATION', () => buy(customerId, 'folding-camp-stool')),
  ),
}));

/** Parcels that are expected, just received, waiting for a decision, and ready. `count` adds as many ready ones. */
scene('warehouse', (customerId, { count = 0 }) => ({
  expected: daysAgo(3, () => sendParcel(customerId, 'Tangram from a friend')),
  received: daysAgo(6, () => sendParcel(customerId, 'Two paperbacks', 'RECEIVED')),
  ready: daysAgo(9, () => sendParcel(customerId, 'Tent lamp', 'IN_STOCK')),
  older: daysAgo(45, () => sendParcel(customerId, 'Knit cap', 'IN_STOCK')),
  bought: buyInto(6, 'AWAITING_USER_DECISION', () => buy(customerId, 'heavyweight-boxy-tee')),
  dented: buyInto(5, 'AWAITING_USER_DECISION', () => buy(customerId, 'ceramic-pour-over-set')),
  filmed: buyInto(4, 'READY_FOR_CONSOLIDATION', () =>
    buyWithServices(
      customerId,
      'velmora-pocket-camera',
      ['CHECKOUT_VIDEO', 'CHECKOUT_DETAIL_PHOTOS'],
      'Please leave the film door closed.',
    ),
  ),
  ...Object.fromEntries(Array.from({ length: Number(count) }, (_, index) => [`parcel${index}`, manyParcels(customerId, index)])),
}));

/**
 * The parcel is bought before this runs, as an argument of the call: 200 days ago, and destroyed
 * 12 days ago, so after 188 days. Its id is still returned, so that the page of a destroyed parcel
 * can be opened.
 */
function destroyed(customerId: string, parcelId: string): string {
  daysAgo(12, () => destroy(findParcel(customerId, parcelId)));
  return parcelId;
}

/**
 * Takes the purchase as a function, because it has to run inside `daysAgo`; a finished order would
 * carry the date of the call.
 */
function buyInto(days: number, state: string, shop: () => PlacedOrder): string {
  return daysAgo(days, () => {
    const placed = shop();
    moveItems(placed, state);
    // Gives the first parcel only, which is enough because the callers buy one product each. An
    // order without parcels would give undefined here, despite the `!`.
    return parcelsIn(placed)[0]!;
  });
}

/**
 * The ages repeat after 40 parcels: index 0 is 1 day old, index 39 is 40 days old, and index 40 is
 * 1 day old again. Titles count from 1, so `parcel0` is called "Parcel 1".
 */
const manyParcels = (customerId: string, index: number) =>
  daysAgo(1 + (index % 40), () => sendParcel(customerId, `Parcel ${index + 1}`, 'IN_STOCK'));

// Shipments of one parcel each, from a mere quote to a delivered one, with two whose freight is
// settled afterwards.
scene('shipments', (customerId) => {
  const sent = (days: number, title: string, state?: string) =>
    daysAgo(days, () => {
      // The parcel is sent and stored first, since `ship` needs its id. Without a `state`, the
      // shipment stays as `ship` left it.
      const id = ship(customerId, [sendParcel(customerId, title, 'IN_STOCK')]);
      if (state) moveShipment(customerId, id, state);
      return id;
    });
  /** Packed, and the final freight differs from the paid one. */
  const settled = (days: number, title: string, change: string, amount: object) => {
    // Packing comes first, and then the named scenario changes the freight. That call is outside
    // `daysAgo`, unlike the steps in `sent`.
    const orderId = sent(days, title, 'PACKING');
    // `amount` carries the one field that differs between the two scenarios: `amountDue` for a
    // supplement, `refundDue` for a refund.
    runScenario(change, { customerId, orderId, ...amount });
    return orderId;
  };
  return {
    delivered: sent(40, 'Rain shell', 'DELIVERED'),
    arriving: sent(20, 'Headphones', 'DELIVERING'),
    travelling: sent(12, 'Kayak bag', 'IN_TRANSIT'),
    heavier: settled(6, 'Picnic mat', 'freight-supplement', { amountDue: '3.80' }),
    lighter: settled(5, 'Bath mat', 'freight-refund', { refundDue: '4.20' }),
    paid: sent(3, 'Pen trays'),
    quoted: daysAgo(1, () => quoteShipment(customerId, [sendParcel(customerId, 'Camp stool', 'IN_STOCK')])),
  };
});

/** An order from a link in each state. */
scene('purchases', (customerId) => {
  // Accepts several products for one purchase, typed after the second parameter of
  // `orderFromLink`. An empty `state` leaves the purchase paid.
  const linked = (days: number, state: string, ...products: Parameters<typeof orderFromLink>[1][]) =>
    daysAgo(days, () => {
      const id = buyFromLink(customerId, ...products);
      if (state) moveOn(customerId, id, state);
      return id;
    });
  // Used for three purchases. `unpaid` spreads it and then replaces the title and the quantity, so
  // the slug and the price stay those of the lamp.
  const lamp = { title: '复古台灯 床头卧室', slug: 'smart-desk-light', unitPrice: 129, specification: '暖光 / 原木' };
  const cups = { title: '手工陶瓷杯 一对', slug: 'ceramic-pour-over-set', unitPrice: 58.5, quantity: 2 };
  return {
    arrived: linked(16, 'INBOUND', { title: '复古跑鞋 透气轻便', slug: 'classic-canvas-sneakers', unitPrice: 168 }),
    travelling: linked(6, 'PENDING_INBOUND', lamp, cups),
    soldOut: linked(5, 'ABNORMAL', { title: '限量针织帽', slug: 'recycled-knit-cap', unitPrice: 45 }),
    bought: linked(3, 'PURCHASED', {
      title: '露营折叠凳 工厂批发',
      slug: 'folding-camp-stool',
      unitPrice: 36,
      quantity: 4,
      platform: '1688',
    }),
    paid: linked(1, '', cups),
    cancelled: daysAgo(4, () => {
      // Uses `orderFromLink` and not `buyFromLink`, so the purchase is cancelled before it is
      // paid.
      const id = orderFromLink(customerId, lamp);
      cancelPurchase(customerId, id);
      return id;
    }),
    unpaid: daysAgo(0.1, () => orderFromLink(customerId, { ...lamp, title: '学生护眼台灯', quantity: 2 })),
  };
});

/** What the pages behind "Me" show: a level, followed shops, reviews, viewed products, commissions and withdrawals. */
scene('me', (customerId) => {
  // Writes into the object that `membershipOf` returns instead of replacing it, so its other
  // fields stay.
  Object.assign(membershipOf(customerId), { level: both('Silver', '银卡'), points: 640 });
  becomeMember(customerId);
  // Positions 3 to 8 of the goods, so six shops at most.
  for (const { id } of goods().slice(3, 9)) follow(customerId, id);
  // The fallback covers an account that is missing or has no name. An empty name would be kept,
  // because `??` replaces only null and undefined.
  const customer = { id: customerId, displayName: accountOf(customerId)?.displayName ?? 'Demo Customer' };
  const reviews: [days: number, rating: number, content: string][] = [
    [60, 5, 'Lighter than I thought, and the colour is exactly as on the photo.'],
    [31, 3, 'Good, but it took three weeks to get here.'],
    [8, 4, '质量很好，包装也很仔细。'],
  ];
  // The reviews go to the goods at positions 0, 4 and 8, so there must be at least nine goods;
  // with fewer, reading `id` would throw.
  for (const [index, [days, rating, content]] of reviews.entries())
    daysAgo(days, () => writeReview(customer, goods()[index * 4]!.id, { rating, content }));

  // Comes before the withdrawals, which take 80 + 45 + 60 = 185 USD out of these 300.
  daysAgo(40, () => book(customerId, { ...RECHARGE, businessReference: 'WR2207', amountMinor: 30_000 }));
  const sent = (days: number, amount: string, state?: string) =>
    daysAgo(days, () => {
      // The reference is built from the age, such as `bank-30`, so two withdrawals need different
      // numbers of days to have different references.
      const { id } = withdraw(customerId, { businessReference: `bank-${days}`, amount, currency: 'USD' });
      if (state) moveOn(customerId, id, state);
      return id;
    });
  return { paidOut: sent(30, '80.00', 'PAID'), refused: sent(12, '45.00', 'REJECTED'), pending: sent(1, '60.00') };
});

/** Read and unread messages, and conversations with the support. */
scene('messages', (customerId) => {
  const parcel = daysAgo(9, () => sendParcel(customerId, 'Tent lamp', 'IN_STOCK'));
  const box = daysAgo(6, () => ship(customerId, [parcel]));
  daysAgo(4, () => moveShipment(customerId, box, 'IN_TRANSIT'));
  // Separates read from unread: messages that exist by now are marked as read, and the news and
  // conversations added below are not. Moving this call down would leave nothing unread.
  readAll(customerId);
  const news: [days: number, title: string, summary: string][] = [
    [
      3,
      both('Five days without freight fees', '五天免附加费'),
      both('The surcharge for fuel is gone until Sunday.', '燃油附加费截至周日免收。'),
    ],
    [
      2,
      both('Your coupon ends soon', '优惠券即将到期'),
      both('WELCOME5 is worth 5 dollars until the end of the month.', 'WELCOME5 可减 5 美元，月底到期。'),
    ],
    [
      0.2,
      both('New sign-in', '新设备登录'),
      both('Somebody signed in from Los Angeles. Was it you?', '有人在洛杉矶登录了您的账户，是您本人吗？'),
    ],
  ];
  // All three are younger than the steps above, the last by far: 0.2 days are about five hours.
  for (const [days, title, summary] of news) daysAgo(days, () => notify(customerId, title, summary));
  // The latest conversation quotes the number of the shipment made above, so its id must be known
  // here.
  return {
    older: daysAgo(5, () => talk(customerId, 'Can I return a pair of shoes?', 'How long does the refund take?')),
    latest: daysAgo(0.1, () => talk(customerId, 'Where is my parcel?', `It is SH${box}.`, 'Thank you!')),
  };
});

/** A request for a refund in each state, for things from the shop and from links. */
scene('returns', (customerId) => {
  const asked = (days: number, title: string, reasonCode: string, state?: string) =>
    daysAgo(days, () => {
      // The products share a slug and a price and differ in the title. The price has to match
      // `requestedAmount` below, which asks for all of it as the text '88.00'.
      const orderId = buyFromLink(customerId, { title, slug: 'ceramic-pour-over-set', unitPrice: 88 });
      // The evidence is sent as JSON inside a text field, and it repeats the title to say which
      // line of the order is meant.
      const evidenceJson = JSON.stringify({ lineTitle: title, description: 'See the pictures, please.' });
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
  const returned = (days: number, reason: string, slug: string, state?: string) =>
    daysAgo(days, () => {
      const placed = buy(customerId, slug);
      // The goods have to reach the warehouse before they can go back, so this state comes before
      // `returnItems`, as in the other scenes.
      moveItems(placed, 'AWAITING_USER_DECISION');
      returnItems(placed, reason);
      if (state) moveItems(placed, state);
      // This is the id of the order, while `asked` gives the id of the refund request, so the
      // result of this scene holds two kinds of ids.
      return placed.order.id;
    });
  return {
    refunded: asked(25, '手工陶瓷杯', 'DAMAGED', 'COMPLETED'),
    rejected: asked(14, '复古花瓶', 'OTHER', 'REJECTED'),
    approved: asked(6, '茶具套装', 'MISSING_ITEM', 'PROCESSING'),
    requested: asked(1, '咖啡滤杯', 'WRONG_ITEM'),
    sentBack: returned(9, 'quality: The seam is open.', 'heavyweight-boxy-tee', 'RETURNED'),
    returning: returned(2, 'wrong_item: I ordered size L.', 'relaxed-tapered-trousers'),
  };
});

/** Parcels that the customer announced. The carriers know no number that ends with eight zeros. */
scene('forwarding', (customerId) => ({
  stored: daysAgo(20, () => sendParcel(customerId, '冬季外套', 'IN_STOCK')),
  received: daysAgo(4, () => sendParcel(customerId, 'Birthday present', 'RECEIVED')),
  declared: daysAgo(1, () => sendParcel(customerId, 'Two board games')),
}));

/** Three months of orders, with which the demo customer starts. */
scene('past', (customerId) => {
  // A finished order, told step by step: bought 88 days ago, stored after 7 days, shipped a day
  // later, delivered 66 and completed 65 days ago. Up to `readAll`, the calls of this scene follow
  // the calendar, so new steps belong between their neighbours in time.
  const first = daysAgo(88, () => buy(customerId, 'classic-canvas-sneakers', 'recycled-knit-cap'));
  daysAgo(81, () => moveItems(first, 'READY_FOR_CONSOLIDATION'));
  const firstBox = daysAgo(80, () => ship(customerId, parcelsIn(first)));
  daysAgo(66, () => moveShipment(customerId, firstBox, 'DELIVERED'));
  daysAgo(65, () => moveItems(first, 'COMPLETED'));

  // The refunded order: the trousers arrive, go back a day later, and are refunded three days
  // after that.
  const trousers = daysAgo(50, () => buy(customerId, 'relaxed-tapered-trousers'));
  daysAgo(44, () => moveItems(trousers, 'AWAITING_USER_DECISION'));
  daysAgo(43, () => returnItems(trousers, 'Too long for me'));
  daysAgo(40, () => moveItems(trousers, 'WALLET_REFUNDED'));

  daysAgo(30, () => book(customerId, { ...RECHARGE, businessReference: 'WR2201', amountMinor: 60_000 }));
  const desk = daysAgo(24, () => buy(customerId, 'smart-desk-light', 'modular-desk-organizer'));
  daysAgo(17, () => moveItems(desk, 'READY_FOR_CONSOLIDATION'));
  // Kept in a variable, because the shipment starts to travel a week later, after the purchase
  // from the link.
  const deskBox = daysAgo(16, () => ship(customerId, parcelsIn(desk)));
  const linked = daysAgo(12, () =>
    buyFromLink(customerId, { title: '复古跑鞋 透气轻便', slug: 'classic-canvas-sneakers', unitPrice: 168 }),
  );
  daysAgo(9, () => moveShipment(customerId, deskBox, 'IN_TRANSIT'));
  // Marks the older messages as read; what the steps below bring stays unread.
  readAll(customerId);

  const coffee = daysAgo(7, () => buy(customerId, 'ceramic-pour-over-set', 'linen-cushion-cover-pair'));
  daysAgo(1, () => moveItems(coffee, 'AWAITING_USER_DECISION'));
  const camera = daysAgo(2, () => buy(customerId, 'velmora-pocket-camera'));
  // Runs outside `daysAgo`, so the cart is filled as of now, and so it stands apart from the dated
  // orders.
  runScenario('cart', { customerId, count: 3 });
  const unpaid = daysAgo(0.2, () => order(customerId, 'packable-rain-shell'));
  // Mixes the ids of orders, of a purchase from a link and of two shipments. The trousers and the
  // coffee set are created too, but not returned.
  return { first: first.order.id, linked, camera: camera.order.id, unpaid: unpaid.order.id, firstBox, deskBox };
});
