// The paid items, from the purchase to the delivery or the return.
import { retailItemAllowedActions } from '@/backend/mock/retailState';
import type { RetailItemAction, RetailItemStatus } from '@/core/contracts/retail';
import { moneyText } from '@/core/rules/moneyText';
import { paidRetailItemValueMinor } from '@/core/rules/refunds';

import { minor } from '../freight';
import { inDollars } from '../goods';
import { endInspection, isDecided, whenOverdue } from '../inspections';
import { both } from '../languages';
import { startLifeCycle } from '../lifeCycle';
import { exactTime, tell } from '../news';
import { change, inspectParcel, expectParcel, receive, store } from '../parcels';
import { inDays, now, onDate } from '../calendar';
import { updateRecord, refuseOrder } from '../retail';
import { newReturn, refundReturn } from '../returns';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, idempotent, requireCustomer } from '../rules';
import { beginService, isUnfinished, totalMinor } from '../serviceResults';
import type { BoughtService } from '../services';
import { keepForEach } from '../state';
import {
  addMonth,
  canAddMonth,
  endStorage,
  monthlyFeeMinor,
  nameOf,
  paidUntil,
  storageAccount,
  type StorageCycle,
} from '../storage';
import { book } from '../wallet';
import { decimal, refuse, withBadRecord } from '../wire';
import type { priceOrder } from './retailCheckout';

/**
 * Follows each paid item through the warehouse, storage, shipping, confirmation and return. The
 * routes first check that an action is allowed now, and then pass the new state to `enter`, which
 * the life cycle, the parcel and the deadlines use too. `enter` makes the changes that belong to
 * the state, stores it with its deadlines, brings the parcel in line with the services and informs
 * the order. The item, its parcel, its services and its return are kept together in one object for
 * each customer, and callbacks find it there by its id.
 */
export const retailItemRoutes = routes({
  'GET /client/retail-items': (request) => withUnreadable(itemsOf(requireCustomer(request).id).map(toWire)),
  'GET /client/retail-items/:id': (request) => toWire(requireItem(request, request.params.id)),

  'POST /client/retail-items/:id/consolidation': (request) =>
    enter(requireAction(request, 'choose_consolidation'), 'READY_FOR_CONSOLIDATION'),

  'POST /client/retail-items/:id/storage': (request) => {
    const { id: customerId } = requireCustomer(request);
    return idempotent(request, () => {
      // One route serves the first month and later ones, so either action is enough.
      const bought = requireAction(request, 'start_storage', 'renew_storage');
      const { item, fulfillment } = bought;
      const feeMinor = monthlyFeeMinor(item);
      const payment = { businessType: 'STORAGE_PAYMENT', businessReference: `RO${fulfillment.orderId}`, currency: item.currency };
      // The fee is taken first, so that a wallet with too little in it leaves the storage as it
      // was.
      if (!book(customerId, { ...payment, amountMinor: -feeMinor })) refuse(402, 402, 'The wallet holds too little');
      endStorage(bought);
      // The month must be added before `enter`, which reads from the parcel's storage until when
      // it is paid.
      addMonth(bought, store(bought.parcel), feeMinor);
      return enter(bought, 'STORAGE_ACTIVE');
    });
  },

  'POST /client/retail-items/:id/end-storage': (request) => {
    const bought = requireAction(request, 'end_storage');
    endStorage(bought);
    return enter(bought, 'READY_FOR_CONSOLIDATION');
  },

  'POST /client/retail-items/:id/return': (request) => {
    const bought = requireAction(request, 'request_return');
    // In the warehouse the item can go back at once. After the delivery, the staff have to accept
    // the request first.
    return isWithCustomer(bought) ? askToSendBack(bought, request.body.reason) : sendBack(bought, request.body.reason);
  },

  'POST /client/retail-items/:id/confirm-receipt': (request) => enter(requireAction(request, 'confirm_receipt'), 'COMPLETED'),
});

export type PurchasedItem = ReturnType<typeof purchasedItem>;

const kept = keepForEach(() => ({ items: [] as PurchasedItem[] }));

export const itemsOf = (customerId: string) => kept(customerId).items;

export const findItem = (customerId: string, id: unknown) =>
  itemsOf(customerId).find(({ item }) => item.id === id) ?? refuse(404, 404, 'No such item');

type Item = ReturnType<typeof priceOrder>['lines'][number]['item'];

/**
 * The part of an order that is needed to buy its items and to divide its amounts among them.
 */
