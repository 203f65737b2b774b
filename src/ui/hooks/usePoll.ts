import { useEffect, useEffectEvent } from 'react';
import { useInFront } from '@/ui/hooks/useInFront';

type Options = { every: number; enabled?: boolean };

/** Runs again `every` milliseconds after each run has ended. Stops while the page is covered, for example by a new sign-in, and in the background. */
export function usePoll(run: () => Promise<unknown>, { every, enabled = true }: Options): void {
  const isInFront = useInFront();
  const ask = useEffectEvent(run);
  const active = enabled && isInFront;
  useEffect(() => {
    if (!active) return undefined;
    let timer: ReturnType<typeof setTimeout>;
    let stopped = false;
    const wait = () => {
      if (!stopped) timer = setTimeout(() => void ask().then(wait, wait), every);
    };
    wait();
    return () => {
      stopped = true;
      clearTimeout(timer);
    };
  }, [active, every]);
}
