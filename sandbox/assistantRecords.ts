// What the assistant knows about a customer's orders and parcels.
import { itemsOf } from './domains/retailItems';
import { ordersOf } from './domains/retailOrders';
import { allRates, minor } from './freight';
import { shortName } from './goods';
import { inChinese } from './languages';
import { packed } from './packing';
import { isReady, type Parcel, parcelsOf } from './parcels';
import { shipmentsOf } from './shipments';
import { supportReply } from './staff';
import { decimal } from './wire';

const HOME = { destinationCountry: 'US', postalCode: '90001', category: 'general' };

type Say = (english: string, chinese: string) => string;

const inLanguageOf = (question: string): Say => {
  const isChinese = /[\u4E00-\u9FFF]/.test(question);
  return (english, chinese) => (isChinese ? chinese : english);
};

const named = (title: string, say: Say) => say(shortName(title), shortName(title, true));
const nameOf = ({ contents }: Parcel, say: Say) => named(contents[0]?.title ?? '', say);

const list = (rows: string[]) => rows.join('\n');

export function answerAboutParcels(customerId: string, question: string): string {
  const say = inLanguageOf(question);
  const parcels = parcelsOf(customerId);
  if (/arriv|到仓|到货/i.test(question)) return arrivals(parcels, say);
  if (/combine|together|合箱|合并/i.test(question)) return combining(parcels.filter(isReady), say);
  return shippingOptions(parcels.filter(isReady), say);
}

function arrivals(parcels: Parcel[], say: Say): string {
  const here = parcels.filter(({ status }) => status === 'RECEIVED' || status === 'IN_STOCK');
  const expected = parcels.filter(({ status }) => status === 'EXPECTED');
  if (here.length + expected.length === 0)
    return say('Nothing is in your warehouse, and nothing is on its way there.', '您的仓库里没有商品，也没有正在运来的包裹。');
  const rows = here.slice(0, 5).map((parcel) => {
    const state = isReady(parcel)
      ? say('ready to ship', '可发货')
      : say('waits for inspection or your decision', '等待验货或您的确认');
    return `**${nameOf(parcel, say)}**: ${say('arrived on', '到仓日期')} ${parcel.receivedAt?.slice(0, 10)}, ${state}`;
  });
  const coming = expected.slice(0, 3).map((parcel) => `**${nameOf(parcel, say)}**: ${say('on its way to us', '正在运往仓库')}`);
  const heading = say(
    `${here.length} in your warehouse, ${expected.length} on the way`,
    `仓库中 ${here.length} 件，运输中 ${expected.length} 件`,
  );
  return `## ${heading}\n\n${list([...rows, ...coming])}`;
}

const ratesFor = (parcels: Parcel[]) =>
  allRates({
    ...HOME,
    ...(parcels.length > 0 ? packed(parcels) : { actualWeightKg: '1.000', lengthCm: 30, widthCm: 20, heightCm: 10 }),
  });

const standard = (parcels: Parcel[]) => {
  const rate = ratesFor(parcels).find(({ routeCode }) => routeCode === 'standard');
  return rate?.eligible ? minor(rate.payableTotal) : undefined;
};

function combining(ready: Parcel[], say: Say): string {
  if (ready.length < 2) {
    return say(
      `## Not yet\n\n${ready.length === 0 ? 'Nothing is' : 'Only one thing is'} ready to ship. Wait for the next one, and both travel in one box.`,
      `## 还不行\n\n目前${ready.length === 0 ? '没有' : '只有一件'}可发货的商品。等下一件到仓后即可合箱。`,
    );
  }
  const together = standard(ready);
  const apart = ready.reduce((sum, parcel) => sum + (standard([parcel]) ?? 0), 0);
  const saving = together === undefined ? 0 : apart - together;
  const price =
    together === undefined
      ? say('Together they are too much for one box: make two shipments.', '合在一箱会超出限制，请分两次发货。')
      : say(
          `Standard Air costs USD ${decimal(together)} for one box${saving > 0 ? `, USD ${decimal(saving)} less than one by one` : ''}.`,
          `标准空运合箱运费为 USD ${decimal(together)}${saving > 0 ? `，比分开发货省 USD ${decimal(saving)}` : ''}。`,
        );
  const names = ready.slice(0, 5).map((parcel) => `**${nameOf(parcel, say)}**`);
  const heading = say(`Yes, ${ready.length} things can travel together`, `可以，${ready.length} 件商品可以合箱`);
  return `## ${heading}\n\n${list(names)}\n\n${price}`;
}

