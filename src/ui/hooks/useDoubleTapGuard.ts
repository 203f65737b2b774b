import { useEffect, useRef } from 'react';

const DOUBLE_TAP_MS = 300;

/**
 * For what opens under the finger: says whether a press is the second half of the double tap that opened it. Counts from
 * when the component that asks stands on the screen, which a slow phone takes its time for.
 */
export function useDoubleTapGuard(): () => boolean {
  const shownAt = useRef(Infinity);
  useEffect(() => {
    shownAt.current = Date.now();
  }, []);
  return () => Date.now() - shownAt.current <= DOUBLE_TAP_MS;
}
