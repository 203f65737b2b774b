/*
 * Draws a store's search row and keeps no state of its own. The text, the filter count and the
 * layout come in as props, and each press or keystroke goes back through a callback, so the row
 * changes only when the parent passes new values. The keyboard's submit key and the button in the
 * box call the same `onSubmit`.
 */
import { StyleSheet, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { searchAssets } from '@/ui/assets/search';
import { BackButton } from '@/ui/commerce/CommerceHeader';
import { CountBadge } from '@/ui/commerce/controls';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { SearchInput } from '@/ui/SearchInput';

/**
 * `shopName` is optional because the row is already drawn while the shop is loading.
 */
type Props = {
  shopName?: string;
  typed: string;
  onType(text: string): void;
  /**
   * Gets no text, because the parent already holds it from `onType`.
   */
  onSubmit(): void;
  /**
   * Zero also removes the value read out by screen readers, so they don't announce "0".
   */
  filterCount: number;
  onFilter(): void;
  /** The list shows rows instead of cards. */
  isList: boolean;
  /**
   * Receives the layout to switch to, not the present one: a press while `isList` is true passes
   * false.
   */
  onLayout(isList: boolean): void;
};

/** The top row of a store, with its search and the buttons for filters and layout. */
export function StoreSearch({ shopName, typed, onType, onSubmit, filterCount, onFilter, isList, onLayout }: Props) {
  // `searchIn` is a function that takes the name. A missing or empty name falls back to the word
  // for a store, which gives "Search in Store".
  const text = useTexts(TEXTS);
  return (
    <View style={styles.row}>
      <BackButton />
      <View style={styles.box}>
        <SearchInput
          aria-label="Search this store"
          placeholder={text.searchIn(shopName || text.store)}
          placeholderTextColor={commerceColors.secondary}
          value={typed}
          onChangeText={onType}
          onSubmitEditing={onSubmit}
          style={styles.input}
        />
        <Pressable role="button" aria-label="Submit store search" hitSlop={6} onPress={onSubmit} style={styles.submit}>
          <Image source={searchAssets.submit} tintColor={commerceColors.surface} style={styles.icon} />
        </Pressable>
      </View>
      <Pressable
        role="button"
        aria-label="Filter store products"
        aria-valuetext={filterCount > 0 ? String(filterCount) : undefined}
        onPress={onFilter}
        style={styles.button}
      >
        <Image source={commerceAssets.storeFilter} style={styles.icon} />
        <CountBadge count={filterCount} style={styles.filterCount} />
      </Pressable>
      <Pressable
        role="button"
        aria-label={isList ? 'Switch to card view' : 'Switch to list view'}
        onPress={() => onLayout(!isList)}
        style={styles.button}
      >
        <Image source={isList ? searchAssets.grid : commerceAssets.storeLayout} style={styles.icon} />
      </Pressable>
    </View>
  );
}

/**
 * An entry can be a function as well as a string, with the English version first and the Chinese
 * one second. Both versions of `searchIn` must take the same argument.
 */
const TEXTS = texts({
  searchIn: [(shop: string) => `Search in ${shop}`, (shop) => `搜索 ${shop}`],
  store: ['Store', '店铺'],
});

const { ink, divider, accent } = commerceColors;

/**
 * The box's 40 is the submit button's 32 plus a padding of 4 above and below. `paddingLeft`
 * overrides `padding` on the text's side only, so the button stays 4 from the right edge.
 */
const styles = StyleSheet.create({
  row: { minHeight: 54, paddingRight: 8, gap: 4, flexDirection: 'row', alignItems: 'center' },
  box: {
    flex: 1,
    minHeight: 40,
    padding: 4,
    paddingLeft: 12,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 10,
    backgroundColor: divider,
  },
  input: { ...commerceFonts.regular, fontSize: 14, color: ink },
  submit: { width: 50, height: 32, alignItems: 'center', justifyContent: 'center', borderRadius: 4, backgroundColor: ink },
  icon: { width: 24, height: 24 },
  button: { width: 36, height: 44, alignItems: 'center', justifyContent: 'center' },
  filterCount: { color: ink, backgroundColor: accent },
});
