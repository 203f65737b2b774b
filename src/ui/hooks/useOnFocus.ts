import { useEffect, useEffectEvent, useRef } from 'react';
import { useFocused } from '@/ui/hooks/useFocused';

/** Runs on every return to the screen, but not when it opens. */
export function useOnFocus(run: () => void): void {
  const focused = useFocused();
  const wasAway = useRef(false);
  const onReturn = useEffectEvent(run);
  useEffect(() => {
    if (!focused) wasAway.current = true;
    else if (wasAway.current) {
      wasAway.current = false;
      onReturn();
    }
  }, [focused]);
}
