/*
 * Lists the ways to wrap or strengthen a parcel, as plain data in two kinds. Five entries have a
 * fixed price per box, set or shipment and carry only priceMinor. The other eight depend on a
 * measured size, so they add startingPriceMinor, the minimum of their formula in cents, and end
 * their description with FLOOR. The formulas are text that no code here evaluates, so a new price
 * has to be entered in the numbers, the description and, where it shows an amount, unitLabel.
 * Amounts are rounded to the nearest cent: ¥20 × 14.848 = 296.96 gives 297.
 */
import type { ShipmentService } from '@/core/contracts/shipping';

/**
 * Starts in lower case and ends with a full stop because it follows a semicolon as the last words
 * of a description. For foam, 0.01 m³ gives ¥1,000 × 0.01 = ¥10, which is raised to ¥15, while
 * 0.02 m³ gives ¥20 and stays ¥20. For edges, a box of 40 × 25 × 15 cm has E = 4 × 0.8 = 3.2 m, so
 * its ¥32 (475 cents) is above the minimum of ¥30 (445 cents). The constant must stand before the
 * array, whose template strings read it while the module loads.
 */
const FLOOR = 'the minimum is a floor, not a cap.';

/** The services that protect a parcel. Prices are in cents, as converted from yuan at 14.848 cents each. */
export const designParcelProtection: readonly ShipmentService[] = [
  {
    code: 'design-bubble',
    name: 'Parcel Bubble Cushioning',
    unitLabel: 'Per box',
    priceMinor: 297,
    required: false,
    introduction:
      'Our staff wrap the packed goods in bubble film before they close the box. They cover the sides first, then the top and the base, and tape the film so that it can’t slip. The air in the film takes up knocks from outside and keeps the goods from moving. It protects the whole parcel: the items in it are not unpacked or wrapped one by one, and empty space is not filled with foam.',
    pricingDescription:
      'Added packing weight: 50 g.\n\n¥20 per box, by the actual box count. The fee includes the film, the tape and the work.',
  },
  {
    code: 'design-moisture',
    name: 'Moisture Barrier Bag',
    unitLabel: 'Per box',
    priceMinor: 223,
    required: false,
    introduction:
      'Our staff put the packed goods into a thick plastic bag before the box is closed. They press out the loose air without a vacuum, fold the opening twice and seal it with tape. The bag keeps damp air and light rain away from the goods during a long journey. It doesn’t soften knocks, as cushioning does, and it isn’t meant for goods that lie in water or travel without a box.',
    pricingDescription:
      'Added packing weight: 100 g.\n\n¥15 per box, by the actual box count. The fee includes the bag and the sealing. This is not a waterproof guarantee.',
  },
  {
    code: 'design-stretch',
    name: 'Stretch Film',
    unitLabel: 'Once per shipment',
    priceMinor: 297,
    required: false,
    introduction:
      'Our staff wind several layers of clear film around the finished parcel, from the base to the top, and pull it tight. The film holds the box together, keeps dust and a few drops of rain away, and shows if somebody has opened the parcel. Barcodes and labels stay readable, because they are placed on top of it. It adds no cushioning, and it doesn’t make a weak box any stronger.',
    pricingDescription: '¥20 per consolidated parcel. The fee includes the film for all sides and the work.',
  },
  {
    code: 'design-tape',
    name: 'Tape Reinforcement',
    unitLabel: 'Per box',
    priceMinor: 223,
    required: false,
    introduction:
      'Our staff put extra strips of strong tape on every seam of the closed box, and once around its length and its width. The tape keeps the flaps shut when the box is lifted, thrown or pressed by others. It suits heavy goods in a box that is sound but very full. It doesn’t protect corners or edges from being crushed, and it doesn’t replace a stronger box or a wooden frame.',
    pricingDescription: '¥15 per box, by the actual box count. The fee includes the tape and the work.',
  },
  {
    code: 'design-corners',
    name: 'Corner Protectors (Set of 8)',
    unitLabel: 'Per set · 8 corners',
    priceMinor: 297,
    required: false,
    introduction:
      'Our staff put a hard plastic cap on each of the eight corners of the box and fix it with tape. Corners hit the floor first when a parcel falls, so the caps spread the blow over a larger area. They also keep straps from cutting into the cardboard. They cover only the corners: for long edges that must stay straight, choose the edge reinforcement, which runs along all twelve of them.',
    pricingDescription: '¥20 per set of 8, by the number of complete sets. The fee includes fitting them.',
  },
  {
    code: 'design-epe',
    name: 'EPE Foam Filling',
    unitLabel: 'US$148.48 / CBM · Min US$2.23',
    priceMinor: 223,
    startingPriceMinor: 223,
    required: false,
    introduction:
      'Our staff cut sheets of soft white foam to size and fill the empty space between the goods and the walls of the box. They begin with the base, then close the gaps at the sides and cover the top. The foam keeps its shape under pressure, so heavy things stay where they are. Bubble film is lighter and wraps around the goods; this foam fills the space that is left over.',
    pricingDescription: `Fee = ceil(max(¥15 minimum, ¥1,000 × V)), where V is the foam that is used. Enter the material consumed in cubic metres. The fee includes cutting and fitting; ${FLOOR}`,
  },
  {
    code: 'design-edges',
    name: 'Edge Reinforcement',
    unitLabel: 'US$1.48 / m · Min US$4.45 / box',
    priceMinor: 475,
    startingPriceMinor: 445,
    required: false,
    introduction:
      'Our staff lay angled strips of hard board along all twelve edges of the box and fix them with film or tape. The strips carry the weight of other parcels, so the walls stay straight when boxes are stacked. Straps can be pulled tighter without cutting into the cardboard. Corner protectors cover only the eight corners. This follows every edge over its full length and makes the box stiffer as a whole.',
    pricingDescription: `Fee = ceil(max(¥30 minimum, ¥10 × E)), where E = 4 × (L + W + H). Enter final packed dimensions in metres. The fee includes the measured edge material and fitting; ${FLOOR}`,
  },
  {
    code: 'design-corrugated-dividers',
    name: 'Corrugated Dividers',
    unitLabel: 'By actual divider area',
    priceMinor: 490,
    startingPriceMinor: 356,
    required: false,
    introduction:
      'Our staff cut walls of corrugated cardboard and set them between the goods, so that each has a place of its own in the box. The walls are slotted into each other and can’t fall over. Things that would scratch or break each other no longer touch. The cardboard is light and suits cups, bottles and small boxes. For heavy goods, choose the honeycomb dividers, which bend much less under weight.',
    pricingDescription: `Fee = ceil(max(¥24 minimum, ¥12 + ¥36 × A)), where A is the installed divider area. Enter the area in square metres. The fee includes cutting and fitting; ${FLOOR}`,
  },
  {
    code: 'design-honeycomb-dividers',
    name: 'Honeycomb Dividers',
    unitLabel: 'By actual divider area',
    priceMinor: 772,
    startingPriceMinor: 535,
    required: false,
    introduction:
      'Our staff build walls from thick honeycomb board, whose paper cells stand upright between two flat sheets. They fit the walls closely around each heavy item and support them at the base. The board hardly bends, so metal parts and machines don’t press on what lies next to them. It takes more space than corrugated dividers and weighs more, and it is worth its price where thin cardboard would give way.',
    pricingDescription: `Fee = ceil(max(¥36 minimum, ¥18 + ¥60 × A)), where A is the installed panel area. Enter the area in square metres. The fee includes cutting and fitting; ${FLOOR}`,
  },
  {
    code: 'design-box-in-box',
    name: 'Box-in-Box Protection',
    unitLabel: 'By outer box surface area',
    priceMinor: 594,
    startingPriceMinor: 594,
    required: false,
    introduction:
      'Our staff put the packed box into a second, larger one and fill the space between them on all six sides. If the outer box is dented or torn, the inner one with your goods stays whole. It suits gifts, and goods whose own box must arrive without a mark. The parcel grows, so the freight can rise. A single strong carton is smaller, but its only wall is also the one that gets hit.',
    pricingDescription: `Fee = ceil(max(¥40 minimum, ¥15 + ¥30 × A)), where A = 2 × (LW + LH + WH) of the new outer box. Enter its dimensions in metres. The fee includes the box and the filling; ${FLOOR}`,
  },
  {
    code: 'design-wooden-frame',
    name: 'Wooden Frame',
    unitLabel: 'By parcel dimensions & volume',
    priceMinor: 1485,
    startingPriceMinor: 1485,
    required: false,
    introduction:
      'Our staff build an open frame of treated wooden bars around the finished parcel and screw them together at the corners. The frame carries the weight of whatever is put on top and keeps other goods at a distance. The sides stay open, so the parcel can be seen and inspected. It is lighter and cheaper than a closed crate, but it doesn’t stop a sharp object that hits a side between two bars.',
    pricingDescription: `Fee = ceil(max(¥100 minimum, ¥12 × E, ¥350 × Vq)), where E = 4 × (L + W + H) and Vq = 1.4 × L × W × H. Enter final packed dimensions in metres. The fee includes the wood and the work; ${FLOOR}`,
  },
  {
    code: 'design-wooden-crate',
    name: 'Wooden Crate',
    unitLabel: 'By parcel dimensions & volume',
    priceMinor: 2227,
    startingPriceMinor: 2227,
    required: false,
    introduction:
      'Our staff build a closed crate of treated boards around the parcel, with a floor, four walls and a lid that is screwed on. It is the strongest protection that we offer and suits glass, instruments and machines. Nothing can reach the parcel from any side. The crate adds much weight, and customs may ask to open it. Where only pressure from above is a danger, the open wooden frame is enough.',
    pricingDescription: `Fee = ceil(max(¥150 minimum, ¥90 × A, ¥550 × Vq)), where A = 2 × (LW + LH + WH) and Vq = 1.4 × L × W × H. Enter final packed dimensions in metres. The fee includes the wood and the work; ${FLOOR}`,
  },
  {
    code: 'design-pallet',
    name: 'Pallet Base',
    unitLabel: 'By actual pallet footprint',
    priceMinor: 1485,
    startingPriceMinor: 1485,
    required: false,
    introduction:
      'Our staff set the finished parcel on a flat base of treated wood and fasten it with straps and film. A forklift can then lift it, so nobody has to carry, tip or drop it. The base also keeps the cardboard off wet floors. It suits heavy and bulky shipments. It protects only from below: choose a frame or a crate as well if the sides and the top of the parcel need protection.',
    pricingDescription: `Fee = ceil(max(¥100 minimum, ¥100 × A)), where A is the pallet footprint. Enter the area in square metres. The fee includes the pallet, the straps and the work; ${FLOOR}`,
  },
];
