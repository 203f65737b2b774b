import { useEffect, useState } from 'react';
import { createLatest, type Latest } from '@/core/async/latest';

/** `createLatest()` for one screen: no ticket is current after the screen has closed. */
export function useLatest(): Latest {
  const [latest] = useState(createLatest);
  useEffect(() => () => latest.close(), [latest]);
  return latest;
}
