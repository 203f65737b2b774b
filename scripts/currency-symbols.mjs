// Writes the table of currency signs: the phone's engine has no short ones of its own. Run with Node after an update.
import { writeFileSync } from 'node:fs';

const format = (currency) => new Intl.NumberFormat('en-US', { style: 'currency', currency, currencyDisplay: 'narrowSymbol' });
/**
 * Without narrowSymbol, the sign names the country where the locale needs it: the Canadian dollar
 * is CA$ for en-US, where the short form is only $.
 */
const wideSign = (currency, locale) =>
  new Intl.NumberFormat(locale, { style: 'currency', currency })
    .formatToParts(1)
    .find(({ type }) => type === 'currency').value;
/**
 * A currency is left out only if both languages show its bare code. If just one has a sign, the
 * row stays, with the code in the other place.
 */
const wideRows = Intl.supportedValuesOf('currency').flatMap((currency) => {
  const signs = ['en-US', 'zh-CN'].map((locale) => wideSign(currency, locale));
  return signs.every((sign) => sign === currency) ? [] : [`  ['${currency}', ['${signs.join("', '")}']],`];
});
const rows = Intl.supportedValuesOf('currency').flatMap((currency) => {
  const sign = format(currency).formatToParts(1).find(({ type }) => type === 'currency').value;
  // The decimals alone can earn a currency its row: KWD has three, so it is listed even where its
  // sign is just its code.
  const decimals = format(currency).resolvedOptions().maximumFractionDigits;
  return sign === currency && decimals === 2 ? [] : [`  ['${currency}', ['${sign}', ${decimals}]],`];
});

writeFileSync(
  new URL('../src/core/rules/currencySigns.ts', import.meta.url),
  `// Written by scripts/currency-symbols.mjs.

/** The short sign and the decimals of each currency; one that is missing here shows its code and two decimals. */
export const CURRENCY_SIGNS = new Map<string, [sign: string, decimals: number]>([
${rows.join('\n')}
]);

/** The signs that tell one dollar from another, for English and Chinese readers. */
export const WIDE_CURRENCY_SIGNS = new Map<string, [english: string, chinese: string]>([
${wideRows.join('\n')}
]);
`,
);
