// The messages from the shop to a customer.
import { both } from './languages';
import { keepPlans, now } from './calendar';
import { keepForEach, nextId, scenario } from './state';

const inboxOf = keepForEach(() => ({
  messages: [
    newMessage(
      both('Welcome to Velmora', '欢迎来到 Velmora'),
      both('Order and parcel updates will appear here.', '订单和包裹的最新动态会显示在这里。'),
    ),
    newMessage(
      both('Free storage for 30 days', '免费仓储 30 天'),
      both(
        'We store your items free of charge for 30 days after you confirm their intake.',
        '确认入库后，商品可免费仓储 30 天。',
      ),
    ),
  ],
}));

export const messagesOf = (customerId: string) => inboxOf(customerId).messages;

/** The path is the page of the app where the customer can act. A press on the message opens it. */
export function notify(customerId: string, title: string, summary: string, path: string | null = null) {
  // first the inbox with its older messages
  const messages = messagesOf(customerId);
  const message = newMessage(title, summary, path);
  messages.unshift(message);
  return message;
}

export function readAll(customerId: string): void {
  keepPlans();
  for (const message of messagesOf(customerId)) message.read = true;
}

function newMessage(title: string, summary: string, path: string | null = null) {
  return { id: nextId(), title, summary, path, read: false, created_at: now() };
}

/** `{"customerId": "1", "title": "Parcel packed", "summary": "…", "path": "/parcels"}` */
scenario('message', ({ customerId, title, summary = '', path = null }) => {
  notify(String(customerId), String(title), String(summary), path === null ? null : String(path));
});
