import { displayCurrency, mobileSessionStore } from '@/backend/app/session';
import type { WalletRepository, WalletSummary } from '@/core/contracts/wallet';
import { useAccountStore } from '@/core/state/useStore';
import { useLoad } from '@/ui/hooks/useLoad';

/** The wallet is in the currency that the customer has chosen, unless a link names another one. */
export const useWalletCurrency = (linked?: string): string => {
  const chosen = useAccountStore(mobileSessionStore, displayCurrency);
  return linked ?? chosen;
};

/** The balance in this currency. It is read again on every return to the page, because payments change it. */
export function useWalletSummary(repository: Pick<WalletRepository, 'getSummary'>, currency: string) {
  const load = async () => readNow(await repository.getSummary(currency));
  return useLoad(['wallet-summary', currency], load, { isMoney: true });
}

/** Freight is paid in dollars, also by customers who see all other prices in yuan. So both can have a balance. */
export const otherCurrency = (currency: string): string => (currency === 'USD' ? 'CNY' : 'USD');

/** The balance in the other currency. A wallet with only one currency answers with the shown balance again: then undefined. */
export function useOtherBalance(
  repository: Pick<WalletRepository, 'getSummary'>,
  currency: string,
  shown?: WalletSummary,
): WalletSummary | undefined {
  const { data } = useWalletSummary(repository, otherCurrency(currency));
  return data?.currency === shown?.currency ? undefined : data;
}

export const readNow = (summary: WalletSummary) => ({ ...summary, readAt: new Date().toISOString() });
