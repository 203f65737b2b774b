/*
 * Renders the fixed-width column of tabs from which a top category is chosen, with the popular
 * page as its first entry. It keeps no selection of its own: the parent passes `chosen`, gets each
 * press through `onChoose`, and scrolls the column through `ref`.
 */
import { type Ref } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { CategoryDirectoryNode } from '@/features/catalog/directory/categoryDirectory';
import { DIRECTORY_TEXTS, label } from '@/features/catalog/directory/categoryNames';
import { categoryColors, categoryFonts } from '@/features/catalog/directory/tokens';
import { MENU_FONT_SCALE, useMenuWidth } from '@/features/catalog/directory/useCardSize';
import { Choice } from '@/ui/Choice';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

type Props = {
  ref: Ref<ScrollViewInstance>;
  roots: CategoryDirectoryNode[];
  /** Undefined for "Popular Categories". */
  chosen?: CategoryDirectoryNode;
  /**
   * Called without a root for the popular entry.
   */
  onChoose(root?: CategoryDirectoryNode): void;
};

/**
 * The least height of an entry, and the step by which the directory screen scrolls this menu. At
 * normal text size two lines of title fit in it (2 * 14 + 16 = 44), while three lines make the
 * entry 58 high.
 */
export const ENTRY_HEIGHT = 48;

/** The left column: "Popular Categories" and the top categories. */
export function CategoryMenu({ ref, roots, chosen, onChoose }: Props) {
  const text = useTexts(DIRECTORY_TEXTS);
  const language = useLanguage();
  const { bottom } = useSafeAreaInsets();
  // The group bar subtracts the same width to find its own room, so a change belongs in the hook
  // and not here.
  const width = useMenuWidth();
  // A root is marked by identity, so `chosen` has to be one of the objects in `roots`. The bottom
  // inset is part of the scrolled content, which lets the last entry scroll clear of the screen's
  // edge.
  return (
    <View testID="category-primary-menu" role="tablist" style={[styles.menu, { width }]}>
      <ScrollView ref={ref} showsVerticalScrollIndicator={false} contentContainerStyle={{ paddingBottom: bottom + 16 }}>
        <Entry title={text.popular} chosen={!chosen} onPress={() => onChoose()} />
        {roots.map((root) => (
          <Entry key={root.id} title={label(root, language)} chosen={root === chosen} onPress={() => onChoose(root)} />
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * The mark is positioned absolutely, so choosing an entry doesn't shift its title. The chosen
 * background is the colour of the page, which joins the entry to the column on its right.
 */
const Entry = ({ title, chosen, onPress }: { title: string; chosen: boolean; onPress(): void }) => (
  <Choice role="tab" label={title} chosen={chosen} onPress={onPress} style={[styles.entry, chosen && styles.chosenEntry]}>
    {chosen && <View style={styles.mark} />}
    <Text numberOfLines={3} maxFontSizeMultiplier={MENU_FONT_SCALE} style={[styles.title, chosen && styles.chosenTitle]}>
      {title}
    </Text>
  </Choice>
);

const styles = StyleSheet.create({
  menu: { backgroundColor: categoryColors.field },
  entry: { minHeight: ENTRY_HEIGHT, paddingVertical: 8, paddingLeft: 12, paddingRight: 8, justifyContent: 'center' },
  chosenEntry: { backgroundColor: categoryColors.surface },
  mark: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 4, backgroundColor: categoryColors.accent },
  title: { ...categoryFonts.regular, fontSize: 12, lineHeight: 14, color: categoryColors.ink },
  chosenTitle: { ...categoryFonts.semibold },
});
