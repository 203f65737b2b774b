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
  /** The load failed and there is no older value to show. */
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
  /** The same for every customer: it stays when another one signs in. */
  isPublic?: boolean;
};

/**
 * Loads what a screen shows. The key names what is loaded. The customer is added to it here, so that nobody sees
 * another customer's data. Nothing is kept after the screen has closed.
 */
export function useLoad<T>(key: readonly unknown[], load: () => Promise<T>, options: Options = {}) {
  const { on = 'open', clearOnReload = false, keepOnNewKey = false, enabled = true, isPublic = false } = options;
  const customer = useStore(ownerStore, (state) => state.owner);
  const owner = isPublic || customer;
  // Taken apart at once: the object itself is another one at every redraw, and whatever hung on it was drawn again.
  const { data, error, isError, isFetching, refetch } = useQuery(
    {
      queryKey: [owner, ...key],
      // wrapped, because a query must not return undefined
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
    if (on === 'focus' && enabled) void refetch();
  });

  const hidden = clearOnReload && isFetching;
  return {
    data: hidden ? undefined : data?.value,
    error: hidden ? null : error,
    failed: !hidden && isError && !data,
    loading: isFetching,
    retry: () => void refetch(),
    reload: async () => (await refetch()).data?.value,
  };
}
