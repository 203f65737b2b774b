/*
 * Shows the coupons of the checkout state and hands the customer's choice to the page object.
 * Nothing is kept here: the options, the selected id and the loading and failed flags come from
 * `state.coupons`, and the next render shows whatever the page has changed there. Choosing no
 * coupon and choosing one go through the same call, `page.useCoupon`, with null or the id of the
 * option.
 */
import { ActivityIndicator, Text, View } from 'react-native';
import { writeDate } from '@/core/rules/dates';
import { texts } from '@/core/rules/texts';
import type { StepProps } from '@/features/shipment/checkout/CheckoutBody';
import { isStorageCoupon } from '@/features/shipment/review/storageCoupons';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { ShipmentButton } from '@/ui/shipment/controls';
import { ShipmentSheet } from '@/ui/shipment/ShipmentSheet';
import { s } from '@/ui/shipment/styles';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

/** All coupons of a shipment, for its freight and for its storage fee. */
export function CouponSheet({ page, state, onClose }: StepProps & { onClose(): void }) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // While `busy` is set, closing the sheet does nothing and the coupon buttons are disabled, so
  // the sheet stays up until the running action is done.
  const { busy, coupons } = state;
  // These three are independent, so a spinner or a retry button can stand above a list that is
  // still there. Without a preview, `preview?.options.length` is undefined and not 0, so the text
  // about no coupons appears only for a preview whose list is empty.
  const { preview, loading, failed } = coupons;
  return (
    <ShipmentSheet title={text.title} onClose={busy ? () => {} : onClose}>
      <ShipmentButton secondary disabled={busy || loading} onPress={() => void page.useCoupon(null)}>
        {text.none}
      </ShipmentButton>
      {loading && <ActivityIndicator color={colors.ink} />}
      {failed && <ShipmentButton onPress={() => void page.loadCoupons()}>{text.retry}</ShipmentButton>}
      {preview?.options.length === 0 && <Text style={s.muted}>{text.noCoupons}</Text>}
      {preview?.options.map((option) => {
        // The id decides only the label of the button. An option that can't be used stays visible
        // with its reason and a disabled button.
        const isChosen = option.id === preview.selectedCouponId;
        return (
          <View key={option.id} style={s.outlinedCard}>
            <Text style={s.strong}>{`${option.code} · ${option.discount} ${option.currency}`}</Text>
            <Text style={s.muted}>{isStorageCoupon(option) ? text.storage : text.freight}</Text>
            {option.expiresAt && (
              <Text
                style={s.muted}
              >{`${text.expires}: ${writeDate(option.expiresAt, 'Jul 6, 2026', language) || option.expiresAt}`}</Text>
            )}
            {!option.eligible && option.reason && <Text style={s.muted}>{option.reason}</Text>}
            <ShipmentButton disabled={busy || !option.eligible} onPress={() => void page.useCoupon(option.id)}>
              {isChosen ? text.chosen : text.apply}
            </ShipmentButton>
          </View>
        );
      })}
    </ShipmentSheet>
  );
}

const TEXTS = texts({
  title: ['Coupons', '优惠券'],
  none: ['Do not use a coupon', '不使用优惠券'],
  retry: ['Retry coupons', '重试优惠券'],
  noCoupons: ['No coupons available for this shipment.', '本次发货暂无可用优惠券。'],
  storage: ['Storage fee', '仓储费'],
  freight: ['International shipping fee', '国际运费'],
  expires: ['Expires', '有效期至'],
  chosen: ['Selected', '已选择'],
  apply: ['Apply coupon', '使用优惠券'],
});
