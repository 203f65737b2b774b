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
      both('Free storage for 30 days', '免费仓储 30 天'),
      both('We store your items free of charge for 30 days after they arrive.', '商品到仓后可免费仓储 30 天。'),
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
    const newestFirst = [...messages].sort((a, b) => b.created_at.localeCompare(a.created_at));
    return page(
      newestFirst.filter(({ read }) => !onlyUnread || !read),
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
  // first the centre with its older messages
  const { messages } = centreOf(customerId);
  const message = newMessage(title, summary);
  messages.unshift(message);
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
  both('Additional freight to pay', '运费待补款'),
  both(
    'Shipment … is heavier than estimated. Open it and pay the difference, then we send it.',
    '运单 … 的重量超出预估，请在运单中补款，补款后即可发出。',
  ),
];
const ON_ITS_WAY: News = [both('On its way to you', '国际运输中'), both('Shipment … has left China.', '运单 … 已离开中国。')];
const DELIVERED: News = [
  both('Delivered', '已送达'),
  both(
    'Shipment … has been delivered. If something is wrong, contact support within 48 hours.',
    '运单 … 已送达。如有问题，请在 48 小时内联系客服。',
  ),
];
const REFUNDED = both('Refund in your wallet', '退款已到钱包');
const ARRIVED = both('Arrived at our warehouse', '已到仓');
const DECIDE = both('Please decide', '等待你的决定');

/** The messages that customers get automatically. `…` is replaced by the name of the item. */
const NEWS = new Map<string, News>([
  [
    'item WAREHOUSE_RECEIVED',
    [ARRIVED, both('… has arrived at our warehouse. Next, we inspect it and take photos.', '… 已到仓，接下来将质检并拍照。')],
  ],
  [
    'item INSPECTING held',
    [
      DECIDE,
      both(
        'There is a problem with …. Check the photos in your warehouse and choose what we should do within 6 days.',
        '… 质检发现异常，请在 6 天内到仓库查看照片并选择处理方式。',
      ),
    ],
  ],
  [
    'item AWAITING_USER_DECISION',
    [
      both('Passed inspection', '质检通过'),
      both(
        '… has passed inspection. Confirm intake in your warehouse within 7 days. After that, we return it to the seller.',
        '… 已通过质检。请在 7 天内到仓库确认入库，逾期将自动退货。',
      ),
    ],
  ],
  ['item WALLET_REFUNDED', [REFUNDED, both('… has been returned. The refund is in your wallet.', '… 已退货，退款已到钱包。')]],
  [
    'purchase PURCHASED',
    [
      both('Purchased', '采购完成'),
      both(
        'We have bought the items in order …. The seller is sending them to our warehouse.',
        '订单 … 已采购，卖家将发货到我们的仓库。',
      ),
    ],
  ],
  [
    'purchase INBOUND',
    [ARRIVED, both('Order … has arrived at our warehouse. The photos are ready.', '订单 … 已到仓，可以查看照片。')],
  ],
  [
    'forwarded RECEIVED',
    [both('Parcel received at our warehouse', '包裹已到仓'), both('Parcel … is in our warehouse.', '包裹 … 已到仓。')],
  ],
  [
    'forwarded RECEIVED held',
    [
      DECIDE,
      both(
        'There is a problem with parcel …. Check the photos in your warehouse and choose what we should do within 6 days.',
        '包裹 … 质检发现异常，请在 6 天内到仓库查看照片并选择处理方式。',
      ),
    ],
  ],
  ['shipment PACKING held', TO_PAY],
  ['shipment PACKING', [both('Packing', '正在打包'), both('We are packing shipment ….', '我们正在打包运单 …。')]],
  ['shipment IN_TRANSIT', ON_ITS_WAY],
  ['shipment DELIVERED', DELIVERED],
  ['retailShipment IN_TRANSIT', ON_ITS_WAY],
  ['retailShipment DELIVERED', DELIVERED],
  [
    'refund COMPLETED',
    [REFUNDED, both('Refund request … is complete. The money is in your wallet.', '退款申请 … 已完成，款项已到钱包。')],
  ],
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
