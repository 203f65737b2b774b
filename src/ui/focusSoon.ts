import type { RefObject } from 'react';
import type { TextInputInstance } from 'react-native';

/** How long Android needs to move the focus to another window. Every sheet is a window of its own. */
const HANDOVER_MS = 150;

/**
 * Focuses a field in a sheet that is opening, or on a page whose sheet has just closed. Android opens the keyboard only
 * in a window that has the focus, so this waits a moment. Returns a function that cancels it.
 */
export function focusSoon(field: RefObject<TextInputInstance | null>): () => void {
  const timer = setTimeout(() => field.current?.focus(), HANDOVER_MS);
  return () => clearTimeout(timer);
}
