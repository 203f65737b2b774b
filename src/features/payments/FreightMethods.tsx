/*
 * Shows the ways to pay for freight and lets the customer choose one. The payment object carries
 * the shared state: each section subscribes to its store, asks it for the price of the shipment
 * and reports a choice back to it, so no choice is kept here. The wallet has a section of its own,
 * because it depends on a balance that is loaded apart from the methods. The other methods are
 * split into cards and digital wallets, and both groups draw their rows with the same component.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { PaymentMethodOption } from '@/core/contracts/payments';
import { freightCopy } from '@/features/payments/freightCopy';
import type { FreightPayment } from '@/features/payments/freightPayment';
import { feeShare, methodQuote } from '@/features/payments/freightPrice';
import { isWallet } from '@/features/payments/paymentChoice';
import { paymentMethodLabel } from '@/features/payments/paymentMoney';
import { PaymentHeading, PaymentMark, WalletProblem } from '@/features/payments/paymentParts';
import { paymentStyles } from '@/features/payments/paymentStyles';
import type { useWalletBalance } from '@/features/payments/useWalletBalance';
import { walletCanPay } from '@/features/payments/walletCanPay';
import { balanceText } from '@/features/payments/WalletPaymentOption';
import { Choice } from '@/ui/Choice';
import { LinkButton } from '@/ui/commerce/controls';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';

type Props = { payment: FreightPayment; balance: ReturnType<typeof useWalletBalance>; returnTo: string };

/** The methods to pay freight with: the wallet, cards and digital wallets. A method without a price is grey. */
export function FreightMethods({ payment, balance, returnTo }: Props) {
  const t = useTexts(freightCopy);
  const { methods, methodsStatus } = useStore(payment.store);
  // The wallet is taken out here because it has its own section. The two groups below divide the
  // rest by isCard and its opposite, so each method lands in exactly one of them.
  const providers = methods.filter((method) => !isWallet(method));
  // An empty list means "none" only once loading is done; before that the spinner shows. An error
  // offers the retry even if the store still holds methods, and these stay visible below.
  const hasNone = methodsStatus === 'error' || (methodsStatus === 'ready' && methods.length === 0);
  return (
    <>
      {methods.some(isWallet) && <WalletSection payment={payment} balance={balance} returnTo={returnTo} />}
      {methodsStatus === 'loading' && (
        <View style={styles.loading}>
          <ActivityIndicator color={commerceColors.ink} />
          <Text style={paymentStyles.caption}>{t.loadingMethods}</Text>
        </View>
      )}
      {hasNone && (
        <View role="alert" aria-live="polite" style={styles.group}>
          <Text style={paymentStyles.body}>{t.noMethods}</Text>
          <LinkButton label={t.retryMethods} onPress={() => void payment.loadMethods()} style={styles.link} />
        </View>
      )}
      <Group title={t.cards} icon="credit-card" methods={providers.filter(isCard)} payment={payment} />
      <Group
        title={t.digitalWallets}
        icon="smartphone"
        methods={providers.filter((method) => !isCard(method))}
        payment={payment}
      />
    </>
  );
}

/**
 * Looks for the words anywhere in the code and in any case, so "credit_card" is a card. A code
 * with none of them goes to the digital wallets, including that of a card brand not named here.
 */
const isCard = ({ code }: PaymentMethodOption) => /CARD|VISA|MASTERCARD/i.test(code);

/**
 * The balance decides what appears below the heading: the choice when it is ready, a placeholder
 * while it loads, or a link to try again after an error. The top-up link is there in all three.
 */
function WalletSection({ payment, balance: { state, refresh }, returnTo }: Props) {
  const t = useTexts(freightCopy);
  const { shipment, methods, chosen, busy } = useStore(payment.store);
  const price = payment.priceOf(shipment);
  // Without a price, the amount "0" and an empty currency stand in, so that the calls below still
  // get strings.
  const { amount = '0', currency = '' } = price;
  const canPay = walletCanPay(state, amount, currency);
  // Another method counts only if it has a quote, which means that it can be chosen now. This
  // picks the text for a balance that can't pay: one for when there is another way, one for when
  // the wallet is the only one.
  const hasOther = methods.some((method) => !isWallet(method) && methodQuote(method, price));
  // The currency of the freight goes along to the top-up page, as does the page to return to.
  const topUp = () => openPage({ pathname: '/wallet/recharge', params: { currency, returnTo } });
  return (
    <View style={styles.group}>
      <PaymentHeading>{t.wallet}</PaymentHeading>
      <View style={paymentStyles.row}>
        <Text style={[paymentStyles.body, styles.texts]}>{`${t.available} ${balanceText(state, currency)}`}</Text>
        <LinkButton label={t.topUp} disabled={busy} onPress={topUp} style={styles.link} />
      </View>
      {state.status === 'ready' && (
        <MethodChoice
          label={t.useWallet}
          caption={t.noFee}
          chosen={chosen === 'WALLET'}
          disabled={busy || !canPay}
          isDim={!canPay}
          onPress={() => payment.choose('WALLET')}
        />
      )}
      {state.status === 'loading' && (
        // as high as the row that takes its place, so that no finger meets another method
        <View style={styles.refreshing}>
          <Text accessibilityLiveRegion="polite" style={paymentStyles.caption}>
            {t.refreshing}
          </Text>
        </View>
      )}
      <WalletProblem
        text={state.status === 'ready' && !canPay && (hasOther ? t.short : t.onlyWallet)}
        isLoading={state.status === 'loading'}
      />
      {state.status === 'error' && (
        <LinkButton label={t.balanceFailed} disabled={busy} onPress={() => void refresh()} style={styles.link} />
      )}
    </View>
  );
}

