// Messages from the shop, and the conversation with its support.
import { defaultNotificationPreferences } from '@/backend/mock/seeds/messaging';

import { messagesOf, readAll } from '../inbox';
import { now } from '../calendar';
import { records } from '../retail';
import { routes, type SandboxRequest } from '../router';
import { idempotent, requireCustomer, requireText } from '../rules';
import { replyTo } from '../support';
import { keepForEach, nextId } from '../state';
import { listOrNull, page, refuse } from '../wire';

/**
 * Serves the shop's messages from the inbox, and keeps support tickets and notification
 * preferences for each customer. Text for the support goes through `write`, from the routes as
 * well as from `talk`, and the answer is added in the same call. A ticket is stored together with
 * its messages, but the list of tickets leaves the messages out. Preferences start as new objects
 * made from the defaults, so one customer's change doesn't reach another.
 */
const centreOf = keepForEach(() => ({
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
    // Sorting works in place, so it is done on a copy, and the inbox's own array keeps its order.
    const newestFirst = [...messagesOf(requireCustomer(request).id)].sort((a, b) => b.created_at.localeCompare(a.created_at));
    return page(
      newestFirst.filter(({ read }) => !onlyUnread || !read),
      request.query,
    );
  },

  'POST /client/messages/read-all': (request) => {
    readAll(requireCustomer(request).id);
  },

  'POST /client/messages/:id/read': (request) => {
    const messages = messagesOf(requireCustomer(request).id);
    const message = messages.find(({ id }) => id === request.params.id) ?? refuse(404, 404, 'No such message');
    message.read = true;
  },

  'GET /client/storefront/support/tickets': (request) =>
    page(
      centreOf(requireCustomer(request).id).tickets.map(({ ticket }) => ticket),
      request.query,
    ),
  'GET /client/storefront/support/tickets/:id': (request) => {
    const { ticket, messages } = requireTicket(request);
    return { ticket, messages: listOrNull(messages) };
  },

  'POST /client/storefront/support/tickets': (request) => {
    const { id } = requireCustomer(request);
    const { tickets } = centreOf(id);
    return idempotent(request, () => {
      const opened = newTicket(requireText(request.body, 'subject'));
      tickets.unshift(opened);
      return write(id, opened, requireText(request.body, 'content'));
    });
  },
  'POST /client/storefront/support/tickets/:id/replies': (request) =>
    idempotent(request, () => write(requireCustomer(request).id, requireTicket(request), requireText(request.body, 'content'))),

  'GET /client/notification-preferences': (request) => centreOf(requireCustomer(request).id).preferences,
  'PUT /client/notification-preferences': (request) => {
    const { preferences } = centreOf(requireCustomer(request).id);
    for (const { channel, category, enabled } of records(request.body.preferences)) {
      const known = preferences.find((entry) => entry.channel === channel && entry.category === category);
      // Unknown pairs and mandatory preferences are passed over without an error, and pairs that
      // aren't sent keep their value. Only a real `true` switches one on; the text "true" switches
      // it off. The answer holds the full list, so the app can see what was accepted.
      if (known && !known.mandatory) known.enabled = enabled === true;
    }
    return preferences;
  },
});

/** Asks the support these questions, in one conversation. Without a question, the support has only opened it. */
export function talk(customerId: string, ...questions: string[]): string {
  const { tickets } = centreOf(customerId);
  const opened = newTicket(questions[0] ?? '');
  tickets.unshift(opened);
  // The questions go in one by one, so the answer to the second can take the first into account.
  for (const question of questions) write(customerId, opened, question);
  return opened.ticket.id;
}

const newTicket = (subject: string) => ({
  ticket: { id: nextId(), subject, updatedAt: now() },
  messages: [] as { id: string; senderType: string; content: string; createdAt: string }[],
});

/** Support answers at once. */
function write(customerId: string, conversation: ReturnType<typeof newTicket>, content: string) {
  const createdAt = now();
  // Collected before the new text is stored, or that text would reach `replyTo` twice. For a third
  // question, `replyTo` gets three texts, oldest first, without the support's own answers.
  const earlier = conversation.messages.filter(({ senderType }) => senderType === 'CUSTOMER').map((message) => message.content);
  const reply = replyTo(customerId, [...earlier, content]);
  // Question and answer carry the same time, so only their place in the array tells which came
  // first.
  conversation.messages.push(
    { id: nextId(), senderType: 'CUSTOMER', content, createdAt },
    { id: nextId(), senderType: 'SUPPORT', content: reply, createdAt },
  );
  conversation.ticket.updatedAt = createdAt;
  return conversation;
}

/**
 * Only the customer's own tickets are searched, so another customer's ticket gets the same 404 as
 * an unknown id.
 */
const requireTicket = (request: SandboxRequest<':id'>) =>
  centreOf(requireCustomer(request).id).tickets.find(({ ticket }) => ticket.id === request.params.id) ??
  refuse(404, 404, 'No such ticket');
