import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { changeLoaded, queries, useOwnKey } from '@/ui/hooks/queries';
import { useOnReturn } from '@/ui/hooks/useOnFocus';

/** The state of something that a screen loads. `Loaded` and `VelmoraList` draw it. */
export type Loadable<T> = {
  data: T | undefined;
  /** Why the last load failed. */
  error: unknown;
  /** The load failed, and there is no older value to show. */
  failed: boolean;
  loading: boolean;
  retry(): void;
  reload(): Promise<unknown>;
};

/** The result of `useLoad`. */
export type LoadedData<T> = Loadable<T> & { replace(newer: T | ((now: T) => T)): void };

type Options<T> = {
  /** What another answer has brought already. It is shown at once, and read again on the first return. */
  initial?: T;
  /**
   * A customer's data is also loaded on every return to the screen, because another page may have changed it, and public
   * data on a return to the app after some minutes. Use 'open' for what only this phone stores, and for data that nobody
   * misses when it is older.
   */
  on?: 'open' | 'app' | 'focus';
  /** Removes the old value when the customer presses "Retry" or "Refresh". On a return, it stays until the new one arrives. */
  clearOnReload?: boolean;
  /** For amounts and balances: hides the old value when it could not be loaded again, because it would look current. */
  isMoney?: boolean;
  /** When the key changes, for example by a filter, shows the old list until the new one has arrived. */
  keepOnNewKey?: boolean;
  enabled?: boolean;
  /** The data is the same for all customers, so it stays when another customer signs in. */
  isPublic?: boolean;
};

/**
 * Loads data for a screen. The key identifies the data. This adds the customer to the key, so that nobody sees another
 * customer's data. Nothing is kept after the screen has closed.
 */
export function useLoad<T>(key: readonly unknown[], load: () => Promise<T>, options: Options<T> = {}): LoadedData<T> {
  const { initial, clearOnReload = false, isMoney = false, keepOnNewKey = false, enabled = true, isPublic = false } = options;
  const { on = isPublic ? 'app' : 'focus' } = options;
  const queryKey = useOwnKey(key, isPublic);
  // Use the fields, not the object: it is a new one at every
  // redraw, and everything that depends on it would be drawn again.
  const { data, error, isError, isFetching, isFetchedAfterMount, refetch } = useQuery(
    {
      queryKey,
      // wrapped in an object, because a query must not return undefined
      queryFn: async () => ({ value: await load() }),
      placeholderData: (held, from) => (keepOnNewKey && from?.queryKey[0] === queryKey[0] ? held : undefined),
      ...(initial !== undefined && { initialData: { value: initial as Awaited<T> } }),
      enabled,
      staleTime: Infinity,
      refetchOnMount: initial === undefined && 'always',
    },
    queries,
  );
  const ask = () => {
    // a first load that hangs would be continued, not replaced
    if (!data) void queries.cancelQueries({ queryKey, exact: true }, { silent: true });
    return refetch();
  };
  const [isReloading, setReloading] = useState(false);
  const reload = async () => {
    setReloading(true);
    const { data: newest } = await ask();
    setReloading(false);
    return newest?.value;
  };
  useOnReturn((to) => {
    if (enabled && (on === 'focus' || on === to)) void ask();
  });

  // another screen can load the same data, which must not empty this one
  const isCleared = clearOnReload && isFetching && (isReloading || !isFetchedAfterMount);
  const isOutdated = isMoney && isError;
  const shown = isCleared || isOutdated ? undefined : data;
  return {
    data: shown?.value,
    error: isCleared ? null : error,
    failed: !isCleared && isError && !shown,
    loading: isFetching,
    retry: () => void reload(),
    reload,

    /**
     * Shows a newer value, for example the backend's answer to a change. A load that is still running is ignored. A function
     * changes only a part, so then everything is loaded once more.
     */
    replace(newer: T | ((now: T) => T)): void {
      const isChange = (given: typeof newer): given is (now: T) => T => typeof given === 'function';
      if (!isChange(newer)) return changeLoaded<{ value: T }>(queryKey, () => ({ value: newer }), true);
      changeLoaded<{ value: T }>(queryKey, (now) => now && { value: newer(now.value) });
    },
  };
}
