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
  const { data: quote } = useLoad(['purchase quote', id, version], async () => (await repository.getLatestQuote?.(id)) ?? null);
  // an older quote explains another total
  const isWhole = quote?.merchandiseTotalMinor === total.amountMinor;
  if (quote?.payableTotalMinor !== total.amountMinor || isWhole) return null;
  const rows = [
    [t.goods, quote.merchandiseTotalMinor],
    [t.shipping, quote.domesticFreightTotalMinor],
    [t.fee, quote.serviceFeeTotalMinor],
    [t.discount, -quote.discountTotalMinor],
  ] as const;
  return (
    <View>
      {rows.map(
        ([label, minor]) =>
          (minor !== 0 || label !== t.discount) && (
            <View key={label} style={styles.row}>
              <Text style={[textStyles.muted, styles.label]}>{label}</Text>
              <Text style={textStyles.muted}>{`${total.currency} ${decimalOf(minor)}`}</Text>
            </View>
          ),
      )}
    </View>
  );
}

const TEXTS = texts({
  goods: ['Item subtotal', '商品小计'],
  shipping: ['Domestic shipping', '国内运费'],
  fee: ['Order service fee', '订单服务费'],
  discount: ['Discount', '优惠'],
});

const styles = StyleSheet.create({
  label: { flexShrink: 1 },
  row: { minHeight: 24, gap: 12, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
