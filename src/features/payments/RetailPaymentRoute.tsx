/*
 * Leads the customer through the payment of one order. A payment object, created once for each
 * order, holds the state in a store and does the work, while this page draws that state and passes
 * presses on to it. The wallet balance is read separately and handed over when the customer
 * confirms. The flow ends on the order page or the payment status page, depending on the exit that
 * the payment reports.
 */
import { type Href } from 'expo-router';
import { useEffect, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { mobileRepositories } from '@/backend/app/repositories';
import { openMobilePayment } from '@/features/payments/hostedCheckout';
import { isWallet } from '@/features/payments/paymentChoice';
import { paymentMoney } from '@/features/payments/paymentMoney';
import { PaymentButton, PaymentFooter, PaymentHeader, PaymentNotice, PaymentTotal } from '@/features/payments/paymentParts';
import { paymentStyles } from '@/features/payments/paymentStyles';
import { isFree, type PaymentExit } from '@/features/payments/retailPayable';
import { amountDue, chosenQuote, createRetailPayment } from '@/features/payments/retailPayment';
import { retailPaymentCopy } from '@/features/payments/retailPaymentCopy';
import { PaymentBreakdown, PaymentReview, PaymentSelection } from '@/features/payments/RetailPaymentSteps';
import { usePaymentGuard } from '@/features/payments/usePaymentGuard';
import { useWalletBalance } from '@/features/payments/useWalletBalance';
import { walletCanPay } from '@/features/payments/walletCanPay';
import { LinkButton } from '@/ui/commerce/controls';
import { Sheet } from '@/ui/commerce/Sheet';
import { commerceColors } from '@/ui/commerce/tokens';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { useUniqueParams } from '@/ui/hooks/useParams';
import { useTexts } from '@/ui/hooks/useTexts';
import { leaveTo } from '@/ui/navigation/openPage';
import { useLeave } from '@/ui/navigation/useLeave';

export function RetailPaymentRoute() {
  const { orderId = '' } = useUniqueParams('orderId');
  // The key gives another order its own flow. Without it, the payment object created for the first
  // order would stay in use.
  return <PaymentFlow key={orderId} orderId={orderId} />;
}

type Props = {
  orderId: string;
  repository?: typeof mobileRepositories.retail;
  paymentsRepository?: typeof mobileRepositories.payments;
  walletRepository?: typeof mobileRepositories.wallet;
};

/** Pays an order in two steps: the customer chooses a method, then checks the amount and pays. */
export function PaymentFlow({
  orderId,
  repository: retail = mobileRepositories.retail,
  paymentsRepository: payments = mobileRepositories.payments,
  walletRepository: wallet = mobileRepositories.wallet,
}: Props) {
  const t = useTexts(retailPaymentCopy);
  const guard = usePaymentGuard(orderId, retail, payments);
  const leaveFor = useLeave();
  // The initializer runs once per mount, so later renders keep the same payment and its store. It
  // also means that the payment keeps the repositories, the guard and `leaveFor` from the first
  // render.
  const [payment] = useState(() => {
    const leave = (exit: PaymentExit) => leaveFor(exit.to === 'order' ? orderPath(orderId) : statusPath(orderId, exit.paymentId));
    return createRetailPayment(orderId, { retail, payments, wallet, guard, openCheckout: openMobilePayment, leave });
  });
  const state = useStore(payment.store);
  const { currency, detail, methods, chosen, step, loading, busy, unconfirmed, message } = state;
  const [sheet, setSheet] = useState<'leave' | 'price'>();
  // `void` drops the promise, because an effect may return only a cleanup function or nothing.
  useEffect(() => void payment.load(), [payment]);

  // While the order loads, it isn't known whether the wallet is offered, so the balance is asked
  // for at once instead of afterwards.
  const balance = useWalletBalance(currency, loading || methods.some(isWallet), wallet);
  const quote = chosenQuote(state);
  // Only the wallet can be short, since its balance is known here. For another method this stays
  // false.
  const isShort = chosen === 'WALLET' && !walletCanPay(balance.state, amountDue(state), currency ?? '');

  // A free order has no method to choose, so it is confirmed from the first step and skips the
  // review.
  const isLastStep = step === 'review' || (detail !== undefined && isFree(detail.order));

  // While a payment is being made, going back does nothing, so the customer can't leave in the
  // middle of it. From the review it returns to the selection, and from there it asks before
  // leaving the page.
  const back = () => {
    if (busy) return;
    if (step === 'review') payment.goTo('select');
    else setSheet('leave');
  };
  useBackLayers([{ open: true, close: back }]);

  // The scroll view is keyed by the step, so each step starts at the top. With an unconfirmed
  // payment, the status button replaces the pay button, which keeps the customer from paying a
  // second time. Without a quote the total is a dash and the button is disabled.
  return (
    <View style={paymentStyles.page}>
      <PaymentHeader title={step === 'review' ? t.confirmTitle : t.title} onBack={back} />
      {/* It doesn't scroll, because the customer may be reading the end of the page when a payment fails. */}
      {message && (
        <PaymentNotice text={t[message]} style={styles.notice}>
          <LinkButton label={t.reload} disabled={busy} onPress={() => void payment.load()} />
        </PaymentNotice>
      )}
      <ScrollView key={step} style={styles.body}>
        {loading && <ActivityIndicator accessibilityLabel={t.loading} color={commerceColors.ink} style={styles.spinner} />}
        {detail && step === 'select' && <PaymentSelection payment={payment} detail={detail} balance={balance} />}
        {detail && step === 'review' && <PaymentReview state={state} detail={detail} />}
      </ScrollView>
      <PaymentFooter>
        {unconfirmed ? (
          <PaymentButton label={t.checkStatus} onPress={() => leaveTo(statusPath(orderId))} />
        ) : (
          <>
            <PaymentTotal
              label={t.totalDue}
              amount={quote ? paymentMoney(quote.totalAmount, quote.currency) : '—'}
              onPress={() => setSheet('price')}
            />
            <PaymentButton
              label={step === 'review' ? t.pay : isLastStep ? t.confirm : t.review}
              disabled={!quote || loading || isShort}
              busy={busy}
              onPress={() => (isLastStep ? void payment.confirm(balance) : payment.goTo('review'))}
            />
          </>
        )}
      </PaymentFooter>
      <Sheet visible={sheet === 'price'} title={t.priceDetails} height={480} onClose={() => setSheet(undefined)}>
        <View style={styles.sheet}>{detail && <PaymentBreakdown order={detail.order} quote={quote} />}</View>
      </Sheet>
      <Sheet visible={sheet === 'leave'} title={t.leaveTitle} height={300} onClose={() => setSheet(undefined)}>
        <View style={styles.sheet}>
          <Text style={paymentStyles.body}>{t.leaveText}</Text>
          <PaymentButton label={t.keepPaying} onPress={() => setSheet(undefined)} />
          <PaymentButton secondary label={t.viewOrder} onPress={() => leaveTo(orderPath(orderId))} />
        </View>
      </Sheet>
    </View>
  );
}

const orderPath = (id: string): Href => ({ pathname: '/orders/[id]', params: { id } });

/**
 * Without a payment id, the parameter is left out and the status page has just the order to go by.
 */
const statusPath = (orderId: string, paymentId?: string): Href => ({
  pathname: '/payment-success',
  params: paymentId ? { orderId, paymentId } : { orderId },
});

const styles = StyleSheet.create({
  body: { flex: 1 },
  notice: { margin: 16 },
  spinner: { padding: 48 },
  sheet: { paddingHorizontal: 16, gap: 12 },
});
