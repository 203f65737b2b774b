import { startTransition, useEffect, useEffectEvent, useState } from 'react';

/**
 * Counts from 0 to `last`, one step for each redraw, to draw a
 * long page in parts. Between them, the app can handle presses.
 */
export function useStages(last: number): number {
  const [stage, setStage] = useState(0);
  const goOn = useEffectEvent(() => startTransition(() => setStage(stage + 1)));
  useEffect(() => {
    if (stage < last) goOn();
  }, [stage, last]);
  return stage;
}
