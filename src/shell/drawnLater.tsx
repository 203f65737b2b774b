import { type ComponentType, startTransition, useEffect, useState } from 'react';
import { unstable_IdlePriority, unstable_scheduleCallback } from 'scheduler';
import { isLoadingCode } from '@/platform/codeLoading';
import { useFocused } from '@/ui/hooks/useFocused';
import { queries } from '@/ui/hooks/queries';

/** For Home, which lies below a page that a link opens. That page is drawn and loaded first, because the customer asked for it. */
export const drawnLater = (Screen: ComponentType) =>
  function DrawnLater() {
    const isOpen = useFocused();
    const [isDue, setDue] = useState(isOpen);
    useEffect(() => (isDue ? undefined : whenLoaded(() => startTransition(() => setDue(true)))), [isDue]);
    if (isOpen && !isDue) setDue(true);
    return isDue ? <Screen /> : null;
  };

/** Between two answers, a page can need a moment to ask for more. */
const QUIET_MS = 500;
/** Then back finds Home also when an answer never comes. */
const LONGEST_MS = 5000;

/** Calls this once, when the screens have stopped loading. */
function whenLoaded(run: () => void): () => void {
  let quiet: ReturnType<typeof setTimeout> | undefined;
  const look = () => {
    clearTimeout(quiet);
    if (queries.isFetching() === 0) quiet = setTimeout(afterDrawing, QUIET_MS, () => (isLoading() ? look() : run()));
  };
  const longest = setTimeout(afterDrawing, LONGEST_MS, run);
  const stop = queries.getQueryCache().subscribe(look);
  look();
  return () => {
    stop();
    clearTimeout(quiet);
    clearTimeout(longest);
  };
}

const isLoading = () => isLoadingCode() || queries.isFetching() > 0;

/** On a slow phone, the page can still be waiting to be drawn, and asks for its data only then. */
const afterDrawing = (run: () => void) => void unstable_scheduleCallback(unstable_IdlePriority, run);
