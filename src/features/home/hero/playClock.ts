/** Counts only the time in which something played: a pause keeps what has already gone by. */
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
    /** Runs until the returned function pauses it, or the whole length has played. */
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
