/*
 * Draws the first card of the estimate page and holds no state of its own. Values, errors and text
 * handlers come from the form object, while the two choice boxes, reset and retry only call back
 * to the page, which opens the sheets and changes the values. The volume, the country name and the
 * attribute names are worked out from the values on each render. Submitting goes through the form,
 * so its checks run before any comparison.
 */
import { type StyleProp, StyleSheet, Text, TextInput, type TextStyle, View } from 'react-native';
import { type EstimateChoices, type EstimateInput, volumeText } from '@/features/parcels/estimate/estimateInput';
import { VelmoraButton, VelmoraCard, VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors as colors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { Choice } from '@/ui/Choice';
import { useColumn } from '@/ui/Column';
import type { Form } from '@/ui/hooks/useForm';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { SwitchTrack } from '@/ui/Switch';

/**
 * Being disabled and comparing are separate, because the button is also blocked while the choices
 * aren't loaded, and its text shouldn't say that it is comparing then.
 */
type Props = {
  form: Form<EstimateInput>;
  choices: EstimateChoices;
  error?: string;
  isComparing: boolean;
  disabled: boolean;
  onCountry(): void;
  onAttributes(): void;
  onReset(): void;
  /** Present when the countries and attributes could not be loaded. */
  onRetryChoices?(): void;
};

/** What the parcel weighs and measures, and where it goes. */
export function EstimateForm({ form, choices, error, isComparing, disabled, ...actions }: Props) {
  const { destination, attributeCodes, remoteArea } = form.values;
  // The three sizes share one error line, which shows the first error in this order. If width and
  // height are both wrong, the one for the width appears, and the other follows once it is
  // corrected.
  const wrongSize = (['length', 'width', 'height'] as const).map((name) => form.field(name).error).find(Boolean);
  // so that a number isn't cut in large text
  const size = useColumn(50);
  // The values hold only the code. Until the countries are loaded, or if the code isn't among
  // them, the code itself is shown: 'US' first, then 'United States'.
  const country = choices.countries.find(({ code }) => code === destination)?.name ?? destination;
  // Turns the chosen codes into names by walking through the groups, so the names appear in the
  // order of the groups, not in the order of the presses. Codes without a loaded attribute are
  // left out, and an empty result makes the box show its prompt.
  const attributes = choices.groups
    .flatMap((group) => group.attributes)
    .filter(({ code }) => attributeCodes.includes(code))
    .map(({ name }) => name);
  // The weight has its own error line, the sizes share one, and the general error stands near the
  // buttons. The remote area switch hands the form only the field that changes.
  return (
    <VelmoraCard title="1. Tell us about your parcel">
      <View style={styles.box}>
        <Text style={styles.label}>From warehouse</Text>
        <Text style={styles.text}>Available warehouses</Text>
        <Text style={styles.label}>Matched by route</Text>
      </View>
      <ChoiceBox title="To country / region" label="To country or region" value={country} onPress={actions.onCountry} />
      <ChoiceBox
        title="Product attributes"
        label="Package category"
        value={attributes.join(', ') || 'Select applicable attributes'}
        onPress={actions.onAttributes}
      />
      <View style={[styles.box, styles.row]}>
        <Text style={[styles.label, styles.grow]}>Actual weight</Text>
        <Measure label="Actual weight" {...form.text('weight')} />
        <Text style={styles.text}>kg</Text>
      </View>
      <VelmoraFormError>{form.field('weight').error}</VelmoraFormError>
      <View style={styles.row}>
        <Text style={[styles.label, styles.grow]}>Package dimensions</Text>
        <Text style={styles.label}>cm</Text>
      </View>
      <View style={[styles.row, styles.wraps]}>
        <Measure style={size} label="Length" {...form.text('length')} />
        <Text style={styles.label}>×</Text>
        <Measure style={size} label="Width" {...form.text('width')} />
        <Text style={styles.label}>×</Text>
        <Measure style={size} label="Height" {...form.text('height')} />
      </View>
      <VelmoraFormError>{wrongSize}</VelmoraFormError>
      <Text style={styles.label}>{`= ${volumeText(form.values)} m³`}</Text>
      <Choice
        role="switch"
        label="Remote area delivery"
        chosen={remoteArea}
        onPress={() => form.set({ remoteArea: !remoteArea })}
        style={styles.row}
      >
        <Text style={[styles.text, styles.grow]}>Remote area delivery</Text>
        <SwitchTrack on={remoteArea} />
      </Choice>
      <VelmoraFormError>{error}</VelmoraFormError>
      {actions.onRetryChoices && (
        <VelmoraButton secondary onPress={actions.onRetryChoices}>
          Retry shipping choices
        </VelmoraButton>
      )}
      <View style={[styles.row, styles.wraps]}>
        <VelmoraButton secondary onPress={actions.onReset}>
          Reset
        </VelmoraButton>
        <View style={styles.main}>
          <VelmoraButton disabled={disabled} onPress={() => void form.submit()}>
            {isComparing ? 'Comparing…' : 'Compare routes'}
          </VelmoraButton>
        </View>
      </View>
    </VelmoraCard>
  );
}

/**
 * The title is what is seen and the label what is read out; the two may differ, as they do for the
 * attributes.
 */
type BoxProps = { title: string; label: string; value: string; onPress(): void };

/**
 * Opens nothing by itself. The value is passed as spoken text too, since the label replaces the
 * visible texts for a screen reader.
 */
const ChoiceBox = ({ title, label, value, onPress }: BoxProps) => (
  <Pressable role="button" aria-label={label} aria-valuetext={value} onPress={onPress} style={[styles.box, styles.row]}>
    <View style={styles.grow}>
      <Text style={styles.label}>{title}</Text>
      <Text style={styles.text}>{value}</Text>
    </View>
    <MaterialIcon name="expand-more" size={20} color={colors.secondary} />
  </Pressable>
);

/**
 * Derived from what the form's text method returns, so the props that are spread into each field
 * follow the hook when it changes.
 */
type MeasureProps = ReturnType<Form<EstimateInput>['text']> & { label: string; style?: StyleProp<TextStyle> };

/**
 * The error is taken out of the props so that it isn't passed on to the text input; the card shows
 * it below the fields. The remaining props come after the defaults and would override them, and
 * the caller's style comes last for the same reason.
 */
const Measure = ({ label, error: _error, style, ...input }: MeasureProps) => (
  <TextInput
    aria-label={label}
    placeholder={label}
    placeholderTextColor={colors.muted}
    inputMode="decimal"
    maxLength={12}
    {...input}
    style={[styles.input, style]}
  />
);

/**
 * The main button takes at least 60% of its row, so in a narrow row the two buttons wrap instead
 * of being squeezed. A minimum width of 0 lets a measure shrink below the width of its content.
 */
const styles = StyleSheet.create({
  box: { minHeight: 56, padding: 12, borderWidth: 1, borderColor: colors.borderStrong, borderRadius: velmoraRadius.lg },
  row: { minHeight: 44, gap: 8, flexDirection: 'row', alignItems: 'center' },
  grow: { flex: 1 },
  wraps: { flexWrap: 'wrap' },
  main: { flex: 1, minWidth: '60%' },
  label: { ...velmoraTypography.label, color: colors.secondary },
  text: { ...velmoraTypography.body, color: colors.ink },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 44,
    paddingHorizontal: 10,
    ...velmoraTypography.body,
    color: colors.ink,
    textAlign: 'center',
    borderRadius: velmoraRadius.lg,
    backgroundColor: colors.surfaceMuted,
  },
});
