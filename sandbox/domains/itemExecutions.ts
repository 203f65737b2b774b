// The progress of buying each item, from the shop or from a link.
import type { Parcel } from '../parcels';
import { routes } from '../router';
import { requireCustomer } from '../rules';
import { findPurchase } from './purchasing';
import { itemsOf, type PurchasedItem, wasNeverReceived } from './retailItems';
import { requireOrder } from './retailOrders';

export const itemExecutionRoutes = routes({
  'GET /client/purchase-orders/:id/item-executions': (request) => {
    const customerId = requireCustomer(request).id;
    const purchase = findPurchase(customerId, request.params.id);
    if (purchase) {
      const { order, parcel } = purchase;
      const status = PURCHASE_STATUS.get(order.status) ?? order.status;
      return order.items.map(({ id }, index) => execution(id, `${order.orderNo}-${index + 1}`, status, parcel));
    }
    const { order, sources } = requireOrder(request);
    return order.items.map(({ id }, index) => {
      const bought = itemsOf(customerId).find(({ item }) => item.id === id);
      const status = bought ? statusOf(bought) : order.status === 'CANCELLED' ? 'CANCELLED' : 'PAYMENT_PENDING';
      return {
        ...execution(id, `${order.orderNo}-${index + 1}`, status, bought?.parcel ?? null),
        shopName: sources[index]?.shopName,
      };
    });
  },
});

/** Orders from a link have one status for the whole order. This translates it for the list of items. */
const PURCHASE_STATUS = new Map([
  ['UNPAID', 'PAYMENT_PENDING'],
  ['PENDING_INBOUND', 'DOMESTIC_SHIPPING'],
  ['INBOUND', 'WAREHOUSE_RECEIVED'],
  // sold out, which the order itself says
  ['ABNORMAL', 'WALLET_REFUNDED'],
  ['INTERNATIONAL_TRANSIT', 'INTERNATIONAL_SHIPPING'],
]);

/** Says what happened to items that nobody has received. */
function statusOf(bought: PurchasedItem): string {
  const { status } = bought.fulfillment;
  if (status === 'WALLET_REFUNDED' && !bought.itemReturn) return 'OUT_OF_STOCK';
  return wasNeverReceived(bought) ? 'CANCELLED' : status;
}

const NOT_BOUGHT = ['PAYMENT_PENDING', 'PROCUREMENT_PENDING', 'PURCHASING', 'OUT_OF_STOCK', 'CANCELLED'];

const NOT_SENT = [...NOT_BOUGHT, 'PROCURED', 'PURCHASED'];

/** What was sold out is refunded before it was bought. */
const isSoldOut = (status: string, parcel: Parcel | null) => status === 'WALLET_REFUNDED' && !parcel?.receivedAt;

const execution = (orderItemId: string, lineNo: string, status: string, parcel: Parcel | null) => ({
  orderItemId,
  lineNo,
  status,
  procurementStatus: status,
  externalOrderNo: NOT_BOUGHT.includes(status) || isSoldOut(status, parcel) ? null : `26${orderItemId}0817`,
  shipments:
    parcel && !NOT_SENT.includes(status) && !isSoldOut(status, parcel)
      ? [
          {
            shipmentId: parcel.id,
            carrierCode: 'SF',
            trackingNo: parcel.trackingNo,
            status: parcel.receivedAt ? 'DELIVERED' : 'IN_TRANSIT',
          },
        ]
      : [],
});
