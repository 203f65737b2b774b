/*
 * Draws the warehouse page for bought items as one list, with rules, counts and the next payment
 * above the item cards and the shipment builder and shipments below them. useFulfillment supplies
 * the state and the commands, and overviewOf derives from that state what is reserved, selected or
 * ready to ship. Presses go back to the fulfillment object, and its new state draws the page
 * again. With a shipment checkout, the selected items are handed to another page instead of
 * becoming a shipment here.
 */
import { FlashList } from '@shopify/flash-list';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mobileRepositories } from '@/backend/app/repositories';
import type { RetailFulfillmentDetail } from '@/core/contracts/retail';
import { MissingItemNotice } from '@/features/warehouse/MissingItemNotice';
import type { ItemAction } from '@/features/warehouse/retail/itemCommands';
import { Note } from '@/features/warehouse/retail/retailParts';
import { retailFulfillmentCopy } from '@/features/warehouse/retail/retailFulfillmentCopy';
import { RetailItemCard } from '@/features/warehouse/retail/RetailItemCard';
import { returnNote } from '@/features/warehouse/retail/returnNote';
import { Metrics, Rules } from '@/features/warehouse/retail/SectionHeader';
import { SectionStatus } from '@/features/warehouse/retail/SectionStatus';
import { ShipmentBuilder } from '@/features/warehouse/retail/ShipmentBuilder';
import { NextStep, ShipmentList } from '@/features/warehouse/retail/ShipmentList';
import { isOtherCurrency, overviewOf } from '@/features/warehouse/retail/shipmentSelection';
import { useFulfillment } from '@/features/warehouse/retail/useFulfillment';
import { shippingPage } from '@/features/warehouse/selection';
import { WarehouseInboundConfirmationSheet } from '@/features/warehouse/sheets/WarehouseInboundConfirmationSheet';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { useFixedFooterSpace } from '@/ui/hooks/useBottomBarSpace';
import { useParams } from '@/ui/hooks/useParams';
import { useLanguage } from '@/ui/hooks/useTexts';
import { ListCell } from '@/ui/ListCell';
import { openPage } from '@/ui/navigation/openPage';
import { warehouseColors } from '@/ui/warehouse/tokens';

