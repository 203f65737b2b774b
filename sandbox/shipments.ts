// International shipments, from the quote to the delivery.
import { moneyText } from '@/core/rules/moneyText';

import { spentCoupons } from './coupons';
import { closePayment, noteRefund, openPayment, type Payment } from './domains/payments';
import { allRates, checkChoice, insuranceIn, minor, quote, requireRate } from './freight';
import { both, inChinese } from './languages';
import { startLifeCycle } from './lifeCycle';
import { onDay, tell } from './news';
import { findParcel, isReady, type Parcel, moveParcel } from './parcels';
import { packed } from './packing';
import { inDays, now, onDate } from './calendar';
import { type Charges, chooseCoupon, couponPreview, SHIPPING_COUPONS } from './shippingCoupons';
import { keepForEach, nextId } from './state';
import { isOverLimit, storageFeeMinor } from './storage';
import { book } from './wallet';
import { decimal, refuse, refuseInWords } from './wire';

type Body = Record<string, unknown>;

/**
 * Follows what newShipment returns, so a field added there is known everywhere.
 */
export type Shipment = ReturnType<typeof newShipment>;

const kept = keepForEach(() => ({ shipments: [] as Shipment[] }));

export const shipmentsOf = (customerId: string) => kept(customerId).shipments;

/**
 * Searches only this customer's shipments, so the id of another customer's shipment gives 404 as
 * well.
 */
export const findShipment = (customerId: unknown, id: unknown): Shipment =>
  shipmentsOf(String(customerId)).find(({ order }) => order.id === id) ?? refuse(404, 404, 'No such shipment');

/** Creates a shipment. Its parcels stay in stock until the freight is paid. */
export function createShipment(customerId: string, body: Body): Shipment {
  // Anything but an array counts as no parcels, which requireReady refuses. The Set drops repeated
  // ids, because a parcel named twice would be weighed and charged twice.
  const parcelIds = Array.isArray(body.parcels) ? body.parcels : [];
  const parcels = [...new Set(parcelIds)].map((parcelId) => findParcel(customerId, parcelId));
  // Checked before anything is created, so a refusal leaves no shipment behind.
  requireReady(parcels);
  const shipment = newShipment(customerId, parcels, body);
  shipmentsOf(customerId).unshift(shipment);
  startLifeCycle({
    kind: 'shipment',
    id: shipment.order.id,
    customerId,
    state: () => shipment.order.status,
    enter: (status) => enterStatus(shipment, status),
    // Two things stop the shipment from moving on: a supplement that is still due, and a paid
    // service that isn't finished.
    isHeld: () => isUnderpaid(shipment) || isWaiting(shipment),
  });
  return shipment;
}

const canLeave = (parcel: Parcel) => isReady(parcel) && !isOverLimit(parcel);

const GONE = both('Some of these items can’t be shipped any more.', '部分商品已无法发货。');
const GONE_LATER = both(
  'Some items of this shipment can’t be shipped any more. You have paid nothing. Cancel it, and select your items again.',
  '此运单中的部分商品已无法发货，尚未扣款。请取消运单，重新选择商品。',
);

/** Several unpaid shipments can contain the same parcel. The first that is paid gets it. */
function requireReady(parcels: Parcel[], reason = GONE): void {
  // `every` is true for an empty list, so the length needs its own check. One parcel that can't
  // leave refuses the whole selection.
  if (parcels.length === 0 || !parcels.every(canLeave)) refuseInWords('WAREHOUSE_SELECTION_CONFLICT', reason);
}

/**
 * Repeats the check for a shipment that exists already, because its parcels may have left or
 * passed their storage limit since the quote.
 */
export const requirePayable = ({ parcels }: Shipment) => requireReady(parcels, GONE_LATER);

/** The staff finish paid services before they pack. */
const isWaiting = ({ order, parcels }: Shipment) => order.status === 'PAID' && parcels.some(({ isBusy }) => isBusy?.());

