import type { RefObject } from 'react';
import type { TextInputInstance } from 'react-native';

/** How long Android takes to move the focus to another window. Every sheet is a window of its own. */
const HANDOVER_MS = 150;

/**
 * Focuses a field in a sheet that opens, or on a page whose sheet has just closed. Android opens no keyboard in a window
 * that has no focus yet, so this waits a little. Returns a function that cancels it.
 */
export function focusSoon(field: RefObject<TextInputInstance | null>): () => void {
  const timer = setTimeout(() => field.current?.focus(), HANDOVER_MS);
  return () => clearTimeout(timer);
}
