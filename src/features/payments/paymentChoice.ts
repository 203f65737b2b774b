import type { PaymentMethodOption } from '@/core/contracts/payments';
import { type WalletBalanceState, walletCanPay } from '@/features/payments/walletCanPay';

/** What the customer has chosen. Without a method, the backend chooses one. Without an address, it uses the default. */
export type PaymentMethodChoice = { paymentMethod?: string; addressId?: string };

export const isWallet = ({ code }: PaymentMethodOption) => code === 'WALLET';

type Situation = {
  methods: PaymentMethodOption[];
  balance: WalletBalanceState;
  amount?: string;
  currency?: string;
  requireSelection: boolean;
};

/** Whether the customer can pay with this method. */
export function isUsable(method = '', { methods, balance, amount, currency, requireSelection }: Situation): boolean {
  const providers = methods.filter((option) => !isWallet(option));
  if (method === 'WALLET') return methods.some(isWallet) && walletCanPay(balance, amount || '0', currency ?? '');
  if (method) return providers.some(({ code }) => code === method);
  return !requireSelection && providers.length > 0;
}
