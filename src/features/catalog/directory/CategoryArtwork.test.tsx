/*
 * Checks which references count as pictures: spaces are trimmed, a web address keeps its case, and
 * a path joins the backend without a doubled slash.
 */
import { pictureAddress } from './CategoryArtwork';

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
