/*
 * Builds the list of extra services for checkout by joining compact rows with their texts,
 * counting rules and media paths. A row points to its counting rule by a key of UNITS and to its
 * texts by slug, and the map expands it into a full definition. Details without a field of their
 * own in the definition travel as one JSON string. The map runs once, when the module loads, so
 * the constants it reads must stay above it; media can stand below because function declarations
 * are hoisted.
 */
import type { RetailPricingMode, RetailServiceDefinition } from '@/core/contracts/retail';
import { CHECKOUT_SERVICE_TEXTS, type CheckoutServiceSlug } from './checkoutServiceTexts';

type Category = 'included' | 'priority' | 'inspection' | 'packaging';

/**
 * quantityMode is finer than pricingMode: items, photos and videos are all priced per_unit, but
 * each has its own quantityMode.
 */
type Unit = { pricingMode: RetailPricingMode; quantityMode: string; unitLabel: string };

/** How the quantity of a service is counted, and the text after its price. */
const UNITS = {
  included: { pricingMode: 'per_line', quantityMode: 'line', unitLabel: 'included' },
  line: { pricingMode: 'per_line', quantityMode: 'line', unitLabel: 'product line' },
  flat: { pricingMode: 'per_line', quantityMode: 'line', unitLabel: 'flat fee' },
  item: { pricingMode: 'per_unit', quantityMode: 'units', unitLabel: 'item' },
  photo: { pricingMode: 'per_unit', quantityMode: 'photos', unitLabel: 'photo' },
  video: { pricingMode: 'per_unit', quantityMode: 'quantity', unitLabel: 'video' },
} satisfies Record<string, Unit>;

type Row = [
  code: string,
  slug: CheckoutServiceSlug,
  name: string,
  category: Category,
  unit: keyof typeof UNITS,
  priceCnyMinor: number,
];

/**
 * The position of a row decides its id, so add new rows at the end; one inserted higher up would
 * shift the ids of those below it. Prices are in hundredths of a yuan: 500 is 5 yuan.
 */
const ROWS: Row[] = [
  ['CHECKOUT_MANUAL', 'manual', 'Manual Inspection', 'included', 'included', 0],
  ['CHECKOUT_BASIC_PHOTOS', 'basic', 'Basic Photos (4)', 'included', 'included', 0],
  ['CHECKOUT_SPEEDY_RESPONSE', 'speedy-response', 'Speedy Response', 'priority', 'line', 500],
  ['CHECKOUT_PRIORITY_STOCK_IN', 'priority-stock-in', 'Priority Stock-in', 'priority', 'line', 500],
  ['CHECKOUT_PREMIUM', 'premium', 'Premium Inspection', 'inspection', 'item', 2000],
  ['CHECKOUT_DETAIL_PHOTOS', 'photos', 'Detail Close-Up Photos', 'inspection', 'photo', 200],
  ['CHECKOUT_VIDEO', 'videos', '60-Second Item Video', 'inspection', 'video', 2000],
  ['CHECKOUT_POWER_ON', 'power', 'Power-On Check', 'inspection', 'item', 1500],
  ['CHECKOUT_SERIAL', 'serial', 'Serial and Label Check', 'inspection', 'item', 1500],
  ['CHECKOUT_REPACKAGING', 'repack', 'Repackaging', 'packaging', 'flat', 500],
  ['CHECKOUT_FOAM_WRAP', 'foam', 'EPE Foam Wrap', 'packaging', 'flat', 500],
  ['CHECKOUT_DUST_BAG', 'dust', 'Dust Bag', 'packaging', 'flat', 500],
  ['CHECKOUT_AIR_COLUMN', 'air', 'Air-Column Packaging', 'packaging', 'flat', 2000],
  ['CHECKOUT_FOAM_REINFORCEMENT', 'epe', 'EPE Foam Reinforcement', 'packaging', 'flat', 3000],
  ['CHECKOUT_VACUUM', 'vacuum', 'Vacuum Packaging', 'packaging', 'flat', 2000],
  ['CHECKOUT_PLASTIC_SEAL', 'seal', 'Plastic Sealing', 'packaging', 'flat', 1000],
  ['CHECKOUT_BUBBLE_MAILER', 'kraft', 'Kraft Bubble Mailer', 'packaging', 'flat', 500],
  ['CHECKOUT_REMOVE_PACKAGING', 'remove-packaging', 'Remove Original Packaging', 'packaging', 'flat', 500],
  ['CHECKOUT_SHOE_TREES', 'shoe-trees', 'Air Bubble Shoe Trees', 'packaging', 'flat', 500],
  ['CHECKOUT_FOLD_BOX', 'fold-shoebox', 'Folding Shoe Box', 'packaging', 'flat', 500],
  ['CHECKOUT_REMOVE_TAGS', 'remove-tags', 'Remove All Tags & Labels', 'packaging', 'flat', 500],
  ['CHECKOUT_MODEL_TRY_ON', 'model-try-on', 'Model Try-On Photos', 'inspection', 'item', 3000],
];

