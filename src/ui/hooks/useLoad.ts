import { QueryClient, useQuery } from '@tanstack/react-query';
import { useStore } from 'zustand';
import { ownerStore } from '@/core/state/owner';
import { useOnFocus } from '@/ui/hooks/useOnFocus';

const queries = new QueryClient();

type Options = {
  /** When to load again: only on opening the screen, or on every return to it. */
  on?: 'open' | 'focus';
  /** What shows while loading again: the last value, or nothing. */
  onStart?: 'keep' | 'clear';
  enabled?: boolean;
  /** What everyone may see stays on the screen when another customer signs in. */
  isPublic?: boolean;
};

/**
 * Loads what a screen shows. The key names what is loaded; whose it is comes from the session, so that another
 * customer's data can't appear. A closed screen forgets what it had.
 */
export function useLoad<T>(key: readonly unknown[], load: () => Promise<T>, options: Options = {}) {
  const { on = 'open', onStart = 'keep', enabled = true, isPublic = false } = options;
  const owner = useStore(ownerStore, (state) => state.owner);
  const query = useQuery(
    {
      queryKey: [isPublic || owner, ...key],
      // an answer of nothing is an answer too
      queryFn: async () => ({ value: await load() }),
      enabled,
      gcTime: 0,
      staleTime: Infinity,
      refetchOnMount: 'always',
      refetchOnWindowFocus: false,
      refetchOnReconnect: false,
      networkMode: 'always',
      retry: false,
    },
    queries,
  );
  useOnFocus(() => {
    if (on === 'focus' && enabled) void query.refetch();
  });

  const hidden = onStart === 'clear' && query.isFetching;
  return {
    data: hidden ? undefined : query.data?.value,
    error: hidden ? null : query.error,
    /** Nothing to show but the failure: with an older value on the screen, a failed reload leaves it there. */
    failed: !hidden && query.isError && !query.data,
    loading: query.isFetching,
    retry: () => void query.refetch(),
    reload: async () => (await query.refetch()).data?.value,
  };
}
