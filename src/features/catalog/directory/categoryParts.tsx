/*
 * Draws the two things a customer can press in the category directory: a card with artwork and a
 * name, and a tag that also serves as a tab. Both hold no state: size, selection and the reaction
 * to a press come from the caller, and both share the same text and pressed styles.
 */
import { type LayoutChangeEvent, StyleSheet, Text } from 'react-native';
import { categoryLabel } from '@/core/rules/categoryTree';
import { CategoryArtwork } from '@/features/catalog/directory/CategoryArtwork';
import type { CategoryDirectoryNode } from '@/features/catalog/directory/categoryDirectory';
import { label } from '@/features/catalog/directory/categoryNames';
import { categoryColors, categoryFonts } from '@/features/catalog/directory/tokens';
import { useLanguage } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type CardProps = { node: CategoryDirectoryNode; width: number; height: number; onPress(): void };

/**
 * Screen readers get the full category name, while the visible text may be the short one from
 * label. The height is a minimum, so a card grows when its content needs more, but the width is
 * fixed for the text too, which makes a long name wrap and end after two lines.
 */
export function CategoryCard({ node, width, height, onPress }: CardProps) {
  const language = useLanguage();
  return (
    <Pressable
      role="button"
      aria-label={categoryLabel(node, language)}
      testID={`category-card-${node.id}`}
      onPress={onPress}
      style={({ pressed }) => [styles.card, { width, minHeight: height }, pressed && styles.pressed]}
    >
      <CategoryArtwork node={node} />
      <Text numberOfLines={2} style={[styles.text, { width }]}>
        {label(node, language)}
      </Text>
    </Pressable>
  );
}

type TagProps = {
  title: string;
  selected?: boolean;
  /** Screen readers call it a tab instead of a button. */
  tab?: boolean;
  onPress(): void;
  onLayout?(event: LayoutChangeEvent): void;
};

/**
 * The caller decides which tag is selected. It can pass onLayout to learn where a tag ended up,
 * for example to scroll to it. The selected style comes after the base style in the list, because
 * later styles win.
 */
export function CategoryTag({ title, selected = false, tab = false, onPress, onLayout }: TagProps) {
  return (
    <Pressable
      role={tab ? 'tab' : 'button'}
      aria-label={title}
      aria-selected={selected}
      onPress={onPress}
      onLayout={onLayout}
      style={({ pressed }) => [styles.tag, selected && styles.selectedTag, pressed && styles.pressed]}
    >
      <Text numberOfLines={2} style={[styles.text, selected && styles.selectedText]}>
        {title}
      </Text>
    </Pressable>
  );
}

const { ink, accent, field } = categoryColors;

/**
 * At normal font size a tag with one line needs 14 + 2 × 7 + 2 × 1 = 30, so the minimum of 32
 * applies; two lines make it 44 high.
 */
const styles = StyleSheet.create({
  card: { gap: 8, alignItems: 'center' },
  pressed: { opacity: 0.65 },
  text: { ...categoryFonts.regular, fontSize: 12, lineHeight: 14, color: ink, textAlign: 'center' },
  selectedText: { ...categoryFonts.semibold },
  tag: {
    minHeight: 32,
    maxWidth: '100%',
    flexShrink: 0,
    padding: 7,
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: field,
    borderRadius: 4,
    backgroundColor: field,
  },
  selectedTag: { borderColor: ink, backgroundColor: accent },
});
