export type PaymentGuard = {
  /** What the answer to a read is checked against when it comes. */
  stamp(): number;
  /** Takes the lock for a command, or answers nothing while another one runs. 0 is an epoch like any other. */
  begin(): number | undefined;
  current(epoch: number): boolean;
  /** Every command ends with this, however it went: the next one waits for it. */
  finish(epoch: number): void;
};

/**
 * One command at a time, for a screen on which money moves. Whatever began for another order, customer or session, or
 * before the screen closed, belongs to an epoch that is over.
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
    /** What the screen works with now. Anything new begins an epoch and opens the lock. */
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

const isSame = (before: readonly unknown[], now: readonly unknown[]) =>
  before.length === now.length && before.every((value, index) => Object.is(value, now[index]));