interface PaidOrder {
  id: string;
  items: Item[];
  itemServices: BoughtService[];
  merchandiseTotal: string;
  discountTotal: string;
  serviceFeeTotal: string;
}

/** Starts buying the items of a paid order. `onStep` is called whenever the state of one changes. */
export function buyItems(customerId: string, order: PaidOrder, onStep: () => void): void {
  for (const item of order.items) {
    const bought = purchasedItem(customerId, order, item, onStep);
    // The item must be in the list before its services and its life cycle start, because the
    // parcel's callbacks look it up by its id.
    kept(customerId).items.unshift(bought);
    for (const service of order.itemServices) if (service.orderItemId === item.id) addService(bought, service, false);
    startLifeCycle({
      kind: 'item',
      id: item.id,
      customerId,
      state: () => bought.fulfillment.status,
      enter: (status) => enter(bought, status),
      // The life cycle stays in INSPECTING until the inspection has a decision.
      isHeld: () => bought.fulfillment.status === 'INSPECTING' && !isDecided(bought.parcel.inspection),
    });
  }
}

/**
 * Builds the item with everything that can happen to it later still empty. Its shares of the goods
 * and of the service fee are fixed here, so later steps don't divide the order's amounts again.
 */
function purchasedItem(customerId: string, order: PaidOrder, item: Item, onStep: () => void) {
  const nothing = null as string | null;
  /** What the customer paid for this item after the discount. A refund of a returned item is never higher. */
  const paidMinor = shareOf(order, item.id, minor(order.merchandiseTotal) - minor(order.discountTotal));
  const { title, quantity, imageUrl } = item;
  const known = { title, quantity, imageUrl, sourceItemReference: item.id };
  return {
    customerId,
    onStep,
    fulfillment: {
      orderItemId: item.id,
      orderId: order.id,
      status: 'PROCUREMENT_PENDING',
      decisionDeadlineAt: nothing,
      storageExpiresAt: nothing,
      deliveryConfirmDeadlineAt: nothing,
      createdAt: now(),
      updatedAt: now(),
      version: 0,
    },
    item,
    paidMinor,
    serviceFeeMinor: shareOf(order, item.id, minor(order.serviceFeeTotal)),
    /** The warehouse knows the parcel from the beginning. */
    parcel: expectParcel({
      customerId,
      sourceType: 'PURCHASE',
      sourceReference: `RO${order.id}`,
      trackingNo: `SF${item.id}`,
      recordId: item.id,
      contents: [{ ...known, paidMinor: inDollars(paidMinor, item.currency), purchaseOrderId: order.id }],
      // These callbacks look the item up when they are called, because the object that holds the
      // parcel doesn't exist yet while the parcel is made.
      onMove: (to) => followParcel(customerId, item.id, to),
      isBusy: () => hasUnfinishedService(customerId, item.id),
    }),
    /** `isExtra` is true for services that were bought after the order. */
    services: [] as (ReturnType<typeof beginService> & { isExtra: boolean })[],
    storageCycles: [] as StorageCycle[],
    itemReturn: null as ReturnType<typeof newReturn> | null,
    deliveredAt: nothing,
    refundedMinor: 0,
    /** What came back for services that the staff could not do. */
    refundedServicesMinor: 0,
  };
}

/** The part of an amount that belongs to this item, by its price. */
function shareOf({ items, merchandiseTotal }: PaidOrder, itemId: string, amountMinor: number): number {
  const priced = items.map(({ id, totalPrice }) => ({ id, totalPriceMinor: minor(totalPrice) }));
  const merchandiseTotalMinor = minor(merchandiseTotal);
  // The shared rule divides what is left after a discount, so the amount is expressed as one. To
  // divide a fee of 600 in an order with goods of 10000, the discount is given as 9400, which
  // leaves 600 to share out.
  const totals = { merchandiseTotalMinor, discountTotalMinor: merchandiseTotalMinor - amountMinor };
  return paidRetailItemValueMinor({ ...totals, items: priced }, itemId);
}

/** An item changes its state with its parcel, unless it is being returned. */
function followParcel(customerId: string, itemId: string, to: string): void {
  const bought = findItem(customerId, itemId);
  // A destroyed parcel completes the item without setting `deliveredAt`, which is how
  // `wasNeverReceived` recognises it. An item with a return ignores its parcel, so that the parcel
  // can't undo the return.
  if (!bought.itemReturn) enter(bought, to === 'DESTROYED' ? 'COMPLETED' : to);
}

