/*
 * Renders the groups as a horizontal rail of tabs with a button that expands them into the panel.
 * Each tab stores its measured position, and `center` uses it to scroll the active tab to the
 * middle. That happens when the active group or the available width changes, and again when the
 * active tab is measured. The bar only reports presses, and the parent decides which group is
 * active.
 */
import { useCallback, useEffect, useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { CategoryDirectoryNode } from '@/features/catalog/directory/categoryDirectory';
import { DIRECTORY_TEXTS, label } from '@/features/catalog/directory/categoryNames';
import { CategoryTag } from '@/features/catalog/directory/categoryParts';
import { GAP, MARGIN, useMenuWidth } from '@/features/catalog/directory/useCardSize';
import { Image } from '@/platform/image';
import { categoryAssets } from '@/ui/assets/categories';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  groups: CategoryDirectoryNode[];
  active: CategoryDirectoryNode | undefined;
  isExpanded: boolean;
  onChoose(group: CategoryDirectoryNode): void;
  onExpand(): void;
};

/**
 * Used for the button's style and for `room`, which have to agree.
 */
const EXPAND_SIZE = 32;

/** The groups of a top category as tabs. Scrolls to keep the active one in the middle. */
export function GroupBar({ groups, active, isExpanded, onChoose, onExpand }: Props) {
  const text = useTexts(DIRECTORY_TEXTS);
  const language = useLanguage();
  const rail = useRef<ScrollViewInstance>(null);
  // Positions of the tabs by group id. They are kept in a ref, because a new measurement needs no
  // render.
  const chips = useRef(new Map<string, { x: number; width: number }>());
  // The visible width of the rail: the window without the menu, the bar's two margins, the expand
  // button and the gap before it. A change to the bar's styles has to be repeated here, or the
  // tabs end up off the middle.
  const room = useWindowDimensions().width - useMenuWidth() - 2 * MARGIN - EXPAND_SIZE - GAP;
  // useCallback, because the effect below depends on it
  const center = useCallback(
    (id: string | undefined) => {
      // With a room of 200, a tab at 150 that is 60 wide scrolls the rail to 150 - (200 - 60) / 2
      // = 80. A tab at 20 would give -50, so the rail stays at 0. A tab that isn't measured yet is
      // skipped.
      const chip = chips.current.get(id ?? '');
      if (chip) rail.current?.scrollTo({ x: Math.max(0, chip.x - (room - chip.width) / 2), animated: false });
    },
    [room],
  );
  // Depends on the id and not on the node, so a rebuilt node with the same id doesn't scroll the
  // rail again.
  useEffect(() => center(active?.id), [active?.id, center]);
  return (
    <View testID="category-secondary-navigation" style={styles.bar}>
      <ScrollView
        ref={rail}
        horizontal
        role="tablist"
        showsHorizontalScrollIndicator={false}
        style={styles.rail}
        contentContainerStyle={styles.chips}
      >
        {groups.map((group) => (
          <CategoryTag
            key={group.id}
            tab
            title={label(group, language)}
            selected={group === active}
            onPress={() => onChoose(group)}
            onLayout={({ nativeEvent }) => {
              chips.current.set(group.id, nativeEvent.layout);
              // The effect may have run before this tab was measured and done nothing, so the
              // active tab is centered from here as well.
              if (group === active) center(group.id);
            }}
          />
        ))}
      </ScrollView>
      <Pressable
        role="button"
        aria-label={text.expand}
        aria-expanded={isExpanded}
        hitSlop={6}
        onPress={onExpand}
        style={styles.expand}
      >
        <Image source={categoryAssets.expand} style={styles.icon} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { minHeight: 48, paddingVertical: 8, paddingHorizontal: MARGIN, gap: GAP, flexDirection: 'row', alignItems: 'center' },
  rail: { flex: 1 },
  chips: { gap: GAP },
  expand: { width: EXPAND_SIZE, height: EXPAND_SIZE, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 20, height: 20 },
});
