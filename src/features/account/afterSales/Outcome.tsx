/*
 * Tells the customer, before the request is sent, what will be refunded and what happens to the
 * goods. The wording is put together from three independent parts: which goods are meant, where
 * they go, and how the refund follows from the price.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { AfterSaleReason } from '@/core/contracts/afterSale';
import type { RetailOrderItem } from '@/core/contracts/retail';
import { afterSaleMoney } from '@/features/account/afterSales/afterSaleParts';
import type { RequestOutcome } from '@/features/account/afterSales/newRequest';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';

type Props = RequestOutcome & { item: RetailOrderItem; currency: string | undefined; reason: AfterSaleReason };

/** Says what a request does: the backend takes back the whole item, and decides how much is refunded. */
export function Outcome({ refundMinor, isDelivered, item, currency, reason }: Props) {
  const money = (minor: number) => afterSaleMoney(minor, currency);
  // The refund is already reduced by the item's share of the coupon, so the difference is that
  // share: 4000 − 3600 = 400, shown as $4.00.
  const couponMinor = item.totalPriceMinor - refundMinor;
  const whole = item.quantity > 1 ? `The whole item (${item.quantity} pieces)` : 'This item';
  // A missing item can't be asked back whole, so this reason overrides the wording with the number
  // of pieces.
  const goods = reason === 'missing_item' ? 'What has arrived of this item' : whole;
  const toSeller = `${goods} will go back to the seller.`;
  const toUs = `${goods} must come back to us. We review your request first, and then send you a message with the address.`;
  // `isDelivered` has three states. Undefined means that the item's whereabouts are unknown, and
  // must be tested first: as a falsy value it would otherwise promise a return to the seller.
  const way = isDelivered === undefined ? `${goods} must be returned.` : isDelivered ? toUs : toSeller;
  // Without a discount, the subtraction is left out and the text just says that the price paid is
  // refunded.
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
