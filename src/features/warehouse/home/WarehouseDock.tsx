/*
 * Draws the bar below the warehouse list: a checkbox that toggles the shown rows, the weight of
 * the selection, and the button that ships it. Rows, selected keys and the shipping flag come from
 * the store in `page`. A press only calls `page` or a callback, and the result comes back as a
 * change in that store. The notice above the bar reads the same store and turns its notice key
 * into a sentence.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { texts } from '@/core/rules/texts';
import type { WarehousePage } from '@/features/warehouse/home/warehousePage';
import type { WarehouseRecord } from '@/features/warehouse/records';
import { selectableTogether, selectedWarehouseRecords, weightText } from '@/features/warehouse/selection';
import { sheet } from '@/features/warehouse/sheets/sheetParts';
import { Choice } from '@/ui/Choice';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { WarehouseCheckbox, WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseCopy } from '@/ui/warehouse/copy';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

type Props = {
  /** The rows in the list. Rows that a search hides stay selected. */
  shown: WarehouseRecord[];
  loading: boolean;
  page: WarehousePage;
  onEstimate(selected: WarehouseRecord[]): void;
  onShip(): void;
};

/** The selection, its weight, and the button to ship it. */
export function WarehouseDock({ shown, loading, page, onEstimate, onShip }: Props) {
  const copy = useTexts(warehouseCopy);
  // Without a selector this takes the whole state, so a change to any part of it draws the dock
  // again.
  const { rows, selectedKeys, isShipping } = useStore(page.store);
  // Looks in all the rows of the page and not in `shown`, so the count, the weight and the
  // estimate cover hidden selected rows too. With 3 rows selected and a search that shows 1 of
  // them, the label still ends in "(3)".
  const selected = selectedWarehouseRecords(rows, selectedKeys);
  // Here the shown rows do count: `candidates` decides whether the checkbox can be pressed,
  // `allSelected` whether it is ticked.
  const { candidates, allSelected } = selectableTogether(rows, shown, selectedKeys);
  // Blocks the checkbox and the ship button. The estimate doesn't depend on it and can be opened
  // in the meantime.
  const isBusy = loading || isShipping;
  const isEmpty = selected.length === 0;
  const all = `${copy.all} (${selected.length})`;
  // The two reasons stay separate because they look different: an empty selection turns the button
  // and its text to the disabled colours, a busy page fades the button to half opacity.
  const canShip = !isEmpty && !isBusy;
  return (
    <>
      <Notice page={page} />
      <View style={styles.dock}>
        <Choice
          role="checkbox"
          label={all}
          chosen={allSelected}
          disabled={isBusy || candidates.length === 0}
          onPress={() => page.toggleAll(shown)}
          style={styles.all}
        >
          <WarehouseCheckbox checked={allSelected} disabled={candidates.length === 0} />
          <Text maxFontSizeMultiplier={1.3} style={sheet.text}>
            {all}
          </Text>
        </Choice>
        <Pressable role="button" onPress={() => onEstimate(selected)} style={styles.estimate}>
          <View style={styles.weight}>
            <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={sheet.strong}>
              {weightText(selected)}
            </Text>
            <WarehouseIcon name="up" />
          </View>
          <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={sheet.small}>
            {copy.estimate}
          </Text>
        </Pressable>
        <Pressable
          role="button"
          disabled={!canShip}
          onPress={onShip}
          style={[styles.ship, isBusy && styles.busy, isEmpty && styles.disabled]}
        >
          <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={[styles.shipText, isEmpty && styles.disabledText]}>
            {isShipping ? copy.checking : copy.ship}
          </Text>
        </Pressable>
      </View>
    </>
  );
}

function Notice({ page }: Pick<Props, 'page'>) {
  // For a key in both sets the text from `TEXTS` wins, because it is spread last. The hooks have
  // to run before the early return below, so that their order is the same on each draw.
  const text = { ...useTexts(warehouseCopy), ...useTexts(TEXTS) };
  const notice = useStore(page.store, (state) => state.notice);
  if (!notice) return null;
  return (
    <Text role="alert" accessibilityLiveRegion="polite" style={[sheet.text, styles.notice]}>
      {text[notice]}
    </Text>
  );
}

/**
 * The keys are the values that `notice` can take in the store, such as `confirmed` and
 * `mediaMissing`, so a renamed key has to change where the notice is set as well. Each pair is
 * English first, then Chinese. The 100 in `tooMany` is plain text in both languages and doesn't
 * follow a limit set in code.
 */
const TEXTS = texts({
  otherKind: [
    'To ship bought items and forwarded parcels in one box, select only the parcels here. Then add the items on the next page.',
    '如需将购买的商品和转运包裹合箱发货，请在此只勾选转运包裹，再到下一页勾选商品。',
  ],
  underReview: [
    'Shipping attributes await warehouse verification. Please contact support before shipping.',
    '物流属性尚待仓库核验，请联系客服完成核验后再提包。',
  ],
  unchecked: [
    'Could not check your items. Your selection is kept. Please try again.',
    '暂时无法核验商品，已保留你的选择，请重试。',
  ],
  tooMany: [
    'A shipment can contain up to 100 parcels. Deselect some and ship them separately.',
    '一个运单最多包含 100 个包裹，请取消部分选择并分批发货。',
  ],
  confirmed: ['Intake confirmed. Select the item to submit a parcel.', '已确认入库，可以勾选商品提交包裹。'],
  mediaMissing: [
    'Extra-service media could not be loaded. Available QC photos are still shown.',
    '增值服务媒体暂时无法加载，仅显示已取得的质检图片。',
  ],
});

const { accent, border, canvas, disabledControlSurface, disabledControlText, ink } = warehouseColors;

/**
 * `as const` keeps 'row' and 'center' as literal types. As plain strings they wouldn't fit the
 * style types after the spread.
 */
const row = { flexDirection: 'row', alignItems: 'center' } as const;

/**
 * `disabled` and `disabledText` only replace a colour, so they have to come after `ship` and
 * `shipText` in the style arrays.
 */
const styles = StyleSheet.create({
  notice: { paddingHorizontal: 16, paddingVertical: 10, backgroundColor: canvas },
  dock: { ...row, minHeight: 64, paddingHorizontal: 16, paddingVertical: 8, gap: 12, borderTopWidth: 1, borderTopColor: border },
  all: { ...row, minHeight: 44, gap: 8 },
  estimate: { flex: 1, minHeight: 44, alignItems: 'flex-end', justifyContent: 'center' },
  weight: { ...row, gap: 4 },
  ship: {
    minWidth: 96,
    minHeight: 44,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: accent,
  },
  busy: { opacity: 0.5 },
  disabled: { backgroundColor: disabledControlSurface },
  shipText: { ...warehouseFonts.semibold, fontSize: 16, lineHeight: 22, color: ink },
  disabledText: { color: disabledControlText },
});
