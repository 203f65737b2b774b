import { execFileSync } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { INK } from './colors.mjs';

export const svg = ([width, height], box, body, style = '') =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${box}"${style}>${body}</svg>\n`;

// The line width for a size: thin enough at 32 points, and still visible at 12.
const weight = (size) => 0.95 + size * 0.032;

/** A line icon at one size. `below` is drawn below the lines. */
export const line = (body, size, { color = INK, below = '' } = {}) => {
  const width = Math.round(weight(size) * (24 / size) * 100) / 100;
  return svg(
    [size, size],
    '0 0 24 24',
    `<g stroke="none">${below}</g>${body}`,
    ` fill="none" color="${color}" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`,
  );
};

/**
 * Saves a drawing as a WebP picture of four times its size. A browser needs much longer for an SVG file: 10 ms for each on
 * a slow phone. Needs Debian's packages librsvg2-bin and webp.
 */
export function savePicture(file, drawing) {
  mkdirSync(new URL('.', file), { recursive: true });
  const png = execFileSync('rsvg-convert', ['--zoom', '4'], { input: drawing });
  execFileSync('cwebp', ['-quiet', '-lossless', '-z', '9', '-exact', '-o', fileURLToPath(file), '--', '-'], { input: png });
}
