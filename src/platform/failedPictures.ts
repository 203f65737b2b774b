import { useState } from 'react';
import { onReconnected } from '@/platform/connection';
import { onForegroundChange } from '@/platform/foreground';

const retries = new Set<() => void>();
let isWatching = false;

/** Loads all pictures again that have failed. Called when the customer opens a screen, which may have some. */
export function retryFailedPictures(): void {
  const waiting = [...retries];
  retries.clear();
  for (const retry of waiting) retry();
}

/** For an element that shows a picture: `attempt` belongs into its key, so that a new attempt loads the picture again. */
export function usePictureAttempts(address: string | undefined) {
  const [last, setLast] = useState(() => firstAttempt(address));
  // a list may use the element for another picture in the meantime
  const { attempt, hasFailed } = last.address === address ? last : firstAttempt(address);
  const onFailure = () => {
    if (!address) return;
    setLast({ address, attempt, hasFailed: true });
    retries.add(() => setLast({ address, attempt: attempt + 1, hasFailed: false }));
    if (!isWatching) watch();
  };
  return { attempt, hasFailed, onFailure };
}

const firstAttempt = (address: string | undefined) => ({ address, attempt: 0, hasFailed: false });

function watch(): void {
  isWatching = true;
  onForegroundChange((inFront) => inFront && retryFailedPictures());
  void onReconnected(retryFailedPictures);
}
