/*
 * Lays the back, search and share buttons over the top of the page, and adds a row of tabs once
 * isSolid is set. It keeps no state: the owner says which section is active, and a press on a tab
 * returns to it through onSection. While the header is transparent, touches beside the buttons
 * reach the picture beneath.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { texts } from '@/core/rules/texts';
import type { Section } from '@/features/catalog/product/sections';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { BackButton } from '@/ui/commerce/CommerceHeader';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  /** Adds a background and tabs, for when the customer has scrolled past the picture. */
  isSolid: boolean;
  /**
   * Has an effect only while isSolid is set, as the tabs aren't drawn otherwise.
   */
  active: Section;
  onSection(section: Section): void;
  onSearch(): void;
  onShare(): void;
};

/** Stays at the top of the product page while it scrolls. */
export function ProductHeader({ isSolid, active, onSection, onSearch, onShare }: Props) {
  const { top } = useSafeAreaInsets();
  const text = useTexts(TEXTS);
  // The safe area is padding and not an offset, so that the solid background also reaches behind
  // the status bar. styles.solid has to come last, because its pointerEvents replace those of
  // styles.header.
  return (
    <View style={[styles.header, { paddingTop: top }, isSolid && styles.solid]}>
      <View style={styles.buttons}>
        <BackButton />
        <View style={styles.spacer} />
        <Pressable role="button" aria-label="Search products" onPress={onSearch} style={ui.iconButton}>
          <FeatherIcon name="search" size={22} color={commerceColors.ink} />
        </Pressable>
        <Pressable role="button" aria-label="Share product" onPress={onShare} style={ui.iconButton}>
          <FeatherIcon name="share-2" size={22} color={commerceColors.ink} />
        </Pressable>
      </View>
      {isSolid && (
        <ChoiceRow
          role="tab"
          options={text}
          chosen={active}
          onChoose={onSection}
          look={look}
          mark={<View style={styles.mark} />}
        />
      )}
    </View>
  );
}

/**
 * This object is also the list of options for the tabs, so its keys have to be the names in
 * Section.
 */
const TEXTS = texts({
  overview: ['Overview', '概览'],
  details: ['Details', '详情'],
  reviews: ['Reviews', '评价'],
  store: ['Store', '店铺'],
});

const { surface, ink, accent, border } = commerceColors;

/**
 * With box-none a view ignores touches itself but its children still take them. The mark covers 6
 * to 12 below the middle, which is the lowest quarter of a centered line of 24, and its zIndex
 * puts it behind the text.
 */
const styles = StyleSheet.create({
  header: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1, pointerEvents: 'box-none' },
  solid: { borderBottomWidth: 1, borderColor: border, backgroundColor: surface, pointerEvents: 'auto' },
  buttons: { height: 44, paddingRight: 8, flexDirection: 'row', alignItems: 'center', pointerEvents: 'box-none' },
  spacer: { flex: 1 },
  mark: { position: 'absolute', left: 0, right: 0, top: '50%', marginTop: 6, height: 6, zIndex: -1, backgroundColor: accent },
});

/**
 * flexGrow stretches the row to the full width when the tabs are narrower, so that space-between
 * can spread them.
 */
const look = StyleSheet.create({
  // with very large text, the tabs are wider than the screen and scroll
  row: { height: 54, paddingHorizontal: 16, gap: 16, flexGrow: 1, justifyContent: 'space-between' },
  option: { justifyContent: 'center' },
  text: { ...commerceFonts.regular, fontSize: 14, lineHeight: 24, color: ink },
  chosenText: { ...commerceFonts.semibold },
});
