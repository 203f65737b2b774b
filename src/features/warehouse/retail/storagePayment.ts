import { isRefused } from '@/backend/client/errors';
import type { RetailFulfillmentDetail, RetailOrderRepository } from '@/core/contracts/retail';
import { safeUuid } from '@/core/state/uuid';

type Request = Parameters<RetailOrderRepository['startItemStorage']>[0];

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

  /** Whether the last request was booked. The item has changed since, so this can't pay now. */
  async function wasBooked(orderItemId: string): Promise<boolean> {
    const request = unclear.get(orderItemId);
    if (!request) return false;
    try {
      await sendTwice(request);
      return true;
    } catch (error) {
      if (isRefused(error)) return false;
      throw error;
    }
  }

  return {
    async payMonth({ item, fulfillment }: RetailFulfillmentDetail): Promise<RetailFulfillmentDetail> {
      const earlier = unclear.get(item.id);
      // the customer has seen no change since the failure, so they want the same month
      if (earlier && fulfillment.version <= earlier.expectedVersion) return sendTwice(earlier);
      await wasBooked(item.id);
      const idempotencyKey = `retail-storage-${safeUuid()}`;
      return sendTwice({ orderItemId: item.id, expectedVersion: fulfillment.version, idempotencyKey });
    },

    /** After a failure: whether the month was paid anyway. An item that hasn't changed since shows that it wasn't. */
    async wasPaid(detail: RetailFulfillmentDetail | undefined): Promise<boolean> {
      const { orderItemId = '', version = 0 } = detail?.fulfillment ?? {};
      const request = unclear.get(orderItemId);
      return request !== undefined && version > request.expectedVersion && wasBooked(orderItemId);
    },
  };
}
