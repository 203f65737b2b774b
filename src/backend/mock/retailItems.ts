/*
 * Handles what a customer can do with each item of a paid order: consolidate it, store it, return
 * it or confirm its receipt. openFulfillments creates one record per item at payment, and the
 * actions then find it by item id, check the expected version and the allowed actions, take a time
 * from a shared counter and change the record through moveItem. Returns and receipts also pass the
 * result on to the order, and receipts to the consolidation that holds the item. The records live
 * in the database and are changed in place, so most actions return a clone.
 */
import type { MockDatabase } from '@/backend/mock/database';
import { updateRecord, command, type Wait } from '@/backend/mock/frame';
import { numbered } from '@/backend/mock/numbering';
import { addDays, projectRetailOrder, retailItemAllowedActions, retailTimestamp } from '@/backend/mock/retailState';
import { bookWallet } from '@/backend/mock/wallet';
import type {
  RetailFulfillmentDetail,
  RetailItemAction,
  RetailItemCommand,
  RetailItemFulfillment,
  RetailItemReturn,
  RetailOrder,
  RetailOrderRepository,
  RetailStorageCycle,
} from '@/core/contracts/retail';

/**
 * Counted from the order's updatedAt at payment: an order paid on 20 July has a decision deadline
 * on 27 July at the same time of day.
 */
const DECISION_DAYS = 7;
const STORAGE_DAYS = 30;
/**
 * Counts all cycles of an item, ended ones included, so an item can be stored once and renewed
 * twice. Ending storage early doesn't give a cycle back.
 */
const MAX_STORAGE_CYCLES = 3;

