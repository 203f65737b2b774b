import { useState } from 'react';
import type { PurchaseOrder, PurchasingRepository } from '@/core/contracts/purchasing';
import { decimalOf } from '@/core/rules/money';
import { openMobilePayment } from '@/features/payments/hostedCheckout';
import type { PaymentOptionsAvailability } from '@/features/payments/MobilePaymentOptions';
import type { PaymentMethodChoice } from '@/features/payments/paymentChoice';
import { createStep } from '@/features/payments/paymentGuard';
import { usePaymentGuard } from '@/features/payments/usePaymentGuard';
import { useCommand } from '@/ui/hooks/useCommand';
import { leaveTo } from '@/ui/navigation/openPage';

type Repository = Pick<PurchasingRepository, 'applyAction'>;

/** Pays or cancels an order from a link. Both use the version of the order that the customer sees. */
export function usePurchaseActions(order: PurchaseOrder, repository: Repository, onChanged: (order: PurchaseOrder) => void) {
  const guard = usePaymentGuard(order.id, repository);
  const [choice, onChoice] = useState<PaymentMethodChoice>({});
  const [{ status }, onAvailability] = useState<PaymentOptionsAvailability>({ status: 'loading', methods: [] });

  const action = useCommand(async (name: 'pay' | 'cancel') => {
    const epoch = guard.begin();
    if (epoch === undefined) return;
    const step = createStep(guard, epoch);
    try {
      const { id, version } = order;
      const idempotencyKey = ['pay', id, `v${version}`, choice.paymentMethod, choice.addressId].filter(Boolean).join('-');
      const changed = await step(repository.applyAction(id, name, version, { ...choice, idempotencyKey }));
      onChanged(changed);
      if (name === 'cancel' || !changed.payment) return;
      const { nextAction, paymentId } = changed.payment;
      await step(openMobilePayment(nextAction));
      leaveTo({ pathname: '/payment-success', params: { paymentId } });
    } catch (error) {
      // after a change of order, customer or page, nobody waits for this
      if (guard.current(epoch)) throw error;
    } finally {
      guard.finish(epoch);
    }
  });

  const { currency } = order.total;
  const amount = decimalOf(order.remainingMinor ?? order.total.amountMinor);
  return {
    ...action,
    canPay: order.allowedActions.includes('pay'),
    canCancel: order.allowedActions.includes('cancel'),
    isReady: status === 'ready',
    due: `${currency} ${amount}`,
    /** For `MobilePaymentOptions`. */
    options: {
      businessType: 'PURCHASE_ORDER',
      purchase: true,
      amount,
      currency,
      value: choice,
      onChange: onChoice,
      disabled: action.busy,
      onAvailabilityChange: onAvailability,
    },
  };
}

export const totalText = ({ total }: Pick<PurchaseOrder, 'total'>): string => `${total.currency} ${decimalOf(total.amountMinor)}`;
