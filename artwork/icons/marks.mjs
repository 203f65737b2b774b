// Writes the marks of marketplaces, carriers and insurers, all letters of our own, those of share channels, and the brand's.
//   node artwork/icons/marks.mjs
import { existsSync, readFileSync } from 'node:fs';
import { ACCENT, INK } from './colors.mjs';
import { centredWord, word, wordWidth } from './letters.mjs';
import { savePicture, svg } from './svg.mjs';

const folder = new URL('../../assets/marks/', import.meta.url);
/**
 * The visible box equals the size, so one unit in `body` is one point of the picture.
 */
const save = (name, size, body) => savePicture(new URL(`${name}.webp`, folder), svg(size, `0 0 ${size.join(' ')}`, body));

// Letters are lines on a grid of 24, like the icons.
const marketplaces = {
  taobao: { color: '#FF6B1A', letters: 'M6.8 7.4h10.4M12 7.4v9.6', width: 3 },
  1688: {
    color: '#F2900D',
    letters: 'M5.6 8.5 8 7v10M17.2 7.1c-3 .9-5 3.4-5 6.5a3.25 3.25 0 1 0 3.25-3.25c-1.6 0-2.8.9-3.2 2.4',
    width: 2.5,
    long: 'M4.3 10l1.1-.8v5.9M10 9.1c-1.5.5-2.4 1.9-2.4 3.6a1.65 1.65 0 1 0 .3-1M14 12a1.45 1.45 0 1 0-.01 0a1.6 1.6 0 1 0 .02 0M18.7 12a1.45 1.45 0 1 0-.01 0a1.6 1.6 0 1 0 .02 0',
    longWidth: 1.25,
  },
  weidian: { color: '#E5483B', letters: 'M5.6 7.6l2.9 8.9L12 8.6l3.5 7.9 2.9-8.9', width: 2.7 },
  jd: { color: '#C4161C', letters: 'M9.3 7.3v6.6a2.75 2.75 0 0 1-5.1 1.4M13.3 7.3v9.4h1.4a4.7 4.7 0 0 0 0-9.4z', width: 2.5 },
  poizon: { color: '#10A8A5', letters: 'M9 17.2V7.2h3.6a3.3 3.3 0 0 1 0 6.6H9', width: 3 },
  douyin: { color: '#20222B', letters: 'M8.2 7.2v9.6h2.9a4.8 4.8 0 0 0 0-9.6z', width: 3 },
  pinduoduo: {
    color: '#A3195B',
    letters: 'M5.1 16.8V7.2h2.3a2.85 2.85 0 0 1 0 5.7H5.1M13.4 7.2v9.6h1.3a4.8 4.8 0 0 0 0-9.6z',
    width: 2.5,
  },
  xiaohongshu: {
    color: '#FF3B5C',
    letters: 'M4.6 7.3l5.4 9.4M10 7.3l-5.4 9.4M13.9 7.3v9.4M19.3 7.3v9.4M13.9 12h5.4',
    width: 2.4,
  },
};

// `long` and `longWidth` are for the larger round logo and fall back to the letters of the small
// mark. Only 1688 has its own: two digits fit in the small square, all four in the circle.
for (const [id, { color, letters, width, long = letters, longWidth = width }] of Object.entries(marketplaces)) {
  const text = (d, wide) =>
    `<path d="${d}" fill="none" stroke="#FFFFFF" stroke-width="${wide}" stroke-linecap="round" stroke-linejoin="round"/>`;
  save(`marketplaces/${id}`, [24, 24], `<rect width="24" height="24" rx="6.5" fill="${color}"/>${text(letters, width)}`);
  // The scale and the shift keep the letters in the middle: 12 × 1.2 + 1.6 = 16, the centre of the
  // circle. Lines grow too, so a width of 3 becomes 3.6.
  save(
    `marketplaces/${id}-logo`,
    [32, 32],
    `<circle cx="16" cy="16" r="16" fill="${color}"/><g transform="translate(1.6 1.6) scale(1.2)">${text(long, longWidth)}</g>`,
  );
}

