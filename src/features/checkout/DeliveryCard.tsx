/*
 * Shows the chosen delivery address as a summary and, while `isEditing` is true, the form for
 * changing it below. The editing state belongs to the page: the link in the head calls `page.show`
 * or `onSave`, and the result comes back as a new `isEditing` prop. Address, edit flag and the
 * state of the saved addresses come from `delivery`, which the editor shares, so the summary
 * follows what is typed. When editing ends, the card passes its own view to `onReveal`.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, Text, View, type ViewInstance } from 'react-native';
import type { CheckoutAddress } from '@/core/contracts/checkout';
import { texts } from '@/core/rules/texts';
import { checkoutLayout } from '@/features/checkout/checkoutLayout';
import type { CheckoutPage } from '@/features/checkout/checkoutPage';
import { DeliveryEditor } from '@/features/checkout/DeliveryEditor';
import { isBlank } from '@/features/checkout/deliveryAddress';
import type { Checkout } from '@/features/checkout/useCheckoutPage';
import { LinkButton } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = {
  page: CheckoutPage;
  delivery: Checkout['delivery'];
  isEditing: boolean;
  onReveal: (part: ViewInstance) => void;
  /** Opens the address book with the typed address. Undefined without an address book. */
  onSave?: () => void;
};

export function DeliveryCard({ page, delivery, isEditing, onReveal, onSave }: Props) {
  const text = useTexts(TEXTS);
  // All three conditions on the typed address must hold for "Done" to call `onSave`: it was
  // edited, it isn't blank, and there is an address book. If one fails, "Done" only closes the
  // form through `page.show`.
  const { address, isEdited, saved } = delivery;
  // with a typed address, "Done" opens the address book to save it
  const toggle = () => (isEditing && isEdited && !isBlank(address) && onSave ? onSave() : page.show({ isEditing: !isEditing }));

  // the long form has closed, and the customer must see the address in its place
  const card = useRef<ViewInstance>(null);
  // An effect event reads the newest `onReveal` without being a dependency. As a dependency, a new
  // callback from the parent would run the cleanup below and scroll the page in the middle of
  // typing.
  const showCard = useEffectEvent(() => card.current && onReveal(card.current));
  // The work is in the cleanup, which runs when `isEditing` goes from true to false, after the
  // form has left the tree. Opening the form scrolls nothing. On unmount the ref is already null,
  // so `onReveal` isn't called.
  useEffect(() => (isEditing ? () => void showCard() : undefined), [isEditing]);

  return (
    <View ref={card} style={checkoutLayout.card}>
      <View style={styles.head}>
        <FeatherIcon name="map-pin" size={20} color={commerceColors.ink} />
        <Text role="heading" style={[ui.heading, styles.title]}>
          {text.title}
        </Text>
        <LinkButton label={isEditing ? text.done : text.change} onPress={toggle} />
      </View>
      {saved.loading && !saved.data && <Text style={ui.muted}>{text.loading}</Text>}
      {saved.failed && (
        <>
          <Text role="alert" accessibilityLiveRegion="polite" style={ui.body}>
            {text.failed}
          </Text>
          <LinkButton label={text.retry} onPress={saved.retry} />
        </>
      )}
      <Summary address={address} />
      {onSave && <Text style={ui.muted}>{text.isSaved}</Text>}
      {isEditing && <DeliveryEditor page={page} delivery={delivery} onReveal={onReveal} onSave={onSave} />}
    </View>
  );
}

function Summary({ address }: { address: CheckoutAddress }) {
  const text = useTexts(TEXTS);
  const { recipient, line1, city, region, postalCode, country, phone, email } = address;
  // Empty parts are dropped before joining, so no stray commas appear: "12 Harbour Road",
  // "Boston", an empty region, "02110" and "US" give "12 Harbour Road, Boston, 02110, US". With no
  // parts at all, `place` is empty and the filter below drops its line too.
  const place = [line1, city, region, postalCode, country].filter(Boolean).join(', ');
  return (
    <View style={styles.summary}>
      <Text style={[ui.body, styles.recipient]}>{recipient || text.none}</Text>
      {[place, phone, email].filter(Boolean).map((line) => (
        <Text key={line} style={ui.muted}>
          {line}
        </Text>
      ))}
    </View>
  );
}

const TEXTS = texts({
  title: ['Delivery address', '收货地址'],
  change: ['Change', '修改'],
  done: ['Done', '完成'],
  none: ['Choose or enter a delivery address', '请选择或填写收货地址'],
  loading: ['Loading account addresses…', '正在读取账户地址…'],
  failed: [
    'Account addresses could not be loaded. Retry or enter your recipient details.',
    '账户地址读取失败，可重试或填写收货信息。',
  ],
  retry: ['Retry account addresses', '重新读取地址'],
  isSaved: [
    'Your delivery details are saved to your address book when you submit.',
    '提交订单时，收货信息将保存到你的账户地址簿。',
  ],
});

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  summary: { gap: 4 },
  recipient: commerceFonts.semibold,
});
