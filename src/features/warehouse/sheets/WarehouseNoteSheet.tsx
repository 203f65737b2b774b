/*
 * Shows the purchase note of an item, taken from the row if it is there and otherwise loaded
 * through `loadNote`. Both cases pass through `Loaded`, so the note is displayed in one place.
 */
import { Text } from 'react-native';
import { texts } from '@/core/rules/texts';
import type { WarehouseRecord } from '@/features/warehouse/records';
import { Busy, Failure, SheetBody, sheet } from '@/features/warehouse/sheets/sheetParts';
import { useLoad } from '@/ui/hooks/useLoad';
import { useTexts } from '@/ui/hooks/useTexts';
import { Loaded } from '@/ui/Loaded';
import { WarehouseDetailSheet } from '@/ui/warehouse/WarehouseDetailSheet';

type Props = {
  /**
   * An empty `note` is a known answer; only undefined means that it must be loaded.
   */
  row: Pick<WarehouseRecord, 'key' | 'title' | 'note'>;
  /** Only called if the row has no `note`. */
  loadNote(): Promise<string>;
  onClose(): void;
};

/** The note that the customer wrote when they bought the item. */
export function WarehouseNoteSheet({ row, loadNote, onClose }: Props) {
  const text = useTexts(TEXTS);
  // Compares with undefined instead of testing for truth, because '' would otherwise cause a
  // needless request.
  const isKnown = row.note !== undefined;
  // The hook must run on each render, so a known note switches the request off through `enabled`.
  const loaded = useLoad(['warehouse note', row.key], loadNote, { enabled: !isKnown, clearOnReload: true });
  // A known note is laid over the load state as its data, with `failed` cleared. A note that is
  // empty or only spaces is trimmed to '' and gives way to the text for no note.
  return (
    <WarehouseDetailSheet title={text.title} actionLabel={text.done} closeLabel={text.close} onClose={onClose}>
      <SheetBody>
        <Text style={sheet.small}>{row.title}</Text>
        <Loaded
          of={isKnown ? { ...loaded, data: row.note, failed: false } : loaded}
          loading={<Busy label={text.loading} />}
          failure={<Failure message={text.failed} onRetry={loaded.retry} />}
        >
          {(note) => <Text style={sheet.text}>{note?.trim() || text.none}</Text>}
        </Loaded>
      </SheetBody>
    </WarehouseDetailSheet>
  );
}

const TEXTS = texts({
  title: ['Order Note', '订单备注'],
  done: ['Done', '完成'],
  close: ['Close order note', '关闭订单备注'],
  loading: ['Loading order note', '正在加载备注'],
  failed: ['Order note could not be loaded. Try again.', '备注加载失败，请重试。'],
  none: [
    'No purchase note was provided for this item. Add shipping instructions when creating your shipment.',
    '该商品没有采购备注。发货要求可在创建运单时填写。',
  ],
});
