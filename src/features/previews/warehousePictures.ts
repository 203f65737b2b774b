/*
 * Ties short keys to the image and video files of the demo. The keys double as types: DemoGood
 * accepts only names that exist in these tables, so removing one shows up as a compile error where
 * it is used. The paths are literals inside `require`, which lets a bundler find the files at
 * build time.
 */
import { type Picture, pictures } from '@/ui/assets/picture';

/** The shop's pictures of the demo items. */
export const goodsPictures = pictures({
  jacket: require('./pictures/jacket.jpg'),
  bottle: require('./pictures/bottle.jpg'),
  headphonesBlack: require('./pictures/headphones-black.jpg'),
  headphonesSilver: require('./pictures/headphones-silver.jpg'),
  headphonesBlue: require('./pictures/headphones-blue.jpg'),
  playerBlue: require('./pictures/player-blue.jpg'),
  playerBlack: require('./pictures/player-black.jpg'),
});

/**
 * Fills all four places of the `empty` set, so that it is as long as the others. It has to be
 * defined before that table, which reads it while the module loads.
 */
const table: Picture = require('./pictures/table.jpg');

/** Photos from the warehouse. */
export const inspectionPhotos = {
  generic: [
    require('./pictures/inspection-1.jpg'),
    require('./pictures/inspection-2.jpg'),
    require('./pictures/inspection-3.jpg'),
    require('./pictures/inspection-4.jpg'),
  ],
  jacket: [
    require('./pictures/jacket-1.jpg'),
    require('./pictures/jacket-2.jpg'),
    require('./pictures/jacket-3.jpg'),
    require('./pictures/jacket-4.jpg'),
  ],
  bottle: [
    require('./pictures/bottle-1.jpg'),
    require('./pictures/bottle-2.jpg'),
    require('./pictures/bottle-3.jpg'),
    require('./pictures/bottle-4.jpg'),
  ],
  player: [
    require('./pictures/player-1.jpg'),
    require('./pictures/player-2.jpg'),
    require('./pictures/player-3.jpg'),
    require('./pictures/player-4.jpg'),
  ],
  empty: [table, table, table, table],
} satisfies Record<string, Picture[]>;

/**
 * Two photos, to match the quantity of 2 that is charged for the close-ups in servicesOf.
 */
export const servicePictures: Picture[] = [require('./pictures/close-up-1.jpg'), require('./pictures/close-up-2.jpg')];
/**
 * Typed as a Picture although it is a video, because it goes through the same function that turns
 * pictures into addresses.
 */
export const walkaroundVideo: Picture = require('./pictures/walkaround.mp4');
