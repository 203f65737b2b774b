/*
 * Shows how a payment stands and where the customer can go next. The route collects the payment's
 * names from its props or the page parameters and decides whether the backend may be asked at all.
 * The page below it then runs the checks and derives one state from their result, which selects
 * the mark, the texts and the buttons. A change of customer, session or names starts a fresh page,
 * so an earlier result doesn't carry over.
 */
import { type Href } from 'expo-router';
import { useEffect, useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { mobileCheckoutStore } from '@/backend/app/checkout';
import type { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import { texts } from '@/core/rules/texts';
import { useAccountStore } from '@/core/state/useStore';
import { paymentCopy } from '@/features/payments/paymentCopy';
import { PaymentFacts } from '@/features/payments/PaymentFacts';
import { PaymentButton, PaymentFooter, PaymentHeader, PaymentNotice } from '@/features/payments/paymentParts';
import {
  backendOrderId,
  exitOf,
  isSettled,
  lookupOf,
  type PaymentNames,
  type PaymentState,
  signInReturn,
  stateOf,
} from '@/features/payments/paymentStatus';
import { paymentStyles } from '@/features/payments/paymentStyles';
import { isOrderId } from '@/features/payments/retailPayment';
import { usePaymentStatus } from '@/features/payments/usePaymentStatus';
import { LinkButton } from '@/ui/commerce/controls';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { useUniqueParams } from '@/ui/hooks/useParams';
import { useTexts } from '@/ui/hooks/useTexts';
import { leaveTo } from '@/ui/navigation/openPage';

type Sources = {
  paymentsRepository?: typeof mobileRepositories.payments;
  retailRepository?: typeof mobileRepositories.retail;
};

/** The last page of every payment. It asks the backend whether the payment has succeeded, and can also show a failure. */
export function PaymentSuccessRoute({ orderId, paymentId, paymentNo, ...sources }: PaymentNames & Sources) {
  const given = useUniqueParams('orderId', 'paymentId', 'paymentNo', 'returnTo');
  // Until the stored session is restored, a missing customer id doesn't yet mean that nobody is
  // signed in.
  const isRestored = useAccountStore(mobileSessionStore, (state) => state.hasHydrated);
  const customerId = useAccountStore(mobileSessionStore, (state) => state.customerId);
  const sessionId = useAccountStore(mobileSessionStore, (state) => state.sessionId);
  const orders = useAccountStore(mobileCheckoutStore, (state) => state.orders);
  // A name passed as a prop wins over the one in the page parameters. The order id also goes
  // through `backendOrderId`, with the orders in the checkout store and the current customer.
  const names = {
    paymentNo: paymentNo ?? given.paymentNo,
    paymentId: paymentId ?? given.paymentId,
    orderId: backendOrderId(orders, customerId, orderId ?? given.orderId),
  };
  // The order of these checks matters. Before the session is restored, a signed-in customer would
  // be asked to sign in. Unusable names come before the sign-in, because signing in wouldn't make
  // them valid. `undefined` means that nothing stands in the way of asking the backend.
  const refusal = !isRestored ? 'checking' : !isOrderId(lookupOf(names)) ? 'invalid' : customerId === null ? 'signIn' : undefined;
  // Used as the key, this text remounts the page when one of its parts changes. Together with the
  // old page goes its state, so one customer's payment isn't shown to the next.
  const scope = JSON.stringify([refusal, customerId, sessionId, names]);
  return <PaymentStatusPage key={scope} names={names} refusal={refusal} returnTo={given.returnTo} {...sources} />;
}

type PageProps = Sources & { names: PaymentNames; refusal?: PaymentState; returnTo?: string };

function PaymentStatusPage({ names, refusal, returnTo, ...sources }: PageProps) {
  const t = useTexts(TEXTS);
  const copy = useTexts(paymentCopy);
  // The second argument is false while there is a refusal.
  const { checks, resume, resuming, canResume } = usePaymentStatus(names, !refusal, sources);
  const { result, failed, paused, loading } = useStore(checks.store);
  const payment = result?.payment;
  // A refusal comes first, then the last known payment. A failed check therefore leads to
  // "unavailable" only if no payment was ever read. Otherwise the earlier result stays, with a
  // notice that it is outdated.
  const state = refusal ?? (payment ? stateOf(payment) : failed ? 'unavailable' : 'checking');
  // False as long as no payment has been read, so the general texts are used until then.
  const isRecharge = payment?.businessType === 'WALLET_RECHARGE';
  const exit = exitOf(payment, names.orderId, returnTo);
  const leave = () => leaveTo(exit.path as Href);
  // The system's back action goes to the same place as the header and the last button, instead of
  // to the page that was open before.
  useBackLayers([{ open: true, close: leave }]);

  // the link to the provider is at the end of the page, but the result is at the top
  const scroller = useRef<ScrollViewInstance>(null);
  useEffect(() => scroller.current?.scrollTo({ y: 0 }), [state]);

  const subtitle = () => {
    // Comes before the recharge texts and applies to each kind of payment. When the checks have
    // paused or failed, the customer has to read that the result is open, or they might pay twice.
    if (state === 'processing' && (paused || failed)) return t.unconfirmed;
    if (isRecharge && state === 'received') return copy.rechargeReceivedSubtitle;
    if (isRecharge && state === 'failed') return copy.rechargeFailedSubtitle;
    if (isRecharge && state === 'expired') return copy.rechargeExpiredSubtitle;
    // The key is built from the state, so a new state needs both a `Title` and a `Subtitle` entry
    // in the copy.
    return copy[`${state}Subtitle`];
  };
  // Passes `returnTo` on, so the way back isn't lost when the customer starts another recharge.
  const topUpAgain = () => leaveTo({ pathname: '/wallet/recharge', params: { currency: payment?.currency, returnTo } });

  // The link to the provider needs a payment in processing whose next action is a redirect. The
  // footer offers either the sign-in or another check, and neither once the state is settled. The
  // exit button is secondary until then, so that it doesn't compete with the check. A new check is
  // blocked while the customer is being sent back to the provider.
  return (
    <View style={paymentStyles.page}>
      <PaymentHeader title={t.title} onBack={leave} />
      <ScrollView ref={scroller} style={styles.body} contentContainerStyle={styles.content}>
        <View aria-live="polite" style={styles.state}>
          <View aria-hidden style={[styles.mark, state === 'received' && styles.receivedMark]}>
            <Text maxFontSizeMultiplier={1.3} style={styles.markText}>
              {MARKS.get(state) ?? '!'}
            </Text>
          </View>
          <Text role="heading" style={styles.title}>
            {copy[`${state}Title`]}
          </Text>
          <Text style={[paymentStyles.body, styles.centred]}>{subtitle()}</Text>
        </View>
        {failed && payment && <PaymentNotice text={t.outdated} />}
        {paused && <PaymentNotice text={t.paused} />}
        {result && <PaymentFacts result={result} />}
        {state === 'processing' && payment?.nextAction?.kind === 'redirect' && (
          <LinkButton
            label={t.resume}
            disabled={!canResume}
            onPress={resume}
            style={[styles.resume, !canResume && styles.inactive]}
          />
        )}
        {isRecharge && (state === 'failed' || state === 'expired') && (
          <LinkButton label={t.topUp} onPress={topUpAgain} style={styles.resume} />
        )}
      </ScrollView>
      <PaymentFooter>
        {state === 'signIn' && (
          <PaymentButton
            label={copy.signInTitle}
            onPress={() => leaveTo({ pathname: '/login', params: { next: signInReturn(names) } })}
          />
        )}
        {state !== 'signIn' && !isSettled(state) && (
          <PaymentButton
            label={copy.retryAction}
            disabled={state === 'checking' || state === 'invalid' || resuming}
            busy={loading}
            onPress={checks.start}
          />
        )}
        <PaymentButton label={t[exit.label]} secondary={!isSettled(state)} onPress={leave} />
      </PaymentFooter>
    </View>
  );
}

/**
 * A state that isn't listed here, such as "failed" or "invalid", gets the exclamation mark.
 */
const MARKS = new Map<PaymentState, string>([
  ['received', '✓'],
  ['processing', '···'],
  ['checking', '···'],
]);

/**
 * `payOrder`, `wallet` and `order` are read through `t[exit.label]`, so a search for their names
 * doesn't lead to their use. Each label that `exitOf` can return needs an entry here.
 */
const TEXTS = texts({
  title: ['Payment Status', '支付状态'],
  unconfirmed: [
    'The final payment result is not yet confirmed. Please do not pay again.',
    '尚未确认到最终付款结果，请勿重复付款。',
  ],
  outdated: [
    'Unable to refresh. The last verified result is shown below. Check the status before continuing payment.',
    '暂时无法刷新，以下保留上次核验结果。请查询状态后再继续付款。',
  ],
  paused: [
    'Payment is still awaiting confirmation. Automatic checks have paused. Check again or return to your order later.',
    '支付仍待确认，自动查询已暂停。你可以手动查询或稍后从订单继续。',
  ],
  resume: ['Continue at payment provider', '继续原收银台付款'],
  topUp: ['Top up again', '重新充值'],
  payOrder: ['Return to Order Payment', '返回订单支付'],
  wallet: ['View Wallet Activity', '查看钱包记录'],
  order: ['View Order', '查看订单'],
});

const styles = StyleSheet.create({
  body: { flex: 1 },
  content: { padding: 16, gap: 16 },
  state: { paddingVertical: 24, gap: 12, alignItems: 'center' },
  mark: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    backgroundColor: commerceColors.divider,
  },
  receivedMark: { backgroundColor: commerceColors.accent },
  markText: { ...commerceFonts.semibold, fontSize: 28, lineHeight: 36, color: commerceColors.ink },
  title: { ...commerceFonts.semibold, fontSize: 20, lineHeight: 28, color: commerceColors.ink, textAlign: 'center' },
  centred: { textAlign: 'center' },

  resume: { alignSelf: 'center' },
  inactive: { opacity: 0.5 },
});
