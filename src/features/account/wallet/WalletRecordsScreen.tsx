/*
 * Shows the wallet's transactions as one long list that is loaded in pages, with a choice of type
 * above it. A single paged list holds the entries; the choice is applied to them on the phone and
 * isn't sent to the repository. The filtered result goes to the list component, which draws the
 * rows as one joined card, so the look of a row depends on its place after filtering.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { WalletRepository, WalletTransaction, WalletTransactionType } from '@/core/contracts/wallet';
import { money } from '@/features/account/wallet/money';
import { dateInChina, TransactionRow } from '@/features/account/wallet/walletParts';
import { velmoraColors as colors, velmoraRadius, velmoraSpacing } from '@/ui/brand/tokens';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { VelmoraSubHeader } from '@/ui/brand/VelmoraSubHeader';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { useFiltered } from '@/ui/hooks/useFiltered';
import { usePagedList } from '@/ui/hooks/usePagedList';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { textStyles } from '@/ui/brand/textStyles';

type Props = { repository?: Pick<WalletRepository, 'transactionPage'> };

export function WalletRecordsScreen({ repository = mobileRepositories.wallet }: Props) {
  const [filter, setFilter] = useState<'all' | WalletTransactionType>('all');
  // The key leaves out the filter, so the same loaded pages serve every choice of type.
  const all = usePagedList(['wallet-records'], (page) => repository.transactionPage(page), { keyOf });
  // The filter sees just the entries loaded so far. Before the first page arrives the result is
  // undefined and not an empty array, so loading isn't mistaken for an empty history.
  const records = useFiltered(
    all,
    all.data?.filter(({ type }) => filter === 'all' || type === filter),
  );
  // Compares by identity, which works because `filter` keeps the same objects. It looks at the
  // filtered records: of recharge, payment, recharge under "recharge", the first and third get the
  // rounded corners. A lone entry gets both styles, and a new page moves the lower corners to its
  // last row.
  const edgeOf = (entry: WalletTransaction) => [
    entry === records.data?.[0] && styles.first,
    entry === records.data?.at(-1) && styles.last,
  ];
  return (
    <VelmoraList
      isWholePage
      loadsAtEnd
      of={records}
      keyOf={keyOf}
      renderItem={(entry) => (
        <View style={[styles.entry, edgeOf(entry)]}>
          <TransactionRow entry={entry} note={`${dateInChina(entry.createdAt)} · Balance ${balanceOf(entry)}`} />
        </View>
      )}
      look={{ gap: 0 }}
      header={
        <View style={styles.header}>
          <VelmoraSubHeader title="Transaction History" />
          <View style={styles.month}>
            <MaterialIcon name="calendar-today" size={16} color={colors.secondary} />
            <Text style={textStyles.muted}>All months</Text>
          </View>
          <ChoiceRow role="radio" label="Type" options={FILTERS} chosen={filter} onChoose={setFilter} />
          <View style={styles.banner}>
            <MaterialIcon name="info-outline" size={18} color={colors.info} />
            <Text style={[textStyles.muted, styles.grow]}>Wallet balances are calculated from all confirmed ledger entries.</Text>
          </View>
        </View>
      }
      loading="Loading records…"
      failure="Unable to load transaction records."
      empty={<Text style={[textStyles.muted, styles.centred, styles.empty]}>No transactions in this view.</Text>}
      footer={<Text style={[textStyles.muted, styles.centred]}>All times shown are in UTC+8.</Text>}
    />
  );
}

const keyOf = ({ id }: WalletTransaction) => id;

/**
 * Apart from `all`, the keys have to be values of `WalletTransactionType`, because the chosen key
 * is compared with an entry's `type`. A key that matches none would show an empty view.
 */
const FILTERS = { all: 'All', recharge: 'Recharge', withdrawal: 'Withdrawal', payment: 'Payment', refund: 'Refund' };

/**
 * The balance comes with the entry and isn't added up from the rows, so hiding some of them
 * doesn't change it.
 */
const balanceOf = ({ balanceAfterMinor, currency }: WalletTransaction) => money(balanceAfterMinor, currency);

/**
 * `entry` has no top border, as the row above already draws that line. `first` brings it back for
 * the top row, so it has to come after `entry` in the style list.
 */
const styles = StyleSheet.create({
  header: { gap: velmoraSpacing[3], paddingBottom: velmoraSpacing[3] },
  month: { gap: 6, flexDirection: 'row', alignItems: 'center' },
  banner: {
    padding: velmoraSpacing[3],
    gap: velmoraSpacing[2],
    flexDirection: 'row',
    borderRadius: velmoraRadius.lg,
    backgroundColor: colors.infoSoft,
  },
  grow: { flex: 1 },
  entry: {
    paddingVertical: velmoraSpacing[2],
    paddingHorizontal: 14,
    borderWidth: 1,
    borderTopWidth: 0,
    borderColor: colors.border,
    backgroundColor: colors.surface,
  },
  first: { borderTopWidth: 1, borderTopLeftRadius: velmoraRadius.card, borderTopRightRadius: velmoraRadius.card },
  last: { borderBottomLeftRadius: velmoraRadius.card, borderBottomRightRadius: velmoraRadius.card },
  centred: { paddingTop: velmoraSpacing[3], textAlign: 'center' },
  empty: { paddingVertical: velmoraSpacing[8] },
});
