/*
 * Renders the precomputed rows of one top category in a virtualized list, as headings and as lines
 * of cards. The heights and offsets in `layout` drive everything: the list places rows by them,
 * each row takes its height from them, and `groupAt` turns the scroll position back into a group.
 * The parent scrolls through `ref` and waits for `onReady` before it jumps into a new list.
 */
import { type Ref, useState } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { categoryLabel } from '@/core/rules/categoryTree';
import type { CategoryDirectoryNode } from '@/features/catalog/directory/categoryDirectory';
import { DIRECTORY_TEXTS, label } from '@/features/catalog/directory/categoryNames';
import { type CategoryRow, type CategoryRowLayout, groupAt } from '@/features/catalog/directory/categoryRows';
import { CategoryCard } from '@/features/catalog/directory/categoryParts';
import { categoryColors, categoryFonts } from '@/features/catalog/directory/tokens';
import { type CardSize, GAP, MARGIN } from '@/features/catalog/directory/useCardSize';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  ref: Ref<FlatList<CategoryRow>>;
  layout: CategoryRowLayout;
  card: CardSize;
  onOpen(node: CategoryDirectoryNode): void;
  /** Called while scrolling, with the group at the top. */
  onPass(group: CategoryDirectoryNode | undefined): void;
  /** Called when the list can be scrolled. */
  onReady(): void;
};

/** The cards of a top category, with a heading for each group. */
export function GroupList({ ref, layout, card, onOpen, onPass, onReady }: Props) {
  // Zero until the first layout event, so the footer has no height before then.
  const [visibleHeight, setVisibleHeight] = useState(0);
  // Where the last group starts. With rows 1000 high in total, a last group at 900 and a list 600
  // high, the footer is 600 - 100 - 2 * MARGIN. Together with the padding, this makes 900 the
  // furthest scroll position.
  const lastGroup = layout.offsets.get(layout.groups.at(-1)?.id ?? '') ?? 0;
  // lets the last group scroll up to the top
  const footer = Math.max(0, visibleHeight - (layout.height - lastGroup) - 2 * MARGIN);
  return (
    <FlatList
      ref={ref}
      testID="category-directory"
      data={layout.rows}
      keyExtractor={({ key }) => key}
      getItemLayout={(rows, index) => {
        // A missing row counts as zero high.
        const { height = 0, offset = 0 } = rows?.[index] ?? {};
        // The layout counts from the first row, but the list counts from the top of its content,
        // so the top padding is added. Known positions let the list jump to rows that haven't
        // rendered yet.
        return { length: height, offset: MARGIN + offset, index };
      }}
      renderItem={({ item }) => <Row row={item} card={card} onOpen={onOpen} />}
      ListFooterComponent={<View style={{ height: footer }} />}
      initialNumToRender={10}
      maxToRenderPerBatch={12}
      windowSize={5}
      scrollEventThrottle={16}
      showsVerticalScrollIndicator={false}
      onLayout={({ nativeEvent }) => setVisibleHeight(nativeEvent.layout.height)}
      onContentSizeChange={onReady}
      onScroll={({ nativeEvent }) => onPass(groupAt(layout, nativeEvent.contentOffset.y))}
      contentContainerStyle={styles.content}
    />
  );
}

/**
 * Both kinds of row set exactly the `height` that `getItemLayout` reports. A row sized by its
 * content would shift the rows after it away from their offsets.
 */
function Row({ row, card, onOpen }: { row: CategoryRow } & Pick<Props, 'card' | 'onOpen'>) {
  const text = useTexts(DIRECTORY_TEXTS);
  const language = useLanguage();
  const { group, heading, items, height } = row;
  // A heading row also works as a button that opens the group's own page. Its spoken label says
  // so, while the visible text is only the name.
  if (heading) {
    return (
      <Pressable
        role="button"
        aria-label={text.all(categoryLabel(group, language))}
        onPress={() => onOpen(group)}
        style={{ height }}
      >
        <Text numberOfLines={1} style={styles.heading}>
          {label(group, language)}
        </Text>
      </Pressable>
    );
  }
  // The layout has already split the cards into lines, so nothing wraps here and the card size has
  // to be the one the layout was made with.
  return (
    <View style={[styles.cards, { height }]}>
      {items.map((node) => (
        <CategoryCard key={node.id} node={node} width={card.width} height={card.height} onPress={() => onOpen(node)} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  content: { padding: MARGIN },
  heading: { ...categoryFonts.semibold, fontSize: 12, lineHeight: 14, color: categoryColors.ink },
  cards: { gap: GAP, flexDirection: 'row', alignItems: 'flex-start' },
});
