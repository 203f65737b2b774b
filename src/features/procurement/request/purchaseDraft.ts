import { fieldsOf, isText } from '@/core/rules/values';
import type { KeyValueStorage } from '@/core/state/storage';
import { MOST_PIECES, type PurchaseForm } from '@/features/procurement/request/purchaseForm';
import type { StoredKey } from '@/platform/storedKeys';

/** The form, and the key with which exactly this form was sent. Null if it wasn't, or if it has changed since. */
export type PurchaseDraft = { form: PurchaseForm; attemptKey: string | null };

const keyFor = (customerId: string): StoredKey => `velmora.purchase-draft.${customerId || 'guest'}`;

/** Throws "INVALID_DRAFT" if the stored draft can't be read, and then keeps it. */
export async function loadPurchaseDraft(storage: KeyValueStorage, customerId: string): Promise<PurchaseDraft | undefined> {
  const text = await storage.getItem(keyFor(customerId));
  if (!text) return undefined;
  const { version, form, specs, attemptKey } = fieldsOf(JSON.parse(text));
  const { productUrl, title, quantity, unitPriceCny, domesticShippingCny, note } = fieldsOf(form);
  const { color, material, other, size, style } = fieldsOf(specs);
  const texts = [productUrl, title, unitPriceCny, domesticShippingCny, note, color, material, other, size, style];
  const isValid =
    version === 1 &&
    texts.every(isText) &&
    Number.isInteger(quantity) &&
    Number(quantity) >= 1 &&
    Number(quantity) <= MOST_PIECES;
  if (!isValid) throw new Error('INVALID_DRAFT');
  const product = { productUrl, title, quantity, unitPriceCny, domesticShippingCny, note } as PurchaseForm;
  return {
    form: { ...product, specs: { color, material, other, size, style } as PurchaseForm['specs'] },
    attemptKey: isText(attemptKey) ? attemptKey : null,
  };
}

export function savePurchaseDraft(
  storage: KeyValueStorage,
  customerId: string,
  { form: { specs, ...form }, attemptKey }: PurchaseDraft,
): Promise<void> {
  return storage.setItem(keyFor(customerId), JSON.stringify({ version: 1, form, specs, attemptKey }));
}

export const removePurchaseDraft = (storage: KeyValueStorage, customerId: string) => storage.removeItem(keyFor(customerId));

/** Removes the draft of an order that exists now. A newer one stays: the customer may have saved it in the meantime. */
export async function finishPurchaseDraft(storage: KeyValueStorage, customerId: string, attemptKey: string): Promise<void> {
  const draft = await loadPurchaseDraft(storage, customerId);
  if (draft?.attemptKey === attemptKey) await removePurchaseDraft(storage, customerId);
}
