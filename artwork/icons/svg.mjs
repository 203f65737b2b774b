import { INK } from './colors.mjs';

export const svg = ([width, height], box, body, style = '') =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${box}"${style}>${body}</svg>\n`;

// The line width for a size: thin enough at 32 points, and still visible at 12.
const weight = (size) => 0.95 + size * 0.032;

/** A line icon at one size. */
export const line = (body, size) => {
  const width = Math.round(weight(size) * (24 / size) * 100) / 100;
  return svg([size, size], '0 0 24 24', body,
    ` fill="none" stroke="${INK}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`);
};
