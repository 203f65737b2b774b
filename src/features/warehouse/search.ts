import type { WarehouseRecord } from '@/features/warehouse/records';

/** Every word has to be there, in any field. */
export function warehouseMatchesSearch(row: WarehouseRecord, query: string): boolean {
  const words = normalized(query).split(/\s+/).filter(Boolean);
  if (words.length === 0) return true;
  const { title, spec, id, orderId, parcel } = row;
  const text = normalized([title, spec, id, orderId, parcel?.itemNo, parcel?.sourceNo].filter(Boolean).join(' '));
  return words.every((word) => text.includes(word));
}

/** Full-width letters count as plain ones, and invisible characters not at all. */
const normalized = (text: string) =>
  text.normalize('NFKC').toLowerCase().replace(/\u200b|\u200c|\u200d|\ufeff/g, '');
