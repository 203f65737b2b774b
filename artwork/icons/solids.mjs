// Icons with a fill or with their own colours. `size` is the size in points, `box` the visible part of the drawing.
import { ACCENT, BAD, GOOD, INK, RATING } from './colors.mjs';
import { lines } from './lines.mjs';

/**
 * Ten corners, 36 degrees apart and clockwise from the top: even ones are tips, 10.1 from the
 * centre, and odd ones are the notches between them, at 4.7. Corner 0 is at 12.00 2.80 and corner
 * 1 at 14.76 9.10. The centre is at 12.9 and not at 12, because a star reaches less far down than
 * up: its lower tips end at 21.07, so the whole is nearly in the middle of a grid of 24.
 */
const STAR = `M${Array.from({ length: 10 }, (_, corner) => {
  const [reach, turn] = [corner % 2 ? 4.7 : 10.1, (corner * Math.PI) / 5];
  return `${(12 + reach * Math.sin(turn)).toFixed(2)} ${(12.9 - reach * Math.cos(turn)).toFixed(2)}`;
}).join('L')}z`;
/**
 * The line has the colour of the fill unless another is given. Then it only rounds the tips and
 * makes the star 0.85 larger on each side, and 'star-empty-24' passes a grey to get an outline.
 * `more` is put right behind the last attribute, so it must begin with a space. 'star-half-16'
 * uses it to cut a grey star to the right half and lay it over a full one: the yellow star has to
 * come first there.
 */
const star = (fill, line = fill, more = '') =>
  `<path d="${STAR}" fill="${fill}" stroke="${line}" stroke-width="1.7" stroke-linejoin="round"${more}/>`;

/**
 * Draws any open line, not only ticks: the digits of the steps, the arrow of the send button and
 * the bar of the minus come from here too. `fill="none"` is needed, because SVG would otherwise
 * fill the bends with black. The round ends add half of the width on both sides: 'M9 18h10' with a
 * width of 1.5 is seen from 8.25 to 19.75.
 */
const tick = (d, color, width) =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
/**
 * `half` is the length of one arm from the centre, without its round end. `cross(14, 18, 5, ...)`
 * gives 'M9 18h10M14 13v10', and its first part is exactly the line of 'minus-28x36'. So plus and
 * minus look alike side by side, as long as both are changed together.
 */
const cross = (x, y, half, color, width) => tick(`M${x - half} ${y}h${half * 2}M${x} ${y - half}v${half * 2}`, color, width);
/**
 * The numbers count in the units of the entry's `box`, which are points only where the box has the
 * same size as the picture. Shapes are painted in the order of the string, so a disc that serves
 * as background must come first. In 'bell-unread-44', a white disc of 5.2 lies below a red one of
 * 4, which leaves a white ring 1.2 wide between the mark and the lines of the bell.
 */
const disc = (x, y, r, color) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${color}"/>`;