function newShipment(customerId: string, parcels: Parcel[], body: Body) {
  // `Object` turns a missing address into an empty object, so reading its fields gives undefined
  // instead of throwing.
  const address = Object(body.address) as Body;
  const measured = {
    ...packed(parcels),
    category: body.category,
    destinationCountry: address.country,
    postalCode: address.postalCode,
    routeCode: body.routeCode,
  };
  const rate = requireRate({ ...measured, expectedQuoteVersion: body.expectedQuoteVersion });
  checkChoice(rate, body);
  const storageMinor = storageOf(parcels);
  const id = nextId();
  // `order` is what the app sees of the shipment itself. `rate`, `chosen` and `storageMinor` stay
  // beside it, because applyCoupon makes each new quote from them.
  return {
    order: {
      id,
      customerId,
      shippingNo: `SH${id}`,
      status: 'QUOTED',
      routeCode: rate.routeCode,
      currency: rate.currency,
      actualWeight: measured.actualWeightKg,
      addressSnapshot: JSON.stringify(address),
      routeSnapshot: JSON.stringify({ customerDeclaration: declaration(parcels, rate.currency) }),
      remark: body.remark ?? null,
      createdAt: now(),
      version: 1,
    },
    parcels,
    measured,
    rate,
    storageMinor,
    /** The requested services and insurance. */
    chosen: body,
    latestQuote: quote(rate, body, storageMinor),
    couponId: null as string | null,
    packages: [] as object[],
    freightSettlement: null as Settlement | null,
    trackingEvents: [] as { unifiedStatus: string; occurredAt: string }[],
    payment: null as Payment | null,
    supplement: null as Payment | null,
    /** The carrier has given up the search. */
    isLost: false,
  };
}

const storageOf = (parcels: Parcel[]) => parcels.reduce((sum, parcel) => sum + storageFeeMinor(parcel), 0);

/** Until the freight is paid, another day can add to the storage, or the customer pays a month of it. */
export function renewStorage(shipment: Shipment): Shipment {
  const { order, parcels, payment, couponId } = shipment;
  // Both are checked, so a payment that has succeeded fixes the price even if the order still has
  // an unpaid status.
  const isUnpaid = ['QUOTED', 'UNPAID'].includes(order.status) && payment?.status !== 'SUCCEEDED';
  // With unchanged storage, nothing may happen, because applyCoupon would close an open payment
  // and raise the version.
  if (!isUnpaid || storageOf(parcels) === shipment.storageMinor) return shipment;
  // Set before chargesOf reads it, so the coupon is judged by the new charges.
  shipment.storageMinor = storageOf(parcels);
  const { options } = couponPreview(chargesOf(shipment), order.routeCode, couponId);
  // The coupon stays only if it is still eligible with the new storage. Otherwise the quote is
  // made without it.
  return applyCoupon(shipment, options.some(({ id, eligible }) => eligible && id === couponId) ? couponId : null);
}

/** Null removes the coupon. A payment of the old amount can't be paid any more. */
export function applyCoupon(shipment: Shipment, couponId: unknown): Shipment {
  // Comes before the changes, so if the choice throws, the old coupon, quote and payment remain.
  const { id, discountMinor } = chooseCoupon(couponId, chargesOf(shipment));
  if (shipment.payment) closePayment(shipment.payment);
  shipment.couponId = id;
  // Starts again from the rate, not from the last quote, so one discount never adds to another.
  shipment.latestQuote = quote(shipment.rate, shipment.chosen, shipment.storageMinor, discountMinor);
  // The status stays the same. The call only raises the version, which shows that the order has
  // changed.
  return setStatus(shipment, shipment.order.status);
}

/** The operator's customs declaration, if it bought all of the items itself. */
function declaration(parcels: Parcel[], currency: string) {
  // Contents without a paid amount are left out. The unit value is rounded, so 3 pieces for 1000
  // give 333 each. The weight is that of the whole parcel in grams, so 1.25 kg becomes 1250.
  const items = parcels.flatMap(({ id: parcelId, contents, measurement }) =>
    contents.flatMap(({ title: name, quantity, paidMinor }) =>
      paidMinor
        ? [
            {
              parcelId,
              name,
              quantity,
              unitValue: decimal(Math.round(paidMinor / quantity)),
              weightGrams: Math.round(Number(measurement.weightKg) * 1000),
            },
          ]
        : [],
    ),
  );
  // JSON.stringify drops an undefined field, so the route snapshot then has no declaration at all.
  if (items.length < parcels.length) return undefined;
  return { mode: 'SYSTEM', source: 'WAREHOUSE_RETAIL_PURCHASE_V1', capturedAt: now(), currency, items };
}

