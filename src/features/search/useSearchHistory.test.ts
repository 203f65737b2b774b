/*
 * Checks that changes to the search history run one after another, follow the customer's consent,
 * and report a storage that fails. The privacy preferences work on a map in place of the phone's
 * storage. The tests compare the store, which the page shows, with the entries, which the phone
 * keeps. Where the order of the queue matters, a test starts several calls and awaits only the
 * last one.
 */
import { createPrivacyPreferences } from '@/core/state/privacy';
import { createSearchHistory } from './useSearchHistory';

const KEY = 'velmora.mobile.search-history.v1:7';

/** The phone's storage. It fails while `broken` is true. */
function phone(held: Record<string, string> = {}) {
  const entries = new Map(Object.entries(held));
  const disk = { broken: false };
  // Looks at `disk.broken` during each call, so a test can break and repair the storage halfway.
  const answer = async <T>(read: () => T) => {
    if (disk.broken) throw new Error('DISK_FULL');
    return read();
  };
  const privacy = createPrivacyPreferences({
    getItem: (key) => answer(() => entries.get(key) ?? null),
    setItem: (key, text) => answer(() => void entries.set(key, text)),
    removeItem: (key) => answer(() => void entries.delete(key)),
  });
  return { entries, disk, privacy };
}

test('a search during the load is added to the stored ones', async () => {
  const { privacy, entries } = phone({ [KEY]: '["cup","tea"]' });
  const searches = createSearchHistory('7', privacy);
  void searches.load();
  // The load is still waiting, so this runs after it. The stored "cup, tea" becomes "Tea, cup",
  // because the query is trimmed and replaces the entry that differs only in case.
  await searches.remember(' Tea ');
  expect(searches.store.getState()).toEqual({ history: ['Tea', 'cup'], error: false });
  expect(entries.get(KEY)).toBe('["Tea","cup"]');
  await searches.clear();
  expect(searches.store.getState().history).toEqual([]);
  expect(entries.has(KEY)).toBe(false);
});

test('without consent, searches are shown but not stored', async () => {
  const { privacy, entries } = phone({ [KEY]: '["cup"]' });
  await privacy.save({ functional: false, analytics: false, advertising: false }, '1');
  const searches = createSearchHistory('7', privacy);
  await searches.load();
  expect(searches.store.getState().history).toEqual([]);
  await searches.remember('tea');
  expect(searches.store.getState().history).toEqual(['tea']);
  expect(entries.has(KEY)).toBe(false);
});

test('a full phone is reported until a search could be stored', async () => {
  const { privacy, disk } = phone();
  const searches = createSearchHistory('7', privacy);
  await searches.load();
  disk.broken = true;
  // The history is shown before it is stored, so the search stays visible although the storage
  // fails.
  await searches.remember('cup');
  expect(searches.store.getState()).toEqual({ history: ['cup'], error: true });
  disk.broken = false;
  await searches.remember('tea');
  expect(searches.store.getState()).toEqual({ history: ['tea', 'cup'], error: false });
});

test('after the page has closed, waiting searches are dropped', async () => {
  const { privacy, entries } = phone();
  const searches = createSearchHistory('7', privacy);
  void searches.load();
  const late = searches.remember('cup');
  // Both calls belong to the visit that ends here, so the queued search returns before it writes.
  searches.close();
  await late;
  expect(entries.size).toBe(0);
});
