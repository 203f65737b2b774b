import { openPage } from '@/ui/navigation/openPage';

export const openPhotoSearch = () => openPage({ pathname: '/search', params: { mode: 'photo' } });

/** Opens the search screen with the text, unless it is blank. */
export function openSearch(typed: string): void {
  const q = typed.trim();
  openPage({ pathname: '/search', params: q ? { q } : {} });
}
