/** Measures how long something has played, without the pauses. */
export function createPlayClock(length: number, now = () => performance.now()) {
  let elapsed = 0;
  let startedAt: number | undefined;
  const read = () => Math.min(length, elapsed + (startedAt === undefined ? 0 : now() - startedAt));
  const rest = (at: number) => {
    elapsed = at;
    startedAt = undefined;
  };

  return {
    read,
    reset: () => rest(0),
    /** Runs until the returned function pauses it, or until `length` has passed. */
    run(onEnd: () => void): () => void {
      startedAt = now();
      const timer = setTimeout(() => {
        rest(length);
        onEnd();
      }, length - elapsed);
      return () => {
        clearTimeout(timer);
        rest(read());
      };
    },
  };
}
