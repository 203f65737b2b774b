import { useRef, useState } from 'react';
import { useStore } from 'zustand';
import { ownerStore } from '@/core/state/owner';

type Failure<A> = { error: unknown; args: A; owner: string };

/**
 * Runs one command at a time: a second tap does nothing, even before the screen shows `busy`. `run()` never throws.
 * `failure` has the error and a `retry()` for "Try again", until the next run or until another customer signs in. Code
 * that must run after a success belongs into the command itself.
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
    let result: R | undefined;
    try {
      result = await run(...args);
    } catch (error) {
      setFailed({ error, args, owner: startedBy });
    }
    locked.current = false;
    setBusy(false);
    return result;
  }
  const retry = () => void (failed && start(...failed.args));
  const failure = failed?.owner === owner ? { error: failed.error, retry } : undefined;
  return { run: start, busy, failure, dismiss: () => setFailed(undefined) };
}