// oxfmt-ignore
export const solids = {
  // The colour below a selected tab, in the size that fits under the 24-point icon.
  'house-fill': { size: [24, 24], body: `<path d="M3 10a2 2 0 0 1 .709-1.528l7-6a2 2 0 0 1 2.582 0l7 6A2 2 0 0 1 21 10v9a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2z" fill="${ACCENT}"/>` },
  'shopping-cart-fill': { size: [24, 24], body: `<path d="M4.563 5h16.435a1 1 0 0 1 .981 1.204l-1.026 6.226A2 2 0 0 1 18.962 14H6.25z" fill="${ACCENT}"/>${disc(18, 20, 2, ACCENT)}${disc(8, 20, 2, ACCENT)}` },
  'warehouse-fill': { size: [20, 18], box: '2 3 20 18', body: `<path d="M2.6 8a1.6 1.6 0 0 1 .9-1.4l7.8-3.4a1.8 1.8 0 0 1 1.4 0l7.8 3.4a1.6 1.6 0 0 1 .9 1.4v13H2.6z" fill="${ACCENT}"/>` },
  'user-fill': { size: [20, 20], box: '2 2 20 20', body: `${disc(12, 6.9, 4.2, ACCENT)}<path d="M4 19.4a8 6.2 0 0 1 16 0 1.7 1.7 0 0 1-1.7 1.7H5.7A1.7 1.7 0 0 1 4 19.4z" fill="${ACCENT}"/>` },

  'star-16': { size: [16, 16], box: '0 0 24 24', body: star(RATING) },
  'star-12': { size: [12, 12], box: '0 0 24 24', body: star(RATING) },
  'star-half-16': { size: [16, 16], box: '0 0 24 24', body: `<clipPath id="right"><path d="M12 0h12v24H12z"/></clipPath>${star(RATING)}${star('#E4E4E4', '#E4E4E4', ' clip-path="url(#right)"')}` },
  'star-24': { size: [24, 24], body: star(RATING) },
  'star-empty-24': { size: [24, 24], body: star('#FFFFFF', '#C9C9C9') },

  'tick-box-20': { size: [20, 20], body: `<rect width="20" height="20" rx="5" fill="${INK}"/>${tick('M5.4 10.3l3.2 3.2 6-6.7', ACCENT, 2.2)}` },
  'consent-box-20': { size: [20, 20], body: `<rect width="20" height="20" rx="3" fill="${INK}"/>${tick('M5.4 10.3l3.2 3.2 6-6.7', ACCENT, 2.2)}` },
  'tick-disc-20': { size: [20, 20], body: `${disc(10, 10, 10, ACCENT)}${tick('M5.8 10.3l2.9 2.9 5.5-6', INK, 1.9)}` },
  'rule-14': { size: [14, 14], body: `<circle cx="7" cy="7" r="6.35" fill="none" stroke="#B8B8B8" stroke-width="1.2"/>${tick('M4.4 7.2l1.8 1.8 3.4-3.8', '#B8B8B8', 1.3)}` },
  'rule-passed-14': { size: [14, 14], body: `${disc(7, 7, 7, GOOD)}${tick('M4.2 7.2l2 2 3.6-4', '#FFFFFF', 1.5)}` },
  'success-18': { size: [18, 18], body: `${disc(9, 9, 9, GOOD)}${tick('M5.2 9.3l2.6 2.6 5-5.5', '#FFFFFF', 1.9)}` },
  'error-18': { size: [18, 18], body: `${disc(9, 9, 9, BAD)}${tick('M9 4.8v4.6', '#FFFFFF', 2)}${disc(9, 12.9, 1.2, '#FFFFFF')}` },
  'dismiss-12': { size: [12, 12], body: tick('M3 3l6 6M9 3l-6 6', '#FFFFFF', 1.5) },
  'more-16': { size: [16, 16], body: `${disc(2.2, 8, 1.6, INK)}${disc(8, 8, 1.6, INK)}${disc(13.8, 8, 1.6, INK)}` },

  // Whole buttons of the assistant's message field
  'send-34': { size: [34, 34], body: `${disc(17, 17, 17, ACCENT)}${tick('M11.4 16.2 17 10.6l5.6 5.6M17 11v12.6', INK, 2.2)}` },
  'send-disabled-34': { size: [34, 34], body: `${disc(17, 17, 17, '#E3E3E3')}${tick('M11.4 16.2 17 10.6l5.6 5.6M17 11v12.6', '#FFFFFF', 2.2)}` },
  'stop-34': { size: [34, 34], body: `${disc(17, 17, 17, INK)}<rect x="11.6" y="11.6" width="10.8" height="10.8" rx="2.6" fill="#FFFFFF"/>` },
  'finish-34': { size: [34, 34], body: `${disc(17, 17, 17, ACCENT)}${tick('M10.6 17.4l4.4 4.4 8.6-9.4', INK, 2.2)}` },

  'medal-14': { size: [14, 14], body: `<path d="M3.3.6h3.1l2 4.6-2.6 1.7zM10.7.6H7.6L5.6 5.2l2.6 1.7z" fill="#F2711C"/>${disc(7, 8.9, 4.5, '#E8A400')}${disc(7, 8.9, 3.6, '#FFD54A')}<path d="M7 6.5l.75 1.5 1.65.25-1.2 1.15.3 1.65L7 10.3l-1.5.75.3-1.65-1.2-1.15L6.25 8z" fill="#B87A00"/>` },
  // A bell as large as the one without a message, and room for the mark
  'bell-unread-44': { size: [44, 44], body: `<g transform="translate(11 11) scale(.9167)" fill="none" stroke="${INK}" stroke-width="1.72" stroke-linecap="round" stroke-linejoin="round">${lines.bell}</g>${disc(29.2, 14, 5.2, '#FFFFFF')}${disc(29.2, 14, 4, BAD)}` },

  'plus-28x36': { size: [28, 36], body: cross(14, 18, 5, INK, 1.5) },
  'minus-28x36': { size: [28, 36], body: tick('M9 18h10', INK, 1.5) },
  'plus-disc-20': { size: [20, 20], body: `${disc(10, 10, 10, '#FFFFFF')}${cross(10, 10, 4, INK, 1.7)}` },
  'dash-12x1': { size: [12, 1], body: `<rect width="12" height="1" fill="${INK}"/>` },
  'bullet-16x18': { size: [16, 18], body: disc(8, 9, 2, INK) },
  'connector-2x24': { size: [2, 24], stretch: true, body: `<rect width="2" height="24" fill="${INK}"/>` },
  'step-one-16': { size: [16, 16], body: `${disc(8, 8, 8, INK)}${tick('M6.6 6l1.8-1.3v6.6', '#FFFFFF', 1.5)}` },
  'step-two-16': { size: [16, 16], body: `${disc(8, 8, 8, INK)}${tick('M5.9 6.4a2.1 2.1 0 0 1 4.2.1c0 1.7-2.6 2.6-4.2 4.8h4.3', '#FFFFFF', 1.5)}` },

  // For photo search, on a camera's dark picture
  'shutter-64': { size: [64, 64], body: `<circle cx="32" cy="32" r="30" fill="none" stroke="#FFFFFF" stroke-width="3"/>${disc(32, 32, 25, '#FFFFFF')}` },
  'scan-point-16': { size: [16, 16], body: `<circle cx="8" cy="8" r="8" fill="#FFFFFF" opacity=".35"/>${disc(8, 8, 4, '#FFFFFF')}` },
  'scan-point-24': { size: [24, 24], body: `<circle cx="12" cy="12" r="12" fill="#FFFFFF" opacity=".35"/>${disc(12, 12, 6, ACCENT)}` },
};
