import { isLinkSearch, normalizeSearch } from '@/features/search/searchText';

/** Recent searches, newest first, at most 12. */
export type SearchHistory = string[];

/** Each customer has a history of their own, as JSON under this key plus ":" and the customer's id or "guest". */
export const HISTORY_KEY = 'velmora.mobile.search-history.v1';

const LONGEST = 12;

/** Adds a search to the history. A repeated search moves to the front. Links are not kept. */
export function updateHistory(history: SearchHistory, query: string): SearchHistory {
  const search = normalizeSearch(query);
  if (!search || isLinkSearch(search)) return [...history];
  const others = history.filter((entry) => entry.toLowerCase() !== search.toLowerCase());
  return [search, ...others].slice(0, LONGEST);
}

export function parseHistory(stored: string | null | undefined): SearchHistory {
  const entries = readEntries(stored ?? '[]').filter((entry) => typeof entry === 'string');
  return entries.reduceRight<SearchHistory>(updateHistory, []);
}

function readEntries(stored: string): unknown[] {
  try {
    const value: unknown = JSON.parse(stored);
    return Array.isArray(value) ? value : [];
  } catch {
    return [];
  }
}
