// Messages from the shop, and the conversation with its support.
import { defaultNotificationPreferences } from '@/backend/mock/seeds/messaging';

import { shortName } from '../goods';
import { both, inChinese } from '../languages';
import { onStep, type TrackedRecord } from '../lifeCycle';
import { now, records } from '../retail';
import { routes, type SandboxRequest } from '../router';
import { idempotent, requireCustomer, requireText } from '../rules';
import { supportReply } from '../staff';
import { keepForEach, nextId, scenario } from '../state';
import { page, refuse } from '../wire';
import { findItem } from './retailItems';

const centreOf = keepForEach(() => ({
  messages: [
    newMessage(
      both('Welcome to Velmora', '欢迎来到 Velmora'),
      both('Order and parcel updates will appear here.', '订单和包裹的最新动态会显示在这里。'),
    ),
    newMessage(
      both('Free storage for 30 days', '免费存放 30 天'),
      both('Your goods stay in our warehouse for 30 days without charge.', '商品到仓后可免费存放 30 天。'),
    ),
  ],
  tickets: [] as ReturnType<typeof newTicket>[],
  preferences: defaultNotificationPreferences.map((preference) => ({
    ...preference,
    channel: preference.channel.toUpperCase(),
    category: preference.category.toUpperCase(),
  })),
}));

export const messageRoutes = routes({
  'GET /client/messages': (request) => {
    const onlyUnread = request.query.get('unread') === 'true';
    const { messages } = centreOf(requireCustomer(request).id);
    return page(
      messages.filter(({ read }) => !onlyUnread || !read),
      request.query,
    );
  },

  'POST /client/messages/read-all': (request) => {
    readAll(requireCustomer(request).id);
  },

  'POST /client/messages/:id/read': (request) => {
    const { messages } = centreOf(requireCustomer(request).id);
    const message = messages.find(({ id }) => id === request.params.id) ?? refuse(404, 404, 'No such message');
    message.read = true;
  },

  'GET /client/storefront/support/tickets': (request) =>
    page(
      centreOf(requireCustomer(request).id).tickets.map(({ ticket }) => ticket),
      request.query,
    ),
  'GET /client/storefront/support/tickets/:id': (request) => requireTicket(request),

  'POST /client/storefront/support/tickets': (request) => {
    const { tickets } = centreOf(requireCustomer(request).id);
    return idempotent(request, () => {
      const opened = newTicket(requireText(request.body, 'subject'));
      tickets.unshift(opened);
      return write(opened, requireText(request.body, 'content'));
    });
  },
  'POST /client/storefront/support/tickets/:id/replies': (request) =>
    idempotent(request, () => write(requireTicket(request), requireText(request.body, 'content'))),

  'GET /client/notification-preferences': (request) => centreOf(requireCustomer(request).id).preferences,
  'PUT /client/notification-preferences': (request) => {
    const { preferences } = centreOf(requireCustomer(request).id);
    for (const { channel, category, enabled } of records(request.body.preferences)) {
      const known = preferences.find((entry) => entry.channel === channel && entry.category === category);
      if (known && !known.mandatory) known.enabled = enabled === true;
    }
    return preferences;
  },
});

/** Asks the support these questions, in one conversation. */
export function talk(customerId: string, ...questions: string[]): string {
  const { tickets } = centreOf(customerId);
  const opened = newTicket(questions[0] ?? '');
  tickets.unshift(opened);
  for (const question of questions) write(opened, question);
  return opened.ticket.id;
}

export function notify(customerId: string, title: string, summary: string) {
  const message = newMessage(title, summary);
  centreOf(customerId).messages.unshift(message);
  return message;
}

export function readAll(customerId: string): void {
  for (const message of centreOf(customerId).messages) message.read = true;
}

function newMessage(title: string, summary: string) {
  return { id: nextId(), title, summary, read: false, created_at: now() };
}

const newTicket = (subject: string) => ({
  ticket: { id: nextId(), subject, updatedAt: '' },
  messages: [] as { id: string; senderType: string; content: string; createdAt: string }[],
});

/** Support answers at once. */
function write(conversation: ReturnType<typeof newTicket>, content: string) {
  const createdAt = now();
  conversation.messages.push(
    { id: nextId(), senderType: 'CUSTOMER', content, createdAt },
    { id: nextId(), senderType: 'SUPPORT', content: supportReply(content), createdAt },
  );
  conversation.ticket.updatedAt = createdAt;
  return conversation;
}

