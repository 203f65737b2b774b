/*
 * One labelled field of an address form: a text input, or a button that shows a chosen value if
 * `onPress` is given. Both kinds draw their caption, border and error through `Frame`, and both
 * take their look from the context, so a form sets it once around its fields. The form doesn't get
 * the native view through `ref` but a small handle: `focus` for a text input, `reveal` for a
 * button.
 */
import { createContext, type ReactNode, use, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, Text, type TextInputInstance, type TextInputProps, View, type ViewInstance } from 'react-native';
import type { FormField } from '@/ui/hooks/useForm';
import { Pressable } from '@/ui/Pressable';
import { ShipmentFormTextInput, useFormPage } from '@/ui/shipment/FieldScroll';
import { WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

/** The look of all fields inside: with a border around them, or with a line below. */
export const AddressFieldVariant = createContext<'boxed' | 'lined'>('boxed');

type Props = TextInputProps & {
  /**
   * Called with the handle when the field mounts and with null when it unmounts.
   */
  ref?: (field: FormField | null) => void;
  label: string;
  error?: string;
  /** Makes the field a button: the customer chooses the value and can't type it. */
  onPress?: () => void;
  /**
   * Shown in grey by the button while its value is empty. A text input ignores it and uses
   * `placeholder`.
   */
  selectorPlaceholder?: string;
  /** The field shares its row with another one. */
  fill?: boolean;
};

/**
 * The two kinds are separate components, so a field that gains or loses `onPress` is mounted anew
 * and loses its focus state.
 */
export function ShipmentAddressField({ onPress, ...props }: Props) {
  return onPress ? <Selector {...props} onPress={onPress} /> : <TextField {...props} />;
}

/**
 * `selectorPlaceholder` is taken out here only to keep it from the native input. The order of the
 * props matters: a caller can replace the `aria-label` and the placeholder colour, which stand
 * before `{...input}`, but not the `ref`, the focus handlers or the `style`, which stand after it.
 * The caller's `onFocus` and `onBlur` still run, after the state is set.
 */
function TextField({ ref, label, error, fill, selectorPlaceholder: _none, onFocus, onBlur, ...input }: Omit<Props, 'onPress'>) {
  const [focused, setFocused] = useState(false);
  const isLined = use(AddressFieldVariant) === 'lined';
  const field = useRef<TextInputInstance>(null);
  // The handle reads `field.current` only when it is called, so it can stay the same for the whole
  // life of the field.
  useImperativeHandle(ref, () => ({ focus: () => field.current?.focus() }), []);
  return (
    <Frame label={label} error={error} fill={fill} focused={focused} onPress={() => field.current?.focus()}>
      <ShipmentFormTextInput
        aria-label={label}
        placeholderTextColor={PLACEHOLDER}
        {...input}
        ref={field}
        onFocus={(event) => {
          setFocused(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          onBlur?.(event);
        }}
        style={[styles.value, isLined && styles.linedValue, styles.input]}
      />
    </Frame>
  );
}

/**
 * Of the text input props, only `value` and `editable` have an effect here; others, such as
 * `maxLength`, are dropped. The `aria-label` replaces the text inside for a screen reader, so the
 * value is passed separately as `aria-valuetext`.
 */
function Selector({ ref, label, error, fill, value, selectorPlaceholder, editable, onPress }: Props) {
  const isLined = use(AddressFieldVariant) === 'lined';
  const page = useFormPage();
  const button = useRef<ViewInstance>(null);
  // Rebuilt when `page` changes, because the handle would otherwise go on calling the old page.
  useImperativeHandle(ref, () => ({ reveal: () => button.current && page.reveal(button.current) }), [page]);
  return (
    <Pressable
      ref={button}
      role="button"
      aria-label={label}
      aria-valuetext={value}
      disabled={editable === false}
      onPress={onPress}
      style={fill && styles.fill}
    >
      <Frame label={label} error={error}>
        <View style={styles.choice}>
          <Text
            numberOfLines={1}
            style={[styles.value, isLined && styles.linedValue, styles.chosen, !value && styles.placeholder]}
          >
            {value || selectorPlaceholder}
          </Text>
          <View style={styles.down}>
            <WarehouseIcon name="smallChevron" opacity={1} tintColor={colors.ink} />
          </View>
        </View>
      </Frame>
    </Pressable>
  );
}

type FrameProps = {
  label: string;
  error?: string;
  fill?: boolean;
  focused?: boolean;
  /** The whole row reacts to a finger, not only the text in it. */
  onPress?: () => void;
  children: ReactNode;
};

/**
 * Only the text input passes `onPress`, so that a tap beside the text focuses it too. That wrapper
 * is neither accessible nor focusable, which leaves the input inside as the one element to reach.
 * The button is pressable itself and also sets `fill` on its own outer view, so it passes neither.
 * The error stands outside the border and is announced when it appears.
 */
function Frame({ label, error, fill = false, focused = false, onPress, children }: FrameProps) {
  const isLined = use(AddressFieldVariant) === 'lined';
  // Later styles win: a field with an error keeps the error colour while it has the focus. Focus
  // shows only in the lined look.
  const content = (
    <View style={[isLined ? styles.lined : styles.boxed, isLined && focused && styles.focused, error ? styles.invalid : null]}>
      <Text numberOfLines={1} style={[styles.caption, isLined && styles.linedCaption, error ? styles.invalidCaption : null]}>
        {label}
      </Text>
      {children}
    </View>
  );
  return (
    <View style={fill && styles.fill}>
      {onPress ? (
        <Pressable accessible={false} focusable={false} onPress={onPress}>
          {content}
        </Pressable>
      ) : (
        content
      )}
      {error ? (
        <Text role="alert" accessibilityLiveRegion="polite" style={styles.error}>
          {error}
        </Text>
      ) : null}
    </View>
  );
}

const PLACEHOLDER = '#AAAAAA';

/**
 * `invalid` sets both border colours because `borderBottomColor` beats `borderColor`. With
 * `borderColor` alone, the line of a lined field would keep its normal colour. The empty
 * `transform` in `linedCaption` undoes the shift of 3 from `caption`.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  boxed: {
    minHeight: 60,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: 4,
    backgroundColor: colors.surface,
  },
  lined: { minHeight: 68, paddingVertical: 11, gap: 5, borderBottomWidth: 1, borderBottomColor: colors.canvas },
  focused: { borderBottomColor: colors.accent },
  invalid: { borderColor: colors.overdue, borderBottomColor: colors.overdue },
  caption: { ...fonts.regular, fontSize: 12, lineHeight: 16, color: colors.muted, transform: [{ translateY: 3 }] },
  linedCaption: { lineHeight: 18, transform: [] },
  invalidCaption: { color: colors.overdue },
  value: { ...fonts.regular, fontSize: 14, lineHeight: 20, color: colors.ink },
  linedValue: { fontSize: 15, lineHeight: 22 },
  input: { minHeight: 24, padding: 0 },
  choice: { minHeight: 24, gap: 8, flexDirection: 'row', alignItems: 'center' },
  chosen: { flex: 1 },
  placeholder: { color: PLACEHOLDER },
  down: { transform: [{ rotate: '90deg' }] },
  error: { marginTop: 4, ...fonts.regular, fontSize: 12, lineHeight: 16, color: colors.overdue },
});
