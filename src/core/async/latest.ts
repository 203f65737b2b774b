export type Ticket = { isCurrent(): boolean };

/** Tells a late answer from the newest one: beginning again, or closing, makes every earlier ticket stale. */
export function createLatest() {
  let newest = 0;
  return {
    begin(): Ticket {
      const mine = ++newest;
      return { isCurrent: () => mine === newest };
    },
    close() {
      newest++;
    },
  };
}

export type Latest = ReturnType<typeof createLatest>;
