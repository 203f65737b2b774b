/*
 * Splits the total of an order into goods, shipping, fee and discount. The figures come from the
 * latest quote and appear only if that quote has the same total as the order. `PriceRow` lays out
 * one line of it and is exported for use elsewhere.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { PurchaseOrder, PurchasingRepository } from '@/core/contracts/purchasing';
import { decimalOf } from '@/core/rules/money';
import { texts } from '@/core/rules/texts';
import { textStyles } from '@/ui/brand/textStyles';
import { useLoad } from '@/ui/hooks/useLoad';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = { order: PurchaseOrder; repository: Partial<Pick<PurchasingRepository, 'getLatestQuote'>> };

/** What an order costs besides its items, in the words of its form. Nothing while this isn't known. */
export function PurchasePrice({ order: { id, version, total }, repository }: Props) {
  const t = useTexts(TEXTS);
  // The version is part of the key, so a changed order loads its quote anew. `null` stands for "no
  // quote", also when the repository has no such method.
  const { data: quote } = useLoad(['purchase quote', id, version], async () => (await repository.getLatestQuote?.(id)) ?? null);
  const totalMinor = total.amountMinor;
  // A quote for 4738 doesn't explain a total of 3750, so its rows would contradict the page.
  const isOlder = quote?.payableTotalMinor !== totalMinor;
  // If goods and total are both 3750, there is nothing to add.
  const hasOnlyItems = quote?.merchandiseTotalMinor === totalMinor;
  if (!quote || isOlder || hasOnlyItems) return null;
  const money = (minor: number) => `${total.currency} ${decimalOf(minor)}`;
  return (
    <View>
      <PriceRow label={t.goods} value={money(quote.merchandiseTotalMinor)} />
      <PriceRow label={t.shipping} value={money(quote.domesticFreightTotalMinor)} />
      <PriceRow label={t.fee} value={money(quote.serviceFeeTotalMinor)} />
      {quote.discountTotalMinor > 0 && <PriceRow label={t.discount} value={money(-quote.discountTotalMinor)} />}
    </View>
  );
}

/** The amount moves below a label that leaves too little room. */
export const PriceRow = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.row}>
    <Text style={textStyles.muted}>{label}</Text>
    <Text style={[textStyles.body, styles.value]}>{value}</Text>
  </View>
);

const TEXTS = texts({
  goods: ['Item subtotal', '商品小计'],
  shipping: ['Domestic shipping', '国内运费'],
  fee: ['Order service fee', '订单服务费'],
  discount: ['Discount', '优惠'],
});

/**
 * The automatic margin keeps the amount at the right, even on a line of its own.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 24,
    columnGap: 12,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
  },
  value: { marginLeft: 'auto' },
});
