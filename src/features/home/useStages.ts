import { startTransition, useEffect, useEffectEvent, useState } from 'react';

/** Counts from 0 to `last`, one redraw at a time: what a long page draws in stages leaves room for presses in between. */
export function useStages(last: number): number {
  const [stage, setStage] = useState(0);
  const goOn = useEffectEvent(() => startTransition(() => setStage(stage + 1)));
  useEffect(() => {
    if (stage < last) goOn();
  }, [stage, last]);
  return stage;
}
