/*
 * Lists the customer's coupons under three tabs, one for each status. The chosen tab decides what
 * is loaded, and the list shows the result with the tabs and a hint above and the rule about
 * combining below. Each coupon is drawn from its own data alone and has no state that the others
 * share.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { WalletCoupon, WalletCouponStatus, WalletRepository } from '@/core/contracts/wallet';
import { writeDate } from '@/core/rules/dates';
import { money } from '@/features/account/wallet/money';
import { FittedText } from '@/platform/fittedText';
import { VelmoraEmpty } from '@/ui/brand/status';
import { velmoraColors as colors, velmoraRadius, velmoraSpacing, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { VelmoraSubHeader } from '@/ui/brand/VelmoraSubHeader';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { useColumn } from '@/ui/Column';
import { useLoad } from '@/ui/hooks/useLoad';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { textStyles } from '@/ui/brand/textStyles';

/**
 * The page only reads coupons, so one method is all that a replacement repository needs.
 */
type Props = { repository?: Pick<WalletRepository, 'listCoupons'> };

export function WalletCouponsScreen({ repository = mobileRepositories.wallet }: Props) {
  const [status, setStatus] = useState<WalletCouponStatus>('available');
  // The status is part of the key, so each tab has a load of its own. The repository does the
  // selection; nothing is filtered here.
  const coupons = useLoad(['wallet-coupons', status], () => repository.listCoupons(status), { keepOnNewKey: true });
  // The header belongs to the list, so the tabs are passed along whatever the load gives. The
  // empty text contains the status itself: on the second tab it reads "You have no used coupons."
  return (
    <VelmoraList
      isWholePage
      of={coupons}
      keyOf={({ id }) => id}
      renderItem={(coupon) => <Coupon coupon={coupon} />}
      look={{ gap: velmoraSpacing[3] }}
      header={
        <>
          <VelmoraSubHeader title="My Coupons" />
          <ChoiceRow role="tab" options={TABS} chosen={status} onChoose={setStatus} look={tabs} />
          <View style={styles.banner}>
            <MaterialIcon name="confirmation-number" size={22} color={colors.ink} />
            <View style={styles.grow}>
              <Text style={textStyles.strong}>Add coupons at checkout</Text>
              <Text style={textStyles.muted}>Coupons can be used at eligible services during payment.</Text>
            </View>
          </View>
        </>
      }
      loading="Loading coupons…"
      failure="Unable to load coupons."
      empty={<VelmoraEmpty icon="confirmation-number" title="No coupons" description={`You have no ${status} coupons.`} />}
      footer={
        <Text style={[textStyles.muted, styles.rule]}>
          One coupon can be used per order. Coupons cannot be combined with other coupons or promotions.
        </Text>
      }
    />
  );
}

/**
 * The keys are the statuses that go to the repository, and the values are what the customer reads.
 * Renaming a key changes the request, not just the tab.
 */
const TABS = { available: 'Available', used: 'Used', expired: 'Expired' };

/**
 * The discount has two forms. Without a percent, discountMinor is the discount itself. With one it
 * is the upper limit: a percent of 20 and a discountMinor of 1000 show "20%" and below it "up to"
 * with the amount for 1000. If discountMinor is 0, a percent coupon shows no limit.
 */
