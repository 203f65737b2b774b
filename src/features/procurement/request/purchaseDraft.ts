import type { PurchaseOrder } from '@/core/contracts/purchasing';
import { isNewEnough, type SentOrder, withoutOrder } from '@/core/rules/sentOrders';
import { fieldsOf, isText } from '@/core/rules/values';
import type { KeyValueStorage } from '@/core/state/storage';
import { EMPTY_FORM, MOST_PIECES, type PurchaseForm, requestText } from '@/features/procurement/request/purchaseForm';
import type { StoredKey } from '@/platform/storedKeys';

export type PurchaseDraft = {
  form: PurchaseForm;
  /** What was sent without an answer, also from earlier states of the form. */
  sent: readonly SentRequest[];
  /** The customer must be told so, until they have looked at the list or begun another order. */
  mayExist: boolean;
};

/** With the text of `requestText`. */
type SentRequest = SentOrder<string>;

const keyFor = (customerId: string): StoredKey => `velmora.purchase-draft.${customerId || 'guest'}`;

/** Throws "INVALID_DRAFT" if the stored draft can't be read, and then keeps it. */
export async function loadPurchaseDraft(storage: KeyValueStorage, customerId: string): Promise<PurchaseDraft | undefined> {
  const text = await storage.getItem(keyFor(customerId));
  if (!text) return undefined;
  const { version, form, specs, attemptKey, sent, mayExist } = fieldsOf(JSON.parse(text));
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
  const typed = { ...product, specs: { color, material, other, size, style } as PurchaseForm['specs'] };
  const known = Array.isArray(sent) ? sent.map(fieldsOf).filter(isSentRequest) : [];
  // a draft can have only the key of its own form
  const hasOnlyKey = sent === undefined && isText(attemptKey);
  const all = hasOnlyKey ? [{ key: attemptKey, request: requestText(typed), sentAt: '' }] : known;
  return { form: typed, sent: all, mayExist: mayExist === undefined ? all.length > 0 : mayExist === true };
}

const isSentRequest = (value: Partial<Record<string, unknown>>): value is SentRequest =>
  isText(value.key) && isText(value.request) && isText(value.sentAt);

/** The request with which exactly this form was sent. */
export const sentOf = ({ form, sent }: Pick<PurchaseDraft, 'form' | 'sent'>): SentRequest | undefined =>
  sent.find(({ request }) => request === requestText(form));

/** Whether an order in the customer's list is that of the request. */
export function isOrderOf(sent: SentRequest, order: PurchaseOrder): boolean {
  const { productUrl, title, quantity, specification, note } = fieldsOf(JSON.parse(sent.request));
  return (
    isNewEnough(sent, order) &&
    order.productUrl === productUrl &&
    order.title === title &&
    order.quantity === quantity &&
    order.specification === specification &&
    order.note === note
  );
}

export function savePurchaseDraft(storage: KeyValueStorage, customerId: string, draft: PurchaseDraft): Promise<void> {
  const { specs, ...form } = draft.form;
  const attemptKey = sentOf(draft)?.key ?? null;
  const { sent, mayExist } = draft;
  return storage.setItem(keyFor(customerId), JSON.stringify({ version: 1, form, specs, attemptKey, sent, mayExist }));
}

export const removePurchaseDraft = (storage: KeyValueStorage, customerId: string) => storage.removeItem(keyFor(customerId));

/** Removes the draft of an order that exists now. A newer one stays: the customer may have saved it in the meantime. */
export async function finishPurchaseDraft(storage: KeyValueStorage, customerId: string, key: string): Promise<void> {
  const draft = await loadPurchaseDraft(storage, customerId);
  if (!draft || sentOf(draft)?.key !== key) return;
  // these keys stay, in case the customer wants one of the orders again
  const others = withoutOrder(draft.sent, key);
  if (others.length === 0) await removePurchaseDraft(storage, customerId);
  else await savePurchaseDraft(storage, customerId, { form: EMPTY_FORM, sent: others, mayExist: false });
}
