/*
 * Gives the home page its list of marketplaces and keeps it current: a poll reloads it at each
 * interval, opening the menu reloads it at once, and callers can ask too.
 */
import { useEffect, useEffectEvent } from 'react';
import type { CatalogRepository } from '@/core/contracts/catalog';
import { homePlatforms } from '@/features/products/marketplaces';
import { useLoad } from '@/ui/hooks/useLoad';
import { usePoll } from '@/ui/hooks/usePoll';

const REFRESH_INTERVAL = 60_000;

/** The available marketplaces: our own catalogue always, the others if the backend offers them. */
export function useHomePlatforms(catalog: Pick<CatalogRepository, 'getAvailablePlatforms'>, menuOpen: boolean) {
  const { data, error, reload } = useLoad(['marketplaces'], () => catalog.getAvailablePlatforms(), { isPublic: true });
  usePoll(reload, { every: REFRESH_INTERVAL });
  // An effect event isn't a dependency, so the effect runs when menuOpen changes, not whenever
  // reload is another function.
  const refresh = useEffectEvent(reload);
  useEffect(() => {
    if (menuOpen) void refresh();
  }, [menuOpen]);

  const offered = error ? undefined : data;
  const status: 'loading' | 'error' | 'ready' = error ? 'error' : data ? 'ready' : 'loading';
  return {
    items: homePlatforms.filter(({ id }) => id === 'VELMORA' || offered?.includes(id)),
    status,
    refresh: () => void reload(),
  };
}
