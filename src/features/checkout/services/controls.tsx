/*
 * Holds the building blocks that service screens share: a product summary, a tick, a labelled
 * check with a price, and a quantity stepper. None of them keeps state, so the caller owns the
 * values and must render again with new ones after a callback. The tick is only a picture, and the
 * Choice around it carries the role and the press. The stepper works out the next quantity from
 * its current props and blocks the step that would cross a bound.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { CartLine } from '@/core/contracts/cart';
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import { toProductImageKey } from '@/core/rules/productCartLine';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { Choice } from '@/ui/Choice';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { Pressable } from '@/ui/Pressable';
import { resolveProductImageSource } from '@/ui/productImages';

type SummaryProps = {
  line: CartLine;
  /**
   * Leaves out the thick line above the summary, which otherwise divides it from the content
   * before it.
   */
  inSheet?: boolean;
  /** A larger picture, with option and quantity on one line. */
  expanded?: boolean;
};

/** The product that the services are for. */
export function CheckoutProductSummary({ line, inSheet = false, expanded = false }: SummaryProps) {
  const { imageUrl, imageKey, title, sku, quantity } = line;
  // An empty variant value also falls back to the SKU, because `||` is used and not `??`.
  const option = line.variantValue || sku;
  return (
    <View style={[styles.summary, !inSheet && styles.divided]}>
      <Image
        source={resolveProductImageSource(imageUrl, toProductImageKey(imageKey))}
        style={expanded ? styles.largePhoto : styles.photo}
      />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={ui.body}>
          {title}
        </Text>
        {expanded ? (
          <Text style={ui.muted}>{`${option} · Qty ${quantity}`}</Text>
        ) : (
          <View style={styles.options}>
            <Text numberOfLines={1} style={[ui.muted, styles.option]}>
              {option}
            </Text>
            <Text style={ui.muted}>{`Qty ${quantity}`}</Text>
          </View>
        )}
      </View>
    </View>
  );
}

/**
 * Both forms are 20 by 20, so ticking does not move the content next to it. It has no role or
 * label of its own and needs a parent that provides them.
 */
export const ServiceTick = ({ ticked }: { ticked: boolean }) =>
  ticked ? <Image source={commerceAssets.checked} style={styles.box} /> : <View style={[styles.box, styles.emptyBox]} />;

type CheckProps = { checked: boolean; disabled?: boolean; label: string; price: string; onPress?: () => void };

/**
 * The price is also passed as the spoken value, since the label replaces the visible text for
 * screen readers. Without onPress a press does nothing, but the check looks disabled only if
 * `disabled` says so.
 */
export const DetailServiceCheck = ({ checked, disabled, label, price, onPress = () => {} }: CheckProps) => (
  <Choice
    role="checkbox"
    chosen={checked}
    disabled={disabled}
    label={label}
    aria-valuetext={price}
    onPress={onPress}
    style={styles.check}
  >
    <ServiceTick ticked={checked} />
    <Text style={ui.muted}>{price}</Text>
  </Choice>
);

type QuantityProps = {
  service: Pick<RetailServiceDefinition, 'name'>;
  quantity: number;
  /**
   * A bound for the plus button, not a correction: a larger quantity is still displayed as it is.
   */
  maximum: number;
  /**
   * 1 unless given, so the stepper alone cannot remove a service. ServiceRow passes 0 to allow
   * that.
   */
  minimum?: number;
  disabled?: boolean;
  compact?: boolean;
  /**
   * Gets the new total, not the step.
   */
  onChange: (quantity: number) => void;
};

export function ServiceQuantity({
  service: { name },
  quantity,
  maximum,
  minimum = 1,
  disabled = false,
  compact = false,
  onChange,
}: QuantityProps) {
  // Builds one of the two buttons. `by` sets both the sign and the amount added: at quantity 2,
  // minus reports 1 and plus reports 3. The sign fades at a bound, but not when the whole stepper
  // is disabled.
  const step = (verb: string, by: 1 | -1, isAtBound: boolean) => (
    <Pressable
      repeats
      role="button"
      aria-label={`${verb} ${name} quantity`}
      disabled={disabled || isAtBound}
      hitSlop={{ top: 8, bottom: 8 }}
      onPress={() => onChange(quantity + by)}
      style={styles.step}
    >
      <Image source={by > 0 ? commerceAssets.plus : commerceAssets.minus} style={[styles.sign, isAtBound && styles.faint]} />
    </Pressable>
  );
  // The comparisons also cover a quantity outside the range. With quantity 5 and maximum 3, plus
  // is blocked while minus still reports 4, so the customer can step back into the range.
  return (
    <View style={[styles.stepper, compact && styles.compactStepper]}>
      {step('Decrease', -1, quantity <= minimum)}
      <Text
        aria-label={`${name} quantity ${quantity}`}
        accessibilityLiveRegion="polite"
        maxFontSizeMultiplier={1.3}
        style={styles.value}
      >
        {quantity}
      </Text>
      {step('Increase', 1, quantity >= maximum)}
    </View>
  );
}

/**
 * Has to stand before the styles, which read these colours while the module loads. The components
 * can use `styles` from further up because they read it later, when they render.
 */
const { ink, divider, surface } = commerceColors;

const styles = StyleSheet.create({
  summary: {
    paddingHorizontal: 16,
    paddingVertical: 12,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: surface,
  },
  divided: { borderTopWidth: 8, borderColor: divider },
  photo: { width: 48, height: 48, borderRadius: 4 },
  largePhoto: { width: 72, height: 72, borderRadius: 4 },
  texts: { flex: 1, gap: 4 },
  options: { flexDirection: 'row', gap: 12 },
  option: { flex: 1 },
  box: { width: 20, height: 20 },
  emptyBox: { borderWidth: 1, borderColor: ink, borderRadius: 4 },
  check: { width: 112, minHeight: 50, gap: 4, alignItems: 'center', justifyContent: 'center' },
  stepper: { width: 104, height: 36, flexDirection: 'row', alignItems: 'center', borderRadius: 4, backgroundColor: divider },
  compactStepper: { width: 80, height: 28 },
  step: { flex: 1, height: '100%', alignItems: 'center', justifyContent: 'center' },
  sign: { width: 24, height: '100%' },
  faint: { opacity: 0.3 },
  value: { minWidth: 24, ...commerceFonts.regular, fontSize: 14, color: ink, textAlign: 'center' },
});
