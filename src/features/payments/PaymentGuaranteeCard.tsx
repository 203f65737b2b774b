/*
 * Draws a card with a title, a line of text, payment logos and a grid of benefits, and opens the
 * guarantee page when pressed. The whole card is a single button, so nothing inside it handles a
 * press of its own.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { PaymentArtwork } from '@/features/agreements/artwork/PaymentArtwork';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { paymentAssets } from '@/ui/assets/payments';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * The label is also the React key of its entry, so two benefits can't share one. The labels are
 * plain strings and stay in English when the title and the line change with the language.
 */
export const GUARANTEE_BENEFITS = [
  { label: 'Global Payment Options', icon: paymentAssets['3fc71.svg'] },
  { label: 'Payment Data Privacy', icon: paymentAssets['e7e8c.svg'] },
  { label: 'Secure Checkout', icon: paymentAssets['d5e10.svg'] },
  { label: 'Trusted Payment Partners', icon: paymentAssets['e1ae1.svg'] },
];

/** Shown where the customer orders or pays. Pressing it opens the policy. */
export function PaymentGuaranteeCard() {
  const t = useTexts(TEXTS);
  // A button with its own label is announced by that label instead of the texts inside it. The
  // line is therefore passed again as the value text.
  return (
    <Pressable
      role="button"
      aria-label={t.title}
      aria-valuetext={t.line}
      onPress={() => openPage('/payment-guarantee')}
      style={styles.card}
    >
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text style={styles.title}>{t.title}</Text>
          <Text style={styles.line}>{t.line}</Text>
        </View>
        <Image source={commerceAssets.back} style={styles.forward} />
      </View>
      <PaymentArtwork name="payment-logos" />
      <View style={styles.benefits}>
        {GUARANTEE_BENEFITS.map(({ label, icon }) => (
          <View key={label} style={styles.benefit}>
            <Image source={icon} style={styles.icon} />
            <Text style={styles.benefitText}>{label}</Text>
          </View>
        ))}
      </View>
    </Pressable>
  );
}

const TEXTS = texts({
  title: ['Payment Guarantee', '支付保障'],
  line: ['Encrypted payments with trusted partners.', '由可信支付合作伙伴提供加密支付。'],
});

/**
 * These are spread into the text styles before the size and colour, so the values written after
 * them win.
 */
const { regular, semibold } = commerceFonts;

/**
 * Each benefit takes half the width, so the four entries form two rows of two. The space between
 * columns is padding inside the entry: a column gap would make two halves wider than the row and
 * wrap each entry onto its own line. The forward arrow is the back icon turned by 180 degrees.
 */
const styles = StyleSheet.create({
  card: { paddingHorizontal: 18, paddingVertical: 16, gap: 12, backgroundColor: commerceColors.surface },
  row: { flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1, gap: 2 },
  title: { ...semibold, fontSize: 16, lineHeight: 24, color: commerceColors.ink },
  line: { ...regular, fontSize: 10, lineHeight: 14, color: commerceColors.muted },
  forward: { width: 16, height: 16, transform: [{ rotate: '180deg' }] },
  benefits: {
    paddingTop: 12,
    rowGap: 8,
    flexDirection: 'row',
    flexWrap: 'wrap',
    borderTopWidth: 1,
    borderColor: commerceColors.border,
  },
  benefit: { width: '50%', paddingRight: 8, flexDirection: 'row', alignItems: 'center', gap: 8 },
  icon: { width: 16, height: 16 },
  benefitText: { flex: 1, ...regular, fontSize: 12, lineHeight: 20, color: commerceColors.ink },
});
