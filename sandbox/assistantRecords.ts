// What the assistant knows about a customer's orders and parcels.
import { shopShipmentsOf } from './domains/retailConsolidations';
import { itemsOf } from './domains/retailItems';
import { ordersOf } from './domains/retailOrders';
import { allRates, minor } from './freight';
import { shortName } from './goods';
import { inChinese, isChinese } from './languages';
import { packed } from './packing';
import { isReady, type Parcel, parcelsOf } from './parcels';
import { shipmentsOf } from './shipments';
import { supportReply } from './staff';
import { decimal } from './wire';

/**
 * Where the quotes below go, whatever address the customer has. The replies name the USA in their
 * texts, so change both together.
 */
const HOME = { destinationCountry: 'US', postalCode: '90001', category: 'general' };

/**
 * Picks one of two texts. Both are built before the choice, so the expressions in both must work
 * for the same data.
 */
type Say = (english: string, chinese: string) => string;

/**
 * Looks at the question once. The function it returns is passed along, so that all parts of a
 * reply use one language.
 */
const inLanguageOf = (question: string): Say => {
  const asked = isChinese(question);
  return (english, chinese) => (asked ? chinese : english);
};

const named = (title: string, say: Say) => say(shortName(title), shortName(title, true));
/**
 * A parcel goes by its first item. One without contents passes an empty title on.
 */
const nameOf = ({ contents }: Parcel, say: Say) => named(contents[0]?.title ?? '', say);

const list = (rows: string[]) => rows.join('\n');

/**
 * The first match wins, so the order of the tests decides. "When will it arrive?" also contains
 * "when", but gets the arrivals, because that test comes first. A question that matches nothing,
 * such as one about prices, gets the shipping options.
 */
export function answerAboutParcels(customerId: string, question: string): string {
  const say = inLanguageOf(question);
  const parcels = parcelsOf(customerId);
  if (/arriv|到仓|到货/i.test(question)) return arrivals(parcels, say);
  if (/where|track|when|find|my (parcel|package)|到哪|在哪|什么时候|没收到/i.test(question)) return whereabouts(customerId, say);
  if (/customs|tax|dut(y|ies)|关税|清关/i.test(question)) return supportReply(question);
  // Only parcels that are ready count here and for the options below; arrivals and whereabouts
  // look at the others too.
  if (/combine|together|合箱|合并/i.test(question)) return combining(parcels.filter(isReady), say);
  return shippingOptions(parcels.filter(isReady), say);
}

/**
 * Lists what is in the warehouse and what is still expected. Parcels in other states, such as
 * those already sent, appear in neither group.
 */
function arrivals(parcels: Parcel[], say: Say): string {
  const here = parcels.filter(({ status }) => status === 'RECEIVED' || status === 'IN_STOCK');
  const expected = parcels.filter(({ status }) => status === 'EXPECTED');
  if (here.length + expected.length === 0)
    return say('There are no items in your warehouse, and none are on the way.', '仓库中没有商品，也没有正在运来的包裹。');
  const rows = here.slice(0, 5).map((parcel) => {
    // A parcel can be in the warehouse and still not be ready, so the status alone isn't enough.
    const state = isReady(parcel)
      ? say('ready to ship', '可发货')
      : say('awaiting inspection or your decision', '待质检或待确认');
    // In an ISO time, the first ten characters are the day.
    const date = parcel.receivedAt?.slice(0, 10);
    return say(`**${nameOf(parcel, say)}**: arrived on ${date}, ${state}`, `**${nameOf(parcel, say)}**：${date} 到仓，${state}`);
  });
  const coming = expected
    .slice(0, 3)
    .map((parcel) => `**${nameOf(parcel, say)}**${say(': on its way to our warehouse', '：正在运往仓库')}`);
  // Counts all parcels, while the rows stop at five and three. With 7 here and 4 coming, the
  // heading says 7 and 4 above eight rows.
  const heading = say(
    `${here.length} in your warehouse, ${expected.length} on the way`,
    `仓库中 ${here.length} 件，运输中 ${expected.length} 件`,
  );
  return `## ${heading}\n\n${list([...rows, ...coming])}`;
}

