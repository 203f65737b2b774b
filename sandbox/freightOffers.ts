// What can be added to a shipment: work of the packers, and insurance.
import { both, inChinese } from './languages';
import { decimal } from './wire';

/** "from": the price grows with the weight. "carrier": every carrier has its own. */
type Pricing = 'fixed' | 'from' | 'carrier';

/**
 * `minor` is the price in cents before its factor. `grams` is the weight of the packing, which
 * goes into the text and not into the price. `film` is the first part of the names of a video and
 * its poster; without it, the service has neither.
 */
type Row = [code: string, name: string, minor: number, pricing: Pricing, grams: number, introduction: string, film?: string];

/** The app has a picture for each name of a protection, so these names are not translated. */
const SERVICES: Row[] = [
  [
    'BUBBLE',
    'Parcel Bubble Cushioning',
    150,
    'from',
    60,
    both('Two layers of bubble film around all your items.', '所有商品外包两层气泡膜。'),
    'kraft',
  ],
  [
    'MOISTURE_BAG',
    'Moisture Barrier Bag',
    120,
    'fixed',
    40,
    both('A sealed bag inside the box, against rain and damp air.', '箱内加一层密封袋，防雨防潮。'),
    'dust',
  ],
  [
    'STRETCH_FILM',
    'Stretch Film',
    80,
    'fixed',
    50,
    both('Film around the closed box, so that it stays closed on the way.', '封箱后外缠拉伸膜，防止途中开箱。'),
  ],
  ['TAPE', 'Tape Reinforcement', 60, 'fixed', 30, both('Strong tape along every edge and seam.', '所有边缝加贴加固胶带。')],
  [
    'CORNERS',
    'Corner Protectors (Set of 8)',
    200,
    'carrier',
    90,
    both('Hard edges on all eight corners of the box.', '八个箱角加装硬质护角。'),
  ],
  [
    'FOAM',
    'EPE Foam Filling',
    250,
    'fixed',
    110,
    both('Foam in every gap, so that nothing in the box can move.', '空隙填满珍珠棉，箱内不晃动。'),
    'epe',
  ],
  [
    'DIVIDERS',
    'Corrugated Dividers',
    180,
    'from',
    120,
    both('A compartment for each item, so that they don’t scratch each other.', '每件商品独立隔开，避免互相磕碰。'),
  ],
  [
    'BOX_IN_BOX',
    'Box-in-Box Protection',
    420,
    'from',
    350,
    both('A second box around the first, with air between them.', '外加一层纸箱，两箱之间留缓冲空间。'),
    'repack',
  ],
  [
    'CRATE',
    'Wooden Crate',
    1800,
    'carrier',
    2400,
    both('A crate of treated wood, for what must not bend.', '熏蒸木箱，适合不能受压的商品。'),
  ],
  [
    'SIGNATURE',
    both('Signature on delivery', '签收确认'),
    150,
    'fixed',
    0,
    both('The courier hands it over in person.', '快递员当面交付。'),
  ],
];

const PER_PARCEL = both('per parcel', '每个包裹');

/**
 * Only the start of a path. The caller adds the ending, so "kraft" leads to "kraft-film.mp4" and
 * "kraft-4x3-poster-1.jpg".
 */
const film = (slug: string) => `/public/retail-service-media/bundled/${slug}`;

/**
 * `quote` adds this service unasked on each route that lists it. A route that doesn't list it
 * isn't affected.
 */
const REQUIRED = 'SIGNATURE';

/** The services with these codes, with their prices for a parcel of this weight. */
export function servicesFor(codes: string[], carrierFactor: number, grams: number) {
  // The result follows the order of `SERVICES`, not that of `codes`. A code without a row here is
  // left out without an error, so a misspelled one in a route simply shows no service.
  return SERVICES.filter(([code]) => codes.includes(code)).map(([code, name, minor, pricing, extra, introduction, slug]) => {
    // All three factors are worked out, and `pricing` picks one. At 4800 g, "from" gives 2, so
    // bubble film costs 300 cents instead of 150; at 0 g it stays at 1. "carrier" with 1.5 makes
    // the corners 300 instead of 200. `rate` passes the chargeable weight, so on routes that
    // charge by volume a large light box raises these prices too.
    const factor = { fixed: 1, from: Math.max(1, Math.ceil(grams / 3000)), carrier: carrierFactor }[pricing];
    return {
      code,
      name,
      price: decimal(Math.round(minor * factor)),
      startingPrice: pricing === 'from' ? decimal(minor) : null,
      introduction,
      description: introduction,
      unitLabel: PER_PARCEL,
      pricingDescription: pricingText(pricing, extra),
      required: code === REQUIRED,
      videoUrl: slug && `${film(slug)}-film.mp4`,
      videoPosterUrl: slug && `${film(slug)}-4x3-poster-1.jpg`,
    };
  });
}

