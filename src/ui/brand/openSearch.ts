import { router } from 'expo-router';

/** Opens the search screen with the text, unless it is blank. */
export function openSearch(typed: string): void {
  const q = typed.trim();
  router.push({ pathname: '/search', params: q ? { q } : {} });
}
