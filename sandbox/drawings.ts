// Pictures of the products: a photograph of each, and further ones of its other colours. Other views are parts of them.
import { readdirSync } from 'node:fs';

import { webFile } from './web';
import { Answer } from './wire';

const PATH = '/public/catalog/pictures';

const taken = new Set(readdirSync('sandbox/media/catalog'));

export const hasPhoto = (subject: string) => taken.has(`${subject}.webp`);

/** The part of the picture to show: where it starts in the 800 × 800 points, and how large it is. */
const VIEWS = new Map([
  ['front', [0, 0, 800, 800]],
  ['near', [210, 100, 400, 400]],
  ['wide', [0, 180, 800, 480]],
  ['edge', [90, 330, 400, 300]],
]);

/** The path of a photograph. `subject` is "slug" or "slug.color". It is shown as in one of the options, if there is a photograph. */
export function pictureOf(subject: string, options: string[] = []): string {
  const [slug = ''] = subject.split('.');
  const photo = [...options.map((option) => `${slug}.${option.toLowerCase()}`), subject].find(hasPhoto);
  return photo ? `${PATH}/${photo}.webp` : `/images/products/${slug}.jpg`;
}

/** The path of a part of the photograph. */
export const viewOf = (subject: string, view: 'front' | 'near' | 'wide' | 'edge') => `${PATH}/${subject}.${view}.svg`;

/** A category's picture in the directory, without a background. The app itself has those of some categories. */
export const categoryIcon = (slug: string) => (taken.has(`${slug}.icon.webp`) ? `${PATH}/${slug}.icon.webp` : null);

/** `file` is "subject.webp", "subject.color.webp", "subject.icon.webp" or "subject.view.svg". */
export async function draw(file: string): Promise<Answer | null> {
  if (!file.endsWith('.svg')) {
    const picture = await webFile('sandbox/media/catalog', `/${file}`, false);
    return picture ?? webFile('assets/categories', `/${file.replace('.icon', '')}`, false);
  }
  const [, subject = '', view = ''] = /^(.*)\.(\w+)\.svg$/.exec(file) ?? [];
  const [x, y, width, height] = VIEWS.get(view) ?? [0, 0, 800, 800];
  const photo =
    (await webFile('sandbox/media/catalog', `/${subject}.webp`, false)) ??
    (await webFile('assets/products', `/${subject}.jpg`, false));
  if (!photo) return null;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="${width}" height="${height}" viewBox="${x} ${y} ${width} ${height}">${embed(photo)}</svg>`;
  return new Answer(200, svg, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'public, max-age=86400' });
}

/** A photograph as a part of a drawing. */
export const embed = ({ body, headers }: Answer, [x, y, size] = [0, 0, 800]) =>
  `<image x="${x}" y="${y}" width="${size}" height="${size}" xlink:href="data:${headers['Content-Type']};base64,${Buffer.from(body).toString('base64')}"/>`;
