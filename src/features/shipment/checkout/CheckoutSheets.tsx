/*
 * Turns the sheet name in the checkout state into the sheet that is drawn. Only one can be open,
 * since the state holds a single name; closing sets it to undefined, and one sheet leads to
 * another by setting a new name. A locked checkout can still open packaging and instructions, but
 * read-only, while the address sheet isn't drawn at all. Prices come from the draft, the chosen
 * route or a reference quote, depending on how far the checkout has come.
 */
import { Text, View } from 'react-native';
import { isUnpaidShipment } from '@/core/rules/orderPayments';
import { texts } from '@/core/rules/texts';
import { ShipmentAddressSheet } from '@/features/addresses/ShipmentAddressSheet';
import { isRoutePending, packagingCharge, referenceQuote, shipmentTotal } from '@/features/shipment/checkout/charges';
import type { StepProps } from '@/features/shipment/checkout/CheckoutBody';
import { CheckoutBreakdown } from '@/features/shipment/checkout/CheckoutBreakdown';
import { chosenQuote, draftQuoteOf, isLocked, selectedRows } from '@/features/shipment/checkout/checkoutState';
import { CouponSheet } from '@/features/shipment/checkout/CouponSheet';
import { CustomsSheet } from '@/features/shipment/checkout/CustomsSheet';
import { ItemList } from '@/features/shipment/checkout/ItemList';
import { ShipmentPackaging } from '@/features/shipment/packaging/ShipmentPackaging';
import { ShipmentBreakdownFooter } from '@/features/shipment/review/ShipmentBreakdownFooter';
import { ShipmentPackingInstructionsPage } from '@/features/shipment/review/ShipmentPackingInstructions';
import { appliedStorageCoupon } from '@/features/shipment/review/storageCoupons';
import { ShipmentStorageCoupons } from '@/features/shipment/review/ShipmentStorageCoupons';
import { useTexts } from '@/ui/hooks/useTexts';
import { leaveTo, openPage } from '@/ui/navigation/openPage';
import { ShipmentButton } from '@/ui/shipment/controls';
import { ShipmentSheet } from '@/ui/shipment/ShipmentSheet';
import { s } from '@/ui/shipment/styles';

type Props = StepProps & { measurementCaption?: string };

/** The sheet that is open above the steps. */
export function CheckoutSheets(props: Props) {
  const { page, state } = props;
  const close = () => page.show({ sheet: undefined });
  const locked = isLocked(state);
  switch (state.sheet) {
    case undefined:
      return null;
    case 'address':
      // The address can't change once the checkout is locked, so nothing is drawn even if the
      // state still names this sheet.
      if (locked) return null;
      // Selecting passes just the id. Saving also passes the new list of addresses, because the
      // saved one may not be in the state yet. The tax number is required only if the chosen quote
      // says so.
      return (
        <ShipmentAddressSheet
          addresses={state.addresses}
          selectedId={state.addressId}
          repository={page.sources.account}
          requireTaxNo={chosenQuote(state)?.tax?.requireTaxNo}
          defaultCountryCode={state.lastCountry}
          onSelect={({ id }) => page.chooseAddress(id)}
          onSaved={(addresses, id) => page.chooseAddress(id, addresses)}
          onClose={close}
        />
      );
    case 'packaging':
      return <PackagingSheet {...props} onClose={close} />;
    case 'customs':
      return <CustomsSheet {...props} onClose={close} />;
    case 'instructions':
      // Once locked, the text comes from the draft's snapshot and not from the editable state, so
      // the customer reads what was stored with the shipment. A draft without instructions gives
      // an empty text.
      return (
        <ShipmentPackingInstructionsPage
          value={locked ? (state.draft?.customerSnapshot?.packingInstructions ?? '') : state.instructions}
          readOnly={locked}
          onClose={close}
          onChange={page.setInstructions}
        />
      );
    case 'items':
      return <ItemsSheet {...props} onClose={close} />;
    case 'breakdown':
      return <BreakdownSheet {...props} onClose={close} />;
    case 'coupons':
      return <CouponSheet {...props} onClose={close} />;
    case 'storageCoupons':
      return <StorageCouponSheet {...props} onClose={close} />;
    case 'cancel':
      return <CancelSheet {...props} onClose={close} />;
    case 'exit':
      return <ExitSheet {...props} onClose={close} />;
  }
}

