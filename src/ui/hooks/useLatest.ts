import { useEffect, useState } from 'react';
import { createLatest, type Latest } from '@/core/async/latest';

/** Tickets for the work of one screen: all of them are stale once it has closed. */
export function useLatest(): Latest {
  const [latest] = useState(createLatest);
  useEffect(() => () => latest.close(), [latest]);
  return latest;
}
