import { useEffect, useEffectEvent, useRef } from 'react';
import { useLoad } from '@/ui/hooks/useLoad';

type Options = {
  /** When it changes, the data loads again. The old data is shown until then. */
  revision: number;
  /** Pass the result of `useSettled`, so that rows which only scroll past load nothing. */
  enabled: boolean;
};

/** `useLoad` for one row of a long list. */
export function useRowLoad<T>(name: string, rowKey: string, load: () => Promise<T>, { revision, enabled }: Options) {
  // all rows that load nothing share one key, because each key costs time
  const loaded = useLoad([name, enabled && rowKey], load, { on: 'open', enabled });
  const seen = useRef(revision);
  const reload = useEffectEvent(() => {
    if (seen.current !== revision && enabled) void loaded.reload();
    seen.current = revision;
  });
  useEffect(() => reload(), [revision]);
  return loaded;
}
