import type { AvailableCommission } from '@/core/contracts/accountHome';
import type { WalletSummary } from '@/core/contracts/wallet';
import type { Language } from '@/core/rules/texts';
import { accountMoney } from '@/features/account/money';

/** The amounts of the wallet card. Two currencies are never added. */
export function balanceTexts(wallet: WalletSummary | undefined, affiliate: AvailableCommission | undefined, language: Language) {
  const currency = wallet?.currency;
  // a customer without commissions has no currency for them
  const affiliateCurrency = affiliate?.currency ?? currency;
  const isKnown = wallet !== undefined && affiliate !== undefined;
  const hasOneCurrency = currency === affiliateCurrency;
  const total = isKnown && hasOneCurrency ? wallet.availableMinor + affiliate.amountMinor : undefined;
  return {
    currency,
    isMixed: isKnown && !hasOneCurrency,
    total: accountMoney(total, currency, language),
    wallet: accountMoney(wallet?.availableMinor, currency, language),
    affiliate: accountMoney(affiliate?.amountMinor, affiliateCurrency, language),
  };
}
