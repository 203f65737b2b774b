export type Ticket = {
  isCurrent(): boolean;
  /** Waits for the answer, and throws when a newer ticket was taken meanwhile: what follows needs no check. */
  whileCurrent<T>(answer: Promise<T>): Promise<T>;
};

/** Tells whether an answer comes too late: only the newest ticket is current, and none after `close()`. */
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
