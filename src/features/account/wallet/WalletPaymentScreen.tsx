/*
 * Lists the open payments of one kind and pays a chosen one from the wallet after a confirmation.
 * The route gives the kind and perhaps a single target. One payment object is created for that
 * kind, and its store is the state that the list and the confirmation sheet share. Selecting a
 * target opens the sheet, which reads the wallet's balance and starts the payment; the payment
 * object is also given the way to the success page.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { mobileRepositories } from '@/backend/app/repositories';
import type { PaymentTarget, PaymentTargetKind, WalletRepository } from '@/core/contracts/wallet';
import { decimalOf } from '@/core/rules/money';
import { createWalletPayment, type WalletPayment } from '@/features/account/wallet/walletPayment';
import { openMobilePayment } from '@/features/payments/hostedCheckout';
import { usePaymentGuard } from '@/features/payments/usePaymentGuard';
import { useWalletBalance } from '@/features/payments/useWalletBalance';
import { walletCanPay } from '@/features/payments/walletCanPay';
import { WalletPaymentOption } from '@/features/payments/WalletPaymentOption';
import { VelmoraButton, VelmoraCard, VelmoraFormError } from '@/ui/brand/controls';
import { VelmoraEmpty, VelmoraError, VelmoraLoading } from '@/ui/brand/status';
import { velmoraSpacing } from '@/ui/brand/tokens';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { VelmoraSubHeader } from '@/ui/brand/VelmoraSubHeader';
import { Sheet } from '@/ui/commerce/Sheet';
import { useUniqueParams } from '@/ui/hooks/useParams';
import { useLeave } from '@/ui/navigation/useLeave';
import { textStyles } from '@/ui/brand/textStyles';

/**
 * The same repository serves the payment object, the payment guard and the balance in the sheet,
 * so the type joins what they need.
 */
type Repository = Pick<WalletRepository, 'listPaymentTargets' | 'getSummary' | 'payBusinessOrder'>;
type Props = { parityUnavailable?: boolean; repository?: Repository };

/**
 * Pays open payments from the wallet. No path opens this page yet: customers pay on the pages of their orders and
 * shipments.
 */
export function WalletPaymentScreen({ parityUnavailable = false, repository = mobileRepositories.wallet }: Props) {
  const { kind: asked, targetId } = useUniqueParams('kind', 'targetId');
  // Any value other than "transport", or none at all, counts as shopping, so the page has a valid
  // kind whatever the link says.
  const kind = asked === 'transport' ? 'transport' : 'shopping';
  // With `parityUnavailable`, `Targets` isn't mounted, so nothing is loaded and nothing can be
  // paid. Otherwise its key mounts it anew when the kind changes. This matters because the payment
  // object inside is created once and bound to one kind; without the key it would go on with the
  // old one.
  return (
    <VelmoraScreen>
      <VelmoraSubHeader title={kind === 'transport' ? 'Shipping Payment' : 'Shopping Payment'} />
      {parityUnavailable ? (
        <>
          <Text role="heading" style={textStyles.title}>
            {kind === 'transport' ? 'International freight payment' : 'Product order repayment'}
          </Text>
          <VelmoraCard>
            <Text style={textStyles.body}>This feature isn't available yet.</Text>
          </VelmoraCard>
        </>
      ) : (
        <Targets key={kind} kind={kind} targetId={targetId} repository={repository} />
      )}
    </VelmoraScreen>
  );
}

/**
 * `targetId` narrows the list to one payment. Without it, all payments of the kind are shown.
 */
type TargetsProps = { kind: PaymentTargetKind; targetId?: string; repository: Repository };

