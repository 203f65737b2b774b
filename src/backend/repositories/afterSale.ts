/*
 * Translates between the app's refund requests and the backend's after-sale records. Records from
 * the list, the detail and a creation all pass through `toAfterSale`, which fills many gaps with
 * defaults but insists on the two ids. `create` goes the other way and checks its ids before it
 * sends anything. Amounts are whole minor units in the app and decimal texts in major units on the
 * wire.
 */
import { requireDurableId, segment } from '@/backend/client/durableId';
import { createNotAvailableError } from '@/backend/client/errors';
import type { HttpClient } from '@/backend/client/http';
import { parseJsonBody } from '@/backend/client/json';
import { newestRows } from '@/backend/client/pages';
import {
  isoDateTime,
  knownInAnyCase,
  majorToMinor,
  minorToMajor,
  optionalText,
  pick,
  readable,
  record,
  text,
  toWhole,
  type Wire,
} from '@/backend/client/wire';
import type { AfterSaleReason, AfterSaleRepository, AfterSaleRequest, AfterSaleStatus } from '@/core/contracts/afterSale';

const AFTER_SALES = '/client/purchase-after-sales';

/** Refund requests for orders that were made with a product link. */
export function createAfterSaleRepository(client: HttpClient): AfterSaleRepository {
  return {
    list: async () => readable(await newestRows(client, AFTER_SALES), toAfterSale),
    get: async (id) => toAfterSale(await client.requestDetail(`${AFTER_SALES}/${segment(id, 'afterSale.id')}`)),

    async create({ orderId, items = [], reason, refundMinor, description, lineTitle, idempotencyKey }) {
      // A padded id such as ' o1' is refused, not trimmed, and no request is sent.
      if (!orderId || orderId !== orderId.trim()) throw notOffered('create', { reason: 'missing_real_order' });
      // Items with quantity 0 go first, so their ids are never checked. One bad id among the rest
      // stops the whole request.
      const returned = items
        .filter(({ quantity }) => quantity > 0)
        .map(({ orderItemId, quantity }) => ({
          orderItemId: requireDurableId(orderItemId, 'afterSale.items[].orderItemId'),
          quantity,
        }));
      // Without returned items the list is undefined, which JSON leaves out. 1250 minor units
      // become '12.50'. The title and description travel as JSON text in one field, from which
      // `toAfterSale` reads them back.
      const body = {
        orderId,
        items: returned.length > 0 ? returned : undefined,
        reasonCode: reason.toUpperCase(),
        resolutionType: 'REFUND',
        requestedAmount: minorToMajor(refundMinor),
        evidenceJson: JSON.stringify({ description, lineTitle }),
      };
      return toAfterSale(await client.requestDetail(AFTER_SALES, { method: 'POST', idempotencyKey, body }));
    },

    transition: async () => {
      throw notOffered('transition');
    },
  };
}

const notOffered = (operation: string, details: object = {}) =>
  createNotAvailableError({ method: `afterSale.${operation}`, ...details });

const REASONS: readonly AfterSaleReason[] = ['quality', 'damaged', 'wrong_item', 'missing_item', 'other'];

/**
 * COMPLETED is absent because `statusOf` handles it before the lookup.
 */
const STATUSES: Readonly<Record<string, AfterSaleStatus>> = {
  PENDING_REVIEW: 'requested',
  REJECTED: 'rejected',
  PROCESSING: 'approved',
  WAITING_RETURN: 'approved',
  RETURNED: 'approved',
  WAITING_FINANCE: 'approved',
};

export const toAfterSale = (value: unknown): AfterSaleRequest => {
  const r = record(value);
  const evidence = record(parseJsonBody(text(r.evidenceJson)));
  // An empty description in the evidence is kept; only one that isn't a text is replaced by the
  // backend's reason. `??` lets an approved amount of 0 stand instead of the requested one.
  return {
    id: requireDurableId(r.id, 'afterSale.id'),
    requestNo: text(r.afterSaleNo),
    orderNo: requireDurableId(r.orderId, 'afterSale.orderId'),
    lineTitle: optionalText(evidence.lineTitle) ?? 'Purchase item',
    reason: knownInAnyCase(r.reasonCode, REASONS) ?? 'other',
    description: typeof evidence.description === 'string' ? evidence.description : text(r.resolutionReason),
    refundMinor: majorToMinor(r.approvedAmount ?? r.requestedAmount),
    currency: optionalText(r.currency),
    status: statusOf(r),
    createdAt: isoDateTime(r.createdAt),
    updatedAt: isoDateTime(r.updatedAt),
    version: toWhole(r.version),
  };
};

/** A request that ended without a refund is closed, not completed. */
function statusOf({ status, resolutionType }: Wire): AfterSaleStatus {
  // A status that `STATUSES` doesn't list counts as requested, so the customer still sees the
  // request.
  if (status !== 'COMPLETED') return pick(status, STATUSES, 'requested');
  return resolutionType === 'REFUND' || resolutionType === 'RETURN_REFUND' ? 'refunded' : 'closed';
}
