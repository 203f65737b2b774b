/*
 * Checks that the prices written in the English and Chinese service texts equal the price that is
 * charged; importing `./chineseServices` registers the translations.
 */
import { CHECKOUT_SERVICES } from '@/backend/mock/seeds/checkoutServices';
import { retailServiceRules } from '@/core/rules/retailServices';

import { inChinese } from './languages';
import './chineseServices';

const PREMIUM = '920100600005';

test.each(CHECKOUT_SERVICES)('the texts of $name have the right price in both languages', (service) => {
  const { introduction, purchaseNotice, serviceGuarantee } = retailServiceRules(service);
  const english = [service.description, introduction, purchaseNotice, serviceGuarantee];
  // Repeated prices count once, and texts without a price give an empty list.
  const pricesIn = (texts: string[]) => [...new Set(texts.join().match(/¥[\d.]+/g))];
  // Free services and this one must name no price at all.
  const isNamed = service.unitPriceMinor > 0 && service.id !== PREMIUM;
  const price = isNamed ? [`¥${service.unitPriceMinor / 100}`] : [];
  expect([pricesIn(english), pricesIn(english.map(inChinese))]).toEqual([price, price]);
  expect(inChinese(service.description)).not.toBe(service.description);
});
