import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, TextInput, View } from 'react-native';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';
import { itemStyles } from '@/features/orders/items/itemStyles';
import { useServicePurchase } from '@/features/orders/items/useServicePurchase';
import { Choice } from '@/ui/Choice';
import { Action } from '@/ui/commerce/controls';
import { commerceMoney } from '@/ui/commerce/money';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = {
  orderId: string;
  item: { id: string; title: string };
  repository: RetailOrderRepository;
  onClose: () => void;
  onPurchased: () => void;
};

/** Sells services for an item that is already paid. */
export function ServicePurchaseSheet({ orderId, item, repository, onClose, onPurchased }: Props) {
  const text = useTexts(TEXTS);
  const states = useTexts(STATES);
  const purchase = useServicePurchase(orderId, item.id, repository, onPurchased);
  const { options, choice, busy, balance } = purchase;
  const { currency = 'USD', offers = [], purchases = [] } = options ?? {};
  const money = (minor: number) => commerceMoney(minor, currency);
  const total = money(purchase.totalMinor);
  const close = () => {
    if (!busy) onClose();
  };
  const topUp = () => {
    close();
    router.push({ pathname: '/wallet/recharge', params: { currency } });
  };
  const message = purchase.failed ? text.unread : purchase.isUnconfirmed ? text.unconfirmed : '';

  const footer = (
    <View style={styles.footer}>
      <View style={itemStyles.head}>
        <Text style={[ui.muted, itemStyles.grows]}>{text.total}</Text>
        <Text style={styles.price}>{total}</Text>
      </View>
      <Action label={busy ? text.paying : text.pay(total)} disabled={!purchase.canPay} onPress={purchase.pay} />
    </View>
  );

  return (
    <Sheet visible avoidKeyboard title={text.title} onClose={close} footer={footer}>
      <View style={styles.body}>
        <Text style={itemStyles.title}>{item.title}</Text>
        <Text style={ui.muted}>{text.notice}</Text>
        {purchase.loading && <Text style={ui.muted}>{text.loading}</Text>}
        {options && !options.eligible && <Text style={styles.refused}>{text.notEligible}</Text>}

        {offers.map((offer) => {
          const isChosen = offer.id === choice?.offer.id;
          return (
            <Choice
              key={offer.id}
              role="radio"
              label={offer.name}
              chosen={isChosen}
              disabled={busy}
              onPress={() => purchase.chooseOffer(offer)}
              style={[styles.offer, isChosen && styles.chosen]}
            >
              <View style={itemStyles.head}>
                <Text style={[ui.body, itemStyles.grows]}>{`${isChosen ? '●' : '○'} ${offer.name}`}</Text>
                <Text style={styles.price}>{money(offer.unitPriceMinor)}</Text>
              </View>
              {offer.description !== '' && <Text style={ui.muted}>{offer.description}</Text>}
            </Choice>
          );
        })}

        {choice && (
          <View style={itemStyles.head}>
            <Text style={[ui.body, itemStyles.grows]}>{text.quantity}</Text>
            <Step
              sign="−"
              label={text.less}
              disabled={busy || choice.quantity <= 1}
              onPress={() => purchase.edit({ quantity: choice.quantity - 1 })}
            />
            <Text style={ui.body}>{choice.quantity}</Text>
            <Step
              sign="＋"
              label={text.more}
              disabled={busy || choice.quantity >= choice.offer.maximumQuantity}
              onPress={() => purchase.edit({ quantity: choice.quantity + 1 })}
            />
          </View>
        )}
        {choice?.offer.instructionsEnabled && (
          <View style={styles.field}>
            <Text style={ui.muted}>{choice.offer.instructionsRequired ? text.required : text.optional}</Text>
            <TextInput
              aria-label={text.instructions}
              multiline
              editable={!busy}
              maxLength={choice.offer.instructionsMaxLength}
              value={choice.instructions}
              onChangeText={(instructions) => purchase.edit({ instructions })}
              style={styles.input}
            />
          </View>
        )}

        {options?.eligible && (
          <View style={itemStyles.records}>
            <View style={itemStyles.head}>
              <Text style={[ui.body, itemStyles.grows]}>{text.balance}</Text>
              <Text style={styles.price}>{balance.summary ? money(balance.summary.availableMinor) : '—'}</Text>
            </View>
            {choice && balance.summary && !balance.isCovered && <Text style={styles.refused}>{text.insufficient}</Text>}
            <View style={styles.links}>
              <Link label={text.refresh} disabled={busy || balance.isLoading} onPress={() => void balance.refresh()} />
              <Link label={text.topUp} disabled={busy} onPress={topUp} />
            </View>
          </View>
        )}
        {message !== '' && (
          <Text role="alert" accessibilityLiveRegion="polite" style={styles.refused}>
            {message}
          </Text>
        )}
        {!purchase.loading && <Link label={text.reload} disabled={busy} onPress={purchase.reload} />}

        {purchases.length > 0 && (
          <View style={styles.field}>
            <Text style={itemStyles.title}>{text.purchases}</Text>
            {purchases.map(({ id, serviceName, quantity, totalMinor, status }) => (
              <View key={id}>
                <Text style={ui.body}>{`${serviceName} × ${quantity}`}</Text>
                <Text style={ui.muted}>{`${money(totalMinor)} · ${states.get(status) ?? status}`}</Text>
              </View>
            ))}
          </View>
        )}
      </View>
    </Sheet>
  );
}

