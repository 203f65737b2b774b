import { StyleSheet, Text, View } from 'react-native';
import type { AfterSaleReason } from '@/core/contracts/afterSale';
import type { RetailOrder, RetailOrderItem } from '@/core/contracts/retail';
import { paidRetailItemValueMinor } from '@/core/rules/refunds';
import { afterSaleMoney } from '@/features/account/afterSales/afterSaleParts';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';

type Props = { order: RetailOrder; item: RetailOrderItem; reason: AfterSaleReason; isDelivered: boolean };

/** Says what a request does: the backend takes back the whole item, and decides how much is refunded. */
export function Outcome({ order, item, reason, isDelivered }: Props) {
  const refundMinor = paidRetailItemValueMinor(order, item.id);
  const money = (minor: number) => afterSaleMoney(minor, order.currency);
  const couponMinor = item.totalPriceMinor - refundMinor;
  const whole = item.quantity > 1 ? `The whole item (${item.quantity} pieces)` : 'This item';
  const goods = reason === 'missing_item' ? 'What has arrived of this item' : whole;
  const way = isDelivered
    ? `${goods} must come back to us. We review your request first, and then send you a message with the address.`
    : `${goods} will go back to the seller.`;
  const price =
    couponMinor > 0 ? `${money(item.totalPriceMinor)} less ${money(couponMinor)} from your coupon` : 'what you paid for it';
  return (
    <View style={styles.box}>
      <Text style={styles.refund}>{`Refund: ${money(refundMinor)}`}</Text>
      <Text style={styles.words}>{`${way} The refund goes to your wallet: ${price}. Service fees are not refunded.`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { padding: 12, gap: 4, borderRadius: velmoraRadius.lg, backgroundColor: velmoraColors.infoSoft },
  refund: { ...velmoraTypography.body, fontWeight: '800', color: velmoraColors.ink },
  words: { ...velmoraTypography.body, color: velmoraColors.ink },
});
