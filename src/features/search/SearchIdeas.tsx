/*
 * Fills the search page before there is a query, with up to three blocks: past searches, trends
 * and deals. Tapping a past search or a trend ends in `search.submit`, while a deal opens its
 * product through `onOpen`. Trends come from the editorial hook and deals are picked from the
 * discovery data, so the two cards have their own status and retry. `Card` draws the frame they
 * share, with its spinner, error notice or empty line.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { CatalogDiscovery, Product } from '@/core/contracts/catalog';
import { homeContentTarget } from '@/features/home/editorial/contentTarget';
import { homeContentSlots, useHomeEditorial } from '@/features/home/editorial/useHomeEditorial';
import { isOnSale } from '@/features/products/productLabels';
import { displayProductTitle } from '@/features/products/productTitle';
import { SEARCH_COPY } from '@/features/search/copy';
import type { EntryProps } from '@/features/search/SearchEntry';
import { SearchIconButton } from '@/features/search/SearchIconButton';
import { searchColors, searchFonts } from '@/features/search/tokens';
import { Image } from '@/platform/image';
import { searchAssets } from '@/ui/assets/search';
import type { Picture } from '@/ui/assets/picture';
import { Notice } from '@/ui/commerce/controls';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { isSure } from '@/ui/QuestionDialog';

/** Shown while the field is empty: the customer's searches, what others search for, and products on sale. */
export function SearchIdeas({ search, history, discovery, content, onOpen }: EntryProps) {
  const text = useTexts(SEARCH_COPY);
  const language = useLanguage();
  // The result is spread into `Card` below, which takes `status` and `retry` from it. `isEmpty`
  // stands after the spread and so wins over a field of the same name.
  const trends = useHomeEditorial(content, homeContentSlots.trends);
  // At a scale above 1.5 a trend takes a whole line, because `wholeLine` comes later in the style
  // list and overrides the 50% of `trend`. At exactly 1.5 there are still two on a line.
  const hasLargeText = useWindowDimensions().fontScale > 1.5;
  // A trend shows its title but searches for the keyword of its target, so the two can differ. Ten
  // trends at most are drawn, and ranks 1 to 3 (index 0 to 2) get the `topRank` colour.
  return (
    <>
      {history.history.length > 0 && <History search={search} history={history} />}
      <Card
        icon={searchAssets.popular}
        title={text.popular}
        {...trends}
        isEmpty={trends.items.length === 0}
        none={text.noPopular}
      >
        <View style={styles.popular}>
          {trends.items.slice(0, 10).map((trend, index) => (
            <Pressable
              key={trend.id}
              role="button"
              aria-label={`Search ${trend.title}`}
              onPress={() => search.submit(homeContentTarget(trend)?.keyword)}
              style={[styles.trend, hasLargeText && styles.wholeLine]}
            >
              <Text style={[styles.rank, index < 3 && styles.topRank]}>{index + 1}</Text>
              <Text numberOfLines={2} style={styles.text}>
                {trend.title}
              </Text>
            </Pressable>
          ))}
        </View>
      </Card>
      <Deals discovery={discovery} language={language} onOpen={onOpen} />
      {history.error && (
        <View role="alert" aria-live="polite">
          <Text style={styles.failure}>{text.historyError}</Text>
        </View>
      )}
    </>
  );
}

/**
 * The chips are keyed by their own text, so `history` must not hold the same search twice.
 * `keyboardShouldPersistTaps` lets a chip in this scroll view take a tap while the keyboard is
 * open, instead of the tap going into closing the keyboard.
 */
