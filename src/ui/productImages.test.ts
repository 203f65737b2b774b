/*
 * Checks the order in which the sources of a picture are tried, and what is left when none of them
 * fits.
 */
import { resolveMediaSource, resolveProductImage, resolveProductImageSource } from '@/ui/productImages';

const photograph = resolveProductImageSource('everyday-overshirt.jpg', '');

// `//` has no host and can't become an address, so the key decides. `constructor` must not find a
// built-in property of an object.
test.each([
  ['/images/products/generic.svg', 'fashion', resolveProductImage('generic')],
  ['https://cdn.example.com/everyday-overshirt.jpg', '', { uri: 'https://cdn.example.com/everyday-overshirt.jpg' }],
  ['/images/products/everyday-overshirt.jpg', '', photograph],
  ['/images/products/home.svg', '', { uri: 'https://api.example.com/images/products/home.svg' }],
  ['', 'home', resolveProductImage('home')],
  ['data:image/png;base64,AA', 'home', resolveProductImage('home')],
  ['//', 'home', resolveProductImage('home')],
  ['images/home.svg', 'constructor', undefined],
])('"%s" with the key "%s"', (uri, key, source) => expect(resolveProductImageSource(uri, key)).toEqual(source));

// Here a `data:` address is kept, whereas a product image with one falls back to its placeholder.
test.each(['file:///photos/1.jpg', 'data:image/png;base64,AA', 'blob:http://localhost/1', 'https://cdn.example.com/1.jpg'])(
  'the photo "%s" is shown from where it lies',
  (uri) => expect(resolveMediaSource(uri)).toEqual({ uri }),
);
