/*
 * Lays a backdrop and a panel over the directory, with all groups of the top category as wrapping
 * tags. The first tag opens the page of the whole category, and the others choose a group in the
 * directory below. The panel doesn't hold its own open state: it asks to be closed through
 * `onClose`, and the parent stops rendering it.
 */
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { categoryLabel } from '@/core/rules/categoryTree';
import type { CategoryDirectoryNode } from '@/features/catalog/directory/categoryDirectory';
import { DIRECTORY_TEXTS, label } from '@/features/catalog/directory/categoryNames';
import { CategoryTag } from '@/features/catalog/directory/categoryParts';
import { categoryColors, categoryFonts } from '@/features/catalog/directory/tokens';
import { GAP, MARGIN } from '@/features/catalog/directory/useCardSize';
import { Image } from '@/platform/image';
import { categoryAssets } from '@/ui/assets/categories';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  root: CategoryDirectoryNode;
  groups: CategoryDirectoryNode[];
  /**
   * Compared by identity, so it has to be one of the objects in `groups` to be marked.
   */
  active: CategoryDirectoryNode | undefined;
  /**
   * The panel doesn't call `onClose` after this, so the parent has to close it as part of
   * choosing.
   */
  onChoose(group: CategoryDirectoryNode): void;
  onOpen(node: CategoryDirectoryNode): void;
  onClose(): void;
};

/** The open list of all groups in a top category. It covers the directory. */
export function GroupPanel({ root, groups, active, onChoose, onOpen, onClose }: Props) {
  const text = useTexts(DIRECTORY_TEXTS);
  const language = useLanguage();
  const { top, bottom } = useSafeAreaInsets();
  // At most 594, and less on low screens. A window 800 high with insets of 50 and 30 leaves 612,
  // so 594 applies. A window 667 high with insets of 20 and 0 leaves 539.
  const maxHeight = Math.min(594, useWindowDimensions().height - top - bottom - 108);
  // Used as the heading and inside the text of the first tag, so both name the category alike.
  const name = categoryLabel(root, language);
  // Opens the page of the top category itself, not of one of its groups.
  const openAll = () => {
    // Closes before leaving, so the panel isn't still open when the customer comes back to the
    // directory.
    onClose();
    onOpen(root);
  };
  // The backdrop comes before the panel and therefore lies under it: a press beside the panel
  // closes it, and a press inside doesn't. `aria-modal` tells screen readers to stay within the
  // panel.
  return (
    <View testID="category-overlay" style={StyleSheet.absoluteFill}>
      <Pressable role="button" aria-label={text.dismiss} onPress={onClose} style={styles.backdrop} />
      <View testID="category-expanded-panel" aria-modal style={[styles.panel, { maxHeight }]}>
        <View style={styles.header}>
          <Text role="heading" numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.title}>
            {name}
          </Text>
          <Pressable role="button" aria-label={text.collapse} hitSlop={10} onPress={onClose} style={styles.collapse}>
            <Image source={categoryAssets.collapse} style={styles.icon} />
          </Pressable>
        </View>
        <ScrollView testID="category-expanded-tags" style={styles.body} contentContainerStyle={styles.tags}>
          <CategoryTag title={text.all(name)} onPress={openAll} />
          {groups.map((group) => (
            <CategoryTag
              key={group.id}
              title={label(group, language)}
              selected={group === active}
              onPress={() => onChoose(group)}
            />
          ))}
        </ScrollView>
      </View>
    </View>
  );
}

/**
 * The body may shrink but not grow. With few groups the panel is only as high as its tags, and
 * with many it stops at `maxHeight` and the tags scroll under the fixed header.
 */
const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: categoryColors.backdrop },
  panel: {
    paddingBottom: 4,
    borderBottomLeftRadius: 10,
    borderBottomRightRadius: 10,
    backgroundColor: categoryColors.surface,
  },
  header: { height: 40, paddingHorizontal: MARGIN, gap: GAP, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, ...categoryFonts.semibold, fontSize: 12, lineHeight: 14, color: categoryColors.ink },
  collapse: { width: 24, height: 40, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 20, height: 20 },
  body: { flexGrow: 0, flexShrink: 1 },
  tags: { paddingVertical: 8, paddingHorizontal: MARGIN, gap: GAP, flexDirection: 'row', flexWrap: 'wrap' },
});
