/*
 * Defines the inspection services for order lines and the packaging services for shipments. Short
 * rows hold what differs, and one helper adds the type, the pricing mode and the shared defaults.
 * Prices here are in US cents, unlike the checkout services, which are in yuan.
 */
import type { RetailPricingMode, RetailServiceDefinition, RetailServiceType } from '@/core/contracts/retail';

/**
 * The metadata has no fixed shape: inspections carry a photo count or a support flag, packaging
 * carries an icon name. It is turned into a JSON string, so readers have to parse it.
 */
type Row = [id: string, code: string, name: string, description: string, unitPriceMinor: number, metadata: object];

// oxfmt-ignore
const INSPECTIONS: Row[] = [
  ['100000000000000001', 'INSPECTION_BASIC', '1 product photo', 'One warehouse inspection photo is included.', 0, { photoCount: 1 }],
  ['100000000000000002', 'INSPECTION_PHOTO_6', '6 product photos', 'Six inspection photos.', 200, { photoCount: 6 }],
  ['100000000000000003', 'INSPECTION_PHOTO_12', '12 product photos', 'Twelve inspection photos.', 500, { photoCount: 12 }],
  ['100000000000000004', 'INSPECTION_FULL', 'Full suitability inspection', 'A full suitability and condition inspection.', 1000, { photoCount: 0, fullInspection: true }],
];

/**
 * Kept apart from INSPECTIONS because it is priced as 'fixed' and needs a quote. Its price of 0
 * means that no price is known yet, not that it is free.
 */
const ON_REQUEST: Row = [
  '100000000000000005',
  'INSPECTION_CUSTOM',
  'Custom inspection',
  'Contact customer service for a custom quote.',
  0,
  { contactSupport: true },
];

// oxfmt-ignore
const PACKAGING: Row[] = [
  ['100000000000000101', 'PACKAGING_PROTECTIVE_FILM', 'Protective film', 'Wrap the consolidated parcel with protective film.', 100, { icon: 'film' }],
  ['100000000000000102', 'PACKAGING_NEW_BOX', 'New shipping box', 'Replace the original outer carton with a new shipping box.', 300, { icon: 'box' }],
  ['100000000000000103', 'PACKAGING_FOAM', 'Reinforced foam', 'Add impact-absorbing foam around the goods.', 250, { icon: 'foam' }],
  ['100000000000000104', 'PACKAGING_CORNER_GUARD', 'Eight-corner protection', 'Protect all eight corners of the parcel.', 200, { icon: 'corner' }],
];

/** For order lines without checkout services. The first one is free, and the default. */
export const MOCK_INSPECTION_SERVICES: RetailServiceDefinition[] = [
  ...INSPECTIONS.map((row) => service('inspection', 'per_line', row)),
  { ...service('inspection', 'fixed', ON_REQUEST), requiresQuote: true },
];

/** For shipments of purchased items. */
export const MOCK_PACKAGING_SERVICES = PACKAGING.map((row) => service('packaging', 'per_package', row));

/**
 * A function declaration, so the lists above can call it while the module loads; a const arrow
 * function here would throw.
 */
function service(
  type: RetailServiceType,
  pricingMode: RetailPricingMode,
  [id, code, name, description, unitPriceMinor, metadata]: Row,
): RetailServiceDefinition {
  // requiresQuote starts as false, and the custom inspection sets it to true after spreading this
  // result. The order matters there: with the spread last, the false would win.
  return {
    id,
    code,
    type,
    name,
    description,
    pricingMode,
    unitPriceMinor,
    currency: 'USD',
    requiresQuote: false,
    refundable: false,
    metadataJson: JSON.stringify(metadata),
  };
}
