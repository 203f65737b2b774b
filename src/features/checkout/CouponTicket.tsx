/*
 * Draws one coupon as a ticket, with its value on the left and its name, state and eligibility
 * beside it. A usable coupon has a button that selects or removes it, while an unusable one is a
 * single large button that reports the press as refused. Both forms share the same inner content.
 * The ticket doesn't remember whether it is chosen; the caller passes that in and handles each
 * press.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { CheckoutCouponOption } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';
import { FittedText } from '@/platform/fittedText';
import { commerceMoney } from '@/ui/commerce/money';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  coupon: CheckoutCouponOption;
  chosen: boolean;
  disabled: boolean;
  onChoose: () => void;
  /** The customer pressed a coupon that can't be used. */
  onRefuse: () => void;
};

export function CouponTicket({ coupon, chosen, disabled, onChoose, onRefuse }: Props) {
  const text = useTexts(TEXTS);
  const states = useTexts(couponStateLabels);
  const { code, name, currency, eligible, reason, state, minSpendMinor } = coupon;
  // Eligibility goes before appearance, so a GOLD coupon that can't be used gets the same grey as
  // any other unusable one.
  const colors = eligible ? APPEARANCES[coupon.appearance] : UNUSABLE;
  // Built before the two forms part, so they can't show different facts. The minimum is kept in
  // hundredths: 5000 in USD reads 'Min. USD 50', 1250 reads 'Min. USD 12.5', and 0 reads 'No
  // minimum'.
  const words = (
    <>
      <View style={[styles.value, { backgroundColor: colors.block }]}>
        <FittedText style={[styles.amount, { color: colors.amount }]}>{faceValue(coupon)}</FittedText>
        <Text style={[ui.muted, styles.centred, { color: colors.text }]}>
          {minSpendMinor > 0 ? `${text.minimum}${currency} ${minSpendMinor / 100}` : text.noMinimum}
        </Text>
      </View>
      <View style={styles.details}>
        <Text numberOfLines={2} style={ui.body}>
          {name}
        </Text>
        <Text style={[ui.muted, styles.badge, { color: colors.text, backgroundColor: colors.block }]}>{states[state]}</Text>
        <Text style={ui.muted}>{eligible ? text.eligible : (text.reasons.get(reason ?? '') ?? text.unusable)}</Text>
      </View>
    </>
  );
  // The ticket stays pressable so that `onRefuse` can run and the caller can respond. `disabled`
  // isn't used in this form; it only blocks the button of a usable coupon.
  if (!eligible) {
    // A missing reason, or a code that the map doesn't have, ends in the fallback, so the label
    // always says something after the name.
    const why = text.reasons.get(reason ?? '') ?? 'Unavailable';
    return (
      <Pressable role="button" aria-label={`${name}: ${why}`} onPress={onRefuse} style={styles.ticket}>
        {words}
      </Pressable>
    );
  }
  // Only the button reacts here, not the whole ticket. `onChoose` runs for selecting and for
  // removing, so the caller has to tell them apart by what is chosen now. The hitSlop of 8 on each
  // side makes the 30 high button about 46 high to the touch.
  return (
    <View style={styles.ticket}>
      {words}
      <Pressable
        role="button"
        aria-label={`${chosen ? text.remove : text.select} ${code}`}
        disabled={disabled}
        hitSlop={8}
        onPress={onChoose}
        style={[styles.button, chosen && styles.chosen]}
      >
        <FittedText style={styles.buttonText}>{chosen ? text.selected : text.select}</FittedText>
      </Pressable>
    </View>
  );
}

/**
 * A PERCENT coupon shows its plain value, so 20 becomes '20%'. Other types show the formatted face
 * value without a final '.00': an amount ending in 10.00 is cut to 10, while 10.50 stays whole,
 * because the pattern matches only at the end.
 */
const faceValue = ({ discountType, discountValue, faceValueMinor, currency }: CheckoutCouponOption): string =>
  discountType === 'PERCENT' ? `${discountValue}%` : commerceMoney(faceValueMinor, currency).replace(/\.00$/, '');