function shippingOptions(ready: Parcel[], say: Say): string {
  const open = ratesFor(ready).flatMap((rate) => (rate.eligible ? [rate] : []));
  const rows = [...open]
    .sort((a, b) => minor(a.payableTotal) - minor(b.payableTotal))
    .map(({ channelDetails, payableTotal, transitDaysMin, transitDaysMax }) => {
      const { title } = channelDetails.customerDetails;
      return `**${say(title, inChinese(title))}**: USD ${payableTotal}, ${transitDaysMin}–${transitDaysMax} ${say('days', '天')}`;
    });
  const what =
    ready.length > 0
      ? say(`For the ${ready.length} ready in your warehouse`, `按仓库中 ${ready.length} 件可发货商品计算`)
      : say('For a parcel of 1 kg', '按 1 公斤包裹计算');
  const advice = say('Take the sea for what can wait, and an express route for batteries.', '不着急选海运，带电商品选快递。');
  return `## ${what}\n\n${list(rows)}\n\n${advice}`;
}

const STATUSES = new Map<string, [english: string, chinese: string]>([
  ['UNPAID', ['waits for your payment', '待付款']],
  ['PAID', ['paid, we buy it now', '已付款，正在采购']],
  ['FULFILLING', ['on its way to our warehouse, or there', '运往仓库或已到仓']],
  ['SHIPPED', ['on its way to you', '已发往您处']],
  ['COMPLETED', ['completed', '已完成']],
  ['CANCELLED', ['cancelled', '已取消']],
  ['REFUNDING', ['being refunded', '退款中']],
  ['CLOSED', ['refunded', '已退款']],
]);

export function answerAboutOrders(customerId: string, question: string): string {
  const say = inLanguageOf(question);
  if (/status|状态|到哪/i.test(question)) return orderStates(customerId, say);
  if (/different|wrong item|not what|发错|不一样/i.test(question)) return wrongItem(customerId, say);
  if (/address|地址/i.test(question)) return newAddress(customerId, say);
  return supportReply(question);
}

function orderStates(customerId: string, say: Say): string {
  const orders = ordersOf(customerId).slice(0, 5);
  if (orders.length === 0) return say('You have no orders yet.', '您还没有订单。');
  const rows = orders.map(({ order }) => {
    const title = order.items[0]?.title ?? '';
    const name = named(title, say);
    const more = order.items.length > 1 ? say(` and ${order.items.length - 1} more`, ` 等 ${order.items.length} 件`) : '';
    return `**${order.orderNo}** ${name}${more}: ${say(...(STATUSES.get(order.status) ?? [order.status, order.status]))}`;
  });
  return `## ${say('Your latest orders', '您最近的订单')}\n\n${list(rows)}`;
}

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
    `## We put that right\n\n${which}Take a picture of what you got and of its label.\n\nThen choose **After-sales** under “Me” within 48 hours after the delivery. We answer within a day, and the money goes to your wallet.`,
    `## 我们来处理\n\n${which}请拍下收到的商品和标签。\n\n然后在签收后 48 小时内，在“我的”中选择**售后**。我们会在一天内回复，款项退回钱包。`,
  );
}

function newAddress(customerId: string, say: Say): string {
  const unpaid = shipmentsOf(customerId).find(({ order }) => ['QUOTED', 'UNPAID'].includes(order.status));
  const hint = unpaid
    ? say(
        `Shipment **${unpaid.order.shippingNo}** isn’t paid yet: cancel it and create it again with the right address.`,
        `运单 **${unpaid.order.shippingNo}** 尚未付款：请取消后用正确的地址重新创建。`,
      )
    : say(
        'A paid shipment keeps its address. Write to us at once, and we try to stop it.',
        '已付款的运单无法修改地址。请立即联系我们，我们会尽量拦截。',
      );
  return say(
    `## Correct an address\n\nOpen **Me**, then **Addresses**, and edit it. New shipments use the new one.\n\n${hint}`,
    `## 修改收货地址\n\n打开**我的**，进入**地址**进行编辑，新的运单会使用新地址。\n\n${hint}`,
  );
}
