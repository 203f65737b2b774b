import { type Picture, pictures } from './picture';

/** Example pictures of warehouse services, by the name that a service's rules contain. */
export const checkoutServiceAssets = pictures({
  'babf0.png': require('@assets/services/manual.webp'),
  '6a56c.png': require('@assets/services/basic.webp'),
  '225f4.png': require('@assets/services/speedy-response.webp'),
  'd93d1.png': require('@assets/services/priority-stock-in.webp'),
  'a4639.png': require('@assets/services/photos.webp'),
  'e7e29.png': require('@assets/services/videos.webp'),
  '611ec.png': require('@assets/services/power.webp'),
  'cac59.png': require('@assets/services/serial.webp'),
  '494cc.png': require('@assets/services/repack.webp'),
  'fd2fb.png': require('@assets/services/foam.webp'),
  '74908.png': require('@assets/services/dust.webp'),
  '177a5.png': require('@assets/services/air.webp'),
  'd62e6.png': require('@assets/services/epe.webp'),
  '1b890.png': require('@assets/services/vacuum.webp'),
  'bb2cc.png': require('@assets/services/seal.webp'),
  'ff8b2.png': require('@assets/services/kraft.webp'),
  '9aac9.png': require('@assets/services/remove-packaging.webp'),
  '0fd27.png': require('@assets/services/shoe-trees.webp'),
  'a8979.png': require('@assets/services/fold-shoebox.webp'),
  'd79f8.png': require('@assets/services/remove-tags.webp'),
  '34b86.png': require('@assets/services/model-try-on.webp'),
});

/** The picture that is shown before the film about a service, by the service's code. */
export const checkoutOperationPosters = new Map<string, Picture>([
  ['CHECKOUT_DETAIL_PHOTOS', require('@assets/services/photos.at-work.webp')],
  ['CHECKOUT_SERIAL', require('@assets/services/serial.at-work.webp')],
  ['CHECKOUT_BUBBLE_MAILER', require('@assets/services/kraft.at-work.webp')],
  ['CHECKOUT_SHOE_TREES', require('@assets/services/shoe-trees.at-work.webp')],
]);
