/*
 * Reads the shipment id and the purpose from the route and runs the freight payment for them. A
 * page creates one payment object, loads it when it mounts and closes it when it unmounts. After
 * that it draws what the payment's store holds and asks the payment for the price and the payable
 * quote. The wallet balance lives in a separate hook, so the page passes it in for the quote and
 * again for paying. The payment decides when to leave, and the page only turns that exit into a
 * route.
 */
import { type Href } from 'expo-router';
import { useEffect, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { mobileRepositories } from '@/backend/app/repositories';
import { displayCurrency } from '@/backend/app/session';
import type { Consolidation, ShippingRepository } from '@/core/contracts/shipping';
import { freightCopy } from '@/features/payments/freightCopy';
import { FreightMethods } from '@/features/payments/FreightMethods';
import { createFreightPayment } from '@/features/payments/freightPayment';
import { methodQuote } from '@/features/payments/freightPrice';
import { openMobilePayment } from '@/features/payments/hostedCheckout';
import { isWallet } from '@/features/payments/paymentChoice';
import { paymentMoney } from '@/features/payments/paymentMoney';
import { PaymentButton, PaymentFooter, PaymentHeader, PaymentNotice, PaymentRow } from '@/features/payments/paymentParts';
import { paymentStyles } from '@/features/payments/paymentStyles';
import { isOrderId } from '@/features/payments/retailPayment';
import { usePaymentGuard } from '@/features/payments/usePaymentGuard';
import { useWalletBalance } from '@/features/payments/useWalletBalance';
import { shipmentRejectionReason } from '@/features/shipment/rules/failures';
import { commerceColors } from '@/ui/commerce/tokens';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { useUniqueParams } from '@/ui/hooks/useParams';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { goBack, leaveTo } from '@/ui/navigation/openPage';
import { useLeave } from '@/ui/navigation/useLeave';

/**
 * Without a repository, FreightPage uses the shipping repository of the app.
 */
type Props = { repository?: ShippingRepository };

/** Pays the freight of a shipment, or the additional freight after the parcel was packed and measured. */
export function ShippingPaymentScreen({ repository }: Props) {
  const { id = '', purpose } = useUniqueParams('id', 'purpose');
  // Checked before FreightPage mounts, so that no payment is created or loaded for an id that
  // isn't valid.
  if (!isOrderId(id)) return <NoShipment isSupplement={purpose === 'supplement'} />;
  // FreightPage creates its payment once per mount, so the key has to change with the id and the
  // purpose. Going from the freight of s1 to its supplement mounts a new page; without the key,
  // the old payment object would stay and still be the one for the freight.
  return <FreightPage key={`${id} ${purpose}`} id={id} supplement={purpose === 'supplement'} repository={repository} />;
}

type PageProps = Props & { id: string; supplement: boolean };

function FreightPage({ id, supplement, repository: shipping = mobileRepositories.shipping }: PageProps) {
  const t = useTexts(freightCopy);
  const language = useLanguage();
  const guard = usePaymentGuard(id, shipping);
  const leave = useLeave();
  // The initialiser runs when the page mounts and not on later renders, so the store survives
  // them. It also means that the payment keeps the guard and the leave function of the first
  // render.
  const [payment] = useState(() =>
    createFreightPayment(id, supplement, {
      shipping,
      payments: mobileRepositories.payments,
      guard,
      openCheckout: openMobilePayment,
      // An exit to 'status' carries a payment id and opens the page for that payment. The other
      // exit carries the id of the shipment and opens the parcel.
      leave: (exit) =>
        leave(
          exit.to === 'status' ? { pathname: '/payment-success', params: { paymentId: exit.paymentId } } : parcelPath(exit.id),
        ),
    }),
  );
  // React calls the returned close as a plain function on unmount, so close must not depend on
  // being called on the payment.
  useEffect(() => {
    void payment.load();
    return payment.close;
  }, [payment]);

  const { shipment, methods, methodsStatus, busy, message, refusal } = useStore(payment.store);
  const { currency, isPayable, isFree } = payment.priceOf(shipment);
  // The second argument tells whether a balance is needed: there must be something to pay, and a
  // wallet must be on offer. While the methods are still loading a wallet is assumed possible, so
  // the balance doesn't have to wait for them.
  const balance = useWalletBalance(currency, isPayable && !isFree && (methodsStatus === 'loading' || methods.some(isWallet)));
  // The pay button is disabled as long as this gives no quote.
  const quote = payment.payableQuote(balance.state);
  // the back button does nothing while the payment is sent
  useBackLayers([{ open: busy, close: () => {} }]);

  // Starts with a space because it is joined to the pay label; without a quote the label stands
  // alone.
  const total = quote ? ` ${paymentMoney(quote.totalAmount, quote.currency)}` : '';
  // The first text is for the idle button, the second for a running payment. A shipment that costs
  // nothing is confirmed, not paid.
  const [action, running] = isFree ? [t.confirm, t.confirming] : [`${t.pay}${total}`, t.busy];
  // Without a shipment there are two cases: a message means that loading ended without one and
  // offers a retry, and no message means that it is still loading. With a shipment, the message
  // 'failed' shows the reason of the refusal if there is one for it, and a general text otherwise.
  // The back button in the header is also blocked while busy.
  return (
    <View style={paymentStyles.page}>
      <PaymentHeader flat title={supplement ? t.supplementTitle : t.title} onBack={() => busy || goBack()} />
      {shipment ? (
        <>
          <ScrollView style={styles.body} contentContainerStyle={styles.content}>
            {supplement && <Settlement shipment={shipment} />}
            {isPayable && <FreightMethods payment={payment} balance={balance} returnTo={returnPath(id, supplement)} />}
            {isFree && <Text style={paymentStyles.body}>{t.free}</Text>}
            {!isPayable && !isFree && (
              <>
                <PaymentNotice text={t.notPayable} />
                <PaymentButton secondary label={t.viewShipment} onPress={() => leaveTo(parcelPath(shipment.id))} />
              </>
            )}
            <Totals payment={payment} supplement={supplement} />
          </ScrollView>
          {message && (
            <PaymentNotice
              text={message === 'failed' ? (shipmentRejectionReason(refusal, language) ?? t.failed) : t[message]}
              style={styles.notice}
            />
          )}
          <PaymentFooter flat>
            <PaymentButton
              label={busy ? running : action}
              busy={busy}
              disabled={!quote}
              onPress={() => void payment.pay(balance)}
            />
          </PaymentFooter>
        </>
      ) : (
        <View style={styles.centre}>
          {message ? (
            <>
              <PaymentNotice text={t[message]} />
              <PaymentButton label={t.retry} onPress={() => void payment.load()} />
            </>
          ) : (
            <>
              <ActivityIndicator color={commerceColors.ink} />
              <Text style={[paymentStyles.body, styles.centred]}>{t.preparing}</Text>
            </>
          )}
        </View>
      )}
    </View>
  );
}

function NoShipment({ isSupplement }: { isSupplement: boolean }) {
  const t = useTexts(freightCopy);
  return (
    <View style={paymentStyles.page}>
      <PaymentHeader flat title={isSupplement ? t.supplementTitle : t.title} onBack={goBack} />
      <View style={styles.centre}>
        <Text role="heading" style={[paymentStyles.heading, styles.centred]}>
          {t.noneTitle}
        </Text>
        <Text style={[paymentStyles.body, styles.centred]}>{t.noneText}</Text>
        <PaymentButton label={t.viewParcels} onPress={() => leaveTo('/parcels')} />
      </View>
    </View>
  );
}

/** The freight after the warehouse has measured the packed parcel. */
function Settlement({ shipment: { freightSettlement } }: { shipment: Consolidation }) {
  const t = useTexts(freightCopy);
  // A shipment may have no settlement, even on the supplement page; the group is then left out.
  if (!freightSettlement) return null;
  const { payable, netCollected, currency } = freightSettlement;
  return (
    <View style={styles.group}>
      <Text style={paymentStyles.caption}>{t.measured}</Text>
      <PaymentRow label={t.finalFreight} value={shownMoney(payable, currency)} />
      <PaymentRow label={t.netPaid} value={shownMoney(netCollected, currency)} />
    </View>
  );
}

type TotalsProps = { payment: ReturnType<typeof createFreightPayment>; supplement: boolean };

/** If only one method is available, this shows its fee before the customer chooses it. */
function Totals({ payment, supplement }: TotalsProps) {
  // Subscribes to the store itself, so the totals follow the chosen method without props for it.
  const t = useTexts(freightCopy);
  const { shipment, methods, methodsStatus, chosen } = useStore(payment.store);
  const price = payment.priceOf(shipment);
  // Methods that can't be quoted for this price are left out, so they neither count as the single
  // method nor cause the hint.
  const quotable = methods.filter((method) => methodQuote(method, price));
  // The chosen method goes first. With one quotable method its fee shows at once; with two and no
  // choice there is no quote, and the fee and the total stay dashes.
  const shownMethod = quotable.find(({ code }) => code === chosen) ?? (quotable.length === 1 ? quotable[0] : undefined);
  const quote = methodQuote(shownMethod, price);
  // An unknown currency doesn't count as foreign, so the note waits until the price has one.
  const isForeign = price.currency !== undefined && price.currency !== displayCurrency();
  // The hint waits until the methods are ready, and it needs a quotable method other than the
  // wallet.
  const asksForChoice = price.isPayable && !chosen && methodsStatus === 'ready' && quotable.some(({ code }) => code !== 'WALLET');
  return (
    <View style={styles.group}>
      {isForeign && <Text style={paymentStyles.body}>{t.inCurrency(price.currency ?? '')}</Text>}
      <PaymentRow label={supplement ? t.supplementDue : t.shipmentTotal} value={shownMoney(price.amount, price.currency)} />
      <PaymentRow label={t.fee} value={shownMoney(quote?.serviceFee, quote?.currency)} />
      <View testID="shipping-total-due">
        <PaymentRow total label={t.totalDue} value={shownMoney(quote?.totalAmount, quote?.currency)} />
      </View>
      {asksForChoice && <Text style={paymentStyles.caption}>{t.hint}</Text>}
    </View>
  );
}

/**
 * Tests for a missing text, not for a zero amount: '0' is a filled text and is shown as money,
 * while a missing amount or currency gives a dash.
 */
const shownMoney = (amount?: string, currency?: string) => (amount && currency ? paymentMoney(amount, currency) : '—');

const parcelPath = (id: string): Href => ({ pathname: '/parcels/[id]', params: { id } });

/**
 * Keeps the purpose, so that returning from a top-up opens the same kind of payment. For s1 as a
 * supplement it gives /payments/transport?id=s1&purpose=supplement.
 */
const returnPath = (id: string, supplement: boolean) =>
  `/payments/transport?id=${encodeURIComponent(id)}${supplement ? '&purpose=supplement' : ''}`;

/**
 * body takes the height that is left over, so the notice and the footer stay below the scrolling
 * part.
 */
const styles = StyleSheet.create({
  body: { flex: 1 },
  notice: { marginHorizontal: 16 },
  content: { padding: 16, gap: 24 },
  group: { gap: 10 },
  centre: { flex: 1, padding: 24, gap: 16, justifyContent: 'center' },
  centred: { textAlign: 'center' },
});
