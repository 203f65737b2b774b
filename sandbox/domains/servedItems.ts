// Items for which customers can buy services after the order, from the shop or from a link.
import type { SandboxRequest } from '../router';
import { requireCustomer } from '../rules';
import type { BoughtService } from '../services';
import { refuse } from '../wire';
import { addPurchaseService, findPurchase } from './purchasing';
import { addService, IN_STOCK, requireItem } from './retailItems';

/**
 * The later lists are built from this one, so a status added here also counts as before arrival
 * and before shipping.
 */
const BEFORE_PURCHASE = ['PROCUREMENT_PENDING', 'PURCHASING'];
const BEFORE_ARRIVAL = [...BEFORE_PURCHASE, 'PROCURED', 'PURCHASED', 'TO_WAREHOUSE', 'PENDING_INBOUND'];
const BEFORE_SHIPPING = [...BEFORE_ARRIVAL, 'WAREHOUSE_RECEIVED', 'INSPECTING', 'INBOUND', ...IN_STOCK];

/** These services only make one step faster. */
const USEFUL = new Map([
  ['CHECKOUT_SPEEDY_RESPONSE', BEFORE_PURCHASE],
  ['CHECKOUT_PRIORITY_STOCK_IN', BEFORE_ARRIVAL],
]);

/**
 * Tries the id as a purchase first and takes it for a retail item only if none is found. Both
 * branches return the same fields, and `add` keeps hold of the record that was found, so callers
 * needn't know which kind they have. A purchase without the item is refused at once, with no
 * second try among retail items.
 */
export function servedItem(request: SandboxRequest<':id' | ':itemId'>) {
  const { id, itemId } = request.params;
  const purchase = findPurchase(requireCustomer(request).id, id);
  if (purchase) {
    const { order, services } = purchase;
    const item = order.items.find((line) => line.id === itemId) ?? refuse(404, 404, 'No such item');
    return {
      ...served(order),
      number: order.orderNo,
      itemId,
      quantity: item.quantity,
      currency: order.currency,
      services: services.filter(({ service }) => service.orderItemId === itemId),
      add: (service: BoughtService) => addPurchaseService(purchase, service, item.imageUrl),
    };
  }
  const bought = requireItem(request, itemId);
  const { fulfillment, item } = bought;
  return {
    ...served(fulfillment),
    number: `RO${fulfillment.orderId}`,
    itemId,
    quantity: item.quantity,
    currency: item.currency,
    services: bought.services.filter(({ isExtra }) => isExtra),
    add: (service: BoughtService) => addService(bought, service),
  };
}

const served = ({ status, version }: { status: string; version: number }) => ({
  version,
  isEligible: BEFORE_SHIPPING.includes(status),
  // A code outside the map stays useful until shipping. With status PURCHASED,
  // CHECKOUT_SPEEDY_RESPONSE gives false and CHECKOUT_PRIORITY_STOCK_IN true, while `isEligible`
  // is true for both.
  isUseful: ({ code }: { code: string }) => (USEFUL.get(code) ?? BEFORE_SHIPPING).includes(status),
});
