import { useEffect, useState } from 'react';

/** The current time. While `running` is true, it changes every second, or every `every` milliseconds. */
export function useClock(running: boolean, every = 1000): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    if (!running) return undefined;
    const timer = setInterval(() => setNow(Date.now()), every);
    return () => clearInterval(timer);
  }, [running, every]);
  return now;
}