/**
 * Each sheet gets the same close function, so none has to know how the state records an open
 * sheet.
 */
type SheetProps = Props & { onClose(): void };

function PackagingSheet({ page, state, onClose }: SheetProps) {
  const text = useTexts(TEXTS);
  // The sheet can be opened while locked, and then only for reading. The quote is undefined until
  // a route is chosen.
  return (
    <ShipmentSheet title={text.packaging} onClose={onClose}>
      <ShipmentPackaging
        readOnly={isLocked(state)}
        routes={state.routes}
        quote={chosenQuote(state)}
        offers={state.offers}
        choice={state.choice}
        onChange={page.choose}
        onDetails={(detail) => page.show({ detail: { of: 'packaging', detail } })}
      />
    </ShipmentSheet>
  );
}

function ItemsSheet({ page, state, measurementCaption, onClose }: SheetProps) {
  const text = useTexts(TEXTS);
  // The sheet's own scrolling is off because the item list scrolls by itself, as it does in the
  // first two steps. It lists the selected rows and doesn't ask for editing.
  return (
    <ShipmentSheet title={text.items} onClose={onClose} scroll={false}>
      <ItemList page={page} rows={selectedRows(state)} measurementCaption={measurementCaption} />
    </ShipmentSheet>
  );
}

function BreakdownSheet({ page, state, onClose }: SheetProps) {
  const text = useTexts(TEXTS);
  const pendingRoute = isRoutePending(state);
  // These are the price saved with the draft, the one of the chosen route, and a reference for the
  // time before a route is settled. Each may be missing.
  const [stored, quote, reference] = [draftQuoteOf(state), chosenQuote(state), referenceQuote(state)];
  const packaging = packagingCharge(state);
  // While the route is pending, only the packaging counts as an amount to show. Afterwards the
  // shipment total is used, with packaging as the fallback.
  const total = pendingRoute ? packaging : (shipmentTotal(state) ?? packaging);
  // The first match wins, and each result holds the props to spread into the breakdown. A quote
  // without a currency is skipped. With no draft, a pending route and a reference in USD, this
  // gives the reference with pendingRoute true; if nothing matches, the sheet asks for a route
  // instead.
  const shown =
    (stored?.currency && { quote: stored, final: true }) ||
    (pendingRoute && reference?.currency && { quote: reference, pendingRoute }) ||
    (quote?.currency && { quote }) ||
    undefined;
  // The footer takes the currency of the total, or of the reference when there is no total.
  return (
    <ShipmentSheet
      title={text.breakdown}
      height={pendingRoute ? 0.88 : 0.8}
      hideCloseButton
      headerMinHeight={52}
      bodyGap={12}
      onClose={onClose}
      footer={
        <ShipmentBreakdownFooter
          amountMinor={total?.amountMinor}
          currency={total?.currency ?? reference?.currency}
          pendingRoute={pendingRoute}
          onClose={onClose}
        />
      }
    >
      {shown ? (
        <CheckoutBreakdown page={page} state={state} {...shown} variant="sheet" />
      ) : (
        <Text style={s.body}>{text.noCharges}</Text>
      )}
    </ShipmentSheet>
  );
}

function StorageCouponSheet({ page, state, onClose }: SheetProps) {
  const { preview, loading, failed } = state.coupons;
  const quote = draftQuoteOf(state);
  const confirm = async (couponId: string | null) => {
    // choosing none must not remove a coupon for the freight
    const isChange = couponId !== (preview ? appliedStorageCoupon(preview) : null);
    // A change is left to the page, and its answer goes back to the coupon sheet, which isn't
    // closed here. If no storage coupon is applied and none is picked, null equals null, so no
    // request is made and a freight coupon stays.
    if (isChange) return page.useCoupon(couponId);
    // Nothing has to be sent, so the sheet closes at once and reports success.
    onClose();
    return true;
  };
  // The currency comes from the first source that has one: the draft's quote, the coupon preview,
  // the chosen quote, then USD. The storage fee is undefined without a draft quote, which is not
  // the same as a fee of zero.
  return (
    <ShipmentStorageCoupons
      preview={preview}
      storageFeeMinor={quote?.storageTotalMinor}
      currency={quote?.currency ?? preview?.currency ?? chosenQuote(state)?.currency ?? 'USD'}
      loading={loading}
      loadError={failed}
      busy={state.busy}
      onClose={onClose}
      onRetry={() => void page.loadCoupons()}
      onConfirm={confirm}
    />
  );
}

