/*
 * Loads the dashboard and the commissions together and shows them as one page, with a withdrawal
 * form that the hero's button opens and closes. The screen keeps the typed amount itself, because
 * the form is removed from the page when it closes. After a withdrawal the hook hands over a
 * dashboard, which is shown at once, and then both parts are loaded again.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { AffiliateCommission, AffiliateDashboard, AffiliateRepository } from '@/core/contracts/affiliate';
import { affiliateCopy } from '@/features/account/affiliate/affiliateCopy';
import { AffiliateHero } from '@/features/account/affiliate/AffiliateHero';
import { AffiliateTier } from '@/features/account/affiliate/AffiliateTier';
import { CommissionLedger } from '@/features/account/affiliate/CommissionLedger';
import { ReferralCard } from '@/features/account/affiliate/ReferralCard';
import { useCommissionWithdrawal } from '@/features/account/affiliate/useCommissionWithdrawal';
import { WithdrawPanel } from '@/features/account/affiliate/WithdrawPanel';
import { money } from '@/features/account/wallet/money';
import { FittedText } from '@/platform/fittedText';
import { VelmoraCard } from '@/ui/brand/controls';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraSearch } from '@/ui/brand/VelmoraSearch';
import { VelmoraTabScreen } from '@/ui/brand/VelmoraTabScreen';
import { useLoad } from '@/ui/hooks/useLoad';
import { useTexts } from '@/ui/hooks/useTexts';
import { Loaded } from '@/ui/Loaded';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';

/**
 * Only these three calls are needed, so a test can pass a small object of its own.
 */
type Props = { repository?: Pick<AffiliateRepository, 'getDashboard' | 'listCommissions' | 'requestWithdrawal'> };

/**
 * Loaded as one value, in which the dashboard can be replaced while the commissions stay.
 */
type Earnings = { dashboard: AffiliateDashboard; commissions: AffiliateCommission[] };

/** What the customer earns when friends join. */
export function AffiliateDashboardScreen({ repository = mobileRepositories.affiliate }: Props) {
  const copy = useTexts(affiliateCopy);
  const earnings = useLoad(
    ['affiliate'],
    async (): Promise<Earnings> => {
      // Both requests run at the same time. If one of them fails, the whole load fails, so the
      // page doesn't open with a balance but no ledger.
      const [dashboard, commissions] = await Promise.all([repository.getDashboard(), repository.listCommissions()]);
      return { dashboard, commissions };
    },
    // a return must not take the form away
    { isMoney: true, on: 'open' },
  );
  // Closing the form changes only this and leaves `typed` alone, so the customer finds the amount
  // again.
  const [isWithdrawing, setWithdrawing] = useState(false);
  // The amount as text and not as a number, so that something half-typed like "7." stays as it is.
  const [typed, setTyped] = useState('');
  // Only here is the typed amount emptied. When a withdrawal fails without this being called, the
  // form stays open with its amount, ready for another try.
  const withdrawal = useCommissionWithdrawal(repository, (dashboard) => {
    setWithdrawing(false);
    setTyped('');
    // Without this, the hero would show the old balance until the reload has ended. The
    // commissions stay the old ones until then.
    earnings.replace((now) => ({ ...now, dashboard }));
    // The hook hands over no commissions, so the ledger gets a new entry only from this. Nothing
    // waits for it, as the form is closed already.
    void earnings.reload();
  });
  // The notice about a requested withdrawal stands outside the form, because the form is closed by
  // the time it matters. The ledger gets its currency from the dashboard, so both must belong to
  // the same customer and load.
  return (
    <VelmoraTabScreen>
      <Loaded of={earnings} loading={copy.loading} failure={copy.error}>
        {({ dashboard, commissions }) => (
          <>
            <VelmoraSearch placeholder={copy.searchPlaceholder} imageSearchLabel={copy.imageSearch} buttonLabel={copy.search} />
            <AffiliateHero dashboard={dashboard} onWithdraw={() => setWithdrawing(!isWithdrawing)} />
            {withdrawal.done && (
              <View role="alert" aria-live="polite" style={styles.notice}>
                <MaterialIcon name="check-circle" size={18} color={velmoraColors.success} />
                <Text style={styles.noticeText}>{copy.withdrawRequested}</Text>
              </View>
            )}
            {isWithdrawing && <WithdrawPanel {...{ dashboard, withdrawal, typed }} onType={setTyped} />}
            <ReferralCard dashboard={dashboard} />
            <VelmoraCard title={copy.performanceTitle}>
              <View style={styles.tiles}>
                <Performance icon="group-add" label={copy.invitedUsers} value={String(dashboard.invitedUsers)} />
                <Performance icon="how-to-reg" label={copy.orderedUsers} value={String(dashboard.orderedUsers)} />
                <Performance icon="receipt-long" label={copy.totalOrders} value={String(dashboard.totalOrders)} />
                <Performance
                  icon="local-shipping"
                  label={copy.totalFreight}
                  value={money(dashboard.totalFreightMinor, dashboard.currency)}
                />
              </View>
            </VelmoraCard>
            <AffiliateTier level={dashboard.level} points={dashboard.points} />
            <CommissionLedger commissions={commissions} currency={dashboard.currency} />
          </>
        )}
      </Loaded>
    </VelmoraTabScreen>
  );
}

/**
 * Four of these share one row, so the label grows to at most 1.3 times its size, from 11 to 14.3,
 * even if the phone's font setting is larger.
 */
const Performance = ({ icon, label, value }: { icon: MaterialIconName; label: string; value: string }) => (
  <View style={styles.tile}>
    <View style={styles.badge}>
      <MaterialIcon name={icon} size={20} color={velmoraColors.ink} />
    </View>
    <FittedText style={styles.value}>{value}</FittedText>
    <Text maxFontSizeMultiplier={1.3} style={styles.label}>
      {label}
    </Text>
  </View>
);

/**
 * `flex: 1` gives the tiles equal widths, however long their labels are. In the notice it lets the
 * text wrap beside the icon. The badge is a circle because its radius of 20 is half of its width
 * and height, so these three must change together.
 */
const styles = StyleSheet.create({
  notice: {
    padding: 12,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: velmoraRadius.lg,
    backgroundColor: velmoraColors.successSoft,
  },
  noticeText: { ...velmoraTypography.body, flex: 1, color: velmoraColors.ink },
  tiles: { gap: 8, flexDirection: 'row' },
  tile: { flex: 1, gap: 6, alignItems: 'center' },
  badge: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: velmoraColors.accentSoft,
  },
  value: { fontSize: 16, lineHeight: 22, fontWeight: '800', color: velmoraColors.ink },
  label: { fontSize: 11, lineHeight: 15, color: velmoraColors.secondary, textAlign: 'center' },
});
