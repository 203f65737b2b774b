/*
 * Checks the price of a shipment down to its parts: freight, services, storage, insurance, taxes
 * and fees at customs. The helpers fill in a plain offer, tax terms and fee, so each case shows
 * only the numbers that drive its result. Amounts named minor are hundredths, whereas insured and
 * declared values are typed in whole units.
 */
import type { CustomFeeRule, ShipmentInsuranceOffer, ShipmentQuote, ShipmentTaxTerms } from '@/core/contracts/shipping';
import { EMPTY_CHOICE } from '@/features/shipment/rules/choice';
import { shipmentCustomFees, shipmentFees, shipmentFreightMinor, shipmentInsuredValue } from '@/features/shipment/rules/fees';
import { routeQuote } from '@/features/shipment/samples';

/**
 * The rate is a fraction of the insured value: 0.02 means 2%.
 */
const offer = (fields: Partial<ShipmentInsuranceOffer> = {}): ShipmentInsuranceOffer => ({
  code: 'full',
  name: 'Full cover',
  type: 'LOSS',
  rate: '0.02',
  defaultSelected: false,
  ...fields,
});
const taxed = (tax: Partial<ShipmentTaxTerms>, fields: Partial<ShipmentQuote> = {}) =>
  routeQuote({ tax: { requireTaxNo: false, ...tax }, ...fields });
const fee = (fields: Partial<CustomFeeRule>): CustomFeeRule => ({
  code: 'F',
  name: 'Fee',
  basis: 'FIXED',
  value: '1',
  currency: 'CNY',
  ...fields,
});

test('an estimate: freight, services, the smallest premium and taxes', () => {
  const quote = taxed(
    { mode: 'DDP', dutyRate: 0.1, vatRate: '0.2', clearanceFeeMinor: 15 },
    {
      services: [
        { code: 'seal', name: 'Seal', priceMinor: 30, required: true },
        { code: 'film', name: 'Film', priceMinor: 20, required: false },
        { code: 'box', name: 'Box', priceMinor: 99, required: false },
      ],
      insurance: [offer({ minPremiumMinor: 10 })],
    },
  );
  const choice = { ...EMPTY_CHOICE, serviceCodes: ['film'], insuranceCode: 'full', insuredValue: '3', declaredValue: '4' };
  // Services are 30 for the required seal plus 20 for the chosen film. The premium of 3 × 100 ×
  // 0.02 = 6 is raised to the minimum of 10. Tax is 40 duty + 80 VAT + 15 clearance = 135.
  expect(shipmentFees(quote, choice)).toEqual({ freight: 500, services: 50, insurance: 10, tax: 135, total: 695 });
});

// Freight is 1000 - 100 storage - 200 services = 700. The stored services are taken out and not
// added again, since this choice contains none, while storage returns to the total.
test('a stored price already contains its totals', () => {
  const quote = routeQuote({
    payableMinor: 1000,
    storageTotalMinor: 100,
    serviceTotalMinor: 200,
    packagingMinor: 50,
    discountMinor: 30,
  });
  expect(shipmentFees(quote, EMPTY_CHOICE)).toEqual({
    freight: 700,
    services: 0,
    storage: 100,
    insurance: 0,
    tax: 0,
    total: 800,
  });
  // 700 less 50 for packaging, plus the discount of 30 that had been taken off.
  expect(shipmentFreightMinor(quote)).toBe(680);
});

// 1.01 × 100 × 0.01234 is 1.24634 cents. A scale of 4 keeps two decimals of a cent, so it becomes
// 1.25 and not 1.
test('some carriers calculate with hundredths of a cent', () => {
  const quote = routeQuote({ channelDetails: { moneyScale: 4 }, insurance: [offer({ rate: '0.01234' })] });
  const choice = { ...EMPTY_CHOICE, insuranceCode: 'full', insuredValue: '1.01' };
  expect(shipmentFees(quote, choice).insurance).toBe(1.25);
});

// Amounts pass through yuan before they are settled. The freight of 100 is 200 yuan at 0.5, 1% of
// that is 2 yuan, and settling gives 1.00. The declared 100 EUR are 800 yuan, 10% is 80, and ×
// 0.125 gives 10.00. A missing exchange rate counts as 0.
test.each([
  ['a fixed fee', taxed({ customFees: [fee({ value: '15.6' })] }), { amountMinor: 1560, currency: 'CNY' }],
  [
    'a share of the freight',
    taxed(
      { settlementRate: 0.5, settlementCurrency: 'USD', customFees: [fee({ basis: 'PUBLISHED_FREIGHT', value: 0.01 })] },
      { payableMinor: 10_000 },
    ),
    { amountMinor: 100, currency: 'USD' },
  ],
  [
    'a share of the declared value',
    taxed({
      declarationCurrency: 'EUR',
      fxRate: 8,
      settlementRate: 0.125,
      customFees: [fee({ basis: 'DECLARED_VALUE', value: 0.1 })],
    }),
    { amountMinor: 1000 },
  ],
  ['a foreign fee without a rate', taxed({ customFees: [fee({ currency: 'EUR' })] }), { amountMinor: 0 }],
])('%s at customs', (_, quote, expected) =>
  expect(shipmentCustomFees(quote, { ...EMPTY_CHOICE, declaredValue: '100' })).toMatchObject([expected]),
);

// Duty would have been 1000. What remains is 15 for clearance and 100 for the fixed fee.
test('an exempt parcel still pays the fees of customs', () => {
  const quote = taxed({ mode: 'EXEMPT', dutyRate: 0.1, clearanceFeeMinor: 15, customFees: [fee({})] });
  expect(shipmentFees(quote, { ...EMPTY_CHOICE, declaredValue: '100' }).tax).toBe(115);
});

// The declared value goes through yuan: 100 × 7.8 × 0.128 = 99.84. The typed 100 is ignored there,
// and without a rate the result is 0, not an unconverted amount.
test.each([
  ['as entered', routeQuote(), {}, 100],
  [
    'the declared value',
    taxed({ declarationCurrency: 'EUR', fxRate: 7.8, settlementRate: 0.128 }),
    { declarationBased: true as const },
    99.84,
  ],
  ['without a rate', taxed({ declarationCurrency: 'EUR' }), { declarationBased: true as const }, 0],
])('the insured value: %s', (_, quote, fields, value) =>
  expect(shipmentInsuredValue(quote, { ...EMPTY_CHOICE, insuredValue: '100', declaredValue: '100' }, offer(fields))).toBe(value),
);