function CancelSheet({ page, state: { busy }, onClose }: SheetProps) {
  const text = useTexts(TEXTS);
  // While the cancellation runs, closing does nothing and the button is disabled, so the customer
  // can neither leave the sheet nor send a second request from it.
  return (
    <ShipmentSheet
      title={text.cancelTitle}
      onClose={busy ? () => {} : onClose}
      footer={
        <ShipmentButton disabled={busy} onPress={() => void page.cancelDraft()}>
          {text.cancel}
        </ShipmentButton>
      }
    >
      <Text style={s.body}>{text.cancelBody}</Text>
    </ShipmentSheet>
  );
}

function ExitSheet({ page, state: { draft, busy }, onClose }: SheetProps) {
  const text = useTexts(TEXTS);
  // The id is passed in from the button, which is drawn only when there is a draft.
  const showDetails = (id: string) => {
    // a sheet would cover the other page
    onClose();
    openPage({ pathname: '/parcels/[id]', params: { id } });
  };
  // Without a draft this is undefined, which hides the cancel button just as a paid shipment does.
  const isUnpaid = draft && isUnpaidShipment(draft);
  // Without a draft, only the explanation and the way to the shipments remain. Cancelling needs a
  // page that allows it and an unpaid draft, and it opens the cancel sheet for a confirmation
  // instead of acting at once.
  return (
    <ShipmentSheet
      title={text.exitTitle}
      onClose={onClose}
      footer={<ShipmentButton onPress={() => leaveTo('/parcels')}>{text.shipments}</ShipmentButton>}
    >
      <Text style={s.body}>{text.exitBody}</Text>
      {draft && (
        <View style={{ gap: 12 }}>
          <Text style={s.strong}>{draft.consolidationNo}</Text>
          <ShipmentButton secondary disabled={busy} onPress={() => showDetails(draft.id)}>
            {text.details}
          </ShipmentButton>
          {page.canCancel && isUnpaid && (
            <ShipmentButton secondary disabled={busy} onPress={() => page.show({ sheet: 'cancel' })}>
              {text.cancelAndEdit}
            </ShipmentButton>
          )}
        </View>
      )}
    </ShipmentSheet>
  );
}

/**
 * The sheets above share these pairs of English and Chinese. The coupon sheets and the address
 * sheet take no title from here.
 */
const TEXTS = texts({
  packaging: ['Packaging & protection', '包装与保护'],
  items: ['Items & services', '商品与服务'],
  breakdown: ['Shipment Breakdown', '运单费用明细'],
  noCharges: ['Choose a route to see shipment charges.', '选择线路后查看费用。'],
  cancelTitle: ['Cancel this shipment?', '取消当前运单？'],
  cancelBody: [
    'The unpaid shipment will be cancelled and its items released. You can then change the address, packaging or route and create a new shipment.',
    '未付款运单将取消并释放商品，随后可修改地址、包装或线路并重新创建运单。',
  ],
  cancel: ['Cancel and release items', '取消并释放商品'],
  exitTitle: ['Leave shipment checkout?', '离开发货流程？'],
  exitBody: [
    'An order may already reserve your items. Find it in your shipments to continue payment or cancel. No payment is submitted by leaving this page.',
    '运单可能已占用所选商品，可在运单列表继续付款或取消。离开此页不会自动付款。',
  ],
  details: ['Shipment details', '运单详情'],
  cancelAndEdit: ['Cancel shipment and edit', '取消运单并重新编辑'],
  shipments: ['View my shipments', '查看我的运单'],
});
