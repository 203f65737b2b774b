/*
 * Tops up the wallet through an online payment. The outer component checks what the link asks for
 * and settles the currency; the inner page creates one recharge object for it. That object's store
 * holds the amount, the method, the agreement and the progress, and the cards, the payment options
 * and the sheet work through it. The review button opens up when the state is ready, and an
 * earlier top-up in the store is shown above the form.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import type { PaymentCheckout } from '@/core/contracts/payments';
import type { WalletRepository } from '@/core/contracts/wallet';
import { minorFromInput } from '@/core/rules/amountInput';
import { createRecharge, isReady, typedAmount } from '@/features/account/wallet/recharge';
import { AmountCard, BalanceCard, SecurityCard, SummaryCards } from '@/features/account/wallet/rechargeCards';
import { RECHARGE_MESSAGES, RechargeSheet } from '@/features/account/wallet/RechargeSheet';
import { createUnsettled } from '@/features/payments/unsettled';
import { useWalletCurrency, useWalletSummary } from '@/features/account/wallet/useWalletSummary';
import { notice } from '@/features/account/wallet/walletParts';
import { openMobilePayment } from '@/features/payments/hostedCheckout';
import { MobilePaymentOptions } from '@/features/payments/MobilePaymentOptions';
import { usePaymentGuard } from '@/features/payments/usePaymentGuard';
import { VelmoraButton, VelmoraCard, VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors as colors } from '@/ui/brand/tokens';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { VelmoraSubHeader } from '@/ui/brand/VelmoraSubHeader';
import { Choice } from '@/ui/Choice';
import { LinkButton } from '@/ui/commerce/controls';
import { useOnFocus } from '@/ui/hooks/useOnFocus';
import { useUniqueParams } from '@/ui/hooks/useParams';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { leaveTo, openPage } from '@/ui/navigation/openPage';
import { useLeave } from '@/ui/navigation/useLeave';
import { textStyles } from '@/ui/brand/textStyles';

type Props = { repository?: Pick<WalletRepository, 'getSummary' | 'recharge'> };

/** Tops up the wallet. A link can name the currency, and the order to return to. */
export function WalletRechargeScreen({ repository = mobileRepositories.wallet }: Props) {
  const { currency: asked = '', returnTo = '' } = useUniqueParams('currency', 'returnTo');
  // Takes exactly three capital letters: "CNY" passes, while "cny" and "CNYX" are dropped, and the
  // currency is then chosen as if the link had named none.
  const linkedCurrency = /^[A-Z]{3}$/.test(asked) ? asked : undefined;
  const currency = useWalletCurrency(linkedCurrency);
  // The link may lead back to the payment page of an order and nowhere else.
  // "/payment?orderId=ab_12" passes; another path, or a further parameter after the id, doesn't,
  // because the pattern covers the whole text. When it fails, `order` is an empty object, so the
  // success page gets no `returnTo` at all.
  const order = /^\/payment\?orderId=[a-zA-Z0-9_-]+$/.test(returnTo) ? { returnTo } : {};
  // in another currency the page begins again, because the amount and the fee are others
  return <RechargePage key={currency} {...{ repository, linkedCurrency, currency, order }} />;
}

/**
 * `linkedCurrency` is kept beside `currency` because it also tells whether the link named one: it
 * is undefined when it didn't.
 */
type PageProps = Required<Props> & { linkedCurrency?: string; currency: string; order: { returnTo?: string } };

