import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { PackageEstimate, WarehouseRepository, WarehouseSelection } from '@/core/contracts/warehouse';
import { type DemoGood, demoGoods, STORAGE_STATES, type StorageState } from '@/features/previews/warehouseGoods';
import { inspectionPhotos } from '@/features/previews/warehousePictures';
import { fulfillmentOf, NOW, orderIdOf, parcelOf, storageOf } from '@/features/previews/warehouseRecords';
import { deliveriesOf } from '@/features/previews/warehouseServices';
import type { Picture } from '@/ui/assets/picture';

type Options = {
  /** Whether the free storage of the headphones ends in half an hour, or ended two days ago. */
  storageState?: StorageState;
  /** Adds three more items. */
  fullCatalog?: boolean;
};

/**
 * Demo data for the warehouse screens, in memory, always the same. `uriOf` returns the address of a picture or video in
 * the app.
 */
export function createWarehouseFixture(uriOf: (media: Picture) => string, { storageState, fullCatalog = false }: Options = {}) {
  // No state means 'usual'. The second fallback covers a value outside the type that arrives at
  // run time.
  const headphones = STORAGE_STATES[storageState ?? 'usual'] ?? STORAGE_STATES.usual;
  // An order has to be older than the arrival of its goods. The headphones arrive on 9 or 11
  // September in the two special states, but on 5 October in the usual one.
  const createdAt = storageState ? '2026-09-01T00:00:00Z' : '2026-10-01T00:00:00Z';
  const goods = demoGoods(headphones)
    .filter(({ isExtra }) => fullCatalog || !isExtra)
    .map((good) => {
      // The jackets have used up the whole period: 180 days less 30 free ones leaves 150 to pay.
      // The other number matters only for the first headphones, as no further item has an arrival
      // time.
      const days = good.id === 'patagonia' ? 150 : headphones.billableDays;
      // Without an arrival time there is nothing to count from, so the detail gets no storage
      // record.
      const storage = good.receivedAt ? storageOf(good, good.receivedAt, days) : undefined;
      const detail = fulfillmentOf(good, createdAt, uriOf, storage);
      // Needs the services in the order in which servicesOf returns them, because the media are
      // assigned by position.
      const deliveries = deliveriesOf(good, detail.services ?? [], uriOf);
      // These photos follow good.photos, while the parcel's own record follows ownPhotos, so the
      // two sets can differ for one item.
      return { good, detail, deliveries, parcel: parcelOf(good, uriOf), photos: inspectionPhotos[good.photos].map(uriOf) };
    });
  // Gives one entry or none, since each item has an order of its own. An unknown id gives an empty
  // array.
  const ordered = (orderId: string) => goods.filter(({ good }) => orderIdOf(good) === orderId);

  // Both repositories satisfy a Partial of their contract: the compiler checks the methods that
  // are here and doesn't ask for the others.
  return {
    nowIso: NOW,
    measurementCaption: 'Pkg demo',
    initialSelectedKeys: storageState ? [] : ['retail:sony', 'retail:walkman'],

    repository: {
      list: async () => goods.map(({ parcel }) => parcel),
      // Takes an id such as 'design-sony'. The throw happens inside an async function, so the
      // caller sees a rejected promise.
      get: async (id) => ordered(id)[0]?.parcel ?? refuse('Design parcel is unavailable'),
      estimatePackage: async (selection) => estimate(selection),
      // Unlike `get`, this answers an unknown id with an empty list.
      getQcPhotos: async (id) => ordered(id)[0]?.photos ?? [],
      prepareSelection: async () => refuse('Design fixtures cannot create shipments'),
    } satisfies Partial<WarehouseRepository>,

    retailRepository: {
      // Takes the bare id, such as 'sony', and not the order id that the methods below expect.
      getFulfillmentItem: async (id) => goods.find(({ good }) => good.id === id)?.detail ?? refuse('Design item is unavailable'),
      getCheckoutContext: async (orderId) => ({
        lines: ordered(orderId).map(({ good }) => lineOf(good)),
        agreement: null,
        acceptedAt: null,
      }),
      listFulfillmentItems: async () => goods.map(({ detail }) => detail),
      listRetailConsolidations: async () => [],
      listServiceDeliveries: async (orderId) => ordered(orderId).flatMap(({ deliveries }) => deliveries),
      // Items without a note are left out, so an order can have no instructions at all.
      listInstructions: async (orderId) =>
        ordered(orderId).flatMap(({ good: { id, note } }) => (note ? [{ itemId: id, note, mediaIds: [] }] : [])),
    } satisfies Partial<RetailOrderRepository>,
  };
}

const lineOf = ({ id, shop }: DemoGood) => ({
  itemId: id,
  shopName: shop,
  sourcePlatform: 'design',
  referencePriceCnyMinor: 0,
});

/** Available for an empty selection, and for the two items that are selected at the beginning. */
function estimate(selection: WarehouseSelection): PackageEstimate {
  // The 150 g of packing count even when nothing is selected, and are part of both packed weights
  // below.
  const common = { ruleVersion: 'WAREHOUSE-ORTHOGONAL-V1', packingMaterialWeightGrams: 150, asOf: NOW };
  if (selection.length === 0) {
    // Null says that there is no measurement, which a zero would not.
    const unmeasured = { lengthCm: null, widthCm: null, heightCm: null, volumeCubicMeters: null };
    return { ...common, ...unmeasured, selectedItems: 0, itemWeightGrams: 0, packedWeightGrams: 150 };
  }
  // Sorted, so that the order of selection doesn't matter. `map` has already made a new array, so
  // the caller's selection keeps its order.
  const ids = selection.map(({ id }) => id).sort();
  // Only this exact pair has an estimate. One of the two alone, a third item or a duplicate is
  // refused.
  if (ids.join() !== 'design-sony,design-walkman') refuse('This design reference has no matching estimate');
  // 40 × 25 × 15 cm = 15,000 cm³, which is 0.015 m³.
  const measured = { lengthCm: 40, widthCm: 25, heightCm: 15, volumeCubicMeters: '0.01500' };
  // 450 g for the headphones and 1350 g for the player make 1800 g; with 150 g of packing, 1950 g.
  return { ...common, ...measured, selectedItems: 2, itemWeightGrams: 1800, packedWeightGrams: 1950 };
}

/**
 * The return type `never` lets a call stand after `??` without adding undefined to the result.
 */
function refuse(reason: string): never {
  throw new Error(reason);
}
