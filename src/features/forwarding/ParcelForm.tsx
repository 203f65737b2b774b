/*
 * Draws the fields of a pre-declaration and lets the tracking number be scanned instead of typed.
 * The values live in the form that is handed in; only the state of the scanner and its message are
 * kept here. A scan asks for permission, opens the camera and ends in take with a number or in
 * typeInstead without one. Both close the scanner and lead back to the tracking field.
 */
import { type ComponentProps, type Ref, useRef, useState } from 'react';
import { StyleSheet, Text, TextInput, type TextInputInstance, type TextInputProps, View } from 'react-native';
import { CATEGORIES, type PreAlertForm } from '@/features/forwarding/preAlert';
import { Field, FieldPair, inputBox } from '@/ui/brand/formParts';
import { textStyles } from '@/ui/brand/textStyles';
import { BarcodeCamera } from '@/platform/camera';
import { FittedText } from '@/platform/fittedText';
import { VelmoraButton, VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors as colors, velmoraRadius } from '@/ui/brand/tokens';
import { ChoiceRow } from '@/ui/ChoiceRow';
import type { Form } from '@/ui/hooks/useForm';
import { useFocused } from '@/ui/hooks/useFocused';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

type Props = {
  form: Form<PreAlertForm>;
  requestCameraPermission(): Promise<boolean>;
};

export function ParcelForm({ form, requestCameraPermission }: Props) {
  // Empty until the customer chooses. The box next to the declared value only displays the choice;
  // the row of radio buttons below makes it.
  const { category } = form.values;
  const tracking = form.text('trackingNo');
  const trackingField = useRef<TextInputInstance>(null);
  const [isScanning, setScanning] = useState(false);
  // The camera is mounted only while this is true. Otherwise an empty view of the same height
  // takes its place, so the page doesn't jump, and isScanning stays set so that the camera
  // returns.
  const isInView = useFocused();
  const [cameraMessage, setCameraMessage] = useState('');

  // The common way out when permission is refused and when the camera itself fails.
  const typeInstead = () => {
    setScanning(false);
    setCameraMessage('Camera unavailable. Enter tracking manually.');
    trackingField.current?.focus();
  };
  const scan = async () => {
    // A request that fails becomes undefined, to keep it apart from a refusal. It ends the scan
    // quietly, while false sends the customer to the keyboard.
    const isAllowed = await requestCameraPermission().catch(() => undefined);
    if (isAllowed === undefined) return;
    if (!isAllowed) return typeInstead();
    setCameraMessage('Point the camera at the carrier barcode.');
    setScanning(true);
  };
  // Replaces whatever was typed but submits nothing, so a misread code can still be corrected. The
  // other fields keep their values.
  const take = (trackingNo: string) => {
    form.set({ trackingNo });
    setCameraMessage('Tracking number scanned. Review it before submitting.');
    setScanning(false);
    trackingField.current?.focus();
  };

  return (
    <View style={styles.form}>
      <Field label="Domestic tracking number *">
        <View>
          <Input
            {...tracking}
            ref={(drawn) => {
              // This ref stands after the spread and so replaces the one from form.text. It has to
              // pass the input on to the form as well as keep it here for focusing.
              trackingField.current = drawn;
              tracking.ref(drawn);
            }}
            label="Tracking number"
            placeholder="Enter tracking number"
            autoCapitalize="characters"
            autoCorrect={false}
            style={styles.tracking}
          />
          <Pressable role="button" aria-label="Scan tracking number" onPress={() => void scan()} style={styles.scan}>
            <MaterialIcon name="qr-code-scanner" size={22} color={colors.ink} />
          </Pressable>
        </View>
        {cameraMessage !== '' && (
          <Text accessibilityLiveRegion="polite" style={textStyles.muted}>
            {cameraMessage}
          </Text>
        )}
      </Field>
      {isScanning && (
        <View style={styles.scanner}>
          {isInView ? (
            <BarcodeCamera types={BARCODES} onRead={take} onFailure={typeInstead} style={styles.camera} />
          ) : (
            <View style={styles.camera} />
          )}
          <VelmoraButton secondary onPress={() => setScanning(false)}>
            Close scanner
          </VelmoraButton>
        </View>
      )}
      <Field label="Parcel name *">
        <Input label="Parcel name" placeholder="e.g., Nike Air Force 1" maxLength={80} {...form.text('parcelName')} />
      </Field>
      <FieldPair>
        <Field label="Category *">
          <View style={[inputBox, styles.category]}>
            <FittedText style={[textStyles.body, styles.grow, !category && styles.placeholder]}>
              {category ? CATEGORIES[category] : 'Select category'}
            </FittedText>
            <MaterialIcon name="expand-more" size={18} color={colors.secondary} />
          </View>
        </Field>
        {/* the star never stands alone on a line */}
        <Field label={'Declared value (CNY)\u00A0*'}>
          <View>
            <Input
              label="Declared value CNY"
              placeholder="Enter value"
              inputMode="decimal"
              {...form.text('declaredValueCny')}
              style={styles.value}
            />
            <View style={styles.unit}>
              <Text style={textStyles.muted}>CNY</Text>
            </View>
          </View>
        </Field>
      </FieldPair>
      <VelmoraFormError>{form.field('declaredValueCny').error}</VelmoraFormError>
      <ChoiceRow
        role="radio"
        label="Category"
        wraps
        options={CATEGORIES}
        chosen={category || undefined}
        onChoose={(chosen) => form.set({ category: chosen })}
      />
      <Field label="Notes (optional)">
        <Input
          label="Note"
          placeholder="Add any notes for this package (e.g., color, size, remark)"
          multiline
          maxLength={500}
          {...form.text('note')}
          submitBehavior="newline"
          style={styles.note}
        />
      </Field>
    </View>
  );
}

/**
 * The label isn't drawn; it becomes the accessible name, by which the screen's test finds the
 * inputs.
 */
type InputProps = TextInputProps & { label: string; ref?: Ref<TextInputInstance>; error?: string };

/**
 * Takes error out, so that it doesn't reach TextInput with the other props. Those follow the
 * default placeholder colour and can override it, and the caller's style likewise wins over the
 * common box.
 */
const Input = ({ label, style, error: _error, ...input }: InputProps) => (
  <TextInput aria-label={label} placeholderTextColor={colors.muted} {...input} style={[inputBox, style]} />
);

/**
 * Typed by the camera's own props, so a format that it doesn't accept fails to compile. Outside
 * the component, the array stays the same from one render to the next.
 */
const BARCODES: ComponentProps<typeof BarcodeCamera>['types'] = ['code128', 'code39', 'ean13', 'qr'];

/**
 * The paddings on the right keep typed text clear of what lies over the input: 52 for the 48 wide
 * scan button, and 40 for the currency. The currency takes no touches, so a tap on it reaches the
 * input below.
 */
const styles = StyleSheet.create({
  form: { gap: 14 },
  grow: { flex: 1 },
  placeholder: { color: colors.muted },
  category: { gap: 4, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  tracking: { paddingRight: 52 },
  value: { paddingRight: 40 },
  scan: { position: 'absolute', right: 0, top: 0, bottom: 0, width: 48, alignItems: 'center', justifyContent: 'center' },
  unit: { position: 'absolute', right: 12, top: 0, bottom: 0, justifyContent: 'center', pointerEvents: 'none' },
  scanner: { gap: 8 },
  camera: { height: 220, overflow: 'hidden', borderRadius: velmoraRadius.xl },
  note: { minHeight: 96, paddingTop: 12, textAlignVertical: 'top' },
});
