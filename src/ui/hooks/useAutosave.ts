import { useEffect, useEffectEvent, useRef } from 'react';
import { onForegroundChange } from '@/platform/foreground';

const PAUSE_MS = 2000;

/**
 * Saves what the customer edits: a moment after the last key, when the page closes, and when they leave the app, because
 * the phone can end it in the background. To tell the customer about a failure, call `saveNow()` before the page closes,
 * which throws. To save it in another form, for example as confirmed, give it a function: the value isn't saved again
 * after that. `value` must be a new object for each change. While `isPaused`, nothing is saved.
 */
export function useAutosave<T extends object>(value: T, save: (value: T) => Promise<unknown>, isPaused = false) {
  /** The value that was saved last, or is being saved. */
  const last = useRef<{ value?: T; saved: Promise<unknown> }>({ value, saved: Promise.resolve() });
  function saveNow(saveAs?: (value: T) => Promise<unknown>): Promise<unknown> {
    if (saveAs || last.current.value !== value) {
      const saved = (saveAs ?? save)(value);
      last.current = { value, saved };
      // then the next change or `saveNow()` tries again
      saved.catch(() => last.current.saved === saved && delete last.current.value);
    }
    return last.current.saved;
  }
  const saveQuietly = useEffectEvent(() => {
    if (!isPaused) saveNow().catch(() => {});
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