/**
 * Everything that follows from a new status happens here, in this order. continueRefund runs
 * before weighPackage, so a refund that is found at PACKING isn't approved in the same step. The
 * next status approves it, and the one after that pays it.
 */
export function enterStatus(shipment: Shipment, status: string): void {
  setStatus(shipment, status);
  continueRefund(shipment);
  shipment.trackingEvents.push({ unifiedStatus: status, occurredAt: now() });
  if (status === 'PACKING') weighPackage(shipment);
  if (status === 'EXCEPTION') search(shipment);
  if (status === 'DELIVERED') for (const parcel of shipment.parcels) moveParcel(parcel, 'DELIVERED');
}

/** How long the carrier searches for a lost shipment. */
const SEARCH_DAYS = 14;

/** The carrier has lost the shipment. If it isn't found, the insurance pays for the goods, and the freight is refunded. */
function search(shipment: Shipment): void {
  const { order, latestQuote } = shipment;
  const { id, customerId, currency, shippingNo: name } = order;
  const insurance = lossInsurance(shipment);
  const date = inDays(SEARCH_DAYS);
  // The insured sum is in whole currency units, so 250.5 becomes 25050.
  const insuredMinor = Math.round((insurance?.insured ?? 0) * 100);
  // After the weighing, the settlement knows what was really collected, including a paid
  // supplement. Before it, the quote is the only amount.
  const freightMinor = minor(shipment.freightSettlement?.netCollected ?? latestQuote.payableTotal);
  const [amount, freight] = [moneyText(insuredMinor, currency), moneyText(freightMinor, currency)];
  tell(customerId, 'shipment missing', {
    id,
    name,
    date: onDay(date),
    insurance: insurance
      ? [
          `If it stays lost, your ${insurance.name} pays ${amount}, and we refund the freight of ${freight}.`,
          `如确认丢失，${inChinese(insurance.name)}将赔付 ${amount}，并退还运费 ${freight}。`,
        ]
      : [
          'If it stays lost, only the carrier’s terms apply, because you chose no coverage for loss.',
          '该运单未购买丢失保障，如确认丢失，仅适用承运商条款。',
        ],
  });
  // The amounts were worked out above, so the later message and the payout match what the customer
  // was told on the first day.
  onDate(customerId, date, () => {
    // A shipment that was found in the meantime has another status, and nothing is paid for it.
    if (order.status !== 'EXCEPTION') return;
    shipment.isLost = true;
    for (const parcel of shipment.parcels) parcel.onMove?.('DESTROYED');
    tell(customerId, insurance ? 'shipment lost' : 'shipment lostUncovered', { id, name, amount, freight });
    if (!insurance) return;
    // The insured sum goes to the wallet however the freight was paid. The freight goes back by
    // way of its own payments.
    book(customerId, { businessType: 'SHIPPING_REFUND', businessReference: name, currency, amountMinor: insuredMinor });
    refundFreight(shipment, freightMinor);
  });
}

/**
 * Insurance that covers other damage but not loss gives undefined, so the search treats the
 * shipment as uncovered.
 */
export function lossInsurance({ rate, chosen }: Shipment) {
  const { offer, insured } = insuranceIn(rate, chosen);
  return offer?.types.includes('loss') ? { name: offer.name, insured } : undefined;
}

/**
 * Changes only the status and the version. It adds no tracking event and starts none of the steps
 * of enterStatus.
 */
export function setStatus(shipment: Shipment, status: string): Shipment {
  Object.assign(shipment.order, { status, version: shipment.order.version + 1 });
  return shipment;
}

/** Weighs the packed box. Several parcels lose their own boxes, and one gets a new one, so the freight can change. */
function weighPackage(shipment: Shipment): void {
  const { measured, parcels, rate } = shipment;
  // Three parcels lose 540 grams together, while a single one gains 200 grams and 2 cm for its new
  // box.
  const final = packed(parcels, parcels.length > 1 ? { grams: -180 * parcels.length, cm: -1 } : { grams: 200, cm: 2 });
  shipment.packages = [{ ...final, weightKg: final.actualWeightKg }];
  // Prices the final box on the same route. The other routes don't matter any more.
  const found = allRates({ ...measured, ...final }).find(({ routeCode }) => routeCode === rate.routeCode);
  const { costPromise } = rate.channelDetails;
  // Compares the bare freight of both weighings, without storage or coupon: 4200 now and 4500
  // before give -300. If the route can't take the final box, the price stays as it was.
  const changeMinor = found?.eligible ? minor(found.payableTotal) - minor(rate.payableTotal) : 0;
  // One flag of the promise decides about a higher price and another about a lower one. If the
  // flag is off, the change counts as 0 and the freight is settled at once.
  const isSettled = changeMinor > 0 ? costPromise.coverWeightOverage : costPromise.refundSavingsToBalance;
  settleFreight(shipment, isSettled ? changeMinor : 0);
}

