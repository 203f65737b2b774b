/*
 * Renders one line of a customs declaration as a card and keeps no state of its own. Each input is
 * reported through `onChange` with the line's key, and the new text comes back through the props.
 * The fields show the line as it was typed, while the checks and the total work on the result of
 * `plainLine`. Whether `received` is given decides if the card offers removing, adding and the
 * parcel's quantity.
 */
import { StyleSheet, Text, View } from 'react-native';
import { amountProblem } from '@/core/rules/amountInput';
import { texts } from '@/core/rules/texts';
import {
  type CustomsDeclarationLine,
  isDeclarableValue,
  type LineField,
  lineKeyOf,
  wrongFields,
} from '@/features/shipment/customs/customsDeclaration';
import { type LineChange, plainLine, VALUE_RULE, WEIGHT_RULE } from '@/features/shipment/customs/declarationEditor';
import { DeclarationField, declaredMoney } from '@/features/shipment/customs/declarationParts';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { s } from '@/ui/shipment/styles';

/**
 * There can be a hundred lines, and each key changes one of them. So the functions are the same for all lines, and a line
 * gets only what it shows.
 */
type Props = {
  line: CustomsDeclarationLine;
  position: number;
  title: string;
  spec?: string;
  /**
   * Passed beside the line as the text to show in the field. Whether the weight is wrong is still
   * decided from the line itself, under `weightGrams`.
   */
  unitWeight: string;
  currency: string;
  /** How many pieces of the line's parcel are declared, and have arrived. Missing when the lines can only be viewed. */
  declared?: number;
  received?: number;
  /**
   * Until this is set, no field shows an error, so an unfinished line isn't marked while it is
   * first filled in.
   */
  isChecked: boolean;
  /** The field to which the page has to go. */
  wanted?: LineField;
  readOnly: boolean;
  /**
   * Governs only the button for adding. Removing and typing depend on `readOnly`.
   */
  canAdd: boolean;
  /**
   * The callbacks take the key as an argument, so the parent needs no separate closure for each
   * line.
   */
  onChange(key: string, change: LineChange): void;
  onRemove(key: string): void;
  onAdd(parcelId: string, aboveKey: string): void;
};

export function DeclarationLine({
  line,
  position,
  title,
  spec,
  unitWeight,
  currency,
  declared,
  received,
  isChecked,
  wanted,
  readOnly,
  canAdd,
  onChange,
  onRemove,
  onAdd,
}: Props) {
  const text = useTexts(lineTexts);
  const language = useLanguage();
  // A missing country becomes an empty string, so its input always has a value. A quantity of 0 is
  // shown as an empty field further down, which lets the customer clear it and type anew.
  const { name, quantity, unitValue, originCountry = '' } = line;
  const key = lineKeyOf(line);
  // Used for checking and calculating only. Putting it into the fields could rewrite an amount
  // while it is being typed.
  const plain = plainLine(line);
  const wrong = isChecked ? wrongFields(plain) : [];
  // Gives the message only if the field is among the wrong ones. For value and weight, the callers
  // pass the specific problem that `amountProblem` finds in the typed text. For an empty field, or
  // when it finds none, they pass the general message.
  const errorAt = (field: LineField, message: string | undefined) => (wrong.includes(field) ? message : undefined);
  // The total is in hundredths of the currency: a unit value of 12.50 and a quantity of 3 give
  // 12.5 × 3 × 100 = 3750. A value that can't be declared gives undefined instead of a wrong
  // total.
  const value = isDeclarableValue(plain.unitValue) ? Number(plain.unitValue) * quantity * 100 : undefined;
  // An omitted `received` hides the buttons, but 0 doesn't, because the checks compare with
  // undefined. The country is trimmed and put in capitals at each key, so "cn" is reported as
  // "CN". Adding passes this line's key as the one above the new line, along with its parcel.
  return (
    <View style={s.outlinedCard}>
      <View style={styles.head}>
        <Text role="heading" style={s.strong}>
          {`${text.item} ${String(position).padStart(2, '0')}`}
        </Text>
        <Text style={[s.muted, styles.count]}>{`${text.count} ${quantity}`}</Text>
        {received !== undefined && (
          <Pressable
            role="button"
            aria-label={text.removeLine(position)}
            disabled={readOnly}
            onPress={() => onRemove(key)}
            style={styles.button}
          >
            <Text style={s.smallBody}>{text.remove}</Text>
          </Pressable>
        )}
      </View>
      <Text style={s.body}>{title}</Text>
      {spec ? <Text style={s.muted}>{spec}</Text> : null}
      {received !== undefined && <ParcelQuantity declared={declared ?? 0} received={received} />}
      <DeclarationField
        label={text.description}
        aria-label={`${text.descriptionLabel} ${position}`}
        error={errorAt('name', text.noDescription)}
        isWanted={wanted === 'name'}
        maxLength={200}
        readOnly={readOnly}
        value={name}
        onChangeText={(typed) => onChange(key, { name: typed })}
      />
      <DeclarationField
        label={text.quantity}
        aria-label={`${text.quantityLabel} ${position}`}
        error={errorAt('quantity', text.noQuantity)}
        isWanted={wanted === 'quantity'}
        inputMode="numeric"
        maxLength={9}
        readOnly={readOnly}
        value={quantity === 0 ? '' : String(quantity)}
        onChangeText={(typed) => onChange(key, { quantity: typed })}
      />
      <View style={styles.row}>
        <DeclarationField
          label={`${text.unitValue} (${currency || '—'})`}
          aria-label={`${text.unitValue} ${position}`}
          error={errorAt('unitValue', (unitValue && amountProblem(unitValue, language, VALUE_RULE)) || text.noValue)}
          isWanted={wanted === 'unitValue'}
          inputMode="decimal"
          maxLength={17}
          readOnly={readOnly}
          value={unitValue}
          onChangeText={(typed) => onChange(key, { unitValue: typed })}
        />
        <DeclarationField
          label={text.unitWeight}
          aria-label={`${text.unitWeight} ${position}`}
          error={errorAt('weightGrams', (unitWeight && amountProblem(unitWeight, language, WEIGHT_RULE)) || text.noWeight)}
          isWanted={wanted === 'weightGrams'}
          inputMode="decimal"
          maxLength={17}
          readOnly={readOnly}
          value={unitWeight}
          onChangeText={(typed) => onChange(key, { unitWeight: typed })}
        />
      </View>
      <DeclarationField
        label={text.origin}
        aria-label={`${text.originLabel} ${position}`}
        error={errorAt('originCountry', text.noOrigin)}
        isWanted={wanted === 'originCountry'}
        placeholder={text.originExample}
        autoCapitalize="characters"
        autoCorrect={false}
        maxLength={2}
        readOnly={readOnly}
        value={originCountry}
        onChangeText={(typed) => onChange(key, { originCountry: typed.trim().toUpperCase() })}
      />
      <Text style={s.strong}>{`${text.lineValue} · ${declaredMoney(value, currency)}`}</Text>
      {received !== undefined && (
        <Pressable
          role="button"
          aria-label={text.addAfter(position)}
          disabled={!canAdd}
          onPress={() => onAdd(line.parcelId, key)}
          style={styles.button}
        >
          <Text style={s.strong}>{text.add}</Text>
        </Pressable>
      )}
    </View>
  );
}

