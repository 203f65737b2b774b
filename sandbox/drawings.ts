// Pictures of the products. There is at most one photograph of each, so this draws the others from it.
import { readFile } from 'node:fs/promises';
import path from 'node:path';

import { LEAVES } from './categories';
import { COLORS } from './options';
import { PHOTOGRAPHED } from './photographed';
import { Answer } from './wire';

/** The part of the picture to show: where it starts in the 800 × 800 points, and how large it is. */
const VIEWS = new Map([
  ['front', [0, 0, 800, 800]],
  ['near', [220, 220, 360, 360]],
  ['wide', [0, 180, 800, 480]],
  ['edge', [90, 330, 400, 300]],
]);

/** The path of a photograph in the app, or of a drawn picture. */
export function pictureOf(subject: string, look?: string): string {
  if (!look && PHOTOGRAPHED.has(subject)) return `/images/products/${subject}.jpg`;
  return `/public/catalog/pictures/${subject}.${look ?? 'front'}.svg`;
}

/** `file` is "subject.look.svg". Without a look, it is the sign of a category. */
export async function draw(file: string): Promise<Answer | null> {
  const [subject = '', look = ''] = file.replace(/\.svg$/, '').split('.');
  const content = PHOTOGRAPHED.has(subject) ? await photograph(subject) : sign(subject, look !== '');
  if (!content) return null;
  const [x, y, width, height] = VIEWS.get(look) ?? [0, 0, 800, 800];
  const color = Array.from(COLORS).find(([name]) => name.toLowerCase() === look)?.[1];
  const swatch = color ? `<circle cx="690" cy="690" r="70" fill="${color}" stroke="#fff" stroke-width="10"/>` : '';
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="${width}" height="${height}" viewBox="${x} ${y} ${width} ${height}">${content}${swatch}</svg>`;
  return new Answer(200, svg, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'public, max-age=86400' });
}

async function photograph(slug: string): Promise<string> {
  const jpeg = await readFile(path.join('assets/products', `${slug}.jpg`), 'base64');
  return `<image width="800" height="800" xlink:href="data:image/jpeg;base64,${jpeg}"/>`;
}

function sign(code: string, withBackdrop: boolean): string | undefined {
  const leaf = LEAVES.find(({ category }) => category.code === code);
  const backdrop = withBackdrop
    ? `<rect width="800" height="800" fill="${tintOf(code)}"/><ellipse cx="400" cy="610" rx="230" ry="26" fill="#000" opacity=".08"/>`
    : '';
  return (
    leaf &&
    `${backdrop}<text x="400" y="${withBackdrop ? 540 : 600}" font-size="${withBackdrop ? 420 : 560}" text-anchor="middle">${leaf.sign}</text>`
  );
}

const TINTS = ['#f3f0ea', '#e6ece4', '#e9edf1', '#f4e9e4', '#f1ecdb'];

const tintOf = (code: string) => TINTS[code.charCodeAt(code.length - 1) % TINTS.length];
