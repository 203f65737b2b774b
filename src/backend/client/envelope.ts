import { createUnavailableError } from '@/backend/client/errors';
import { isRecord } from '@/backend/client/json';
import type { PageResult } from '@/core/contracts/page';

export type RuoYiEnvelope = { code: number; msg: string; data?: unknown; rows?: unknown; total?: unknown };

export const isRuoYiEnvelope = (value: unknown): value is RuoYiEnvelope =>
  isRecord(value) && typeof value.code === 'number' && typeof value.msg === 'string';

export const isRuoYiSuccess = ({ code }: RuoYiEnvelope): boolean => code === 200 || code === 0;

export function unwrapDetail(body: unknown): unknown {
  return isRuoYiEnvelope(body) || (isRecord(body) && 'data' in body) ? body.data : body;
}

/** An answer without a list isn't an empty list, unless it says that there are no entries, or has null in place of the list. */
export function requireList(body: unknown): void {
  const { data, total } = isRecord(body) ? body : {};
  // without a message, the answer has another form, and nobody reads its rows
  const rows = isRuoYiEnvelope(body) ? body.rows : undefined;
  const isEmpty = total === 0 || rows === null || data === null;
  if (!isEmpty && ![body, rows, data].some(Array.isArray)) throw createUnavailableError({ reason: 'missing-list' });
}

/** Reads one page of a list. The backend sends pages in three forms. */
export function unwrapPage(body: unknown, page: number, size: number, requireTotal = false): PageResult<unknown> {
  if (requireTotal) checkTotal(body);
  const { items, meta = {} } = readPage(body);
  return {
    items: [...items],
    page: numberOr(meta.page, page),
    size: numberOr(meta.size, size > 0 ? size : items.length),
    total: numberOr(meta.total, items.length),
  };
}

function readPage(body: unknown): { items: unknown[]; meta?: Record<string, unknown> } {
  if (Array.isArray(body)) return { items: body };
  if (isRuoYiEnvelope(body)) return { items: firstList(body.rows, body.data), meta: { total: body.total } };
  if (!isRecord(body) || !Array.isArray(body.data)) return { items: [] };
  return { items: body.data, meta: isRecord(body.meta) ? body.meta : undefined };
}

function checkTotal(body: unknown) {
  const record = isRecord(body) ? body : {};
  const [items, total] = isRuoYiEnvelope(record)
    ? [record.rows ?? record.data, record.total]
    : [record.data, isRecord(record.meta) ? record.meta.total : undefined];
  if (!Array.isArray(items) || !Number.isSafeInteger(total) || Number(total) < items.length) {
    throw createUnavailableError({ reason: 'missing-or-invalid-page-total' });
  }
}

const firstList = (...candidates: unknown[]): unknown[] => candidates.find(Array.isArray) ?? [];
const numberOr = (value: unknown, fallback: number) => (typeof value === 'number' ? value : fallback);
