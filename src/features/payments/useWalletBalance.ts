import { mobileRepositories } from '@/backend/app/repositories';
import type { WalletRepository, WalletSummary } from '@/core/contracts/wallet';
import type { WalletBalanceState } from '@/features/payments/walletCanPay';
import { useOnForeground } from '@/ui/hooks/useForeground';
import { useLoad } from '@/ui/hooks/useLoad';

export type BalanceSource = Pick<WalletRepository, 'getSummary'>;

/**
 * The wallet's balance in the currency of what is paid, read again whenever it may have changed: on every return to the
 * screen and to the app. While the wallet isn't offered or the currency isn't known, nothing is asked.
 */
export function useWalletBalance(
  currency: string | undefined,
  enabled: boolean,
  repository: BalanceSource = mobileRepositories.wallet,
): { state: WalletBalanceState; refresh(): Promise<void> } {
  const isAsked = enabled && Boolean(currency);
  const load = () => readBalance(repository, currency ?? '');
  const balance = useLoad(['wallet-balance', currency], load, { on: 'focus', clearOnReload: true, enabled: isAsked });
  const refresh = async () => {
    if (isAsked) await balance.reload();
  };
  useOnForeground(() => void refresh());
  return { state: isAsked ? stateOf(balance.data, balance.error) : { status: 'loading' }, refresh };
}

/** An older balance is no answer once a newer one could not be read. */
const stateOf = (summary: WalletSummary | undefined, error: unknown): WalletBalanceState =>
  error ? { status: 'error' } : summary ? { status: 'ready', summary } : { status: 'loading' };

export async function readBalance(repository: BalanceSource, currency: string): Promise<WalletSummary> {
  const summary = await repository.getSummary(currency);
  const { availableMinor } = summary;
  const isPossible = Number.isSafeInteger(availableMinor) && availableMinor >= 0;
  if (summary.currency !== currency || !isPossible) throw new Error('INVALID_WALLET_BALANCE');
  return summary;
}
