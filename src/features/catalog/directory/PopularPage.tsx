/*
 * Shows what the directory offers before a top category is chosen: a section of tags and a section
 * of cards, both picked by `popularSelection`. Until there are categories to show,
 * `CategoryLoadState` takes their place with its message and its retry button. The page only
 * passes presses on, and the parent decides where they lead.
 */
import { type ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { CategoryLoadState } from '@/features/catalog/CategoryLoadState';
import {
  type CategoryDirectory,
  type CategoryDirectoryNode,
  popularSelection,
} from '@/features/catalog/directory/categoryDirectory';
import { DIRECTORY_TEXTS, label } from '@/features/catalog/directory/categoryNames';
import { CategoryCard, CategoryTag } from '@/features/catalog/directory/categoryParts';
import { categoryColors, categoryFonts } from '@/features/catalog/directory/tokens';
import { GAP, MARGIN, useCardSize } from '@/features/catalog/directory/useCardSize';
import type { CategoriesState } from '@/features/catalog/useCategories';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

type Props = {
  state: CategoriesState;
  directory: CategoryDirectory;
  /**
   * Used for the cards, which go straight to a category's page.
   */
  onOpen(node: CategoryDirectoryNode): void;
  /**
   * Separate from `onOpen`, because a tag with children is shown inside the directory instead of
   * on its own page.
   */
  onChooseTag(node: CategoryDirectoryNode): void;
};

/** The directory's first page, with popular categories. */
export function PopularPage({ state, directory, onOpen, onChooseTag }: Props) {
  const text = useTexts(DIRECTORY_TEXTS);
  const language = useLanguage();
  // The same card size as in the grouped list, so the cards don't change size when a top category
  // is chosen.
  const { width, height } = useCardSize();
  // `isPopular` decides only the title over the cards here. The tags are left out with their title
  // if there are none.
  const { tags, cards, isPopular } = popularSelection(directory);
  // A finished load without top categories doesn't count as ready, so no empty section appears
  // under a title.
  const isReady = state.status === 'ready' && directory.roots.length > 0;
  // Has the same test id as the grouped list. The screen renders one or the other in this place,
  // so the id stays unique.
  return (
    <ScrollView testID="category-directory" showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
      {!isReady && <CategoryLoadState state={state} />}
      {isReady && tags.length > 0 && (
        <Section title={text.tags}>
          {tags.map((tag) => (
            <CategoryTag key={tag.id} title={label(tag, language)} onPress={() => onChooseTag(tag)} />
          ))}
        </Section>
      )}
      {isReady && (
        <Section title={isPopular ? text.subcategories : text.browse}>
          {cards.map((card) => (
            <CategoryCard key={card.id} node={card} width={width} height={height} onPress={() => onOpen(card)} />
          ))}
        </Section>
      )}
    </ScrollView>
  );
}

/**
 * A heading over items that wrap into as many lines as they need. Unlike the grouped list, nothing
 * here is virtualized.
 */
const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text role="heading" style={styles.heading}>
      {title}
    </Text>
    <View style={styles.items}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  page: { padding: MARGIN, gap: MARGIN },
  section: { gap: GAP },
  heading: { ...categoryFonts.semibold, fontSize: 12, lineHeight: 14, color: categoryColors.ink },
  items: { gap: GAP, flexDirection: 'row', flexWrap: 'wrap' },
});