type Icon = 'credit-card' | 'smartphone';
type GroupProps = { title: string; icon: Icon; methods: PaymentMethodOption[]; payment: FreightPayment };

/**
 * Draws one titled group of methods, or nothing at all, not even the heading, when it has none.
 */
function Group({ title, icon, methods, payment }: GroupProps) {
  const t = useTexts(freightCopy);
  const language = useLanguage();
  const { shipment, chosen, busy } = useStore(payment.store);
  // This return has to stay below the hooks. React needs the same hooks in each render, and the
  // list can change from empty to filled while the group is mounted.
  if (methods.length === 0) return null;
  return (
    <View style={styles.group}>
      <PaymentHeading>{title}</PaymentHeading>
      {methods.map((method) => {
        // The quote decides the whole row. Without one, the method stays visible but is grey,
        // can't be pressed and has the caption for an unavailable method.
        const quote = methodQuote(method, payment.priceOf(shipment));
        return (
          <MethodChoice
            key={method.code}
            icon={icon}
            label={paymentMethodLabel(method.name, language)}
            caption={quote ? t.methodFee : t.unavailable}
            fee={feeShare(quote)}
            chosen={chosen === method.code}
            disabled={busy || !quote}
            isDim={!quote}
            onPress={() => payment.choose(method.code)}
          />
        );
      })}
    </View>
  );
}

type ChoiceProps = {
  icon?: Icon;
  label: string;
  caption: string;
  fee?: string;
  chosen: boolean;
  /**
   * Separate from isDim: while a payment is busy, every row is disabled, but a usable one keeps
   * its full color.
   */
  disabled: boolean;
  /** Grey, because this method can't be used now. */
  isDim: boolean;
  onPress: () => void;
};

/**
 * One row for the wallet and the other methods alike. The spoken label joins the name, the caption
 * and the fee, and leaves out a fee that is missing, as for the wallet.
 */
const MethodChoice = ({ icon, label, caption, fee, chosen, disabled, isDim, onPress }: ChoiceProps) => (
  <Choice
    role="radio"
    label={[label, caption, fee].filter(Boolean).join(', ')}
    chosen={chosen}
    disabled={disabled}
    onPress={onPress}
    style={[styles.method, isDim && styles.dim]}
  >
    {icon && <FeatherIcon name={icon} size={16} color={commerceColors.ink} />}
    <View style={styles.texts}>
      <Text style={styles.methodName}>{label}</Text>
      <Text style={paymentStyles.caption}>{caption}</Text>
    </View>
    {fee && <Text style={paymentStyles.caption}>{fee}</Text>}
    <PaymentMark checked={chosen} />
  </Choice>
);

/**
 * Shared by the method row and the placeholder for a loading balance. If the two differed, the
 * methods below would move when the balance arrives. It is a minimum, so large text can still make
 * a row higher.
 */
const ROW_HEIGHT = 60;

/**
 * The texts take the free width, which pushes the fee and the mark to the right end of a row.
 * Dimming applies to the whole row, its border and mark included.
 */
const styles = StyleSheet.create({
  group: { gap: 10 },
  refreshing: { minHeight: ROW_HEIGHT, justifyContent: 'center' },
  loading: { padding: 16, gap: 8, alignItems: 'center' },
  texts: { flex: 1 },
  method: {
    minHeight: ROW_HEIGHT,
    paddingHorizontal: 12,
    paddingVertical: 8,
    gap: 10,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: commerceColors.border,
    borderRadius: 8,
  },
  dim: { opacity: 0.5 },
  methodName: { ...commerceFonts.medium, fontSize: 14, lineHeight: 20, color: commerceColors.ink },
  link: { alignSelf: 'flex-start' },
});
