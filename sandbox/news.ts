// The messages that customers get automatically. Each says what happened, what becomes of the money, and what to do until when.
import { writeDate } from '@/core/rules/dates';

import { inDays } from './calendar';
import { notify } from './inbox';
import { both } from './languages';

/** What takes the place of `{name}` in a text, in both languages. */
export type Facts = Record<string, string | readonly [english: string, chinese: string]>;

/**
 * For a deadline. A day alone ends later for some customers than for us, and then they lose the item. Nearly all other clocks
 * are ahead of Pacific Standard Time, so whoever overlooks the zone decides too early, and not too late.
 */
export const exactTime = (date: string) => {
  // Moves the time back by eight hours, so that writing it as UTC shows the clock of the fixed
  // zone: 00:05 UTC on Jul 7 becomes Jul 6, 4:05 PM. The offset stays at eight hours in summer
  // too, which is why the label says PST and not just Pacific time.
  const inZone = inDays(-8 / 24, date);
  return [
    `${writeDate(inZone, 'Jul 6, 4:05 PM', 'en', 'UTC')} PST`,
    `太平洋标准时间 ${writeDate(inZone, 'Jul 6, 4:05 PM', 'zh', 'UTC')}`,
  ] as const;
};

/**
 * For dates where the day is enough. Like the exact time, it is a pair of English and Chinese, so
 * it can be passed on as a fact, and each text gets the date in its own style.
 */
export const onDay = (date: string) => [writeDate(date, 'Jul 6', 'en'), writeDate(date, 'Jul 6', 'zh')] as const;

/**
 * The order counts, because the entries below are partly put together by spreading shared pieces,
 * and `tell` takes them apart by position. Texts and path may contain `{name}` placeholders.
 * Titles may not, since they are sent as they are.
 */
type News = [title: string, titleZh: string, text: string, textZh: string, path: string];

/**
 * Paths go through the same filling as the texts. Whoever sends a message with this path must
 * therefore also supply `parcel`, though no text mentions it. Without it, the link would end after
 * the slash.
 */
const QUESTION = '/warehouse/{parcel}';
/**
 * Needs the fact `id`, while the texts show the shipment by its `name`. Both have to be supplied.
 */
const SHIPMENT = '/parcels/{id}';
/**
 * Needs `id` as well, next to the `name` in the text.
 */
const LINK_ORDER = '/buy-for-me/orders/{id}';
/**
 * This path and the ones below have no placeholders, so filling leaves them unchanged.
 */
const WALLET = '/wallet';
const RETURNS = '/after-sales';
/**
 * The messages that give customers 30 days to write to support lead here, so that they can object
 * right away.
 */
const SUPPORT = '/messages?channel=consult';
/**
 * A retail shipment leads to the list of what is on its way, so its message needs no `id`.
 */
const SHIP_RETAIL = '/parcels?status=shipping';

/**
 * Title and text in both languages; an entry only adds the path. `as const` keeps the exact number
 * of elements, without which the spread wouldn't fit the type `News`. Shipments of both kinds
 * share these words, but lead to different pages.
 */
const ON_ITS_WAY = ['On its way to you', '国际运输中', 'Shipment {name} has left China.', '运单 {name} 已离开中国。'] as const;
/**
 * For deliveries whose faults are reported with a return request. The text names the button, so
 * the entries that use it lead to the page of the returns.
 */
const DELIVERED = [
  'Delivered',
  '已送达',
  'Shipment {name} has been delivered. Check your items. If something is wrong, tap “New request” under Returns & Refunds within 48 hours.',
  '运单 {name} 已送达，请检查商品。如有问题，请在 48 小时内到“退货退款”点击“New request”。',
] as const;
/**
 * The same news for shipments whose faults go to support instead. The text asks for the number of
 * the shipment, and so `{name}` occurs twice in it; the filling replaces both.
 */
const DELIVERED_OTHER = [
  'Delivered',
  '已送达',
  'Shipment {name} has been delivered. Check your items. If something is wrong, write to support within 48 hours, with the number {name}.',
  '运单 {name} 已送达，请检查商品。如有问题，请在 48 小时内联系客服，并提供运单号 {name}。',
] as const;
/**
 * Only a title, for entries with different texts. `both` keeps one Chinese text for each English
 * one, so a second translation of the same title would replace the first in every message. Sharing
 * the pair keeps them equal.
 */
const DECIDE = ['Please decide', '请选择处理方式'] as const;
const REFUNDED = ['Refund in your wallet', '退款已到钱包'] as const;
const ARRIVED = ['Arrived at our warehouse', '已到仓'] as const;
/**
 * Items and orders from a link share the title. Their texts differ in what the customer can do
 * next, and so do their paths.
 */
