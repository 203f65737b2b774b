import { pictureAddress } from './CategoryArtwork';
import { label } from './categoryNames';

test.each([
  ['Navigational Compasses', 'en', 'Compasses'],
  ['Navigational Compasses ', 'en', 'Navigational Compasses'],
  ['Navigational Compasses', 'zh', '指南针'],
] as const)('a category that the catalogue calls "%s" is "%s: %s"', (nameEn, language, shown) => {
  expect(label({ code: 'VL3-6190AC1C95', nameEn, nameZh: '指南针' }, language)).toBe(shown);
});

test.each([
  [' /pictures/1.svg ', 'https://shop.example/pictures/1.svg'],
  ['HTTPS://cdn.example/1.svg', 'HTTPS://cdn.example/1.svg'],
  ['//cdn.example/1.svg', undefined],
  ['pictures/1.svg', undefined],
  ['javascript:alert(1)', undefined],
  [null, undefined],
])('the picture %j is at %s', (iconRef, address) => {
  expect(pictureAddress(iconRef, 'https://shop.example/')).toBe(address);
});
