import type { CartLine } from '@/core/contracts/cart';
import type { CheckoutLine, ServiceSelection } from '@/core/contracts/checkout';
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import { checkoutLineKey } from '@/core/rules/checkoutLines';
import { retailServiceRules, serviceQuantityLimit } from '@/core/rules/retailServices';
import { fieldsOf, isCount, isListOf, isOptional, isText, isTextUpTo } from '@/core/rules/values';
import type { KeyValueStorage } from '@/core/state/storage';
import type { StoredKey } from '@/platform/storedKeys';

export type CheckoutNoteValue = { note: string; mediaIds: string[] };

/** A note that was written at checkout, with the one from the cart that it replaced. */
type WrittenNote = CheckoutNoteValue & { replaced?: CheckoutNoteValue };

/**
 * The customer's choices at checkout, by `checkoutLineKey`. A line without an entry in `services` has the included
 * services; an empty list means none. A line without an entry in `notes` has the note from the cart.
 */
export type CheckoutEdits = {
  ownerCustomerId: string;
  services: Record<string, ServiceSelection[]>;
  notes: Record<string, WrittenNote>;
  /** The last order that has ended choices. */
  endedBy?: string;
};

export const NOTE_MAX_LENGTH = 500;
export const NOTE_MAX_PHOTOS = 3;
export const INSTRUCTIONS_MAX_LENGTH = 150;

export async function loadCheckoutEdits(storage: KeyValueStorage, customerId: string): Promise<CheckoutEdits> {
  const text = await storage.getItem(keyOf(customerId));
  if (!text) return { ownerCustomerId: customerId, services: {}, notes: {} };
  const edits = parse(text);
  if (!isCheckoutEdits(edits, customerId)) throw new Error('INVALID_CHECKOUT_EDITS');
  return edits;
}

/** Refuses data that `loadCheckoutEdits` would refuse: it would block the checkout permanently. */
export async function saveCheckoutEdits(
  storage: KeyValueStorage,
  ownerCustomerId: string,
  { services, notes, endedBy }: Omit<CheckoutEdits, 'ownerCustomerId'>,
): Promise<void> {
  const edits = { services, notes, ownerCustomerId, endedBy };
  if (!isCheckoutEdits(edits, ownerCustomerId)) throw new Error('INVALID_CHECKOUT_EDITS');
  await storage.setItem(keyOf(ownerCustomerId), JSON.stringify(edits));
}

/**
 * Ends the choices for lines that were ordered, so that the next order of the same products begins without them. After a
 * restart this can run again, and then newer choices stay.
 */
export async function endCheckoutEdits(
  storage: KeyValueStorage,
  customerId: string,
  lines: readonly CheckoutLine[],
  orderId: string,
): Promise<void> {
  const { services, notes, endedBy } = await loadCheckoutEdits(storage, customerId);
  if (endedBy === orderId) return;
  const ordered = lines.map(checkoutLineKey);
  const without = <T>(choices: Record<string, T>) =>
    Object.fromEntries(Object.entries(choices).filter(([key]) => !ordered.includes(key)));
  const left = { services: without(services), notes: without(notes), endedBy: orderId };
  await saveCheckoutEdits(storage, customerId, left);
}

export const noteInCart = ({ note = '', mediaIds = [] }: Partial<CheckoutNoteValue>): CheckoutNoteValue => ({ note, mediaIds });

/** The notes from the checkout, without those that are older than the note in the cart. */
export const newestNotes = (notes: CheckoutEdits['notes'], lines: readonly CartLine[]): Record<string, CheckoutNoteValue> =>
  Object.fromEntries(
    lines.flatMap((line) => {
      const key = checkoutLineKey(line);
      const written = Object.hasOwn(notes, key) ? notes[key] : undefined;
      const isNewest = !written?.replaced || JSON.stringify(written.replaced) === JSON.stringify(noteInCart(line));
      return written && isNewest ? [[key, noteInCart(written)]] : [];
    }),
  );

/** Whether the chosen services of a line can't be ordered any more. */
export const checkoutServicesNeedReview = (
  services: readonly RetailServiceDefinition[],
  selections: readonly ServiceSelection[],
  { quantity: productQuantity }: Pick<CartLine, 'quantity'>,
): boolean =>
  selections.some(({ serviceId, quantity, instructions = '' }) => {
    const service = services.find(({ id }) => id === serviceId);
    if (!service || service.requiresQuote || quantity > serviceQuantityLimit(service, productQuantity)) return true;
    return retailServiceRules(service).instructionsRequired && !instructions.trim();
  });

const keyOf = (customerId: string): StoredKey => `velmora.checkout-edits.${encodeURIComponent(customerId)}`;

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

function isCheckoutEdits(value: unknown, customerId: string): value is CheckoutEdits {
  const { ownerCustomerId, services, notes } = fieldsOf(value);
  return (
    ownerCustomerId === customerId &&
    isMapOf(services, (selections) => isListOf(selections, isSelection)) &&
    isMapOf(notes, isNote)
  );
}

const isMapOf = (value: unknown, check: (entry: unknown) => boolean) =>
  typeof value === 'object' && value !== null && !Array.isArray(value) && Object.values(value).every(check);

function isSelection(value: unknown): boolean {
  const { serviceId, quantity, instructions } = fieldsOf(value);
  return isText(serviceId) && isCount(quantity) && isOptional(instructions, isTextUpTo(INSTRUCTIONS_MAX_LENGTH));
}

function isNote(value: unknown): boolean {
  const { note, mediaIds } = fieldsOf(value);
  return isTextUpTo(NOTE_MAX_LENGTH)(note) && isListOf(mediaIds, isText, NOTE_MAX_PHOTOS);
}
