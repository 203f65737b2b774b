import type { WarehouseItem } from '@/core/contracts/warehouse';
import {
  type CustomsDeclarationLine,
  declaredQuantities,
  type LineField,
  lineKeyOf,
  wrongFields,
} from '@/features/shipment/customs/customsDeclaration';
import { type ItemDetails, plainLine } from '@/features/shipment/customs/declarationEditor';

/** The place of each parcel on the page, by what it contains. Comparing words is slow, so this is not done for each key. */
export function placesOf(parcels: readonly WarehouseItem[], details: ItemDetails): ReadonlyMap<string, number> {
  const named = parcels.map(({ id, label }) => ({ id, title: details.get(id)?.title || label }));
  named.sort((one, other) => one.title.localeCompare(other.title));
  return new Map(named.map(({ id }, place) => [id, place]));
}

export function inShownOrder(lines: readonly CustomsDeclarationLine[], places: ReadonlyMap<string, number>) {
  const placeOf = ({ parcelId }: CustomsDeclarationLine) => places.get(parcelId) ?? places.size;
  return [...lines].sort((one, other) => placeOf(one) - placeOf(other));
}

/** A field of a line, or a parcel that has no line. */
export type DeclarationFault = { key: string; field?: LineField };

/** The first thing that the customer has to correct. */
export function firstFault(
  shown: readonly CustomsDeclarationLine[],
  parcels: readonly WarehouseItem[],
): DeclarationFault | undefined {
  const declared = declaredQuantities(shown);
  const isComplete = new Map(parcels.map(({ id, qc }) => [id, declared.get(id) === qc.receivedQuantity]));
  for (const line of shown) {
    const field = wrongFields(plainLine(line))[0] ?? (isComplete.get(line.parcelId) ? undefined : 'quantity');
    if (field) return { key: lineKeyOf(line), field };
  }
  const forgotten = parcels.find(({ id }) => !declared.has(id));
  return forgotten && { key: forgotten.id };
}