const SOLD_OUT = ['Sold out and refunded', '商品缺货，已退款'] as const;
/**
 * Serves both the early warning and the one on the last day. Their texts and `{page}` come from
 * the facts, since goods can wait on different pages.
 */
const LIMIT = ['Storage ends soon', '存放即将到期'] as const;

/** By the kind of a record and its new state. A record that waits for the customer has its own text, with "held". */
const NEWS = new Map<string, News>([
  [
    'item WAREHOUSE_RECEIVED',
    [
      ...ARRIVED,
      '{name} has arrived at our warehouse. Next, we inspect it and take photos.',
      '{name} 已到仓，接下来将质检并拍照。',
      '/warehouse',
    ],
  ],
  [
    'item INSPECTING held',
    [
      ...DECIDE,
      'There is a problem with {name}. Check the photos and decide by {date}. After that, we return it to the seller and refund its price.',
      '{name} 质检发现异常，请在 {date} 前查看照片并选择处理方式，逾期将自动退货并退还商品金额。',
      QUESTION,
    ],
  ],
  [
    'item AWAITING_USER_DECISION',
    [
      'Inspection complete',
      '质检已完成',
      'The inspection of {name} is complete. Confirm intake by {date}, so that you can ship it. Otherwise, we return it to the seller and refund its price.',
      '{name} 已完成质检。请在 {date} 前确认入库，之后即可发货。逾期将自动退货并退还商品金额。',
      '/warehouse',
    ],
  ],
  [
    'item lastDay',
    [
      ...DECIDE,
      'Only one day is left to decide about {name}. Confirm intake by {date}, so that you can ship it. Otherwise, we return it to the seller and refund its price.',
      '{name} 仅剩最后 1 天处理。请在 {date} 前确认入库，之后即可发货。逾期将自动退货并退还商品金额。',
      '/warehouse',
    ],
  ],
  [
    'item overdue',
    [
      'Returned to the seller',
      '商品已自动退货',
      'You didn’t decide about {name} in time, so we return it to the seller. {amount} goes to your wallet when the seller has it.',
      '{name} 逾期未处理，已自动退货。卖家收到后，{amount} 将退回钱包。',
      RETURNS,
    ],
  ],
  [
    'item WALLET_REFUNDED',
    [...REFUNDED, 'The refund for {name}, {amount}, is in your wallet.', '{name} 的退款 {amount} 已到钱包。', WALLET],
  ],
  [
    'item soldOut',
    [
      ...SOLD_OUT,
      '{name} was sold out before we could buy it. All that you paid for it, {amount}, is in your wallet{except}. You can order a similar item.',
      '{name} 在采购前已售罄，已付的 {amount} 已退回钱包{except}，可另选类似商品。',
      WALLET,
    ],
  ],
  [
    'service refunded',
    [
      ...REFUNDED,
      'We can’t do “{name}” for order {order}. Its price, {amount}, is in your wallet. Your items are safe, and you don’t need to do anything.',
      '订单 {order} 的“{name}”服务无法完成，已付的 {amount} 已退回钱包。商品不受影响，无需其他操作。',
      WALLET,
    ],
  ],
  [
    'purchase PURCHASED',
    [
      'Purchased',
      '采购完成',
      'We have bought the items in order {name}. The seller is sending them to our warehouse.',
      '订单 {name} 已采购，卖家将发货到我们的仓库。',
      LINK_ORDER,
    ],
  ],
  [
    'purchase INBOUND',
    [
      ...ARRIVED,
      'Order {name} has arrived at our warehouse. The photos are ready.',
      '订单 {name} 已到仓，可以查看照片。',
      '/warehouse',
    ],
  ],
  [
    'purchase soldOut',
    [
      ...SOLD_OUT,
      'The seller can’t deliver order {name}. All that you paid for it, {amount}, is in your wallet{except}. You can send us another link.',
      '卖家无法供应订单 {name} 的商品。已付的 {amount} 已退回钱包{except}，可提交其他商品链接。',
      '/buy-for-me',
    ],
  ],
  [
    'forwarded RECEIVED',
    [
      'Parcel received at our warehouse',
      '包裹已到仓',
      'Parcel {name} is in our warehouse.',
      '包裹 {name} 已到仓。',
      '/warehouse',
    ],
  ],
  [
    'forwarded RECEIVED held',
    [
      ...DECIDE,
      'There is a problem with parcel {name}. Check the photos and decide by {date}. After that, we store it as it is.',
      '包裹 {name} 质检发现异常，请在 {date} 前查看照片并选择处理方式，逾期将按现状入库。',
      QUESTION,
    ],
  ],
  [
    'question answered',
    [
      'Answer from the warehouse',
      '仓库已回复',
      'We have answered your request about {name}. Decide by {date}. After that, we {overdue}.',
      '已回复关于 {name} 的处理意向，请在 {date} 前选择处理方式，逾期将{overdue}。',
      QUESTION,
    ],
  ],
  [
    'question overdue',
    [
      'Stored as it is',
      '已按现状入库',
      'You didn’t choose in time what to do with parcel {name}, so we store it as it is. You can ship it now.',
      '包裹 {name} 逾期未选择处理方式，已按现状入库，可以发货。',
      '/warehouse',
    ],
  ],
  [
    'question returned',
    [
      'We return your item',
      '商品正在退货',
      'We send {name} back to the seller, as you asked. {amount} goes to your wallet when the seller has it. You don’t need to do anything.',
      '已按要求将 {name} 退回卖家。卖家收到后，{amount} 将退回钱包，无需其他操作。',
      RETURNS,
    ],
  ],
  [
    'storage costs',
    [
      'Storage costs money soon',
      '即将收取仓储费',
      '{which} storage for {name} ends on {date}. {todo} After that, storage costs {amount} a day.',
      '{name} 的{which}仓储将于 {date} 结束。{todo}，逾期每天收费 {amount}。',
      '{page}',
    ],
  ],
  [
    'storage limit',
    [
      ...LIMIT,
      'We can store {name} until {date}, for {days} more days. {todo} After that, we destroy it, and its price isn’t refunded.',
      '{name} 最多存放至 {date}，剩余 {days} 天。{todo}，逾期将销毁且不退款。',
      '{page}',
    ],
  ],
  [
    'storage lastDay',
    [
      ...LIMIT,
      '{name} can stay only until {date}. {todo} After that, we destroy it, and its price isn’t refunded.',
      '{name} 仅剩最后 1 天，最多存放至 {date}。{todo}，逾期将销毁且不退款。',
      '{page}',
    ],
  ],
  [
    'storage destroyed',
    [
      'Item destroyed',
      '商品已销毁',
      '{name} stayed longer than 180 days, and nobody shipped or returned it. We have destroyed it. Its price isn’t refunded, and you owe no storage fee. If you think that this is a mistake, write to support within 30 days.',
      '{name} 存放超过 180 天且未发货或退货，已销毁。商品金额不退还，仓储费无需支付。如有疑问，请在 30 天内联系客服。',
      SUPPORT,
    ],
  ],
  [
    'shipment PACKING held',
    [
      'Additional freight to pay',
      '运费待补款',
      'Shipment {name} is heavier than estimated. Open it and pay {amount}, then we send it.',
      '运单 {name} 的重量超出预估，请在运单中补款 {amount}，补款后即可发出。',
      SHIPMENT,
    ],
  ],
  ['shipment PACKING', ['Packing', '正在打包', 'We are packing shipment {name}.', '我们正在打包运单 {name}。', SHIPMENT]],
  ['shipment IN_TRANSIT', [...ON_ITS_WAY, SHIPMENT]],
  ['shipment DELIVERED', [...DELIVERED, RETURNS]],
  ['shipment deliveredOther', [...DELIVERED_OTHER, SUPPORT]],
  [
    'shipment missing',
    [
      'Problem with your shipment',
      '运单异常',
      'The carrier can’t find shipment {name}. We search for it until {date}. {insurance} You don’t need to do anything. For questions, send support the number {name}.',
      '承运商暂时找不到运单 {name}，我们将查询至 {date}。{insurance}无需其他操作，如有疑问，请将运单号 {name} 发给客服。',
      SHIPMENT,
    ],
  ],
  [
    'shipment lost',
    [
      'Shipment lost and refunded',
      '运单丢失，已赔付',
      'The carrier has declared shipment {name} lost. Your coverage has paid {amount} to your wallet. We have refunded the freight, {freight}, the way you paid.',
      '承运商已确认运单 {name} 丢失。保障赔付的 {amount} 已到钱包，运费 {freight} 已原路退回。',
      WALLET,
    ],
  ],
  [
    'shipment lostUncovered',
    [
      'Shipment lost',
      '运单丢失',
      'The carrier has declared shipment {name} lost. You chose no coverage for loss, so only the carrier’s terms apply. Write to support within 30 days, and we claim for you.',
      '承运商已确认运单 {name} 丢失。该运单未购买丢失保障，仅适用承运商条款。请在 30 天内联系客服，由我们代为索赔。',
      SUPPORT,
    ],
  ],
  [
    'shipment refunded',
    [
      'Freight refunded',
      '运费已退还',
      'Shipment {name} cost less than you paid. We have refunded {amount} the way you paid.',
      '运单 {name} 的实际运费低于已付金额，{amount} 已原路退回。',
      SHIPMENT,
    ],
  ],
  [
    'shipment empty',
    [
      'Freight refunded',
      '运费已退还',
      'We can’t send shipment {name}, because its items can’t be shipped any more. We have refunded {amount} the way you paid. Check your items in the warehouse.',
      '运单 {name} 中的商品已无法发货，{amount} 已原路退回，请到仓库查看商品。',
      '/warehouse',
    ],
  ],
  ['retailShipment IN_TRANSIT', [...ON_ITS_WAY, SHIP_RETAIL]],
  ['retailShipment DELIVERED', [...DELIVERED, RETURNS]],
  [
    'itemReturn ACCEPTED',
    [
      'Send the item back',
      '请寄回商品',
      'We accepted return {name}. Send the item to: Velmora Returns, 20 Harbor Street, Long Beach, CA 90802, USA. Write {name} on the box. When it arrives, the refund goes to your wallet.',
      '退货申请 {name} 已通过。请将商品寄至：Velmora Returns, 20 Harbor Street, Long Beach, CA 90802, USA，并在外箱写上 {name}。收到后将退款至钱包。',
      RETURNS,
    ],
  ],
  [
    'itemReturn nothingLeft',
    [
      'Return accepted',
      '退货申请已通过',
      'We accepted return {name}. You don’t need to send anything back. The refund goes to your wallet.',
      '退货申请 {name} 已通过，无需寄回，退款将到钱包。',
      RETURNS,
    ],
  ],
  [
    'refund REJECTED',
    [
      'Refund request rejected',
      '退款申请未通过',
      'We can’t accept refund request {name}: the photos from our warehouse show the right item without damage. If you think that this is a mistake, write to support within 30 days.',
      '退款申请 {name} 未通过：仓库照片显示商品无误且完好。如有疑问，请在 30 天内联系客服。',
      SUPPORT,
    ],
  ],
  [
    'withdrawal REJECTED',
    [
      'Withdrawal sent back',
      '提现被退回',
      'Your bank sent withdrawal {name} back. The money is in your wallet again. Check the account, and withdraw it once more.',
      '银行退回了提现 {name}，款项已回到钱包。请核对账户后重新提现。',
      WALLET,
    ],
  ],
  [
    'refund granted',
    [
      ...REFUNDED,
      'Refund request {name} is complete. {amount} is in your wallet.',
      '退款申请 {name} 已完成，{amount} 已到钱包。',
      WALLET,
    ],
  ],
  [
    'refund reduced',
    [
      ...REFUNDED,
      'Refund request {name} is complete. You asked for {asked}, and we refunded {amount} to your wallet. If you think that this is a mistake, write to support within 30 days.',
      '退款申请 {name} 已完成。申请金额 {asked}，实际退款 {amount}，已到钱包。如有疑问，请在 30 天内联系客服。',
      SUPPORT,
    ],
  ],
]);