/**
 * The keys are the values of a coupon's `state`, so a new state needs a label here or its badge
 * stays empty.
 */
export const couponStateLabels = texts({
  AVAILABLE: ['Available', '可用'],
  UNAVAILABLE: ['Unavailable', '不可用'],
  USED: ['Used', '已使用'],
  EXPIRED: ['Expired', '已过期'],
});

/**
 * `reasons` has one Map per language, and a code must be added to both. Looking up an unknown code
 * gives undefined, which leads to the general text instead of an empty line.
 */
const TEXTS = texts({
  minimum: ['Min. ', '满 '],
  noMinimum: ['No minimum', '无门槛'],
  eligible: ['Eligible for this order', '适用于此订单'],
  unusable: ['Unavailable for this order', '当前订单不可用'],
  select: ['Select', '选择'],
  selected: ['Selected', '已选中'],
  remove: ['Remove', '移除'],
  reasons: [
    new Map([
      ['USED', 'This coupon has already been used.'],
      ['VOID', 'This coupon is no longer available.'],
      ['EXPIRED', 'This coupon has expired.'],
      ['UNAVAILABLE', 'This coupon is reserved for another order.'],
      ['FEE_SCOPE_MISMATCH', 'Not applicable to product purchases.'],
      ['CURRENCY_MISMATCH', 'Not applicable to this order currency.'],
      ['TARGET_NOT_MATCHED', 'Not applicable to the selected products or stores.'],
      ['MIN_SPEND_NOT_MET', 'Minimum purchase amount has not been reached.'],
    ]),
    new Map([
      ['USED', '此优惠券已使用。'],
      ['VOID', '此优惠券已失效。'],
      ['EXPIRED', '此优惠券已过期。'],
      ['UNAVAILABLE', '此优惠券已被其他订单占用。'],
      ['FEE_SCOPE_MISMATCH', '不适用于商品购买。'],
      ['CURRENCY_MISMATCH', '不适用于当前订单币种。'],
      ['TARGET_NOT_MATCHED', '不适用于所选商品或店铺。'],
      ['MIN_SPEND_NOT_MET', '未达到最低消费金额。'],
    ]),
  ],
});

/**
 * Chosen by the coupon's `appearance`. `block` is the background behind both the value and the
 * state badge, so `text` has to be readable on it.
 */
const APPEARANCES = {
  NORMAL: { block: '#FDECE7', amount: '#E8442E', text: '#D8351F' },
  GOLD: { block: '#FBF3E6', amount: '#9A6E2C', text: '#9A6E2C' },
};
const UNUSABLE = { block: '#F6F6F6', amount: commerceColors.secondary, text: commerceColors.secondary };

/**
 * `overflow: 'hidden'` cuts the coloured value block to the ticket's rounded corners. The button's
 * radius of 15 is half its minimum height of 30, which gives round ends. `chosen` comes after
 * `button` in the style list, so its border colour wins.
 */
const styles = StyleSheet.create({
  ticket: {
    gap: 12,
    paddingRight: 12,
    flexDirection: 'row',
    alignItems: 'center',
    overflow: 'hidden',
    borderRadius: 8,
    backgroundColor: commerceColors.surface,
  },
  value: { width: 104, minHeight: 96, alignSelf: 'stretch', padding: 8, justifyContent: 'center' },
  amount: { ...commerceFonts.semibold, fontSize: 24, lineHeight: 32, textAlign: 'center' },
  centred: { textAlign: 'center' },
  details: { flex: 1, paddingVertical: 12, gap: 4 },
  badge: { alignSelf: 'flex-start', paddingHorizontal: 6, borderRadius: 4 },
  button: {
    width: 66,
    minHeight: 30,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: commerceColors.ink,
    borderRadius: 15,
  },
  chosen: { borderColor: commerceColors.accent, backgroundColor: commerceColors.accent },
  buttonText: { ...commerceFonts.medium, fontSize: 12, lineHeight: 16, color: commerceColors.ink },
});