function Targets({ kind, targetId, repository }: TargetsProps) {
  const guard = usePaymentGuard(kind, repository);
  const leave = useLeave();
  // The initializer runs on the first render only, so one payment object, with one store, lives as
  // long as this mount. It keeps the `guard` and `leave` of that first render.
  const [payment] = useState(() =>
    createWalletPayment(kind, {
      wallet: repository,
      guard,
      openCheckout: openMobilePayment,
      leave: (paymentId) => leave({ pathname: '/payment-success', params: { paymentId } }),
    }),
  );
  // Loads after mounting and closes on unmount. `close` is handed over as a bare function, so it
  // must not depend on `this`.
  useEffect(() => {
    void payment.load();
    return payment.close;
  }, [payment]);
  const { targets, message } = useStore(payment.store);
  // Stays undefined until the targets are there, which keeps "not loaded" apart from "nothing to
  // pay".
  const shown = targets?.filter(({ id }) => !targetId || id === targetId);

  // Has to come before the loading check: after a failed first load there are no targets either,
  // and the page would seem to load for ever. The other messages don't replace the list, as they
  // belong to the sheet.
  if (message === 'unloaded') return <VelmoraError description={MESSAGES.unloaded} onRetry={() => void payment.load()} />;
  if (!shown) return <VelmoraLoading label="Loading payable orders…" />;
  // A `targetId` that matches no loaded target ends here too.
  if (shown.length === 0) {
    return <VelmoraEmpty icon="task-alt" title="Nothing to pay" description="There are no orders awaiting wallet payment." />;
  }
  return (
    <>
      {shown.map((target) => (
        <Target key={target.id} target={target} payment={payment} />
      ))}
      <ConfirmSheet payment={payment} repository={repository} />
    </>
  );
}

/**
 * A paid target stays in the list, with PAID in place of the button, so it can't be selected from
 * here again. A missing currency is written as a dash.
 */
const Target = ({ target, payment }: { target: PaymentTarget; payment: WalletPayment }) => (
  <VelmoraCard>
    <View style={styles.line}>
      <View style={styles.grow}>
        <Text style={textStyles.strong}>{target.description}</Text>
        <Text style={textStyles.muted}>{target.orderNo}</Text>
      </View>
      <Text style={textStyles.strong}>{`${target.currency ?? '—'} ${decimalOf(target.amountMinor)}`}</Text>
    </View>
    {target.status === 'paid' ? (
      <Text style={textStyles.strong}>PAID</Text>
    ) : (
      <VelmoraButton onPress={() => payment.select(target)}>Pay from wallet</VelmoraButton>
    )}
  </VelmoraCard>
);

function ConfirmSheet({ payment, repository }: { payment: WalletPayment; repository: Repository }) {
  const { selected, busy, message } = useStore(payment.store);
  const currency = selected?.currency ?? '';
  const amount = decimalOf(selected?.amountMinor ?? 0);
  const balance = useWalletBalance(currency, selected !== undefined, repository);
  // The wallet is the one way to pay here, so the option is drawn as selected and choosing it does
  // nothing. The button needs two things: no payment running, and a balance that `walletCanPay`
  // accepts for this amount and currency. `pay` is handed the balance's `refresh`, so it can have
  // the balance read again.
  return (
    <Sheet visible={selected !== undefined} title="Confirm Wallet Payment" onClose={payment.closeReview}>
      <View style={styles.sheet}>
        <Text style={textStyles.muted}>{selected?.orderNo}</Text>
        <WalletPaymentOption
          selected
          state={balance.state}
          amount={amount}
          currency={currency}
          disabled={busy}
          onSelect={() => {}}
          onRefresh={() => void balance.refresh()}
        />
        <VelmoraFormError>{message && MESSAGES[message]}</VelmoraFormError>
        <VelmoraButton
          large
          disabled={busy || !walletCanPay(balance.state, amount, currency)}
          onPress={() => void payment.pay(balance.refresh)}
        >
          {busy ? 'Paying…' : 'Confirm wallet payment'}
        </VelmoraButton>
      </View>
    </Sheet>
  );
}

/**
 * The keys are the values of `message` in the store. "unloaded" takes the place of the whole list,
 * while a message that comes up during confirmation is shown above the pay button.
 */
const MESSAGES = {
  unloaded: 'Unable to load payable orders.',
  short: 'Insufficient balance. Top up before paying.',
  failed: 'Payment could not be completed.',
};

const styles = StyleSheet.create({
  line: { gap: velmoraSpacing[3], flexDirection: 'row', alignItems: 'center' },
  grow: { flex: 1 },
  sheet: { paddingHorizontal: velmoraSpacing[4], gap: velmoraSpacing[3] },
});
