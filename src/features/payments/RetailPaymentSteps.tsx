/*
 * Draws the two steps of paying for a retail order: choosing a method, then checking the charge.
 * The choosing step subscribes to the payment's store; a press calls payment.choose, and what is
 * marked as chosen is read back from the store. The review step works on a state given by its
 * caller and has no controls. Both steps get their quote from chosenQuote and hand it to the same
 * breakdown, so the fee and the total can't be worked out differently in each. The order holds
 * amounts in minor units and the quote holds them ready for paymentMoney, so only the order's
 * amounts pass through decimalOf.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { PaymentMethodOption } from '@/core/contracts/payments';
import type { RetailOrder, RetailOrderDetail } from '@/core/contracts/retail';
import { decimalOf, type PaymentQuote } from '@/core/rules/money';
import { isWallet } from '@/features/payments/paymentChoice';
import { PaymentGuaranteeCard } from '@/features/payments/PaymentGuaranteeCard';
import { paymentMethodLabel, paymentMoney } from '@/features/payments/paymentMoney';
import { PaymentHeading, PaymentMark, PaymentRow } from '@/features/payments/paymentParts';
import { paymentStyles } from '@/features/payments/paymentStyles';
import { isFree, remainingAmount } from '@/features/payments/retailPayable';
import { chosenQuote, type RetailPayment, type RetailPaymentState } from '@/features/payments/retailPayment';
import { retailPaymentCopy } from '@/features/payments/retailPaymentCopy';
import type { useWalletBalance } from '@/features/payments/useWalletBalance';
import { WalletPaymentOption } from '@/features/payments/WalletPaymentOption';
import { FittedText } from '@/platform/fittedText';
import { Choice } from '@/ui/Choice';
import { LinkButton } from '@/ui/commerce/controls';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

type SelectionProps = { payment: RetailPayment; detail: RetailOrderDetail; balance: ReturnType<typeof useWalletBalance> };

/**
 * The wallet is kept apart from the other methods. Its section appears if some listed method is a
 * wallet, and Providers filters wallets out, so that none is offered twice.
 */
export function PaymentSelection({ payment, detail: { order }, balance }: SelectionProps) {
  const t = useTexts(retailPaymentCopy);
  const state = useStore(payment.store);
  const { methods, chosen, busy } = state;
  // The wallet option and the amount-due row share this value, so the balance is tested against
  // the same amount that the customer reads.
  const due = remainingAmount(order);
  return (
    <>
      {methods.some(isWallet) && (
        <View style={paymentStyles.section}>
          <WalletPaymentOption
            state={balance.state}
            amount={due}
            currency={order.currency}
            selected={chosen === 'WALLET'}
            disabled={busy}
            onSelect={() => payment.choose('WALLET')}
            onRefresh={() => void balance.refresh()}
            returnTo={`/payment?orderId=${encodeURIComponent(order.id)}`}
          />
        </View>
      )}
      <View style={paymentStyles.section}>
        <PaymentHeading>{`${t.order} ${order.orderNo}`}</PaymentHeading>
        <Text style={paymentStyles.body}>{isFree(order) ? t.free : t.choose}</Text>
        <PaymentRow label={t.amountDue} value={paymentMoney(due, order.currency)} />
      </View>
      {!isFree(order) && <Providers payment={payment} />}
      <View style={paymentStyles.section}>
        <PaymentHeading>{t.summary}</PaymentHeading>
        <PaymentBreakdown order={order} quote={chosenQuote(state)} />
      </View>
      <PaymentGuaranteeCard />
    </>
  );
}

/** Cards and other providers. */
function Providers({ payment }: { payment: RetailPayment }) {
  // Reads the store itself, so it needs only the payment. The retry link depends on the whole
  // list, wallet included: a wallet alone is still a way to pay, and the section for it stands
  // above.
  const t = useTexts(retailPaymentCopy);
  const { methods, chosen, busy } = useStore(payment.store);
  return (
    <View style={paymentStyles.section}>
      <PaymentHeading>{t.methods}</PaymentHeading>
      {methods
        .filter((method) => !isWallet(method))
        .map((method) => (
          <MethodRow
            key={method.code}
            method={method}
            chosen={chosen === method.code}
            disabled={busy}
            onPress={() => payment.choose(method.code)}
          />
        ))}
      {methods.length === 0 && (
        <>
          <Text style={paymentStyles.body}>{t.noMethods}</Text>
          <LinkButton label={t.tryAgain} onPress={() => void payment.load()} style={styles.link} />
        </>
      )}
    </View>
  );
}

/**
 * The parent works out chosen by comparing codes. The row keeps no state of its own, so two rows
 * with different codes can't both be marked.
 */
type MethodProps = { method: PaymentMethodOption; chosen: boolean; disabled: boolean; onPress: () => void };

