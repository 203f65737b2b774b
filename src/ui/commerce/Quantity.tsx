/*
 * A minus button, a number and a plus button, with a short hint about the stock below. A press
 * works out the next number and reports it through `onChange`; the number on screen changes only
 * when the parent passes a new `value`. At a limit, a press goes to another handler or the button
 * is disabled. The hint follows from the value and the maximum alone, plus whether the stock is
 * known.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  value: number;
  maximum: number;
  minimum?: number;
  stockKnown?: boolean;
  disabled?: boolean;
  onChange: (next: number) => void;
  onRemove?: () => void;
  /** Called when a press goes beyond a limit. At the minimum, it is called before `onRemove`. */
  onBoundary?: (which: 'minimum' | 'maximum') => void;
  label?: string;
};

/** Buttons to change a quantity. The parent component keeps the value. */
export function Quantity(props: Props) {
  const { value, maximum, minimum = 1, disabled = false, onChange, onRemove, onBoundary, label = '' } = props;
  // With a maximum of 0 nothing can be chosen, so both buttons lose their handlers, including
  // those for the limits and for removal.
  const inactive = disabled || maximum === 0;
  const hint = useHint(props);
  // The cart reuses its rows for other lines, and must not read all numbers aloud while it scrolls.
  const [changedLabel, setChangedLabel] = useState<string>();
  // Remembers for which label the customer made a change. Once a reused row gets another label,
  // the two differ and its number is no longer announced.
  const change = (next: number) => {
    setChangedLabel(label);
    onChange(next);
  };
  // Gives `undefined` rather than an empty function when there is no `onBoundary`. The `??` below
  // and the disabled state of `Step` both depend on that.
  const reach = (which: 'minimum' | 'maximum') => onBoundary && (() => onBoundary(which));
  // At the minimum, `onBoundary` takes the press if it is set, and `onRemove` is used only without
  // it. With neither, the button is disabled. A value above the maximum can still go down step by
  // step: 7 of 5 becomes 6.
  const minus = value > minimum ? () => change(value - 1) : (reach('minimum') ?? onRemove);
  const plus = value < maximum ? () => change(value + 1) : reach('maximum');

  return (
    <View style={[styles.block, inactive && styles.inactive]}>
      <View style={styles.stepper}>
        <Step picture="minus" label={nameOf('Decrease', label)} onPress={inactive ? undefined : minus} />
        <Text
          accessibilityLiveRegion={changedLabel === label ? 'polite' : 'none'}
          maxFontSizeMultiplier={1.3}
          style={styles.value}
        >
          {value}
        </Text>
        <Step picture="plus" label={nameOf('Increase', label)} onPress={inactive ? undefined : plus} />
      </View>
      <Text accessibilityLiveRegion="polite" style={[styles.hint, { color: hint.color }]}>
        {hint.text}
      </Text>
    </View>
  );
}

/**
 * A missing handler is what disables the button, so there is no separate flag to keep in step.
 */
function Step({ picture, label, onPress }: { picture: 'minus' | 'plus'; label: string; onPress?: () => void }) {
  return (
    <Pressable
      repeats
      role="button"
      aria-label={label}
      disabled={!onPress}
      hitSlop={STEP_SLOP}
      onPress={onPress}
      style={styles.step}
    >
      <Image source={commerceAssets[picture]} style={styles.sign} />
    </Pressable>
  );
}

/**
 * Enlarges the touch area of the 34 by 36 button to 50 by 48.
 */
const STEP_SLOP = { top: 6, bottom: 6, left: 8, right: 8 };

/**
 * The space belongs to the label, so an empty one leaves no double space: “Decrease quantity”, but
 * “Decrease Socks quantity”.
 */
const nameOf = (verb: string, label: string) => `${verb} ${label && `${label} `}quantity`;

function useHint({ value, maximum, stockKnown = false }: Props) {
  const text = useTexts(TEXTS);
  // Must come before the next check, since a value of 1 is also above a maximum of 0.
  if (maximum === 0) return { text: text.none, color: commerceColors.price };
  if (value > maximum) return { text: text.changed, color: commerceColors.price };
  const isLow = stockKnown && maximum <= 5;
  // Reaching the maximum goes before low stock. With known stock and a maximum of 5, a value of 5
  // shows “Max 5” and a value of 2 shows “Low Stock”; with a maximum of 6, a value of 2 shows
  // nothing.
  const hint = stockKnown && value >= maximum ? text.most(maximum) : isLow ? text.low : '';
  return { text: hint, color: commerceColors.warning };
}

const TEXTS = texts({
  none: ['No Stock', '缺货'],
  changed: ['Stock changed', '库存已变更'],
  most: [(maximum: number) => `Max ${maximum}`, (maximum) => `最多 ${maximum}`],
  low: ['Low Stock', '库存紧张'],
});

/**
 * The hint keeps its height of 14 when it is empty. With the 36 of the stepper that makes 50, so
 * rows don’t jump when a hint appears.
 */
const styles = StyleSheet.create({
  block: { width: 112, minHeight: 50 },
  inactive: { opacity: 0.5 },
  stepper: {
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 4,
    backgroundColor: commerceColors.divider,
  },
  step: { width: 34, height: 36, alignItems: 'center', justifyContent: 'center' },
  sign: { width: 28, height: 36 },
  value: {
    flex: 1,
    ...commerceFonts.regular,
    fontSize: 14,
    color: commerceColors.ink,
    textAlign: 'center',
  },
  hint: { minHeight: 14, ...commerceFonts.regular, fontSize: 10, lineHeight: 14, textAlign: 'center' },
});
