import { fieldsOf, isText } from '@/core/rules/values';
import type { KeyValueStorage } from '@/core/state/storage';

/** What the customer writes for the warehouse. */
export type ShipmentNotes = {
  instructions: string;
  /** By parcel. */
  itemNotes: ReadonlyMap<string, string>;
};

const storageKey = (customerId: string) => `velmora.shipment-notes.v1.${encodeURIComponent(customerId)}`;

/** Keeps the notes on the phone, which can end the app before the shipment is created. */
export async function saveNotes(
  storage: KeyValueStorage,
  customerId: string,
  { instructions, itemNotes }: ShipmentNotes,
  parcelIds: Iterable<string>,
): Promise<void> {
  const notes = { parcelIds: [...parcelIds], instructions, itemNotes: Object.fromEntries(itemNotes) };
  await storage.setItem(storageKey(customerId), JSON.stringify(notes)).catch(() => {});
}

/** The notes for the customer's parcels. Instructions for a shipment without any of the selected ones are left out. */
export async function loadNotes(
  storage: KeyValueStorage,
  customerId: string,
  parcels: readonly { id: string }[],
  selectedIds: readonly string[],
): Promise<ShipmentNotes> {
  try {
    const saved = fieldsOf(JSON.parse((await storage.getItem(storageKey(customerId))) ?? '{}'));
    const isForThem = Array.isArray(saved.parcelIds) && selectedIds.some((id) => (saved.parcelIds as unknown[]).includes(id));
    return {
      instructions: isForThem && isText(saved.instructions) ? saved.instructions : '',
      itemNotes: new Map(parcels.flatMap(({ id }) => textAt(saved.itemNotes, id))),
    };
  } catch {
    return { instructions: '', itemNotes: new Map() };
  }
}

function textAt(notes: unknown, parcelId: string): [string, string][] {
  const note = Object.hasOwn(fieldsOf(notes), parcelId) ? fieldsOf(notes)[parcelId] : undefined;
  return isText(note) ? [[parcelId, note]] : [];
}
