import { useEffect, useState } from 'react';

/** Whether a value has stayed the same for so long: rows that fly past load nothing. */
export function useSettled(value: string, afterMs = 150): boolean {
  const [settled, setSettled] = useState<string>();
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), afterMs);
    return () => clearTimeout(timer);
  }, [value, afterMs]);
  return settled === value;
}
