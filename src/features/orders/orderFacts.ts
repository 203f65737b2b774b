import type { RetailItemNote, RetailItemService, RetailOrderItem } from '@/core/contracts/retail';
import { fieldsOf, isText } from '@/core/rules/values';

export const piecesOf = (items: readonly Pick<RetailOrderItem, 'quantity'>[]): number =>
  items.reduce((sum, { quantity }) => sum + quantity, 0);

export const notesOf = (notes: readonly RetailItemNote[], itemId: string): RetailItemNote[] =>
  notes.filter((entry) => entry.itemId === itemId && (entry.note !== '' || entry.mediaIds.length > 0));

/** What the customer wrote for a service. The backend sends it together with the rules of the service. */
export function serviceInstructions({ metadataJson }: Pick<RetailItemService, 'metadataJson'>): string {
  try {
    const { instructions } = fieldsOf(JSON.parse(metadataJson || '{}'));
    return isText(instructions) ? instructions : '';
  } catch {
    return '';
  }
}
