import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import { createQueue } from '@/core/async/queue';
import { mobilePrivacy, type PrivacyPreferences } from '@/core/state/privacy';
import { HISTORY_KEY, parseHistory, type SearchHistory, updateHistory } from '@/features/search/searchHistory';
import type { StoredKey } from '@/platform/storedKeys';

/** The recent searches of a customer, or of a "guest". `error` is true when they could not be read or stored. */
export function useSearchHistory(owner: string) {
  const [searches, setSearches] = useState(() => createSearchHistory(owner));
  if (searches.owner !== owner) setSearches(createSearchHistory(owner));
  useEffect(() => {
    void searches.load();
    return searches.close;
  }, [searches]);
  const { history, error } = useStore(searches.store);
  return { history, error, remember: searches.remember, clear: searches.clear };
}

/** Shows each search at once, and stores it while the customer allows functional storage. */
export function createSearchHistory(owner: string, privacy: PrivacyPreferences = mobilePrivacy) {
  const key: StoredKey = `${HISTORY_KEY}:${owner}`;
  const store = createStore<{ history: SearchHistory; error: boolean }>(() => ({ history: [], error: false }));
  const latest = createLatest();
  const inOrder = createQueue();
  let visit = latest.begin();

  /** Runs after everything that was asked for before, unless the page has closed in the meantime. */
  function run(task: (isOpen: () => boolean) => Promise<void>): Promise<void> {
    const isOpen = visit.isCurrent;
    return inOrder(async () => {
      if (!isOpen()) return;
      try {
        await task(isOpen);
      } catch {
        if (isOpen()) store.setState({ error: true });
      }
    });
  }

  const change = (next: (history: SearchHistory) => SearchHistory) =>
    run(async (isOpen) => {
      const history = next(store.getState().history);
      store.setState({ history });
      const { functional } = await privacy.read();
      if (functional && history.length > 0) await privacy.storage.setItem(key, JSON.stringify(history));
      else await privacy.storage.removeItem(key);
      if (isOpen()) store.setState({ error: false });
    });

  return {
    owner,
    store,
    load() {
      visit = latest.begin();
      return run(async (isOpen) => {
        const [stored, { functional }] = await Promise.all([privacy.storage.getItem(key), privacy.read()]);
        if (functional && isOpen()) store.setState({ history: parseHistory(stored) });
      });
    },
    close: () => latest.close(),
    remember: (query: string) => change((history) => updateHistory(history, query)),
    clear: () => change(() => []),
  };
}
