/*
 * Checks that the chunk with the place disappears and the others keep their bytes and order.
 */
import { anonymousPng } from './png';

/** A PNG of one pixel. */
const png = (...chunks: string[]) => btoa(`\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\0\x01\0\0\0\x01\b\x06\0\0\0CRC.${chunks.join('')}`);

/**
 * Takes 15 bytes: 12 around the data and 3 of data.
 */
const data = '\0\0\0\x03IDATabcCRC.';

test('keeps a picture, without the place where it was taken', () => {
  const place = '\0\0\0\x05eXIfParisCRC.';
  const gamma = '\0\0\0\x04gAMAabcdCRC.';
  expect(anonymousPng(png(place, data))).toBe(png(data));
  expect(anonymousPng(png(gamma, place, data))).toBe(png(gamma, data));
  expect(anonymousPng(png(data))).toBe(png(data));
});
