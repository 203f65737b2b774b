/*
 * Lays out the help summary as titled sections, with wording that comes entirely from
 * shippingServiceCopy through useTexts; nothing is fetched here. Some of that wording arrives as
 * parallel lists, so a step finds its note, and a lesson its body and button, by position. The
 * rows of the rates table carry their label and body together instead. Presses end in openPage,
 * either through Link or, for the estimate button, through Action directly.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { shippingServiceCopy } from '@/features/help/shipping/shippingCopy';
import { Action } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage, type Path } from '@/ui/navigation/openPage';

/** What the policies say about storage and shipping, in short. */
export function ShippingSummary() {
  // Entries that are lists stay lists, so the maps below depend on their order. Index 1 of the
  // steps shows the number 2, "Combine parcels" and stepNotes[1]. In the lessons, index 0 gets the
  // warehouse button and index 1 the consolidation button, so reordering the titles means moving
  // the bodies and these conditions too. The texts also serve as React keys and must differ within
  // a list.
  const text = useTexts(shippingServiceCopy);
  return (
    <>
      <Section title={text.storageTitle}>
        <Text style={styles.strong}>{text.free}</Text>
        <Text style={ui.body}>{text.storage}</Text>
        <Text style={ui.muted}>{text.maximum}</Text>
      </Section>
      <Section title={text.serviceTitle}>
        <Text style={ui.body}>{text.service}</Text>
        <View style={styles.row}>
          <View style={styles.grow}>
            <Text style={styles.label}>{text.address}</Text>
            <Text style={ui.muted}>{text.addressNote}</Text>
          </View>
          <Link label={text.fill} path="/shipping-addresses" />
        </View>
      </Section>
      <Section title={text.process}>
        <View style={styles.row}>
          {text.steps.map((step, index) => (
            <View key={step} style={styles.step}>
              <Text allowFontScaling={false} style={styles.number}>
                {index + 1}
              </Text>
              <Text style={styles.label}>{step}</Text>
              <Text style={ui.muted}>{text.stepNotes[index]}</Text>
            </View>
          ))}
        </View>
        <Text style={styles.label}>{text.combine}</Text>
        <Text style={ui.body}>{text.combineBody}</Text>
        <Text style={styles.label}>{text.charges}</Text>
        <Text style={ui.body}>{text.chargesBody}</Text>
      </Section>
      <Section title={text.rates}>
        {text.table.map(([label, body]) => (
          <View key={label} style={[styles.row, styles.tableRow]}>
            <Text style={[styles.label, styles.tableLabel]}>{label}</Text>
            <Text style={[ui.body, styles.grow]}>{body}</Text>
          </View>
        ))}
        <Text style={ui.body}>{text.timing}</Text>
        <Text style={ui.body}>{text.paidStorage}</Text>
        <Action label={text.estimate} onPress={() => openPage('/freight-estimate')} />
        <Text style={ui.muted}>{text.estimateNote}</Text>
      </Section>
      <Section title={text.tutorial}>
        {text.tutorialTitles.map((title, index) => (
          <View key={title} style={styles.lesson}>
            <Text style={styles.label}>{title}</Text>
            <Text style={ui.body}>{text.tutorialBodies[index]}</Text>
            {index === 0 && <Link label={text.warehouse} path="/warehouse" />}
            {index === 1 && <Link label={text.consolidate} path="/consolidations/new" />}
          </View>
        ))}
        <Link label={text.orders} path="/orders" />
      </Section>
    </>
  );
}

/**
 * Spaces its title and children with one gap, so callers pass bare elements without margins. The
 * heading role lets screen readers announce the title as a heading. The space between two sections
 * is left to the parent, because ShippingSummary returns them in a fragment.
 */
const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text role="heading" style={styles.title}>
      {title}
    </Text>
    {children}
  </View>
);

/**
 * The Path type makes the compiler reject a route that it does not include.
 */
const Link = ({ label, path }: { label: string; path: Path }) => (
  <Action label={label} secondary onPress={() => openPage(path)} style={styles.link} textStyle={styles.linkText} />
);

const { accent, border, ink } = commerceColors;
/**
 * These are style objects, spread into the styles below before the sizes, so a size written after
 * the spread wins.
 */
const { bold, medium, semibold } = commerceFonts;

/**
 * The step number is a 28 by 28 tile: its width equals its line height, which also centres the
 * digit vertically. Font scaling is off for it, or large system text would outgrow the tile. Steps
 * share a row equally: with two gaps of 12, a row 324 wide leaves 100 for each of three.
 */
const styles = StyleSheet.create({
  section: { gap: 12 },
  title: { ...bold, fontSize: 20, lineHeight: 28, color: ink },
  strong: { ...semibold, fontSize: 18, lineHeight: 26, color: ink },
  label: { ...semibold, fontSize: 14, lineHeight: 20, color: ink },
  row: { gap: 12, flexDirection: 'row' },
  grow: { flex: 1 },
  step: { flex: 1, gap: 4 },
  number: {
    width: 28,
    ...bold,
    fontSize: 14,
    lineHeight: 28,
    color: ink,
    textAlign: 'center',
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: accent,
  },
  tableRow: { paddingVertical: 10, borderBottomWidth: 1, borderBottomColor: border },
  tableLabel: { width: '30%' },
  lesson: { gap: 8 },
  link: { minHeight: 40, alignSelf: 'flex-start' },
  linkText: { ...medium, fontSize: 14, lineHeight: 20 },
});
