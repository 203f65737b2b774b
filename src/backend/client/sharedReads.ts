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

/**
 * Equal reads that run at the same time share one request. After a write, a read never gets an answer that was requested
 * before it.
 */
export function createSharedReads() {
  const running = new Map<string, Promise<unknown>>();
  return function read<T>(question: unknown[], send: () => Promise<T>): Promise<T> {
    const key = JSON.stringify([writes, ...question]);
    const known = running.get(key) as Promise<T> | undefined;
    if (known) return known;
    const answer = send().finally(() => running.delete(key));
    running.set(key, answer);
    return answer;
  };
}
