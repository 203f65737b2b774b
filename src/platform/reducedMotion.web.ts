// React Native's own function is not used here: with it, removing
// one listener can remove another with the same source text.
export function watchReducedMotion(listener: (reduced: boolean) => void): () => void {
  const query = window.matchMedia('(prefers-reduced-motion: reduce)');
  const changed = () => listener(query.matches);
  changed();
  query.addEventListener('change', changed);
  return () => query.removeEventListener('change', changed);
}
