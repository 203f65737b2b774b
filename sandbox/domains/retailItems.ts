// What becomes of each item that was paid for. The warehouse has it at once, and refunds a return at once.
import { retailItemAllowedActions } from '@/backend/mock/retailState';
import type { RetailItemAction, RetailItemStatus } from '@/core/contracts/retail';

import { amend, inDays, now, refuseOrder } from '../retail';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, idempotent, requireCustomer } from '../rules';
import { keepForEach, nextId, scenario } from '../state';
import { book } from '../wallet';
import { decimal, refuse } from '../wire';
import type { priceOrder } from './retailCheckout';

export const retailItemRoutes = routes({
  'GET /client/retail-items': (request) => itemsOf(requireCustomer(request).id).map(toWire),
  'GET /client/retail-items/:id': (request) => toWire(requireItem(request, request.params.id)),

  'POST /client/retail-items/:id/consolidation': (request) => {
    const item = requireAction(request, 'choose_consolidation');
    return move(item, { status: 'READY_FOR_CONSOLIDATION', decisionDeadlineAt: null });
  },

  'POST /client/retail-items/:id/storage': (request) => {
    const { id: customerId } = requireCustomer(request);
    return idempotent(request, () => {
      const item = requireAction(request, 'start_storage', 'renew_storage');
      const feeMinor = Math.round(item.totalMinor / 10);
      const payment = {
        businessType: 'STORAGE_PAYMENT',
        businessReference: item.item.id,
        currency: item.item.currency,
      };
      if (!book(customerId, { ...payment, amountMinor: -feeMinor })) refuse(402, 402, 'The wallet holds too little');
      endStorage(item);
      item.storageCycles.push(storageCycle(item, feeMinor));
      return move(item, { status: 'STORAGE_ACTIVE', decisionDeadlineAt: null, storageExpiresAt: inDays(30) });
    });
  },

  'POST /client/retail-items/:id/end-storage': (request) => {
    const item = requireAction(request, 'end_storage');
    endStorage(item);
    return move(item, { status: 'READY_FOR_CONSOLIDATION', storageExpiresAt: null });
  },

  'POST /client/retail-items/:id/return': (request) => {
    const { id: customerId } = requireCustomer(request);
    const bought = requireAction(request, 'request_return');
    const { item, totalMinor, fulfillment } = bought;
    const id = nextId();
    const refund = { businessType: 'RETAIL_REFUND', businessReference: fulfillment.orderId, currency: item.currency };
    book(customerId, { ...refund, amountMinor: totalMinor });
    bought.itemReturn = {
      id,
      returnNo: `RR${id}`,
      orderId: fulfillment.orderId,
      orderItemId: item.id,
      source: 'USER',
      status: 'WALLET_REFUNDED',
      reason: request.body.reason,
      goodsRefundAmount: item.totalPrice,
      nonrefundableInspectionFee: '0.00',
      currency: item.currency,
      walletReference: id,
      walletTransactionId: null,
      createdAt: now(),
      updatedAt: now(),
      version: 0,
    };
    return move(bought, { status: 'WALLET_REFUNDED', decisionDeadlineAt: null, storageExpiresAt: null });
  },

  'POST /client/retail-items/:id/confirm-receipt': (request) => {
    const item = requireAction(request, 'confirm_receipt');
    return move(item, { status: 'COMPLETED', deliveryConfirmDeadlineAt: null });
  },
});

/** Another moment in the life of an item: `{"customerId", "orderItemId", "status": "DELIVERED", "daysAgo": 45}`. */
scenario('retail-item', ({ customerId, orderItemId, status, daysAgo = 0 }) => {
  const item = findItem(String(customerId), orderItemId);
  item.receivedAt = inDays(-Number(daysAgo));
  return move(item, { status: String(status ?? item.fulfillment.status) });
});

export type PurchasedItem = ReturnType<typeof purchasedItem>;

const kept = keepForEach(() => ({ items: [] as PurchasedItem[] }));

export const itemsOf = (customerId: string) => kept(customerId).items;

export const findItem = (customerId: string, id: unknown) =>
  itemsOf(customerId).find(({ item }) => item.id === id) ?? refuse(404, 404, 'No such item');

type Line = ReturnType<typeof priceOrder>['lines'][number];
type PaidOrder = { id: string; items: Line['item'][]; itemServices: Line['services'][number]['wire'][] };

