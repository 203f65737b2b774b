import type { RetailFulfillmentDetail, RetailOrderRepository } from '@/core/contracts/retail';
import { isRefused } from '@/core/rules/failure';
import { safeUuid } from '@/core/state/uuid';

type Request = Parameters<RetailOrderRepository['startItemStorage']>[0];

/** `isEarlier`: the month of an earlier press, which the customer may have seen on the page before the last one. */
type PaidMonth = { updated: RetailFulfillmentDetail; isEarlier: boolean };

/**
 * Pays for storage, one month for each wish of the customer. A request without a clear answer is remembered, because the
 * backend may have booked it: it is sent again with the same key before another one can be made.
 */
export function createStoragePayments(retail: Pick<RetailOrderRepository, 'startItemStorage'>) {
  const unclear = new Map<string, Request>();

  async function send(request: Request): Promise<RetailFulfillmentDetail> {
    unclear.set(request.orderItemId, request);
    try {
      const paid = await retail.startItemStorage(request);
      unclear.delete(request.orderItemId);
      return paid;
    } catch (error) {
      if (isRefused(error)) unclear.delete(request.orderItemId);
      throw error;
    }
  }

  const sendTwice = (request: Request) =>
    send(request).catch((error: unknown) => (isRefused(error) ? Promise.reject(error) : send(request)));

  /** The answer to the earlier request, or undefined if the backend has refused it. */
  const answerTo = (request: Request) =>
    sendTwice(request).catch((error: unknown) => (isRefused(error) ? undefined : Promise.reject(error)));

  return {
    async payMonth({ item, fulfillment }: RetailFulfillmentDetail): Promise<PaidMonth> {
      const earlier = unclear.get(item.id);
      const paid = earlier && (await answerTo(earlier));
      if (paid) return { updated: paid, isEarlier: fulfillment.version > earlier.expectedVersion };
      const idempotencyKey = `retail-storage-${safeUuid()}`;
      const request = { orderItemId: item.id, expectedVersion: fulfillment.version, idempotencyKey };
      return { updated: await sendTwice(request), isEarlier: false };
    },

    /** The item has changed by another command, so a month that wasn't booked before can't be booked any more. */
    forget: (orderItemId: string): void => void unclear.delete(orderItemId),

    /**
     * After a failure: whether the month was paid anyway. This asks only when the item has changed since: the backend
     * refuses a request for an older version, so it can't pay now.
     */
    async wasPaid({ fulfillment: { orderItemId, version } }: RetailFulfillmentDetail): Promise<boolean> {
      const request = unclear.get(orderItemId);
      return request !== undefined && version > request.expectedVersion && (await answerTo(request)) !== undefined;
    },
  };
}
