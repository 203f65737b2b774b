/*
 * Describes small artwork for ways to pay as plain data: a tree of nodes, each a view or an image,
 * with nothing drawn here. A list of tiles goes through `wall`, which turns its entries into nodes
 * with `tile` and wraps them in rows of seven. The finished trees are exported under string keys.
 * They are built once, when the module loads, so whoever reads one shares it with the others and
 * shouldn't change it in place.
 */
import type { ArtworkNode, ArtworkStyle } from './artworkNode';

// Import only types here: `artwork/payments/draw.mjs` also reads this file, to draw the pictures.

/** Our own symbols in place of logos: a white version for coloured backgrounds, and a coloured one for white. */
export const PAYMENT_MARKS = {
  letters: { white: '9e135.svg', coloured: '3b9f4.svg' },
  drop: { white: '84664.svg', coloured: 'd27e6.svg' },
  bars: { white: '55694.svg', coloured: 'f4a83.svg' },
  petals: { white: '7b26e.svg', coloured: '7c1a9.svg' },
  arch: { white: 'a41c0.svg', coloured: '60c1d.svg' },
  leaf: { white: '1f6b2.svg', coloured: '92e0b.svg' },
  peak: { white: 'e05a9.svg', coloured: '4d75f.svg' },
} as const;

/**
 * Follows the keys of `PAYMENT_MARKS`, so a symbol added there can be used in the lists at once,
 * and a misspelt one fails to compile.
 */
type Mark = keyof typeof PAYMENT_MARKS;
/**
 * Without a form the symbol stands alone; `named` puts the letters beside it, and `flipped` turns
 * it over.
 */
type Tile = [background: string, mark: Mark, form?: 'named' | 'flipped'];

const WHITE = '#fff';

// There are seven in a row.
// oxfmt-ignore
const CARDS: Tile[] = [
  ['#1434cb', 'letters'], ['#c2410c', 'arch'], ['#0f766e', 'leaf'], [WHITE, 'petals'], ['#7c3aed', 'bars'], ['#334155', 'peak'], [WHITE, 'drop'],
];
// oxfmt-ignore
const PHONES: Tile[] = [
  ['#000', 'drop', 'named'], [WHITE, 'arch'], ['#2563eb', 'petals'], [WHITE, 'bars'], ['#15803d', 'drop'], [WHITE, 'leaf'], ['#be123c', 'peak'],
];
// oxfmt-ignore
const WALLETS: Tile[] = [
  ['#002991', 'petals'], [WHITE, 'leaf', 'named'], ['#0e7490', 'arch', 'named'], [WHITE, 'drop', 'named'], ['#b45309', 'bars', 'named'], [WHITE, 'peak'], ['#4d7c0f', 'leaf', 'named'],
  [WHITE, 'arch', 'named'], ['#9d174d', 'drop', 'named'], [WHITE, 'petals', 'named'], ['#1f2937', 'letters'],
];
// oxfmt-ignore
const BANKS: Tile[] = [
  [WHITE, 'petals'], [WHITE, 'arch', 'named'], [WHITE, 'leaf'], [WHITE, 'letters'], ['#0f766e', 'peak'], [WHITE, 'drop', 'flipped'], [WHITE, 'bars', 'named'],
  ['#7c2d12', 'arch'], [WHITE, 'peak'], [WHITE, 'petals', 'named'], [WHITE, 'leaf', 'flipped'], ['#1d4ed8', 'letters'], [WHITE, 'bars'], [WHITE, 'drop'],
  [WHITE, 'letters'], [WHITE, 'arch', 'flipped'], ['#166534', 'leaf', 'named'], [WHITE, 'petals'], [WHITE, 'peak', 'named'], [WHITE, 'bars', 'flipped'], ['#581c87', 'drop'],
  [WHITE, 'leaf', 'named'], ['#b91c1c', 'petals'], [WHITE, 'arch'], [WHITE, 'drop', 'named'], [WHITE, 'letters'], ['#0369a1', 'bars'], [WHITE, 'peak', 'flipped'],
  ['#92400e', 'peak', 'named'], [WHITE, 'bars'], [WHITE, 'drop'], ['#374151', 'letters'], [WHITE, 'leaf'], [WHITE, 'arch', 'named'], [WHITE, 'petals', 'flipped'],
  [WHITE, 'peak'], ['#a21caf', 'leaf'], [WHITE, 'peak', 'flipped'], [WHITE, 'bars', 'named'], ['#065f46', 'drop'], [WHITE, 'petals', 'named'], [WHITE, 'arch'],
];

