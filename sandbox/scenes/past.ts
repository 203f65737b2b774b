// The history with which the demo customer starts.
import { readAll } from '../inbox';
import { talk } from '../domains/messages';
import { withdraw } from '../domains/wallet';
import { both } from '../languages';
import { moveOn } from '../lifeCycle';
import { daysAgo } from '../calendar';
import {
  moveItems,
  buy,
  buyFromLink,
  moveShipment,
  returnItems,
  order,
  orderWithoutTotal,
  payPart,
  parcelsIn,
  ship,
  shipByShop,
} from '../shopping';
import { runScenario } from '../state';
import { book } from '../wallet';
import { showInterest } from './account';
import { scene } from './scene';

/**
 * Completed by the one booking below: 60_000 minor units are 600.00 USD.
 */
const RECHARGE = { businessType: 'WALLET_RECHARGE', currency: 'USD' };

/** Three months of orders, with which the demo customer starts. */
scene('past', (customerId) => {
  daysAgo(89, () => orderWithoutTotal(customerId));
  // The whole purchase is kept, because later steps move the same order on: stored on day 81,
  // shipped on day 80, delivered on day 66 and completed on day 65.
  const first = daysAgo(88, () => buy(customerId, 'classic-canvas-sneakers', 'recycled-knit-cap'));
  daysAgo(81, () => moveItems(first, 'READY_FOR_CONSOLIDATION'));
  const firstBox = daysAgo(80, () => ship(customerId, parcelsIn(first)));
  daysAgo(66, () => moveShipment(customerId, firstBox, 'DELIVERED'));
  daysAgo(65, () => moveItems(first, 'COMPLETED'));

  // This order ends as a return: bought on day 50, up for a decision on day 44, sent back a day
  // later and refunded on day 40.
  const trousers = daysAgo(50, () => buy(customerId, 'relaxed-tapered-trousers'));
  daysAgo(44, () => moveItems(trousers, 'AWAITING_USER_DECISION'));
  daysAgo(43, () => returnItems(trousers, both('Too long for me', '太长了')));
  daysAgo(40, () => moveItems(trousers, 'WALLET_REFUNDED'));

  const bottle = daysAgo(39, () => buy(customerId, 'insulated-trail-bottle'));
  daysAgo(33, () => moveItems(bottle, 'READY_FOR_CONSOLIDATION'));
  // `shipByShop` takes the order itself, while `ship` takes the ids from `parcelsIn`.
  daysAgo(32, () => shipByShop(customerId, bottle, 'IN_TRANSIT'));

  // Comes well before the withdrawal of 80.00 on day 17, which it covers.
  daysAgo(30, () => book(customerId, { ...RECHARGE, businessReference: 'WR2201', amountMinor: 60_000 }));
  const desk = daysAgo(24, () => buy(customerId, 'smart-desk-light', 'modular-desk-organizer'));
  daysAgo(17, () => moveItems(desk, 'READY_FOR_CONSOLIDATION'));
  const bank = { businessReference: 'bank-account', amount: '80.00', currency: 'USD' };
  const { id: withdrawal } = daysAgo(17, () => withdraw(customerId, bank));
  const deskBox = daysAgo(16, () => ship(customerId, parcelsIn(desk)));
  const linked = daysAgo(12, () =>
    buyFromLink(customerId, { title: 'Retro running shoes', slug: 'classic-canvas-sneakers', unitPrice: 168 }),
  );
  daysAgo(9, () => moveShipment(customerId, deskBox, 'IN_TRANSIT'));
  // Written after a step of day 9 but dated day 15. Only the order within one thing matters here:
  // the withdrawal was made on day 17.
  daysAgo(15, () => moveOn(customerId, withdrawal, 'PAID'));
  daysAgo(10, () => talk(customerId));
  // Its reviews are dated 60 and 31 days ago, and both products belong to `first`, which was
  // delivered on day 66. Moving that delivery later could put a review before it.
  showInterest(customerId);
  // Messages that the steps below add stay unread, so this line must not move to the end.
  readAll(customerId);

  const coffee = daysAgo(7, () => buy(customerId, 'ceramic-pour-over-set', 'linen-cushion-cover-pair'));
  daysAgo(1, () => moveItems(coffee, 'AWAITING_USER_DECISION'));
  const camera = daysAgo(2, () => buy(customerId, 'velmora-pocket-camera'));
  // Runs outside `daysAgo`, so the cart isn't dated back, and passes the id on so that it belongs
  // to the same customer.
  runScenario('cart', { customerId, count: 3 });
  daysAgo(0.4, () => payPart(order(customerId, 'everyday-overshirt'), 5000));
  const unpaid = daysAgo(0.2, () => order(customerId, 'packable-rain-shell'));
  // `linked` and the boxes are ids already, while the purchases hold theirs in `order`.
  return { first: first.order.id, linked, camera: camera.order.id, unpaid: unpaid.order.id, firstBox, deskBox };
});