export function addService(bought: PurchasedItem, service: BoughtService, isExtra = true): void {
  // a shipment waits until the services are done, so the item is still here after the freight is paid
  const isHere = () => ['INSPECTING', ...IN_STOCK, 'INTERNATIONAL_SHIPPING'].includes(bought.fulfillment.status);
  const { customerId, item, fulfillment } = bought;
  const onRefund = (amountMinor: number) => {
    // Added up over all services of the item, and later taken off the fees that count as kept. The
    // order is informed because its amounts are affected.
    bought.refundedServicesMinor += amountMinor;
    bought.onStep();
  };
  const goods = { customerId, orderNo: `RO${fulfillment.orderId}`, imageUrl: item.imageUrl, isHere, onRefund };
  bought.services.push({ ...beginService(service, { ...goods, onStep: () => keepBack(bought) }), isExtra });
  // The new service is in the list now, so an item that was ready to ship is held back from here
  // on.
  keepBack(bought);
}

/** An item that is ready can't be shipped while the staff still work on it. */
function keepBack({ fulfillment, parcel, services }: PurchasedItem): void {
  const isBusy = services.some(isUnfinished);
  const [from, to] = isBusy ? ['IN_STOCK', 'RECEIVED'] : ['RECEIVED', 'IN_STOCK'];
  // The other states are left alone, because there the parcel's status comes from `PARCEL_STATUS`.
  // A FROZEN parcel matches neither pair and stays reserved.
  if (fulfillment.status === 'READY_FOR_CONSOLIDATION' && parcel.status === from) change(parcel, { status: to });
}

export const IN_STOCK = ['AWAITING_USER_DECISION', 'READY_FOR_CONSOLIDATION', 'STORAGE_ACTIVE'];
/**
 * The states in which the storage is still shown to the customer. `IN_STOCK` is the smaller group
 * after the inspection.
 */
const IN_WAREHOUSE = new Set(['WAREHOUSE_RECEIVED', 'INSPECTING', ...IN_STOCK]);

/** This product always arrives in a damaged box, so that the customer has a decision to make. */
const DENTED = /ceramic-pour-over-set/;
/**
 * The finding that `inspectParcel` gets for that product. Other items are inspected without one.
 */
const DENT = {
  isReturnable: true,
  reasonCode: 'A01',
  note: both('One corner of the box is dented. The item looks fine.', '外盒一角有凹痕，里面的商品看起来完好。'),
};

function enter(bought: PurchasedItem, status: string) {
  // `applyState` runs before the record is updated, so during its work `fulfillment.status` is
  // still the old state. The new one is stored together with the deadlines that it returns.
  updateRecord(bought.fulfillment, { status, ...applyState(bought, status) });
  // This has to follow the update, because `keepBack` acts only when the stored state is
  // READY_FOR_CONSOLIDATION.
  keepBack(bought);
  bought.onStep();
  return toWire(bought);
}

/** A parcel is in stock only when its item can be shipped. Otherwise the app counts both. */
const PARCEL_STATUS = new Map([
  ['AWAITING_USER_DECISION', 'RECEIVED'],
  ['STORAGE_ACTIVE', 'RECEIVED'],
  ['READY_FOR_CONSOLIDATION', 'IN_STOCK'],
  ['INTERNATIONAL_SHIPPING', 'OUTBOUND'],
  ['RETURNING', 'RETURNED'],
]);

/** What happens to unfinished services when an item enters a state. */
const SERVICE_STATUS = new Map([
  ['INSPECTING', 'PROCESSING'],
  ['AWAITING_USER_DECISION', 'COMPLETED'],
  ['RETURNING', 'PAUSED'],
  ['WALLET_REFUNDED', 'CANCELLED'],
]);

const hasUnfinishedService = (customerId: string, itemId: string): boolean =>
  findItem(customerId, itemId).services.some(isUnfinished);

