import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { isForeground, onForegroundChange } from '@/platform/foreground';

export const useForeground = (): boolean => useSyncExternalStore(onForegroundChange, isForeground, () => true);

/** Runs each time the app comes back to the front. */
export function useOnForeground(run: () => void): void {
  const onReturn = useEffectEvent(run);
  useEffect(() => onForegroundChange((inFront) => inFront && onReturn()), []);
}
