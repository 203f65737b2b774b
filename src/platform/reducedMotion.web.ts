// Not React Native's own: there, two listeners with the same source text unsubscribe each other.
export function watchReducedMotion(listener: (reduced: boolean) => void): () => void {
  const query = window.matchMedia('(prefers-reduced-motion: reduce)');
  const changed = () => listener(query.matches);
  changed();
  query.addEventListener('change', changed);
  return () => query.removeEventListener('change', changed);
}
