// The routes of the carriers: what each takes, where it goes and what it costs.
import { both } from './languages';

/**
 * Plain data: freight.ts works out the price and the refusals from it. A field that is optional
 * here has a meaning when it is missing, usually that the rule doesn't apply.
 */
export interface FreightRoute {
  /**
   * Requests name it as `routeCode`. It must be unique, because `requireRate` takes the first
   * match.
   */
  id: string;
  name: string;
  carrier: string;
  tag: 'AIR FREIGHT' | 'EXPRESS FREIGHT' | 'OCEAN FREIGHT';
  /** A shorter name for customers. */
  description: string;
  /**
   * Text for customers. Nothing ties its numbers to `limits` or `postalCodes`, so change them
   * together.
   */
  information: string;
  days: [minimum: number, maximum: number];
  /**
   * Compared with the destination letter by letter. It isn't checked when the request names no
   * destination.
   */
  countries: string[];
  /** The first part of the price, and what each further step costs. */
  tariff: { firstGrams: number; firstMinor: number; stepGrams: number; stepMinor: number };
  /** The share of the freight that is added for fuel. */
  fuel: number;
  /**
   * A fixed fee in cents on top of freight and fuel. Missing means none.
   */
  operationMinor?: number;
  /**
   * ACTUAL charges the weight on the scale, VOLUMETRIC the volume alone, and MAX the larger of the
   * two. Without measures, each of them charges the real weight.
   */
  weightMode: 'ACTUAL' | 'VOLUMETRIC' | 'MAX';
  /** How many cubic centimetres count as one kilogram. */
  divisor: number;
  /**
   * A parcel of exactly these values still passes. `grams` is compared with the real weight, and
   * `girthCm` with the longest side plus twice the other two: 40 × 30 × 20 cm gives 140.
   */
  limits: { grams: number; longestCm: number; girthCm: number };
  /**
   * The names of the packagings as the request must send them: `checkChoice` compares them
   * exactly.
   */
  packaging: string[];
  /** The codes in freightOffers.ts. */
  services: string[];
  /**
   * The codes of `INSURANCES` in freightOffers.ts.
   */
  insurance: string[];
  /** The terms in freightTaxes.ts. */
  tax: string;
  /** Express services work by hand and cost more. */
  serviceFactor: number;
  /** What it carries beside everyday goods, by the codes in freightAttributes.ts. */
  takes?: string[];
  /**
   * A parcel without a category is refused too, not just one of another category.
   */
  onlyCategory?: string;
  /**
   * The request must then have the `packageType` "D".
   */
  onlyDocuments?: boolean;
  /**
   * With this set, a request that names a destination must also bring a postal code. For /^[0-2]/,
   * "10001" passes and "90210" doesn't.
   */
  postalCodes?: RegExp;
  /**
   * The route stays in the list with its terms, but has no price. This is the first reason to be
   * checked, so it hides the others.
   */
  isExpired?: boolean;
  /** Whether the final weight changes the price after the payment. */
  followsWeight?: boolean;
  /**
   * Missing becomes an empty list in the answer.
   */
  warnings?: string[];
}

/** The app has pictures and texts for these names. */
const [MAILER, BOX, STRONG_BOX] = ['Soft Mailer', '5-Layer Corrugated Box', '7-Layer Corrugated Box'];
/**
 * US and CA have no entry among the distances in freight.ts, so both pay the plain tariff. A new
 * country here does the same until it gets one.
 */
const EVERYWHERE = ['US', 'GB', 'CA', 'AU', 'DE', 'FR', 'JP'];
const EUROPE = ['DE', 'FR'];
/**
 * The signature is in neither of these lists, because it is required wherever it is listed: a
 * route that needs it adds it by itself, as `express` does.
 */
const LIGHT_WORK = ['BUBBLE', 'MOISTURE_BAG', 'CORNERS', 'FOAM', 'STRETCH_FILM', 'TAPE'];
/**
 * The order has no effect, since `servicesFor` keeps its own.
 */
const ALL_WORK = [...LIGHT_WORK, 'DIVIDERS', 'BOX_IN_BOX', 'CRATE'];
/**
 * The two offers whose provider is the platform itself.
 */
const OWN_COVER = ['LOSS', 'FULL'];
/**
 * AIG is left out, because it is in yuan. A route that offers it names it, as `ups` does.
 */
const ALL_COVER = [...OWN_COVER, 'PICC', 'PINGAN', 'CPIC', 'CHUBB'];

/**
 * Each route spreads this first, so that its own fields replace these. They are replaced whole: a
 * route with other `limits` must give all three numbers. `takes` has no default, so a route
 * without it carries everyday goods alone. `as const` keeps 'ACTUAL' from widening to any string,
 * which wouldn't fit `weightMode`. The lists are shared between the routes and must not be changed
 * in place.
 */