// White on the colour of each app, in squares without round corners: the share sheet cuts them.
const channels = {
  whatsapp: '#25D366',
  facebook: '#0866FF',
  instagram: 'url(#sunset)',
  messenger: '#0866FF',
  telegram: '#26A5E4',
  x: '#000000',
  discord: '#5865F2',
  reddit: '#FF4500',
  pinterest: '#BD081C',
  line: '#06C755',
  signal: '#3B45FD',
  viber: '#7360F2',
  threads: '#000000',
  tumblr: '#36465D',
  bluesky: '#1185FE',
  mastodon: '#6364FF',
};
/**
 * A gradient that runs from the lower left to the upper right, in fractions of the shape that it
 * fills. It draws nothing by itself until a fill names `url(#sunset)`.
 */
const SUNSET =
  '<linearGradient id="sunset" x1="0.1" y1="1" x2="0.9" y2="0"><stop offset="0" stop-color="#FEC053"/><stop offset="0.3" stop-color="#F2703F"/><stop offset="0.6" stop-color="#D42E7E"/><stop offset="1" stop-color="#7B3BC9"/></linearGradient>';

/** The outline of a mark, on a grid of 24. Those that also stand for signing in are there already. */
function outline(id) {
  // A drawing beside this script wins over the one in the folder of providers.
  const own = new URL(`channels/${id}.svg`, import.meta.url);
  const drawing = readFileSync(existsSync(own) ? own : new URL(`providers/${id}.svg`, folder), 'utf8');
  // Returns the whole attribute with the space before it, ready to stand right after `<path`. That
  // space in the pattern also keeps `id="..."` from matching. If a drawing has several paths, only
  // the last is used, and one without a path stops the script with an error.
  return drawing.match(/ d="[^"]+"/g).at(-1);
}
const square = (color) => `<path d="M0 0h64v64H0z" fill="${color}"/>`;
/**
 * 24 × 1.583 is 38, which leaves 13 on each side of the 64. The optional pair moves the mark from
 * there, in points.
 */
const mark = (id, color, [x, y] = [0, 0]) =>
  `<path${outline(id)} fill="${color}" transform="translate(${13 + x} ${13 + y}) scale(1.583)"/>`;

for (const [id, color] of Object.entries(channels)) {
  // Each picture carries the gradient, though only one colour refers to it.
  save(`channels/${id}`, [64, 64], SUNSET + square(color) + mark(id, '#FFFFFF'));
}
// The order makes the effect: a cyan copy moved up and left, a red one moved down and right, and
// the white one last, so that only the edges of the first two are seen.
save(
  'channels/tiktok',
  [64, 64],
  square('#000000') + mark('tiktok', '#25F4EE', [-1.2, -1.2]) + mark('tiktok', '#FE2C55', [1.2, 1.2]) + mark('tiktok', '#FFFFFF'),
);
// These two are squares with holes, through which another colour is seen.
const holes = (id, [color, seen], side) =>
  save(
    `channels/${id}`,
    [64, 64],
    `${square(color)}<path d="M10 10h44v44H10z" fill="${seen}"/><path${outline(id)} fill="${color}" transform="translate(7 7) scale(${50 / side})"/>`,
  );
// `side` is the grid of the drawing. 50 / 24 and 50 / 16 both bring the mark to 50 points, from 7
// to 57. The inner square goes only from 10 to 54, so its edges stay hidden below the mark and its
// colour appears just in the holes.
holes('kakaotalk', ['#FFCD00', '#391B1B'], 24);
holes('linkedin', ['#0A66C2', '#FFFFFF'], 16);
// The share sheet draws the yellow square.
save(
  'channels/snapchat',
  [45, 45],
  `<path${outline('snapchat')} fill="#FFFFFF" stroke="#000000" stroke-width="1.1" transform="translate(2.5 2.5) scale(1.667)"/>`,
);

// The first is cut at its sides on a route's card, so its letters keep away from them.
const carriers = {
  ups: ['UPS', '#5A4636', [46, 30]],
  fedex: ['FEDEX', '#1F7A6D'],
  dhl: ['DHL', '#A8481F'],
  ems: ['EMS', '#2A62A6'],
  yunexpress: ['YUN', '#6C4BA8'],
};
for (const [id, [letters, color, [width, height] = [52, 24]]] of Object.entries(carriers)) {
  const plate = `<rect width="${width}" height="${height}" rx="5" fill="${color}"/>`;
  // The width of a word grows evenly with its height, so 42 divided by the width at height 1 is
  // the height at which the word is 42 wide. FEDEX is 5.02 wide at height 1 and gets 8.37. UPS
  // could be 13.7 high and is held at 10. The width of the lines, 2.4, must be the same here and
  // in `centredWord`, or the word would not fit as measured.
  const high = Math.min(10, 42 / wordWidth(letters, 1, 2.4));
  save(`carriers/${id}`, [width, height], plate + centredWord(letters, [width / 2, height / 2], high, '#FFFFFF', 2.4));
}