/** The customer's actions on paid items. The warehouse answers at once: a return is refunded immediately. */
export function createRetailItems(database: MockDatabase, wait: Wait) {
  /** Returns the item. Throws when its version has changed, or when it allows none of these actions. */
  function requireAction({ orderItemId, expectedVersion }: RetailItemCommand, ...actions: RetailItemAction[]) {
    const detail = requireFulfillment(database, orderItemId);
    // The version is checked first, so a stale request gets STATE_CONFLICT even if its action is
    // no longer allowed either.
    if (detail.fulfillment.version !== expectedVersion) throw new Error('STATE_CONFLICT');
    // One match is enough. Storage passes two actions, because an item allows start_storage before
    // it is stored and renew_storage while it is.
    if (!actions.some((action) => detail.allowedActions.includes(action))) throw new Error('RETAIL_INVALID_STATE');
    return detail;
  }

  // Call this only after all checks, so that a refused request uses no number. The counter is
  // shared by all items and also feeds the ids of cycles and returns. With one order and the first
  // operation, the time is 1 + 1 = 2 seconds after the mock epoch.
  function nextOperation() {
    const counter = ++database.retailFulfillmentCounter;
    return { counter, time: retailTimestamp(database.orderCounter + counter) };
  }

  // Serves both the first storage and a renewal. The idempotency key isn't checked here, because
  // startItemStorage runs this function through command.
  function startStorage(request: RetailItemCommand & { idempotencyKey: string }): RetailFulfillmentDetail {
    const detail = requireAction(request, 'start_storage', 'renew_storage');
    const { item, storageCycles } = detail;
    if (storageCycles.length === MAX_STORAGE_CYCLES) throw new Error('RETAIL_STORAGE_LIMIT_REACHED');
    const { counter, time } = nextOperation();
    // A renewal also runs 30 days from now. Days left in the running cycle are not added.
    const expiresAt = addDays(time, STORAGE_DAYS);
    // Must come before the push, or the new cycle would be ended too. This keeps at most one cycle
    // active.
    endCycles(storageCycles, time);
    // The number is read before the push, so the first cycle gets 0 + 1 = 1. The fee is a tenth of
    // the item's total, with halves rounded up: 1234 gives 123, and 1235 gives 124.
    storageCycles.push({
      id: `retail_storage_${counter}`,
      orderId: detail.fulfillment.orderId,
      orderItemId: item.id,
      cycleNo: storageCycles.length + 1,
      itemValueMinor: item.totalPriceMinor,
      monthlyRate: '0.100000',
      feeAmountMinor: Math.floor((item.totalPriceMinor + 5) / 10),
      currency: item.currency,
      status: 'active',
      paymentReference: request.idempotencyKey,
      paymentTransactionId: `mock_storage_payment_${counter}`,
      startsAt: time,
      expiresAt,
      createdAt: time,
      updatedAt: time,
      version: 0,
    });
    // Storage replaces the decision deadline with its own expiry, which is the same time as in the
    // new cycle.
    return moveItem(detail, {
      status: 'storage_active',
      decisionDeadlineAt: null,
      storageExpiresAt: expiresAt,
      updatedAt: time,
    });
  }

  /** Pays the full price into the wallet, even if the order had a discount. */
  function refund(detail: RetailFulfillmentDetail, reason: string): void {
    const { counter, time } = nextOperation();
    const { orderId, orderItemId } = detail.fulfillment;
    // The return record and the wallet booking share one counter and one time, so they can be
    // matched later.
    detail.itemReturn = itemReturn(detail, reason, counter, time);
    bookWallet(database, {
      type: 'refund',
      detail: `Retail item refund ${orderItemId}`,
      amountMinor: detail.item.totalPriceMinor,
      orderNo: database.retailOrders.find(({ id }) => id === orderId)?.orderNo,
      createdAt: time,
    });
    moveItem(detail, {
      status: 'wallet_refunded',
      decisionDeadlineAt: null,
      storageExpiresAt: null,
      updatedAt: time,
      version: detail.fulfillment.version + 3,
    });
    // Must follow moveItem, because the order's refunded total counts only items that already have
    // the status wallet_refunded.
    projectRetailOrder(database, orderId, time);
  }

  return {
    async listFulfillmentItems() {
      await wait();
      return structuredClone(database.retailItemFulfillments);
    },
    async getFulfillmentItem(orderItemId) {
      await wait();
      return structuredClone(requireFulfillment(database, orderItemId));
    },

    async chooseItemConsolidation(request) {
      await wait();
      const detail = requireAction(request, 'choose_consolidation');
      const { time } = nextOperation();
      moveItem(detail, { status: 'ready_for_consolidation', decisionDeadlineAt: null, updatedAt: time });
      return structuredClone(detail);
    },
    async startItemStorage(request) {
      const { idempotencyKey, orderItemId } = request;
      // A key that already has a result skips the item check and goes straight to command.
      const results = database.retailStorageResults;
      // Only an unknown item throws without a wait.
      if (!results.has(idempotencyKey)) requireFulfillment(database, orderItemId);
      return command(results, idempotencyKey, () => startStorage(request), { wait });
    },
    async endItemStorage(request) {
      await wait();
      const detail = requireAction(request, 'end_storage');
      const { time } = nextOperation();
      // Ends the cycle as well as the item's status. An active cycle left behind would disagree
      // with an item that is no longer stored.
      endCycles(detail.storageCycles, time);
      moveItem(detail, { status: 'ready_for_consolidation', storageExpiresAt: null, updatedAt: time });
      return structuredClone(detail);
    },
    async requestItemReturn(request) {
      await wait();
      const detail = requireAction(request, 'request_return');
      refund(detail, request.reason ?? 'Customer no longer needs this item');
      return structuredClone(detail);
    },
    async confirmItemReceipt(request) {
      await wait();
      const detail = requireAction(request, 'confirm_receipt');
      const { time } = nextOperation();
      // The status has to change before the next two calls, since both look for items that are
      // completed.
      moveItem(detail, { status: 'completed', deliveryConfirmDeadlineAt: null, updatedAt: time });
      projectRetailOrder(database, detail.fulfillment.orderId, time);
      completeConsolidations(database, detail.item.id, time);
      return structuredClone(detail);
    },
  } satisfies Partial<RetailOrderRepository>;
}