export function receiveItems(customerId: string, order: PaidOrder): void {
  for (const item of order.items) kept(customerId).items.unshift(purchasedItem(order, item));
}

function purchasedItem(order: PaidOrder, item: Line['item']) {
  const nothing = null as string | null;
  return {
    fulfillment: {
      orderItemId: item.id,
      orderId: order.id,
      status: 'AWAITING_USER_DECISION',
      decisionDeadlineAt: inDays(7) as string | null,
      storageExpiresAt: nothing,
      deliveryConfirmDeadlineAt: nothing,
      createdAt: now(),
      updatedAt: now(),
      version: 0,
    },
    item,
    totalMinor: Math.round(Number(item.totalPrice) * 100),
    receivedAt: now(),
    /** The parcel in which it lies in the warehouse. */
    parcelId: nextId(),
    services: order.itemServices.filter(({ orderItemId }) => orderItemId === item.id),
    /** What was bought for it since. */
    purchases: [] as object[],
    storageCycles: [] as { status: string }[],
    itemReturn: null as object | null,
  };
}

const toWire = ({ fulfillment, item, services, storageCycles, itemReturn, ...rest }: PurchasedItem) => ({
  fulfillment,
  item,
  services,
  inspectionService: services.find(({ serviceType }) => serviceType === 'INSPECTION') ?? null,
  allowedActions: actionsOf(fulfillment).map((action) => action.toUpperCase()),
  storageCycles,
  storageReminders: [],
  itemReturn,
  storage: storageAccount(rest, item),
});

/** A month for nothing, then a hundredth of the price each day, half a year at most. */
function storageAccount(
  { receivedAt, totalMinor }: Pick<PurchasedItem, 'receivedAt' | 'totalMinor'>,
  item: PurchasedItem['item'],
) {
  const [freeDays, limitDays] = [30, 180];
  const asOf = now();
  const days = Math.floor((Date.parse(asOf) - Date.parse(receivedAt)) / 86_400_000);
  const billableDays = Math.min(Math.max(0, days - freeDays), limitDays - freeDays);
  const limitAt = inDays(limitDays, receivedAt);
  const fee = (days: number) => ((totalMinor * days) / 10_000).toFixed(4);
  return {
    policyCode: 'STANDARD-2026',
    valueBasis: 'NET_PURCHASE_VALUE',
    freeDays,
    limitDays,
    quantity: item.quantity,
    receivedAt,
    freeUntil: inDays(freeDays, receivedAt),
    limitAt,
    asOf,
    purchaseValue: item.totalPrice,
    currency: item.currency,
    dailyRate: '0.010000',
    dailyFee: fee(1),
    billableDays,
    paidThroughDay: 0,
    unpaidDays: billableDays,
    accruedFee: fee(billableDays),
    payableFee: fee(billableDays),
    limitReached: asOf > limitAt,
  };
}

function storageCycle({ item, fulfillment, storageCycles }: PurchasedItem, feeMinor: number) {
  const id = nextId();
  return {
    id,
    orderId: fulfillment.orderId,
    orderItemId: item.id,
    cycleNo: storageCycles.length + 1,
    itemValue: item.totalPrice,
    monthlyRate: '0.100000',
    feeAmount: decimal(feeMinor),
    currency: item.currency,
    status: 'ACTIVE',
    paymentReference: id,
    paymentTransactionId: null,
    startsAt: now(),
    expiresAt: inDays(30),
    createdAt: now(),
    updatedAt: now(),
    version: 0,
  };
}

function endStorage({ storageCycles }: PurchasedItem): void {
  for (const cycle of storageCycles) cycle.status = 'CONSUMED';
}

export function move(item: PurchasedItem, changes: Partial<PurchasedItem['fulfillment']>) {
  amend(item.fulfillment, changes);
  return toWire(item);
}

const actionsOf = ({ status }: { status: string }) =>
  retailItemAllowedActions(status.toLowerCase() as RetailItemStatus);

export const requireItem = (request: SandboxRequest<never>, id: string) => findItem(requireCustomer(request).id, id);

function requireAction(request: SandboxRequest<':id'>, ...actions: RetailItemAction[]): PurchasedItem {
  const item = requireItem(request, request.params.id);
  checkVersion(item.fulfillment, request.body.expectedVersion);
  if (!actions.some((action) => actionsOf(item.fulfillment).includes(action))) refuseOrder('RETAIL_INVALID_STATE');
  return item;
}
