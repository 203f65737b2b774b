import { useRef, useState } from 'react';
import { useStore } from 'zustand';
import { ownerStore } from '@/core/state/owner';

type Failure<A> = { error: unknown; args: A; owner: string };

/**
 * One run at a time. The lock closes before the next redraw, so a second tap starts nothing; `busy` is only its picture.
 * Never throws: what failed is in `failure`, ready for "Try again", until the next run or until another customer signs
 * in. What follows a success belongs into the run itself.
 */
export function useCommand<A extends unknown[], R>(run: (...args: A) => Promise<R>) {
  const locked = useRef(false);
  const [busy, setBusy] = useState(false);
  const [failed, setFailed] = useState<Failure<A>>();
  const owner = useStore(ownerStore, (state) => state.owner);

  async function start(...args: A): Promise<R | undefined> {
    if (locked.current) return undefined;
    const { owner: startedBy } = ownerStore.getState();
    locked.current = true;
    setBusy(true);
    setFailed(undefined);
    try {
      return await run(...args);
    } catch (error) {
      setFailed({ error, args, owner: startedBy });
      return undefined;
    } finally {
      locked.current = false;
      setBusy(false);
    }
  }
  const retry = () => void (failed && start(...failed.args));
  const failure = failed?.owner === owner ? { error: failed.error, retry } : undefined;
  return { run: start, busy, failure, dismiss: () => setFailed(undefined) };
}