const view = (style: ArtworkStyle, ...children: ArtworkNode[]): ArtworkNode => ({ type: 'view', style, children });

/**
 * Fills its positioned parent unless `cover` says otherwise. `cover` is spread last, so `{ width:
 * '34%', right: '66%' }` replaces those two values and leaves the other sides at 0.
 */
const picture = (asset: string, cover: ArtworkStyle = {}): ArtworkNode => ({
  type: 'image',
  style: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, width: '100%', height: '100%', ...cover },
  asset,
});

const TILE: ArtworkStyle = {
  position: 'relative',
  width: 48,
  height: 27,
  flexShrink: 0,
  overflow: 'hidden',
  borderColor: '#d1d1d1',
  borderWidth: 0.5,
  borderRadius: 2,
};

function tile([backgroundColor, mark, form]: Tile): ArtworkNode {
  // Compares the text of the colour, so a white tile has to use `WHITE`: written as '#ffffff', it
  // would get white pictures on white.
  const tone = backgroundColor === WHITE ? 'coloured' : 'white';
  const file = PAYMENT_MARKS[mark][tone];
  // The letters need the wide box of 38 by 13 even without a form, as does a symbol with the
  // letters beside it. Other symbols get a square of 17.
  const isWide = form === 'named' || mark === 'letters';
  // In `named`, the symbol covers 0–34% of the box and the letters 40–100%: of 38, that is about
  // 13, a gap of 2, and 23. In `flipped`, half a turn and a sideways mirror together exchange top
  // and bottom, but not left and right.
  const pictures = {
    plain: [picture(file)],
    // turns a symbol upside down to get another one
    flipped: [view({ width: '100cqw', height: '100cqh', transform: [{ rotate: '180deg' }, { scaleX: -1 }] }, picture(file))],
    named: [picture(file, { width: '34%', right: '66%' }), picture(PAYMENT_MARKS.letters[tone], { width: '60%', left: '40%' })],
  }[form ?? 'plain'];
  // Puts the corner of the box at the middle of the tile, then moves it back by half of its own
  // size, so both sizes end up centred.
  const centred: ArtworkStyle = {
    position: 'absolute',
    left: '50%',
    top: '50%',
    width: isWide ? 38 : 17,
    height: isWide ? 13 : 17,
    transform: [{ translateX: '-50%' }, { translateY: '-50%' }],
  };
  return view({ ...TILE, backgroundColor }, view(centred, ...pictures));
}

const WALL: ArtworkStyle = {
  position: 'relative',
  flexShrink: 0,
  flexDirection: 'row',
  flexWrap: 'wrap',
  alignItems: 'flex-start',
  rowGap: 8,
  columnGap: 5,
};

/** A card, a phone and a wallet. Our symbols would look like companies that nobody knows, just where the customer pays. */
const WAYS_TO_PAY = ['d5e10.svg', 'ba4c1.svg', 'a11e1.svg'].map((file) =>
  view({ ...TILE, backgroundColor: WHITE }, picture(file, { top: 5, bottom: 5, height: 17 })),
);

/**
 * The paddings leave 366 of the 370, exactly seven tiles and six gaps: 7 × 48 + 6 × 5 = 366. A
 * wider tile or gap would push the seventh onto the next row.
 */
const wall = (tiles: Tile[]) => view({ ...WALL, width: 370, paddingLeft: 2, paddingRight: 2 }, ...tiles.map(tile));

export const paymentArtworkLayouts: Record<string, ArtworkNode> = {
  'payment-logos': view({ ...WALL, width: '100%', height: 27 }, ...WAYS_TO_PAY),
  '13838-317734': wall(CARDS),
  '13838-317876': wall(PHONES),
  '13838-317906': wall(WALLETS),
  '13838-317821': wall(BANKS),
};
