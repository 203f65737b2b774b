import type {
  RetailDailyStorage,
  RetailFulfillmentDetail,
  RetailItemFulfillment,
  RetailItemService,
} from '@/core/contracts/retail';
import type { WarehouseItem } from '@/core/contracts/warehouse';

/** For tests: two caps, ready to ship. */
export const boughtItem = (
  fulfillment: Partial<RetailItemFulfillment> = {},
  storage?: Partial<RetailDailyStorage>,
  services: Partial<RetailItemService>[] = [],
) =>
  ({
    fulfillment: { orderId: '7', status: 'ready_for_consolidation', version: 1, ...fulfillment },
    item: { id: '1', title: 'Cap', spec: 'Blue', imageUrl: '/cap.jpg', quantity: 2, unitPriceMinor: 1200, currency: 'USD' },
    storage,
    services: services.map((service) => ({ orderItemId: '1', ...service })),
    storageCycles: [],
    allowedActions: [],
  }) as unknown as RetailFulfillmentDetail;

/** For tests: a parcel that is ready to ship. */
export const parcelWith = (changes: Partial<WarehouseItem> = {}): WarehouseItem => ({
  id: '9',
  warehouseId: 'w',
  itemNo: 'WH9',
  customerId: 'c',
  sourceType: 'forwarding',
  sourceNo: 'SF100',
  label: 'Box',
  imageUrl: '/box.jpg',
  imageKey: 'home',
  weightGrams: 1360,
  lengthCm: 40,
  widthCm: 30,
  heightCm: 12.5,
  category: 'general',
  status: 'ready_to_pack',
  qc: { photoPaths: [], expectedQuantity: 2, receivedQuantity: 2, exteriorResult: 'passed', issueAccepted: false },
  receivedAt: '2026-01-01T00:00:00Z',
  storageFreeUntil: '',
  version: 1,
  ...changes,
});
