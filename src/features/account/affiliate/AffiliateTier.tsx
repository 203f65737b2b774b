/*
 * Shows a card with the customer's tier and, below the top tier, the way to the next one. The
 * level picks a row of the tier table, which gives the badge number, the next tier and the points
 * that it takes. The points only drive the progress bar and the hint: they don't decide the level.
 * A tier without a next one gets a closing sentence in place of the bar.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { AffiliateDashboard } from '@/core/contracts/affiliate';
import { grouped } from '@/core/rules/moneyText';
import { affiliateCopy } from '@/features/account/affiliate/affiliateCopy';
import { VelmoraCard } from '@/ui/brand/controls';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';

type Props = Pick<AffiliateDashboard, 'level' | 'points'>;

/** The customer's level, and the way to the next one. */
export function AffiliateTier({ level, points }: Props) {
  const copy = useTexts(affiliateCopy);
  // The table stands further down in the module. That works because this line runs at render time,
  // when the whole module has been evaluated.
  const { index, next, threshold } = AFFILIATE_TIERS[level];
  // Progress counts from zero points, not from the start of the current tier: a partner with 1500
  // of 3000 points is at 50. The level comes separately, so points can already exceed the
  // threshold: a starter with 1200 would give 120, which is cut to 100, and the hint below then
  // says 0 more points.
  const percent = Math.min(100, Math.round((points / threshold) * 100));
  return (
    <VelmoraCard>
      <View style={styles.head}>
        <View style={styles.medal}>
          <MaterialIcon name="military-tech" size={26} color={velmoraColors.ink} />
        </View>
        <View style={styles.words}>
          <Text style={styles.detail}>{copy.affiliateLevel}</Text>
          <Text style={styles.name}>{copy.tiers[level]}</Text>
        </View>
        <Text maxFontSizeMultiplier={1.3} style={styles.pill}>
          {copy.levelBadge(index)}
        </Text>
      </View>
      {next ? (
        <>
          <View style={styles.line}>
            <Text style={[styles.detail, styles.words]}>{copy.progressTo(copy.tiers[next])}</Text>
            <Text style={styles.detail}>{`${grouped(points)} / ${grouped(threshold)}`}</Text>
          </View>
          <View role="progressbar" aria-valuenow={percent} aria-valuemin={0} aria-valuemax={100} style={styles.track}>
            <View style={[styles.bar, { width: `${percent}%` }]} />
          </View>
          <Text style={styles.detail}>{copy.remainingHint(grouped(Math.max(0, threshold - points)), copy.tiers[next])}</Text>
        </>
      ) : (
        <Text style={styles.detail}>{copy.topTier}</Text>
      )}
    </VelmoraCard>
  );
}

/**
 * Without `next`, the tier is the top one, and its threshold isn't shown.
 */
type Tier = { index: number; next?: AffiliateDashboard['level']; threshold: number };

/**
 * Each threshold is the total needed for `next`. The percentage divides by it before the top tier
 * is told apart, so every row needs a number above zero.
 */
const AFFILIATE_TIERS: Record<AffiliateDashboard['level'], Tier> = {
  starter: { index: 1, next: 'partner', threshold: 1000 },
  partner: { index: 2, next: 'ambassador', threshold: 3000 },
  ambassador: { index: 3, threshold: 3000 },
};

const styles = StyleSheet.create({
  head: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  medal: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: velmoraColors.accent,
  },
  words: { flex: 1 },
  detail: { fontSize: 12, lineHeight: 17, color: velmoraColors.secondary },
  name: { ...velmoraTypography.title, color: velmoraColors.ink },
  pill: {
    paddingVertical: 4,
    paddingHorizontal: 10,
    overflow: 'hidden',
    borderRadius: velmoraRadius.full,
    ...velmoraTypography.label,
    color: velmoraColors.ink,
    backgroundColor: velmoraColors.accentSoft,
  },
  line: { gap: 12, flexDirection: 'row' },
  track: { height: 8, overflow: 'hidden', borderRadius: velmoraRadius.full, backgroundColor: velmoraColors.surfacePressed },
  bar: { height: 8, borderRadius: velmoraRadius.full, backgroundColor: velmoraColors.accent },
});
