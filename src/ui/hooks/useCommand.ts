import { useRef, useState } from 'react';

/**
 * One run at a time. The lock closes before the next redraw, so a second tap starts nothing; `busy` is only its picture.
 * A run that is refused because another is under way answers nothing.
 */
export function useCommand<A extends unknown[], R>(run: (...args: A) => Promise<R>) {
  const locked = useRef(false);
  const [busy, setBusy] = useState(false);

  async function start(...args: A): Promise<R | undefined> {
    if (locked.current) return undefined;
    locked.current = true;
    setBusy(true);
    try {
      return await run(...args);
    } finally {
      locked.current = false;
      setBusy(false);
    }
  }
  return { run: start, busy };
}
