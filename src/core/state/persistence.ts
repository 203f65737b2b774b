export type PersistenceError = 'PERSISTENCE_READ_FAILED' | 'PERSISTENCE_INVALID_DATA' | 'PERSISTENCE_WRITE_FAILED';

export type MutationReservation = {
  revision: number;
  commit(write: () => Promise<void>): Promise<void>;
  cancel(): void;
};

export type HydrationTicket = { revision: number; token: number };

type WriteQueueEntry = {
  /** Missing until the reservation is committed. */
  operation?: () => Promise<void>;
  revision?: number;
  skipIfStale: boolean;
  cancelled: boolean;
  done: Promise<void>;
  finish(): void;
};

/**
 * Orders the writes of one store: they run one at a time, in the order in which the actions started. Only the newest
 * one reports its result.
 */
export function createPersistenceCoordinator(report: (error: 'PERSISTENCE_WRITE_FAILED' | null) => void) {
  const queue: WriteQueueEntry[] = [];
  let pumping = false;
  let revision = 0;
  let hydrationToken = 0;

  function append(entry: Pick<WriteQueueEntry, 'operation' | 'revision' | 'skipIfStale'>): WriteQueueEntry {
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
      // an error in a listener must not stop the next writes
    }
  }

  return {
    /**
     * Call this at the start of an action, before it changes
     * anything. Every path must commit or cancel the reservation.
     */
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

    /** Writes a converted snapshot, unless the store has changed since it was restored. */
    enqueueForRevision(restored: number, write: () => Promise<void>): Promise<void> {
      const entry = append({ operation: write, revision: restored, skipIfStale: true });
      void pump();
      return entry.done;
    },

    beginHydration: (): HydrationTicket => ({ revision, token: ++hydrationToken }),

    isHydrationCurrent: (ticket: HydrationTicket): boolean => ticket.revision === revision && ticket.token === hydrationToken,

    waitForPending(): Promise<void> {
      const entry = append({ operation: async () => {}, skipIfStale: false });
      void pump();
      return entry.done;
    },
  };
}

export type PersistenceCoordinator = ReturnType<typeof createPersistenceCoordinator>;

/** The first version of the cart stored no selection, so its lines are selected. */
export function migratePersistedState(value: unknown): unknown {
  if (typeof value !== 'object' || value === null) return value;
  const { version, cart } = value as Record<string, unknown>;
  if (version !== 1 || !Array.isArray(cart)) return value;
  return { ...value, version: 2, cart: cart.map((line) => ({ ...Object(line), selected: true })) };
}
