/*
 * Draws the rows under the search field while the customer types. The typed text and matching past
 * searches follow each keystroke, while product titles are requested from the catalogue after a
 * pause. All become pairs of a label and the words to search for, and a press hands those words to
 * `search.submit`. A pasted link gets neither the assistant row nor titles.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { CatalogRepository } from '@/core/contracts/catalog';
import { displayProductTitle, inLanguage } from '@/features/products/productTitle';
import { SEARCH_COPY } from '@/features/search/copy';
import type { EntryProps } from '@/features/search/SearchEntry';
import { isLinkSearch } from '@/features/search/searchText';
import { searchColors, searchFonts } from '@/features/search/tokens';
import { Image } from '@/platform/image';
import { searchAssets } from '@/ui/assets/search';
import { useLoad } from '@/ui/hooks/useLoad';
import { useSettled } from '@/ui/hooks/useSettled';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

/**
 * The typed text counts too, and titles come last: with 11 matching past searches, no title has
 * room.
 */
const MOST = 12;
const PAUSE_MS = 300;

/** The typed text, matching searches of the past, and titles of matching products. */
export function SearchSuggestions({ search, history: { history }, catalog }: EntryProps) {
  const text = useTexts(SEARCH_COPY);
  const { query, filters } = search;
  const isLink = isLinkSearch(query);
  const titles = useTitles(catalog, query, filters.platforms);
  const typed = query.toLowerCase();
  // The typed text has a row already, so an equal past search is left out. With "cup" typed, "Cup"
  // goes and "Teacup" stays.
  const past = history.filter((entry) => entry.toLowerCase().includes(typed) && entry.toLowerCase() !== typed);
  const words = [query, ...past].map((entry) => [entry, entry] as const);
  // Keyed by label, so a repeated label gives one row. It keeps its first place but takes the
  // words of the later pair. Labels that differ only in capitals both stay.
  const suggestions = [...new Map([...words, ...titles.found])].slice(0, MOST);
  return (
    <View>
      {!isLink && (
        <Pressable role="button" onPress={search.askAssistant} style={[styles.row, styles.assistant]}>
          <Image source={searchAssets.orb} style={styles.orb} />
          <Text numberOfLines={2} style={[styles.text, styles.ask]}>
            {text.ask(query)}
          </Text>
        </Pressable>
      )}
      {suggestions.map(([label, searched], index) => (
        <Pressable
          // so that the first row stays while the customer types
          key={index}
          role="button"
          aria-label={`Search ${label}`}
          onPress={() => search.submit(searched)}
          style={styles.row}
        >
          <Image source={searchAssets.search} style={styles.icon} />
          <Text numberOfLines={1} style={styles.text}>
            {label}
          </Text>
        </Pressable>
      ))}
      {titles.loading && <ActivityIndicator color={searchColors.ink} style={styles.spinner} />}
      {titles.failed && (
        <View aria-live="polite">
          <Text style={styles.failure}>{text.suggestionsError}</Text>
        </View>
      )}
    </View>
  );
}

/** The titles of matching products, when the customer stops typing. Each has the words that find it again. */
function useTitles(catalog: Pick<CatalogRepository, 'list'>, query: string, platforms: string[]) {
  const language = useLanguage();
  const isWanted = !isLinkSearch(query);
  const isSettled = useSettled(query, { afterMs: PAUSE_MS });
  const load = () => catalog.list({ page: 1, size: 8, search: query, ...(platforms.length > 0 && { platforms }) });
  // The hook is also called for links, since React needs the same hooks in every render. `enabled`
  // holds the request back.
  const products = useLoad(['suggestions', query, platforms], load, { enabled: isWanted && isSettled, isPublic: true });
  // `loading` ignores the pause, so the spinner can show before the request starts. Titles whose
  // words equal the query are dropped, as the first row already searches for them.
  return {
    found: (products.data?.items ?? [])
      .map((product) => [displayProductTitle(product, language), inLanguage(product, language).title] as const)
      .filter(([, words]) => words.toLowerCase() !== query.toLowerCase()),
    loading: isWanted && !products.data && !products.failed,
    failed: products.failed,
  };
}

const { divider, ink, muted } = searchColors;

/**
 * The icon takes 18 + 2 × 7 = 32 in width, the same as the orb, so the texts of all rows line up.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 48,
    paddingVertical: 8,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: divider,
  },
  assistant: { minHeight: 56 },
  orb: { width: 32, height: 32 },
  icon: { width: 18, height: 18, marginHorizontal: 7, opacity: 0.5 },
  text: { flex: 1, ...searchFonts.regular, fontSize: 15, lineHeight: 20, color: ink },
  ask: { ...searchFonts.medium },
  spinner: { margin: 16 },
  failure: { paddingVertical: 12, ...searchFonts.regular, fontSize: 13, lineHeight: 18, color: muted },
});
