import type { RetailItemService } from '@/core/contracts/retail';
import { parseObject } from '@/core/rules/retailServices';

type Service = Pick<RetailItemService, 'metadataJson'>;

/** Reads a text of the service as it was when the customer bought it. */
export function snapshotText({ metadataJson }: Service, field: string): string {
  const text = parseObject(metadataJson)[field];
  return typeof text === 'string' ? text.slice(0, 10_000) : '';
}

export function snapshotList({ metadataJson }: Service, field: string): string[] {
  const entries = parseObject(metadataJson)[field];
  const isText = (entry: unknown): entry is string => typeof entry === 'string' && entry.trim() !== '';
  return Array.isArray(entries) ? entries.filter(isText).slice(0, 20) : [];
}
