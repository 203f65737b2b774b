// A customer of five years, whose lists are longer than one page of the backend.
import { giveCoupon } from '../coupons';
import { becomeMember, type Commission } from '../domains/member';
import { notify, readAll } from '../inbox';
import { membershipOf } from '../domains/membership';
import { findPurchase } from '../domains/purchasing';
import { writeReview } from '../domains/reviews';
import { follow } from '../domains/stores';
import { goods } from '../goods';
import { both } from '../languages';
import { moveOn } from '../lifeCycle';
import { daysAgo } from '../calendar';
import { findShipment, setStatus } from '../shipments';
import { buy, buyFromLink, moveItems, moveShipment, order, orderFromLink, orderWithoutTotal, parcelsIn } from '../shopping';
import { quoteShipment, returnItems, sendParcel, ship } from '../shopping';
import { runScenario } from '../state';
import { scene } from './scene';

const FIRST_DAY = 5 * 365;
/** From this day on, the customer sells things to others and orders every day. */
const RESELLING = 170;

/**
 * Five years of orders, shipments, coupons and messages. Most of what the customer has to pay is older than the newest
 * hundred of its list. `favorites` are products for the wishlist, which only the phone stores.
 */
scene('years', (customerId) => {
  // the products of the app, but not the set that always arrives in a damaged box
  const products = goods()
    .slice(0, 24)
    .filter(({ slug }) => slug !== 'ceramic-pour-over-set');
  const productOf = (seed: number) => products[(seed * 7) % products.length]!;
  const inStock = (day: number) => [sendParcel(customerId, productOf(day).name, 'IN_STOCK')];

  /** Two orders, a product from a link and a parcel from elsewhere, which leave in one box. */
  function* shopping(day: number): Story {
    const [kept, other] = [buy(customerId, productOf(day).slug), buy(customerId, productOf(day + 1).slug)];
    const { slug, name: title } = productOf(day + 2);
    const linked = buyFromLink(customerId, { title, slug, unitPrice: 60 + (day % 90) });
    const parcel = sendParcel(customerId, productOf(day + 3).name);
    yield 5;
    for (const placed of [kept, other]) moveItems(placed, 'READY_FOR_CONSOLIDATION');
    moveOn(customerId, linked, 'INBOUND');
    moveOn(customerId, parcel, 'IN_STOCK');
    yield 1;
    const isTooSmall = day % 5 === 0;
    if (isTooSmall) returnItems(other, 'Too small for me');
    const fromLink = findPurchase(customerId, linked)!.parcel!.id;
    const box = ship(customerId, [...parcelsIn(kept), ...(isTooSmall ? [] : parcelsIn(other)), fromLink, parcel], 'express');
    yield 3;
    moveShipment(customerId, box, 'IN_TRANSIT');
    if (isTooSmall) moveItems(other, 'WALLET_REFUNDED');
    yield 9;
    moveShipment(customerId, box, 'DELIVERED');
    yield 2;
    moveItems(kept, 'COMPLETED');
    if (!isTooSmall) moveItems(other, 'COMPLETED');
  }

  const stored = (day: number) => {
    const placed = buy(customerId, productOf(day).slug);
    moveItems(placed, 'READY_FOR_CONSOLIDATION');
    return placed.order.id;
  };
  const unpaidOrder = (day: number) => order(customerId, productOf(day).slug).order.id;
  const unpaidShipment = (day: number) => {
    const id = quoteShipment(customerId, inStock(day), 'express');
    setStatus(findShipment(customerId, id), 'UNPAID');
    return id;
  };
  const packed = (day: number, state: string) => {
    const id = ship(customerId, inStock(day), 'express');
    moveShipment(customerId, id, state);
    return id;
  };
  const tooHeavy = (day: number) => {
    const orderId = packed(day, 'PACKING');
    runScenario('freight-supplement', { customerId, orderId, amountDue: '4.20' });
    return orderId;
  };
  /** What didn't end as usual, and how many days ago. */
  const exceptions: [day: number, name: string, make: (day: number) => string][] = [
    [1500, 'lost', (day) => packed(day, 'EXCEPTION')],
    [700, 'unpaidOrder', unpaidOrder],
    [400, 'unpaidOrder2', unpaidOrder],
    [177, 'endingStorage', stored],
    [150, 'unpaidLink', () => orderFromLink(customerId, { title: 'Smart Desk Light', slug: 'smart-desk-light', unitPrice: 129 })],
    [140, 'heavier', tooHeavy],
    [130, 'unpaidShipment', unpaidShipment],
    [120, 'unpaidShipment2', unpaidShipment],
    [3, 'unpaidShipment3', unpaidShipment],
    [2, 'heavier2', tooHeavy],
    [1, 'unpaidOrder3', unpaidOrder],
  ];
  const ids: Record<string, string> = {
    favorites: JSON.stringify(
      goods()
        .slice(0, 400)
        .map(({ id }) => id),
    ),
  };

  const price = both('New freight prices', '运费调整');
  const overlooked = daysAgo(FIRST_DAY, () => notify(customerId, price, price));

  live(FIRST_DAY, (day) => {
    for (const [when, name, make] of exceptions) if (when === day) ids[name] = make(day);
    if (day % 12 === 0) giveCoupon(customerId, newCoupon(day), day < 1700);
    return day < RESELLING || day % 6 === 0 ? [shopping(day)] : [];
  });

  orderWithoutTotal(customerId);
  readAll(customerId);
  overlooked.read = false;
  Object.assign(membershipOf(customerId), { level: both('Gold', '金卡'), points: 18_940 });
  becomeMember(customerId, 300, Array.from({ length: 180 }, commission));
  for (const { id } of goods().slice(0, 200)) follow(customerId, id);
  const customer = { id: customerId, displayName: 'Demo Customer' };
  for (const [index, { id }] of goods().slice(0, 45).entries())
    daysAgo(90 - index * 2, () => writeReview(customer, id, OPINIONS[index % OPINIONS.length]!));
  return ids;
});

