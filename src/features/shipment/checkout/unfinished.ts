import { fieldsOf, isListOf, isText } from '@/core/rules/values';
import type { KeyValueStorage } from '@/core/state/storage';
import { NO_WISHES, type ShipmentWishes } from '@/features/shipment/rules/choice';
import type { StoredKey } from '@/platform/storedKeys';

/** What the customer writes and chooses before the shipment is created. */
export type Unfinished = {
  instructions: string;
  /** By parcel. */
  itemNotes: ReadonlyMap<string, string>;
  /** What the choice for a route is made of. */
  wishes: ShipmentWishes;
};

const storageKey = (customerId: string): StoredKey => `velmora.unfinished-shipment.v1.${encodeURIComponent(customerId)}`;

/** Keeps it on the phone, which can end the app in the background. */
export async function saveUnfinished(
  storage: KeyValueStorage,
  customerId: string,
  { instructions, itemNotes, wishes }: Unfinished,
  parcelIds: Iterable<string>,
): Promise<void> {
  const record = { parcelIds: [...parcelIds], instructions, itemNotes: Object.fromEntries(itemNotes), wishes };
  await storage.setItem(storageKey(customerId), JSON.stringify(record)).catch(() => {});
}

/** Returns the notes for the customer's parcels, and the rest only if it was for one of the selected ones. */
export async function loadUnfinished(
  storage: KeyValueStorage,
  customerId: string,
  parcels: readonly { id: string }[],
  selectedIds: readonly string[],
): Promise<Unfinished> {
  const text = await storage.getItem(storageKey(customerId)).catch(() => null);
  const { parcelIds, instructions, itemNotes, wishes } = fieldsOf(parse(text));
  const isForThem = Array.isArray(parcelIds) && selectedIds.some((id) => parcelIds.includes(id));
  return {
    instructions: isForThem && isText(instructions) ? instructions : '',
    itemNotes: new Map(parcels.flatMap(({ id }) => textAt(itemNotes, id))),
    wishes: isForThem && areWishes(wishes) ? wishes : NO_WISHES,
  };
}

function areWishes(value: unknown): value is ShipmentWishes {
  const { packagingType, serviceCodes, insured } = fieldsOf(value);
  return isText(packagingType) && isListOf(serviceCodes, isText) && (insured === undefined || isText(fieldsOf(insured).value));
}

function textAt(notes: unknown, parcelId: string): [string, string][] {
  const note = Object.hasOwn(fieldsOf(notes), parcelId) ? fieldsOf(notes)[parcelId] : undefined;
  return isText(note) ? [[parcelId, note]] : [];
}

function parse(text: string | null): unknown {
  try {
    return JSON.parse(text ?? '{}');
  } catch {
    return {};
  }
}
