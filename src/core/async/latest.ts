export type Ticket = {
  isCurrent(): boolean;
  /** Waits for an answer, and fails when something newer began meanwhile: whatever follows it needs no check. */
  inTime<T>(answer: Promise<T>): Promise<T>;
};

/** Tells a late answer from the newest one: beginning again, or closing, makes every earlier ticket stale. */
export function createLatest() {
  let newest = 0;
  return {
    begin(): Ticket {
      const mine = ++newest;
      const isCurrent = () => mine === newest;
      return {
        isCurrent,
        async inTime(answer) {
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
