/*
 * Checks that an insured value keeps the currency it was typed in: 50 entered for USD stays empty
 * on a CNY route.
 */
import type { ShipmentQuote } from '@/core/contracts/shipping';
import { changedWishes, choiceOn, EMPTY_CHOICE, NO_WISHES } from './choice';

test('an insured value is taken over only by routes in its currency', () => {
  const wishes = changedWishes(NO_WISHES, EMPTY_CHOICE, { ...EMPTY_CHOICE, insuredValue: '50' }, 'USD');
  const valueIn = (currency: string) => choiceOn({ currency } as ShipmentQuote, wishes).insuredValue;
  expect([valueIn('USD'), valueIn('CNY')]).toEqual(['50', '']);
});
