import { useEffect, useState } from 'react';
import { watchReducedMotion } from '@/platform/reducedMotion';

// Nothing moves until the system has answered; who comes later starts from that answer.
let latest = true;

/** Whether the customer asked the system for less motion. */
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
