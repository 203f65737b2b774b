import { useEffect, useEffectEvent, useState } from 'react';
import { createPlayClock } from '@/features/home/hero/playClock';

export const HOME_HERO_INTERVAL = 4000;

/**
 * Measures the playing time of the current slide, and starts
 * again with every `cycle`. Returns a function that reads it.
 */
export function useHeroPlayback(playing: boolean, ready: boolean, cycle: number, onElapsed: () => void): () => number {
  const [clock] = useState(() => createPlayClock(HOME_HERO_INTERVAL));
  const onEnd = useEffectEvent(onElapsed);
  useEffect(() => clock.reset(), [clock, cycle]);
  useEffect(() => {
    if (playing && ready) return clock.run(() => onEnd());
  }, [clock, playing, ready, cycle]);
  return clock.read;
}
