/*
 * Lists commissions in one card, in the order in which they are given, with the order number, the
 * amount and the status of each. It loads, sorts and cuts off nothing: the caller decides what is
 * in the list. An empty list gives a sentence instead of rows, while the button that opens the
 * agent page stays in the card's header either way.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { AffiliateCommission } from '@/core/contracts/affiliate';
import { affiliateCopy } from '@/features/account/affiliate/affiliateCopy';
import { money } from '@/features/account/wallet/money';
import { VelmoraCard } from '@/ui/brand/controls';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * The small line of a row joins the email and the day, and leaves out an empty part, so that no
 * separator dangles when there is no email. The day is the first ten characters of `createdAt`:
 * 2026-07-06T16:05:00Z reads 2026-07-06. It is therefore the day in the zone of that string, not
 * of the phone.
 */
export function CommissionLedger({ commissions, currency }: { commissions: AffiliateCommission[]; currency?: string }) {
  const copy = useTexts(affiliateCopy);
  return (
    <VelmoraCard
      title={copy.ledgerTitle}
      action={
        <Pressable role="button" hitSlop={12} onPress={() => openPage('/member-center/agent')} style={styles.all}>
          <Text style={styles.detail}>{copy.viewAll}</Text>
          <MaterialIcon name="chevron-right" size={18} color={velmoraColors.secondary} />
        </Pressable>
      }
    >
      {commissions.length === 0 && <Text style={styles.detail}>{copy.noActivity}</Text>}
      {commissions.map(({ id, orderNo, referredEmail, createdAt, commissionMinor, status }) => (
        <View key={id} style={styles.row}>
          <View style={styles.words}>
            <Text style={styles.number}>{orderNo}</Text>
            <Text style={styles.detail}>{[referredEmail, createdAt.slice(0, 10)].filter(Boolean).join(' · ')}</Text>
          </View>
          <View style={styles.end}>
            <Text style={styles.amount}>{money(commissionMinor, currency)}</Text>
            <Text maxFontSizeMultiplier={1.3} style={[styles.status, status === 'pending' && styles.pending]}>
              {copy.statuses[status]}
            </Text>
          </View>
        </View>
      ))}
    </VelmoraCard>
  );
}

/**
 * `status` has the colour for settled and withdrawn commissions, and `pending` replaces only its
 * background, so it must come later in the style array.
 */
const styles = StyleSheet.create({
  all: { flexDirection: 'row', alignItems: 'center' },
  detail: { fontSize: 12, lineHeight: 17, color: velmoraColors.secondary },
  row: { minHeight: 44, gap: 12, flexDirection: 'row', alignItems: 'center' },
  words: { flex: 1 },
  number: { ...velmoraTypography.body, fontWeight: '700', color: velmoraColors.ink },
  end: { gap: 4, alignItems: 'flex-end' },
  amount: { fontSize: 14, lineHeight: 19, fontWeight: '800', color: velmoraColors.price },
  status: {
    paddingVertical: 2,
    paddingHorizontal: 8,
    overflow: 'hidden',
    borderRadius: velmoraRadius.full,
    fontSize: 10,
    lineHeight: 14,
    fontWeight: '700',
    color: velmoraColors.ink,
    backgroundColor: velmoraColors.successSoft,
  },
  pending: { backgroundColor: velmoraColors.warningSoft },
});
