// Writes the marks of marketplaces, share channels, carriers and insurers, all letters of our own, and the brand's marks.
//   node artwork/icons/marks.mjs
import { readFileSync } from 'node:fs';
import { ACCENT, INK } from './colors.mjs';
import { centredWord, word, wordWidth } from './letters.mjs';
import { savePicture, svg } from './svg.mjs';

const folder = new URL('../../assets/marks/', import.meta.url);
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

for (const [id, { color, letters, width, long = letters, longWidth = width }] of Object.entries(marketplaces)) {
  const text = (d, wide) =>
    `<path d="${d}" fill="none" stroke="#FFFFFF" stroke-width="${wide}" stroke-linecap="round" stroke-linejoin="round"/>`;
  save(`marketplaces/${id}`, [24, 24], `<rect width="24" height="24" rx="6.5" fill="${color}"/>${text(letters, width)}`);
  save(
    `marketplaces/${id}-logo`,
    [32, 32],
    `<circle cx="16" cy="16" r="16" fill="${color}"/><g transform="translate(1.6 1.6) scale(1.2)">${text(long, longWidth)}</g>`,
  );
}

// Squares without round corners: the share sheet cuts them.
const channels = {
  whatsapp: ['WA', '#1FA855'],
  facebook: ['F', '#2F6FDE'],
  instagram: ['IG', '#C8387E'],
  messenger: ['ME', '#5B5BE0'],
  telegram: ['TE', '#2B9BD8'],
  x: ['X', '#16181C'],
  discord: ['DI', '#5964D9'],
  reddit: ['RE', '#E8501F'],
  pinterest: ['P', '#BE1E2D'],
  tiktok: ['TT', '#20222B'],
  line: ['L', '#13AE4B'],
  kakaotalk: ['K', '#6B4A2B'],
  signal: ['SI', '#3E6BC4'],
  viber: ['V', '#7559C9'],
  linkedin: ['LI', '#1C67A8'],
  threads: ['TH', '#34363D'],
  tumblr: ['TU', '#33475E'],
  bluesky: ['B', '#2E84F2'],
  mastodon: ['M', '#6257D6'],
};
for (const [id, [letters, color]] of Object.entries(channels)) {
  const high = letters.length > 1 ? 21 : 25;
  save(
    `channels/${id}`,
    [64, 64],
    `<path d="M0 0h64v64H0z" fill="${color}"/>${centredWord(letters, [32, 32], high, '#FFFFFF', 2.3)}`,
  );
}
save('channels/snapchat', [45, 45], centredWord('SN', [22.5, 22.5], 21, INK, 2.3));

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
const SHIELD = 'M19 12c0 5-3 7.6-7 9-4-1.4-7-4-7-9V5.6c2.6 0 5-1 7-2.6 2 1.6 4.4 2.6 7 2.6z';
for (const [id, [letters, color]] of Object.entries(insurers)) {
  const shield = `<path d="${SHIELD}" fill="${color}"/><path d="m8.8 11.8 2.3 2.3 4.2-4.6" fill="none" stroke="#FFFFFF" stroke-width="1.9" stroke-linecap="round" stroke-linejoin="round"/>`;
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

const bolt = (x, y, half, round) => {
  const corners = BOLT.map(([right, down]) => [x + right * half * 1.12, y + down * half]);
  const near = ([ax, ay], [bx, by]) => {
    const part = Math.min(0.5, (round * half) / Math.hypot(bx - ax, by - ay));
    return `${(ax + (bx - ax) * part).toFixed(2)} ${(ay + (by - ay) * part).toFixed(2)}`;
  };
  const bends = corners.map((corner, at) => {
    const [before, after] = [corners.at(at - 1), corners[(at + 1) % corners.length]];
    return `${near(corner, before)}Q${corner.map((value) => value.toFixed(2)).join(' ')} ${near(corner, after)}`;
  });
  return `<path d="M${bends.join('L')}z" fill="${INK}"/>`;
};

save('velmora/mark', [32, 32], bolt(16, 16, 11.5, 0.14));
save('velmora/lightning', [18, 22], bolt(9, 11, 11, 0.12));
save('carriers/velmora', [52, 24], `<rect width="52" height="24" rx="5" fill="${ACCENT}"/>${bolt(26, 12, 8.5, 0.14)}`);
save(
  'insurers/velmora',
  [Math.ceil(26 + wordWidth('VELMORA', 11)), 24],
  `<path d="${SHIELD}" fill="${ACCENT}"/>${bolt(12, 11.6, 6, 0.14)}${word('VELMORA', [24, 12], 11, INK)}`,
);
savePicture(new URL('velmora/wordmark.webp', folder), readFileSync(new URL('wordmark.svg', import.meta.url)));
