/** What the phone does later, and when. */
interface Task {
  at: number;
  run: () => void;
  /** Milliseconds until it runs again. */
  repeat?: number;
}

export type Clock = ReturnType<typeof createClock>;

/**
 * The time of the phone, which passes only in `pass`. So a test never waits longer than the app works, and never too short,
 * however slow the machine is.
 */
export function createClock() {
  let now = 0;
  let lastId = 0;
  const tasks = new Map<number, Task>();
  const answers = new Set<Promise<unknown>>();

  function plan(run: () => void, delay = 0, repeats = false): number {
    // a page that waits 0 ms again and again must not stop the time
    const wait = Math.max(1, delay || 0);
    tasks.set(++lastId, { at: now + wait, run, repeat: repeats ? wait : undefined });
    return lastId;
  }

  function runNext([id, task]: [number, Task]): void {
    now = Math.max(now, task.at);
    if (task.repeat) task.at = now + task.repeat;
    else tasks.delete(id);
    task.run();
  }

  return {
    now: () => now,
    plan,
    cancel: (id: number) => void tasks.delete(id),
    /** Time stands still until this answer has arrived. */
    awaitAnswer<T>(answer: Promise<T>): Promise<T> {
      answers.add(answer);
      const end = () => void answers.delete(answer);
      answer.then(end, end);
      return answer;
    },
    /** Lets the app work for this many milliseconds of the phone's time. */
    async pass(milliseconds: number): Promise<void> {
      const end = now + milliseconds;
      for (;;) {
        await new Promise(setImmediate);
        if (answers.size > 0) await Promise.race(answers).catch(() => {});
        else {
          const next = [...tasks].sort(([, one], [, other]) => one.at - other.at)[0];
          if (!next || next[1].at > end) break;
          runNext(next);
        }
      }
      now = end;
    },
  };
}
