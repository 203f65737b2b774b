/*
 * Shows the main purchasing terms in a card that can be pressed as a whole. The summary and the
 * disclaimer link both call `onOpen`, so the parent decides how the full text opens, while the
 * link to prohibited items opens its page directly.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { checkoutLayout } from '@/features/checkout/checkoutLayout';
import { ui } from '@/ui/commerce/styles';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/** A summary of the purchasing terms, with a link to the full text. */
export function TermsCard({ onOpen }: { onOpen: () => void }) {
  const text = useTexts(TEXTS);
  // The label on the pressable replaces its content for screen readers, so the paragraphs are
  // joined into one value text; without it only the title would be read. Each paragraph is also
  // its own key, so no two may be equal.
  return (
    <View style={checkoutLayout.card}>
      <Pressable
        role="button"
        aria-label={text.title}
        aria-valuetext={PARAGRAPHS.join(' ')}
        onPress={onOpen}
        style={styles.terms}
      >
        <Text style={checkoutLayout.sectionTitle}>{text.title}</Text>
        {PARAGRAPHS.map((paragraph) => (
          <Text key={paragraph} style={ui.muted}>
            {paragraph}
          </Text>
        ))}
      </Pressable>
      <View style={styles.links}>
        <Pressable role="link" hitSlop={8} onPress={onOpen}>
          <Text style={ui.link}>{text.disclaimer}</Text>
        </Pressable>
        <Pressable role="link" hitSlop={8} onPress={() => openPage('/terms/prohibited')}>
          <Text style={ui.link}>{text.prohibited}</Text>
        </Pressable>
      </View>
    </View>
  );
}

/** Always in English, like the terms. */
const PARAGRAPHS = [
  'Velmora purchases the selected items on your behalf from the sellers shown. The purchasing fee is earned when the agreed purchasing work is completed and the seller is paid. Returning goods does not by itself reverse that fee; exceptions apply if Velmora is at fault or a refund is required by law.',
  'For return-eligible items, please respond within 160 hours after QC results are available and you have been notified. If you do not respond, you authorise us to initiate a domestic return under the Terms. This is not a guarantee that the seller will accept the return or refund the full price.',
  'International shipping and import charges are separate unless included in the order total.',
];

const TEXTS = texts({
  title: ['Purchasing Terms', '购买条款'],
  disclaimer: ['Purchase disclaimer', '购买免责声明'],
  prohibited: ['Prohibited items', '禁运商品说明'],
});

/**
 * Side by side, the links are 24 apart and each `hitSlop` reaches 8 outwards, which leaves 8
 * between their touch areas.
 */
const styles = StyleSheet.create({
  terms: { gap: 8 },
  links: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 24, rowGap: 12 },
});
