/*
 * Draws the fields for the product and passes what is typed on to the `form` of the caller; it
 * keeps no state of its own. Most text fields get their props from `form.text` by way of `field`.
 * The link is different: typed or pasted, it goes through `withLink`, which can fill in the title
 * too. Problems are read from `form.field` and shown below the inputs they belong to.
 */
import type { ReactNode, Ref } from 'react';
import { StyleSheet, Text, TextInput, type TextInputInstance, type TextInputProps, View } from 'react-native';
import { isFilled } from '@/core/rules/values';
import {
  MOST_PIECES,
  type PURCHASE_FIELDS,
  type PurchaseFields,
  type PurchaseSpecs,
  withLink,
} from '@/features/procurement/request/purchaseForm';
import { Field, FieldPair, inputBox } from '@/ui/brand/formParts';
import { textStyles } from '@/ui/brand/textStyles';
import { VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors as colors, velmoraRadius } from '@/ui/brand/tokens';
import { Quantity } from '@/ui/commerce/Quantity';
import type { Form } from '@/ui/hooks/useForm';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

/**
 * The caller owns the values and the clipboard, so the form can be shown again at any time without
 * losing text.
 */
type Props = {
  form: Form<PurchaseFields>;
  /**
   * Makes the text fields read-only and stops the stepper, while their values stay in sight.
   */
  disabled: boolean;
  readClipboard(): Promise<string>;
  /** Shown above the fields. */
  children?: ReactNode;
};

/** What we should buy. */
export function ProductForm({ form, disabled, readClipboard, children }: Props) {
  // `title` and `productUrl` are needed for `withLink`, `note` for its counter. The counter and
  // `maxLength` go by UTF-16 units, so one emoji can take 2 or more of the 200.
  const { quantity, productUrl, title, note } = form.values;
  // The props that tie an input to its value. They are spread first where an input needs its own
  // handler: the link's `onChangeText` comes after them and wins, otherwise typing would bypass
  // `withLink`. The type admits only names in `PURCHASE_FIELDS`, so the quantity can't be used
  // here.
  const field = (name: (typeof PURCHASE_FIELDS)[number]) => {
    // The problem isn't a prop of `TextInput`. It is taken out here and shown by
    // `VelmoraFormError` instead.
    const { error: _error, ...input } = form.text(name);
    return { ...input, editable: !disabled };
  };
  // Replaces the link with the copied text. Unlike typing, it doesn't tell `withLink` which link
  // is there already, so copying the same product again still takes the link out of the sentence.
  // A shared text with a link and 「Cup」 gives that link and the title "Cup", but a title that is
  // already filled in stays.
  const paste = async () => {
    // Reading can fail, for example if the customer denies access. That counts as an empty
    // clipboard, so pressing the button does nothing and no rejection is left unhandled.
    const copied = await readClipboard().catch(() => '');
    // A blank text must not get through: `withLink` would return it as the new link and wipe out
    // the one in the field.
    if (isFilled(copied)) form.set(withLink(copied, title));
  };
  return (
    <View style={styles.form}>
      {children}
      <Field label="1. Product link (China marketplace URL)">
        <View style={styles.link}>
          <MaterialIcon name="link" size={20} color={colors.secondary} />
          <TextInput
            aria-label="Product link"
            autoCapitalize="none"
            autoCorrect={false}
            inputMode="url"
            placeholder="Paste product link from Taobao, 1688, JD, etc."
            placeholderTextColor={colors.muted}
            {...field('productUrl')}
            onChangeText={(typed) => form.set(withLink(typed, title, productUrl))}
            style={styles.linkInput}
          />
          <Pressable role="button" aria-label="Paste product link" onPress={() => void paste()} style={styles.paste}>
            <MaterialIcon name="content-paste" size={20} color={colors.ink} />
          </Pressable>
        </View>
        <VelmoraFormError>{form.field('productUrl').error}</VelmoraFormError>
      </Field>
      <Field label="2. Product title">
        <CompactInput label="Product title" placeholder="Enter product title" {...field('title')} />
        <VelmoraFormError>{form.field('title').error}</VelmoraFormError>
      </Field>
      <Field label="3. Product images">
        <View style={styles.reference}>
          <MaterialIcon name="image" size={24} color={colors.muted} />
          <View style={styles.grow}>
            <Text style={textStyles.strong}>Product reference</Text>
            <Text style={textStyles.muted}>Product images are confirmed from the seller link during sourcing.</Text>
          </View>
        </View>
      </Field>
      <Field label="4. Specifications">
        <View style={styles.specs}>
          {SPECS.map(([name, label, placeholder]) => (
            <View key={name} style={styles.spec}>
              <Text style={textStyles.body}>{label}</Text>
              <TextInput
                aria-label={label}
                placeholder={placeholder}
                placeholderTextColor={colors.muted}
                maxLength={200}
                {...field(name)}
                style={styles.specInput}
              />
            </View>
          ))}
        </View>
      </Field>
      <Field label="5. Quantity">
        <View style={styles.quantity}>
          <Quantity
            value={quantity}
            label="Product"
            maximum={MOST_PIECES}
            disabled={disabled}
            onChange={(pieces) => form.set({ quantity: pieces })}
          />
          <Text style={[textStyles.body, styles.unit]}>PCS</Text>
        </View>
      </Field>
      <FieldPair>
        <Field label="6. Unit price (CNY)">
          <MoneyInput label="Unit price" placeholder="Enter unit price" {...field('unitPriceCny')} />
        </Field>
        <Field label="7. Domestic shipping (CNY)">
          <MoneyInput label="Domestic shipping" placeholder="Enter shipping fee" {...field('domesticShippingCny')} />
        </Field>
      </FieldPair>
      <VelmoraFormError>{form.field('unitPriceCny').error ?? form.field('domesticShippingCny').error}</VelmoraFormError>
      <Field label="8. Customer note (optional)">
        <CompactInput
          label="Customer note"
          placeholder="Add order notes"
          multiline
          maxLength={200}
          {...field('note')}
          submitBehavior="newline"
          style={styles.note}
        />
        <Text style={[textStyles.muted, styles.counter]}>{`${note.length}/200`}</Text>
      </Field>
    </View>
  );
}

