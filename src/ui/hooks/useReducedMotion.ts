import { useEffect, useState } from 'react';
import { watchReducedMotion } from '@/platform/reducedMotion';

// True until the system has answered, so that nothing moves before that.
let latest = true;

/** Whether the customer has asked the system for less motion. */
export function useReducedMotion(): boolean {
  const [reduced, setReduced] = useState(latest);
  useEffect(
    () =>
      watchReducedMotion((value) => {
        latest = value;
        setReduced(value);
      }),
    [],
  );
  return reduced;
}
