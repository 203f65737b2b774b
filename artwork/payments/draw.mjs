// Writes assets/payment-guarantee: the marks on the payment tiles, the icons, and a flat picture of each artwork.
//   npx node artwork/payments/draw.mjs
import { mkdirSync, writeFileSync } from 'node:fs';
import { chromium } from 'playwright-core';
import { PAYMENT_MARKS, paymentArtworkLayouts } from '../../src/features/agreements/artwork/paymentArtworkLayouts.ts';
import { ACCENT, INK } from '../icons/colors.mjs';
import { lines } from '../icons/lines.mjs';
import { line, svg } from '../icons/svg.mjs';

/**
 * The slash at the end matters: save resolves file names against this URL, and without it they
 * would land beside the folder.
 */
const folder = new URL('../../assets/payment-guarantee/', import.meta.url);
// save creates no folders, so this runs first. Being recursive, it also creates the parent folder
// and accepts folders that exist.
mkdirSync(new URL('groups/', folder), { recursive: true });
const save = (file, content) => writeFileSync(new URL(file, folder), content);

/**
 * Size, then file name, then the name of the drawing in lines. At 16, line computes 0.95 + 16 ×
 * 0.032 = 1.462, times 24 / 16, so a stroke of 2.19 in the box of 24.
 */
const icons = {
  16: { '3fc71': 'globe', e7e8c: 'lock', d5e10: 'credit-card', e1ae1: 'badge-check', ba4c1: 'smartphone', a11e1: 'wallet' },
  24: { '02fbb': 'globe', '29b9d': 'undo', '6b77c': 'shield-check', e77b8: 'receipt', '3c2e1': 'scale', '8008d': 'badge-check' },
};
for (const [size, files] of Object.entries(icons)) {
  for (const [file, name] of Object.entries(files)) save(`${file}.svg`, line(lines[name], Number(size)));
}

/**
 * Repeats a shape around (12, 12), the middle of a 24 × 24 box. A count of 5 gives 0, 72, 144, 216
 * and 288 degrees.
 */
const turned = (count, shape) =>
  Array.from({ length: count }, (_, at) => `<g transform="rotate(${(at * 360) / count} 12 12)">${shape}</g>`).join('');
