/*
 * Supplies the quote, made of rates, markup and the customer's currency, with which catalog prices
 * are shown. currentQuote asks for the pricing and the currency side by side; the pricing comes
 * from the stored copy while it is fresh, otherwise from one request that simultaneous callers
 * share. forgetRates drops the copy, so a later quote loads again.
 */
import type { HttpClient } from '@/backend/client/http';
import { readNumber, record } from '@/backend/client/wire';
import { singleFlight } from '@/core/async/singleFlight';
import { type CatalogQuote, DEFAULT_RETAIL_PRICING, quoteIn, type RetailPricing } from '@/core/rules/retailPricing';
import { isCurrency } from '@/core/rules/values';

export const RETAIL_PRICING_TTL_MS = 3_600_000;

/**
 * The shop's exchange rates and markup, stored for an hour. If they
 * can't be loaded, the built-in ones are used, but not stored.
 */
export function createPricing(client: HttpClient, getCurrency: () => string | Promise<string>) {
  let kept: { pricing: RetailPricing; readAt: number } | undefined;

  const currentPricing = singleFlight(async (): Promise<RetailPricing> => {
    // the customer can set the phone's clock back
    if (kept && Math.abs(Date.now() - kept.readAt) < RETAIL_PRICING_TTL_MS) return kept.pricing;
    try {
      // A malformed answer that makes the parsing throw ends in the same fallback as a failed
      // request, and the stored copy isn't replaced.
      const pricing = retailPricing(await client.requestDetail('/public/retail-pricing', { auth: false }));
      kept = { pricing, readAt: Date.now() };
      return pricing;
    } catch {
      return DEFAULT_RETAIL_PRICING;
    }
  });

  return {
    async currentQuote(): Promise<CatalogQuote> {
      const [pricing, currency] = await Promise.all([currentPricing(), getCurrency()]);
      return quoteIn(currency, pricing);
    },
    async forgetRates(): Promise<void> {
      kept = undefined;
    },
  };
}

function retailPricing(value: unknown): RetailPricing {
  const r = record(value);
  // A bad entry is left out alone: an invalid currency code, or a rate that is unreadable, zero or
  // negative.
  const rates = Object.entries(record(r.unitsPerEur)).flatMap(([currency, rate]): [string, number][] => {
    const units = readNumber(rate) ?? 0;
    return isCurrency(currency) && units > 0 ? [[currency, units]] : [];
  });
  const cnyPerUsd = readNumber(r.cnyPerUsd) ?? 0;
  // Zero is a valid markup, so a missing one becomes -1, which the check below replaces with the
  // default.
  const markupRate = readNumber(r.markupRate) ?? -1;
  return {
    markupRate: markupRate >= 0 ? markupRate : DEFAULT_RETAIL_PRICING.markupRate,
    unitsPerEur: new Map(
      rates.length > 0
        ? rates
        : [
            ['USD', 1],
            ['CNY', cnyPerUsd > 0 ? cnyPerUsd : 7],
          ],
    ),
  };
}
