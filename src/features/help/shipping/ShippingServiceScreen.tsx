/*
 * Shows a shipping summary together with the policies it rests on. The screen loads the listed
 * policies in one go, and the outcome picks one of three views: a spinner, the summary, or a
 * notice with a retry. The same documents go to Policies, which lists those that were found.
 * Tapping one opens its text in a sheet, split into lines by the same policyLines that the policy
 * pages use.
 */
import { useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { Agreement, ContentRepository } from '@/core/contracts/content';
import { policyLines } from '@/features/help/policies/policies';
import { shippingServiceCopy } from '@/features/help/shipping/shippingCopy';
import { matchesShippingPolicies, shippingPolicySources } from '@/features/help/shipping/shippingPolicies';
import { ShippingSummary } from '@/features/help/shipping/ShippingSummary';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { Notice } from '@/ui/commerce/controls';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useFixedFooterSpace } from '@/ui/hooks/useBottomBarSpace';
import { useLoad } from '@/ui/hooks/useLoad';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

type Props = { repository?: Pick<ContentRepository, 'getAgreement'> };

/**
 * Explains storage and shipping. It summarises three published policies, and shows the summary only while these are the
 * versions that it was written for.
 */
export function ShippingServiceScreen({ repository = mobileRepositories.content }: Props) {
  const text = useTexts(shippingServiceCopy);
  const bottom = useFixedFooterSpace();
  // Promise.all keeps the order of the sources and fails as a whole if one request fails, while an
  // unpublished policy is just a null in the list. The locale is fixed to English, so the load key
  // needs no language.
  const load = () => Promise.all(shippingPolicySources.map(({ code }) => repository.getAgreement({ code, locale: 'en-US' })));
  const policies = useLoad(['shipping policies'], load, { on: 'focus', isPublic: true });
  const documents = policies.data ?? [];
  // An error or a single null is enough to hide the summary, and the match is then not tried. Two
  // documents and a null read as unavailable; a full set that fails the match reads as changed.
  const isIncomplete = policies.error || documents.includes(null);
  // The spinner needs both a running load and an empty list, so a reload that still holds
  // documents does not replace what is on the page. This case comes first, because an empty list
  // has no null and would not count as incomplete.
  return (
    <View style={ui.page}>
      <CommerceHeader title={text.title} />
      <ScrollView testID="shipping-service-scroll" contentContainerStyle={[styles.page, { paddingBottom: bottom + 24 }]}>
        <Hero />
        {policies.loading && documents.length === 0 ? (
          <View aria-live="polite" style={styles.loading}>
            <ActivityIndicator color={commerceColors.ink} />
            <Text style={ui.muted}>{text.loading}</Text>
          </View>
        ) : !isIncomplete && matchesShippingPolicies(documents) ? (
          <ShippingSummary />
        ) : (
          <Notice
            message={isIncomplete ? text.unavailable : text.changed}
            retryLabel={text.retry}
            onRetry={policies.retry}
            style={styles.notice}
          />
        )}
        {documents.length > 0 && <Policies documents={documents} />}
      </ScrollView>
    </View>
  );
}

/**
 * The brand is drawn in capitals but read out as "Velmora". Its growth stops at 1.3 times, so a
 * size of 16 becomes 20.8 at most. The row of icons is decoration and is hidden from screen
 * readers.
 */
function Hero() {
  const text = useTexts(shippingServiceCopy);
  return (
    <View style={styles.hero}>
      <Text aria-label="Velmora" maxFontSizeMultiplier={1.3} style={styles.brand}>
        VELMORA
      </Text>
      <View aria-hidden style={styles.way}>
        <MaterialIcon name="inventory-2" size={28} color={commerceColors.ink} />
        <View style={styles.line} />
        <MaterialIcon name="local-shipping" size={32} color={commerceColors.ink} />
        <View style={styles.line} />
        <MaterialIcon name="home" size={28} color={commerceColors.ink} />
      </View>
      <Text role="heading" style={styles.title}>
        {text.hero}
      </Text>
      <Text style={[ui.muted, styles.note]}>{text.heroNote}</Text>
    </View>
  );
}

/** The current texts of the policies, also while the summary is hidden. */
function Policies({ documents }: { documents: (Agreement | null)[] }) {
  const text = useTexts(shippingServiceCopy);
  const language = useLanguage();
  // Holds the document itself and not its code, so an open sheet keeps the text being read when a
  // reload brings another version.
  const [shown, setShown] = useState<Agreement>();
  return (
    <View>
      <Text role="heading" style={ui.heading}>
        {text.policies}
      </Text>
      <Text style={ui.muted}>{text.policyNote}</Text>
      {shippingPolicySources.map(({ code, name }) => {
        // Looks up by code and not by place, and the ?. steps over nulls. A policy that is not
        // found gets no row, and the others stay.
        const document = documents.find((held) => held?.code === code);
        if (!document) return null;
        return (
          <Pressable
            key={code}
            role="button"
            aria-label={`${name[language]} · ${code}`}
            onPress={() => setShown(document)}
            style={styles.policy}
          >
            <View style={styles.grow}>
              <Text style={ui.body}>{name[language]}</Text>
              <Text style={ui.muted}>{`${code} · v${document.versionNo} · English`}</Text>
            </View>
            <MaterialIcon name="chevron-right" size={20} color={commerceColors.muted} />
          </Pressable>
        );
      })}
      <Sheet visible={shown !== undefined} title={shown?.title} onClose={() => setShown(undefined)}>
        {shown && (
          <View style={styles.document}>
            <Text style={ui.muted}>{`${shown.code} · v${shown.versionNo} · ${shown.language}`}</Text>
            {policyLines(shown.body).map((line, index) => (
              <Text key={index} style={line.isHeading ? ui.heading : ui.body}>
                {line.text}
              </Text>
            ))}
          </View>
        )}
      </Sheet>
    </View>
  );
}

const { border, divider, ink } = commerceColors;

/**
 * The page has a side padding of 16. The hero's margin of -16 cancels it, so its background
 * reaches both edges, and its own padding of 16 brings the content back in line. These three
 * values must change together.
 */
const styles = StyleSheet.create({
  page: { paddingHorizontal: 16, gap: 32 },
  grow: { flex: 1 },
  loading: { padding: 32, gap: 12, alignItems: 'center' },
  notice: { margin: 0 },
  hero: {
    paddingVertical: 24,
    paddingHorizontal: 16,
    gap: 12,
    alignItems: 'center',
    marginHorizontal: -16,
    backgroundColor: divider,
  },
  brand: { ...commerceFonts.bold, fontSize: 16, lineHeight: 22, letterSpacing: 4, color: ink },
  way: { gap: 8, flexDirection: 'row', alignItems: 'center' },
  line: { width: 32, height: 2, borderRadius: 1, backgroundColor: commerceColors.accent },
  title: { ...commerceFonts.bold, fontSize: 28, lineHeight: 36, color: ink, textAlign: 'center' },
  note: { textAlign: 'center' },
  policy: { minHeight: 60, gap: 8, flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1, borderBottomColor: border },
  document: { paddingHorizontal: 16, gap: 8 },
});
