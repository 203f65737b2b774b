/*
 * Draws the wallet's landing page: the total balance with its two parts, buttons to top up and
 * withdraw, a row of shortcuts and the newest transactions. The summary and the transactions are
 * loaded separately. Everything below the header waits for the summary, while the transactions
 * have their own loading, failure and empty texts inside their card. Money held in the other
 * currency is shown beside the total once it is known.
 */
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { WalletRepository, WalletTransaction } from '@/core/contracts/wallet';
import { writeDate } from '@/core/rules/dates';
import { money } from '@/features/account/wallet/money';
import { useOtherBalance, useWalletCurrency, useWalletSummary } from '@/features/account/wallet/useWalletSummary';
import { dateInChina, NO_BALANCE, TransactionRow, WalletFailure } from '@/features/account/wallet/walletParts';
import { FittedText } from '@/platform/fittedText';
import { VelmoraButton, VelmoraCard } from '@/ui/brand/controls';
import { velmoraColors as colors, velmoraRadius, velmoraSpacing } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { Column } from '@/ui/Column';
import { type Loadable, useLoad } from '@/ui/hooks/useLoad';
import { Loaded } from '@/ui/Loaded';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { openPage, type Path } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { textStyles } from '@/ui/brand/textStyles';

/**
 * An object with these two methods is enough to draw the page. The summary and the other balance
 * are read through the same repository.
 */
type Props = { repository?: Pick<WalletRepository, 'getSummary' | 'listTransactions'> };

export function WalletHomeScreen({ repository = mobileRepositories.wallet }: Props) {
  const currency = useWalletCurrency();
  const summary = useWalletSummary(repository, currency);
  // Takes the summary's data as well as the currency, so it has to come after the summary hook.
  const other = useOtherBalance(repository, currency, summary.data);
  // Frozen money counts here too, so an other balance that is wholly frozen still shows: 0
  // available and 6000 frozen give 6000. The withdrawal page differs, as it names just what is
  // available. Without an other balance the sum is 0, and `Balance` gets an empty text, which it
  // leaves out.
  const otherMinor = other ? other.availableMinor + other.frozenMinor : 0;
  // Called here and not inside `Recent`, which is mounted after the summary has arrived: the list
  // doesn't have to wait for the balance. Neither the key nor the call names a currency.
  const entries = useLoad(['wallet-recent'], () => repository.listTransactions());
  return (
    <VelmoraScreen>
      <VelmoraHeader />
      <Loaded of={summary} loading="Loading wallet…" failure={NO_BALANCE}>
        {(balance) => (
          <>
            <View style={styles.heading}>
              <Text role="heading" style={textStyles.title}>
                Wallet Overview
              </Text>
              <Text style={textStyles.muted}>Manage your balance, payments and transactions</Text>
            </View>
            <Balance {...balance} other={otherMinor > 0 ? money(otherMinor, other?.currency) : ''} />
            <View style={styles.shortcuts}>
              {SHORTCUTS.map((shortcut) => (
                <Shortcut key={shortcut.label} {...shortcut} />
              ))}
            </View>
            <VelmoraCard title="Recent Transactions" action={<ViewAll />}>
              <Recent entries={entries} />
              <View style={styles.note}>
                <MaterialIcon name="verified-user" size={16} color={colors.secondary} />
                <Text style={[textStyles.muted, styles.grow]}>Funds are secured by Velmora.</Text>
              </View>
            </VelmoraCard>
          </>
        )}
      </Loaded>
    </VelmoraScreen>
  );
}

/**
 * The two amounts are in minor units of `currency`. `other` is already formatted text, and is
 * empty when there is nothing to add.
 */
type BalanceProps = { availableMinor: number; frozenMinor: number; currency: string; readAt: string; other: string };

/**
 * The total is worked out here, as the sum of available and frozen money. With 10000 available and
 * 6000 frozen in USD, it reads $160.00 above parts of $100.00 and $60.00. A change to either part
 * has to keep that sum true for the customer.
 */
const Balance = ({ availableMinor, frozenMinor, currency, readAt, other }: BalanceProps) => (
  <View style={styles.balance}>
    <View style={[styles.line, styles.wrapping]}>
      <Text style={styles.label}>{`Total Balance (${currency})`}</Text>
      <MaterialIcon name="visibility" size={16} color={colors.muted} />
      <Text style={[styles.label, styles.end]}>{`Last updated: ${writeDate(readAt, '16:05', 'en')}`}</Text>
    </View>
    <View style={styles.line}>
      <FittedText role="heading" style={styles.total}>
        {money(availableMinor + frozenMinor, currency)}
      </FittedText>
      {/* It can arrive later. On a line of its own, it would move the buttons under the finger. */}
      {other !== '' && <FittedText style={[styles.part, styles.other]}>{`and ${other}`}</FittedText>}
    </View>
    <View style={styles.line}>
      <Part label="Available Balance" value={money(availableMinor, currency)} />
      <Part label="Frozen Balance" value={money(frozenMinor, currency)} />
    </View>
    <View style={[styles.line, styles.wrapping]}>
      <Column word={110}>
        <VelmoraButton onPress={() => openPage('/wallet/recharge')}>Top up</VelmoraButton>
      </Column>
      <Column word={110}>
        <VelmoraButton secondary onPress={() => openPage('/wallet/withdraw')}>
          Withdraw
        </VelmoraButton>
      </Column>
    </View>
  </View>
);

