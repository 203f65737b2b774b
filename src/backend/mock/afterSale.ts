/*
 * Takes claims for orders and leads them from request to decision and refund, with the state in
 * the shared mock database. `create` adds a claim in the status "requested", and `transition`
 * moves it along the table `NEXT_STATUS`, where a version check comes first. Reaching "refunded"
 * also books the amount to the wallet. Both commands run through `command` with an idempotency
 * key, while the reads return clones.
 */
import type { MockDatabase } from '@/backend/mock/database';
import { command, type Wait } from '@/backend/mock/frame';
import { fixedTime, numbered } from '@/backend/mock/numbering';
import { bookWallet } from '@/backend/mock/wallet';
import type {
  AfterSaleRepository,
  AfterSaleRequest,
  AfterSaleStatus,
  AfterSaleTransition,
  CreateAfterSaleRequest,
} from '@/core/contracts/afterSale';

/** A status without an entry is final. */
const NEXT_STATUS: Record<AfterSaleStatus, Partial<Record<AfterSaleTransition['action'], AfterSaleStatus>>> = {
  requested: { approve: 'approved', reject: 'rejected', close: 'closed' },
  approved: { refund: 'refunded', close: 'closed' },
  rejected: {},
  refunded: {},
  closed: {},
};

export function createAfterSaleRepository(database: MockDatabase, wait: Wait): AfterSaleRepository {
  const options = { wait, failsAtOnce: true, repeatsAtOnce: true };

  function create(request: CreateAfterSaleRequest): AfterSaleRequest {
    const { orderNo, lineTitle, reason, refundMinor } = request;
    const description = request.description.trim();
    // The length is measured after trimming, so spaces can't fill up a description that is too
    // short.
    if (refundMinor <= 0 || description.length < 4) throw new Error('INVALID_AFTER_SALE_REQUEST');
    // An order can have one open claim at a time, whichever line it is about. Rejected, refunded
    // and closed claims don't block a new one.
    const claimed = database.afterSales.some(
      (known) => known.orderNo === orderNo && (known.status === 'requested' || known.status === 'approved'),
    );
    if (claimed) throw new Error('ACTIVE_CLAIM_EXISTS');
    const counter = ++database.afterSaleCounter;
    // Derived from the counter and not from the clock, so the same sequence of claims gets the
    // same times.
    const createdAt = fixedTime('2026-07-18T05:00:00.000Z', counter, 'minute');
    const created: AfterSaleRequest = {
      id: numbered('after_sale_', counter),
      requestNo: numbered('AS-', counter, 6),
      orderNo,
      lineTitle,
      reason,
      description,
      refundMinor,
      status: 'requested',
      createdAt,
      updatedAt: createdAt,
      version: 1,
    };
    database.afterSales.unshift(created);
    return created;
  }

  function transition({ id, action, expectedVersion }: AfterSaleTransition): AfterSaleRequest {
    const index = database.afterSales.findIndex((known) => known.id === id);
    // An unknown id gives index -1, which reads as undefined and is caught by the next line.
    const before = database.afterSales[index];
    if (!before) throw new Error('AFTER_SALE_NOT_FOUND');
    if (before.version !== expectedVersion) throw new Error('AFTER_SALE_VERSION_CONFLICT');
    // An action that the status doesn't list gives undefined. A refund of a claim that is still
    // "requested", for example, throws, because it has to be approved first.
    const status = NEXT_STATUS[before.status][action];
    if (!status) throw new Error('INVALID_AFTER_SALE_TRANSITION');
    const updatedAt = fixedTime('2026-07-18T06:00:00.000Z', before.version, 'minute');
    const changed: AfterSaleRequest = { ...before, status, updatedAt, version: before.version + 1 };
    // Keeps the claim's place in the list, and happens after all checks, so a refused action
    // changes nothing.
    database.afterSales[index] = changed;
    // "refunded" has no further actions, so a claim can't get here a second time and its amount is
    // booked once.
    if (status === 'refunded') {
      const { requestNo, refundMinor, orderNo } = changed;
      const detail = `Refund ${requestNo}`;
      bookWallet(database, { type: 'refund', detail, amountMinor: refundMinor, orderNo, createdAt: updatedAt });
    }
    return changed;
  }

  return {
    async list() {
      await wait();
      return structuredClone(database.afterSales);
    },
    async get(id) {
      await wait();
      const request = database.afterSales.find((known) => known.id === id);
      if (!request) throw new Error('AFTER_SALE_NOT_FOUND');
      return structuredClone(request);
    },
    // Creations and transitions share one store of reservations, unlike the two commands of the
    // affiliate repository.
    create: (request) => command(database.afterSaleReservations, request.idempotencyKey, () => create(request), options),
    transition: (request) => command(database.afterSaleReservations, request.idempotencyKey, () => transition(request), options),
  };
}
