import type { WarehouseRecord } from '@/features/warehouse/records';

/** Whether the row contains every word, in any of its fields. */
export function warehouseMatchesSearch(row: WarehouseRecord, query: string): boolean {
  const words = normalized(query).split(/\s+/).filter(Boolean);
  if (words.length === 0) return true;
  const { title, spec, id, orderId, parcel } = row;
  const text = normalized(
    [title, spec, id, orderId, parcel?.itemNo, parcel?.sourceNo, parcel?.trackingNo].filter(Boolean).join(' '),
  );
  return words.every((word) => text.includes(word));
}

/** Ignores upper and lower case, full-width letters and invisible characters. */
const normalized = (text: string) =>
  text
    .normalize('NFKC')
    .toLowerCase()
    .replace(/\u200b|\u200c|\u200d|\ufeff/g, '');
