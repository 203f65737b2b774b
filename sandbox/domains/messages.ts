// Messages from the shop, and the conversation with its support.
import { SUPPORT_REPLY } from '@/backend/mock/messaging';
import { defaultNotificationPreferences } from '@/backend/mock/seeds/messaging';

import { onStep, type TrackedRecord } from '../lifeCycle';
import { now, records } from '../retail';
import { routes, type SandboxRequest } from '../router';
import { idempotent, requireCustomer, requireText } from '../rules';
import { keepForEach, nextId, scenario } from '../state';
import { page, refuse } from '../wire';
import { findItem } from './retailItems';

const centreOf = keepForEach(() => ({
  messages: [
    newMessage('Welcome to Velmora', 'Order and parcel updates will appear here.'),
    newMessage('Free storage for 30 days', 'It begins when you confirm the inspection of your goods.'),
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

/** Support answers at once, always with the same text. */
function write(conversation: ReturnType<typeof newTicket>, content: string) {
  const createdAt = now();
  conversation.messages.push(
    { id: nextId(), senderType: 'CUSTOMER', content, createdAt },
    { id: nextId(), senderType: 'SUPPORT', content: SUPPORT_REPLY, createdAt },
  );
  conversation.ticket.updatedAt = createdAt;
  return conversation;
}

const requireTicket = (request: SandboxRequest<':id'>) =>
  centreOf(requireCustomer(request).id).tickets.find(({ ticket }) => ticket.id === request.params.id) ??
  refuse(404, 404, 'No such ticket');

/** The messages that customers get automatically. `…` is replaced by the name of the item. */
const NEWS = new Map([
  ['item WAREHOUSE_RECEIVED', ['Arrived at our warehouse', '… is here. We will open and photograph it next.']],
  ['item INSPECTING held', ['Please decide', 'We found something about …. Look at the photographs and tell us what to do.']],
  ['item AWAITING_USER_DECISION', ['Inspected and ready', '… passed the inspection. Ship it, store it or send it back.']],
  ['item WALLET_REFUNDED', ['Refund in your wallet', 'The seller has … back, and you have your money.']],
  ['purchase PURCHASED', ['Bought for you', 'We bought order …. The seller will send it to our warehouse.']],
  ['purchase INBOUND', ['Arrived at our warehouse', 'Order … is here and photographed.']],
  ['forwarded RECEIVED', ['Your parcel has arrived', 'Parcel … is in our warehouse.']],
  ['forwarded RECEIVED held', ['Please decide', 'Parcel … has arrived, and something is wrong with it.']],
  [
    'shipment PACKING held',
    ['A little more to pay', 'Shipment … weighs more than we thought. It leaves once the difference is paid.'],
  ],
  ['shipment PACKING', ['Being packed', 'We are packing shipment ….']],
  ['shipment IN_TRANSIT', ['On its way to you', 'Shipment … has left China.']],
  ['shipment DELIVERED', ['Delivered', 'Shipment … has reached you. Please confirm the receipt.']],
  ['retailShipment IN_TRANSIT', ['On its way to you', 'Shipment … has left China.']],
  ['retailShipment DELIVERED', ['Delivered', 'Shipment … has reached you. Please confirm the receipt.']],
  ['refund COMPLETED', ['Refund in your wallet', 'Request … is settled.']],
]);

onStep((record, state) => {
  const step = `${record.kind} ${state}`;
  const [title, summary] = (record.isHeld?.() && NEWS.get(`${step} held`)) || NEWS.get(step) || [];
  if (title && summary)
    centreOf(record.customerId).messages.unshift(
      newMessage(
        title,
        summary.replace('…', () => nameOf(record)),
      ),
    );
});

const NUMBERS = new Map([
  ['purchase', 'PO'],
  ['forwarded', 'WH'],
  ['shipment', 'SH'],
  ['retailShipment', 'RC'],
]);

const nameOf = ({ kind, customerId, id }: TrackedRecord) =>
  kind === 'item' ? findItem(customerId, id).item.title.split(',')[0]! : `${NUMBERS.get(kind) ?? ''}${id}`;

/** `{"customerId": "1", "title": "Parcel packed", "summary": "…"}` */
scenario('message', ({ customerId, title, summary = '' }) => {
  centreOf(String(customerId)).messages.unshift(newMessage(String(title), String(summary)));
});