/**
 * `label` is read to screen readers and isn't shown; the visible one comes from `Field`. `ref` is
 * an ordinary prop here and reaches the `TextInput` with the rest.
 */
type InputProps = TextInputProps & { label: string; ref?: Ref<TextInputInstance> };

/**
 * The order of the props decides who wins: a caller can replace the placeholder's colour, and its
 * `style` adds to `inputBox` or overrides it.
 */
const CompactInput = ({ label, style, ...input }: InputProps) => (
  <TextInput aria-label={label} placeholderTextColor={colors.muted} {...input} style={[inputBox, style]} />
);

/**
 * Here the fixed props come after those of the caller, so an amount field always has the decimal
 * keyboard and at most 16 characters. The sign lies over the input and isn't part of the value,
 * which stays a plain amount for the check. The left padding of 28 keeps digits clear of it, and
 * `pointerEvents: 'none'` lets a tap on it reach the input.
 */
const MoneyInput = (props: InputProps) => (
  <View>
    <CompactInput {...props} inputMode="decimal" maxLength={16} style={styles.money} />
    <View style={styles.sign}>
      <Text style={textStyles.body}>¥</Text>
    </View>
  </View>
);

/**
 * From top to bottom, as these names stand in `PURCHASE_FIELDS`; moving one here means moving it
 * there. The text for the buyer has an order of its own, set in `specificationText`, so a change
 * here doesn't alter the request.
 */
const SPECS: [keyof PurchaseSpecs, label: string, placeholder: string][] = [
  ['color', 'Color', 'Please select'],
  ['size', 'Size', 'Please select'],
  ['material', 'Material', 'Please select'],
  ['style', 'Style / Model', 'Please enter'],
  ['other', 'Other details', 'Please enter'],
];

/**
 * `minWidth: 0` lets the inputs in a row shrink below the width of their text, so that a long link
 * can't push the paste button out. Growing and shrinking of `form` fills the space beside the
 * summary in two columns.
 */
const styles = StyleSheet.create({
  form: { flexShrink: 1, flexGrow: 1, gap: 16 },
  grow: { flex: 1 },
  link: {
    minHeight: 48,
    paddingLeft: 12,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: velmoraRadius.lg,
    backgroundColor: colors.surface,
  },
  linkInput: { ...textStyles.body, flex: 1, minWidth: 0, minHeight: 48, padding: 0 },
  paste: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  reference: {
    padding: 12,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: velmoraRadius.lg,
    backgroundColor: colors.surfaceMuted,
  },
  specs: { paddingHorizontal: 12, borderRadius: velmoraRadius.lg, backgroundColor: colors.surface },
  spec: {
    minHeight: 48,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: colors.border,
  },
  specInput: { ...textStyles.body, flex: 1, minWidth: 0, minHeight: 48, padding: 0, textAlign: 'right' },
  // the stepper has a line for hints below it
  quantity: { gap: 12, flexDirection: 'row' },
  unit: { paddingTop: 8 },
  money: { paddingLeft: 28 },
  sign: { position: 'absolute', left: 12, top: 0, bottom: 0, justifyContent: 'center', pointerEvents: 'none' },
  note: { minHeight: 96, paddingTop: 12, textAlignVertical: 'top' },
  counter: { textAlign: 'right' },
});
