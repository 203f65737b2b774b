/** The shop's markup, and what one euro is worth in each currency. */
export type RetailPricing = { markupRate: number; unitsPerEur: ReadonlyMap<string, number> };

/** The pricing, and the currency in which the customer sees prices. */
export type CatalogQuote = RetailPricing & { currency: string };

type RetailPrice = { priceMinor: number; referenceCnyMinor: number };

export const DEFAULT_RETAIL_PRICING: RetailPricing = {
  markupRate: 0.1,
  unitsPerEur: new Map([
    ['USD', 1],
    ['CNY', 7],
  ]),
};

/** The shop's price for a marketplace price, in the customer's currency and in yuan. */
export function retailPrice(amount: number, sourceCurrency: unknown, quote: CatalogQuote): RetailPrice {
  const markedUp = times(exact(Math.max(0, amount)), plus(exact(1), exact(quote.markupRate)));
  const from = knownCurrency(sourceCurrency, quote);
  const minor = (currency: string) => Number(round(convert(markedUp, from, currency, quote), 2));
  return { priceMinor: minor(quote.currency), referenceCnyMinor: minor('CNY') };
}

export function quoteIn(currency: string, pricing: RetailPricing): CatalogQuote {
  const asked = currency.trim().toUpperCase() || 'USD';
  if (!/^[A-Z]{3}$/.test(asked) || !pricing.unitsPerEur.has(asked)) throw unavailable(asked);
  return { ...pricing, currency: asked };
}

function knownCurrency(value: unknown, { unitsPerEur }: RetailPricing): string {
  const currency = typeof value === 'string' ? value.trim().toUpperCase() : '';
  return currency === 'USD' || unitsPerEur.has(currency) ? currency : 'CNY';
}

function convert(amount: Ratio, from: string, to: string, { unitsPerEur }: RetailPricing): Ratio {
  if (from === to) return amount;
  const [fromRate, toRate] = [unitsPerEur.get(from), unitsPerEur.get(to)];
  if (!fromRate || !toRate) throw unavailable(`${from}/${to}`);
  const euros: Ratio = [round(over(amount, exact(fromRate)), 12), powerOfTen(12)];
  return times(euros, exact(toRate));
}

const unavailable = (currency: string) => new Error(`CATALOG_CURRENCY_UNAVAILABLE: ${currency}`);

// Prices are exact fractions: 1.15 is 115/100, not a rounded floating-point number.

type Ratio = [numerator: bigint, denominator: bigint];

function exact(value: number): Ratio {
  const [mantissa = '', exponent = '0'] = String(value).split('e');
  const [whole = '', fraction = ''] = mantissa.split('.');
  const decimals = fraction.length - Number(exponent);
  const digits = BigInt(whole + fraction);
  return decimals < 0 ? [digits * powerOfTen(-decimals), 1n] : [digits, powerOfTen(decimals)];
}

const powerOfTen = (power: number) => BigInt(`1${'0'.repeat(power)}`);
const plus = ([a, b]: Ratio, [c, d]: Ratio): Ratio => [a * d + c * b, b * d];
const times = ([a, b]: Ratio, [c, d]: Ratio): Ratio => [a * c, b * d];
const over = (a: Ratio, [c, d]: Ratio): Ratio => times(a, [d, c]);

/** Rounds half up, and returns a whole number: with 2 decimals, 1.15 becomes 115. */
const round = ([a, b]: Ratio, decimals: number): bigint => (2n * a * powerOfTen(decimals) + b) / (2n * b);
