/*
 * Shows one after-sale request as a card that opens the request's own page when pressed.
 * Everything comes from the `request` prop; the card keeps no state, and shares its status badge,
 * wording and money format with the other after-sales pages.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { AfterSaleRequest } from '@/core/contracts/afterSale';
import { writeDate } from '@/core/rules/dates';
import { afterSaleMoney, StatusBadge, words } from '@/features/account/afterSales/afterSaleParts';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

export function RequestCard({ request }: { request: AfterSaleRequest }) {
  const { id, requestNo, orderNo, status, lineTitle, reason, createdAt, refundMinor, currency } = request;
  // The label on the card takes the place of the texts inside it for a screen reader, so the
  // status, title and amount are repeated in `aria-valuetext`. The lower line falls back to the
  // raw `createdAt` when `writeDate` returns an empty text, so that the date is never blank.
  return (
    <Pressable
      role="button"
      aria-label={`Open ${requestNo}`}
      aria-valuetext={`${words(status)}, ${lineTitle}, ${afterSaleMoney(refundMinor, currency)}`}
      onPress={() => openPage({ pathname: '/after-sales/[id]', params: { id } })}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View style={styles.line}>
        <View style={styles.grow}>
          <Text style={styles.number}>{requestNo}</Text>
          <Text style={styles.detail}>{orderNo}</Text>
        </View>
        <StatusBadge status={status} />
      </View>
      <Text numberOfLines={2} style={styles.title}>
        {lineTitle}
      </Text>
      <View style={[styles.line, styles.sum]}>
        <Text style={[styles.detail, styles.reason]}>
          {`${words(reason)} · ${writeDate(createdAt, '7/6/2026', 'en') || createdAt}`}
        </Text>
        <Text style={styles.refund}>{afterSaleMoney(refundMinor, currency)}</Text>
      </View>
    </Pressable>
  );
}

/**
 * The automatic left margin of `refund` keeps the amount at the right edge, also when it has
 * wrapped onto a line of its own. `rowGap: 0` overrides the gap of 12 from `line`, which would
 * otherwise separate the two wrapped rows as well.
 */
const styles = StyleSheet.create({
  card: {
    padding: 14,
    gap: 10,
    borderWidth: 1,
    borderColor: velmoraColors.border,
    borderRadius: velmoraRadius.card,
    backgroundColor: velmoraColors.surface,
  },
  pressed: { backgroundColor: velmoraColors.surfaceMuted },
  line: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  grow: { flex: 1 },
  // in large text, the amount moves below the reason
  sum: { rowGap: 0, flexWrap: 'wrap' },
  reason: { flex: 1, minWidth: '55%' },
  number: { ...velmoraTypography.body, fontWeight: '800', color: velmoraColors.ink },
  detail: { fontSize: 12, lineHeight: 17, color: velmoraColors.secondary },
  title: { ...velmoraTypography.body, color: velmoraColors.ink },
  refund: { marginLeft: 'auto', fontSize: 15, lineHeight: 20, fontWeight: '800', color: velmoraColors.price },
});
