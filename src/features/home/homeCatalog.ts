import { mobileRepositories } from '@/backend/app/repositories';
import { displayCurrency, mobileSessionStore } from '@/backend/app/session';
import type { CatalogDiscovery, CatalogQuery, CatalogRepository, Product } from '@/core/contracts/catalog';
import type { PageResult } from '@/core/contracts/page';
import { whenRestored } from '@/core/state/useStore';

const { catalog } = mobileRepositories;

export const HOME_PAGE_SIZE = 12;

export const homeQuery = (page = 1, sort = 'relevance', platform?: string): CatalogQuery => ({
  page,
  size: HOME_PAGE_SIZE,
  sort,
  ...(platform && { platforms: [platform] }),
});

/** Answers that are older were asked for a Home that was never opened. */
const KEPT_MS = 10_000;

type Early = { askedAt: number; currency: string; list?: Promise<PageResult<Product>>; discover?: Promise<CatalogDiscovery> };

let early: Early | undefined;

/** Asks for Home's products before anything is drawn, so that they arrive while the app draws. */
export async function askForFirstProducts(): Promise<void> {
  // prices are in the customer's currency
  await whenRestored(mobileSessionStore);
  const asked: Early = { askedAt: Date.now(), currency: displayCurrency() };
  asked.list = catalog.list(homeQuery());
  asked.discover = catalog.discover();
  // after a failure, Home asks again
  asked.list.catch(() => delete asked.list);
  asked.discover.catch(() => delete asked.discover);
  early = asked;
}

/** Gives each early answer only once, because whoever asks again wants a newer one. */
function take<Name extends 'list' | 'discover'>(name: Name): Early[Name] {
  const answer = early?.[name];
  const isCurrent = early?.currency === displayCurrency() && Math.abs(Date.now() - early.askedAt) < KEPT_MS;
  delete early?.[name];
  return isCurrent ? answer : undefined;
}

const isFirstPage = (query: CatalogQuery) => JSON.stringify(query) === JSON.stringify(homeQuery());

/** The catalogue for Home. Its first answers may have arrived already. */
export const homeCatalog: CatalogRepository = Object.assign(Object.create(catalog) as CatalogRepository, {
  list: (query: CatalogQuery) => (isFirstPage(query) && take('list')) || catalog.list(query),
  discover: () => take('discover') ?? catalog.discover(),
});
