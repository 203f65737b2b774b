import { useEffect, useEffectEvent, useRef } from 'react';
import { useLoad } from '@/ui/hooks/useLoad';
import { useSettled } from '@/ui/hooks/useSettled';

type Options = {
  /** When it changes, the data loads again. The old data is shown until then. */
  revision: number;
  enabled: boolean;
};

/** `useLoad` for one row of a long list. Rows that only scroll past load nothing. */
export function useRowLoad<T>(name: string, rowKey: string, load: () => Promise<T>, { revision, enabled }: Options) {
  const isActive = useSettled(rowKey) && enabled;
  const loaded = useLoad([name, rowKey], load, { enabled: isActive });
  const seen = useRef(revision);
  const reload = useEffectEvent(() => {
    if (seen.current !== revision && isActive) void loaded.reload();
    seen.current = revision;
  });
  useEffect(() => reload(), [revision]);
  return loaded;
}
