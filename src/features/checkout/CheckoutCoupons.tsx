/*
 * Shows the customer's coupons in a full-screen sheet and gives the choice to onApply. A press on
 * a coupon changes only the local code; nothing is stored until the footer's button runs the
 * command. Once onApply has resolved, the sheet closes. If it rejects, the sheet stays open with
 * the choice kept, and Message picks the one notification to show.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { CheckoutCouponOption } from '@/core/contracts/retail';
import { isSameCoupon } from '@/core/rules/couponCodes';
import { COUPON_STATES } from '@/core/rules/retailStates';
import { texts } from '@/core/rules/texts';
import { couponStateLabels, CouponTicket } from '@/features/checkout/CouponTicket';
import { FittedText } from '@/platform/fittedText';
import { Choice } from '@/ui/Choice';
import { CheckoutNotification } from '@/ui/commerce/CheckoutNotification';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { Action, LinkButton } from '@/ui/commerce/controls';
import { commerceMoney } from '@/ui/commerce/money';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useCommand } from '@/ui/hooks/useCommand';
import { useTexts } from '@/ui/hooks/useTexts';
import { ModalSurface } from '@/ui/ModalSurface';

type Props = {
  /** All coupons of the customer, with the discount for this order. */
  coupons: CheckoutCouponOption[];
  /**
   * Only the starting choice, null for none. It is read when the sheet mounts, so a later change
   * doesn't move the selection.
   */
  selectedCode: string | null;
  /**
   * While true, the list stays empty and the footer's button is disabled, even if coupons has
   * entries already.
   */
  loading: boolean;
  /** The list could not be loaded. */
  error: boolean;
  currency: string;
  /**
   * Loads the list again. A failed apply is repeated by the retry of its own failure instead.
   */
  onRetry: () => void;
  /** Stores the choice; null means no coupon. Rejects when the coupon can't be used any more. */
  onApply: (code: string | null) => Promise<void>;
  /**
   * Called through onClosed, after visible has turned false. A parent that removed the sheet
   * earlier would cut its closing short.
   */
  onClose: () => void;
};

/** Chooses one coupon for the order, or none. */
export function CheckoutCoupons({ coupons, selectedCode, loading, error, currency, onRetry, onApply, onClose }: Props) {
  const text = useTexts(TEXTS);
  const states = useTexts(couponStateLabels);
  // The footer is padded by this inset or by 12, whichever is larger: 34 gives 34, and 0 gives 12.
  const { bottom } = useSafeAreaInsets();
  const [visible, setVisible] = useState(true);
  // The sheet starts on this tab even when the selected coupon is listed under another one.
  const [tab, setTab] = useState<CheckoutCouponOption['state']>('AVAILABLE');
  const [code, setCode] = useState(selectedCode);
  // Set when a ticket reports a refusal. It is separate from failure, because no command has run
  // then.
  const [isRefused, setIsRefused] = useState(false);
  // The order matters: a rejection skips setVisible, so the sheet stays open and the rejection
  // arrives as failure. The old refusal is cleared first, or it could hide the message of this
  // attempt.
  const { run, busy, failure, dismiss } = useCommand(async () => {
    setIsRefused(false);
    await onApply(code);
    setVisible(false);
  });

  // Undefined for no choice, but also for a code that matches no eligible coupon, such as one that
  // can't be used any more. The code is kept, so the footer can tell the two apart. With null the
  // button says Done and can be pressed. With an unmatched code it is disabled, and a link offers
  // to go on without a coupon. The search covers all tabs, so changing the tab keeps the savings.
  const chosen = coupons.find((coupon) => coupon.eligible && isSameCoupon(coupon.code, code));
  // The failure of the last apply was about the earlier choice, so it goes away with it.
  const choose = (next: string | null) => {
    setCode(next);
    dismiss();
  };
  // Both the back button and the surface close through here. During an apply they do nothing, so
  // its result can still be shown.
  const close = () => {
    if (!busy) setVisible(false);
  };

  return (
    <ModalSurface
      label={text.title}
      visible={visible}
      onClose={close}
      onClosed={onClose}
      enter="slide"
      place="full"
      backdrop={commerceColors.overlay}
    >
      <View style={styles.page}>
        <CommerceHeader title={text.title} titleStyle={styles.title} onBack={close} />
        <View style={styles.tabs}>
          {COUPON_STATES.map((state) => (
            <Choice
              key={state}
              role="tab"
              chosen={tab === state}
              label={states[state]}
              onPress={() => setTab(state)}
              style={styles.tab}
            >
              <FittedText style={[styles.tabText, tab === state && styles.activeText]}>{states[state]}</FittedText>
              <View style={[styles.tabLine, tab === state && styles.activeLine]} />
            </Choice>
          ))}
        </View>
        <ScrollView contentContainerStyle={styles.list}>
          <Tickets
            coupons={loading ? [] : coupons.filter(({ state }) => state === tab)}
            empty={loading ? text.loading : tab === 'AVAILABLE' ? text.noneAvailable : text.none}
          >
            {(coupon) => (
              <CouponTicket
                key={coupon.id}
                coupon={coupon}
                chosen={isSameCoupon(coupon.code, code)}
                disabled={busy}
                onChoose={() => choose(isSameCoupon(coupon.code, code) ? null : coupon.code)}
                onRefuse={() => setIsRefused(true)}
              />
            )}
          </Tickets>
          {code !== null && !chosen && (
            <LinkButton label={text.without} disabled={busy} onPress={() => choose(null)} style={styles.without} />
          )}
        </ScrollView>
        <View style={styles.anchor}>
          <Message
            loadFailed={error}
            failure={failure}
            isRefused={isRefused}
            onReload={onRetry}
            onDismiss={() => {
              // Either of the two can be behind the notification, or both. With one left, it would
              // stay on the screen.
              setIsRefused(false);
              dismiss();
            }}
          />
        </View>
        <View style={[styles.footer, { paddingBottom: Math.max(bottom, 12) }]}>
          <View style={styles.grow}>
            <Text style={ui.muted}>{text.savings}</Text>
            <Text style={ui.heading}>{commerceMoney(chosen?.discountMinor ?? 0, currency)}</Text>
          </View>
          <Action
            label={chosen ? text.apply : text.done}
            busy={busy}
            disabled={loading || error || (code !== null && !chosen)}
            onPress={() => void run()}
            style={styles.grow}
          />
        </View>
      </View>
    </ModalSurface>
  );
}