type ControlProps = { label: string; disabled: boolean; onPress: () => void };

const Link = ({ label, disabled, onPress }: ControlProps) => (
  <Pressable role="button" aria-disabled={disabled} disabled={disabled} onPress={onPress} style={itemStyles.link}>
    <Text style={[ui.link, disabled && itemStyles.off]}>{label}</Text>
  </Pressable>
);

const Step = ({ sign, label, disabled, onPress }: ControlProps & { sign: string }) => (
  <Pressable
    role="button"
    aria-label={label}
    aria-disabled={disabled}
    disabled={disabled}
    onPress={onPress}
    style={[ui.iconButton, disabled && itemStyles.off]}
  >
    <Text style={styles.price}>{sign}</Text>
  </Pressable>
);

const STATES = {
  en: new Map([
    ['PENDING', 'Pending'],
    ['PROCESSING', 'In progress'],
    ['COMPLETED', 'Completed'],
    ['ABNORMAL', 'Needs attention'],
  ]),
  zh: new Map([
    ['PENDING', '待作业'],
    ['PROCESSING', '作业中'],
    ['COMPLETED', '已完成'],
    ['ABNORMAL', '异常待处理'],
  ]),
};

const TEXTS = texts({
  title: ['Add services', '补购增值服务'],
  notice: [
    'Warehouse work starts after payment. Intake confirmation and parcel submission wait until services finish. Items submitted for international shipping are unavailable.',
    '付款成功后交由仓库处理。服务完成前暂停确认入库和提交包裹；已提交国际发货的商品不可补购。',
  ],
  loading: ['Loading published services…', '正在读取已发布服务…'],
  notEligible: [
    'This item is unavailable for additional services. Refresh the order.',
    '当前商品状态不支持补购，请返回刷新订单。',
  ],
  quantity: ['Quantity', '数量'],
  less: ['Decrease quantity', '减少数量'],
  more: ['Increase quantity', '增加数量'],
  required: ['Instructions (required)', '作业要求（必填）'],
  optional: ['Instructions (optional)', '作业要求（选填）'],
  instructions: ['Service instructions', '作业要求'],
  balance: ['Available wallet balance', '钱包可用余额'],
  insufficient: [
    'Insufficient balance. Top up, then return to choose your service.',
    '余额不足，请先充值，再返回选择服务。',
  ],
  refresh: ['Refresh balance', '刷新余额'],
  topUp: ['Top up', '去充值'],
  reload: ['Reload services', '重新加载服务'],
  purchases: ['Additional purchases', '补购记录'],
  total: ['Wallet payment', '钱包支付合计'],
  pay: [(total: string) => `Pay ${total}`, (total) => `确认支付 ${total}`],
  paying: ['Confirming payment…', '正在确认付款…'],
  unread: ['Services are unavailable. Please retry.', '服务暂时无法读取，请重试。'],
  unconfirmed: [
    'Payment is unconfirmed. Refresh your balance and retry; the same purchase will not be charged twice. Reload services if the price or item changed.',
    '付款未确认。请刷新余额后重试；同一次购买不会重复扣款。若价格或商品状态变化，请重新加载服务。',
  ],
});

const { ink, danger, border, accent, surface } = commerceColors;

const styles = StyleSheet.create({
  body: { paddingHorizontal: 16, gap: 12 },
  refused: { ...commerceFonts.regular, fontSize: 13, lineHeight: 19, color: danger },
  offer: { padding: 12, gap: 4, borderWidth: 1, borderColor: border, borderRadius: 8, backgroundColor: surface },
  chosen: { borderColor: accent },
  price: { ...commerceFonts.semibold, fontSize: 14, lineHeight: 20, color: ink },
  field: { gap: 8 },
  input: {
    minHeight: 72,
    padding: 12,
    borderWidth: 1,
    borderColor: border,
    borderRadius: 8,
    ...commerceFonts.regular,
    fontSize: 14,
    lineHeight: 20,
    color: ink,
    textAlignVertical: 'top',
  },
  links: { columnGap: 24, flexDirection: 'row', flexWrap: 'wrap' },
  footer: { paddingHorizontal: 16, paddingTop: 12, gap: 12, borderTopWidth: 1, borderTopColor: border },
});
