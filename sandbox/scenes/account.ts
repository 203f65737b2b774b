// The pages behind "Me".
import { accountOf } from '../customers';
import { becomeMember } from '../domains/member';
import { membershipOf } from '../domains/membership';
import { talk } from '../domains/messages';
import { notify, readAll } from '../inbox';
import { writeReview } from '../domains/reviews';
import { follow } from '../domains/stores';
import { withdraw } from '../domains/wallet';
import { goodOf, goods } from '../goods';
import { both } from '../languages';
import { moveOn } from '../lifeCycle';
import { daysAgo } from '../calendar';
import { moveShipment, sendParcel, ship } from '../shopping';
import { book } from '../wallet';
import { scene } from './scene';

/**
 * Spread into the recharge booking of `me`, which adds a reference and an amount in minor units:
 * 30_000 is 300.00 USD.
 */
const RECHARGE = { businessType: 'WALLET_RECHARGE', currency: 'USD' };

/** Followed shops, reviews, viewed products and commissions. */
export function showInterest(customerId: string): void {
  becomeMember(customerId);
  // Six goods, at the indexes 3 to 8, because the end of a slice is exclusive.
  for (const { id } of goods().slice(3, 9)) follow(customerId, id);
  // `??` covers both a missing account and a missing name, so the reviews have an author in either
  // case.
  const customer = { id: customerId, displayName: accountOf(customerId)?.displayName ?? 'Demo Customer' };
  const reviews: [days: number, slug: string, rating: number, content: string][] = [
    [
      60,
      'classic-canvas-sneakers',
      5,
      both('Lighter than I thought, and the color is exactly as in the photo.', '比想象中轻，颜色和照片一样。'),
    ],
    [31, 'recycled-knit-cap', 3, both('Good, but it took three weeks to get here.', '不错，就是等了三周。')],
  ];
  // A slug has to exist in the goods, since `.id` is read from the result without a check.
  for (const [days, slug, rating, content] of reviews)
    daysAgo(days, () => writeReview(customer, goodOf(slug).id, { rating, content }));
}

/** What the pages behind "Me" show: a level, followed shops, reviews, viewed products, commissions and withdrawals. */
scene('me', (customerId) => {
  // Changes the object that `membershipOf` returns instead of storing a new one, so the level
  // shows up only as long as that is the stored record.
  Object.assign(membershipOf(customerId), { level: both('Silver', '银卡'), points: 640 });
  showInterest(customerId);
  // Booked ten days before the first withdrawal. The three withdrawals add up to 185.00 (80 + 45 +
  // 60), so this recharge alone covers them.
  daysAgo(40, () => book(customerId, { ...RECHARGE, businessReference: 'WR2207', amountMinor: 30_000 }));
  // Without a `state`, the withdrawal stays as `withdraw` left it, which is how `pending` is made.
  const sent = (days: number, amount: string, state?: string) =>
    daysAgo(days, () => {
      // The reference is built from the day, such as `bank-30`, so two calls with the same `days`
      // would share one.
      const { id } = withdraw(customerId, { businessReference: `bank-${days}`, amount, currency: 'USD' });
      if (state) moveOn(customerId, id, state);
      return id;
    });
  return { paidOut: sent(30, '80.00', 'PAID'), refused: sent(12, '45.00', 'REJECTED'), pending: sent(1, '60.00') };
});

/** Read and unread messages, and conversations with the support. */
scene('messages', (customerId) => {
  // One parcel passes through three dates: in stock on day 9, shipped on day 6, in transit on day
  // 4. `box` is also quoted in the latest conversation.
  const parcel = daysAgo(9, () => sendParcel(customerId, both('Camp lantern', '露营灯'), 'IN_STOCK'));
  const box = daysAgo(6, () => ship(customerId, [parcel]));
  daysAgo(4, () => moveShipment(customerId, box, 'IN_TRANSIT'));
  // Has to stay between the parcel's steps and the news: what the inbox holds by now becomes read,
  // and the three messages below are added afterwards and stay unread.
  readAll(customerId);
  const news: [days: number, title: string, summary: string][] = [
    [
      3,
      both('No fuel surcharge for five days', '五天免燃油附加费'),
      both('We don’t charge the fuel surcharge until Sunday.', '燃油附加费免收至周日。'),
    ],
    [
      2,
      both('A coupon for you', '送你一张优惠券'),
      both('You can use WELCOME5 for $5 off an order of $100 or more.', '订单满 100 美元，可用 WELCOME5 减 5 美元。'),
    ],
    [
      0.2,
      both('New sign-in', '新设备登录'),
      both(
        'New sign-in from Los Angeles. If it wasn’t you, change your password now.',
        '你的账户刚刚在洛杉矶登录。如非本人操作，请立即修改密码。',
      ),
    ],
  ];
  // Fractions of a day work too: 0.2 is 4.8 hours ago.
  for (const [days, title, summary] of news) daysAgo(days, () => notify(customerId, title, summary));
  return {
    older: daysAgo(5, () =>
      talk(
        customerId,
        both('Can I return a pair of shoes?', '鞋子可以退货吗？'),
        both('How long does the refund take?', '退款要多久？'),
      ),
    ),
    latest: daysAgo(0.1, () =>
      talk(
        customerId,
        both('Where is my parcel?', '我的包裹到哪了？'),
        both(`It is SH${box}.`, `是 SH${box}。`),
        both('Thank you!', '谢谢！'),
      ),
    ),
  };
});
