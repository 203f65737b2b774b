/*
 * Keeps one unfinished declaration for each customer in the phone's storage. Saving and loading
 * apply the same checks in `isDraft` and the same length limit, so a draft that was accepted for
 * storing can be read back. The confirmation key is left out, which means that a restored draft
 * has to be confirmed again. Choosing the warehouse's declaration is stored as no entry at all.
 */
import { fieldsOf, isAmount, isListOf, isOptional, isTextUpTo } from '@/core/rules/values';
import type { KeyValueStorage } from '@/core/state/storage';
import { type CustomsDeclaration, type CustomsDeclarationLine, lineKeyOf } from '@/features/shipment/customs/customsDeclaration';
import type { StoredKey } from '@/platform/storedKeys';

/**
 * Compared with the length of the whole JSON text, including the owner's id; exactly this length
 * still passes.
 */
const LONGEST_DRAFT = 100_000;

/**
 * Encoding keeps characters such as "/" or spaces in an id out of the key. A changed prefix would
 * leave existing drafts unfound.
 */
const storageKey = (customerId: string): StoredKey => `velmora.warehouse-customs.v1.${encodeURIComponent(customerId)}`;

/**
 * Returns the declaration that the customer last saved on this phone. It may be unfinished. Throws
 * "INVALID_CUSTOMS_DRAFT" if it can't be read, and then keeps the stored text.
 */
export async function loadCustomsDraft(storage: KeyValueStorage, customerId: string): Promise<CustomsDeclaration | null> {
  const text = await storage.getItem(storageKey(customerId));
  if (!text) return null;
  // Tested before parsing, so an overlong text costs no work.
  if (text.length > LONGEST_DRAFT) throw new Error('INVALID_CUSTOMS_DRAFT');
  const { ownerCustomerId, draft } = fieldsOf(JSON.parse(text));
  // The owner is compared although the key already holds the id, so an entry that ended up under
  // the wrong key isn't shown to another customer.
  if (ownerCustomerId !== customerId || !isDraft(draft)) throw new Error('INVALID_CUSTOMS_DRAFT');
  const { currency, items, unitWeights, unitValues, inventoryQuantities } = draft;
  // Built from known fields only, so anything else in the stored text is left behind. Missing
  // tables are omitted and not set to undefined.
  return {
    mode: 'SELF',
    currency,
    items,
    ...(unitWeights && { unitWeights }),
    ...(unitValues && { unitValues }),
    ...(inventoryQuantities && { inventoryQuantities }),
  };
}

/** Stores only what can be read again: throws "INVALID_CUSTOMS_DRAFT" for more than 100 lines or parcels. */
export async function saveCustomsDraft(
  storage: KeyValueStorage,
  customerId: string,
  { mode, currency, items, unitWeights, unitValues, inventoryQuantities }: CustomsDeclaration,
): Promise<void> {
  // Removes an earlier draft too, so loading then returns null.
  if (mode === 'SYSTEM') return storage.removeItem(storageKey(customerId));
  const draft = { mode: 'SELF', currency, items, unitWeights, unitValues, inventoryQuantities };
  const text = JSON.stringify({ ownerCustomerId: customerId, draft });
  // Must come before `setItem`: a refused draft then leaves the previous one untouched.
  if (!isDraft(draft) || text.length > LONGEST_DRAFT) throw new Error('INVALID_CUSTOMS_DRAFT');
  await storage.setItem(storageKey(customerId), text);
}

function isDraft(value: unknown): value is CustomsDeclaration {
  const { mode, currency, items, unitWeights, unitValues, inventoryQuantities } = fieldsOf(value);
  // The currency may be empty, because a draft can be started before a route is chosen.
  if (mode !== 'SELF' || typeof currency !== 'string' || !/^([A-Z]{3})?$/.test(currency)) return false;
  if (!isListOf(items, isLine, 100)) return false;
  // Keys must be unique: two lines of parcel "7" without a `lineId` both give "7", so the set
  // holds 1 key for 2 lines and the draft is refused. The tables may name only these keys; for
  // `unitValues`, "CNY 17" is cut after the currency and the space to "17".
  const keys = new Set((items as CustomsDeclarationLine[]).map(lineKeyOf));
  return (
    keys.size === (items as unknown[]).length &&
    isOptional(unitWeights, (weights) => isTable(weights, (key) => keys.has(key), isUnitText)) &&
    isOptional(unitValues, (values) => isTable(values, (key) => /^[A-Z]{3} /.test(key) && keys.has(key.slice(4)), isUnitText)) &&
    isOptional(inventoryQuantities, (table) => isTable(table, isId, isAmount) && Object.keys(Object(table)).length <= 100)
  );
}

/**
 * Looser than `wrongFields`, since an unfinished line must be storable: a weight of 0 or an empty
 * name passes here but can't be confirmed.
 */
function isLine(value: unknown): value is CustomsDeclarationLine {
  const { lineId, parcelId, name, quantity, unitValue, weightGrams, originCountry } = fieldsOf(value);
  return (
    isId(parcelId) &&
    isOptional(lineId, isId) &&
    isTextUpTo(200)(name) &&
    isAmount(quantity) &&
    isUnitText(unitValue) &&
    Number.isFinite(weightGrams) &&
    Number(weightGrams) >= 0 &&
    isOptional(originCountry, isTextUpTo(2))
  );
}

/**
 * Null and arrays need their own tests because `typeof` reports "object" for both. An empty table
 * passes.
 */
const isTable = (value: unknown, isKey: (key: string) => boolean, isEntry: (entry: unknown) => boolean) =>
  typeof value === 'object' &&
  value !== null &&
  !Array.isArray(value) &&
  Object.entries(value).every(([key, entry]) => isKey(key) && isEntry(entry));

const isId = (value: unknown): boolean => typeof value === 'string' && /^[\w-]{1,128}$/.test(value);
/**
 * The longest value that `isDeclarableValue` accepts, 12 digits, a point and 4 decimals, has 17
 * characters and just fits. The text may still be unfinished or use a comma.
 */
const isUnitText = isTextUpTo(17);
