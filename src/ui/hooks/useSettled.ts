import { useEffect, useState } from 'react';

type Options = {
  afterMs?: number;
  /** The first value counts at once. */
  startsSettled?: boolean;
  /** While this is true, a new value doesn't count yet. */
  waits?: boolean;
};

/** Whether a value has stayed the same for this long. Lists use it to load nothing for rows that scroll past quickly. */
export function useSettled(value: string, { afterMs = 150, startsSettled = false, waits = false }: Options = {}): boolean {
  const [settled, setSettled] = useState(startsSettled ? value : undefined);
  useEffect(() => {
    if (waits) return undefined;
    const timer = setTimeout(() => setSettled(value), afterMs);
    return () => clearTimeout(timer);
  }, [value, afterMs, waits]);
  return settled === value;
}
