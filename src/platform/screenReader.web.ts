/** A page can't find out. React Native always reports "on" here, which would stop all animations. */
export function watchScreenReader(listener: (on: boolean) => void): () => void {
  listener(false);
  return () => {};
}