/** Makes the changes that belong to a state, and returns its deadlines. */
function applyState(bought: PurchasedItem, state: string): Partial<PurchasedItem['fulfillment']> {
  const { parcel, item, itemReturn, services, paidMinor, serviceFeeMinor } = bought;
  // If the item was sold out, nobody has done anything for it, so all fees are refunded too.
  const isSoldOut = state === 'WALLET_REFUNDED' && !itemReturn;
  // This is worked out before the loop below cancels the services, since they would no longer
  // count as unfinished after it. For a sold out item with 4000 paid, a fee share of 240 and a
  // service of 300, the refund is 4540. With a return it is 4000.
  const feesMinor = isSoldOut ? serviceFeeMinor + totalMinor(services.filter(isUnfinished)) : 0;
  const status = PARCEL_STATUS.get(state);
  // A state that isn't in the map leaves the parcel as it is, and so does one that the parcel
  // already has.
  if (status && status !== parcel.status) change(parcel, { status });
  const serviceStatus = SERVICE_STATUS.get(state);
  for (const service of services) {
    // Finished services keep their result, whatever happens to the item.
    if (serviceStatus && isUnfinished(service)) service.enter(serviceStatus);
  }

  if (state === 'DELIVERED') {
    bought.deliveredAt = now();
    // without the customer's confirmation
    onDate(bought.customerId, inDays(14), () => {
      // The date was set at the delivery and isn't withdrawn, so the state is checked again. If
      // the customer has confirmed or returned the item by then, nothing happens.
      if (bought.fulfillment.status === state) enter(bought, 'COMPLETED');
    });
  }
  if (state === 'WAREHOUSE_RECEIVED') receive(parcel);
  if (state === 'INSPECTING') {
    // The inspection comes first, because the next line and the life cycle both read
    // `parcel.inspection`.
    inspectParcel(parcel, DENTED.test(item.imageUrl) ? DENT : undefined);
    whenOverdue(bought.customerId, parcel.inspection, () => sendBackUnasked(bought));
  }
  if (state === 'READY_FOR_CONSOLIDATION') store(parcel);
  if (state === 'RETURNING') endInspection(parcel.inspection);
  // Without a return there is no record to bring up to date.
  if (state === 'RETURNED' && itemReturn) updateRecord(itemReturn, { status: state });
  if (state === 'WALLET_REFUNDED') {
    // The amount is stored on the item before `refundReturn` gets both, so the two agree.
    bought.refundedMinor = paidMinor + feesMinor;
    refundReturn(bought, bought.refundedMinor);
  }
  if (state === 'AWAITING_USER_DECISION') {
    // Runs a step after some days, but only if the item is still waiting for the decision. An
    // answer from the customer makes both steps below do nothing.
    const plan = (days: number, run: () => void) =>
      onDate(bought.customerId, inDays(days), () => void (bought.fulfillment.status === state && run()));
    // The date is fixed now, so the reminder on day 6 names the deadline on day 7 and not a day
    // counted from the reminder.
    const facts = { id: item.id, name: nameOf(item.title), date: exactTime(inDays(7)) };
    plan(6, () => tell(bought.customerId, 'item lastDay', facts));
    plan(7, () => sendBackUnasked(bought));
  }
  // Each state sets all three dates, so a deadline disappears as soon as the item leaves its
  // state. A new month of storage enters STORAGE_ACTIVE again and so gets the later date.
  return {
    decisionDeadlineAt: state === 'AWAITING_USER_DECISION' ? inDays(7) : null,
    deliveryConfirmDeadlineAt: state === 'DELIVERED' ? inDays(14) : null,
    storageExpiresAt: state === 'STORAGE_ACTIVE' && parcel.storage ? paidUntil(parcel.storage) : null,
  };
}

/** The customer hasn't decided in time. */
function sendBackUnasked(bought: PurchasedItem): void {
  const { customerId, item, paidMinor } = bought;
  sendBack(bought, both('No decision in time', '逾期未处理'));
  // The message names what was paid for the item itself, without the service fee and the services.
  tell(customerId, 'item overdue', { name: nameOf(item.title), amount: moneyText(paidMinor, item.currency) });
}

export function sendBack(bought: PurchasedItem, reason: unknown) {
  // An existing return is kept with its first reason.
  bought.itemReturn ??= newReturn(bought, String(reason));
  // The return must exist before this call, since from then on moves of the parcel no longer
  // change the item.
  return enter(bought, 'RETURNING');
}

/** It was lost on the way, or destroyed in the warehouse. */
export const wasNeverReceived = ({ fulfillment, deliveredAt }: PurchasedItem) =>
  fulfillment.status === 'COMPLETED' && deliveredAt === null;

const isWithCustomer = ({ fulfillment }: PurchasedItem) => ['DELIVERED', 'COMPLETED'].includes(fulfillment.status);

