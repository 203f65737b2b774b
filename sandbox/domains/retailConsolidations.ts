// International parcels of purchased items, paid from the wallet. One that is paid for arrives at once.
import { MOCK_PACKAGING_SERVICES } from '@/backend/mock/seeds/retailServices';
import type { RetailServiceDefinition } from '@/core/contracts/retail';

import { amend, inDays, now, refuseOrder } from '../retail';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, idempotent, requireCustomer, requireText } from '../rules';
import { keepForEach, nextId } from '../state';
import { buyService } from '../services';
import { book } from '../wallet';
import { decimal, refuse } from '../wire';
import { findItem, move, type PurchasedItem } from './retailItems';

type Body = Record<string, unknown>;

const COUPON = { id: '9101', code: 'SHIP5', discountMinor: 500 };

export const retailConsolidationRoutes = routes({
  'GET /client/retail-consolidations': (request) =>
    parcelsOf(requireCustomer(request).id).parcels.map(({ parcel }) => parcel),
  'GET /client/retail-consolidations/:id': (request) => requireParcel(request).parcel,

  'POST /client/retail-consolidations': (request) => pack(requireCustomer(request).id, request.body).parcel,

  'GET /client/retail-consolidations/:id/coupons': (request) => {
    const { parcel } = requireParcel(request);
    const discount = decimal(COUPON.discountMinor);
    const { currency, couponId, couponCode, couponDiscountTotal, freightFeeTotal } = parcel;
    return {
      routeCode: 'STANDARD',
      currency,
      eligibleAmount: freightFeeTotal,
      selectedCouponId: couponId,
      selectedCouponCode: couponCode,
      discount: couponDiscountTotal,
      options: [
        {
          id: COUPON.id,
          code: COUPON.code,
          name: 'Freight saving',
          discount,
          currency,
          scopeType: 'FREIGHT',
          eligible: true,
        },
      ],
    };
  },

  'POST /client/retail-consolidations/:id/quote-coupon': (request) => {
    const { parcel, feesMinor } = requireUnpaid(request);
    const { couponId } = request.body;
    if (couponId !== null && couponId !== COUPON.id) refuse(409, 409, 'No such coupon');
    const coupon = couponId === null ? { id: null, code: null, discountMinor: 0 } : COUPON;
    return amend(parcel, {
      couponId: coupon.id,
      couponCode: coupon.code,
      couponDiscountTotal: decimal(coupon.discountMinor),
      payableTotal: decimal(feesMinor - coupon.discountMinor),
    });
  },

  'POST /client/retail-consolidations/:id/cancel': (request) =>
    amend(requireUnpaid(request).parcel, { status: 'CANCELLED' }),

  'POST /client/retail-consolidations/:id/pay': (request) => {
    const { id: customerId } = requireCustomer(request);
    return idempotent(request, () => {
      const { parcel } = requireUnpaid(request);
      const amountMinor = -Math.round(Number(parcel.payableTotal) * 100);
      const payment = { businessType: 'SHIPPING_PAYMENT', businessReference: parcel.consolidationNo };
      const isPaid = book(customerId, { ...payment, amountMinor, currency: parcel.currency });
      if (!isPaid) refuse(402, 402, 'The wallet holds too little');
      for (const item of itemsOf(
        customerId,
        parcel.items.map(({ orderItemId }) => orderItemId),
      )) {
        move(item, { status: 'DELIVERED', deliveryConfirmDeadlineAt: inDays(14) });
      }
      return amend(parcel, {
        status: 'DELIVERED',
        paidTotal: parcel.payableTotal,
        trackingNo: `VM${parcel.id}`,
        deliveredAt: now(),
        confirmDeadlineAt: inDays(14),
      });
    });
  },

  'POST /client/retail-consolidations/shipping-parcels': (request) =>
    itemsOf(requireCustomer(request).id, request.body.orderItemIds).map(({ parcelId }) => parcelId),
});

type Parcel = ReturnType<typeof newParcel>;

const parcelsOf = keepForEach(() => ({ parcels: [] as Parcel[] }));

function pack(customerId: string, body: Body): Parcel {
  const items = itemsOf(customerId, body.orderItemIds);
  const isReady = items.every(({ fulfillment }) => fulfillment.status === 'READY_FOR_CONSOLIDATION');
  if (items.length === 0 || !isReady) refuseOrder('RETAIL_INVALID_STATE');
  const { parcels } = parcelsOf(customerId);
  const open = parcels.filter(({ parcel }) => parcel.status !== 'CANCELLED').flatMap(({ parcel }) => parcel.items);
  const isTaken = items.some(({ item }) => open.some(({ orderItemId }) => orderItemId === item.id));
  if (isTaken) refuseOrder('RETAIL_CONSOLIDATION_ITEM_RESERVED');

  const services = idsOf(body.packagingServiceIds).map(
    (id) => MOCK_PACKAGING_SERVICES.find((service) => service.id === id) ?? refuseOrder('SERVICE_UNAVAILABLE'),
  );
  const packed = newParcel(items, services, requireText(body, 'shippingAddressJson'));
  parcels.unshift(packed);
  return packed;
}

function newParcel(items: PurchasedItem[], services: RetailServiceDefinition[], shippingAddressJson: string) {
  const packagingMinor = services.reduce((sum, { unitPriceMinor }) => sum + unitPriceMinor, 0);
  const freightMinor = 1500 + 250 * items.length;
  const id = nextId();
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
  return { parcel, feesMinor: packagingMinor + freightMinor };
}

const idsOf = (value: unknown) => (Array.isArray(value) ? value.map(String) : []);

const itemsOf = (customerId: string, ids: unknown) => idsOf(ids).map((id) => findItem(customerId, id));

function requireParcel(request: SandboxRequest<':id'>): Parcel {
  const { parcels } = parcelsOf(requireCustomer(request).id);
  return parcels.find(({ parcel }) => parcel.id === request.params.id) ?? refuse(404, 404, 'No such shipment');
}

function requireUnpaid(request: SandboxRequest<':id'>): Parcel {
  const packed = requireParcel(request);
  checkVersion(packed.parcel, request.body.expectedVersion);
  return packed.parcel.status === 'AWAITING_FREIGHT_PAYMENT' ? packed : refuseOrder('RETAIL_INVALID_STATE');
}
