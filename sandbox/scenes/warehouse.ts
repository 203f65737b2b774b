// Goods in the warehouse, and parcels on the way to it.
import { type PlacedOrder } from '../domains/retailOrders';
import { destroy, findParcel } from '../parcels';
import { daysAgo } from '../retail';
import { moveItems, buy, buyWithServices, sendParcel, parcelsIn } from '../shopping';
import { scene } from './scene';

/** Goods that cost a storage fee, have reached the limit, or were destroyed. */
scene('storage', (customerId) => ({
  free: buyInto(12, 'READY_FOR_CONSOLIDATION', () => buy(customerId, 'utility-crossbody-bag')),
  ending: buyInto(28, 'READY_FOR_CONSOLIDATION', () => buy(customerId, 'smart-desk-light')),
  overdue: buyInto(44, 'READY_FOR_CONSOLIDATION', () => buy(customerId, 'minimal-wall-clock')),
  atLimit: buyInto(182, 'READY_FOR_CONSOLIDATION', () => buy(customerId, 'soft-loop-bath-mat')),
  destroyed: destroyed(
    customerId,
    buyInto(200, 'READY_FOR_CONSOLIDATION', () => buy(customerId, 'folding-camp-stool')),
  ),
}));

/** Parcels that are expected, just received, waiting for a decision, and ready. `count` adds as many ready ones. */
scene('warehouse', (customerId, { count = 0 }) => ({
  expected: daysAgo(3, () => sendParcel(customerId, 'Tangram from a friend')),
  received: daysAgo(6, () => sendParcel(customerId, 'Two paperbacks', 'RECEIVED')),
  ready: daysAgo(9, () => sendParcel(customerId, 'Tent lamp', 'IN_STOCK')),
  older: daysAgo(45, () => sendParcel(customerId, 'Knit cap', 'IN_STOCK')),
  bought: buyInto(6, 'AWAITING_USER_DECISION', () => buy(customerId, 'heavyweight-boxy-tee')),
  dented: buyInto(5, 'AWAITING_USER_DECISION', () => buy(customerId, 'ceramic-pour-over-set')),
  filmed: buyInto(4, 'READY_FOR_CONSOLIDATION', () =>
    buyWithServices(
      customerId,
      'velmora-pocket-camera',
      ['CHECKOUT_VIDEO', 'CHECKOUT_DETAIL_PHOTOS'],
      'Please leave the film door closed.',
    ),
  ),
  ...Object.fromEntries(Array.from({ length: Number(count) }, (_, index) => [`parcel${index}`, manyParcels(customerId, index)])),
}));

function destroyed(customerId: string, parcelId: string): string {
  daysAgo(12, () => destroy(findParcel(customerId, parcelId)));
  return parcelId;
}

function buyInto(days: number, state: string, shop: () => PlacedOrder): string {
  return daysAgo(days, () => {
    const placed = shop();
    moveItems(placed, state);
    return parcelsIn(placed)[0]!;
  });
}

const manyParcels = (customerId: string, index: number) =>
  daysAgo(1 + (index % 40), () => sendParcel(customerId, `Parcel ${index + 1}`, 'IN_STOCK'));

/** Parcels that the customer announced. The carriers know no number that ends with eight zeros. */
scene('forwarding', (customerId) => ({
  stored: daysAgo(20, () => sendParcel(customerId, '冬季外套', 'IN_STOCK')),
  received: daysAgo(4, () => sendParcel(customerId, 'Birthday present', 'RECEIVED')),
  declared: daysAgo(1, () => sendParcel(customerId, 'Two board games')),
}));