const insurers = {
  'ping-an': ['PING AN', '#C2501A'],
  picc: ['PICC', '#B3242B'],
  cpic: ['CPIC', '#1F5FA8'],
  aig: ['AIG', '#2374B8'],
  chubb: ['CHUBB', '#25272E'],
};
/**
 * Uses the left 24 points of each plate, with its axis at x = 12. The brand's own plate below has
 * the same shield with a lightning in place of the tick.
 */
const SHIELD = 'M19 12c0 5-3 7.6-7 9-4-1.4-7-4-7-9V5.6c2.6 0 5-1 7-2.6 2 1.6 4.4 2.6 7 2.6z';
for (const [id, [letters, color]] of Object.entries(insurers)) {
  const shield = `<path d="${SHIELD}" fill="${color}"/><path d="m8.8 11.8 2.3 2.3 4.2-4.6" fill="none" stroke="#FFFFFF" stroke-width="1.9" stroke-linecap="round" stroke-linejoin="round"/>`;
  // The word starts at 24, and 2 points stay free behind it, which makes 26. AIG is 28.82 wide at
  // height 11, so the picture is 54.82 wide, rounded up to 55.
  save(`insurers/${id}`, [Math.ceil(26 + wordWidth(letters, 11)), 24], shield + word(letters, [24, 12], 11, color));
}

// The lightning around its centre. Half of its height is 1.
const BOLT = [
  [0.1, -1],
  [-0.46, 0.12],
  [-0.06, 0.12],
  [-0.2, 1],
  [0.46, -0.22],
  [0.06, -0.22],
  [0.42, -1],
];

/**
 * Draws the lightning around x, y with rounded corners. `half` is half of its height in points,
 * and `round` is a share of `half`: how far from a corner its bend begins.
 */
const bolt = (x, y, half, round) => {
  const corners = BOLT.map(([right, down]) => [x + right * half * 1.12, y + down * half]);
  // The point on the edge from the first corner to the second where the bend begins. With `half`
  // 11.5 and `round` 0.14, it is 1.61 points away from the corner. The limit of 0.5 stops it at
  // the middle of a short edge, so that the bends of two neighbours can't cross.
  const near = ([ax, ay], [bx, by]) => {
    const part = Math.min(0.5, (round * half) / Math.hypot(bx - ax, by - ay));
    return `${(ax + (bx - ax) * part).toFixed(2)} ${(ay + (by - ay) * part).toFixed(2)}`;
  };
  const bends = corners.map((corner, at) => {
    // The corners form a ring: `at(-1)` gives the last one as the neighbour of the first, and the
    // remainder leads from the last back to the first.
    const [before, after] = [corners.at(at - 1), corners[(at + 1) % corners.length]];
    // A curve from one edge to the next that is pulled towards the corner without touching it. The
    // `L` between the bends draws the straight rest of each edge.
    return `${near(corner, before)}Q${corner.map((value) => value.toFixed(2)).join(' ')} ${near(corner, after)}`;
  });
  return `<path d="M${bends.join('L')}z" fill="${INK}"/>`;
};

save('velmora/mark', [32, 32], bolt(16, 16, 11.5, 0.14));
// Half of the height is 11 around y = 11, so the lightning fills the picture from top to bottom,
// without the margin of 4.5 that the mark above has.
save('velmora/lightning', [18, 22], bolt(9, 11, 11, 0.12));
save('carriers/velmora', [52, 24], `<rect width="52" height="24" rx="5" fill="${ACCENT}"/>${bolt(26, 12, 8.5, 0.14)}`);
save(
  'insurers/velmora',
  [Math.ceil(26 + wordWidth('VELMORA', 11)), 24],
  `<path d="${SHIELD}" fill="${ACCENT}"/>${bolt(12, 11.6, 6, 0.14)}${word('VELMORA', [24, 12], 11, INK)}`,
);
// A finished drawing, passed on as it was read. It doesn't go through `svg`, so its size and
// visible box must be in the file itself.
savePicture(new URL('velmora/wordmark.webp', folder), readFileSync(new URL('wordmark.svg', import.meta.url)));
