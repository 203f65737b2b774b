/*
 * Small pieces for showing wallet data: transaction rows, dates, label and value rows, and a
 * failure with a retry button. They keep no state and draw what they are given. A row adds the
 * plus sign itself, while the minus comes from money, so -1200 in USD reads "-$12.00". A change of
 * zero gets neither a plus nor the credit colour.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { WalletTransaction, WalletTransactionType } from '@/core/contracts/wallet';
import { writeDate } from '@/core/rules/dates';
import { money } from '@/features/account/wallet/money';
import { VelmoraButton } from '@/ui/brand/controls';
import { textStyles } from '@/ui/brand/textStyles';
import { velmoraColors as colors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';

/**
 * Types that aren't listed here fall back to the shopping bag in transactionIcon, so a new type
 * still gets an icon.
 */
const ICONS = new Map<WalletTransactionType, MaterialIconName>([
  ['recharge', 'add-card'],
  ['withdrawal', 'account-balance'],
  ['refund', 'replay'],
]);

export const transactionIcon = (type: WalletTransactionType): MaterialIconName => ICONS.get(type) ?? 'shopping-bag';

/** `note` is the line below the title, such as the date. */
export const TransactionRow = ({ entry, note }: { entry: WalletTransaction; note: string }) => (
  <View style={styles.row}>
    <View style={styles.disc}>
      <MaterialIcon name={transactionIcon(entry.type)} size={20} color={colors.ink} />
    </View>
    <View style={styles.words}>
      <Text numberOfLines={2} style={textStyles.strong}>
        {entry.detail}
      </Text>
      <Text style={textStyles.muted}>{note}</Text>
    </View>
    <Text style={[textStyles.strong, styles.change, entry.amountMinor > 0 && styles.credit]}>
      {`${entry.amountMinor > 0 ? '+' : ''}${money(entry.amountMinor, entry.currency)}`}
    </Text>
  </View>
);

/** The backend's times without a zone are in the zone of China already. */
export function dateInChina(moment: string): string {
  // Accepts Z, +08:00 and +0800 at the end. The day at the end of a date such as 07-06 doesn't
  // match, because four digits must follow the sign.
  const hasZone = /(Z|[+-]\d\d:?\d\d)$/.test(moment);
  // A text without a colon has no time of day, so it is passed on without an offset. A time such
  // as 09:30:00 becomes 09:30:00+08:00; otherwise it could be read in the zone of the phone and
  // land on another day. An empty result is shown as a dash.
  return writeDate(hasZone || !moment.includes(':') ? moment : `${moment}+08:00`, '7/6/2026', 'en', 'UTC+8') || '—';
}

/**
 * Announced politely, so a screen reader finishes its sentence before it reads the message.
 */
export const WalletFailure = ({ message, onRetry }: { message: string; onRetry(): void }) => (
  <View role="alert" aria-live="polite" style={styles.failure}>
    <Text style={textStyles.muted}>{message}</Text>
    <VelmoraButton secondary onPress={onRetry}>
      Retry
    </VelmoraButton>
  </View>
);

export const NO_BALANCE = 'Unable to load your wallet right now.';

/** Strong for a total. */
export const DetailAmountRow = ({ label, value, strong = false }: { label: string; value: string; strong?: boolean }) => (
  <View style={styles.amountRow}>
    <Text style={[styles.label, strong ? textStyles.strong : textStyles.body]}>{label}</Text>
    <Text style={[styles.amount, strong ? styles.total : textStyles.body]}>{value}</Text>
  </View>
);

/** The box of a message about an earlier command. */
export const { notice } = StyleSheet.create({
  notice: { padding: 12, gap: 8, borderRadius: velmoraRadius.lg, backgroundColor: colors.accentSoft },
});

/**
 * The automatic left margins keep amounts at the right edge, also after they have wrapped to a
 * line of their own. The minimum width of words is what forces that wrap, instead of squeezing the
 * text to nothing.
 */
const styles = StyleSheet.create({
  // in large text, the amount moves below the words
  row: { minHeight: 48, columnGap: 12, flexDirection: 'row', flexWrap: 'wrap', alignContent: 'center', alignItems: 'center' },
  disc: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: velmoraRadius.full,
    backgroundColor: colors.accentSoft,
  },
  words: { flex: 1, minWidth: '40%' },
  change: { marginLeft: 'auto' },
  credit: { color: colors.success },
  failure: { gap: 12, alignItems: 'flex-start' },
  // the value moves below a label that leaves too little room
  amountRow: { columnGap: 8, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline' },
  label: { flexShrink: 1 },
  amount: { flexShrink: 1, marginLeft: 'auto', textAlign: 'right' },
  total: { ...velmoraTypography.title, color: colors.ink },
});
