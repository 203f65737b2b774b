import { useEffect, useEffectEvent, useRef } from 'react';
import { useFocused } from '@/ui/hooks/useFocused';
import { useOnForeground } from '@/ui/hooks/useForeground';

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

/** What has been on the screen for longer is old when the customer returns to the app. */
const OLD_AFTER_MS = 3 * 60_000;

/**
 * For data: runs on every return to the screen, and when the customer returns to the app after some minutes, or weeks. A
 * covered screen waits with this until it is visible again. `to` is 'app' when the app was away.
 */
export function useOnReturn(run: (to: 'page' | 'app') => void): void {
  const isInFront = useFocused();
  const renewedAt = useRef(0);
  const isOld = useRef(false);
  useEffect(() => {
    renewedAt.current = Date.now();
  }, []);
  const renew = () => {
    const to = isOld.current ? 'app' : 'page';
    isOld.current = false;
    renewedAt.current = Date.now();
    run(to);
  };
  useOnFocus(renew);
  useOnForeground(() => {
    // the phone's clock can also be set back meanwhile
    isOld.current ||= Math.abs(Date.now() - renewedAt.current) > OLD_AFTER_MS;
    if (isInFront && isOld.current) renew();
  });
}