/**
 * Two of these share a row. `grow` gives them equal widths, so a long amount in one can't push the
 * other aside.
 */
const Part = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.grow}>
    <Text style={styles.label}>{label}</Text>
    <FittedText style={styles.part}>{value}</FittedText>
  </View>
);

/**
 * `path` is a `Path` and not a plain string, so a route that this type doesn't know fails to
 * compile.
 */
type ShortcutProps = { label: string; icon: MaterialIconName; path: Path };

/**
 * The labels also serve as React keys and so must differ. The entries share one row in equal
 * columns: a fifth would narrow them all, and the label style is fitted to the present width.
 */
const SHORTCUTS: ShortcutProps[] = [
  { label: 'Transactions', icon: 'receipt-long', path: '/wallet/records' },
  { label: 'Coupons', icon: 'confirmation-number', path: '/wallet/coupons' },
  { label: 'Shopping payments', icon: 'shopping-bag', path: '/orders' },
  { label: 'Shipping payments', icon: 'inventory-2', path: '/parcels' },
];

/**
 * The phone's text size setting can enlarge the label by 1.1 at most, from 12 to 13.2, because the
 * columns are too narrow for more. The icon has no text of its own, so the button is named by its
 * label.
 */
const Shortcut = ({ label, icon, path }: ShortcutProps) => (
  <Pressable
    role="button"
    aria-label={label}
    onPress={() => openPage(path)}
    style={({ pressed }) => [styles.shortcut, pressed && styles.pressed]}
  >
    <MaterialIcon name={icon} size={24} color={colors.ink} />
    <Text maxFontSizeMultiplier={1.1} style={styles.shortcutLabel}>
      {label}
    </Text>
  </Pressable>
);

/**
 * `hitSlop` widens the touch area by 12 on each side without taking room in the card's title row.
 */
const ViewAll = () => (
  <Pressable role="button" hitSlop={12} onPress={() => openPage('/wallet/records')} style={styles.viewAll}>
    <Text style={textStyles.muted}>View all</Text>
    <MaterialIcon name="chevron-right" size={18} color={colors.secondary} />
  </Pressable>
);

/**
 * Goes through the states of the load in a fixed order: failed, not there yet, empty, filled.
 */
const Recent = ({ entries }: { entries: Loadable<WalletTransaction[]> }) => {
  // Failure is asked about first. After the next check, a failed load without data would look as
  // if it were still loading.
  if (entries.failed) return <WalletFailure message="Unable to load transaction records." onRetry={entries.retry} />;
  if (!entries.data) return <Text style={textStyles.muted}>Loading transactions…</Text>;
  // An empty array is truthy, so it passes the check above and needs one of its own. Without it,
  // the card would show no text at all.
  if (entries.data.length === 0) return <Text style={textStyles.muted}>No transactions yet. Top up to get started.</Text>;
  // Takes the first five in the order in which the repository gave them; nothing is sorted here.
  // With three entries, `slice` returns all three.
  return entries.data
    .slice(0, 5)
    .map((entry) => <TransactionRow key={entry.id} entry={entry} note={dateInChina(entry.createdAt)} />);
};

/**
 * `total` and `other` share a line and both may shrink. React Native doesn't shrink items in a row
 * by default, so without this two long amounts would run past the edge of the card. `end` pushes
 * the time of the last update to the right with an automatic margin.
 */
const styles = StyleSheet.create({
  heading: { paddingVertical: velmoraSpacing[2], gap: 2 },
  balance: { padding: velmoraSpacing[5], gap: velmoraSpacing[4], borderRadius: velmoraRadius.hero, backgroundColor: colors.ink },
  line: { gap: velmoraSpacing[2], flexDirection: 'row', alignItems: 'center' },
  label: { fontSize: 12, lineHeight: 18, color: colors.borderStrong },
  wrapping: { flexWrap: 'wrap' },
  end: { marginLeft: 'auto' },
  total: { flexShrink: 1, fontSize: 34, lineHeight: 42, fontWeight: '800', color: colors.surface },
  part: { fontSize: 16, lineHeight: 24, fontWeight: '700', color: colors.surface },
  other: { flexShrink: 1 },
  grow: { flex: 1 },
  shortcuts: { paddingVertical: velmoraSpacing[2], flexDirection: 'row' },
  shortcut: { flex: 1, minHeight: 72, paddingVertical: 8, gap: 6, alignItems: 'center' },
  pressed: { opacity: 0.6 },
  // The longest word is a little wider than its column on the smallest phones. Two words take two lines: on one, they would
  // cover the next label.
  shortcutLabel: { maxWidth: 88, marginHorizontal: -6, fontSize: 12, lineHeight: 16, color: colors.ink, textAlign: 'center' },
  viewAll: { flexDirection: 'row', alignItems: 'center' },
  note: {
    paddingTop: velmoraSpacing[3],
    gap: velmoraSpacing[2],
    flexDirection: 'row',
    borderTopWidth: 1,
    borderTopColor: colors.border,
  },
});
