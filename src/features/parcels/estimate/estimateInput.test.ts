/*
 * Pins down how typed text becomes a request in grams and centimetres, when no request is made at
 * all, and how the input adapts to the choices on offer.
 */
import { DEFAULT_INPUT, estimateRequest, volumeText, withChoices } from '@/features/parcels/estimate/estimateInput';

const countries = [
  { code: 'DE', name: 'Germany' },
  { code: 'US', name: 'United States' },
];

test('the first estimate needs no typing', () => {
  expect(estimateRequest(DEFAULT_INPUT, countries)).toEqual({
    originWarehouse: '',
    destinationCountry: 'US',
    actualWeightGrams: 2500,
    category: 'general',
    attributeCodes: [],
    lengthCm: 30,
    widthCm: 20,
    heightCm: 15,
    remoteArea: false,
  });
  // 30 × 20 × 15 cm are 9000 cm³, which is 0.009 m³.
  expect(volumeText(DEFAULT_INPUT)).toBe('0.009');
});

// 1.0005 kg are 1000.5 g and round up to 1001. A comma works as a decimal sign in '2,5', but
// '2,500' gives no request. An undefined weight stands for no request.
test.each([
  [{ weight: '1.0005' }, 1001],
  [{ weight: ' 2 ' }, 2000],
  [{ weight: '0' }, undefined],
  [{ weight: '' }, undefined],
  [{ weight: '2,5' }, 2500],
  [{ weight: '2,500' }, undefined],
  [{ height: '-1' }, undefined],
  [{ destination: 'FR' }, undefined],
])('%j is sent as %s g', (typed, grams) =>
  expect(estimateRequest({ ...DEFAULT_INPUT, ...typed }, countries)?.actualWeightGrams).toBe(grams),
);

test('forgets what isn’t offered any more', () => {
  const input = { ...DEFAULT_INPUT, attributeCodes: ['BATTERY', 'LIQUID'] };
  const attribute = { code: 'LIQUID', name: 'Liquid', description: null, sensitive: true, sortOrder: 1 };
  const groups = [{ code: 'G', name: 'Goods', attributes: [attribute] }];
  // US is gone, so the first country left takes its place, and only the attribute still offered
  // stays.
  expect(withChoices(input, { countries: countries.slice(0, 1), groups })).toMatchObject({
    destination: 'DE',
    attributeCodes: ['LIQUID'],
  });
  expect(withChoices(input, { countries: [], groups }).destination).toBe('');
});
