import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import { useAccountStore } from '@/core/state/useStore';
import { HomeContent, type HomeProps } from '@/features/home/HomeContent';

/** Begins anew in another currency, since every price on it is asked for in one. */
export function HomeScreen({
  catalog = mobileRepositories.catalog,
  content = mobileRepositories.content,
  sessionStore = mobileSessionStore,
  ...tools
}: Partial<HomeProps>) {
  const currency = useAccountStore(sessionStore, (state) => state.currency);
  return (
    <HomeContent {...tools} key={currency} catalog={catalog} content={content} sessionStore={sessionStore} />
  );
}