const OPINIONS = [
  { rating: 5, content: both('As in the photos.', '和照片一样。') },
  { rating: 4, content: both('Good, but the box was dented.', '不错，就是盒子压坏了。') },
  { rating: 5, content: both('My third one. I give them to friends.', '第三次买了，送朋友。') },
  { rating: 3, content: both('Smaller than I thought.', '比想象的小。') },
  { rating: 5, content: both('Better than what I find here for twice the price.', '比我这边贵一倍的还好。') },
  { rating: 4, content: both('Took a while to arrive, but it was worth it.', '等得有点久，但值得。') },
  { rating: 5, content: both('Just what I needed.', '正是我需要的。') },
];

/** A friend's parcel, newest first. */
const commission = (_: unknown, index: number): Commission => ({
  days: index * 3,
  freightMinor: 4000 + ((index * 370) % 9000),
  status: index < 130 ? (index < 60 ? 'ESTIMATED' : 'LOCKED') : index < 150 ? 'WITHDRAWABLE' : 'PAID',
});

const newCoupon = (day: number) => ({
  id: String(90_000 + day),
  code: `THANKS${day}`,
  name: both('Thank you', '感谢惠顾'),
  currency: 'USD',
  value: 200 + (day % 5) * 100,
});

/** Continues after as many days as it yields. */
type Story = Generator<number, void>;

/** Lives from the first day until today. What would happen later stays undone. */
function live(days: number, begin: (day: number) => Story[]): void {
  const waiting = new Map<number, Story[]>();
  for (let day = days; day > 0; day--) {
    daysAgo(day, () => {
      for (const story of [...(waiting.get(day) ?? []), ...begin(day)]) {
        const { value, done } = story.next();
        if (!done) waiting.set(day - value, [...(waiting.get(day - value) ?? []), story]);
      }
    });
  }
}
