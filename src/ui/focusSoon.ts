import type { RefObject } from 'react';
import type { TextInputInstance } from 'react-native';

/** What the phone needs to hand the focus from one window to another: every sheet is a window of its own. */
const HANDOVER_MS = 150;

/**
 * Focuses a field that a sheet brings with it, or has just uncovered. In a window that isn't in focus yet, the phone
 * would keep its keyboard closed. Answers how to call it off.
 */
export function focusSoon(field: RefObject<TextInputInstance | null>): () => void {
  const timer = setTimeout(() => field.current?.focus(), HANDOVER_MS);
  return () => clearTimeout(timer);
}