/** Called when an order is paid. An item that was bought before keeps its old record. */
export function openFulfillments(database: MockDatabase, { id: orderId, items, itemServices, updatedAt }: RetailOrder) {
  for (const item of items) {
    // Item ids consist of product and SKU, such as product_001:SKU-001-1, so a second order for
    // the same variant meets an existing record. That record keeps its order id, status and
    // deadlines.
    if (database.retailItemFulfillments.some((known) => known.item.id === item.id)) continue;
    const status = 'awaiting_user_decision';
    // Services are listed for the whole order, so they are matched by item id. Without an
    // inspection the record holds null, and a later return shows an inspection fee of 0.
    const inspection = itemServices.find(
      ({ orderItemId, serviceType }) => orderItemId === item.id && serviceType === 'inspection',
    );
    database.retailItemFulfillments.push({
      fulfillment: {
        orderItemId: item.id,
        orderId,
        status,
        decisionDeadlineAt: addDays(updatedAt, DECISION_DAYS),
        storageExpiresAt: null,
        deliveryConfirmDeadlineAt: null,
        createdAt: updatedAt,
        updatedAt,
        version: 0,
      },
      item: { ...item },
      inspectionService: inspection ? { ...inspection } : null,
      allowedActions: retailItemAllowedActions(status),
      storageCycles: [],
      itemReturn: null,
    });
  }
}

/**
 * Returns the stored record itself, not a copy: callers change it in place, and must clone it
 * before handing it out.
 */
export function requireFulfillment(database: MockDatabase, orderItemId: string): RetailFulfillmentDetail {
  const detail = database.retailItemFulfillments.find(({ item }) => item.id === orderItemId);
  if (!detail) throw new Error('RETAIL_ITEM_NOT_FOUND');
  return detail;
}

/**
 * Change a status only through this function. The allowed actions are stored beside the status,
 * and are worked out again here after the update; otherwise requireAction would check the old
 * list.
 */
export function moveItem(detail: RetailFulfillmentDetail, changes: Partial<RetailItemFulfillment>) {
  updateRecord(detail.fulfillment, changes);
  detail.allowedActions = retailItemAllowedActions(detail.fulfillment.status);
  return detail;
}

/**
 * Cycles that have already ended keep their own updatedAt.
 */
function endCycles(cycles: RetailStorageCycle[], updatedAt: string): void {
  for (const cycle of cycles) if (cycle.status === 'active') Object.assign(cycle, { status: 'consumed', updatedAt });
}

/**
 * The inspection fee is only recorded here and isn't taken off the goods refund, which is the
 * item's total price.
 */
function itemReturn(
  { item, inspectionService, fulfillment }: RetailFulfillmentDetail,
  reason: string,
  counter: number,
  time: string,
): RetailItemReturn {
  const walletReference = `mock_wallet_refund_${counter}`;
  return {
    id: `retail_return_${counter}`,
    returnNo: numbered('RR-', counter, 6),
    orderId: fulfillment.orderId,
    orderItemId: item.id,
    source: 'user',
    status: 'wallet_refunded',
    reason,
    goodsRefundAmountMinor: item.totalPriceMinor,
    nonrefundableInspectionFeeMinor: inspectionService?.totalPriceMinor ?? 0,
    currency: item.currency,
    walletReference,
    walletTransactionId: walletReference,
    createdAt: time,
    updatedAt: time,
    version: 2,
  };
}

/**
 * Called after each receipt. A delivered consolidation with two items stays delivered after the
 * first is confirmed, and becomes completed with the second.
 */
function completeConsolidations(database: MockDatabase, receivedItemId: string, updatedAt: string): void {
  for (const consolidation of database.retailConsolidations) {
    const ids = consolidation.items.map(({ orderItemId }) => orderItemId);
    if (consolidation.status !== 'delivered' || !ids.includes(receivedItemId)) continue;
    // Throws RETAIL_ITEM_NOT_FOUND if a consolidation lists an item that has no fulfillment
    // record.
    if (ids.every((id) => requireFulfillment(database, id).fulfillment.status === 'completed')) {
      updateRecord(consolidation, { status: 'completed', updatedAt });
    }
  }
}
