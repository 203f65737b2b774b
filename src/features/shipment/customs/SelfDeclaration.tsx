import { StyleSheet, Text, View } from 'react-native';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { texts } from '@/core/rules/texts';
import { addressCountryName } from '@/features/addresses/countries';
import { type CustomsDeclarationLine, lineKeyOf } from '@/features/shipment/customs/customsDeclaration';
import {
  addLine,
  changeLine,
  declaredTotal,
  type Editor,
  type ItemDetails,
  MOST_LINES,
  removeLine,
} from '@/features/shipment/customs/declarationEditor';
import { DeclarationLine, lineTexts } from '@/features/shipment/customs/DeclarationLine';
import { DeclarationTotal } from '@/features/shipment/customs/declarationParts';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { s } from '@/ui/shipment/styles';

type Props = {
  editor: Editor;
  parcels: readonly WarehouseItem[];
  details: ItemDetails;
  destination: string;
  routeName: string;
  hasRoute: boolean;
  /** Shows what is wrong with each field. */
  isChecked: boolean;
  readOnly: boolean;
  disabled: boolean;
  onEdit(change: (editor: Editor) => Editor): void;
  onSaveDraft(): void;
};

/** The lines that the customer declares. The lines of a parcel must add up to what the warehouse has received. */
export function SelfDeclaration({ editor, parcels, details, readOnly, disabled, onEdit, ...props }: Props) {
  const text = useTexts(TEXTS);
  const { add } = useTexts(lineTexts);
  const language = useLanguage();
  const { items, currency } = editor.declaration;
  const parcelOf = new Map(parcels.map((parcel) => [parcel.id, parcel]));
  const titleOf = ({ parcelId, name }: CustomsDeclarationLine) =>
    details.get(parcelId)?.title || parcelOf.get(parcelId)?.label || name;
  const lines = [...items].sort((a, b) => titleOf(a).localeCompare(titleOf(b)));
  const undeclared = readOnly ? [] : parcels.filter(({ id }) => !items.some(({ parcelId }) => parcelId === id));
  const canAdd = !readOnly && !disabled && items.length < MOST_LINES;
  return (
    <View style={styles.page}>
      <View style={s.summary}>
        <Text style={s.strong}>{props.destination ? addressCountryName(props.destination, language) : text.noDestination}</Text>
        {props.routeName ? <Text style={s.muted}>{props.routeName}</Text> : null}
      </View>
      <Text style={s.body}>{props.hasRoute ? text.explanation(currency) : text.routeFirst}</Text>
      {lines.map((line, index) => {
        const parcel = parcelOf.get(line.parcelId);
        const key = lineKeyOf(line);
        return (
          <DeclarationLine
            key={key}
            line={line}
            position={index + 1}
            title={titleOf(line)}
            spec={details.get(line.parcelId)?.spec}
            unitWeight={editor.unitWeights.get(key) ?? ''}
            currency={currency}
            parcel={readOnly ? undefined : parcel}
            allLines={items}
            isChecked={props.isChecked}
            readOnly={readOnly || disabled}
            canAdd={canAdd}
            onChange={(change) => onEdit((now) => changeLine(now, key, change))}
            onRemove={() => onEdit((now) => removeLine(now, key))}
            onAdd={() => parcel && onEdit((now) => addLine(now, parcel, key, details.get(parcel.id)))}
          />
        );
      })}
      {undeclared.map((parcel) => (
        <View key={parcel.id} style={s.outlinedCard}>
          <Text style={s.strong}>{details.get(parcel.id)?.title || parcel.label}</Text>
          <Text role="alert" style={s.error}>
            {text.missing(parcel.qc.receivedQuantity)}
          </Text>
          <Pressable
            role="button"
            aria-label={text.addFor(parcel.label)}
            aria-disabled={!canAdd}
            disabled={!canAdd}
            onPress={() => onEdit((now) => addLine(now, parcel, undefined, details.get(parcel.id)))}
            style={styles.link}
          >
            <Text style={s.strong}>{add}</Text>
          </Pressable>
        </View>
      ))}
      <DeclarationTotal minor={declaredTotal(items)} currency={currency} />
      {!readOnly && (
        <Pressable
          role="button"
          aria-label={text.saveDraft}
          aria-disabled={disabled}
          disabled={disabled}
          onPress={props.onSaveDraft}
          style={styles.link}
        >
          <Text style={s.strong}>{text.saveDraft}</Text>
        </Pressable>
      )}
    </View>
  );
}

const TEXTS = texts({
  noDestination: ['Destination not selected', '尚未选择目的地'],
  explanation: [
    (currency: string) =>
      `Review the description, quantity, unit value and unit weight. Values are in ${currency}. You can add or remove lines; each parcel’s total quantity must match its received inventory.`,
    (currency) =>
      `请核对申报品名、数量、单价和单件重量，金额以 ${currency} 填写。可增删申报行，每个包裹各行数量合计须与实收数量一致。`,
  ],
  routeFirst: ['Choose a route first to set the declaration currency.', '请先选择线路以确定申报币种。'],
  missing: [
    (count: number) => `Add declaration lines for ${count} received items.`,
    (count) => `请补充 ${count} 件实收商品的申报信息。`,
  ],
  addFor: [(label: string) => `Add declaration for ${label}`, (label) => `补充申报 ${label}`],
  saveDraft: ['Save Draft', '保存草稿'],
});

const styles = StyleSheet.create({
  page: { padding: 16, gap: 16 },
  link: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
