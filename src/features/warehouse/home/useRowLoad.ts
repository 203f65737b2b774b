import { useEffect, useEffectEvent, useRef } from 'react';
import { useLoad } from '@/ui/hooks/useLoad';
import { useSettled } from '@/ui/hooks/useSettled';

type Options = {
  /** Loads again when it changes. The old value stays until the new one is there. */
  revision: number;
  enabled: boolean;
};

/** `useLoad` for one row of a long list. Rows that only fly past load nothing. */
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
