/*
 * Frames the whole checkout: a header with the title of the step, the progress bar, the body of
 * the step, the dock, and the layers above them. One hook supplies `page`, which acts, and
 * `state`, which is drawn, and both are handed to every part, so the parts talk to each other only
 * through them. The body and the dock wait until the data is there, whereas the sheets, the
 * details and the message dialog are mounted from the start and decide by `state` what to show.
 */
import { ActivityIndicator, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { texts } from '@/core/rules/texts';
import { CheckoutBody } from '@/features/shipment/checkout/CheckoutBody';
import { CheckoutDock } from '@/features/shipment/checkout/CheckoutDock';
import { CheckoutSheets } from '@/features/shipment/checkout/CheckoutSheets';
import { DetailSheets } from '@/features/shipment/checkout/DetailSheets';
import { type CheckoutProps, useShipmentCheckout } from '@/features/shipment/checkout/useShipmentCheckout';
import { parseWarehouseSelection } from '@/features/warehouse/selection';
import { FittedText } from '@/platform/fittedText';
import { oneLineTitle } from '@/ui/brand/tokens';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import { useParams } from '@/ui/hooks/useParams';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { ShipmentButton } from '@/ui/shipment/controls';
import { ShipmentErrorDialog, ShipmentErrorProvider } from '@/ui/shipment/ShipmentErrorDialog';
import { ShipmentProgress } from '@/ui/shipment/ShipmentProgress';
import { s } from '@/ui/shipment/styles';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

/** The path "/consolidations/new": `items` has the ids of parcels, or of order items with `source` "retail". */
export function NewShipmentScreen() {
  // Anything other than "retail", including no `source` at all, means that the ids are those of
  // parcels.
  const { source, items } = useParams('source', 'items');
  return (
    <ShipmentCheckoutScreen
      source={source === 'retail' ? 'retail' : 'parcel'}
      initialSelectedIds={parseWarehouseSelection(items)}
    />
  );
}

type Props = CheckoutProps & {
  /** Shown after the weight and size of an item. */
  measurementCaption?: string;
};

/** Turns things in the warehouse into one parcel, in five steps. */
export const ShipmentCheckoutScreen = (props: Props) => (
  <ShipmentErrorProvider>
    <Checkout {...props} />
  </ShipmentErrorProvider>
);

/**
 * Separate from the exported component so that it runs inside `ShipmentErrorProvider`, together
 * with the error dialogs that it and its steps draw.
 */
function Checkout({ measurementCaption, ...props }: Props) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  const { top } = useSafeAreaInsets();
  // The caption is taken out of the props first, since it only concerns drawing and the hook
  // doesn't get it.
  const { page, state } = useShipmentCheckout(props);
  const { step, loading, restoring, loadFailed, busy } = state;
  // A single layer that is always open, so going back by other means ends up in the same
  // `page.back` as the arrow in the header.
  useBackLayers([{ open: true, close: page.back }]);
  // All three must be clear. If not, the retry button appears only for a failure with no load
  // running; during a new attempt the spinner takes its place, even if the flag of the failure is
  // still set.
  const isReady = !loading && !restoring && !loadFailed;
  // on small phones, the keyboard, the field and the dock don't fit together
  const isTyping = useKeyboardSpace() > 0 && !state.sheet && !state.detail;
  // The safe area is only padded at the top here. The empty view at the end of the header is as
  // wide as the back button, which keeps the title centred between them.
  return (
    <View style={[s.screen, { paddingTop: top }]}>
      <View style={s.header}>
        <Pressable role="button" aria-label={text.back} disabled={busy} onPress={page.back} style={s.iconButton}>
          <MaterialIcon name="arrow-back-ios-new" size={20} color={colors.ink} />
        </Pressable>
        <FittedText role="heading" accessibilityLiveRegion="polite" {...oneLineTitle} style={s.headerTitle}>
          {text.titles[step]}
        </FittedText>
        <View style={s.iconButton} />
      </View>
      <ShipmentProgress labels={text.steps} current={step} />
      {isReady && <CheckoutBody page={page} state={state} measurementCaption={measurementCaption} />}
      {!isReady && (
        <View style={s.center}>
          {loadFailed && !loading ? (
            <ShipmentButton onPress={() => void page.load()}>{text.retry}</ShipmentButton>
          ) : (
            <>
              <ActivityIndicator color={colors.ink} />
              <Text style={s.body}>{text.loading}</Text>
            </>
          )}
        </View>
      )}
      {isReady && !isTyping && <CheckoutDock page={page} state={state} />}
      <CheckoutSheets page={page} state={state} measurementCaption={measurementCaption} />
      <DetailSheets page={page} state={state} />
      <ShipmentErrorDialog message={state.message?.[language]} onClose={page.closeMessage} />
    </View>
  );
}

/**
 * `titles` and `steps` are both indexed by the number of the step, counted from 0, so step 2 is
 * "Shipping Providers" in the header and "Carrier" in the progress bar. Both lists need the same
 * order and length in each language, and a change of the order also affects code that jumps to a
 * step by its number, as the insurance step does.
 */
const TEXTS = texts({
  back: ['Back', '返回'],
  titles: [
    ['Select Items', 'Packaging & Protection', 'Shipping Providers', 'Insurance', 'Review Shipment'],
    ['选择商品', '包装与保护', '运输线路', '运输保险', '确认运单'],
  ],
  steps: [
    ['Select items', 'Packaging', 'Carrier', 'Insurance', 'Payment'],
    ['选货', '包装', '承运商', '保险', '付款'],
  ],
  loading: ['Loading shipment…', '正在加载发货信息…'],
  retry: ['Retry', '重试'],
});
