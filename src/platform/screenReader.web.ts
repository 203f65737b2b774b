/** A page can't know, and React Native's own answer here is always "on", which would stop every animation. */
export function watchScreenReader(listener: (on: boolean) => void): () => void {
  listener(false);
  return () => {};
}
