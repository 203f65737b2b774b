import { useEffect, useState } from 'react';

/** The time, renewed every second, or every so many milliseconds, while it matters. */
export function useClock(running: boolean, every = 1000): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    if (!running) return undefined;
    const timer = setInterval(() => setNow(Date.now()), every);
    return () => clearInterval(timer);
  }, [running, every]);
  return now;
}
