/*
 * Lets a customer buy a service for one order item from the wallet and shows what became of the
 * payment. The state comes from useServicePurchase, which loads the options on mount; the
 * component turns it into texts and amounts and hands it on to ServiceOffers. The button calls pay
 * in that hook, and the result comes back as new state, mostly as a message in the footer. While a
 * payment is busy, the sheet can't be closed and its own links are off.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { RetailOrderRepository, ServicePurchase } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';
import { NotStored } from '@/features/payments/unsettled';
import { itemStyles } from '@/features/orders/items/itemStyles';
import { ServiceOffers } from '@/features/orders/items/ServiceOffers';
import { useServicePurchase } from '@/features/orders/items/useServicePurchase';
import { Action, LinkButton } from '@/ui/commerce/controls';
import { commerceMoney } from '@/ui/commerce/money';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { failureText } from '@/ui/failureText';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';

/**
 * The hook creates its purchase once, from the first orderId, item.id, repository and onPurchased.
 * A sheet for another item therefore needs a new mount, for example through a key.
 */
type Props = {
  orderId: string;
  item: { id: string; title: string };
  repository: RetailOrderRepository;
  /**
   * Isn't called while a payment is busy.
   */
  onClose: () => void;
  /**
   * Called after a payment that succeeds while the sheet is open, not for an earlier purchase that
   * is only discovered on loading.
   */
  onPurchased: () => void;
};

/** Sells services for an item that is already paid. */
export function ServicePurchaseSheet({ orderId, item, repository, onClose, onPurchased }: Props) {
  const text = useTexts(TEXTS);
  const states = useTexts(STATES);
  const purchase = useServicePurchase(orderId, item.id, repository, onPurchased);
  const { options, choice, busy, balance } = purchase;
  // Until the options arrive, amounts are in USD and the list is empty, so the sheet can be drawn
  // at once.
  const { currency = 'USD', purchases = [] } = options ?? {};
  const money = (minor: number) => commerceMoney(minor, currency);
  const total = money(purchase.totalMinor);
  // Leaving during a payment would make the purchase ignore its answer, and the customer would
  // hear the result only on the next visit.
  const close = () => {
    if (!busy) onClose();
  };
  // While busy, close does nothing but the page would still open, so both links that call this are
  // disabled then.
  const topUp = () => {
    close();
    openPage({ pathname: '/wallet/recharge', params: { currency } });
  };
  // An unknown balance also counts as not covered, so the summary is checked first; otherwise a
  // balance that is still loading would be called insufficient. With 50 available and a total of
  // 87, this is true.
  const isShort = choice !== undefined && balance.summary !== undefined && !balance.isCovered;
  const news = purchase.news.map(nameOf).join(' · ');
  // Apart from "paid", which needs the names, each message of the purchase is also a key of TEXTS,
  // so the two must be renamed together.
  const message = purchase.message === 'paid' ? text.paid(news) : purchase.message && text[purchase.message];
  // Can't be true together with isShort, because a failed balance has no summary.
  const hasNoBalance = choice !== undefined && balance.status === 'error';
  // Names one step at a time: first the choice, then its instructions. An item that isn't eligible
  // gets no hint, because no step would help.
  const hint = options?.eligible && purchase.missing ? text.missing[purchase.missing] : '';

  // Stays in view below the scrolling services. The button shows the exact amount to be paid, and
  // the hook alone decides whether it can be pressed.
  const footer = (
    <View style={styles.footer}>
      {/* Here, because the end of the long list of services is usually out of sight. */}
      {message && (
        <Text role="alert" accessibilityLiveRegion="polite" style={purchase.message === 'paid' ? ui.body : styles.refused}>
          {message}
        </Text>
      )}
      {isShort && (
        // also below a failure, because this can be its reason
        <View role="alert" aria-live="polite">
          <Text style={styles.refused}>{text.insufficient}</Text>
          <Link label={text.topUp} disabled={busy} onPress={topUp} />
        </View>
      )}
      {hint !== '' && <Text style={ui.muted}>{hint}</Text>}
      {hasNoBalance && (
        <View role="alert" aria-live="polite">
          <Text style={styles.refused}>{text.noBalance}</Text>
          <Link label={text.refresh} disabled={busy} onPress={() => void balance.refresh()} />
        </View>
      )}
      <View style={itemStyles.head}>
        <Text style={[ui.muted, itemStyles.grows]}>{text.total}</Text>
        <Text style={itemStyles.price}>{total}</Text>
      </View>
      <Action label={busy ? text.paying : text.pay(total)} disabled={!purchase.canPay} onPress={purchase.pay} />
    </View>
  );

  // The refusal for an item that isn't eligible waits for the options, so that loading or a failed
  // load doesn't look like one. The reload link also appears after a failed load, as the way to
  // try again. A purchase whose status has no translation shows the status itself.
  return (
    <Sheet visible avoidKeyboard title={text.title} onClose={close} footer={footer}>
      <View style={styles.body}>
        <Text style={itemStyles.title}>{item.title}</Text>
        <Text style={ui.muted}>{text.notice}</Text>
        {purchase.loading && <Text style={ui.muted}>{text.loading}</Text>}
        {options && !options.eligible && <Text style={styles.refused}>{text.notEligible}</Text>}

        <ServiceOffers purchase={purchase} money={money} />

        {options?.eligible && (
          <View style={itemStyles.records}>
            <View style={itemStyles.head}>
              <Text style={[ui.body, itemStyles.grows]}>{text.balance}</Text>
              <Text style={itemStyles.price}>{balance.summary ? money(balance.summary.availableMinor) : '—'}</Text>
            </View>
            <View style={styles.links}>
              <Link label={text.refresh} disabled={busy || balance.status === 'loading'} onPress={() => void balance.refresh()} />
              <Link label={text.topUp} disabled={busy} onPress={topUp} />
            </View>
          </View>
        )}
        {!purchase.loading && <Link label={text.reload} disabled={busy} onPress={purchase.reload} />}

        {purchases.length > 0 && (
          <View style={styles.field}>
            <Text style={itemStyles.title}>{text.purchases}</Text>
            {purchases.map((bought) => (
              <View key={bought.id}>
                <Text style={ui.body}>{nameOf(bought)}</Text>
                <Text style={ui.muted}>{`${money(bought.totalMinor)} · ${states.get(bought.status) ?? bought.status}`}</Text>
              </View>
            ))}
          </View>
        )}
      </View>
    </Sheet>
  );
}

