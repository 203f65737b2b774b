// Line icons with a colour below their lines, or with lines in another colour. `of` is the name of the lines.
import { ACCENT, BAD } from './colors.mjs';

/**
 * Gives a closed shape filled with the accent colour and no line around it. The strings are joined
 * into `below`, and SVG paints in order, so what comes later in the string covers what comes
 * before.
 */
const accent = (d) => `<path d="${d}" fill="${ACCENT}"/>`;
/**
 * Paints over the accent where the inside of an icon must look empty, so it has to follow
 * `accent(...)` in the sum. In 'truck-accent' it is a circle around 7,18 with radius 2: without
 * it, the wheel would show the yellow of the load behind it. The white is opaque, not a hole.
 */
const white = (d) => `<path d="${d}" fill="#FFFFFF"/>`;

/**
 * Ends at y = 21, the same height at which the white door of 'warehouse-accent' starts, so the
 * door reaches the floor without a yellow strip below it.
 */
const HOUSE = 'M2 8a2 2 0 0 1 1.13-1.8l7.95-3.97a2 2 0 0 1 1.84 0l7.95 3.97A2 2 0 0 1 22 8v11a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2z';
/**
 * Only the glass. The shape closes with a straight edge from 15,14 to 9,14, so nothing below y =
 * 14 gets colour.
 */
const BULB = 'M9 14c-.2-1-.7-1.7-1.5-2.5C6.2 10.2 6 9 6 8a6 6 0 0 1 12 0c0 1.3-.5 2.6-1.5 3.5-.8.8-1.3 1.5-1.5 2.5z';
const SHIELD =
  'M20 13c0 5-3.5 7.5-7.66 8.95a1 1 0 0 1-.67-.01C7.5 20.5 4 18 4 13V6a1 1 0 0 1 1-1c2 0 4.5-1.2 6.24-2.72a1.17 1.17 0 0 1 1.52 0C14.51 3.81 17 5 19 5a1 1 0 0 1 1 1z';
/**
 * Only the flat board of the hat, from about y = 5 to y = 15. What lies below it stays without
 * colour.
 */
const HAT = 'M21.42 10.92a1 1 0 0 0-.02-1.84L12.83 5.18a2 2 0 0 0-1.66 0L2.6 9.08a1 1 0 0 0 0 1.83l8.57 3.91a2 2 0 0 0 1.66 0z';
/**
 * Looks the same after half a turn around 12,12: the corner at 15.914,4 has its partner at
 * 8.086,20. A change to one half needs the opposite change in the other.
 */
const FLASH =
  'M15.914 4a1.5 1.5 0 0 0-2.474-1.561l-9 9A1.5 1.5 0 0 0 5.5 14h4.002a.5.5 0 0 1 .471.666L8.086 20a1.5 1.5 0 0 0 2.475 1.56l9-9A1.5 1.5 0 0 0 18.5 10h-3.997a.5.5 0 0 1-.472-.667z';

/**
 * The key and `size` make the file name, so 'chevron-right-gold' becomes
 * chevron-right-gold-12.webp. `of` must be a key of `lines`. What else an entry has, `below` or
 * `color`, goes to `line` as it is, and 'star-line' has neither. Here `size` is one number, not a
 * list as for the plain icons.
 */
export const colored = {
  'shopping-bag-accent': { of: 'shopping-bag', size: 24, below: accent('M3 6.03h18V20a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2z') },
  'truck-accent': {
    of: 'truck',
    size: 24,
    below: accent('M2 6a2 2 0 0 1 2-2h8a2 2 0 0 1 2 2v12H3a1 1 0 0 1-1-1z') + white('M5 18a2 2 0 1 1 4 0 2 2 0 1 1-4 0z'),
  },
  'headset-accent': {
    of: 'headset',
    size: 24,
    below: accent(
      'M3 11h3a2 2 0 0 1 2 2v3a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2zM21 11h-3a2 2 0 0 0-2 2v3a2 2 0 0 0 2 2h1a2 2 0 0 0 2-2z',
    ),
  },
  'zap-accent': { of: 'zap', size: 24, below: accent(FLASH) },
  'lightbulb-accent': { of: 'lightbulb', size: 24, below: accent(BULB) },
  'graduation-cap-accent': { of: 'graduation-cap', size: 24, below: accent(HAT) },
  'wallet-accent': {
    of: 'wallet',
    size: 24,
    below:
      accent('M3 5a2 2 0 0 0 2 2h15a1 1 0 0 1 1 1v12a1 1 0 0 1-1 1H5a2 2 0 0 1-2-2z') +
      white('M21 12h-3a2 2 0 0 0 0 4h3a1 1 0 0 0 1-1v-2a1 1 0 0 0-1-1z'),
  },
  'shield-check-accent': { of: 'shield-check', size: 24, below: accent(SHIELD) },
  'parcel-back-accent': {
    of: 'parcel-back',
    size: 24,
    below: accent('M5.6 3.5h12.8a1 1 0 0 1 .95.7L21 9.4H3l1.65-5.2a1 1 0 0 1 .95-.7z'),
  },
  'warehouse-accent': { of: 'warehouse', size: 24, below: accent(HOUSE) + white('M6 21V10a1 1 0 0 1 1-1h10a1 1 0 0 1 1 1v11z') },
  'package-accent': {
    of: 'package',
    size: 24,
    below: accent('M3.29 7 12 12l8.71-5a2 2 0 0 1 .29 1v8a2 2 0 0 1-1 1.73l-7 4a2 2 0 0 1-2 0l-7-4A2 2 0 0 1 3 16V8z'),
  },
  'badge-check-accent': {
    of: 'badge-check',
    size: 24,
    below: accent(
      'M3.85 8.62a4 4 0 0 1 4.78-4.77 4 4 0 0 1 6.74 0 4 4 0 0 1 4.78 4.78 4 4 0 0 1 0 6.74 4 4 0 0 1-4.77 4.78 4 4 0 0 1-6.75 0 4 4 0 0 1-4.78-4.77 4 4 0 0 1 0-6.76z',
    ),
  },

  'star-line': { of: 'star', size: 24 },
  'new-chat-white': { of: 'message-square-plus', size: 24, color: '#FFFFFF' },
  'x-white': { of: 'x', size: 24, color: '#FFFFFF' },
  'images-white': { of: 'images', size: 24, color: '#FFFFFF' },
  'scan-search-white': { of: 'scan-search', size: 24, color: '#FFFFFF' },
  'switch-camera-white': { of: 'switch-camera', size: 24, color: '#FFFFFF' },
  'trash-red': { of: 'trash', size: 24, color: BAD },
  'chevron-right-gold': { of: 'chevron-right', size: 12, color: '#FFE39A' },
};
