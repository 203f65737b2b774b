/*
 * Connects the purchase logic of one item with the wallet balance for the sheet. The purchase
 * lives in a store that is created once, and each render adds the total, the balance and whether
 * paying is possible.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { mobileSessionStore } from '@/backend/app/session';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import { createUnsettled } from '@/features/payments/unsettled';
import { createServicePurchase, isComplete, isInstructed } from '@/features/orders/items/servicePurchase';
import { useWalletBalance } from '@/features/payments/useWalletBalance';
import { useLanguage } from '@/ui/hooks/useTexts';

export type ServicePurchaseState = ReturnType<typeof useServicePurchase>;

export function useServicePurchase(orderId: string, itemId: string, repository: RetailOrderRepository, onPurchased: () => void) {
  const language = useLanguage();
  const [purchase] = useState(() => {
    // The notes about unsettled requests belong to this item and to the customer who is signed in
    // on the first render.
    const unsettled = createUnsettled(`services ${itemId}`, mobileSessionStore.getState().customerId);
    return createServicePurchase(orderId, itemId, { repository, onPurchased, unsettled });
  });
  const state = useStore(purchase.store);
  const { options, choice, busy } = state;
  // A new language loads everything again, which also resets the choice.
  useEffect(() => {
    void purchase.load();
    return purchase.close;
  }, [purchase, language]);

  const totalMinor = choice ? choice.offer.unitPriceMinor * choice.quantity : 0;
  const wallet = useWalletBalance(options?.currency, options?.eligible ?? false);
  const summary = wallet.state.status === 'ready' ? wallet.state.summary : undefined;
  // Three units at 29 need 87: a balance of 87 covers them, 86 or an unknown balance doesn't.
  const isCovered = summary !== undefined && summary.availableMinor >= totalMinor;

  return {
    ...state,
    totalMinor,
    balance: { summary, status: wallet.state.status, isCovered, refresh: wallet.refresh },
    /** What the customer still has to do before they can pay. */
    missing: !choice ? 'choice' : !isInstructed(choice) ? 'instructions' : undefined,
    canPay: options?.eligible === true && isComplete(choice) && isCovered && !busy,
    chooseOffer: purchase.chooseOffer,
    edit: purchase.edit,
    // The refresh runs after a failed payment, since the money may have been taken all the same.
    pay: () => void purchase.pay(wallet.refresh),
    reload: () => void purchase.load(),
  } as const;
}
