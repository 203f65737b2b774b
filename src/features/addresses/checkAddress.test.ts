/*
 * Runs `checkAddress` on one valid address with a small change per row and compares the names of
 * the fields that get an error. The texts themselves are not compared.
 */
import type { AddressDraft } from '@/core/contracts/account';
import { checkAddress } from '@/features/addresses/checkAddress';

const good: AddressDraft = {
  receiver: 'Ann Lee',
  contact: '617 555 0123',
  countryCode: 'US',
  province: 'MA',
  city: 'Boston',
  address: '12 Harbour Road',
  postalCode: '02110-1234',
};
/**
 * The names come in the order in which the checks add them, and `toEqual` compares that order too:
 * "address" before "city".
 */
const wrong = (change: Partial<AddressDraft>, needs = {}) => Object.keys(checkAddress({ ...good, ...change }, needs, 'en'));

// Full-width digits are accepted, but four of them are still too few for a ZIP code. Without a
// country the phone number is not judged, so that row has one error. The Hong Kong number is
// wrapped in invisible direction marks, as pasted numbers can be.
test.each<[Partial<AddressDraft>, string[]]>([
  [{}, []],
  [{ address: '  ', city: undefined }, ['address', 'city']],
  [{ postalCode: '２１１０' }, ['postalCode']],
  [{ postalCode: '０２１１０' }, []],
  [{ postalCode: '02110-12' }, ['postalCode']],
  [{ province: '' }, ['province']],
  [{ province: 'Ontario' }, ['province']],
  [{ contact: '555' }, ['contact']],
  [{ email: 'ann@example' }, ['email']],
  [{ countryCode: '' }, ['countryCode']],
  [{ countryCode: 'NO', contact: '22 22 55 55', province: '', postalCode: '0150' }, []],
  [{ countryCode: 'NO', contact: '22 22 55 55', province: 'Vestland fylke', postalCode: '' }, ['postalCode']],
  [{ countryCode: 'HK', contact: '\u202A+852 2522 0120\u202C', province: 'Kowloon', postalCode: '' }, []],
  [{ countryCode: 'SJ', contact: '+47 79 02 43 00', province: 'Longyearbyen', postalCode: '9170' }, []],
])('%j has errors in %j', (change, fields) => expect(wrong(change)).toEqual(fields));

test('some deliveries need an e-mail address and a tax number', () => {
  expect(wrong({}, { email: true, taxNo: true })).toEqual(['email', 'customsCode']);
});
