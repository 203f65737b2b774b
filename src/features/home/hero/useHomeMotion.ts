import { useEffect, useState } from 'react';
import { watchScreenReader } from '@/platform/screenReader';
import { useFocused } from '@/ui/hooks/useFocused';
import { useForeground } from '@/ui/hooks/useForeground';
import { useReducedMotion } from '@/ui/hooks/useReducedMotion';

/** Decides whether a part of Home may move. `enabled` tells whether that part is visible. */
export function useHomeMotion(enabled = true) {
  const [readAloud, setReadAloud] = useState(false);
  useEffect(() => watchScreenReader(setReadAloud), []);
  const reducedMotion = useReducedMotion() || readAloud;
  const focused = useFocused();
  const inFront = useForeground();
  return { playing: enabled && focused && inFront && !reducedMotion, reducedMotion };
}
