// International shipments of purchased items, paid from the wallet.
import { MOCK_PACKAGING_SERVICES } from '@/backend/mock/seeds/retailServices';
import type { RetailServiceDefinition } from '@/core/contracts/retail';

import { spentCoupons } from '../coupons';
import { minor } from '../freight';
import { startLifeCycle } from '../lifeCycle';
import { change, moveParcel } from '../parcels';
import { inDays, now } from '../calendar';
import { updateRecord, refuseOrder } from '../retail';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, idempotent, requireCustomer, requireText } from '../rules';
import { buyService } from '../services';
import { type Charges, chooseCoupon, couponPreview } from '../shippingCoupons';
import { keepForEach, nextId } from '../state';
import { book } from '../wallet';
import { decimal, refuse } from '../wire';
import { findItem, type PurchasedItem } from './retailItems';

/**
 * Packs purchased items into one shipment, takes the freight from the wallet and follows the
 * shipment to the customer. Packing reserves the parcels of the items by freezing them, and a
 * cancellation before the payment releases them. A payment moves the items on and starts a life
 * cycle, which brings the shipment to DELIVERED. The customer confirms items one by one, so the
 * shipment becomes COMPLETED when it is next read after the last confirmation. A shipment keeps
 * references to the items themselves, so their current state is visible here.
 */
type Body = Record<string, unknown>;

export const retailConsolidationRoutes = routes({
  'GET /client/retail-consolidations': (request) => parcelsOf(requireCustomer(request).id).parcels.map(upToDate),
  'GET /client/retail-consolidations/:id': (request) => upToDate(requireParcel(request)),

  'POST /client/retail-consolidations': (request) => pack(requireCustomer(request).id, request.body).parcel,

  'GET /client/retail-consolidations/:id/coupons': (request) => {
    const packed = requireParcel(request);
    return couponPreview(chargesOf(requireCustomer(request).id, packed), 'STANDARD', packed.parcel.couponId);
  },

  'POST /client/retail-consolidations/:id/quote-coupon': (request) => {
    const packed = requireUnpaid(request);
    const { parcel, feesMinor } = packed;
    const coupon = chooseCoupon(request.body.couponId, chargesOf(requireCustomer(request).id, packed));
    // The total is worked out from the fees before any coupon, so another choice replaces the
    // first one. With fees of 2300, a coupon of 300 gives 2000, and changing to one of 500 gives
    // 1800.
    return updateRecord(parcel, {
      couponId: coupon.id,
      couponCode: coupon.code,
      couponDiscountTotal: decimal(coupon.discountMinor),
      payableTotal: decimal(feesMinor - coupon.discountMinor),
    });
  },

  'POST /client/retail-consolidations/:id/cancel': (request) => {
    const { parcel, items } = requireUnpaid(request);
    // Undoes the freezing done by `pack`, so that the items can go into another shipment.
    for (const item of items) change(item.parcel, { status: 'IN_STOCK' });
    return updateRecord(parcel, { status: 'CANCELLED' });
  },

  'POST /client/retail-consolidations/:id/pay': (request) => {
    const { id: customerId } = requireCustomer(request);
    // The shipment is looked up and checked inside the callback, so these checks run only when
    // `idempotent` calls it.
    return idempotent(request, () => payParcel(customerId, requireUnpaid(request)));
  },

  'POST /client/retail-consolidations/shipping-parcels': (request) =>
    itemsOf(requireCustomer(request).id, request.body.orderItemIds).map(({ parcel }) => parcel.id),
});

type Parcel = ReturnType<typeof newParcel>;

const parcelsOf = keepForEach(() => ({ parcels: [] as Parcel[] }));

/** The shipments of the shop's own service. */
export const shopShipmentsOf = (customerId: string) => parcelsOf(customerId).parcels.map(({ parcel }) => parcel);

export function pack(customerId: string, body: Body): Parcel {
  // An id that the customer doesn't own is refused during this lookup. All checks come before the
  // first change, so a refused request leaves no item frozen.
  const items = itemsOf(customerId, body.orderItemIds);
  const isReady = items.every(({ fulfillment }) => fulfillment.status === 'READY_FOR_CONSOLIDATION');
  // The length needs its own check, because `every` is true for an empty list.
  if (items.length === 0 || !isReady) refuseOrder('RETAIL_INVALID_STATE');
  // An item can be ready while its parcel is FROZEN for another shipment or held back as RECEIVED
  // for a service.
  if (items.some(({ parcel }) => parcel.status !== 'IN_STOCK')) refuseOrder('RETAIL_CONSOLIDATION_ITEM_RESERVED');

  const services = idsOf(body.packagingServiceIds).map(
    (id) => MOCK_PACKAGING_SERVICES.find((service) => service.id === id) ?? refuseOrder('SERVICE_UNAVAILABLE'),
  );
  const packed = newParcel(items, services, requireText(body, 'shippingAddressJson'));
  parcelsOf(customerId).parcels.unshift(packed);
  // This is the reservation: the status check above refuses these parcels from now on.
  for (const { parcel } of items) change(parcel, { status: 'FROZEN' });
  return packed;
}

