/*
 * Shows three commission amounts of a dashboard side by side, above a button for withdrawing. It
 * keeps no state and sends no request: the amounts are only formatted here, and a press is passed
 * on to the screen, which opens or closes the form.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { AffiliateDashboard } from '@/core/contracts/affiliate';
import { affiliateCopy } from '@/features/account/affiliate/affiliateCopy';
import { money } from '@/features/account/wallet/money';
import { FittedText } from '@/platform/fittedText';
import { Image } from '@/platform/image';
import { VELMORA_MASCOT_SOURCE } from '@/ui/assets/brand';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

/**
 * `onWithdraw` gets no amount, because the press only concerns the form, and the amount is typed
 * there.
 */
type Props = { dashboard: AffiliateDashboard; onWithdraw(): void };

export function AffiliateHero({ dashboard, onWithdraw }: Props) {
  const copy = useTexts(affiliateCopy);
  // None of the amounts is calculated from the others; each is shown as the dashboard has it. They
  // are counted in minor units, so 900 means 9.00 in a currency with two decimals, and all three
  // share one currency.
  const { availableCommissionMinor, pendingCommissionMinor, totalCommissionMinor, currency } = dashboard;
  // A screen reader says `copy.withdraw` for the button, because `aria-label` takes the place of
  // the longer text that is visible on it. Whoever changes one of the two texts should look at the
  // other.
  return (
    <View style={styles.panel}>
      <View style={styles.head}>
        <View style={styles.words}>
          <Text role="heading" style={styles.title}>
            {copy.earningsTitle}
          </Text>
          <Text style={styles.subtitle}>{copy.earningsSubtitle}</Text>
        </View>
        <Image accessibilityLabel={copy.mascotAlt} source={VELMORA_MASCOT_SOURCE} contentFit="contain" style={styles.mascot} />
      </View>
      <View style={styles.metrics}>
        <HeroMetric label={copy.available} value={money(availableCommissionMinor, currency)} />
        <HeroMetric divided label={copy.pending} value={money(pendingCommissionMinor, currency)} />
        <HeroMetric divided label={copy.earned} value={money(totalCommissionMinor, currency)} />
      </View>
      <Pressable
        role="button"
        aria-label={copy.withdraw}
        onPress={onWithdraw}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <MaterialIcon name="lock" size={18} color={velmoraColors.ink} />
        <Text style={styles.buttonText}>{copy.withdrawSecurely}</Text>
      </Pressable>
    </View>
  );
}

/**
 * The line is drawn at the left edge of a metric, so the first one goes without it: three columns
 * need two lines. The label ignores the phone's font setting, since it has only a third of the
 * width, while the value may follow it.
 */
const HeroMetric = ({ label, value, divided = false }: { label: string; value: string; divided?: boolean }) => (
  <View style={[styles.metric, divided && styles.divided]}>
    <FittedText allowFontScaling={false} style={styles.metricLabel}>
      {label}
    </FittedText>
    <FittedText style={styles.metricValue}>{value}</FittedText>
  </View>
);

/**
 * `words` takes the width that the mascot's 84 leaves over. The button has a minimum height
 * instead of a fixed one, so it can grow with a large font, and its text may shrink and wrap
 * beside the icon. `pressed` sets only the background, and works because it comes after `button`
 * in the list of styles.
 */
const styles = StyleSheet.create({
  panel: { padding: 16, gap: 16, borderRadius: velmoraRadius.hero, backgroundColor: velmoraColors.accentSoft },
  head: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  words: { flex: 1, gap: 4 },
  title: { ...velmoraTypography.heading, color: velmoraColors.ink },
  subtitle: { fontSize: 13, lineHeight: 19, color: velmoraColors.secondary },
  mascot: { width: 84, height: 84 },
  metrics: { paddingVertical: 12, flexDirection: 'row', borderRadius: velmoraRadius.xl, backgroundColor: velmoraColors.surface },
  metric: { flex: 1, paddingHorizontal: 4, gap: 4, alignItems: 'center' },
  divided: { borderLeftWidth: 1, borderLeftColor: velmoraColors.borderStrong },
  metricLabel: { fontSize: 10, lineHeight: 16, color: velmoraColors.secondary },
  metricValue: { fontSize: 17, lineHeight: 23, fontWeight: '800', color: velmoraColors.ink },
  button: {
    minHeight: 46,
    paddingHorizontal: 16,
    gap: 6,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.accent,
  },
  pressed: { backgroundColor: velmoraColors.accentPressed },
  buttonText: { flexShrink: 1, fontSize: 14, fontWeight: '800', color: velmoraColors.ink },
});