const strokes = (d, width) =>
  `<path d="${d}" fill="none" stroke="currentColor" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

/**
 * The keys must also exist in PAYMENT_MARKS, which gives the file names. Shapes use currentColor,
 * because the loop below replaces that word with the ink. Without a size, a mark is 24 × 24.
 */
const marks = {
  letters: {
    color: '#1d4ed8',
    size: [66, 24],
    body: strokes('M4 20V4h7a5 5 0 0 1 0 10H4M24 20 32 4l8 16M27 14.5h10M47 4l7 8.5L61 4M54 12.5V20', 4),
  },
  drop: { color: '#0f766e', body: '<path d="M12 2c4 5 7 8.6 7 12.5a7 7 0 0 1-14 0C5 10.6 8 7 12 2z" fill="currentColor"/>' },
  bars: { color: '#b45309', body: strokes('M5 19v-5M12 19V9.5M19 19V5', 4.2) },
  petals: { color: '#be123c', body: turned(5, '<ellipse cx="12" cy="6.6" rx="3.1" ry="4.6" fill="currentColor"/>') },
  arch: { color: '#7c3aed', body: strokes('M3.5 19v-2a8.5 8.5 0 0 1 17 0v2M9 19v-2a3 3 0 0 1 6 0v2', 3) },
  leaf: { color: '#15803d', body: '<path d="M3 21C2 9 9 3 21 3c0 12-6 19-18 18z" fill="currentColor"/>' },
  peak: { color: '#334155', body: '<path d="M1.5 20 9 5l4.5 8 2.5-4 6.5 11z" fill="currentColor"/>' },
};
/**
 * SVG text by file name. html puts these into the page, so the loop below must fill the map before
 * the groups are drawn.
 */
const pictures = new Map();
for (const [name, { color, size = [24, 24], body }] of Object.entries(marks)) {
  for (const [tone, ink] of [
    ['white', '#ffffff'],
    ['coloured', color],
  ]) {
    const drawn = svg(size, `0 0 ${size.join(' ')}`, body.replaceAll('currentColor', ink));
    save(PAYMENT_MARKS[name][tone], drawn);
    pictures.set(PAYMENT_MARKS[name][tone], drawn);
  }
}

// Two illustrations are drawn here, because they have no description in the table.
const { '13838-317821': banks, ...trees } = paymentArtworkLayouts;
/**
 * The tiles of the bank wall from another starting point. The list is doubled so that a slice can
 * run past its end: first + count may be up to twice the number of tiles, and beyond that the wall
 * gets shorter.
 */
const wallFrom = (first, count) => ({ ...banks, children: [...banks.children, ...banks.children].slice(first, first + count) });
/**
 * The key becomes the name of the PNG. A value is either a layout for html or finished SVG text
 * from steps.
 */
const groups = {
  ...trees,
  '13838-317821': banks,
  '13838-318177': wallFrom(9, 42),
  '13838-318209': wallFrom(23, 42),
  '13862-122308': wallFrom(16, 14),
  '13862-122582': wallFrom(4, 7),
  '13862-122637': wallFrom(30, 7),
  '13838-317931': steps(804, ['credit-card', 'lock', 'globe', 'shield-check', 'receipt', 'package', 'badge-check']),
  '13838-317998': steps(486, ['credit-card', 'shield-check', 'package', 'badge-check']),
  '13838-318391': steps(402, ['undo', 'receipt', 'credit-card']),
  '13838-318411': steps(238, ['scale', 'badge-check']),
};
// It came in with trees, and would otherwise get a picture too.
delete groups['payment-logos'];

function steps(height, names) {
  const gap = 12;
  // What the gaps leave is shared equally: at height 238 with two names, (238 − 12) / 2 = 113, so
  // the second panel starts at 125.
  const panel = (height - gap * (names.length - 1)) / names.length;
  const rows = names.map((name, at) => {
    const [top, middle] = [at * (panel + gap), at * (panel + gap) + panel / 2];
    const bar = (y, width, color) => `<rect x="112" y="${y}" width="${width}" height="10" rx="5" fill="${color}"/>`;
    // Scaled by 1.333, an icon of 24 is 32 wide, so the offsets 44 and middle − 16 centre it on
    // the circle at 60. The remainders of at vary the bars: the dark one is 150, 128, 106, then
    // 150 again.
    return `<rect y="${top}" width="370" height="${panel}" rx="12" fill="#F6F6F6"/>
      <circle cx="60" cy="${middle}" r="28" fill="${ACCENT}"/>
      <g transform="translate(44 ${middle - 16}) scale(1.333)" fill="none" stroke="${INK}" stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round">${lines[name]}</g>
      ${bar(middle - 18, 150 - (at % 3) * 22, INK)}${bar(middle + 2, 214 - (at % 2) * 36, '#D5D5D5')}${bar(middle + 18, 120 + (at % 3) * 30, '#D5D5D5')}`;
  });
  return svg([370, height], `0 0 370 ${height}`, rows.join(''));
}

/**
 * Turns a layout node and its children into HTML with inline styles. Numbers become pixels, and
 * names change from marginTop to margin-top.
 */
function html({ type, style, children = [], asset }) {
  const length = (value) => (typeof value === 'number' ? `${value}px` : value);
  const css = Object.entries(style).map(([key, value]) => {
    const name = key.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);
    // A list of steps such as { rotate: '45deg' } becomes rotate(45deg). The values go in as they
    // stand, without px.
    if (key === 'transform')
      return `transform:${value.map((step) => Object.entries(step).map(([turn, by]) => `${turn}(${by})`)).join(' ')}`;
    // A plain number in CSS: with px, the browser would drop it. Another property without a unit
    // needs the same exception.
    if (key === 'flexShrink') return `${name}:${value}`;
    // The page sets up no container to measure, so 100cqw and 100cqh become the full size of the
    // parent.
    return `${name}:${String(length(value)).replace(/100cq[wh]/, '100%')}`;
  });
  // The node's own styles come last, so they win over these defaults.
  const look = `display:flex;box-sizing:border-box;border-style:solid;border-width:0;${css.join(';')}`;
  // Encoded, because a # in a colour would end the data URL, and a double quote would end the src
  // attribute.
  const source = asset && `data:image/svg+xml,${encodeURIComponent(pictures.get(asset))}`;
  return type === 'image'
    ? `<img style="${look};object-fit:contain" src="${source}">`
    : `<div style="${look}">${children.map(html).join('')}</div>`;
}

/**
 * playwright-core brings no browser of its own, so one must be installed.
 */
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM || '/usr/bin/chromium' });
/**
 * As wide as the artwork. The scale of 2 makes the PNG files 740 pixels wide.
 */
const page = await browser.newPage({ viewport: { width: 370, height: 900 }, deviceScaleFactor: 2 });
for (const [name, drawing] of Object.entries(groups)) {
  const body = typeof drawing === 'string' ? drawing : html(drawing);
  // A line height of 0 removes the gap that a browser leaves for text below an inline SVG.
  await page.setContent(`<body style="margin:0"><div id="artwork" style="width:370px;line-height:0">${body}</div>`);
  save(`groups/${name}.png`, await page.locator('#artwork').screenshot({ omitBackground: true }));
}
// An open browser would keep Node from ending.
await browser.close();
