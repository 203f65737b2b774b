/*
 * Connects one warehouse row to the checkout. The card subscribes to the store for its selected
 * and disabled flags, loads the note of a retail row once the row has settled, and turns taps into
 * a toggle or a detail to show. What a tap on the services opens depends on the kind of row and on
 * whether the step is editable.
 */
import { View } from 'react-native';
import { useStore } from 'zustand';
import { texts } from '@/core/rules/texts';
import { isLocked, selectedParcels, type ShipmentCheckoutState } from '@/features/shipment/checkout/checkoutState';
import type { ShipmentCheckout } from '@/features/shipment/checkout/shipmentCheckout';
import { WarehouseHomeCard } from '@/features/warehouse/home/WarehouseHomeCard';
import { useRowLoad } from '@/features/warehouse/home/useRowLoad';
import type { WarehouseRecord } from '@/features/warehouse/records';
import { useFastScroll } from '@/ui/hooks/useFastScroll';
import { useSettled } from '@/ui/hooks/useSettled';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = {
  page: ShipmentCheckout;
  row: WarehouseRecord;
  /** Only the first step changes the selection. */
  isEditable: boolean;
  measurementCaption?: string;
};

/** An item of the shipment. It reads the selection itself, so that selecting one redraws only the cards. */
export function CheckoutCard({ page, row: listed, isEditable, measurementCaption }: Props) {
  const text = useTexts(TEXTS);
  const { store, show, media } = page;
  const isSettled = useSettled(listed.key, { startsSettled: true, waits: useFastScroll() });
  // Only retail rows load a note here, and not before the row has settled, so rows that pass by in
  // a fast scroll don't each start a load.
  const enabled = isSettled && listed.retail !== undefined;
  const note = useRowLoad('shipment row note', listed.key, () => media.noteOf(listed), { revision: 0, enabled });
  // The loaded note replaces the listed one in a copy, so the record in the list stays unchanged.
  // The callbacks below pass this copy on.
  const row = { ...listed, note: note.data };
  // The selector returns a boolean, so a change to the set redraws this card only if its own
  // answer flips.
  const selected = useStore(store, ({ selectedIds }) => selectedIds.has(row.id));
  // The first selection can disable cards of other warehouses, and removing the last one enables
  // them again.
  const disabled = useStore(store, (state) => !isEditable || isLocked(state) || isElsewhere(state, row));

  // The order matters: a retail row shows its own services even where the selection can be edited.
  // A selectable parcel opens the choice, and what is left gets a read-only text.
  function showServices() {
    if (row.retail) return show({ detail: { of: 'services', row } });
    if (isEditable && row.selectable && row.parcel) return void page.chooseServicesFor(row.parcel);
    // This reads the store at the moment of the tap, without a subscription. The codes go one per
    // line; an empty list joins to '', which || replaces with the text for no services.
    const body = store.getState().choice.serviceCodes.join('\n') || text.noServices;
    show({ detail: { of: 'info', title: text.services, body } });
  }

  return (
    <View style={{ paddingHorizontal: 16 }}>
      <WarehouseHomeCard
        row={row}
        nowIso={page.sources.nowIso}
        selected={selected}
        disabled={disabled}
        revision={0}
        isSettled={isSettled}
        measurementCaption={measurementCaption}
        loadPhotos={media.photosOf}
        onToggle={() => page.toggle(row.id)}
        onDetails={() => show({ detail: { of: 'item', row } })}
        onStorage={() => show({ detail: { of: 'storage', row } })}
        onPreview={(images, index) => show({ detail: { of: 'photos', images, index } })}
        onNote={() => show({ detail: row.retail ? { of: 'purchaseNote', row } : { of: 'note', parcelId: row.id } })}
        onServices={showServices}
      />
    </View>
  );
}

/** One shipment leaves from one warehouse. */
function isElsewhere(state: ShipmentCheckoutState, { id, parcel }: WarehouseRecord): boolean {
  // A selected row must stay enabled, or it couldn't be deselected. With nothing selected, any
  // warehouse may start the shipment.
  if (state.selectedIds.has(id) || state.selectedIds.size === 0) return false;
  // The first parcel can stand for all, since this check keeps the selection to one warehouse.
  // With a parcel from "A" selected, a row from "B" is disabled, and so is a row without a parcel.
  return selectedParcels(state)[0]?.warehouseId !== parcel?.warehouseId;
}

const TEXTS = texts({
  services: ['Selected services', '已选服务'],
  noServices: ['No optional services selected.', '未选择额外服务。'],
});
