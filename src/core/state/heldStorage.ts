type HeldOperation = { name: string; proceed(error?: unknown): void };

/**
 * For tests: a phone storage where each read and write waits until
 * the test releases it, to test late answers and overtaken writes.
 */
export function createHeldStorage(stored: Record<string, string> = {}) {
  const texts = new Map(Object.entries(stored));
  const waiting: HeldOperation[] = [];

  const hold = <T>(name: string, run: () => T) =>
    new Promise<T>((resolve, reject) => {
      waiting.push({ name, proceed: (error) => (error ? reject(error) : resolve(run())) });
    });

  const storage = {
    getItem: (key: string) => hold(`read ${key}`, () => texts.get(key) ?? null),
    setItem: (key: string, text: string) => hold(`write ${key}`, () => void texts.set(key, text)),
    removeItem: (key: string) => hold(`remove ${key}`, () => void texts.delete(key)),
  };

  return {
    storage,
    /** Makes another call wait in the same queue, such as one to the backend. */
    hold,
    texts,
    /** The names of the waiting operations, such as "write velmora.cart". */
    async waiting() {
      await othersHaveRun();
      return waiting.map(({ name }) => name);
    },
    /** Runs the oldest operation, or makes it fail. */
    async next(error?: unknown) {
      await othersHaveRun();
      const operation = waiting.shift();
      if (!operation) throw new Error('Nothing is being read or written');
      operation.proceed(error);
    },
    /** Runs all operations and returns their names. */
    async flow() {
      const done: string[] = [];
      for (let [name] = await this.waiting(); name; [name] = await this.waiting()) {
        done.push(name);
        await this.next();
      }
      return done;
    },
  };
}

const othersHaveRun = () => new Promise<void>((resolve) => setTimeout(resolve));
