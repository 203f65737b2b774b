// Duties, taxes and fees at the border, as each route publishes them.
import { both } from './languages';
import { decimal } from './wire';

interface CustomFee {
  code: string;
  name: string;
  /** What `value` is a share of. "FIXED" is an amount. */
  basis: 'DECLARED_VALUE' | 'PUBLISHED_FREIGHT' | 'FIXED';
  /** Missing while the office hasn't decided it. The app can't know the price of such a route. */
  value?: string;
  currency: string;
  fxRate?: string;
}

interface TaxTerms {
  mode: 'DAP' | 'DDP' | 'EXEMPT';
  requireTaxNo: boolean;
  dutyRate: string;
  vatRate: string;
  clearanceFee: string;
  declarationCurrency: string;
  declarationMin: string;
  declarationLimit: string;
  /** Converts the declaration into yuan. */
  fxRate?: string;
  /** Converts yuan into the currency of the freight. */
  settlementRate?: string;
  settlementCurrency?: string;
  customFees?: CustomFee[];
}

const DAP: TaxTerms = {
  mode: 'DAP',
  requireTaxNo: false,
  dutyRate: '0',
  vatRate: '0',
  clearanceFee: '0.00',
  declarationCurrency: 'USD',
  declarationMin: '1',
  declarationLimit: '800',
};

const SETTLED = { settlementRate: '0.14', settlementCurrency: 'USD' };

const TAXES = new Map<string, TaxTerms>([
  ['DAP', DAP],
  ['TAX_NUMBER', { ...DAP, requireTaxNo: true }],
  ['DDP', { ...DAP, mode: 'DDP', dutyRate: '0.05', clearanceFee: '2.00' }],
  ['EXEMPT', { ...DAP, mode: 'EXEMPT', declarationMin: '0', declarationLimit: '200' }],
  [
    'IN_YUAN',
    {
      ...DAP,
      ...SETTLED,
      mode: 'DDP',
      dutyRate: '0.04',
      clearanceFee: '10.00',
      declarationCurrency: 'CNY',
      declarationMin: '10',
      declarationLimit: '5600',
      customFees: [
        {
          code: 'PEAK',
          name: both('Peak season surcharge', '旺季附加费'),
          basis: 'PUBLISHED_FREIGHT',
          value: '0.03',
          currency: 'CNY',
        },
      ],
    },
  ],
  [
    'UNDECIDED',
    {
      ...DAP,
      customFees: [{ code: 'SECURITY', name: both('Security check', '安检费'), basis: 'DECLARED_VALUE', currency: 'CNY' }],
    },
  ],
  [
    'IN_EUROS',
    {
      ...DAP,
      ...SETTLED,
      mode: 'DDP',
      vatRate: '0.19',
      declarationCurrency: 'EUR',
      declarationLimit: '150',
      fxRate: '7.8',
      customFees: [
        {
          code: 'IOSS',
          name: both('Tax registration', '税务登记费'),
          basis: 'FIXED',
          value: '1.50',
          currency: 'EUR',
          fxRate: '7.8',
        },
        { code: 'SCAN', name: both('Customs scan', '海关查验费'), basis: 'DECLARED_VALUE', value: '0.01', currency: 'CNY' },
      ],
    },
  ],
]);

export const taxesOf = (name: string) => TAXES.get(name) ?? DAP;

const whole = (amount: number) => Math.round(amount + Number.EPSILON);

/** How many units of the freight's currency one declared unit is worth. */
const worth = ({ settlementRate: rate, declarationCurrency, fxRate }: TaxTerms) =>
  rate && declarationCurrency !== 'CNY' ? Number(fxRate ?? 1 / Number(rate)) * Number(rate) : Number(rate ?? 1);

/** The declared value in the currency of the freight. */
export const declaredIn = (terms: TaxTerms, declared: number) => Math.round(declared * worth(terms) * 100) / 100;

/** Everything that is due at the border, in cents of the freight's currency. */
export function borderCosts(terms: TaxTerms, declared: number, freightMinor: number) {
  const settlement = Number(terms.settlementRate ?? 1);
  const value = declared * worth(terms);
  const isTaxed = terms.mode !== 'EXEMPT';
  const share = (rate: string) => (isTaxed ? whole(value * 100 * Number(rate)) : 0);
  const customFees = (terms.customFees ?? []).map(({ code, name, basis, value: amount, currency, fxRate }) => {
    const inYuan = { DECLARED_VALUE: value / settlement, PUBLISHED_FREIGHT: freightMinor / 100 / settlement, FIXED: 1 }[basis];
    const rate = currency === 'CNY' ? 1 : Number(fxRate ?? 0);
    return {
      code,
      name,
      currency: terms.settlementCurrency,
      minor: whole(inYuan * Number(amount ?? 0) * rate * settlement * 100),
    };
  });
  const fees = customFees.reduce((sum, { minor }) => sum + minor, 0);
  const clearance = Math.round(Number(terms.clearanceFee) * 100 * settlement);
  return {
    totalMinor: share(terms.dutyRate) + share(terms.vatRate) + clearance + fees,
    customFees: customFees.map(({ minor, ...fee }) => ({ ...fee, amount: decimal(minor) })),
  };
}