type Settlement = ReturnType<typeof settlement>;

/**
 * With 45.00 paid, a change of 420 gives a payable of 49.20 and 4.20 due, and -420 gives 40.80 and
 * a refund of 4.20. `netCollected` stays at 45.00 in both cases until money moves.
 */
const settlement = ({ currency, payableTotal }: ReturnType<typeof quote>, changeMinor: number) => ({
  status: changeMinor > 0 ? 'SUPPLEMENT_REQUIRED' : changeMinor < 0 ? 'REFUND_REVIEW' : 'SETTLED',
  currency,
  payable: decimal(minor(payableTotal) + changeMinor),
  netCollected: payableTotal,
  amountDue: decimal(Math.max(0, changeMinor)),
  refundDue: decimal(Math.max(0, -changeMinor)),
  refunded: '0.00',
  entries: [] as object[],
});

/** The final freight is this much higher than the paid one, or lower if it is negative. */
export function settleFreight(shipment: Shipment, changeMinor: number): void {
  const { latestQuote } = shipment;
  // nobody gets more back than they have paid
  shipment.freightSettlement = settlement(latestQuote, Math.max(changeMinor, -minor(latestQuote.payableTotal)));
  // A supplement belongs to the settlement it was opened for, so a new settlement starts without
  // one.
  shipment.supplement = null;
}

/** Refunds take two steps: the office approves them, then the money arrives. */
function continueRefund(shipment: Shipment): void {
  const { order, freightSettlement } = shipment;
  if (freightSettlement?.status === 'REFUND_REVIEW') freightSettlement.status = 'REFUND_PROCESSING';
  else if (freightSettlement?.status === 'REFUND_PROCESSING') {
    // Read before refundFreight, which resets `refundDue`. That call also sets the status to
    // SETTLED, so the next change of status doesn't pay again.
    const amountMinor = minor(freightSettlement.refundDue);
    refundFreight(shipment, amountMinor);
    const { customerId, id, shippingNo: name, currency } = order;
    tell(customerId, 'shipment refunded', { id, name, amount: moneyText(amountMinor, currency) });
  }
}

/** Each payment gets back at most what it has brought. */
function refundFreight(shipment: Shipment, amountMinor: number): void {
  const { order, payment, supplement, latestQuote } = shipment;
  // A shipment that is lost before it was weighed has no settlement yet, so one without a change
  // is made to record the refund.
  const settled = (shipment.freightSettlement ??= settlement(latestQuote, 0));
  let leftMinor = amountMinor;
  // The first payment is used up before the supplement. With 5000 and 300 paid, a refund of 5200
  // takes 5000 from the first and 200 from the second.
  for (const paid of [payment, supplement]) {
    if (!paid) continue;
    const partMinor = Math.min(leftMinor, paid.amountMinor - paid.refundedMinor);
    giveBack(paid, partMinor, order.shippingNo);
    leftMinor -= partMinor;
  }
  const [amount, reference] = [decimal(amountMinor), `RF${order.id}`];
  settled.entries.push({ id: nextId(), type: 'REFUND', reference, amount, status: 'SUCCEEDED' });
  // Refunds add up: `refunded` grows by the same amount by which `netCollected` falls.
  Object.assign(settled, {
    status: 'SETTLED',
    netCollected: decimal(minor(settled.netCollected) - amountMinor),
    amountDue: '0.00',
    refundDue: '0.00',
    refunded: decimal(minor(settled.refunded) + amountMinor),
  });
}

