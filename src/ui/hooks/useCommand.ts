import { useEffect, useRef, useState } from 'react';
import { useStore } from 'zustand';
import { createKeyRing } from '@/core/state/keyRing';
import { ownerStore } from '@/core/state/owner';
import type { Loadable } from '@/ui/hooks/useLoad';

type Outcome<A, R> = {
  args: A;
  owner: string;
  hasFailed: boolean;
  result?: R;
  error?: unknown;
  /** The session had ended. This failure has no cause any more when the customer has signed in again. */
  hadEnded?: boolean;
};

type Options<A, T> = {
  /** What the command changes. After a failure it is read again, because perhaps only the answer was lost. */
  changes?: Pick<Loadable<T>, 'data' | 'reload'>;
  /** Whether the data shows that the command has worked. Then there is no failure, also when it shows this only later. */
  worked?(now: T, ...args: A & unknown[]): boolean;
};

/**
 * Runs one command at a time: a second tap does nothing, even before the screen shows `busy`. `run()` never throws.
 * There is one outcome: `done` after a success, or `failure` with a `retry()`, until the next run or until another
 * customer signs in.
 */
export function useCommand<A extends unknown[], R, T = unknown>(run: (...args: A) => Promise<R>, options: Options<A, T> = {}) {
  const { changes, worked } = options;
  const locked = useRef(false);
  const [busy, setBusy] = useState(false);
  const [outcome, setOutcome] = useState<Outcome<A, R>>();
  const owner = useStore(ownerStore, (state) => state.owner);
  const hasEnded = useStore(ownerStore, (state) => state.hasEnded);

  async function start(...args: A): Promise<R | undefined> {
    if (locked.current) return undefined;
    const { owner: startedBy } = ownerStore.getState();
    locked.current = true;
    setBusy(true);
    setOutcome(undefined);
    let result: R | undefined;
    try {
      result = await run(...args);
      setOutcome({ args, owner: startedBy, hasFailed: false, result });
    } catch (error) {
      const { hasEnded: hadEnded } = ownerStore.getState();
      if (!hadEnded) await changes?.reload();
      setOutcome({ args, owner: startedBy, hasFailed: true, error, hadEnded });
    }
    locked.current = false;
    setBusy(false);
    return result;
  }

  const last = outcome?.owner === owner && (hasEnded || !outcome.hadEnded) ? outcome : undefined;
  const isProven = last && changes?.data !== undefined && worked?.(changes.data, ...last.args);
  const failed = last?.hasFailed && !isProven ? last : undefined;
  return {
    run: start,
    busy,
    done: last !== undefined && !failed,
    /** What the command has returned. Undefined when only the data shows that it has worked. */
    result: last?.result,
    failure: failed && { error: failed.error, retry: () => void start(...failed.args) },
    dismiss: () => setOutcome(undefined),
  };
}

/**
 * The same for a command that creates something. The backend runs it only once for each key, so equal values keep their
 * key until the command has worked or was refused. `key` is a UUID; put the prefix of the request before it.
 */
export function useKeyedCommand<A extends unknown[], R, T = unknown>(
  run: (key: string, ...args: A) => Promise<R>,
  options: Options<A, T> = {},
) {
  const [keys] = useState(() => createKeyRing(''));
  const command = useCommand(async (...args: A) => {
    const result = await keys.send(args, (key) => run(key, ...args));
    keys.clear();
    return result;
  }, options);
  const { done } = command;
  useEffect(() => {
    // only the data can show this after a lost answer
    if (done) keys.clear();
  }, [done, keys]);
  return command;
}
