/*
 * Turns a service's price in minor units into the short text shown beside it, in the customer's
 * language.
 */
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import { serviceUnitLabel } from '@/core/rules/retailServices';
import { type Language, texts } from '@/core/rules/texts';
import { commerceMoney } from '@/ui/commerce/money';

type Priced = Pick<RetailServiceDefinition, 'unitPriceMinor' | 'currency'>;

/** "Free" only for a price of 0: included services can have a price. */
export const freeOrPrice = ({ unitPriceMinor, currency }: Priced, language: Language, quantity?: number): string => {
  // Returns before the quantity is added, so a free service never reads "Free × 3". Otherwise the
  // quantity is only appended: 500 with quantity 2 shows the price of one and "× 2", not a total
  // of 1000.
  if (unitPriceMinor === 0) return TEXTS[language].free;
  return `${commerceMoney(unitPriceMinor, currency)}${quantity === undefined ? '' : ` × ${quantity}`}`;
};

/**
 * Passes no quantity, so the text ends with the price or with "Free".
 */
export const includedPrice = (service: Priced, language: Language): string =>
  `${TEXTS[language].included} · ${freeOrPrice(service, language)}`;

/** "¥20.00 / item" */
export const unitPrice = (service: RetailServiceDefinition, language: Language): string =>
  commerceMoney(service.unitPriceMinor, service.currency) + serviceUnitLabel(service, language === 'zh');

const TEXTS = texts({ free: ['Free', '免费'], included: ['Included', '已包含'] });
