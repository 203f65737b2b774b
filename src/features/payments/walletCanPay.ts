import type { WalletSummary } from '@/core/contracts/wallet';
import { decimalToMinor } from '@/core/rules/money';

/** What a payment page knows of the wallet, in the currency of what is paid. */
export type WalletBalanceState = { status: 'loading' } | { status: 'error' } | { status: 'ready'; summary: WalletSummary };

/** The one rule on whether the wallet covers an amount. Nothing is rounded: a tenth of a cent can't be paid from it. */
export function walletCanPay(state: WalletBalanceState, amount: string, currency: string): boolean {
  if (state.status !== 'ready' || state.summary?.currency !== currency) return false;
  const { availableMinor } = state.summary;
  try {
    const due = decimalToMinor(amount);
    return Number.isSafeInteger(availableMinor) && due > 0n && BigInt(availableMinor) >= due;
  } catch {
    return false;
  }
}
