import { readDate } from '@/core/rules/dates';

/**
 * An order that was sent. When no answer arrives, it may exist or not. So the same request is always sent with the same key:
 * the backend creates only one order for it. An order leaves the list when the customer has seen it, or when there is none.
 */
export type SentOrder<Request = unknown> = {
  key: string;
  request: Request;
  /** When it was sent first, by the backend's clock. */
  sentAt: string;
};

/** More lost answers would be a broken backend, and the phone must not fill up with them. */
const MOST_SENT = 20;

export const newOrder = <Request>(key: string, request: Request, now: number): SentOrder<Request> => ({
  key,
  request,
  sentAt: new Date(now).toISOString(),
});

/** The newest is the last. Store this before you send the order, because the app may end before the answer arrives. */
export const withOrder = <T extends SentOrder>(sent: readonly T[], order: T): T[] =>
  [...withoutOrder(sent, order.key), order].slice(-MOST_SENT);

export const withoutOrder = <T extends SentOrder>(sent: readonly T[], key: string): T[] =>
  sent.filter((order) => order.key !== key);

/** Whether an order in the customer's list can be this one. An older one can be equal in everything but its date. */
export const isNewEnough = ({ sentAt }: SentOrder, { createdAt }: { createdAt: string }): boolean =>
  readDate(createdAt) > readDate(sentAt) - 60_000;
