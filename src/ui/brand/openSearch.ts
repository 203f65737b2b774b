import { router } from 'expo-router';

/** Opens the search screen, with what was typed when it was more than blanks. */
export function openSearch(typed: string): void {
  const q = typed.trim();
  router.push({ pathname: '/search', params: q ? { q } : {} });
}
