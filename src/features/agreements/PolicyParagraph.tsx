/*
 * Draws one paragraph of a published document by the marks at its start. The cases are tried in
 * order: an artwork, a divider, a title with an icon, and then ordinary text in the size that its
 * marks ask for. Whatever matches no special case is shown as text, so nothing of a document gets
 * lost without notice except artwork with an unknown name.
 */
import { StyleSheet, Text, View } from 'react-native';
import { PaymentArtwork } from '@/features/agreements/artwork/PaymentArtwork';
import { policyText } from '@/features/agreements/styles';
import { Image } from '@/platform/image';
import { paymentAssets } from '@/ui/assets/payments';
import type { Picture } from '@/ui/assets/picture';
import { commerceColors } from '@/ui/commerce/tokens';

/** Headings that have an icon. */
export const POLICY_SECTION_ICONS = new Map<string, Picture>([
  ['Global Payment Options', paymentAssets['02fbb.svg']],
  ['Embedded Checkout & Channels', paymentAssets['29b9d.svg']],
  ['Payment Data Privacy', paymentAssets['6b77c.svg']],
  ['Checkout Security Standards', paymentAssets['6b77c.svg']],
  ['Payment & Service Fees', paymentAssets['e77b8.svg']],
  ['Returns, Cancellations & Refunds', paymentAssets['29b9d.svg']],
  ['Payment Disputes & Chargebacks', paymentAssets['3c2e1.svg']],
  ['Trusted Payment Processing', paymentAssets['8008d.svg']],
]);

/**
 * Must match the whole paragraph: with a space or a word after it, the line is shown as text. The
 * text in the brackets is ignored.
 */
const ARTWORK = /^!\[[^\]]*\]\(velmora-asset:([\w-]+)\)$/;

/** One paragraph of a published document. `policyParagraphs` splits the document. */
export function PolicyParagraph({ paragraph }: { paragraph: string }) {
  const artwork = ARTWORK.exec(paragraph)?.[1];
  if (artwork) {
    return (
      <View style={policyText.frame}>
        <PaymentArtwork name={artwork} />
      </View>
    );
  }
  if (paragraph === '---') return <View style={styles.divider} />;

  const isTitle = paragraph.startsWith('## ');
  // `slice(3)` cuts off "## ", and the rest must equal a key exactly, so a space at the end means
  // no icon.
  const icon = isTitle ? POLICY_SECTION_ICONS.get(paragraph.slice(3)) : undefined;
  // Removes the marks even without a space after them: "##Fees" is shown as "Fees", but in the
  // ordinary style, because `isTitle` asks for the space.
  const text = paragraph.replace(/^#{1,6}\s*/, '');
  if (icon) {
    return (
      <View style={[policyText.frame, styles.section]}>
        <Image source={icon} style={styles.icon} />
        <Text selectable role="heading" style={[policyText.body, policyText.title, styles.sectionTitle]}>
          {text}
        </Text>
      </View>
    );
  }
  // "### " doesn't start with "## ", so a paragraph is never both a title and a heading.
  const isHeading = paragraph.startsWith('### ');
  return (
    <Text selectable style={[policyText.frame, policyText.body, isTitle && policyText.title, isHeading && policyText.heading]}>
      {text}
    </Text>
  );
}

/**
 * `sectionTitle` comes last in its list of styles, so its `marginTop` of 0 wins and the row alone
 * sets the distance above. Its `flex` lets a long title wrap beside the icon.
 */
const styles = StyleSheet.create({
  divider: { height: 8, marginVertical: 8, backgroundColor: commerceColors.divider },
  section: { marginTop: 8, flexDirection: 'row', alignItems: 'center', gap: 8 },
  icon: { width: 24, height: 24 },
  sectionTitle: { flex: 1, marginTop: 0 },
});
