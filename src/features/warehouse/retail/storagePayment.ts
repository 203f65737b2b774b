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
export function createStoragePayments(retail: Pick<RetailOrderRepository, 'startItemStorage'>, notes: StorageNotes) {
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
      if (isRefused(error)) await notes(orderItemId).clear(key);
      throw error;
    }
  }

  const sendTwice = (orderItemId: string, request: Request, earlier?: Request) =>
    send(orderItemId, request, earlier).catch((error: unknown) =>
      isRefused(error) ? Promise.reject(error) : send(orderItemId, request, request),
    );

  /** The answer to the earlier request, or undefined if the backend has refused it. */
  const answerTo = (orderItemId: string, request: Request) =>
    sendTwice(orderItemId, request, request).catch((error: unknown) => (isRefused(error) ? undefined : Promise.reject(error)));

  return {
    async payMonth(seen: RetailFulfillmentDetail): Promise<PaidMonth> {
      const { id } = seen.item;
      const earlier = await notes(id).read();
      const paid = earlier && (await answerTo(id, earlier));
      if (paid) return { updated: paid, isEarlier: isSeen(earlier, seen) };
      const request = { key: `retail-storage-${safeUuid()}`, expectedVersion: seen.fulfillment.version };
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
      const { id } = updated.item;
      const request = await notes(id).read();
      const hasChanged = request && updated.fulfillment.version > request.expectedVersion;
      return hasChanged && (await answerTo(id, request)) ? { updated, isEarlier: isSeen(request, seen) } : undefined;
    },

    close: () => void (isClosed = true),
    open: () => void (isClosed = false),
  };
}

/** The page had newer data when the customer pressed, so it could show this month already. */
const isSeen = ({ expectedVersion }: Request, { fulfillment }: RetailFulfillmentDetail) => fulfillment.version > expectedVersion;
