/*
 * Lists the insurance offers that the demo routes carry. Shared fields come from one constant, and
 * a small builder turns the short description of an outside insurer into a full offer with a
 * disclaimer. The platform's own offer is written out, as it has another kind of provider and its
 * own terms.
 */
import type { ShipmentInsuranceOffer } from '@/core/contracts/shipping';

/**
 * `rate` is a fraction in a string: "0.015" means 1.5 percent. `product` serves as the description
 * and also opens the coverage text.
 */
type Insurer = { id: string; name: string; rate: string; product: string; covers: string };

/**
 * Reads `COMMON` only when called, so it can stand above it. The list below calls it while the
 * module loads and must therefore stay below `COMMON`.
 */
const offer = ({ id, name, rate, product, covers }: Insurer) => ({
  ...COMMON,
  code: `design-${id}`,
  name,
  providerName: name,
  providerKind: 'third-party' as const,
  rate,
  description: product,
  coverage: `${product}. ${covers} Whether a parcel can be insured, the quote and the policy must be confirmed with ${name} directly. The percentage is demonstration pricing, not an insurer quotation.`,
});

/**
 * `as const` keeps the exact literal types, which would otherwise widen to plain strings and
 * booleans. None of the offers is selected from the start.
 */
const COMMON = {
  type: 'LOSS' as const,
  defaultSelected: false,
  /** Nobody has offered these rates. */
  demoRates: true,
  declarationBased: true as const,
  basisLabel: 'Goods value + international shipping',
};

/**
 * The codes must differ, since a request names its insurance by code alone. The builder makes them
 * from `id`, so "picc" becomes `design-picc`.
 */
export const demoInsurance: ShipmentInsuranceOffer[] = [
  {
    ...COMMON,
    code: 'design-velmora',
    name: 'Velmora Insurance',
    providerName: 'Velmora',
    providerKind: 'platform',
    rate: '0.05',
    description: 'Protection for your entire package',
    coverage:
      'Covers verified physical loss or damage during the covered shipment, including goods that customs keep for good. After a full loss, at most the price that you paid for the goods and the prepaid freight are returned; after a partial loss, the verified loss. This is demonstration copy and subject to the final terms.',
  },
  offer({
    id: 'pingan',
    name: 'Ping An P&C',
    rate: '0.015',
    product: 'International cargo insurance',
    covers: 'Covers loss of and damage to goods on an international journey, as far as the published wording goes.',
  }),
  offer({
    id: 'picc',
    name: 'PICC',
    rate: '0.013',
    product: 'Cross-border e-commerce parcel insurance',
    covers: 'Covers parcels of online orders that are lost or damaged between the warehouse and the recipient.',
  }),
  offer({
    id: 'cpic',
    name: 'CPIC',
    rate: '0.05',
    product: 'Air Cargo Transportation Insurance',
    covers: 'Covers goods while they travel by air, and while they are loaded and unloaded.',
  }),
  offer({
    id: 'aig',
    name: 'AIG',
    rate: '0.08',
    product: 'Parcel Post Insurance · All Risks',
    covers: 'Covers parcels in the post against all risks that the wording does not exclude.',
  }),
  offer({
    id: 'chubb',
    name: 'Chubb',
    rate: '0.10',
    product: 'Import / Export Cargo Insurance',
    covers: 'Covers goods that are imported or exported, from door to door.',
  }),
];
