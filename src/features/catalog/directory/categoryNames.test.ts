/*
 * Checks that label finds a short English name only by exact match: one trailing space brings back
 * the full name.
 */
import { label } from './categoryNames';

test.each([
  ['Navigational Compasses', 'en', 'Compasses'],
  ['Navigational Compasses ', 'en', 'Navigational Compasses'],
  ['Navigational Compasses', 'zh', '指南针'],
] as const)('a category that the catalogue calls "%s" is "%s: %s"', (nameEn, language, shown) => {
  expect(label({ nameEn, nameZh: '指南针' }, language)).toBe(shown);
});
