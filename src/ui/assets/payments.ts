/*
 * Maps names to payment pictures in two tables: `paymentAssets` has single SVG files, and
 * `paymentArtworkGroups` has whole illustrations with the ratio that a layout needs. React
 * Native's bundler accepts only a literal path in `require`, so each file needs its own line and
 * can't be loaded by a name built at run time. The compiler knows the exact keys of
 * `paymentAssets`. `paymentArtworkGroups` takes any string as its key, so a lookup there can give
 * `undefined` at run time.
 */
import { type Picture, pictures } from './picture';

/** The keys are the file names. */
export const paymentAssets = pictures({
  '02fbb.svg': require('@assets/payment-guarantee/02fbb.svg'),
  '1f6b2.svg': require('@assets/payment-guarantee/1f6b2.svg'),
  '29b9d.svg': require('@assets/payment-guarantee/29b9d.svg'),
  '3b9f4.svg': require('@assets/payment-guarantee/3b9f4.svg'),
  '3c2e1.svg': require('@assets/payment-guarantee/3c2e1.svg'),
  '3fc71.svg': require('@assets/payment-guarantee/3fc71.svg'),
  '4d75f.svg': require('@assets/payment-guarantee/4d75f.svg'),
  '55694.svg': require('@assets/payment-guarantee/55694.svg'),
  '60c1d.svg': require('@assets/payment-guarantee/60c1d.svg'),
  '6b77c.svg': require('@assets/payment-guarantee/6b77c.svg'),
  '7b26e.svg': require('@assets/payment-guarantee/7b26e.svg'),
  '7c1a9.svg': require('@assets/payment-guarantee/7c1a9.svg'),
  '8008d.svg': require('@assets/payment-guarantee/8008d.svg'),
  '84664.svg': require('@assets/payment-guarantee/84664.svg'),
  '92e0b.svg': require('@assets/payment-guarantee/92e0b.svg'),
  '9e135.svg': require('@assets/payment-guarantee/9e135.svg'),
  'a11e1.svg': require('@assets/payment-guarantee/a11e1.svg'),
  'a41c0.svg': require('@assets/payment-guarantee/a41c0.svg'),
  'ba4c1.svg': require('@assets/payment-guarantee/ba4c1.svg'),
  'd27e6.svg': require('@assets/payment-guarantee/d27e6.svg'),
  'd5e10.svg': require('@assets/payment-guarantee/d5e10.svg'),
  'e05a9.svg': require('@assets/payment-guarantee/e05a9.svg'),
  'e1ae1.svg': require('@assets/payment-guarantee/e1ae1.svg'),
  'e77b8.svg': require('@assets/payment-guarantee/e77b8.svg'),
  'e7e8c.svg': require('@assets/payment-guarantee/e7e8c.svg'),
  'f4a83.svg': require('@assets/payment-guarantee/f4a83.svg'),
});

/**
 * `aspectRatio` is the width divided by the height, as in React Native's style of the same name,
 * so a box with a known width gets its height from it. With 370 / 202, a box 370 wide is 202 high,
 * and one 185 wide is 101 high. A ratio far above 1 is a thin strip, such as 370 / 27, and one
 * below 1 is taller than it is wide, such as 370 / 804. Keep the order of the division: with 27 /
 * 370, that strip would be about 5070 high at a width of 370.
 */
type ArtworkGroup = { source: Picture; aspectRatio: number };

/** The illustrations of the published documents, each as one picture with the ratio of its width to its height. */
export const paymentArtworkGroups: Record<string, ArtworkGroup> = {
  '13838-317734': { source: require('@assets/payment-guarantee/groups/13838-317734.png'), aspectRatio: 370 / 27 },
  '13838-317821': { source: require('@assets/payment-guarantee/groups/13838-317821.png'), aspectRatio: 370 / 202 },
  '13838-317876': { source: require('@assets/payment-guarantee/groups/13838-317876.png'), aspectRatio: 370 / 27 },
  '13838-317906': { source: require('@assets/payment-guarantee/groups/13838-317906.png'), aspectRatio: 370 / 62 },
  '13838-317931': { source: require('@assets/payment-guarantee/groups/13838-317931.png'), aspectRatio: 370 / 804 },
  '13838-317998': { source: require('@assets/payment-guarantee/groups/13838-317998.png'), aspectRatio: 370 / 486 },
  '13838-318177': { source: require('@assets/payment-guarantee/groups/13838-318177.png'), aspectRatio: 370 / 202 },
  '13838-318209': { source: require('@assets/payment-guarantee/groups/13838-318209.png'), aspectRatio: 370 / 202 },
  '13838-318391': { source: require('@assets/payment-guarantee/groups/13838-318391.png'), aspectRatio: 370 / 402 },
  '13838-318411': { source: require('@assets/payment-guarantee/groups/13838-318411.png'), aspectRatio: 370 / 238 },
  '13862-122308': { source: require('@assets/payment-guarantee/groups/13862-122308.png'), aspectRatio: 370 / 62 },
  '13862-122582': { source: require('@assets/payment-guarantee/groups/13862-122582.png'), aspectRatio: 370 / 27 },
  '13862-122637': { source: require('@assets/payment-guarantee/groups/13862-122637.png'), aspectRatio: 370 / 27 },
};
