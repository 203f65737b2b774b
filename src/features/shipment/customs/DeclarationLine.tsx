import { StyleSheet, Text, View } from 'react-native';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { texts } from '@/core/rules/texts';
import { type CustomsDeclarationLine, isDeclarableValue } from '@/features/shipment/customs/customsDeclaration';
import { type changeLine, declaredQuantity } from '@/features/shipment/customs/declarationEditor';
import { DeclarationField, declaredMoney } from '@/features/shipment/customs/declarationParts';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { s } from '@/ui/shipment/styles';

type Props = {
  line: CustomsDeclarationLine;
  position: number;
  title: string;
  spec?: string;
  unitWeight: string;
  currency: string;
  /** Missing when the declaration can only be viewed. */
  parcel?: WarehouseItem;
  allLines: readonly CustomsDeclarationLine[];
  isChecked: boolean;
  readOnly: boolean;
  canAdd: boolean;
  onChange(change: Parameters<typeof changeLine>[2]): void;
  onRemove(): void;
  onAdd(): void;
};

export function DeclarationLine({ line, position, title, spec, unitWeight, currency, parcel, ...props }: Props) {
  const text = useTexts(lineTexts);
  const { isChecked, readOnly, canAdd, onChange } = props;
  const { name, quantity, unitValue, weightGrams, originCountry = '' } = line;
  const errorIf = (isWrong: boolean, message: string) => (isChecked && isWrong ? message : undefined);
  const isWeighed = Number.isInteger(weightGrams) && weightGrams > 0 && weightGrams <= 2_147_483_647;
  return (
    <View style={s.outlinedCard}>
      <View style={styles.head}>
        <Text role="heading" style={s.strong}>
          {`${text.item} ${String(position).padStart(2, '0')}`}
        </Text>
        <Text style={[s.muted, s.grow]}>{`${text.count} ${quantity}`}</Text>
        {parcel && (
          <Pressable
            role="button"
            aria-label={text.removeLine(position)}
            aria-disabled={readOnly}
            disabled={readOnly}
            onPress={props.onRemove}
            style={styles.button}
          >
            <Text style={s.smallBody}>{text.remove}</Text>
          </Pressable>
        )}
      </View>
      <Text style={s.body}>{title}</Text>
      {spec ? <Text style={s.muted}>{spec}</Text> : null}
      {parcel && <ParcelQuantity parcel={parcel} allLines={props.allLines} />}
      <DeclarationField
        label={text.description}
        aria-label={`${text.descriptionLabel} ${position}`}
        error={errorIf(name.trim() === '', text.noDescription)}
        maxLength={200}
        readOnly={readOnly}
        value={name}
        onChangeText={(typed) => onChange({ name: typed })}
      />
      <DeclarationField
        label={text.quantity}
        aria-label={`${text.quantityLabel} ${position}`}
        error={errorIf(quantity < 1, text.noQuantity)}
        inputMode="numeric"
        maxLength={9}
        readOnly={readOnly}
        value={quantity === 0 ? '' : String(quantity)}
        onChangeText={(typed) => onChange({ quantity: typed })}
      />
      <View style={styles.row}>
        <DeclarationField
          label={`${text.unitValue} (${currency || '—'})`}
          aria-label={`${text.unitValue} ${position}`}
          error={errorIf(!isDeclarableValue(unitValue), text.noValue)}
          inputMode="decimal"
          maxLength={17}
          readOnly={readOnly}
          value={unitValue}
          onChangeText={(typed) => onChange({ unitValue: typed })}
        />
        <DeclarationField
          label={text.unitWeight}
          aria-label={`${text.unitWeight} ${position}`}
          error={errorIf(!isWeighed, text.noWeight)}
          inputMode="decimal"
          maxLength={17}
          readOnly={readOnly}
          value={unitWeight}
          onChangeText={(typed) => onChange({ unitWeight: typed })}
        />
      </View>
      <DeclarationField
        label={text.origin}
        aria-label={`${text.originLabel} ${position}`}
        error={errorIf(!/^([A-Z]{2})?$/.test(originCountry), text.noOrigin)}
        placeholder={text.originExample}
        autoCapitalize="characters"
        autoCorrect={false}
        maxLength={2}
        readOnly={readOnly}
        value={originCountry}
        onChangeText={(typed) => onChange({ originCountry: typed.trim().toUpperCase() })}
      />
      <Text style={s.strong}>
        {`${text.lineValue} · ${declaredMoney(isDeclarableValue(unitValue) ? Number(unitValue) * quantity * 100 : undefined, currency)}`}
      </Text>
      {parcel && (
        <Pressable
          role="button"
          aria-label={text.addAfter(position)}
          aria-disabled={!canAdd}
          disabled={!canAdd}
          onPress={props.onAdd}
          style={styles.button}
        >
          <Text style={s.strong}>{text.add}</Text>
        </Pressable>
      )}
    </View>
  );
}

function ParcelQuantity({ parcel, allLines }: { parcel: WarehouseItem; allLines: Props['allLines'] }) {
  const text = useTexts(lineTexts);
  const declared = declaredQuantity(allLines, parcel.id);
  const { receivedQuantity: received } = parcel.qc;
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

const styles = StyleSheet.create({
  head: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  row: { gap: 12, flexDirection: 'row', alignItems: 'flex-start' },
  button: { minHeight: 44, justifyContent: 'center' },
});