function RechargePage({ repository, linkedCurrency, currency, order }: PageProps) {
  const summary = useWalletSummary(repository, currency);
  const balance = summary.data;
  // the form stays usable when the balance can't be read again
  const [walletCurrency, setWalletCurrency] = useState<string>();
  // Setting state while rendering is allowed here because the condition turns false as soon as the
  // two are equal; without it, React would render without end. When `balance` is undefined nothing
  // is set, so the last known currency stays.
  if (balance && balance.currency !== walletCurrency) setWalletCurrency(balance.currency);
  const guard = usePaymentGuard(repository, currency);
  const leave = useLeave();
  // Created once for each mount, and the key above gives every currency its own mount. The
  // customer id is read at that moment and not followed later.
  const [recharge] = useState(() =>
    createRecharge({
      linkedCurrency,
      wallet: repository,
      payments: mobileRepositories.payments,
      guard,
      unsettled: createUnsettled('recharge', mobileSessionStore.getState().customerId),
      openCheckout: openMobilePayment,
      leave: (paymentId) => leave({ pathname: '/payment-success', params: { paymentId, ...order } }),
    }),
  );
  // The recharge object is visited after mounting and through `useOnFocus`, so `visit` has to bear
  // being called more than once. `void` makes the effect return undefined: React would otherwise
  // take the promise for a cleanup function.
  useEffect(() => void recharge.visit(), [recharge]);
  useOnFocus(() => void recharge.visit());
  const state = useStore(recharge.store);
  const { amount, hasAgreed, method, offer, busy, message, earlier } = state;
  // An error counts whatever methods are listed. "unavailable" counts only when the list is empty,
  // so with one method left the text isn't shown.
  const hasNoMethods = offer.status === 'error' || (offer.status === 'unavailable' && offer.methods.length === 0);

  // The payment options get the amount "0" until the typed text gives an amount above zero.
  // `walletCurrency` is undefined until the balance was read once, and the review button does
  // nothing without it. A message from the store goes before the pointer to the earlier top-up,
  // since both share one place.
  return (
    <VelmoraScreen>
      <VelmoraSubHeader title="Wallet Recharge" />
      {earlier && <EarlierTopUp payment={earlier} />}
      <BalanceCard of={summary} />
      <AmountCard recharge={recharge} currency={walletCurrency} />
      <SummaryCards state={state} currency={walletCurrency} />
      <SecurityCard />
      <VelmoraCard>
        <MobilePaymentOptions
          requireSelection
          businessType="WALLET_RECHARGE"
          value={{ paymentMethod: method }}
          onChange={({ paymentMethod = '' }) => recharge.choose(paymentMethod)}
          amount={minorFromInput(amount) ? typedAmount(state) : '0'}
          currency={walletCurrency}
          disabled={busy}
          onAvailabilityChange={recharge.offer}
        />
        {hasNoMethods && <Text style={textStyles.muted}>Online recharge is temporarily unavailable.</Text>}
      </VelmoraCard>
      <Choice
        role="checkbox"
        label={AGREEMENT}
        chosen={hasAgreed}
        disabled={busy}
        onPress={() => recharge.agree(!hasAgreed)}
        style={styles.agreement}
      >
        <MaterialIcon name={hasAgreed ? 'check-box' : 'check-box-outline-blank'} size={22} color={colors.ink} />
        <Text style={[textStyles.body, styles.grow]}>{AGREEMENT}</Text>
      </Choice>
      <LinkButton
        label="Read payment terms and refund policy"
        onPress={() => openPage('/payment-guarantee')}
        style={styles.link}
      />
      <VelmoraFormError>{message ? RECHARGE_MESSAGES[message] : earlier && SEE_EARLIER}</VelmoraFormError>
      <VelmoraButton
        large
        disabled={!isReady(state, walletCurrency)}
        onPress={() => walletCurrency && recharge.review(walletCurrency)}
      >
        {busy ? 'Processing…' : 'Review recharge'}
      </VelmoraButton>
      {balance && <LinkButton label="Back to wallet" onPress={() => leaveTo('/wallet')} style={styles.link} />}
      <RechargeSheet recharge={recharge} />
    </VelmoraScreen>
  );
}

/**
 * SUCCEEDED is the one status that counts as received. With any other, the button opens the
 * success page with the id of this same payment, so the customer goes on with it and doesn't start
 * a second one.
 */
function EarlierTopUp({ payment: { id, amount, currency, status } }: { payment: PaymentCheckout }) {
  const isReceived = status === 'SUCCEEDED';
  return (
    <View role="alert" aria-live="polite" style={notice}>
      <Text style={textStyles.body}>
        {`Your earlier top-up of ${currency} ${amount} ${isReceived ? 'was received.' : 'is not paid yet.'}`}
      </Text>
      {!isReceived && (
        <VelmoraButton secondary onPress={() => openPage({ pathname: '/payment-success', params: { paymentId: id } })}>
          Continue payment
        </VelmoraButton>
      )}
    </View>
  );
}

/**
 * Shown beside the review button because the notice it speaks of is at the top and may be scrolled
 * out of sight.
 */
const SEE_EARLIER = 'Before you pay again, read about your earlier top-up at the top of this page.';

/**
 * Used both as the visible text and as the checkbox's label, so a screen reader announces the
 * words that are on the screen.
 */
const AGREEMENT = 'I confirm that I have read and agree to the Wallet Top-up Agreement.';

const styles = StyleSheet.create({
  agreement: { minHeight: 48, gap: 10, flexDirection: 'row', alignItems: 'center' },
  grow: { flex: 1 },
  link: { minHeight: 40, justifyContent: 'center', alignSelf: 'center' },
});
