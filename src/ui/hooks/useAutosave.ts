import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ownerStore } from '@/core/state/owner';
import { onForegroundChange } from '@/platform/foreground';

const PAUSE_MS = 2000;

/**
 * Saves what the customer edits: a moment after the last key, when the page closes, and when they leave the app, because
 * the phone can end it in the background. To tell the customer about a failure, call `saveNow()` before the page closes,
 * which throws. `value` must be a new object for each change. While `isPaused`, nothing is saved, for example because the
 * page saves it in another way.
 */
export function useAutosave<T extends object>(value: T, save: (value: T) => Promise<unknown>, isPaused = false) {
  const [owner] = useState(() => ownerStore.getState().owner);
  const saved = useRef(value);
  async function saveNow() {
    if (saved.current === value) return;
    await save(value);
    saved.current = value;
  }
  // after a failure, the next change or `saveNow()` tries again
  const saveQuietly = useEffectEvent(() => {
    // a page that closes by a sign-out leaves nothing of its customer on the phone
    if (!isPaused && ownerStore.getState().owner === owner) void saveNow().catch(() => {});
  });
  useEffect(() => {
    const timer = setTimeout(saveQuietly, PAUSE_MS);
    const stopListening = onForegroundChange((inFront) => !inFront && saveQuietly());
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, [value, isPaused]);
  useEffect(() => () => saveQuietly(), []);
  return { saveNow };
}
