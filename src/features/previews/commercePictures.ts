/*
 * Lists the bundled pictures of headphones and sneakers, which other modules pick by position
 * after they have been turned into addresses.
 */
import { type Picture, pictures } from '@/ui/assets/picture';

const { black, silver, blue, pink } = pictures({
  black: require('./pictures/headphones-black.jpg'),
  silver: require('./pictures/headphones-silver.jpg'),
  blue: require('./pictures/headphones-blue.jpg'),
  pink: require('./pictures/headphones-pink.jpg'),
});

/** Pictures of the product from all sides. The colours refer to positions in this list. */
export const productPictures: Picture[] = [
  black,
  require('./pictures/close-up-1.jpg'),
  require('./pictures/close-up-2.jpg'),
  require('./pictures/inspection-1.jpg'),
  blue,
  silver,
  pink,
  require('./pictures/inspection-3.jpg'),
];

/**
 * Position matches the sneaker titles in commerceGoods.ts: position 2 is the sand shoe in both. A
 * picture inserted here would shift the pairs.
 */
export const sneakerPictures: Picture[] = [
  require('./pictures/sneakers.jpg'),
  require('./pictures/sneakers-black.jpg'),
  require('./pictures/sneakers-sand.jpg'),
  require('./pictures/sneakers-red.jpg'),
];
