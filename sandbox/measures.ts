// What goods weigh with their box, and how large it is.
import { MERCHANDISE } from './merchandise';
import { pictureSubject } from './pictures';

/**
 * The values are read by position, so their order must stay: weight first, then length, width and
 * height.
 */
type Measure = [grams: number, lengthCm: number, widthCm: number, heightCm: number];

/**
 * Measures by picture subject. They take precedence over the estimate from the price.
 */
const KNOWN = new Map<string, Measure>([
  ['classic-canvas-sneakers', [920, 33, 21, 12]],
  ['compact-mechanical-keyboard', [860, 34, 15, 6]],
  ['portable-gan-charger', [190, 10, 8, 5]],
  ['smart-desk-light', [1450, 42, 20, 12]],
  ['velmora-pocket-camera', [420, 16, 12, 9]],
  ['magnetic-wireless-power-bank', [240, 13, 9, 4]],
  ['ceramic-pour-over-set', [1120, 26, 20, 18]],
  ['linen-cushion-cover-pair', [380, 30, 24, 4]],
  ['modular-desk-organizer', [1650, 36, 24, 14]],
  ['soft-loop-bath-mat', [1180, 40, 28, 10]],
  ['stackable-storage-crates', [2100, 46, 34, 12]],
  ['minimal-wall-clock', [780, 33, 33, 6]],
  ['heavyweight-boxy-tee', [340, 30, 25, 4]],
  ['utility-crossbody-bag', [460, 28, 20, 8]],
  ['relaxed-tapered-trousers', [430, 32, 26, 4]],
  ['velmora-wireless-headphones', [410, 20, 18, 9]],
  ['recycled-knit-cap', [110, 22, 18, 4]],
  ['everyday-overshirt', [620, 34, 27, 5]],
  ['packable-rain-shell', [360, 24, 18, 7]],
  ['insulated-trail-bottle', [390, 27, 9, 9]],
  ['folding-camp-stool', [1250, 42, 30, 8]],
  ['compact-picnic-blanket', [980, 34, 18, 14]],
  ['solar-camp-lantern', [310, 16, 12, 12]],
  ['waterproof-dry-bag', [280, 26, 20, 4]],
  ['camping-tents', [2900, 58, 18, 18]],
  ['sleeping-bags', [950, 32, 18, 18]],
  ['tool-boxes', [2300, 42, 20, 20]],
  ['guqin-zithers', [4200, 120, 24, 15]],
  ['guzheng-zithers', [6500, 118, 36, 18]],
  ['pipa-lutes', [3800, 108, 36, 18]],
  ['erhu-fiddles', [1700, 84, 18, 18]],
  ['ruan-lutes', [3300, 100, 44, 16]],
  ['sanxian-lutes', [1900, 100, 22, 14]],
  ['yangqin-hammered-dulcimers', [9800, 115, 52, 18]],
  ['tanggu-drums', [5200, 36, 36, 40]],
  ['lion-dance-heads', [2900, 48, 46, 44]],
  ['lion-dance-body-covers', [1600, 50, 40, 12]],
  ['dragon-dance-bodies', [7800, 64, 50, 40]],
]);

const PRICES = new Map(MERCHANDISE.map(({ subject, priceMinor }) => [subject, priceMinor]));

/** Other products of the shop are heavier the more they cost. */
function measureByPrice(priceMinor: number): Measure {
  // A price of 5000 gives 40 + 1000 = 1040 grams. The cube root is about 10.1, so the box measures
  // 30 × 20 × 10 cm.
  const grams = 40 + Math.round(priceMinor / 5);
  // The sides relate as 3 : 2 : 1, which gives about 6 cm³ for each gram before rounding, so the
  // volume grows in step with the weight.
  const side = Math.cbrt(grams);
  return [grams, Math.round(side * 3), Math.round(side * 2), Math.round(side)];
}

interface Content {
  title: string;
  quantity: number;
  imageUrl: string;
}

/** What customers bought elsewhere gets a measure from its title, so that it is always the same. */
function measureOf({ title, imageUrl }: Content): Measure {
  // The picture decides first: a known measure, then one by price. Only a subject with neither
  // falls back to the title.
  const subject = pictureSubject(imageUrl);
  const known = KNOWN.get(subject);
  const priceMinor = PRICES.get(subject);
  if (known) return known;
  if (priceMinor) return measureByPrice(priceMinor);
  // A small hash of the title, kept below 9973 by the remainder. For the title "A", it is 7 × 31 +
  // 65 = 282. An empty title leaves it at 7.
  const seed = [...title].reduce((sum, sign) => (sum * 31 + (sign.codePointAt(0) ?? 0)) % 9973, 7);
  // The remainders keep the measure plausible: 90 to 1710 grams, and at most 32 × 19 × 10 cm. The
  // 282 from above gives 1125 grams and 30 × 16 × 5 cm.
  return [90 + (seed % 37) * 45, 14 + (seed % 19), 9 + (seed % 11), 3 + (seed % 8)];
}

/** Of a stack of all pieces. */
export function measure(contents: Content[]) {
  // Each unit becomes a piece of its own, so quantities count in the weight and the height, while
  // length and width come from the largest piece. Two heavyweight-boxy-tee and one
  // recycled-knit-cap give 0.790 kg and 30 × 25 × 12 cm. At least one piece is needed, because the
  // maximum of nothing is -Infinity.
  const pieces = contents.flatMap((content) => Array.from({ length: content.quantity }, () => measureOf(content)));
  return {
    weightKg: (pieces.reduce((sum, [grams]) => sum + grams, 0) / 1000).toFixed(3),
    lengthCm: String(Math.max(...pieces.map(([, length]) => length))),
    widthCm: String(Math.max(...pieces.map(([, , width]) => width))),
    heightCm: String(pieces.reduce((sum, [, , , height]) => sum + height, 0)),
  };
}
