/*
 * Lets the customer edit a draft of the search filters and see the number of matches before
 * applying it. The sections change the draft, `useCount` counts for it after a pause, and the
 * result becomes the label of the apply button. An invalid price range stops both the count and
 * the button. The draft leaves the panel only through `onApply`, so closing it discards the
 * changes.
 */
import { type ReactNode, useState } from 'react';
import { Keyboard, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mobileSessionStore } from '@/backend/app/session';
import type { CatalogDiscovery } from '@/core/contracts/catalog';
import { useAccountStore } from '@/core/state/useStore';
import { SEARCH_COPY } from '@/features/search/copy';
import { HighlightChoices, type PlatformList, PlatformChoices, SortChoices } from '@/features/search/FilterSections';
import { FilterScroller } from '@/features/search/FilterScroller';
import { PriceFields } from '@/features/search/PriceFields';
import { emptySearchFilters, priceProblem, type SearchFilters, validPrices } from '@/features/search/searchFilters';
import type { SearchCatalog } from '@/features/search/searchPage';
import { searchColors, searchFonts } from '@/features/search/tokens';
import { useSearchResults } from '@/features/search/useSearchResults';
import { FittedText } from '@/platform/fittedText';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import { useSettled } from '@/ui/hooks/useSettled';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

/** The panel opens below the page's header, so the filter button there can also close it. */
const RESULTS_HEADER_HEIGHT = 54;

/**
 * The caller decides whether the panel is shown: `onClose` and `onApply` only report what the
 * customer did.
 */
type Props = {
  /** The filters that are applied when the panel opens. */
  filters: SearchFilters;
  catalog: SearchCatalog;
  /** What `catalog` is limited to, such as a shop. */
  within?: string;
  /** The search text. With an empty text the panel counts all products. */
  query: string;
  discovery: CatalogDiscovery;
  /**
   * While this is false, highlights that depend on `discovery` are not counted, because its lists
   * could be incomplete.
   */
  discoveryReady: boolean;
  platforms: PlatformList;
  onClose(): void;
  /**
   * Gets the whole draft, not only what changed.
   */
  onApply(filters: SearchFilters): void;
};

/** The panel with all search filters. It shows how many products match before the customer applies them. */
export function SearchFilterPanel({ filters, platforms, onClose, onApply, ...search }: Props) {
  const text = useTexts(SEARCH_COPY);
  const currency = useAccountStore(mobileSessionStore, (state) => state.currency);
  // The applied filters are only the starting value. If they change while the panel is open, the
  // draft stays as it is.
  const [draft, setDraft] = useState(filters);
  // Merges a partial change from a section into the draft, so a new price keeps the chosen
  // platforms.
  const change = (changes: Partial<SearchFilters>) => setDraft({ ...draft, ...changes });
  const { count, applyLabel } = useCount(draft, search);
  const isValid = validPrices(draft);
  const language = useLanguage();
  useBackLayers([{ open: true, close: onClose }]);

  // The prices must stay last: `FilterScroller` scrolls to the end when the keyboard opens, and
  // theirs are the only text fields.
  const sections = [
    { title: text.highlights, content: <HighlightChoices draft={draft} onChange={change} /> },
    { title: text.sort, content: <SortChoices draft={draft} onChange={change} /> },
    { title: text.platforms, content: <PlatformChoices draft={draft} onChange={change} available={platforms} /> },
    { title: text.price, heading: `${text.price} (${currency})`, content: <PriceFields draft={draft} onChange={change} /> },
  ];
  // Reached only with a valid price range, because the button is disabled otherwise.
  const apply = () => {
    Keyboard.dismiss();
    onApply(draft);
  };
  // Reset empties the draft but does not apply it, so the customer still has to press the other
  // button. A failed count offers a retry and does not prevent applying.
  return (
    <Overlay onClose={onClose}>
      <FilterScroller sections={sections} />
      {!isValid && (
        <View role="alert" aria-live="polite" style={styles.problem}>
          <Text style={styles.problemText}>{priceProblem(draft, language) ?? text.invalidPrice}</Text>
        </View>
      )}
      {!!count.error && (
        <Pressable role="button" onPress={count.retry} style={styles.problem}>
          <Text style={styles.problemText}>
            {text.failed} <Text style={styles.link}>{text.retry}</Text>
          </Text>
        </Pressable>
      )}
      <View style={styles.footer}>
        <Pressable role="button" onPress={() => setDraft(emptySearchFilters())} style={[styles.button, styles.reset]}>
          <FittedText style={styles.buttonText}>{text.reset}</FittedText>
        </Pressable>
        <Pressable
          role="button"
          testID="apply-search-filters"
          disabled={!isValid}
          onPress={apply}
          style={[styles.button, styles.apply, !isValid && styles.disabled]}
        >
          <FittedText style={styles.buttonText}>{applyLabel}</FittedText>
        </Pressable>
      </View>
    </Overlay>
  );
}