/**
 * The keys must be those of `Pricing`. `as const` keeps each entry a pair of English and Chinese,
 * which `pricingText` takes apart in this order.
 */
const PRICING = {
  fixed: ['One price per parcel.', '每个包裹固定收费。'],
  from: ['Charged once for every 3 kg.', '每 3 公斤计费一次。'],
  carrier: ['The price depends on the carrier.', '价格因承运商而异。'],
} as const;

function pricingText(pricing: Pricing, grams: number): string {
  const [english, chinese] = PRICING[pricing];
  // A service that adds no weight, such as the signature, gets the sentence about its price alone.
  return grams > 0
    ? both(`Added packing weight: about ${grams} g.\n\n${english}`, `包装约增重 ${grams} 克。\n\n${chinese}`)
    : both(english, chinese);
}

/**
 * Built from the code, so a new offer needs a document under the same name.
 */
const terms = (code: string) => `/public/shipping/insurance/${code}`;

/**
 * Shared by the offers that pay for damage. The others have their own instructions, or none.
 */
const CLAIM = both(
  'Keep the item and its box, and describe the damage to support within 48 hours after delivery.',
  '请保留商品和外箱，并在送达后 48 小时内向客服说明损坏情况。',
);
/**
 * Goes with offers that work from `insuredValue`, those without `declarationBased`.
 */
const OF_INSURED = both('Of the value that you insure', '按投保金额计算');
/**
 * Goes with `declarationBased: true`. The two must be changed together, or the label names a
 * different value from the one that `insuranceIn` uses for the premium.
 */
const OF_DECLARED = both('Of the value that you declare', '按申报价值计算');

/**
 * `rate` is a share written as text: "0.015" is 1.5 %, so 200 insured costs 3.00, while 50 would
 * cost 0.75 and is raised to the `minPremium` of 1.00. The last step completes every offer. There
 * the order matters: 'USD' stands before the offer's own fields, so that 'CNY' can replace it, and
 * `basisLabel` stands after them, so that the longer text replaces the short one.
 */
