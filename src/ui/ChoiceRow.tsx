import { type ReactNode, useCallback, useEffect, useRef } from 'react';
import {
  type LayoutChangeEvent,
  type LayoutRectangle,
  ScrollView,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { velmoraColors, velmoraFonts, velmoraRadius } from '@/ui/brand/tokens';
import { Choice } from '@/ui/Choice';

/** The styles of the row, of an option, and of the chosen option. */
type Look = {
  row?: StyleProp<ViewStyle>;
  option?: StyleProp<ViewStyle>;
  chosenOption?: StyleProp<ViewStyle>;
  text?: StyleProp<TextStyle>;
  chosenText?: StyleProp<TextStyle>;
};

type Option<Value> = { value: Value; label: string; spokenLabel?: string };

type Props<Value extends string> = {
  /** Tabs change the page below them; radio buttons, such as filter chips, choose a value. */
  role: 'tab' | 'radio';
  label?: string;
  /** The label of each value: `{ all: 'All', photos: 'Photos' }`. A list can also have other labels for screen readers. */
  options: Readonly<Record<Value, string>> | readonly Option<Value>[];
  chosen: Value | undefined;
  onChoose(value: NoInfer<Value>): void;
  disabled?: boolean;
  /** The options wrap to the next line. Otherwise the row scrolls. */
  wraps?: boolean;
  /** Without it, the options are pills, and the chosen one is yellow. */
  look?: Look;
  /** Marks the chosen option, such as a line below it. */
  mark?: ReactNode;
};

/** A row of options of which one is chosen, such as tabs and filter chips. */
export function ChoiceRow<Value extends string>(props: Props<Value>) {
  const { role, label, options, chosen, onChoose, disabled, wraps = false, look = pills, mark } = props;
  const { scroller, place } = useChosenInSight(chosen);
  const group = { role: role === 'tab' ? 'tablist' : 'radiogroup', 'aria-label': label } as const;
  const choices = listOf(options).map(({ value, label: text, spokenLabel = text }) => {
    const isChosen = value === chosen;
    return (
      <Choice
        key={value}
        role={role}
        label={spokenLabel}
        chosen={isChosen}
        disabled={disabled}
        onPress={() => onChoose(value)}
        onLayout={wraps ? undefined : place(value)}
        style={[look.option, isChosen && look.chosenOption]}
      >
        <Text style={[look.text, isChosen && look.chosenText]}>{text}</Text>
        {isChosen && mark}
      </Choice>
    );
  });
  if (wraps) {
    return (
      <View {...group} style={[styles.wrapping, look.row]}>
        {choices}
      </View>
    );
  }
  return (
    <View {...group}>
      <ScrollView
        {...scroller}
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={look.row}
      >
        {choices}
      </ScrollView>
    </View>
  );
}

/** Another page can choose an option beyond the edge of the row. Without it, the customer wouldn't know what the page shows. */
function useChosenInSight(chosen: string | undefined) {
  const ref = useRef<ScrollViewInstance>(null);
  const row = useRef({ width: 0, offset: 0 });
  const places = useRef(new Map<string, LayoutRectangle>());
  // useCallback, because the effect below depends on it
  const reveal = useCallback((value: string | undefined) => {
    const option = places.current.get(value ?? '');
    const { width, offset } = row.current;
    if (!option || width === 0) return;
    const isInSight = option.x >= offset && option.x + option.width <= offset + width;
    if (!isInSight) ref.current?.scrollTo({ x: Math.max(0, option.x - (width - option.width) / 2), animated: false });
  }, []);
  useEffect(() => reveal(chosen), [chosen, reveal]);
  return {
    place: (value: string) => (event: LayoutChangeEvent) => {
      places.current.set(value, event.nativeEvent.layout);
      if (value === chosen) reveal(value);
    },
    scroller: {
      ref,
      onLayout: (event: LayoutChangeEvent) => {
        row.current.width = event.nativeEvent.layout.width;
        reveal(chosen);
      },
      scrollEventThrottle: 16,
      onScroll: (event: { nativeEvent: { contentOffset: { x: number } } }) => {
        row.current.offset = event.nativeEvent.contentOffset.x;
      },
    },
  };
}

const listOf = <Value extends string>(options: Props<Value>['options']): readonly Option<Value>[] =>
  Array.isArray(options) ? options : (Object.entries(options) as [Value, string][]).map(([value, label]) => ({ value, label }));

const styles = StyleSheet.create({ wrapping: { flexDirection: 'row', flexWrap: 'wrap' } });

const pills = StyleSheet.create({
  row: { gap: 8 },
  option: {
    minHeight: 40,
    paddingHorizontal: 14,
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.border,
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.surface,
  },
  chosenOption: { borderColor: velmoraColors.accent, backgroundColor: velmoraColors.accent },
  text: { ...velmoraFonts.regular, fontSize: 13, lineHeight: 18, color: velmoraColors.secondary },
  chosenText: { ...velmoraFonts.semibold, color: velmoraColors.ink },
});
