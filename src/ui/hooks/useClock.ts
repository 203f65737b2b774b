import { useEffect, useState } from 'react';
import { backendNow } from '@/core/state/backendTime';

/** The current time by the backend's clock. While `running` is true, it changes every second, or every `every` milliseconds. */
export function useClock(running: boolean, every = 1000): number {
  const [now, setNow] = useState(backendNow);
  useEffect(() => {
    if (!running) return undefined;
    const timer = setInterval(() => setNow(backendNow()), every);
    return () => clearInterval(timer);
  }, [running, every]);
  return now;
}
