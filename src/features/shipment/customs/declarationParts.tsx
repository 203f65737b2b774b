/*
 * Draws the pieces that a declaration form is put together from: a labelled input with its error,
 * a plain fact, and the total. Values, errors and the wish for focus all come in as props. Amounts
 * go through declaredMoney, which puts a dash where no sum can be shown.
 */
import { StyleSheet, Text, type TextInputProps, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { FittedText } from '@/platform/fittedText';
import { useTexts } from '@/ui/hooks/useTexts';
import { shipmentMoney } from '@/ui/shipment/money';
import { ShipmentFormTextInput, useFocusWhen } from '@/ui/shipment/FieldScroll';
import { formInput, s } from '@/ui/shipment/styles';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

/**
 * The checks run before shipmentMoney, so it gets a finite number and a currency that isn't empty.
 * Zero passes them and is shown as an amount, not as a dash.
 */
export const declaredMoney = (minor: number | undefined, currency: string | undefined): string =>
  minor === undefined || !Number.isFinite(minor) || !currency ? '—' : shipmentMoney(minor, currency);

type FieldProps = TextInputProps & {
  label: string;
  error?: string;
  /** Moves the focus here as soon as this is set. */
  isWanted?: boolean;
};

export function DeclarationField({ label, error, isWanted = false, style, ...input }: FieldProps) {
  const field = useFocusWhen(isWanted);
  // The caller's input props come after aria-label and can replace it. The error border is last in
  // the style list, so it wins over the caller's style.
  return (
    <View style={styles.field}>
      <Text style={s.muted}>{label}</Text>
      <ShipmentFormTextInput
        ref={field}
        aria-label={label}
        {...input}
        style={[formInput, style, error ? styles.invalid : null]}
      />
      {error && (
        <Text role="alert" accessibilityLiveRegion="polite" style={s.error}>
          {error}
        </Text>
      )}
    </View>
  );
}

export const DeclarationFact = ({ label, value }: { label: string; value: string }) => (
  <View style={s.compactFact}>
    <Text style={s.muted}>{label}</Text>
    <Text style={s.smallBody}>{value}</Text>
  </View>
);

/** The declared value of the whole shipment. */
export function DeclarationTotal({ minor, currency }: { minor?: number; currency?: string }) {
  const text = useTexts(TEXTS);
  // The currency has a dash of its own, so the heading stays whole when no currency is known.
  return (
    <View style={styles.total}>
      <Text style={s.strong}>{`${text.total} · ${currency || '—'}`}</Text>
      <FittedText style={styles.amount}>{declaredMoney(minor, currency)}</FittedText>
      <Text style={s.muted}>{text.noCharge}</Text>
    </View>
  );
}

const TEXTS = texts({
  total: ['Declared total', '申报总值'],
  noCharge: ['Declaration value is not an additional charge.', '申报价值不会额外收费。'],
});

const styles = StyleSheet.create({
  field: { flex: 1, gap: 4 },
  invalid: { borderColor: colors.overdue },
  total: { paddingVertical: 16, gap: 4, borderTopWidth: 1, borderTopColor: colors.border },
  amount: { ...fonts.semibold, fontSize: 24, lineHeight: 32, color: colors.ink },
});
