import { useEffect, useState } from 'react';

/** True once something has gone on for so long: what is over in a moment changes nothing on the screen. */
export function useLasting(isGoingOn: boolean, milliseconds: number): boolean {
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
