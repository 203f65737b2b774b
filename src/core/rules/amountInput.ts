import { decimalToSafeMinor } from '@/core/rules/money';
import { type Language, texts } from '@/core/rules/texts';
import { plainInput } from '@/core/rules/plainInput';

/** Amounts have two decimals and are above 0, unless a field says otherwise. */
type Rule = { decimals?: number; mayBeZero?: boolean };

/**
 * An amount, weight or length that a customer typed, as the backend reads it. Some phones offer only a comma, so "12,50"
 * is 12.50. But "1,230" can mean two amounts. Undefined when it can't be used: `amountProblem` says why.
 */
export const decimalFromInput = (typed: string, rule?: Rule): string | undefined => read(typed, 'en', rule).amount;

export function minorFromInput(typed: string, rule?: Pick<Rule, 'mayBeZero'>): number | undefined {
  const amount = decimalFromInput(typed, rule);
  return amount === undefined ? undefined : decimalToSafeMinor(amount);
}

/** What to show at the field. Undefined for a valid amount. */
export const amountProblem = (typed: string, language: Language, rule?: Rule): string | undefined =>
  read(typed, language, rule).problem;

type Reading = { amount: string; problem?: undefined } | { amount?: undefined; problem: string };

const BLANK_BETWEEN_THOUSANDS = /(?<=\d)[\s'’](?=\d{3}(?!\d))/g;
const ONE_SIGN_BEFORE_THREE_DIGITS = /^[1-9]\d{0,2}[.,]\d{3}$/;
/** "1,230.50", "1.230,50" or "1,230,000" */
const GROUPED = /^[1-9]\d{0,2}([.,])\d{3}(?:\1\d{3})*(?:(?!\1)[.,]\d*)?$/;
const DECIMAL = /^(?=.*\d)0*(\d{0,12})(?:[.,](\d*))?$/;

function read(typed: string, language: Language, { decimals = 2, mayBeZero = false }: Rule = {}): Reading {
  const text = TEXTS[language];
  let plain = plainInput(typed).replace(BLANK_BETWEEN_THOUSANDS, '');
  if (ONE_SIGN_BEFORE_THREE_DIGITS.test(plain)) {
    // with three decimals or more, a point is one as always
    if (plain.includes(',') || decimals < 3) return { problem: text.twoMeanings(plain) };
  } else {
    const [, separator] = GROUPED.exec(plain) ?? [];
    if (separator) plain = plain.replaceAll(separator, '');
  }
  const [, whole, fraction = ''] = DECIMAL.exec(plain) ?? [];
  if (whole === undefined) return { problem: text.noAmount };
  if (fraction.length > decimals) return { problem: text.tooPrecise(decimals) };
  if (!mayBeZero && !/[1-9]/.test(whole + fraction)) return { problem: text.zero };
  return { amount: `${whole || '0'}${fraction && '.'}${fraction}` };
}

const TEXTS = texts({
  noAmount: ['Enter a number such as 12.50.', '请输入数字，例如 12.50。'],
  zero: ['Enter a number above 0.', '请输入大于 0 的数字。'],
  tooPrecise: [(decimals: number) => `Use at most ${decimals} decimals.`, (decimals) => `最多保留 ${decimals} 位小数。`],
  twoMeanings: [
    (typed: string) => `“${typed}” can mean ${meanings(typed).join(' or ')}. Type it as one of these.`,
    (typed) => `“${typed}”可能是 ${meanings(typed).join(' 或 ')}，请输入其中一个。`,
  ],
});

/** "1,230" means 1230 or 1.23. */
const meanings = (typed: string) => [typed.replace(/[.,]/, ''), Number(typed.replace(',', '.'))];
