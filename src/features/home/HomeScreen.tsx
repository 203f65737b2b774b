import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
// Home asks for products at once, so a browser loads the code for it together with Home.
import '@/backend/repositories/catalog';
import { useAccountStore } from '@/core/state/useStore';
import { homeCatalog } from '@/features/home/homeCatalog';
import { HomeContent, type HomeProps } from '@/features/home/HomeContent';

/** Created again when the currency changes, because all its prices were requested in the old one. */
export function HomeScreen({
  catalog = homeCatalog,
  content = mobileRepositories.content,
  sessionStore = mobileSessionStore,
  ...tools
}: Partial<HomeProps>) {
  const currency = useAccountStore(sessionStore, (state) => state.currency);
  return <HomeContent {...tools} key={currency} catalog={catalog} content={content} sessionStore={sessionStore} />;
}
