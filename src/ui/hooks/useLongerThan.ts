import { useEffect, useState } from 'react';

/** True after `isGoingOn` was true for this many milliseconds, so that a short wait doesn't change the screen. */
export function useLongerThan(isGoingOn: boolean, milliseconds: number): boolean {
  const [isLasting, setLasting] = useState(false);
  useEffect(() => {
    if (!isGoingOn) return undefined;
    const timer = setTimeout(() => setLasting(true), milliseconds);
    return () => {
      clearTimeout(timer);
      setLasting(false);
    };
  }, [isGoingOn, milliseconds]);
  return isLasting;
}