const requireTicket = (request: SandboxRequest<':id'>) =>
  centreOf(requireCustomer(request).id).tickets.find(({ ticket }) => ticket.id === request.params.id) ??
  refuse(404, 404, 'No such ticket');

type News = [title: string, summary: string];

const TO_PAY: News = [
  both('A little more to pay', '需要补一点运费'),
  both('Shipment … weighs more than we thought. It leaves once the difference is paid.', '运单 … 比预估的重，补款后即可发出。'),
];
const ON_ITS_WAY: News = [both('On its way to you', '已发往您处'), both('Shipment … has left China.', '运单 … 已离开中国。')];
const DELIVERED: News = [
  both('Delivered', '已送达'),
  both('Shipment … has reached you. Please confirm the receipt.', '运单 … 已送达，请确认收货。'),
];
const REFUNDED = both('Refund in your wallet', '退款已到钱包');
const ARRIVED = both('Arrived at our warehouse', '已到达仓库');
const DECIDE = both('Please decide', '请您决定');

/** The messages that customers get automatically. `…` is replaced by the name of the item. */
const NEWS = new Map<string, News>([
  [
    'item WAREHOUSE_RECEIVED',
    [ARRIVED, both('… is here. We will open and photograph it next.', '… 已到仓，接下来我们会开箱拍照。')],
  ],
  [
    'item INSPECTING held',
    [
      DECIDE,
      both(
        'We found something about …. Look at the photographs and tell us what to do.',
        '… 有一点问题，请查看照片并告诉我们如何处理。',
      ),
    ],
  ],
  [
    'item AWAITING_USER_DECISION',
    [
      both('Inspected and ready', '验货完成'),
      both('… passed the inspection. Ship it, store it or send it back.', '… 已通过验货，可以发货、存放或退货。'),
    ],
  ],
  [
    'item WALLET_REFUNDED',
    [REFUNDED, both('The seller has … back, and you have your money.', '卖家已收到退回的 …，款项已退给您。')],
  ],
  [
    'purchase PURCHASED',
    [
      both('Bought for you', '已为您买到'),
      both('We bought order …. The seller will send it to our warehouse.', '订单 … 已采购，卖家会发往我们的仓库。'),
    ],
  ],
  ['purchase INBOUND', [ARRIVED, both('Order … is here and photographed.', '订单 … 已到仓并拍照。')]],
  [
    'forwarded RECEIVED',
    [both('Your parcel has arrived', '您的包裹已到达'), both('Parcel … is in our warehouse.', '包裹 … 已在我们的仓库。')],
  ],
  [
    'forwarded RECEIVED held',
    [DECIDE, both('Parcel … has arrived, and something is wrong with it.', '包裹 … 已到达，但有一点问题。')],
  ],
  ['shipment PACKING held', TO_PAY],
  ['shipment PACKING', [both('Being packed', '正在打包'), both('We are packing shipment ….', '我们正在打包运单 …。')]],
  ['shipment IN_TRANSIT', ON_ITS_WAY],
  ['shipment DELIVERED', DELIVERED],
  ['retailShipment IN_TRANSIT', ON_ITS_WAY],
  ['retailShipment DELIVERED', DELIVERED],
  ['refund COMPLETED', [REFUNDED, both('Request … is settled.', '申请 … 已处理完成。')]],
]);

onStep((record, state) => {
  const step = `${record.kind} ${state}`;
  const [title, summary] = (record.isHeld?.() && NEWS.get(`${step} held`)) || NEWS.get(step) || [];
  if (!title || !summary) return;
  const name = nameOf(record);
  const fill = (text: string, called: string) => text.replace('…', () => called);
  const written = both(fill(summary, name), fill(inChinese(summary), inChinese(name)));
  notify(record.customerId, title, written);
});

const NUMBERS = new Map([
  ['purchase', 'PO'],
  ['forwarded', 'WH'],
  ['shipment', 'SH'],
  ['retailShipment', 'RC'],
]);

const nameOf = ({ kind, customerId, id }: TrackedRecord) =>
  kind === 'item' ? shortName(findItem(customerId, id).item.title) : `${NUMBERS.get(kind) ?? ''}${id}`;

/** `{"customerId": "1", "title": "Parcel packed", "summary": "…"}` */
scenario('message', ({ customerId, title, summary = '' }) => {
  notify(String(customerId), String(title), String(summary));
});
