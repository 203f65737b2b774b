import { useEffect, useState } from 'react';
import { createLatest, type Latest } from '@/core/async/latest';

/** `createLatest()` for a screen. When the screen has closed, no ticket is current. */
export function useLatest(): Latest {
  const [latest] = useState(createLatest);
  useEffect(() => () => latest.close(), [latest]);
  return latest;
}