function MethodRow({ method, chosen, disabled, onPress }: MethodProps) {
  const t = useTexts(retailPaymentCopy);
  const label = paymentMethodLabel(method.name, useLanguage());
  // A method may come without a fee or a currency; the defaults keep both arguments of
  // paymentMoney texts.
  const { serviceFee = '', currency = '' } = method;
  // Used in the label of the Choice as well as in the visible caption, so the two can't name
  // different fees.
  const fee = `${t.fee} ${paymentMoney(serviceFee, currency)}`;
  return (
    <Choice role="radio" label={`${label}, ${fee}`} chosen={chosen} disabled={disabled} onPress={onPress} style={styles.method}>
      <View style={styles.methodTexts}>
        <Text style={styles.methodName}>{label}</Text>
        <Text style={paymentStyles.caption}>{t.atProvider}</Text>
        <Text style={paymentStyles.caption}>{fee}</Text>
      </View>
      <PaymentMark checked={chosen} />
    </Choice>
  );
}

/** The second step: the customer checks what they will pay. */
export function PaymentReview({ state, detail: { order } }: { state: RetailPaymentState; detail: RetailOrderDetail }) {
  // There is no subscription here, so the caller must render this again with a new state when the
  // store changes.
  const t = useTexts(retailPaymentCopy);
  const language = useLanguage();
  const { methods, chosen } = state;
  // Without a quote the large amount becomes a dash, and the breakdown shows its own texts for a
  // missing fee and total.
  const quote = chosenQuote(state);
  // If nothing is chosen, or the chosen code is no longer in the list, the name falls back to an
  // empty text instead of failing.
  const name = methods.find(({ code }) => code === chosen)?.name ?? '';
  return (
    <View style={[paymentStyles.section, styles.lastSection]}>
      <PaymentHeading>{t.reviewHeading}</PaymentHeading>
      <Text style={paymentStyles.caption}>{`${t.order} ${order.orderNo}`}</Text>
      <View style={paymentStyles.selected}>
        <Text style={paymentStyles.amount}>{paymentMethodLabel(name, language)}</Text>
        <FittedText style={styles.charge}>{quote ? paymentMoney(quote.totalAmount, quote.currency) : '—'}</FittedText>
      </View>
      <PaymentBreakdown order={order} quote={quote} />
      <Text style={paymentStyles.caption}>{chosen === 'WALLET' ? t.reviewWallet : t.reviewProvider}</Text>
    </View>
  );
}

/**
 * Every row is written in the order's currency, the fee and the total of the quote too, so a quote
 * passed in here must be in that currency.
 */
export function PaymentBreakdown({ order, quote }: { order: RetailOrder; quote?: PaymentQuote }) {
  const t = useTexts(retailPaymentCopy);
  // The payable total is already reduced by the discount, so the first row adds the discount back.
  // With 9000 payable and a discount of 1000, the rows show 10000 and then − 1000, in minor units.
  // A discount of 0 gets no minus sign, and the row for earlier payments is left out when nothing
  // was paid.
  const { currency, payableTotalMinor, discountTotalMinor, paidTotalMinor } = order;
  const money = (minor: number) => paymentMoney(decimalOf(minor), currency);
  return (
    <View style={styles.breakdown}>
      <PaymentRow label={t.orderAmount} value={money(payableTotalMinor + discountTotalMinor)} />
      <PaymentRow label={t.couponSavings} value={`${discountTotalMinor === 0 ? '' : '− '}${money(discountTotalMinor)}`} />
      {paidTotalMinor > 0 && <PaymentRow label={t.alreadyPaid} value={money(paidTotalMinor)} />}
      <PaymentRow label={t.remaining} value={paymentMoney(remainingAmount(order), currency)} />
      <PaymentRow label={t.transactionFee} value={quote ? paymentMoney(quote.serviceFee, currency) : t.noMethodYet} />
      <PaymentRow total label={t.toCharge} value={quote ? paymentMoney(quote.totalAmount, currency) : '—'} />
    </View>
  );
}

/**
 * methodTexts takes the free width, which keeps the mark at the end of the row. lastSection must
 * come after paymentStyles.section in the style list, because the later style wins.
 */
const styles = StyleSheet.create({
  method: { minHeight: 64, paddingVertical: 8, gap: 12, flexDirection: 'row', alignItems: 'center' },
  methodTexts: { flex: 1, gap: 2 },
  methodName: { ...commerceFonts.medium, fontSize: 14, lineHeight: 20, color: commerceColors.ink },
  charge: { ...commerceFonts.semibold, fontSize: 24, lineHeight: 32, color: commerceColors.ink },
  breakdown: { gap: 10 },
  link: { alignSelf: 'flex-start' },
  lastSection: { borderBottomWidth: 0 },
});