export const INSURANCES = [
  {
    code: 'LOSS',
    name: both('Loss coverage', '丢失保障'),
    type: 'LOSS',
    types: ['loss'],
    rate: '0.015',
    minPremium: '1.00',
    maxCoverage: '2000',
    providerKind: 'platform',
    providerName: 'Velmora',
    description: both('Pays when the parcel never arrives.', '包裹未送达时赔付。'),
    basisLabel: OF_INSURED,
    coverage: both('The insured value, once the carrier has declared the parcel lost.', '承运商确认丢失后，按投保金额赔付。'),
    exclusions: both('Delay, and damage to goods that did arrive.', '延误，以及已送达商品的损坏。'),
    claimInstructions: both(
      'Write to support within 30 days after the last tracking update.',
      '请在最后一次物流更新后 30 天内联系客服。',
    ),
  },
  {
    code: 'FULL',
    name: both('Full coverage', '全面保障'),
    type: 'COMBINED',
    types: ['loss', 'damage', 'customs'],
    rate: '0.05',
    minPremium: '2.00',
    maxCoverage: '5000',
    declarationBased: true,
    providerKind: 'platform',
    providerName: 'Velmora',
    description: both('Pays for loss, damage, and parcels that customs keep.', '丢失、损坏和海关扣留均可赔付。'),
    basisLabel: OF_DECLARED,
    coverage: both('Repair or the declared value, whichever is less.', '维修费或申报价值，以较低者为准。'),
    exclusions: both('Goods that the destination forbids.', '目的地禁止进口的商品。'),
    claimInstructions: CLAIM,
  },
  {
    code: 'PICC',
    name: both('Damage coverage', '损坏保障'),
    type: 'DAMAGE',
    types: ['damage'],
    rate: '0.013',
    minPremium: '0.80',
    maxCoverage: '3000',
    providerKind: 'third-party',
    providerName: 'PICC',
    description: both('Only for what arrives broken.', '仅赔付送达时已损坏的商品。'),
    basisLabel: OF_INSURED,
    coverage: both('The cost of a repair, up to the insured value.', '维修费用，最高不超过投保金额。'),
    exclusions: both('Glass without foam filling, and scratches.', '未加珍珠棉的玻璃制品，以及划痕。'),
    claimInstructions: CLAIM,
  },
  {
    code: 'PINGAN',
    name: both('Customs coverage', '海关风险保障'),
    type: 'CUSTOMS',
    types: ['customs'],
    rate: '0.02',
    minPremium: '1.50',
    declarationBased: true,
    providerKind: 'third-party',
    providerName: 'Ping An P&C',
    description: both('For parcels that customs keep or send back.', '海关扣留或退运时赔付。'),
    basisLabel: OF_DECLARED,
    coverage: both('The declared value, and the freight that you paid.', '申报价值及已付运费。'),
    exclusions: both('A wrong declaration.', '申报不实。'),
    claimInstructions: both('Keep the letter from customs, and write to support.', '请保留海关出具的文件，并联系客服。'),
  },
  {
    code: 'CPIC',
    name: both('Loss and damage coverage', '丢失与损坏保障'),
    type: 'COMBINED',
    types: ['loss', 'damage'],
    rate: '0.028',
    minPremium: '1.20',
    maxCoverage: '8000',
    providerKind: 'third-party',
    providerName: 'CPIC',
    description: both('The usual choice for electronics.', '适合电子产品。'),
    basisLabel: OF_INSURED,
    coverage: both('A repair, or a new one if that is cheaper.', '维修或更换，以较低者为准。'),
    exclusions: both('Batteries that were empty when they arrived.', '到货时已耗尽的电池。'),
    claimInstructions: CLAIM,
  },
  {
    code: 'CHUBB',
    name: both('All-risk coverage', '全面风险保障'),
    type: 'COMBINED',
    types: ['loss', 'damage', 'customs'],
    rate: '0.045',
    minPremium: '5.00',
    maxCoverage: '20000',
    providerKind: 'third-party',
    providerName: 'Chubb',
    description: both('For what is worth more than its freight.', '适合高价值商品。'),
    basisLabel: OF_INSURED,
    coverage: both('The insured value, also for a part of the parcel.', '投保金额，部分损失也可赔付。'),
    exclusions: both('Cash, checks and jewelry without an invoice.', '现金、支票和无发票的首饰。'),
    claimInstructions: CLAIM,
  },
  {
    code: 'AIG',
    name: both('Loss coverage in yuan', '人民币丢失保障'),
    type: 'LOSS',
    types: ['loss'],
    rate: '0.011',
    currency: 'CNY',
    providerKind: 'third-party',
    providerName: 'AIG',
    description: both('Only for freight that is paid in yuan.', '仅限以人民币支付的运费。'),
    basisLabel: OF_INSURED,
  },
].map((offer) => ({ currency: 'USD', ...offer, basisLabel: basisOf(offer), termsUrl: terms(offer.code) }));

/** Small parcels cost more than the percentage. */
function basisOf({ basisLabel, minPremium }: { basisLabel: string; minPremium?: string }): string {
  // With a minimum of "1.00" the label becomes "Of the value that you insure, at least $1.00". The
  // label already holds both languages, so its Chinese text is taken out for the Chinese sentence.
  // The dollar sign is fixed: the offer in yuan has no minimum, and giving it one would need
  // another sign here.
  return minPremium
    ? both(`${basisLabel}, at least $${minPremium}`, `${inChinese(basisLabel)}，最低 $${minPremium}`)
    : basisLabel;
}

/**
 * In the order of `INSURANCES`, whatever the order of the codes; unknown codes are left out. These
 * are the shared objects themselves and not copies, so callers must not change them.
 */
export const insurancesFor = (codes: string[]) => INSURANCES.filter(({ code }) => codes.includes(code));
