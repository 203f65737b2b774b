export type PersistenceError = 'PERSISTENCE_READ_FAILED' | 'PERSISTENCE_INVALID_DATA' | 'PERSISTENCE_WRITE_FAILED';

export type MutationReservation = {
  revision: number;
  commit(write: () => Promise<void>): Promise<void>;
  cancel(): void;
};

export type HydrationTicket = { revision: number; token: number };

type Entry = {
  /** Absent while a reservation still waits for its content. */
  operation?: () => Promise<void>;
  revision?: number;
  skipIfStale: boolean;
  cancelled: boolean;
  done: Promise<void>;
  finish(): void;
};

/**
 * The ordered writes of one store: they land in the order in which the actions began, one at a time, and only the
 * newest one reports its outcome.
 */
export function createPersistenceCoordinator(report: (error: 'PERSISTENCE_WRITE_FAILED' | null) => void) {
  const queue: Entry[] = [];
  let pumping = false;
  let revision = 0;
  let hydrationToken = 0;

  function append(entry: Pick<Entry, 'operation' | 'revision' | 'skipIfStale'>): Entry {
    let finish = () => {};
    const done = new Promise<void>((resolve) => (finish = resolve));
    const added = { ...entry, cancelled: false, done, finish };
    queue.push(added);
    return added;
  }

  async function pump() {
    if (pumping) return;
    pumping = true;
    for (let head = queue[0]; head && (head.operation || head.cancelled); head = queue[0]) {
      queue.shift();
      const stale = head.skipIfStale && head.revision !== revision;
      if (head.operation && !head.cancelled && !stale) await work(head.operation, head.revision);
      head.finish();
    }
    pumping = false;
  }

  async function work(operation: () => Promise<void>, writtenRevision?: number) {
    let outcome: 'PERSISTENCE_WRITE_FAILED' | null = null;
    try {
      await operation();
    } catch {
      outcome = 'PERSISTENCE_WRITE_FAILED';
    }
    if (writtenRevision !== revision) return;
    try {
      report(outcome);
    } catch {
      // a broken listener must not stop the writes behind it
    }
  }

  return {
    /** Taken at the very start of an action, before it changes anything; every path must commit or cancel it. */
    reserveMutation(): MutationReservation {
      revision++;
      hydrationToken++;
      const entry = append({ revision, skipIfStale: false });
      let settled = false;
      const settle = (change: () => void) => {
        if (settled) return;
        settled = true;
        change();
        void pump();
      };
      return {
        revision,
        commit(write) {
          settle(() => (entry.operation = write));
          return entry.done;
        },
        cancel: () => settle(() => (entry.cancelled = true)),
      };
    },

    /** A write that repeats what was restored: dropped when something newer was changed meanwhile. */
    enqueueForRevision(restored: number, write: () => Promise<void>): Promise<void> {
      const entry = append({ operation: write, revision: restored, skipIfStale: true });
      void pump();
      return entry.done;
    },

    beginHydration: (): HydrationTicket => ({ revision, token: ++hydrationToken }),

    isHydrationCurrent: (ticket: HydrationTicket): boolean =>
      ticket.revision === revision && ticket.token === hydrationToken,

    waitForPending(): Promise<void> {
      const entry = append({ operation: async () => {}, skipIfStale: false });
      void pump();
      return entry.done;
    },
  };
}

export type PersistenceCoordinator = ReturnType<typeof createPersistenceCoordinator>;

/** The first layout of the cart had no selection: its lines come back selected. */
export function migratePersistedState(value: unknown): unknown {
  if (typeof value !== 'object' || value === null) return value;
  const { version, cart } = value as Record<string, unknown>;
  if (version !== 1 || !Array.isArray(cart)) return value;
  return { ...value, version: 2, cart: cart.map((line) => ({ ...Object(line), selected: true })) };
}