/**
 * Many changes of state have no message, such as `item PROCURED`. Ask this before `tell` when the
 * event is put together from a kind and a state, because `tell` expects one that exists. The whole
 * string has to match, with capitals and a final "held".
 */
export const isNews = (event: string) => NEWS.has(event);

/**
 * Looks up the message, fills in the facts for each language, and puts the result into the
 * customer's inbox. The inbox gets the English texts, and `both` remembers the Chinese ones, which
 * `inLanguageOf` puts into the answers later.
 */
export function tell(customerId: string, event: string, facts: Facts): void {
  // An unknown event fails here with a TypeError, before anything has been remembered or sent.
  const [title, titleZh, text, textZh, path] = NEWS.get(event)!;
  const fill = (template: string, language: 0 | 1) =>
    template.replace(/\{(\w+)\}/g, (_, name: string) => {
      // A missing fact becomes an empty text instead of an error. Sentences can use this for
      // optional parts: without `except`, the text for a sold-out item simply ends after “in your
      // wallet”. A misspelled name disappears just as silently.
      const fact = facts[name] ?? '';
      // A plain string, such as a number or an amount, serves both languages. A pair gives English
      // at 0 and Chinese at 1.
      return typeof fact === 'string' ? fact : fact[language];
    });
  // Chinese words follow each other without a space, but numbers and Latin letters keep theirs
  const chinese = fill(textZh, 1).replace(/(?<=\p{Script=Han}) (?=\p{Script=Han})/gu, '');
  // The filled English text is the key for the filled Chinese one, so the inbox has to keep it
  // unchanged for the translation to be found. For the template `{name} 已到仓`, the name 帆布鞋 gives
  // 帆布鞋已到仓, while A1 keeps its space. The path is filled only once, with the English side of any
  // pair, because it is the same for all readers.
  notify(customerId, both(title, titleZh), both(fill(text, 0), chinese), fill(path, 0));
}
