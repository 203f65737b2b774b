import type { CustomerAddress } from '@/core/contracts/account';
import type { DestinedEstimateRequest, ShipmentEstimateRequest } from '@/core/contracts/shipping';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { hasPostalCodes, needsState } from '@/core/rules/addressNeeds';
import { isFilled } from '@/core/rules/values';

/** Whether a parcel can be sent there. Some routes also need a tax number. */
export function validAddress(address: CustomerAddress | undefined): address is CustomerAddress {
  if (address?.status !== 'active' || !/^[A-Z]{2}$/.test(address.countryCode)) return false;
  if (needsState(address.countryCode) && !isFilled(address.province)) return false;
  if (hasPostalCodes(address.countryCode) && !isFilled(address.postalCode)) return false;
  return [address.receiver, address.contact, address.address, address.city].every(isFilled);
}

/** Returns undefined if the items can't travel in one parcel: all must be ready, weighed and in the same warehouse. */
export function shipmentRoutePreview(items: readonly WarehouseItem[]): ShipmentEstimateRequest | undefined {
  const warehouseId = items[0]?.warehouseId;
  const canTravel = (item: WarehouseItem) =>
    item.warehouseId === warehouseId && item.status === 'ready_to_pack' && item.weightGrams > 0;
  if (!warehouseId || !items.every(canTravel)) return undefined;

  const categories = new Set(items.map(({ category }) => category));
  return {
    warehouseId,
    originWarehouse: '',
    actualWeightGrams: sum(items.map(({ weightGrams }) => weightGrams)),
    category: categories.size === 1 ? items[0]!.category : 'general',
    attributeCodes: [...new Set(items.flatMap(({ attributeCodes = [] }) => attributeCodes))].sort(),
    remoteArea: false,
    ...stackedSize(items),
  };
}

/** The items on top of each other. Without the size of every item, the price depends only on the weight. */
function stackedSize(items: readonly WarehouseItem[]) {
  if (!items.every(({ lengthCm, widthCm, heightCm }) => lengthCm > 0 && widthCm > 0 && heightCm > 0)) return {};
  return {
    lengthCm: Math.max(...items.map(({ lengthCm }) => lengthCm)),
    widthCm: Math.max(...items.map(({ widthCm }) => widthCm)),
    heightCm: sum(items.map(({ heightCm }) => heightCm)),
  };
}

export function shipmentEstimate(
  items: readonly WarehouseItem[],
  address: CustomerAddress | undefined,
): DestinedEstimateRequest | undefined {
  const parcel = shipmentRoutePreview(items);
  if (!parcel || !validAddress(address)) return undefined;
  const { countryCode, postalCode, province, city } = address;
  return { ...parcel, destinationCountry: countryCode, postalCode: postalCode.trim(), state: province, city };
}

const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0);
