import { notifyManager, type Query, QueryClient, type QueryKey } from '@tanstack/react-query';
import { useStore } from 'zustand';
import { ownerStore } from '@/core/state/owner';
import { mobileReceivedPayments } from '@/core/state/receivedPayments';

/** What `useLoad` and `usePagedList` hold. Nothing is kept after the screen has closed, and only they decide when to load. */
export const queries = new QueryClient({
  defaultOptions: {
    queries: {
      gcTime: 0,
      refetchOnMount: 'always',
      refetchOnWindowFocus: false,
      refetchOnReconnect: false,
      networkMode: 'always',
      retry: false,
    },
  },
});

// draws an answer at once, not after a timer
notifyManager.setScheduler(queueMicrotask);

// What failed because the session had ended is loaded again when its customer has signed in.
ownerStore.subscribe((now, before) => {
  const isBack = before.hasEnded && !now.hasEnded && now.owner === before.owner;
  const failed = isBack
    ? queries.getQueryCache().findAll({ type: 'active', predicate: ({ state }) => state.status === 'error' })
    : [];
  for (const query of failed) loadAgain(query, query.state);
});

// The pages below a payment show what was paid from the moment when it was received.
mobileReceivedPayments.newest.subscribe(() => {
  const isOwn = ({ queryKey: [owner] }: Query) => owner !== true;
  void queries.refetchQueries({ type: 'active', predicate: isOwn }, { cancelRefetch: false });
});

/** The meta says whether it was "Load more", which loads only the next page. */
const loadAgain = (query: Query, { fetchMeta }: Query['state']) =>
  void query.fetch(undefined, { meta: fetchMeta ?? undefined }).catch(() => {});

/** Adds the customer to a key, so that nobody sees another customer's data. */
export function useOwnKey(key: readonly unknown[], isPublic: boolean): QueryKey {
  const customer = useStore(ownerStore, (state) => state.owner);
  return [isPublic || customer, ...key];
}

/**
 * Changes loaded data. A load that is still running began before the change, so it is ignored. It runs again, unless the
 * change `isWhole`: then there is nothing else to load.
 */
export function changeLoaded<Held>(queryKey: QueryKey, change: (now?: Held) => Held | undefined, isWhole = false): void {
  const query = queries.getQueryCache().find({ queryKey });
  // after a change of customer, there is nothing to change
  if (!query) return;
  const before = query.state;
  void queries.cancelQueries({ queryKey, exact: true });
  queries.setQueryData<Held>(queryKey, change);
  if (before.fetchStatus === 'fetching' && !isWhole) loadAgain(query, before);
}
