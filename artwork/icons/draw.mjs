// Creates assets/icons. Each icon has a file for every size in which it is used, so that all have the same line width.
// node artwork/icons/draw.mjs
import { rmSync } from 'node:fs';
import { colored } from './colored.mjs';
import { lines } from './lines.mjs';
import { solids } from './solids.mjs';
import { line, savePicture, svg } from './svg.mjs';

/**
 * Each name must be a key of `lines`, and each number gives one file: `camera: [24, 20]` writes
 * camera-24.webp and camera-20.webp. A new size in the app needs its number here first.
 */
const sizes = {
  'arrow-left': [24],
  'arrow-right': [24],
  'badge-percent': [20],
  bell: [24],
  'bot-message-square': [28],
  camera: [24, 20],
  'chevron-down': [20, 16],
  'chevron-right': [20, 14, 12],
  'chevron-up': [20, 12],
  'circle-alert': [16],
  'circle-play': [24],
  'circle-question-mark': [24],
  clock: [24],
  'clock-alert': [16],
  copy: [24],
  download: [28],
  ellipsis: [28, 24],
  enter: [16],
  eye: [24],
  'eye-off': [24],
  'file-text': [24],
  flag: [24],
  headset: [24],
  heart: [24],
  history: [16],
  house: [24],
  image: [24],
  info: [13],
  languages: [16],
  'layout-grid': [24],
  'layout-list': [24],
  list: [16],
  'loader-circle': [32],
  mail: [24],
  'map-pin': [25, 20],
  'maximize-2': [24],
  menu: [24],
  'message-square-text': [24],
  'message-square-warning': [28],
  mic: [24],
  'minimize-2': [24],
  package: [24],
  pencil: [24],
  phone: [24],
  pin: [24],
  plane: [32, 16],
  plus: [24, 12],
  refresh: [24],
  'rotate-cw': [24],
  'scan-search': [28],
  search: [24, 20],
  settings: [24],
  share: [24],
  'shopping-cart': [24],
  'shopping-cart-plus': [18],
  sliders: [24],
  store: [24],
  'switch-camera': [24],
  'thumbs-down': [24, 16],
  'thumbs-up': [24, 16],
  ticket: [24],
  trash: [24],
  'trending-up': [20],
  user: [24],
  'user-plus': [24, 12],
  warehouse: [24],
  x: [24],
  zap: [24],
};

/**
 * The slash at the end matters: without it, `new URL(name, folder)` would put the files beside the
 * folder, not into it.
 */
const folder = new URL('../../assets/icons/', import.meta.url);
// Starts from nothing, so a name or size that was taken out of the tables leaves no old picture
// behind. `force` lets the script run when there is no folder yet. This has to come before all
// three loops.
rmSync(folder, { recursive: true, force: true });

for (const [name, drawn] of Object.entries(sizes)) {
  for (const size of drawn) savePicture(new URL(`${name}-${size}.webp`, folder), line(lines[name], size));
}
// `colors` collects whatever is left of an entry besides `of` and `size`.
for (const [name, { of, size, ...colors }] of Object.entries(colored)) {
  savePicture(new URL(`${name}-${size}.webp`, folder), line(lines[of], size, colors));
}
// `size` is a pair here and stands before `box`, because the default of `box` reads it: [24, 24]
// gives '0 0 24 24'. 'star-12' sets a box of 24 instead, which halves its drawing. The names get
// no size added, as they already contain one where it is needed.
for (const [name, { size, box = `0 0 ${size.join(' ')}`, stretch, body }] of Object.entries(solids)) {
  savePicture(new URL(`${name}.webp`, folder), svg(size, box, body, stretch ? ' preserveAspectRatio="none"' : ''));
}
