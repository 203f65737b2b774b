/*
 * Shows the delivery facts of one product: a chip saying who pays the domestic shipping, the
 * arrival at the warehouse, and notes on the estimate and the fee. The facts themselves are worked
 * out by deliveryPresentation from the delivery data, the language and the current time; this
 * component only arranges them and chooses the fixed texts.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ProductDelivery } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { deliveryPresentation } from '@/features/catalog/product/deliveryPresentation';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useClock } from '@/ui/hooks/useClock';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

/** The dates change at midnight in China, also while the page is open. */
const RENEWED_EVERY = 30_000;

/** Who pays the shipping to the warehouse, and when the product arrives there. */
export function DeliveryFacts({ delivery }: { delivery?: ProductDelivery }) {
  // TEXTS and styles are constants further down. That works because they are read when the
  // component renders, after the whole module has run.
  const text = useTexts(TEXTS);
  // Each new time renders the component again and so recomputes the arrival. Without it, a page
  // left open past midnight would keep showing yesterday's dates.
  const now = useClock(true, RENEWED_EVERY);
  // The delivery may be undefined and is passed on as it is, so deliveryPresentation has to supply
  // a label and an arrival for that case too.
  const { seller, sellerLabel, estimated, arrival, feeIncluded } = deliveryPresentation(delivery, useLanguage(), now);
  return (
    <View testID="delivery-facts" style={styles.facts}>
      <View style={styles.row}>
        <Text style={styles.label}>{text.shipping}</Text>
        <Text style={[styles.chip, seller === 'COVERED' && styles.covered]}>{sellerLabel}</Text>
      </View>
      <View style={styles.row}>
        <Text style={styles.label}>{text.arrives}</Text>
        <Text style={styles.arrival}>{arrival}</Text>
      </View>
      {estimated && <Text style={styles.note}>{text.estimate}</Text>}
      <Text style={styles.note}>{feeIncluded ? text.included : text.byTerms}</Text>
    </View>
  );
}

/**
 * The estimate note appears only when the arrival is estimated, whereas exactly one of "included"
 * and "byTerms" is always shown.
 */
const TEXTS = texts({
  shipping: ['China Domestic Shipping', '中国境内运费'],
  arrives: ['Arrives at Velmora Warehouse', '预计到达 Velmora 仓库'],
  estimate: [
    'Estimated if the seller is paid today (China time); arrival may vary.',
    '按卖家今日收款估算（中国时间），实际到仓时间可能变化。',
  ],
  included: ['Domestic shipping is included in your Service Fee; no extra charge.', '境内运费已包含在服务费中，不额外收取。'],
  byTerms: ['Fee coverage follows the published service terms.', '费用范围以已发布服务条款为准。'],
});

const { ink, muted, field, success } = commerceColors;

/**
 * The chip and the arrival take at most 48% of the row, so a long text wraps instead of pushing
 * the label away. "covered" changes only the text colour and must follow "chip" in the style list
 * to win.
 */
const styles = StyleSheet.create({
  facts: { gap: 7 },
  row: { gap: 8, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  label: { flex: 1, ...commerceFonts.regular, fontSize: 12, lineHeight: 17, color: ink },
  chip: {
    maxWidth: '48%',
    paddingHorizontal: 6,
    paddingVertical: 2,
    overflow: 'hidden',
    borderRadius: 4,
    ...commerceFonts.regular,
    fontSize: 11,
    lineHeight: 16,
    color: ink,
    backgroundColor: field,
  },
  covered: { color: success },
  arrival: { maxWidth: '48%', ...commerceFonts.medium, fontSize: 12, lineHeight: 17, color: ink, textAlign: 'right' },
  note: { ...commerceFonts.regular, fontSize: 11, lineHeight: 16, color: muted },
});
