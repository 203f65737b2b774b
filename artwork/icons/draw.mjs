// Writes assets/icons: one file for each glyph and drawn size, so that a 12-point chevron is as heavy as a 24-point bell.
//   node artwork/icons/draw.mjs
import { mkdirSync, writeFileSync } from 'node:fs';
import { glyphs } from './glyphs.mjs';

const INK = '#222222';
const folder = new URL('../../assets/icons/', import.meta.url);

const sizes = {
  'arrow-left': [24], 'arrow-right': [24, 16], 'chevron-right': [24, 20, 14, 12], 'chevron-down': [20, 16], 'chevron-up': [12],
  search: [24, 20], camera: [20], 'shopping-cart': [24], 'shopping-cart-plus': [18], star: [24, 16, 12],
  plus: [16, 28], minus: [28], store: [24, 16], heart: [24], languages: [16], 'thumbs-up': [16], 'thumbs-down': [16],
  list: [16], 'layout-list': [24], 'sliders-horizontal': [24], package: [24], plane: [32], bell: [24], headset: [24],
  history: [16], 'clock-alert': [16], 'circle-alert': [18, 16], 'circle-play': [24], 'map-pin': [25, 20],
  mail: [20], phone: [20], ellipsis: [16], check: [20, 16], x: [24, 16], eye: [24], 'eye-off': [24], 'refresh-cw': [24],
  flag: [24], house: [24], warehouse: [24], 'user-round': [24], 'user-round-plus': [24], 'circle-check': [20, 18, 16],
  'share-2': [24], 'trash-2': [24], copy: [24], 'log-in': [16],
};

// Points of line at a drawn size: thin enough at 32, still a line at 12.
const weight = (size) => 0.9 + size * 0.035;

mkdirSync(folder, { recursive: true });
for (const [name, drawn] of Object.entries(sizes)) {
  for (const size of drawn) {
    const width = Math.round(weight(size) * (24 / size) * 100) / 100;
    writeFileSync(new URL(`${name}-${size}.svg`, folder),
      `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 24 24" fill="none" stroke="${INK}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round">${glyphs[name]}</svg>\n`);
  }
}
