/*
 * Puts the search page together and owns what its parts share: the search, its history, the
 * discovery data, the open panel, the layout and the product being added. `useSearch` decides
 * which view is drawn: photo search, the entry, or the results with header, list and filter panel.
 * The sheet for adding a product lies outside that choice, so it works over photo search and
 * results alike. Going back closes the first open layer, and leaves the page if there is none.
 */
import { lazy, Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import type { Product } from '@/core/contracts/catalog';
import { useAccountStore } from '@/core/state/useStore';
import { AiProductSheet } from '@/features/assistant/AiProductSheet';
import { useHomeDiscovery } from '@/features/home/useHomeDiscovery';
import { useHomePlatforms } from '@/features/home/useHomePlatforms';
import { SearchEntry } from '@/features/search/SearchEntry';
import { SearchFilterPanel } from '@/features/search/SearchFilterPanel';
import { SearchResultList } from '@/features/search/SearchResultList';
import { SearchResultsHeader } from '@/features/search/SearchResultsHeader';
import { searchColors } from '@/features/search/tokens';
import { useSearch } from '@/features/search/useSearch';
import { useSearchHistory } from '@/features/search/useSearchHistory';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { goBack, openPage } from '@/ui/navigation/openPage';

/**
 * Its code is loaded when photo search is first drawn. `lazy` needs a default export and the
 * screen has a named one, hence the mapping.
 */
const PhotoSearchScreen = lazy(async () => ({
  default: (await import('@/features/photoSearch/PhotoSearchScreen')).PhotoSearchScreen,
}));

type Props = { catalog?: typeof mobileRepositories.catalog; content?: typeof mobileRepositories.content };

/** Finds products by words, by a link from a marketplace or by a photo. */
export function SearchScreen({ catalog = mobileRepositories.catalog, content = mobileRepositories.content }: Props) {
  const { top } = useSafeAreaInsets();
  // Without a customer id the history belongs to `guest`, so signing in or out changes the owner.
  const owner = useAccountStore(mobileSessionStore, (state) => state.customerId) ?? 'guest';
  const history = useSearchHistory(owner);
  const search = useSearch((text) => void history.remember(text));
  const discovery = useHomeDiscovery(catalog);

  const [isFiltering, setFiltering] = useState(false);
  // Kept here and not in the list, so the choice outlasts a return to the entry, which unmounts
  // the results.
  const [isList, setList] = useState(false);
  // The slug of the product whose sheet is open, or undefined for no sheet.
  const [adding, setAdding] = useState<string>();
  const platforms = useHomePlatforms(catalog, isFiltering);
  // the panel belongs to the results
  if (search.isEntry && isFiltering) setFiltering(false);

  // The order is the priority: the panel stands first, so `back` closes it before a layer of the
  // search.
  const layers = [{ open: isFiltering, close: () => setFiltering(false) }, ...search.layers];
  // Has to be called in photo search too, since hooks must run in the same order at each render.
  // The empty list there keeps these layers out of it.
  useBackLayers(search.isPhoto ? [] : layers);
  const back = () => (layers.find(({ open }) => open)?.close ?? goBack)();
  const open = ({ slug }: Product) => openPage({ pathname: '/product/[slug]', params: { slug } });

  const add = ({ slug }: Product) => setAdding(slug);
  // The slug as key gives another product a new sheet, without the state of the one before.
  const sheet = adding && <AiProductSheet key={adding} id={adding} onClose={() => setAdding(undefined)} />;

  // This return must stay below the hooks. `Suspense` has no fallback, so the dark page shows
  // while the photo screen loads.
  if (search.isPhoto) {
    return (
      <View testID="search-screen" style={[styles.page, styles.photoPage]}>
        <Suspense>
          <PhotoSearchScreen
            catalog={catalog}
            onClose={search.closePhoto}
            onOpen={open}
            onAdd={add}
            onPrivacy={() => openPage('/privacy')}
          />
        </Suspense>
        {sheet}
      </View>
    );
  }
  return (
    <View testID="search-screen" style={[styles.page, { paddingTop: top }]}>
      {search.isEntry ? (
        <SearchEntry
          search={search}
          history={history}
          discovery={discovery}
          catalog={catalog}
          content={content}
          onBack={back}
          onOpen={open}
        />
      ) : (
        <>
          <SearchResultsHeader
            search={search}
            isFiltering={isFiltering}
            onFilter={() => setFiltering(!isFiltering)}
            isList={isList}
            onLayout={setList}
            onBack={back}
          />
          <SearchResultList search={search} discovery={discovery} catalog={catalog} isList={isList} onOpen={open} onAdd={add} />
          {isFiltering && (
            <SearchFilterPanel
              filters={search.filters}
              catalog={catalog}
              query={search.submitted ?? ''}
              discovery={discovery.discovery}
              discoveryReady={discovery.isKnown}
              platforms={{
                codes: platforms.items.map(({ id }) => id).filter((id) => id !== 'VELMORA'),
                status: platforms.status,
                retry: platforms.refresh,
              }}
              onClose={() => setFiltering(false)}
              onApply={(filters) => {
                // Filters are applied and the panel is closed in one step, while `onClose` drops
                // out without applying anything.
                search.filter(filters);
                setFiltering(false);
              }}
            />
          )}
        </>
      )}
      {sheet}
    </View>
  );
}

/**
 * `photoPage` follows `page` in the style list, so its dark background wins.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: searchColors.surface },
  photoPage: { backgroundColor: searchColors.dark },
});
