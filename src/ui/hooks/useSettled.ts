import { useEffect, useState } from 'react';

type Options = {
  afterMs?: number;
  /** The first value counts at once. */
  startsSettled?: boolean;
};

/** Whether a value has stayed the same for this long. Lists use it to load nothing for rows that scroll past quickly. */
export function useSettled(value: string, { afterMs = 150, startsSettled = false }: Options = {}): boolean {
  const [settled, setSettled] = useState(startsSettled ? value : undefined);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), afterMs);
    return () => clearTimeout(timer);
  }, [value, afterMs]);
  return settled === value;
}
