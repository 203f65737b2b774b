/*
 * Provides the row that previews the customer's packing note and the page on which it is written
 * or read. Neither keeps the note: it comes in as a prop, and the page reports each change through
 * `onChange`. The caller therefore has to store the text and pass it back, and it decides when the
 * page is open.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { ReviewRow } from '@/features/shipment/review/ShipmentReviewDetails';
import { useTexts } from '@/ui/hooks/useTexts';
import { ShipmentButton } from '@/ui/shipment/controls';
import { ShipmentFormTextInput } from '@/ui/shipment/FieldScroll';
import { ShipmentFormPage } from '@/ui/shipment/ShipmentFormPage';
import { formInput, s } from '@/ui/shipment/styles';

/**
 * Used for the input's limit and for the counter below it, so the two cannot drift apart.
 */
const LONGEST_NOTE = 1000;

/** The customer's note about the whole parcel. */
export function ShipmentPackingInstructions({ text: note, onView }: { text?: string; onView(): void }) {
  const text = useTexts(TEXTS);
  return (
    <View style={s.section}>
      <ReviewRow label={text.view} title={text.title} subtitle={note || text.none} onPress={onView} />
    </View>
  );
}

/**
 * `value` controls the input, so a caller that ignores `onChange` would see the typed text
 * disappear again.
 */
type PageProps = { value: string; readOnly?: boolean; onClose(): void; onChange(text: string): void };

/** The page on which the customer writes the note, or reads it after the shipment was created. Every key counts at once. */
export function ShipmentPackingInstructionsPage({ value, readOnly = false, onClose, onChange }: PageProps) {
  const text = useTexts(TEXTS);
  // The back button and the footer button both call `onClose`. "Save instructions" passes no text
  // along, since `onChange` has already delivered it, and going back does not undo anything.
  // Read-only mode blocks typing and changes the button to "Done"; the counter and the notice
  // stay.
  return (
    <ShipmentFormPage
      title={text.pageTitle}
      backLabel={text.close}
      headerDivider={false}
      onBack={onClose}
      footer={<ShipmentButton onPress={onClose}>{readOnly ? text.done : text.save}</ShipmentButton>}
    >
      <View style={styles.body}>
        <Text role="heading" style={s.title}>
          {text.heading}
        </Text>
        <Text style={s.body}>{text.explanation}</Text>
        <Text style={s.strong}>{text.label}</Text>
        <ShipmentFormTextInput
          aria-label={text.label}
          multiline
          maxLength={LONGEST_NOTE}
          readOnly={readOnly}
          value={value}
          onChangeText={onChange}
          style={[formInput, styles.input]}
        />
        <Text style={s.muted}>{`${value.length} / ${LONGEST_NOTE}`}</Text>
        <Text style={s.muted}>{text.notice}</Text>
      </View>
    </ShipmentFormPage>
  );
}

/**
 * `notice` sets the limits of a note: it neither orders a paid service nor allows packaging or
 * labels to be removed.
 */
const TEXTS = texts({
  view: ['View packing instructions', '查看打包说明'],
  title: ['Packing Instructions', '打包说明'],
  none: ['No packing instructions', '未填写打包说明'],
  pageTitle: ['Packing Instructions', '整箱打包说明'],
  close: ['Close packing instructions', '关闭打包说明'],
  heading: ['For the whole parcel', '适用于整个包裹'],
  explanation: [
    'Optional. Tell the warehouse how to arrange this shipment. Item notes and Extra Service selections stay separate.',
    '选填。说明本次整箱包裹的打包要求；商品备注和增值服务选择单独保留。',
  ],
  label: ['Instructions', '打包说明'],
  notice: [
    'Instructions do not add paid services or authorize removal of packaging or labels.',
    '打包说明不会自动添加付费服务，也不授权移除包装或标签。',
  ],
  save: ['Save instructions', '保存说明'],
  done: ['Done', '完成'],
});

/**
 * The input starts 192 high to invite several lines. On Android, `textAlignVertical` is needed to
 * make the text begin at the top of that space.
 */
const styles = StyleSheet.create({
  body: { padding: 16, gap: 12 },
  input: { minHeight: 192, textAlignVertical: 'top' },
});