/** Waits until the customer stops changing filters, because every count is a search. */
const PAUSE_MS = 300;

/**
 * The part of the props that goes through to the count.
 */
type Search = Pick<Props, 'catalog' | 'within' | 'query' | 'discovery' | 'discoveryReady'>;

/**
 * Counts the matches for the draft and builds the label of the apply button. The label has a
 * number only if it belongs to the current draft.
 */
function useCount(draft: SearchFilters, { query, discoveryReady, ...search }: Search) {
  const text = useTexts(SEARCH_COPY);
  // Compares the draft as text, so a new object with the same filters is no change. It starts
  // settled, so the first count begins without a pause.
  const isSettled = useSettled(JSON.stringify(draft), { afterMs: PAUSE_MS, startsSettled: true });
  // A sale can be seen from the product's own prices, while the other highlights need the
  // collections. `['sale']` gives false, `['sale', 'featured']` gives true.
  const needsDiscovery = draft.highlights.some((highlight) => highlight !== 'sale');
  const enabled = isSettled && validPrices(draft) && (discoveryReady || !needsDiscovery);
  const count = useSearchResults({ ...search, text: query, filters: draft, enabled });
  // Data from an earlier draft may still be there during the pause or after an error. Without
  // `enabled` and the check for an error, the button would promise an outdated number.
  const isKnown = enabled && count.data !== undefined && !count.error;
  return { count, applyLabel: isKnown ? text.show(count.total) : text.showResults };
}

/**
 * Covers the page below the header and holds the panel at its top. The button that fills the area
 * is drawn first and so lies behind the panel: a press beside the panel closes it, a press on the
 * panel does not.
 */
function Overlay({ onClose, children }: { onClose(): void; children: ReactNode }) {
  const text = useTexts(SEARCH_COPY);
  const insets = useSafeAreaInsets();
  const keyboard = useKeyboardSpace();
  const top = insets.top + RESULTS_HEADER_HEIGHT;
  // The height left below the header, less the keyboard or the bottom inset. In a window of 800
  // with insets of 40 and 20, `top` is 94 and the room 800 - 94 - 32 = 674, which the panel limits
  // to 600. A keyboard of 300 leaves 800 - 94 - 308 = 398. The panel never gets lower than 200,
  // even if the room is smaller.
  const room = useWindowDimensions().height - top - (keyboard > 0 ? keyboard + 8 : insets.bottom + 12);
  return (
    <View aria-modal testID="search-filter-overlay" style={[styles.overlay, { top }]}>
      <Pressable role="button" aria-label={text.closeFilters} onPress={onClose} style={StyleSheet.absoluteFill} />
      <View testID="search-filter-panel" style={[styles.panel, { height: Math.max(200, Math.min(600, room)) }]}>
        {children}
      </View>
    </View>
  );
}

const { ink, surface, accent, field, border, price, overlay } = searchColors;
const { regular, semibold } = searchFonts;

/**
 * `overlay` has no `top` here, because it depends on the inset and is added when rendering. The
 * panel hides its overflow so that the sections do not cover its round corners.
 */
const styles = StyleSheet.create({
  overlay: { position: 'absolute', right: 0, bottom: 0, left: 0, zIndex: 10, backgroundColor: overlay },
  panel: {
    overflow: 'hidden',
    borderBottomLeftRadius: 10,
    borderBottomRightRadius: 10,
    backgroundColor: surface,
  },
  problem: { paddingVertical: 8, paddingHorizontal: 16, borderTopWidth: 1, borderTopColor: field },
  link: { textDecorationLine: 'underline' },
  problemText: { ...regular, fontSize: 12, lineHeight: 16, color: price },

  footer: {
    minHeight: 65,
    paddingVertical: 10,
    paddingHorizontal: 16,
    gap: 8,
    flexDirection: 'row',
    borderTopWidth: 1,
    borderTopColor: field,
  },
  button: { minHeight: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 8 },
  reset: { width: 95, paddingHorizontal: 8, borderWidth: 1, borderColor: border },
  apply: { flex: 1, paddingHorizontal: 8, backgroundColor: accent },
  disabled: { opacity: 0.5 },
  buttonText: { ...semibold, fontSize: 14, lineHeight: 20, color: ink },
});