/** The staff review the request first. Then the customer learns where to send the item. */
function askToSendBack(bought: PurchasedItem, reason: unknown) {
  const { customerId } = bought;
  bought.itemReturn = newReturn(bought, String(reason));
  startLifeCycle({
    kind: 'itemReturn',
    id: bought.itemReturn.id,
    customerId,
    // The request has no status of its own here. It follows from the item: while the item is with
    // the customer it is REQUESTED, and entering RETURNING makes it ACCEPTED.
    state: () => (isWithCustomer(bought) ? 'REQUESTED' : 'ACCEPTED'),
    enter: () => void enter(bought, 'RETURNING'),
  });
  // The item keeps its state during the review. The return lies outside the fulfillment record, so
  // that record is updated with no new fields.
  updateRecord(bought.fulfillment, {});
  return toWire(bought);
}

/** Adds an item without a price, which has left the warehouse. */
function withUnreadable(items: ReturnType<typeof toWire>[]) {
  const [first] = items;
  // The bad record is a copy of the first item, so an empty list stays empty. Its id gets an extra
  // 0, as in 70 for item 7.
  if (!first) return [];
  const id = `${first.item.id}0`;
  return withBadRecord(items, {
    fulfillment: { ...first.fulfillment, orderItemId: id, status: 'COMPLETED' },
    item: { ...first.item, id, unitPrice: null },
    itemReturn: null,
  });
}

function toWire(bought: PurchasedItem) {
  const { fulfillment, item, services, refundedServicesMinor, storageCycles, itemReturn, parcel } = bought;
  const wires = services.map(({ service }) => service);
  // What the customer paid for services and didn't get back: 900 in total with 300 refunded leaves
  // 600. It is shown only with a return.
  const keptFeesMinor = totalMinor(services) - refundedServicesMinor;
  return {
    fulfillment,
    item,
    services: wires,
    inspectionService: wires.find(({ serviceType }) => serviceType === 'INSPECTION') ?? null,
    allowedActions: actionsOf(bought).map((action) => action.toUpperCase()),
    storageCycles,
    storageReminders: [],
    itemReturn: itemReturn && { ...itemReturn, nonrefundableInspectionFee: decimal(keptFeesMinor) },
    // there is no storage fee after the item has left the warehouse
    storage:
      parcel.storage && (parcel.disposition || IN_WAREHOUSE.has(fulfillment.status))
        ? storageAccount(bought, parcel.storage, parcel.disposition !== null)
        : null,
  };
}

/** After the delivery, the customer can return an item for two days. */
function actionsOf(bought: PurchasedItem): RetailItemAction[] {
  const { fulfillment, deliveredAt, parcel, itemReturn } = bought;
  // One return for an item: as soon as it exists, no other action is open, not even during the
  // review.
  if (itemReturn) return [];
  // An item that isn't stored yet may start. After that, each further month needs the consent of
  // `canAddMonth`.
  const mayStore = !parcel.storage || canAddMonth(parcel.storage);
  const actions = retailItemAllowedActions(fulfillment.status.toLowerCase() as RetailItemStatus).filter(
    (action) => mayStore || (action !== 'start_storage' && action !== 'renew_storage'),
  );
  // An item delivered on the 3rd at 10:00 can be returned until just before 10:00 on the 5th.
  // Confirming the receipt doesn't end this earlier, because COMPLETED also counts as being with
  // the customer.
  const isFresh = deliveredAt !== null && now() < inDays(2, deliveredAt);
  return isFresh && isWithCustomer(bought) ? [...actions, 'request_return'] : actions;
}

/**
 * The id is passed separately, so routes that name it differently in their path can use this too.
 */
export const requireItem = (request: SandboxRequest<never>, id: string) => findItem(requireCustomer(request).id, id);

function requireAction(request: SandboxRequest<':id'>, ...actions: RetailItemAction[]): PurchasedItem {
  const bought = requireItem(request, request.params.id);
  checkVersion(bought.fulfillment, request.body.expectedVersion);
  // One of the given actions is enough. The list is the same one that the app receives, so an
  // action that isn't shown is refused here.
  if (!actions.some((action) => actionsOf(bought).includes(action))) refuseOrder('RETAIL_INVALID_STATE');
  // An item in an unpaid shipment may still have an allowed action, but its parcel is reserved, so
  // the customer has to cancel or pay the shipment first.
  if (bought.parcel.status === 'FROZEN') refuseOrder('RETAIL_CONSOLIDATION_ITEM_RESERVED');
  return bought;
}