const Coupon = ({ coupon }: { coupon: WalletCoupon }) => {
  const { title, status, currency, percent, discountMinor, minimumMinor, expiresAt } = coupon;
  // Only the status decides this. The expiry date is shown but not compared with today, so the
  // coupon looks the way the backend has classed it.
  const isUsable = status === 'available';
  const name = useColumn(90);
  // A minimum of 0 is written as "No minimum", and an expiry date that can't be written as "—". A
  // coupon that isn't available gets a grey block and its status in capitals, such as "USED".
  return (
    <View style={styles.coupon}>
      <View style={[styles.discount, !isUsable && styles.spent]}>
        <FittedText style={styles.amount}>{percent ? `${percent}%` : money(discountMinor, currency)}</FittedText>
        <Text style={textStyles.strong}>OFF</Text>
        {percent && discountMinor > 0 && <Text style={styles.most}>{`up to ${money(discountMinor, currency)}`}</Text>}
      </View>
      <View style={styles.facts}>
        <View style={styles.line}>
          <Text style={[textStyles.strong, name]}>{title}</Text>
          <Text allowFontScaling={false} style={styles.scope}>
            All routes
          </Text>
        </View>
        <Text style={textStyles.muted}>{minimumMinor > 0 ? `Min. spend ${money(minimumMinor, currency)}` : 'No minimum'}</Text>
        <Fact icon="sell">Applicable at eligible Velmora services</Fact>
        <View style={styles.line}>
          <Fact icon="schedule">{`Expires on ${writeDate(expiresAt, '7/6/2026', 'en') || '—'}`}</Fact>
          <Text style={[styles.state, isUsable && styles.usable]}>{isUsable ? 'Use now' : status.toUpperCase()}</Text>
        </View>
      </View>
    </View>
  );
};

/**
 * Takes exactly one string. Text with a value in it therefore has to be a template string, since
 * JSX would otherwise pass several children.
 */
const Fact = ({ icon, children }: { icon: MaterialIconName; children: string }) => (
  <View style={styles.fact}>
    <MaterialIcon name={icon} size={14} color={colors.secondary} />
    <Text style={[textStyles.muted, styles.words]}>{children}</Text>
  </View>
);

/**
 * Each tab has a bottom border of 2, transparent until it is chosen. Choosing one changes just the
 * colour, so the text doesn't move.
 */
const tabs = StyleSheet.create({
  row: { flexGrow: 1, borderBottomWidth: 1, borderBottomColor: colors.border },
  option: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 2,
    borderBottomColor: colors.transparent,
  },
  chosenOption: { borderBottomColor: colors.accent },
  text: { ...velmoraTypography.body, color: colors.secondary },
  chosenText: { fontWeight: '700', color: colors.ink },
});

/**
 * The discount block is always 104 wide and the facts take the rest, which lines up the coupons
 * below each other. The coupon hides its overflow because the coloured block would otherwise cover
 * the rounded corners. `spent` and `usable` only replace a colour and must follow the style they
 * change.
 */
const styles = StyleSheet.create({
  grow: { flex: 1 },
  banner: {
    padding: velmoraSpacing[3],
    gap: velmoraSpacing[3],
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: velmoraRadius.xl,
    backgroundColor: colors.accentSoft,
  },
  coupon: {
    overflow: 'hidden',
    flexDirection: 'row',
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: velmoraRadius.card,
    backgroundColor: colors.surface,
  },
  discount: {
    width: 104,
    padding: velmoraSpacing[2],
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.accent,
  },
  spent: { backgroundColor: colors.surfacePressed },
  amount: { fontSize: 24, lineHeight: 32, fontWeight: '800', color: colors.ink },
  most: { fontSize: 12, lineHeight: 17, color: colors.ink, textAlign: 'center' },
  facts: { flex: 1, padding: velmoraSpacing[3], gap: 4 },
  line: { columnGap: 6, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  // what is on their right moves below them in large text
  fact: { flex: 1, minWidth: '55%', gap: 6, flexDirection: 'row', alignItems: 'center' },
  scope: {
    flexShrink: 1,
    paddingHorizontal: 6,
    paddingVertical: 2,
    fontSize: 11,
    color: colors.ink,
    borderRadius: velmoraRadius.sm,
    backgroundColor: colors.accentSoft,
  },
  words: { flexShrink: 1 },
  state: { flexShrink: 1, fontSize: 12, lineHeight: 18, fontWeight: '700', color: colors.muted },
  usable: { color: colors.ink },
  rule: { paddingTop: velmoraSpacing[2], textAlign: 'center' },
});
