import { useEffect, useRef } from 'react';

const DOUBLE_TAP_MS = 300;

/**
 * For a component that appears under the finger: the returned function tells whether
 * a press is the second tap of the double tap that opened it. The time starts when
 * the component is on the screen, because a slow phone needs a while to draw it.
 */
export function useDoubleTapGuard(): () => boolean {
  const shownAt = useRef(Infinity);
  useEffect(() => {
    shownAt.current = Date.now();
  }, []);
  return () => Date.now() - shownAt.current <= DOUBLE_TAP_MS;
}