/**
 * Two units of a service named Photos give "Photos × 2".
 */
const nameOf = ({ serviceName, quantity }: ServicePurchase) => `${serviceName} × ${quantity}`;

type LinkProps = { label: string; disabled: boolean; onPress: () => void };

const Link = (props: LinkProps) => <LinkButton {...props} style={[itemStyles.link, props.disabled && itemStyles.off]} />;

/**
 * Maps, because a lookup of an unlisted status then gives undefined and the list can fall back to
 * the raw status.
 */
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

/**
 * Each pair is English first, then Chinese. The keys of missing are the values that the hook
 * returns under that name. The promise in unconfirmed, that nothing is charged twice, rests on
 * servicePurchase sending an unchanged choice again with the same request key.
 */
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
  balance: ['Available wallet balance', '钱包可用余额'],
  insufficient: ['Insufficient balance. Top up, then return to choose your service.', '余额不足，请先充值，再返回选择服务。'],
  noBalance: ['Unable to load your balance. Refresh to try again.', '余额加载失败，请刷新后重试。'],
  refresh: ['Refresh balance', '刷新余额'],
  topUp: ['Top up', '去充值'],
  reload: ['Reload services', '重新加载服务'],
  purchases: ['Additional purchases', '补购记录'],
  total: ['Wallet payment', '钱包支付合计'],
  pay: [(total: string) => `Pay ${total}`, (total) => `确认支付 ${total}`],
  paying: ['Confirming payment…', '正在确认付款…'],
  missing: [
    { choice: 'Choose a service.', instructions: 'Write the instructions for this service.' },
    { choice: '请选择服务。', instructions: '请填写此服务的作业要求。' },
  ],
  paid: [(names: string) => `Your earlier purchase is paid: ${names}.`, (names) => `之前的补购已付款：${names}。`],
  notStored: [failureText(new NotStored(), '', 'en'), failureText(new NotStored(), '', 'zh')],
  unread: ['Services are unavailable. Please retry.', '服务暂时无法读取，请重试。'],
  unconfirmed: [
    'Payment is unconfirmed. Refresh your balance and retry; the same purchase will not be charged twice. Reload services if the price or item changed.',
    '付款未确认。请刷新余额后重试；同一次购买不会重复扣款。若价格或商品状态变化，请重新加载服务。',
  ],
});

const { danger, border } = commerceColors;

const styles = StyleSheet.create({
  body: { paddingHorizontal: 16, gap: 12 },
  refused: { ...commerceFonts.regular, fontSize: 13, lineHeight: 19, color: danger },

  field: { gap: 8 },
  links: { columnGap: 24, flexDirection: 'row', flexWrap: 'wrap' },
  footer: { paddingHorizontal: 16, paddingTop: 12, gap: 12, borderTopWidth: 1, borderTopColor: border },
});
