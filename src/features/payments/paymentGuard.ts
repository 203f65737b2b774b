export type PaymentGuard = {
  /** The current epoch. Pass it to `current()` when the answer to a read arrives. */
  stamp(): number;
  /** Locks the screen for a command and returns the epoch, which can be 0. Returns undefined while another one runs. */
  begin(): number | undefined;
  /** Whether answers from this epoch still count. */
  current(epoch: number): boolean;
  /** Unlocks the screen. Call it after every command, also after an error. */
  finish(epoch: number): void;
};

/**
 * Allows one command at a time on a screen that pays. A new epoch begins when the order, customer or session changes,
 * and when the screen closes. Answers from an older epoch must be ignored.
 */
export function createPaymentGuard() {
  let watched: readonly unknown[] | undefined;
  let epoch = 0;
  let isOpen = true;
  let isLocked = false;

  const guard: PaymentGuard = {
    stamp: () => epoch,
    begin() {
      if (!isOpen || isLocked) return undefined;
      isLocked = true;
      return epoch;
    },
    current: (asked) => isOpen && asked === epoch,
    finish(asked) {
      if (asked === epoch) isLocked = false;
    },
  };

  return {
    guard,
    /** Call it with all values that the screen works with. If one has changed, a new epoch begins, and nothing is locked. */
    watch(values: readonly unknown[]): void {
      const isNew = watched !== undefined && !isSame(watched, values);
      watched = values;
      if (!isNew) return;
      epoch += 1;
      isLocked = false;
    },
    open(): void {
      isOpen = true;
    },
    close(): void {
      epoch += 1;
      isOpen = false;
    },
  };
}

/** Returns a function that waits for an answer, and throws if the epoch has ended by then. */
const createStep =
  (guard: PaymentGuard, epoch: number) =>
  async <T>(answer: Promise<T>): Promise<T> => {
    const value = await answer;
    if (!guard.current(epoch)) throw new Error('SUPERSEDED');
    return value;
  };

export type Step = ReturnType<typeof createStep>;

type Command = {
  show(state: { busy: boolean; message?: undefined }): void;
  /** `step` waits for an answer, and ends the command when nobody waits for it any more. */
  run(step: Step): Promise<unknown>;
  /** Tells the customer what has happened. The command can have worked, with only its answer lost. */
  explain(error: unknown, step: Step): Promise<unknown>;
};

/**
 * Runs a command that moves money, once at a time. After a change of order, customer or session, or when the page has
 * closed, it shows nothing more.
 */
export async function payOnce(guard: PaymentGuard, { show, run, explain }: Command): Promise<void> {
  const epoch = guard.begin();
  if (epoch === undefined) return;
  const step = createStep(guard, epoch);
  show({ busy: true, message: undefined });
  try {
    await run(step);
  } catch (error) {
    if (guard.current(epoch)) await explain(error, step).catch(() => {});
  } finally {
    if (guard.current(epoch)) show({ busy: false });
    guard.finish(epoch);
  }
}

const isSame = (before: readonly unknown[], now: readonly unknown[]) =>
  before.length === now.length && before.every((value, index) => Object.is(value, now[index]));