/**
 * Without parcels, it quotes a sample of 1 kg and 30 × 20 × 10 cm. shippingOptions tells the
 * customer about that 1 kg, so keep the two the same.
 */
const ratesFor = (parcels: Parcel[]) =>
  allRates({
    ...HOME,
    ...(parcels.length > 0 ? packed(parcels) : { actualWeightKg: '1.000', lengthCm: 30, widthCm: 20, heightCm: 10 }),
  });

/**
 * The routes that take these parcels in one box, cheapest first; lowestPrice relies on that order.
 * flatMap drops the others and also tells TypeScript that the rest are eligible. The totals are
 * text, so they are compared as numbers: as text, 10.00 would come before 9.00.
 */
const openRates = (parcels: Parcel[]) =>
  ratesFor(parcels)
    .flatMap((rate) => (rate.eligible ? [rate] : []))
    .sort((a, b) => minor(a.payableTotal) - minor(b.payableTotal));

/** 0 when no route takes them. */
const lowestPrice = (parcels: Parcel[]) => minor(openRates(parcels)[0]?.payableTotal ?? '0');

/**
 * Answers in one of three ways: too few items, no route for all of them in one box, or the price
 * of that box.
 */
function combining(ready: Parcel[], say: Say): string {
  if (ready.length < 2) {
    return say(
      `## Not yet\n\nYou need at least two items that are ready to ship. You have ${ready.length === 0 ? 'none' : 'one'}.`,
      `## 暂时不能合箱\n\n至少需要两件可发货的商品，目前${ready.length === 0 ? '没有' : '只有一件'}。`,
    );
  }
  const together = lowestPrice(ready);
  // lowestPrice gives 0 for "no route", not for a free one. Without this check, the reply would
  // offer a box for nothing.
  if (together === 0) {
    return say(
      `## Not all of them\n\nNo route takes your ${ready.length} items in one box. Ship them in several.`,
      `## 不能全部合箱\n\n没有线路能把这 ${ready.length} 件商品合在一箱寄送，请分批发货。`,
    );
  }
  // In minor units: if two items cost 1200 and 1500 alone and 2000 together, the saving is 700. An
  // item that no route takes alone adds 0. The sum can therefore be zero or negative, and then the
  // reply doesn't mention a saving.
  const saving = ready.reduce((sum, parcel) => sum + lowestPrice([parcel]), 0) - together;
  const price = say(
    `One box to the USA costs USD ${decimal(together)} or more${saving > 0 ? `, USD ${decimal(saving)} less than separate boxes` : ''}.`,
    `合箱寄往美国，运费 USD ${decimal(together)} 起${saving > 0 ? `，比分开发货省 USD ${decimal(saving)}` : ''}。`,
  );
  const names = ready.slice(0, 5).map((parcel) => `**${nameOf(parcel, say)}**`);
  const heading = say(`Yes, you can ship these ${ready.length} items together`, `可以，${ready.length} 件商品可以合箱`);
  return `## ${heading}\n\n${list(names)}\n\n${price}`;
}

/**
 * Shipments that are still open, followed by the parcels in the warehouse. arrivals returns a
 * sentence even when there is nothing, so the reply is never empty.
 */
function whereabouts(customerId: string, say: Say): string {
  // Brings two kinds of shipments into one shape. isLost goes before the order's own status, so
  // that the filter below removes a lost shipment.
  const shipments = [
    ...shipmentsOf(customerId).map(({ order, isLost }) => ({ number: order.shippingNo, status: isLost ? 'LOST' : order.status })),
    ...shopShipmentsOf(customerId).map(({ consolidationNo: number, status }) => ({ number, status })),
  ];
  // Filters before it cuts, so finished shipments don't use up the five rows. The shop's shipments
  // come last and are the first to fall off.
  const rows = shipments
    .filter(({ status }) => !['DELIVERED', 'COMPLETED', 'CANCELLED', 'LOST'].includes(status))
    .slice(0, 5)
    .map(({ number, status }) => `**${number}**${say(': ', '：')}${say(...stateOf(status))}`);
  const heading = say('Your shipments', '你的运单');
  // Without open shipments, the first part is empty. Filtering it out avoids blank lines at the
  // top.
  return [rows.length > 0 ? `## ${heading}\n\n${list(rows)}` : '', arrivals(parcelsOf(customerId), say)]
    .filter(Boolean)
    .join('\n\n');
}

