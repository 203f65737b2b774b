import type { RefObject } from 'react';
import type { TextInputInstance } from 'react-native';
import { openMissingKeyboard } from '@/platform/keyboard';

/** How long Android needs to move the focus to another window. Every sheet is a window of its own. */
const HANDOVER_MS = 150;
/** The same on a slow phone. */
const SLOW_HANDOVER_MS = 700;

/**
 * Focuses a field in a sheet that is opening, or on a page whose sheet has just closed. Android opens the keyboard only
 * in a window that has the focus, so this waits a moment, and looks again a little later. Returns a function that cancels
 * it.
 */
export function focusSoon(field: RefObject<TextInputInstance | null>): () => void {
  const timers = [
    setTimeout(() => field.current?.focus(), HANDOVER_MS),
    setTimeout(() => openMissingKeyboard(field.current), SLOW_HANDOVER_MS),
  ];
  return () => timers.forEach(clearTimeout);
}
