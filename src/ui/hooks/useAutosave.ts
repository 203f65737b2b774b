import { useEffect, useEffectEvent, useState } from 'react';
import { onForegroundChange } from '@/platform/foreground';

const PAUSE_MS = 2000;

/**
 * Saves what the customer edits, a moment after the last key and when they leave the app: the phone can end it in the
 * background. Before the page closes, call `saveNow()`, which throws if it fails. `value` must be a new object for each
 * change. While `isPaused`, nothing is saved, for example because the page saves it in another way.
 */
export function useAutosave<T extends object>(value: T, save: (value: T) => Promise<unknown>, isPaused = false) {
  const [saved, setSaved] = useState(value);
  const isSaved = saved === value;
  async function saveNow() {
    if (isSaved) return;
    await save(value);
    setSaved(value);
  }
  // after a failure, the next change or `saveNow()` tries again
  const saveQuietly = useEffectEvent(() => void saveNow().catch(() => {}));
  useEffect(() => {
    if (isSaved || isPaused) return undefined;
    const timer = setTimeout(saveQuietly, PAUSE_MS);
    const stopListening = onForegroundChange((inFront) => !inFront && saveQuietly());
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, [value, isSaved, isPaused]);
  return { saveNow };
}
