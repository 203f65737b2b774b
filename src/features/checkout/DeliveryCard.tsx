import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, Text, View, type ViewInstance } from 'react-native';
import type { CheckoutAddress } from '@/core/contracts/checkout';
import { texts } from '@/core/rules/texts';
import { checkoutLayout } from '@/features/checkout/checkoutLayout';
import { DeliveryEditor } from '@/features/checkout/DeliveryEditor';
import type { DeliveryAddress } from '@/features/checkout/useDeliveryAddress';
import { LinkButton } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = {
  delivery: DeliveryAddress;
  isEditing: boolean;
  refusals: number;
  onEdit: (isEditing: boolean) => void;
  onReveal: (part: ViewInstance) => void;
  /** Opens the address book with the typed address. Undefined without an address book. */
  onSave?: () => void;
};

export function DeliveryCard({ delivery, isEditing, refusals, onEdit, onReveal, onSave }: Props) {
  const text = useTexts(TEXTS);
  // with a typed address, "Done" opens the address book to save it
  const toggle = () => (isEditing && delivery.isEdited && onSave ? onSave() : onEdit(!isEditing));

  // the long form has closed, and the customer must see the address in its place
  const card = useRef<ViewInstance>(null);
  const showCard = useEffectEvent(() => card.current && onReveal(card.current));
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
      {delivery.loading && <Text style={ui.muted}>{text.loading}</Text>}
      {delivery.failed && (
        <>
          <Text role="alert" accessibilityLiveRegion="polite" style={ui.body}>
            {text.failed}
          </Text>
          <LinkButton label={text.retry} onPress={delivery.reload} />
        </>
      )}
      <Summary address={delivery.address} />
      {onSave && <Text style={ui.muted}>{text.isSaved}</Text>}
      {isEditing && (
        <DeliveryEditor
          delivery={delivery}
          refusals={refusals}
          onDone={() => onEdit(false)}
          onReveal={onReveal}
          onSave={onSave}
        />
      )}
    </View>
  );
}

function Summary({ address }: { address: CheckoutAddress }) {
  const text = useTexts(TEXTS);
  const { recipient, line1, city, region, postalCode, country, phone, email } = address;
  const place = [line1, city, region, postalCode, country].filter(Boolean).join(', ');
  return (
    <View style={styles.summary}>
      <Text style={[ui.body, styles.recipient]}>{recipient || text.none}</Text>
      {[place, phone, email].map(
        (line, index) =>
          line && (
            <Text key={index} style={ui.muted}>
              {line}
            </Text>
          ),
      )}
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
  recipient: { fontWeight: '600' },
});