/** Money from a card goes back to the card, where the sandbox has no account to show. */
function giveBack(payment: Payment, amountMinor: number, businessReference: string): void {
  const { customerId, currency, paymentMethod } = payment;
  const refund = { businessType: 'SHIPPING_REFUND', businessReference, currency, amountMinor };
  if (paymentMethod === 'WALLET') book(customerId, refund);
  // Passes the new total, not this part: 300 returned earlier and 120 now make 420.
  noteRefund(payment, payment.refundedMinor + amountMinor);
}

/**
 * While this is true, the life cycle is held, so the parcels wait until settle changes the status.
 */
export const isUnderpaid = ({ freightSettlement }: Shipment) => freightSettlement?.status === 'SUPPLEMENT_REQUIRED';

/**
 * Called for a supplement that has been paid. The amount due is read before it is reset, so the
 * entry keeps it, and what was collected now equals the payable freight.
 */
export function settle({ freightSettlement, supplement: payment }: Shipment): void {
  if (!freightSettlement) return;
  const { payable, amountDue: amount, entries } = freightSettlement;
  entries.push({ id: payment?.id, type: 'SUPPLEMENT', reference: payment?.paymentNo, amount, status: 'SUCCEEDED' });
  Object.assign(freightSettlement, { status: 'SETTLED', netCollected: payable, amountDue: '0.00' });
}

/** The parcels leave the stock. If another shipment has taken one of them, the customer gets the money back. */
export function openShipmentPayment(shipment: Shipment): Payment {
  const { order, parcels, latestQuote } = shipment;
  // The callback uses `payment`, so it must not run before openFreightPayment has returned. This
  // function doesn't set `shipment.payment`, which renewStorage, applyCoupon and refundFreight
  // read.
  const payment = openFreightPayment(shipment, latestQuote.payableTotal, () => {
    // Checked again at the moment of payment. A parcel with an unfinished service passes too,
    // because isWaiting then holds the shipment at PAID until the staff are done.
    if (parcels.every((parcel) => canLeave(parcel) || parcel.isBusy?.())) return markPaid(shipment);
    giveBack(payment, payment.amountMinor, order.shippingNo);
    setStatus(shipment, 'CANCELLED');
    const { customerId, currency, shippingNo: name } = order;
    tell(customerId, 'shipment empty', { name, amount: moneyText(payment.amountMinor, currency) });
  });
  return payment;
}

export function markPaid(shipment: Shipment): void {
  // Moving the parcels is what takes them from the other unpaid shipments that contain them.
  for (const parcel of shipment.parcels) moveParcel(parcel, 'INTERNATIONAL_SHIPPING');
  const coupon = SHIPPING_COUPONS.find(({ id }) => id === shipment.couponId);
  // A coupon is spent only now, so a shipment that is never paid doesn't use it up.
  if (coupon) spentCoupons(shipment.order.customerId).codes.add(coupon.code);
  enterStatus(shipment, 'PAID');
}

/** The app finds the shipment of a payment by `businessReference`. */
export function openFreightPayment({ order }: Shipment, amount: string, onPaid: () => void, part = ''): Payment {
  // `part` keeps the references of several payments for one shipment apart. Without it, the
  // reference is just `shipping:` and the order's id.
  const businessReference = `shipping:${order.id}${part}`;
  const payment = { businessType: 'SHIPPING_ORDER', businessReference, number: order.shippingNo, currency: order.currency };
  return openPayment({ ...payment, customerId: order.customerId, amountMinor: minor(amount), onPaid });
}

/**
 * The freight comes from the rate and not from the latest quote, so a discount is worked out on
 * the price before any coupon.
 */
export const chargesOf = ({ order, rate, storageMinor }: Shipment): Charges => ({
  customerId: order.customerId,
  currency: rate.currency,
  freightMinor: minor(rate.payableTotal),
  storageMinor,
});

/**
 * Parcels go out as ids only, and the payments, the rate and the customer's choices stay inside.
 * PACK is offered only for a paid shipment without unfinished services.
 */
export function toWire(shipment: Shipment) {
  const { order, parcels, packages, latestQuote, freightSettlement, trackingEvents } = shipment;
  return {
    order,
    parcels: parcels.map(({ id }) => ({ parcelId: id })),
    packages,
    latestQuote,
    freightSettlement,
    trackingEvents,
    allowedActions: order.status === 'PAID' && !isWaiting(shipment) ? ['PACK'] : [],
  };
}