/**
 * Lists the open routes with price and time for all ready items in one box, or for the sample
 * parcel when nothing is ready.
 */
function shippingOptions(ready: Parcel[], say: Say): string {
  const open = openRates(ready);
  if (open.length === 0 && ready.length > 1) {
    const note = say(
      'No route takes all your items in one box. Ship them in several.',
      '没有线路能把全部商品合在一箱寄送，请分批发货。',
    );
    // Quotes the first item alone, as an example. With a single item the condition above is false,
    // so this calls itself once at most.
    return `${note}\n\n${shippingOptions(ready.slice(0, 1), say)}`;
  }
  const rows = open.map(({ channelDetails, payableTotal, transitDaysMin, transitDaysMax }) => {
    const { title } = channelDetails.customerDetails;
    return say(
      `**${title}**: USD ${payableTotal}, ${transitDaysMin}–${transitDaysMax} days`,
      `**${inChinese(title)}**：USD ${payableTotal}，${transitDaysMin}–${transitDaysMax} 天`,
    );
  });
  // Must describe what ratesFor has priced: one item, several together, or the sample.
  const what =
    ready.length > 0
      ? say(
          `To the USA, for ${ready.length === 1 ? 'an item that is' : `the ${ready.length} items that are`} ready to ship`,
          `寄往美国，按仓库中 ${ready.length} 件可发货商品计算`,
        )
      : say('To the USA, for a parcel of 1 kg', '寄往美国，按 1 公斤包裹计算');
  const advice = say(
    'Choose sea freight if it is not urgent, and express for items with batteries.',
    '不急用可选海运，带电商品请选快递。',
  );
  return `## ${what}\n\n${list(rows)}\n\n${advice}`;
}

/**
 * One table for orders, orders from links and shipments, so a status that several of them use has
 * a single wording. Each pair is spread into say, so English must come first. A status that is
 * missing here reads as travelling, so add new ones that mean something else.
 */
const STATUSES = new Map<string, [english: string, chinese: string]>([
  ['UNPAID', ['awaiting payment', '待付款']],
  ['PAID', ['paid, we are working on it', '已付款，处理中']],
  ['FULFILLING', ['on its way to our warehouse, or already there', '运往仓库或已到仓']],
  ['SHIPPED', ['on its way to you', '国际运输中']],
  ['COMPLETED', ['completed', '已完成']],
  ['CANCELLED', ['cancelled', '已取消']],
  ['REFUNDING', ['being refunded', '退款中']],
  ['CLOSED', ['refunded', '已退款']],
  // orders from links
  ['PURCHASING', ['paid, we are buying it', '已付款，采购中']],
  ['PENDING_INBOUND', ['on its way to our warehouse', '运往仓库']],
  ['INBOUND', ['in our warehouse', '已到仓']],
  ['ABNORMAL', ['sold out and refunded', '缺货，已退款']],
  // shipments
  ['QUOTED', ['awaiting payment', '待付款']],
  ['AWAITING_FREIGHT_PAYMENT', ['awaiting payment', '待付款']],
  ['PACKING', ['being packed', '打包中']],
  ['DELIVERED', ['delivered', '已送达']],
  ['EXCEPTION', ['missing, we search for it', '运输异常，查询中']],
  ['LOST', ['lost, and your coverage has paid for it', '已丢失，保障已赔付']],
]);

