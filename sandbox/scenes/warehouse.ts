// Goods in the warehouse, and parcels on the way to it.
import { type PlacedOrder } from '../domains/retailOrders';
import { both } from '../languages';
import { daysAgo } from '../calendar';
import { moveItems, buy, buyWithServices, sendParcel, parcelsIn } from '../shopping';
import { scene } from './scene';

/** Goods that cost a storage fee, have reached the limit, or were destroyed. */
scene('storage', (customerId) => ({
  free: buyInto(12, 'READY_FOR_CONSOLIDATION', () => buy(customerId, 'utility-crossbody-bag')),
  ending: buyInto(28, 'READY_FOR_CONSOLIDATION', () => buy(customerId, 'smart-desk-light')),
  overdue: buyInto(44, 'READY_FOR_CONSOLIDATION', () => buy(customerId, 'minimal-wall-clock')),
  atLimit: buyInto(182, 'READY_FOR_CONSOLIDATION', () => buy(customerId, 'soft-loop-bath-mat')),
  // a week after the limit
  destroyed: buyInto(200, 'READY_FOR_CONSOLIDATION', () => buy(customerId, 'folding-camp-stool')),
}));

/** Parcels that are expected, just received, waiting for a decision, and ready. `count` adds as many ready ones. */
scene('warehouse', (customerId, { count = 0 }) => ({
  expected: daysAgo(3, () => sendParcel(customerId, both('Tangram puzzle', '七巧板'))),
  received: daysAgo(6, () => sendParcel(customerId, both('Two paperbacks', '两本书'), 'RECEIVED')),
  ready: daysAgo(9, () => sendParcel(customerId, both('Camp lantern', '露营灯'), 'IN_STOCK')),
  older: daysAgo(45, () => sendParcel(customerId, both('Knit cap', '针织帽'), 'IN_STOCK')),
  bought: buyInto(6, 'AWAITING_USER_DECISION', () => buy(customerId, 'heavyweight-boxy-tee')),
  dented: buyInto(5, 'AWAITING_USER_DECISION', () => buy(customerId, 'ceramic-pour-over-set')),
  filmed: buyInto(4, 'READY_FOR_CONSOLIDATION', () =>
    buyWithServices(
      customerId,
      'velmora-pocket-camera',
      ['CHECKOUT_VIDEO', 'CHECKOUT_DETAIL_PHOTOS'],
      both('Please leave the film door closed.', '请不要打开相机后盖。'),
    ),
  ),
  ...Object.fromEntries(Array.from({ length: Number(count) }, (_, index) => [`parcel${index}`, manyParcels(customerId, index)])),
}));

function buyInto(days: number, state: string, shop: () => PlacedOrder): string {
  return daysAgo(days, () => {
    const placed = shop();
    moveItems(placed, state);
    return parcelsIn(placed)[0]!;
  });
}

const manyParcels = (customerId: string, index: number) =>
  daysAgo(1 + (index % 40), () => sendParcel(customerId, both(`Parcel ${index + 1}`, `包裹 ${index + 1}`), 'IN_STOCK'));

/** Parcels that the customer announced. The carriers know no number that ends with eight zeros. */
scene('forwarding', (customerId) => ({
  stored: daysAgo(20, () => sendParcel(customerId, both('Rain shell', '冲锋衣'), 'IN_STOCK')),
  received: daysAgo(4, () => sendParcel(customerId, both('Birthday present', '生日礼物'), 'RECEIVED')),
  declared: daysAgo(1, () => sendParcel(customerId, both('Two board games', '两套桌游'))),
}));
