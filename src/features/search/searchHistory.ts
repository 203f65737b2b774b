import { isLinkSearch, normalizeSearch } from '@/features/search/searchText';

/** The newest first, at most 12. Each customer of the phone has their own, stored as JSON under this key, ":" and their id or "guest". */
export type SearchHistory = string[];

export const HISTORY_KEY = 'velmora.mobile.search-history.v1';

const LONGEST = 12;

/** The history after a search. A repeated one moves to the front; links are not remembered. */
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
