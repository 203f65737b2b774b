import type { PaymentMethodOption } from '@/core/contracts/payments';
import { type WalletBalanceState, walletCanPay } from '@/features/payments/walletCanPay';

/** What the customer chose in the chooser. Without a method the backend takes one; without an address, the default. */
export type PaymentMethodChoice = { paymentMethod?: string; addressId?: string };

export const isWallet = ({ code }: PaymentMethodOption) => code === 'WALLET';

type Situation = {
  methods: PaymentMethodOption[];
  balance: WalletBalanceState;
  amount?: string;
  currency?: string;
  requireSelection: boolean;
};

/** Whether a payment can go ahead with this method. */
export function isUsable(method = '', { methods, balance, amount, currency, requireSelection }: Situation): boolean {
  const providers = methods.filter((option) => !isWallet(option));
  if (method === 'WALLET') return methods.some(isWallet) && walletCanPay(balance, amount || '0', currency ?? '');
  if (method) return providers.some(({ code }) => code === method);
  return !requireSelection && providers.length > 0;
}
