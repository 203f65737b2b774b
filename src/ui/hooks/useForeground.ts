import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { isForeground, onForegroundChange } from '@/platform/foreground';

export const useForeground = (): boolean => useSyncExternalStore(onForegroundChange, isForeground, () => true);

/** Runs each time the app returns to the foreground. */
export function useOnForeground(run: () => void): void {
  const onReturn = useEffectEvent(run);
  useEffect(() => onForegroundChange((inFront) => inFront && onReturn()), []);
}
