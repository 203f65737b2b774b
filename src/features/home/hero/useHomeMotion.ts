import { useEffect, useState } from 'react';
import { watchScreenReader } from '@/platform/screenReader';
import { useInFront } from '@/ui/hooks/useInFront';
import { useReducedMotion } from '@/ui/hooks/useReducedMotion';

/** Decides whether a part of Home may move. `enabled` tells whether that part is visible. */
export function useHomeMotion(enabled = true) {
  const [readAloud, setReadAloud] = useState(false);
  useEffect(() => watchScreenReader(setReadAloud), []);
  const reducedMotion = useReducedMotion() || readAloud;
  const isInFront = useInFront();
  return { playing: enabled && isInFront && !reducedMotion, reducedMotion };
}
