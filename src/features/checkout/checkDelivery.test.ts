/*
 * Checks which fields `checkDelivery` reports. Each table row gives a name, the changes to a valid
 * base address, and the fields expected to have an error.
 */
import type { CustomerAddress } from '@/core/contracts/account';
import { checkDelivery } from '@/features/checkout/checkDelivery';

/**
 * Valid on purpose in untidy form: small letters in the codes, brackets in the phone number,
 * spaces around the e-mail address.
 */
const address = {
  recipient: 'Ann Lee',
  line1: '12 Harbour Road',
  city: 'Boston',
  region: 'ma',
  postalCode: '02110',
  country: 'usa',
  phone: '(617) 555-0123',
  email: ' ann@example.com ',
};
/**
 * The cast allows a saved address with nothing but a country code.
 */
const saved = { countryCode: 'QQ' } as CustomerAddress;

test.each<[string, Partial<typeof address>, string[]]>([
  ['a state by its code in small letters', {}, []],
  ['an American address without a state', { region: ' ' }, ['region']],
  ['a Canadian one without a province', { country: 'Canada', region: '' }, []],
  ['a state of another country', { region: 'Bavaria' }, ['region']],
  ['a state where none is needed', { country: 'UK', region: 'Greater London' }, []],
  ['no postal code in Hong Kong', { country: 'hong kong', region: '', postalCode: '' }, []],
  ['an unknown country', { country: 'Atlantis', region: 'X' }, ['country']],
  ['a saved address in a country that this app doesn’t know', { country: 'QQ', region: 'X' }, []],
  ['an e-mail address without a dot, and no name', { email: 'ann@example', recipient: '' }, ['recipient', 'email']],
])('%s', (_, fields, wrong) => {
  // The order of the keys counts too: errors for empty fields are set first, from top to bottom,
  // so `recipient` comes before `email`.
  expect(Object.keys(checkDelivery({ ...address, ...fields }, saved, 'en'))).toEqual(wrong);
});
