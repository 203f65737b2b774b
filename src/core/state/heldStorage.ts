import type { KeyValueStorage } from '@/core/state/storage';

type HeldOperation = { name: string; proceed(error?: unknown): void };

/**
 * For tests: a phone on which nothing is read or written until the test lets it, so that late answers and overtaken
 * writes can be played through.
 */
export function createHeldStorage(stored: Record<string, string> = {}) {
  const texts = new Map(Object.entries(stored));
  const waiting: HeldOperation[] = [];

  const hold = <T>(name: string, run: () => T) =>
    new Promise<T>((resolve, reject) => {
      waiting.push({ name, proceed: (error) => (error ? reject(error) : resolve(run())) });
    });

  const storage: KeyValueStorage = {
    getItem: (key) => hold(`read ${key}`, () => texts.get(key) ?? null),
    setItem: (key, text) => hold(`write ${key}`, () => void texts.set(key, text)),
    removeItem: (key) => hold(`remove ${key}`, () => void texts.delete(key)),
  };

  return {
    storage,
    /** Holds up what else the app waits for, such as the backend, in one line with the phone. */
    hold,
    /** What lies on the phone now. */
    texts,
    /** What the app is held up by, such as "write velmora.cart". */
    async waiting() {
      await othersHaveRun();
      return waiting.map(({ name }) => name);
    },
    /** Lets the oldest operation happen, or fail. */
    async next(error?: unknown) {
      await othersHaveRun();
      const operation = waiting.shift();
      if (!operation) throw new Error('Nothing is being read or written');
      operation.proceed(error);
    },
    /** Lets everything happen, and tells what it was. */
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
