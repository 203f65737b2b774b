import { QueryClient, useQuery } from '@tanstack/react-query';
import { useStore } from 'zustand';
import { ownerStore } from '@/core/state/owner';
import { useOnFocus } from '@/ui/hooks/useOnFocus';

const queries = new QueryClient();

/** What a screen knows of something it loads. `Loaded` and `VelmoraList` draw it. */
export type Loadable<T> = {
  data: T | undefined;
  /** Why the last load failed. */
  error: unknown;
  /** Nothing to show but the failure: with an older value on the screen, a failed reload leaves it there. */
  failed: boolean;
  loading: boolean;
  retry(): void;
  reload(): Promise<unknown>;
};

type Options = {
  /** When to load again: only on opening the screen, or on every return to it. */
  on?: 'open' | 'focus';
  /** While it loads again, nothing shows in place of the last value. */
  clearOnReload?: boolean;
  /** When another filter changes the key, the old list shows until the new one is there. */
  keepOnNewKey?: boolean;
  enabled?: boolean;
  /** What everyone may see stays on the screen when another customer signs in. */
  isPublic?: boolean;
};

/**
 * Loads what a screen shows. The key names what is loaded; whose it is comes from the session, so that another
 * customer's data can't appear. A closed screen forgets what it had.
 */
export function useLoad<T>(key: readonly unknown[], load: () => Promise<T>, options: Options = {}) {
  const { on = 'open', clearOnReload = false, keepOnNewKey = false, enabled = true, isPublic = false } = options;
  const customer = useStore(ownerStore, (state) => state.owner);
  const owner = isPublic || customer;
  const query = useQuery(
    {
      queryKey: [owner, ...key],
      // an answer of nothing is an answer too
      queryFn: async () => ({ value: await load() }),
      placeholderData: (held, from) => (keepOnNewKey && from?.queryKey[0] === owner ? held : undefined),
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

  const hidden = clearOnReload && query.isFetching;
  return {
    data: hidden ? undefined : query.data?.value,
    error: hidden ? null : query.error,
    failed: !hidden && query.isError && !query.data,
    loading: query.isFetching,
    retry: () => void query.refetch(),
    reload: async () => (await query.refetch()).data?.value,
  };
}