/** These services can't be undone, so the customer has to say what the warehouse should keep. */
const INSTRUCTIONS_REQUIRED: CheckoutServiceSlug[] = ['repack', 'remove-packaging', 'fold-shoebox', 'remove-tags'];

const RELEASE = '20261010';

/** The services that a customer can add to a product at checkout. Prices are in yuan. */
export const CHECKOUT_SERVICES = ROWS.map((row, index): RetailServiceDefinition => {
  const [code, slug, name, category, unit, unitPriceMinor] = row;
  // The description gets its own field in the definition, so it is taken out here to keep it from
  // being repeated in the metadata.
  const { description, ...texts } = CHECKOUT_SERVICE_TEXTS[slug];
  const { pricingMode, quantityMode, unitLabel } = UNITS[unit];
  // Later spreads win: a key in texts replaces one of the same name above it, and media replaces
  // both. limitToProduct is true just for the 'item' unit, since photos and videos have other
  // quantity modes. maxQuantity is null rather than undefined because JSON.stringify would drop an
  // undefined key.
  const metadata = {
    checkout: true,
    included: category === 'included',
    category,
    quantityMode,
    unitLabel,
    maxQuantity: null,
    defaultQuantity: 0,
    limitToProduct: quantityMode === 'units',
    instructionsEnabled: category !== 'included',
    instructionsRequired: INSTRUCTIONS_REQUIRED.includes(slug),
    instructionsMaxLength: 150,
    highlight: slug === 'model-try-on',
    ...texts,
    ...media(slug),
    sourceRevision: `offline-${RELEASE}-final`,
    sourceServiceId: slug,
    status: 'active',
  };
  // The four categories shrink to two types, so a 'priority' service such as Speedy Response
  // becomes an 'inspection'. Ids count up from the base: index 0 gives 920100600001 and index 21
  // gives 920100600022.
  return {
    id: String(920100600001 + index),
    code,
    type: category === 'packaging' ? 'packaging' : 'inspection',
    name,
    description,
    pricingMode,
    unitPriceMinor,
    currency: 'CNY',
    requiresQuote: false,
    refundable: false,
    metadataJson: JSON.stringify(metadata),
  };
});

/** The file names contain the release, so that a new file is never read from a cache. */
function media(slug: CheckoutServiceSlug) {
  const file = `/public/retail-service-media/bundled/${slug}`;
  // Images and clips use different widths: the eight characters of RELEASE get two leading zeros
  // for an image and four for a poster or video. The stored file names must match exactly.
  const [image, clip] = [RELEASE.padStart(10, '0'), RELEASE.padStart(12, '0')];
  return {
    effectImageUrl: `${file}-image-${image}.png`,
    effectThumbnailUrl: `${file}-image-${image}-thumb.jpg`,
    exampleImageUrl: `${file}-4x3-poster-${clip}.jpg`,
    exampleVideoUrl: `${file}-4x3-video-${clip}-h264.mp4`,
  };
}