function ParcelQuantity({ declared, received }: { declared: number; received: number }) {
  const text = useTexts(lineTexts);
  // Too many pieces are as wrong as too few: 2 declared of 3 received is an error, and so is 4 of
  // 3. The text then becomes an alert, and the polite live region has a screen reader announce the
  // new numbers without interrupting.
  const isRight = declared === received;
  return (
    <Text
      role={isRight ? undefined : 'alert'}
      accessibilityLiveRegion={isRight ? 'none' : 'polite'}
      style={isRight ? s.muted : s.error}
    >
      {text.parcelQuantity(declared, received)}
    </Text>
  );
}

/**
 * Each entry holds the English text first and the Chinese one second, so a new entry must keep
 * that order. Texts with a number in them are functions, and both languages take the same
 * arguments.
 */
export const lineTexts = texts({
  item: ['Item', '商品'],
  count: ['Qty', '数量'],
  remove: ['− Remove', '− 删除'],
  removeLine: [(position: number) => `Remove declaration line ${position}`, (position) => `删除申报行 ${position}`],
  parcelQuantity: [
    (declared: number, received: number) => `Parcel quantity: ${declared} / ${received} received`,
    (declared, received) => `包裹申报数量：${declared} / 实收 ${received}`,
  ],
  description: ['Description', '商品名称'],
  descriptionLabel: ['Item description', '商品名称'],
  noDescription: ['Enter an item description.', '请输入商品名称。'],
  quantity: ['Quantity', '申报数量'],
  quantityLabel: ['Declaration quantity', '申报数量'],
  noQuantity: ['Enter a positive whole quantity.', '请输入正整数数量。'],
  unitValue: ['Unit value', '单价'],
  noValue: ['Enter a valid value.', '请输入有效金额。'],
  unitWeight: ['Unit weight (g)', '单件重量（g）'],
  noWeight: ['Enter a valid weight.', '请输入有效重量。'],
  origin: ['Country of origin · optional', '原产国 · 选填'],
  originLabel: ['Country of origin', '原产国'],
  originExample: ['Country code, e.g. CN', '国家代码，例如 CN'],
  noOrigin: ['Enter a two-letter country code.', '请输入两位英文字母国家代码。'],
  lineValue: ['Line value', '商品申报合计'],
  add: ['+ Add declaration line', '+ 新增申报行'],
  addAfter: [(position: number) => `Add declaration line after ${position}`, (position) => `新增申报行 ${position}`],
});

/**
 * The count takes the free width of the head, which pushes the remove button to the end of the
 * row. The head can wrap when the texts are long.
 */
const styles = StyleSheet.create({
  head: { columnGap: 12, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  count: { flex: 1, minWidth: '20%' },
  row: { gap: 12, flexDirection: 'row', alignItems: 'flex-start' },
  button: { minHeight: 44, justifyContent: 'center' },
});
