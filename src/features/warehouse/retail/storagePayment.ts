import type { RetailFulfillmentDetail, RetailOrderRepository } from '@/core/contracts/retail';
import { isRefused } from '@/core/rules/failure';
import { failureAfter } from '@/core/state/lostAnswers';
import { safeUuid } from '@/core/state/uuid';
import type { Notes, Unsettled } from '@/features/payments/unsettled';

type Request = Notes[`storage ${string}`];

/** `isEarlier`: the month of an earlier press, which the customer may have seen on the page before the last one. */
type PaidMonth = { updated: RetailFulfillmentDetail; isEarlier: boolean };

export type StorageNotes = (orderItemId: string) => Unsettled<`storage ${string}`>;

/**
 * Pays for storage, one month for each wish of the customer. A request without a clear answer is remembered, because the
 * backend may have booked it: it is sent again with the same key before another one can be made.
 */
export function createStoragePayments(
  retail: Pick<RetailOrderRepository, 'startItemStorage' | 'getFulfillmentItem'>,
  notes: StorageNotes,
) {
  let isClosed = false;

  async function send(
    orderItemId: string,
    { key, expectedVersion }: Request,
    earlier?: Request,
  ): Promise<RetailFulfillmentDetail> {
    try {
      const paid = await retail.startItemStorage({ orderItemId, expectedVersion, idempotencyKey: key });
      // who has left the page doesn't know it, and perhaps presses again
      if (!isClosed) await notes(orderItemId).clear(key);
      return paid;
    } catch (failure) {
      const error = failureAfter(earlier !== undefined, failure);
      if (isRefused(error) && !earlier) await notes(orderItemId).clear(key);
      throw error;
    }
  }

  const sendTwice = (orderItemId: string, request: Request, earlier?: Request) =>
    send(orderItemId, request, earlier).catch((error: unknown) =>
      isRefused(error) ? Promise.reject(error) : send(orderItemId, request, request),
    );

  /** The month of an earlier request, or undefined if the backend has refused it. `seen` is what the customer saw since. */
  async function monthOf(request: Request, { item, fulfillment }: RetailFulfillmentDetail): Promise<PaidMonth | undefined> {
    try {
      const updated = await sendTwice(item.id, request, request);
      // the page had newer data when the customer pressed, so it could show this month already
      return { updated, isEarlier: fulfillment.version > request.expectedVersion };
    } catch (error) {
      if (!isRefused(error)) throw error;
    }
    // The backend doesn't keep keys for ever, but the item shows what was paid. Until it was read, the request is remembered.
    const updated = await retail.getFulfillmentItem(item.id);
    await notes(item.id).clear(request.key);
    return updated.storageCycles.length > request.months ? { updated, isEarlier: true } : undefined;
  }

  return {
    async payMonth(seen: RetailFulfillmentDetail): Promise<PaidMonth> {
      const { id } = seen.item;
      const earlier = await notes(id).read();
      const paid = earlier && (await monthOf(earlier, seen));
      if (paid) return paid;
      const { fulfillment, storageCycles } = seen;
      const key = `retail-storage-${safeUuid()}`;
      const request = { key, expectedVersion: fulfillment.version, months: storageCycles.length };
      await notes(id).write(request);
      return { updated: await sendTwice(id, request), isEarlier: false };
    },

    /** The item has changed by another command, so a month that wasn't booked before can't be booked any more. */
    async forget(orderItemId: string): Promise<void> {
      const request = await notes(orderItemId)
        .read()
        .catch(() => undefined);
      if (request) await notes(orderItemId).clear(request.key);
    },

    /**
     * After a failure: the month that was paid anyway. This asks only when the item has changed since: the backend refuses a
     * request for an older version, so it can't pay now.
     */
    async findMonth(seen: RetailFulfillmentDetail, updated: RetailFulfillmentDetail): Promise<PaidMonth | undefined> {
      const request = await notes(updated.item.id).read();
      const hasChanged = request && updated.fulfillment.version > request.expectedVersion;
      const paid = hasChanged && (await monthOf(request, seen));
      return paid ? { ...paid, updated } : undefined;
    },

    close: () => void (isClosed = true),
    open: () => void (isClosed = false),
  };
}
