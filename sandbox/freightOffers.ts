// The services that are offered with a shipment, and the carriers.

type Row = [code: string, name: string, price: string, grams: number, introduction: string];

/** The app has a picture for each of these names. */
const PROTECTION: Row[] = [
  ['BUBBLE', 'Parcel bubble cushioning', '1.50', 60, 'Two layers of bubble film around everything that travels together.'],
  ['MOISTURE_BAG', 'Moisture barrier bag', '1.20', 40, 'A sealed bag inside the box, against rain and salt air.'],
  ['CORNERS', 'Corner protectors (set of 8)', '2.00', 90, 'Hard edges on all eight corners of the box.'],
  ['FOAM', 'EPE foam filling', '2.50', 110, 'Foam in every gap, so that nothing in the box can move.'],
  ['CRATE', 'Wooden crate', '18.00', 2400, 'A crate of treated wood, for what must not bend.'],
];

export const SERVICES = PROTECTION.map(([code, name, price, grams, introduction]) => ({
  code,
  name,
  price,
  introduction,
  description: introduction,
  unitLabel: 'per parcel',
  pricingDescription: `Added packing weight: about ${grams} g.\n\nOne price for the whole parcel.`,
  required: false,
}));

export const SIGNATURE = {
  code: 'SIGNATURE',
  name: 'Signature on delivery',
  price: '1.50',
  introduction: 'The courier hands it over in person.',
  unitLabel: 'per parcel',
  required: true,
};

/** The app chooses pictures and texts by these names. */
export const PACKAGING = ['Soft mailer', '5-layer corrugated box', '7-layer corrugated box'];

export const INSURANCES = [
  {
    code: 'LOSS',
    name: 'Loss cover',
    type: 'LOSS',
    types: ['loss'],
    rate: '0.015',
    minPremium: '1.00',
    maxCoverage: '2000',
    providerKind: 'platform',
    providerName: 'Velmora',
    description: 'Pays when the parcel never arrives.',
    basisLabel: 'Of the value that you insure',
    coverage: 'The insured value, once the carrier has declared the parcel lost.',
    exclusions: 'Delay, and damage to goods that did arrive.',
    claimInstructions: 'Write to our support within 30 days after the last scan.',
  },
  {
    code: 'FULL',
    name: 'Full cover',
    type: 'COMBINED',
    types: ['loss', 'damage', 'customs'],
    rate: '0.03',
    minPremium: '2.00',
    maxCoverage: '5000',
    declarationBased: true,
    providerKind: 'third-party',
    providerName: 'Harbour Mutual',
    description: 'Loss, damage, and parcels that customs keep.',
    basisLabel: 'Of the value that you declare',
    coverage: 'Repair or the declared value, whichever is less.',
    exclusions: 'Goods that the destination forbids.',
    claimInstructions: 'Send pictures of the box and of what is damaged within 7 days after delivery.',
  },
];

export const TAXES = new Map([
  ['express', { mode: 'DDP', dutyRate: '0.05', vatRate: '0', clearanceFee: '2.00', requireTaxNo: false }],
  ['standard', { mode: 'DDP', dutyRate: '0.03', vatRate: '0', clearanceFee: '0.00', requireTaxNo: false }],
]);
export const DAP = { mode: 'DAP', dutyRate: '0', vatRate: '0', clearanceFee: '0.00', requireTaxNo: false };

export const CARRIERS = new Map([
  ['express', ['Meridian Air', 'Express', 'By air, with a scan at every stop.']],
  ['standard', ['Velmora', 'Air', 'By air, handed to the national post for the last mile.']],
  ['economy', ['Seaway Link', 'Ocean', 'By sea and rail, for what can wait.']],
]);
