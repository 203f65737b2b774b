/*
 * Lists what the warehouse declares, with one card for each item and a total, and lets nothing be
 * edited. The rows come from the current parcels and their purchase details or, when read-only,
 * from the lines kept in the declaration. Both sources are brought into the same `Row` shape and
 * sorted by name, so the drawing code doesn't need to know which one was used. The total appears
 * only when it can be trusted to cover every row in one currency.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { texts } from '@/core/rules/texts';
import type { Editor, ItemDetails } from '@/features/shipment/customs/declarationEditor';
import { DeclarationFact, DeclarationTotal, declaredMoney } from '@/features/shipment/customs/declarationParts';
import { useTexts } from '@/ui/hooks/useTexts';
import { s } from '@/ui/shipment/styles';

type Props = { editor: Editor; parcels: readonly WarehouseItem[]; details: ItemDetails; readOnly: boolean };

/**
 * `weightGrams` covers the whole quantity, while `unitMinor` is the price of one piece in minor
 * units. The card divides the weight: 1000 g for 3 pieces gives "333.333 g", 500 g for 2 gives
 * "250 g", and quantity 0 gives a dash.
 */
type Row = { key: string; name: string; quantity: number; weightGrams: number; unitMinor?: number; currency?: string };

/** What the warehouse declares: its own descriptions and the prices that were paid. */
export function SystemDeclaration({ editor, parcels, details, readOnly }: Props) {
  const text = useTexts(TEXTS);
  const rows = readOnly ? capturedRows(editor) : parcelRows(parcels, details);
  // The first row sets the currency that the others are compared with; an empty list has none.
  const currency = rows[0]?.currency;
  // The length is tested separately because `every` is true for an empty list. A missing price
  // counts as 0 and so fails the test.
  const isComplete = rows.length > 0 && rows.every((row) => row.currency === currency && (row.unitMinor ?? 0) > 0);
  // Two pieces at 1250 and one at 300 make 2800. Missing prices add 0 and currencies aren't told
  // apart here, so the sum may be shown only when `isComplete` holds.
  const total = rows.reduce((sum, { unitMinor = 0, quantity }) => sum + unitMinor * quantity, 0);
  return (
    <View style={styles.page}>
      <Text style={s.body}>{readOnly ? text.captured : text.explanation}</Text>
      {rows.map(({ key, name, quantity, weightGrams, unitMinor, currency: own }) => (
        <View key={key} style={s.outlinedCard}>
          <Text style={s.strong}>{name}</Text>
          <DeclarationFact label={text.quantity} value={String(quantity)} />
          <DeclarationFact label={text.unitValue} value={declaredMoney(unitMinor, own)} />
          <DeclarationFact
            label={text.unitWeight}
            value={quantity > 0 ? `${Number((weightGrams / quantity).toFixed(3))} g` : '—'}
          />
          <DeclarationFact
            label={text.value}
            value={declaredMoney(unitMinor === undefined ? undefined : unitMinor * quantity, own)}
          />
        </View>
      ))}
      <DeclarationTotal minor={isComplete ? total : undefined} currency={currency} />
      {!isComplete && <Text style={s.muted}>{readOnly ? text.capturedUnknown : text.unknown}</Text>}
    </View>
  );
}

const parcelRows = (parcels: readonly WarehouseItem[], details: ItemDetails): Row[] =>
  inOrder(
    parcels.map(({ id, label, qc, weightGrams }) => {
      // A parcel without details still gets a row, with its label as the name and no price, which
      // then keeps the total hidden.
      const { title, spec, unitValueMinor, currency } = details.get(id) ?? {};
      // Empty parts are dropped before joining: "Cup" and "Blue" give "Cup · Blue", and "Cup"
      // alone gets no separator.
      const name = [title || label, spec].filter(Boolean).join(' · ');
      return { key: id, name, quantity: qc.receivedQuantity, weightGrams, unitMinor: unitValueMinor, currency };
    }),
  );

/**
 * All rows share the declaration's one currency. The value is text in major units, so "12.50"
 * becomes 1250.
 */
const capturedRows = ({ declaration: { items, currency } }: Editor): Row[] =>
  inOrder(
    items.map(({ lineId = '', name, quantity, weightGrams, unitValue }) => ({
      key: lineId,
      name,
      quantity,
      weightGrams,
      unitMinor: Number(unitValue) * 100,
      currency,
    })),
  );

/**
 * `sort` works in place, which is harmless here because both callers pass a new array made by
 * `map`.
 */
const inOrder = (rows: Row[]) => rows.sort((a, b) => a.name.localeCompare(b.name));

const TEXTS = texts({
  explanation: [
    'Velmora uses your warehouse item descriptions, quantities and purchase values. These details update with your shipment. Choose Self declaration to enter your own details.',
    'Velmora 使用仓库商品名称、数量和购买价值，并随本次运单更新。选择自助申报可填写自己的申报资料。',
  ],
  captured: [
    'These item details were captured with this shipment. Contact support to view the filed declaration.',
    '以下商品资料已随本运单保存。如需查看已提交的报关资料，请联系客服。',
  ],
  quantity: ['Quantity', '数量'],
  unitValue: ['Unit value', '单价'],
  unitWeight: ['Unit weight', '单件重量'],
  value: ['Declared value', '申报价值'],
  unknown: [
    'Purchase values are unavailable or use different currencies. The warehouse must verify the declaration before dispatch.',
    '购买价值缺失或币种不同，仓库需在发货前核实申报资料。',
  ],
  capturedUnknown: [
    'This shipment records System declaration. Its verified item values are unavailable here; contact support to view the filed declaration.',
    '本运单已记录系统申报，当前无法读取已核实的商品申报价值，请联系客服查看已申报资料。',
  ],
});

const styles = StyleSheet.create({ page: { padding: 16, gap: 12 } });
