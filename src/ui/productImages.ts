/*
 * Turns the address or key of a picture into something that an image component can show. A product
 * address is tried as a web address, then as a photograph in the app, then as a path on the
 * backend, and at last its key chooses a placeholder. Photos from the warehouse or the customer
 * take the same way unless they carry their own data or lie on the phone. If nothing fits, the
 * result is undefined, and the caller has to cope with that.
 */
import { MOBILE_BACKEND_BASE_URL } from '@/backend/app/settings';
import type { Picture } from '@/ui/assets/picture';

type ProductPicture = Picture | { uri: string };

// One white pixel as text, so that it never has to be loaded.
const WHITE = {
  uri: 'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAQAAAC1HAwCAAAAC0lEQVR42mP4/x8AAwAB/2+Bq7YAAAAASUVORK5CYII=',
};

/**
 * A map finds only its own keys, so a key such as `constructor` gives undefined. The bundler needs
 * each `require` with a literal path, which is why the paths can't be built from the names.
 */
const PLACEHOLDERS = new Map<string, ProductPicture>([
  ['generic', WHITE],
  ['electronics', require('@assets/categories/electronics.webp')],
  ['home', require('@assets/categories/home.webp')],
  ['fashion', require('@assets/categories/fashion.webp')],
  ['outdoor', require('@assets/categories/outdoor.webp')],
]);

/** The photographs that are part of the app, by file name. */
const PHOTOGRAPHS = new Map<string, ProductPicture>([
  ['ceramic-pour-over-set.jpg', require('@assets/products/ceramic-pour-over-set.jpg')],
  ['classic-canvas-sneakers.jpg', require('@assets/products/classic-canvas-sneakers.jpg')],
  ['compact-mechanical-keyboard.jpg', require('@assets/products/compact-mechanical-keyboard.jpg')],
  ['compact-picnic-blanket.jpg', require('@assets/products/compact-picnic-blanket.jpg')],
  ['everyday-overshirt.jpg', require('@assets/products/everyday-overshirt.jpg')],
  ['folding-camp-stool.jpg', require('@assets/products/folding-camp-stool.jpg')],
  ['heavyweight-boxy-tee.jpg', require('@assets/products/heavyweight-boxy-tee.jpg')],
  ['insulated-trail-bottle.jpg', require('@assets/products/insulated-trail-bottle.jpg')],
  ['linen-cushion-cover-pair.jpg', require('@assets/products/linen-cushion-cover-pair.jpg')],
  ['magnetic-wireless-power-bank.jpg', require('@assets/products/magnetic-wireless-power-bank.jpg')],
  ['minimal-wall-clock.jpg', require('@assets/products/minimal-wall-clock.jpg')],
  ['modular-desk-organizer.jpg', require('@assets/products/modular-desk-organizer.jpg')],
  ['packable-rain-shell.jpg', require('@assets/products/packable-rain-shell.jpg')],
  ['portable-gan-charger.jpg', require('@assets/products/portable-gan-charger.jpg')],
  ['recycled-knit-cap.jpg', require('@assets/products/recycled-knit-cap.jpg')],
  ['relaxed-tapered-trousers.jpg', require('@assets/products/relaxed-tapered-trousers.jpg')],
  ['smart-desk-light.jpg', require('@assets/products/smart-desk-light.jpg')],
  ['soft-loop-bath-mat.jpg', require('@assets/products/soft-loop-bath-mat.jpg')],
  ['solar-camp-lantern.jpg', require('@assets/products/solar-camp-lantern.jpg')],
  ['stackable-storage-crates.jpg', require('@assets/products/stackable-storage-crates.jpg')],
  ['velmora-pocket-camera.jpg', require('@assets/products/velmora-pocket-camera.jpg')],
  ['velmora-wireless-headphones.jpg', require('@assets/products/velmora-wireless-headphones.jpg')],
  ['utility-crossbody-bag.jpg', require('@assets/products/utility-crossbody-bag.jpg')],
  ['waterproof-dry-bag.jpg', require('@assets/products/waterproof-dry-bag.jpg')],
]);

export const resolveProductImage = (key: string): ProductPicture | undefined => PLACEHOLDERS.get(key);

/** The picture of a product: from the web, from our own photographs, or the placeholder for its image key. */
export function resolveProductImageSource(uri: string, imageKey: string): ProductPicture | undefined {
  // This has to come before the backend, which would otherwise turn the path into an address to
  // load. The image key doesn't count here.
  if (uri === '/images/products/generic.svg') return WHITE;
  // A full address wins over a photograph in the app with the same file name.
  if (isWebAddress(uri)) return { uri };
  // Only the part after the last slash counts, so `/images/products/everyday-overshirt.jpg` finds
  // `everyday-overshirt.jpg`. Without a slash, `lastIndexOf` gives -1 and the whole text is the
  // name.
  const photograph = PHOTOGRAPHS.get(uri.slice(uri.lastIndexOf('/') + 1));
  if (photograph) return photograph;
  return onBackend(uri) ?? resolveProductImage(imageKey);
}

/** A photo from the warehouse or from the customer. It can be a file on the phone. */
export const resolveMediaSource = (address: string): ProductPicture | undefined =>
  /^(data|blob|file):/i.test(address) ? { uri: address } : resolveProductImageSource(address, '');

/**
 * Only a path that starts with a slash can lie on the backend. An empty text or `images/home.svg`
 * gives undefined, and so does any path if the backend has no web address, so the caller goes on
 * to the placeholder.
 */
function onBackend(path: string): ProductPicture | undefined {
  const backend = MOBILE_BACKEND_BASE_URL;
  if (!path.startsWith('/') || !isWebAddress(backend)) return undefined;
  try {
    // The leading slash makes the path start at the root of the host, whatever path the base
    // address has.
    return { uri: new URL(path, backend).href };
  } catch {
    // an invalid path, such as "//" without a host, must not break the page
    return undefined;
  }
}

const isWebAddress = (uri: string) => /^https?:\/\//i.test(uri);
