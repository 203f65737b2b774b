import { CURRENCY_SIGNS } from '@/core/rules/currencySigns';
import { grouped } from '@/core/rules/moneyText';
import type { Language } from '@/core/rules/texts';

/**
 * Writes an amount for the payment pages, in the same way for both languages: "USD 1,234.50". It shows up to four
 * decimals if the amount has them.
 */
export function paymentMoney(amount: string, currency: string): string {
  const [, sign, whole = '', decimals = ''] = /^(-?)(\d+)(?:\.(\d*))?$/.exec(amount) ?? [];
  if (!whole) return '—';
  const needed = decimals.replace(/0+$/, '').length;
  const most = Math.min(Math.max(needed, 2), 4);
  const least = Math.min(CURRENCY_SIGNS.get(currency)?.[1] ?? 2, most);
  const shown = Math.max(Math.min(needed, most), least);

  // the first digit that is not shown decides the rounding
  const units = BigInt(whole + decimals.padEnd(shown + 1, '0').slice(0, shown + 1));
  const digits = String((units + 5n) / 10n).padStart(shown + 1, '0');
  const split = digits.length - shown;
  const text = grouped(digits.slice(0, split)) + (shown > 0 ? `.${digits.slice(split)}` : '');
  return `${sign}${currency}\u00a0${text}`;
}

/** The backend's names of payment methods are Chinese. This translates the words for a test method. */
export function paymentMethodLabel(name: string, language: Language): string {
  if (language === 'zh') return name;
  return name.replace(/沙箱测试\s*[(（]不扣款[)）]/g, 'Sandbox · no charge').replace(/沙箱测试|沙箱/g, 'Sandbox');
}