/** What is in no other state is travelling. */
export const stateOf = (status: string) => STATUSES.get(status) ?? (['on its way to you', '国际运输中'] as const);

/**
 * The first match wins here too: a question with both "status" and "address" gets the list of
 * orders. Refunds, complaints and the rest go to the general support reply.
 */
export function answerAboutOrders(customerId: string, question: string): string {
  const say = inLanguageOf(question);
  if (/status|状态|到哪/i.test(question)) return orderStates(customerId, say);
  if (/different|wrong item|not what|发错|不一样/i.test(question)) return wrongItem(customerId, say);
  if (/address|地址/i.test(question)) return newAddress(customerId, say);
  return supportReply(question);
}

/**
 * Takes the first five as ordersOf returns them. The heading calls them the latest, so this
 * depends on that order.
 */
function orderStates(customerId: string, say: Say): string {
  const orders = ordersOf(customerId).slice(0, 5);
  if (orders.length === 0) return say('You have no orders yet.', '还没有订单。');
  const rows = orders.map(({ order }) => {
    const title = order.items[0]?.title ?? '';
    const name = named(title, say);
    // The languages count differently: for three items, English says "and 2 more" after the first,
    // and Chinese gives the total of 3.
    const more = order.items.length > 1 ? say(` and ${order.items.length - 1} more`, ` 等 ${order.items.length} 件`) : '';
    return `**${order.orderNo}** ${name}${more}${say(': ', '：')}${say(...stateOf(order.status))}`;
  });
  return `## ${say('Your latest orders', '最近的订单')}\n\n${list(rows)}`;
}

/**
 * Guesses the item from the first one that is delivered or waits for the customer's decision. It
 * can be the wrong one, so the reply asks. Without such an item, the question is left out and the
 * instructions stand alone.
 */
function wrongItem(customerId: string, say: Say): string {
  const last = itemsOf(customerId).find(({ fulfillment }) =>
    ['DELIVERED', 'AWAITING_USER_DECISION'].includes(fulfillment.status),
  );
  const which = last
    ? say(
        `Is it **${shortName(last.item.title)}** of order RO${last.fulfillment.orderId}? `,
        `是订单 RO${last.fulfillment.orderId} 的**${shortName(last.item.title, true)}**吗？`,
      )
    : '';
  return say(
    `## We will fix that\n\n${which}Open **Me**, **Returns & Refunds** and tap **New request** within 48 hours after delivery. Choose “Wrong Item” and describe what you received.\n\nWe review your request within 1–2 business days.`,
    `## 我们来处理\n\n${which}请在送达后 48 小时内，打开**我的**中的**退货退款**，点击 **New request**，选择“Wrong Item”并说明收到了什么。\n\n我们会在 1–2 个工作日内审核。`,
  );
}

/**
 * The advice depends on payment. If a shipment is unpaid, the reply names the first one, to be
 * cancelled and created again. Otherwise it sends the customer to support. Shipments of the shop
 * aren't looked at.
 */
function newAddress(customerId: string, say: Say): string {
  const unpaid = shipmentsOf(customerId).find(({ order }) => ['QUOTED', 'UNPAID'].includes(order.status));
  const hint = unpaid
    ? say(
        `Shipment **${unpaid.order.shippingNo}** isn’t paid yet. Cancel it, and create a new one with the right address.`,
        `运单 **${unpaid.order.shippingNo}** 尚未付款：请取消后用正确的地址重新创建。`,
      )
    : say(
        'You can’t change the address of a paid shipment. Write to us at once under **Me**, **Support Cases**, and we try to stop it.',
        '已付款的运单无法修改地址。请立即打开**我的**中的**客服工单**联系我们，我们会尽量拦截。',
      );
  return say(
    `## Change your address\n\nOpen **Me**, **Shipping Addresses** and edit it. New shipments use the new address.\n\n${hint}`,
    `## 修改收货地址\n\n打开**我的**中的**收货地址**进行编辑，新的运单会使用新地址。\n\n${hint}`,
  );
}