function History({ search, history: { history, clear } }: Pick<EntryProps, 'search' | 'history'>) {
  const text = useTexts(SEARCH_COPY);
  // Nothing is cleared until the question is answered with yes. The button's handler doesn't wait
  // for this promise, hence the `void` there.
  const confirm = async () => {
    const question = { title: text.confirmHistory, message: text.confirmBody, yes: text.confirm, no: text.cancel };
    if (await isSure(question)) void clear();
  };
  return (
    <View>
      <View style={styles.heading}>
        <Text role="heading" style={styles.title}>
          {text.recent}
        </Text>
        <SearchIconButton icon={searchAssets.trash} label={text.clearHistory} onPress={() => void confirm()} />
      </View>
      <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.history}>
        <View style={styles.chips}>
          {history.map((entry) => (
            <Pressable
              key={entry}
              role="button"
              aria-label={`Search ${entry}`}
              onPress={() => search.submit(entry)}
              style={styles.chip}
            >
              <Text numberOfLines={1} style={styles.chipText}>
                {entry}
              </Text>
            </Pressable>
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

type DealsProps = Pick<EntryProps, 'discovery' | 'onOpen'> & { language: ReturnType<typeof useLanguage> };

/**
 * With no deals the card is left out both while loading and when ready, so the spinner and the
 * empty line of `Card` don't come up here and no `none` is passed. After an error it is drawn for
 * its notice and retry, and deals that are already known stay above the notice.
 */
function Deals({ discovery: { discovery, status, retry }, language, onOpen }: DealsProps) {
  const text = useTexts(SEARCH_COPY);
  const deals = hotDeals(discovery);
  // our backend knows no earlier prices yet
  if (deals.length === 0 && status !== 'error') return null;
  return (
    <Card icon={searchAssets.deals} title={text.deals} status={status} retry={retry} isEmpty={deals.length === 0}>
      {deals.map((deal) => {
        const title = displayProductTitle(deal, language);
        return (
          <Pressable key={deal.id} role="button" aria-label={title} onPress={() => onOpen(deal)} style={styles.deal}>
            <View style={styles.dot} />
            <Text numberOfLines={1} style={styles.text}>
              {title}
            </Text>
          </Pressable>
        );
      })}
    </Card>
  );
}

/** The first products with a lower price than before. */
export function hotDeals({ featured, collections }: CatalogDiscovery): Product[] {
  // Featured products go first, then the collections in their order. This decides which products
  // make the cut below.
  const products = [...featured, ...collections.flatMap((collection) => collection.products)];
  // The map drops repeated ids: a product keeps the place where it first appeared, with the object
  // that came last. Sale products A, B, A, C, D, E give A, B, C, D. The cut to four has to come
  // after this, since cutting first would leave A, B, A, C and so three products.
  return [...new Map(products.filter(isOnSale).map((product) => [product.id, product])).values()].slice(0, 4);
}

type CardProps = {
  icon: Picture;
  title: string;
  status: 'loading' | 'ready' | 'error';
  retry(): void;
  /**
   * Worked out by the caller, because `children` can be a wrapper that exists even without items,
   * as it does for the trends.
   */
  isEmpty: boolean;
  /** Shown when there is nothing. */
  none?: string;
  children: ReactNode;
};

/**
 * The children are drawn whatever the status, so known items stay visible during a reload or after
 * an error. The spinner needs loading and no items, and the empty line needs `ready` and no items,
 * so "nothing" isn't claimed before an answer is in. The error notice appears with or without
 * items.
 */
function Card({ icon, title, status, retry, isEmpty, none, children }: CardProps) {
  const text = useTexts(SEARCH_COPY);
  return (
    <View style={styles.card}>
      <View style={styles.cardHeading}>
        <Image source={icon} style={styles.cardIcon} />
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
      </View>
      {children}
      {status === 'loading' && isEmpty && <ActivityIndicator color={searchColors.ink} />}
      {status === 'error' && <Notice message={text.discoveryError} onRetry={retry} style={styles.notice} />}
      {status === 'ready' && isEmpty && <Text style={styles.none}>{none}</Text>}
    </View>
  );
}

/**
 * These must stand above the styles, which read them as soon as the module loads.
 */
const { accent, border, field, ink, muted, price } = searchColors;
const { medium, regular, semibold } = searchFonts;

/**
 * At normal font size a chip is 34 high, so the third row of the history begins at 2 × 34 + 2 × 6
 * = 80, and a height of 88 leaves 8 points of it in view. Changing the chip height or `rowGap`
 * means working out `maxHeight` again.
 */
const styles = StyleSheet.create({
  heading: { minHeight: 44, marginTop: -8, marginRight: -10, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, ...semibold, fontSize: 16, lineHeight: 24, color: ink },
  history: { maxHeight: 88 },
  // the edge of the third row shows that there are more
  chips: { rowGap: 6, columnGap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  chip: {
    maxWidth: '100%',
    minHeight: 34,
    paddingVertical: 6,
    paddingHorizontal: 12,
    justifyContent: 'center',
    borderRadius: 17,
    backgroundColor: field,
  },
  chipText: { ...regular, fontSize: 13, lineHeight: 18, color: ink },

  card: { padding: 16, gap: 8, borderWidth: 1, borderColor: border, borderRadius: 12 },
  cardHeading: { gap: 8, flexDirection: 'row', alignItems: 'center' },
  cardIcon: { width: 20, height: 20 },
  popular: { flexDirection: 'row', flexWrap: 'wrap' },
  trend: { width: '50%', minHeight: 44, paddingVertical: 6, paddingRight: 8, gap: 8, flexDirection: 'row', alignItems: 'center' },
  wholeLine: { width: '100%' },
  rank: { minWidth: 20, ...semibold, fontSize: 14, lineHeight: 20, color: muted, textAlign: 'center' },
  topRank: { color: price },
  text: { flex: 1, ...regular, fontSize: 14, lineHeight: 20, color: ink },
  deal: { minHeight: 44, gap: 12, flexDirection: 'row', alignItems: 'center' },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: accent },
  none: { ...regular, fontSize: 13, lineHeight: 20, color: muted },
  notice: { margin: 0 },
  failure: { ...medium, fontSize: 13, lineHeight: 18, color: price },
});
