/*
 * Draws the form in which customers declare the goods themselves, and keeps no state of its own.
 * Everything shown is worked out from `editor` and the parcels on each render, and every change
 * goes back through `onEdit` as a function that turns the current editor into the next. The lines
 * come first, in shown order, followed by a card for each parcel that has no line yet, the total
 * and the draft button. The parent decides when faults are marked and which one the customer is
 * led to.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { texts } from '@/core/rules/texts';
import { addressCountryName } from '@/features/addresses/countries';
import { declaredQuantities, lineKeyOf } from '@/features/shipment/customs/customsDeclaration';
import {
  addLine,
  changeLine,
  declaredTotal,
  type Editor,
  type ItemDetails,
  type LineChange,
  MOST_LINES,
  removeLine,
} from '@/features/shipment/customs/declarationEditor';
import { DeclarationLine, lineTexts } from '@/features/shipment/customs/DeclarationLine';
import { DeclarationTotal } from '@/features/shipment/customs/declarationParts';
import { type DeclarationFault, inShownOrder } from '@/features/shipment/customs/shownLines';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { Revealed } from '@/ui/shipment/FieldScroll';
import { s } from '@/ui/shipment/styles';

type Props = {
  editor: Editor;
  parcels: readonly WarehouseItem[];
  details: ItemDetails;
  /** The order of the parcels on the page. */
  places: ReadonlyMap<string, number>;
  destination: string;
  routeName: string;
  /**
   * Without a route there is no currency to name, so the form then asks for a route in place of
   * the explanation.
   */
  hasRoute: boolean;
  /** Shows what is wrong with each field. */
  isChecked: boolean;
  /** Where the customer has to go on. */
  wanted?: DeclarationFault;
  /**
   * Hides the draft button and the cards of parcels without lines, and withholds the received
   * quantities from the lines.
   */
  readOnly: boolean;
  /**
   * Keeps the buttons on the page but makes them inert, which suits the time while a save is
   * running.
   */
  disabled: boolean;
  /**
   * Takes a function and not a finished editor, so that two edits made before the next render
   * build on each other.
   */
  onEdit(change: (editor: Editor) => Editor): void;
  onSaveDraft(): void;
};

/** The lines that the customer declares. The lines of a parcel must add up to what the warehouse has received. */
export function SelfDeclaration({
  editor,
  parcels,
  details,
  places,
  destination,
  routeName,
  hasRoute,
  isChecked,
  wanted,
  readOnly,
  disabled,
  onEdit,
  onSaveDraft,
}: Props) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  const { items, currency } = editor.declaration;
  // A lookup can miss: a line whose parcel is not in `parcels` is still drawn, with its own name
  // as the last choice for a title and no received quantity.
  const parcelOf = new Map(parcels.map((parcel) => [parcel.id, parcel]));
  // A parcel gets an entry as soon as it has a line, even one with quantity 0. The `has` test
  // below therefore asks whether there are lines, not whether pieces are declared.
  const declared = declaredQuantities(items);
  // The limit counts the lines of all parcels together, so reaching it on one parcel stops adding
  // for the others too.
  const canAdd = !readOnly && !disabled && items.length < MOST_LINES;
  const change = (key: string, typed: LineChange) => onEdit((now) => changeLine(now, key, typed));
  const remove = (key: string) => onEdit((now) => removeLine(now, key));
  // A line's own button can pass the key of the line it belongs to; the card of a parcel without
  // lines passes none. An unknown parcel changes nothing.
  const add = (parcelId: string, aboveKey?: string) => {
    const parcel = parcelOf.get(parcelId);
    if (parcel) onEdit((now) => addLine(now, parcel, aboveKey, details.get(parcelId)));
  };
  return (
    <View style={styles.page}>
      <View style={s.summary}>
        <Text style={s.strong}>{destination ? addressCountryName(destination, language) : text.noDestination}</Text>
        {routeName ? <Text style={s.muted}>{routeName}</Text> : null}
      </View>
      <Text style={s.body}>{hasRoute ? text.explanation(currency) : text.routeFirst}</Text>
      {inShownOrder(items, places).map((line, index) => {
        // `inShownOrder` sets the sequence, so `position` counts from 1 down the page and need not
        // match the place in `items`.
        const { parcelId, name } = line;
        const parcel = parcelOf.get(parcelId);
        // The same key finds the typed weight in `unitWeights` and matches the fault in `wanted`.
        // It stays with the line when others are added or removed, which an index would not.
        const key = lineKeyOf(line);
        return (
          <DeclarationLine
            key={key}
            line={line}
            position={index + 1}
            title={details.get(parcelId)?.title || parcel?.label || name}
            spec={details.get(parcelId)?.spec}
            unitWeight={editor.unitWeights.get(key) ?? ''}
            currency={currency}
            declared={declared.get(parcelId)}
            received={readOnly ? undefined : parcel?.qc.receivedQuantity}
            isChecked={isChecked}
            wanted={wanted?.key === key ? wanted.field : undefined}
            readOnly={readOnly || disabled}
            canAdd={canAdd}
            onChange={change}
            onRemove={remove}
            onAdd={add}
          />
        );
      })}
      {!readOnly &&
        parcels.map(({ id, label, qc }) =>
          declared.has(id) ? null : (
            <ForgottenParcel
              key={id}
              title={details.get(id)?.title || label}
              label={label}
              received={qc.receivedQuantity}
              isWanted={wanted?.key === id}
              canAdd={canAdd}
              onAdd={() => add(id)}
            />
          ),
        )}
      <DeclarationTotal minor={declaredTotal(items)} currency={currency} />
      {!readOnly && (
        <Pressable role="button" aria-label={text.saveDraft} disabled={disabled} onPress={onSaveDraft} style={styles.link}>
          <Text style={s.strong}>{text.saveDraft}</Text>
        </Pressable>
      )}
    </View>
  );
}

type ForgottenProps = {
  title: string;
  label: string;
  received: number;
  /**
   * True when the fault carries this parcel's id, since a parcel without lines has no line key to
   * point to.
   */
  isWanted: boolean;
  /**
   * False during a save or at the line limit; the card itself isn't drawn when the form is
   * read-only.
   */
  canAdd: boolean;
  onAdd(): void;
};

/** A parcel without lines. */
function ForgottenParcel({ title, label, received, isWanted, canAdd, onAdd }: ForgottenProps) {
  const text = useTexts(TEXTS);
  const shared = useTexts(lineTexts);
  return (
    <Revealed when={isWanted}>
      <View style={s.outlinedCard}>
        <Text style={s.strong}>{title}</Text>
        <Text role="alert" style={s.error}>
          {text.missing(received)}
        </Text>
        <Pressable role="button" aria-label={text.addFor(label)} disabled={!canAdd} onPress={onAdd} style={styles.link}>
          <Text style={s.strong}>{shared.add}</Text>
        </Pressable>
      </View>
    </Revealed>
  );
}

/**
 * Each entry gives the English wording first and the Chinese second. Both must take the same
 * values where the entry is a function.
 */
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
