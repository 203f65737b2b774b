export type Ticket = {
  isCurrent(): boolean;
  /** Waits for the answer. Throws when a newer ticket was taken in the meantime, so the code after it needs no check. */
  whileCurrent<T>(answer: Promise<T>): Promise<T>;
};

const createTicket = (isCurrent: () => boolean): Ticket => ({
  isCurrent,
  async whileCurrent(answer) {
    const value = await answer;
    if (!isCurrent()) throw new Error('SUPERSEDED');
    return value;
  },
});

/** A ticket for a load that can be aborted. */
export const ticketOf = (signal: AbortSignal): Ticket => createTicket(() => !signal.aborted);

/** Finds answers that come too late: only the newest ticket is current, and after `close()` none is. */
export function createLatest() {
  let newest = 0;
  return {
    begin(): Ticket {
      const mine = ++newest;
      return createTicket(() => mine === newest);
    },
    close() {
      newest++;
    },
  };
}

export type Latest = ReturnType<typeof createLatest>;
