/*
 * Draws at most one detail at a time, picked by the `of` field of `state.detail`. Other parts of
 * the checkout open one by calling `page.show` with a `detail`, and closing sets it back to
 * undefined. The remaining fields of `detail` depend on `of`, so each case reads only its own.
 * Changes made in a detail, such as a note, a packaging or a route, go to the page object and come
 * back through `state`.
 */
import { Text } from 'react-native';
import { texts } from '@/core/rules/texts';
import type { StepProps } from '@/features/shipment/checkout/CheckoutBody';
import { isLocked, selectedParcels } from '@/features/shipment/checkout/checkoutState';
import { ShipmentPackagingDetail } from '@/features/shipment/packaging/ShipmentPackagingDetail';
import { ShipmentRouteDetail } from '@/features/shipment/routes/ShipmentRouteDetail';
import { WarehouseItemDetail } from '@/features/warehouse/detail/WarehouseItemDetail';
import { WarehousePackageEstimateSheet } from '@/features/warehouse/estimate/WarehousePackageEstimateSheet';
import { loadNote } from '@/features/warehouse/media';
import { asBought } from '@/features/warehouse/records';
import { WarehouseServiceSheet } from '@/features/warehouse/services/WarehouseServiceSheet';
import { WarehouseNoteSheet } from '@/features/warehouse/sheets/WarehouseNoteSheet';
import { WarehouseStorageSheet } from '@/features/warehouse/sheets/WarehouseStorageSheet';
import { useTexts } from '@/ui/hooks/useTexts';
import { MediaViewer } from '@/ui/media/MediaViewer';
import { ShipmentButton, ShipmentField } from '@/ui/shipment/controls';
import { ShipmentSheet } from '@/ui/shipment/ShipmentSheet';
import { s } from '@/ui/shipment/styles';

/** What explains one thing: an item, a packaging, a route. It can lie over another sheet. */
export function DetailSheets({ page, state }: StepProps) {
  const text = useTexts(TEXTS);
  const { detail, routeId, choice, selectedIds, itemNotes } = state;
  // Names only `detail`, so closing asks for no change of the step or of the sheet beneath.
  const close = () => page.show({ detail: undefined });
  const locked = isLocked(state);
  const { retail } = page.sources;
  // Without a detail, the optional chaining gives undefined, which the first case turns into
  // drawing nothing.
  switch (detail?.of) {
    case undefined:
      return null;
    case 'item':
      return <WarehouseItemDetail row={asBought(detail.row)} loadPhotos={page.media.photosOf} onClose={close} />;
    case 'services':
      return <WarehouseServiceSheet row={asBought(detail.row)} loadPhotos={page.media.photosOf} onClose={close} />;
    case 'purchaseNote': {
      const row = asBought(detail.row);
      return <WarehouseNoteSheet row={row} loadNote={() => loadNote(row, retail)} onClose={close} />;
    }
    case 'storage': {
      const row = asBought(detail.row);
      // Asks for the item when the storage sheet calls it, and passes on only its `storage` part.
      // It is handed over only for a row with `retail`, since the request goes to the retail
      // source.
      const loadStorage = async () => (await retail.getFulfillmentItem(row.id)).storage;
      // The selection is looked up with the id of the row in `detail`, whereas the storage request
      // uses the id of the row that `asBought` returns.
      return (
        <WarehouseStorageSheet
          row={row}
          nowIso={page.sources.nowIso}
          quantitySelected={selectedIds.has(detail.row.id)}
          loadStorage={row.retail && loadStorage}
          onClose={close}
        />
      );
    }
    // Every change of the text goes to `page.setItemNote` at once, under the parcel's id, so the
    // save button only has to close the sheet. An item without a note starts with an empty field,
    // and a locked checkout can show the note but not edit it.
    case 'note':
      return (
        <ShipmentSheet title={text.note} onClose={close} footer={<ShipmentButton onPress={close}>{text.save}</ShipmentButton>}>
          <ShipmentField
            label={text.noteLabel}
            multiline
            maxLength={1000}
            readOnly={locked}
            value={itemNotes.get(detail.parcelId) ?? ''}
            onChangeText={(note) => page.setItemNote(detail.parcelId, note)}
          />
          <Text style={s.muted}>{text.noteExplanation}</Text>
        </ShipmentSheet>
      );
    // Serves callers that have just a title and a text, such as the review step. An empty body is
    // replaced by a sentence saying that there are no further details.
    case 'info':
      return (
        <ShipmentSheet title={detail.title} onClose={close}>
          <Text style={s.body}>{detail.body || text.nothing}</Text>
        </ShipmentSheet>
      );
    case 'estimate':
      return (
        <WarehousePackageEstimateSheet
          selection={selectedParcels(state).map(({ id }) => id)}
          loadEstimate={page.estimatePackage}
          onClose={close}
        />
      );
    case 'packaging':
      return (
        <ShipmentPackagingDetail
          detail={detail.detail}
          readOnly={locked}
          onConfirm={(isChosen) => page.choosePackaging(detail.detail, isChosen)}
          onClose={close}
        />
      );
    case 'route': {
      // The key on the detail below makes React mount it anew for a different route, so state that
      // it holds for one route can't carry over to the next.
      const { route } = detail;
      return (
        <ShipmentRouteDetail
          key={route.routeId}
          route={route}
          selected={route.routeId === routeId}
          packagingType={choice.packagingType}
          readOnly={locked}
          onConfirm={(isChosen) => {
            // Confirming counts only for an eligible route, and deselecting only for the route
            // that is chosen now. With route A chosen, opening B and confirming it as not selected
            // therefore leaves A in place.
            if (isChosen && route.eligible) page.chooseRoute(route.quote);
            else if (!isChosen && route.routeId === routeId) page.dropRoute();
          }}
          onClose={close}
        />
      );
    }
    // The position lives in `state.detail`: moving to another image stores a copy of the detail
    // with the new index, and the viewer gets that index back on the next render.
    case 'photos':
      return (
        <MediaViewer
          images={detail.images}
          index={detail.index}
          onIndex={(index) => page.show({ detail: { ...detail, index } })}
          onClose={close}
        />
      );
  }
}

const TEXTS = texts({
  note: ['Item note', '商品备注'],
  noteLabel: ['Note for this item', '该商品的备注'],
  noteExplanation: [
    'Saved with this shipment when you confirm. Existing purchase order notes remain on the purchase order.',
    '随本次运单确认时提交，原采购订单备注可在订单详情查看。',
  ],
  save: ['Save note', '保存备注'],
  nothing: ['No additional details were published for this option.', '此选项暂无更多已发布说明。'],
});
