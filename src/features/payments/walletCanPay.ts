import type { WalletSummary } from '@/core/contracts/wallet';
import { decimalToMinor } from '@/core/rules/money';

/** The customer's balance in the currency of the payment. */
export type WalletBalanceState = { status: 'loading' } | { status: 'error' } | { status: 'ready'; summary: WalletSummary };

/** The balance that the customer sees. */
export type Balance = { state: WalletBalanceState; refresh(): Promise<void> };

/** Whether the wallet has enough money for an amount. False for an amount with parts of a cent. */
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
