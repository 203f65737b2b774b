import { useEffect, useState } from 'react';

/** Whether a value has stayed the same for this long. Lists use it to load nothing for rows that scroll past quickly. */
export function useSettled(value: string, afterMs = 150): boolean {
  const [settled, setSettled] = useState<string>();
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), afterMs);
    return () => clearTimeout(timer);
  }, [value, afterMs]);
  return settled === value;
}
