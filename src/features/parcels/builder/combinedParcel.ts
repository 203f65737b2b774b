/*
 * Joins the selected items into one estimate request, stacking them so that heights add up while
 * the longest and widest item set the base.
 */
import type { DestinedEstimateRequest } from '@/core/contracts/shipping';
import type { WarehouseItem } from '@/core/contracts/warehouse';

/** The price request for these items on top of each other. */
export function combinedParcel(
  items: readonly WarehouseItem[],
  destination: string,
  remoteArea: boolean,
): DestinedEstimateRequest {
  const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);
  // Without items this still gives a full request: 0 g, category 'general' and 1 cm for each side.
  // Otherwise the first item sets the category.
  return {
    originWarehouse: 'shenzhen',
    destinationCountry: destination.trim().toUpperCase(),
    actualWeightGrams: sum(items.map(({ weightGrams }) => weightGrams)),
    category: items[0]?.category || 'general',
    lengthCm: Math.max(1, ...items.map(({ lengthCm }) => lengthCm)),
    widthCm: Math.max(1, ...items.map(({ widthCm }) => widthCm)),
    heightCm: sum(items.map(({ heightCm }) => heightCm)) || 1,
    remoteArea,
  };
}
