/*
 * Holds the raw facts about the demo items, from which the other fixture modules derive parcels,
 * orders, services and fees. Shared values sit in small constants that are spread first, so that
 * an entry's own fields win over them. Only the first headphones vary: demoGoods takes their
 * arrival time and price from one of the STORAGE_STATES. Dates are written by hand and have to
 * agree with the fixed present, the free days and the day limit in the records module.
 */
import { type goodsPictures, type inspectionPhotos } from '@/features/previews/warehousePictures';

/**
 * 'usual' is missing here because it is what applies when no state is given.
 */
export type StorageState = 'urgent' | 'overdue';

/** One item of the demo warehouse. All of its records are made from this. */
export type DemoGood = {
  /**
   * Order, parcel and service ids are built from this. Other modules also compare it with 'sony'
   * and 'patagonia', and the package estimate expects 'design-sony' and 'design-walkman', so a new
   * id has to be changed there too.
   */
  id: string;
  title: string;
  spec: string;
  /**
   * In US cents for one piece. Totals multiply it by the quantity: 13214 × 2 = 26428 for the
   * jackets.
   */
  unitPriceMinor: number;
  quantity: number;
  /**
   * For the parcel as a whole; it isn't multiplied by the quantity.
   */
  weightGrams: number;
  size: readonly [lengthCm: number, widthCm: number, heightCm: number];
  /**
   * Also used as the end of free storage in the parcel's record. For the jackets it is the arrival
   * plus 30 days: 13 April to 13 May.
   */
  decisionDeadlineAt: string;
  shop: string;
  /**
   * A key and not a path, so a name without a picture doesn't compile.
   */
  picture: keyof typeof goodsPictures;
  photos: keyof typeof inspectionPhotos;
  /** The photos in the record of its parcel. */
  ownPhotos?: 'empty';
  /**
   * If it is absent, the parcel's record has no packaging field at all.
   */
  packaging?: string;
  /**
   * Listed as an instruction of the order, if there is one.
   */
  note?: string;
  /** How many more inspections were bought for it. */
  extraServices?: number;
  /**
   * If it is absent, the item has no storage fees, and its parcel shows a fixed date of arrival
   * instead.
   */
  receivedAt?: string;
  /**
   * Either true or absent, so an entry without it belongs to the basic catalogue.
   */
  isExtra?: true;
};

const SONY_TITLE = 'Sony WH-1000XM6 Wireless Noise-Canceling Headphones';
const SONY = 'Sony Official Store';
const KEEP_BOX = 'Keep the original box and all included accessories.';
/**
 * `as const` keeps `size` a tuple of three. As a plain number[] it would not fit DemoGood.
 */
const HEADPHONES = { title: SONY_TITLE, shop: SONY, quantity: 1, weightGrams: 450, size: [30, 25, 15] } as const;
/**
 * Has no photos, so an entry that spreads it has to bring its own or take them from EXTRA.
 */
const PLAYER = { shop: SONY, quantity: 1, weightGrams: 1350, size: [20, 15, 10] } as const;
/** Only with `fullCatalog`. */
const EXTRA = { isExtra: true, photos: 'empty', ownPhotos: 'empty' } as const;

/** How much free storage the first pair of headphones has left. */
export const STORAGE_STATES = {
  usual: { receivedAt: '2026-10-05T12:00:00Z', unitPriceMinor: 14848, billableDays: 0 },
  urgent: { receivedAt: '2026-09-11T12:30:00Z', unitPriceMinor: 13363, billableDays: 0 },
  overdue: { receivedAt: '2026-09-09T12:00:00Z', unitPriceMinor: 16332, billableDays: 2 },
};

/**
 * Returns a new array on each call. The argument may carry more fields, such as billableDays,
 * which are ignored here.
 */
export const demoGoods = (headphones: { receivedAt: string; unitPriceMinor: number }): DemoGood[] => [
  {
    id: 'patagonia',
    title: "Patagonia Men's Better Sweater Jacket",
    spec: 'Stonewash · M',
    unitPriceMinor: 13214,
    quantity: 2,
    weightGrams: 0,
    size: [0, 0, 0],
    decisionDeadlineAt: '2026-05-13T12:00:00Z',
    receivedAt: '2026-04-13T12:00:00Z',
    shop: 'Patagonia',
    picture: 'jacket',
    photos: 'jacket',
    packaging: 'Folded in polybag',
    note: 'Please retain the care labels. Keep both jackets together; do not remove the sewn-in labels.',
  },
  {
    ...HEADPHONES,
    id: 'sony',
    spec: 'Midnight Black',
    unitPriceMinor: headphones.unitPriceMinor,
    receivedAt: headphones.receivedAt,
    decisionDeadlineAt: '2026-11-04T12:00:00Z',
    picture: 'headphonesBlack',
    photos: 'generic',
    packaging: 'Retail Box',
    note: 'Keep all accessories and the original box.',
  },
  {
    id: 'nalgene',
    title: 'Nalgene 32oz Wide Mouth Bottle',
    spec: 'Teal · 32 oz / 1 L',
    unitPriceMinor: 1900,
    quantity: 1,
    weightGrams: 210,
    size: [10, 10, 23],
    decisionDeadlineAt: '2026-10-11T16:00:00Z',
    shop: 'Nalgene Official Store',
    picture: 'bottle',
    photos: 'bottle',
  },
  {
    ...HEADPHONES,
    ...EXTRA,
    id: 'sony-platinum',
    spec: 'Platinum Silver',
    unitPriceMinor: 16332,
    decisionDeadlineAt: '2026-10-09T12:00:00Z',
    picture: 'headphonesSilver',
    note: KEEP_BOX,
    extraServices: 1,
  },
  {
    ...HEADPHONES,
    ...EXTRA,
    id: 'sony-midnight-blue',
    spec: 'Midnight Blue',
    unitPriceMinor: 13363,
    decisionDeadlineAt: '2026-10-11T12:30:00Z',
    picture: 'headphonesBlue',
    extraServices: 3,
  },
  {
    ...PLAYER,
    id: 'walkman',
    title: 'Sony NW-A306 Walkman · 32 GB',
    spec: 'Blue',
    unitPriceMinor: 14848,
    decisionDeadlineAt: '2026-11-10T12:00:00Z',
    picture: 'playerBlue',
    photos: 'player',
  },
  {
    ...PLAYER,
    ...EXTRA,
    id: 'zx707',
    title: 'Sony NW-ZX707 Walkman · 64 GB',
    spec: 'Black',
    unitPriceMinor: 14105,
    decisionDeadlineAt: '2026-09-26T12:00:00Z',
    picture: 'playerBlack',
    note: KEEP_BOX,
    extraServices: 1,
  },
];