export function payParcel(customerId: string, packed: Parcel): Parcel['parcel'] {
  const { payableTotal, consolidationNo, currency, id, couponCode } = packed.parcel;
  const payment = { businessType: 'SHIPPING_PAYMENT', businessReference: consolidationNo, currency };
  // The amount is negative because it leaves the wallet. A false result means that nothing may be
  // shipped, so this comes before the changes below.
  const isPaid = book(customerId, { ...payment, amountMinor: -minor(payableTotal) });
  if (!isPaid) refuse(402, 402, 'The wallet holds too little');
  moveItems(packed, 'INTERNATIONAL_SHIPPING');
  // A coupon is used up by the payment and not by choosing it, so a cancelled shipment doesn't
  // cost the customer a coupon.
  if (couponCode) spentCoupons(customerId).codes.add(couponCode);
  startLifeCycle({
    kind: 'retailShipment',
    id,
    customerId,
    state: () => packed.parcel.status,
    enter: (status) => enterStatus(packed, status),
    // Packing waits while the staff work on any of the items. The other states aren't held. A
    // parcel without `isBusy` counts as not busy.
    isHeld: () => packed.parcel.status === 'PACKING' && packed.items.some(({ parcel }) => parcel.isBusy?.()),
  });
  return updateRecord(packed.parcel, { status: 'PACKING', paidTotal: payableTotal });
}

function enterStatus(packed: Parcel, status: string): void {
  const { parcel } = packed;
  // The tracking number depends on the id alone, so writing it again in a later state changes
  // nothing.
  updateRecord(parcel, { status, trackingNo: `VM${parcel.id}` });
  if (status !== 'DELIVERED') return;
  updateRecord(parcel, { deliveredAt: now(), confirmDeadlineAt: inDays(14) });
  // Each parcel passes the move on to its own item, which is how the items learn of the delivery.
  moveItems(packed, 'DELIVERED');
}

const moveItems = ({ items }: Parcel, to: 'INTERNATIONAL_SHIPPING' | 'DELIVERED') => {
  for (const { parcel } of items) moveParcel(parcel, to);
};

/** A shipment is completed when the customer has received all of its items. */
function upToDate({ parcel, items }: Parcel): Parcel['parcel'] {
  // One item that isn't COMPLETED, for example because it is being returned, keeps the shipment in
  // DELIVERED.
  const isConfirmed = parcel.status === 'DELIVERED' && items.every(({ fulfillment }) => fulfillment.status === 'COMPLETED');
  return isConfirmed ? updateRecord(parcel, { status: 'COMPLETED' }) : parcel;
}

/**
 * What a coupon is worked out from. The packaging isn't part of it, although the customer pays for
 * it in the same total.
 */
const chargesOf = (customerId: string, { parcel }: Parcel): Charges => ({
  customerId,
  currency: parcel.currency,
  freightMinor: minor(parcel.freightFeeTotal),
  storageMinor: 0,
});

function newParcel(items: PurchasedItem[], services: RetailServiceDefinition[], shippingAddressJson: string) {
  const packagingMinor = services.reduce((sum, { unitPriceMinor }) => sum + unitPriceMinor, 0);
  // The freight depends on the number of items: three cost 1500 + 750 = 2250, to which the
  // packaging is added.
  const freightMinor = 1500 + 250 * items.length;
  const id = nextId();
  // The cast keeps the inferred type open for text, since these fields are filled in later.
  const nothing = null as string | null;
  const parcel = {
    id,
    consolidationNo: `RC${id}`,
    status: 'AWAITING_FREIGHT_PAYMENT',
    shippingAddressJson,
    couponId: nothing,
    couponCode: nothing,
    couponDiscountTotal: '0.00',
    packagingFeeTotal: decimal(packagingMinor),
    freightFeeTotal: decimal(freightMinor),
    payableTotal: decimal(packagingMinor + freightMinor),
    paidTotal: '0.00',
    currency: items[0]?.item.currency ?? 'USD',
    trackingNo: nothing,
    paymentDeadlineAt: inDays(1),
    deliveredAt: nothing,
    confirmDeadlineAt: nothing,
    items: items.map(({ fulfillment: { orderId, orderItemId } }) => ({ orderId, orderItemId })),
    services: services.map((service) => buyService(service, { quantity: 1 }, id, 1).wire),
    createdAt: now(),
    updatedAt: now(),
    version: 0,
  };
  // `items` holds the purchased items themselves for later moves, while the record for the app has
  // just their ids. `feesMinor` stays at the amount without a coupon.
  return { parcel, items, feesMinor: packagingMinor + freightMinor };
}

/**
 * Anything but a list counts as empty, so `pack` then refuses it for having no items.
 */
const idsOf = (value: unknown) => (Array.isArray(value) ? value.map(String) : []);

const itemsOf = (customerId: string, ids: unknown) => idsOf(ids).map((id) => findItem(customerId, id));

function requireParcel(request: SandboxRequest<':id'>): Parcel {
  const { parcels } = parcelsOf(requireCustomer(request).id);
  return parcels.find(({ parcel }) => parcel.id === request.params.id) ?? refuse(404, 404, 'No such shipment');
}

function requireUnpaid(request: SandboxRequest<':id'>): Parcel {
  const packed = requireParcel(request);
  // The version is compared before the state, for every action that needs an unpaid shipment.
  checkVersion(packed.parcel, request.body.expectedVersion);
  return packed.parcel.status === 'AWAITING_FREIGHT_PAYMENT' ? packed : refuseOrder('RETAIL_INVALID_STATE');
}