const COMMON = {
  countries: EVERYWHERE,
  fuel: 0.08,
  weightMode: 'ACTUAL' as const,
  divisor: 6000,
  limits: { grams: 30_000, longestCm: 120, girthCm: 300 },
  packaging: [MAILER, BOX, STRONG_BOX],
  services: ALL_WORK,
  insurance: ALL_COVER,
  tax: 'DAP',
  serviceFactor: 1,
};

/**
 * Shared by the three express couriers, `express`, `ups` and `fedex`.
 */
const TRACKED = both('Tracked at every stop, and delivered to your door.', '全程可追踪，送货上门。');
const PARCEL_LIMITS = both(
  'Up to 30 kg. Longest side up to 120 cm, length plus girth up to 300 cm.',
  '单件不超过 30 公斤，最长边不超过 120 厘米，长度加围长不超过 300 厘米。',
);

/** In the order in which the backend recommends them. */
export const FREIGHT_ROUTES: FreightRoute[] = [
  {
    ...COMMON,
    id: 'standard',
    takes: ['BATTERY', 'MAGNET'],
    name: both('Standard Air', '标准空运'),
    carrier: 'Velmora',
    tag: 'AIR FREIGHT',
    description: both(
      'We ship your items by air in one box. Your national post delivers them.',
      '商品合成一箱空运，到达后由当地邮政派送。',
    ),
    information: PARCEL_LIMITS,
    days: [7, 12],
    tariff: { firstGrams: 500, firstMinor: 1240, stepGrams: 500, stepMinor: 360 },
    followsWeight: true,
  },
  {
    ...COMMON,
    id: 'express',
    name: both('Express Worldwide', '全球快递'),
    carrier: 'DHL',
    tag: 'EXPRESS FREIGHT',
    description: TRACKED,
    information: both(
      'Also for batteries, liquids and magnets. Someone must sign for the parcel.',
      '可寄带电、液体和带磁商品，需有人签收。',
    ),
    days: [3, 6],
    tariff: { firstGrams: 500, firstMinor: 2980, stepGrams: 500, stepMinor: 690 },
    fuel: 0.18,
    operationMinor: 250,
    weightMode: 'MAX',
    divisor: 5000,
    packaging: [BOX, STRONG_BOX],
    services: [...LIGHT_WORK, 'SIGNATURE'],
    tax: 'DDP',
    serviceFactor: 1.5,
    takes: ['BATTERY', 'POWER_BANK', 'MAGNET', 'LIQUID', 'POWDER'],
  },
  {
    ...COMMON,
    id: 'ups',
    takes: ['BATTERY'],
    name: both('International Express', '国际快递'),
    carrier: 'UPS',
    tag: 'EXPRESS FREIGHT',
    description: TRACKED,
    information: PARCEL_LIMITS,
    days: [4, 9],
    tariff: { firstGrams: 500, firstMinor: 2650, stepGrams: 500, stepMinor: 620 },
    fuel: 0.16,
    weightMode: 'MAX',
    divisor: 5000,
    packaging: [BOX],
    services: LIGHT_WORK,
    insurance: ['LOSS', 'CPIC', 'CHUBB', 'AIG'],
    tax: 'TAX_NUMBER',
    serviceFactor: 1.5,
  },
  {
    ...COMMON,
    id: 'fedex',
    name: both('International Priority', '国际优先快递'),
    carrier: 'FedEx',
    tag: 'EXPRESS FREIGHT',
    description: TRACKED,
    information: PARCEL_LIMITS,
    days: [3, 7],
    tariff: { firstGrams: 500, firstMinor: 2790, stepGrams: 500, stepMinor: 650 },
    fuel: 0.17,
    operationMinor: 180,
    weightMode: 'MAX',
    divisor: 5000,
    services: LIGHT_WORK,
    insurance: ['FULL', 'PICC', 'PINGAN'],
    tax: 'IN_YUAN',
    serviceFactor: 1.5,
    takes: ['BATTERY', 'MAGNET', 'BLADE'],
  },
  {
    ...COMMON,
    id: 'ems',
    name: both('International Postal Express', '国际邮政快递'),
    carrier: 'EMS',
    tag: 'AIR FREIGHT',
    description: both('From post office to post office, for small and soft items.', '邮政直达，适合小件和软质商品。'),
    information: both('No customs duties below 200 US dollars.', '申报不超过 200 美元时免征关税。'),
    days: [9, 20],
    tariff: { firstGrams: 500, firstMinor: 1080, stepGrams: 500, stepMinor: 410 },
    fuel: 0,
    limits: { grams: 20_000, longestCm: 90, girthCm: 200 },
    packaging: [MAILER],
    services: ['BUBBLE', 'MOISTURE_BAG'],
    insurance: ['LOSS'],
    tax: 'EXEMPT',
  },
  {
    ...COMMON,
    id: 'economy',
    takes: ['BATTERY', 'MAGNET', 'LIQUID', 'POWDER', 'BLADE'],
    name: both('Economy Sea', '经济海运'),
    carrier: 'Velmora',
    tag: 'OCEAN FREIGHT',
    description: both('Slow but cheap: for items that are not urgent.', '海运较慢但便宜，适合不急用的商品。'),
    information: both(
      'A large light box costs more here than a small heavy one.',
      '按体积计费：体积大而轻的商品比小而重的更贵。',
    ),
    days: [25, 35],
    tariff: { firstGrams: 500, firstMinor: 690, stepGrams: 200, stepMinor: 70 },
    fuel: 0.05,
    weightMode: 'VOLUMETRIC',
    followsWeight: true,
    warnings: [both('There are no tracking updates while the ship is at sea.', '船在海上期间没有物流更新。')],
  },
  {
    ...COMMON,
    id: 'road',
    takes: ['BATTERY', 'MAGNET'],
    name: both('Sea & Road Line', '海运与公路专线'),
    carrier: 'Velmora',
    tag: 'OCEAN FREIGHT',
    description: both('By ship to Hamburg, and from there by road.', '海运至汉堡，再由卡车派送。'),
    information: both('You declare the value in euros.', '申报价值以欧元填写。'),
    days: [28, 38],
    countries: EUROPE,
    tariff: { firstGrams: 1000, firstMinor: 980, stepGrams: 500, stepMinor: 190 },
    weightMode: 'MAX',
    tax: 'IN_EUROS',
  },
  {
    ...COMMON,
    id: 'apparel',
    name: both('YunExpress · Apparel Air Line', 'YunExpress · 服装空运专线'),
    carrier: 'YunExpress',
    tag: 'AIR FREIGHT',
    description: both('Only for clothes, shoes and fabric.', '仅限服装、鞋类和布料。'),
    information: PARCEL_LIMITS,
    days: [7, 14],
    tariff: { firstGrams: 500, firstMinor: 990, stepGrams: 500, stepMinor: 320 },
    weightMode: 'MAX',
    onlyCategory: 'fashion',
  },
  {
    ...COMMON,
    id: 'doorstep',
    name: both('East Coast Doorstep Line', '美东直送专线'),
    carrier: 'Velmora',
    tag: 'AIR FREIGHT',
    description: both('One flight to New York, and our own drivers from there.', '直飞纽约，由自有司机派送。'),
    information: both('For postal codes that begin with 0, 1 or 2.', '仅限以 0、1、2 开头的邮政编码。'),
    days: [5, 8],
    countries: ['US'],
    tariff: { firstGrams: 500, firstMinor: 1180, stepGrams: 500, stepMinor: 330 },
    postalCodes: /^[0-2]/,
  },
  {
    ...COMMON,
    id: 'pocket',
    name: both('Small Parcel Air', '小包空运'),
    carrier: 'YunExpress',
    tag: 'AIR FREIGHT',
    description: both('For items that fit through a mailbox slot.', '适合能投入信箱的小件。'),
    information: both('Length plus girth up to 60 cm.', '长度加围长不超过 60 厘米。'),
    days: [8, 15],
    tariff: { firstGrams: 100, firstMinor: 420, stepGrams: 100, stepMinor: 90 },
    limits: { grams: 5000, longestCm: 60, girthCm: 60 },
    packaging: [MAILER],
  },
  {
    ...COMMON,
    id: 'documents',
    name: both('Document Express', '文件快递'),
    carrier: 'FedEx',
    tag: 'EXPRESS FREIGHT',
    description: both('For paper in an envelope.', '仅限信封装的纸质文件。'),
    information: both('Goods are not accepted.', '不接受商品。'),
    days: [2, 4],
    tariff: { firstGrams: 500, firstMinor: 2100, stepGrams: 500, stepMinor: 500 },
    onlyDocuments: true,
  },
  {
    ...COMMON,
    id: 'charter',
    name: both('Weekly Charter Flight', '每周包机'),
    carrier: 'YunExpress',
    tag: 'AIR FREIGHT',
    description: both('Our newest route. It leaves every Friday.', '新线路，每周五发出。'),
    information: PARCEL_LIMITS,
    days: [6, 13],
    tariff: { firstGrams: 500, firstMinor: 1150, stepGrams: 500, stepMinor: 340 },
    tax: 'UNDECIDED',
  },
  {
    ...COMMON,
    id: 'summer',
    name: both('Summer Air Special', '夏季空运特惠'),
    carrier: 'Velmora',
    tag: 'AIR FREIGHT',
    description: both('A cheaper flight until the end of August.', '优惠至八月底。'),
    information: PARCEL_LIMITS,
    days: [7, 12],
    tariff: { firstGrams: 500, firstMinor: 890, stepGrams: 500, stepMinor: 260 },
    isExpired: true,
  },
];
