export type Ticket = {
  isCurrent(): boolean;
  /** Waits for the answer. Throws when a newer ticket was taken in the meantime, so the code after it needs no check. */
  whileCurrent<T>(answer: Promise<T>): Promise<T>;
};

/** Finds answers that come too late: only the newest ticket is current, and after `close()` none is. */
export function createLatest() {
  let newest = 0;
  return {
    begin(): Ticket {
      const mine = ++newest;
      const isCurrent = () => mine === newest;
      return {
        isCurrent,
        async whileCurrent(answer) {
          const value = await answer;
          if (!isCurrent()) throw new Error('SUPERSEDED');
          return value;
        },
      };
    },
    close() {
      newest++;
    },
  };
}

export type Latest = ReturnType<typeof createLatest>;
