/*
 * Small pieces for after-sale pages: text helpers for amounts and codes, a correction of the
 * status, a coloured badge and a button that opens the form for a new request. title builds on
 * words, so underscores are replaced in one place. StatusBadge prints the status it is given and
 * doesn't call asShown, so a caller that wants the corrected status must pass the request through
 * asShown first.
 */
import { StyleSheet, Text } from 'react-native';
import type { AfterSaleRequest, AfterSaleStatus } from '@/core/contracts/afterSale';
import { velmoraColors, velmoraRadius } from '@/ui/brand/tokens';
import { commerceMoney } from '@/ui/commerce/money';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/** "¥1234.50": these pages write amounts without commas. */
export const afterSaleMoney = (minor: number, currency = 'CNY'): string => commerceMoney(minor, currency).replaceAll(',', '');

/** "wrong_item" → "wrong item" */
export const words = (code: string): string => code.replaceAll('_', ' ');

/** "wrong_item" → "Wrong Item" */
export const title = (code: string): string => words(code).replace(/\b[a-z]/g, (first) => first.toUpperCase());

/** The record of a return stays "requested" until the item is back, but it is on its way only after we have accepted it. */
export const asShown = (request: AfterSaleRequest): AfterSaleRequest =>
  request.isReturning && request.status === 'requested' ? { ...request, status: 'approved' } : request;

/**
 * A status without an entry in BADGE_COLORS, such as "requested", gets the accentSoft background.
 */
export const StatusBadge = ({ status }: { status: AfterSaleStatus }) => (
  <Text
    maxFontSizeMultiplier={1.3}
    style={[styles.badge, { backgroundColor: BADGE_COLORS.get(status) ?? velmoraColors.accentSoft }]}
  >
    {words(status)}
  </Text>
);

/**
 * The map can stand below the badge that uses it, because it is read only when a badge renders,
 * after the module has loaded.
 */
const BADGE_COLORS = new Map<AfterSaleStatus, string>([
  ['rejected', velmoraColors.dangerSoft],
  ['approved', velmoraColors.successSoft],
  ['refunded', velmoraColors.successSoft],
]);

/**
 * The pressed style comes last in the list, so its background replaces the one of the button.
 */
export const NewRequestButton = () => (
  <Pressable
    role="button"
    onPress={() => openPage('/after-sales/new')}
    style={({ pressed }) => [styles.button, pressed && styles.pressed]}
  >
    <MaterialIcon name="add" size={18} color={velmoraColors.ink} />
    <Text maxFontSizeMultiplier={1.3} style={styles.buttonText}>
      New request
    </Text>
  </Pressable>
);

/**
 * On iOS, a Text clips its background to the rounded corners only with overflow hidden.
 */
const styles = StyleSheet.create({
  badge: {
    paddingVertical: 4,
    paddingHorizontal: 10,
    overflow: 'hidden',
    borderRadius: velmoraRadius.full,
    fontSize: 10,
    lineHeight: 14,
    fontWeight: '800',
    color: velmoraColors.ink,
    textTransform: 'uppercase',
  },
  button: {
    minHeight: 40,
    paddingHorizontal: 16,
    gap: 4,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.accent,
  },
  pressed: { backgroundColor: velmoraColors.accentPressed },
  buttonText: { fontSize: 13, fontWeight: '800', color: velmoraColors.ink },
});
