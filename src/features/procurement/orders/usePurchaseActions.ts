/*
 * Keeps the state behind paying and canceling one order: the chosen method, the available methods,
 * the last press and the running command. A press goes through `payOnce` into `changePurchase`,
 * which puts the changed order into `loaded`. If a payment id comes back, the customer leaves for
 * its result page. The terms, the amount and the messages are derived anew from the current order
 * on each render.
 */
import { useState } from 'react';
import type { PurchaseOrder, PurchasingRepository } from '@/core/contracts/purchasing';
import { isConflict } from '@/core/rules/failure';
import { decimalOf, type PaymentQuote, paymentQuoteForMethod } from '@/core/rules/money';
import { texts } from '@/core/rules/texts';
import { openMobilePayment } from '@/features/payments/hostedCheckout';
import type { PaymentOptionsAvailability } from '@/features/payments/MobilePaymentOptions';
import type { PaymentMethodChoice } from '@/features/payments/paymentChoice';
import { paymentCopy } from '@/features/payments/paymentCopy';
import { payOnce } from '@/features/payments/paymentGuard';
import { retailPaymentCopy } from '@/features/payments/retailPaymentCopy';
import { usePaymentGuard } from '@/features/payments/usePaymentGuard';
import { changePurchase } from '@/features/procurement/orders/purchaseCommand';
import { purchaseTerms } from '@/features/procurement/orders/purchaseTerms';
import { useCommand } from '@/ui/hooks/useCommand';
import type { LoadedData } from '@/ui/hooks/useLoad';
import { useTexts } from '@/ui/hooks/useTexts';
import { useLeave } from '@/ui/navigation/useLeave';

type Repository = Pick<PurchasingRepository, 'applyAction'>;

/** Pays or cancels an order from a link. Both use the version of the order that the customer sees. */
export function usePurchaseActions(order: PurchaseOrder, loaded: LoadedData<PurchaseOrder>, repository: Repository) {
  const text = useTexts(TEXTS);
  const { failedSubtitle, priceChanged, receivedTitle } = useTexts(paymentCopy);
  const { changed } = useTexts(retailPaymentCopy);
  const guard = usePaymentGuard(order.id, repository);
  const leave = useLeave();
  const [choice, onChoice] = useState<PaymentMethodChoice>({});
  const [{ status, methods }, onAvailability] = useState<PaymentOptionsAvailability>({ status: 'loading', methods: [] });

  const { due, ...terms } = purchaseTerms(order);
  const { currency } = due;
  const amount = decimalOf(due.amountMinor);
  // What was pressed and the amount due at that moment. The order may be replaced while the
  // command runs, so the error text needs this copy to notice a higher price.
  const [pressed, setPressed] = useState({ name: 'pay', shownMinor: due.amountMinor });
  const { run, busy, done, failure } = useCommand(
    async (name: 'pay' | 'cancel') => {
      // `payOnce` hands an error to `explain`. It is kept here and thrown again below, because
      // `useCommand` would otherwise take the failed command for a finished one.
      let failure: unknown;
      await payOnce(guard, {
        show() {},
        async run(step) {
          const tools = { repository, step, replace: loaded.replace, openCheckout: openMobilePayment };
          const confirmedQuote = name === 'pay' ? shownQuote() : undefined;
          const paymentId = await changePurchase(name, order, { ...choice, confirmedQuote }, tools);
          // Canceling yields no payment id, so the customer stays on this page.
          if (paymentId) leave({ pathname: '/payment-success', params: { paymentId } });
        },
        explain: async (error) => void (failure = error),
      });
      if (failure) throw failure;
    },
    {
      changes: loaded,
      // Tells from the order as it is now whether the command took effect. A canceled order
      // confirms only 'cancel'. Any other order confirms only 'pay', and only once it can't be
      // paid anymore.
      worked: (now, name) => (now.status === 'cancelled' ? name === 'cancel' : name === 'pay' && !purchaseTerms(now).pay),
    },
  );

  /** Undefined while the backend chooses the method. */
  function shownQuote(): PaymentQuote | undefined {
    const method = methods.find(({ code }) => code === choice.paymentMethod);
    return method?.totalAmount === undefined ? undefined : paymentQuoteForMethod(method, amount, currency);
  }

  const start = (name: 'pay' | 'cancel') => {
    setPressed({ name, shownMinor: due.amountMinor });
    return run(name);
  };

  // If 3750 was due at the press and 3938 is due now, the message names CNY 39.38. This is checked
  // before the conflict, whose text gives no new amount.
  const isDearer = due.amountMinor > pressed.shownMinor;
  const payFailed = () =>
    isDearer ? priceChanged.replace('{amount}', moneyOf(due)) : isConflict(failure?.error) ? changed : failedSubtitle;
  return {
    terms,
    busy,
    pay: () => start('pay'),
    cancel: () => start('cancel'),
    error: failure && (pressed.name === 'cancel' ? text.notCancelled : payFailed()),
    /** After a lost answer, this page is the only one that can tell it. */
    received: done && order.status === 'purchasing' && receivedTitle,
    isReady: status === 'ready',
    due: moneyOf(due),
    /** For `MobilePaymentOptions`. */
    options: {
      businessType: 'PURCHASE_ORDER',
      purchase: true,
      amount,
      currency,
      value: choice,
      onChange: onChoice,
      disabled: busy,
      onAvailabilityChange: onAvailability,
    },
  };
}

const moneyOf = ({ currency, amountMinor }: PurchaseOrder['total']): string => `${currency} ${decimalOf(amountMinor)}`;

/**
 * The full price of the order, even when `remainingMinor` makes the amount due smaller.
 */
export const totalText = ({ total }: Pick<PurchaseOrder, 'total'>): string => moneyOf(total);

const TEXTS = texts({
  notCancelled: ['Could not cancel this order. Try again.', '取消失败，请重试。'],
});
