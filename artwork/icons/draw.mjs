// Creates assets/icons. Each icon has a file for every size in which it is used, so that all have the same line width.
// node artwork/icons/draw.mjs
import { rmSync } from 'node:fs';
import { lines } from './lines.mjs';
import { solids } from './solids.mjs';
import { line, savePicture, svg } from './svg.mjs';

const sizes = {
  'arrow-left': [24],
  'arrow-right': [24],
  'badge-percent': [20],
  bell: [24],
  camera: [20],
  'chevron-down': [20, 16],
  'chevron-right': [20, 14, 12],
  'chevron-up': [20, 12],
  'circle-alert': [16],
  'circle-play': [24],
  'clock-alert': [16],
  copy: [24],
  enter: [16],
  eye: [24],
  'eye-off': [24],
  flag: [24],
  headset: [24],
  heart: [24],
  history: [16],
  house: [24],
  image: [24],
  languages: [16],
  'layout-grid': [24],
  'layout-list': [24],
  list: [16],
  'loader-circle': [32],
  mail: [24],
  'map-pin': [25, 20],
  package: [24],
  phone: [24],
  plane: [32],
  refresh: [24],
  search: [24, 20],
  share: [24],
  'shopping-cart': [24],
  'shopping-cart-plus': [18],
  sliders: [24],
  store: [24],
  'switch-camera': [24],
  'thumbs-down': [16],
  'thumbs-up': [16],
  trash: [24],
  'trending-up': [20],
  user: [24],
  'user-plus': [24],
  warehouse: [24],
  x: [24],
  zap: [24],
};

const folder = new URL('../../assets/icons/', import.meta.url);
rmSync(folder, { recursive: true, force: true });

for (const [name, drawn] of Object.entries(sizes)) {
  for (const size of drawn) savePicture(new URL(`${name}-${size}.webp`, folder), line(lines[name], size));
}
for (const [name, { size, box = `0 0 ${size.join(' ')}`, stretch, body }] of Object.entries(solids)) {
  savePicture(new URL(`${name}.webp`, folder), svg(size, box, body, stretch ? ' preserveAspectRatio="none"' : ''));
}
