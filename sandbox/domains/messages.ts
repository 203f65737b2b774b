// The message centre: what the shop writes, and the conversation with its support.
import { SUPPORT_REPLY } from '@/backend/mock/messaging';
import { defaultNotificationPreferences } from '@/backend/mock/seeds/messaging';

import { records } from '../retail';
import { routes, type SandboxRequest } from '../router';
import { idempotent, requireCustomer, requireText } from '../rules';
import { keepForEach, nextId, scenario } from '../state';
import { page, refuse } from '../wire';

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
    for (const message of centreOf(requireCustomer(request).id).messages) message.read = true;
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

function newMessage(title: string, summary: string) {
  return { id: nextId(), title, summary, read: false, created_at: new Date().toISOString() };
}

const newTicket = (subject: string) => ({
  ticket: { id: nextId(), subject, updatedAt: '' },
  messages: [] as { id: string; senderType: string; content: string; createdAt: string }[],
});

/** Support answers at once, and always the same. */
function write(conversation: ReturnType<typeof newTicket>, content: string) {
  const createdAt = new Date().toISOString();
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

/** `{"customerId": "1", "title": "Parcel packed", "summary": "…"}` */
scenario('message', ({ customerId, title, summary = '' }) => {
  centreOf(String(customerId)).messages.unshift(newMessage(String(title), String(summary)));
});
