import { transparentPng } from './png';

/** A PNG of one pixel. Colour type 6 has transparency, 2 doesn't. */
const png = (colourType: number, ...chunks: string[]) =>
  btoa(`\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\0\x01\0\0\0\x01\b${String.fromCharCode(colourType)}\0\0\0CRC.${chunks.join('')}`);

const data = '\0\0\0\x03IDATabcCRC.';

test('keeps a transparent picture, without the place where it was taken', () => {
  const place = '\0\0\0\x05eXIfParisCRC.';
  const gamma = '\0\0\0\x04gAMAabcdCRC.';
  expect(transparentPng(png(6, place, data))).toBe(png(6, data));
  expect(transparentPng(png(6, gamma, place, data))).toBe(png(6, gamma, data));
  expect(transparentPng(png(6, data))).toBe(png(6, data));
  expect(transparentPng(png(2, place, data))).toBeUndefined();
});
