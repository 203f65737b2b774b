let writes = 0;

/** Counts the beginning and the end of every write, of all clients. */
export async function write<T>(send: () => Promise<T>): Promise<T> {
  writes++;
  try {
    return await send();
  } finally {
    writes++;
  }
}

/** An older request may hang, for example since a tunnel. Who asks again then wants a new one. */
const SHARED_MS = 1000;

/**
 * Equal reads that begin at nearly the same time share one request. After a write, a read never gets an answer that was
 * requested before it.
 */
export function createSharedReads() {
  const running = new Map<string, { since: number; answer: Promise<unknown> }>();
  return function read<T>(question: unknown[], send: () => Promise<T>): Promise<T> {
    const key = JSON.stringify([writes, ...question]);
    const known = running.get(key);
    const since = performance.now();
    if (known && since - known.since < SHARED_MS) return known.answer as Promise<T>;
    const answer = send().finally(() => running.get(key)?.since === since && running.delete(key));
    running.set(key, { since, answer });
    return answer;
  };
}
