import { mobileRepositories } from '@/backend/app/repositories';
import type { WalletRepository, WalletSummary } from '@/core/contracts/wallet';
import type { WalletBalanceState } from '@/features/payments/walletCanPay';
import { useOnForeground } from '@/ui/hooks/useForeground';
import { useLoad } from '@/ui/hooks/useLoad';
import { useOnFocus } from '@/ui/hooks/useOnFocus';

type BalanceSource = Pick<WalletRepository, 'getSummary'>;

/**
 * The wallet's balance in the currency of the payment. Loads it again on every return to the screen or to the app.
 * Loads nothing while `enabled` is false or the currency is unknown.
 */
export function useWalletBalance(
  currency: string | undefined,
  enabled: boolean,
  repository: BalanceSource = mobileRepositories.wallet,
): { state: WalletBalanceState; refresh(): Promise<void> } {
  const isNeeded = enabled && Boolean(currency);
  const load = () => readBalance(repository, currency ?? '');
  const balance = useLoad(['wallet-balance', currency], load, {
    on: 'open',
    clearOnReload: true,
    isMoney: true,
    enabled: isNeeded,
  });
  const refresh = async () => {
    if (isNeeded) await balance.reload();
  };
  // the old balance disappears meanwhile, because the customer has perhaps topped it up
  useOnFocus(() => void refresh());
  useOnForeground(() => void refresh());
  return { state: isNeeded ? stateOf(balance.data, balance.error) : { status: 'loading' }, refresh };
}

const stateOf = (summary: WalletSummary | undefined, error: unknown): WalletBalanceState =>
  error ? { status: 'error' } : summary ? { status: 'ready', summary } : { status: 'loading' };

async function readBalance(repository: BalanceSource, currency: string): Promise<WalletSummary> {
  const summary = await repository.getSummary(currency);
  const { availableMinor } = summary;
  const isPossible = Number.isSafeInteger(availableMinor) && availableMinor >= 0;
  if (summary.currency !== currency || !isPossible) throw new Error('INVALID_WALLET_BALANCE');
  return summary;
}
