/*
 * Draws a row of tabs in one of two looks: pills in a strip that scrolls sideways, or a few
 * underlined tabs spread across the page. The caller holds the chosen label and changes it in
 * `onSelect`; nothing is kept here.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Choice } from '@/ui/Choice';
import { homeColors, homeFonts } from '@/ui/commerce/tokens';

/**
 * `Label` lets a caller with a fixed set of labels get that same type back in `onSelect`. Labels
 * serve as keys and must not repeat.
 */
type Props<Label extends string> = {
  labels: readonly Label[];
  selected: Label;
  onSelect(label: Label): void;
  /** For a few tabs across the page: the chosen one has a line below it, not a border around it. */
  underline?: boolean;
};

export function HomeFilters<Label extends string>({ labels, selected, onSelect, underline = false }: Props<Label>) {
  // The bar comes before the text and is therefore painted behind it. Underlined tabs ignore the
  // system's font size, as their row can't scroll; the text of pills grows up to 1.3 times.
  const tabs = labels.map((label) => {
    const chosen = label === selected;
    return (
      <Choice
        key={label}
        role="tab"
        label={label}
        chosen={chosen}
        onPress={() => onSelect(label)}
        style={[styles.tab, underline && styles.underlined, chosen && !underline && styles.pill]}
      >
        {chosen && underline && <View style={styles.bar} />}
        <Text
          allowFontScaling={!underline}
          maxFontSizeMultiplier={1.3}
          style={[styles.label, chosen && !underline && styles.pillLabel]}
        >
          {label}
        </Text>
      </Choice>
    );
  });
  // A ScrollView would take every swipe, even when it has nothing to scroll.
  if (underline)
    return (
      <View role="tablist" style={[styles.row, styles.spread]}>
        {tabs}
      </View>
    );
  return (
    <ScrollView
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.row}
    >
      {tabs}
    </ScrollView>
  );
}

/**
 * A tab is 32 high and the bar covers 17 to 25 of that, which puts it behind the lower half of the
 * label.
 */
const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  row: { height: 54, flexDirection: 'row', alignItems: 'center', gap: 16 },
  spread: { justifyContent: 'space-between', gap: 0 },
  tab: { height: 32, justifyContent: 'center' },
  underlined: { paddingHorizontal: 4 },
  pill: { paddingHorizontal: 12, borderRadius: 16, backgroundColor: homeColors.ink },
  bar: { position: 'absolute', top: 17, left: 4, right: 4, height: 8, backgroundColor: homeColors.accent },
  label: { ...homeFonts.medium, fontSize: 14, lineHeight: 21, color: homeColors.ink },
  pillLabel: { ...homeFonts.regular, color: homeColors.surface },
});