/** The customer's bought items from payment to delivery, with the actions for each. */
export function RetailFulfillmentSection({ retail = mobileRepositories.retail }) {
  const language = useLanguage();
  const text = retailFulfillmentCopy[language];
  const { top } = useSafeAreaInsets();
  // This space is used in one of two places: by the list, or by the notice bar while a notice is
  // open. With 34, the list ends with a padding of 50. With a notice, the list gets 16 and the bar
  // 46.
  const bottom = useFixedFooterSpace();
  const { fulfillment, state } = useFulfillment(retail);
  // busy is compared in two ways: a card is busy if it holds the id of its item, while paying and
  // creating a shipment are blocked by any value.
  const { shipments, selection, busy, notice, intake } = state;
  const { item: wanted } = useParams('item');
  // Stays undefined until the items have loaded, and the header uses that to hold back the counts
  // and the next payment.
  const items = state.items && withFirst(state.items, wanted);
  const { reserved, eligible, selected, currency, offers, awaitingPayment, metrics } = overviewOf(state);
  // If there is a shipment checkout, the customer chooses packaging and route there.
  const hasCheckout = retail.resolveShippingParcels !== undefined;
  // Spread into both places that can show a pay button, so that they are blocked together and run
  // the same command.
  const pay = { busy: busy !== undefined, onPay: fulfillment.payFreight };

  // Both ways start from the same selection. The checkout gets the item ids in its page address,
  // while createShipment takes no arguments and works from the state of the fulfillment object.
  const ship = () => {
    if (!hasCheckout) return void fulfillment.createShipment();
    openPage(
      shippingPage(
        'retail',
        selected.map(({ item }) => item.id),
      ),
    );
  };
  // 'choose' isn't a command for the backend. It opens the intake sheet, so it is separated here
  // from the item commands.
  const act = (detail: RetailFulfillmentDetail, action: ItemAction | 'choose') => {
    if (action !== 'choose') void fulfillment.act(detail, action);
    else if (!busy) fulfillment.openIntake(detail);
  };

  // extraData is the whole state, because a change of selection or busy has to redraw rows whose
  // item data is the same. The sheet is keyed by item, so another item starts with a fresh sheet.
  // If the wanted item is missing, the header says so, and the status for an empty list is left
  // out to avoid two messages.
  return (
    <View style={styles.page}>
      <FlashList
        CellRendererComponent={ListCell}
        data={items ?? []}
        keyExtractor={({ item }) => item.id}
        extraData={state}
        renderItem={({ item: detail }) => (
          <View style={styles.row}>
            <RetailItemCard
              detail={detail}
              busy={busy === detail.item.id}
              reserved={reserved.has(detail.item.id)}
              mayShip={eligible.has(detail.item.id)}
              selected={selection.has(detail.item.id)}
              selectionDisabled={isOtherCurrency(detail, selection, currency)}
              returnNote={returnNote(detail, state.orders, language)}
              onAction={(action) => act(detail, action)}
              onToggle={() => fulfillment.toggleSelected(detail)}
            />
          </View>
        )}
        ListHeaderComponent={
          <View style={styles.block}>
            <VelmoraHeader back title={text.pageTitle} />
            <Rules />
            {items && <Metrics {...metrics} />}
            {items && awaitingPayment && <NextStep {...pay} shipment={awaitingPayment} />}
            {state.isItemMissing && <MissingItemNotice />}
          </View>
        }
        ListEmptyComponent={state.isItemMissing ? null : <SectionStatus {...state} onReload={() => void fulfillment.load()} />}
        ListFooterComponent={
          <View style={styles.block}>
            {selected.length > 0 && (
              <ShipmentBuilder
                count={selected.length}
                packaging={hasCheckout ? undefined : offers}
                chosen={state.chosenPackaging}
                busy={busy !== undefined}
                onToggle={fulfillment.togglePackaging}
                onCreate={ship}
              />
            )}
            {shipments.length > 0 && <ShipmentList {...pay} shipments={shipments} next={awaitingPayment} />}
          </View>
        }
        maintainVisibleContentPosition={STAY}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingTop: Math.max(top, 8), paddingBottom: notice ? 16 : bottom + 16, paddingHorizontal: 16 }}
      />
      {intake && (
        <WarehouseInboundConfirmationSheet
          key={intake.item.id}
          detail={intake}
          repository={retail}
          onConfirmed={fulfillment.confirmIntake}
          onClose={fulfillment.closeIntake}
          onOthers={doNothing}
        />
      )}
      {notice && (
        // fixed below the list, because the pressed button may be far from the top of the list
        <View style={[styles.notice, { paddingBottom: bottom + 12 }]}>
          <Note isAlert icon="check-circle-outline">
            {text[notice]}
          </Note>
        </View>
      )}
    </View>
  );
}

/** The page is open already. */
const doNothing = () => {};

/** The item for which the customer has come, and then all others. */
const withFirst = (items: RetailFulfillmentDetail[], id: string | undefined) => {
  // Without an id in the page address nothing matches, and the order stays as it was.
  const wanted = items.filter(({ item }) => item.id === id);
  // Items 1, 2, 3 with the wanted id 2 become 2, 1, 3. The others keep their order, and an unknown
  // id returns the same array.
  return wanted.length > 0 ? [...wanted, ...items.filter(({ item }) => item.id !== id)] : items;
};

/** Otherwise a refresh that brings new first rows would scroll the list down. */
const STAY = { disabled: true };

/**
 * The page fills the screen, and the notice follows the list in the same column, so the list gives
 * up height for it instead of lying under it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: warehouseColors.canvas },
  block: { gap: 12, paddingBottom: 12 },
  row: { paddingBottom: 12 },
  notice: { paddingTop: 12, paddingHorizontal: 16, backgroundColor: warehouseColors.surface },
});