type TicketsProps = {
  coupons: CheckoutCouponOption[];
  empty: { title: string; hint: string };
  /**
   * Handed straight to map, so it must set the key of the element itself.
   */
  children: (coupon: CheckoutCouponOption) => React.ReactElement;
};

/**
 * The text for an empty list is a polite live region, so that the change from loading to the
 * result can be read aloud.
 */
const Tickets = ({ coupons, empty, children }: TicketsProps) =>
  coupons.length > 0 ? (
    coupons.map(children)
  ) : (
    <View aria-live="polite" style={styles.empty}>
      <Text style={[ui.heading, styles.centred]}>{empty.title}</Text>
      {empty.hint !== '' && <Text style={[ui.muted, styles.centred]}>{empty.hint}</Text>}
    </View>
  );

type MessageProps = {
  loadFailed: boolean;
  /**
   * A rejection can carry any value, so the error is unknown. retry runs the apply again.
   */
  failure: { error: unknown; retry: () => void } | undefined;
  isRefused: boolean;
  onReload: () => void;
  onDismiss: () => void;
};

/** The press does what the shown message offers. */
function Message({ loadFailed, failure, isRefused, onReload, onDismiss }: MessageProps) {
  const text = useTexts(TEXTS);
  // The message of an Error serves as its code. Other values match none of the codes below and end
  // at the general text.
  const code = failure?.error instanceof Error ? failure.error.message : '';
  // The order of the returns is a priority. A list that failed to load comes first, as nothing can
  // be applied without it. An expired coupon comes before a refusal, so with both, the customer
  // reads that it has expired.
  if (loadFailed) return <CheckoutNotification bottom={8} message={text.loadFailed} onRetry={onReload} />;
  if (code === 'CHECKOUT_COUPON_EXPIRED') return <CheckoutNotification bottom={8} message={text.expired} onDismiss={onDismiss} />;
  if (isRefused || code === 'CHECKOUT_COUPON_UNAVAILABLE') {
    return <CheckoutNotification bottom={8} message={text.refused} onDismiss={onDismiss} />;
  }
  // Only this kind of failure offers to repeat the apply; the two above can just be dismissed.
  // Without a failure the result is undefined, which draws nothing.
  return failure && <CheckoutNotification bottom={8} message={text.unsaved} onRetry={failure.retry} />;
}

/**
 * The three texts for an empty list are objects with title and hint, the shape that Tickets takes
 * as empty.
 */
const TEXTS = texts({
  title: ['Coupons', '优惠券'],
  loading: [
    { title: 'Checking your coupons...', hint: 'Checking availability for the items in this order.' },
    { title: '正在检查优惠券…', hint: '正在检查这些商品适用的优惠券。' },
  ],
  noneAvailable: [
    {
      title: 'No available coupons',
      hint: 'There are no eligible coupons for this order. You can continue without a coupon.',
    },
    { title: '暂无可用优惠券', hint: '此订单没有适用的优惠券，您可以继续下单。' },
  ],
  none: [
    { title: 'No coupons in this category', hint: '' },
    { title: '暂无此状态的优惠券', hint: '' },
  ],
  without: ['Do not use a coupon', '不使用优惠券'],
  savings: ['Coupon savings', '优惠券节省'],
  apply: ['Apply', '应用'],
  done: ['Done', '完成'],
  loadFailed: ['Coupons could not load. Please try again.', '优惠券加载失败，请重试。'],
  expired: ['This coupon has expired.\nChoose another coupon to continue.', '此优惠券已过期，请选择其他优惠券。'],
  refused: ['This coupon does not apply to these items.', '此优惠券不适用于这些商品。'],
  unsaved: ['Coupon could not be saved.\nYour selection is kept. Please retry.', '优惠券保存失败，已保留选择，请重试。'],
});

const { divider, surface, accent, ink } = commerceColors;

/**
 * The anchor has no height, so a notification takes no room between list and footer and lies over
 * the end of the list. The list's bottom padding of 80 lets the last ticket scroll clear of it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: divider },
  title: { fontSize: 20, lineHeight: 28 },
  tabs: { flexDirection: 'row', backgroundColor: surface },
  tab: { flex: 1, minHeight: 44, paddingHorizontal: 4, alignItems: 'center', justifyContent: 'center', gap: 4 },
  tabText: { ...commerceFonts.regular, fontSize: 14, lineHeight: 20, color: ink },
  activeText: commerceFonts.semibold,
  tabLine: { width: 24, height: 3, borderRadius: 2 },
  activeLine: { backgroundColor: accent },
  list: { padding: 16, paddingBottom: 80, gap: 12 },
  empty: { paddingVertical: 64, paddingHorizontal: 24, gap: 8 },
  centred: { textAlign: 'center' },
  without: { alignSelf: 'center', paddingVertical: 8 },
  anchor: { height: 0, zIndex: 1 },
  footer: {
    paddingHorizontal: 16,
    paddingTop: 12,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: surface,
  },
  grow: { flex: 1 },
});
