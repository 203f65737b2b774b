/*
 * Lays out titled sections in one scroll view beside a column of tabs. Each section reports its
 * position when it is laid out, and a press on a tab scrolls to the stored position. The keyboard
 * also moves the page: while it is open, the view stays at its end, where the text fields are.
 */
import { type ReactNode, useRef, useState } from 'react';
import { Keyboard, ScrollView, type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import { searchColors, searchFonts } from '@/features/search/tokens';
import { Choice } from '@/ui/Choice';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';

/**
 * The title names the tab and serves as the key, so it must be unique. The heading replaces it
 * above the section, for example to add a currency.
 */
type Section = { title: string; heading?: string; content: ReactNode };

/** Tabs on the left and all sections on the right in one scroll view. A tab scrolls to its section. */
export function FilterScroller({ sections }: { sections: Section[] }) {
  // Changes only when a tab is pressed. Scrolling by hand does not move the mark.
  const [chosen, setChosen] = useState(0);
  const page = useRef<ScrollViewInstance>(null);
  // The top of each section within the scrolled content, by index. No render depends on it, so a
  // ref is enough.
  const tops = useRef<number[]>([]);
  const keyboard = useKeyboardSpace();
  const open = (index: number) => {
    Keyboard.dismiss();
    setChosen(index);
    // Leaves the margin visible above the section: a top of 300 scrolls to 284. The first section,
    // at 16, gives 0, and so does one that is not measured yet.
    page.current?.scrollTo({ y: Math.max(0, (tops.current[index] ?? 0) - MARGIN), animated: true });
  };
  // only the last section has text fields, the prices
  const showFields = () => {
    // Runs when the scroll view or its content changes size. Without the check for the keyboard,
    // any such change would take the customer to the end.
    if (keyboard > 0) page.current?.scrollToEnd({ animated: false });
  };
  return (
    <View style={styles.body}>
      <View role="tablist" style={styles.tabs}>
        {sections.map(({ title }, index) => (
          <Choice
            key={title}
            role="tab"
            label={title}
            chosen={index === chosen}
            onPress={() => open(index)}
            style={[styles.tab, index === chosen && styles.chosenTab]}
          >
            {index === chosen && <View style={styles.mark} />}
            <Text maxFontSizeMultiplier={1.2} style={[styles.tabText, index === chosen && styles.chosenTabText]}>
              {title}
            </Text>
          </Choice>
        ))}
      </View>
      <ScrollView
        ref={page}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        onLayout={showFields}
        onContentSizeChange={showFields}
        style={styles.page}
        contentContainerStyle={styles.content}
      >
        {sections.map(({ title, heading = title, content }, index) => (
          <View
            key={title}
            onLayout={({ nativeEvent }) => {
              // Reported again when a section above grows, so the tabs still lead to the right
              // place.
              tops.current[index] = nativeEvent.layout.y;
            }}
            style={styles.section}
          >
            <Text role="heading" style={styles.heading}>
              {heading}
            </Text>
            {content}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * Both the padding around the sections and the gap between them, and the distance `open` keeps
 * above a section.
 */
const MARGIN = 16;
const { ink, surface, accent, field } = searchColors;
const { regular, semibold } = searchFonts;

const styles = StyleSheet.create({
  body: { flex: 1, flexDirection: 'row' },

  tabs: { width: 98, backgroundColor: field },
  tab: { minHeight: 48, paddingVertical: 8, paddingLeft: 12, paddingRight: 8, justifyContent: 'center' },
  chosenTab: { backgroundColor: surface },
  mark: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 4, backgroundColor: accent },
  tabText: { ...regular, fontSize: 12, lineHeight: 14, color: ink },
  chosenTabText: { ...semibold },

  page: { flex: 1 },
  content: { padding: MARGIN, gap: MARGIN },
  section: { gap: 8 },
  heading: { ...semibold, fontSize: 12, lineHeight: 14, color: ink },
});
